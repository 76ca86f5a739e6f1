import type { RowOf } from '../../src/config/loading/table';
import type { RecordVo } from '../../src/config/tables/RecordDefinition';
import type { Table } from '../data/tables';

/**
 * What logs say of an event: the function and the kind of event in it, the text with its places, and the kind of each
 * value: 1 rewards, 2 boat, 3 mine, 9 as it came (names of players), 11 date, 16 city, 18 link to a garden, 20 item ...
 */
type Line = [id: number, fun: number, type: number, txt: string, client?: string];

/** Said in turn in the chat, ids 200 and up: as many as the tuning value 271 tells. */
const tips = [
  '英雄升到新的等级后，别忘了看看装备。',
  '同一国家的英雄并肩作战，会有额外加成。',
  '药园的灵草成熟后要及时采收。',
  '打不过首领时，不妨换一个阵法。',
  '离开游戏后，挂机收益仍在增长。',
];

const lines: Line[] = [
  ...tips.map((tip, k): Line => [200 + k, 0, k + 1, tip]),

  [231, 23, 1, ' {0}护送{1}平安抵达，获得{2}。', '9;2;1'],
  [232, 23, 2, ' {0}劫了你的{1}，夺走{2}。', '9;2;1'],
  [233, 23, 3, ' 你击退了{0}，保住了{1}。', '9;2'],
  [234, 23, 4, ' 你劫了{0}的{1}，夺得{2}。', '9;2;1'],

  [241, 24, 1, ' {0}采走了你的{1}。{2}', '9;1;18'],
  [242, 24, 2, ' 你从{0}的药园采得{1}。', '9;1'],

  [251, 25, 1, ' {0}击败{1}，登上第{2}名。', '9;9;9'],
  [252, 25, 2, ' 你击败了{0}，升到第{1}名。', '9;9'],
  [253, 25, 3, ' 你不敌{0}，降到第{1}名。', '9;9'],
  [254, 25, 4, ' {0}前来挑战，被你击退。', '9'],

  [261, 26, 1, ' {0}在{1}采得{2}。', '9;3;1'],
  [262, 26, 2, ' {0}掠夺了你的{1}，夺走{2}。', '9;3;1'],
  [263, 26, 3, ' 你掠夺了{0}的{1}，夺得{2}。', '9;3;1'],

  [271, 27, 1, ' {0}击败{1}，占据高塔第{2}层。', '9;9;9'],
  [272, 27, 2, ' {0}夺走了你在高塔第{1}层的席位。', '9;9'],

  [281, 28, 1, ' {0}攻下了{1}。', '9;16'],
  [282, 28, 2, ' {0}夺走了你的{1}。', '9;16'],
  [283, 28, 3, ' 你守住了{1}，击退{0}。', '9;16'],

  [411, 41, 1, ' {0}砸开金蛋，获得{1}。', '9;1'],
  [650, 204, 1, '恭喜{0}刮出{1}元宝！', '9;9'],
];

const rows: RowOf<typeof RecordVo>[] = lines.map(([id, fun, type, txt, client]) => ({
  id,
  function: fun,
  type,
  txt,
  client,
}));

export default { table: 'wf_log', part: 2, rows } satisfies Table;
