import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** Letters at the end of a season of the peak battles. */
export const seasonPay = 166;
export const trackRest = 167;

export default letterTable([
  [seasonPay, '巅峰赛季奖励', '山顶的风记得你的名字。本赛季你位列第{0}名，这是你的奖励。', valueKinds('text')],
  [trackRest, '巅峰战令余礼', '赛季已经结束，战令上没来得及领的，都替你收好了。'],
]);
