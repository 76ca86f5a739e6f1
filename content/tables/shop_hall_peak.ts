import { Functions } from '../../src/config/functions';
import { HallKinds } from '../../src/config/halls';
import { ALWAYS } from '../../src/shop/rules';
import type { Table } from '../data/tables';

/** The peak battles. Their shop only has the price of the track's second row. */
export const TRACK = 109;

export default {
  table: 'shop_hall',
  part: 2,
  rows: [
    {
      id: TRACK,
      s_type: HallKinds.peak,
      type: ALWAYS,
      function: Functions.peak,
      name: '巅峰对决',
      intro: '十位英雄，一决高下。',
    },
  ],
} satisfies Table;
