import { Functions } from '../../src/config/functions';
import { valueKinds } from '../../src/config/logKinds';
import { logTable } from './logLines';

/** Lines on the result of a peak battle. The first value is the opponent's name. */
export const log = { won: 661, lost: 662 };

export default logTable([
  [log.won, Functions.peak, 1, ' 你在巅峰对决中战胜{0}。', valueKinds('text')],
  [log.lost, Functions.peak, 2, ' 你在巅峰对决中惜败于{0}。', valueKinds('text')],
]);
