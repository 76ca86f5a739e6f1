/*
 * Sends a player's requests about beasts and their books through a test client and checks the
 * answers, the refusals and the goods that changed. Each test starts with a new ledger, and so
 * with a new player whose first gifts already hold four books. The helpers read the current ledger
 * when they are called, so they work only inside a test. The last test sends no requests: it
 * compares the server's gains with the power that the client computes.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { MainSkillData } from '../../src/growth/beasts/MainSkillData';
import { ShengShSkillDefinition } from '../../src/growth/beasts/tables';
import { Ledger } from '../../test/ledger';
import { setRealTables } from '../../test/tables';
import { sideOf } from '../battle/sides';
import { Codes } from '../core/refusal';
import { fightingOf } from '../player/strength';
import { beastGains } from './beasts';

beforeAll(setRealTables);

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
  // At this stage beasts 1 and 2 are open and beast 3 is still closed; the tests rely on both.
  Object.assign(ledger.player, { level: 60, dungeonId: 130 });
  ledger.player.resources.lord_points = 1000;
});

const beasts = () => ledger.client.request('WAR_SHENGSHOUCHAX');
/** Ids of the player's books, by kind. */
function books(): Record<number, number> {
  // Earlier pushes are dropped first, so that the list taken below is the one that signing in
  // sends.
  ledger.client.take();
  ledger.client.signIn('ann');
  const [told] = ledger.client.take('ShengShTuiEvent');
  // Of two books of one kind, the later in the list wins.
  return Object.fromEntries(told.map(({ id, itemId }: { id: number; itemId: number }) => [itemId, id]));
}
const train = (type: number, updateType = 1) => ledger.ask('WAR_SHENGSHOULEVEL', { type, updateType });

test('a beast is trained with food, and has to learn its own skill at every fifth level', () => {
  const steps = Array.from({ length: 20 }, () => train(1));
  const first = steps.findIndex(({ refused }) => refused);
  expect(steps[0]).toEqual({ answer: { level: 1, sch: 5000 }, lord_points: -2 });
  // At level 5 with skill 1 the training has no price until the skill is learned. Without any
  // refusal, `first` would be -1 and this check would fail.
  expect(steps[first]).toEqual({ refused: Codes.missing });
  expect(beasts().levelMap[1]).toMatchObject({ level: 5, skill: 1 });
  expect(train(1, 2)).toEqual({ answer: expect.anything(), beastWord: -2 });
  // Not a shortage: 4 of the 6 beastWord from the first gifts are left, but skill 2 is enough for
  // level 5.
  expect(train(1, 2)).toEqual({ refused: Codes.missing });
  expect(beasts().levelMap[1]).toMatchObject({ level: 5, skill: 2 });
  expect(train(1).answer.sch).toBeGreaterThan(4000);
  // The third beast sleeps, and no beast goes beyond the player's level.
  expect(train(3)).toEqual({ refused: Codes.unknown });
  ledger.player.level = 10;
  expect(train(1)).toEqual({ refused: Codes.lordLevel });
});

test('each beast reads one book for each place, if its level is high enough', () => {
  // The second 113 matters: beast 2 takes one below, and beast 1 still finds the other for place
  // 1.
  ledger.give('[b_skill:114:1];[b_skill:1053:1];[b_skill:113:1]');
  const { 114: later, 1053: dragons, 123: scales, 113: claws } = books();
  const read = (type: number, pid: number) => ledger.ask('WAR_SHENGSHOUSINGLE', { type, pid });
  expect(read(1, later)).toEqual({ refused: Codes.beastTooYoung });
  expect(read(2, dragons)).toEqual({ refused: Codes.malformed });
  expect(read(1, dragons)).toEqual({});
  expect(read(1, claws)).toEqual({});
  expect(read(2, claws)).toEqual({});
  expect(beasts().skillMap).toEqual({ 1: { 5: { [dragons]: 1053 } }, 2: { 1: { [claws]: 113 } } });
  expect(ledger.client.request('WAR_SHENGSHOUALL', 1)).toMatchObject({
    location: [1, 2, 3, 4],
    2: { [scales]: 123 },
    5: { [dragons]: 1053 },
  });
  // Nothing changes the second time, since a worn book gives way only to a strictly better one.
  expect(ledger.client.request('WAR_SHENGSHOUALL', 1).location).toEqual([]);
  expect(ledger.client.request('WAR_SHENGSHOUYJXZ', 1).sort()).toEqual([1, 2, 3, 4, 5]);
  expect(beasts().skillMap[1]).toEqual({});
});

test('a book can be melted while no beast uses it', () => {
  const { 113: claws, 123: scales } = books();
  ledger.ask('WAR_SHENGSHOUSINGLE', { type: 1, pid: claws });
  const melt = (...resolvePids: number[]) => ledger.ask('WAR_FORGEFENJ', { type: 'b_skill', resolvePids });
  expect(melt(scales, claws)).toEqual({ refused: Codes.missing });
  // The refused pair has taken nothing, so this book is still there to melt.
  expect(melt(scales)).toEqual({ lord_points: 2 });
  expect(melt(scales)).toEqual({ refused: Codes.missing });
});

test('beasts fight in the order that the player has set, with the level of their own skill', () => {
  ledger.client.request('WAR_SHENGSHOUFENJ', { lo: 1, ll: 2 });
  // Has to reach level 5, or the skill couldn't be taught; further attempts there are just
  // refused.
  for (let k = 0; k < 12; k++) train(1);
  train(1, 2);
  expect(beasts().skillList).toEqual([2, 1, 3, 4]);
  // `level` is that of the own skill, not of the training.
  expect(sideOf(ledger.player).beasts).toEqual([{ id: 2, level: 1 }, { id: 1, level: 2 }, undefined, undefined]);
  expect(ledger.ask('WAR_SHENGSHOUFENJ', { lo: 1, ll: 3 })).toEqual({ refused: Codes.unknown });
});

test.each([1, 50, 100])('ten heroes together gain the power that the window shows for a beast at level %i', (level) => {
  const state = MainSkillData.instance;
  const kinds = [117, 127, 137, 147, 1057, 1067];
  state.levelMap[1] = { level, sch: 0, skill: 1 };
  for (const [k, kind] of kinds.entries()) {
    const book = Object.assign(ShengShSkillDefinition.instance.getVo(kind), { id: kind });
    state.addList(book, 1);
    state.xiuUseSkill(book, 1);
    expect(state.getSkill(k + 1, 1)).toBe(book);
  }
  // The factor 10 also multiplies rounding, so 12 allows about one point for each hero.
  expect(Math.abs(fightingOf(beastGains([level], kinds)) * 10 - state.getPower(1))).toBeLessThan(12);
});
