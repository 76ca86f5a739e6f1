/*
 * Shows the cards on sale, each with a button to buy it or to claim its gift of the day. What a
 * card looks like depends on its mark in ActivityData, which `markOf` reads: undefined without a
 * card, otherwise the claimed days with a sign for today. The panel sets its list again when
 * ActivityData's `update` or `claims` changes, and each cell then works out its buttons and texts
 * in `refresh`. `isCardDue` uses the same marks for the note on the tab.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { paper, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS, BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { rewardCell } from '../../widgets/goods/itemCells';
import { moneyText } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { MONTH_CARD } from './rules';
import { cardGain } from './WelfareData';

/**
 * How many days of a card were claimed. The number is negative if today's is one of them, and undefined if the player
 * has no card.
 */
const markOf = ({ id }: ShopVo): number | undefined => ActivityData.instance.actList[Halls.monthCards]?.goodsMap?.[id];
const cardsOnSale = (): ShopVo[] => ShopDefinition.instance.getShopBuyType(Halls.monthCards);
/**
 * A card that the player doesn't have counts as -1, just like one that was claimed today. A mark
 * of 0, a card without any claim so far, is due.
 */
export const isCardDue = (): boolean => cardsOnSale().some((card) => (markOf(card) ?? -1) >= 0);

const small = { look: 'value', size: 20, touchEnabled: false } as const;

/**
 * Two pairs share a place: `payBtn` with `claimBtn`, and `cost0` with `timeLb`. `refresh` has to
 * keep one of each pair hidden or empty.
 */
const Welfare3RenderSkin = skin(
  'Welfare3RenderSkin',
  { width: 584, height: 256 },
  image('bg', { width: 584, height: 256, touchEnabled: false }),
  label('title', { look: 'title', size: 40, x: 216, y: 20, width: 170, fit: true }),
  label('noteLb1', { ...small, x: 392, y: 36, width: 100, align: 'right', textId: 1004869 /* 挂机加成 */ }),
  label('gainLb', { look: 'gain', x: 498, y: 33, width: 70, fit: true }),
  label('noteLb0', { ...small, x: 218, y: 92, width: 90, textId: 1004868 /* 立得 */ }),
  image('notePic0', { source: 'gold_png', x: 212, y: 118, width: 44, height: 44, touchEnabled: false }),
  label('daily', { look: 'value', x: 262, y: 126, width: 90, fit: true }),
  label('noteLb2', { ...small, x: 362, y: 92, width: 60, textId: 1004870 /* 每日 */ }),
  rewardCell('firstGift', { x: 408, y: 82, scaleX: 0.82, scaleY: 0.82 }),
  rewardCell('secondGift', { x: 490, y: 82, scaleX: 0.82, scaleY: 0.82 }),
  image('costPic0', { source: 'xingbi_png', x: 212, y: 190, width: 40, height: 40, touchEnabled: false }),
  label('cost0', { look: 'title', size: 30, x: 212, y: 192, width: 176, align: 'center', fit: true }),
  label('timeLb', { look: 'gain', size: 20, x: 212, y: 200, width: 176, fit: true }),
  button('payBtn', { x: 398, y: 176, width: 168, height: 66, kind: 'pay', textId: 1000168 /* 购买 */ }),
  button('claimBtn', { x: 398, y: 176, width: 168, height: 66, kind: 'claim' }),
);

class Card extends cellWith(Welfare3RenderSkin)<ShopVo> {
  protected override childrenCreated(): void {
    UIUtil.showMc(this, 'shanguang03', { x: 104, y: 130, scale: 2 });
    this.payBtn.on(TAP, () => order(this.data));
    this.claimBtn.on(TAP, () => claim(this.data));
    this.on(TAP, showTappedItem);
  }

  protected refresh(): void {
    const { id, name, rmb, pay_give, reward, condition } = this.data;
    const mark = markOf(this.data);
    this.bg.source = id === MONTH_CARD ? '233_3bg5_png' : '233_3bg6_png';
    this.title.text = name;
    this.gainLb.text = `${cardGain(id)}%`;
    this.daily.text = pay_give;
    // The picture of gold would stand alone if the card gives none at once.
    this.notePic0.visible = !!pay_give;
    // There are two cells, so a third reward would not be shown, and with a single reward the
    // second cell gets undefined.
    [this.firstGift.data, this.secondGift.data] = getRewards(reward);
    this.payBtn.visible = mark === undefined;
    this.claimBtn.visible = mark !== undefined;
    // The price is empty once the player has the card, since the remaining time stands there. In
    // another currency it is a bare number, `rmb` times the rate, and `costPic0` shows the
    // currency beside it.
    this.cost0.text = mark !== undefined ? '' : Main.isOtherCurrency ? rmb * Main.rmbRate : moneyText(rmb);
    this.costPic0.visible = mark === undefined && Main.isOtherCurrency;
    // Without a card the first half is already true, so `mark!` is never undefined in the second.
    // With a `condition` of 30, a mark of 5 enables the button and -5 disables it; the second half
    // holds only from -31 down.
    this.claimBtn.enabled = (mark ?? 0) >= 0 || (condition > 0 && mark! < -condition);
    this.claimBtn.text = getLanguage((mark ?? 0) >= 0 ? 1002808 /* 领取 */ : 1004202 /* 已领取 */);
    // `condition` is the number of days that a card lasts, and 0 means that it doesn't end. The
    // sign of the mark only tells about today, so it is dropped: with 30 days, both 5 and -5 leave
    // 25.
    this.timeLb.text =
      // “还剩{0}天” “长久有效”
      mark === undefined ? '' : condition ? getLanguage(1004712, condition - Math.abs(mark)) : getLanguage(1004713);
  }
}

const Welfare3Skin = skin(
  'Welfare3Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    rowList('bar', 'list', { top: 10, bottom: 48, itemRenderer: () => Card }),
    // “两张卡可以同时生效”
    label('note0', { look: 'noteOnPaper', bottom: 20, left: 20, right: 20, align: 'center', textId: 1004710 }),
  ),
);

/** Cards that players buy once, and that give something every day. */
export class Welfare3 extends skinned(UIPanel, Welfare3Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ActivityData.instance, ['update', 'claims'], this.update);
  }
  private update(): void {
    showHead(this, Halls.monthCards, 'monthCard');
    // The cards on sale stay the same after a claim, but their marks live outside them, so the
    // list is set again to make the cells read the new marks.
    this.list.dataProvider = cardsOnSale();
  }
}
