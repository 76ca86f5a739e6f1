import { MonsterGroupDefinition } from '../../battle/tables';
import { getAttributesArray } from '../../config/formats/attributes';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

/** Index of the leader in a group of enemies. */
const LEADER = 3;

/** The enemies on a cell, in their order. */
export const foesOf = (group: number): UnitVo[] =>
  getAttributesArray(MonsterGroupDefinition.instance.getVo(group).group_config).map(([, id]) =>
    UnitDefinition.instance.getMonster(id),
  );

/** The enemy that stands on the board. Small groups have none. */
export const leaderOnBoard = (group: number): UnitVo | undefined => foesOf(group)[LEADER];
