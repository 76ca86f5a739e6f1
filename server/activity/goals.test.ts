import { expect, test } from 'vitest';
import { Chests } from '../../src/config/chests';
import { HallKinds, Halls } from '../../src/config/halls';
import { DAY, HOUR } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import { doUsualDeeds } from '../../test/usualDeeds';
import { held, readGoods } from '../core/goods';
import type { Player } from '../core/player';
import { rows } from '../core/tables';
import { goodsOf } from '../shop/sales';
import { halls, openingOf } from './calendar';
import { recordOf } from './events';

// Plays every event that has a great prize, from its first evening on, as somebody who comes each evening and pays
// nothing.

const seasons = ['2030-01-15', '2030-04-15', '2030-07-15', '2030-10-15'];
/** Two months, and the week in which the feasts begin anew. */
const DAYS = 63;
const LATER = 28;
/** Exchanges for what a feast, the hill and the beach bring. */
const exchanges = halls.all.flatMap(({ id, s_type }) =>
  [HallKinds.festivalBarter, HallKinds.beachBarter].some((kind) => kind === s_type) || id === Halls.climbing ? id : [],
);

interface Turn {
  name: string;
  date: string;
  day: number;
  hall: number;
  evenings: number;
}
/** The turns of these events. Turns of the same length come only once from the first month, and once from later. */
function turns(): Turn[] {
  const known = new Map<string, Turn>();
  for (const date of seasons) {
    const server = new BareServer([], 1, timeAt(`${date} 19:00`));
    const zone = server.world.zones.find(({ day }) => day === 1)!;
    for (let day = 1; day <= DAYS; day++, server.skipTo(server.world.now() + DAY)) {
      for (const hall of [...exchanges, Halls.yearBeast]) {
        const { begin = 0, end = 0 } = openingOf(zone, hall) ?? {};
        if (begin <= server.world.now() - DAY) continue;
        const evenings = Math.round((end - begin) / DAY);
        const key = `${hall} ${evenings} ${day > LATER}`;
        if (!known.has(key)) known.set(key, { name: halls.find(hall)!.name!, date, day, hall, evenings });
      }
    }
  }
  return [...known.values()];
}

/** The campaign stage that newcomers have reached when they meet events on their first evening. */
const FIRST_EVENING = 58;
const HILL_TRIES = 5;
const BEACH_TRIES = 3;
/** How often a player at the beach waits for a better guest, and the group of the best guest whom the player fights. */
const [GLANCES, BEST_GUEST] = [30, 8];

/** Fights without looking on. */
function fight(client: BareClient, begin: () => unknown): void {
  begin();
  client.request('WAR_PASS');
  client.request('WAR_EXIT');
}
function climb(client: BareClient): void {
  for (let tries = HILL_TRIES; tries; tries--) {
    client.request('WAR_CHINAFANPZ');
    fight(client, () => client.request('WAR_CHINAZHANDOU'));
  }
}
function catchGuests(client: BareClient, server: BareServer): void {
  for (let tries = BEACH_TRIES; tries; tries--) {
    let { query } = client.request('WAR_SUMMERCHAK', { Type: 1, lo: 1 });
    const best = () => query.toSorted((a, b) => b.groupID - a.groupID).find(({ groupID }) => groupID <= BEST_GUEST)!;
    for (let k = 0; k < GLANCES && best().groupID < BEST_GUEST; k++) {
      server.skipTo(Math.min(...query.map(({ endTime }) => endTime)) + 1);
      query = client.request('WAR_SUMMERCHAK', { Type: 1, lo: 1 }).query;
    }
    fight(client, () => client.request('WAR_SUMMERCZHANDOU', { att: best().location }));
  }
}
function throwCrackers(client: BareClient, player: Player): void {
  for (const type of [1, 2, 3])
    while (held(player, `hd_paozhang${type}`)) client.request('WAR_YEARSHOUPAOZH', { type });
}
function claimTasks(client: BareClient, player: Player): void {
  const isFirst = recordOf(player, Halls.festivalTasks);
  const [look, claim] = isFirst
    ? (['WAR_JIERITASK', 'WAR_JIERITASKREWARD'] as const)
    : (['WAR_JIERITASKTWO', 'WAR_JIERITASKRWTWO'] as const);
  for (const id of client.request(look).ids) client.request(claim, { id });
}

/** The price of the first hero in an exchange. */
function goalOf(hall: number) {
  const hero = goodsOf(hall).find(({ reward }) => reward.startsWith('[hero:'))!;
  return readGoods(hero.price!);
}
const lastChest = Math.max(
  ...rows<{ type: number; value: number }>('task_box').all.flatMap(({ type, value }) =>
    type === Chests.yearBeast ? value : [],
  ),
);

test.each(turns())('$name, day $day, $date: the goal is reached with an evening to spare', (turn) => {
  const { date, day, hall, evenings } = turn;
  const server = new BareServer([], 1, timeAt(`${date} 19:00`));
  const pass = (time: number) => server.skipTo(server.world.now() + time);
  pass((day - 1) * DAY);
  const zone = server.world.zones.find((one) => one.day === day)!;
  const client = new BareClient(server);
  client.signIn(`day${day}`, zone.id);
  const player = zone.players.get(`day${day}`)!;
  if (day === 1) player.dungeonId = FIRST_EVENING;
  for (let evening = 1; evening < evenings; evening++) {
    if (evening > 1) pass(DAY - HOUR);
    client.request('WAR_TIME');
    doUsualDeeds(player);
    pass(HOUR);
    if (hall === Halls.climbing) climb(client);
    else if (hall === Halls.yearBeast) throwCrackers(client, player);
    else if (halls.find(hall)!.s_type === HallKinds.beachBarter) catchGuests(client, server);
    else claimTasks(client, player);
  }
  if (hall === Halls.yearBeast) expect(recordOf<{ sk: number }>(player, hall)!.sk).toBeGreaterThanOrEqual(lastChest);
  else for (const { coding, id, count } of goalOf(hall)) expect(held(player, coding, id)).toBeGreaterThanOrEqual(count);
});
