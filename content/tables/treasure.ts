/*
 * Builds the rows of the `treasure` table and the pictures that belong to them. Both come from
 * `collection`, where the grade is the key and the place in a grade's list decides the kind, so
 * the order of each list must match `kinds`. `grades` and `kinds` also shape the tables for
 * levels, refining and skills, so a new grade here reaches those too.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { BaoWuVo } from '../../src/growth/treasures/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import { gradeTint } from './grades';
import { worth } from './worth';

/** Kinds of treasures: the attribute that the treasure raises, and the attribute that its skill raises. */
export const kinds: [key: string, skill: string][] = [
  ['att', 'att_add'],
  ['def', 'att_res'],
  ['m_def', 'skill_res'],
  ['hp', 'ant'],
];

/** Treasures by grade, one of each kind: name, picture and description. */
const collection: Record<number, [name: string, icon: string, intro: string][]> = {
  3: [
    ['旧磨刀石', 'stone-stack', '磨过三代人的刀，自己瘦了一圈。'],
    ['缺角棋盘', 'empty-chessboard', '缺的那一角，据说是悔棋时掰掉的。'],
    ['褪色香囊', 'swap-bag', '香味早就散了，主人还是舍不得。'],
    ['粗陶饭碗', 'bowl-of-rice', '用它盛饭，总觉得能多吃半碗。'],
  ],
  4: [
    ['牛角号', 'hunting-horn', '吹不成调，但敌人听了腿软。'],
    ['铜手炉', 'fire-bowl', '守城的冬夜，全靠它传来传去。'],
    ['走马灯', 'asian-lantern', '灯上的小马，跑了一百年没歇过。'],
    ['药葫芦', 'potion-ball', '塞子一拔，半条街的人都不咳了。'],
  ],
  5: [
    ['惊堂木', 'gavel', '一拍下去，连风都不敢出声。'],
    ['镇门石狮', 'lion', '夜里会换一只脚踩绣球。'],
    ['归雁铃', 'ringing-bell', '铃响的时候，远方有人正往家走。'],
    ['不倒翁', 'matryoshka-dolls', '推倒它的人，都先倒下了。'],
  ],
  6: [
    ['烽火令', 'flame', '举起它，群山会一座接一座亮起来。'],
    ['背山龟甲', 'turtle-shell', '刻着一座山的名字，那座山已经不在了。'],
    ['听雨铜镜', 'shinto-shrine-mirror', '照不出人影，只照得出明天的天气。'],
    ['百花蜜壶', 'honeypot', '倒不完的蜜，赶不走的蜂。'],
  ],
  7: [
    ['射日弦', 'bow-string', '弓早就断了，弦还在嗡嗡地响。'],
    ['山河砚', 'ink-swirl', '磨一次墨，远处就多一条河。'],
    ['忘忧珠', 'pearl-necklace', '戴上它的人，都忘了要还给谁。'],
    ['长明灯', 'candle-light', '第一个点灯的人，还坐在灯影里。'],
  ],
};

/** The power of a treasure without growth, by grade. */
const base: Record<number, number> = { 3: 200, 4: 500, 5: 1200, 6: 2600, 7: 5000 };

/**
 * Object keys are strings, and whole-number keys come in ascending order, so this gives the
 * numbers 3 to 7.
 */
export const grades = Object.keys(collection).map(Number);
/**
 * The second treasure of grade 5 gets id 502, type 2 and picture `baowu_52`. Grade 3 has skill
 * type 0, in step with the skill table, which has no rows for it.
 */
export const treasures: RowOf<typeof BaoWuVo>[] = grades.flatMap((quality) =>
  collection[quality].map(([name, , intro], k) => ({
    id: quality * 100 + k + 1,
    name,
    intro,
    quality,
    type: k + 1,
    pic: `baowu_${quality}${k + 1}`,
    skill_type: quality > 3 ? k + 1 : 0,
    effect: worth(base[quality], kinds[k][0]),
  })),
);

/**
 * These keys repeat the formula of `pic` above. Change both together, or rows and pictures no
 * longer match.
 */
const pictures = grades.flatMap((quality) =>
  collection[quality].map(([, icon], k): [string, [string, Tint]] => [
    `baowu_${quality}${k + 1}`,
    [icon, gradeTint[quality]],
  ]),
);

export default { table: 'treasure', part: 2, rows: treasures, pictures: Object.fromEntries(pictures) } satisfies Table;
