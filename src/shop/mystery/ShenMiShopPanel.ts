/*
 * Lets the player look at each treasure on sale next to one of their heroes and buy it for dragon
 * coins. The two choices live in ShenMiShopData, `anNiu` for the hero and `anNiu1` for the
 * treasure, so the cells of both rows can read them and mark themselves. Showing the panel asks
 * for the goods; a change of ShopData's `update` then refills the rows and chooses the first of
 * each. Each choice writes its id first and redraws afterwards, because the getters `goods` and
 * `treasure` look everything up from that id.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import {
  amount,
  clockWell,
  HEADER,
  leftButton,
  PADDING,
  paper,
  ribbonTitle,
  rightButton,
  SCREEN,
  screenBackdrop,
  scrollList,
  well,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { each, skin, skinned } from '../../engine/skin';
import { RoleAwakenData } from '../../growth/awakening/RoleAwakenData';
import { BaoWuVo } from '../../growth/treasures/tables';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { oldPrice } from '../../widgets/goods/OldPrice';
import { limitAfter, priceOf } from '../../widgets/goods/price';
import { stepStrip } from '../../widgets/heroes/heroStrip';
import { ShopData, type ShopGoods } from '../ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../ShopEvents';
import { STRIP_HEIGHT } from './ShenMiGoodsPanel';
import { ShenMiShopData } from './ShenMiShopData';
import { ShenMiShopPic, ShenMiShopPic1 } from './ShenMiShopPic';

/** Height of the panel with the choices, and the height of the stage for which the figures are made. */
const PANEL_HEIGHT = 300;
/**
 * The group `stage` keeps this height and is centred in whatever room is left above the choices,
 * so on a taller or shorter screen the hero and treasure move together.
 */
const STAGE_HEIGHT = 476;
/** Cells of a row that are in view without scrolling. */
const CELLS_IN_VIEW = 5;

/**
 * The width follows from the cells: five of 98 with four gaps of -2 make 490 - 8 = 482. Change it
 * together with CELLS_IN_VIEW, the gap or the width of ShenMiShopPic1.
 */
const cells = { x: 67, width: 482, layout: row({ hgap: -2 }) };
/** Places of the hero and of the treasure beside him. */
const HERO_PLACE = { x: 196, y: 440, scale: 0.56 };
/**
 * The x is also the middle of the gains: `placeOf` begins 84 to its left and is 168 wide, so they
 * run from 380 to 548. Their centres lie at 98, 136, 174 and 212 for k from 0 to 3.
 */
const TREASURE_PLACE = { x: 464, y: 204, scale: 1.05 };
/** Place of the k-th gain of the treasure. */
const placeOf = (k: number) => ({ x: TREASURE_PLACE.x - 84, centerY: 98 + 38 * k, width: 168, height: 36 });
/**
 * Spread after `placeOf(k)`, so a gain's text fills the same box as its well and sits in the
 * middle of it.
 */
const line = { align: 'center', verticalAlign: 'middle', fit: true } as const;

/**
 * The label `empty` stands outside `grpMid` and `panel`, since `update` hides both of these when
 * nothing is on sale. The wells and gains are made with the suffixes 0 to 3, by which `showOffer`
 * addresses them.
 */
const ShenMiShopPanelSkin = skin(
  'ShenMiShopPanelSkin',
  SCREEN,
  screenBackdrop('241_bg_jpg'),
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER, bottom: STRIP_HEIGHT + PANEL_HEIGHT, touchChildren: false },
    group(
      'stage',
      { width: 640, height: STAGE_HEIGHT, centerY: 0 },
      image({ source: '241_json.carpet', x: HERO_PLACE.x - 136, y: 402 }),
    ),
    ribbonTitle('nameLb', { x: 140, y: 8, width: 360 }),
    label('xing', { look: 'value', size: 20, x: 220, y: 84, width: 200, align: 'center' }),
    group(
      'hintField',
      { x: 40, y: 92 },
      image({ source: 'kit_json.flag', width: 74, height: 34 }),
      label('imgLb', { look: 'count', x: 14, y: 4, width: 54, align: 'center', fit: true }),
    ),
    label('lb', { look: 'note', right: 8, y: 50, width: 114, align: 'center', textId: 1005322 /* 持有 */ }),
    amount('count', { right: 8, y: 14, width: 114, icon: 'dragon_coin_png' }),
    clockWell('time', { ground: 'timeGround', x: 16, y: 134, width: 190 }),
    each('well', 4, (k) => well('well', placeOf(k))),
    each('xing', 4, (k) => label('xing', { look: 'gain', size: 20, ...placeOf(k), ...line })),
  ),
  paper(
    'panel',
    { bottom: STRIP_HEIGHT, height: PANEL_HEIGHT },
    leftButton('leftBtn', { x: 10, y: 34 }),
    scrollList('bar', 'heros', { ...cells, y: 10, height: 104, itemRenderer: () => ShenMiShopPic }),
    rightButton('rightBtn', { x: 556, y: 34 }),
    leftButton('treasuresLeft', { x: 10, y: 138 }),
    scrollList('treasuresBar', 'treasureCells', {
      ...cells,
      y: 116,
      height: 96,
      itemRenderer: () => ShenMiShopPic1,
    }),
    rightButton('treasuresRight', { x: 556, y: 138 }),
    group(
      'sale',
      { left: PADDING, right: PADDING, bottom: 14, height: 68 },
      oldPrice('usualPrice', { look: 'noteOnPaper', x: 6, y: 24, width: 70, align: 'center' }),
      image('img0', { source: 'dragon_coin_png', x: 80, y: 10, width: 48, height: 48, touchEnabled: false }),
      label('cost', { look: 'headingOnPaper', size: 30, x: 134, y: 16 }),
      label('limitLb', { look: 'noteOnPaper', x: 214, y: 24, width: 180, align: 'center', fit: true }),
      button('btn', { right: 0, y: 0, width: 184, height: 68 }),
    ),
  ),
  // “已结束”
  label('empty', { look: 'note', size: 24, left: 0, right: 0, centerY: 0, align: 'center', textId: 1004325 }),
);

/** The tab with treasures on sale. Players can see them beside their heroes. */
export class ShenMiShopPanel extends skinned(UIPanel, ShenMiShopPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // New goods rebuild the whole panel and reset both choices, whereas `changeUpdate` below
    // redraws only the limit and the button, so the player's choices survive it.
    this.display(ShopData.instance, ['update'], this.update);
    this.watch(ShopData.instance, ['changeUpdate'], this.updateCount);
    this.display(RoleData.instance, ['dragon_coin'], () => {
      this.count.text = AutoUtil.getNumberStr(RoleData.instance.dragon_coin);
    });
    // The feature raises this counter when it is told about the treasures' hall. The panel then
    // asks for the goods again.
    this.watch(ShenMiShopData.instance, ['shoPupdate'], this.ask);
    this.heros.on(TAP, ({ target }: Touch) => this.chooseHero(closest(target, ShenMiShopPic)?.data.id));
    this.treasureCells.on(TAP, ({ target }: Touch) => this.choose(closest(target, ShenMiShopPic1)?.data.id));
    // The count is a function because `update` replaces the data of both rows; a number taken here
    // would go stale. With seven treasures the limit passed on is 7 - 5 = 2.
    const step = (bar: typeof this.bar, by: 1 | -1, count: () => number) => () =>
      stepStrip(bar, by, count() - CELLS_IN_VIEW);
    const heroes = () => this.heros.dataProvider.length;
    const treasures = () => this.treasureCells.dataProvider.length;
    this.leftBtn.on(TAP, step(this.bar, -1, heroes));
    this.rightBtn.on(TAP, step(this.bar, 1, heroes));
    this.treasuresLeft.on(TAP, step(this.treasuresBar, -1, treasures));
    this.treasuresRight.on(TAP, step(this.treasuresBar, 1, treasures));
    this.btn.on(TAP, this.buy, this);
  }

  override show(): void {
    super.show();
    this.ask();
  }

  /**
   * Nothing is returned here. The panel redraws once ShopData's `update` changes.
   */
  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Halls.treasures }));
  }

  /**
   * Looked up by id at each use, so it follows a replaced list. It is undefined while the list is
   * missing or when the chosen goods are no longer in it.
   */
  private get goods(): ShopGoods | undefined {
    const { anNiu1 } = ShenMiShopData.instance;
    return ShopData.instance.shopLists[Halls.treasures]?.find(({ id }) => id === anNiu1);
  }

  /** Shows the sale anew, with the first hero and the first treasure chosen. */
  private update(): void {
    const goods = ShopData.instance.shopLists[Halls.treasures] ?? [];
    // Set before the row gets its data, because the cells compare themselves with it. Without a
    // first hero it is 0, which ShenMiShopPic never counts as chosen.
    ShenMiShopData.instance.anNiu = RoleAwakenData.instance.getFristHero()?.id ?? 0;
    this.heros.dataProvider = RoleData.instance.onRearHeroList;
    this.panel.visible = this.grpMid.visible = goods.length > 0;
    this.empty.visible = !goods.length;
    this.treasureCells.dataProvider = goods;
    // With an empty list this passes undefined and `choose` returns at once, leaving the old id in
    // place; the hidden groups keep its offer out of sight.
    this.choose(goods[0]?.id);
  }

  /**
   * A tap between the cells gives undefined, which is ignored like an id of 0. The hero has no
   * influence on the price, so only the row and the stage are redrawn.
   */
  private chooseHero(id: number | undefined): void {
    if (!id) return;
    ShenMiShopData.instance.anNiu = id;
    this.heros.dataProvider.refresh();
    this.showStage();
  }
  private choose(id: number | undefined): void {
    if (!id) return;
    // Must come before the calls below: the cells, the stage, the offer and the limit all read
    // this id.
    ShenMiShopData.instance.anNiu1 = id;
    for (const cell of this.treasureCells.cellsOf(ShenMiShopPic1)) cell.showState();
    this.showStage();
    this.showOffer();
    this.updateCount();
  }

  /**
   * Only the first reward counts, and only if it is a treasure. Otherwise `showOffer` stops before
   * it changes anything.
   */
  private get treasure(): BaoWuVo | undefined {
    const [reward] = getRewards(this.goods?.reward);
    return reward instanceof BaoWuVo ? reward : undefined;
  }

  /** Shows the hero and the treasure beside him. */
  private showStage(): void {
    const hero = RoleData.instance.onRearHeroList.find(({ id }) => id === ShenMiShopData.instance.anNiu);
    UIUtil.showMc(this.stage, this.treasure?.pic ?? '', { name: 'treasure', ...TREASURE_PLACE, index: 1 });
    UIUtil.showMc(this.stage, hero ? `${hero.pic}_l` : '', { name: 'hero', ...HERO_PLACE });
  }

  /** Shows the chosen treasure, its price, and how long the sale lasts. */
  private showOffer(): void {
    const { goods, treasure } = this;
    if (!goods || !treasure) return;
    this.nameLb.text = treasure.name;
    this.xing.text = getLanguage(treasure.type === 1 ? 1005326 /* 攻击宝物 */ : 1005325 /* 防御宝物 */);
    // Attributes without a positive value are dropped first, so the remaining ones move up and
    // fill the wells from the top. From the fifth on they aren't shown.
    const gains = treasure.getAttributes().filter(([, value]) => value > 0);
    for (const k of [0, 1, 2, 3] as const) {
      const gain = gains[k];
      // Hides wells left over from a treasure with more gains; their text is cleared on the next
      // line.
      this[`well${k}`].visible = !!gain;
      this[`xing${k}`].text = gain && AttributeDefinition.instance.getNameAtt2(...gain);
    }
    const [usual] = getRewards(goods.price);
    const price = priceOf(goods);
    // The usual price only appears if it differs: 300 against 255 shows both, 300 against 300
    // leaves it blank.
    this.usualPrice.text = usual?.num === price?.num ? '' : usual?.num;
    this.cost.text = price?.num;
    // Goods without an end time get 0 and so count as not limited in time.
    const end = ActivityData.instance.actList[Halls.treasures]?.swTime?.[goods.id] ?? 0;
    const isShort = timeLeft(end) > 0;
    // The goods' own text, such as a discount, goes before the general words for a short sale. The
    // flag is shown if either applies.
    this.imgLb.text = goods.intro || getLanguage(1011403 /* 限时 */);
    this.hintField.visible = !!goods.intro || isShort;
    this.timeGround.visible = isShort;
    if (isShort) {
      const text = (left: number) => getLanguage(1005328 /* 剩余 */) + TimeUtil.formatDays(left);
      // When the time runs out the goods are asked for again, so that the list can do without the
      // expired treasure. The countdown of an earlier choice has to be stopped in the other
      // branch, or it would go on writing into `time`.
      countDown(this.time, end, { text, done: () => this.ask() });
    } else stopCountdown(this.time);
  }

  private updateCount(): void {
    const { goods } = this;
    if (!goods) return;
    const { buy_type, buy_number, id } = goods;
    const bought = ShopData.instance.getBuyLimit(Halls.treasures, buy_type, id);
    // A `buy_type` of 0 never sells out, whatever was bought. With a limit of 3, one purchase
    // leaves the button enabled and the third disables it.
    const isGone = buy_type > 0 && bought >= buy_number;
    this.limitLb.text = limitAfter(goods, Math.min(bought, buy_number), [1002705 /* 今日限… */, 1002706 /* 永久限… */]);
    this.btn.enabled = !isGone;
    this.btn.text = getLanguage(isGone ? 1005319 /* 已售罄 */ : 1005309 /* 购买 */);
  }

  private buy(): void {
    const { goods } = this;
    const price = goods && priceOf(goods);
    if (!price) return;
    // Copied before the question appears, so the order still names these goods if another treasure
    // is chosen while the dialog is open.
    const { shop_id: shopId, id: goodsId } = goods;
    if (RoleData.instance.dragon_coin < price.num) ErrorCode.addCode(Codes.noDragonCoins);
    else {
      // If a new week has brought other treasures since, the question isn't needed any more.
      const question = () =>
        this.goods?.id === goodsId ? getLanguage(1005329 /* 要花费{0}购买… */, price.num + price.name) : undefined;
      Alert.instance.show(question, () =>
        MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1 })),
      );
    }
  }
}
