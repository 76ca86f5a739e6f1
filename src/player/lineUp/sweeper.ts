import { Reaches } from '../../battle/rules';
import { leaderOf, MonsterGroupDefinition, SkillDefinition, unitsOf } from '../../battle/tables';
import { UI_ID_FORMATION } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import type { UnitVo } from '../hero/UnitVo';
import { RoleData } from '../RoleData';

/** The last place of the front row. */
const LAST_IN_ROW = 3;

/** The leader of the player's next fight, if his plain blow reaches the whole front row. */
export function sweeper(): UnitVo | undefined {
  const { monster_id = 0 } = RoleData.instance.nowBattleVo ?? {};
  const leader = leaderOf(unitsOf(MonsterGroupDefinition.instance.find(monster_id)?.group_config));
  return leader && SkillDefinition.instance.getVo(leader.skill).isActType(Reaches.front) ? leader : undefined;
}

/** The sweeper of the next fight, while several heroes stand in the front row. */
export function sweeperOfRow(): UnitVo | undefined {
  const row = RoleData.instance.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_IN_ROW);
  return row.length > 1 ? sweeper() : undefined;
}

/** Advice against such a foe: change places instead of growing. */
export const reorderStep = (): GrowthStep | undefined =>
  sweeperOfRow() && {
    says: getLanguage(1011600 /* 前排只留一人 */),
    pic: '2_json.btn5',
    gain: 0,
    use: 1011601 /* 其余的人拖到后排 */,
    way: `1,${UI_ID_FORMATION},0`,
  };
