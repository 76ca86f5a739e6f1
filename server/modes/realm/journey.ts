import { metAt } from '../../../content/tables/realmFoes';
import { CITY, EXIT, GENERAL, GUARD, NOTHING } from '../../../content/tables/secret_type';
import { Functions } from '../../../src/config/functions';
import { assign } from '../../../src/engine/assign';
import type { MiJingChangeEvent1 } from '../../../src/modes/realm/MiJingEvents';
import type { MiJingPosVo, MiJingVo, MiJingWfVo } from '../../../src/modes/realm/tables';
import { LAST_FRONT, LAST_RESERVE, MOST_IN_FRONT } from '../../../src/player/lineUp/rules';
import { midnight } from '../../core/days';
import { slice } from '../../core/feature';
import { requireOpen } from '../../core/gates';
import type { Player, Push } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { seeded } from '../../core/seeded';
import { type Row, rows } from '../../core/tables';
import type { Zone } from '../../core/world';
import { lineUp } from '../../player/heroes';

// A player's journey through the secret realm. The realm changes every second midnight, and everybody begins anew.

/** Push: the highest stage that the player has entered. */
const REACHED: Push<MiJingChangeEvent1> = 7019;
/** Days after which the realm changes. */
export const PERIOD_DAYS = 2;
export const SUMMONING = 14;
export const ALTAR = 16;

export const stages = rows<Row<typeof MiJingVo>>('secret_main', 'stage');
export const points = rows<Row<typeof MiJingPosVo> & { point_coding: number }>('secret_point');
const spotKinds = rows<Row<typeof MiJingWfVo>>('secret_type');

/** What is at a point of the map now. */
export interface Spot {
  id: number;
  kind: number;
  /** Group of monsters. */
  foes: number;
  /** The health that wounded monsters have left, by their ids. Others have all of it. */
  wounds: Map<number, number>;
  /** Whether the player has paid the price of the event. */
  isPaid: boolean;
  /** Whether the boss was called up there. */
  isAwake: boolean;
  /** The blessings that an altar offers. */
  offers: number[];
}

const newJourney = () => ({
  /** The present stage; 0 before the player has chosen one. */
  stage: 0,
  spots: new Map<number, Spot>(),
  /** The point where the player's figure stands. */
  point: 0,
  /** Whether the guard of the way to the next stage is beaten. */
  isOpen: false,
  /** The number of the next fight against the boss that was called up. */
  fight: 1,
  blessings: [] as number[],
  /** Places by hero: of the squad, and of the hero who fights alone. */
  squad: new Map<number, number>(),
  lone: new Map<number, number>(),
  /** Friends who were asked for help against the boss, those who have helped, and when neighbours will come. */
  asked: new Set<number>(),
  helped: new Set<number>(),
  coming: new Map<number, number>(),
});

const saved = slice('journey', (player: Player) => {
  const met = stages.all.filter(({ stage }) => metAt(stage) <= player.past).length;
  return {
    ...newJourney(),
    /** The highest stage that the player has entered, and the highest that was passed. */
    reached: met,
    passed: Math.max(0, met - 1),
    /** The share of health that wounded heroes have left. */
    health: new Map<number, number>(),
    period: 0,
    day: 0,
  };
});
export type Journey = ReturnType<typeof saved>;

const periodOf = ({ day }: Zone): number => Math.ceil(day / PERIOD_DAYS);

/** The midnight at which the realm changes. */
export const endOf = ({ day, world }: Zone): number => midnight(world.now(), PERIOD_DAYS - ((day - 1) % PERIOD_DAYS));

/** Whether the realm has changed at the last midnight. */
export const hasChanged = ({ day }: Zone): boolean => (day - 1) % PERIOD_DAYS === 0;

/** The player's journey as it is now. Wounds heal at night, and the journey begins anew when the realm changes. */
export function journeyOf(player: Player): Journey {
  const journey = saved(player);
  const { zone } = player;
  if (journey.period !== periodOf(zone)) assign(journey, newJourney(), { period: periodOf(zone) });
  if (journey.day !== zone.day) {
    journey.day = zone.day;
    journey.health.clear();
  }
  return journey;
}

/** The player's journey. Refuses while the realm isn't open to the player. */
export function openJourney(player: Player): Journey {
  requireOpen(player, Functions.realm);
  return journeyOf(player);
}

export const realmRowOf = ({ stage }: Pick<Journey, 'stage'>) => stages.find(stage)!;

export function spotAt({ spots }: Journey, id: number): Spot {
  const spot = spots.get(id);
  if (!spot) throw new Refusal(Codes.missing);
  return spot;
}

export const linksOf = (id: number): number[] => points.find(id)!.point_link.split(';').map(Number);

/** Whether the spot blocks the way. */
export const isBarred = ({ kind }: Spot): boolean => !!spotKinds.find(kind)?.obstacle;
/** What an event costs. Empty if it is paid. */
export const spotPrice = ({ kind, isPaid }: Spot): string => (isPaid ? '' : (spotKinds.find(kind)?.cost_item ?? ''));

/** Kinds of points that get other places each time the realm changes. All others are fixed. */
const wandering = [3, 4, 5, 6, 8, 9, 10, ALTAR];

function spotsOf(stage: number, period: number): Map<number, Spot> {
  const row = stages.find(stage)!;
  const chance = seeded(period * 100 + stage);
  const ofStage = points.all.filter((point) => point.stage === stage);
  const loose = ofStage
    .filter(({ point_coding }) => wandering.includes(point_coding))
    .map(({ point_coding }) => point_coding);
  const groups: Record<number, string> = {
    [GENERAL]: row.wj_monster,
    [CITY]: row.city_monster,
    [GUARD]: row.monster_monster,
    [EXIT]: String(row.boss_monster),
    [SUMMONING]: String(row.summon_monster),
  };
  return new Map(
    ofStage.map(({ id, point_coding }, k) => {
      const isLoose = wandering.includes(point_coding);
      const [kind] = isLoose ? loose.splice(Math.floor(chance() * loose.length), 1) : [point_coding];
      const foes = groups[kind]?.split(';').map(Number) ?? [0];
      const fresh = { wounds: new Map<number, number>(), isPaid: false, isAwake: false, offers: [] };
      return [id, { id, kind, foes: foes[k % foes.length], ...fresh }];
    }),
  );
}

/** Begins a stage at its first point, with all heroes in full health. */
export function enterStage(player: Player, stage: number): void {
  const journey = openJourney(player);
  const row = stages.find(stage);
  if (!row || stage > journey.passed + 1 || player.level < row.lord_level) throw new Refusal(Codes.missing);
  const spots = spotsOf(stage, journey.period);
  const [point] = spots.keys();
  assign(journey, { stage, spots, point, isOpen: false, fight: 1 });
  assign(journey, { asked: new Set(), helped: new Set(), coming: new Map() });
  journey.health.clear();
  if (!journey.squad.size) lineUpSquad(player, journey);
  if (stage > journey.reached) {
    journey.reached = stage;
    sendReached(player);
  }
}

export function sendReached(player: Player): void {
  const { reached } = journeyOf(player);
  if (reached) player.push(REACHED, reached);
}

function lineUpSquad(player: Player, { squad }: Journey): void {
  for (const { id, teamPos } of lineUp(player)) squad.set(id, teamPos);
}

export const inFront = (squad: ReadonlyMap<number, number>): number =>
  [...squad.values()].filter((place) => place <= LAST_FRONT).length;

/** The first free place that a hero may take, or 0. */
export function freePlace(squad: ReadonlyMap<number, number>): number {
  const taken = new Set(squad.values());
  for (let place = inFront(squad) < MOST_IN_FRONT ? 1 : LAST_FRONT + 1; place <= LAST_RESERVE; place++) {
    if (!taken.has(place)) return place;
  }
  return 0;
}

/** Empties a point where everything is done. */
export function clearSpot(spot: Spot): void {
  assign(spot, { kind: NOTHING, foes: 0, isAwake: false, offers: [] });
}
