import type { Table } from '../data/tables';
import { filled, type Ware } from './packGoods';
import { type Goods, type Line, shop } from './shopGoods';

// What chance gives. A spin or an egg is worth its price and a little more; the rarest prize is worth twenty of them.

/** Times the price, and how often of a hundred. */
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
const wares: Ware[] = ['gold', 107, 701, 804, 102, 306, 101, 323, 105, 322, 301, 'gold', 103, 104];
/** Those that are shown beside the board, and told to everybody. */
const RARE = 1;

const prizes = (price: number, places = odds.length): Line[] =>
  odds
    .slice(0, places)
    .map(([times, weight], k) => [filled(price * times, wares[k]), '', { weight, group: k < 8 ? RARE : 2 }]);

/** A spin comes with a hundred units of money, an egg costs a hammer. */
const SPIN = 1500;
const EGG = 60;

const rows: Goods[] = [...shop(20, prizes(EGG)), ...shop(21, prizes(SPIN)), ...shop(56, prizes(SPIN))];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
