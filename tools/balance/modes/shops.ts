import { tierOf } from '../../../content/tables/campaign';
import { cityOf } from '../../../content/tables/cities';
import type { ShopRow } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Conditions } from '../../../src/config/conditions';
import { Functions } from '../../../src/config/functions';
import { Shops } from '../../../src/config/shops';
import { WEEK_DAYS } from '../../../src/engine/units';
import { entriesOf } from '../bag';
import type { Mode } from '../parts';
import type { Walker } from '../walker';
import { worthOf } from '../worth';

const goods = rows<ShopRow>('shop_list');

/** Shops that take what modes bring, and what they take. */
const shops: [shop: number, currency: string][] = [
  [3, 'hero_soul'],
  [4, 'iron'],
  [5, 'arrow'],
  [6, 'renown'],
  [7, 'star_point'],
  [23, 'ms_medal'],
  [31, 'devote'],
];
const COUNTRY = 31;
/** Limit of goods that can be bought so often a week. */
const WEEKLY = 3;
/** How many are bought a day of goods without a limit. */
const MOST_A_DAY = 20;
/** The part of each currency that is spent here: iron is for the forge, too. */
const SPENT_PART = 0.5;

function buy(walker: Walker, shop: number, currency: string): void {
  const stands = (shop === COUNTRY ? walker.reached[Conditions.countryLevel]?.() : Number.POSITIVE_INFINITY) ?? 0;
  const offers = goods.all
    .filter((one) => one.shop_id === shop && one.price?.includes(currency) && !one.rmb && (one.group ?? 0) <= stands)
    .map((one) => ({ ...one, cost: entriesOf(one.price)[0][2] }))
    .sort((a, b) => worthOf(b.reward) / b.cost - worthOf(a.reward) / a.cost);
  let left = walker.bag.count(currency) * SPENT_PART;
  for (const { price, reward, cost, buy_type, buy_number } of offers) {
    const most = !buy_type ? MOST_A_DAY : buy_type === WEEKLY ? Math.ceil(buy_number! / WEEK_DAYS) : buy_number!;
    for (let k = 0; k < most && left >= cost && walker.bag.pay(price); k++) {
      left -= cost;
      walker.receive(reward);
    }
  }
}

/** What the general shop sells below its price to players who have come that far. */
function buyBargains(walker: Walker): void {
  const group = tierOf(cityOf(walker.stage)) + 1;
  const bargains = goods.all.filter((one) => one.shop_id === Shops.general && one.group === group && one.discount);
  for (const { price, reward, discount, buy_number } of bargains) {
    for (let k = 0; k < buy_number! && walker.bag.pay(price, discount! / 100); k++) walker.receive(reward);
  }
}

/** Half of each currency goes into what is worth most. */
export default {
  fun: Functions.shop,
  day(walker) {
    for (const [shop, currency] of shops) buy(walker, shop, currency);
    buyBargains(walker);
  },
} satisfies Mode;
