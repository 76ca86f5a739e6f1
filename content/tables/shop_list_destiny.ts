import type { Table } from '../data/tables';
import { daily, type Line, shop } from './shopGoods';
import { PEDLARS } from './wf_destiny';

const sold: Line[][] = [
  [
    ['[item:12001:1]', '[gold:-1:20]', daily(5)],
    ['[item:12002:1]', '[gold:-1:80]', daily(3)],
    ...[1, 2, 3, 4, 5, 6].map((face): Line => [`[item:${11900 + face}:1]`, '[gold:-1:30]', daily(2)]),
  ],
  [
    ['[stardust:-1:500]', '[gold:-1:100]', daily(5)],
    ['[item:804:1]', '[gold:-1:90]', daily(5)],
    ...[1, 2, 3, 4].map((kind): Line => [`[star:${500 + kind}:1]`, '[gold:-1:500]', daily(1)]),
  ],
];

export default {
  table: 'shop_list',
  part: 2,
  rows: PEDLARS.flatMap((pedlar, k) => shop(pedlar, sold[k])),
} satisfies Table;
