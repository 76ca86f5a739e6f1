import { isCityEnd, isHalfWay, levelFor, SECOND_WEEK_AT, stages, strengthOf } from './campaign';
import { cities, cityOf, inCity } from './cities';
import { encounters } from './encounters';
import { edgeOf, squad } from './monsters';

/** Number of opponents beside the leader, never many more than the player can send. */
const sizeOf = (stage: number): number => (stage < 5 ? 2 : stage < 15 ? 3 : stage < 40 ? 4 : 5);

/** Number of kinds of opponents on a stage. */
const KINDS = 4;
/** After this many stages the first kind disappears and another one comes. */
const STAGES_PER_KIND = 5;
function kindsAt(stage: number): number[] {
  const { foes } = cities[cityOf(stage) - 1];
  const first = Math.floor((inCity(stage) - 1) / STAGES_PER_KIND);
  return Array.from({ length: KINDS }, (_, k) => foes[(first + k) % foes.length]);
}

interface Leader {
  leader?: number;
  /** The leader's share of the group's power. */
  share?: number;
}
/** The leader of a stage. Most stages have none. */
function leaderAt(stage: number): Leader {
  const { captain, rival, boss } = cities[cityOf(stage) - 1];
  if (isCityEnd(stage)) return { leader: boss, share: 0.45 };
  if (isHalfWay(stage)) return { leader: rival, share: 0.5 };
  const met = encounters[stage]?.leader;
  if (met) return { leader: met, share: 0.5 };
  return stage % 10 === 0 ? { leader: captain, share: 0.35 } : {};
}

/**
 * Makes the rivals and bosses of the first cities stronger than usual by a factor, as `strength` does in `encounters`.
 * The first cities are easy, but these fights test whether the player has grown.
 */
const tests: Record<number, number> = { 20: 2.4, 40: 1.45, 60: 1.15, 80: 1.25, 100: 1.3, 120: 1.1, 140: 1.2, 160: 1.1 };
/** Factors for later leaders who are stronger or weaker than their power says. */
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

/** How much stronger these opponents are than others with the same power. */
function edgeOver({ leader, share = 0 }: Leader, followers: number[]): number {
  const rest = followers.reduce((sum, model) => sum + edgeOf(model), 0) / followers.length;
  return 1 + (leader === undefined ? rest : share * edgeOf(leader) + (1 - share) * rest);
}

/** The opponents on each stage of the campaign. A group has the number of its stage. */
export const squads = stages.map((id) => {
  const kinds = kindsAt(id);
  const size = sizeOf(id) - Number(isCityEnd(id) || isHalfWay(id));
  const { strength = tests[id] ?? habits[id] ?? 1, company } = encounters[id] ?? {};
  const followers = Array.from({ length: size }, (_, k) => company ?? kinds[(id + k) % KINDS]);
  const leader = leaderAt(id);
  const evenly = id < SECOND_WEEK_AT ? 1 : 1 / edgeOver(leader, followers);
  return squad({
    id,
    level: levelFor(id),
    fighting: strengthOf(id) * strength * evenly,
    quality: Math.min(3 + Math.floor(id / 240), 7),
    followers,
    ...leader,
  });
});
