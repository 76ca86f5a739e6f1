/*
 * Checks boats from the outside: simulated clients send requests, `pass` moves the server's clock,
 * and answers, refusals, goods and pushed events are compared with what the rules should give. A
 * boat is sent out, may be sped up or robbed on its way, arrives and is unloaded, and steps that
 * come too early must be refused. Calls of `take` whose result isn't used drop earlier events, so
 * that the next check sees new ones only. Each test starts its own server, so nothing a player
 * does carries over to another test.
 */
import { expect, test } from 'vitest';
import { Functions } from '../../src/config/functions';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { MINUTE, SECOND } from '../../src/engine/units';
import type { BoatVo } from '../../src/modes/boats/tables';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { accountOf, Neighbour, powerOf } from '../people/neighbours';

const boatKinds = rows<Row<typeof BoatVo>>('wf_caochuan');
/**
 * Boats of the furthest waters. The first one is free and takes five minutes, the third brings 1600 arrows, and the
 * last can't be robbed.
 */
const [FREE, LARGE, SAFE] = [13, 15, 16];

function start(openid = 'veteran1') {
  const server = new BareServer();
  const { client, player } = server.signIn(openid);
  return { server, client, player };
}
const arrows = (player: Parameters<typeof held>[0]) => held(player, 'arrow');

test('a boat can be sent out, made faster, and unloaded once when it is home', () => {
  const { server, client, player } = start();
  expect(client.request('BOAT_INFO')).toMatchObject({
    currentLayer: 4,
    popOut: 0,
    fire: [tuned(Tuning.boatRobberies), 3600],
  });
  // Boat 1 belongs to other waters than the player's, and a boat must come from exactly the
  // player's own.
  expect(() => client.request('BOAT_START', { boatId: 1 })).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('BOAT_DRAW')).toThrow(new Refusal(Codes.missing));
  const gold = held(player, 'gold');
  client.request('BOAT_START', { boatId: LARGE });
  // The check for a boat under way comes before price and attempts, so this refused start costs
  // neither.
  expect(() => client.request('BOAT_START', { boatId: FREE })).toThrow(new Refusal(1552 /* 你的船还在路上 */));
  expect(gold - held(player, 'gold')).toBe(60);
  // Ten minutes are left, so halving them gives 300 seconds.
  expect(client.request('BOAT_ACCELERATE')).toBe(300);
  expect(gold - held(player, 'gold')).toBe(60 + tuned(Tuning.fasterBoat));
  // Now four of the five minutes are left. That is less than half of the full ten-minute trip, so
  // the boat can't be sped up again, but it isn't home either.
  server.pass(MINUTE);
  expect(() => client.request('BOAT_ACCELERATE')).toThrow(new Refusal(Codes.soonDone));
  expect(() => client.request('BOAT_DRAW')).toThrow(new Refusal(Codes.missing));
  server.pass(4 * MINUTE);
  client.take();
  client.request('BOAT_INFO');
  // The player's own boat comes last in the list, after those of others. State 3 is a boat that is
  // home.
  expect(client.take('BoatChangeEvent').flat().at(-1)).toMatchObject({ pid: player.pid, type: LARGE, state: 3 });
  const { logList, reward } = client.request('BOAT_INQUIRE');
  expect(logList).toEqual([]);
  client.request('BOAT_DRAW');
  // The count is read from the answer, so the check holds whether or not a bonus made the boat
  // richer. It also relies on the player having no arrows at the start.
  expect(arrows(player)).toBe(Number(/arrow:-1:(\d+)/.exec(reward)![1]));
  expect(() => client.request('BOAT_DRAW')).toThrow(new Refusal(Codes.missing));
  // With the large boat these two make three, which uses up the attempts. The refused starts above
  // didn't count.
  for (let k = 0; k < 2; k++) {
    client.request('BOAT_START', { boatId: FREE });
    server.pass(5 * MINUTE);
    client.request('BOAT_DRAW');
  }
  expect(() => client.request('BOAT_START', { boatId: FREE })).toThrow(new Refusal(Codes.noEscorts));
});

test('only one player at a time can rob a boat, and an owner who is quick enough loses nothing', () => {
  const { server, client, player } = start();
  client.request('BOAT_INFO');
  client.request('BOAT_START', { boatId: LARGE });
  const robbers = ['veteran2', 'veteran3', 'veteran4'].map((openid) => server.signIn(openid));
  const rob = (k: number) => robbers[k].client.request('BOAT_FIRE', { targetId: player.pid });
  // Fires are pushed only to players who look at the river, so this robber must open it first.
  // Boats of real players are listed before those of neighbours, which puts the owner's at the
  // front.
  robbers[1].client.request('BOAT_INFO');
  expect(robbers[1].client.take('BoatChangeEvent')[0][0]).toMatchObject({
    pid: player.pid,
    state: 1,
    rolename: player.name,
  });
  client.take();

  rob(0);
  expect(() => rob(1)).toThrow(new Refusal(Codes.boatBurning));
  // The boat burns for one of its ten minutes, so the robber gets a tenth. Everybody on the river sees the fire.
  expect(robbers.map((robber) => arrows(robber.player))).toEqual([160, 0, 0]);
  // The owner hears of the robbery twice: by a red dot and by the changed boat. `heard` leaves the
  // events in place for the `take` below.
  expect(client.heard('HongDianEvent', 'BoatChangeEvent')).toHaveLength(2);
  expect(client.take('HongDianEvent')).toEqual([[RedDots.boatRobbed]]);
  expect(robbers[1].client.take('BoatChangeEvent')).toMatchObject([[{ pid: player.pid, state: 2 }]]);
  // The owner was quick enough, but the connection is slow.
  server.pass(MINUTE + 300);
  // The fire ended 300 ms ago, which the server's leeway still forgives. Putting it out removes
  // the robbery from the boat, so a second request finds no fire.
  client.request('BOAT_PUT_OUT');
  expect(() => client.request('BOAT_PUT_OUT')).toThrow(new Refusal(Codes.missing));
  expect(robbers[1].client.take('BoatChangeEvent')).toMatchObject([[{ pid: player.pid, state: 1 }]]);

  rob(1);
  // A whole second late is more than the leeway allows, so this robbery stays and its loot is lost
  // to the owner.
  server.pass(MINUTE + 1000);
  expect(() => client.request('BOAT_PUT_OUT')).toThrow(new Refusal(Codes.missing));
  // This boat can be robbed only twice, even if the owner has put out a fire.
  expect(() => rob(2)).toThrow(new Refusal(1558 /* 这条船已经没有什… */));
  // More than eleven minutes have passed since the start. Arrival is checked before the number of
  // robberies, so the refusal differs from the one above.
  server.pass(9 * MINUTE);
  expect(() => rob(2)).toThrow(new Refusal(1560 /* 这条船已经靠岸了 */));
  // At noon a right makes boats 30 % richer: 2080 arrows, less the 160 that were robbed.
  expect(client.request('BOAT_INQUIRE')).toMatchObject({
    logList: [{ name: robbers[1].player.name }],
    reward: expect.stringMatching(/^\[arrow:-1:1920\]/),
  });
  client.request('BOAT_DRAW');
  client.request('BOAT_START', { boatId: SAFE });
  // Type 16 is of the highest grade, which can't be robbed. A player's own boat is refused as if
  // it were home.
  expect(() => rob(2)).toThrow(new Refusal(Codes.boatSafe));
  expect(() => client.request('BOAT_FIRE', { targetId: player.pid })).toThrow(new Refusal(1560 /* 这条船已经靠岸了 */));
  const lines = client.request('RECORD_INFO', { logType: Functions.boats }).selfLog.map(({ state }: any) => state);
  // Robbed, saved, robbed: the line of the first robbery stays in the log although its fire was
  // put out.
  expect(lines).toEqual([2, 3, 2]);
});

test('players at the river see others set out, and can ask for other boats when those are home', () => {
  const { server, client, player } = start();
  const { client: other } = server.signIn('veteran2');
  other.request('BOAT_INFO');
  other.take();
  client.request('BOAT_START', { boatId: LARGE });
  const [told] = other.take('BoatChangeEvent');
  // The river has room for four boats and was full, so one neighbour's boat goes (state 0) before
  // the new one is shown (state 1).
  expect(told.map(({ state }: any) => state)).toEqual([0, 1]);
  expect(told[1]).toMatchObject({ pid: player.pid, rolename: player.name });
  server.pass(10 * MINUTE);
  client.request('BOAT_DRAW');
  // The unloaded boat is still among those this client knows, so the refresh must tell it that the
  // boat is gone.
  other.request('BOAT_REFRESH');
  expect(other.take('BoatChangeEvent')[0]).toContainEqual(expect.objectContaining({ pid: player.pid, state: 0 }));
});

test('neighbours’ boats keep their distance, can be robbed, and rob every third boat of the player', () => {
  const { server, client, player } = start();
  client.request('BOAT_INFO');
  const [river] = client.take('BoatChangeEvent');
  expect(river).toHaveLength(4);
  // The boats are far enough from each other that each can be seen.
  const gaps = (boats: any[]): number[] => {
    // Turns each boat into the share of its way that is left, such as 0.5 for 300 of 600 seconds,
    // and returns the differences between neighbouring shares.
    const now = server.world.now() / SECOND;
    const ways = boats.map(({ arrivedSec, type }) => (arrivedSec - now) / boatKinds.find(type)!.navigate);
    ways.sort((a, b) => a - b);
    return ways.slice(1).map((way, k) => way - ways[k]);
  };
  // New boats are chosen for the most room among those at hand, with no fixed minimum, so the
  // limit here is below the server's own distance of 0.2.
  expect(Math.min(...gaps(river))).toBeGreaterThan(0.1);
  for (const { pid, fightingScore } of river) {
    const owner = accountOf(server.world, pid)!;
    expect(owner instanceof Neighbour).toBe(true);
    expect(powerOf(owner)).toEqual(fightingScore);
  }
  // Types divisible by four can't be robbed, so the prey must be another one.
  const prey = river.find(({ type }: any) => type % 4);
  client.request('BOAT_FIRE', { targetId: prey.pid });
  expect(arrows(player)).toBeGreaterThan(0);
  expect(client.take('BoatChangeEvent')).toEqual([[expect.objectContaining({ state: 2 })]]);
  expect(client.request('BOAT_INFO').fire).toEqual([tuned(Tuning.boatRobberies) - 1, 3600]);

  client.take();
  client.request('BOAT_REFRESH');
  // Both the state and the time of arrival of a removed boat are 0, so a sum of 0 covers the two
  // at once.
  expect(client.take('BoatChangeEvent')[0].map(({ state, arrivedSec }: any) => state + arrivedSec)).toEqual([
    0, 0, 0, 0,
  ]);
  server.pass(1100);
  expect(client.take('BoatChangeEvent')[0]).toHaveLength(4);

  // Fast boats catch up with slow ones while the player is away.
  const visits = Array.from({ length: 12 }, () => {
    // Boats that are too close are sorted out only when the river is opened anew. Without leaving
    // first, the next BOAT_INFO would keep them.
    client.request('BOAT_EXIT');
    server.pass(MINUTE);
    client.take();
    client.request('BOAT_INFO');
    return Math.min(...gaps(client.take('BoatChangeEvent')[0]));
  });
  expect(Math.min(...visits)).toBeGreaterThan(0.08);

  // Every third boat gets a visit, at a random moment between one and three minutes after the
  // start for a trip of five. So the red dot may come only in the last round.
  for (let k = 0; k < 3; k++) {
    client.request('BOAT_START', { boatId: FREE });
    client.take();
    server.pass(5 * MINUTE);
    // The player looks at the river, so the robbery happens at its time.
    expect(client.take('HongDianEvent')).toEqual(k === 2 ? [[RedDots.boatRobbed]] : []);
    client.request('BOAT_DRAW');
  }
});

test('boats, mines and gardens of another game server are out of reach', () => {
  const { server, client } = start();
  const far = new BareClient(server);
  const { pid } = far.signIn('veteran9', 2);
  far.request('BOAT_START', { boatId: FREE });
  far.request('CONSOLE_REQUEST', { txt: 'mine|13' });
  // A neighbour on that game server has a boat, a mine and a garden.
  for (const one of [pid, 2001]) {
    // An owner out of reach is refused with the same code as a boat that is home.
    for (const [name, body, code] of [
      ['BOAT_FIRE', { targetId: one }, 1560],
      ['WAR_YEWAILUEDU', { pid: one }, 3010],
      ['WAR_YAOYUAN', { pid: one }, Codes.missing],
      ['WAR_YAOYUANHPICK', { pid: one, pickList: [0] }, Codes.missing],
    ] as const)
      expect(() => client.request(name, body as never)).toThrow(new Refusal(code));
  }
});
