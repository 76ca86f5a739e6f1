import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { type Goods, shop } from './shopGoods';

/** What windows sell on the spot when it has run out there. */
const COUNTER = 9000;
const one = (place: number, item: number, gold: number): Goods[] =>
  shop(COUNTER, [[`[item:${item}:1]`, some({ gold })]], place);

export default {
  table: 'shop_list',
  part: 2,
  rows: [
    ...one(1, 1103, 10), // for pets to learn anew
    ...one(2, 1102, 30), // and to keep a skill
    ...one(3, 109, 20), // a bet
    ...one(4, 118, 8), // bait
    ...one(5, 106, 8), // a drink for a guest
  ],
} satisfies Table;
