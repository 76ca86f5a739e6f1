import { strengthOf } from '../../content/tables/campaign';
import { Functions } from '../../src/config/functions';
import type { CountryTuiSEvent } from '../../src/country/CountryEvents';
import { FIGHT, FOUND, OFFER, QUESTION } from '../../src/country/rules';
import type { CountryEventVo } from '../../src/country/tables';
import { indices } from '../../src/engine/count';
import { HOUR, SECOND } from '../../src/engine/units';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, slice } from '../core/feature';
import { isOpen } from '../core/gates';
import { exchange, grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { citizen, countryLevel } from './country';

// Small events on the map of the country: a fight, a question, something to find, or an offer.

const events = rows<Row<typeof CountryEventVo> & { id: number }>('contry_event');

/** Push with new happenings. */
const NEWS: Push<CountryTuiSEvent> = 6021;
/** Time between two happenings. On the first visit, some are there already. */
const HAPPENING_INTERVAL = 3 * HOUR;
/** How long a happening stays. */
const LIFETIME = 9 * HOUR;
const AT_FIRST = 3;
const PLACE_COUNT = 7;
/** Factor of the foes' strength, compared with those of the campaign. They are a little weaker. */
const STRENGTH = 0.8;

interface Happening {
  eventId: number;
  /** The place on the map. */
  pos: number;
  endSec: number;
}

const saved = slice('happenings', () => ({
  happenings: [] as Happening[],
  /** When the next happening comes; 0 before the player's first visit. */
  nextAt: 0,
}));

/** Adds the happenings that were due since the last call, and removes those that are over. Returns the new ones. */
function passTime(player: Player): Happening[] {
  const state = saved(player);
  const { world } = player;
  const now = world.now();
  const isThere = ({ endSec }: Happening) => endSec * SECOND > now;
  state.happenings = state.happenings.filter(isThere);
  const come: Happening[] = [];
  const bring = (at: number) => {
    const places = indices(PLACE_COUNT);
    const free = places.filter((pos) => !happeningAt(player, pos));
    const level = countryLevel(player.zone);
    const others = events.all.filter(
      ({ id, contry_level }) => contry_level <= level && !state.happenings.some(({ eventId }) => eventId === id),
    );
    if (!free.length || !others.length) return;
    const happening = {
      eventId: world.pick(others).id,
      pos: world.pick(free),
      endSec: Math.ceil((at + LIFETIME) / SECOND),
    };
    if (!isThere(happening)) return;
    state.happenings.push(happening);
    come.push(happening);
  };
  if (!state.nextAt) {
    for (let k = 0; k < AT_FIRST; k++) bring(now - k * HOUR);
    state.nextAt = now + HAPPENING_INTERVAL;
  }
  // After a long absence, older happenings would be over already.
  const missed = Math.max(0, Math.floor((now - LIFETIME - state.nextAt) / HAPPENING_INTERVAL));
  for (state.nextAt += missed * HAPPENING_INTERVAL; state.nextAt <= now; state.nextAt += HAPPENING_INTERVAL)
    bring(state.nextAt);
  return come;
}

const happeningAt = (player: Player, pos: number): Happening | undefined =>
  saved(player).happenings.find((happening) => happening.pos === pos);

/** Tells the player of new happenings, as long as they are online. */
function keepTelling(player: Player): void {
  player.after(saved(player).nextAt - player.world.now(), () => {
    const come = passTime(player);
    if (come.length) player.push(NEWS, come);
    keepTelling(player);
  });
}

export function happeningsOf(player: Player): Happening[] {
  const isFirst = !saved(player).nextAt;
  passTime(player);
  if (isFirst) keepTelling(player);
  return saved(player).happenings;
}

/** Removes a happening that the player has dealt with. */
function endHappening(player: Player, happening: Happening): void {
  const record = saved(player);
  record.happenings = record.happenings.filter((one) => one !== happening);
  countDeed(player, 'country');
}

export const countryHappeningsFeature = {
  requests: {
    /**
     * Deals with a happening. `param` is the answer to a question, 1 to take something and 0 to refuse it. For a fight
     * it is 0
     */
    WAR_COUNTRY_EVENT: citizen({ pos: id, param: id }, (player, { pos, param }) => {
      passTime(player);
      const happening = happeningAt(player, pos);
      if (!happening) throw new Refusal(Codes.happeningOver);
      const { type, monster_group, win_reward, lose_reward, answer, cost } = events.find(happening.eventId)!;
      if (type === FIGHT) {
        const size = (STRENGTH * strengthOf(player.dungeonId)) / strengthOf(monster_group);
        return startBattle(player, {
          foes: monsters(monster_group, { size }),
          settle(won) {
            endHappening(player, happening);
            return { rewards: grantQuietly(player, won ? win_reward : lose_reward) };
          },
        });
      }
      const isMeant = type === QUESTION ? param >= 1 && param <= 4 : param === 1 || (type === OFFER && param === 0);
      if (!isMeant) throw new Refusal(Codes.malformed);
      // The client shows by itself what the player gets.
      if (type === OFFER && param) player.quietly(() => exchange(player, cost, win_reward));
      else if (type === FOUND || (type === QUESTION && param === answer)) grantQuietly(player, win_reward);
      endHappening(player, happening);
    }),
  },
  console: {
    /** Brings a happening, by its row: "happen|6". */
    happen(player, row) {
      const free = indices(PLACE_COUNT).find((pos) => !happeningAt(player, pos));
      if (!events.find(row) || free === undefined) throw new Refusal(Codes.missing);
      const happening = {
        eventId: Number(row),
        pos: free,
        endSec: Math.ceil((player.world.now() + LIFETIME) / SECOND),
      };
      saved(player).happenings.push(happening);
      player.push(NEWS, [happening]);
    },
  },
  entered(player) {
    if (saved(player).nextAt && isOpen(player, Functions.country)) keepTelling(player);
  },
} satisfies Feature;
