import type { RowOf } from '../../src/config/loading/table';
import type { EmailVo } from '../../src/social/mail/tables';
import type { Table } from '../data/tables';

/** Letters of the game itself, by number; the kinds of their values are those of log lines. */
const letters: [id: number, title: string, intro: string, client?: string][] = [
  [1, '欢迎来到云川', '少侠远道而来，一路辛苦。些许盘缠，请收下。云川很大，慢慢走。'],
  [2, '系统补偿', '给你添麻烦了，这是一点心意。'],
  [3, '背包已满', '背包装不下了，这些物品先替你收着。'],
  [4, '竞技场每日奖励', '昨日你在竞技场位列第{0}名，这是你的奖励。', '9'],
  [5, '天梯赛季奖励', '本赛季你登上了{0}，这是你的奖励。', '12'],
  [6, '首领伤害奖励', '讨伐{0}时，你的伤害位列第{1}名，这是你的奖励。', '9;9'],
  [7, '冲榜奖励', '{0}已经结束，你位列第{1}名，这是你的奖励。', '8;9'],
  [8, '攻城奖励', '你驻守的{0}送来了贡品。', '16'],
  [10, '好友赠礼', '{0}托人给你捎来一份礼物。', '9'],
  [11, '充值到账', '你购买的{0}已经送到。', '9'],
  [12, '月卡到期', '你的月卡已经到期，续上可以继续每天领取。'],
  [13, '活动奖励', '活动已经结束，你还有奖励没有领取，请收好。'],
];

const rows: RowOf<typeof EmailVo>[] = letters.map(([id, title, intro, client]) => ({
  id,
  type: 1,
  title,
  intro,
  client,
}));

export default { table: 'email', part: 3, rows } satisfies Table;
