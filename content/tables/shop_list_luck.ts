import { RARE_GROUP } from '../../src/activity/hub/rules';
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
/**
 * Prizes of the golden eggs on the eggs' own days, and from a game server's fifth week on. Small prizes are cheap
 * wares.
 */
const onEggDays: Ware[] = [
  'highToken',
  'weaponSoul',
  'weaponHeart',
  'inkOfEyes',
  'shapePill',
  'starIron',
  'starStone',
  'advancePill',
  'petPill',
  'weaponFluid',
  'beastWord',
  'glazeHeart',
  'normalToken',
  'gold',
];
const later: Ware[] = [
  'inkOfEyes',
  'highToken',
  'bookScrap',
  'weaponSoul',
  'starStone',
  'starIron',
  'formationPage',
  'advancePill',
  'weaponHeart',
  'glazeHeart',
  'beastWord',
  'gold',
  'petPill',
  'refiningStone',
];
const laterOnEggDays: Ware[] = [
  'weaponSoul',
  'highToken',
  'inkOfEyes',
  'bookScrap',
  'shapePill',
  'formationPage',
  'starIron',
  'starStone',
  'weaponHeart',
  'advancePill',
  'beastWord',
  'glazeHeart',
  'petPill',
  'weaponFluid',
];

const prizes = (price: number, its = wares): Line[] =>
  odds.map(([times, weight], k) => [filled(price * times, its[k]), '', { weight, group: k < 8 ? RARE_GROUP : 2 }]);

/**
 * Wares that eggs of each pattern hold more often: none for plain eggs, then items for heroes, then items for equipment
 * and treasures.
 */
const liked: Ware[][] = [
  [],
  ['advancePill', 'starStone', 'bodyTonic', 'trainingPill', 'normalToken'],
  ['refiningStone', 'starIron', 'formationPage', 'glazeHeart', 'inkOfEyes'],
];
const eggs = (price: number, its = wares): Line[] =>
  prizes(price, its).map(([reward, cost, more], k) => {
    const tab = liked.findIndex((wares) => wares.includes(its[k]));
    return [reward, cost, { ...more, ...(tab > 0 && { tab }) }];
  });

/**
 * The worth of a spin and of an egg in gold. `SPIN` comes with a recharge of a hundred yuan, `MORNING_SPIN` once a day;
 * an egg costs a hammer.
 */
const SPIN = 1500;
const MORNING_SPIN = 800;
const EGG = 60;

const rows: Goods[] = [
  ...shop(20, eggs(EGG)),
  ...shop(55, eggs(EGG, onEggDays)),
  ...shop(122, eggs(EGG * 1.1, laterOnEggDays)),
  ...shop(124, eggs(EGG, later)),
  ...shop(21, prizes(SPIN)),
  ...shop(
    56,
    prizes(MORNING_SPIN, [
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
