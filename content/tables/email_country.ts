import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/mail/tables';
import type { Table } from '../data/tables';

/** Letters of the country's rankings. */
export const honourPay = 130;
export const trialPay = 131;

const letter = (id: number, title: string, intro: string): RowOf<typeof EmailVo> => ({
  id,
  type: 1,
  title,
  intro,
  client: '9',
});

export default {
  table: 'email',
  part: 3,
  rows: [
    letter(honourPay, '国家荣誉奖励', '为国出力的人，国家都记得。你位列荣誉榜第{0}名，这是你的奖励。'),
    letter(trialPay, '国家试炼奖励', '上周的国家试炼，你位列第{0}名，这是你的奖励。'),
  ],
} satisfies Table;
