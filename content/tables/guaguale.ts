/*
 * Gives each scratch card one row, in the cards' order. The card's own id goes into shop_list_id.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { GuagualeVo } from '../../src/shop/tables';
import type { Table } from '../data/tables';
import { scratchCards } from './offers';

/**
 * The four entries of bet_pro add up to 100.
 */
const rows: RowOf<typeof GuagualeVo>[] = scratchCards.map(({ id }, k) => ({
  id: k + 1,
  shop_list_id: id,
  bet: '2;3;5;10',
  bet_pro: '60;25;12;3',
}));

export default { table: 'guaguale', part: 4, rows } satisfies Table;
