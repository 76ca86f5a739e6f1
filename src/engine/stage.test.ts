/*
 * Checks how the stage sizes itself, reports whether the app is in front, and decides which
 * touches become taps. Each test builds its own stage, and `Touches` feeds it presses and
 * releases. The tests move time themselves by ticking the shared clock. A tap on a part that came
 * or changed less than a third of a second ago is dropped, so they let 500 ms pass before the
 * first tap.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Touches } from '../../test/touch';
import { Button } from './button';
import { clock } from './clock';
import { Component, TAP, TOUCH_BEGIN, type Touch } from './component';
import { Stage } from './stage';

// All tests share one clock, so time that one test has passed would otherwise carry over into the
// next.
afterEach(() => clock.reset());

/** Advances the clock in frames of 10 milliseconds. */
function pass(ms: number): void {
  for (let k = 0; k < ms; k += 10) clock.tick(10);
}

// At full width the stage is 640 * height / width high, and both limits still count as fitting.
// 360 by 720 gives 1280, which lies within 1136 to 1336. 500 by 1100 gives 1408, so the zoom is
// the smaller of 500 / 640 and 1100 / 1136. Without a screen size the zoom keeps its initial 1.
test.each([
  ['as long as the shortest', 320, 568, 'fixedWidth', 1136, 0.5],
  ['between the shortest and the longest', 360, 720, 'fixedWidth', 1280, 360 / 640],
  ['not a whole number high', 393, 741, 'fixedWidth', (640 * 741) / 393, 393 / 640],
  ['as long as the longest', 640, 1336, 'fixedWidth', 1336, 1],
  ['longer', 500, 1100, 'showAll', 1136, 500 / 640],
  ['shorter', 400, 600, 'showAll', 1136, 600 / 1136],
  ['not known', 0, 0, 'showAll', 1136, 1],
])('the stage fits a screen that is %s', (_, width, height, mode, stageHeight, zoom) => {
  const stage = new Stage();
  stage.setScreenSize(width, height);
  // The mode is chosen once, from the size known at this moment, so the screen size must be set
  // before.
  stage.fillWidth(1136, 1336);
  expect(stage.scaleMode).toEqual(mode);
  expect(stage.width).toBe(640);
  expect(stage.height).toEqual(stageHeight);
  expect(stage.zoom).toEqual(zoom);
});

test('the stage takes the height of content that is smaller than the screen', () => {
  const stage = new Stage();
  stage.setScreenSize(640, 1000);
  stage.setContentSize(640, 960);
  expect(stage.height).toBe(960);
  expect(stage.zoom).toBe(1);
});

test('each listener is told once that the game is active, and timers rest in the background', () => {
  const stage = new Stage();
  const seen: unknown[] = [];
  stage.watchActive((active) => seen.push(['early', active]));
  expect(stage.active).toBeUndefined();
  expect(seen).toEqual([]);
  stage.active = true;
  stage.active = true;
  stage.watchActive((active) => seen.push(['late', active]));
  expect(seen).toEqual([
    ['early', true],
    ['late', true],
  ]);
  clock.after(100, () => seen.push('timer'));
  stage.active = false;
  // These 500 ms pass while the clock is paused, so the timer still needs its full 100 ms, which
  // the 99 and the 1 below make up.
  clock.tick(500);
  stage.active = true;
  clock.tick(99);
  expect(seen).not.toContain('timer');
  clock.tick(1);
  expect(seen).toContain('timer');
});

test('a part that fails to handle a touch does not keep it from other parts', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const stage = new Stage();
  const heard: string[] = [];
  const inner = Object.assign(new Component(), { width: 100, height: 100 });
  const outer = stage.addChild(new Component());
  outer.addChild(inner);
  for (const type of [TOUCH_BEGIN, TAP]) {
    inner.on(type, () => {
      throw new Error('broken');
    });
    outer.on(type, () => void heard.push(type));
  }
  const touches = new Touches(stage);
  for (let k = 0; k < 2; k++) {
    pass(500);
    touches.tap({ x: 50, y: 50 });
  }
  expect(heard).toEqual([TOUCH_BEGIN, TAP, TOUCH_BEGIN, TAP]);
  // Each touch that the outer part hears has also made the inner one throw, and the error is
  // logged under the touch's type.
  expect(logged.mock.calls.map(([doing]) => doing)).toEqual(heard.map((type) => `${type}:`));
  logged.mockRestore();
});

test('a tap is a press and a release on the same part', () => {
  const stage = new Stage();
  const [left, right] = [0, 100].map((x) =>
    stage.addChild(Object.assign(new Component(), { x, width: 100, height: 100, label: `at ${x}` })),
  );
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push(target.label));
  const touches = new Touches(stage);
  pass(500);
  touches.down({ x: 10, y: 10 });
  touches.up({ x: 150, y: 10 });
  expect(taps).toEqual([]);
  // Presses are kept by pointer id, so the second finger doesn't replace the first one's press.
  // Each release may lie elsewhere on the same part.
  touches.down({ x: 10, y: 10 }, 1);
  touches.down({ x: 150, y: 10 }, 2);
  touches.up({ x: 90, y: 90 }, 1);
  touches.up({ x: 110, y: 10 }, 2);
  touches.tap({ x: 300, y: 300 });
  expect(taps).toEqual([left.label, right.label, 'stage']);
});

test('a tap counts if what lies under the finger was there for a third of a second', () => {
  const stage = new Stage();
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push(target.label));
  const touches = new Touches(stage);
  const add = (label: string, parent: Component = stage, part = new Component()) =>
    parent.addChild(Object.assign(part, { width: 100, height: 100, label }));
  const button = add('button', stage, new Button()) as Button;
  button.text = '领取';
  const beside = Object.assign(add('beside'), { x: 200 });
  const popup = new Component();
  popup.touchThrough = true;
  add('paper', popup);
  // The mark covers the whole button, yet taps are expected on the button itself. Hiding the mark
  // therefore uncovers nothing new.
  const mark = add('mark', button);
  // The rows build on each other, so their order matters: the popup must open before it closes.
  // The third value is the target once 350 ms have passed, the fourth the target after 300 ms,
  // empty if the tap is dropped.
  const changes: [string, () => void, under: string, afterwards?: string][] = [
    ['another word', () => (button.text = '前往 1'), 'button', ''],
    ['another number', () => (button.text = '前往 2'), 'button', 'button'],
    ['a price', () => (button.icon = 'gold_png'), 'button', ''],
    ['the state of a button', () => (button.selected = true), 'button', ''],
    ['a mark on the button', () => (mark.visible = false), 'button', 'button'],
    ['a popup that opens', () => stage.addChild(popup), 'paper', ''],
    ['a popup that closes', () => popup.removeFromParent(), 'button', ''],
    ['a part that is hidden', () => (button.visible = false), 'stage', ''],
    ['a part that is shown', () => (button.visible = true), 'button', ''],
  ];
  // Empties the list, so each call reports just its own tap, or '' if that was dropped.
  const tapped = (x: number) => {
    touches.tap({ x, y: 50 });
    return taps.splice(0).join();
  };
  for (const [what, change, under, atOnce] of changes) {
    pass(500);
    change();
    // 300 ms is just short of a third of a second, and the 50 ms below exceed it. The part beside,
    // which never changes, must take taps throughout.
    pass(300);
    expect([tapped(50), tapped(250)], what).toEqual([atOnce, beside.label]);
    pass(50);
    expect(tapped(50), what).toBe(under);
  }
});

test('a changed button takes no tap before it was drawn, even if frames come late', () => {
  const stage = new Stage();
  const taps: string[] = [];
  const button = stage.addChild(Object.assign(new Button(), { width: 100, height: 100, text: 'claim' }));
  button.on(TAP, () => taps.push(button.text));
  const touches = new Touches(stage);
  pass(500);
  touches.tap({ x: 50, y: 50 });
  button.text = 'fight';
  // Both frames are longer than a third of a second, yet only one 'fight' is expected. The wait
  // starts with the frame that first shows the new word.
  for (const _ of [1, 2]) {
    clock.tick(900);
    touches.tap({ x: 50, y: 50 });
  }
  expect(taps).toEqual(['claim', 'fight']);
});
