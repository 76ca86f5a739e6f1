/*
 * Defines the country's letters that pay for a place in the honour or trial ranking, or deliver
 * last week's unopened trial boxes.
 */
import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** Numbers of the letters on the country's rankings. */
export const honourPay = 130;
export const trialPay = 131;
export const trialRest = 137;

export default letterTable([
  [honourPay, '国家荣誉奖励', '为国出力的人，国家都记得。你位列荣誉榜第{0}名，这是你的奖励。', valueKinds('text')],
  [trialRest, '国家试炼宝箱', '新的一周开始了。上周你没有打开的宝箱，都替你收在这里。'],
  [trialPay, '国家试炼奖励', '上周的国家试炼，你位列第{0}名，这是你的奖励。', valueKinds('text')],
]);
