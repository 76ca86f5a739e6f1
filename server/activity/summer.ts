import { FREE, NEW_BEACH, NEXT_IN_LANE, PAID, WHOLE_BEACH } from '../../src/activity/festival/rules';
import type { SummerHdVo } from '../../src/activity/festival/tables';
import { Attempts } from '../../src/config/attempts';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { MINUTE, SECOND } from '../../src/engine/units';
import { startBattle } from '../battle/battles';
import { lookingLike, monsters } from '../battle/sides';
import { countAttempts, useAttempts, usedAttempts } from '../core/attempts';
import { id, oneOf } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, type HallRules, request } from '../core/feature';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { resource } from '../core/resources';
import { type Row, rows, tuned, tunedText } from '../core/tables';
import { drawPrizes, prizesOf } from './chance';
import { recordOf, running } from './events';

// The summer beach: guests run along five strips of sand. Some leave a chest when they are caught.

/** `location` of a guest: 1 to 5 for runners from the left, 6 to 10 for those from the right, 11 and 12 for chests. */
const LANES_OF_SIDE = 5;
const CHESTS = [11, 12];
const CHEST_TIME = 30 * MINUTE;
/** Every third catch leaves a chest, and a third of the chests cost gold. */
const CATCHES_PER_CHEST = 3;

/** Strength of usual and of rare guests, as a part of that of the campaign's foes. */
const STRENGTHS = [0.5, 0.6];

const guests = rows<Row<typeof SummerHdVo>>('hd_summer_monster');
const ofType = (first: number, last = first) => guests.all.filter(({ type = 0 }) => type >= first && type <= last);

interface Guest {
  groupID: number;
  location: number;
  endTime: number;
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
  /** When the next used attempt comes back. */
  restAt: number;
}
/** How many of the rarest guests a player catches on most evenings, at least. */
const RARITIES_AN_EVENING = 2;
const rules: HallRules<Beach> = {
  begin: () => ({ guests: [], caught: 0, restAt: 0 }),
  played: (player, _, evenings) => {
    grantQuietly(player, ofType(2).at(-1)!.reward, evenings * RARITIES_AN_EVENING);
  },
};

/** Lets a guest come into a lane. One who `isOnWay` already has a part of the way behind it. */
function enter({ world }: Player, record: Beach, lane: number, isOnWay = false): void {
  const { id, run_time } = world.pick(ofType(1, 2));
  const left = run_time * SECOND * (isOnWay ? 0.4 + 0.4 * world.random() : 1);
  const location = world.random() < 0.5 ? lane : lane + LANES_OF_SIDE;
  const others = record.guests.filter((guest) => !runsIn(lane)(guest));
  record.guests = [...others, { groupID: id, location, endTime: world.now() + left }];
}

const isHere =
  (now: number) =>
  ({ endTime }: Guest): boolean =>
    endTime > now;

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
  recoverAttempts(player) {
    const record = recordOf<Beach>(player, Halls.beach);
    if (record) recover(player, record);
  },
  goods: Object.fromEntries(
    ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'].map((coding) => [
      coding,
      resource(coding),
    ]),
  ),
  requests: {
    WAR_SUMMERCHAK: request({ Type: oneOf(WHOLE_BEACH, NEW_BEACH, NEXT_IN_LANE), lo: id }, (player, { Type, lo }) => {
      if (Type === NEXT_IN_LANE && (lo < 1 || lo > RUNNERS)) throw new Refusal(Codes.malformed);
      const record = running<Beach>(player, Halls.beach);
      const now = player.world.now();
      if (Type === NEW_BEACH) {
        pay(player, some({ gold: tuned(Tuning.otherSummerMap) }));
        record.guests = record.guests.filter((guest) => !isRunner(guest));
      }
      const asked = Type === NEXT_IN_LANE ? [laneOf(lo)] : lanes;
      for (const lane of asked) {
        if (!record.guests.filter(isHere(now)).some(runsIn(lane))) enter(player, record, lane, Type !== NEXT_IN_LANE);
      }
      const there = record.guests.filter(isHere(now));
      return {
        sysTime: now,
        numTime: recover(player, record),
        query: Type === NEXT_IN_LANE ? there.filter(runsIn(asked[0])) : there,
      };
    }),
    /** Fights the runner whom the client last showed in that lane, even if that runner has left meanwhile. */
    WAR_SUMMERCZHANDOU: request({ att: id }, (player, { att }) => {
      const record = running<Beach>(player, Halls.beach);
      const guest = record.guests.find(({ location }) => location === att);
      if (!guest || !isRunner(guest)) throw new Refusal(Codes.missing);
      const { type, reward, monster_model } = guests.find(guest.groupID)!;
      const foes = monsters(Math.max(1, player.dungeonId - 1), { size: STRENGTHS[type - 1] });
      return startBattle(player, {
        foes: lookingLike(foes, monster_model),
        isBrisk: true,
        takes() {
          recover(player, record);
          if (!usedAttempts(player, Attempts.summer)) record.restAt = player.world.now() + rest();
          useAttempts(player, Attempts.summer);
        },
        settle(won) {
          countDeed(player, 'contest');
          if (!won) return;
          recordOf(player, Halls.beach);
          // A chest that wasn't opened in time is removed, to make room for another.
          const stays = (guest: Guest) => isRunner(guest) || isHere(player.world.now())(guest);
          record.guests = record.guests.filter((one) => one !== guest && stays(one));
          record.caught++;
          const free = CHESTS.find((place) => !record.guests.some(({ location }) => location === place));
          if (record.caught % CATCHES_PER_CHEST === 0 && free) {
            const [chest] = ofType(record.caught % (CATCHES_PER_CHEST * CATCHES_PER_CHEST) === 0 ? PAID : FREE);
            const endTime = player.world.now() + CHEST_TIME;
            record.guests.push({ groupID: chest.id, location: free, endTime });
          }
          return { rewards: grantQuietly(player, reward) };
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
