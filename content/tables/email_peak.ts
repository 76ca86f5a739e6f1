import type { Table } from '../data/tables';

/** Letters of the peak battles, at the end of a season. */
export const seasonPay = 166;
export const trackRest = 167;

export default {
  table: 'email',
  part: 3,
  rows: [
    {
      id: seasonPay,
      type: 1,
      title: '巅峰赛季奖励',
      intro: '山顶的风记得你的名字。本赛季你位列第{0}名，这是你的奖励。',
      client: '9',
    },
    { id: trackRest, type: 1, title: '巅峰战令余礼', intro: '赛季已经结束，战令上没来得及领的，都替你收好了。' },
  ],
} satisfies Table;
