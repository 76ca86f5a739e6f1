/*
 * Lets the player pick a number of one shop offer and sends the purchase as an event. show stores
 * the offer and its unit price, then sets the range of the stepper from the money at hand and from
 * what leftOf allows. Changes of the stepper redraw the price line through showCost. The button
 * leads to useBag, which reports a shortage, asks for confirmation if the price is in gold, or
 * buys at once.
 */
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Limits } from '../../config/shops';
import { UI_ID_SHOP } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { EquipVo } from '../../player/equip/tables';
import { HeroVo } from '../../player/hero/HeroVo';
import { ShopData } from '../../shop/ShopData';
import { ShopExchangeInfoEvent } from '../../shop/ShopEvents';
import type { ShopVo } from '../../shop/tables';
import { stepper } from '../blocks';
import { type ItemRecord, iconOf } from '../goods/itemCells';
import { ownedOf, shortageOf } from '../goods/owned';
import { priceOf } from '../goods/price';
import { Alert } from './Alert';
import { ItemSheet, itemSheet } from './ItemSheet';

const ShopUsePanelSkin = skin(
  'ShopUsePanelSkin',
  SCREEN,
  itemSheet(
    label({
      look: 'noteOnPaper',
      x: 28,
      bottom: 166,
      width: 110,
      align: 'right',
      fit: true,
      textId: 1002711 /* 数量 */,
    }),
    stepper('stepper', { centerX: 0, bottom: 146, pace: 60 }),
    image('costPic', { bottom: 106, width: 40, height: 40 }),
    label('cost', { look: 'onPaper', bottom: 112, width: 200, fit: true }),
    button('btn', { centerX: 0, bottom: 32, width: 240, textId: 1002712 /* 购买 */ }),
  ),
);

/** Height of stepper and price above the button. */
const ABOVE_BUTTON = 104;
const SIGN_GAP = 8;
const MOST_AT_ONCE = 999;

/** Sells goods of any shop. The player chooses how many. */
export class ShopUsePanel extends skinned(ItemSheet, ShopUsePanelSkin) {
  static get instance(): ShopUsePanel {
    return single(ShopUsePanel);
  }

  private offer!: ShopVo;
  /** The price of a single one of the goods. */
  private price!: ItemRecord;
  /** The id of the message if the player can't pay. */
  private shortage = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tetle.text = getLanguage(1002712 /* 购买 */);
    this.stepper.on('change', this.showCost, this);
    this.stepper.on('full', () => {
      // The stepper can be full for lack of money or because of the purchase limit, and only the
      // first calls for a message. At a price of 10 with 60 owned and 20 left, it stops at 6;
      // wanted is 7, and 70 is more than 60. With only 5 left, wanted stays 5, and 50 can be paid,
      // so nothing is said.
      const wanted = Math.min(this.stepper.value + 1, leftOf(this.offer));
      if (this.price.num * wanted > this.num) this.tellShortage();
    });
    this.btn.on(TAP, this.useBag, this);
  }

  override show(goods: ShopVo): void {
    const [item] = getRewards(goods.reward) as ItemRecord[];
    const cost = priceOf(goods);
    // Without goods or a price it stops before any field changes, so an offer already on view
    // stays intact.
    if (!item || !cost) return;
    super.show();
    // Offer and price must be set before the stepper is touched: num and total read the price, and
    // a change of the stepper runs showCost.
    this.offer = goods;
    this.price = cost;
    this.shortage = shortageOf(cost);
    this.costPic.source = iconOf(cost);
    // With 60 owned, a price of 25 and 10 left, the maximum is 2. With 20 owned the division gives
    // 0, which is raised to 1, so the player can still press the button and learn what is short.
    this.stepper.maximum = Math.max(1, Math.min(leftOf(goods), Math.floor(this.num / cost.num)));
    this.stepper.value = 1;
    this.showItem(item, undefined, ABOVE_BUTTON);
    // showItem has just written the plain name and the owned count, so these two changes must
    // follow it.
    if (item.num > 1) this.itemName.text = `${item.name} x${AutoUtil.getNumberStr(item.num)}`;
    if (item instanceof HeroVo || item instanceof EquipVo) this.owned.text = '';
    this.showCost();
    tellFeatures('guideStep', Guides.shop, 1);
  }

  private get total(): number {
    return this.price.num * this.stepper.value;
  }
  /** How much of the price's currency the player has. */
  private get num(): number {
    return ownedOf(this.price);
  }

  private showCost(): void {
    this.cost.text = AutoUtil.getNumberStr(this.total);
    // The stepper stops at what the money allows, so the warning shows when even one is too dear,
    // or when the money has shrunk since the popup opened.
    this.cost.look = this.total > this.num ? 'warningOnPaper' : 'onPaper';
    // Icon and price stand in the middle above the button.
    this.costPic.x = (this.panel.width - this.costPic.width - SIGN_GAP - this.cost.textWidth) / 2;
    // In a panel 584 wide, with an icon of 40 and a text of 96, the icon stands at (584 - 40 - 8 -
    // 96) / 2 = 220 and the text at 268.
    this.cost.x = this.costPic.x + this.costPic.width + SIGN_GAP;
  }

  /** Says that the player can't pay. For gold the game then offers more, so the popup closes first. */
  private tellShortage(): void {
    if (this.shortage === Codes.noGold) this.hide();
    ErrorCode.addCode(this.shortage);
  }

  private useBag(): void {
    // Offer, number and total are copied into constants, as the gold prompt takes buy as a
    // callback. A later show or a turn of the stepper then can't alter the order.
    const { shop_id, id } = this.offer;
    const { value } = this.stepper;
    const price = this.total;
    const buy = () =>
      MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId: shop_id, goodsId: id, num: value }));
    // The shortage code also tells the currency: Codes.noGold means that the price is in gold, and
    // only then is the player asked first.
    if (this.total > this.num) this.tellShortage();
    else if (this.shortage === Codes.noGold) Alert.instance.showGoldTip(() => price, buy);
    else buy();
    this.hide();
    tellFeatures('guideStep', Guides.shop, 2);
  }
}

/** How many more the player may buy. */
function leftOf({ shop_id, id, buy_type, buy_number }: ShopVo): number {
  // Offers of these two kinds aren't checked against buy_number; only the cap of 999 holds.
  if (buy_type === Limits.none || buy_type === Limits.monthly) return MOST_AT_ONCE;
  // With a buy_number of 10 and a count of 3 from ShopData, 7 are left.
  return Math.min(MOST_AT_ONCE, buy_number - ShopData.instance.getBuyLimit(shop_id, buy_type, id));
}
