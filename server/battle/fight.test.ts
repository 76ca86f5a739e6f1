/*
 * Runs fights with seeded chance and checks their rules and their records. The main check,
 * faultsOf, keeps its own table of fighters, plays the records into it in order, and collects
 * contradictions as texts instead of stopping at the first. Random fights and a fight in waves go
 * through it. Other tests step a Fight with round() or finish() and look at its outcome, or
 * measure times. As the seeds are fixed, results repeat from run to run, except for the measured
 * times.
 */
import { expect, test } from 'vitest';
import { type BattleRecord, Ends, type HitInfo, Records } from '../../src/battle/records';
import { MINUTE } from '../../src/engine/units';
import { newcomers, recordedFight, squadOf, team } from '../../test/battle';
import { seeded } from '../core/seeded';
import { rows } from '../core/tables';
import { fightOut } from './battles';
import { Fight, lengthOf } from './fight';
import { monsters } from './sides';
import type { Side } from './team';

const groups = rows<{ id: number }>('monster_group');
const heroRows = rows<{ id: number }>('hero_list');

/** Plays the records as a client does, and returns everything that makes no sense. */
function faultsOf(records: readonly BattleRecord[]): string[] {
  const faults: string[] = [];
  const units = new Map<number, { hp: number; max: number; camp: number }>();
  const standing = (fid: number | undefined, does: string) => {
    const unit = units.get(fid!);
    // Catches both a fid that has never entered and a fighter who has already fallen, since 0
    // health counts as absent.
    if (!unit?.hp) faults.push(`${fid} ${does} and isn't there`);
    return unit;
  };
  const strike = ({ fid, hurt, curHp, curFury = 0 }: HitInfo) => {
    const unit = standing(fid, 'is struck');
    if (!unit) return;
    // A blow has a negative hurt, which may exceed the health that is left: 30 of 100 with -50
    // must give 0, and with 90 it must give 100.
    const expected = Math.min(unit.max, Math.max(0, unit.hp + hurt));
    if (curHp !== expected) faults.push(`${fid} has ${curHp} after ${unit.hp} and ${hurt}`);
    if (curFury < 0 || curFury > 100) faults.push(`${fid} has ${curFury} fury`);
    unit.hp = curHp;
  };
  let rounds = 0;
  for (const record of records) {
    // JSON has null in place of a number that isn't finite.
    if (JSON.stringify(record).includes('null')) faults.push(`no number in ${JSON.stringify(record)}`);
    if (record.type !== Records.round) continue;
    const { valid, addFighters = [], buffStates = [], skillReleases = [], mainSkill } = record;
    // Rounds of strikes have valid set while the fight is undecided. Entrances, pauses and the
    // strike of a beast don't count here.
    if (valid && ++rounds > 90) faults.push(`round ${rounds}`);
    const enter = () => {
      for (const { fid, camp, curHp, maxHp } of addFighters) units.set(fid, { hp: curHp, max: maxHp, camp });
    };
    // A fighter who takes the place of a fallen one comes a second later.
    if (!addFighters[0]?.state) enter();
    // Marks come first, because the fight applies them at the start of a turn, before anybody
    // acts. In another order curHp wouldn't match the sums.
    for (const hit of buffStates) strike(hit);
    for (const { fid, skillResults = [] } of skillReleases) {
      standing(fid, 'acts');
      for (const hit of skillResults) strike(hit);
    }
    for (const hit of mainSkill?.skillResults ?? []) strike(hit);
    if (addFighters[0]?.state) enter();
  }
  // If the rounds run out, both sides still stand, and the end must not be a win.
  const end = records.at(-1)!;
  const alive = (side: number) => [...units.values()].filter(({ hp, camp }) => hp && camp === side).length;
  // A team that falls together with its foes has lost.
  if (end.type !== Records.end || (end.result === Ends.won) !== (!alive(1) && alive(0) > 0))
    faults.push(`${alive(0)} against ${alive(1)} are left at the end`);
  return faults;
}

test('ten thousand random fights have consistent reports', { timeout: MINUTE }, () => {
  // One stream draws all teams, while the fight itself gets the seed of the loop. So the seed in a
  // fault isn't enough to repeat its fight: the draws before it have to run too.
  const random = seeded(11);
  const one = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)];
  const anybody = (): Side => {
    // The set drops heroes who are drawn twice, so a squad has 1 to 11 of them. Large ones also
    // test how reserves step in.
    const ids = new Set(Array.from({ length: 1 + Math.floor(random() * 11) }, () => one(heroRows.all).id));
    return squadOf([...ids], 1 + Math.floor(random() * 100));
  };
  const faults = new Set<string>();
  for (let seed = 0; seed < 10_000 && faults.size < 5; seed++) {
    const foes = random() < 0.4 ? anybody() : monsters(one(groups.all).id);
    for (const fault of faultsOf(fightOut(anybody(), foes, seed).reports)) faults.add(`${seed}: ${fault}`);
  }
  expect([...faults]).toEqual([]);
});

test('a seed always gives the same fight, and another seed another one', () => {
  const [once, again, other] = [3, 3, 4].map((seed) => JSON.stringify(recordedFight({ seed })));
  expect(again).toBe(once);
  expect(other).not.toBe(once);
});

test('equal teams win about half of their fights against each other', () => {
  const [own, foes] = [team(), team()];
  const wins = Array.from({ length: 1000 }, (_, seed) => new Fight(own, foes, seeded(seed)).finish());
  // 512 wins would be 51.2 percent. A fight that runs out of rounds counts as lost.
  expect(wins.filter(Boolean).length / 10).toBeGreaterThan(45);
  expect(wins.filter(Boolean).length / 10).toBeLessThan(55);
});

test.each([2, 6])('newcomers always win stage %i and always get wounded, as the lessons need it', (stage) => {
  for (let seed = 0; seed < 300; seed++) {
    const fight = new Fight(newcomers(stage), monsters(stage), seeded(seed));
    let worst = 1;
    // Health is read after each record, the last one included. Unlike finish(), round() doesn't
    // turn isAuto on.
    while (fight.round()) worst = Math.min(worst, ...fight.own.fighters.map(({ hp, maxHp }) => hp / maxHp));
    expect(fight.won, `seed ${seed}`).toBe(true);
    expect(worst, `seed ${seed}`).toBeLessThan(0.8);
  }
});

test('the beast of a young lord strikes even in a fight of eight rounds', () => {
  const fight = new Fight({ ...team(), level: 13, beasts: [{ id: 1, level: 1 }] }, team(), seeded(1));
  // The test gives no order to strike, so the strike has to come from nextCast. The eight records
  // include the beast's own one and the two pauses after it.
  const strikes = Array.from({ length: 8 }, () => fight.round()?.mainSkill).filter(Boolean);
  expect(strikes).toMatchObject([{ skillId: 1, camp: 0 }]);
});

test('waves of foes come one after the other, and the own team keeps its wounds between them', () => {
  const waves = [monsters(40), monsters(41), monsters(42)];
  const fight = new Fight(team(), waves, seeded(1));
  const records = [...fight.opening()];
  for (let round = fight.round(); round; round = fight.round()) records.push(round);
  // Entrance records have no valid, so this leaves out reserves who step in while a wave is still
  // undecided.
  const entrances = records.flatMap(
    (record) => (record.type === Records.round && !record.valid && record.addFighters) || [],
  );
  expect(fight.won).toBe(true);
  // Own numbers lie below 100, and those of the waves begin at 100, 200 and 300.
  expect(new Set(entrances.map(({ fid }) => Math.floor(fid / 100)))).toEqual(new Set([0, 1, 2, 3]));
  expect(entrances.filter(({ fid }) => fid === 1).map(({ curHp, maxHp }) => curHp < maxHp)).toEqual([
    false,
    true,
    true,
  ]);
  expect(faultsOf([...records, { type: Records.end, result: Ends.won }])).toEqual([]);
});

/** The lists are the moments of skills. The client needs the time between them, and a whole round after the last. */
test.each([
  [[], 1000],
  [[1000], 1000],
  [[0], 1999],
  [[0, 0, 200, 400], 1400],
  [[200, 500, 800], 1900],
])('a round with skills at %j lasts %i ms', (times, ms) => {
  // With 200, 500 and 800, the gap of 300 counts twice before the second strike and once before
  // the third: 1000 + 600 + 300 = 1900.
  const skillReleases = times.map((time) => ({ skillId: 1, camp: 0 as const, time }));
  expect(lengthOf({ type: Records.round, skillReleases })).toBe(ms);
});

test('the server works out a whole fight in less than 2 ms', () => {
  const [own, foes] = [team(), team()];
  const times = Array.from({ length: 60 }, (_, seed) => {
    const start = performance.now();
    fightOut(own, foes, seed);
    return performance.now() - start;
  });
  // Takes a middle value of the sorted times, so a few slow runs, such as the first ones, don't
  // matter.
  expect(times.sort((a, b) => a - b)[30]).toBeLessThan(2);
});
