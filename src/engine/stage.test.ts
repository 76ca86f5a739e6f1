import { Rectangle } from 'pixi.js';
import { afterEach, expect, test, vi } from 'vitest';
import { Touches } from '../../test/touch';
import { clock } from './clock';
import { Component, SEEING_TIME, TAP, TOUCH_BEGIN, type Touch } from './component';
import { Stage } from './stage';

afterEach(() => clock.reset());

/** Advances the clock in frames of 10 milliseconds. */
function pass(ms: number): void {
  for (let k = 0; k < ms; k += 10) clock.tick(10);
}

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
    pass(SEEING_TIME);
    touches.tap({ x: 50, y: 50 });
  }
  expect(heard).toEqual([TOUCH_BEGIN, TAP, TOUCH_BEGIN, TAP]);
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
  touches.down({ x: 10, y: 10 });
  touches.up({ x: 150, y: 10 });
  expect(taps).toEqual([]);
  touches.down({ x: 10, y: 10 }, 1);
  touches.down({ x: 150, y: 10 }, 2);
  touches.up({ x: 90, y: 90 }, 1);
  touches.up({ x: 110, y: 10 }, 2);
  touches.tap({ x: 300, y: 300 });
  expect(taps).toEqual([left.label, right.label, 'stage']);
});

test('a second quick tap near a part that has just appeared or disappeared does nothing', () => {
  const stage = new Stage();
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push(target.label));
  const add = (label: string, y = 0) =>
    stage.addChild(Object.assign(new Component(), { y, width: 100, height: 100, label }));
  const touches = new Touches(stage);
  const tapAfter = (ms: number, y = 50) => {
    pass(ms);
    touches.tap({ x: 50, y });
    return taps.splice(0);
  };
  add('ware');
  add('neighbour', 100);
  expect(tapAfter(1000)).toEqual(['ware']);
  const price = add('price');
  expect(tapAfter(600)).toEqual([]);
  expect(tapAfter(150)).toEqual(['price']);
  // The price disappears half a second after the tap on it.
  pass(500);
  price.removeFromParent();
  expect(tapAfter(600)).toEqual([]);
  expect(tapAfter(0, 85)).toEqual([]);
  expect(tapAfter(0, 150)).toEqual(['neighbour']);
  expect(tapAfter(400, 120)).toEqual(['neighbour']);
  // What lies there now was there before the last tap, so it takes the next tap at once.
  expect(tapAfter(400, 90)).toEqual(['ware']);
  // The new part comes 2 seconds after the last tap.
  pass(2000);
  add('late');
  expect(tapAfter(100, 80)).toEqual([]);
  expect(tapAfter(650, 80)).toEqual(['late']);
});

test('after a small view has closed by itself, only taps at its own place are ignored for a moment', () => {
  const stage = new Stage();
  const taps: number[] = [];
  stage.on(TAP, ({ global }: Touch) => taps.push(global.x));
  stage.addChild(Object.assign(new Component(), { width: 600, height: 100 }));
  const touches = new Touches(stage);
  pass(1000);
  stage.uncover(new Rectangle(0, 0, 100, 100));
  for (const x of [50, 300]) touches.tap({ x, y: 50 });
  pass(600);
  touches.tap({ x: 50, y: 50 });
  expect(taps).toEqual([300, 50]);
});

test('a changed button takes no tap before it was drawn, even if frames come late', () => {
  const stage = new Stage();
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push((target as Component).label));
  const button = stage.addChild(Object.assign(new Component(), { width: 100, height: 100, label: 'claim' }));
  const touches = new Touches(stage);
  clock.tick(1000);
  touches.tap({ x: 50, y: 50 });
  Object.assign(button, { label: 'fight' }).holdTaps(SEEING_TIME);
  for (const _ of [1, 2, 3]) {
    clock.tick(900);
    touches.tap({ x: 50, y: 50 });
  }
  expect(taps).toEqual(['claim', 'fight']);
});

test('a part that slides under the finger takes no quick tap, unless it does the same as the last one', () => {
  const stage = new Stage();
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push((target as Component).meaning));
  class Row extends Component {
    constructor(private does: string) {
      super();
      Object.assign(this, { width: 100, height: 100 });
    }
    override get meaning() {
      return this.does;
    }
  }
  const touches = new Touches(stage);
  const tapNext = (does: string) => {
    stage.removeChildren();
    stage.addChild(new Row(does)).holdTaps();
    pass(450);
    touches.tap({ x: 50, y: 50 });
  };
  for (const does of ['claim', 'claim', 'go']) tapNext(does);
  expect(taps).toEqual(['claim', 'claim']);
  pass(300);
  touches.tap({ x: 50, y: 50 });
  expect(taps).toEqual(['claim', 'claim', 'go']);
});

test('a tap that came while the stage rested counts afterwards, if the same part is still there', () => {
  const stage = new Stage();
  const taps: string[] = [];
  stage.on(TAP, ({ target }: Touch) => taps.push(target.label));
  const touches = new Touches(stage);
  const add = (x: number, label: string) =>
    stage.addChild(Object.assign(new Component(), { x, width: 100, height: 100, label }));
  add(0, 'deed');
  const way = add(200, 'way');
  const tapWhileResting = (x: number, meanwhile = () => {}) => {
    clock.tick(1000);
    touches.tap({ x: 50, y: 50 });
    stage.rests = () => true;
    touches.tap({ x, y: 50 });
    clock.tick(500);
    stage.catchUp();
    meanwhile();
    touches.hit({ x, y: 50 });
    stage.rests = () => false;
    stage.catchUp();
    stage.catchUp();
    return taps.splice(0);
  };
  expect(tapWhileResting(250)).toEqual(['deed', 'way']);
  expect(tapWhileResting(50)).toEqual(['deed']);
  expect(tapWhileResting(250, () => add(200, 'prize'))).toEqual(['deed']);
  stage.children.at(-1)!.removeFromParent();
  expect(tapWhileResting(250, () => Object.assign(way, { label: 'price' }))).toEqual(['deed']);
  expect(tapWhileResting(250, () => pass(4000))).toEqual(['deed']);
});
