/*
 * Sends taps to a panel and notes the label of the part that each one reached. The tests share the
 * panel, so its children and the notes are cleared before each.
 */
import { beforeEach, expect, test } from 'vitest';
import { Touches } from '../../test/touch';
import { Button, ToggleButton } from './button';
import { Component, TAP, type Touch } from './component';

const panel = Object.assign(new Component(), { width: 640, height: 600, label: 'panel' });
const touches = new Touches(panel);
let taps: string[];
panel.on(TAP, ({ target }: Touch) => taps.push(target.label));

beforeEach(() => {
  taps = [];
  panel.removeChildren();
});

test('a button takes taps on its parts and close around it, until it is disabled', () => {
  panel.addChild(Object.assign(new Component(), { width: 200, height: 200, label: 'beneath' }));
  const button = panel.addChild(Object.assign(new Button(), { x: 50, y: 50, width: 40, height: 40, label: 'button' }));
  button.addChild(Object.assign(new Component(), { width: 20, height: 20, label: 'note' }));
  // The button is 40 wide but takes taps as if it were 60, so 10 more on each side: from 40 up to
  // 100. So 42 hits it and 38 doesn't.
  for (const at of [55, 42, 38]) touches.tap({ x: at, y: at });
  expect(taps).toEqual(['button', 'button', 'beneath']);

  taps = [];
  button.on(TAP, () => taps.push('own'));
  touches.tap({ x: 60, y: 60 });
  button.enabled = false;
  touches.tap({ x: 60, y: 60 });
  // The button's own listener runs before the panel's. Once disabled, the button passes the tap to
  // its parent, not to what lies beneath.
  expect(taps).toEqual(['own', 'button', 'panel']);
});

test('a listener can set a toggle back', () => {
  const toggle = panel.addChild(Object.assign(new ToggleButton(), { width: 100, height: 60 }));
  touches.tap({ x: 50, y: 30 });
  expect(toggle.selected).toBe(true);
  toggle.on('change', (selected: boolean) => {
    taps.push(`${selected}`);
    // Setting the field emits no 'change', so this doesn't call the listener again.
    toggle.selected = true;
  });
  taps = [];
  touches.tap({ x: 50, y: 30 });
  expect(toggle.selected).toBe(true);
  // The panel adds its own entry after this one.
  expect(taps[0]).toBe('false');
});
