/*
 * Checks the way of a message in both directions, from single bytes up to the features. The first
 * tests work on `encodeRequest` and `FrameReader` alone, without a game. The others start a game
 * and check when `send` refuses a request, how an answer finds its callback by id and token, and
 * how a push becomes an event. Since `send` refuses a repeated request for 145 milliseconds, many
 * tests first let 200 pass, so that a refusal has the cause that the test is about.
 */
import { expect, test, vi } from 'vitest';
import type { Connection } from '../../../server/core/connection';
import { encodeReply, State } from '../../../server/core/protocol';
import { play, takeErrors } from '../../../test/game';
import { RoleData } from '../../player/RoleData';
import { GongGaoChangeEvent } from '../../social/notice/GongGaoEvents';
import { Common } from '../Common';
import { COMMON, CORE } from '../constants';
import { MvcEventDispatcher, type PushEvent } from '../mvc/events';
import { Alert3 } from './Alert3';
import { encodeRequest, FrameReader, type ServerFrame } from './frames';
import { type RequestModel, RmList } from './RmList';
import { SocketDataProcessEvent, SocketService } from './SocketService';

test('no two requests have the same id', () => {
  const ids = Object.values(RmList).map(({ command }) => command);
  // Keeps an id if it has already occurred further ahead, so [5, 7, 5] would leave [5]. A failure
  // thus names the ids that are used twice.
  expect(ids.filter((id, k) => ids.indexOf(id) < k)).toEqual([]);
});

// The length leaves out its own four bytes: without a body it is 10 - 4 = 6. Token 256 is 0, 0, 1,
// 0, and id 2250 is 8 * 256 + 202. The body `{}` still adds two bytes, as only `undefined` counts
// as no body. The length counts bytes and not characters: one Chinese character in quotes takes 5,
// which gives 15 - 4 = 11.
test.each([
  [undefined, [0, 0, 0, 6, 0, 0, 1, 0, 8, 202]],
  [{}, [0, 0, 0, 8, 0, 0, 1, 0, 8, 202, 123, 125]],
  ['字', [0, 0, 0, 11, 0, 0, 1, 0, 8, 202, 34, 229, 173, 151, 34]],
])('a request with the body %j is encoded correctly', (body, bytes) => {
  expect([...encodeRequest(256, 2250, body)]).toEqual(bytes);
});

test('frames can be read in pieces of any size, and a broken frame does not affect the next one', () => {
  vi.spyOn(console, 'log').mockReturnValue();
  const told = vi.spyOn(console, 'error').mockReturnValue();
  const lost = vi.fn();
  const long = '字'.repeat(2000);
  const frames = [
    { token: 1, id: 2250, state: State.success, data: 5 },
    { token: 0, id: 6018, state: State.push, data: long },
    { token: 2, id: 2250, state: State.failure, data: { errorCode: 3 } },
  ].map(encodeReply);
  // A copy, because the intact frame follows it in the stream. The first 12 bytes stay as they
  // are, so the reader still knows where the frame ends and only the payload can't be read.
  const broken = Buffer.from(frames[1]);
  broken.fill(7, 12);
  const stream = Buffer.concat([frames[0], broken, frames[1], frames[2]]);
  // Pieces of 3 bytes are shorter than the length field, pieces of 40 end in the middle of frames,
  // and the last size brings all frames in one call.
  for (const size of [3, 40, stream.length]) {
    const read: ServerFrame[] = [];
    const reader = new FrameReader((frame) => read.push(frame), lost);
    // The pieces are views into one buffer. The reader has to count from their `byteOffset`, or it
    // would read the start of the stream again and again.
    for (let from = 0; from < stream.length; from += size) reader.read(stream.subarray(from, from + size));
    expect(read.map(({ data }) => data.data)).toEqual([5, long, { errorCode: 3 }]);
  }
  // A payload that can't be read is skipped, while `lost` is kept for impossible lengths. The 3
  // reports are one broken frame for each of the 3 sizes.
  expect(lost.mock.calls).toHaveLength(0);
  expect(told.mock.calls).toHaveLength(3);
  vi.restoreAllMocks();
});

// Length 0 gives an end of 4, which is less than the 12 bytes of the shortest message. The largest
// length gives an end far above `MOST_BYTES`; without that limit the reader would go on collecting
// bytes and hear nothing more.
test.each([0, 2 ** 31 - 1])('the connection is restored after a frame with the length %i', async (length) => {
  const game = await play();
  const { peer } = game.player.link as Connection;
  const bytes = Buffer.alloc(12);
  bytes.writeInt32BE(length);
  peer.send(bytes);
  await game.pass(50);
  expect(takeErrors()).toEqual([expect.stringContaining('unreadable frame')]);
  await game.pass(500);
  // This push can be read only if nothing of the bad bytes is left in front of it.
  game.hear('BagChangeEvent', [{ type: 'gold', number: 77 }]);
  await game.pass(50);
  expect(RoleData.instance.gold).toBe(77);
  expect(game.findAll(Alert3)).toEqual([]);
});

test('the same request goes out at most once in 145 milliseconds', async () => {
  const game = await play();
  await game.pass(200);
  const service = SocketService.instance;
  const send = (request: RequestModel = RmList.WAR_TIME) => service.send(request, {});
  expect(send()).toBe(true);
  await game.pass(100);
  expect(send()).toBe(false);
  expect(send(RmList.RE_LOGIN)).toBe(true);
  // 100 + 45 = 145 milliseconds since the request went out. The refused attempt in between doesn't
  // start the pause anew, or this one would come too early.
  await game.pass(45);
  expect(send()).toBe(true);

  await game.pass(200);
  // While this is set, the login that restores a connection still passes. A request refused for
  // this reason doesn't count as sent, so it goes out as soon as the flag is cleared.
  service.reconnectOnly = true;
  expect(send()).toBe(false);
  expect(send(RmList.CHONGXING_LOGIN)).toBe(true);
  service.reconnectOnly = false;
  expect(send()).toBe(true);

  await game.pass(200);
  service.connected = false;
  expect(send()).toBe(false);
  service.connected = true;
  // Unlike after `reconnectOnly`, setting the flag back isn't enough for the same request to go
  // out at once.
  expect(send()).toBe(false);
});

test('nothing is sent over a connection that was given up', async () => {
  const game = await play();
  await game.pass(200);
  const service = SocketService.instance;
  Common.instance.active = false;
  service.giveUp();
  // Asked in the same step as `giveUp`, before any time has passed in which a new connection could
  // open.
  expect(service.send(RmList.WAR_TIME, {})).toBe(false);
});

test('each answer reaches its own request, and refusals are shown', async () => {
  const game = await play();
  await game.pass(200);
  // Holds back the server's own answers, so that those dispatched by hand come first.
  game.device.lag = 1000;
  const heard: unknown[] = [];
  // All these requests share one id, so each waits out the pause. The token is read right after
  // sending, because the next request replaces it in `RmList.WAR_EMAIL`.
  const ask = async (name: string) => {
    SocketService.instance.send(RmList.WAR_EMAIL, { name }, (ok, data) => heard.push([name, ok, data]));
    await game.pass(200);
    return RmList.WAR_EMAIL.token;
  };
  const answer = (token: number, state: State, data?: unknown) =>
    MvcEventDispatcher.dispatch(
      COMMON,
      new SocketDataProcessEvent({ frame: { token, commond: 2400, state, data: { data } } }),
    );
  const [a, b, c, d] = [await ask('a'), await ask('b'), await ask('c'), await ask('d')];
  // Answers may come in another order than the requests. `unanswered` only puts a request off, so
  // its callback still gets the 2. After that the callback is used up, and the 3 reaches nobody.
  answer(b, State.success, 1);
  answer(a, State.unanswered);
  answer(a, State.success, 2);
  answer(a, State.success, 3);
  expect(heard.splice(0)).toEqual([
    ['b', true, 1],
    ['a', true, 2],
  ]);
  // Both callbacks hear of the failure, but no toast appears: the first state is quiet, and the
  // second answer has no data from which an error code could be read.
  answer(c, State.quietFailure, { errorCode: 3 });
  answer(d, State.failure);
  await game.pass(20);
  expect(game.toasts()).toEqual([]);
  answer(await ask('e'), State.failure, { errorCode: 3 });
  await game.pass(20);
  expect(game.toasts()).toHaveLength(1);
  expect(heard).toEqual([
    ['c', false, { errorCode: 3 }],
    ['d', false, undefined],
    ['e', false, { errorCode: 3 }],
  ]);
});

test('a push becomes an event on its channel', async () => {
  const game = await play();
  const heard: unknown[] = [];
  MvcEventDispatcher.getInstance(CORE).on(GongGaoChangeEvent.EVENT_ID, (event) =>
    heard.push((event as PushEvent).data),
  );
  // Missing data becomes an object, so that it can carry `command`. The 7 is passed on as it is,
  // since a number can't hold a field, while the array below gets one. Id 9999 has no row in
  // `pushes` and leaves no trace in `heard`.
  for (const data of [undefined, { a: 1 }, 7]) game.hear('GongGaoChangeEvent', data);
  game.player.push(9999, {});
  game.hear('GongGaoChangeEvent', [1]);
  await game.pass(20);
  const list = Object.assign([1], { command: '6018' });
  expect(heard).toEqual([{ command: '6018' }, { a: 1, command: '6018' }, 7, list]);
});
