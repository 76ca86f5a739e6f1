/*
 * Wakes weapons and lets them grow through requests, and checks the answers, the prices and the
 * stages at which the requests open. Tests of growth put a weapon's levels straight into the
 * player's map, so nothing is spent on waking it. The player starts at stage 500, and tests of
 * what is still closed lower it.
 */
import { beforeEach, expect, test } from 'vitest';
import type { RequestName } from '../../src/core/net/RmList';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { type Growth, weaponsOf } from './weapons';

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
  Object.assign(ledger.player, { level: 90, dungeonId: 500 });
});

const RICH = some({ firstSeal: 99, weaponIron: 999, weaponFluid: 999, weaponHeart: 999, weaponSoul: 999 });
/**
 * A request for growth raises the levels in place, so tests store copies of this and never the
 * object itself.
 */
const first: Growth = { enhance: 1, refine: 1, star: 1 };

test('a new player can wake the first weapon as soon as weapons open, and all heroes get stronger', () => {
  ledger.player.dungeonId = 82;
  expect(ledger.ask('WAR_SHENBINGJIHUO', { id: 1 })).toEqual({ refused: Codes.unknown });
  ledger.player.dungeonId = 83;
  // The one seal that a new player gets is for weapon 1, so weapon 2 can't be paid for.
  expect(ledger.ask('WAR_SHENBINGJIHUO', { id: 2 })).toEqual({ refused: Codes.short });
  expect(ledger.ask('WAR_SHENBINGJIHUO', { id: 99 })).toEqual({ refused: Codes.missing });
  // There may have been no such push yet, which is why the comparison below falls back to 0.
  const [before] = ledger.client.take('HeroInfoEvent').flat();
  ledger.client.pushes.length = 0;
  expect(ledger.ask('WAR_SHENBINGJIHUO', { id: 1 })).toMatchObject({ firstSeal: -1 });
  const told = ledger.client.take('HeroInfoEvent').at(-1);
  expect(told).toHaveLength(3);
  expect(told[0].fighting).toBeGreaterThan(before?.fighting ?? 0);
  expect(ledger.ask('WAR_SHENBINGJIHUO', { id: 1 })).toEqual({ refused: Codes.missing });
  const all = { activeSet: [1], enhanceInfo: { 1: 1 }, refiningInfo: { 1: 1 }, starInfo: { 1: 1 } };
  expect(ledger.client.request('WAR_SHENBING', {})).toEqual(all);
});

// Levels that a row leaves out are 1. An outcome lists all that was spent, so the step from level
// 20 takes a heart and no iron.
test.each<[name: string, request: RequestName, growth: Partial<Growth>, goods: string, outcome: object]>([
  ['enhancing', 'WAR_SHENBINGQIANH', {}, RICH, { answer: 2, weaponIron: -4 }],
  ['enhancing with rarer things', 'WAR_SHENBINGQIANH', { enhance: 20 }, RICH, { answer: 21, weaponHeart: -1 }],
  ['enhancing to the end', 'WAR_SHENBINGQIANH', { enhance: 30 }, RICH, { refused: Codes.highest }],
  ['enhancing without iron', 'WAR_SHENBINGQIANH', {}, some({ weaponIron: 3 }), { refused: Codes.short }],
  ['refining', 'WAR_SHENBINGJINGL', { refine: 13 }, RICH, { answer: 14, weaponSoul: -1 }],
  ['refining to the end', 'WAR_SHENBINGJINGL', { refine: 20 }, RICH, { refused: Codes.highest }],
  ['a star', 'WAR_SHENBINGSTAR', { star: 4 }, RICH, { answer: 5, firstSeal: -3 }],
  ['the last star', 'WAR_SHENBINGSTAR', { star: 10 }, RICH, { refused: Codes.highest }],
])('growth of a weapon: %s', (_, request, growth, goods, outcome) => {
  weaponsOf(ledger.player).set(1, { ...first, ...growth });
  ledger.give(goods);
  expect(ledger.ask(request, { id: 1 })).toEqual(outcome);
});

test('stars of weapons open later than refining, and a sleeping weapon can’t grow', () => {
  ledger.give(RICH);
  expect(ledger.ask('WAR_SHENBINGQIANH', { id: 1 })).toEqual({ refused: Codes.missing });
  weaponsOf(ledger.player).set(1, { ...first });
  ledger.player.dungeonId = 300;
  // The goods suffice and the weapon is awake, so only the gate for stars can refuse. Refining
  // works at the same stage.
  expect(ledger.ask('WAR_SHENBINGSTAR', { id: 1 })).toEqual({ refused: Codes.unknown });
  expect(ledger.ask('WAR_SHENBINGJINGL', { id: 1 }).answer).toBe(2);
});
