/*
 * Shows one exchange as a row, with the price on the left and the gain on the right, and asks the
 * server for it when the button is tapped. `refresh` fills the cells from the row's goods, and
 * `exchange` later reads the price back from the cost cell, so a row must be filled before it can
 * be used. Refusals are told here, without a request.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { ShopGoods } from '../../shop/ShopData';
import { ShopExchangeInfoEvent } from '../../shop/ShopEvents';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { isGone, timesBought } from '../../widgets/events/SaleRow';
import { showHeld } from '../../widgets/goods/heldCounts';
import { awardCell, goodsCell, tint } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';

const LianLuZHHRenderSkin = skin(
  'LianLuZHHRenderSkin',
  { width: 584, height: 136 },
  card({}),
  goodsCell('cost', { x: 34, y: 10 }),
  richLabel('held', { look: 'onPaper', x: 14, y: 104, width: 130, align: 'center', fit: true, touchEnabled: false }),
  image({ source: 'kit_json.right', x: 144, y: 38, width: 28, height: 34, touchEnabled: false }),
  awardCell('gain', { x: 192, y: 10 }),
  label('nameLb', { look: 'onPaper', x: 162, y: 104, width: 150, align: 'center', fit: true }),
  label('limit', { look: 'noteOnPaper', x: 372, y: 104, width: 196, align: 'center', fit: true }),
  button('btn', { x: 398, y: 30, width: 144, kind: 'claim', textId: 1003242 /* 兑换 */ }),
);

const Refusals = { tooLittle: 100117 /* 材料不足，不能兑… */, usedUp: 100116 /* 兑换次数已用完 */ } as const;

/** An exchange of the forge: one thing for another. */
export class LianLuZHHRender extends skinned(ListRenderer<ShopGoods>, LianLuZHHRenderSkin) {
  /**
   * Listeners are added once, here and not in `refresh`, which would add them again with every
   * change of data. They read the row's data when tapped, so they follow the goods that the row
   * shows at that time.
   */
  protected override childrenCreated(): void {
    for (const cell of [this.cost, this.gain]) cell.on(TAP, showTappedItem);
    // The text below the cost says how many the player needs.
    this.cost.count.visible = false;
    this.btn.on(TAP, () => this.exchange());
  }

  /**
   * Only the first entry of the price and of the reward is shown.
   */
  protected refresh(): void {
    const { price, reward, buy_type, buy_number } = this.data;
    const [gain] = getRewards(reward);
    this.gain.data = gain;
    this.nameLb.text = gain.name;
    tint(this.nameLb, gain.quality);
    [this.cost.data] = getRewards(price);
    // Needs the cost cell to be filled already by the line above.
    showHeld(this.held, this.cost.data, [true], [this.btn]);
    // Goods whose `buy_type` is 0 have no limit, and their line stays empty. Otherwise it ends in
    // the times bought and the most allowed, such as 3/10.
    this.limit.text = buy_type ? `${getLanguage(1002705 /* 今日限购 */)}${timesBought(this.data)}/${buy_number}` : '';
  }

  /**
   * The price is tested before the limit, so a player who lacks the goods and has also used up the
   * exchanges hears only about the goods. Each tap exchanges once.
   */
  private exchange(): void {
    const { shop_id: shopId, id: goodsId } = this.data;
    if (!affords(this.cost.data)) ErrorCode.addCode(Refusals.tooLittle);
    else if (isGone(this.data)) ErrorCode.addCode(Refusals.usedUp);
    else MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId, goodsId, num: 1, gain: 'flies' }));
  }
}
