/*
 * Defines the letters on results of the contest between servers: its preliminary, its final, the
 * bets on it, and the seats.
 */
import { valueKinds } from '../../src/config/logKinds';
import { letterTable } from './letters';

export const contestLetters = { preliminary: 140, final: 141, bets: 142, seats: 143 } as const;

/**
 * The bets letter needs two values in this order: tickets placed, then tickets that were right.
 */
export default letterTable([
  [
    contestLetters.preliminary,
    '跨服预选奖励',
    '本周预选结束，你位列第{0}名，这是你的奖励。前十六名今晚21:00决战。',
    '9',
  ],
  [contestLetters.final, '跨服决赛奖励', '决赛落幕，你打进了前{0}名。这是你的奖励。', valueKinds('text')],
  [
    contestLetters.bets,
    '竞猜结果',
    '本届决赛你投下{0}张竞猜券，其中{1}张投对了人。徽章在此，请收好。',
    valueKinds('text', 'text'),
  ],
  [contestLetters.seats, '天下论剑奖励', '今晚的天下论剑，你守住了第{0}席。这是你的奖励。', valueKinds('text')],
]);
