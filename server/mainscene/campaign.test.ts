/*
 * Plays the campaign and the idle chest through a bare client against a test server. Each test
 * puts a player at a stage with `start`, sends requests, and checks the replies, the pushed events
 * and the player's own fields. The tests move the server's clock by hand, so idle time and waits
 * come out as exact numbers. Pushes pile up in the client until they are taken, so some tests
 * empty them before they count new ones.
 */
import { expect, test } from 'vitest';
import { LAST } from '../../content/tables/cities';
import { type BattleRecord, Ends, Records } from '../../src/battle/records';
import { Halls } from '../../src/config/halls';
import { Items } from '../../src/config/items';
import { DAY, HOUR, MINUTE, SECOND } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { recordOf } from '../activity/events';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';
import { lineUp } from '../player/heroes';
import { book } from '../shop/orders';

const stages = rows<{ id: number; gk_reward: string; city_reward: string; offline_reward: string }>('wf_battle');

/**
 * Sets the stage directly instead of playing up to it. `past` stays as it was, so chests and city
 * rewards behind the stage still count as untaken. The high default level keeps the level check of
 * WAR_BOSS out of the way.
 */
function start({ stage = 1, level = 130 } = {}) {
  const server = new BareServer();
  const { client, player } = server.signIn();
  player.dungeonId = stage;
  player.level = level;
  return { server, client, player };
}

test('a won stage pays a quarter of an hour of idle time once, and leads to the next stage', () => {
  const { server, client, player } = start({ level: 1 });
  const { copper } = player.resources;
  client.request('WAR_BOSS', { skipBattle: false });
  server.pass(40_000);
  const records: BattleRecord[] = client.heard('WarUpdateEvent');
  expect(records.at(-1)).toMatchObject({
    type: Records.end,
    result: Ends.won,
    rewards: expect.stringContaining('[copper:-1:930]'),
  });
  expect(player.dungeonId).toBe(2);
  // Measured against the purse from before the fight, so a reward that is granted twice fails here
  // even if the record names it once.
  expect(player.resources.copper - copper).toBe(930);
  // The client moves on by itself. It gets another idle fight only when it shows the idle fight again.
  const pushed = new Set(client.pushes.splice(0).map(({ id }) => id));
  // 1313 is the state of the idle chest, which `advance` sends after a win.
  expect(pushed.has(1313)).toBe(true);
  expect(pushed.has(1301)).toBe(false);
  client.request('WAR_EXIT');
  expect(client.take('WarHangUpEvent')).toHaveLength(1);
});

test('players can’t skip a fight before automatic fights have opened', () => {
  const { client, player } = start({ stage: 4 });
  const skip = () => client.request('WAR_BOSS', { skipBattle: true }).result;
  expect(skip).toThrow(new Refusal(Codes.unknown));
  player.dungeonId = 5;
  expect(skip()).toBe(Ends.won);
});

// `advance` compares what is open before and after the stage number goes up. The win at stage 10
// opens breakthroughs and adds the pills; at stage 11 they are open already, so the second win
// adds none.
test('the stage that opens breaking through brings the pills that its lesson takes', () => {
  const { client, player } = start({ stage: 10 });
  for (const hero of lineUp(player)) hero.level = 60;
  const win = () => client.request('WAR_BOSS', { skipBattle: true }).rewards;
  expect(win()).toEqual(expect.stringContaining(some({ advancePill: 2 })));
  expect(win()).toEqual(expect.not.stringContaining(`[item:${Items.advancePill}:`));
});

test('a player who loses a stage stays there, and the attempt is counted', () => {
  const { client, player } = start({ stage: 300 });
  expect(client.request('WAR_BOSS', { skipBattle: true })).toMatchObject({
    type: Records.end,
    result: Ends.lost,
  });
  expect(player.dungeonId).toBe(300);
  expect(player.passCnt).toBe(1);
});

test('a player can’t fight with too low a level, or after the end of the campaign', () => {
  const low = start({ stage: 300, level: 1 });
  expect(() => low.client.request('WAR_BOSS', { skipBattle: true })).toThrow(new Refusal(Codes.lordLevel));
  // `LAST` is a row with none after it, and WAR_BOSS takes such a row as the end of the campaign,
  // not as a stage.
  const done = start({ stage: LAST });
  expect(() => done.client.request('WAR_BOSS', { skipBattle: true })).toThrow(new Refusal(Codes.campaignDone));
});

test('the first blow waits until the heroes have finished talking, but not longer than half a minute', () => {
  const { server, client } = start({ stage: 40 });
  const records = () => client.take('WarUpdateEvent').length;
  const told = (id: number) => client.request('GUIDE_COMPLETE', { id });
  // Milliseconds of talk before the client ends it, then milliseconds until the first blow. After
  // a long talk the blow follows in 200; after a short one it still comes no sooner than 200 +
  // 1800 = 2000 after the start.
  for (const [heard, waits] of [
    [15_000, 200],
    [200, 1800],
  ]) {
    client.request('WAR_BOSS', { skipBattle: false });
    server.pass(heard);
    // This step belongs to a lesson, so it doesn't end the talk.
    told(101);
    expect(records()).toBe(2);
    told(1001);
    // Stops 10 ms before the blow is due, then goes 10 ms past it, so the blow has to fall within
    // a window of 20 ms.
    server.pass(Math.max(0, waits - 10));
    if (waits) expect(records()).toBe(0);
    server.pass(20);
    expect(records()).toBe(1);
    // The same step sent twice has no effect.
    told(1001);
    server.pass(900);
    expect(records()).toBe(0);
    client.request('WAR_EXIT');
    client.take();
  }
  // Here nobody ends the talk. The blow falls between 28,100 and 28,300 ms, which fits four lines
  // of 7000 ms and the wait of 200 ms from above.
  client.request('WAR_BOSS', { skipBattle: false });
  server.pass(28_100);
  expect(records()).toBe(2);
  server.pass(200);
  expect(records()).toBe(1);
});

test('chests and city rewards can be claimed once each after their stage is won, and cities in their order', () => {
  const { server, client, player } = start({ stage: 16 });
  expect(client.request('GUAJI_CHAXUN')).toEqual({ ng: [5, 10, 15], get: [] });
  client.request('GUAJI_REWARD', { id: 10 });
  // Refused for three different reasons: 10 is taken, 25 lies ahead of stage 16, and 11 has no
  // chest.
  for (const id of [10, 25, 11])
    expect(() => client.request('GUAJI_REWARD', { id })).toThrow(new Refusal(Codes.missing));
  expect(client.request('GUAJI_CHAXUN').get).toEqual([10]);
  const cities = stages.all.filter(({ city_reward }) => city_reward).map(({ id }) => id);
  const [first, second, third] = cities;
  expect(second).toBeLessThan(player.dungeonId);
  // The second city's stage is won, but BOSS_REWARD accepts only the next city after the last one
  // claimed. The third is refused later because its stage isn't won yet.
  expect(() => client.request('BOSS_REWARD', { dungeonId: second })).toThrow(new Refusal(Codes.missing));
  client.request('BOSS_REWARD', { dungeonId: first });
  expect(() => client.request('BOSS_REWARD', { dungeonId: first })).toThrow(new Refusal(Codes.missing));
  client.request('BOSS_REWARD', { dungeonId: second });
  expect(() => client.request('BOSS_REWARD', { dungeonId: third })).toThrow(new Refusal(Codes.missing));
  expect(client.signIn('ann').takeDungId).toBe(second);
  // A veteran has taken all chests on the way.
  const { client: old, player: veteran } = server.signIn('veteran1');
  const { ng, get } = old.request('GUAJI_CHAXUN');
  expect(get).toEqual(ng);
  expect(old.signIn('veteran1').takeDungId).toBe(cities.findLast((id) => id < veteran.dungeonId));
});

test('idle time pays for the stage of each moment, up to twenty hours, and can be claimed once', () => {
  const { server, client, player } = start({ stage: 5 });
  const copper = (stage: number) => Number(/copper:-1:(\d+)/.exec(stages.find(stage)!.offline_reward)![1]);
  const steps = (minutes: number) => server.pass(minutes * MINUTE);
  // An interval is five minutes, so twelve minutes hold two whole ones, while `onHookTime` counts
  // all 720 seconds.
  steps(12);
  expect(client.request('GUAJI_RWCHAX')).toMatchObject({
    onHookTime: 720,
    award: expect.stringContaining(`[copper:-1:${2 * copper(5)}]`),
  });
  expect(client.request('WAR_BOSS', { skipBattle: true }).result).toBe(0);
  // The win has banked two intervals at the rate of stage 5. At twenty minutes there are four, and
  // the two new ones pay at the rate of stage 6.
  steps(8);
  const sum = 2 * copper(5) + 2 * copper(6);
  // Read after the win, as that pays copper of its own.
  const before = player.resources.copper;
  expect(client.request('GUAJI_RWLQ')).toMatchObject({
    onHookTime: 0,
    award: expect.stringContaining(`[copper:-1:${sum}]`),
  });
  expect(player.resources.copper - before).toBe(sum);
  expect(() => client.request('GUAJI_RWLQ')).toThrow(new Refusal(Codes.missing));
  // After half an hour the chest is told as ready, and after twenty hours it is full.
  client.take();
  steps(30);
  expect(client.take('GuaJiRwEvent')).toEqual([{ onHookTime: 1800, award: expect.stringContaining('[copper:') }]);
  // With the half hour before, 21.5 hours have passed. The chest stops at 20 hours, which is 240
  // intervals.
  server.pass(21 * HOUR);
  expect(client.request('GUAJI_RWCHAX')).toMatchObject({
    onHookTime: (20 * HOUR) / SECOND,
    award: expect.stringContaining(`[copper:-1:${240 * copper(6)}]`),
  });
});

test('goods in the idle chest stay when the card that has enlarged it runs out', () => {
  const { server, client, player } = start({ stage: 5 });
  book(player, 105001);
  server.skipTo(server.world.now() + 21 * HOUR);
  // This request also banks the time while the card still makes room for it. Later the smaller
  // chest allows fewer intervals than are banked, so `bankIdleTime` leaves the goods alone.
  const { award } = client.request('GUAJI_RWCHAX');
  recordOf<{ days: Record<number, number> }>(player, Halls.idleCard)!.days[105001] = 30;
  server.skipTo(server.world.now() + DAY);
  expect(client.request('GUAJI_RWLQ').award).toBe(award);
});

test('quick idle rewards are free once, cost more each time, and are limited by VIP level and paid tier', () => {
  const { client, player } = start({ stage: 12 });
  player.vip = 4;
  player.resources.gold = 100;
  // Gold left after each claim: the first is free, the second costs 40 and the third 60.
  for (const gold of [100, 60, 0]) {
    expect(client.request('GUAJI_RWKSLQ').award).toContain('[copper:');
    expect(player.resources.gold).toBe(gold);
  }
  // The purse is empty too, but the limit is checked before the price, so the refusal names the
  // attempts.
  expect(() => client.request('GUAJI_RWKSLQ')).toThrow(new Refusal(Codes.noAttempts));
  expect(client.request('WAR_VIPNUM', { types: [7] })).toEqual([{ type: 7, useNum: 3, vipBuyNum: 0 }]);
  // The tier allows a fourth claim, and its price has risen by another 20 to 80.
  player.tier = 2;
  player.resources.gold = 80;
  expect(client.request('GUAJI_RWKSLQ').award).toContain('[copper:');
  expect(player.resources.gold).toBe(0);
});

test('a player who comes back after half an hour is shown the idle rewards', () => {
  const { server, client } = start({ stage: 5 });
  // Each round leaves, waits and signs in with a new client. Ten minutes are below the half hour
  // that opens the window, and 31 are above it.
  const shown = [10, 31].map((minutes) => {
    client.connection.end();
    server.pass(minutes * MINUTE);
    const again = new BareClient(server);
    again.signIn('ann');
    const told = again.take('GuaJiRwEvent').map(({ show }) => show);
    again.connection.end();
    return told;
  });
  expect(shown).toEqual([[false], [true]]);
});
