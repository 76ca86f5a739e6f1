/*
 * Starts a real server on a temporary folder and talks to it over HTTP and WebSocket, as browsers
 * would. It checks which files are sent and how, who may connect and sign in, and that one client
 * can't hold up the others. All tests share one `host`, so accounts and options outlive the test
 * that made them, and the order of the tests matters. `get` fetches files, while `connect` opens a
 * game connection whose `request` sends one message and waits for its reply.
 */
import { randomBytes } from 'node:crypto';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { brotliCompressSync, gzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type ClientOptions, WebSocket } from 'ws';
import { encodeRequest } from '../src/core/net/frames';
import { type RequestName, RmList } from '../src/core/net/RmList';
import { accountOf } from '../src/page/shell';
import { ReplyReader } from '../test/replies';
import type { Reply } from './core/protocol';
import { Codes } from './core/refusal';
import { type Host, serve } from './serve';

const root = mkdtempSync(join(tmpdir(), 'serve-'));
let host: Host;

beforeAll(async () => {
  mkdirSync(join(root, 'dist/js'), { recursive: true });
  mkdirSync(join(root, 'resource'));
  writeFileSync(join(root, 'dist/index.html'), '<!doctype html>');
  // 11 characters, 1000 times: the 11000 bytes expected below. Such repetition shrinks to less
  // than 200 bytes, so the size tells which copy was sent.
  const script = 'let a = 1;\n'.repeat(1000);
  writeFileSync(join(root, 'dist/js/game.js'), script);
  writeFileSync(join(root, 'dist/js/game.js.br'), brotliCompressSync(script));
  writeFileSync(join(root, 'dist/js/game.js.gz'), gzipSync(script));
  writeFileSync(join(root, 'resource/bg.webp'), 'picture');
  // Lies in the root but outside `dist` and `resource`, so a path that reaches it has left the
  // folders that are served.
  writeFileSync(join(root, 'secret.txt'), 'secret');
  // Port 0 lets the system pick a free one, which `host.port` then tells.
  host = await serve({ port: 0, root });
});

afterAll(async () => {
  await host.close();
  rmSync(root, { recursive: true });
});

/** Asks for a path exactly as it is written, while `fetch` would clean it up. */
const get = (path: string, headers = {}) =>
  new Promise<{ status: number; headers: Record<string, any>; size: number }>((resolve, reject) => {
    // This doesn't unpack compressed answers, so `size` counts the bytes as they were sent.
    request({ port: host.port, path, headers }, async (response) => {
      let size = 0;
      for await (const part of response) size += part.length;
      resolve({ status: response.statusCode!, headers: response.headers, size });
    })
      .on('error', reject)
      .end();
  });

test.each([
  ['/', 200, 'text/html;charset=utf-8'],
  ['/?account=ann', 200, 'text/html;charset=utf-8'],
  ['/js/game.js', 200, 'text/javascript'],
  ['/resource/bg.webp', 200, 'image/webp'],
  ['/js', 404, undefined],
  ['/missing.js', 404, undefined],
  ['/../secret.txt', 404, undefined],
  ['/resource/..%2f..%2fsecret.txt', 404, undefined],
  ['/resource/../secret.txt', 404, undefined],
  ['//secret.txt', 404, undefined],
  ['/%00', 404, undefined],
  ['/%', 404, undefined],
])('a request for %s is answered with status %i', async (path, status, type) => {
  const answer = await get(path);
  expect(answer.status).toEqual(status);
  expect(answer.headers['content-type']).toEqual(type);
});

test('the compressed copies of the build are sent, and files with a version are cached for good', async () => {
  const plain = await get('/js/game.js?v=1');
  expect(plain.size).toBe(11000);
  expect(plain.headers['cache-control']).toBe('public, max-age=31536000, immutable');
  // An answer of 404 must not be cached for good, or the file would stay unreachable for that
  // browser even after it appears.
  expect((await get('/js/missing.js?v=1')).headers['cache-control']).toBeUndefined();
  // Brotli wins if the client takes both, although gzip comes first in the header.
  for (const [accepted, encoding] of [
    ['gzip, deflate', 'gzip'],
    ['gzip, deflate, br', 'br'],
  ]) {
    const answer = await get('/js/game.js', { 'accept-encoding': accepted });
    expect(answer.headers['content-encoding']).toEqual(encoding);
    expect(answer.headers['cache-control']).toBe('no-cache');
    expect(answer.size).toBeLessThan(200);
  }
  const picture = await get('/resource/bg.webp', { 'accept-encoding': 'br' });
  expect(picture.headers['content-encoding']).toBeUndefined();
  expect((await get('/resource/bg.webp', { 'if-none-match': picture.headers.etag })).status).toBe(304);
});

/** Opens a connection. Its method `request` sends a request and waits for the reply. */
async function connect(options: ClientOptions = {}) {
  const socket = new WebSocket(`ws://localhost:${host.port}/websocket`, options);
  const reader = new ReplyReader();
  const replies: Reply[] = [];
  // Does nothing until a request waits. Then it holds the function that wakes this request.
  let arrived = () => {};
  socket.on('message', (bytes: Buffer) => {
    replies.push(...reader.read(bytes));
    arrived();
  });
  // Rejects if the server turns the connection down, which the tests for closed ports and foreign
  // pages rely on.
  await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
  return {
    socket,
    async request(name: RequestName, body: object) {
      const id = RmList[name].command;
      socket.send(encodeRequest(id, id, body));
      for (;;) {
        // The command serves as the token, and old replies stay in the list. A second request of
        // the same name on one connection would therefore get the first reply again.
        const reply = replies.find((reply) => reply.token === id);
        if (reply) return reply.data;
        // Replies to other requests wake this, too, so the loop looks again. There is room for one
        // waiting request only: a second one on the same connection would replace the function,
        // and the first might never wake.
        await new Promise<void>((resolve) => (arrived = resolve));
      }
    },
  };
}

test('players come back to their accounts after the port was closed and opened again', async () => {
  const body = 'openid=ann';
  const zones = await fetch(`${host.url}/api/zones/1/20083`, { method: 'POST', body }).then((reply) => reply.json());
  expect(zones.server_list[0]).toMatchObject({ id: 1, ip: 'localhost', port: host.port });

  const before = await connect();
  const { pid, reconntionToken } = await before.request('CMD_LOGIN', { openid: 'ann', sid: 1 });
  // Listens before the port is closed, as the event could otherwise pass unnoticed.
  const cut = new Promise((resolve) => before.socket.once('close', resolve));
  await host.close();
  await cut;
  await expect(connect()).rejects.toThrow();
  await host.open();

  const after = await connect();
  expect(await after.request('CHONGXING_LOGIN', { reconntionToken })).toMatchObject({ pid });
  after.socket.close();
});

test('a guest whose browser has emptied its storage comes back to the same account', async () => {
  const address = `localhost:${host.port}`;
  const visit = async (openid: string, headers = {}) => {
    const body = `openid=${openid}`;
    const reply = await fetch(`${host.url}/api/zones/1/20083`, { method: 'POST', body, headers });
    return reply.headers.get('set-cookie');
  };
  const stored = new Map<string, string>();
  const page = { cookie: '' };
  // `accountOf` is code for the page, so it needs a document and a storage that the test controls.
  vi.stubGlobal('document', page);
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
  });
  const guest = accountOf('');
  // Keeps only the name and the value, as a browser shows no attributes to scripts: 'guest=abc;
  // Max-Age=9' becomes 'guest=abc'.
  page.cookie = (await visit(guest, { origin: `http://${address}` }))!.split(';')[0];
  stored.clear();
  expect(accountOf('?account=ann')).toBe('ann');
  // The storage is empty, so the id comes from the cookie. The account named in the address just
  // before has not taken its place.
  expect(accountOf('')).toBe(guest);
  // Another program on the same host has set this one.
  page.cookie = 'guest=1';
  // The storage was emptied before, so the last call must have written the guest back to it, and
  // that counts more than the cookie.
  expect(accountOf('')).toBe(guest);
  stored.clear();
  expect(accountOf('')).toMatch(/^guest\w{9}/);
  vi.unstubAllGlobals();

  expect(await visit(guest, { origin: `https://${address}` })).toMatch(/^guest=\w+; Max-Age=\d{8}; .*; Secure$/);
  // Accounts that the address names, other sites, and names that aren't a guest's leave the cookie as it is.
  expect(await visit(guest, { referer: `${host.url}/?tool=1&account=${guest}` })).toBeNull();
  expect(await visit(guest, { origin: 'http://other.example' })).toBeNull();
  // The second name would add an attribute of its own to the cookie if it were copied into the
  // header.
  for (const name of ['ann', 'guest1; Domain=example', '']) expect(await visit(name)).toBeNull();
});

test('a client that never reads its answers is disconnected', async () => {
  const { socket, request } = await connect();
  await request('CMD_LOGIN', { openid: 'ann', sid: 1 });
  socket.pause();
  const { game } = host;
  const player = game.world.zones[0].players.get('ann')!;
  // Random bytes hardly shrink if they are compressed. Each letter has 666,668 characters, so 40
  // of them make more than 26 million.
  const letter = randomBytes(500_000).toString('base64');
  for (let k = 0; k < 40 && player.link; k++) {
    player.push(1, letter);
    // Gives the server a turn to write to the socket and to notice how much is waiting.
    await setImmediate();
  }
  expect(player.link).toBeUndefined();
  // The paused socket reads nothing, so it could not complete an orderly close.
  socket.terminate();
});

test('a flood of requests does not hold up other players, and is cut off if it comes in one piece', async () => {
  const [flood, other] = [await connect(), await connect()];
  await flood.request('CMD_LOGIN', { openid: 'flood', sid: 1 });
  await other.request('CMD_LOGIN', { openid: 'other', sid: 1 });
  const handled = vi.spyOn(host.game.world, 'handler');
  const one = encodeRequest(1, RmList.WAR_TIME.command);
  for (let k = 0; k < 2000; k++) flood.socket.send(one);
  await other.request('WAR_TIME', {});
  // The other player's request was sent after 2000 from the flood, yet it is answered before half
  // of those are handled. The server must therefore take turns between connections.
  expect(handled.mock.calls.length).toBeLessThan(1000);
  handled.mockRestore();
  const cut = new Promise((resolve) => flood.socket.once('close', resolve));
  // The same bytes 1000 times in a single message, unlike the separate messages above, which leave
  // the connection open.
  flood.socket.send(Buffer.concat(Array(1000).fill(one)));
  await cut;
  other.socket.close();
});

test('players in the game do not have to wait while many others sign in', async () => {
  const inside = await connect();
  await inside.request('CMD_LOGIN', { openid: 'inside', sid: 1 });
  const crowd = await Promise.all(Array.from({ length: 40 }, () => connect()));
  // The crowd signs in to the second zone and `inside` to the first, so this size grows by the
  // crowd alone.
  const { players } = host.game.world.zones[1];
  const before = players.size;
  const signedIn = crowd.map(({ request }, k) => request('CMD_LOGIN', { openid: `crowd${k}`, sid: 2 }));
  await inside.request('WAR_TIME', {});
  // Fewer than 20 of the 40 may be in by the time the player inside has an answer. The check after
  // the wait shows that none of them was dropped.
  expect(players.size - before).toBeLessThan(crowd.length / 2);
  await Promise.all(signedIn);
  expect(players.size - before).toBe(crowd.length);
  for (const { socket } of [inside, ...crowd]) socket.close();
});

test('only pages of the game itself can connect', async () => {
  // The connection itself goes to localhost each time; only the headers claim these names.
  for (const name of ['localhost', '127.0.0.1', '[::1]', 'laptop.local']) {
    const address = `${name}:${host.port}`;
    const { socket } = await connect({ origin: `http://${address}`, headers: { host: address } });
    socket.close();
  }
  // Rows without a second value get the server's real address. In the last row page and host
  // agree, so comparing the two isn't enough: the name itself must be turned down.
  for (const [page, address = `localhost:${host.port}`] of [
    ['http://other.example'],
    [`http://localhost:${host.port + 1}`],
    ['null'],
    // The host name of another site, which its owner could point at this machine.
    [`http://other.example:${host.port}`, `other.example:${host.port}`],
  ]) {
    await expect(connect({ origin: page, headers: { host: address } }), page).rejects.toThrow('403');
  }
});

test('requests through a proxy on this machine count as coming from another one', async () => {
  // The connection still comes from this machine. The header alone makes the server refuse the
  // tester's account.
  const codes = ['x-forwarded-for', 'forwarded'].map(async (name) => {
    const { socket, request } = await connect({ headers: { [name]: 'for=192.0.2.1' } });
    const { errorCode } = await request('CMD_LOGIN', { openid: 'veteran', sid: 1 });
    socket.close();
    return errorCode;
  });
  expect(await Promise.all(codes)).toEqual([Codes.hostOnly, Codes.hostOnly]);
});

// Only Linux has a second address that leads to the machine itself.
test.runIf(process.platform === 'linux')(
  'other machines can use neither testers’ accounts nor the console, unless this is allowed',
  async () => {
    const visit = async (openid: string, localAddress?: string) => {
      const { socket, request } = await connect({ localAddress });
      const role = await request('CMD_LOGIN', { openid, sid: 1 });
      const said = await request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:5]' });
      socket.close();
      // An account that was refused at login is not signed in, so its console request fails with
      // `signedOut` and not with `hostOnly`.
      return [role.errorCode ?? 'in', said?.errorCode ?? 'done'];
    };
    const elsewhere = '127.0.0.2';
    expect(await visit('veteran')).toEqual(['in', 'done']);
    expect(await visit('veteran', elsewhere)).toEqual([Codes.hostOnly, Codes.signedOut]);
    expect(await visit('day7', elsewhere)).toEqual([Codes.hostOnly, Codes.signedOut]);
    expect(await visit('bob', elsewhere)).toEqual(['in', Codes.hostOnly]);
    // Takes effect on the running server and is not set back, so a test that expects the stricter
    // rules has to come before this one.
    host.options.guestsTest = true;
    expect(await visit('veteran', elsewhere)).toEqual(['in', 'done']);
  },
);
