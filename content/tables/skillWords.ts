import { Hits, type HitType } from '../../src/battle/records';
import { ARMS, FAR, Reaches } from '../../src/battle/rules';
import type { SkillVo } from '../../src/battle/SkillVo';
import type { RowOf } from '../../src/config/loading/table';

// A skill's effect is written in a few signs, as in "火全·灼烧": the element, the targets, and the state that it leaves.

/** Words in the names of common attacks, by element. */
const elements: Record<string, string[]> = {
  刃: ['利', '快', '斜'],
  火: ['烈', '炎', '赤'],
  冰: ['寒', '霜', '雪'],
  雷: ['惊雷', '奔雷'],
  风: ['疾', '岚'],
  陨: ['重', '碎'],
  毒: ['毒', '碧'],
  暗: ['影', '夜', '幽'],
  光: ['明', '晨', '曜'],
  愈: ['灵', '清', '暖', '柔'],
};

/**
 * What strikes in a skill. Most kinds belong to an element (see `families`); others are arrows (jian), claws (zhua),
 * waves (shui) and shields (dun). Each has four clips: "shouji_huo" is a common attack, "jn_huo" a great skill,
 * "fei_huo" flies to the target, and "qi_huo" gathers in the caster's hand.
 */
export type Family =
  | 'zhan'
  | 'jian'
  | 'zhua'
  | 'huo'
  | 'bing'
  | 'shui'
  | 'lei'
  | 'feng'
  | 'yun'
  | 'du'
  | 'an'
  | 'guang'
  | 'zhiliao'
  | 'dun';

const families: Record<string, Family> = {
  刃: 'zhan',
  火: 'huo',
  冰: 'bing',
  雷: 'lei',
  风: 'feng',
  陨: 'yun',
  毒: 'du',
  暗: 'an',
  光: 'guang',
  愈: 'zhiliao',
};

/** What strikes, by the skill's effect and by words in its name. */
export function familyOf(aim: string, skill: string, act_type: number, act_range: number): Family {
  if (/[爪咬扑狼兽虎]/.test(skill)) return 'zhua';
  if (aim[0] === '冰' && /[潮海浪雨水流盆礁]/.test(skill)) return 'shui';
  if (aim[0] === '刃' && act_type === ARMS && act_range === FAR) return 'jian';
  if (aim[0] === '愈' && /护盾|坚守/.test(aim)) return 'dun';
  return families[aim[0]];
}

interface Reach {
  /** A value of `Reaches`. */
  code: number;
  words: string;
  /** A short word for the hero's tag. */
  tag: string;
  /** The strength on each target. Skills with more targets are weaker. */
  share: number;
}

/** Targets by their sign. */
const reaches: Record<string, Reach> = {
  单: { code: Reaches.nearest, words: '一名敌人', tag: '单体', share: 1 },
  前: { code: Reaches.front, words: '前排敌人', tag: '前排', share: 0.62 },
  后: { code: Reaches.back, words: '后排敌人', tag: '后排', share: 0.62 },
  列: { code: Reaches.column, words: '一列敌人', tag: '穿透', share: 0.66 },
  三: { code: Reaches.anyThree, words: '随机三名敌人', tag: '连击', share: 0.56 },
  全: { code: Reaches.allFoes, words: '全体敌人', tag: '全体', share: 0.42 },
  残: { code: Reaches.weakestFoe, words: '生命最低的敌人', tag: '收割', share: 0.95 },
  己: { code: Reaches.self, words: '自己', tag: '自保', share: 1.2 },
  友: { code: Reaches.weakestFriend, words: '生命最低的友军', tag: '救援', share: 1.1 },
  众: { code: Reaches.allFriends, words: '全体友军', tag: '全队', share: 0.5 },
};

interface Lasting {
  id: number;
  name: string;
  /** Whether the state helps the fighter who has it. */
  helps: boolean;
  words: string;
  clip: string;
  rounds: number;
  chance: number;
  /** Attributes that the state changes, in hundredths of a percent. */
  effect?: string;
  /** Health that the fighter loses or gains each round, in hundredths of a percent of the caster's attack. */
  tick?: number;
  /** The fighter can't act. */
  holds?: boolean;
  /**
   * The kind of hit that players see: the hit that leaves the state or, if the state has a `tick`, the damage of each
   * round.
   */
  hit?: HitType;
}

const lasting = (
  id: number,
  name: string,
  clip: string,
  rounds: number,
  chance: number,
  more: Partial<Lasting>,
): Lasting => ({ id, name, helps: false, words: name, clip, rounds, chance, ...more });

/** States that stay on a fighter for some rounds. */
export const lastings: Lasting[] = [
  lasting(1, '灼烧', 'buff_huo', 3, 80, { words: '灼烧，每回合受到伤害', tick: -4000, hit: Hits.burnt }),
  lasting(2, '冰冻', 'buff_bing', 1, 40, { words: '冰冻，不能行动', holds: true }),
  lasting(3, '中毒', 'buff_du', 4, 80, { words: '中毒，每回合受到伤害', tick: -3000, hit: Hits.poisoned }),
  lasting(4, '眩晕', 'buff_yun', 1, 40, { words: '眩晕，不能行动', holds: true, hit: Hits.stunned }),
  lasting(5, '破甲', 'buff_jiang', 3, 70, {
    words: '双防降低20%',
    effect: '[def_percent:-2000];[m_def_percent:-2000]',
  }),
  lasting(6, '衰弱', 'buff_jiang', 3, 70, { words: '攻击降低15%', effect: '[att_percent:-1500]' }),
  lasting(7, '护盾', 'buff_dun', 2, 100, {
    helps: true,
    words: '伤害减免提高25%',
    effect: '[att_res:2500]',
    hit: Hits.shielded,
  }),
  lasting(8, '回春', 'buff_xue', 3, 100, { helps: true, words: '每回合恢复生命', tick: 4000 }),
  lasting(9, '振奋', 'buff_sheng', 3, 100, { helps: true, words: '攻击提高20%', effect: '[att_percent:2000]' }),
  lasting(10, '坚守', 'buff_dun', 3, 100, {
    helps: true,
    words: '双防提高25%',
    effect: '[def_percent:2500];[m_def_percent:2500]',
  }),
];

export type Skill = RowOf<typeof SkillVo> & {
  /**
   * Only the server reads these: the state that the skill leaves, its rounds, and its chance in percent. If an attack
   * leaves a state that helps, the caster gets it.
   */
  buff?: number;
  buff_round?: number;
  buff_pro?: number;
};

/** The parts of "火全·灼烧". */
const partsOf = (aim: string) => {
  const [[, reach], left] = aim.split('·');
  return { reach: reaches[reach], left: lastings.find(({ name }) => name === left) };
};

/** A hero's strength in four letters or fewer. */
export const tagOf = (aim: string): string => {
  const { reach, left } = partsOf(aim);
  return reach.tag + (left?.name ?? (reach.code < 200 ? '爆发' : '治疗'));
};

/** Damage or healing of a great skill, in percent of the attack. */
const strengthOf = (quality: number, { share }: Reach, hasMore: boolean): number =>
  Math.round(((170 + 30 * quality) * share * (hasMore ? 0.9 : 1)) / 5) * 5;

interface Caster {
  quality: number;
  family: Family;
  /** 1 physical damage, 2 magic. */
  act_type: number;
  /** 1 at close range, 2 from a distance. */
  act_range: number;
}

export function greatSkill(id: number, name: string, aim: string, { quality, family, act_type }: Caster): Skill {
  const { reach, left } = partsOf(aim);
  const toEnemy = reach.code < 200;
  const does = toEnemy
    ? `对${reach.words}造成{0}%的${act_type === ARMS ? '物理' : '法术'}伤害`
    : `为${reach.words}恢复自身攻击{0}%的生命`;
  const leaves = left && (left.helps && toEnemy ? `，自身${left.words}` : `，并使其${left.words}`);
  return {
    id,
    skill_type: 2,
    skill_fury: 100,
    act_range: String(reach.code),
    name,
    intro: `${does}${leaves ?? ''}${left ? `，持续${left.rounds}回合` : ''}。`,
    start_eff: `qi_${family}`,
    pic_name: `jn_${family}`,
    act_percent: String(strengthOf(quality, reach, Boolean(left)) * 100),
    txt_pic: `skill_${id}`,
    buff: left?.id,
    buff_round: left?.rounds,
    buff_pro: left?.chance,
  };
}

/**
 * A fighter's common attack. Fighters at a distance send something to the target. `blow` is for attacks with more
 * targets or with a state: it is written like a great skill without its element, and always leaves its state.
 */
export function plainSkill(
  id: number,
  noun: string,
  aim: string,
  { family, act_type, act_range }: Caster,
  blow = '单',
): Skill {
  const words = elements[aim[0]];
  const { reach, left } = partsOf(aim[0] + blow);
  const isFar = act_range === FAR;
  return {
    id,
    skill_type: 1,
    act_range: String(reach.code),
    name: words[Math.floor(id / 40) % words.length] + noun,
    intro: `对${reach.words}造成{0}%的${act_type === ARMS ? '物理' : '法术'}伤害${left ? `，并使其${left.words}` : ''}。`,
    pic_name: `shouji_${family}`,
    // Archers always shoot an arrow.
    pic: isFar ? `fei_${noun === '矢' ? 'jian' : family}` : '',
    act_percent: String(reach.share * 10000),
    effect_number: isFar ? 1 : 0,
    ...(left && { buff: left.id, buff_round: left.rounds, buff_pro: 100 }),
  };
}
