/*
 * Checks how ids and codes become visible text: the lookup with its fallbacks, the stacking and
 * lifetime of toasts, and the gold offer that takes the place of a toast. The texts come from
 * small tables behind the `rows` hook, and time moves only through `clock.tick`. Singles are
 * forgotten before each test, so every test reads the tables afresh.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { shownTexts } from '../../engine/sight';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { resetTweens } from '../../engine/tween';
import { setFeatures } from '../feature';
import { Main } from '../startup/Main';
import { Codes } from './codes';
import { ErrorCode } from './ErrorCode';
import { ErrorCodeUnit } from './ErrorCodeUnit';
import { getLanguage, getReplaceString } from './LanguageManager';

/**
 * An id that occurs twice keeps its later row, as `readTexts` writes the rows into a Map in order.
 * A row without a value adds no text, so its number is shown instead.
 */
const tables: Record<string, Record<string, string>[]> = {
  client_language: [
    { id: '1000001', value: 'old' },
    { id: '1000001', value: 'one[br]two[br]three' },
    { id: '1000002', value: '{1} of {0}, {1}' },
    { id: '1000003' },
  ],
  client_error: [{ id: '1352', value: 'no gold' }, { id: '1353', value: 'sold out' }, { id: '100245' }],
};
const offers = vi.fn();
const toasts = () => Stage.instance.children.filter((child) => child instanceof ErrorCodeUnit);

beforeEach(() => {
  forgetSingles();
  clock.reset();
  resetTweens();
  setFeatures([{ rows: (table) => tables[table] }]);
});

test('getLanguage uses the last row of an id, and shows the id if it has no text', () => {
  const warned = vi.spyOn(console, 'warn');
  expect(getLanguage('1000001')).toBe('one\ntwo\nthree');
  expect(getLanguage(1000002)).toBe('{1} of {0}, {1}');
  // `b$&` arrives unchanged because `getReplaceString` gives `replace` a function. In a plain
  // replacement string, `$&` would insert the matched place.
  expect(getLanguage(1000002, 'b$&', 7)).toBe('7 of b$&, 7');
  expect(getLanguage('1000003')).toBe('1000003');
  expect(getLanguage('a name')).toBe('a name');
  expect(warned).not.toHaveBeenCalled();
  expect(getReplaceString('{0}/{1}', 0)).toBe('0/{1}');
});

test('toasts of one moment stand below each other, rise, and disappear after 2600 ms', () => {
  ErrorCode.addCode(1353);
  ErrorCode.addCode(Codes.heroFallen);
  ErrorCode.addLanguage('<font color="#72df37">+5</font>', { at: { x: 320, y: 500 } });
  ErrorCode.addLanguage('done');
  expect(toasts().flatMap(shownTexts)).toEqual(['sold out', '100245', '+5', 'done']);
  // Toasts are 33 apart. The third has its own position but still uses up a step, so the fourth
  // stands at 400 + 3 * 33 = 499.
  expect(toasts().map(({ y }) => y)).toEqual([400, 433, 500, 499]);
  // Only the texts of codes have a ground.
  expect(toasts().map(({ children }) => children.length)).toEqual([2, 2, 1, 1]);
  expect(toasts()[2].x).toBe(320);
  const [first] = toasts();
  const { x, width } = first.getLocalBounds();
  expect(first.x + x + width / 2).toBeCloseTo(320, 0);
  // 259 ticks of 10 ms end at 2590 ms, when all four toasts still count. The next tick completes
  // 2600 ms.
  for (let ms = 0; ms < 2590; ms += 10) clock.tick(10);
  expect(toasts()[0].y).toBeCloseTo(260, 0);
  expect(ErrorCodeUnit.idx).toBe(4);
  clock.tick(10);
  expect(ErrorCodeUnit.idx).toBe(0);
});

test('a player who runs out of gold is offered some, where the channel allows that', () => {
  // This replaces the features from `beforeEach`, so `rows` must be given again.
  setFeatures([{ offerGold: offers, rows: (table) => tables[table] }]);
  ErrorCode.addCode(Codes.noGold);
  expect(toasts()).toEqual([]);
  globalThis.pf = String(Main.PF_KAV_MIN);
  globalThis.sysdata = { system: 'iOS 17', screenWidth: 390, screenHeight: 844 };
  ErrorCode.addCode(Codes.noGold);
  expect(toasts().flatMap(shownTexts)).toEqual(['no gold']);
  expect(offers).toHaveBeenCalledOnce();
  // `beforeEach` doesn't reset these globals, so they are cleared here for later tests.
  globalThis.pf = globalThis.sysdata = undefined;
});
