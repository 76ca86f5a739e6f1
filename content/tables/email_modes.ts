import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/mail/tables';
import type { Table } from '../data/tables';

/** Letters about the fights of the day. */
export const towerPay = 27;

const rows: RowOf<typeof EmailVo>[] = [
  {
    id: towerPay,
    type: 1,
    title: '塔主俸禄',
    intro: '高塔第{0}层的席位由你守着，这是今日的俸禄。',
    client: '9',
  },
];

export default { table: 'email', part: 3, rows } satisfies Table;
