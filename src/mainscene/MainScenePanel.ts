import { TargetData } from '../activity/targets/TargetData';
import { MapBgPanel } from '../battle/stage/MapBgPanel';
import { WarData } from '../battle/WarData';
import { WarScene } from '../battle/WarScene';
import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { WarType } from '../config/wars';
import { Common } from '../core/Common';
import { SCENE_ID_HOME } from '../core/constants';
import { askFeatures, isOpen, tellFeatures } from '../core/feature';
import { loadViews } from '../core/later';
import { BindUtil } from '../core/mvc/data';
import { HongDianData } from '../core/redDots/HongDianData';
import { LoadManager } from '../core/ui/LoadManager';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { atBottom, atTop } from '../core/ui/style';
import { type Guided, UIComponent, type UIPanel } from '../core/ui/UIComponent';
import { UIManager } from '../core/ui/UIManager';
import { clock } from '../engine/clock';
import { type Component, TAP } from '../engine/component';
import { group, image, list, row } from '../engine/kit';
import { resources } from '../engine/resources';
import { skin, skinned } from '../engine/skin';
import { stopTweens, tween } from '../engine/tween';
import { RoleData } from '../player/RoleData';
import { Answered } from '../widgets/Answered';
import { Advice } from '../widgets/bestStep';
import { Arrivals, newsPart } from './Arrivals';
import { ChannelControls, channelParts } from './ChannelControls';
import { aimPart, DistantAim } from './DistantAim';
import { FightControls, fightParts } from './FightControls';
import { askFirst, askForOpened } from './firstLook';
import { callsFromCity } from './home/waiting';
import { chestPart, IdleChest } from './IdleChest';
import { blessingParts, columnParts, MainButtons, rowParts } from './MainButtons';
import { Market, marketParts, marketShade } from './Market';
import { Pointer } from './Pointer';
import { gapPart, PowerGap } from './PowerGap';
import { announce, noteProgress } from './progress';
import { StepStrip, stepPart } from './StepStrip';
import { askIcons } from './signs';
import { TaskStrip, taskPart } from './TaskStrip';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';
import { FunOpenPanel } from './tutorial/FunOpenPanel';
import { GuideData } from './tutorial/GuideData';
import { guideShow, knowsTeam, pointOut, showGuide } from './tutorial/lessons';

/** Milliseconds between two announcements. */
const NEWS_PAUSE = 800;
/** Milliseconds between two checks while the team or a window still loads. */
const CHECK_INTERVAL = 100;
/** Milliseconds until the first requests go out, after the screen was built. */
const QUESTIONS_DELAY = 850;

/** A shade behind the icons, which grows darker when there are more of them. */
const dusk = { source: '2_json.dusk', left: 0, right: 0, alpha: 0, touchEnabled: false };
const NIGHTFALL_TIME = 120;
/** Height of the dark ground behind the lower buttons. */
const FOOT_HEIGHT = 380;
/** Top of the first row of icons, below the title that hangs from the player's bar. */
const FIRST_ROW = 112;
/** Distance from one row to the next. */
const ROW_HEIGHT = 84;
const ICON_WIDTH = 78;
/** How many icons fill a row. With more than six, icons stand closer together, up to the map. */
const FULL_ROW = 7;
const gapOf = (icons: number): number => (icons > 6 ? -13 : 0);
/** With this many icons in the first row, the shade behind them is at its darkest. */
const ICONS_FOR_DARKEST = 6;
/** How many frames show the fight and take taps before the rest is built. */
const FRAMES_FOR_FIGHT = 2;
/** Most milliseconds that fights wait for the pictures of all figures. */
const MOST_WAIT = 600;

const icons = { x: 4, itemRenderer: () => TopIconRender, touchThrough: true };

const MainScenePanelSkin = skin(
  'MainScenePanelSkin',
  { width: 640 },
  // On longer screens the field and its fight move down with the buttons, and the sky grows.
  group('ground', {}),
  image('dusk', { ...dusk, top: 60 }),
  image('lowDusk', { ...dusk, bottom: FOOT_HEIGHT, height: FOOT_HEIGHT, scaleY: -1 }),
  group('grpMid', { left: 0, right: 0, bottom: 0, height: 1136 }),
  atTop(
    columnParts,
    blessingParts,
    channelParts,
    aimPart,
    marketShade,
    list('list', { ...icons, y: FIRST_ROW }),
    list('list0', { ...icons, y: FIRST_ROW + ROW_HEIGHT }),
    list('list1', { ...icons, y: FIRST_ROW + 2 * ROW_HEIGHT }),
    marketParts,
  ),
  atBottom(596, taskPart, stepPart, chestPart, fightParts, gapPart, rowParts),
  newsPart,
);

/** The parts around and over the idle fight. */
export class MainScenePanel extends skinned(UIComponent, MainScenePanelSkin) {
  override guided: Guided = {
    free: () => (this.isTaskDone ? this.taskGroup : undefined),
    // The reward can still be taken after the fight.
    also: {
      fireBtn: [[Guides.firstTask, 2]],
    },
  };
  private fight!: FightControls;
  private chest!: IdleChest;
  private task!: TaskStrip;
  private step!: StepStrip;
  private buttons!: MainButtons;
  private channel!: ChannelControls;
  private market!: Market;
  private aim!: DistantAim;
  private gap!: PowerGap;
  private pointer!: Pointer;
  private arrivals = new Arrivals(this, () => this.icons);
  private map?: UIPanel;
  /** Whether features know that the screen is built. */
  private isBuilt = false;
  /** Whether all parts are shown. Red dots come with the last parts, so nobody needs them before that. */
  private isWhole = false;
  /** Whether everything is built, and the news were told. */
  private hasBegun = false;
  /** Whether the player is reading about a new city. */
  private isTelling = false;
  /** Whether a window covers the screen. */
  private isAway = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    TargetData.instance.prepare();
    this.fight = new FightControls(this);
    this.chest = new IdleChest(this);
    this.task = new TaskStrip(this, () => this.fight.fight());
    this.step = new StepStrip(this, () => this.pointer.leave(this.stepGroup));
    this.buttons = new MainButtons(this);
    this.channel = new ChannelControls(this);
    this.market = new Market(this);
    this.aim = new DistantAim(this);
    this.gap = new PowerGap(this);
    this.pointer = new Pointer(this, () => this.map);
    this.on(TAP, () => this.close());
    this.bind();
  }

  get isTaskDone(): boolean {
    return this.task.isDone;
  }

  private showMap(): void {
    const isNew = !this.map;
    this.map ??= askFeatures('smallMap');
    if (!this.map) return;
    if (isNew) {
      this.map.position.set(473, globalThis.isOrnPfWidth ? 160 : 166);
      this.map.scale.set(0.9);
      this.grpTop.addChildAt(this.map, 0);
    }
    this.map.show();
    this.aim.show();
    this.gap.show();
    this.pointer.show();
  }

  private bind(): void {
    const [role, top] = [RoleData.instance, TopIconData.instance];
    this.list.dataProvider = top.mainPanelList1;
    this.list0.dataProvider = top.mainPanelList2;
    this.list1.dataProvider = top.mainPanelList3;
    this.watch(top, ['listUpdate'], this.listUpdate);
    this.watch(role, ['dungeonId'], this.stageChanged);
    this.watch(TargetData.instance, ['areaChange'], this.areaChanged);
    const tellOrTeach = () => guideShow() || pointOut();
    const tellRest = () => role.autoFight || PopUpManager.instance.showInTurn(tellOrTeach);
    this.watch(TargetData.instance, ['update'], tellRest);
    this.watch(HongDianData.instance, ['update'], () => this.isWhole && this.setNotes());
    for (const calls of [Advice.instance, Answered.instance])
      this.watch(calls, ['update'], () => this.isWhole && this.buttons.setNotes());
    // The next three calls also come while the player is elsewhere.
    BindUtil.bindSetter(() => askFirst(), role, 'updateInfo');
    BindUtil.bindSetter(() => announce(), GuideData.instance, 'update');
    BindUtil.bindSetter(tellRest, role, 'autoFight');
    // After the last announcement the hand points at the new part.
    FunOpenPanel.instance.on('removed', () => this.after(NEWS_PAUSE, pointOut, pointOut));
  }

  override show(): void {
    super.show();
    WarData.instance.warType = WarType.TYPE0;
    this.grpMid.addChild(WarScene.instance);
    this.showGround();
    WarScene.instance.create();
    for (const part of [this.fight, this.chest, this.task, this.channel]) part.show();
    this.buttons.setBtns();
    this.showRest();
  }

  /**
   * Shows the fight, the team and the main buttons first, and lets them take taps, because a slow phone needs a while
   * for the rest. A window that the player opens meanwhile also comes first.
   */
  private showRest(): void {
    this.isWhole = this.hasBegun = false;
    const patience = clock.now + MOST_WAIT;
    const steps = [() => this.build(), () => this.showRoads(), () => this.begin()];
    let frames = FRAMES_FOR_FIGHT;
    let isSeen = false;
    // Runs one step in each frame.
    const goOn = () => {
      const isBusy = !isSeen && resources.isLoading && clock.now <= patience;
      if (LoadManager.instance.isLoading) frames = FRAMES_FOR_FIGHT;
      else if (!isBusy && frames-- <= 0) {
        isSeen = true;
        steps.shift()!();
      }
      if (steps.length) this.after(0, goOn, 'rest');
    };
    goOn();
  }

  private build(): void {
    if (!this.isBuilt) {
      void loadViews();
      tellFeatures('mainBuilt');
      clock.after(QUESTIONS_DELAY, askFirst);
    }
    this.isBuilt = true;
    askIcons(0, 1);
  }
  private showRoads(): void {
    this.isWhole = true;
    this.lookAtButtons();
    this.showMap();
  }
  private begin(): void {
    this.hasBegun = true;
    this.step.show();
    this.tick(() => {
      if (SceneManager.instance.sceneVisible) this.showTimes();
      this.aim.goOn();
      this.lookBack();
    });
    this.tellNews();
  }
  /** Begins a lesson that the player may have reached in a window. */
  private lookBack(): void {
    const wasAway = this.isAway;
    this.isAway = UIManager.instance.hasWindow;
    const isFree = !this.isTelling && !RoleData.instance.autoFight && !GuideData.instance.isHolding;
    if (wasAway && !this.isAway && isFree) this.teach();
  }

  /** Updates red dots and advice, which may have changed while a window was open. */
  lookAgain(): void {
    const look = () => {
      this.setNotes();
      this.showTimes();
      this.step.show();
    };
    this.after(0, this.hasBegun ? look : () => this.showRest(), 'again');
  }

  /** Called when another scene takes the place of the main screen. */
  reset(): void {
    if (WarScene.instance.parent === this.grpMid) WarScene.instance.reset();
    this.close();
    this.rest();
  }

  /** Closes all parts that fold out, after any tap. */
  private close(): void {
    this.buttons.close();
    this.market.close();
    this.arrivals.hush();
  }

  /** Shows the battlefield of the campaign's present stage. */
  private showGround(): void {
    this.ground.y = Common.instance.panelNum / 2;
    MapBgPanel.instance.show1(this.ground, RoleData.instance.nowBattleVo?.boss_map);
  }

  private stageChanged(): void {
    this.arrivals.hasWon = true;
    this.showGround();
    this.buttons.setBtns();
    this.after(300, () => this.isTelling || noteProgress(), noteProgress);
  }

  private setNotes(): void {
    askIcons(0, 1);
    this.lookAtButtons();
  }
  private lookAtButtons(): void {
    this.buttons.setNotes();
    Answered.instance.calls(SCENE_ID_HOME, isOpen(Functions.home) && callsFromCity());
  }

  private listUpdate(): void {
    const rows = [this.list, this.list0, this.list1];
    for (const { dataProvider } of rows) dataProvider.refresh();
    const counts = rows.map(({ dataProvider }) => dataProvider.length).filter(Boolean);
    // The market's icon stands after the last icon.
    const last = counts.at(-1) ?? 0;
    const [place, line] = last < FULL_ROW ? [last, Math.max(0, counts.length - 1)] : [0, counts.length];
    const hgap = gapOf(Math.max(place + 1, ...counts));
    for (const list of rows) list.layout = row({ hgap });
    this.market.update(icons.x + place * (ICON_WIDTH + hgap), FIRST_ROW + line * ROW_HEIGHT);
    this.dusk.height = 148 + ROW_HEIGHT * counts.length;
    // With few icons the screen stays bright.
    const [count = 0] = counts;
    const alpha = Math.min(1, count / ICONS_FOR_DARKEST);
    for (const part of [this.dusk, this.lowDusk]) {
      stopTweens(part);
      tween<Component>(part).to({ alpha }, NIGHTFALL_TIME);
    }
    this.arrivals.update();
  }

  private get icons(): TopIconRender[] {
    return [this.list, this.list0, this.list1].flatMap((row) => row.cellsOf(TopIconRender));
  }

  private showTimes(): void {
    for (const icon of [...this.icons, ...this.stalls.cellsOf(TopIconRender)]) icon.showTime();
  }

  /** Begins a lesson. It waits for announcements, and for a window that is open or still loads. */
  private teach(): void {
    const news = FunOpenPanel.instance;
    const { funList, funList1 } = GuideData.instance;
    const { isOpening, hasWindow } = UIManager.instance;
    const isBusy = LoadManager.instance.isLoading || isOpening || hasWindow;
    const goOn = () => this.after(funList.length + funList1.length ? NEWS_PAUSE : 0, () => this.teach());
    if (news.parent) news.once('removed', goOn);
    else if (knowsTeam() && !isBusy) showGuide();
    else this.after(CHECK_INTERVAL, () => this.teach());
  }

  /** Tells the news soon: when the screen is built, and after the news of a new city. */
  private tellNewsSoon(): void {
    this.after(0, () => this.tellNews(), 'news');
  }
  /** News of a new city come first. The other news follow after them. */
  private tellNews(): void {
    const targets = TargetData.instance;
    const isQuiet = !targets.areaChange || !askFeatures('showNewCity');
    this.isTelling = !isQuiet;
    if (isQuiet) {
      targets.areaChange = false;
      askForOpened();
      noteProgress();
      if (!RoleData.instance.autoFight) {
        if (!FunOpenPanel.instance.parent) guideShow();
        this.teach();
      }
    }
    tellFeatures('mainShown', isQuiet);
  }
  /** Automatic fights can take a city, too. They pause for its news. */
  private areaChanged(): void {
    if (this.isTelling) this.tellNewsSoon();
    else if (TargetData.instance.areaChange && RoleData.instance.autoFight) {
      PopUpManager.instance.showInTurn(() => this.tellNews());
    }
  }
}
