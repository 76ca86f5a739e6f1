import { climbersCards, climbersLuck, STEPS_SHOWN, slipsFor } from '../../src/activity/festival/rules';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { startBattle } from '../battle/battles';
import { monsters, scaled, sideOf } from '../battle/sides';
import type { Side } from '../battle/team';
import { FULL_FURY } from '../battle/unit';
import { useAttempts } from '../core/attempts';
import { daysBetween } from '../core/days';
import { did } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { resource } from '../core/resources';
import { tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { recordOf, running } from './events';
import { prizeOf, type Standing, score, standings } from './standings';

// A hill of lanterns, one fight higher than the other. A card that is turned before each fight helps there.

/**
 * What the foes of the first layer have of those on the road, where the player stood when the feast began, and how they grow:
 * the first evenings are won by everybody, the summit by who grows with them. Every fifth layer is as strong as the one before.
 */
const FIRST_FACTOR = 0.7;
const FACTOR_PER_STEP = 1.05;

const top = (): number => tuned(Tuning.lastChallengeLayer);

interface Climb {
  layer: number;
  /** The stage at which the player began. */
  from: number;
  /** The card for the next fight; 0 before it is drawn. */
  face: number;
  /** A layer that was won since the last answer. */
  passed?: number;
}

const rules: HallRules<Climb> = {
  returns: true,
  begin: ({ dungeonId }) => ({ layer: 1, from: dungeonId, face: 0 }),
  due: (player, record) =>
    prizeOf(Boards.climbing, ranks(player, record).find(({ pid }) => pid === player.pid)?.rank ?? 0),
};

/** The neighbour at place i climbs five layers a day, or only one. */
const pace = (place: number, days: number): number => Math.min(top(), days * Math.max(1, 5.5 - place / 15));
function ranks(player: Player, record: EventRecord): Standing[] {
  const days = daysBetween(record.startTime, record.endTime);
  return standings(player, record, Boards.climbing, (place, gone) => pace(place, days * gone));
}
const climberOf = ({ value, ...one }: Standing) => ({ ...one, acsendLayer: value });

/** The first player who was up in this turn. */
const first = slice('challenge', (_zone: Zone) => ({ endTime: 0, one: undefined as Standing | undefined }));
function firstUp(player: Player, record: EventRecord) {
  const { one, endTime } = first(player.zone);
  if (one && endTime === record.endTime) return one;
  const [best] = ranks(player, record);
  if (!best || best.value < top()) return undefined;
  assign(first(player.zone), { endTime: record.endTime, one: best });
  return best;
}

const slips = (player: Player, layer: number, times = 1): string => `[hd_gold1:-1:${times * slipsFor(player, layer)}]`;

/** Nothing, before a card was turned. */
const cardOf = ({ face }: Climb) => climbersLuck[face] ?? {};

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
    /** The hill up to a layer, while its event is on: "hill|7" stands before the seventh, having just won the sixth. */
    hill(player, layer) {
      const record = recordOf<Climb>(player, Halls.climbing);
      if (record) assign(record, { layer: Number(layer), passed: Number(layer) - 1 });
    },
  },
  halls: { [Halls.climbing]: rules },
  goods: { hd_gold1: resource('hd_gold1') },
  requests: {
    /** What has changed since the last answer is told once. */
    WAR_CHINACHAXUN: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      const { layer: currLay, passed: previousLayer } = record;
      delete record.passed;
      const best = firstUp(player, record);
      return { currLay, firstInfo: best && climberOf(best), ...(previousLayer && { previousLayer, tt: true }) };
    }),
    /** The card stays until its fight */
    WAR_CHINAFANPZ: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      record.face ||= player.world.pick(climbersCards);
      return record.face;
    }),
    WAR_CHINAZHANDOU: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      if (record.layer > top()) throw new Refusal(Codes.missing);
      return startBattle(player, {
        foes: foesOf(record),
        own: teamOf(player, record),
        takes: () => useAttempts(player, Attempts.climbing),
        settle(won) {
          recordOf(player, Halls.climbing);
          const { slips: times } = cardOf(record);
          record.face = 0;
          did(player, 'contest');
          if (!won) return;
          record.passed = record.layer++;
          score(player, record, record.passed);
          return { rewards: grantQuietly(player, slips(player, record.passed, times)) };
        },
      });
    }),
    /** What the highest layer brings, once more */
    WAR_CHINASAODANG: request({}, (player) => {
      const record = running<Climb>(player, Halls.climbing);
      if (record.layer < 2) throw new Refusal(Codes.missing);
      useAttempts(player, Attempts.climbing);
      did(player, 'contest');
      return grantQuietly(player, slips(player, record.layer - 1));
    }),
    WAR_CHINAPAIHB: request({}, (player) => {
      const rank = ranks(player, running(player, Halls.climbing)).map(climberOf);
      return { rank, my: rank.find(({ pid }) => pid === player.pid) ?? {} };
    }),
  },
} satisfies Feature;
