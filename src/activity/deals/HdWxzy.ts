import { Halls } from '../../config/halls';
import { getLanguage } from '../../core/text/LanguageManager';
import { stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { EnumShopState, ShopData } from '../../shop/ShopData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { EventPanel } from '../../widgets/events/EventPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { CLAIM_ROW, type Claim, ClaimRow, claimRow } from '../../widgets/goods/ClaimRow';
import { ActivityData } from '../hub/ActivityData';
import { GIFT_OFFSET } from './rules';

// Six small shops that are open until midnight. In the first one each pack has a gift with it. In the others players
// claim what they have paid for.

const stateOf = ({ id }: ShopVo): number => ShopData.instance.getGoodsState(id);

/** Marks a gift as claimed, because the server doesn't send the event's record after a claim. */
export function pairClaimed(goods: number): void {
  const { group } = ShopDefinition.instance.getVo(goods);
  const record = ActivityData.instance.actList[Halls.pairs];
  if (record) record.awardGroupMap = { ...record.awardGroupMap, [group]: EnumShopState.hav };
}
export const packClaimed = (goods: number): void => {
  const record = ActivityData.instance.actList[ShopDefinition.instance.getVo(goods).shop_id];
  if (record) record.shopMap = { ...record.shopMap, [goods]: (record.shopMap?.[goods] ?? 0) + 1 };
};

type Deed = Pick<Claim, 'state' | 'rmb' | 'buttonPlace' | 'press'>;
/** What the button does. `done` is the id of its text after the claim. */
const deedOf = (state: number, goods: ShopVo, done?: number): Deed => {
  if (state === EnumShopState.can) return { state: 'due', press: () => claim(goods) };
  if (state === EnumShopState.hav) return { state: 'claimed', buttonPlace: done };
  return { state: 'open', rmb: goods.rmb, buttonPlace: UIUtil.getTxtCost(goods.rmb), press: () => order(goods) };
};

/** Colours of the names of packs and of their outlines, by group. */
const colors = ['#d3ffbb #033000', '#affffc #000730', '#f0bbff #2f0030', '#ffda34 #300500'];
function titleOf({ name, intro, group }: ShopVo): string {
  const [color, edge] = colors[group - 1].split(' ');
  return `<font color=${color} stroke=4 strokecolor=${edge}>${name}</font>  <font size=20>${intro}</font>`;
}

/** What the badge takes from the width of the title. */
const BADGE = 40;
const HdWxzyRenderShop0Skin = skin(
  'HdWxzyRenderShop0Skin',
  CLAIM_ROW,
  claimRow,
  image('badge', { x: 12, y: 4, width: BADGE, height: BADGE, touchEnabled: false }),
);

class Pair extends skinned(ClaimRow<ShopVo>, HdWxzyRenderShop0Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.caption.x += BADGE;
    this.caption.width -= BADGE;
  }

  protected override refresh(): void {
    super.refresh();
    this.badge.source = `279_json.bq${this.data.group - 1}`;
  }

  protected claimOf(pack: ShopVo): Claim {
    const gift = ShopDefinition.instance.getVo(pack.id + GIFT_OFFSET);
    const { awardGroupMap } = ActivityData.instance.actList[Halls.pairs] ?? {};
    const usual = { text: titleOf(pack), rewards: gift.reward };
    if (!ShopData.instance.getGoodsPermession(pack.id)) return { ...usual, ...deedOf(EnumShopState.none, pack) };
    const limit = `${getLanguage(1000176 /* 已领赠礼 */)}${awardGroupMap?.[pack.group] ?? 0}/${pack.buy_number}`;
    return { ...usual, limit, ...deedOf(stateOf(gift), gift, 1004202 /* 已领取 */) };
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
      ...deedOf(stateOf(pack), pack, 1000175 /* 已领取 */),
    };
  }
}

/** A small shop. Its clock counts to midnight, when the goods can be bought again. */
abstract class SmallShop extends EventPanel<ShopVo> {
  protected override captions = [1000174 /* 重置 */] as const;
  protected override says = () => '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.more.touchEnabled = true;
    UIUtil.btnFunction_scroller(this.more, this.bar, true, 'scrollV');
  }

  override show(hall?: number): void {
    super.show(hall);
    this.tick(() => this.showClock());
  }

  protected override update(): void {
    super.update();
    // Other events show their own end there.
    stopCountdown(this.time);
    this.timeGround.visible = true;
    this.showClock();
  }

  private showClock(): void {
    const left = TimeUtil.getZeroTime();
    this.time.text = left > 0 ? TimeUtil.format(left * SECOND) : '';
  }
}

export class HdWxzyPanel0 extends SmallShop {
  protected picture = 'openingSale';
  protected row = Pair;
  protected override says = () => getLanguage(1008142 /* 买一份材料，再送… */);
  protected rows = () => ShopDefinition.instance.getShopBuyType(Halls.pairs).filter(({ rmb }) => rmb > 0);
}

export class HdWxzyPanel1 extends SmallShop {
  protected picture = 'dailyPacks';
  protected row = Pack;
  protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
}
