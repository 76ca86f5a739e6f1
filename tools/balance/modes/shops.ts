import { tierOf } from '../../../content/tables/campaign';
import { cityOf } from '../../../content/tables/cities';
import type { ShopRow } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Conditions } from '../../../src/config/conditions';
import { Functions } from '../../../src/config/functions';
import { Limits, Shops } from '../../../src/config/shops';
import { WEEK_DAYS } from '../../../src/engine/units';
import { entriesOf } from '../bag';
import type { Mode } from '../parts';
import type { Walker } from '../walker';
import { worthOf } from '../worth';

const goods = rows<ShopRow>('shop_list');

/** Shops, and the currency that each one takes. */
const shops: [shop: number, currency: string][] = [
  [Shops.souls, 'hero_soul'],
  [Shops.iron, 'iron'],
  [Shops.harbour, 'arrow'],
  [Shops.siege, 'renown'],
  [Shops.lifeStars, 'star_point'],
  [Shops.contest, 'ms_medal'],
  [Shops.country, 'devote'],
];
/** How many pieces the player buys a day, if the goods have no limit. */
const MOST_A_DAY = 20;
/** The share of each currency that is spent in shops. The forge needs iron, too. */
const SPENT_PART = 0.5;

function buy(walker: Walker, shop: number, currency: string): void {
  const stands = (shop === Shops.country ? walker.reached[Conditions.countryLevel]?.() : Number.POSITIVE_INFINITY) ?? 0;
  const offers = goods.all
    .filter((one) => one.shop_id === shop && one.price?.includes(currency) && !one.rmb && (one.group ?? 0) <= stands)
    .map((one) => ({ ...one, cost: entriesOf(one.price)[0][2] }))
    .sort((a, b) => worthOf(b.reward) / b.cost - worthOf(a.reward) / a.cost);
  let left = walker.bag.count(currency) * SPENT_PART;
  for (const { price, reward, cost, buy_type, buy_number } of offers) {
    const most = !buy_type ? MOST_A_DAY : buy_type === Limits.weekly ? Math.ceil(buy_number! / WEEK_DAYS) : buy_number!;
    for (let k = 0; k < most && left >= cost && walker.bag.pay(price); k++) {
      left -= cost;
      walker.receive(reward);
    }
  }
}

/** Buys what the general shop sells at a discount to players at that stage. */
function buyBargains(walker: Walker): void {
  const group = tierOf(cityOf(walker.stage)) + 1;
  const bargains = goods.all.filter((one) => one.shop_id === Shops.general && one.group === group && one.discount);
  for (const { price, reward, discount, buy_number } of bargains) {
    for (let k = 0; k < buy_number! && walker.bag.pay(price, discount! / 100); k++) walker.receive(reward);
  }
}

/** Spends half of each currency on the goods that are worth most for their price. */
export default {
  fun: Functions.shop,
  day(walker) {
    for (const [shop, currency] of shops) buy(walker, shop, currency);
    buyBargains(walker);
  },
} satisfies Mode;
