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
import { fits } from '../equip/rules';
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

/** Power of a newcomer in a place: as he is, and with all that the one before passes on, or all levels that can be paid. */
interface Worth {
  now: number;
  grown: number;
}

/** A hero outside the line-up who would make it stronger. */
export interface Joiner {
  hero: HeroVo;
  place: number;
  /** The hero who makes room. */
  before?: HeroVo;
  /** What the line-up gains as soon as the newcomer stands there. */
  gain: number;
  /** What it gains once the newcomer has grown. */
  promise: number;
}

/** Somebody who waits for a place in front, and the stage that opens it. */
interface Expected {
  hero: HeroVo;
  stage: number;
}

/** How many stages before a place opens players hear who will take it. */
const STAGES_AHEAD = 25;
/**
 * Least gain of a successor of the same grade, in parts of a hero's power, for a newcomer not to wait for the next
 * place.
 */
const SHARE_WHILE_WAITING = 0.2;
/** How many times the power others have to bring to go before somebody whom the player has waited for. */
const LONGED_FOR_FACTOR = 1.25;
/** By how much less a newcomer may gain in a place where he fights from the start, compared with the best place. */
const FIELD_FACTOR = 3;
/** Least gain for which a newcomer is recommended, in parts of a hero's power. */
const LEAST_GAIN = 0.03;
/** Least gain of somebody who takes the only guard's place and is none, in parts of the guard's power. */
const GUARD_GAIN = 1.5;
/** Whoever is this many grades higher makes up for a guard: the team then wins as its power says. */
const GRADES_ABOVE_GUARD = 2;
/** Least gain of a successor that is felt, in parts of the line-up's power. */
const FELT_SHARE = 0.003;
/** How many heroes outside are looked at more closely. */
const MOST_COMPARED = 3;

const awakened = (hero: HeroVo): Values => awakeningRules.gains(hero, hero.job, hero.quality);

/** Heroes outside the line-up who would be stronger than one in it. */
export class Joiners {
  static get instance(): Joiners {
    return single(Joiners);
  }

  private known?: { at: number; best?: Joiner; next?: Expected };

  /** Reckoned anew when something has changed that red dots hang on: signs ask for it again and again. */
  private get all() {
    const at = RoleData.instance.noteChange;
    if (this.known?.at !== at) {
      const best = findBest();
      this.known = { at, best, next: best ? undefined : findNext() };
    }
    return this.known;
  }
  get best(): Joiner | undefined {
    return this.all.best;
  }
  /** Who joins as soon as there is another place, where nobody can just now. */
  get next(): Expected | undefined {
    return this.all.next;
  }
}

/** Heroes who come with a victory on the road, and are promised long before. */
class Companions {
  private readonly kinds = new Set(
    BattleDefinition.instance.rewardIds.flatMap(({ city_reward }) => heroesIn(city_reward)),
  );

  /** The power that somebody promises, by which newcomers are compared. */
  weigh(hero: HeroVo, promise: number): number {
    return this.kinds.has(hero.heroId) ? promise * LONGED_FOR_FACTOR : promise;
  }
}

/** What a hero is by nature, which stays when growth passes on. */
const promiseOf = (hero: HeroVo): number => hero.quality * 1e9 + hero.fighting;

/** Heroes outside the line-up who could be worth a place, one of each kind. */
function candidates(): HeroVo[] {
  const role = RoleData.instance;
  const kinds = new Map<number, HeroVo>();
  for (const hero of role.getChooseHeros()) {
    if (hero.fighting > (kinds.get(hero.heroId)?.fighting ?? 0)) kinds.set(hero.heroId, hero);
  }
  return [...kinds.values()].sort((a, b) => promiseOf(b) - promiseOf(a)).slice(0, MOST_COMPARED);
}

const findBest = (): Joiner | undefined => mostOf(candidates().flatMap((hero) => bestPlaceOf(hero) ?? []));

/** The stage that opens the next place in front, if it comes soon. */
function nextPlaceAt(): number | undefined {
  const { onHeroList, dungeonId } = RoleData.instance;
  const stage = onHeroList.find(({ id, openLv }) => !id && openLv)?.openLv ?? 0;
  return stage && stage < dungeonId + STAGES_AHEAD ? stage : undefined;
}

/** Nobody is promised a place that a better companion from the road will have taken by then. */
function findNext(): Expected | undefined {
  const stage = nextPlaceAt();
  // Nobody fights yet while the next player signs in.
  if (!stage || !fighters().length) return undefined;
  const heroes = [...candidates(), ...companionsBefore(stage)];
  const promises = new Map(
    heroes.map((hero) => [hero, single(Companions).weigh(hero, worthAt(hero, undefined).grown)]),
  );
  const [hero] = heroes.sort((a, b) => promises.get(b)! - promises.get(a)!);
  return hero?.id ? { hero, stage } : undefined;
}

/** Heroes who will have joined on the road when a stage is reached, and whom the player doesn't have yet. */
function companionsBefore(stage: number): HeroVo[] {
  const known = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  return BattleDefinition.instance.rewardIds
    .filter(({ id }) => id > TargetData.instance.hasRewardId && id <= stage)
    .flatMap(({ city_reward }) => heroesIn(city_reward))
    .filter((kind) => !known.has(kind))
    .map(newHero);
}

/**
 * Somebody outside who would be felt in a fighter's place. The player hears of successors of the lead figure, too, but only
 * there: nobody is advised to leave it at home.
 */
export function successorOf(fighter: Fighter): HeroVo | undefined {
  const { fighting } = fighter.hero;
  const felt = RoleData.instance.power * FELT_SHARE;
  return candidates().find((hero) => {
    const gain = worthAt(hero, fighter).grown - fighting;
    return gain >= felt && isWorth(hero, fighter.hero, gain);
  });
}

/** Whether a newcomer who would add so much power in another's place is recommended, be it instead of a wait. */
const isWorth = (hero: HeroVo, before: HeroVo, gain: number, waits = true): boolean =>
  gain > leastGain(hero, before, waits) && !isMissedAfter(hero, before);

/** The guard in front, if there is only one. */
export function onlyGuard(): HeroVo | undefined {
  const guards = fighters().filter(({ hero }) => hero.job === Jobs.guard && hero.teamPos <= LAST_FRONT);
  return guards.length === 1 ? guards[0].hero : undefined;
}

/** Power that a newcomer has to add in another's place. */
function leastGain(hero: HeroVo, before: HeroVo, waits: boolean): number {
  const isFarAbove = hero.quality >= before.quality + GRADES_ABOVE_GUARD;
  const isNeeded = before.id === onlyGuard()?.id && hero.job !== Jobs.guard && !isFarAbove;
  const usual = waits && hero.quality === before.quality && nextPlaceAt() ? SHARE_WHILE_WAITING : LEAST_GAIN;
  return (isNeeded ? GUARD_GAIN : usual) * before.fighting + unionLost(hero, before);
}

/** What all others lose if heroes of one country are parted by somebody of another. */
function unionLost(hero: HeroVo, before: HeroVo): number {
  const standing = RoleData.instance.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_FRONT);
  const isParted = areUnited(standing.map(({ country }) => country)) && hero.country !== before.country;
  const others = standing.reduce((sum, { fighting }) => sum + fighting, -before.fighting);
  return isParted && before.teamPos <= LAST_FRONT ? (others * tuned(Tuning.countryBonus)) / 100 : 0;
}

/** The hero to recommend for a fighter's place, if any: the same as red dots call for. */
export function bestFor(heroes: readonly HeroVo[], fighter: Fighter): HeroVo | null {
  const gains = heroes.map((hero) => worthAt(hero, fighter).grown - fighter.hero.fighting);
  const fits = heroes.filter((hero, k) => isWorth(hero, fighter.hero, gains[k]));
  const most = Math.max(...fits.map((hero) => gains[heroes.indexOf(hero)]));
  return fits.find((hero) => gains[heroes.indexOf(hero)] === most) ?? null;
}

function mostOf(joiners: Joiner[]): Joiner | undefined {
  const weightOf = ({ hero, promise }: Joiner) => single(Companions).weigh(hero, promise);
  return joiners.reduce<Joiner | undefined>(
    (best, one) => (best && weightOf(best) >= weightOf(one) ? best : one),
    undefined,
  );
}

/**
 * The place of the line-up where a hero from outside would make it strongest, and by how much. One who `waits` takes
 * nobody's place for a little if another one opens soon.
 */
export function bestPlaceOf(hero: HeroVo, waits = true): Joiner | undefined {
  const free = RoleData.instance.onHeroList.find(({ id, openLv }) => id <= 0 && openLv <= 0);
  if (free) {
    const { now, grown } = worthAt(hero, undefined);
    return { hero, place: free.teamPos, gain: now, promise: grown };
  }
  // As all growth passes on, the grade decides. Players are never advised to leave their own figure at home.
  const below = fighters().filter(({ hero: { heroId, quality } }) => heroId > LAST_LEAD && quality <= hero.quality);
  const places = below.map((fighter): Joiner => {
    const { hero: before } = fighter;
    const gain = worthAt(hero, fighter).grown - before.fighting;
    return { hero, place: before.teamPos, before, gain, promise: gain };
  });
  const better = places.filter(({ before, gain }) => isWorth(hero, before!, gain, waits));
  const [best, inFront] = [better, better.filter(({ place }) => place <= LAST_FRONT)].map(mostOf);
  // Newcomers in reserve are hardly seen, so a place in front may gain a little less.
  return inFront && inFront.gain * FIELD_FACTOR >= best!.gain ? inFront : best;
}

/** What a newcomer wears in another's place: what fits, and once he is the successor, all of it, cut for him. */
function dressed(hero: HeroVo, left: readonly Piece[]): { now: Piece[]; grown: Piece[] } {
  const ownPieces = piecesOf(hero.id);
  const missing = left.filter(({ type }) => !ownPieces.some((piece) => piece.type === type));
  const worn = [...ownPieces, ...missing.map((piece) => recut(piece, hero))];
  const now = [...ownPieces, ...missing.filter((piece) => fits(piece, hero))];
  return { now, grown: [...worn, ...EquipData.instance.dressing(hero, worn)] };
}

/**
 * What a hero from outside would have in the place of another, who passes on equipment and whatever else is worn, and all
 * growth if the player likes; or in a free one.
 */
function valuesAt(hero: HeroVo, before: Fighter | undefined) {
  const formations = formationsWith();
  const worn = dressed(hero, before ? piecesOf(before.hero.id) : []);
  // What all have is told of each of them.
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

/** A hero's power in that fighter's place, now and once grown. */
export function worthAt(hero: HeroVo, before: Fighter | undefined): Worth {
  const { now, grown } = valuesAt(hero, before);
  return { now: fightingOf(now), grown: fightingOf(grown) };
}

/** Somebody who hasn't joined yet, as strong as in the line-up of today, and whose growth that is, if anybody's. */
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
