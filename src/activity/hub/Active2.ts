/*
 * Draws two event pages: a card whose gifts open day by day, and rewards for the sum recharged.
 * Their rows turn a ShopVo into a Claim, each with its own test for being open, and share
 * `openRow` for what follows. Purchases and sums are read from the records of the hall at drawing
 * time, so the rows keep no state. The card's page redraws when `update` or `claims` of
 * ActivityData changes.
 */
import { Halls } from '../../config/halls';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { PADDING, paper, rowList, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { goodsOf, type ShopVo } from '../../shop/tables';
import { ABOVE_TABS, BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { RechargePanel } from '../../widgets/events/RechargePanel';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData } from './ActivityData';
import { dayOf, isClaimed, recordOf } from './packs';

// Rows of rewards that open one after the other: by the days since a purchase, or by what the player has recharged.

/** What a row shows once it is open. Its button stays after the claim. */
function openRow(goods: ShopVo): Pick<Claim, 'state' | 'buttonPlace' | 'press'> {
  // Tested first, because a claimed row still meets the condition that opened it. Without a
  // `press`, its button has nothing to do.
  if (isClaimed(goods)) return { state: 'claimed', buttonPlace: 1004709 /* 已领取 */ };
  return { state: 'due', buttonPlace: 1006001 /* 领取 */, press: () => claim(goods) };
}

class Active2Render extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const { shop_id, group, reward } = goods;
    const usual = { text: getLanguage(1004622 /* 第{0}天 */, group), rewards: reward };
    // `group` is the day of the gift, counted from 1. On day 3 the rows 1 to 3 are open, so a gift
    // missed on an earlier day can still be claimed, and row 4 is closed.
    if (group <= dayOf(shop_id)) return { ...usual, ...openRow(goods) };
    return { ...usual, state: 'closed', buttonPlace: 1004612 /* 尚未到日子 */ };
  }
}

/**
 * The ground and the picture share this box, and the list starts below it at 150 plus two
 * paddings. A new height therefore moves the list as well.
 */
const CARD = { x: PADDING, y: PADDING, width: 240, height: 150 };
const wares = `wares${Halls.dailyRecharge}_json`;
const beside = { look: 'noteOnPaper', x: 272, width: 328, align: 'center', fit: true } as const;
const Active2Skin = skin(
  'Active2Skin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper(
    { top: BELOW_BANNER, bottom: ABOVE_TABS },
    image({ source: `${wares}.ground`, ...CARD }),
    image('img', { source: `${wares}.0`, ...CARD }),
    label('note1', { ...beside, y: 16, textId: 1004659 /* 买下当天就能领 */ }),
    label('note0', { ...beside, look: 'gainOnPaper', y: 44 }),
    image('xb', { source: 'xingbi_png', x: 382, y: 70, width: 34, height: 34 }),
    label('lb', { ...beside, look: 'onPaper', y: 74 }),
    button('btn', { x: 336, y: 108, width: 200, height: 60, kind: 'pay' }),
    rowList('bar', 'list', { top: CARD.height + 2 * PADDING, bottom: PADDING, itemRenderer: () => Active2Render }),
  ),
);

/** A card that players buy once. From then on it brings a gift each day. */
export class Active2 extends skinned(UIPanel, Active2Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The first entry of the hall is taken as the card itself, so its place in the table matters:
    // its price is shown and it is what the button orders.
    const [card] = goodsOf(Halls.dailyRecharge);
    this.xb.visible = Main.isOtherCurrency;
    this.lb.text = Main.isOtherCurrency ? card.rmb * Main.rmbRate : getLanguage(1004809 /* {0}元 */, card.rmb);
    this.btn.on(TAP, () => order(card));
    this.display(ActivityData.instance, ['update', 'claims'], this.update);
  }

  private update(): void {
    // Before the purchase there may be no record. The empty object then leaves `payTime`
    // undefined, which keeps the button enabled and the picture in colour, and `endTime` becomes
    // 0.
    const { payTime, endTime = 0 } = recordOf(Halls.dailyRecharge) ?? {};
    showHead(this, Halls.dailyRecharge, 'dailyPacks');
    this.say.text = getLanguage(1004660 /* 买一次，连领七天 */);
    const text = (left: number) => getLanguage(1004613 /* 还剩{0} */, TimeUtil.getLastDayHour(left));
    // The time left is shown beside the card, in `note0`, so the clock's place in the head stays
    // hidden.
    this.timeGround.visible = false;
    countDown(this.note0, endTime, { text });
    this.btn.enabled = !payTime;
    this.btn.text = getLanguage(payTime ? 1004611 /* 已购买 */ : 1004610 /* 购买 */);
    setGrey(this.img, !!payTime);
    // Entries with group 0 belong to no day and get no row.
    this.list.dataProvider = goodsOf(Halls.dailyRecharge).filter(({ group }) => group);
  }
}

class Active4Render extends ClaimRow<ShopVo> {
  protected claimOf(goods: ShopVo): Claim {
    const { shop_id, intro, reward, condition } = goods;
    const usual = { text: intro, rewards: reward };
    // Reaching the sum exactly is enough: with 100 recharged, a condition of 100 is open and one
    // of 101 closed. Without a record the sum counts as 0.
    if (condition <= (recordOf(shop_id)?.payAmount ?? 0)) return { ...usual, ...openRow(goods) };
    return { ...usual, state: 'closed', buttonPlace: 1004619 /* 充值未达到 */ };
  }
}

/** Rewards for what the player recharges while the event runs. */
export class Active4 extends RechargePanel {
  protected override hasStillClock = true;
  protected row = Active4Render;
  /**
   * A function, like `says` below, so that the hall and its record are read at each call and not
   * fixed when the panel is constructed.
   */
  protected rows = () => goodsOf(this.hall);
  protected override wayText = 1001821 /* 去充值 */;
  protected override says = () => getLanguage(1004836 /* 已充值{0}元 */, recordOf(this.hall)?.payAmount ?? 0);
}
