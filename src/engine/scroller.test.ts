import { beforeEach, expect, test } from 'vitest';
import { FRAME, Touches } from '../../test/touch';
import { clock } from './clock';
import { Component, TAP, type Touch } from './component';
import { column } from './layouts';
import { List } from './list';
import { Scroller } from './scroller';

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

beforeEach(() => {
  clock.reset();
  stage = new Component();
  Object.assign(stage, { width: 640, height: 1136 });
  touches = new Touches(stage);
  taps.length = 0;
  stage.on(TAP, ({ target }: Touch) => taps.push(target));
});

function pass(ms: number) {
  for (let left = ms; left > 0.001; left -= FRAME) clock.tick(Math.min(left, FRAME));
}

function scrollerOf(viewport: Component, width: number, height: number): Scroller {
  const scroller = stage.addChild(new Scroller());
  Object.assign(scroller, { width, height, viewport });
  return scroller;
}

function listOf(count: number, layout = column({ vgap: 0 })): List {
  const list = new List();
  Object.assign(list, { itemRenderer: Row, layout, dataProvider: Array.from({ length: count }, (_, k) => k) });
  return list;
}

test('a drag moves the content, rolls on, and taps nothing', async () => {
  const list = listOf(50);
  const scroller = scrollerOf(list, 100, 400);
  await touches.drag({ x: 50, y: 300 }, { x: 52, y: 100 }, 200, pass);
  const released = scroller.scrollV;
  expect(released).toBeGreaterThan(160);
  pass(2000);
  expect(scroller.scrollV).toBeGreaterThan(released + 100);
  expect(taps).toEqual([]);
  touches.tap({ x: 50, y: 10 });
  expect(taps).toEqual([list.cells[Math.floor((scroller.scrollV + 10) / 40)]]);
});
