/*
 * Checks `arrange` alone on plain sizes, then drives lists through their collections, touches and
 * clock. `Row` logs the items it is given and `made` counts the rows constructed, so a test can
 * tell a cell that was kept from one that was rebuilt. Reading `list.cells` first finishes cells
 * that still wait, so the tests needn't wait for frames. The counter, clock and tweens are shared
 * between tests and are reset before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { Touches } from '../../test/touch';
import { clock } from './clock';
import { Collection } from './collection';
import { Component } from './component';
import { arrange, column, type Layout, row, tile } from './layouts';
import { List } from './list';
import { Stage } from './stage';
import { isNew } from './taps';
import { resetTweens } from './tween';

let made = 0;

/** A cell of 100 by 40 pixels, or as high as its item says. It notes each item that it gets. */
class Row extends Component {
  told: unknown[] = [];
  selected = false;
  itemIndex = -1;
  private item: any;

  constructor() {
    super();
    made++;
    this.width = 100;
    this.height = 40;
  }
  get data() {
    return this.item;
  }
  /**
   * The height is worked out anew with each item, so a reused cell that gets an item without a
   * height goes back to 40.
   */
  set data(data: any) {
    this.item = data;
    this.told.push(data);
    this.height = data?.height ?? 40;
  }
}

beforeEach(() => {
  made = 0;
  clock.reset();
  resetTweens();
});

/**
 * `Object.assign` runs the setters in the order written, so the cells are made when the items
 * arrive, last. Without a gap, cell k of plain rows lies at y = 40 * k.
 */
function listOf(items: unknown[] | Collection, layout: Layout = column({ vgap: 0 })): List {
  const list = new List();
  Object.assign(list, { itemRenderer: Row, layout, dataProvider: items });
  return list;
}

// The cells are squares of 10, 20 and 30 pixels, so tiles without a gap step by 30. In the centred
// case, one tile is left for two columns and is indented by (2 - 1) * 30 / 2 = 15. With a room of
// 65, floor(65 / 30) gives two columns.
test.each([
  ['row, by default 2 apart', {}, 0, '0,0 12,0 34,0', '64x30'],
  ['column with the one gap given', column({ hgap: 4 }), 0, '0,0 0,14 0,38', '30x68'],
  ['row with later cells on top', row({ hgap: -5 }), 0, '0,0 5,0 20,0', '50x30'],
  ['padding', column({ vgap: 0, padding: { left: 3, top: 5, bottom: 7 } }), 0, '3,5 3,15 3,35', '33x72'],
  ['two columns', tile({ cnum: 2, hgap: 1, vgap: 0 }), 0, '0,0 31,0 0,30', '51x60'],
  ['one row', tile({ rnum: 1, hgap: 0 }), 0, '0,0 30,0 60,0', '90x30'],
  ['two columns, the last row in the middle', tile({ cnum: 2, hgap: 0, centred: true }), 0, '0,0 30,0 15,30', '50x60'],
  ['as many columns as fit', tile({ hgap: 0 }), 65, '0,0 30,0 0,30', '50x60'],
])('layout: %s', (_, layout, room, places, size) => {
  const sizes = [10, 20, 30].map((side) => ({ width: side, height: side }));
  const { spots, width, height } = arrange(layout, sizes, room);
  expect(spots.map(({ x, y }) => `${x},${y}`).join(' ')).toBe(places);
  expect(`${width}x${height}`).toBe(size);
});

test('a change updates only the cells of changed items, and the selection moves with its item', () => {
  const source = ['a', 'b', 'c'];
  const rows = new Collection(source);
  const list = listOf(rows);
  const [a, b, c] = list.cellsOf(Row);
  list.selectedIndex = 2;

  rows.replaceItemAt('B', 1);
  rows.addItem('d');
  expect([a, b, c].map((cell) => cell.told)).toEqual([['a'], ['b', 'B'], ['c']]);

  rows.removeItemAt(0);
  expect(list.cells.slice(0, 2)).toEqual([b, c]);
  expect(list.cellsOf(Row).map((cell) => [cell.data, cell.itemIndex, cell.y])).toEqual([
    ['B', 0, 0],
    ['c', 1, 40],
    ['d', 2, 80],
  ]);
  expect(list.selectedIndex).toBe(1);
  expect(list.selectedItem).toBe('c');
  expect(c.selected).toBe(true);
  // One row each for a, b, c and d: replacing and removing items constructed none.
  expect(made).toBe(4);

  // The owner changes its array. Cells show that only after `refresh`.
  source.splice(0, 3, 'x', 'y');
  expect(b.data).toBe('B');
  rows.refresh();
  expect(list.cellsOf(Row).map((cell) => cell.data)).toEqual(['x', 'y']);
  // A refresh keeps the selected index, not the item: index 1 held 'c' and now holds 'y'.
  expect(list.selectedItem).toBe('y');
  expect(made).toBe(4);
  expect(list.height).toBe(80);
  // With one item, index 1 is out of range, so the selection is cleared. The first cell is kept
  // and shows the new item.
  rows.source = ['z'];
  expect(list.selectedIndex).toBe(-1);
  expect(list.cells[0]).toBe(b);
  expect(b.selected).toBe(false);
});

test('itemRenderer can be a class, a function that returns one, or a function that makes cells', () => {
  class Wide extends Row {
    constructor(width = 200) {
      super();
      this.width = width;
    }
  }
  const list = listOf(['a', 'b']);
  const first = list.cells[0];
  // An arrow function has no prototype, so the list calls it and then looks at whether it got a
  // class or a finished cell. Each new renderer destroys the cells of the one before.
  const widths = [Wide, () => Wide, () => new Wide(300)].map((itemRenderer) => {
    list.itemRenderer = itemRenderer;
    return list.width;
  });
  expect(widths).toEqual([200, 200, 300]);
  expect(first.destroyed).toBe(true);
  expect(list.children).toHaveLength(2);
});

test('a tap selects the cell that holds the touched part, and reports it once', () => {
  const stage = new Component();
  const list = stage.addChild(listOf(['a', 'b', 'c']));
  const heard: unknown[] = [];
  list.on('select', (index: number) => heard.push(index, list.selectedItem));
  const touches = new Touches(stage);
  const part = Object.assign(new Component(), { width: 20, height: 20 });
  list.cells[1].addChild(part);
  expect(list.cellAt(part)).toBe(list.cells[1]);
  // Both taps hit the second cell, which spans y 40 to 80: the first on the part, the second
  // beside it. The second changes no selection, so it emits nothing.
  touches.tap({ x: 10, y: 50 });
  touches.tap({ x: 90, y: 50 });
  expect(heard).toEqual([1, 'b']);
  expect(list.cells.map((cell) => cell.selected)).toEqual([false, true, false]);
});

test('a pinned list stays at its edge as it grows', () => {
  const stage = Object.assign(new Component(), { width: 640, height: 1000 });
  const list = stage.addChild(listOf(['a'])).pin({ bottom: 10, centerX: 0 });
  list.dataProvider.addItem('b');
  // x is (640 - 100) / 2 = 270. Two rows are 80 high, so y is 1000 - 10 - 80 = 910.
  expect(list.position).toMatchObject({ x: 270, y: 910 });
});

test('cells that other code has destroyed are made again with the next change', () => {
  const list = listOf(['a', 'b', 'c']);
  // The loop runs over a copy, because destroying a cell takes it out of `children`.
  for (const cell of [...list.children]) cell.destroy();
  list.dataProvider.addItem('d');
  expect(list.cells.map((cell) => cell.data)).toEqual(['a', 'b', 'c', 'd']);
});

test('cells take no taps for a moment after they got another item, but new records of the same item change nothing', () => {
  const things = [{ id: 1 }, { id: 2 }, { id: 3 }];
  const list = listOf(things);
  const held = () => list.cells.map((cell) => isNew(cell, { x: 0, y: 0 }));
  const pass = () => {
    for (const ms of [200, 200]) clock.tick(ms);
  };
  pass();
  list.dataProvider = things.map((thing) => ({ ...thing }));
  expect(held()).toEqual([false, false, false]);
  // The second cell now shows id 3 instead of 2 and is held; the first keeps both id and place.
  // Removing an item later moves the cell of id 3 from y 40 to 0, which holds it too.
  list.dataProvider = [{ id: 1 }, { id: 3 }];
  expect(held()).toEqual([false, true]);
  pass();
  expect(held()).toEqual([false, false]);
  list.dataProvider.removeItemAt(0);
  expect(held()).toEqual([true]);
});

test('the cell of an item that moves up slides to its new place, unless it can’t be told from others', () => {
  const things = [{ id: 1 }, { id: 2 }, { id: 3 }, { id: 4 }, { id: 4 }];
  // Cells glide only in a list below a `Stage`, so this test uses the shared one and destroys the
  // list at the end.
  const list = Stage.instance.addChild(listOf(things));
  const seenAt = () => list.cells.map(({ y, pivot }) => y - pivot.y);
  list.dataProvider = things.filter(({ id }) => id !== 2);
  // Id 3 moves from y 80 to 40, so its pivot starts at 40 - 80 = -40 and it is still seen at 80.
  // The two items with id 4 can't be told apart and jump at once.
  expect(seenAt()).toEqual([0, 80, 80, 120]);
  clock.tick(400);
  expect(seenAt()).toEqual([0, 40, 80, 120]);
  list.destroy();
});

test('a cell gives way under the finger only if somebody listens to taps', () => {
  const stage = new Component();
  const list = stage.addChild(listOf(['a', 'b']));
  const touches = new Touches(stage);
  // Returns how far the first cell has sunk after 100 ms, longer than the 50 ms of the press, and
  // what is left of that after the release.
  const depthOf = (at: { x: number; y: number }) => {
    touches.down(at);
    clock.tick(100);
    const depth = Math.abs(list.cells[0].pivot.y);
    touches.up(at);
    for (const ms of [200, 200]) clock.tick(ms);
    return [depth, Math.abs(list.cells[0].pivot.y)];
  };
  expect(depthOf({ x: 10, y: 10 })).toEqual([0, 0]);
  list.on('pointertap', () => {});
  expect(depthOf({ x: 10, y: 10 })).toEqual([4, 0]);
});
