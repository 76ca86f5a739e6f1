import { Reaches } from '../../src/battle/rules';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ShengShSkillVo } from '../../src/growth/beasts/tables';
import type { Tint } from '../art/pictures';
import type { Table } from '../data/tables';
import attributes from './fighting';
import { gradeTint } from './grades';
import { lastings } from './skillWords';
import { worth } from './worth';

/**
 * A beast's own skill. The server reads the kind of damage, the state that the skill leaves on the target, the
 * attributes that the state changes, in hundredths of a percent, and the damage that the state does each turn, as a
 * share of the attack.
 */
export type BeastSkill = RowOf<typeof ShengShSkillVo> & {
  act_type?: number;
  buff?: number;
  changes?: string;
  tick?: number;
};

interface Beast {
  /**
   * The name of the beast's clip. The same name with a 1 behind it is the picture of the beast's face, with a 2 the
   * picture of the sleeping beast.
   */
  name: string;
  icon: string;
  /** The beast's own skill: name, description, targets, clip and picture. */
  skill: [name: string, intro: string, reach: number, clip: string, icon: string, tint: Tint];
  /**
   * The skill's effect in fights: the kind of damage (1 physical, 2 magic), the state that the skill leaves on the
   * target, the attributes that the state changes, and the damage that the state does each turn.
   */
  fight: [act_type: number, mark: string, changes: string, tick?: number];
  /** Books that only this beast can wear, in places five and six. */
  books: [name: string, key: string, icon: string][];
}

const beasts: Beast[] = [
  {
    name: 'qinglong',
    icon: 'dragon-head',
    skill: ['潮涌', '对全体敌人造成{0}的法术伤害，命中率降低{1}。', Reaches.allFoes, 'zsk_jiqiao', 'big-wave', 'blue'],
    fight: [2, '衰弱', '[hit:-1]'],
    books: [
      ['行云', 'skill_add', 'fluffy-cloud'],
      ['布雨', 'hit', 'heavy-rain'],
    ],
  },
  {
    name: 'baihu',
    icon: 'tiger-head',
    skill: [
      '裂风',
      '对全体敌人造成{0}的物理伤害，双防降低{1}。',
      Reaches.allFoes,
      'zsk_fangyu',
      'claw-slashes',
      'gold',
    ],
    fight: [1, '破甲', '[def_percent:-1];[m_def_percent:-1]'],
    books: [
      ['啸林', 'crt', 'wind-slap'],
      ['断岳', 'att_add', 'mountaintop'],
    ],
  },
  {
    name: 'zhuque',
    icon: 'eagle-emblem',
    skill: [
      '燎羽',
      '对全体敌人造成{0}的法术伤害，每回合再灼烧{1}。',
      Reaches.allFoes,
      'zsk_gongji',
      'flaming-claw',
      'red',
    ],
    fight: [2, '灼烧', '', -1],
    books: [
      ['衔火', 'skill_add', 'flame'],
      ['照夜', 'miss', 'sun-radiations'],
    ],
  },
  {
    name: 'xuanwu',
    icon: 'tortoise',
    skill: [
      '负山',
      '为全体友军恢复{0}的生命，伤害减免提高{1}。',
      Reaches.allFriends,
      'zsk_shengcun',
      'turtle-shell',
      'green',
    ],
    fight: [2, '护盾', '[att_res:1]'],
    books: [
      ['吞波', 'att_res', 'waves'],
      ['千岁', 'skill_res', 'turtle-shell'],
    ],
  },
];
export const BEASTS = beasts.length;

/** Books that every beast can wear, in the first four places. */
const common: Beast['books'] = [
  ['利爪', 'att', 'claws'],
  ['坚鳞', 'def', 'fish-scales'],
  ['清心', 'm_def', 'meditation'],
  ['长息', 'hp', 'dragon-breath'],
];

/** The five volumes of each book, for grades from 3 on, and the beast's level that each needs. */
const volumes: [name: string, beast_level: number, power: number, scraps: number][] = [
  ['初篇', 1, 200, 2],
  ['中篇', 15, 600, 5],
  ['终篇', 35, 1400, 15],
  ['秘篇', 60, 3000, 40],
  ['天篇', 85, 6000, 100],
];

const own = beasts.map(
  ({ skill: [name, intro, reach, pic], fight: [act_type, mark, changes, tick = 0] }, k): BeastSkill => ({
    skill_id: k + 1,
    beast_id: String(k + 1),
    skill_type: 1,
    type: 1,
    skill_fury: 50,
    skill_cd: 15000,
    act_range: String(reach),
    name,
    intro,
    pic_name: `shengji_${k + 1}`,
    pic,
    quality: 6,
    level: 1,
    act_type,
    buff: lastings.find(({ name }) => name === mark)!.id,
    changes,
    tick,
  }),
);

/** Books of a place. Their numbers begin at `first` + 3, as grades begin at 3. */
const booksOf = ([name, key]: Beast['books'][0], place: number, first: number, wearers: number[]): BeastSkill[] =>
  volumes.map(([volume, beast_level, power, scraps], k) => ({
    skill_id: first + k + 3,
    beast_id: wearers.join(';'),
    skill_type: 2,
    type: place,
    skill_place: wearers.map(() => place).join(';'),
    name: name + volume,
    intro: `圣兽读过它，全队的${attributes.rows.find(({ effect }) => effect === key)!.intro}就会提升。`,
    pic_name: `shoushu_${first + k + 3}`,
    pic: `shoushu_${first + k + 3}`,
    quality: k + 3,
    level: k + 1,
    effect: worth(power, key),
    beast_level,
    decomposition: some({ lord_points: scraps }),
  }));

/**
 * The book of each place. Books for all beasts have numbers from 110 on, those for one beast from 1000 times its number
 * on.
 */
const shelves = [
  ...common.map((book, k) => ({ book, place: k + 1, first: (k + 1) * 10 + 100, wearers: beasts.map((_, b) => b + 1) })),
  ...beasts.flatMap(({ books }, b) =>
    books.map((book, k) => ({ book, place: k + 5, first: (b + 1) * 1000 + (k + 5) * 10, wearers: [b + 1] })),
  ),
];

const pictures: [string, [string, Tint]][] = [
  ...beasts.flatMap(({ name, icon, skill: [, , , , own, tint] }, k): typeof pictures => [
    [`${name}2`, [icon, 'silver']],
    [`shengji_${k + 1}1`, [own, tint]],
    [`shengji_${k + 1}2`, [own, 'silver']],
  ]),
  ...shelves.flatMap(({ book: [, , icon], first }) =>
    volumes.map((_, k): (typeof pictures)[0] => [`shoushu_${first + k + 3}`, [icon, gradeTint[k + 3]]]),
  ),
];

export default {
  table: 'saintbeast_skill',
  part: 2,
  rows: [...own, ...shelves.flatMap(({ book, place, first, wearers }) => booksOf(book, place, first, wearers))],
  pictures: Object.fromEntries(pictures),
} satisfies Table;
