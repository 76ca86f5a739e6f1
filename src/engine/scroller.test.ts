/*
 * Drives scrollers with simulated fingers and a hand-cranked clock, then checks where the view
 * stands and what was tapped. Each test puts its scrollers on a fresh plain stage, whose listener
 * gathers the targets of taps in `taps`. Touches change offsets at once, while rolling, springing
 * back, tweens and the making of later cells need `pass` to advance the shared clock. Expected
 * offsets come from rows of 100 by 40 pixels, mostly in a view 400 high.
 */
import type { FederatedWheelEvent } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { FRAME_TIME, Touches } from '../../test/touch';
import { clock } from './clock';
import { Component, TAP, TOUCH_BEGIN, TOUCH_END_OUTSIDE, type Touch } from './component';
import { indices } from './count';
import { FootPicture } from './footPicture';
import { column, row } from './layouts';
import { List } from './list';
import { Scroller } from './scroller';
import { Stage } from './stage';
import { tween } from './tween';

class Row extends Component {
  data?: unknown;
  constructor() {
    super();
    this.width = 100;
    this.height = 40;
  }
}

let stage: Component;
let touches: Touches;
const taps: unknown[] = [];

// `taps` is emptied in place, as it is one constant array for all tests. The stage isn't part of
// `Stage.instance`, which the test of long lists relies on.
beforeEach(() => {
  clock.reset();
  stage = new Component();
  Object.assign(stage, { width: 640, height: 1136 });
  touches = new Touches(stage);
  taps.length = 0;
  stage.on(TAP, ({ target }: Touch) => taps.push(target));
});

/**
 * Ticks frame by frame, since speed and rolling are worked out per frame. The limit of 0.001 keeps
 * a rounding rest from causing one more, almost empty frame.
 */
function pass(ms: number) {
  for (let left = ms; left > 0.001; left -= FRAME_TIME) clock.tick(Math.min(left, FRAME_TIME));
}

function scrollerOf(viewport: Component, width: number, height: number): Scroller {
  const scroller = stage.addChild(new Scroller());
  Object.assign(scroller, { width, height, viewport });
  return scroller;
}

function listOf(count: number, layout = column({ vgap: 0 })): List {
  const list = new List();
  Object.assign(list, { itemRenderer: Row, layout, dataProvider: indices(count) });
  return list;
}

// The scroller holds on to finger 1 until a primary touch arrives, and would otherwise ignore
// finger 2.
test('a finger whose release was lost does not keep another one from scrolling', () => {
  const scroller = scrollerOf(listOf(50), 100, 400);
  touches.down({ x: 50, y: 300 }, 1);
  touches = new Touches(stage);
  touches.down({ x: 50, y: 300 }, 2);
  // Two moves are needed: the first, of 50 pixels, only turns the press into a drag, and the
  // second scrolls by 50.
  for (const y of [250, 200]) touches.move({ x: 50, y }, 2);
  expect(scroller.scrollV).toBeGreaterThan(0);
});

test('a drag moves the content, rolls on, and taps nothing', async () => {
  const list = listOf(50);
  const scroller = scrollerOf(list, 100, 400);
  await touches.drag({ x: 50, y: 300 }, { x: 52, y: 100 }, 200, pass);
  const released = scroller.scrollV;
  expect(released).toBeGreaterThan(160);
  // The roll must have ended before the tap below, because a tap on a rolling view would only stop
  // it.
  pass(2000);
  expect(scroller.scrollV).toBeGreaterThan(released + 100);
  expect(taps).toEqual([]);
  touches.tap({ x: 50, y: 10 });
  // The cell under y 10 follows from the offset: at 410, for example, 420 / 40 gives cell 10.
  expect(taps).toEqual([list.cells[Math.floor((scroller.scrollV + 10) / 40)]]);
});

test('a pressed row is let go when the drag begins', () => {
  const list = listOf(50);
  scrollerOf(list, 100, 400);
  const heard: string[] = [];
  for (const type of [TOUCH_BEGIN, TOUCH_END_OUTSIDE]) list.cells[1].on(type, () => heard.push(type));
  touches.down({ x: 50, y: 60 });
  // 5 pixels are below the 12 that start a drag. The next move counts from the press at 60, not
  // from 55, so it makes 20 and takes the press away from the row.
  touches.move({ x: 50, y: 55 });
  expect(heard).toEqual([TOUCH_BEGIN]);
  touches.move({ x: 50, y: 40 });
  expect(heard).toEqual([TOUCH_BEGIN, TOUCH_END_OUTSIDE]);
  touches.up({ x: 500, y: 40 });
  expect(taps).toEqual([]);
});

test('a tap on a rolling list only stops it', async () => {
  const scroller = scrollerOf(listOf(500), 100, 400);
  await touches.drag({ x: 50, y: 300 }, { x: 50, y: 100 }, 100, pass);
  pass(100);
  // A press on a rolling view counts as a drag from the start and doesn't reach the rows. The same
  // tap works further down, once the view rests.
  touches.tap({ x: 50, y: 100 });
  const stopped = scroller.scrollV;
  pass(500);
  expect(scroller.scrollV).toBe(stopped);
  expect(taps).toEqual([]);
  touches.tap({ x: 50, y: 100 });
  expect(taps).toHaveLength(1);
});

test.each([
  [true, -50, 0],
  [false, 0, 0],
])('with bounce %s, content dragged over its end stands at %d, and then at %d', (bounce, dragged, left) => {
  const scroller = scrollerOf(listOf(50), 100, 400);
  scroller.bounce = bounce;
  touches.down({ x: 50, y: 100 });
  // The move to 120 starts the drag, and 121 brings the offset to -1. Beyond the edge the
  // remaining 99 pixels count half, which gives -50.5, and `Math.round` makes this -50.
  for (const y of [120, 121, 220]) touches.move({ x: 50, y });
  expect(Math.round(scroller.scrollV)).toBe(dragged);
  touches.up({ x: 50, y: 220 });
  pass(1500);
  expect(scroller.scrollV).toBe(left);
});

test('in nested scrollers the direction of the drag decides', async () => {
  // Each row of the list scrolls sideways. The last row is too short for that.
  class Strip extends Scroller {
    /**
     * Nine cells are 900 pixels wide and leave 600 to scroll in a strip of 300. Two cells take 200
     * and leave nothing.
     */
    set data(count: number) {
      Object.assign(this, { width: 300, height: 40, viewport: listOf(count, row({ hgap: 0 })) });
    }
  }
  const list = new List();
  Object.assign(list, { itemRenderer: Strip, layout: column({ vgap: 0 }), dataProvider: [...Array(20).fill(9), 2] });
  const outer = scrollerOf(list, 300, 400);
  const [strip] = list.cellsOf(Strip);
  const offsets = () => [outer.scrollV, strip.scrollH].map((offset) => Math.sign(offset));

  await touches.drag({ x: 200, y: 20 }, { x: 100, y: 60 }, 200, pass);
  expect(offsets()).toEqual([0, 1]);
  pass(2000);
  strip.scrollH = 0;
  await touches.drag({ x: 200, y: 30 }, { x: 180, y: 1 }, 200, pass);
  pass(2000);
  expect(offsets()).toEqual([1, 0]);

  outer.scrollV = outer.contentHeight;
  const end = outer.scrollV;
  // The drag goes mainly sideways, but neither the last strip nor the list can move that way. The
  // vertical part decides instead, and its 15 pixels exceed the 12 needed.
  await touches.drag({ x: 50, y: 380 }, { x: 90, y: 395 }, 200, pass);
  expect(outer.scrollV).toBeLessThan(end);
  expect(taps).toEqual([]);
});

test('offsets of a scroller stay within its content, and can be tweened', () => {
  const scroller = scrollerOf(listOf(20), 100, 400);
  let scrolled = 0;
  scroller.on('scroll', () => scrolled++);
  expect(scroller.contentWidth).toBe(100);
  expect(scroller.contentHeight).toBe(800);
  // The target, 325.5, isn't a whole number, so this also shows that offsets aren't rounded.
  tween(scroller).to({ scrollV: 93 * 3.5 }, 240);
  pass(300);
  expect(scroller.scrollV).toBe(325.5);
  expect(scrolled).toBeGreaterThan(10);
  scroller.scrollV = 9999;
  scroller.scrollH = 50;
  expect(scroller.scrollH).toBe(0);
  expect(scroller.scrollV).toBe(400);
  // Two rows are 80 pixels high and fit into the view, so the offset falls from 400 to 0 without
  // being set.
  (scroller.viewport as List).dataProvider = [1, 2];
  expect(scroller.scrollV).toBe(0);
});

test('a mouse wheel scrolls a list, and a strip that is not inside of one', () => {
  const list = scrollerOf(listOf(20), 100, 400);
  const strip = scrollerOf(listOf(20, row()), 300, 40);
  // Holds just what the scroller's handler reads. The event is emitted directly on a scroller, so
  // no pointer position matters.
  const wheel = { deltaX: 0, deltaY: 30, stopPropagation() {} } as unknown as FederatedWheelEvent;
  const turn = (scroller: Scroller) => scroller.emit('wheel', wheel);
  turn(list);
  turn(strip);
  expect(list.scrollV).toBe(30);
  expect(strip.scrollH).toBe(30);
  // Now the strip lies in a scroller that may scroll vertically, and must leave the vertical wheel
  // to it.
  list.viewport = strip;
  list.height = 20;
  turn(strip);
  expect(strip.scrollH).toBe(30);
});

test('a long list first makes only the cells in view, and draws no others', () => {
  let made = 0;
  class Counted extends Row {
    number = made++;
  }
  const list = new List();
  const scroller = scrollerOf(list, 100, 400);
  Object.assign(list, { itemRenderer: () => Counted, layout: column({ vgap: 0 }), dataProvider: Array(500).fill(0) });
  // Ten rows fill the view. The content must still measure 500 rows, or the scroll range would be
  // wrong.
  expect(made).toBeLessThan(20);
  expect(scroller.contentHeight).toBe(500 * 40);
  expect(touches.hit({ x: 50, y: 401 })).not.toBeInstanceOf(Row);
  pass(2500);
  expect(made, 'while nobody sees the list').toBeLessThan(20);
  // Time alone made no further cells. From here on the list is on the real stage, and the
  // remaining ones follow over the frames.
  Stage.instance.addChild(stage);
  pass(2500);
  expect(made).toBe(500);
  expect(list.children.filter((cell) => cell.renderable).length).toBeLessThan(20);

  // `cells` returns all cells, each with its item.
  list.dataProvider = indices(600);
  // The offset 22000 is below the end, 23600, so it isn't clamped, and y 10 falls into row 550.
  scroller.scrollV = 550 * 40;
  expect(list.cellAt(touches.hit({ x: 50, y: 10 }))?.data).toBe(550);
  expect(list.cells.map((cell) => cell.data)).toEqual(list.dataProvider.source);
});

test('effects may reach beyond a scroller, unless it can’t scroll at all', () => {
  // The content is exactly as large as the view, so neither direction has anything to scroll.
  const scroller = scrollerOf(Object.assign(new Component(), { width: 100, height: 400 }), 100, 400);
  expect(scroller.beyond.x).toBeGreaterThan(0);
  scroller.horizontal = scroller.vertical = false;
  expect(scroller.beyond).toEqual({ x: 0, y: 0 });
});

test('the picture at the foot of a list is shown below the rows if there is enough room', () => {
  const list = listOf(2);
  const scroller = scrollerOf(list, 100, 400);
  scroller.foot = '';
  const foot = scroller.children.find((part) => part instanceof FootPicture)!;
  expect(foot).toMatchObject({ visible: true, y: 80, height: 320 });
  // Each character is an item. Eight rows take 320 pixels, and the 80 left are too few for the
  // picture.
  list.dataProvider = [...'eight rows'].slice(0, 8);
  expect(foot.visible).toBe(false);
  // An empty list gives the foot a height of 0, although the whole view is free.
  list.dataProvider = [];
  expect(foot.visible).toBe(false);
});
