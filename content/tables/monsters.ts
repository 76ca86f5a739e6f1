import { ARMS, BOSS, FAR, MAGIC, NEAR } from '../../src/battle/rules';
import type { MonsterGroupVo } from '../../src/battle/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { MonsterModelVo, MonsterVo } from '../../src/player/hero/tables';
import { skillIds, waysOf } from './heroes';
import { people } from './heroRoster';
import { familyOf, greatSkill, plainSkill, type Skill } from './skillWords';

type Model = RowOf<typeof MonsterModelVo>;

/** Name, great skill and what that does, written as in skillWords.ts. Figures: monster1 … */
const monsters: [name: string, skill: string, aim: string][] = [
  ['青团团', '弹弹撞', '刃单'],
  ['紫翼蝠', '夜鸣', '暗三'],
  ['红伞菇', '孢子', '毒前·中毒'],
  ['灰狼', '扑咬', '刃残'],
  ['拦路汉', '留下买路钱', '刃单'],
  ['白衣幽', '叹气', '暗单·衰弱'],
  ['莽野猪', '横冲', '陨列'],
  ['小火苗', '火星', '火三'],
  ['枯骨卫', '骨刺', '刃前'],
  ['粉尾狐', '迷眼', '风单·眩晕'],
  ['蒙面客', '背后刀', '刃后'],
  ['蓝团团', '水花', '冰单'],
  ['大石头', '滚石', '陨前·眩晕'],
  ['绿甲卒', '盾墙', '愈己·护盾'],
  ['斑斓虎', '猛扑', '刃单·破甲'],
  ['独眼刀客', '斜月斩', '刃列'],
  ['沉船水鬼', '拖入水底', '冰残'],
  ['馋嘴熊', '一巴掌', '陨单·眩晕'],
  ['赤翼魔', '赤风', '火前·灼烧'],
  ['紫灯幽', '引路', '暗后·衰弱'],
  ['黑角牛', '冲角', '陨列·破甲'],
  ['绿山魈', '捶地', '陨前·眩晕'],
  ['金毛狮', '狮吼', '风全·衰弱'],
  ['寒火苗', '冷焰', '冰三·冰冻'],
  ['紫伞菇', '迷雾', '毒全·中毒'],
  ['夜魔卒', '夜袭', '暗后'],
  ['翠壳龟', '缩头', '愈众·坚守'],
  ['熔岩块', '喷火', '火全·灼烧'],
  ['赤山魈', '怒捶', '火单·破甲'],
  ['霜角麟', '踏雪', '冰全·冰冻'],
];
/** Figures: boss1 … */
const bosses: typeof monsters = [
  ['笋霸', '一口一片林', '陨全'],
  ['夜嚎狼王', '群狼', '刃全·破甲'],
  ['黑翎叛将', '反旗', '暗前·破甲'],
  ['翠鳞龙', '龙息', '毒全·中毒'],
  ['桥下债主', '连本带利', '暗残·衰弱'],
  ['崖上白虎', '裂风爪', '风列·破甲'],
  ['冒牌国师', '胡说八道', '毒全·眩晕'],
  ['礁石巨怪', '暗礁', '冰前·眩晕'],
  ['掀桌野猪', '掀桌', '陨前'],
  ['冻盐尸将', '盐霜', '冰全·冰冻'],
  ['守台麒麟', '日光', '光全·眩晕'],
  ['劫道大当家', '此路是我开', '刃全'],
  ['收费老龟', '过路费', '愈己·护盾'],
  ['迷途兔妖', '迷魂灯', '暗全·衰弱'],
  ['赤鬃狮王', '燎原吼', '火全·灼烧'],
  ['毒火魔君', '硫磺雨', '火全·中毒'],
  ['紫角牛王', '踏城', '陨全·眩晕'],
  ['流沙龙裔', '沙葬', '风全·破甲'],
  ['断桥夫人', '不许过', '暗全·冰冻'],
  ['守门金龙', '天门九重', '光全·破甲'],
  ['扫街大爷', '一扫而空', '风前'],
  ['隔山大叔', '隔山打牛', '陨后'],
  ['铁布衫', '千斤坠', '陨前'],
  ['黑锅大娘', '一锅端', '火前·灼烧'],
  ['篾匠阿公', '编进筐里', '陨单·眩晕'],
  ['竹溪村长', '拍板', '陨单·破甲'],
  ['背篓客', '捂紧背篓', '愈己·护盾'],
  ['扫山大爷', '漫山一扫', '风前'],
  ['大团团', '团团圆圆', '愈众'],
  ['蘑菇婆婆', '加点蘑菇', '毒全·中毒'],
  ['鹿角翁', '赊账', '风列·衰弱'],
  ['阿呜', '吃饱就睡', '愈己·眩晕'],
  ['爱哭牛', '哭着冲', '陨列·眩晕'],
  ['藏蜜熊', '不给看', '陨前'],
  ['劫道二当家', '念错词', '刃三'],
  ['沉船老鬼', '沉箱', '冰前'],
];
/** Kinds of foes who strike from afar. */
const casters = new Set([2, 3, 6, 8, 10, 12, 20, 24, 25, 28, 105, 107, 114, 119, 130]);

/** Foes whose plain blow does more than others: it stuns a whole row or a single hero, or guards whoever strikes. */
const blows: Record<number, string> = {
  121: '前·眩晕',
  122: '后·眩晕',
  125: '单·眩晕',
  127: '单·护盾',
  128: '前·眩晕',
  130: '三·中毒',
  134: '单·护盾',
};

/** Foes whom blades and arrows (1) or spells (2) hardly hurt, while the other hurts them more. */
export const resists: Record<number, number> = { 123: 1, 124: 2 };

/** Bosses count from 101, so that boss1 is model 101. */
const FIRST_BOSS = 100;
const beasts = [
  ...monsters.map((line, k) => ({ id: k + 1, pic: `monster${k + 1}`, line, monster_job: 1, quality: 3 })),
  ...bosses.map((line, k) => ({ id: FIRST_BOSS + k + 1, pic: `boss${k + 1}`, line, monster_job: BOSS, quality: 6 })),
];
const beastSkills = (id: number): [plain: number, great: number] => [20001 + id * 10, 20002 + id * 10];
const beastWays = (id: number): [act_type: number, act_range: number] =>
  casters.has(id) ? [MAGIC, FAR] : [ARMS, NEAR];

/** Every kind of foe, without its height. Heroes can be foes as well: their models have their own numbers. */
export const models: Model[] = [
  ...beasts.map(({ id, pic, line: [name], monster_job }) => {
    const [act_type, act_range] = beastWays(id);
    const [skill, skill_hero] = beastSkills(id);
    return { id, pic, name, monster_job, act_type, act_range, skill_hero, skill, resists: resists[id] };
  }),
  ...people.map((person) => {
    const { id, name, country } = person;
    const [act_type, act_range] = waysOf(person);
    const [skill, skill_hero] = skillIds(id);
    const pic = `hero${id}`;
    return {
      id,
      pic,
      name,
      monster_job: BOSS,
      act_type,
      act_range,
      country,
      skill_hero,
      skill,
    };
  }),
];

export const beastSkillRows: Skill[] = beasts.flatMap(({ id, line: [, skill, aim], quality }) => {
  const [act_type, act_range] = beastWays(id);
  const [plain, great] = beastSkills(id);
  const caster = { quality, family: familyOf(aim, skill, act_type, act_range), act_type, act_range };
  return [
    plainSkill(plain, act_range === FAR ? '弹' : '爪', aim, caster, blows[id]),
    greatSkill(great, skill, aim, caster),
  ];
});

/**
 * Whom its great skill reaches makes a foe stronger or weaker than its power says, by these shares, as fights show: a front
 * row that is struck at once falls early.
 */
const edges: Record<string, number> = {
  全: 0.1,
  前: 0.08,
  三: 0.03,
  列: 0.01,
  后: -0.03,
  友: -0.06,
  众: -0.06,
  单: -0.07,
  己: -0.11,
  残: -0.12,
};
/** Great skills of bosses and heroes are better, which counts twice. */
const GREATER = 2;
const edgeByModel = new Map<number, number>([
  ...beasts.map(
    ({ id, monster_job, line: [, , aim] }) => [id, edges[aim[1]] * (monster_job === BOSS ? GREATER : 1)] as const,
  ),
  ...people.map(({ id, aim }) => [id, edges[aim[1]] * GREATER] as const),
]);
export const edgeOf = (model: number): number => edgeByModel.get(model)!;

export type Monster = RowOf<typeof MonsterVo>;
export type Group = RowOf<typeof MonsterGroupVo>;

/** Where the strongest of a group stands. */
const BOSS_PLACE = 5;
const places = [1, 2, 3, 4, 6, 7];

interface Squad {
  /** Number of the group; its monsters have the ten numbers from ten times that on. */
  id: number;
  level: number;
  /** The strength of all together. */
  fighting: number;
  quality: number;
  /** Models of the followers, each standing in the group once. */
  followers: number[];
  leader?: number;
  /** Part of the power that the leader has. */
  share?: number;
}

/** Three digits are as much as anybody notices, and thousands of values have to be sent. */
const short = (value: number): number => Number(value.toPrecision(3));

/**
 * A group and its monsters. Of their power a third each is attack, the two defences and health, as with heroes: a
 * monster of power 600 has 1000 health, 100 attack and 50 of each defence.
 */
export function squad({ id, level, fighting, quality, followers, leader, share = 0.4 }: Squad) {
  const one = (k: number, model_id: number, power: number, grade: number): Monster => ({
    id: id * 10 + k,
    model_id,
    quality: grade,
    level,
    hp: short((power * 5) / 3),
    fighting: short(power),
  });
  const rest = (fighting * (leader ? 1 - share : 1)) / followers.length;
  const monsters = followers.map((model, k) => one(k + 1, model, rest, quality));
  const entries = monsters.map((monster, k) => [places[k], monster.id]);
  if (leader) {
    const boss = one(0, leader, fighting * share, Math.min(quality + 1, 8));
    monsters.push(boss);
    entries.push([BOSS_PLACE, boss.id]);
  }
  const group_config = entries
    .sort(([a], [b]) => Number(a) - Number(b))
    .map((entry) => `[${entry}]`)
    .join(';');
  return { group: { id, group_config } satisfies Group, monsters };
}
