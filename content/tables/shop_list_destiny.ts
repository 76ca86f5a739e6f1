/*
 * Stocks one shop for each pedlar, using the pedlar's number as the shop's number.
 */
import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { daily, type Line, shop } from './shopGoods';
import { PEDLARS } from './wf_destiny';

/**
 * Pairs with PEDLARS by index, so a pedlar without a list here would make `shop` fail. The mapped
 * lines sell items 11901 to 11906 and stars 501 to 504.
 */
const sold: Line[][] = [
  [
    [some({ copperKey: 1 }), some({ gold: 20 }), daily(5)],
    [some({ goldKey: 1 }), some({ gold: 80 }), daily(3)],
    ...[1, 2, 3, 4, 5, 6].map((face): Line => [`[item:${11900 + face}:1]`, some({ gold: 30 }), daily(2)]),
  ],
  [
    [some({ stardust: 500 }), some({ gold: 100 }), daily(5)],
    [some({ starTicket: 1 }), some({ gold: 90 }), daily(5)],
    ...[1, 2, 3, 4].map((kind): Line => [`[star:${500 + kind}:1]`, some({ gold: 500 }), daily(1)]),
  ],
];

export default {
  table: 'shop_list',
  part: 2,
  rows: PEDLARS.flatMap((pedlar, k) => shop(pedlar, sold[k])),
} satisfies Table;
