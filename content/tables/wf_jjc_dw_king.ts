/*
 * Lists the ladder's extra rewards, one row for each band of places.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ArenaKingVo } from '../../src/modes/arena/tables';
import type { Table } from '../data/tables';

/** Extra rewards for the best players of the ladder. */
const rows: RowOf<typeof ArenaKingVo>[] = ['第1名', '第2名', '第3名', '第4-10名', '第11-50名'].map((name, k) => ({
  id: k + 1,
  name,
  reward: some({ gold: 2500 - k * 400, highToken: 15 - k * 2, anyJade: 10 - k * 2 }),
}));

/**
 * The fifth band still gets 900 gold and 2 jades; a sixth would get none.
 */
export default { table: 'wf_jjc_dw_king', part: 3, rows } satisfies Table;
