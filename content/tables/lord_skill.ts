/*
 * Builds the rows of the lord's skills from a short list. Ids follow the order of that list from
 * 1, and lord_skill_level.ts makes its rows from them, so moving a skill changes which levels
 * belong to it.
 */
import { Reaches } from '../../src/battle/rules';
import type { RowOf } from '../../src/config/loading/table';
import type { MainSkillVo } from '../../src/growth/beasts/tables';
import type { Table } from '../data/tables';

/** Name, targets, energy that the skill takes, the clip on a target, and the effect: {0} and {1} are percents. */
const skills: [name: string, reach: number, fury: number, light: string, intro: string][] = [
  ['擂鼓', Reaches.allFriends, 30, 'buff_sheng', '全体友军攻击提高{0}%，暴击提高{1}%。'],
  ['火浪', Reaches.front, 40, 'jn_huo', '对前排敌人造成{0}%的伤害，并使其攻击降低{1}%。'],
  ['万箭', Reaches.allFoes, 60, 'jn_feng', '对全体敌人造成{0}%的伤害，并使其双防降低{1}%。'],
  ['鸣金', Reaches.allFriends, 50, 'jn_zhiliao', '全体友军恢复{0}%的生命，伤害减免提高{1}%。'],
];

/**
 * `skill_cd` is derived from the energy: 30 gives 6000, and 60 gives 12000.
 */
export const rows: RowOf<typeof MainSkillVo>[] = skills.map(([name, reach, skill_fury, pic_name, intro], k) => ({
  id: k + 1,
  skill_type: 1,
  skill_fury,
  skill_cd: skill_fury * 200,
  act_range: String(reach),
  name,
  intro,
  pic_name,
}));

export default { table: 'lord_skill', part: 2, rows } satisfies Table;
