import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { filled } from './packGoods';
import { type Goods, type Line, once, shop } from './shopGoods';

// Star coins, which players buy with money at a fixed rate. While a bonus runs, its goods replace the usual ones.
// Players get VIP experience when they spend coins.

const COINS = 200;
const prices = [6, 30, 68, 128, 198, 328, 648];
const coins = (times: number): Line[] =>
  prices.map((rmb, k) => [
    some({ xingbi: rmb * COINS * times }),
    '',
    { rmb, name: `${rmb * COINS * times}星币`, group: k + 1, pic: `starCoins${k + 1}` },
  ]);

const rows: Goods[] = [
  ...shop(1044, coins(1)),
  ...shop(1046, coins(2)),
  ...shop(1045, [[filled(600, 'gold', 'advancePill', 'highToken'), '', { ...once(1), name: '见面礼' }]]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
