import { some } from '../../src/config/items';
import type { Goods, Line } from './shopGoods';

// Goods of packs and events by their worth in gold, so that all offers use the same measure.

/** The worth of each ware in gold. */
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
  advancePill: 10,
  starStone: 12,
  bodyTonic: 3,
  trainingPill: 1,
  normalToken: 15,
  liqueur: 8,
  highToken: 240,
  eggHammer: 60,
  refiningStone: 1.2,
  attackGem: 2,
  defenceGem: 2,
  magicGem: 2,
  healthGem: 2,
  starIron: 15,
  formationPage: 6,
  glazePowder: 0.6,
  glazeHeart: 15,
  inkOfEyes: 40,
  beastWord: 10,
  bookScrap: 40,
  anyJade: 240,
  incense: 3,
  starTicket: 90,
  weaponIron: 1,
  weaponFluid: 3,
  weaponHeart: 15,
  weaponSoul: 30,
  skillDew: 10,
  petPill: 3,
  shapePill: 60,
} as const;
export type Ware = keyof typeof prices;

/** Rounds large numbers to two digits. */
function rounded(count: number): number {
  const step = 10 ** Math.max(0, Math.floor(Math.log10(count)) - 1);
  return Math.max(1, Math.round(count / step) * step);
}

/** Goods that are worth so much gold together, in equal parts: `filled(600, 'gold', 'advancePill', 'highToken')`. */
export const filled = (worth: number, ...wares: Ware[]): string =>
  wares
    .map((ware) => {
      const count = rounded(worth / wares.length / prices[ware]);
      return some({ [ware]: count });
    })
    .join(';');

/** Gold for a yuan. */
export const GOLD_PER_YUAN = 50;
/** VIP experience for a yuan. */
export const POINTS_PER_YUAN = 10;
/** A pack is worth this many times the gold that its price would buy. */
const PACK_WORTH = 2;
/** How much cheaper that is, in percent. */
export const DISCOUNT = String(100 - 100 / PACK_WORTH);

/** A pack for money: `pack(30, '超值礼包', ['gold', 'advancePill', 'starStone'], daily(1))`. */
export const pack = (rmb: number, name: string, wares: Ware[], more: Goods = {}): Line => [
  filled(rmb * GOLD_PER_YUAN * PACK_WORTH, ...wares),
  '',
  { rmb, name, vip_exp: rmb * POINTS_PER_YUAN, ...more },
];

/** A gift for recharging `condition` yuan. It is worth a share of that money. */
export const step = (condition: number, wares: Ware[], share = 0.4, more: Goods = {}): Line => [
  filled(condition * GOLD_PER_YUAN * share, ...wares),
  '',
  { condition, intro: `充值${condition}元`, ...more },
];
