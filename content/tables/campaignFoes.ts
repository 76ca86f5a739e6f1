import { isCityEnd, isGuarded, isHalfWay, levelFor, SECOND_WEEK_AT, stages, strengthOf } from './campaign';
import { cities, cityOf, inCity } from './cities';
import { encounters } from './encounters';
import { edgeOf, resists, squad } from './monsters';

/** How many foes follow the leader: never many more than the player can send. */
const sizeOf = (stage: number): number => (stage < 5 ? 2 : stage < 15 ? 3 : stage < 40 ? 4 : 5);

/** How many kinds of foes are about at once. */
const KINDS = 4;
/** After so many stages the first of them goes and another comes. */
const STAGES_PER_KIND = 5;
function kindsAt(stage: number): number[] {
  const { foes } = cities[cityOf(stage) - 1];
  const first = Math.floor((inCity(stage) - 1) / STAGES_PER_KIND);
  return Array.from({ length: KINDS }, (_, k) => foes[(first + k) % foes.length]);
}

interface Leader {
  leader?: number;
  /** The leader's part of the power of all. */
  share?: number;
}
/** Most stages have no leader. */
function leaderAt(stage: number): Leader {
  const { captain, rival, boss } = cities[cityOf(stage) - 1];
  if (isCityEnd(stage)) return { leader: boss, share: 0.45 };
  if (isHalfWay(stage)) return { leader: rival, share: 0.5 };
  const met = encounters[stage]?.leader;
  if (met) return { leader: met, share: resists[met] ? 0.7 : 0.5 };
  if (stage % 10 === 0) return { leader: captain, share: 0.35 };
  return isGuarded(stage) ? { leader: kindsAt(stage)[0], share: 0.35 } : {};
}

/**
 * The first cities are kind, but their rivals and bosses ask whether the player has grown: they are stronger than usual by a
 * factor, as those of `encounters` are.
 */
const tests: Record<number, number> = { 20: 2.4, 40: 1.45, 60: 1.15, 80: 1.25, 100: 1.3, 120: 1.1, 140: 1.2, 160: 1.1 };
/** The same for later ones who make more or less of their power than others do. */
const habits: Record<number, number> = {
  380: 0.9,
  480: 1.1,
  640: 1.1,
  700: 0.9,
  760: 1.1,
  820: 0.9,
  840: 0.9,
  880: 0.9,
  940: 1.15,
  1040: 1.1,
};

/** How strong foes are behind the first week, as shares of what the stage is worth: who has a weakness stops the player first. */
const shares = { plain: 1.01, guarded: 0.97, rival: 0.99, boss: 1 };
const shareAt = (stage: number): number =>
  isCityEnd(stage) ? shares.boss : isHalfWay(stage) ? shares.rival : isGuarded(stage) ? shares.guarded : shares.plain;

/** How much stronger these foes are than others of their power. */
function edgeOver({ leader, share = 0 }: Leader, followers: number[]): number {
  const rest = followers.reduce((sum, model) => sum + edgeOf(model), 0) / followers.length;
  return 1 + (leader === undefined ? rest : share * edgeOf(leader) + (1 - share) * rest);
}

/** The foes at each stage of the campaign. Groups and stages have the same numbers. */
export const squads = stages.map((id) => {
  const kinds = kindsAt(id);
  const size = sizeOf(id) - Number(isCityEnd(id) || isHalfWay(id));
  const { strength = tests[id] ?? habits[id] ?? 1, company } = encounters[id] ?? {};
  const followers = Array.from({ length: size }, (_, k) => company ?? kinds[(id + k) % KINDS]);
  const leader = leaderAt(id);
  const evenly = id < SECOND_WEEK_AT ? 1 : shareAt(id) / edgeOver(leader, followers);
  return squad({
    id,
    level: levelFor(id),
    fighting: strengthOf(id) * strength * evenly,
    quality: Math.min(3 + Math.floor(id / 240), 7),
    followers,
    ...leader,
  });
});
