import { getRewards } from '../../config/formats/rewards';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import type { Button } from '../../engine/button';
import { image, richLabel } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import type { TextLook } from '../../engine/theme';
import { discounted } from '../../shop/rules';
import type { ShopVo } from '../../shop/tables';
import { VipData } from '../../shop/vip/VipData';
import { showHeld } from './heldCounts';
import { type ItemRecord, iconOf } from './itemCells';
import { affords } from './owned';

/** The price of a single one of the goods, with its discount. */
export function priceOf(goods: ShopVo): ItemRecord | undefined {
  const [cost] = getRewards(goods.price);
  if (cost) cost.num = discounted(cost.num, goods);
  return cost;
}

/** Ids of the texts that say how often the player has bought goods: today, and ever. */
export type Limits = readonly [today: number, ever: number];
const LIMITS: Limits = [1005310 /* 今日限购 {0}… */, 1005311 /* 永久限购 {0}… */];

/** How often the player has bought goods with a limit, and how often players can. */
export function limitText({ buy_type, buy_number }: ShopVo, bought: number, limits = LIMITS): string {
  if (buy_type > limits.length) return UIUtil.getTxtLimit(bought, buy_number, buy_type);
  const id = limits[buy_type - 1];
  return id ? getLanguage(id, bought, buy_number) : '';
}

/** The same with texts that stand before the numbers. */
export function limitAfter({ buy_type, buy_number }: ShopVo, bought: number, limits: Limits): string {
  const id = limits[buy_type - 1];
  return id ? `${getLanguage(id)}${bought}/${buy_number}` : '';
}

/** Everything that a single one of the goods costs, with its discount. */
export function costsOf(goods: ShopVo): ItemRecord[] {
  const [, ...others] = getRewards(goods.price);
  const price = priceOf(goods);
  return price ? [price, ...others] : [];
}

/**
 * Shows a price on a button of kind 'price', and a text after it. The button is pale if the player can't pay. Returns
 * whether the player can.
 */
export function showPrice(button: Button, cost: ItemRecord, text = ''): boolean {
  const isEnough = affords(cost);
  button.icon = iconOf(cost);
  button.text = `${AutoUtil.getNumberStr(cost.num)} ${text}`.trim();
  button.up = isEnough ? undefined : 'kit_json.plateOff';
  return isEnough;
}

/** Removes the price from a button that now has another text. */
export function dropPrice(button: Button): void {
  button.icon = button.up = undefined;
}

/** Shows a price in money on a button of kind 'pay'. One edition of the game uses a currency of its own. */
export function moneyPrice(button: Button, rmb: number, text = rmb + VipData.getMoney): void {
  button.icon = Main.isOtherCurrency ? 'xingbi_png' : undefined;
  button.text = Main.isOtherCurrency ? rmb * Main.rmbRate : text;
}

/** The mark of goods that are cheaper, such as -20%. */
export const percentOff = ({ pic2 }: ShopVo): string => pic2 && `-${pic2}%`;

/** A price in money, such as ￥6 or `text`. Some channels name their own unit. */
export function moneyText(rmb: number, text = getLanguage(1004521 /* ￥ */) + rmb): string {
  const { monetaryunit } = Main.loginVars;
  return monetaryunit ? rmb + monetaryunit : text;
}

const CostLineSkin = skin(
  'CostLineSkin',
  { width: 160, height: 40, touchChildren: false },
  image('pic', { width: 40, height: 40 }),
  richLabel('count', { look: 'onPaper', left: 46, top: 0, bottom: 0, right: 0, verticalAlign: 'middle', fit: true }),
);

/** A price, red if the player can't pay it: `costLine('cost', { x: 60, y: 90 })`, `this.cost.show('[gold:-1:100]')`. */
export class CostLine extends skinned(View, CostLineSkin) {
  /** Whether the player can pay the shown price. */
  isEnough = true;
  private textLook: TextLook = 'onPaper';

  /** The text style. It depends on the ground. */
  set look(look: TextLook) {
    this.textLook = look;
  }

  /** Shows the first entry of a price. With `held`, also shows how much the player has, such as 5/20. */
  show(cost: string, held = false): void {
    const [item] = getRewards(cost);
    this.visible = !!item;
    if (!item) return;
    this.isEnough = affords(item);
    this.pic.source = iconOf(item);
    const lacking = this.textLook === 'onPaper' ? '#b3261a' : '#ff5a4a';
    this.count.look = this.textLook;
    if (held) showHeld(this.count, item, [false, lacking]);
    else this.count.runs = [{ text: AutoUtil.getNumberStr(item.num), ...(!this.isEnough && { color: lacking }) }];
  }
}
export const costLine = part<CostLine, { look?: TextLook }>(CostLine);
