import { CITY, EXIT, GENERAL, GUARD, NOTHING } from '../../../content/tables/secret_type';
import type { EndRecord } from '../../../src/battle/records';
import { assign } from '../../../src/engine/assign';
import type { MiJingEffVo, MiJingShJVo, MiJingVo } from '../../../src/modes/realm/tables';
import { startBattle } from '../../battle/battles';
import { countDeed } from '../../core/deeds';
import { exchange, grantQuietly, pay } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { heroes, heroRowOf } from '../../player/heroes';
import { spoilsOf } from './boss';
import { clearSpot, type Journey, journeyOf, realmRowOf, type Spot, SUMMONING, spotPrice } from './journey';
import { foesAt, healHeroes, keepHealth, ownSide, woundFoes } from './squads';

// What players do at the points of the realm.

const happenings = rows<Row<typeof MiJingShJVo>>('secret_random');
const blessings = rows<Row<typeof MiJingEffVo>>('secret_effect');

/** The column with the reward for a fight, by kind of point. */
export const spoilColumns: Record<number, keyof Row<typeof MiJingVo>> = {
  [GENERAL]: 'wj_reward',
  [CITY]: 'city_reward',
  [GUARD]: 'monster_reward',
  [EXIT]: 'boss_reward',
};
const isFight = ({ kind, isAwake }: Spot): boolean => kind in spoilColumns || (kind === SUMMONING && isAwake);

/** Clears a point. Tasks count this as exploring the realm. */
function finish(player: Player, spot: Spot): void {
  clearSpot(spot);
  countDeed(player, 'realm');
}

function fight(player: Player, journey: Journey, spot: Spot): EndRecord | undefined {
  const team = spot.kind === GENERAL ? journey.lone : journey.squad;
  // The squad can change during the fight. Those who have fought keep their wounds.
  const fighters = [...team.keys()];
  const { kind, foes } = spot;
  if (kind === EXIT && journey.isOpen) throw new Refusal(Codes.missing);
  const before = foesAt(spot);
  const { stage } = journey;
  return startBattle(player, {
    foes: before,
    own: ownSide(player, journey, team),
    takes() {
      pay(player, spotPrice(spot));
      spot.isPaid = true;
    },
    settle(won, left) {
      // The realm may have changed during the fight, or friends have beaten the boss.
      if (journeyOf(player).spots.get(spot.id) !== spot || spot.foes !== foes) return undefined;
      keepHealth(player, journey, fighters, left.own.fighters);
      const isBeaten = woundFoes(spot, before, left.foes.fighters);
      if (kind === SUMMONING) journey.fight++;
      if (!won && !isBeaten) return undefined;
      const reward = kind === SUMMONING ? spoilsOf(journey) : `[drop:${realmRowOf(journey)[spoilColumns[kind]]}:1]`;
      if (kind === EXIT) {
        journey.isOpen = true;
        journey.passed = Math.max(journey.passed, stage);
        countDeed(player, 'realm');
      } else finish(player, spot);
      return { rewards: grantQuietly(player, reward) };
    },
  });
}

/** Share of a hero's health that an event gives back. */
const HEALED_PART = 0.3;
/** The share of a hero's health that events always leave. */
const LEAST_LEFT = 0.1;
const [FOUND, RECOVERS, HURT] = [0, 1, 2];

/** An event by chance: the player finds something, or a hero recovers or is hurt. */
function adventure(player: Player, journey: Journey) {
  const { world } = player;
  const { id: randomId, type } = world.pick(happenings.all, ({ pro }) => pro);
  if (type === FOUND) return { randomId, type: 0, res: grantQuietly(player, find(journey, 'box_reward')) };
  const hero = heroes(player).get(world.pick([...journey.squad.keys()])) ?? [...heroes(player).values()][0];
  const left = journey.health.get(hero.id) ?? 1;
  if (type === RECOVERS) journey.health.set(hero.id, Math.min(1, left + HEALED_PART));
  if (type === HURT) journey.health.set(hero.id, Math.max(Math.min(left, LEAST_LEFT), left - LEAST_LEFT));
  return { randomId, type: Number(type === RECOVERS), heroId: heroRowOf(hero).id };
}

const find = (journey: Journey, column: keyof Row<typeof MiJingVo>): string =>
  `[drop:${realmRowOf(journey)[column]}:1]`;

/** The column with the reward, for kinds of points where something is found. */
const finds: Record<number, keyof Row<typeof MiJingVo>> = {
  3: 'hole_reward',
  4: 'village_reward',
  5: 'box_reward',
  6: 'cardbox_reward',
};
const [SIGN, WELL, TRADER] = [8, 9, 10];

function happens(
  player: Player,
  journey: Journey,
  spot: Spot,
): { res?: string; random?: ReturnType<typeof adventure> } {
  const { kind } = spot;
  if (kind === SUMMONING) {
    pay(player, spotPrice(spot));
    assign(spot, { isPaid: true, isAwake: true });
    return {};
  }
  if (kind in finds) {
    const res = player.quietly(() => exchange(player, spotPrice(spot), find(journey, finds[kind])));
    finish(player, spot);
    return { res };
  }
  // Friends have beaten the boss there.
  if (kind === NOTHING) throw new Refusal(Codes.changed);
  if (kind !== SIGN && kind !== WELL && kind !== TRADER) throw new Refusal(Codes.missing);
  if (kind === WELL) healHeroes(journey, HEALED_PART);
  const random = kind === TRADER ? adventure(player, journey) : undefined;
  finish(player, spot);
  return { random };
}

/**
 * Does what there is to do at a point. A fight begins, or the answer comes at once, with what `tells` returns about the
 * realm.
 */
export function actAt<T extends object>(player: Player, journey: Journey, spot: Spot, tells: () => T) {
  return isFight(spot) ? fight(player, journey, spot) : { ...happens(player, journey, spot), ...tells() };
}

const OFFER_COUNT = 3;

/**
 * Blessings to choose from at an altar. They are of different kinds, and better ones are rare. An altar always offers
 * the same.
 */
export function offersAt(player: Player, spot: Spot): number[] {
  while (spot.offers.length < OFFER_COUNT) {
    const met = spot.offers.map((id) => blessings.find(id)!.type);
    const others = blessings.all.filter(({ type }) => !met.includes(type));
    spot.offers.push(player.world.pick(others, ({ pro }) => pro).id);
  }
  return spot.offers;
}

export function chooseBlessing(player: Player, journey: Journey, spot: Spot, blessing: number): void {
  if (!spot.offers.includes(blessing)) throw new Refusal(Codes.missing);
  journey.blessings.push(blessing);
  finish(player, spot);
}
