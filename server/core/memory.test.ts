import { mkdtempSync, readdirSync, readFileSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { Attempts } from '../../src/config/attempts';
import { HOUR } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { holdings } from '../../test/ledger';
import { createServer, type GameServer } from '../server';
import { attemptsLeft } from './attempts';
import { Chronicle } from './chronicle';

let folder = '';
let now = 0;
const said: string[] = [];
const begin = (): GameServer => {
  const log = (line: string, error?: unknown) => void said.push(`${line} ${error ?? ''}`.trim());
  return createServer({ now: () => now, log, chronicle: new Chronicle(folder, log) });
};
const enter = (server: GameServer, openid: string) => {
  const client = new BareClient(server);
  client.signIn(openid);
  return { client, player: server.world.zones[0].players.get(openid)! };
};

beforeEach(() => {
  folder = mkdtempSync(`${tmpdir()}/saves-`);
  now = new Date(2030, 4, 1, 12).getTime();
  said.length = 0;
});
afterEach(() => rmSync(folder, { recursive: true }));

test('whoever comes back after the server has ended has everything, and the night that went by', () => {
  const first = begin();
  const { client, player } = enter(first, 'veteran');
  client.request(9000, { txt: 'addItem|[gold:-1:77];[item:101:3]' });
  first.world.save();
  now += 24 * HOUR;
  const next = begin();
  const again = enter(next, 'veteran');
  expect([again.player.pid, again.player.name]).toEqual([player.pid, player.name]);
  expect(holdings(again.player)).toEqual(holdings(player));
  expect(again.client.request(4406).signDay).toBe(client.request(4406).signDay);
  expect(said).toEqual([]);
});

test('a save holds what was when it began, whatever is played until it ends', () => {
  const server = begin();
  const { client, player } = enter(server, 'veteran');
  const before = holdings(player);
  player.memory!.begin();
  client.request(9000, { txt: 'addItem|[gold:-1:77];[item:101:3]' });
  player.memory!.proceed(Number.POSITIVE_INFINITY);
  expect(holdings(enter(begin(), 'veteran').player)).toEqual(before);
});

test('a save that was cut off counts for nothing, and the one before holds', () => {
  const server = begin();
  const { player } = enter(server, 'ann');
  server.world.save();
  const before = holdings(player);
  const [file] = readdirSync(folder).map((name) => `${folder}/${name}`);
  const whole = readFileSync(file).length;
  player.resources.gold = 999;
  player.memory!.concerns(player);
  server.world.save();
  truncateSync(file, readFileSync(file).length - 2);
  expect(readFileSync(file).length).toBeGreaterThan(whole);
  expect(holdings(enter(begin(), 'ann').player)).toEqual(before);
});

test('a damaged file costs nothing that the one before it still has', () => {
  const server = begin();
  const before = holdings(enter(server, 'veteran').player);
  server.world.save();
  begin().world.save();
  const last = `${folder}/2.txt`;
  writeFileSync(last, readFileSync(last).fill(0, 20_000, 30_000));
  expect(holdings(enter(begin(), 'veteran').player)).toEqual(before);
  expect(said).toEqual([expect.stringContaining('is damaged')]);
});

test('the attempt at a fight that the server has not seen to its end comes back', () => {
  const server = begin();
  const { client, player } = enter(server, 'veteran');
  const left = attemptsLeft(player, Attempts.arena);
  const [{ pid }] = client.request(2500).gladiators;
  client.request(2501, { pid, targetPid: pid, id: pid });
  expect(attemptsLeft(player, Attempts.arena)).toBe(left - 1);
  server.world.save();
  expect(attemptsLeft(enter(begin(), 'veteran').player, Attempts.arena)).toBe(left);
});

test('a fight that began before a save and is won after it stays won', () => {
  const server = begin();
  const { client } = enter(server, 'veteran');
  const { level } = client.request(4800, { chapterId: 0 });
  client.request(4801, { level, skipBattle: 0 });
  server.world.save();
  client.request(1102);
  server.world.save();
  expect(enter(begin(), 'veteran').client.request(4800, { chapterId: 0 }).level).toBe(level + 1);
});
