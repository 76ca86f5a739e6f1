import { fightOut } from '../server/battle/battles';
import { monsters } from '../server/battle/sides';
import type { Side } from '../server/battle/team';
import { type Growth, valuesOf } from '../server/player/strength';
import type { BattleRecord, EndRecord } from '../src/battle/records';
import { some } from './goods';

/** A side of heroes with the same level and growth. The first six are on the field. */
export const squadOf = (ids: number[], level: number, growth: Partial<Growth> = {}, name = '阿青'): Side => ({
  name,
  level,
  pictureId: 0,
  beasts: [{ id: 1, level: 1 }, { id: 2, level: 1 }, undefined, { id: 4, level: 1 }],
  fighters: ids.map((heroId, k) => ({
    type: 1,
    heroId,
    level,
    place: k < 6 ? k + 1 : k + 2,
    values: valuesOf({ heroId, level, ...growth }),
  })),
});

/** Nine heroes as players have them after some weeks. Three of them are in reserve. */
export const team = (name?: string): Side =>
  squadOf([0, 1097, 1048, 1042, 1060, 1104, 1012, 1068, 1079], 60, { stages: 11, star: 5 }, name);

/**
 * A new player's team at one of the first stages. From the fifth stage on there is a fourth hero, and two heroes have
 * higher levels.
 */
export function newcomers(stage: number): Side {
  const isFirst = stage < 5;
  const side = squadOf(isFirst ? [0, 1001, 1004] : [0, 1001, 1004, 1052], 1);
  const learned = squadOf([0, 1001], isFirst ? 1 : 11).fighters;
  return { ...side, beasts: [], fighters: [...learned, ...side.fighters.slice(2)] };
}

/** All records of a fight, as the server sends them. `foes` is a group of monsters or another side. */
export function recordedFight({ seed = 1, foes = 200 as number | Side } = {}): BattleRecord[] {
  const { reports } = fightOut(team(), typeof foes === 'number' ? monsters(foes) : foes, seed);
  return reports.with(-1, { ...(reports.at(-1) as EndRecord), rewards: some({ copper: 5000, advancePill: 3 }) });
}
