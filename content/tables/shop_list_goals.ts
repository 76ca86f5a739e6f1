/*
 * Sells the pass of an event and, in shop 104, discounted goods with daily or lifetime limits. The
 * pass is written out by hand, as its number 30001 doesn't follow the rule of `shop`, which would
 * give 10301.
 */
import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { cheaper, daily, type Goods, once, shop } from './shopGoods';

// The pass for the chests' event, and goods that only its owners can buy.

const PASS: Goods = { id: 30001, shop_id: 103, name: '进阶通行', rmb: 198, vip_exp: 1980 };

/**
 * The goods of shop 104 get the numbers 10401 to 10408 from their order here.
 */
const rows: Goods[] = [
  PASS,
  ...shop(104, [
    [some({ highToken: 1 }), some({ gold: 240 }), { ...daily(2), ...cheaper(60) }],
    [some({ normalToken: 5 }), some({ gold: 75 }), { ...daily(3), ...cheaper(60) }],
    [some({ advancePill: 20 }), some({ gold: 200 }), { ...daily(2), ...cheaper(50) }],
    [some({ starStone: 20 }), some({ gold: 240 }), { ...daily(2), ...cheaper(50) }],
    [some({ starIron: 10 }), some({ gold: 150 }), { ...daily(2), ...cheaper(60) }],
    [some({ eggHammer: 5 }), some({ gold: 300 }), { ...daily(1), ...cheaper(50) }],
    [some({ anyJade: 2 }), some({ gold: 480 }), { ...once(5), ...cheaper(50) }],
    [some({ inkOfEyes: 10 }), some({ gold: 400 }), { ...once(5), ...cheaper(50) }],
  ]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
