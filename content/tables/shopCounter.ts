import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { type Goods, shop } from './shopGoods';

/** Items that windows sell directly when the player has none left. */
const COUNTER = 9000;
const one = (place: number, item: number, gold: number): Goods[] =>
  shop(COUNTER, [[`[item:${item}:1]`, some({ gold })]], place);

export default {
  table: 'shop_list',
  part: 2,
  rows: [
    ...one(1, 1103, 10), // for pets to learn other skills
    ...one(2, 1102, 30), // keeps a skill meanwhile
    ...one(3, 109, 20), // for a bet
    ...one(4, 118, 8), // for hunting
    ...one(5, 106, 8), // for a guest in the tavern
  ],
} satisfies Table;
