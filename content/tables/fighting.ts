import type { RowOf } from '../../src/config/loading/table';
import type { AttributeVo } from '../../src/config/tables/AttributeDefinition';
import type { Table } from '../data/tables';

/** Power of a point of each attribute. Ten points of health are worth one of attack. */
const flat: [effect: string, intro: string, fighting: number][] = [
  ['att', '攻击', 2],
  ['def', '物防', 2],
  ['m_def', '法防', 2],
  ['hp', '生命', 0.2],
  ['fury_base', '初始怒气', 20],
];

/** Attributes in hundredths of a percent. 1 % is worth 100 power. */
const percent: [effect: string, intro: string][] = [
  ['hit', '命中加成'],
  ['miss', '闪避率'],
  ['crt', '暴击率'],
  ['ant', '抗暴率'],
  ['att_add', '伤害加成'],
  ['att_res', '伤害减免'],
  ['skill_add', '技能加成'],
  ['skill_res', '技能抗性'],
  ['skill_comm_add', '普攻威力'],
  ['skill_hero_add', '绝技威力'],
  ['att_percent', '攻击'],
  ['def_percent', '物防'],
  ['def_percnet', '物防'],
  ['m_def_percent', '法防'],
  ['hp_percent', '生命'],
];

const rows: RowOf<typeof AttributeVo>[] = [
  ...flat.map(([effect, intro, fighting]) => ({ effect, intro, fighting })),
  ...percent.map(([effect, intro]) => ({ effect, intro, fighting: 1, percent: 1 })),
];

export default { table: 'fighting', part: 1, rows } satisfies Table;
