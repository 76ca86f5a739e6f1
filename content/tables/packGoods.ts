import type { Goods, Line } from './shopGoods';

// What packs and events give, by its worth in gold: so all of them keep the same measure.

/** What things are worth: resources by their coding, items by their id. */
export const prices = {
  gold: 1,
  copper: 0.001,
  hero_exp: 0.004,
  iron: 0.5,
  lord_points: 2,
  ms_medal: 2,
  devote: 0.4,
  stardust: 0.3,
  arrow: 0.2,
  gongxun: 0.15,
  renown: 0.12,
  101: 10,
  102: 12,
  103: 3,
  104: 1,
  105: 15,
  106: 8,
  107: 240,
  108: 60,
  301: 1.2,
  302: 2,
  303: 2,
  304: 2,
  305: 2,
  306: 15,
  311: 6,
  321: 0.6,
  322: 15,
  323: 40,
  332: 10,
  341: 40,
  701: 240,
  801: 3,
  804: 90,
  925: 1,
  926: 3,
  927: 15,
  928: 30,
  1103: 10,
  1104: 3,
  1105: 60,
} as const;
export type Ware = keyof typeof prices;

/** Rounds large numbers to two digits. */
function rounded(count: number): number {
  const step = 10 ** Math.max(0, Math.floor(Math.log10(count)) - 1);
  return Math.max(1, Math.round(count / step) * step);
}

/** Goods worth that much gold, spread over these wares: `filled(600, 'gold', 101, 107)`. */
export const filled = (worth: number, ...wares: Ware[]): string =>
  wares
    .map((ware) => {
      const count = rounded(worth / wares.length / prices[ware]);
      return Number.isNaN(Number(ware)) ? `[${ware}:-1:${count}]` : `[item:${ware}:${count}]`;
    })
    .join(';');

/** What a unit of money buys. */
export const GOLD_PER_YUAN = 50;
/** Towards the next VIP level. */
export const POINTS_PER_YUAN = 10;
/** A pack is worth so many times the gold that its price would buy. */
const PACK_WORTH = 2;

/** What money buys: `pack(30, '超值礼包', ['gold', 101, 102], daily(1))`. */
export const pack = (rmb: number, name: string, wares: Ware[], more: Goods = {}): Line => [
  filled(rmb * GOLD_PER_YUAN * PACK_WORTH, ...wares),
  '',
  { rmb, name, vip_exp: rmb * POINTS_PER_YUAN, ...more },
];

/** A step of what was recharged, at which a part of it comes back in goods. */
export const step = (condition: number, wares: Ware[], share = 0.4, more: Goods = {}): Line => [
  filled(condition * GOLD_PER_YUAN * share, ...wares),
  '',
  { condition, intro: `充值${condition}元`, ...more },
];
