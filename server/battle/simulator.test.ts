/*
 * Drives the battle simulator as a signed-in client of a fresh `BareServer`, and checks what comes
 * back. A fight's totals can be heard only after `pass` has let it run, whereas a malformed side
 * or an unknown id is refused while the request is made.
 */
import { expect, test } from 'vitest';
import { Records } from '../../src/battle/records';
import { BareServer } from '../../test/bareServer';
import { Codes, Refusal } from '../core/refusal';

const heroes = { type: 0, level: 60, army: '1:1001;3:1004;', ext: {} };

// The number is how many foes the report must list. For groups it covers the fighters of both, 7
// in all, as those who wait for a free place are reported too.
test.each([
  ['heroes', heroes, 2],
  ['monsters', { type: 1, level: 20, army: '1:101;2:102;24:103;', ext: {} }, 3],
  ['groups', { type: 2, army: '10;11;', ext: {} }, 7],
])('heroes against %s: the simulator reports the damage of every fighter before the end', (_, foes, count) => {
  const server = new BareServer();
  const { client } = server.signIn();
  client.request('WAR_MONIZHD', { atkFighter: heroes, defFighter: foes } as never);
  server.pass(150_000);
  // The totals are pushed just before the record that ends the fight, so they are the last event
  // but one.
  const [told, end] = client.heard('WarUpdateEvent', 'MoniZhdChangeEvent').slice(-2);
  expect(end.type).toBe(Records.end);
  const { totalTime, atkResInfo, defResInfo } = told;
  expect(atkResInfo).toHaveLength(2);
  expect(defResInfo.length).toEqual(count);
  expect(atkResInfo[0]).toMatchObject({ heroId: 1001, type: 0, dmgSec: Math.round(atkResInfo[0].dmg / totalTime) });
  expect(atkResInfo[0].dmg).toBeGreaterThan(0);
});

test('the simulator reports how much a healer has healed', () => {
  const server = new BareServer();
  const { client } = server.signIn();
  const healer = { ...heroes, army: '1:1001;3:1006;' };
  client.request('WAR_MONIZHD', { atkFighter: healer, defFighter: heroes } as never);
  server.pass(150_000);
  // Totals come in the order of places: 1001 at place 1 has healed nothing, 1006 at place 3 has.
  const [{ atkResInfo }] = client.heard('MoniZhdChangeEvent');
  expect(atkResInfo.map(({ rehp }: { rehp: number }) => rehp > 0)).toEqual([false, true]);
});

// The client sends sides as testers write them into its fields.
test('the simulator refuses sides that are malformed or name an unknown hero', () => {
  const { client } = new BareServer().signIn();
  // Returns a function, so that the refusal is thrown inside `expect` and not before it.
  const fight = (defFighter: unknown) => () =>
    client.request('WAR_MONIZHD', { atkFighter: heroes, defFighter } as never);
  expect(fight({ ...heroes, army: '1:4711;' })).toThrow(new Refusal(Codes.missing));
  // In order: no side at all, no entries, places just outside 1 to 24, an entry without an id, two
  // fighters in one place, and more than three groups.
  for (const side of [
    null,
    { ...heroes, army: ';' },
    { ...heroes, army: '0:1001;' },
    { ...heroes, army: '25:1001;' },
    { ...heroes, army: '1;' },
    { ...heroes, army: '1:1001;1:1004;' },
    { type: 2, army: '10;11;12;13;' },
  ]) {
    expect(fight(side)).toThrow(new Refusal(Codes.malformed));
  }
});

test('the simulator tells the attributes of a hero or monster at a level', () => {
  const { client } = new BareServer().signIn();
  const ask = (heroid: number, level: number, type: number) =>
    client.request('WAR_MONIZHDHEROCHAX', { heroid, level, type });
  const [young, old] = [1, 50].map((level): Record<string, number> => ask(1001, level, 0));
  expect(old).toMatchObject({ level: 50, atk: old.att, mdef: old.m_def });
  expect(old.fighting).toBeGreaterThan(young.fighting * 3);
  const [weak, strong] = [1, 7].map((level) => ask(101, level, 1));
  expect(strong.level).toBe(7);
  expect(strong.atk).toBeGreaterThan(weak.atk);
  expect(strong.hp).toBeGreaterThan(weak.hp);
  expect(() => ask(4711, 1, 0)).toThrow(new Refusal(Codes.missing));
});
