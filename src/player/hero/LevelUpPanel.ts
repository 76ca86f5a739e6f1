import { BindUtil } from '../../core/mvc/data';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { beams } from '../../core/ui/Beams';
import { Dialog } from '../../core/ui/Dialog';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { lightBand, ribbonTitle, SCREEN } from '../../core/ui/style';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { STAGES } from '../../mainscene/campaign/rules';
import { RoleData } from '../RoleData';
import { newsOfLevel } from './levelNews';
import { canRaiseTeam, raiseTeam } from './teamUp';

/** Milliseconds for which the panel stays when it offers to raise the team. */
const READING_TIME = 6000;
/** Milliseconds for which the panel stays without an offer. It is short, as newcomers rise after nearly every fight. */
const PASSING_TIME = 2500;
/** Milliseconds between two checks whether the player has gone on to something else. */
const CHECK_INTERVAL = 100;
/** Pixels between the middle of the panel and that of the screen. There the panel covers no buttons. */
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
 * Shows for a moment that the player's own level has risen, and what that brings. Newcomers see it at once, even over a
 * window. Later it waits for the main screen.
 */
export class LevelUpPanel extends skinned(Dialog, LevelUpPanelSkin) {
  static get instance(): LevelUpPanel {
    return single(LevelUpPanel);
  }

  /** The level that the player was last told of; 0 while there is nothing to tell. */
  private before = 0;
  private timer = 0;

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

  /** Remembers the level from which the player rises. Several levels are shown together. */
  add(level: number): void {
    this.before ||= level;
    this.wait();
  }

  /** Called when another player signs in. */
  forget(): void {
    this.before = 0;
  }

  /** Shows the panel when the player is free. While fights follow each other, it doesn't show. */
  private wait(): void {
    clock.cancel(this.timer);
    if (!this.before || RoleData.instance.autoFight) return;
    if (isNewcomer()) this.timer = clock.after(CHECK_INTERVAL, () => (isFree() ? this.tell() : this.wait()));
    else PopUpManager.instance.showInTurn(this.tell);
  }

  private tell = (): void => {
    const { before } = this;
    const { level, autoFight } = RoleData.instance;
    if (!before || autoFight) return;
    this.before = 0;
    SoundManager.instance.play('lv_mp3');
    const { brings, next } = newsOfLevel(before, level);
    this.show();
    this.level.text = getLanguage(1009001 /* 主公升到{0}级 */, level);
    this.brings.text = brings;
    this.next.text = next;
    this.btn.visible = !isNewcomer() && canRaiseTeam();
    this.after(this.btn.visible ? READING_TIME : PASSING_TIME, () => this.leave());
    this.makeWay();
  };

  /**
   * Closes the panel after its time. If the player is just about to tap its button, the tap doesn't hit what lies
   * below.
   */
  private leave(): void {
    if (this.btn.visible) Stage.instance.uncover(this.btn.getBounds().rectangle.clone());
    this.hide();
  }

  /** Hides the panel as soon as another window or message comes, so that players see that one whole. */
  private makeWay(): void {
    if (isNewcomer() ? !isFree() : PopUpManager.instance.isBusy) this.hide();
    else this.after(CHECK_INTERVAL, () => this.makeWay());
  }
}

const isNewcomer = (): boolean => RoleData.instance.dungeonId <= STAGES;
/** Whether the player sees neither a fight nor a popup. */
const isFree = (): boolean => !SceneManager.instance.isFighting && !PopUpManager.instance.hasPopup;
