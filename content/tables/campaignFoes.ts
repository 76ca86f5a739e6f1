import { cities, cityOf, inCity, isCityEnd, isHalfWay, levelFor, stages, strengthOf } from './campaign';
import { encounters } from './encounters';
import { resists, squad } from './monsters';

/** How many foes follow the leader: never many more than the player can send. */
const sizeOf = (stage: number): number => (stage < 5 ? 2 : stage < 15 ? 3 : stage < 40 ? 4 : 5);

/** How many kinds of foes are about at once, and after how many stages the first of them goes and another comes. */
const [KINDS, STAY] = [4, 5];
function kindsAt(stage: number): number[] {
  const { foes } = cities[cityOf(stage) - 1];
  const first = Math.floor((inCity(stage) - 1) / STAY);
  return Array.from({ length: KINDS }, (_, k) => foes[(first + k) % foes.length]);
}

/** The leader of a stage, and the leader's part of the power of all; most stages have none. */
function leaderAt(stage: number): { leader?: number; share?: number } {
  const { captain, rival, boss } = cities[cityOf(stage) - 1];
  if (isCityEnd(stage)) return { leader: boss, share: 0.45 };
  if (isHalfWay(stage)) return { leader: rival, share: 0.5 };
  const met = encounters[stage]?.leader;
  if (met) return { leader: met, share: resists[met] ? 0.7 : 0.5 };
  return stage % 10 ? {} : { leader: captain, share: 0.35 };
}

/**
 * The first cities are kind, but their rivals and bosses ask whether the player has grown: they are stronger than usual by a
 * factor, as those of `encounters` are.
 */
const tests: Record<number, number> = { 20: 2.4, 40: 1.45, 60: 1.15, 80: 1.25, 100: 1.3, 120: 1.1, 140: 1.2, 160: 1.1 };

/** The foes at each stage of the campaign. Groups and stages have the same numbers. */
export const squads = stages.map((id) => {
  const kinds = kindsAt(id);
  const size = sizeOf(id) - Number(isCityEnd(id) || isHalfWay(id));
  const { strength = tests[id] ?? 1, company } = encounters[id] ?? {};
  return squad({
    id,
    level: levelFor(id),
    fighting: strengthOf(id) * strength,
    quality: Math.min(3 + Math.floor(id / 240), 7),
    followers: Array.from({ length: size }, (_, k) => company ?? kinds[(id + k) % KINDS]),
    ...leaderAt(id),
  });
});
