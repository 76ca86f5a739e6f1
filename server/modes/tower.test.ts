/*
 * Plays the tower and its seats as a client would, through requests to a bare server, and checks
 * the replies, the pushed events and the player's goods. Each test builds its own server with
 * start, so nothing carries over between them. Watched fights end only when the clock is moved on
 * or WAR_PASS is sent, while skipped ones return their result at once.
 */
import { expect, test } from 'vitest';
import { towerPay } from '../../content/tables/email_modes';
import { Ends, Records } from '../../src/battle/records';
import { Functions } from '../../src/config/functions';
import { DAY } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { accountOf, Neighbour } from '../people/neighbours';
import { heroes } from '../player/heroes';
import { holderOf } from './towerSeats';

/** A strong player who is still low in the tower. */
function start(openid = 'veteran1') {
  const server = new BareServer();
  const { client, player } = server.signIn(openid);
  const fight = (level: number, skipBattle = true) => client.request('WAR_STAGESTART', { level, skipBattle });
  const state = () => client.request('WAR_STAGETOWER');
  return { server, client, player, fight, state };
}

test('floors of the tower are won one after the other, and a chest must be opened before the next floor', () => {
  const { server, client, player, fight, state } = start();
  const { level: cleared, bossReward } = state();
  expect(cleared).toBeGreaterThan(100);
  expect(bossReward).toBe(0);
  // Only the floor right above the cleared one is accepted, so jumping over one is refused.
  expect(() => fight(cleared + 2)).toThrow(new Refusal(Codes.missing));
  // The player watches the first fight.
  expect(fight(cleared + 1, false)).toBeUndefined();
  client.take();
  server.pass(90_000);
  expect(client.take('WarUpdateEvent').at(-1)).toMatchObject({
    type: Records.end,
    result: Ends.won,
    level: cleared + 1,
  });
  client.request('WAR_EXIT');
  // The floor just won is no longer the next one. That check comes before the one for the chest,
  // so the refusal is missing although a chest is waiting.
  expect(() => fight(cleared + 1)).toThrow(new Refusal(Codes.missing));
  // Every fifth floor has a chest, which can be opened once.
  expect((cleared + 1) % 5).toBe(0);
  expect(state().bossReward).toBe(1);
  // This is the right next floor, so the request gets past the floor check and fails on the closed
  // chest.
  expect(() => fight(cleared + 2)).toThrow(new Refusal(100340 /* 宝箱还没有打开 */));
  const gold = held(player, 'gold');
  client.request('WAR_STAGELINGQU');
  expect(held(player, 'gold')).toBeGreaterThan(gold);
  expect(() => client.request('WAR_STAGELINGQU')).toThrow(new Refusal(Codes.rewardTaken));
  // The player climbs until a floor is too strong.
  let level = cleared + 2;
  // The remainder is taken from the floor just won, before level goes up: after a win on 110 the
  // chest is opened and level becomes 111. Leaving a chest closed would make the next fight throw.
  // When the loop ends, level is the floor that was lost.
  while (fight(level).result === Ends.won) if (level++ % 5 === 0) client.request('WAR_STAGELINGQU');
  expect(level).toBeLessThan(200);
  player.dungeonId = 1;
  // The lost floor is still the next one and no chest is closed, so this refusal comes from the
  // dungeonId set above and not from the tower's progress.
  expect(() => fight(level)).toThrow(new Refusal(Codes.unknown));
});

test('if the connection breaks after a won tower fight, the player still has the floor and its chest', () => {
  const { server, client, player, fight, state } = start();
  const { level } = state();
  fight(level + 1, false);
  server.pass(90_000);
  // The player signs in again without having seen the end of the fight.
  const back = server.signIn('veteran1');
  expect(back.player).toEqual(player);
  // Signing in again with the same openid closes the earlier connection, so the requests below
  // have to go through the new client.
  expect(client.closed).toBe(true);
  expect(back.client.request('WAR_STAGETOWER')).toMatchObject({ level: level + 1, bossReward: 1 });
  // The chest has to be opened here, or the fight for the next floor would be refused.
  back.client.request('WAR_STAGELINGQU');
  expect(back.client.request('WAR_STAGESTART', { level: level + 2, skipBattle: true })).toMatchObject({
    result: Ends.won,
  });
  expect(back.client.request('WAR_STAGETOWER').level).toBe(level + 2);
});

test('the tower pays once a day for the floors of the day before, and more for gold', () => {
  const { server, client, player, state } = start();
  const reward = (rewardType: number) => client.request('WAR_STAGEMEIRI', { rewardType });
  const copper = () => held(player, 'copper');
  const [before, { rewardLevel }] = [copper(), state()];
  reward(1);
  // The free reward grows with the floor: a rewardLevel of 100 would give 5000 + 50000 = 55000
  // copper.
  expect(copper() - before).toEqual(5000 + rewardLevel * 500);
  expect(state().rewardState).toBe(0);
  // One flag covers both kinds of reward, so claiming the free one also uses up the one for gold.
  expect(() => reward(2)).toThrow(new Refusal(Codes.rewardTaken));
  server.pass(DAY);
  const [later, gold] = [copper(), held(player, 'gold')];
  expect(state().rewardState).toBe(1);
  reward(2);
  // No floor was won in between, so rewardLevel still holds after the new day. The reward for gold
  // is four times the free one.
  expect(copper() - later).toEqual(20000 + rewardLevel * 2000);
  expect(gold - held(player, 'gold')).toBe(100);
});

test('a player holds only one seat in the tower, and has to rest after winning it in a fight', () => {
  const { server, client, player, state } = start();
  const { level } = state();
  const seats = () => client.request('WAR_STAGEBAZHU');
  const take = (floor: number, targetPid = 0) => client.request('WAR_STAGEBAZHUSTART', { level: floor, targetPid });
  const { zone } = player;
  // Neighbours skip seats whose floor divided by 5 is a multiple of 3. 60 gives 12 and 105 gives
  // 21, so both start free.
  expect([60, 105].map((floor) => holderOf(zone, floor))).toEqual([undefined, undefined]);
  for (const floor of [60, 105]) take(floor);
  expect(seats().occupyLevel).toBe(105);
  expect(holderOf(zone, 60)).toBeUndefined();
  // This is the next multiple of five above the cleared floor, such as 110 for a level of 109, so
  // the player hasn't reached it yet.
  expect(() => take(level + 5 - (level % 5))).toThrow(new Refusal(Codes.missing));

  const lord = holderOf(zone, 20)!;
  expect(lord).toBeInstanceOf(Neighbour);
  // Without a targetPid the request claims that the seat is free, which is refused because a
  // neighbour holds it.
  expect(() => take(20)).toThrow(new Refusal(100341 /* 席位上已经换了人… */));
  take(20, lord.pid);
  client.take();
  server.pass(90_000);
  expect(client.take('WarUpdateEvent').at(-1)).toMatchObject({ type: Records.end, result: Ends.won });
  client.request('WAR_EXIT');
  expect(holderOf(zone, 20)).toEqual(player);
  expect(holderOf(zone, 105)).toBeUndefined();
  // The rest starts only after a seat is won in a fight. Taking the free seats 60 and 105 one
  // after the other needed none.
  expect(() => take(105)).toThrow(new Refusal(Codes.resting));
  const gold = held(player, 'gold');
  client.request('WAR_STAGEBAZHUCD');
  expect(gold - held(player, 'gold')).toBeGreaterThanOrEqual(90);
  take(105);

  // At midnight the seat is paid by letter, and neighbours take the free seats.
  server.pass(DAY);
  // Just one letter comes, for floor 105, because moving there gave up seat 20 before midnight.
  expect(client.letters(towerPay)).toMatchObject([{ attach: '[gongxun:-1:210];[copper:-1:105000]', params: '105' }]);
  const { occupyList } = seats();
  expect(occupyList.length).toBeGreaterThan(10);
  // No pid may appear twice, since each holder has a single seat.
  expect(new Set(occupyList.map(({ pid }) => pid)).size).toBe(occupyList.length);
  expect(occupyList.filter(({ pid }) => !accountOf(server.world, pid))).toEqual([]);
});

test('if two players fight for one tower seat, the later one is told who has it, and needs no rest', () => {
  const { server, client, player } = start();
  const other = server.signIn('veteran2');
  const seat = { level: 20, targetPid: holderOf(player.zone, 20)!.pid };
  // Both fights start while the neighbour still has the seat, so both requests name the right
  // holder and are accepted.
  for (const one of [client, other.client]) one.request('WAR_STAGEBAZHUSTART', seat);
  client.request('WAR_PASS');
  expect(client.take('WarEndEvent')).toMatchObject([{ result: Ends.won }]);
  // The second player never asked to end the fight. The first win decides the prize that both
  // fights share, which ends this one as lost and names the winner.
  expect(other.client.take('WarEndEvent')).toMatchObject([{ type: Records.end, result: Ends.lost, late: player.name }]);
  expect(holderOf(player.zone, 20)).toBe(player);
  const [line] = other.client.request('RECORD_INFO', { logType: Functions.tower }).selfLog;
  expect(line.params).toBe(`${player.name}#20`);
  // A player who comes too late leaves settle before the rest is set.
  expect(other.client.request('WAR_STAGEBAZHU').fightCd).toBe(0);
});

test('a lord who has moved to another seat loses nothing when the old one is attacked', () => {
  const { server, client, player } = start();
  const lord = server.signIn('veteran2');
  const sit = (one: typeof client, level: number, targetPid = 0) =>
    one.request('WAR_STAGEBAZHUSTART', { level, targetPid });
  // Weakens the lord's team so that the attack on it is won.
  for (const hero of heroes(lord.player).values()) hero.level = 1;
  sit(lord.client, 60);
  sit(client, 60, lord.player.pid);
  // The lord moves while the attack is still running, which frees seat 60 before that fight is
  // settled.
  sit(lord.client, 105);
  client.request('WAR_PASS');
  expect([60, 105].map((floor) => holderOf(player.zone, floor))).toEqual([player, lord.player]);
  // At the end of the fight seat 60 has no holder, so the winner just sits down and no loss is
  // logged for the lord.
  expect(lord.client.request('RECORD_INFO', { logType: Functions.tower }).selfLog).toEqual([]);
});
