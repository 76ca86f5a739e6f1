import type { Table } from '../data/tables';
import { cheaper, daily, type Goods, once, shop } from './shopGoods';

// The pass for the way of chests, and what its owners may buy.

const PASS: Goods = { id: 30001, shop_id: 103, name: '进阶通行', rmb: 198, vip_exp: 1980 };

const rows: Goods[] = [
  PASS,
  ...shop(104, [
    ['[item:107:1]', '[gold:-1:240]', { ...daily(2), ...cheaper(60) }],
    ['[item:105:5]', '[gold:-1:75]', { ...daily(3), ...cheaper(60) }],
    ['[item:101:20]', '[gold:-1:200]', { ...daily(2), ...cheaper(50) }],
    ['[item:102:20]', '[gold:-1:240]', { ...daily(2), ...cheaper(50) }],
    ['[item:306:10]', '[gold:-1:150]', { ...daily(2), ...cheaper(60) }],
    ['[item:108:5]', '[gold:-1:300]', { ...daily(1), ...cheaper(50) }],
    ['[item:701:2]', '[gold:-1:480]', { ...once(5), ...cheaper(50) }],
    ['[item:323:10]', '[gold:-1:400]', { ...once(5), ...cheaper(50) }],
  ]),
];

export default { table: 'shop_list', part: 2, rows } satisfies Table;
