/*
 * Tests the tools of the tests themselves, with a tiny counter in place of the game. Each test
 * hands `start` to `play`, which runs the counter on a simulated device with its own server, and
 * then drives it by taps, passing time, cuts and restarts. The count is kept in the device's
 * storage, so it outlives a restart, while the view and its socket are built anew.
 */
import { expect, test } from 'vitest';
import { type Reply, State } from '../server/core/protocol';
import { UI_ID_BACKPACK } from '../src/core/constants';
import { encodeRequest } from '../src/core/net/frames';
import { button } from '../src/engine/button';
import { clock } from '../src/engine/clock';
import { TAP } from '../src/engine/component';
import { formText } from '../src/engine/http';
import { area } from '../src/engine/kit';
import { label } from '../src/engine/label';
import { type Platform, platform, startEngine } from '../src/engine/platform';
import { report } from '../src/engine/report';
import { skin, skinned, View } from '../src/engine/skin';
import { Stage } from '../src/engine/stage';
import { type Game, play, takeErrors } from './game';
import { monkey } from './monkey';
import { ReplyReader } from './replies';

/**
 * Apart from `addBtn`, the buttons and `secret` each fail to be tapped in another way: disabled,
 * below the stage's 1136, under the curtain (which spans 390 to 490 and comes later, so it lies on
 * top), or invisible.
 */
const CounterSkin = skin(
  'CounterSkin',
  { width: 640, height: 1136 },
  label('count', { x: 20, y: 20, text: '0' }),
  button('addBtn', { x: 100, y: 200, width: 200, height: 60, text: 'add one' }),
  button('soldBtn', { x: 100, y: 300, width: 200, height: 60, text: 'sold out', enabled: false }),
  button('farBtn', { x: 100, y: 2000, width: 200, height: 60 }),
  button('coveredBtn', { x: 100, y: 400, width: 200, height: 60 }),
  area('curtain', { x: 0, y: 390, width: 640, height: 100 }),
  area('secret', { width: 50, height: 50, visible: false }),
);

/** A small client, which counts taps in the device's storage and keeps a connection to the server. */
class Counter extends skinned(View, CounterSkin) {
  /**
   * Socket events in the order they came, over all connections of this view.
   */
  links: string[] = [];

  protected override childrenCreated(): void {
    this.show(Number(platform.storage.get('count') ?? 0));
    this.addBtn.on(TAP, () => this.show(Number(this.count.text) + 1));
  }

  /**
   * Opens a fresh socket each time, and tries again a second after a close. An attempt without
   * network also ends in a close, so the retries go on until one succeeds.
   */
  connect(): void {
    const socket = platform.socket();
    socket.on('open', () => this.links.push('open'));
    socket.on('error', () => this.links.push('error'));
    socket.on('close', () => {
      this.links.push('close');
      clock.after(1000, () => this.connect());
    });
    socket.open('ws://game');
  }

  /**
   * The text is what the next tap adds to, and the stored value is what a new view starts from, so
   * both change together.
   */
  private show(count: number): void {
    this.count.text = count;
    platform.storage.set('count', String(count));
  }
}

/**
 * `ready` only begins to connect and doesn't wait for the socket. `open` shows the id as the
 * count, so that a test can read which id came through.
 */
const start = async (its: Platform) => {
  await startEngine(its);
  const counter = Stage.instance.addChild(new Counter());
  return {
    ready: async () => counter.connect(),
    open: async (id: string) => void (counter.count.text = id),
    ids: () => [],
    problems: () => [],
  };
};

const count = (game: Game) => game.find(Counter).count.text;

test('game.tap finds parts by name and buttons by text, and game.restart begins like a reloaded page', async () => {
  const game = await play({ start });
  await game.tap('addBtn');
  await game.tap('add one');
  expect(count(game)).toBe('2');
  const before = game.find(Counter);
  await game.restart();
  expect(game.find(Counter)).not.toBe(before);
  expect(game.texts()).toEqual(['2', 'add one', 'sold out']);
  await game.open(UI_ID_BACKPACK);
  expect(count(game)).toBe('205');
});

// Taps aim at a part's centre: `farBtn` at 100 + 200 / 2 = 200 and 2000 + 60 / 2 = 2030.
test.each([
  ['soldBtn', 'soldBtn of Counter is disabled'],
  ['farBtn', 'farBtn of Counter is off the stage, at 200, 2030'],
  ['coveredBtn', "coveredBtn of Counter can't be reached: a touch at 200, 430 goes to curtain of Counter"],
  ['secret', 'secret of Counter is not on the stage, or hidden'],
  ['addButton', "there is no 'addButton' on the stage; a tap reaches add one"],
])('game.tap tells why %s can’t be tapped', async (name, reason) => {
  const game = await play({ start });
  await expect(game.tap(name)).rejects.toThrow(reason);
});

test('game.cut breaks the connection, and game.restore allows a new one', async () => {
  const game = await play({ start });
  await game.pass(100);
  game.cut();
  // The first retry comes 1000 ms after the cut and meets no network, which gives 'error' and
  // 'close'. The next one falls into the 1000 ms after `restore`, and opens.
  await game.pass(1100);
  game.restore();
  await game.pass(1000);
  expect(game.find(Counter).links).toEqual(['open', 'close', 'error', 'close', 'open']);
});

test('the monkey plays the same game for the same seed, and reports errors', async () => {
  const counts: string[] = [];
  for (let run = 0; run < 2; run++) {
    const game = await play({ start });
    await monkey(game, { seed: 7, steps: 60 });
    counts.push(count(game));
  }
  // Without this, two runs that never hit the button would also count as equal.
  expect(Number(counts[0])).toBeGreaterThan(0);
  expect(counts[1]).toBe(counts[0]);

  const game = await play({ start });
  // The runs above show that this seed reaches `addBtn`, so the monkey must run into this report.
  game.find(Counter).addBtn.on(TAP, () => report('adding', 'broken'));
  await expect(monkey(game, { seed: 7, steps: 60 })).rejects.toThrow(/^step \d+ of seed 7, tap:\nadding: broken/);
});

test('a test’s client reaches its server by http and by socket', async () => {
  const game = await play({ start });
  // These characters have a meaning of their own in form data, so the name only arrives whole if
  // it is escaped.
  const account = 'ann & bob=1+1';
  const replies: Reply[] = [];
  const socket = platform.socket();
  const reader = new ReplyReader();
  socket.on('open', () => socket.send(encodeRequest(7, 1000, { openid: account, sid: 3 })));
  socket.on('data', (bytes) => replies.push(...reader.read(bytes)));
  socket.open('ws://localhost:80');
  await game.pass(100);
  expect(replies.find(({ id }) => id === 1000)).toMatchObject({ token: 7, state: State.success });
  const zones = await platform.http('http://localhost/api/zones/1/20083', formText({ openid: account }));
  // The sign-in over the socket named server 3. Getting it back over http shows that both ways
  // lead to the same server and the same account.
  expect(JSON.parse(zones).last_server_list).toBe('3');
  await expect(platform.http('http://localhost/nothing')).rejects.toThrow('404');
});

test('game.pass moves timers, the device clock and the server by the same milliseconds', async () => {
  const game = await play({ start });
  const [from, seen] = [Date.now(), [] as number[]];
  clock.after(2600, () => seen.push(Date.now() - from));
  // One millisecond short of the timer, to show that frames add up exactly and nothing fires
  // early.
  await game.pass(2599);
  expect(seen).toEqual([]);
  await game.pass(1);
  expect(seen).toEqual([2600]);
  expect(game.server.world.now()).toBe(from + 2600);
});

test('takeErrors returns the errors of handlers', async () => {
  const game = await play({ start });
  // The exception doesn't reject `game.pass`; it is kept until the test asks for it.
  clock.after(10, () => {
    throw new Error('broken timer');
  });
  await game.pass(20);
  expect(takeErrors()).toEqual([expect.stringContaining('broken timer')]);
});
