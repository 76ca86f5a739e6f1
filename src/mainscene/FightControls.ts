/*
 * Lays out and runs the controls for fighting the current stage's boss, by hand or automatically.
 * The flag autoFight in RoleData drives the automatic side: a tap on the toggle sets it, the watch
 * on it leads through passCnt and setBtn to autoFight, and after FIGHT_PAUSE fightUnseen sends the
 * fight event. A change of passCnt or dungeonId runs setBtn again, which keeps the chain going
 * until the flag is cleared. Fights by hand go through fight, which opens the war scene instead.
 */
import { WarData } from '../battle/WarData';
import { WarInfoEvent } from '../battle/WarEvents';
import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { GoodsDefinition } from '../config/tables/GoodsDefinition';
import { WarType } from '../config/wars';
import { CORE, SCENE_ID_WAR } from '../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { UIUtil } from '../core/util/UIUtil';
import { type Component, TAP } from '../engine/component';
import { button, group, image, label, richLabel, toggleButton } from '../engine/kit';
import { bundle } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { GetFromPanel, LOW_LEVEL } from '../widgets/dialogs/GetFromPanel';
import { BossLock } from './BossLock';
import { ShijieDTTip } from './campaign/ShijieDTTip';
import { GuaJiPopTips } from './idle/GuaJiPopTips';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

/** Milliseconds between automatic fights. */
const FIGHT_PAUSE = 500;
/** Stages at which a hand points at the boss's button, while no lesson does. */
const POINTED = { first: 3, last: 35 };

/** The hand points at the button's foot, below the words. */
const place = { x: 244, y: 214, width: 168, height: 92 };
/** Top of the stage's name beside the boss's button alone, and beside a second button or the clock. */
const NAME_Y = { alone: 306, below: 333 };

export const fightParts = bundle(
  button('fireBtn', { ...place, textId: 1011416 /* 挑战首领 */ }),
  group(
    'fireBtn0',
    { ...place, touchThrough: false, visible: false },
    image({ source: 'kit_json.buttonOff', percentWidth: 100, percentHeight: 100 }),
    image('fireImg', { source: '2_json.wait', x: -18, y: 20, touchEnabled: false }),
    richLabel('fireNum', { size: 18, x: 26, y: 22, width: 136, align: 'center', touchEnabled: false }),
  ),
  toggleButton('autoBtn', { kind: 'plain', up: '2_json.auto', x: 420, y: 241, width: 112, height: 38, textSize: 20 }),
  group(
    'stageName',
    { x: 344, y: NAME_Y.alone, width: 218, height: 36, touchEnabled: false },
    image({ source: 'kit_json.well', percentWidth: 100, percentHeight: 100 }),
    label('count0', {
      look: 'heading',
      x: 10,
      width: 198,
      height: 34,
      align: 'center',
      verticalAlign: 'middle',
      fit: true,
    }),
  ),
);

/** The button to the stage's boss, and the automatic fights. */
export class FightControls {
  private lock: BossLock;

  constructor(private screen: MainScenePanel) {
    const role = RoleData.instance;
    // setBtn reads the visibility of fireBtn and fireBtn0 but doesn't set it, so the lock gets a
    // callback to have the toggle and the stage's name laid out anew.
    this.lock = new BossLock(screen, () => this.setBtn());
    screen.watch(role, ['passCnt', 'autoFight'], () => this.passCnt());
    screen.watch(GuideData.instance, ['isTrueupdate'], () => this.passCnt());
    screen.watch(role, ['dungeonId'], () => this.showStage());
    screen.fireBtn.on(TAP, () => this.fight());
    screen.autoBtn.on('change', () => this.toggle());
  }

  show(): void {
    this.showStage();
    this.passCnt();
    this.lock.show();
  }

  private get isLevelTooLow(): boolean {
    const role = RoleData.instance;
    // Without a stage the demand counts as 0, so the level isn't too low. At a demand of 60, level
    // 59 is too low and level 60 is enough.
    return role.level < (role.nowBattleVo?.player_level ?? 0);
  }

  private showStage(): void {
    const { city_name = '', subtitle = '' } = RoleData.instance.nowBattleVo ?? {};
    this.screen.count0.text = `${city_name} ${subtitle}`;
    this.setBtn();
  }

  /** Whether there is no next fight. If so, the player is told why. */
  private refuses(): boolean {
    const role = RoleData.instance;
    // The last stage is checked first, so a player who has finished the campaign isn't told about
    // levels.
    if (role.isMaxDungeonId) ErrorCode.addCode(Codes.campaignDone);
    else if (this.isLevelTooLow) {
      ErrorCode.addCode(1401 /* 主公等级不足 */);
      GuaJiPopTips.instance.show(role.nowBattleVo!.player_level);
    } else return false;
    return true;
  }

  private fight(): void {
    if (this.refuses()) return;
    tellFeatures('guideStep', Guides.firstFight, 1, Lesson.ends);
    tellFeatures('guideStep', Guides.firstTask, 2);
    tellFeatures('guideStep', Guides.lineUp, 5);
    WarData.instance.warType = WarType.TYPE1;
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  private toggle(): void {
    const role = RoleData.instance;
    // The refusals come before the flip, so the flag ends up false whenever the function is closed
    // or there is no next fight, whatever it was before. As refuses also shows messages, it runs
    // only once mayEnter has agreed.
    role.autoFight = mayEnter(Functions.autoFight) && !this.refuses() && !role.autoFight;
    this.setBtn();
  }

  /** Updates the buttons after a fight, and when a lesson begins or ends. Automatic fights then go on. */
  private passCnt(): void {
    // setBtn comes first because it may clear autoFight when no fight can follow. The flag read
    // below is then false, and the tip is removed instead of shown.
    this.setBtn();
    this.point();
    if (RoleData.instance.autoFight) ShijieDTTip.instance.show();
    else ShijieDTTip.instance.desThis();
  }

  /** Points at the boss's button, so that new players go on. */
  private point(): void {
    const { dungeonId } = RoleData.instance;
    const isPointed = dungeonId >= POINTED.first && dungeonId <= POINTED.last && !GuideData.instance.isTrue;
    // The clip goes into the button's parent, so its offsets are added to the button's own place:
    // 244 + 66 = 310 and 214 + 80 = 294, just above the lower edge at 306.
    const { x, y, parent } = this.screen.fireBtn;
    UIUtil.showMc(parent as Component, isPointed ? 'guide_1' : '', {
      name: 'fightGuide',
      x: x + 66,
      y: y + 80,
      scale: 0.5,
    });
  }

  private setBtn(): void {
    const { autoBtn, fireBtn, fireBtn0, stageName } = this.screen;
    const { autoFight, isMaxDungeonId } = RoleData.instance;
    autoBtn.visible = fireBtn.visible && isOpen(Functions.autoFight);
    stageName.y = autoBtn.visible || fireBtn0.visible ? NAME_Y.below : NAME_Y.alone;
    // Returns before the last line of the method, so no automatic fight is started from here while
    // the function is closed.
    if (!isOpen(Functions.autoFight)) return;
    autoBtn.enabled = !isMaxDungeonId;
    autoBtn.selected = autoBtn.neverRests = autoFight;
    autoBtn.text = autoFight ? '' : getLanguage(1001001 /* 自动挑战 */);
    UIUtil.showMc(autoBtn, autoFight ? 'zidong' : '', { name: 'zidong', x: 56, y: 19 });
    if (autoFight) this.autoFight();
  }

  /** Begins the next fight soon, or tells why there is none. */
  private autoFight(): void {
    const role = RoleData.instance;
    if (!role.isMaxDungeonId && !this.isLevelTooLow) {
      // The flag is read again when the pause ends, so switching off during those 500 milliseconds
      // prevents the fight.
      this.screen.after(FIGHT_PAUSE, () => role.autoFight && this.fightUnseen(), 'autoFight');
      return;
    }
    const { guide, name } = GoodsDefinition.instance.getVo('lord_exp');
    if (role.isMaxDungeonId) ErrorCode.addCode(Codes.campaignDone);
    else GetFromPanel.instance.show(guide, name, LOW_LEVEL);
    // The watch on this flag runs passCnt once more. With the flag false, setBtn shows the toggle
    // as off and doesn't come back here, and the tip goes away.
    role.autoFight = false;
  }
  private fightUnseen(): void {
    const role = RoleData.instance;
    // The fight waits for another turn while something covers the screen, and after an announcement.
    if (PopUpManager.instance.isBusy || role.guidePanelBol) {
      // An announcement costs one turn: the flag is used up here, and the try 500 milliseconds
      // later is no longer held back by it. Going through autoFight also repeats the checks of
      // level and last stage.
      role.guidePanelBol = false;
      this.autoFight();
      return;
    }
    ShijieDTTip.instance.desThis();
    WarData.instance.warType = WarType.TYPE1;
    MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
  }
}
