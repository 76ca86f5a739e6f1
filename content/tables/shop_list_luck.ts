import { RARE_GROUP } from '../../src/activity/chance/rules';
import type { Table } from '../data/tables';
import { filled, type Ware } from './packGoods';
import { type Goods, type Line, shop } from './shopGoods';

// Prizes of games of chance. On average a prize is worth a little more than its price; the rarest is worth twenty times
// as much.

/** The worth of a prize in prices, and its chance in percent. */
const odds: [times: number, weight: number][] = [
  [20, 1],
  [5, 4],
  [2, 8],
  [1.5, 8],
  [1.1, 9],
  [0.8, 9],
  [0.8, 9],
  [0.7, 9],
  [0.6, 9],
  [0.5, 9],
  [0.5, 8],
  [0.4, 7],
  [0.4, 5],
  [0.3, 5],
];
const wares: Ware[] = [
  'gold',
  'highToken',
  'anyJade',
  'starTicket',
  'starStone',
  'starIron',
  'advancePill',
  'inkOfEyes',
  'normalToken',
  'glazeHeart',
  'refiningStone',
  'gold',
  'bodyTonic',
  'trainingPill',
];
const prizes = (price: number, its = wares): Line[] =>
  odds.map(([times, weight], k) => [filled(price * times, its[k]), '', { weight, group: k < 8 ? RARE_GROUP : 2 }]);

/**
 * The worth of what an egg holds in eggs, and its chance in percent. No egg is worth less than the blow that it takes.
 * There are so few prizes that players see all of them beside the eggs.
 */
const eggOdds: [times: number, weight: number][] = [
  [20, 0.5],
  [4, 3.5],
  [1.5, 12],
  [1, 26],
  [1.2, 14],
  [1, 15],
  [1.2, 14],
  [1, 15],
];
const eggs = (price: number, its: Ware[]): Line[] =>
  eggOdds.map(([times, weight], k) => [filled(price * times, its[k]), '', { weight, group: RARE_GROUP }]);

/** The worth of a spin and of an egg in gold. A spin comes once a day, and an egg costs a hammer. */
const SPIN = 800;
const EGG = 60;

const rows: Goods[] = [
  ...shop(
    20,
    eggs(EGG, ['gold', 'highToken', 'starTicket', 'normalToken', 'advancePill', 'starStone', 'starIron', 'glazeHeart']),
  ),
  ...shop(21, prizes(SPIN)),
  ...shop(
    56,
    prizes(SPIN, [
      'highToken',
      'gold',
      'starTicket',
      'anyJade',
      'starStone',
      'starIron',
      'advancePill',
      'weaponHeart',
      'copper',
      'glazeHeart',
      'refiningStone',
      'formationPage',
      'bodyTonic',
      'trainingPill',
    ]),
  ),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
