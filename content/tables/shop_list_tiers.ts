/*
 * Builds `shop_list` rows for four paid tiers and two gift shops. `tier` puts the row of the tier
 * itself first, then a hero's fragments, then the goods that `wares` has turned from short tuples
 * into lines priced in `hero_point`. The heroes table is read while the module loads, because the
 * price of the fragments depends on the hero's grade.
 */
import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { heroes } from './heroes';
import { chipId, HERO } from './item_chip';
import { filled, type Ware } from './packGoods';
import { daily, type Goods, type Line, once, shop, weekly } from './shopGoods';

// Shops that a tier opens for good, where players pay with recruitment points; also gifts for time in the game and for
// recharging.

const points = (count: number): string => some({ hero_point: count });
const fragments = (hero: number, count: number): string => `[chip:${chipId(HERO, hero)}:${count}]`;
/**
 * The number must exist in `heroes`: otherwise `find` gives undefined, and reading `quality`
 * throws while the module loads.
 */
const gradeOf = (hero: number): number => heroes.find(({ id }) => id === hero)!.quality!;

/** A tier's shop. The first row is the tier itself. */
const tier = (shopId: number, rmb: number, name: string, hero: number, goods: Line[]): Goods[] =>
  shop(shopId, [
    ['', '', { rmb, name, vip_exp: rmb * 10 }],
    [fragments(hero, 10), points(gradeOf(hero) >= 7 ? 400 : 150), weekly(2)],
    ...goods,
  ]);

/**
 * Count and price belong to the whole portion: `['advancePill', 20, 70]` sells twenty pills for 70
 * points together. An entry without a fourth element gets `daily(5)`.
 */
const wares = (...list: [ware: Ware, count: number, price: number, limit?: Goods][]): Line[] =>
  list.map(([ware, count, price, limit = daily(5)]) => [some({ [ware]: count }), points(price), limit]);

const online = (ware: Ware, hero: number): Line => [`[hero:${hero}:1];${filled(300, 'gold', ware)}`, ''];

/**
 * The first tier becomes seven rows: its own with `vip_exp` 98 * 10 = 980, the fragments, and five
 * goods. Dearer tiers ask less for each `highToken`: 80, 75, about 73 and 70 points.
 */
const rows: Goods[] = [
  ...tier(
    1032,
    98,
    '银令特权',
    1063,
    wares(
      ['highToken', 1, 80],
      ['advancePill', 20, 70],
      ['starStone', 20, 80],
      ['normalToken', 10, 160],
      ['starIron', 10, 50],
    ),
  ),
  ...tier(
    1033,
    198,
    '金令特权',
    1095,
    wares(
      ['highToken', 2, 150],
      ['starTicket', 2, 60],
      ['anyJade', 1, 80],
      ['shapePill', 3, 60],
      ['glazeHeart', 10, 50],
    ),
  ),
  ...tier(
    1034,
    328,
    '玉令特权',
    1101,
    wares(
      ['highToken', 3, 220],
      ['anyJade', 2, 150],
      ['inkOfEyes', 5, 70],
      ['weaponSoul', 5, 50],
      ['starTicket', 5, 150],
    ),
  ),
  ...tier(
    1038,
    648,
    '龙令特权',
    1110,
    wares(
      ['highToken', 5, 350],
      ['anyJade', 5, 360],
      ['inkOfEyes', 15, 200],
      ['weaponSoul', 20, 200],
      ['shapePill', 20, 380],
    ),
  ),
  ...shop(1035, [online('highToken', 1063), online('anyJade', 1070)]),
  ...shop(1036, [[filled(2000, 'gold', 'highToken', 'starStone'), '', { ...once(1), condition: 30 }]]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
