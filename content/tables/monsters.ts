import { ARMS, BOSS, FAR, MAGIC, NEAR } from '../../src/battle/rules';
import type { MonsterGroupVo } from '../../src/battle/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { MonsterModelVo, MonsterVo } from '../../src/player/hero/tables';
import type { Table } from '../data/tables';
import { skillIds, waysOf } from './heroes';
import { people } from './heroRoster';
import { familyOf, greatSkill, plainSkill, type Skill } from './skillWords';

type Model = RowOf<typeof MonsterModelVo>;

/**
 * Name, great skill and its effect, written as in skillWords.ts. The figures of these opponents are monster1, monster2
 * and so on.
 */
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
/** The figures of bosses are boss1, boss2 and so on. */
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
/** Models that attack from a distance. */
const casters = new Set([2, 3, 6, 8, 10, 12, 20, 24, 25, 28, 105, 107, 114, 119, 130]);

/** Models with a stronger common attack. It stuns a row or a single hero, or protects the attacker. */
const blows: Record<number, string> = {
  121: '前·眩晕',
  122: '后·眩晕',
  125: '单·眩晕',
  127: '单·护盾',
  128: '前·眩晕',
  130: '三·中毒',
  134: '单·护盾',
};

/** Bosses count from 101, so that boss1 is model 101. */
const FIRST_BOSS = 100;
const beasts = [
  ...monsters.map((line, k) => ({ id: k + 1, pic: `monster${k + 1}`, line, monster_job: 1, quality: 3 })),
  ...bosses.map((line, k) => ({ id: FIRST_BOSS + k + 1, pic: `boss${k + 1}`, line, monster_job: BOSS, quality: 6 })),
];
const beastSkills = (id: number): [plain: number, great: number] => [20001 + id * 10, 20002 + id * 10];
const beastWays = (id: number): [act_type: number, act_range: number] =>
  casters.has(id) ? [MAGIC, FAR] : [ARMS, NEAR];

/**
 * All models of opponents, without their height. Heroes can be opponents, too; their models have the heroes' numbers.
 */
export const models: Model[] = [
  ...beasts.map(({ id, pic, line: [name], monster_job }) => {
    const [act_type, act_range] = beastWays(id);
    const [skill, skill_hero] = beastSkills(id);
    return { id, pic, name, monster_job, act_type, act_range, skill_hero, skill };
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
 * How much stronger or weaker than its power an opponent is, by the targets of its great skill. The shares come from
 * trial fights. For example, a skill that hits a whole front row makes that row fall early.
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
/** Bosses and heroes have better great skills, so their share counts twice. */
const GREATER = 2;
const edgeByModel = new Map<number, number>([
  ...beasts.map(
    ({ id, monster_job, line: [, , aim] }) => [id, edges[aim[1]] * (monster_job === BOSS ? GREATER : 1)] as const,
  ),
  ...people.map(({ id, aim }) => [id, edges[aim[1]] * GREATER] as const),
]);
export const edgeOf = (model: number): number => edgeByModel.get(model)!;

type Monster = RowOf<typeof MonsterVo>;
type Group = RowOf<typeof MonsterGroupVo>;

/** The place of the leader in a group. */
const BOSS_PLACE = 5;
const places = [1, 2, 3, 4, 6, 7];

interface Squad {
  /** Number of the group. Its monsters have the ten numbers from `id * 10` on. */
  id: number;
  level: number;
  /** The power of the whole group. */
  fighting: number;
  quality: number;
  /** Models of the followers. Each stands in the group once. */
  followers: number[];
  leader?: number;
  /** The leader's share of the power. */
  share?: number;
}

/** Rounds to three digits, as the client loads thousands of these values. */
const short = (value: number): number => Number(value.toPrecision(3));

/**
 * A group and its monsters. A third of a monster's power each is attack, defence and health, as with heroes. A monster
 * with power 600 has 1000 health, 100 attack and 50 of both defences.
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

export default { table: 'monster_model', part: 2, rows: models } satisfies Table;
