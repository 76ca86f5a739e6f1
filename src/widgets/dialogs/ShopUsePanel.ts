import { getRewards } from '../../config/formats/rewards';
import { EquipVo } from '../../config/tables/EquipDefinition';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import type { ShopVo } from '../../config/tables/shops';
import { UI_ID_SHOP } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP, TOUCH_BEGIN } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { ShopData } from '../../shop/ShopData';
import { ShopExchangeInfoEvent } from '../../shop/ShopEvents';
import { stepper } from '../blocks';
import { type ItemRecord, iconOf } from '../itemCells';
import { ownedOf } from '../owned';
import { Alert } from './Alert';
import { ItemSheet, itemSheet } from './ItemSheet';

export const ShopUsePanelSkin = skin(
  'ShopUsePanelSkin',
  { width: 640, height: 1136 },
  itemSheet(
    label('lb', { look: 'noteOnPaper', x: 96, bottom: 166, width: 110, align: 'right', fit: true }),
    stepper('stepper', { centerX: 16, bottom: 148 }),
    image('costPic', { x: 252, bottom: 106, width: 40, height: 40 }),
    label('cost', { look: 'onPaper', x: 300, bottom: 112, width: 200, fit: true }),
    button('btn', { centerX: 0, bottom: 36, width: 190 }),
  ),
);

/** What stepper and price take above the button. */
const ROOM = 104;
const MOST = 999;
const GOLD = 'gold';
const NO_GOLD = 1352;
/** Said when the player has too little of a currency. */
const shortages: Record<string, number> = {
  hero_soul: 100121,
  iron: 100122,
  copper: 100124,
  gold: NO_GOLD,
  arrow: 100165,
  hero_point: 100166,
  star_point: 100167,
  renown: 100168,
  ms_medal: 100169,
  dragon_coin: 100170,
  devote: 100194,
  hd_gold1: 100218,
  hd_shenchong: 100267,
  hd_shenqi: 100267,
};
const LACKING = 13610;

/** Sells goods of any shop: the player says how many. */
export class ShopUsePanel extends skinned(ItemSheet, ShopUsePanelSkin) {
  static get instance(): ShopUsePanel {
    return single(ShopUsePanel);
  }

  protected override texts = { lb: 1002711, btn: 1002712, tetle: 1002712 };
  private vo!: ShopVo;
  /** What one costs, and what the player has of that. */
  private price = 0;
  private coding = '';
  private num = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tetle.text = getLanguage(1002712);
    this.stepper.on('change', this.showCost, this);
    this.stepper.addBtn.on(TOUCH_BEGIN, () => this.total > this.num && this.tellShortage());
    this.btn.on(TAP, this.useBag, this);
  }

  override show(goods: ShopVo): void {
    const [item] = getRewards(goods.reward) as ItemRecord[];
    const [cost] = getRewards(goods.price);
    if (!item || !cost) return;
    super.show();
    this.vo = goods;
    this.price = priceOf(goods, cost.num);
    this.coding = cost instanceof GoodsVo ? cost.coding : '';
    this.num = ownedOf(cost);
    this.tell(item, undefined, ROOM);
    if (item.num > 1) this.lb0.text = `${item.name} x${AutoUtil.getNumberStr(item.num)}`;
    if (item instanceof HeroVo || item instanceof EquipVo) this.lb1.text = '';
    this.costPic.source = iconOf(cost);
    this.stepper.maximum = Math.max(1, Math.min(leftOf(goods), Math.floor(this.num / this.price)));
    this.stepper.value = 1;
    this.showCost();
    tellFeatures('guideStep', 121, 1);
  }

  private get total(): number {
    return this.price * this.stepper.value;
  }

  private showCost(): void {
    this.cost.text = AutoUtil.getNumberStr(this.total);
    this.cost.look = this.total > this.num ? 'warningOnPaper' : 'onPaper';
  }

  /** Who lacks gold is led to where there is some; nothing may lie over that. */
  private tellShortage(): void {
    const code = shortages[this.coding] ?? LACKING;
    if (code === NO_GOLD) this.hide();
    ErrorCode.addCode(code);
  }

  private useBag(): void {
    const { shop_id, id } = this.vo;
    const { value } = this.stepper;
    const buy = () => MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopExchangeInfoEvent(shop_id, id, value));
    if (this.total > this.num) this.tellShortage();
    else if (this.coding === GOLD) Alert.instance.showGoldTip(this.total, buy);
    else buy();
    this.hide();
    tellFeatures('guideStep', 121, 2);
  }
}

/** A discount stands beside its reason. */
const priceOf = ({ intro, discount }: ShopVo, amount: number): number =>
  intro ? Math.ceil((amount * discount) / 100) : amount;

/** How many more the player may buy. */
function leftOf({ shop_id, id, buy_type, buy_number }: ShopVo): number {
  if (![1, 2, 3].includes(buy_type)) return MOST;
  return Math.min(MOST, buy_number - ShopData.instance.getBuyLimit(shop_id, buy_type, id));
}
