/*
 * Collects the chat's tips and the messages of several game modes, and hands them to `logTable` as
 * one list. Each line holds its number, its function, its kind within that function, the words,
 * and the kinds of the values that fill the words.
 */
import { Functions } from '../../src/config/functions';
import { valueKinds } from '../../src/config/logKinds';
import { MINE_LOG } from '../../src/modes/wilds/mines/rules';
import { type Line, logTable } from './logLines';

/** Tips that the chat shows in turn, with numbers from 200 on. The tuning value 271 has to be their count. */
const tips = [
  '英雄升级了，别忘了看看装备。',
  '同一国家的英雄并肩作战，另有加成。',
  '药园的灵草成熟后要及时采收。',
  '打不过首领时，不妨换一个阵法。',
  '离开游戏后，挂机收益仍在增长。',
];

const lines: Line[] = [
  ...tips.map((tip, k): Line => [200 + k, 0, k + 1, tip]),

  [231, Functions.boats, 1, ' {0}护送{1}平安抵达，获得{2}。', valueKinds('text', 'boat', 'rewards')],
  [232, Functions.boats, 2, ' {0}劫了你的{1}，夺走{2}。', valueKinds('text', 'boat', 'rewards')],
  [233, Functions.boats, 3, ' 你击退了{0}，保住了{1}。', valueKinds('text', 'boat')],
  [234, Functions.boats, 4, ' 你劫了{0}的{1}，夺得{2}。', valueKinds('text', 'boat', 'rewards')],

  [241, Functions.garden, 1, ' {0}采走了你的{1}。{2}', valueKinds('text', 'rewards', 'link')],
  [242, Functions.garden, 2, ' 你从{0}的药园采得{1}。', valueKinds('text', 'rewards')],

  [251, Functions.arena, 1, ' {0}击败{1}，登上第{2}名。', valueKinds('text', 'text', 'text')],
  [252, Functions.arena, 2, ' 你击败了{0}，升到第{1}名。', valueKinds('text', 'text')],
  [253, Functions.arena, 3, ' 你不敌{0}，降到第{1}名。', valueKinds('text', 'text')],
  [254, Functions.arena, 4, ' {0}前来挑战，被你击退。', valueKinds('text')],
  [255, Functions.arena, 5, ' {0}在天梯上胜了你一场，你的段位不变。', valueKinds('text')],
  [256, Functions.arena, 6, ' {0}在天梯上向你挑战，被你击退。', valueKinds('text')],

  [261, MINE_LOG, 1, ' {0}在{1}采得{2}。', valueKinds('text', 'mine', 'rewards')],
  [262, MINE_LOG, 2, ' {0}掠夺了你的{1}，夺走{2}。', valueKinds('text', 'mine', 'rewards')],
  [263, MINE_LOG, 3, ' 你掠夺了{0}的{1}，夺得{2}。', valueKinds('text', 'mine', 'rewards')],

  [271, Functions.tower, 1, ' {0}击败{1}，占据高塔第{2}层。', valueKinds('text', 'text', 'text')],
  [272, Functions.tower, 2, ' {0}夺走了你在高塔第{1}层的席位。', valueKinds('text', 'text')],
  [273, Functions.tower, 3, ' 你还在比试，{0}已抢先占据高塔第{1}层。', valueKinds('text', 'text')],

  [281, Functions.siege, 1, ' {0}攻下了{1}。', valueKinds('text', 'town')],
  [282, Functions.siege, 2, ' {0}夺走了你的{1}。', valueKinds('text', 'town')],
  [283, Functions.siege, 3, ' 你守住了{1}，击退{0}。', valueKinds('text', 'town')],
  [284, Functions.siege, 4, ' {0}抢先攻下了{1}，你的攻城次数已退还。', valueKinds('text', 'town')],

  [411, Functions.goldenEggs, 1, ' {0}砸开金蛋，获得{1}。', valueKinds('text', 'rewards')],
  [650, Functions.scratchCards, 1, '恭喜{0}刮出{1}元宝！', valueKinds('text', 'text')],
];

/**
 * The other logs pass through the same function, so numbers and pairs must not clash with theirs.
 */
export default logTable(lines);
