import { Functions } from '../../src/config/functions';
import { raiseEvenly } from '../../src/config/growth';
import { callings } from '../../src/growth/beasts/rules';
import { flag, id, optional } from '../core/body';
import { did } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { beastNumber, feed, requireBeast } from '../growth/beasts';
import { petTracks, waitingPets } from '../growth/pets';
import { sleepers, stoneTracks } from '../growth/weapons';
import { callingOfHero, lessonOf, noteFavoured } from '../mainscene/lostStage';
import { dress } from './equipment';
import { cuts, enhance, refine, type Track } from './equipmentGrowth';
import { formationTracks } from './formations';
import { type Hero, heroRecord, lineUp, sharedGains } from './heroes';
import { type Piece, tellPiece, wornBy } from './pieces';
import { advance, goOn, riseStar, train } from './training';

// Grows the whole line-up with one request, and puts equipment on where it is missing. Each step has the same price and
// limits as in the request for that step alone. Steps that use up another hero are left to the player.

const trained = ({ atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt }: Hero): number => atkLtCnt + defLtCnt + mdefLtCnt + hpLtCnt;
const sum = <T>(all: readonly T[], of: (one: T) => number): number => all.reduce((sum, one) => sum + of(one), 0);
const cut = (piece: Piece): number => sum(cuts, ({ level }) => level(piece));

/** What grows by its own materials and belongs to the player, not to a hero. */
const common = {
  weapons: { fun: Functions.weapons, tracksOf: stoneTracks },
  pets: { fun: Functions.pets, tracksOf: petTracks },
  formations: { fun: Functions.formations, tracksOf: formationTracks },
};
const levelsOf = (player: Player, kind: keyof typeof common): number =>
  sum(common[kind].tracksOf(player), ({ level }) => level());

/** How many steps of each kind were taken so far. */
const stepsOf = (player: Player, team: Hero[], worn: Piece[]) => ({
  levels: sum(team, ({ level }) => level),
  advances: sum(team, ({ stages }) => stages),
  stars: sum(team, ({ star }) => star),
  training: sum(team, trained),
  enhancing: sum(worn, enhance.level),
  refining: sum(worn, refine.level),
  gems: sum(worn, cut),
  weapons: levelsOf(player, 'weapons'),
  pets: levelsOf(player, 'pets'),
  formations: levelsOf(player, 'formations'),
});

/**
 * Most steps that one request may take, as all other players wait meanwhile. Even the materials of months need only two
 * thirds of them. A second tap takes the rest.
 */
const MOST_STEPS = 4000;

/** The steps of one request. */
class Raise {
  private left = MOST_STEPS;

  constructor(private player: Player) {}

  /** Takes all steps that can be paid, the lowest first, if the function is open. Returns the first refusal. */
  all<T>(
    fun: number | undefined,
    those: readonly T[],
    at: (one: T) => number,
    step: (one: T) => void,
  ): Refusal | undefined {
    if (fun && !isOpen(this.player, fun)) return undefined;
    let reason: Refusal | undefined;
    raiseEvenly(those, at, (one) => {
      if (this.left <= 0) return false;
      this.left--;
      try {
        step(one);
        return true;
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
        reason ??= error;
        return false;
      }
    });
    return reason;
  }
}

/** Wakes all weapons or pets that can be woken, and returns the ids of those that are awake now. */
function wake(raise: Raise, fun: number, asleep: ReturnType<typeof sleepers>): number[] {
  raise.all(
    fun,
    asleep,
    ({ isAwake }) => Number(isAwake()),
    ({ wake }) => wake(),
  );
  return asleep.filter(({ isAwake }) => isAwake()).map(({ id }) => id);
}

/**
 * Grows the heroes. Stones for stars go only to the favourite, if there is one. If that brings no star, the favourite
 * is trained first. Returns the refusal that has kept levels from rising.
 */
function raiseHeroes(player: Player, raise: Raise, team: Hero[], favourite: number): Refusal | undefined {
  const favoured = team.filter(({ id }) => id === favourite);
  const stars = sum(favoured, ({ star }) => star);
  const reason = raise.all(
    undefined,
    team,
    ({ level }) => level,
    (hero) => goOn(player, hero),
  );
  raise.all(
    Functions.breakthrough,
    team,
    ({ stages }) => stages,
    (hero) => advance(player, hero, 0),
  );
  raise.all(
    Functions.heroStars,
    favourite ? favoured : team,
    ({ star }) => star,
    (hero) => riseStar(player, hero),
  );
  const first = sum(favoured, ({ star }) => star) > stars ? [] : favoured;
  for (const pupils of [first, team]) raise.all(Functions.training, pupils, trained, (hero) => train(player, hero));
  return reason;
}

function raisePieces(player: Player, raise: Raise, worn: Piece[]): void {
  const improve = (fun: number, tracks: Track[]) =>
    raise.all(
      fun,
      worn.flatMap((piece) => tracks.map((track) => ({ piece, track }))),
      ({ piece, track }) => track.level(piece),
      ({ piece, track }) => track.rise(player, piece),
    );
  improve(Functions.enhancing, [enhance]);
  improve(Functions.refining, [refine]);
  improve(Functions.gems, cuts);
}

const heroRecords = (player: Player): ReturnType<typeof heroRecord>[] => {
  const shared = sharedGains(player);
  return lineUp(player).map((hero) => heroRecord(player, hero, shared));
};

const noSteps = {
  levels: 0,
  advances: 0,
  stars: 0,
  training: 0,
  enhancing: 0,
  refining: 0,
  gems: 0,
  weapons: 0,
  pets: 0,
  formations: 0,
  dressing: 0,
  waking: 0,
};

/** Gives one beast everything that beasts grow by. Nothing else grows. */
function feedAlone(player: Player, beast: number) {
  const beasts = feed(player, beast);
  if (!beasts) throw new Refusal(Codes.missing);
  did(player, 'power', 0);
  return { heroes: heroRecords(player), steps: { ...noSteps, beasts }, woken: [] as number[] };
}

/** Grows the line-up. One beast gets what beasts grow by, if the player has chosen one. */
function raiseTeam(player: Player, favourite: number, beast: number) {
  const raise = new Raise(player);
  const team = lineUp(player);
  const dressing = dress(player, team);
  const worn = team.flatMap(({ id }) => wornBy(player, id));
  const woken = wake(raise, Functions.weapons, sleepers(player));
  const before = stepsOf(player, team, worn);
  wake(raise, Functions.pets, waitingPets(player));
  const reason = raiseHeroes(player, raise, team, favourite);
  raisePieces(player, raise, worn);
  for (const { fun, tracksOf } of Object.values(common)) {
    raise.all(
      fun,
      tracksOf(player),
      ({ level }) => level(),
      ({ rise }) => rise(),
    );
  }

  const now = stepsOf(player, team, worn);
  for (const kind of Object.keys(now) as (keyof typeof now)[]) now[kind] -= before[kind];
  const beasts = beast ? feed(player, beast) : 0;
  const steps = { ...now, dressing, waking: woken.length, beasts };
  if (dressing + now.enhancing + now.refining + now.gems) for (const piece of worn) tellPiece(player, piece);
  else if (!sum(Object.values(steps), Number)) throw reason ?? new Refusal(Codes.missing);
  if (now.enhancing) did(player, 'strengthen', now.enhancing);
  did(player, 'power', 0);
  return { heroes: heroRecords(player), steps, woken };
}

export const teamGrowthFeature = {
  requests: {
    /** Takes all steps that the line-up can take and pay, or only those of a beast. */
    TEAM_UP: request(
      { favourite: optional(id, 0), beast: optional(beastNumber, 0), isAlone: optional(flag, false) },
      (player, { favourite, beast, isAlone }) => {
        requireOpen(player, Functions.teamGrowth);
        // Checked first: a later refusal would leave the client without news of what has grown by then.
        if (beast) requireBeast(player, beast);
        const raised = beast && isAlone ? feedAlone(player, beast) : raiseTeam(player, favourite, beast);
        const hero = lineUp(player).find(({ id }) => id === favourite);
        if (hero && (raised.steps.stars || raised.steps.training)) noteFavoured(player, callingOfHero(hero));
        if (raised.steps.beasts) noteFavoured(player, callings[beast]);
        return { ...raised, ...lessonOf(player) };
      },
    ),
  },
} satisfies Feature;
