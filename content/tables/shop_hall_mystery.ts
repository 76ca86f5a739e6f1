/*
 * Adds the cabinet's hall as a single row, whose type ALWAYS means that it needs no days.
 */
import { HallKinds, Halls } from '../../src/config/halls';
import { ALWAYS } from '../../src/shop/rules';
import type { Table } from '../data/tables';

export default {
  table: 'shop_hall',
  part: 2,
  rows: [
    {
      id: Halls.cabinet,
      s_type: HallKinds.cabinet,
      type: ALWAYS,
      function: 80,
      name: '龙纹阁',
      intro: '龙纹币买不到的，就没有了',
    },
  ],
} satisfies Table;
