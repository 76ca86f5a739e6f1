/*
 * Shows the lord's energy and skills, and turns taps into casts or into a change of the automatic
 * setting. The setting is kept on the device under AUTO, where the skill cells read it for
 * themselves, while the state of the fight comes from WarData. After a change of energy,
 * showEnergy has each cell check whether it is ready, which may cast a skill at once; after a
 * cast, showRest starts the pauses.
 */
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { closest, TAP, type Touch } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { platform } from '../../engine/platform';
import { part, skin, skinned, View } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { WarData } from '../WarData';
import { WarMainSkillEvent } from '../WarEvents';
import { AUTO, MainSkillRender } from './MainSkillRender';

/**
 * The picture is 4 higher than this and begins at -4, so its lower edge falls on 168.
 */
export const BOARD_HEIGHT = 168;
/**
 * Width of the full bar: from 167 to 473, which leaves 4 on both sides of the track from 163 to
 * 477.
 */
const ENERGY_WIDTH = 306;

const LordBoardSkin = skin(
  'LordBoardSkin',
  { touchThrough: true },
  image('board', { source: '3_json.board', width: 640, height: BOARD_HEIGHT + 4, y: -4 }),
  image({ source: 'kit_json.track', x: 163, y: 20, width: 314, height: 28, touchEnabled: false }),
  image('mainBar', { source: 'kit_json.fillGold', x: 167, y: 26, width: 0, height: 16, touchEnabled: false }),
  label('mainBarLb', { look: 'count', x: 240, y: 21, width: 160, align: 'center', touchEnabled: false }),
  list('skillList', { x: 155, y: 64, layout: row({ hgap: 4 }), itemRenderer: () => MainSkillRender }),
  button('autoBtn', { kind: 'plain', up: '3_json.autoOff', x: 36, y: 54, width: 72, height: 96 }),
);

/** The lord's board: his energy, his beasts, and the switch with which they strike by themselves. */
class LordBoard extends skinned(View, LordBoardSkin) {
  /** Stands in place of the button while beasts strike by themselves. */
  private autoLight?: MovieClip;

  protected override childrenCreated(): void {
    this.autoBtn.on(TAP, () => this.switchAuto(true));
    this.skillList.on(TAP, this.cast, this);
  }

  /** Shows whether beasts strike by themselves in a new fight. In fights between players they always do. */
  show(): void {
    // Only a stored "0" means off, so a device that has stored nothing begins with automatic
    // casts.
    this.showAuto(WarData.instance.isPvp || platform.storage.get(AUTO) !== '0');
  }

  private showAuto(isOn: boolean): void {
    this.autoBtn.visible = !isOn;
    if (!isOn) {
      this.autoLight?.removeFromParent();
      return;
    }
    // The light is made once and then kept. Since it covers for the hidden button, it needs a tap
    // listener of its own to switch back.
    if (!this.autoLight) {
      this.autoLight = new MovieClip('autoBtn');
      this.autoLight.touchEnabled = true;
      this.autoLight.position.set(this.autoBtn.x + 30, this.autoBtn.y + 33);
      this.autoLight.on(TAP, () => this.switchAuto(false));
    }
    this.addChild(this.autoLight).gotoAndPlay('daiji');
  }

  private switchAuto(isOn: boolean): void {
    const { isPvp, warEnd } = WarData.instance;
    // When the switch is refused, neither the stored setting nor the display changes.
    if (isPvp || warEnd) {
      ErrorCode.addCode(isPvp ? Codes.castsAlone : Codes.fightOver);
      return;
    }
    // Switching on casts nothing yet. The cells read this value the next time setEnergyMc runs.
    platform.storage.set(AUTO, isOn ? '1' : '0');
    this.showAuto(isOn);
  }

  /**
   * Checks a tapped skill and sends the cast. The order of the checks decides which message is
   * shown, and a resting skill is passed over silently. Energy equal to the price is enough. While
   * mainEnergy is unknown it counts as -1, so even a skill that costs 0 is refused.
   */
  private cast({ target }: Touch): void {
    const skill = closest(target, MainSkillRender);
    if (!skill) return;
    const { isFitting, warEnd, isPvp, mainEnergy = -1 } = WarData.instance;
    if (isFitting) ErrorCode.addCode(Codes.casting);
    else if (skill.isResting) return;
    else if (warEnd) ErrorCode.addCode(Codes.fightOver);
    else if (isPvp) ErrorCode.addCode(Codes.castsAlone);
    else if (skill.fury > mainEnergy) ErrorCode.addCode(Codes.noEnergy);
    else MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarMainSkillEvent({ id: skill.skillId }));
  }

  showEnergy(): void {
    const most = tuned(Tuning.lordEnergy);
    // Energy above the limit is shown as full. With a limit of 200, for example, 50 gives a bar of
    // 306 * 50 / 200 = 76.5.
    const energy = Math.min(most, WarData.instance.mainEnergy ?? 0);
    this.mainBarLb.text = `${energy}/${most}`;
    // An earlier tween that is still running would pull the bar towards its old width.
    stopTweens(this.mainBar);
    tween<Image>(this.mainBar).to({ width: (ENERGY_WIDTH * energy) / most }, 100);
    // A cell that casts here sets isAutoSkill, which holds back the cells after it while the flag
    // is set.
    for (const skill of this.skillList.cellsOf(MainSkillRender)) skill.setEnergyMc();
  }

  /** After a cast all skills rest a little, and the one that was cast rests longer. */
  showRest(): void {
    // mainSkillId must already name the skill that was cast. Only the longer rest checks readiness
    // when it ends; the other cells do so at the next showEnergy or refresh.
    for (const skill of this.skillList.cellsOf(MainSkillRender)) {
      skill.playCd0();
      if (skill.skillId === WarData.instance.mainSkillId) skill.playCd1();
    }
  }
}
export const lordBoard = part(LordBoard);
