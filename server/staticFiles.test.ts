/*
 * Runs the real host on a temporary folder and checks how it serves files: one that can't be
 * opened, methods other than reading, and clients that stall or leave. The tests share one host
 * and one folder, made before the first and removed after the last. The mocked `log` goes to the
 * game, so that a test can tell whether anything was reported.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readdirSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { connect, createServer, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type Host, serve } from './serve';
import { createServer as createGame } from './server';

const MEGA = 1024 * 1024;
const root = mkdtempSync(join(tmpdir(), 'files-'));
const log = vi.fn();
let host: Host;

beforeAll(async () => {
  mkdirSync(join(root, 'dist'));
  mkdirSync(join(root, 'resource'));
  writeFileSync(join(root, 'dist/index.html'), '<!doctype html>');
  writeFileSync(join(root, 'resource/music.mp3'), '');
  // Stretches the empty file to 20 MB without writing the content from here.
  truncateSync(join(root, 'resource/music.mp3'), 20 * MEGA);
  // Port 0 lets the system choose a free port, so the tests read the address from `host`.
  host = await serve({ port: 0, root, game: createGame({ log }) });
});

afterAll(async () => {
  await host.close();
  rmSync(root, { recursive: true });
});

// Such a file can be found, but not opened.
test.runIf(process.platform !== 'win32')('a file that can’t be read ends only its own request', async () => {
  // Listening on a path creates a socket file there, which exists but refuses to be opened.
  const file = createServer().listen(join(root, 'dist/unreadable.js'));
  await once(file, 'listening');
  await expect(fetch(`${host.url}/unreadable.js`)).rejects.toThrow();
  file.close();
  expect(await (await fetch(host.url)).text()).toBe('<!doctype html>');
});

test('files are only read', async () => {
  expect((await fetch(host.url, { method: 'POST', body: 'x' })).status).toBe(405);
  expect((await fetch(host.url, { method: 'HEAD' })).status).toBe(200);
});

test('a client that requests files and never reads them costs little memory, and may disconnect at any time', async () => {
  log.mockClear();
  const before = process.memoryUsage().arrayBuffers;
  const openFiles = () => (process.platform === 'linux' ? readdirSync('/proc/self/fd').length : 0);
  const opened = openFiles();
  const sockets = Array.from({ length: 20 }, (): Socket => {
    const socket = connect(host.port, '127.0.0.1').pause();
    socket.write('GET /resource/music.mp3 HTTP/1.1\r\nhost: here\r\n\r\n');
    return socket;
  });
  await wait(300);
  // Twenty files of 20 MB would take 400 MB if they were read without waiting for the clients.
  expect(process.memoryUsage().arrayBuffers - before).toBeLessThan(100 * MEGA);
  for (const socket of sockets) socket.destroy();
  // Twenty files left open would keep the count at `opened + 20` or above. Outside Linux both
  // counts are 0, and this check passes at once.
  await vi.waitFor(() => expect(openFiles()).toBeLessThan(opened + sockets.length));
  expect(log).not.toHaveBeenCalled();
});
