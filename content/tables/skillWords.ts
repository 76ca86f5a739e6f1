import { Hits, type HitType } from '../../src/battle/records';
import { ARMS, FAR, Reaches } from '../../src/battle/rules';
import type { SkillVo } from '../../src/battle/SkillVo';
import type { RowOf } from '../../src/config/loading/table';

// What a skill does is written in a few signs, as in "火全·灼烧": the element, the targets, and what it leaves behind.

/** Words for the names of plain blows, by a skill's sign. */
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
 * What one sees strike: what the signs of `families` stand for, and arrows (jian), claws (zhua), waves (shui) and shields
 * (dun). Each has clips of its own: "shouji_huo" for a plain blow, "jn_huo" for a great one, "fei_huo" flies, and "qi_huo"
 * gathers in the caster's hand.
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

/** How great skills get to their targets, as `flights` of the stage have it; all others fall from the sky, or rise there. */
const sendings: Partial<Record<Family, string>> = {
  zhan: 'flies',
  huo: 'flies',
  an: 'flies',
  du: 'lobs',
  zhiliao: 'lobs',
  dun: 'lobs',
};

/** What strikes, by what a skill is called after and what it does. */
export function familyOf(aim: string, skill: string, act_type: number, act_range: number): Family {
  if (/[爪咬扑狼兽虎]/.test(skill)) return 'zhua';
  if (aim[0] === '冰' && /[潮海浪雨水流盆礁]/.test(skill)) return 'shui';
  if (aim[0] === '刃' && act_type === ARMS && act_range === FAR) return 'jian';
  if (aim[0] === '愈' && /护盾|坚守/.test(aim)) return 'dun';
  return families[aim[0]];
}

interface Reach {
  /** One of `Reaches`. */
  code: number;
  words: string;
  /** Short, for the tag of a hero. */
  tag: string;
  /** The more it reaches, the less each of them gets. */
  share: number;
}

/** The targets that a skill can reach. */
export const reaches: Record<string, Reach> = {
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
  /** Whether the skill helps its own side. */
  helps: boolean;
  words: string;
  clip: string;
  rounds: number;
  /** Chance in percent. */
  chance: number;
  /** What it changes as long as it lasts, in hundredths of a percent. */
  effect?: string;
  /** Change of health each round, in hundredths of a percent of the caster's attack. */
  tick?: number;
  /** Keeps from acting. */
  holds?: boolean;
  /** How the hit that leaves the buff is told or, if the buff ticks, what comes of it. */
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

/** What lies on a fighter for some rounds. */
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
   * Only the server reads it: the buff that the skill leaves, for how many rounds, and the chance in percent. If a
   * blow's buff helps, the caster gets it.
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

/** What a hero is good for, in four letters or fewer. */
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
  /** 1 physical, 2 magic. */
  act_type: number;
  /** 1 hand to hand, 2 from afar. */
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
    ...(family in sendings && { buff_pic: `fei_${family}`, move: sendings[family] }),
    act_percent: String(strengthOf(quality, reach, Boolean(left)) * 100),
    txt_pic: `skill_${id}`,
    buff: left?.id,
    buff_round: left?.rounds,
    buff_pro: left?.chance,
  };
}

/**
 * The blow of a fighter without fury. Those who fight from afar send something flying. A `blow` that reaches or does more
 * than others is written like a great skill, without its element, and always leaves its mark.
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
    // A far shot by an archer is always an arrow.
    pic: isFar ? `fei_${noun === '矢' ? 'jian' : family}` : '',
    act_percent: String(reach.share * 10000),
    effect_number: isFar ? 1 : 0,
    ...(left && { buff: left.id, buff_round: left.rounds, buff_pro: 100 }),
  };
}
