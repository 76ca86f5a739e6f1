/*
 * Nests a cell in a panel, listens on the panel alone, and compares the events it hears from a tap
 * and from a drag that leaves it.
 */
import { expect, test } from 'vitest';
import { Component, TAP, TOUCH_BEGIN, TOUCH_END_OUTSIDE, TOUCH_MOVE, type Touch } from '../src/engine/component';
import { Touches } from './touch';

test('simulated touches reach the part under the finger, and bubble up to its parents', async () => {
  const root = Object.assign(new Component(), { width: 640, height: 1136 });
  const panel = root.addChild(Object.assign(new Component(), { x: 100, y: 100, width: 200, height: 200 }));
  const cell = panel.addChild(Object.assign(new Component(), { x: 50, y: 50, width: 50, height: 50, label: 'cell' }));
  const seen: string[] = [];
  for (const type of [TAP, TOUCH_BEGIN, TOUCH_MOVE, TOUCH_END_OUTSIDE])
    panel.on(type as typeof TAP, (touch: Touch) => seen.push(`${type} ${touch.target.label} ${touch.global.x}`));

  const touches = new Touches(root);
  touches.tap({ x: 160, y: 160 });
  expect(seen).toEqual(['pointerdown cell 160', 'pointertap cell 160']);

  seen.length = 0;
  // The cell now spans 200 to 250 on the stage, so 210 hits it only if places are updated after
  // the tap.
  cell.x = 100;
  // 30 ms round to two frames, so the moves reach 305 and 400, both beyond the panel's right edge
  // at 300.
  await touches.drag({ x: 210, y: 160 }, { x: 400, y: 160 }, 30, () => {});
  expect(seen).toEqual([
    'pointerdown cell 210',
    'globalpointermove null 305',
    'globalpointermove null 400',
    'pointerupoutside null 400',
  ]);
});
