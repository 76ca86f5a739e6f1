/*
 * Shows the points of activity and the pass at the top, and below them one of four parts: tasks of
 * the day, tasks of the week, the shop or the road of chests. The open part is kept as `anNiu` in
 * TargetData. Opening the panel goes back to the first part and asks for the road, whose reply
 * raises the counters that the panel watches. `update` redraws the whole tab, while smaller
 * methods renew the points, red dots, price or time alone. Taps on tasks send claims, and taps on
 * goods need the pass.
 */
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Halls } from '../../config/halls';
import { CORE, UI_ID_SHOP, UI_ID_TARGET } from '../../core/constants';
import { mayEnter, tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { GAP, lacquer, PADDING, paper, prints, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { column, row, tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel, showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { GoodsCard, goodsCard } from '../../widgets/goods/GoodsCard';
import { BossRWRender, small } from '../../widgets/goods/itemCells';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { tabStrip } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { DAILY } from './rules';
import { TargetDailyTip } from './TargetDailyTip';
import { TargetData } from './TargetData';
import { TargetTaskHydEvent1, TargetTaskTakeEvent, TargetTaskTakeEvent1 } from './TargetEvents';
import { PointsRow } from './TaskRow';
import type { TaskVo } from './tables';
import { TargetDailyRender1 } from './WayRow';

/** Parts of the tab, in their order. */
const [DAY_PART, WEEK_PART, SHOP_PART, ROAD_PART] = [0, 1, 2, 3];
/**
 * Must keep the order of the parts above, since a tab's index is taken as the part and as the
 * index of its red dot.
 */
const names = [1002531 /* 每日任务 */, 1002532 /* 每周任务 */, 1002533 /* 通行商店 */, 1002530 /* 宝箱奖励 */];
/**
 * Code of the message for a player who tries to buy without the pass.
 */
const NO_PASS = 100252 /* 开通进阶通行，才… */;

const REWARD_SCALE = 0.62;
const shine = { source: '206_json.shine', touchEnabled: false };

/** A task of the day or of the week. */
class TargetDailyRender3 extends PointsRow {
  protected press(isDone: boolean): void {
    const { taskId: id, type, function_id, guide } = this.data;
    if (!isDone) {
      // An unfinished task leads to its feature, but only if the player may enter it.
      if (mayEnter(function_id)) visit(guide);
      return;
    }
    // The day and the week have separate requests. That of the day also names the table, while the
    // week's needs just the id.
    const claim = type === DAILY ? new TargetTaskTakeEvent({ id, typee: DAILY }) : new TargetTaskTakeEvent1({ id });
    MvcEventDispatcher.dispatch(CORE, claim);
    tellFeatures('guideStep', Guides.dailyTasks, 1);
  }
}

/**
 * Two cards and the gap between them fill the list: 2 × 287 + 10 = 584.
 */
const GOODS = { width: 287, height: 142 };
/** Place of the lines beside the picture. */
const beside = { x: 108, width: 168 };

/** Goods for players with the pass. The former price stands above the new one. */
class TargetDailyRender4 extends skinned(
  GoodsCard<ShopVo>,
  skin(
    'TargetDailyRender4Skin',
    GOODS,
    goodsCard,
    oldPrice('usualPrice', { look: 'noteOnPaper', size: 18, ...beside, y: 60, align: 'center' }),
  ),
) {
  /**
   * Leaves 287 - 24 = 263 for the name, which starts at x 14 below.
   */
  protected override nameRoom = GOODS.width - 24;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Moves the parts of the common card to fit this smaller one. It comes after the base method,
    // so that these places are the ones that stay.
    assign(this.nameLb, { x: 14, align: 'left', size: 20 });
    this.cell.position.set(14, 44);
    this.flag.x = GOODS.width - 57;
    assign(this.limitLb, { ...beside, y: 37 });
    assign(this.btn, { ...beside, y: 84, height: 48 });
  }

  protected override refresh(): void {
    super.refresh();
    const { intro, price } = this.data;
    // The former price shows only for goods that have an `intro`; the empty text clears what an
    // earlier item left in a reused card.
    this.usualPrice.text = intro ? getRewards(price)[0]?.num : '';
  }

  override updateCount(): void {
    // The base method runs first and may hide the button or show the sold sign. The lines after it
    // set both again: here a sold-out item keeps its button, greyed, and has no sign.
    super.updateCount();
    this.btn.visible = true;
    this.btn.enabled = !this.isSoldOut;
    this.sold.visible = false;
  }
}

/**
 * The paper and all three lists start from this height, so the lists stay on the paper when it
 * changes.
 */
const LIST_TOP = 324;
const listPlace = {
  foot: prints.port,
  left: 28,
  right: 28,
  top: LIST_TOP + PADDING,
  bottom: TABS + PADDING,
};

const TargetDailyPanelSkin = skin(
  'TargetDailyPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: 108, height: 136 },
    image({ ...shine, x: 2, y: -8 }),
    image({ source: 'active_png', x: 20, y: 8, width: 80, height: 80, touchEnabled: false }),
    label('active', { look: 'heading', x: 8, y: 86, width: 104, align: 'center', fit: true }),
    group(
      'preview',
      { x: 124, y: 12, width: 242, height: 88 },
      label('next', { look: 'note', width: 242, fit: true }),
      scrollList('previewBar', 'previewList', {
        y: 28,
        width: 242,
        height: 60,
        itemRenderer: small(BossRWRender, REWARD_SCALE),
        layout: row({ hgap: 6 }),
      }),
    ),
    label('time', { look: 'gain', size: 18, x: 124, y: 100, width: 242, fit: true }),
    image({ ...shine, x: 348, y: 8 }),
    image('passPic', { x: 374, y: 14, width: 64, height: 100 }),
    label('price', { look: 'heading', size: 24, x: 450, y: 16, width: 150, align: 'center', fit: true }),
    button('passBtn', { x: 446, y: 54, width: 154, height: 62, kind: 'pay' }),
  ),
  tabStrip('views', { x: 12, y: 250 }),
  paper({ top: LIST_TOP, bottom: TABS }),
  scrollList('taskBar', 'tasks', {
    ...listPlace,
    itemRenderer: () => TargetDailyRender3,
    layout: column({ vgap: GAP }),
  }),
  scrollList('shopBar', 'goods', {
    ...listPlace,
    itemRenderer: () => TargetDailyRender4,
    layout: tile({ cnum: 2, hgap: 10, vgap: 6 }),
  }),
  scrollList('roadBar', 'road', {
    ...listPlace,
    itemRenderer: () => TargetDailyRender1,
    layout: column({ vgap: GAP }),
  }),
);
/**
 * Way from one pair of chests to the next. It has to match the row's height and the gap of the
 * road's column, or `scrollToNext` stops between rows.
 */
const ROAD_STEP = 122 + GAP;

/** The tasks of the day and the week, the chests that they open, and the shop for players with the pass. */
export class TargetDailyPanel extends skinned(UIPanel, TargetDailyPanelSkin) {
  /**
   * Shared by the day and the week; `setTask` refills it in place.
   */
  private readonly shownTasks: TaskVo[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const targets = TargetData.instance;
    this.views.tabs = names.map((name, idx) => ({ idx, txt: name }));
    this.views.on('choose', (view: number) => this.choose(view));
    for (const part of [this.passPic, this.passBtn])
      part.on(TAP, () => targets.hasPass || TargetDailyTip.instance.show());
    this.previewList.on(TAP, showTappedItem);
    this.goods.on(TAP, this.tapped, this);
    this.display(targets, ['taskUpdate', 'taskInfoChange'], this.update);
    // New points touch the header and the red dots, but not the lists.
    this.watch(targets, ['active'], this.changeActive);
    this.watch(targets, ['rwupdate', 'shopupdate'], () => {
      // Renews the rows in place instead of calling `update`, which would send the road back to
      // its top and scroll again after each opened chest.
      this.road.dataProvider.refresh();
      this.showPay();
      this.changeActive();
    });
    this.watch(HongDianData.instance, ['update'], this.showNotes);
    this.watch(targets, ['noteChange'], this.showNotes);
    // Goods that arrive while another part is open cause no redraw; choosing the shop asks for
    // them again.
    this.watch(ShopData.instance, ['update'], () => targets.anNiu === SHOP_PART && this.update());
    // When only the bought amounts change, the cards renew their counts and the list stays as it
    // is.
    this.watch(ShopData.instance, ['changeUpdate'], () => {
      for (const card of this.goods.cellsOf(GoodsCard)) card.updateCount();
    });
  }

  override show(): void {
    // The strip and the shared state are set together. Otherwise the marked tab and the part that
    // `update` draws could differ.
    TargetData.instance.anNiu = this.views.curIdx = DAY_PART;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetTaskHydEvent1());
  }

  private choose(view: number): void {
    TargetData.instance.anNiu = view;
    // Done here and not in `update`, so that a claimed task doesn't throw the player back to the
    // top of the list.
    this.taskBar.scrollV = 0;
    // The shop appears when its goods have come.
    if (view === SHOP_PART) MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Halls.chestRoadShop }));
    else this.update();
  }

  private update(): void {
    const targets = TargetData.instance;
    const { anNiu } = targets;
    if (anNiu === DAY_PART || anNiu === WEEK_PART) {
      // The parts count from 0 and the types of tasks from 1: the day is part 0 and type 1, the
      // week part 1 and type 2.
      targets.setTask(this.shownTasks, DAILY, anNiu + 1);
      this.tasks.dataProvider = this.shownTasks;
    } else if (anNiu === SHOP_PART) this.goods.dataProvider = ShopData.instance.shopLists[Halls.chestRoadShop] ?? [];
    else {
      this.road.dataProvider = targets.chests;
      this.roadBar.scrollV = 0;
      // The delay lets this method finish first, so the road is already filled and visible when
      // the scrolling begins.
      this.after(0, () => this.scrollToNext(), 'scroll');
    }
    this.taskBar.visible = anNiu === DAY_PART || anNiu === WEEK_PART;
    this.shopBar.visible = anNiu === SHOP_PART;
    this.roadBar.visible = anNiu === ROAD_PART;
    this.changeActive();
    this.showPay();
    this.showTime();
  }

  /** Shows the points, and the next chest that the road announces. */
  private changeActive(): void {
    const { active, chests } = TargetData.instance;
    this.active.text = `${getLanguage(1002537 /* 活跃 */)} ${active}`;
    // Finds the first chest with a `tab` mark whose points aren't reached. With marked chests at
    // 60 and 100, a player with 60 points sees the one at 100, because 60 < 60 is false.
    const next = chests.find(({ free }) => free.tab && active < free.value);
    // Once all marked chests are reached there is nothing to announce, and the preview goes away.
    this.preview.visible = !!next;
    if (next) {
      this.next.text = getLanguage(1002536 /* {0}活跃可得 */, next.free.value);
      this.previewList.dataProvider = [...getRewards(next.free.reward), ...getRewards(next.paid?.reward)];
    }
    // More points can make a chest due, so the red dots are worked out again.
    this.showNotes();
  }

  private showNotes(): void {
    const targets = TargetData.instance;
    // In the order of the tabs; the shop has no dot.
    const notes = [targets.setNote1(1), targets.setNote1(2), false, targets.setNote2()];
    for (const tab of this.views.cells) tab.show(notes[tab.data.idx]);
  }

  private showPay(): void {
    const { hasPass } = TargetData.instance;
    this.passPic.source = hasPass ? '206_json.206_1_9' : '206_json.206_1_12';
    this.passBtn.text = getLanguage(hasPass ? 1002539 /* 已开通 */ : 1002538 /* 进阶通行 */);
    this.passBtn.enabled = !hasPass;
    // The price comes from the first shop entry for the road, and falls back to 0 if there is
    // none.
    this.price.text = hasPass ? '' : `￥${ShopDefinition.instance.getShopBuyType(Halls.chestRoad)[0]?.rmb ?? 0}`;
  }

  private showTime(): void {
    const { endTime } = TargetData.instance;
    const left = getLanguage(1002534 /* 换新： */);
    // “{0}天{1}小时” “已结束”
    const text = (ms: number) => left + (ms > 0 ? TimeUtil.formatDays(ms, 1007502) : getLanguage(1007515));
    if (endTime) countDown(this.time, endTime, { text });
    else {
      // A countdown from an earlier end time would otherwise go on and write over the text set
      // below.
      stopCountdown(this.time);
      this.time.text = text(0);
    }
  }

  /** Scrolls to the first chest that can be opened, or else to the last pair that is empty. */
  private scrollToNext(): void {
    const targets = TargetData.instance;
    const { chests } = targets;
    const due = chests.findIndex((pair) => targets.isChestDue(pair));
    // A pair counts here only if it has a paid chest and both are opened. Without such a pair the
    // index is -1.
    const done = chests.findLastIndex(
      ({ free, paid }) => targets.taskLvs.includes(free.id) && !!paid && targets.taskLvs1.includes(paid.id),
    );
    // Stops at the fourth row from the end, so that the last rows fill the view. With 20 pairs and
    // pair 18 due, the place is min(18, 16) = 16.
    const place = Math.min(due < 0 ? done : due, chests.length - 4);
    // Covers the first row, short roads and the case where nothing was found. `update` has already
    // put the road at its top.
    if (place <= 0) return;
    // Ends a scroll that still runs, or two of them would set `scrollV` at once.
    stopTweens(this.roadBar);
    tween<typeof this.roadBar>(this.roadBar).to({ scrollV: place * ROAD_STEP }, 100);
  }

  /**
   * One listener serves all cards. A tap on the picture shows the item, one on the button buys or
   * reports the missing pass, and one elsewhere on the card does nothing.
   */
  private tapped({ target }: Touch): void {
    const card = closest(target, GoodsCard);
    if (!card) return;
    if (target === card.cell) ShowRewardPanel.instance.show(card.item);
    else if (target !== card.btn) return;
    else if (TargetData.instance.hasPass) ShopUsePanel.instance.show(card.data);
    else ErrorCode.addCode(NO_PASS);
  }
}
