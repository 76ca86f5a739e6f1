/*
 * Plays sieges through two signed-in clients on an in-memory server and checks both what the
 * clients are told and what the server holds. Each test calls `start` for a server of its own, so
 * no towns, attempts or clock carry over from one test to the next. Towns are mostly handed out
 * directly with `hold`, while `attack` goes through real fights, and `server.pass` moves the clock
 * to reach shifts, the end of a right or midnight. Events pile up at the clients, so many tests
 * empty them before the step whose events they check.
 */
import { expect, test } from 'vitest';
import { Ends } from '../../../src/battle/records';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import { HOUR, MINUTE } from '../../../src/engine/units';
import type { BareClient } from '../../../test/bareClient';
import { BareServer } from '../../../test/bareServer';
import { some } from '../../../test/goods';
import { attemptsLeft } from '../../core/attempts';
import { held } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { neighbours } from '../../people/neighbours';
import { addHero, heroes } from '../../player/heroes';
import { bonusOf } from './rights';
import { siegeFeature } from './siege';
import { cities, townOf } from './towns';

/** Two small towns of the first land, one of the second, and a capital. */
const [SMALL, BESIDE, ELSEWHERE, CAPITAL] = [2, 3, 12, 139];

/**
 * A signed-in account seen from both ends: requests and events go through `client`, and `player`
 * is the server's own object, which tests read and change directly.
 */
interface One {
  client: BareClient;
  player: Player;
}
/** Two players who can attack all lands, and free towns. */
function start() {
  const server = new BareServer();
  const [ann, bob] = ['veteran1', 'veteran2'].map((openid) => server.signIn(openid));
  for (const { player } of [ann, bob]) player.dungeonId = 1200;
  // Freed towns are defended by their monsters instead of a neighbour. The capital isn't freed
  // here, so tests that need a certain owner set one themselves.
  for (const id of [SMALL, BESIDE, ELSEWHERE]) hold(undefined, id);
  /** Lets these players attack a town at the same time. */
  const attack = (cityId: number, ...all: One[]) => {
    // All requests go out before the clock moves, so the fights overlap and compete for the same
    // town.
    for (const { client } of all) client.request('SEIGE_FIGHT', { cityId });
    server.pass(2 * MINUTE);
    return all.map(({ client }) => {
      const end = client.last('WarUpdateEvent', 'WarEndEvent');
      // Drops the events of this fight, so that later checks don't find them.
      client.take();
      client.request('WAR_EXIT');
      // `late` has the name of the player who took the town during the fight. Otherwise the result
      // is true for a win and false for a defeat.
      return end.late ?? end.result === Ends.won;
    });
  };
  // Writes the town's state directly, so no payments are booked, no guards are sent home and
  // nobody is told. With `safeUntil` at 0 the town can be attacked at once, and with `since` at 0
  // its payments count from the last shift booked for the player. No player means holder 0, a free
  // town.
  function hold(player: Player | undefined, cityId: number): void {
    Object.assign(townOf(server.world.zones[0], cityId)!, { holder: player?.pid ?? 0, safeUntil: 0, since: 0 });
  }
  const holders = (...ids: number[]) => ids.map((id) => townOf(ann.player.zone, id)!.holder);
  return { server, ann, bob, attack, hold, holders };
}
/** What a player was last told of a town. */
const told = ({ client }: One, cityId: number) =>
  client
    .take('SeigeCityChangeEvent')
    .flat()
    .findLast((town: { cityId: number }) => town.cityId === cityId);

test('if two players attack a town at once, the first one has it, and is safe for half an hour', () => {
  const { server, ann, bob, attack, holders } = start();
  const before = attemptsLeft(ann.player, Attempts.siege);
  const ends = attack(SMALL, ann, bob);
  // The test doesn't rely on which of the two fights settles first, but reads the winner from the
  // town.
  const [first, second] = holders(SMALL)[0] === ann.player.pid ? [ann, bob] : [bob, ann];
  expect(holders(SMALL)).toEqual([first.player.pid]);
  // The later player is told who was first, both by the end of the fight and in the log.
  expect(ends).toEqual([ann, bob].map((one) => (one === first ? true : first.player.name)));
  const [line] = second.client.request('RECORD_INFO', { logType: Functions.siege }).selfLog;
  expect(line).toMatchObject({ state: 4, params: `${first.player.name}#${SMALL}` });
  // The later player gets the attempt back.
  expect([first, second].map(({ player }) => attemptsLeft(player, Attempts.siege))).toEqual([before - 1, before]);
  expect(() => second.client.request('SEIGE_FIGHT', { cityId: SMALL })).toThrow(new Refusal(Codes.townSafe));
  // The two minutes inside `attack` have already used up part of the protection, so it is surely
  // over after these thirty.
  server.pass(30 * MINUTE);
  second.client.request('SEIGE_FIGHT', { cityId: SMALL });
  // The second player's new fight hasn't been settled yet, so the first one still owns the town
  // and can't attack it.
  expect(() => first.client.request('SEIGE_FIGHT', { cityId: SMALL })).toThrow(new Refusal(Codes.missing));
});

test('a player has only one town in each land, and others are told when it is given up or its owner is renamed', () => {
  const { ann, bob, attack, holders, hold } = start();
  const { pid } = ann.player;
  attack(SMALL, ann);
  attack(ELSEWHERE, ann);
  attack(BESIDE, ann);
  // SMALL and BESIDE are in the same land, so taking BESIDE has freed SMALL. ELSEWHERE is in
  // another land and stays.
  expect(holders(SMALL, ELSEWHERE, BESIDE)).toEqual([0, pid, pid]);
  bob.client.take();
  ann.client.request('CONSOLE_REQUEST', { txt: `addItem|${some({ nameCard: 1 })}` });
  ann.client.request('RE_GAINAME', { name: '新城主' });
  expect(told(bob, BESIDE)).toMatchObject({ pid, name: '新城主', defTime: expect.any(Number) });
  ann.client.request('SEIGE_GIVEUP', { cityId: BESIDE });
  expect(told(bob, BESIDE)).toMatchObject({ pid: 0, name: '' });

  // Refuses to attack in closed lands, and at the town that everybody has. It also refuses to give that town up.
  ann.player.dungeonId = 400;
  hold(bob.player, SMALL);
  // One refusal for three reasons: the capital's land needs more progress than 400, town 1 has no
  // owner to take it from, and 999 doesn't exist.
  for (const cityId of [CAPITAL, 1, 999])
    expect(() => ann.client.request('SEIGE_FIGHT', { cityId })).toThrow(new Refusal(Codes.missing));
  expect(() => ann.client.request('SEIGE_GIVEUP', { cityId: 1 })).toThrow(new Refusal(Codes.missing));
  // Ann has lost one of these towns and given up the other.
  for (const cityId of [SMALL, BESIDE])
    expect(() => ann.client.request('SEIGE_GIVEUP', { cityId })).toThrow(new Refusal(Codes.changed));
});

test('only heroes outside the line-up can guard a town, and they come home when it is lost', () => {
  const { ann, bob, attack, hold } = start();
  const { client, player } = ann;
  hold(player, SMALL);
  const spare = Array.from({ length: 6 }, () => addHero(player, 1104).id);
  const fights = [...heroes(player).values()].find(({ teamPos }) => teamPos)!.id;
  const guard = (heroPid: number, pos = 1, cityId = SMALL) => client.request('SEIGE_STATION', { cityId, heroPid, pos });
  const guards = () => client.request('SEIGE_VIEW', { cityId: SMALL }).heros.map(({ heroPid }) => heroPid);
  guard(spare[0]);
  guard(spare[1]);
  // Both were sent to place 1, so the second hero has replaced the first, who is free again and
  // can be used below.
  expect(guards()).toEqual([spare[1]]);
  // In order: a hero of the line-up, one who already guards this town, places below and above 1 to
  // 4, a town that Ann doesn't own, the town that everybody has, and a hero of Bob's.
  for (const [heroPid, pos, cityId, code] of [
    [fights, 1, SMALL, Codes.missing],
    [spare[1], 2, SMALL, Codes.missing],
    [spare[2], 0, SMALL, Codes.malformed],
    [spare[2], 5, SMALL, Codes.malformed],
    [spare[2], 1, ELSEWHERE, Codes.changed],
    [spare[2], 1, 1, Codes.missing],
    [[...heroes(bob.player).values()][0].id, 1, SMALL, Codes.missing],
  ])
    expect(() => guard(heroPid, pos, cityId)).toThrow(new Refusal(code));
  const fill = (heroPids: number[]) => client.request('SEIGE_QUICK_STATION', { cityId: SMALL, heroPids });
  expect(() => fill([spare[2], spare[2]])).toThrow(new Refusal(Codes.malformed));
  // Place 1 is taken, so three places are free and four heroes are too many. A refused request
  // fills no place, so the next call still finds all three.
  expect(() => fill([spare[0], spare[2], spare[3], spare[4]])).toThrow(new Refusal(Codes.townFull));
  fill([spare[0], spare[2], spare[3]]);
  guard(0, 2);
  expect(guards()).toEqual([spare[1], spare[2], spare[3]]);
  hold(player, ELSEWHERE);
  guard(spare[2], 1, ELSEWHERE);
  // A hero guards one town at a time, so moving to ELSEWHERE has cleared the place in SMALL.
  expect(guards()).toEqual([spare[1], spare[3]]);
  // Sends this hero home. Otherwise they would still guard ELSEWHERE after SMALL is lost, and the
  // check for heroes with a `defCity` would fail.
  guard(0, 1, ELSEWHERE);

  // The new owner is made weak, so that the attack succeeds.
  for (const hero of heroes(player).values()) Object.assign(hero, { level: 1, stages: 0, star: 0, awakenLv: 0 });
  expect(attack(SMALL, bob)).toEqual([true]);
  expect([...heroes(player).values()].filter(({ defCity }) => defCity)).toEqual([]);
  expect(client.request('RECORD_INFO', { logType: Functions.siege }).selfLog[0]).toMatchObject({
    params: `${bob.player.name}#${SMALL}`,
  });
});

test('towns pay every eight hours, three times at most, and the home town pays for each land without a town', () => {
  const { server, ann, hold } = start();
  const { client, player } = ann;
  expect(() => client.request('SEIGE_GET_REWARD')).toThrow(new Refusal(Codes.noTribute));
  hold(player, SMALL);
  client.take();
  server.pass(8 * HOUR);
  // The home town pays 16 shares less one for each town held, itself included. With SMALL that is
  // 16 - 2 = 14, and SMALL pays 1.
  expect(client.take('SeigeRewardEvent')).toEqual([{ 1: 14, [SMALL]: 1 }]);
  const renown = held(player, 'renown');
  const worth = (id: number) => Number(/renown:-1:(\d+)/.exec(cities.find(id)!.reward)![1]);
  client.request('SEIGE_GET_REWARD');
  expect(held(player, 'renown') - renown).toBe(14 * worth(1) + worth(SMALL));
  expect(() => client.request('SEIGE_GET_REWARD')).toThrow(new Refusal(Codes.noTribute));
  hold(undefined, SMALL);
  server.pass(40 * HOUR);
  // Forty hours are five shifts, but payments stop at three. Without SMALL the home town pays 16 -
  // 1 = 15 a shift, so 45 wait instead of 75.
  expect(client.take('SeigeRewardEvent').at(-1)).toEqual({ 1: 3 * 15 });
});

test('what a town has paid waits for its owner, who was away when another player took it', () => {
  const { server, ann, bob, attack, hold } = start();
  hold(ann.player, SMALL);
  ann.client.connection.closed();
  server.pass(8 * HOUR);
  for (const hero of heroes(ann.player).values()) Object.assign(hero, { level: 1, stages: 0, star: 0, awakenLv: 0 });
  // The payments of the old owner are booked just before the town changes hands. That is why Ann
  // still finds 14 and 1 below, as for two towns, though she has one left.
  expect(attack(SMALL, bob)).toEqual([true]);
  const client = ann.client.relink();
  expect(client.take('SeigeRewardEvent')).toEqual([{ 1: 14, [SMALL]: 1 }]);
  client.request('SEIGE_GET_REWARD');
  server.pass(8 * HOUR);
  expect(client.take('SeigeRewardEvent')).toEqual([{ 1: 15 }]);
  expect(bob.client.take('SeigeRewardEvent').at(-1)).toMatchObject({ [SMALL]: 1 });
});

test('the owner of a capital can open its right for everybody once a day, and loses it with the town', () => {
  const { server, ann, bob, hold } = start();
  const { zone } = ann.player;
  const rights = ({ client }: One) => client.take('SeigeAuthChangeEvent').flat();
  const open = ({ client }: One) => client.request('SEIGE_AUTH_OPEN', { authId: 1 });
  // At noon a neighbour would open the right for boats. Here a player has the capital, so nobody has opened it yet.
  hold(ann.player, CAPITAL);
  expect(() => open(bob)).toThrow(new Refusal(Codes.changed));
  ann.client.take();
  ann.client.request('SEIGE_GIVEUP', { cityId: CAPITAL });
  // No `time` means that somebody else has to open the right. The equality ignores a `time` that
  // is undefined.
  expect(rights(ann)).toContainEqual({ authId: 1 });
  expect(() => open(ann)).toThrow(new Refusal(Codes.changed));
  hold(ann.player, CAPITAL);
  open(ann);
  for (const one of [ann, bob]) {
    expect(rights(one)).toEqual([{ authId: 1, time: 3600, name: ann.player.name }]);
  }
  expect(bonusOf(zone, 1)).toBe(30);
  expect(bonusOf(zone, 2)).toBe(0);
  server.pass(HOUR);
  expect(rights(bob)).toEqual([{ authId: 1, time: -1, name: ann.player.name }]);
  expect(bonusOf(zone, 1)).toBe(0);
  // Ann still owns the capital, but an opening counts for the whole day, even after its hour is
  // over.
  expect(() => open(ann)).toThrow(new Refusal(Codes.changed));
  // The next day begins while both players are online. The capital may have been lost in the night.
  server.pass(11 * HOUR);
  // The clock started at noon, so one hour and eleven more reach midnight, when a neighbour may
  // attack. Holding the capital again keeps the test independent of that fight.
  hold(ann.player, CAPITAL);
  open(ann);
});

test('a new owner can’t open the right of a capital that was already opened on the same day', () => {
  const { server, ann, attack, hold } = start();
  const { client, player } = ann;
  const neighbour = neighbours(player.zone).reduce((a, b) => (b.past < a.past ? b : a));
  hold(neighbour, CAPITAL);
  server.pass(30 * MINUTE);
  expect(bonusOf(player.zone, 1)).toBe(30);
  expect(attack(CAPITAL, ann)).toEqual([true]);
  // The neighbour's opening follows from who owns the capital, so it has to be saved before the
  // town changes hands. Otherwise the bonus would end with the conquest.
  expect(bonusOf(player.zone, 1)).toBe(30);
  expect(() => client.request('SEIGE_AUTH_OPEN', { authId: 1 })).toThrow(new Refusal(Codes.changed));
  client.take();
  // The right ran from noon to one o'clock. After 30 minutes, the fight and this hour it is over,
  // and its end was announced under the neighbour's name.
  server.pass(HOUR);
  expect(client.take('SeigeAuthChangeEvent').flat()).toContainEqual({ authId: 1, time: -1, name: neighbour.name });
});

test('at midnight a neighbour attacks the player’s best town, and sometimes wins', () => {
  const { server, ann, hold, holders } = start();
  const { client, player } = ann;
  const [best, other] = [4, SMALL];
  const news = () => client.request('RECORD_INFO', { logType: Functions.siege }).selfLog;
  hold(player, other);
  hold(player, best);
  server.pass(12 * HOUR - MINUTE);
  expect(news()).toEqual([]);
  server.pass(MINUTE);
  expect(news()).toHaveLength(1);
  const kept = [];
  for (let night = 0; night < 20; night++) {
    // Undoes the last night: gives the town back if it was lost, and lifts its protection, as a
    // protected town is passed over.
    hold(player, best);
    siegeFeature.midnight(player.zone);
    const [{ state, params }] = news();
    const [name, town] = params.split('#');
    const [holder] = holders(best);
    kept.push(holder === player.pid);
    expect(Number(town)).toEqual(best);
    // The log has state 3 for a town that was held and 2 for one that was lost.
    expect(state).toEqual(kept.at(-1) ? 3 : 2);
    expect(name).not.toBe(player.name);
    expect(holders(other)).toEqual([player.pid]);
  }
  // Neighbours win on some nights and lose on others.
  expect(new Set(kept).size).toBe(2);
});
