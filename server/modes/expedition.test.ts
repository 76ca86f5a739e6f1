/*
 * Plays chapter expeditions and daily dungeons through client requests, against a server whose
 * clock moves only as far as a test passes time. Each test builds its own server and signs in one
 * account, so nothing carries over between tests. Within a test the steps depend on their order,
 * because attempts, goods and progress add up. Rewards are checked as differences from an amount
 * that was read earlier, since a veteran may already own some.
 */
import { expect, test } from 'vitest';
import { Ends, Records } from '../../src/battle/records';
import { Items } from '../../src/config/items';
import { MINUTE } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { attemptsLeft } from '../core/attempts';
import { grant, held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { neighbours } from '../people/neighbours';

function start() {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  return { server, client, player };
}

test('an expedition goes on through its chapter until a defeat, and every stage that was won pays', () => {
  const { server, client, player } = start();
  // Plays one chapter to its end and returns the last battle event. The first take drops what is
  // queued from the start, and the exit leaves the battle so that the next run can begin.
  const run = (chapterId: number) => {
    client.request('COPY_GLORY_FIRE', { chapterId });
    client.take();
    server.pass(20 * MINUTE);
    const end = client.take('WarUpdateEvent').at(-1);
    client.request('WAR_EXIT');
    return end;
  };
  const { stageId } = client.request('COPY_GLORY_INFO');
  expect(stageId).toBe(60);
  // With 60 stages won at ten a chapter, the player stands in chapter 7, so chapter 8 is still out
  // of reach.
  expect(() => client.request('COPY_GLORY_FIRE', { chapterId: 8 })).toThrow(new Refusal(Codes.missing));
  // The player is much stronger than the first chapter needs.
  const iron = held(player, 'item', Items.weaponIron);
  expect(run(1)).toMatchObject({
    type: Records.end,
    result: Ends.won,
    rewards: expect.stringContaining(`item:${Items.weaponIron}:`),
  });
  expect(held(player, 'item', Items.weaponIron) - iron).toBe(75);

  // The player's own chapter isn't won. The stages that were beaten count all the same.
  const end = run(7);
  const reached = client.request('COPY_GLORY_INFO').stageId - 60;
  expect(reached).toBeGreaterThanOrEqual(5);
  // The result is 1 if fewer than ten stages of the chapter fell, and 0 if all ten did.
  expect(end.result).toBe(Number(reached < 10));
  expect(attemptsLeft(player, 26)).toBe(0);
  // The two runs have used up the attempts, so this one is refused at its first request.
  expect(() => run(1)).toThrow(new Refusal(Codes.noAttempts));
});

test('the podium of a chapter shows the best three, and a player takes a place that is free', () => {
  const { server, client, player } = start();
  const podium = (chapterId: number) => client.request('COPY_GLORY_SELECT', { chapterId }).ranks;
  const others = podium(7);
  expect(others.map(({ rank }) => rank)).toEqual([1, 2, 3]);
  expect(others.map(({ pid }) => pid)).not.toContain(player.pid);
  // All neighbours except one have too low a level for the chapter.
  for (const neighbour of neighbours(player.zone)) if (neighbour.pid !== others[0].pid) neighbour.level = 1;
  client.request('COPY_GLORY_FIRE', { chapterId: 7 });
  server.pass(20 * MINUTE);
  expect(podium(7)).toEqual([others[0], expect.objectContaining({ pid: player.pid, rank: 2, name: player.name })]);
});

test('a player who leaves an expedition keeps the rewards of the stages that were won, once', () => {
  const { server, client, player } = start();
  client.request('COPY_GLORY_FIRE', { chapterId: 1 });
  server.pass(30_000);
  // Read after the fight has run for a while but before the second sign-in, so the difference is
  // what signing in again pays out.
  const iron = held(player, 'item', Items.weaponIron);
  const back = server.signIn('veteran1');
  const gained = held(player, 'item', Items.weaponIron) - iron;
  expect(gained).toBeGreaterThan(0);
  expect(gained).toBeLessThan(75);
  // Time enough for the whole chapter: if the abandoned run went on, it would pay a second time
  // here.
  server.pass(20 * MINUTE);
  expect(held(player, 'item', Items.weaponIron) - iron).toEqual(gained);
  expect(back.client.request('COPY_GLORY_INFO').stageId).toBe(60);
});

test('daily dungeons lead deeper with each victory, as far as the campaign has come', () => {
  const { server, client, player } = start();
  const stages = () => client.request('COPY_INFO').map(({ id, pass }) => [id, pass]);
  expect(stages()).toEqual([116, 216, 316, 416].map((id) => [id, false]));
  const stones = held(player, 'item', Items.advancePill);
  grant(player, '[permission:1:2]');
  client.request('COPY_CHALLEGE', { id: 116 });
  client.take();
  server.pass(90_000);
  expect(client.take('WarUpdateEvent').at(-1)).toMatchObject({
    type: Records.end,
    result: Ends.won,
    rewards: some({ advancePill: 40 }),
  });
  client.request('WAR_EXIT');
  // The next stage opens behind stage 830 of the campaign.
  expect(stages()[0]).toEqual([116, true]);
  expect(held(player, 'item', Items.advancePill) - stones).toBe(40);
  player.dungeonId = 831;
  // Stage 117 needs an open level below the player's stage, and 830 < 831 now holds. Stage 116 is
  // then no longer on offer, so a request for it is refused.
  expect(stages()[0]).toEqual([117, false]);
  expect(() => client.request('COPY_CHALLEGE', { id: 116 })).toThrow(new Refusal(Codes.missing));

  // A sweep gives the reward of the last cleared stage for all attempts that are left.
  Object.assign(player, { level: 69, vip: 2 });
  expect(() => client.request('COPY_SWEEP', { id: 117 })).toThrow(new Refusal(Codes.level));
  player.level = 70;
  client.request('COPY_SWEEP', { id: 117 });
  // The fight gave 40. The sweep names stage 117 but pays for 116, the stage before it: 2 attempts
  // left × 40 = 80, so 120 in all.
  expect(held(player, 'item', Items.advancePill) - stones).toBe(120);
  expect(attemptsLeft(player, 1)).toBe(0);
  expect(() => client.request('COPY_SWEEP', { id: 117 })).toThrow(new Refusal(Codes.noAttempts));
});

test('a daily dungeon can’t be swept before its first stage has been won', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('newcomer');
  expect(() => client.request('COPY_CHALLEGE', { id: 101 })).toThrow(new Refusal(Codes.unknown));
  player.dungeonId = 40;
  expect(client.request('COPY_INFO')[0]).toEqual({ id: 101, pass: false });
  // A first stage has none before it whose reward could be paid. This is checked ahead of the
  // level, so the newcomer gets this refusal and not the one for level.
  expect(() => client.request('COPY_SWEEP', { id: 101 })).toThrow(new Refusal(Codes.unbeaten));
});
