import { Companies, type Company, FREE, PAID } from '../../src/activity/festival/rules';
import { Attempts } from '../../src/config/attempts';
import { HallKinds, Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { MINUTE, SECOND } from '../../src/engine/units';
import { startBattle } from '../battle/battles';
import { countAttempts, useAttempts, usedAttempts } from '../core/attempts';
import { id, oneOf } from '../core/body';
import { did } from '../core/deeds';
import { type Feature, type HallRules, request } from '../core/feature';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { resource } from '../core/resources';
import { tuned, tunedText } from '../core/tables';
import { foesOf, guests, HURT } from './beachFoes';
import { recordOf, running } from './events';
import { drawPrizes, prizesOf } from './luck';

// The summer beach: guests run along five strips of sand. Some leave a chest when they are caught.

/** `location` of a guest: 1 to 5 for runners from the left, 6 to 10 for those from the right, 11 and 12 for chests. */
const LANES_OF_SIDE = 5;
const CHESTS = [11, 12];
const CHEST_TIME = 30 * MINUTE;
/** Every third catch leaves a chest, and a third of the chests cost gold. */
const CATCHES_PER_CHEST = 3;

/**
 * The part of the way that the guest of each lane has behind it when a player comes to the beach. Guests come from the
 * left and from the right by turns. So neighbours are far from each other then, and all are whole in the picture.
 */
const MET_AT = [0.2, 0.26, 0.3, 0.18, 0.24];

const ofType = (first: number, last = first) => guests.all.filter(({ type = 0 }) => type >= first && type <= last);

interface Guest {
  groupID: number;
  location: number;
  endTime: number;
  /** Chests have none. */
  company?: Company;
}
const lanes = [1, 2, 3, 4, 5];
/** The last `location` of runners. Chests come behind it. */
const RUNNERS = 2 * lanes.length;
const isRunner = ({ location }: Guest): boolean => location <= RUNNERS;
const laneOf = (location: number): number => ((location - 1) % lanes.length) + 1;
const runsIn =
  (lane: number) =>
  (guest: Guest): boolean =>
    isRunner(guest) && laneOf(guest.location) === lane;

interface Beach {
  guests: Guest[];
  caught: number;
  /** The lane of the guest who was caught last. The next one comes into it from the edge of the beach. */
  caughtIn?: number;
  /** When the next used attempt comes back. */
  restAt: number;
}
/** How many of the rarest guests a player catches on most evenings, at least. */
const RARITIES_AN_EVENING = 2;
const rules: HallRules<Beach> = {
  begin: () => ({ guests: [], caught: 0, restAt: 0 }),
  // Whoever comes each evening saves for the hero whom shells buy.
  played: (player, _, evenings) => {
    grantQuietly(player, ofType(2).at(-1)!.reward, evenings * RARITIES_AN_EVENING);
  },
};

/**
 * Lets a guest come into a lane, of a kind that isn't on the beach yet. Only the rarest kind leaves the rarest shells, so
 * it takes the last free lane if it isn't there.
 */
function enter({ world }: Player, record: Beach, lane: number): void {
  const others = record.guests.filter((guest) => !runsIn(lane)(guest));
  const runners = ofType(1, 2);
  const rarest = runners.at(-1)!;
  const absent = runners.filter(({ id }) => !others.some(({ groupID }) => groupID === id));
  const isLast = others.filter(isRunner).length === lanes.length - 1;
  const { id, run_time } = isLast && absent.includes(rarest) ? rarest : world.pick(absent);
  const location = lane % 2 ? lane : lane + LANES_OF_SIDE;
  // Neighbours come in different companies, and so does the next guest after a catch.
  const company = ((record.caught + lane) % Object.keys(Companies).length) as Company;
  record.guests = [...others, { groupID: id, location, endTime: world.now() + run_time * SECOND, company }];
}

/**
 * Fills all lanes for a player who comes to the beach. Whoever has just caught a guest sees that lane empty, until the
 * next one walks in.
 */
function gather(player: Player, record: Beach): void {
  const now = player.world.now();
  record.guests = record.guests.filter(isHere(now));
  if (!record.guests.some(isRunner)) record.caughtIn = undefined;
  for (const [k, lane] of lanes.entries()) {
    if (!record.guests.some(runsIn(lane))) enter(player, record, lane);
    if (lane === record.caughtIn) continue;
    const guest = record.guests.find(runsIn(lane))!;
    guest.endTime = now + guests.find(guest.groupID)!.run_time * SECOND * (1 - MET_AT[k]);
  }
}

const isHere =
  (now: number) =>
  ({ endTime }: Guest): boolean =>
    endTime > now;

/** What the client gets to know of a guest: a hurt one has only a part of its health. */
const withHealth = (guest: Guest) => (guest.company === Companies.hurt ? { ...guest, hp: HURT, maxHp: 1 } : guest);

const rest = (): number => tuned(Tuning.summerRest) * SECOND;
/** Gives back the attempts whose time is over. Returns the milliseconds until the next one. */
function recover(player: Player, record: Beach): number {
  const now = player.world.now();
  for (; usedAttempts(player, Attempts.summer) > 0 && record.restAt <= now; record.restAt += rest()) {
    countAttempts(player, Attempts.summer, -1);
  }
  return usedAttempts(player, Attempts.summer) > 0 ? record.restAt - now : rest();
}

export const summerFeature = {
  halls: { [Halls.beach]: rules },
  kinds: { [HallKinds.beachBarter]: { returns: true } },
  goods: Object.fromEntries(
    ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'].map((coding) => [
      coding,
      resource(coding),
    ]),
  ),
  requests: {
    /** `Type` 1 is the whole beach, 2 a new one for gold, 3 the next guest of a lane. */
    WAR_SUMMERCHAK: request({ Type: oneOf(1, 2, 3), lo: id }, (player, { Type, lo }) => {
      const record = running<Beach>(player, Halls.beach);
      const now = player.world.now();
      const answer = (query: Guest[]) => ({
        sysTime: now,
        numTime: recover(player, record),
        query: query.map(withHealth),
      });
      if (Type === 3) {
        if (lo < 1 || lo > RUNNERS) throw new Refusal(Codes.malformed);
        const lane = laneOf(lo);
        if (!record.guests.filter(isHere(now)).some(runsIn(lane))) enter(player, record, lane);
        return answer(record.guests.filter(runsIn(lane)));
      }
      if (Type === 2) {
        pay(player, some({ gold: tuned(Tuning.otherSummerMap) }));
        record.guests = record.guests.filter((guest) => !isRunner(guest));
      }
      gather(player, record);
      return answer(record.guests);
    }),
    /** Fights the runner whom the client last showed in that lane, even if that runner has left meanwhile. */
    WAR_SUMMERCZHANDOU: request({ att: id }, (player, { att }) => {
      const record = running<Beach>(player, Halls.beach);
      const guest = record.guests.find(({ location }) => location === att);
      if (!guest || !isRunner(guest)) throw new Refusal(Codes.missing);
      const row = guests.find(guest.groupID)!;
      return startBattle(player, {
        foes: foesOf(player, guest.groupID, guest.company ?? Companies.family),
        isBrisk: true,
        takes() {
          recover(player, record);
          if (!usedAttempts(player, Attempts.summer)) record.restAt = player.world.now() + rest();
          useAttempts(player, Attempts.summer);
        },
        settle(won) {
          did(player, 'contest');
          if (!won) return;
          recordOf(player, Halls.beach);
          // A chest that wasn't opened in time is removed, to make room for another.
          const stays = (guest: Guest) => isRunner(guest) || isHere(player.world.now())(guest);
          record.guests = record.guests.filter((one) => one !== guest && stays(one));
          record.caught++;
          record.caughtIn = laneOf(guest.location);
          const free = CHESTS.find((place) => !record.guests.some(({ location }) => location === place));
          if (record.caught % CATCHES_PER_CHEST === 0 && free) {
            const [chest] = ofType(record.caught % (CATCHES_PER_CHEST * CATCHES_PER_CHEST) === 0 ? PAID : FREE);
            const endTime = player.world.now() + CHEST_TIME;
            record.guests.push({ groupID: chest.id, location: free, endTime });
          }
          return { rewards: grantQuietly(player, row.reward) };
        },
      });
    }),
    /** Opens a chest. */
    WAR_SUMMERCREWARD: request({ id }, (player, { id }) => {
      const record = running<Beach>(player, Halls.beach);
      const chest = record.guests.find(({ location }) => location === id);
      if (!chest || !CHESTS.includes(id)) throw new Refusal(Codes.missing);
      const { type, box_cost, box_reward } = guests.find(chest.groupID)!;
      if (type === PAID) pay(player, box_cost);
      record.guests = record.guests.filter((guest) => guest !== chest);
      return grantQuietly(player, box_reward);
    }),
    /** Spins the wheel once. */
    WAR_SUMMERCHOUJ: request({}, (player) => {
      running(player, Halls.beachWheel);
      pay(player, tunedText(Tuning.summerSpin));
      const [won] = drawPrizes(player, prizesOf(Halls.beachWheel), 1);
      return won;
    }),
  },
} satisfies Feature;
