/*
 * Runs a window with up to six tabs, where the first three kinds sell packs for money and the last
 * three exchange goods. TimeHdData tells which halls are running, and show takes a snapshot of
 * them that the tabs, the list and the red marks all work from. Choosing a tab draws it at once,
 * and exchange tabs also request their goods, which are drawn when ShopData changes. A card tells
 * the two sorts apart by whether its goods have a price, and picks its button, limit text and tap
 * action accordingly.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { Dialog } from '../../core/ui/Dialog';
import { cellWith } from '../../core/ui/ListRenderer';
import { type Sign, signOf } from '../../core/ui/places';
import { cover } from '../../core/ui/popup';
import { card, clockWell, closeButton, lacquer, SCREEN, scrollList } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, row } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { SECOND } from '../../engine/units';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { ShopData, type ShopGoods } from '../../shop/ShopData';
import { ShopExchangeInfoEvent, ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopDefinition, ShopHallDefinition } from '../../shop/tables';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { boughtOf, claim, order, packState } from '../../widgets/events/PackRow';
import { isGone, timesBought } from '../../widgets/events/SaleRow';
import { type ItemRecord, rewardCell } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import { dropPrice, limitText, moneyPrice, priceOf, showPrice } from '../../widgets/goods/price';
import { ShownTab, tabStrip } from '../../widgets/TabRender';
import { ActivityData } from '../hub/ActivityData';
import { isPackDue } from '../hub/packs';
import { TimeHdData } from '../timed/TimeHdData';

/** Kinds of events in the order of their tabs. Three sell packs for money, and three exchange goods. */
const FIRST_KIND = 72;
const KIND_COUNT = 6;
/**
 * Tabs 0 to 2 sell packs and tabs 3 to 5 exchange goods. The same number wraps the background
 * pictures, so both halves must stay equally long.
 */
const FIRST_SHOP = 3;
const NAMES = 1007801 /* 晨光 */;
const CLOCK = { before: 1007807 /* 时限： */, days: 1007808 /* {0}天{1}小… */, over: 1007809 /* 已结束 */ };

/**
 * `idx` is the fixed position of the kind, not the position among the visible tabs. Names,
 * pictures and the split between packs and exchanges depend on it.
 */
interface Tab {
  idx: number;
  hall: number;
}
/**
 * Kinds without a hall drop out, but the others keep their idx. If only kinds 72 and 75 run, the
 * result has idx 0 and 3.
 */
const tabs = (): Tab[] =>
  Array.from({ length: KIND_COUNT }, (_, idx) => ({ idx, hall: TimeHdData.instance.getBol(FIRST_KIND + idx) })).filter(
    ({ hall }) => hall,
  );

/** The icon is there while one of the events runs, and shows the time of the first one. */
export const signOfPacks = (): Sign =>
  signOf(
    tabs().length > 0,
    tabs().some(({ hall }) => isPackDue(hall)),
  );
export const packTime = (): number => ActivityData.instance.getLastTime(tabs()[0]?.hall) / SECOND;

/** The divine weapon whose seal is among the goods. */
const weaponIn = (goods: readonly ShopGoods[]): string | undefined =>
  goods
    .flatMap(({ reward }) => getRewards(reward))
    .map((item) => ShenBingData.instance.getItem((item as ItemRecord & { itemId?: number }).itemId ?? 0)?.pic)
    .find(Boolean);

const line = { x: 8, width: 180, align: 'center', fit: true } as const;
/** Places of the second reward: beside a third one, and alone. */
const [LEFT, MIDDLE] = [28, 66];

const TimeLbaoRenderSkin = skin(
  'TimeLbaoRenderSkin',
  { width: 196, height: 350 },
  card('ground'),
  label('packName', { look: 'headingOnPaper', ...line, y: 14 }),
  rewardCell('largeCell', { x: 53, y: 60 }),
  rewardCell('leftCell', { x: LEFT, y: 158, scaleX: 0.72, scaleY: 0.72 }),
  rewardCell('rightCell', { x: 104, y: 158, scaleX: 0.72, scaleY: 0.72 }),
  label('limit', { look: 'noteOnPaper', ...line, y: 236 }),
  button('btn', { x: 18, y: 272, width: 160, height: 64 }),
);

/** A pack that players buy for money and then claim, or goods to exchange. */
class PackCard extends cellWith(TimeLbaoRenderSkin)<ShopGoods> {
  protected override childrenCreated(): void {
    this.btn.on(TAP, () => {
      // Goods with a price are exchanged. A pack reacts only while its hall has a record: it is
      // claimed when due, and otherwise ordered.
      if (this.data.price) this.exchange();
      else if (ActivityData.instance.actList[this.data.shop_id])
        (packState(this.data) === 'due' ? claim : order)(this.data);
    });
  }

  private exchange(): void {
    const { shop_id: shopId, id: goodsId } = this.data;
    const price = priceOf(this.data);
    if (!price) return;
    // The cost is checked before anything is sent. If the player has too little, only a message
    // with the name of the missing goods appears.
    if (affords(price)) {
      MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1, gain: 'shown' }));
    } else ErrorCode.addCode(0, getLanguage(1007814 /* {0}不足 */, price.name));
  }

  protected refresh(): void {
    const { data } = this;
    const { name, reward, price, rmb } = data;
    const isDue = !price && packState(data) === 'due';
    // Exchange goods end when they are gone, but packs only once they are claimed. A pack that is
    // paid for and still due therefore keeps an active button.
    const isOver = price ? isGone(data) : packState(data) === 'claimed';
    this.packName.text = name;
    const rewards = getRewards(reward);
    // The cells take the first three rewards in order. With fewer, the remaining cells get
    // undefined, which replaces what they held before.
    [this.largeCell.data, this.leftCell.data, this.rightCell.data] = rewards;
    // With three rewards the small cells stand at 28 and 104. With two, the second reward moves to
    // 66, the middle of the card.
    this.leftCell.x = rewards.length > 2 ? LEFT : MIDDLE;
    // “今日限购 {0}/{1}” “活动限购 {0}/{1}”
    this.limit.text = limitText(data, price ? timesBought(data) : boughtOf(data), [1007812, 1007813]);
    // Only finished packs turn grey; exchange goods that are gone keep their colours.
    setGrey(this.ground, isOver && !price);
    this.btn.enabled = !isOver;
    // The order of the tests matters: being sold out comes before the price, and a due claim
    // before payment. The texts below follow the same order.
    this.btn.kind = isOver ? 'second' : price ? 'price' : isDue ? 'claim' : 'pay';
    // The card is drawn again for new data, so a price from the last draw has to go before a plain
    // text such as “领取” is set.
    dropPrice(this.btn);
    if (isOver) this.btn.text = getLanguage(1007811 /* 已售罄 */);
    else if (price) showPrice(this.btn, priceOf(data)!);
    else if (isDue) this.btn.text = getLanguage(1007815 /* 领取 */);
    else moneyPrice(this.btn, rmb, getLanguage(1007810 /* {0}元 */, rmb));
  }
}

const TimeLbaoModuleSkin = skin(
  'TimeLbaoModuleSkin',
  SCREEN,
  cover(),
  group(
    'panel',
    { centerX: 0, centerY: -10, width: 624, height: 820 },
    lacquer({ x: 0, width: 624, height: 756 }),
    image('picture', { x: 14, y: 14, width: 596, height: 356, touchEnabled: false }),
    group('weapon', { x: 14, y: 14, width: 596, height: 356, touchEnabled: false }),
    label('title', { look: 'title', size: 44, x: 40, y: 52, width: 300, fit: true }),
    clockWell('time', { x: 38, y: 116, width: 220 }),
    scrollList('bar', 'list', {
      x: 14,
      y: 388,
      width: 596,
      height: 350,
      itemRenderer: () => PackCard,
      layout: row({ hgap: 4 }),
    }),
    tabStrip('packTabs', { x: 4, y: 752 }),
    closeButton('back', { right: -4, top: -20 }),
  ),
);

/** Packs that are on sale for some days, and goods to exchange in the same days. */
export class TimeLbaoModule extends skinned(Dialog, TimeLbaoModuleSkin) {
  static get instance(): TimeLbaoModule {
    return single(TimeLbaoModule);
  }

  protected override shade = '';
  protected override closeParts = ['back'];
  protected override lift = 120;
  /**
   * The tabs as they were when the window last opened. An event that starts or ends meanwhile
   * changes nothing here until the next show.
   */
  private shown: Tab[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.packTabs.on('choose', (idx: number) => this.choose(idx));
    this.watch(ActivityData.instance, ['update', 'claims'], this.refresh);
    // Replies with exchange goods arrive after the tab is drawn, and this watch fills the list
    // then.
    this.watch(ShopData.instance, ['update', 'changeUpdate'], this.refresh);
  }

  /** Opens the window on the tab that all windows share. If it isn't there, `idx` or the first tab takes its place. */
  override show(idx = this.packTabs.curIdx): void {
    this.shown = tabs();
    // With no event running, the window doesn't open.
    if (!this.shown.length) return;
    super.show();
    // The text number follows the idx, so idx 3 is named by 1007804 even when it is the first
    // visible tab.
    this.packTabs.tabs = this.shown.map(({ idx }) => ({ idx, txt: NAMES + idx }));
    const { curIdx } = ShownTab.instance;
    // The shared tab counts only if it is among the visible ones.
    this.packTabs.curIdx = this.shown.some((tab) => tab.idx === curIdx) ? curIdx : idx;
    // Goes through the tab getter, so an `idx` that isn't visible either ends up as the first tab.
    this.choose(this.tab.idx);
  }

  /**
   * Finds the chosen tab, or else the first. It has a result only when `shown` isn't empty, which
   * show and refresh check beforehand.
   */
  private get tab(): Tab {
    return this.shown.find(({ idx }) => idx === this.packTabs.curIdx) ?? this.shown[0];
  }

  /**
   * Sets the index first, because both the request and refresh find their hall through it. On an
   * exchange tab refresh draws the goods already known, or an empty list until the reply comes.
   */
  private choose(idx: number): void {
    this.packTabs.curIdx = idx;
    if (idx >= FIRST_SHOP) MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: this.tab.hall }));
    this.refresh();
  }

  private refresh(): void {
    // The watched data can change before any tab is known, and then there is no hall to draw.
    if (!this.shown.length) return;
    const { idx, hall } = this.tab;
    const { name } = ShopHallDefinition.instance.getVo(hall);
    const goods = (
      idx >= FIRST_SHOP ? (ShopData.instance.shopLists[hall] ?? []) : ShopDefinition.instance.getShopBuyType(hall)
    ) as ShopGoods[];
    const weapon = weaponIn(goods);
    this.title.text = name;
    // A weapon among the rewards replaces the usual background. Otherwise the remainder picks it:
    // idx 1 and idx 4 both give bg2.
    this.picture.source = `264_json.${weapon ? 'weapon' : `bg${(idx % FIRST_SHOP) + 1}`}`;
    UIUtil.showMc(this.weapon, weapon ?? '', { name: 'pic', x: 456, y: 170, scale: 0.9 });
    this.list.dataProvider = goods;
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime, CLOCK);
    for (const tab of this.packTabs.cells) {
      // Red marks are set on all tabs, not just the chosen one, by matching each cell to its hall
      // through the idx.
      tab.show(isPackDue(this.shown.find((one) => one.idx === tab.data.idx)?.hall ?? 0));
    }
  }
}
