/*
 * Runs a whole server in memory and checks the neighbours beside real accounts: names, progress,
 * power, online times, profiles and rankings. Time is the variable `now`, which the server reads
 * through a function, so a test moves time by changing it and calls `tick` where the world has to
 * act on the change. Each test gets a new server at the same moment. Most go through client
 * requests, and some call the functions behind them directly.
 */
import { beforeEach, expect, test } from 'vitest';
import { usualPower } from '../../content/tables/campaign';
import { LAST } from '../../content/tables/cities';
import positions from '../../content/tables/position';
import { Items } from '../../src/config/items';
import { DAY, HOUR } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import { bestow } from '../activity/targets/titles';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import type { Zone } from '../core/world';
import { lineUp, lineUpPower } from '../player/heroes';
import { createServer, type GameServer } from '../server';
import { officeOf } from './careers';
import { peers } from './lineUps';
import { accountOf, Neighbour, near, neighbours, powerOf, seenAt } from './neighbours';
import { ranked } from './profiles';

let now: number;
let server: GameServer;
let newest: Zone;
let oldest: Zone;
beforeEach(() => {
  now = timeAt('2030-05-01 20:00');
  // The constant stands in for chance in the world. What a neighbour is like doesn't depend on it,
  // as that is drawn from generators seeded with fixed numbers.
  server = createServer({ now: () => now, random: () => 0.5 });
  [oldest, newest] = [server.world.zones[0], server.world.zones[15]];
});
const tomorrow = () => {
  now += DAY;
  server.world.tick();
};

test('every game server has neighbours with unique names, whose line-ups are as strong as shown', () => {
  const everybody = server.world.zones.flatMap(neighbours);
  // A game server that isn't open has an empty list, so this also says that 16 are open.
  expect(everybody).toHaveLength(16 * 300);
  expect(new Set(everybody.map(({ pid }) => pid)).size).toBe(everybody.length);
  // Names are dealt by number: place 300 on server 16 gets 15 * 300 + 299 = 4799. That is below
  // the 5100 names dealt, so the count doesn't wrap round and repeat one.
  expect(new Set(everybody.map(({ name }) => name)).size).toBe(everybody.length);
  expect(Math.max(...everybody.map(({ pid }) => pid))).toBeLessThan(1_000_000);
  for (const zone of [oldest, newest]) {
    const powers = neighbours(zone).map(powerOf);
    // The order by place wouldn't do, as each neighbour's power is drawn between 0.92 and 1.08
    // times the usual one for the stage.
    expect(powers).toEqual(powers.toSorted((a, b) => b - a));
    // Takes seven from the whole range of power: 0, 43, 86 and so on up to 258.
    for (const neighbour of neighbours(zone).filter((_, k) => k % 43 === 0)) {
      expect(Math.abs(lineUpPower(neighbour) / neighbour.power - 1)).toBeLessThan(0.03);
      expect(new Set(lineUp(neighbour).map(({ heroId }) => heroId)).size).toBe(lineUp(neighbour).length);
    }
  }
});

test('new players get unique names, and can choose another one once', () => {
  const taken = new Set(server.world.zones.flatMap(neighbours).map(({ name }) => name));
  const names = Array.from({ length: 100 }, (_, k) => newest.createRole(`guest${k}`).name);
  expect(new Set(names).size).toBe(100);
  // The dealt names contain no digits, so a digit would betray a name that came from elsewhere.
  expect(names.filter((name) => taken.has(name) || /\d/.test(name))).toEqual([]);
  const client = new BareClient(server);
  client.signIn('ann', newest.id);
  client.request('RE_GAINAME', { name: '阿宝' });
  // The name itself passes the check, which comes before the payment. What is refused is the
  // price, a second name card.
  expect(() => client.request('RE_GAINAME', { name: '阿贝' })).toThrow(new Refusal(Codes.short));
});

test('neighbours go on every day and never back, and catch up with a player who is ahead', () => {
  // Keyed by pid, as both the objects and their order by power change from day to day.
  const stages = () => new Map(neighbours(newest).map(({ pid, dungeonId }) => [pid, dungeonId]));
  const best = () => Math.max(...stages().values());
  let before = stages();
  // After a day of play, a player is ahead of most neighbours.
  expect([...before.values()].filter((stage) => stage > 65).length).toBeLessThan(40);
  for (let day = 2; day < 12; day++) {
    tomorrow();
    const after = stages();
    // Compares with the day before, not with the start. Staying at a stage is fine, as a neighbour
    // who doesn't play every day stands still in between.
    expect([...after].filter(([pid, stage]) => stage < before.get(pid)!)).toEqual([]);
    before = after;
  }
  const alone = best();
  // The best neighbour follows a tester's account only until somebody plays from the start.
  new BareClient(server).signIn('veteran', newest.id);
  expect(best()).toBeGreaterThan(800);
  const client = new BareClient(server);
  client.signIn('ann', newest.id);
  // With one account that began at the start, the trial pace no longer counts, and the saved front
  // of the day applies again, exactly as before.
  expect(best()).toBe(alone);
  client.request('CONSOLE_REQUEST', { txt: 'gk|900' });
  // The front of a day that has been worked out stays as it is, however far a player gets on that
  // day.
  expect(best()).toBeLessThan(900);
  tomorrow();
  // The new day draws on the best player: at least 1.05 * 900 = 945, as long as the last stage
  // doesn't cap it.
  expect(best()).toBeGreaterThan(900);
});

test('neighbours hold every office except the two highest, which are left to players', () => {
  // Anybody's presence will do, since the constructor only keeps it.
  const { presence } = neighbours(oldest)[0];
  const offices = Array.from({ length: LAST + 1 }, (_, stage) => officeOf(new Neighbour(oldest, 1, presence, stage)));
  // A Set keeps the order in which values first appear, so the offices also have to come up in the
  // order of the table as the stage rises.
  expect([...new Set(offices)]).toEqual(positions.rows.slice(0, -2).map(({ id }) => id));
});

test('a search for neighbours near a power finds different ones of about that power', () => {
  const close = near(oldest, 100_000, 4);
  // The four are drawn from the twelve closest, and each one drawn is taken out of that list.
  expect(new Set(close).size).toBe(4);
  for (const { power } of close) expect(Math.abs(power / 100_000 - 1)).toBeLessThan(0.25);
});

test('about a third of the neighbours are online at any time, and the others were within eight days', () => {
  const everybody = neighbours(oldest);
  const seen = everybody.map(seenAt);
  // The rarest players come every seventh day, which leaves a day to spare.
  expect(seen.every((at) => at <= now && at > now - 8 * DAY)).toBe(true);
  expect(everybody.map(seenAt)).toEqual(seen);
  let here = 0;
  for (let hour = 0; hour < 24; hour++) {
    now += HOUR;
    // `seenAt` cuts the end of a session at the present, so equality with `now` means online.
    // Averaging over 24 hours matters, as the chance to play varies from 0.08 to 0.9 with the
    // hour.
    here += everybody.filter((one) => seenAt(one) === now).length / everybody.length / 24;
  }
  expect(here).toBeGreaterThan(0.2);
  expect(here).toBeLessThan(0.4);
});

test('the peers of a line-up are other heroes, and no two are the same', () => {
  const heroes = lineUp(neighbours(oldest)[0]);
  const others = peers(heroes, () => 0.3);
  // Twice the length is reached only if there are as many peers as heroes and no hero appears in
  // both lists or twice in one.
  expect(new Set([...heroes, ...others].map(({ heroId }) => heroId)).size).toBe(2 * heroes.length);
});

test('players can look up any player or neighbour, but not the name with which one signs in', () => {
  const [ann, bob] = ['ann', 'bob'].map((openid) => {
    const client = new BareClient(server);
    const { pid, nickname: name } = client.signIn(openid, newest.id);
    return { client, pid, name };
  });
  const neighbour = neighbours(oldest)[4];
  // The last pid is below those of players, so it is looked up as a neighbour of server 999. There
  // is none, and the list leaves it out, while the request for a single profile below refuses it.
  const cards = ann.client.request('RE_ROLEXINGXI', { pidList: [bob.pid, neighbour.pid, 999_999] });
  expect(cards).toEqual([
    { pid: bob.pid, nickName: bob.name, pictureId: expect.any(Number), titleId: 0 },
    { pid: neighbour.pid, nickName: neighbour.name, pictureId: neighbour.pictureId, titleId: expect.any(Number) },
  ]);
  const profile = ann.client.request('WAR_SINGLEROLE', { pid: neighbour.pid });
  expect(profile).toMatchObject({ name: neighbour.name, fighting: neighbour.power, openid: '' });
  expect(profile.heroVos).toHaveLength(10);
  expect(profile.heroVos[0].equips).toHaveLength(4);
  expect(profile.formationLv[0]).toBeGreaterThan(0);
  const own = ann.client.request('WAR_SINGLEROLE', { pid: bob.pid });
  expect(own.fighting).toBe(powerOf(accountOf(server.world, bob.pid)!));
  // Arrays have to match in length, so the empty objects demand exactly three heroes.
  expect(own).toMatchObject({ openid: '', gradingid: 1, heroVos: [{ heroInfo: { level: 1 } }, {}, {}] });
  expect(() => ann.client.request('WAR_SINGLEROLE', { pid: 999_999 })).toThrow(new Refusal(Codes.missing));
});

test('rankings sort players and neighbours together', () => {
  const client = new BareClient(server);
  const { pid } = client.signIn('ann', newest.id);
  client.request('CONSOLE_REQUEST', { txt: 'gk|50' });
  const list = ranked(newest, 6);
  const place = list.findIndex(({ player }) => player.pid === pid);
  // The 300 neighbours and the player. Anybody with a value of 0 would be missing.
  expect(list).toHaveLength(301);
  expect(list[place - 1].value).toBeGreaterThanOrEqual(50);
  expect(list[place + 1].value).toBeLessThanOrEqual(50);
});

test('rankings and lists reuse the power of players for some seconds', () => {
  let reckoned = 0;
  // Counts how often a power is worked out without changing it: `reckoned++ && 0` gives 0 on the
  // first call and on later ones.
  const server = new BareServer([{ lineUpGains: () => ({ att: reckoned++ && 0 }) }]);
  const [{ client }] = ['veteran1', 'veteran2', 'veteran3'].map((openid) => server.signIn(openid));
  const look = () => {
    client.request('ARENA_STEP_INFO');
    client.request('WAR_RANK', { type: 1 });
  };
  look();
  reckoned = 0;
  for (let k = 0; k < 5; k++) look();
  expect(reckoned).toBe(0);
  // How long a power is kept depends on the pid: 8 seconds if it ends in 4, but a full 10 if it
  // ends in 0. That one would need more than this wait, so the test asks only for some new
  // reckoning.
  server.pass(10_000);
  look();
  expect(reckoned).toBeGreaterThan(0);
});

test('a title makes its wearer stronger until its time is over', () => {
  const client = new BareClient(server);
  const { pid } = client.signIn('ann');
  const player = accountOf(server.world, pid)!;
  const plain = powerOf(player);
  expect(() => client.request('TITLE_ON', { titleId: 11 })).toThrow(new Refusal(Codes.missing));
  bestow(player, 11, now + HOUR);
  client.request('TITLE_ON', { titleId: 11 });
  expect(client.request('TITLE_INFO')).toEqual({ curTitleId: 11, titles: [11] });
  // No time has passed since `plain` was worked out, so this holds only if the remembered power
  // was dropped at once.
  expect(powerOf(player)).toBeGreaterThan(plain);
  // Empties the client's events, so that those taken below come from the end of the title.
  client.take();
  now += HOUR;
  server.world.tick();
  expect(client.take('BagChangeEvent')).toEqual([[{ type: 'titleId', number: 0, show: 1 }]]);
  expect(client.request('TITLE_INFO')).toEqual({ curTitleId: 0, titles: [] });
  expect(powerOf(player)).toBe(plain);
});

test.each([7, 30])('an account that begins on day %d has signed in every day and has the usual power', (day) => {
  const openid = `day${day}`;
  const { text } = server.http('api/zones/1/', `openid=${openid}`);
  const sid = Number(JSON.parse(text).last_server_list);
  const zone = server.world.zones.find(({ id }) => id === sid)!;
  const client = new BareClient(server);
  client.signIn(openid, sid);
  const player = zone.players.get(openid)!;
  const calendar = client.request('WAR_SIGNREWARDCHAXUN');
  expect(player.age).toEqual(day);
  expect(zone.day).toBeGreaterThanOrEqual(day);
  expect(calendar.signDay).toEqual(((day - 1) % 30) + 1);
  // One less than the day, as today's reward hasn't been fetched: 6 on day 7, 29 on day 30.
  expect(calendar.signSet).toHaveLength(day - 1);
  // One decimal place allows a difference of less than 0.05.
  expect(lineUpPower(player) / usualPower(player.dungeonId)).toBeCloseTo(1, 1);
  const luggage = 117;
  expect(held(player, 'item', luggage)).toBe(0);
});

test('testers’ accounts still have the pages that nobody could spend yet, and have spent the later ones', () => {
  const pages = ['day2', 'day3'].map((openid) => {
    const client = new BareClient(server);
    client.signIn(openid, newest.id);
    return held(newest.players.get(openid)!, 'item', Items.formationPage);
  });
  // In the order of the accounts: 28 pages for the second day, none for the third.
  expect(pages).toEqual([28, 0]);
});
