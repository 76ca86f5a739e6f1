import { MonsterGroupDefinition, unitsOf } from '../../battle/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

/** Index of the leader in a group of enemies. */
const LEADER = 3;

/** The enemies on a cell, in their order. */
export const foesOf = (group: number): UnitVo[] => unitsOf(MonsterGroupDefinition.instance.getVo(group).group_config);

/** The enemy that stands on the board. Small groups have none. */
export const leaderOnBoard = (group: number): UnitVo | undefined => foesOf(group)[LEADER];
