import { TargetData } from '../../activity/targets/TargetData';
import { raised, VALUES, type Values, valueNames } from '../../config/growth';
import { tuned } from '../../config/loading/ConfigDefinition';
import { succession } from '../../config/succession';
import { Tuning } from '../../config/tuning';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { awakeningRules } from '../../growth/awakening/tables';
import { carriedBy } from '../../growth/carried';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { EquipData, type Piece } from '../equip/EquipData';
import { recut } from '../equip/EquipHeirData';
import { canWear } from '../equip/rules';
import { type HeroVo, heroesIn, newHero } from '../hero/HeroVo';
import { Jobs, LAST_LEAD } from '../hero/rules';
import { heroLevelInReach } from '../hero/steps';
import { heroRules } from '../hero/tables';
import { RoleData } from '../RoleData';
import {
  type Fighter,
  fighters,
  fightingOf,
  formationsWith,
  grownOf,
  minus,
  piecesOf,
  total,
  wornOf,
} from '../strength';
import { isMissedAfter } from './riddles';
import { areUnited, LAST_FRONT } from './rules';

/**
 * The power of a new hero in a place: as the hero is now, and with all growth that the hero could take over or pay for.
 */
interface Worth {
  now: number;
  grown: number;
}

/** A hero outside the line-up who would make it stronger. */
export interface Joiner {
  hero: HeroVo;
  place: number;
  /** The hero whom the new one replaces. */
  before?: HeroVo;
  /** Power that the line-up gains at once. */
  gain: number;
  /** Power that the line-up gains once the new hero has grown. */
  promise: number;
}

/** A joiner who replaces another hero. */
type Succession = Joiner & { before: HeroVo };

/** A hero who will get the next place in front, and the stage that opens it. */
interface Expected {
  hero: HeroVo;
  stage: number;
}

/** Players hear of an expected hero at most this many stages before the place opens. */
const STAGES_AHEAD = 25;
/**
 * While the next place is about to open, a new hero replaces one of the same grade only for this gain, as a share of
 * the replaced hero's power.
 */
const SHARE_WHILE_WAITING = 0.2;
/**
 * A place in front is chosen even if the gain there is this many times smaller than in reserve, where players hardly
 * see the hero.
 */
const FIELD_FACTOR = 3;
/** The least gain for which a new hero is recommended, as a share of the replaced hero's power. */
const LEAST_GAIN = 0.03;
/**
 * The least gain for which a hero who is no guard is recommended in the place of the only guard, as a share of the
 * guard's power.
 */
const GUARD_GAIN = 1.5;
/** A hero who is this many grades higher can replace the only guard like any other hero. */
const GRADES_ABOVE_GUARD = 2;
/** The least gain that calls for a successor, as a share of the line-up's power. */
const FELT_SHARE = 0.003;
/** At most this many heroes outside the line-up are compared in all places. */
const MOST_COMPARED = 5;

const awakened = (hero: HeroVo): Values => awakeningRules.gains(hero, hero.job, hero.quality);

/** Heroes outside the line-up who would make it stronger. */
export class Joiners {
  static get instance(): Joiners {
    return single(Joiners);
  }

  private known?: { at: number; team: readonly Fighter[]; best?: Joiner; next?: Expected };

  /** Worked out again only after a change of the line-up, or one that red dots depend on, as signs ask all the time. */
  private get all() {
    const [at, team] = [RoleData.instance.noteChange, fighters()];
    if (this.known?.at !== at || this.known.team !== team) {
      const best = findBest();
      this.known = { at, team, best, next: best ? undefined : findNext() };
    }
    return this.known;
  }
  get best(): Joiner | undefined {
    return this.all.best;
  }
  /** The hero who will get the next place that opens, if no hero can join now. */
  get next(): Expected | undefined {
    return this.all.next;
  }
}

/** The most promising heroes outside the line-up, one of each kind: those who would be best in the weakest place. */
function candidates(): HeroVo[] {
  const role = RoleData.instance;
  const kinds = new Map<number, HeroVo>();
  for (const hero of role.getChooseHeros()) {
    if (hero.fighting > (kinds.get(hero.heroId)?.fighting ?? 0)) kinds.set(hero.heroId, hero);
  }
  const [weakest] = fighters().toSorted((a, b) => a.hero.fighting - b.hero.fighting);
  const worths = new Map([...kinds.values()].map((hero) => [hero, worthAt(hero, weakest).grown]));
  return [...worths.keys()].sort((a, b) => worths.get(b)! - worths.get(a)!).slice(0, MOST_COMPARED);
}

const findBest = (): Joiner | undefined => mostOf(candidates().flatMap((hero) => bestPlaceOf(hero) ?? []));

/** The stage that opens the next place in front, if it is near. */
function nextPlaceAt(): number | undefined {
  const { onHeroList, dungeonId } = RoleData.instance;
  const stage = onHeroList.find(({ id, openLv }) => !id && openLv)?.openLv ?? 0;
  return stage && stage < dungeonId + STAGES_AHEAD ? stage : undefined;
}

/**
 * The hero who will get the next place in front. A better hero from the road may join before that, and then gets it.
 */
function findNext(): Expected | undefined {
  const stage = nextPlaceAt();
  // The line-up is empty while another player signs in.
  if (!stage || !fighters().length) return undefined;
  const heroes = [...candidates(), ...companionsBefore(stage)];
  const promises = new Map(heroes.map((hero) => [hero, worthAt(hero, undefined).grown]));
  const [hero] = heroes.sort((a, b) => promises.get(b)! - promises.get(a)!);
  return hero?.id ? { hero, stage } : undefined;
}

/** Heroes who will join on the road up to a stage, and whom the player doesn't have yet. */
function companionsBefore(stage: number): HeroVo[] {
  const known = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  return BattleDefinition.instance.rewardIds
    .filter(({ id }) => id > TargetData.instance.hasRewardId && id <= stage)
    .flatMap(({ city_reward }) => heroesIn(city_reward))
    .filter((kind) => !known.has(kind))
    .map(newHero);
}

/**
 * A hero who would be noticeably better in the place of `fighter`. That can be the place of the player's own figure,
 * though nothing else advises players to replace it.
 */
export function successorOf(fighter: Fighter): HeroVo | undefined {
  const { fighting } = fighter.hero;
  const felt = RoleData.instance.power * FELT_SHARE;
  return candidates().find((hero) => {
    const gain = worthAt(hero, fighter).grown - fighting;
    return gain >= felt && isWorth(hero, fighter.hero, gain);
  });
}

/**
 * Whether a new hero should replace `before` for this gain. With `waits`, a small gain isn't enough while a new place
 * opens soon.
 */
const isWorth = (hero: HeroVo, before: HeroVo, gain: number, waits = true): boolean =>
  gain > leastGain(hero, before, waits) && !isMissedAfter(hero, before);

/** The guard in front, if there is exactly one. */
export function onlyGuard(): HeroVo | undefined {
  const guards = fighters().filter(({ hero }) => hero.job === Jobs.guard && hero.teamPos <= LAST_FRONT);
  return guards.length === 1 ? guards[0].hero : undefined;
}

/** The least gain for which a new hero should replace `before`. */
function leastGain(hero: HeroVo, before: HeroVo, waits: boolean): number {
  const isFarAbove = hero.quality >= before.quality + GRADES_ABOVE_GUARD;
  const isNeeded = before.id === onlyGuard()?.id && hero.job !== Jobs.guard && !isFarAbove;
  const usual = waits && hero.quality === before.quality && nextPlaceAt() ? SHARE_WHILE_WAITING : LEAST_GAIN;
  return (isNeeded ? GUARD_GAIN : usual) * before.fighting + unionLost(hero, before);
}

/** Power that the others lose because the new hero comes from another country than all of them. */
function unionLost(hero: HeroVo, before: HeroVo): number {
  const standing = RoleData.instance.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_FRONT);
  const isParted = areUnited(standing.map(({ country }) => country)) && hero.country !== before.country;
  const others = standing.reduce((sum, { fighting }) => sum + fighting, -before.fighting);
  return isParted && before.teamPos <= LAST_FRONT ? (others * tuned(Tuning.countryBonus)) / 100 : 0;
}

/** The hero to recommend for the place of `fighter`, or null. Red dots follow the same rules. */
export function bestFor(heroes: readonly HeroVo[], fighter: Fighter): HeroVo | null {
  const gains = heroes.map((hero) => worthAt(hero, fighter).grown - fighter.hero.fighting);
  const fits = heroes.filter((hero, k) => isWorth(hero, fighter.hero, gains[k]));
  const most = Math.max(...fits.map((hero) => gains[heroes.indexOf(hero)]));
  return fits.find((hero) => gains[heroes.indexOf(hero)] === most) ?? null;
}

/** The joiner with the highest promise, so that nobody joins who would soon be replaced by another one. */
const mostOf = <J extends Joiner>(joiners: J[]): J | undefined =>
  joiners.reduce<J | undefined>((best, one) => (best && best.promise >= one.promise ? best : one), undefined);

/** The places of heroes whom a new one could replace, with the gain there. It can be a loss. */
function takenPlacesOf(hero: HeroVo): Succession[] {
  // Growth passes on to the new hero, so only the grade matters. Players are never advised to replace their own figure.
  const below = fighters().filter(({ hero: { heroId, quality } }) => heroId > LAST_LEAD && quality <= hero.quality);
  return below.map((fighter) => {
    const { hero: before } = fighter;
    const gain = worthAt(hero, fighter).grown - before.fighting;
    return { hero, place: before.teamPos, before, gain, promise: gain };
  });
}

/**
 * The hero of the line-up whom a new one could replace as well as not, and whether the new one is a little stronger.
 * Players can then choose whom they like better: the other hero isn't advised again for the small difference.
 */
export function rivalOf(hero: HeroVo): { rival: HeroVo; isStronger: boolean } | undefined {
  const guard = hero.job === Jobs.guard ? undefined : onlyGuard();
  const equals = takenPlacesOf(hero).filter(({ before, gain }) => {
    const lost = unionLost(hero, before) - gain;
    return before.id !== guard?.id && lost <= LEAST_GAIN * (before.fighting - lost) && !isMissedAfter(hero, before);
  });
  const { before: rival, gain } = mostOf(equals.filter(({ place }) => place <= LAST_FRONT)) ?? mostOf(equals) ?? {};
  return rival && { rival, isStronger: gain! > LEAST_GAIN * rival.fighting };
}

/**
 * The best place for a hero from outside, and the gain there. A hero who `waits` replaces nobody for a small gain if
 * another place opens soon.
 */
export function bestPlaceOf(hero: HeroVo, waits = true): Joiner | undefined {
  const free = RoleData.instance.onHeroList.find(({ id, openLv }) => id <= 0 && openLv <= 0);
  if (free) {
    const { now, grown } = worthAt(hero, undefined);
    return { hero, place: free.teamPos, gain: now, promise: grown };
  }
  const better = takenPlacesOf(hero).filter(({ before, gain }) => isWorth(hero, before, gain, waits));
  const [best, inFront] = [better, better.filter(({ place }) => place <= LAST_FRONT)].map(mostOf);
  // Players hardly see the reserve fight, so a place in front is better even for a smaller gain.
  return inFront && inFront.gain * FIELD_FACTOR >= best!.gain ? inFront : best;
}

/**
 * The pieces that a new hero wears in the place of another: at first those that fit, and after the succession all, cut
 * to fit.
 */
function dressed(hero: HeroVo, left: readonly Piece[]): { now: Piece[]; grown: Piece[] } {
  const ownPieces = piecesOf(hero.id);
  const missing = left.filter(({ type }) => !ownPieces.some((piece) => piece.type === type));
  const worn = [...ownPieces, ...missing.map((piece) => recut(piece, hero))];
  const now = [...ownPieces, ...missing.filter((piece) => canWear(piece, hero))];
  return { now, grown: [...worn, ...EquipData.instance.dressing(hero, worn)] };
}

/**
 * The values of a hero from outside in the place of `before`, or in a free one: at first with the equipment that is
 * left there, and then with all growth that passes on.
 */
function valuesAt(hero: HeroVo, before: Fighter | undefined) {
  const formations = formationsWith();
  const worn = dressed(hero, before ? piecesOf(before.hero.id) : []);
  // Gains that all heroes share are read from any hero of the line-up.
  const [first] = fighters();
  const { rest, hero: model } = before ?? first;
  const others = before ? awakened(model) : total(awakened(model), carriedBy(model.id));
  const shared = total(minus(rest, others), awakened(hero));
  const at = (growth: Parameters<typeof grownOf>[1], pieces: Piece[]) =>
    total(raised(total(formations, grownOf(hero, growth), wornOf(pieces))), shared);
  const limits = heroRules.trainingLimits(hero.quality, RoleData.instance.level);
  const growth = before ? succession(hero, before.hero, limits)[0] : { level: heroLevelInReach(hero) };
  return { growth, now: at({}, worn.now), grown: at(growth, worn.grown) };
}

/** The power of a hero in the place of that fighter, or in a free one. */
export function worthAt(hero: HeroVo, before: Fighter | undefined): Worth {
  const { now, grown } = valuesAt(hero, before);
  return { now: fightingOf(now), grown: fightingOf(grown) };
}

/**
 * A hero whom the player doesn't have yet, as strong as in the present line-up. `before` is the hero whose growth would
 * pass on.
 */
export function foretell(kind: number): { hero: HeroVo; before?: HeroVo } {
  const hero = newHero(kind);
  const place = bestPlaceOf(hero);
  const others = fighters().filter(({ hero: { heroId } }) => heroId > LAST_LEAD);
  const weakest = others.toSorted((a, b) => a.hero.fighting - b.hero.fighting)[0];
  const before = place ? others.find((fighter) => fighter.hero === place.before) : weakest;
  const { growth, grown } = valuesAt(hero, before);
  for (const key of VALUES) hero[valueNames[key]] = Math.floor(grown[key] ?? 0);
  return { hero: assign(hero, { ...growth, fighting: fightingOf(grown) }), before: before?.hero };
}
