import { upTo } from './heroGrowth';
import { trialAt, trials } from './trials';

export const TOP = 200;
const FIRST_GROUP = 2500;
const FIRST_TRIAL = 2001;
/** The tower multiplies a squad's power by this. */
export const COUNTED = 5;

/** The stage of the campaign that has the same strength as a floor. */
export const stageOfFloor = (floor: number): number => 20 + floor * 5.8;
export const groupOfFloor = (floor: number): number => FIRST_GROUP + floor;

/**
 * Squads of the tower's floors. They are the squads of the trials with the same health, but with their power divided by
 * `COUNTED`.
 */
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
