import { describe, expect, test } from 'vitest';
import { BareClient } from './bareClient';
import { createServer } from './server';

function start() {
  const clock = { now: new Date(2030, 4, 1, 12).getTime() };
  const log: string[] = [];
  const server = createServer({ now: () => clock.now, random: () => 0.5, log: (line) => log.push(line) });
  return { clock, log, server };
}

describe('signing in', () => {
  test('creates a role once for each account and game server', () => {
    const { server } = start();
    const first = new BareClient(server).signIn('ann');
    const again = new BareClient(server).signIn('ann');
    const elsewhere = new BareClient(server).signIn('ann', 2);
    expect([first.state, again.state, elsewhere.state]).toEqual(['0', '1', '0']);
    expect(again.pid).toBe(first.pid);
    expect(elsewhere.pid).not.toBe(first.pid);
  });
});
