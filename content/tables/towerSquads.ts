import { upTo } from './heroGrowth';
import { trialAt, trials } from './trials';

export const TOP = 200;
const FIRST_GROUP = 2500;
const FIRST_TRIAL = 2001;
/** The tower multiplies the power of a squad by this. */
export const COUNTED = 5;

/** Stage of the campaign at whose strength a floor is. */
export const stageOfFloor = (floor: number): number => 20 + floor * 5.8;
export const groupOfFloor = (floor: number): number => FIRST_GROUP + floor;

/** Squads of the tower's floors: those of the trials, with a part of their power and all of their health. */
export const towerSquads = upTo(TOP).map((floor) => {
  const { group, monsters } = trials[trialAt(stageOfFloor(floor)) - FIRST_TRIAL];
  const [id, last] = [groupOfFloor(floor), String(group.id)];
  return {
    group: { id, group_config: group.group_config.replaceAll(`,${last}`, `,${id}`) },
    monsters: monsters.map((monster) => ({
      ...monster,
      id: Number(String(monster.id).replace(last, String(id))),
      fighting: Math.round(monster.fighting! / COUNTED),
    })),
  };
});
