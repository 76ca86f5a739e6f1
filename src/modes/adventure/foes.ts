import { MonsterGroupDefinition } from '../../battle/tables';
import { getAttributesArray } from '../../config/formats/attributes';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';

/** Place of the leader in a group, from 0. */
const LEADER = 3;

/** The foes on a cell, in their order. */
export const foesOf = (group: number): UnitVo[] =>
  getAttributesArray(MonsterGroupDefinition.instance.getVo(group).group_config).map(([, id]) =>
    UnitDefinition.instance.getMonster(id),
  );

/** The one of them that is seen on the board; smaller groups have none. */
export const leaderOf = (group: number): UnitVo | undefined => foesOf(group)[LEADER];
