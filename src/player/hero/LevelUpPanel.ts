import { BindUtil } from '../../core/mvc/data';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { beams } from '../../core/ui/Beams';
import { Dialog } from '../../core/ui/Dialog';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { lightBand, ribbonTitle, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { STAGES } from '../../mainscene/campaign/rules';
import { RoleData } from '../RoleData';
import { newsOfLevel } from './levelNews';
import { canRaiseTeam, raiseTeam } from './teamUp';

/** Milliseconds for which its lines can be read. */
const READING_TIME = 6000;
/** Milliseconds between two checks whether the player has gone on to something else. */
const CHECK_INTERVAL = 100;
/** Distance of the panel from the middle of the screen, up to where no buttons are. */
const ABOVE_MIDDLE = -190;
const line = { left: 24, right: 24, align: 'center', fit: true, touchEnabled: false } as const;

const LevelUpPanelSkin = skin(
  'LevelUpPanelSkin',
  { ...SCREEN, touchThrough: true },
  beams({ centerX: 0, centerY: ABOVE_MIDDLE, width: 900, height: 900 }),
  lightBand(
    { height: 148, centerY: ABOVE_MIDDLE, touchThrough: true },
    ribbonTitle('level', { touchEnabled: false }),
    label('brings', { look: 'body', size: 24, y: 54, ...line }),
    label('next', { look: 'note', y: 98, ...line }),
  ),
  button('btn', {
    kind: 'claim',
    centerX: 0,
    centerY: ABOVE_MIDDLE + 116,
    width: 220,
    height: 64,
    textId: 1009000 /* 全队提升 */,
  }),
);

/**
 * Tells for a moment, and once the player is free, that the player's own level has risen, and what that brings. One that brings
 * nothing to do is told in a line: newcomers rise behind nearly every fight.
 */
export class LevelUpPanel extends skinned(Dialog, LevelUpPanelSkin) {
  static get instance(): LevelUpPanel {
    return single(LevelUpPanel);
  }

  /** The level that the player was last told of; 0 while there is nothing to tell. */
  private before = 0;

  constructor() {
    super();
    BindUtil.bindSetter(this.wait, RoleData.instance, 'autoFight', this);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => {
      this.hide();
      raiseTeam();
    });
  }

  /** The player leaves this level for a higher one. */
  add(level: number): void {
    this.before ||= level;
    this.wait();
  }

  /** Called when another player signs in. */
  forget(): void {
    this.before = 0;
  }

  /** Waits, so that several levels are told of at once, and none while fights follow each other. */
  private wait(): void {
    if (this.before && !RoleData.instance.autoFight) PopUpManager.instance.showInTurn(this.tell);
  }

  private tell = (): void => {
    const { before } = this;
    const { level, autoFight } = RoleData.instance;
    if (!before || autoFight) return;
    this.before = 0;
    SoundManager.instance.play('lv_mp3');
    const { hasOpened, brings, next } = newsOfLevel(before, level);
    const words = getLanguage(1009001 /* 主公升到{0}级 */, level);
    const isNewcomer = RoleData.instance.dungeonId <= STAGES;
    if (isNewcomer || (!hasOpened && !canRaiseTeam())) {
      ErrorCode.addLanguage(words);
      return;
    }
    this.show();
    this.level.text = words;
    this.brings.text = brings;
    this.next.text = next;
    this.btn.visible = canRaiseTeam();
    this.after(READING_TIME, () => this.leave());
    this.makeWay();
  };

  /** Goes by itself, perhaps just before the finger comes down on its button. */
  private leave(): void {
    if (this.btn.visible) Stage.instance.uncover(this.btn.getBounds().rectangle.clone());
    this.hide();
  }

  /** Hides the panel as soon as another window opens or a message comes, so that those are seen whole. */
  private makeWay(): void {
    if (PopUpManager.instance.isBusy) this.hide();
    else this.after(CHECK_INTERVAL, () => this.makeWay());
  }
}
