/*
 * Tests the flying icons and the rolling power number by moving time by hand and reading positions
 * and texts from the stage. The expected targets follow from a stage of 640 by 1136 pixels.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { Image } from '../../engine/image';
import { resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { resetTweens } from '../../engine/tween';
import { Data } from '../mvc/data';
import { PowerChange } from './PowerChange';
import { ShopBuyShowPanel } from './ShopBuyShowPanel';

class Role extends Data.with({ power: 0 }) {}

const icons = () => Stage.instance.children.filter((child) => child instanceof Image);
/**
 * Moves `Date` and the engine's clock together, so that code reading either one sees the same
 * time.
 */
const pass = (ms: number) => {
  for (let passed = 0; passed < ms; passed += 10) {
    vi.setSystemTime(Date.now() + 10);
    clock.tick(10);
  }
};

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] });
  forgetSingles();
  clock.reset();
  resetTweens();
  vi.spyOn(resources, 'load').mockResolvedValue(undefined);
});

test.each([
  ['item_png', 200, undefined, 5, [440, 1036]],
  ['dragon_coin_png', 30, undefined, 10, [460, 10]],
  ['gold_png', 3, 2, 3, [280, 10]],
  ['copper_png', 50, 1, 10, [440, 1036]],
  ['copper_png', 0, 1, 0, undefined],
])('%s, %i of them: a few icons fly, and land one after another', (icon, count, kind, flying, target) => {
  if (kind) ShopBuyShowPanel.show1(icon, count, kind);
  else ShopBuyShowPanel.show(icon, count);
  expect(icons()).toHaveLength(flying);
  const last = icons().at(-1);
  // Icon k lands after 400 + 320 + 50 * k ms. With 5 icons the last one lands at 920, so at 910 it
  // flies alone.
  pass(720 + 50 * (flying - 1) - 10);
  expect(icons()).toEqual(last ? [last] : []);
  pass(10);
  expect(icons()).toEqual([]);
  expect(last && [last.x, last.y]).toEqual(target);
});

test('the first rise in power after the login is shown', () => {
  const role = Object.assign(new Role(), { power: 345 });
  PowerChange.instance.start(role);
  role.power = 400;
  expect(PowerChange.instance.parent).toEqual(Stage.instance);
  expect(PowerChange.instance.gain.text).toBe('+55');
});

test('the shown power rolls up to a higher value, and a fall is not shown', () => {
  const role = new Role();
  const panel = PowerChange.instance;
  panel.start(role);
  // A power of 0 at the start counts as unknown, so 500 only sets the base, and 345 is a fall.
  for (const power of [500, 345]) role.power = power;
  expect(panel.parent).toBeNull();
  role.power = 400;
  const shown = [panel.power.text];
  for (let step = 0; step < 13; step++) {
    pass(50);
    shown.push(panel.power.text);
  }
  expect(panel.gain.text).toBe('+55');
  // A gain of 55 has two digits, so the last two roll without a carry: 389, 390, 301. After 12
  // steps, the 13th shows the true value.
  expect(shown.join(' ')).toBe('345 356 367 378 389 390 301 312 323 334 345 356 367 400');
  pass(200);
  // The gain is halfway through its 400 ms of floating. That tween must be stopped, or its end
  // would remove the panel during the new roll.
  role.power = 1400;
  pass(400);
  expect(panel.parent).toEqual(Stage.instance);
  expect(panel.gain.alpha).toBe(1);
  expect(panel.gain.text).toBe('+1000');
  pass(660);
  expect(panel.parent).toBeNull();
});
