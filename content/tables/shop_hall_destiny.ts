/*
 * Makes an always open hall for each pedlar, whose place in PEDLARS picks the name.
 */
import { ALWAYS } from '../../src/shop/rules';
import type { Table } from '../data/tables';
import { PEDLARS } from './wf_destiny';

const names = ['货郎', '星铺'];

export default {
  table: 'shop_hall',
  part: 2,
  rows: PEDLARS.map((id, k) => ({ id, type: ALWAYS, name: names[k], intro: '路过命途时开张。' })),
} satisfies Table;
