/*
 * Pins down the exact texts of the number helpers, the angles, the loose comparison, and the two
 * stateful helpers of UIUtil. Before each test the singles are forgotten and the small word table
 * is set up again as a feature, since units and limit texts are looked up by id. Time passes only
 * by hand through `clock.tick`, so tween positions can be checked exactly.
 */
import { beforeEach, describe, expect, it, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { Collection } from '../../engine/collection';
import { Component, TOUCH_BEGIN, TOUCH_END } from '../../engine/component';
import { Scroller } from '../../engine/scroller';
import { forgetSingles } from '../../engine/single';
import { setFeatures } from '../feature';
import { AutoUtil } from './AutoUtil';
import { MathUtil } from './MathUtil';
import { ObjectUtil } from './ObjectUtil';
import { UIUtil } from './UIUtil';

const words = { 1000110: '万', 1000111: '亿', 1008216: 'today {0}/{1}' };

beforeEach(() => {
  forgetSingles();
  setFeatures([{ rows: () => Object.entries(words).map(([id, value]) => ({ id, value })) }]);
});

describe('numbers', () => {
  // Digits are cut, not rounded: 99,999 becomes 9.9万 in short. The long form drops what is below
  // one 万, so 100,005,000 is just 1亿, while the short form keeps it as 10000.5万.
  it.each([
    [-5, '-5', '-5'],
    [9999, '9999', '9999'],
    [12_345, '12345', '1.2万'],
    [99_999, '99999', '9.9万'],
    [100_000, '10万', '10万'],
    [123_456, '12.3万', '12.3万'],
    [100_005_000, '1亿', '10000.5万'],
    [250_000_000, '2亿5000万', '25000万'],
    [999_999_999, '9亿9999万', '99999.9万'],
    [1_000_000_000, '10亿', '10亿'],
  ])('%i is written as %s, and in short as %s', (n, short, shorter) => {
    expect(AutoUtil.getNumberStr(n)).toEqual(short);
    expect(AutoUtil.getNumberStr1(n)).toEqual(shorter);
  });

  it('can have letters as units, and can drop the rest', () => {
    expect(AutoUtil.getNumberStr(123_456, true)).toBe('12w');
    expect(AutoUtil.getNumberStr(250_000_000, true)).toBe('2y5000w');
    expect(AutoUtil.getNumberStr(250_000_000, false, false)).toBe('2亿');
  });

  it('are red if there is too little', () => {
    expect(AutoUtil.getCountStr(5, 123_456, true)).toEqual([{ text: '5', color: '#fc0000' }, { text: '/12.3万' }]);
    expect(AutoUtil.getCountStr(5, 5)).toEqual([{ text: '5' }, { text: '/5' }]);
  });
});

test.each([
  [0, 10, 90],
  [-10, 0, 180],
  [0, -10, -90],
  [0, 0, 0],
])('the angle from the origin to %i, %i is %i degrees', (x, y, angle) => {
  expect(MathUtil.getAngle(0, 0, x, y)).toBe(angle);
});

// The first value's fields decide, so `extra` in the second is ignored. Numbers equal their texts,
// and functions don't count.
test.each([
  [{ id: 1, num: '5' }, { id: 1, num: 5, extra: 2 }, true],
  [{ id: 1, list: [{ a: 1 }] }, { id: 1, list: [{ a: 2 }] }, false],
  [{ id: 1, click: () => {} }, { id: 1 }, true],
  [{ id: 1, of: { a: 1 } }, { id: 1 }, false],
  [{}, undefined, false],
  [undefined, null, true],
  [7, 8, false],
])('judgeEqual compares %o with %o: %s', (a, b, equal) => {
  expect(ObjectUtil.judgeEqual(a, b)).toBe(equal);
});

test('a scroll button is bound once, and only to its first scroller', () => {
  const button = new Component();
  const [there, other] = [new Scroller(), new Scroller()];
  for (const scroller of [there, other]) UIUtil.btnFunction_scroller(button, scroller);
  Object.assign(there, { width: 100, scrollH: 0 });
  vi.spyOn(there, 'contentWidth', 'get').mockReturnValue(300);
  button.emit(TOUCH_BEGIN, {} as never);
  // The range is 300 - 100 = 200 pixels at 1 ms each, so five ticks of 10 ms reach 50. The tick
  // after the release must add nothing.
  for (let ms = 0; ms < 50; ms += 10) clock.tick(10);
  button.emit(TOUCH_END, {} as never);
  clock.tick(10);
  expect(there.scrollH).toBe(50);
  expect(button.listenerCount(TOUCH_BEGIN)).toBe(1);
});

test('updating a list changes only the rows that differ', () => {
  const items = [1, 2, 3, 4, 5].map((id) => ({ id, of: { num: 0 } }));
  const rows = new Collection(items);
  // The first update swaps in cloned rows, and the listener comes after it so that this swap isn't
  // recorded. The clones also make the later change of `num` to 7 show up as a difference.
  UIUtil.listFun_update(rows, items);
  const changes: unknown[] = [];
  rows.on('change', (...change) => changes.push(change));
  items[1].of.num = 7;
  UIUtil.listFun_update(rows, items.slice(0, 3));
  expect(changes).toEqual([
    ['remove', 4],
    ['remove', 3],
    ['replace', 1],
  ]);
  expect(rows.source).toEqual(items.slice(0, 3));
  expect(items).toHaveLength(5);
  expect(UIUtil.getTxtLimit(1, 3, 1)).toBe('today 1/3');
});
