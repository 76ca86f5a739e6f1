import type { RowOf } from '../../src/config/loading/table';
import type { JieRitaskVo } from '../../src/config/tables/activities';
import type { Table } from '../data/tables';
import { type Deed, deeds, pictureOf, wayTo } from './deeds';

/** What a festival asks for; the festivals take turns with the same tasks. */
const tasks: [deed: Deed, fun: number, name: string, value: number][] = [
  ['login', 1, '登录游戏', 1],
  ['arena', 25, '竞技挑战', 5],
  ['boss', 20, '挑战首领', 3],
  ['garden', 24, '收获药园', 10],
  ['recruit', 29, '招募英雄', 10],
  ['spendGold', 19, '花费元宝', 500],
];
const FESTIVALS = [1, 2, 3];

const rows = FESTIVALS.flatMap((type) =>
  tasks.map(
    ([deed, fun, name, value], k): RowOf<typeof JieRitaskVo> => ({
      id: type * 100 + k + 1,
      name,
      target_type: deeds[deed],
      value,
      reward: `[ploy_res:17:${20 + k * 10}];[copper:-1:${10000 + k * 5000}]`,
      task_type: 1,
      type,
      pic: pictureOf(deed),
      guide: wayTo(fun),
    }),
  ),
);

export default { table: 'hd_task', part: 4, rows } satisfies Table;
