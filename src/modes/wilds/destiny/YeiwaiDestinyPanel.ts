/*
 * Draws a stretch of a looping board as a road that slides towards the player, and plays the moves
 * on it. A tap on the die merely sends a request; the move starts when the shared YewaiData
 * signals stepChange. Then move() locks input and may show a throw, run() prepares the data, and
 * runOneStep() repeats once per cell until addStep is used up. After that arrive() starts what
 * lies on the cell: a war, a box, a shop or a request for the result. The position, the steps left
 * and the state of the event live in YewaiData, so draw() can rebuild the picture from there at
 * any time.
 */
import { WarData } from '../../../battle/WarData';
import { Attempts } from '../../../config/attempts';
import { Items } from '../../../config/items';
import { Wars } from '../../../config/wars';
import { MovieClip } from '../../../core/anim/MovieClip';
import { SCENE_ID_WAR, UI_ID_LIFESTAR, UI_ID_YEWAI } from '../../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { SceneManager } from '../../../core/ui/SceneManager';
import { linkButton, signButton } from '../../../core/ui/SignButton';
import { amount, HEADER, helpButton, lacquer, plusButton, SCREEN, TABS } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { UIUtil } from '../../../core/util/UIUtil';
import { assign } from '../../../engine/assign';
import { closest, TAP, type Touch } from '../../../engine/component';
import { area, group, image, label, list } from '../../../engine/kit';
import { column } from '../../../engine/layouts';
import { each, skin, skinned } from '../../../engine/skin';
import { Stage } from '../../../engine/stage';
import { stopTweens, tween } from '../../../engine/tween';
import { BagData } from '../../../player/bag/BagData';
import { RoleData } from '../../../player/RoleData';
import { ShopHallDefinition } from '../../../shop/tables';
import { VipPowerDefinition } from '../../../shop/vip/tables';
import { VipData } from '../../../shop/vip/VipData';
import { BuyTimesPanel } from '../../../widgets/dialogs/BuyTimesPanel';
import { RulePanel } from '../../../widgets/dialogs/RulePanel';
import { getMovieClipStr } from '../../../widgets/heroes/heroCells';
import { visit } from '../../../widgets/visit';
import { YewaiDestinyDefinition } from '../tables';
import { YewaiData } from '../YewaiData';
import { DestinyRandomEvent, DestinyResultEvent, YewaiDestinyEvent } from '../YewaiEvents';
import { chestWay } from './ChestWay';
import { DestinyBoxPanel } from './DestinyBoxPanel';
import { DestinyIconRender } from './DestinyIconRender';
import { DestinySelect } from './DestinySelect';
import { DestinyShop } from './DestinyShop';
import { Cells } from './rules';
import { step, type YewaiStepRender } from './YewaiStepRender';

const MOST_ROLLS = 10;
/** Number of cells that are drawn. */
const CELLS = 8;
/**
 * The stones, the road and the clouds share this distance, so that they move together and the
 * redraw after a step causes no jump.
 */
const CELL_HEIGHT = 100;
/** The stones lie alternately in two columns. */
const columns = [406, 233];
/**
 * Even cells give 406, the right column, and odd cells give 233. The board has 100 cells, an even
 * number, so the sides still alternate where it starts again.
 */
const columnOf = (cell: number): number => columns[cell % 2];
const FEET_Y = 728;
/**
 * Milliseconds for one cell. The tweens and the timer for the next step both use it, so a step is
 * redrawn when its movement is due to end.
 */
const STEP_TIME = 600;
/** Milliseconds for which the die shows its face. */
const DIE_TIME = 500;
const CLOUDS_HEIGHT = 1136;

/**
 * The names become fields of the panel, and the repeated stones become step0 to step7. The road
 * takes no touches, so the figure and the stones are for show.
 */
const YeiwaiDestinyPanelSkin = skin(
  'YeiwaiDestinyPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('sky', { source: '217_sky_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  image('clouds', { source: '217_clouds_png', width: 640, height: 640, touchEnabled: false }),
  image('cloudsAbove', { source: '217_clouds_png', width: 640, height: 640, touchEnabled: false }),
  group(
    'road',
    { left: 0, right: 0, bottom: 0, height: 1136, touchEnabled: false, touchChildren: false },
    group(
      'stepGroup',
      SCREEN,
      each('step', CELLS, () => step({})),
    ),
    group('role', { width: 10, height: 10, y: FEET_Y }),
  ),
  // Darkness hides the end of the road below the header.
  image({ source: '217_json.night', y: HEADER - 16, width: 640, height: 130, touchEnabled: false }),
  helpButton('ruleBtn', { x: 18, y: 110, width: 56, height: 56 }),
  linkButton('goBtn', { textId: 1007309 /* 点亮命星 */, x: 12, y: 168, width: 130 }),
  list('shopList', { x: 548, y: 112, itemRenderer: () => DestinyIconRender, layout: column({ vgap: 8 }) }),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: 0, height: 1136 },
    signButton('chooseBtn', {
      up: '217_json.choose',
      textId: 1007301 /* 选点 */,
      x: 8,
      y: 696,
      width: 88,
      height: 92,
    }),
    area('diceDaiji', { x: 498, y: 636, width: 128, height: 160 }),
    image('die', { x: 512, y: 640, width: 100, height: 100, visible: false, touchEnabled: false }),
  ),
  lacquer(
    { bottom: TABS - 2, height: 146 },
    label('walks', { look: 'note', x: 18, y: 16, width: 240, fit: true }),
    chestWay('chests', { x: 18, y: 48 }),
    label('addCount', { look: 'body', x: 370, y: 14, width: 170, align: 'right', fit: true }),
    plusButton('addBtn', { x: 552, y: 4, width: 48, height: 48 }),
    amount('copperKeys', { x: 492, y: 56, width: 104, icon: `item_${Items.copperKey}_png` }),
    amount('goldKeys', { x: 492, y: 94, width: 104, icon: `item_${Items.goldKey}_png` }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_YEWAI, event);

/** A road of stones through the night. The player throws a die to move, and each stone has an event. */
export class YeiwaiDestinyPanel extends skinned(UIPanel, YeiwaiDestinyPanelSkin) {
  /**
   * Nearest stone first: step0 is the one under the figure, step7 the farthest.
   */
  private get steps(): YewaiStepRender[] {
    return Array.from({ length: CELLS }, (_, k) => this[`step${k}`]);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // If the player leaves during a move, the figure stands at the end of the move at the next visit.
    this.on('removed', () => this.lock(false));
    const wilds = YewaiData.instance;
    // An update during a walk must not start the event early. It is skipped because runOneStep()
    // calls arrive() itself at the end.
    this.watch(wilds, ['destinyUpdate'], () => wilds.isWalking || this.arrive());
    this.watch(wilds, ['destinyTimesChange'], this.showCounts);
    // The panel doesn't show moves that the server has sent while it was hidden.
    this.hear(wilds, ['stepChange'], () => this.move());
    this.display(BagData.instance, ['update'], this.showKeys);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1007311 /* 一 掷出几点，就… */, 5));
    this.goBtn.on(TAP, () => visit(`1,${UI_ID_LIFESTAR},0`));
    // Nothing moves yet. The throw is shown when stepChange reports the result.
    this.diceDaiji.on(TAP, () => ask(new DestinyRandomEvent()));
    this.chooseBtn.on(TAP, () => DestinySelect.instance.show());
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.destiny)));
    this.shopList.on(TAP, ({ target }: Touch) => {
      const shop = closest(target, DestinyIconRender)?.data;
      if (shop) DestinyShop.instance.show(shop);
    });
  }

  /**
   * Resets the figure and the die first, since a move that was cut short leaves the figure running
   * and the die hidden. The road is drawn from the data at hand, and the request then brings the
   * current state.
   */
  override show(): void {
    this.act('daiji');
    this.showDie();
    super.show();
    this.draw();
    ask(new YewaiDestinyEvent());
  }

  /**
   * Input is switched off for the whole stage, not just for this panel. Every path that locks must
   * therefore unlock again: the end of the walk does it, and so does the removal of the panel.
   */
  private lock(isLocked: boolean): void {
    YewaiData.instance.isWalking = isLocked;
    Stage.instance.eventMode = isLocked ? 'none' : 'static';
  }

  /** Lets the figure stand (`daiji`) or run (`paobu`). */
  private act(animation: 'daiji' | 'paobu'): void {
    const figure = UIUtil.showMc(this.role, getMovieClipStr(Number(RoleData.instance.pictureId)), { name: 'figure' });
    figure?.gotoAndPlay(animation, 0, 0);
  }

  /** Shows the die, ready to be thrown. */
  private showDie(): void {
    // The picture of the thrown face and the idle die take turns. The idle die is also what the
    // player taps, so without this call after a move no further throw would be possible.
    this.die.visible = false;
    UIUtil.showMc(this.diceDaiji, 'daiji', { x: 64, y: 64 });
    this.diceDaiji.visible = true;
  }

  private showKeys(): void {
    this.copperKeys.text = BagData.instance.getCount(Items.copperKey);
    this.goldKeys.text = BagData.instance.getCount(Items.goldKey);
  }

  private showCounts(): void {
    // A negative remainder shows as 0.
    const left = Math.max(0, VipData.instance.getLastTime(Attempts.destiny));
    this.addCount.text = `${getLanguage(1006914 /* 次数： */)} ${left}/${MOST_ROLLS}`;
    this.walks.text = getLanguage(1007302 /* 本周已走{0}次 */, YewaiData.instance.destinyTimes);
    this.chests.refresh();
  }

  /**
   * Places everything for the current cell at rest. With nowIdx 5, step0 shows cell 5 at x 149, y
   * 630, and step1 shows cell 6 at x 322, y 530.
   */
  private draw(): void {
    const { nowIdx, shopType } = YewaiData.instance;
    // Without a position there is nothing to draw yet.
    if (!nowIdx) return;
    // A step has slid the group down by one cell. Putting it back while the stones take over the
    // next cells leaves the picture unchanged.
    this.stepGroup.y = 0;
    for (const [k, view] of this.steps.entries()) {
      // This may run past 100. The stone's setData() wraps it, so 101 shows cell 1.
      const cell = nowIdx + k;
      // 84 is half the width of a stone and centres it on its column. 98 lifts it so that the
      // figure's feet are on its upper face.
      view.position.set(columnOf(cell) - 84, FEET_Y - 98 - k * CELL_HEIGHT);
      view.alpha = 1;
      view.setData(cell, k === 0);
    }
    this.role.x = columnOf(nowIdx);
    // The figure is mirrored in the right column, so that it faces the other one.
    this.role.scale.set(columnOf(nowIdx) > 300 ? -0.9 : 0.9, 0.9);
    // The drift starts again after 1136 pixels: cell 12 gives 1200 % 1136 = 64, and the second
    // picture is at -1072.
    const drift = (CELL_HEIGHT * nowIdx) % CLOUDS_HEIGHT;
    this.clouds.y = drift;
    this.cloudsAbove.y = drift - CLOUDS_HEIGHT;
    // Shops without a name get no icon.
    this.shopList.dataProvider = shopType.filter((shop) => ShopHallDefinition.instance.getVo(shop).name);
    this.showCounts();
  }

  /** Called when the figure has reached its cell. This starts the event there, unless it is over. */
  private arrive(): void {
    this.draw();
    const wilds = YewaiData.instance;
    // Updates can call this repeatedly on the same cell. A status of 1 keeps a finished event from
    // starting again.
    if (wilds.posStatus === 1) return;
    const { type, shopId } = YewaiDestinyDefinition.instance.getVo(wilds.nowIdx);
    if (type === Cells.fight) {
      // The war reads its kind from here, so this comes before the change of scene. The status
      // isn't set here but when the war has begun, in the feature's entry for this war.
      assign(WarData.instance, { warType: Wars.destiny, warMode: 0 });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    } else if (type === Cells.box) {
      // Set before the panel opens, so that the next update doesn't open the box a second time.
      wilds.posStatus = 1;
      DestinyBoxPanel.instance.show();
    } else if (type > 0) ask(new DestinyResultEvent());
    // A shop has already sent the request for the result above, as its type is greater than 0.
    // What follows is extra.
    if (type !== Cells.shop) return;
    // Each shop is added once, and the redraw then puts its icon into the list.
    if (!wilds.shopType.includes(shopId)) wilds.shopType.push(shopId);
    this.draw();
    DestinyShop.instance.show(shopId);
  }

  /** Shows a move that the server has allowed. Taps do nothing until it ends. */
  private move(): void {
    const wilds = YewaiData.instance;
    this.lock(true);
    this.showCounts();
    // A move without a throw skips the die and starts walking at once.
    if (!wilds.isRandom) {
      this.run();
      return;
    }
    // Cleared here, so that a later move doesn't show a throw unless the flag is set again.
    wilds.isRandom = false;
    this.diceDaiji.visible = false;
    const die = this.grpBot.addChild(new MovieClip('gongji'));
    die.position.set(562, 700);
    die.gotoAndPlay('daiji', 0, 1);
    // The face is read from addStep, which still holds the full throw because walking hasn't
    // started: 4 shows die4.
    die.useFun(() => {
      die.destroy();
      this.die.source = `217_json.die${wilds.addStep}`;
      this.die.visible = true;
      this.after(DIE_TIME, () => this.run());
    });
  }

  private run(): void {
    const wilds = YewaiData.instance;
    wilds.destinyTimes++;
    // Opens the event of the new cell. With the old status of 1, arrive() would return without
    // starting anything.
    wilds.posStatus = 0;
    wilds.countMoves();
    this.act('paobu');
    this.runOneStep();
  }

  /**
   * Draws the current cell at rest, then moves on by one and calls itself after the step. A throw
   * of 3 makes four calls: three walk, and the fourth ends the move. This relies on walk()
   * lowering addStep.
   */
  private runOneStep(): void {
    const wilds = YewaiData.instance;
    const parts = [this.role, this.stepGroup, this.clouds, this.cloudsAbove];
    // A tween that is still running would overwrite the positions that draw() sets.
    for (const part of parts) stopTweens(part);
    this.draw();
    if (wilds.addStep <= 0) {
      this.act('daiji');
      this.showDie();
      // Unlocked before arrive(), because the event may open a panel that needs taps, and updates
      // may be handled again.
      this.lock(false);
      this.arrive();
      return;
    }
    // Must come after draw() and before the tweens: the picture starts at the old cell, while the
    // figure's target is the column of the new one.
    wilds.walk();
    tween(this.role).to({ x: columnOf(wilds.nowIdx) }, STEP_TIME);
    tween(this.stepGroup).to({ y: CELL_HEIGHT }, STEP_TIME);
    for (const clouds of [this.clouds, this.cloudsAbove]) tween(clouds).to({ y: clouds.y + CELL_HEIGHT }, STEP_TIME);
    this.after(
      STEP_TIME,
      () => {
        // The redraw sets every stone to full alpha, so the farthest one can be hidden and faded
        // in only afterwards.
        this.runOneStep();
        this.showNext();
      },
      'step',
    );
  }

  /** Lets the next stone come out of the dark. */
  private showNext(): void {
    const next = this.steps.at(-1)!;
    stopTweens(next);
    next.alpha = 0;
    // Half a step, so the stone is fully visible before the next redraw.
    tween(next).to({ alpha: 1 }, STEP_TIME / 2);
  }
}
