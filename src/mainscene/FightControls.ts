import { TargetData } from '../activity/targets/TargetData';
import { headOf, MonsterGroupDefinition, unitsOf } from '../battle/tables';
import { WarData } from '../battle/WarData';
import { WarInfoEvent } from '../battle/WarEvents';
import { getRewards } from '../config/formats/rewards';
import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { WarType } from '../config/wars';
import { CORE, SCENE_ID_WAR } from '../core/constants';
import { isOpen, mayEnter, tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { ServerClock } from '../core/time/ServerClock';
import { LoadManager } from '../core/ui/LoadManager';
import { PopUpManager } from '../core/ui/PopUpManager';
import { Buttons } from '../core/ui/places';
import { SceneManager } from '../core/ui/SceneManager';
import { UIUtil } from '../core/util/UIUtil';
import { clock } from '../engine/clock';
import { type Component, SEEING_TIME, TAP } from '../engine/component';
import { button, group, image, label, richLabel, toggleButton } from '../engine/kit';
import { platform } from '../engine/platform';
import { bundle } from '../engine/skin';
import { Stage } from '../engine/stage';
import { MINUTE, SECOND } from '../engine/units';
import type { UnitVo } from '../player/hero/UnitVo';
import { neededFirst } from '../player/lineUp/riddles';
import { RoleData } from '../player/RoleData';
import { Advice } from '../widgets/bestStep';
import { BossLock } from './BossLock';
import { showFace } from './face';
import type { MainScenePanel } from './MainScenePanel';
import { closeGap } from './PowerGap';
import { GuideData } from './tutorial/GuideData';
import { hasNews } from './tutorial/lessons';
import { expectSpeakers } from './tutorial/StoryPanel';
import type { GuideVo } from './tutorial/tables';
import { isGrowthWaiting, isGuestWaiting, isGuided, isNextSeen, isPlaceWaiting } from './tutorial/waiting';

/** Milliseconds between automatic fights. */
const FIGHT_PAUSE = 500;
/** Milliseconds after the player's last touch until the next automatic fight begins. */
const TOUCH_PAUSE = 3000;
/** Milliseconds that fights wait for news. */
const NEWS_TIME = 500;
/**
 * Milliseconds after the last touch until fights that were held go on. Players also have this time before a fight that
 * takes the whole screen, which is called a scene here.
 */
const RETURN_PAUSE = 2500;
/**
 * `RETURN_PAUSE` for later players, who have much else to do. A scene would take the screen away from under their
 * finger.
 */
const LATER_PAUSE = 6000;
/** Milliseconds for which the hand points at something new, before a scene may begin. */
const TEACHING_TIME = 16_000;
/** The light behind the button while fights wait. */
const LIGHT = 'fireLight';
/** Key under which the device remembers when automatic fights last went on. After a quick reload they go on again. */
const FIGHTS = 'autoFights';
const RESUMING_TIME = 10 * MINUTE;

const place = { x: 236, y: 214, width: 168, height: 72 };
/** The portrait of the stage's foe, behind the stage's name. */
const FACE = { width: 58, height: 58 };
const face = { x: 214, y: -12, ...FACE };
/** Width of the stage's name beside the foe's portrait. */
const NAME_WIDTH = face.x - 14;
/**
 * Width of the stage's name beside the button that stops automatic fights, and how much wider the plate behind the name
 * is.
 */
const SHORT_NAME_WIDTH = 152;
const PLATE_EDGES = 10;
/** Place of the stage's name: below the boss's button, or beside the switch for automatic fights. */
const [ALONE, BESIDE] = [
  { x: 183, y: 298 },
  { x: 350, y: 298 },
];
/** Width of the plate with the stage's name and the foe's portrait. */
const FULL_WIDTH = 274;

export const fightParts = bundle(
  button('fireBtn', { ...place, textId: 1011416 /* 挑战首领 */ }),
  group(
    'fireBtn0',
    { ...place, touchThrough: false, visible: false },
    image({ source: 'kit_json.buttonOff', percentWidth: 100, percentHeight: 100 }),
    image('fireImg', { source: '2_json.wait', x: -18, y: 10, touchEnabled: false }),
    richLabel('fireNum', { size: 18, x: 26, y: 12, width: 136, align: 'center', touchEnabled: false }),
  ),
  group(
    'stageName',
    { ...ALONE, width: FULL_WIDTH, height: 36, touchEnabled: false, touchChildren: false },
    image({ source: 'kit_json.well', percentWidth: 100, percentHeight: 100 }),
    label('count0', {
      look: 'heading',
      x: 4,
      width: NAME_WIDTH,
      height: 34,
      align: 'center',
      verticalAlign: 'middle',
      fit: true,
    }),
    group(
      'foe',
      face,
      image('foeFrame', FACE),
      image('foePic', FACE),
      image('foeLoot', { x: 38, y: 30, width: 36, height: 36 }),
    ),
  ),
  toggleButton('autoBtn', {
    kind: 'plain',
    up: '2_json.auto',
    x: 230,
    y: 297,
    width: 112,
    height: 38,
    textSize: 20,
  }),
);

const goesOnIn = (seconds: number): string => getLanguage(1012900 /* {0}秒后继续 */, seconds);

/** The button to the stage's boss, and the automatic fights. */
export class FightControls {
  private lock: BossLock;
  /** When the player has asked for automatic fights. */
  private askedAt = 0;
  /** The player whose automatic fights were looked up after the page was loaded. */
  private resumedFor?: string | number;

  /** Whether the player has gone on fighting with an empty place in the line-up. */
  private leavesPlace = false;
  /** Whether the player has gone on fighting while a hero could join. */
  private leavesGuest = false;

  /** When something last covered the screen, or the player last got news, while fights were held. */
  private busyAt = 0;

  /** The lesson that is on the main screen, and since when. */
  private lesson: { step?: GuideVo; since: number } = { since: 0 };

  /**
   * The last scene that automatic fights have come to, and since when they wait there. If they began at that stage,
   * they don't wait.
   */
  private scene: { stage: number; since?: number } = { stage: 0 };

  constructor(private screen: MainScenePanel) {
    const role = RoleData.instance;
    this.lock = new BossLock(screen, () => this.setBtn());
    screen.watch(role, ['passCnt', 'autoFight'], () => this.passCnt());
    screen.watch(GuideData.instance, ['isTrueupdate'], () => this.passCnt());
    screen.watch(role, ['heldFights'], () => this.hold());
    screen.watch(role, ['dungeonId'], () => this.showStage());
    screen.fireBtn.on(TAP, () => this.fight());
    screen.autoBtn.on('change', () => this.toggle());
  }

  show(): void {
    this.resume();
    this.showStage();
    this.passCnt();
    this.hold();
    this.lock.show();
  }

  private resume(): void {
    const role = RoleData.instance;
    if (this.resumedFor === role.pid) return;
    this.resumedFor = role.pid;
    const wentOn = Number(platform.storage.get(FIGHTS + role.pid));
    if (wentOn && ServerClock.instance.mvcTime < wentOn + RESUMING_TIME && !role.autoFight) role.heldFights = true;
  }
  private remember(): void {
    const { autoFight, heldFights, pid } = RoleData.instance;
    if (autoFight || heldFights) platform.storage.set(FIGHTS + pid, String(ServerClock.instance.mvcTime));
    else platform.storage.delete(FIGHTS + pid);
  }

  private get isLevelTooLow(): boolean {
    const role = RoleData.instance;
    return role.level < (role.nowBattleVo?.player_level ?? 0);
  }

  private showStage(): void {
    const { city_name = '', subtitle = '', monster_id = 0, story_id, carries } = RoleData.instance.nowBattleVo ?? {};
    if (story_id) expectSpeakers([story_id]);
    const [loot] = getRewards(carries);
    this.screen.foeLoot.source = loot && `${loot.pic}_png`;
    this.screen.count0.text = `${city_name} ${subtitle}`;
    this.showFoe(unitsOf(MonsterGroupDefinition.instance.find(monster_id)?.group_config));
    this.setBtn();
  }

  /** Shows the face of the foes' leader. */
  private showFoe(foes: UnitVo[]): void {
    showFace(this.screen.foeFrame, this.screen.foePic, headOf(foes));
  }

  /** Whether there is no next fight. If so, the player is told why. */
  private refuses(): boolean {
    const role = RoleData.instance;
    if (role.isMaxDungeonId) ErrorCode.addCode(Codes.campaignDone);
    else if (this.isLevelTooLow) {
      ErrorCode.addCode(1401 /* 主公等级不足 */);
      tellFeatures('showLowLevel', role.nowBattleVo!.player_level);
    } else return false;
    return true;
  }

  fight(): void {
    if (this.lock.isClosed || this.refuses()) return;
    tellFeatures('guideStep', Guides.firstFight, 1, Lesson.ends);
    this.fightSeen();
  }
  private fightSeen(isUnasked = false): void {
    WarData.instance.warType = WarType.TYPE1;
    SceneManager.instance.showScene(SCENE_ID_WAR, isUnasked);
  }

  private toggle(): void {
    const role = RoleData.instance;
    tellFeatures('guideStep', Guides.autoFight, 1, Lesson.ends);
    // The button says what has to change first. Automatic fights wait for that, and a tap leads there. Players can
    // still fight by hand.
    if (role.heldFights && neededFirst()) {
      this.setBtn();
      closeGap();
      return;
    }
    // If automatic fights wait for a hero to join the line-up, a tap lets them go on without that hero.
    if (role.heldFights && Advice.instance.step?.addsHero) Advice.instance.follow(Buttons.lineUp);
    const { autoFight: wereOn } = role;
    role.endFights();
    role.fightsByHand = wereOn;
    this.askedAt = clock.now;
    // Further quick taps must not undo the first one.
    this.screen.autoBtn.holdTaps(SEEING_TIME);
    role.autoFight = mayEnter(Functions.autoFight) && !this.refuses() && !wereOn;
    this.leavesPlace ||= role.autoFight && isPlaceWaiting();
    this.leavesGuest ||= role.autoFight && isGuestWaiting();
    // Automatic fights that begin at this stage don't wait before its scene, because the player has just asked for
    // them.
    if (role.autoFight) this.scene = { stage: role.dungeonId };
    this.setBtn();
  }

  /** Updates the buttons after a fight, and when a lesson begins or ends. Automatic fights then go on. */
  private passCnt(): void {
    this.remember();
    this.setBtn();
    tellFeatures('showAutoFight', RoleData.instance.autoFight ? this.screen : undefined);
  }

  private setBtn(): void {
    const { autoBtn, fireBtn, stageName, count0, foe } = this.screen;
    const { autoFight, heldFights, isMaxDungeonId } = RoleData.instance;
    autoBtn.visible = fireBtn.visible && isOpen(Functions.autoFight);
    stageName.position.copyFrom(autoBtn.visible ? BESIDE : ALONE);
    foe.visible = !autoFight;
    count0.width = autoFight ? SHORT_NAME_WIDTH : NAME_WIDTH;
    foe.x = count0.width + 12;
    stageName.width = autoFight ? SHORT_NAME_WIDTH + PLATE_EDGES : FULL_WIDTH;
    if (!isOpen(Functions.autoFight)) return;
    autoBtn.enabled = !isMaxDungeonId;
    autoBtn.selected = autoBtn.neverRests = autoFight;
    const { x, y, width, height, parent } = fireBtn;
    const middle = { x: x + width / 2, y: y + height / 2, index: parent!.getChildIndex(fireBtn) };
    UIUtil.showMc(parent as Component, heldFights && fireBtn.visible && isNextSeen() ? LIGHT : '', {
      name: LIGHT,
      ...middle,
    });
    autoBtn.text = autoFight ? '' : heldFights ? (this.pause ?? goesOnIn(1)) : getLanguage(1001001 /* 自动挑战 */);
    UIUtil.showMc(autoBtn, autoFight ? 'zidong' : '', { name: 'zidong', x: 56, y: 19 });
    if (autoFight) this.autoFight();
  }

  /** Begins the next fight soon, or tells why there is none. The fight waits while the player does something else. */
  private autoFight(): void {
    const role = RoleData.instance;
    const goOn = () => (role.isMaxDungeonId || this.isLevelTooLow ? this.stopAutoFight() : this.fightOn());
    this.screen.after(FIGHT_PAUSE, () => role.autoFight && (this.hasToWait ? this.autoFight() : goOn()), 'autoFight');
  }
  private get hasToWait(): boolean {
    const { touchedAt } = Stage.instance;
    const isActive = touchedAt > this.askedAt && clock.now < touchedAt + TOUCH_PAUSE;
    return isActive || this.isCovered || TargetData.instance.areaChange;
  }
  /** Ends the automatic fights. If only the player's level is too low, they go on once it has risen. */
  private stopAutoFight(): void {
    this.refuses();
    if (this.isLevelTooLow) RoleData.instance.holdFights();
    else RoleData.instance.endFights();
  }
  /** Begins the next automatic fight. It is skipped, unless players have to see it. */
  private fightOn(): void {
    const role = RoleData.instance;
    if (!this.leavesGuest && isGuestWaiting()) {
      role.holdFights();
      return;
    }
    // An announcement has come in between, so the fight waits for one more turn.
    if (role.guidePanelBol) {
      role.guidePanelBol = false;
      this.autoFight();
    } else if (neededFirst()) role.holdFights();
    else if (isNextSeen()) this.fightScene();
    else {
      WarData.instance.warType = WarType.TYPE1;
      MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
    }
  }

  /**
   * Begins a fight that takes the whole screen. Before that, players get time, because they may be about to do
   * something else.
   */
  private fightScene(): void {
    const { dungeonId: stage } = RoleData.instance;
    const isWanted = this.scene.since === undefined && Stage.instance.touchedAt <= this.askedAt;
    if (this.scene.stage === stage && (isWanted || clock.now >= this.goesOnAt)) this.fightSeen(true);
    else {
      if (this.scene.stage !== stage) this.scene = { stage, since: clock.now };
      RoleData.instance.holdFights();
    }
  }
  /** When fights that were held go on, if nothing else stops them. */
  private get goesOnAt(): number {
    const touchedAt = Math.max(Stage.instance.touchedAt, this.busyAt);
    const { stage, since } = this.scene;
    const isBeforeScene = since !== undefined && stage === RoleData.instance.dungeonId;
    const pause = isNextSeen() && !isGuided() ? LATER_PAUSE : RETURN_PAUSE;
    return Math.max(pause + Math.max(isBeforeScene ? since : 0, touchedAt), isNextSeen() ? this.taughtUntil : 0);
  }
  /** Until when the player looks at something new. A scene would take the screen away from under the finger. */
  private get taughtUntil(): number {
    return this.lesson.step?.isHint ? this.lesson.since + TEACHING_TIME : 0;
  }
  private noticeLesson(): void {
    const { step } = GuideData.instance;
    if (step !== this.lesson.step) this.lesson = { step, since: clock.now };
  }

  private get isTold(): boolean {
    return this.isCovered || GuideData.instance.isHolding || hasNews();
  }
  /**
   * Whether something covers the main screen, or will in a moment. A window that the player has asked for may load for
   * seconds.
   */
  private get isCovered(): boolean {
    return PopUpManager.instance.isBusy || LoadManager.instance.isLoading || GuideData.instance.isBrowsing;
  }

  /** What fights that were held still wait for, as the words of their button. */
  private get pause(): string | undefined {
    if (this.isLevelTooLow) return getLanguage(1012903 /* 等级不足 */);
    if (!this.leavesGuest && isGuestWaiting()) return getLanguage(1012901 /* 先领奖励 */);
    if (!this.leavesPlace && isPlaceWaiting()) return getLanguage(1012902 /* 先请人上阵 */);
    const needed = neededFirst();
    if (needed) return getLanguage(needed);
    if (isNextSeen() && isGrowthWaiting()) {
      return getLanguage(Advice.instance.step?.addsHero ? 1012902 /* 先请人上阵 */ : 1014201 /* 先提升全队 */);
    }
    if (this.isTold) return getLanguage(1010300 /* 自动：暂停 */);
    const left = Math.ceil((this.goesOnAt - clock.now) / SECOND);
    return left > 0 ? goesOnIn(left) : undefined;
  }

  /** Lets fights that were held go on once the player is back and has seen all news. */
  private hold(): void {
    const role = RoleData.instance;
    // Some windows close by themselves, so this is the time at which the player is back.
    if (role.heldFights && this.isTold) this.busyAt = clock.now;
    this.noticeLesson();
    this.setBtn();
    if (!role.heldFights) return;
    const goOn = () => {
      // A tap that was meant to stop the pause must not stop the fights.
      this.screen.autoBtn.holdTaps(SEEING_TIME);
      role.autoFight = true;
      role.heldFights = false;
    };
    const look = () => {
      this.noticeLesson();
      if (role.heldFights) this.pause ? this.hold() : goOn();
    };
    this.screen.after(NEWS_TIME, look, 'held');
  }
}
