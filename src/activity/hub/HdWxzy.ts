/*
 * Turns shop goods into rows with a button that claims, pays or rests. The state of a row comes
 * from ShopData, while the numbers of what was claimed or bought also depend on records in
 * ActivityData. After a claim, the exported functions write the result into those records
 * themselves. Both panels share the clock of their base class and differ in which goods they list
 * and how a row is made from them.
 */
import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { SECOND } from '../../engine/units';
import { EnumShopState, ShopData } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { type Claim, ClaimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData } from './ActivityData';
import { GIFT_OFFSET } from './rules';

// Six small shops that are open until midnight. In the first one each pack has a gift with it. In the others players
// claim what they have paid for.

const stateOf = ({ id }: ShopVo): number => ShopData.instance.getGoodsState(id);

/** Marks a gift as claimed, because the server doesn't send the event's record after a claim. */
export function pairClaimed(goods: number): void {
  const { group } = ShopDefinition.instance.getVo(goods);
  // The entry is kept by group, not by goods, because the row of a pack looks it up by the pack's
  // group. The map is replaced by a copy, so the old object stays unchanged.
  const record = ActivityData.instance.actList[Halls.pairs];
  if (record) record.awardGroupMap = { ...record.awardGroupMap, [group]: EnumShopState.hav };
}
export const packClaimed = (goods: number): void => {
  const record = ActivityData.instance.actList[ShopDefinition.instance.getVo(goods).shop_id];
  // A missing entry counts as 0, so the first claim gives 1 and one after 2 gives 3. Without a
  // record nothing is written.
  if (record) record.shopMap = { ...record.shopMap, [goods]: (record.shopMap?.[goods] ?? 0) + 1 };
};

/**
 * Any state other than `can` and `hav` ends in a purchase. Callers spread the result last, so its
 * fields win over theirs.
 */
const deedOf = (state: number, goods: ShopVo): Pick<Claim, 'state' | 'rmb' | 'press'> => {
  if (state === EnumShopState.can) return { state: 'due', press: () => claim(goods) };
  if (state === EnumShopState.hav) return { state: 'claimed' };
  return { state: 'open', rmb: goods.rmb, press: () => order(goods) };
};

class Pair extends ClaimRow<ShopVo> {
  protected claimOf(pack: ShopVo): Claim {
    const gift = ShopDefinition.instance.getVo(pack.id + GIFT_OFFSET);
    const { awardGroupMap } = ActivityData.instance.actList[Halls.pairs] ?? {};
    const usual = { text: pack.name, rewards: gift.reward };
    // Until the pack is permitted, the state of the gift isn't asked: `none` makes the button
    // order the pack itself. Afterwards the same button works on the gift's goods.
    if (!ShopData.instance.getGoodsPermession(pack.id)) {
      return { ...usual, limit: pack.intro, ...deedOf(EnumShopState.none, pack) };
    }
    const limit = `${getLanguage(1000176 /* 已领赠礼 */)}${awardGroupMap?.[pack.group] ?? 0}/${pack.buy_number}`;
    return { ...usual, limit, ...deedOf(stateOf(gift), gift) };
  }
}

class Pack extends ClaimRow<ShopVo> {
  protected claimOf(pack: ShopVo): Claim {
    const { id, name, reward, buy_type, buy_number } = pack;
    const paid = ShopData.instance.getGoodsBuyTimes(id);
    return {
      text: name,
      rewards: reward,
      limit: UIUtil.getTxtLimit(paid, buy_number, buy_type),
      ...deedOf(stateOf(pack), pack),
    };
  }
}

/** A small shop. Its clock counts to midnight, when the goods can be bought again. */
abstract class SmallShop extends EventPanel<ShopVo> {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tick(() => this.showClock());
  }

  protected override update(): void {
    super.update();
    // Other events show their own end there.
    stopCountdown(this.time);
    this.timeGround.visible = true;
    // Writes the text at once, so that it doesn't wait for the next tick.
    this.showClock();
  }

  private showClock(): void {
    const left = TimeUtil.getZeroTime();
    // With no time left, the label stands alone without a clock.
    this.time.text = getLanguage(1000174 /* 重置 */) + (left > 0 ? TimeUtil.format(left * SECOND) : '');
  }
}

export class HdWxzyPanel0 extends SmallShop {
  protected picture = 'openingSale';
  protected row = Pair;
  /**
   * Goods without a price get no row of their own.
   */
  protected rows = () => ShopDefinition.instance.getShopBuyType(Halls.pairs).filter(({ rmb }) => rmb > 0);
}

export class HdWxzyPanel1 extends SmallShop {
  protected picture = 'dailyPacks';
  protected row = Pack;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
}
