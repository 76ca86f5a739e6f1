/*
 * Sends requests for treasures as a client would, and checks the answers, the pushes and the
 * treasures themselves. Treasures come in as goods, and their levels are then set directly, so a
 * test can begin at a chosen growth without paying for it. The helpers hand out the player's own
 * objects, so what a request changes shows in the constants that a test holds.
 */
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { getAttributesArray } from '../../src/config/formats/attributes';
import { powerOf } from '../../src/config/tables/AttributeDefinition';
import type { RequestName } from '../../src/core/net/RmList';
import { BaoWuDefinition, BaoWuSkillDefinition } from '../../src/growth/treasures/tables';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { setRealTables } from '../../test/tables';
import { pay } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { battleValues, heroes, lineUp } from '../player/heroes';
import { fightingOf } from '../player/strength';
import { type Treasure, treasures } from './treasures';

beforeAll(setRealTables);

let ledger: Ledger;
let all: Map<number, Treasure>;
beforeEach(() => {
  ledger = new Ledger();
  Object.assign(ledger.player, { level: 90, dungeonId: 500 });
  all = treasures(ledger.player);
});

/** Kinds of treasures. The last digit of the id is the value that they raise. */
const [WHETSTONE, CHESSBOARD, LION, FLAME] = [301, 302, 502, 601];
/**
 * A new treasure goes to the end of the map, so the last value is the one just given.
 */
function add(itemId: number, growth: Partial<Treasure> = {}): Treasure {
  ledger.give(`[treasure:${itemId}:1]`);
  return Object.assign([...all.values()].at(-1)!, growth);
}
const heroAt = (place: number) => lineUp(ledger.player).find(({ teamPos }) => teamPos === place)!;
const wear = ({ id }: Treasure, place: number, position: number) =>
  ledger.ask('WAR_BAOWU', { treasurePid: id, belongPid: heroAt(place).id, position });
const placeOf = ({ belongPid, position }: Treasure) => [heroes(ledger.player).get(belongPid)?.teamPos, position];

test('a hero wears one treasure of each kind, and one in each slot', () => {
  const [stone, board, lion] = [add(WHETSTONE), add(CHESSBOARD), add(LION)];
  expect(wear(stone, 1, 1)).toEqual({});
  expect(wear(board, 1, 2)).toEqual({});
  // The lion and the chessboard both end in 2, so they clash even in different slots, and the lion
  // stays in the bag.
  expect(wear(lion, 1, 3)).toEqual({ refused: Codes.malformed });
  // The stone leaves hero 1 for slot 4 of hero 2, where the lion then pushes it out into the bag.
  wear(stone, 2, 4);
  wear(lion, 2, 4);
  expect([stone, board, lion].map(placeOf)).toEqual([
    [undefined, 0],
    [1, 2],
    [2, 4],
  ]);
  // Drops the earlier pushes, so that the count below covers only the taking off.
  ledger.client.take();
  expect(ledger.ask('WAR_BAOWUTUOXIA', { treasurePid: lion.id })).toEqual({});
  expect(placeOf(lion)).toEqual([undefined, 0]);
  expect(ledger.client.take('HeroInfoEvent')).toHaveLength(1);
  expect(wear(lion, 1, 5)).toEqual({ refused: Codes.malformed });
  expect(ledger.ask('WAR_BAOWU', { treasurePid: 1, belongPid: heroAt(1).id, position: 1 })).toEqual({
    refused: Codes.missing,
  });
});

// An outcome holds the new level and the change in goods. Refining from level n costs 3 * (n + 1)
// ink here, so 20 pays for 3 + 6 + 9 = 18, and the fourth step would need 12. Steps already paid
// for stay; the request is refused only if the first one fails.
test.each<[string, RequestName, object, Partial<Treasure>, string, object]>([
  ['a step', 'WAR_BAOWULV', {}, { enhanceLv: 4 }, some({ glazePowder: 99 }), { answer: 5, glazePowder: -10 }],
  ['a stage', 'WAR_BAOWULV', {}, { enhanceLv: 19 }, some({ glazeHeart: 99 }), { answer: 20, glazeHeart: -30 }],
  [
    'a stage without its price',
    'WAR_BAOWULV',
    {},
    { enhanceLv: 19 },
    some({ glazePowder: 99 }),
    { refused: Codes.short },
  ],
  ['the last level', 'WAR_BAOWULV', {}, { enhanceLv: 100 }, some({ glazePowder: 999 }), { refused: Codes.highest }],
  ['refining', 'WAR_BAOWUZHULV', { num: 1 }, { castLv: 2 }, some({ inkOfEyes: 99 }), { answer: 3, inkOfEyes: -9 }],
  [
    'refining ten times with enough for three',
    'WAR_BAOWUZHULV',
    { num: 10 },
    {},
    some({ inkOfEyes: 20 }),
    { answer: 3, inkOfEyes: -18 },
  ],
  ['refining without anything', 'WAR_BAOWUZHULV', { num: 10 }, {}, some({ inkOfEyes: 2 }), { refused: Codes.short }],
])('growth of a treasure: %s', (_, request, more, growth, goods, outcome) => {
  const { id: treasurePid } = add(LION, growth);
  ledger.give(goods);
  expect(ledger.ask(request, { treasurePid, ...more })).toEqual(outcome);
});

test('the furnace returns all that was spent on a treasure, and refuses one that is worn', () => {
  const lion = add(LION, { enhanceLv: 25, castLv: 4 });
  wear(lion, 1, 1);
  const melt = (...resolvePids: number[]) => ledger.ask('WAR_FORGEFENJ', { type: 'treasure', resolvePids });
  expect(melt(lion.id)).toEqual({ refused: Codes.missing });
  expect(melt()).toEqual({ refused: Codes.malformed });
  // The lion is still worn, yet the answer is not `missing`: the list is checked before the
  // treasures in it.
  expect(melt(lion.id, lion.id)).toEqual({ refused: Codes.malformed });
  ledger.ask('WAR_BAOWUTUOXIA', { treasurePid: lion.id });
  // A step costs twice the level it reaches in powder, and 1 + 2 + … + 25 is 325. Levels 10 and 20
  // cost 15 and 30 hearts instead, which leaves 295. Refining took 3 + 6 + 9 + 12 ink. The medals
  // come on top, from the forge's row for this quality.
  expect(melt(lion.id)).toEqual({ ms_medal: 40, glazePowder: 2 * 295, glazeHeart: 15 * 3, inkOfEyes: 3 * 10 });
  expect(all.has(lion.id)).toBe(false);
});

test('a hero who replaces another takes over the treasures that do not clash with their own', () => {
  // The hero's own treasure shares slot 3 with the flame and kind 4 with `same`. Only the
  // chessboard clashes in neither way, so it alone is passed on, and it keeps slot 2.
  const [flame, board, same, own] = [FLAME, CHESSBOARD, 304, 504].map((itemId) => add(itemId));
  wear(flame, 2, 3);
  wear(board, 2, 2);
  wear(same, 2, 1);
  ledger.give('[hero:1070:1]');
  const hero = [...heroes(ledger.player).values()].at(-1)!;
  // The first slot is taken by the flame, and another slot has a treasure of the same kind.
  ledger.ask('WAR_BAOWU', { treasurePid: own.id, belongPid: hero.id, position: 3 });
  ledger.ask('FORMATION_ON', { heroPid: hero.id, pos: 2 });
  expect([flame, board, same, own].map(({ belongPid, position }) => [belongPid, position])).toEqual([
    [0, 0],
    [hero.id, 2],
    [0, 0],
    [hero.id, 3],
  ]);
});

test('a price in treasures takes the one that has grown least, and never one that is worn', () => {
  const [refined, enhanced, worn, other] = [
    add(LION, { enhanceLv: 1, castLv: 3 }),
    add(LION, { enhanceLv: 3 }),
    add(LION),
    add(WHETSTONE),
  ];
  wear(worn, 1, 1);
  // Both sorts of levels count together: 1 + 3 = 4 for `refined` and 3 for `enhanced`, which
  // therefore goes first. The worn one has 0, but a price can't take it.
  pay(ledger.player, `[treasure:${LION}:1]`);
  expect([...all.values()]).toEqual([refined, worn, other]);
  expect(all.has(enhanced.id)).toBe(false);
  pay(ledger.player, `[treasure:${LION}:1]`);
  expect(() => pay(ledger.player, `[treasure:${LION}:1]`)).toThrow(new Refusal(Codes.short));
});

test.each([0, 45, 100])('a treasure at level %i gives its wearer the power that the window shows', (enhanceLv) => {
  const hero = heroAt(1);
  const power = () => fightingOf(battleValues(ledger.player, hero));
  const before = power();
  const flame = add(FLAME, { enhanceLv, castLv: enhanceLv / 5 });
  wear(flame, 1, 1);
  const shown = Object.assign(BaoWuDefinition.instance.getVo1(FLAME), flame);
  // The window gives the skill only as text, so its row is found by that text.
  const skill = BaoWuSkillDefinition.instance.rows.find(({ skill_intro }) => skill_intro === shown.getSkill());
  const promised = shown.getZdl() + powerOf(getAttributesArray(skill?.skill));
  expect(Math.abs(power() - before - promised)).toBeLessThan(3);
});
