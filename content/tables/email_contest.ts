import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/mail/tables';
import type { Table } from '../data/tables';

/** Letters of the contest, by number. */
export const contestLetters = { preliminary: 140, final: 141, bets: 142, seats: 143 } as const;

const words: Record<keyof typeof contestLetters, [title: string, intro: string]> = {
  preliminary: ['跨服预选奖励', '本周预选结束，你位列第{0}名。这是你的奖励；进了前十六名，今晚21:00就看你的了。'],
  final: ['跨服决赛奖励', '决赛落幕，你打进了前{0}名。这是你的奖励。'],
  bets: ['竞猜结果', '本届决赛你投下{0}张竞猜券，其中{1}张投对了人。徽章在此，请收好。'],
  seats: ['天下论剑奖励', '今晚的天下论剑，你守住了第{0}席。这是你的奖励。'],
};

const rows: RowOf<typeof EmailVo>[] = Object.entries(words).map(([name, [title, intro]]) => ({
  id: contestLetters[name as keyof typeof contestLetters],
  type: 1,
  title,
  intro,
  client: '9;9',
}));

export default { table: 'email', part: 3, rows } satisfies Table;
