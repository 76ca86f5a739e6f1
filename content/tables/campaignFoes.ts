import { cities, cityOf, isCityEnd, levelFor, stages, strengthOf } from './campaign';
import { squad } from './monsters';

/** How many follow the leader: never many more than the player can send. */
const sizeOf = (stage: number): number => (stage < 5 ? 2 : stage < 15 ? 3 : stage < 40 ? 4 : 5);

/** Who stands in the way at each stage of the campaign. Groups and stages have the same numbers. */
export const squads = stages.map((id) => {
  const { foes, boss } = cities[cityOf(id) - 1];
  const isLast = isCityEnd(id);
  const isTenth = id % 10 === 0;
  const roaming = isTenth ? foes.slice(0, -1) : foes;
  return squad({
    id,
    level: levelFor(id),
    fighting: strengthOf(id),
    quality: Math.min(3 + Math.floor(id / 240), 7),
    followers: Array.from({ length: sizeOf(id) - Number(isLast) }, (_, k) => roaming[(id + k) % roaming.length]),
    leader: isLast ? boss : isTenth ? foes.at(-1) : undefined,
    share: isLast ? 0.5 : 0.35,
  });
});
