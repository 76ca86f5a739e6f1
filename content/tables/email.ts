/*
 * Pairs the numbers of letters with their titles and texts, and passes them to letterTable. Texts
 * may have blanks such as {0}, whose values differ from letter to letter.
 */
import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

/** Letters of the game itself, and of features with a single letter. */
export const letters = {
  welcome: 1,
  apology: 2,
  arena: 4,
  ladder: 5,
  boss: 6,
  ranking: 7,
  gift: 10,
  bought: 11,
  unclaimed: 13,
  yesterday: 14,
} as const;

/**
 * valueKinds names one kind per blank, in the order of the blanks: in the ranking letter {0} is a
 * 'ranking' and {1} a 'text'.
 */
export default letterTable([
  [letters.welcome, '欢迎来到云川', '主公远道而来，一路辛苦。些许盘缠，请收下。云川很大，慢慢走。'],
  [letters.apology, '系统补偿', '给你添麻烦了，这是一点心意。'],
  [letters.arena, '竞技场每日奖励', '昨日你在竞技场位列第{0}名，这是你的奖励。', valueKinds('text')],
  [letters.ladder, '天梯奖励', '上周的天梯，你登上了{0}，这是你的奖励。', valueKinds('rung')],
  [letters.boss, '首领伤害奖励', '讨伐{0}时，你的伤害位列第{1}名，这是你的奖励。', valueKinds('text', 'text')],
  [letters.ranking, '冲榜奖励', '{0}已经结束，你位列第{1}名，这是你的奖励。', valueKinds('ranking', 'text')],
  [letters.gift, '好友赠礼', '{0}托人给你捎来一份礼物。', valueKinds('text')],
  [letters.bought, '充值到账', '你购买的{0}已经送到。', valueKinds('text')],
  [letters.unclaimed, '活动奖励', '活动已经结束，你还有奖励没有领取，请收好。'],
  [letters.yesterday, '未领奖励', '前些天挣到却没来得及领的，都替你收好了。'],
]);
