import { STEPS_SHOWN } from '../../src/activity/festival/rules';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { startBattle } from '../battle/battles';
import { monsters, scaled, sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { FULL_FURY } from '../battle/unit';
import { useAttempts } from '../core/attempts';
import { daysBetween } from '../core/days';
import { countDeed } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { resource } from '../core/resources';
import { tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { recordOf, running } from './events';
import { prizeOf, type Standing, score, standings } from './standings';

// A hill of lanterns, where each layer is a harder fight. Before each fight the player turns a card, which helps in it.

/**
 * Strength of the foes in the first layer, compared with those of the campaign stage at which the player was when the
 * feast began. It grows with the layers, but every fifth layer is as strong as the one before. Everybody wins on the
 * first evenings. Only players who grow during the feast reach the top.
 */
const FIRST_FACTOR = 0.68;
const FACTOR_PER_STEP = 1.05;

/** Faces of the nine cards before a climber's fight. The last one combines the best of two others. */
const cards = [1, 1, 2, 2, 3, 3, 4, 4, 5];

interface Luck {
  /** Percent of attack and defence that the foes lose. */
  weaker?: number;
  /** Percent that the team gains. */
  stronger?: number;
  /** Factor for the lucky slips that the fight brings. */
  slips?: number;
  /** Whether the team's great skills are ready from the beginning. */
  isFurious?: boolean;
}

/** The effect of each card in the fight, by its face. */
const luckOf: Record<number, Luck> = {
  1: { weaker: 20 },
  2: { stronger: 15 },
  3: { isFurious: true },
  4: { slips: 2 },
  5: { slips: 3, isFurious: true },
};

/** Each layer adds this part of the first layer's slips. */
const MORE_PER_LAYER = 0.12;
/** Lucky slips for climbing a layer. Players who are further in the campaign, or higher on the hill, get more. */
const slipsFor = ({ dungeonId }: { dungeonId: number }, layer: number): number =>
  Math.round((40 + dungeonId / 12) * (1 + MORE_PER_LAYER * (layer - 1)));

const topLayer = (): number => tuned(Tuning.lastChallengeLayer);

interface Climb {
  layer: number;
  /** The campaign stage at which the player was when the feast began. */
  from: number;
  /** The card for the next fight; 0 before it is drawn. */
  face: number;
  /** A layer that was won and that the client doesn't know of yet. */
  passed?: number;
}

/** How many layers a player wins on most evenings, at least. */
const LAYERS_AN_EVENING = 2;

const rules: HallRules<Climb> = {
  begin: ({ dungeonId }) => ({ layer: 1, from: dungeonId, face: 0 }),
  played(player, record, evenings) {
    for (let tries = evenings * LAYERS_AN_EVENING; tries; tries--) {
      grantQuietly(player, some({ hd_gold1: slipsFor(player, record.layer++) }));
    }
    if (evenings) score(player, record, record.layer - 1);
  },
  due: (player, record) =>
    prizeOf(Boards.climbing, ranks(player, record).find(({ pid }) => pid === player.pid)?.rank ?? 0),
};

/**
 * The layer that the neighbour at that place has reached after some days. The best climb five layers a day, the others
 * only one.
 */
const pace = (place: number, days: number): number => Math.min(topLayer(), days * Math.max(1, 5.5 - place / 15));
function ranks(player: Player, record: EventRecord): Standing[] {
  const days = daysBetween(record.startTime, record.endTime);
  return standings(player, record, Boards.climbing, (place, gone) => pace(place, days * gone));
}
const climberOf = ({ value, ...one }: Standing) => ({ ...one, acsendLayer: value });

/** The first person who reached the top in this turn of the event. */
const saved = slice('challenge', (_zone: Zone) => ({ endTime: 0, one: undefined as Standing | undefined }));
function firstUp(player: Player, record: EventRecord) {
  const { one, endTime } = saved(player.zone);
  if (one && endTime === record.endTime) return one;
  const [best] = ranks(player, record);
  if (!best || best.value < topLayer()) return undefined;
  assign(saved(player.zone), { endTime: record.endTime, one: best });
  return best;
}

/** What the turned card does. Empty before a card is turned. */
const cardOf = ({ face }: Climb) => luckOf[face] ?? {};

function foesOf(climb: Climb): Side {
  const { from, layer } = climb;
  const { weaker = 0 } = cardOf(climb);
  const steps = layer - 1 - Math.floor((layer - 1) / STEPS_SHOWN);
  return monsters(from, { size: FIRST_FACTOR * FACTOR_PER_STEP ** steps, power: 1 - weaker / 100 });
}

function teamOf(player: Player, climb: Climb): Side {
  const { stronger = 0, isFurious } = cardOf(climb);
  const side = scaled(sideOf(player), 1 + stronger / 100);
  return isFurious ? { ...side, fighters: side.fighters.map((one) => ({ ...one, fury: FULL_FURY })) } : side;
}

export const challengeFeature = {
  console: {
    /** Puts the player before a layer while the event is on. "hill|7" is the seventh, with the sixth just won. */
    hill(player, layer) {
      const record = recordOf<Climb>(player, Halls.climbing);
      if (!record) throw new Refusal(Codes.missing);
      assign(record, { layer: Number(layer), passed: Number(layer) - 1 });
    },
  },
  halls: { [Halls.climbing]: rules },
  goods: { hd_gold1: resource('hd_gold1') },
  requests: {
    /** A layer that was won is told only once. */
    WAR_CHINACHAXUN: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      const { layer: currLay, passed: previousLayer } = record;
      delete record.passed;
      const best = firstUp(player, record);
      return { currLay, firstInfo: best && climberOf(best), ...(previousLayer && { previousLayer, tt: true }) };
    }),
    /** Turns a card, which stays until its fight. */
    WAR_CHINAFANPZ: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      record.face ||= player.world.pick(cards);
      return record.face;
    }),
    WAR_CHINAZHANDOU: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      if (record.layer > topLayer()) throw new Refusal(Codes.missing);
      return startBattle(player, {
        foes: foesOf(record),
        own: teamOf(player, record),
        isBrisk: true,
        takes: () => useAttempts(player, Attempts.climbing),
        settle(won) {
          recordOf(player, Halls.climbing);
          const { slips: times = 1 } = cardOf(record);
          record.face = 0;
          countDeed(player, 'contest');
          if (!won) return;
          record.passed = record.layer++;
          score(player, record, record.passed);
          return { rewards: grantQuietly(player, some({ hd_gold1: times * slipsFor(player, record.passed) })) };
        },
      });
    }),
    /** Gives what the highest layer has brought, once more. */
    WAR_CHINASAODANG: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      if (record.layer < 2) throw new Refusal(Codes.missing);
      useAttempts(player, Attempts.climbing);
      countDeed(player, 'contest');
      return grantQuietly(player, some({ hd_gold1: slipsFor(player, record.layer - 1) }));
    }),
    WAR_CHINAPAIHB: request({}, (player) => {
      const rank = ranks(player, running(player, Halls.climbing)).map(climberOf);
      return { rank, my: rank.find(({ pid }) => pid === player.pid) ?? {} };
    }),
  },
} satisfies Feature;
