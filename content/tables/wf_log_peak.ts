import type { Table } from '../data/tables';

/** How a peak battle went; the first place is for the rival's name. */
export const log = { won: 661, lost: 662 };
const PEAK = 166;

export default {
  table: 'wf_log',
  part: 2,
  rows: [
    { id: log.won, function: PEAK, type: 1, txt: ' 你在巅峰战胜了{0}。', client: '9' },
    { id: log.lost, function: PEAK, type: 2, txt: ' 你在巅峰惜败于{0}。', client: '9' },
  ],
} satisfies Table;
