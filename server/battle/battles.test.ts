/*
 * Drives whole fights through a bare server and client and checks what the client hears and what
 * the player pays and wins. A small mode declared here gives the tests two requests that start a
 * fight: one takes an attempt and rewards a victory, the other faces a side with a `roleid`.
 * `start` signs in a player, and the tests then move the server's clock with `server.pass` and
 * take the pushes that have come in. The counts of used attempts and iron show whether a fight was
 * charged and settled once.
 */
import { describe, expect, test } from 'vitest';
import { type BattleRecord, Ends, Records, type RoundRecord } from '../../src/battle/records';
import { Attempts } from '../../src/config/attempts';
import { MINUTE } from '../../src/engine/units';
import type { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { squadOf, team } from '../../test/battle';
import { attemptsLeft, useAttempts } from '../core/attempts';
import { flag } from '../core/body';
import { type Feature, request } from '../core/feature';
import { grant } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { startBattle } from './battles';
import { lengthOf } from './fight';
import { monsters } from './sides';

const [FIGHT, DUEL] = [20001, 20002];

/** A mode that takes an attempt and pays for a victory. */
const mode: Feature = {
  requests: {
    [FIGHT]: request({ skipBattle: flag }, (player, { skipBattle }) =>
      startBattle(player, {
        own: team(),
        foes: monsters(120),
        skips: skipBattle,
        // Runs only after `startBattle` has found no other fight going on, so a refused second
        // fight costs nothing.
        takes: () => useAttempts(player, Attempts.gauntlet),
        // A defeat makes this `false`, so nothing is granted and the end record carries no
        // `rewards`.
        settle: (won) => won && { rewards: grant(player, '[iron:-1:7]') },
      }),
    ),
    [DUEL]: request({}, (player) =>
      startBattle(player, { own: team(), foes: { ...squadOf([1001], 1), roleid: 5 }, settle: () => false }),
    ),
  },
};

function start() {
  const server = new BareServer([mode]);
  const { client, player } = server.signIn();
  Object.assign(player, { level: 60, dungeonId: 60 });
  return {
    server,
    client,
    player,
    // Counts down from the gauntlet's two free attempts a day: with one left, 2 - 1 = 1 is used.
    // An attempt that was given back would lower the figure again.
    used: () => 2 - attemptsLeft(player, Attempts.gauntlet),
    iron: () => player.resources.iron ?? 0,
  };
}

const skip = { skipBattle: true };
const watch = { skipBattle: false };
const recordsOf = (client: BareClient): BattleRecord[] => client.take('WarUpdateEvent');

test('the server sends each round of a fight one round ahead, and the end when the last round is over', () => {
  const { server, client, used, iron } = start();
  expect(client.request(FIGHT, watch)).toBeUndefined();
  const records = recordsOf(client);
  // The header, the entrance and a waiting round come at once. The entrance plays first, so the
  // client already holds one round in reserve.
  expect(records.map(({ type }) => type)).toEqual([1, 2, 2]);
  // Takes the time that the client needs for each round. The next record has to come when the last one begins to play,
  // and not before.
  let left = lengthOf(records[1] as RoundRecord);
  let next = records[2] as BattleRecord;
  while (next.type === Records.round) {
    // Stops 60 ms short of the due time to show that nothing comes early, then passes the rest.
    server.pass(left - 60);
    expect(recordsOf(client)).toEqual([]);
    server.pass(60);
    const [come, ...others] = recordsOf(client);
    expect(typeof come).toBe('object');
    expect(others).toEqual([]);
    // The record that just came lies in reserve while `next` plays, so the following wait is the
    // length of `next`, not of `come`.
    left = lengthOf(next);
    next = come;
  }
  expect(next).toEqual({ type: Records.end, result: Ends.won, rewards: '[iron:-1:7]' });
  server.pass(5000);
  // The end schedules no further beat, so the client stays silent.
  expect(client.pushes).toEqual([]);
  expect(used()).toBe(1);
  expect(iron()).toBe(7);
});

describe('each fight uses one attempt, and pays at most once', () => {
  test.each<[string, (scene: ReturnType<typeof start>) => void]>([
    ['the connection breaks', ({ client }) => client.connection.closed()],
    ['the player signs in elsewhere', ({ server }) => void server.signIn()],
    ['the player leaves', ({ client }) => client.request('WAR_EXIT')],
  ])('a fight is lost if %s', (_, breakOff) => {
    const scene = start();
    const { server, client, used, iron } = scene;
    client.request(FIGHT, watch);
    server.pass(8000);
    client.take();
    // A closed connection is noticed at the next beat, when the player's link no longer matches
    // the fight's. Signing in and leaving both end the fight directly.
    breakOff(scene);
    server.pass(MINUTE);
    expect(recordsOf(client)).toEqual([]);
    expect(used()).toBe(1);
    expect(iron()).toBe(0);
    // The next fight can begin at once.
    const { client: again } = server.signIn();
    expect(again.request(FIGHT, skip)).toMatchObject({ result: Ends.won });
    // Two and not one: settling a lost fight clears its saved attempts, so signing in again gives
    // none back.
    expect(used()).toBe(2);
    expect(iron()).toBe(7);
  });

  test('a second fight is refused while the first one is on', () => {
    const { server, client, used, iron } = start();
    client.request(FIGHT, watch);
    for (const body of [watch, skip]) expect(() => client.request(FIGHT, body)).toThrow(new Refusal(Codes.fighting));
    server.pass(MINUTE);
    expect(used()).toBe(1);
    expect(iron()).toBe(7);
  });

  test('a skip ends the fight at once, and a late skip shows the same end again', () => {
    const { server, client, used, iron } = start();
    client.request(FIGHT, watch);
    server.pass(5000);
    client.take();
    // The first pass settles the fight and cancels its timer. The second finds the stored end and
    // sends it again without settling, so iron stays at 7.
    for (let k = 0; k < 2; k++) {
      client.request('WAR_PASS');
      server.pass(MINUTE);
      expect(client.heard('WarUpdateEvent')).toEqual([]);
      expect(client.take('WarEndEvent')).toEqual([{ type: Records.end, result: Ends.won, rewards: '[iron:-1:7]' }]);
    }
    client.request('WAR_EXIT');
    expect(() => client.request('WAR_PASS')).toThrow(new Refusal(Codes.fightOver));
    expect(used()).toBe(1);
    expect(iron()).toBe(7);
  });
});

// At stage 5 skipping isn't open yet, so only the VIP allowance can let the request through. It is
// checked before the fight itself.
test.each([
  [0, new Refusal(Codes.unknown)],
  [3, 'skipped'],
])('a player of VIP rank %i who skips a fight before skipping has opened: %s', (vip, outcome) => {
  const { client, player } = start();
  Object.assign(player, { vip, dungeonId: 5 });
  client.request(FIGHT, watch);
  const pass = () => client.request('WAR_PASS') ?? 'skipped';
  if (outcome === 'skipped') expect(pass()).toBe(outcome);
  else expect(pass).toThrow(outcome);
});

test('a beast that the player calls strikes in the next round, if the lord has the energy', () => {
  const { server, client } = start();
  const cast = (skillId: number) => client.request('WAR_MAIN_SKILL', { skillId });
  expect(() => cast(1)).toThrow(new Refusal(Codes.fightOver));
  client.request(FIGHT, watch);
  expect(() => cast(1)).toThrow(new Refusal(Codes.noEnergy));
  expect(() => cast(3)).toThrow(new Refusal(Codes.missing));
  let energy = 0;
  // Advances in small steps so that the order is given soon after the round that brings enough
  // energy, and `energy` still holds the latest total.
  while (energy < 50) {
    server.pass(50);
    for (const record of recordsOf(client) as RoundRecord[]) energy = record.mainFury?.[0] ?? energy;
  }
  cast(1);
  // One order makes both beasts rest. This is checked before the energy, hence `casting` and not
  // `noEnergy`.
  for (const beast of [1, 2]) expect(() => cast(beast)).toThrow(new Refusal(Codes.casting));
  server.pass(5000);
  const [struck, ...waits] = recordsOf(client) as RoundRecord[];
  expect(struck.mainSkill).toMatchObject({ skillId: 1, camp: 0, time: 1000 });
  // The strike costs 50: with 60 in hand the pair would be [10, 60].
  expect(struck.mainFury).toEqual([energy - 50, energy]);
  expect(waits.slice(0, 2)).toEqual([{ type: Records.round }, { type: Records.round }]);
  client.request('WAR_EXIT');
  // The foes have a `roleid` and the plan doesn't set `leads`, so the player's side casts by
  // itself and refuses orders.
  client.request(DUEL);
  expect(() => cast(1)).toThrow(new Refusal(Codes.castsAlone));
});
