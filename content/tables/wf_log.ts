import { told } from '../../src/config/logKinds';
import { type Line, logTable } from './logLines';

/** Tips that the chat says in turn, ids 200 and up: as many as the tuning value 271 tells. */
const tips = [
  '英雄升级了，别忘了看看装备。',
  '同一国家的英雄并肩作战，另有加成。',
  '药园的灵草成熟后要及时采收。',
  '打不过首领时，不妨换一个阵法。',
  '离开游戏后，挂机收益仍在增长。',
];

const lines: Line[] = [
  ...tips.map((tip, k): Line => [200 + k, 0, k + 1, tip]),

  [231, 23, 1, ' {0}护送{1}平安抵达，获得{2}。', told('text', 'boat', 'rewards')],
  [232, 23, 2, ' {0}劫了你的{1}，夺走{2}。', told('text', 'boat', 'rewards')],
  [233, 23, 3, ' 你击退了{0}，保住了{1}。', told('text', 'boat')],
  [234, 23, 4, ' 你劫了{0}的{1}，夺得{2}。', told('text', 'boat', 'rewards')],

  [241, 24, 1, ' {0}采走了你的{1}。{2}', told('text', 'rewards', 'link')],
  [242, 24, 2, ' 你从{0}的药园采得{1}。', told('text', 'rewards')],

  [251, 25, 1, ' {0}击败{1}，登上第{2}名。', told('text', 'text', 'text')],
  [252, 25, 2, ' 你击败了{0}，升到第{1}名。', told('text', 'text')],
  [253, 25, 3, ' 你不敌{0}，降到第{1}名。', told('text', 'text')],
  [254, 25, 4, ' {0}前来挑战，被你击退。', told('text')],
  [255, 25, 5, ' {0}在天梯上胜了你一场，你的段位不变。', told('text')],
  [256, 25, 6, ' {0}在天梯上向你挑战，被你击退。', told('text')],

  [261, 26, 1, ' {0}在{1}采得{2}。', told('text', 'mine', 'rewards')],
  [262, 26, 2, ' {0}掠夺了你的{1}，夺走{2}。', told('text', 'mine', 'rewards')],
  [263, 26, 3, ' 你掠夺了{0}的{1}，夺得{2}。', told('text', 'mine', 'rewards')],

  [271, 27, 1, ' {0}击败{1}，占据高塔第{2}层。', told('text', 'text', 'text')],
  [272, 27, 2, ' {0}夺走了你在高塔第{1}层的席位。', told('text', 'text')],
  [273, 27, 3, ' 你还在比试，{0}已抢先占据高塔第{1}层。', told('text', 'text')],

  [281, 28, 1, ' {0}攻下了{1}。', told('text', 'town')],
  [282, 28, 2, ' {0}夺走了你的{1}。', told('text', 'town')],
  [283, 28, 3, ' 你守住了{1}，击退{0}。', told('text', 'town')],
  [284, 28, 4, ' {0}抢先攻下了{1}，你的攻城次数已退还。', told('text', 'town')],

  [411, 41, 1, ' {0}砸开金蛋，获得{1}。', told('text', 'rewards')],
  [650, 204, 1, '恭喜{0}刮出{1}元宝！', told('text', 'text')],
];

export default logTable(lines);
