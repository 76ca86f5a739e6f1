/*
 * Sells one pack and shows the seven gifts that come with it, one cell for each day. The goods of
 * the hall hold both: the row without a group is the pack, and the others carry their day as the
 * group. Each refresh reads the payment from the event's record, switches the panel between its
 * bought and unbought look and hands the gifts to their cells. A tap on a cell claims the gift if
 * it is due and otherwise shows its reward.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, clockWell, HEADER, paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS, BELOW_BANNER, bannerAbove, bannerOf } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { awardCell } from '../../widgets/goods/itemCells';
import { ActivityData } from './ActivityData';
import { isClaimed, isGiftOfDayDue } from './packs';

const CELL = { width: 140, height: 176 };
const GAP = 8;

/** The gift of one day. */
export class HuoDong8Render extends skinned(
  ListRenderer<ShopVo>,
  skin(
    'HuoDong8RenderSkin',
    { ...CELL, touchChildren: false },
    card('bg1'),
    label('lb', { look: 'onPaper', x: 8, y: 14, width: CELL.width - 16, align: 'center', fit: true }),
    awardCell('item', { x: 25, y: 60 }),
    image('lq', { source: 'kit_json.hook', x: 47, y: 82, width: 46, height: 46 }),
  ),
) {
  protected refresh(): void {
    // Days count from 1, while the split text counts from 0, so day 3 takes the piece at index 2.
    const { group: day, reward } = this.data;
    const isTaken = isClaimed(this.data);
    this.lb.text = getLanguage(1004863 /* 第一天;第二天;… */).split(';')[day - 1];
    [this.item.data] = getRewards(reward);
    this.lq.visible = isTaken;
    this.bg1.source = isTaken ? cards.done : cards.open;
    const light = isGiftOfDayDue(this.data) ? 'xuanzhong' : '';
    UIUtil.showMcFlash(this, light, { name: 'due', x: 70, y: 105, scale: 0.85 });
  }
}
const dayCell = part(HuoDong8Render);

/** Four days stand above the last three. */
const placeOf = (k: number) => {
  // A row of n cells has n - 1 gaps, so one gap is added back before the rest is halved. Cell 0
  // stands at x = (600 - 592 + 8) / 2 = 8, and cell 4, the first of the lower three, at (600 - 444
  // + 8) / 2 = 82 and y = 184.
  const [column, y, inRow] = k < 4 ? [k, 0, 4] : [k - 4, CELL.height + GAP, 3];
  return { x: (600 - inRow * (CELL.width + GAP) + GAP) / 2 + column * (CELL.width + GAP), y };
};

const HuoDong8Skin = skin(
  'HuoDong8Skin',
  { ...SCREEN, touchThrough: true },
  bannerAbove(),
  clockWell('time', { ground: 'timeGround', x: 30, y: HEADER + 112, width: 236 }),
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    group(
      'grpMid',
      { centerX: 0, centerY: 0, width: 600, height: 506 },
      each('render', 7, (k) => dayCell('render', placeOf(k))),
      label('lb', { look: 'headingOnPaper', centerX: 0, y: 380, width: 300, align: 'center' }),
      button('btn', { centerX: 0, y: 424, width: 240, height: 76, kind: 'main' }),
    ),
  ),
);

/** One purchase that brings a gift on each of seven days. */
export class HuoDong8 extends skinned(UIPanel, HuoDong8Skin) {
  private hall: number = Halls.weekGifts;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.btn.on(TAP, () => order(this.pack));
    // One listener serves all seven cells. The buy button lies in the same group, so a tap may
    // come from outside a cell; then no gift is found and nothing happens.
    this.grpMid.on(TAP, ({ target }: Touch) => {
      const gift = closest(target, HuoDong8Render)?.data;
      if (!gift) return;
      if (isGiftOfDayDue(gift)) claim(gift);
      else ShowRewardPanel.instance.show(getRewards(gift.reward)[0]);
    });
  }

  override show(hall = this.hall): void {
    // The hall is stored before the panel is shown, so that a refresh set off by showing it reads
    // the right goods.
    this.hall = hall;
    super.show();
  }

  private get pack(): ShopVo {
    // The pack is the goods row whose group is 0 or missing. The shop of the hall must have one,
    // since the callers use the result without a check.
    return goodsOf(this.hall).find(({ group }) => !group)!;
  }

  private refresh(): void {
    // Without a record both times are 0, which counts as not bought.
    const { payTime = 0, endTime = 0 } = ActivityData.instance.actList[this.hall] ?? {};
    const isBought = payTime > 0;
    [this.banner.source] = bannerOf(this.hall, 'sevenDays');
    setGrey(this.banner, isBought);
    this.btn.enabled = !isBought;
    this.btn.text = getLanguage(isBought ? 1004611 /* 已购买 */ : 1004864 /* 购买 */);
    this.lb.text = isBought ? '' : priceText(this.pack.rmb);
    this.timeGround.visible = !isBought;
    // After the purchase the clock's ground is hidden, so its countdown is stopped as well.
    if (isBought) stopCountdown(this.time);
    else countDown(this.time, endTime, { text: timeText });
    // Day 1 goes to `render0` and day 7 to `render6`. The pack has no group and is skipped. The
    // cast merely satisfies the type checker; a group above 7 would have no cell.
    for (const gift of goodsOf(this.hall)) if (gift.group) this[`render${gift.group - 1}` as 'render0'].data = gift;
  }
}

const timeText = (left: number): string =>
  left > 0 ? `${TimeUtil.formatDays(left)} ${getLanguage(1004862 /* 后结束 */)}` : getLanguage(1004325 /* 已结束 */);

function priceText(rmb: number): string {
  const { monetaryunit } = Main.loginVars;
  // Here the amount stays as it is and the currency text is put behind it. In the other case the
  // amount is multiplied by the rate if another currency is set: 30 at a rate of 0.5 gives 15.
  if (Main.is_nak && monetaryunit && !Main.isOtherCurrency) return rmb + monetaryunit;
  return getLanguage(1004809 /* {0}元 */, Main.isOtherCurrency ? rmb * Main.rmbRate : rmb);
}
