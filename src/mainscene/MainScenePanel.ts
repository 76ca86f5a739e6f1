import { TargetData } from '../activity/targets/TargetData';
import { MapBgPanel } from '../battle/stage/MapBgPanel';
import { WarData } from '../battle/WarData';
import { WarScene } from '../battle/WarScene';
import { WarType } from '../config/wars';
import { Common } from '../core/Common';
import { tellFeatures } from '../core/feature';
import { loadViews } from '../core/later';
import { BindUtil } from '../core/mvc/data';
import { HongDianData } from '../core/redDots/HongDianData';
import { LoadManager } from '../core/ui/LoadManager';
import { SceneManager } from '../core/ui/SceneManager';
import { atBottom, atTop } from '../core/ui/style';
import { UIComponent, type UIPanel } from '../core/ui/UIComponent';
import { clock } from '../engine/clock';
import { TAP } from '../engine/component';
import { group, image, list, row } from '../engine/kit';
import { resources } from '../engine/resources';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { ChannelControls, channelParts } from './ChannelControls';
import { GuajiXQPanel } from './campaign/GuajiXQPanel';
import { ShijieDTPanel1 } from './campaign/ShijieDTPanel1';
import { FightControls, fightParts } from './FightControls';
import { askFirst, askForOpened } from './firstLook';
import { chestPart, IdleChest } from './IdleChest';
import { blessingParts, columnParts, MainButtons, rowParts } from './MainButtons';
import { announce, noteProgress } from './progress';
import { askIcons } from './signs';
import { TaskStrip, taskPart } from './TaskStrip';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';
import { GuideData } from './tutorial/GuideData';
import { showGuide } from './tutorial/lessons';

/** Milliseconds until the red dots are updated, after the last of several changes. */
const NOTES_DELAY = 150;
/** Milliseconds until the first requests go out, after the screen was built. */
const QUESTIONS_DELAY = 850;

/** A shade behind the icons and the lower buttons. */
const dusk = { source: '2_json.dusk', left: 0, right: 0, touchEnabled: false };
/** Height of the dark ground behind the lower buttons. */
const FOOT_HEIGHT = 380;
/** Top of the first row of icons, below the title that hangs from the player's bar. */
const FIRST_ROW = 118;
/** Distance from one row to the next. */
const ROW_HEIGHT = 84;
/** How many frames show the fight and take taps before the rest is built. */
const FRAMES_FOR_FIGHT = 2;
/** Most milliseconds that fights wait for the pictures of all figures. */
const MOST_WAIT = 600;

const icons = { x: -3, itemRenderer: () => TopIconRender, layout: row({ hgap: -10 }), touchThrough: true };

const MainScenePanelSkin = skin(
  'MainScenePanelSkin',
  { width: 640 },
  // On longer screens the field and its fight move down with the buttons, and the sky grows.
  group('ground', {}),
  image('dusk', { ...dusk, top: 60 }),
  image({ ...dusk, bottom: FOOT_HEIGHT, height: FOOT_HEIGHT, scaleY: -1 }),
  group('grpMid', { left: 0, right: 0, bottom: 0, height: 1136 }),
  atTop(
    columnParts,
    blessingParts,
    channelParts,
    list('list', { ...icons, y: FIRST_ROW }),
    list('list0', { ...icons, y: FIRST_ROW + ROW_HEIGHT }),
    list('list1', { ...icons, y: FIRST_ROW + 2 * ROW_HEIGHT }),
  ),
  atBottom(596, taskPart, chestPart, fightParts, rowParts),
);

/** The parts around and over the idle fight. */
export class MainScenePanel extends skinned(UIComponent, MainScenePanelSkin) {
  private fight!: FightControls;
  private chest!: IdleChest;
  private task!: TaskStrip;
  private buttons!: MainButtons;
  private channel!: ChannelControls;
  private map?: UIPanel;
  /** Whether features know that the screen is built. */
  private isBuilt = false;
  /** Whether the player is reading about a new city. */
  private isTelling = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    TargetData.instance.prepare();
    this.fight = new FightControls(this);
    this.chest = new IdleChest(this);
    this.task = new TaskStrip(this);
    this.buttons = new MainButtons(this);
    this.channel = new ChannelControls(this);
    this.on(TAP, () => this.buttons.close());
    this.bind();
  }

  private bind(): void {
    const [role, top] = [RoleData.instance, TopIconData.instance];
    this.list.dataProvider = top.mainPanelList1;
    this.list0.dataProvider = top.mainPanelList2;
    this.list1.dataProvider = top.mainPanelList3;
    this.watch(top, ['listUpdate'], this.listUpdate);
    this.watch(role, ['dungeonId'], this.stageChanged);
    this.watch(HongDianData.instance, ['update'], () => this.after(NOTES_DELAY, () => this.setNotes(), 'notes'));
    // Automatic fights can take a city, too.
    this.hear(TargetData.instance, ['areaChange'], () => this.after(0, () => this.showNews(), 'news'));
    // These calls also come while the player is elsewhere.
    BindUtil.bindSetter(() => askFirst(), role, 'updateInfo');
    BindUtil.bindSetter(() => announce(), GuideData.instance, 'update');
  }

  override show(): void {
    super.show();
    WarData.instance.warType = WarType.TYPE0;
    this.grpMid.addChild(WarScene.instance);
    this.showGround();
    WarScene.instance.create();
    for (const part of [this.fight, this.chest, this.task, this.channel]) part.show();
    this.buttons.setBtns();
    showGuide();
    this.showRest();
  }

  /**
   * Shows the fight, the team and the main buttons first, and lets them take taps, because a slow phone needs a while
   * for the rest. A window that the player opens meanwhile also comes first.
   */
  private showRest(): void {
    const patience = clock.now + MOST_WAIT;
    const steps = [() => this.build(), () => this.showMap(), () => this.begin()];
    let frames = FRAMES_FOR_FIGHT;
    let isSeen = false;
    // Runs one step in each frame.
    const next = () => {
      const isBusy = !isSeen && resources.isLoading && clock.now <= patience;
      if (LoadManager.instance.isLoading) frames = FRAMES_FOR_FIGHT;
      else if (!isBusy && frames-- <= 0) {
        isSeen = true;
        steps.shift()!();
      }
      if (steps.length) this.after(0, next, 'rest');
    };
    next();
  }

  private build(): void {
    if (!this.isBuilt) {
      void loadViews();
      tellFeatures('mainBuilt');
      clock.after(QUESTIONS_DELAY, askFirst);
    }
    this.isBuilt = true;
    this.setNotes();
  }

  private showMap(): void {
    if (!this.map) {
      this.map = new GuajiXQPanel();
      this.map.position.set(473, globalThis.isOrnPfWidth ? 160 : 166);
      this.map.scale.set(0.9);
      this.grpTop.addChildAt(this.map, 0);
    }
    this.map.show();
  }

  private begin(): void {
    this.tick(() => SceneManager.instance.sceneVisible && this.showTimes());
    this.showNews();
  }

  /** Called when another scene takes the place of the main screen. */
  reset(): void {
    if (WarScene.instance.parent === this.grpMid) WarScene.instance.reset();
    this.buttons.close();
    this.rest();
  }

  /** Shows the battlefield of the campaign's present stage. */
  private showGround(): void {
    this.ground.y = Common.instance.panelNum / 2;
    MapBgPanel.instance.show1(this.ground, RoleData.instance.nowBattleVo?.boss_map);
  }

  private stageChanged(): void {
    this.showGround();
    this.buttons.setBtns();
    this.after(300, () => this.isTelling || noteProgress(), noteProgress);
  }

  private setNotes(): void {
    askIcons(0, 1);
    this.buttons.setNotes();
    this.showTimes();
  }

  private listUpdate(): void {
    const rows = [this.list, this.list0, this.list1];
    for (const { dataProvider } of rows) dataProvider.refresh();
    const shown = rows.filter(({ dataProvider }) => dataProvider.length).length;
    this.dusk.height = 148 + ROW_HEIGHT * shown;
  }

  private showTimes(): void {
    for (const row of [this.list, this.list0, this.list1]) {
      for (const icon of row.cellsOf(TopIconRender)) icon.showTime();
    }
  }

  /** News of a new city come first. The other news follow after them. */
  private showNews(): void {
    const targets = TargetData.instance;
    // This clears `areaChange` when everything is told, or at once if there is nothing to tell.
    if (targets.areaChange) ShijieDTPanel1.instance.show();
    const isQuiet = !targets.areaChange;
    this.isTelling = !isQuiet;
    if (isQuiet) {
      askForOpened();
      noteProgress();
    }
    tellFeatures('mainShown', isQuiet);
  }
}
