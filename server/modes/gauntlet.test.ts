/*
 * Plays the gauntlet through client requests: fights in their order, chests and boxes, sweeps, and
 * connections that break during a fight. The account has won 237 fights at the start, and the
 * numbers in all tests follow from that. Within a test, each step needs the victories and claims
 * of those before it.
 */
import { expect, test } from 'vitest';
import { Ends } from '../../src/battle/records';
import { BareServer } from '../../test/bareServer';
import { attemptsLeft } from '../core/attempts';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { heroes } from '../player/heroes';

/** A strong player, three fights before the end of the eighth chapter. */
function start() {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const state = (chapterId = 0) => client.request('WAR_GGZJBATTLE', { chapterId });
  const fight = (level: number, skipBattle = true) => client.request('WAR_GGZJBATTLELIAOZH', { level, skipBattle });
  return { server, client, player, state, fight };
}

test('gauntlet fights follow each other, and the last one of a chapter opens its chest and the next chapter', () => {
  const { client, player, state, fight } = start();
  // With 0, the server picks the chapter of the next fight. State 0 is a closed chest, 1 one that
  // waits, and 2 one that was claimed.
  expect(state()).toMatchObject({ chapterId: 8, level: 238, state: 0 });
  expect(state(3)).toMatchObject({ chapterId: 3, level: 0, state: 2 });
  // Only the fight right after the last victory is allowed, so skipping ahead and repeating a won
  // fight are both refused.
  expect(() => fight(239)).toThrow(new Refusal(Codes.order));
  expect(() => fight(237)).toThrow(new Refusal(Codes.order));
  expect(() => client.request('WAR_GGZJBATTLELINGQU', { level: 240 })).toThrow(new Refusal(Codes.missing));
  for (const level of [238, 239, 240])
    expect(fight(level)).toMatchObject({ result: Ends.won, rewards: expect.stringContaining('[') });
  expect(state()).toMatchObject({ chapterId: 9, level: 241 });
  expect(state(8)).toMatchObject({ level: 0, state: 1 });

  // The chest gives its hero once, and only if the request names the chapter's last fight.
  const before = heroes(player).size;
  // Fight 239 is won, so this refusal comes from the chapter's end being 240.
  expect(() => client.request('WAR_GGZJBATTLELINGQU', { level: 239 })).toThrow(new Refusal(Codes.missing));
  client.request('WAR_GGZJBATTLELINGQU', { level: 240 });
  expect(heroes(player).size - before).toBe(1);
  expect(state(8).state).toBe(2);
  expect(() => client.request('WAR_GGZJBATTLELINGQU', { level: 240 })).toThrow(new Refusal(Codes.rewardTaken));
  player.level = 1;
  // Fight 241 is next in order, so only the player's level can refuse it.
  expect(() => fight(241)).toThrow(new Refusal(Codes.level));
});

test('gauntlet boxes open once, and fights that were won can be swept as often as the day allows', () => {
  const { client, player, state, fight } = start();
  expect(() => client.request('WAR_GGZJBATTLEREWARD', { level: 238 })).toThrow(new Refusal(Codes.missing));
  fight(238);
  client.request('WAR_GGZJBATTLEREWARD', { level: 238 });
  expect(state().reward).toContain(238);
  expect(() => client.request('WAR_GGZJBATTLEREWARD', { level: 238 })).toThrow(new Refusal(Codes.rewardTaken));

  const exp = held(player, 'hero_exp');
  // Two sweeps are left. Asking for three is refused as a whole and uses up none, so the two below
  // still work.
  expect(() => client.request('WAR_GGZJBATTLESAODANG', { level: 238, num: 3 })).toThrow(new Refusal(Codes.noAttempts));
  expect(() => client.request('WAR_GGZJBATTLESAODANG', { level: 239, num: 1 })).toThrow(new Refusal(Codes.missing));
  client.request('WAR_GGZJBATTLESAODANG', { level: 10, num: 2 });
  // A victory in fight 10 gives 500 + 10 * 100 = 1500, and the sweep counts it twice.
  expect(held(player, 'hero_exp') - exp).toBe(3000);
  expect(attemptsLeft(player, 17)).toBe(0);
});

test('if the connection breaks after a won gauntlet fight, the player has its progress and reward exactly once', () => {
  const { server, client, player, fight } = start();
  const before = held(player, 'hero_exp');
  fight(238, false);
  // The fight is decided, but the player hasn't seen its end.
  server.pass(90_000);
  const back = server.signIn('veteran1');
  expect(back.player).toEqual(player);
  expect(client.closed).toBe(true);
  // One victory in fight 238 gives 24,300. A second payment when the player comes back would
  // double the difference.
  expect(held(player, 'hero_exp') - before).toBe(500 + 238 * 100);
  expect(back.client.request('WAR_GGZJBATTLE', { chapterId: 0 }).level).toBe(239);
  expect(() => back.client.request('WAR_GGZJBATTLELIAOZH', { level: 238, skipBattle: true })).toThrow(
    new Refusal(Codes.order),
  );

  // A player who leaves during the fight has lost it.
  back.client.request('WAR_GGZJBATTLELIAOZH', { level: 239, skipBattle: false });
  server.pass(2000);
  const again = server.signIn('veteran1');
  // The next fight is still 239, because a lost fight leaves the count of victories as it was.
  expect(again.client.request('WAR_GGZJBATTLE', { chapterId: 0 }).level).toBe(239);
});
