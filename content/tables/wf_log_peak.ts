import { logTable } from './logLines';

/** Lines for the outcome of a peak battle; the first value is the rival's name. */
export const log = { won: 661, lost: 662 };
const PEAK = 166;

export default logTable([
  [log.won, PEAK, 1, ' 你在巅峰对决中战胜{0}。', '9'],
  [log.lost, PEAK, 2, ' 你在巅峰对决中惜败于{0}。', '9'],
]);
