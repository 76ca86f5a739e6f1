import { mkdirSync, mkdtempSync, rmSync, truncateSync, utimesSync, writeFileSync } from 'node:fs';
import { open } from 'node:fs/promises';
import { connect, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { brotliCompressSync } from 'node:zlib';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { SECOND } from '../src/engine/units';
import { type Host, serve } from './serve';
import { createServer } from './server';

const MEGA = 1024 * 1024;
const root = mkdtempSync(join(tmpdir(), 'files-'));
const log = vi.fn();
let host: Host;

beforeAll(async () => {
  mkdirSync(join(root, 'dist'));
  mkdirSync(join(root, 'resource'));
  writeFileSync(join(root, 'dist/index.html'), '<!doctype html>');
  writeFileSync(join(root, 'resource/music.mp3'), '');
  truncateSync(join(root, 'resource/music.mp3'), 20 * MEGA);
  host = await serve({ port: 0, root, game: createServer({ log }) });
});

afterAll(async () => {
  await host.close();
  rmSync(root, { recursive: true });
});

test('a file that could not be read once is sent at the next request', async () => {
  const file = await open(join(root, 'dist/index.html'));
  await file.close();
  const reading = vi.spyOn(Object.getPrototypeOf(file), 'readFile').mockRejectedValue(new Error('the disk is busy'));
  await expect(fetch(host.url)).rejects.toThrow();
  reading.mockRestore();
  expect(await (await fetch(host.url)).text()).toBe('<!doctype html>');
});

test('the build’s compressed copy of a file is sent until the file is newer', async () => {
  const file = join(root, 'dist/game.js');
  const ask = async () => (await fetch(`${host.url}/game.js`, { headers: { 'accept-encoding': 'br' } })).text();
  writeFileSync(file, 'now');
  writeFileSync(`${file}.br`, brotliCompressSync('made by the build'));
  expect(await ask()).toBe('made by the build');
  const later = Date.now() / SECOND + 60;
  utimesSync(file, later, later);
  expect(await ask()).toBe('now');
});

test('a client that requests files and never reads them costs little memory, and may disconnect at any time', async () => {
  log.mockClear();
  const before = process.memoryUsage().arrayBuffers;
  const sockets = Array.from({ length: 20 }, (): Socket => {
    const socket = connect(host.port, '127.0.0.1').pause();
    socket.write('GET /resource/music.mp3 HTTP/1.1\r\nhost: here\r\n\r\n'.repeat(5));
    return socket;
  });
  await wait(300);
  expect(process.memoryUsage().arrayBuffers - before).toBeLessThan(100 * MEGA);
  for (const socket of sockets) socket.destroy();
  await wait(100);
  expect(log).not.toHaveBeenCalled();
});
