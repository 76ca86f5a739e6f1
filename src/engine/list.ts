import type { Container } from 'pixi.js';
import { Button } from './button';
import { clock } from './clock';
import { type Change, Collection } from './collection';
import { Component, closest, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE, type Touch } from './component';
import { arrange, type Layout, type Spot } from './layouts';
import { guard } from './report';
import { Scroller } from './scroller';
import { part } from './skin';
import { isOnStage, Stage } from './stage';
import { renew } from './taps';
import { ease, stopTweens, tween } from './tween';

/** A cell of a list. Of these fields, the list sets those that the cell's class has. */
type Cell = Component & { data?: any; selected?: boolean; itemIndex?: number };
type CellClass = new () => Cell;
/**
 * The class of the cells, or a function that returns the class or a new cell. Skins use a function for classes that are
 * declared later.
 */
export type ItemRenderer = CellClass | (() => CellClass | Cell);

/** Cells outside the view that are made or updated in each frame. */
const CELLS_PER_FRAME = 4;
/** Frames in which only the cells in view are made. Others follow later. */
const FRAMES_FOR_VIEW = 2;
/** Pixels outside the view in which cells are still drawn, as their marks may extend beyond their edges. */
const DRAWN_BEYOND = 24;
/** Milliseconds in which a cell moves to its new place. */
const GLIDE_TIME = 180;
/** Pixels that a pressed cell is moved. Less than 0 moves it down. */
const PRESSED_Y = -4;
/** Milliseconds that a cell takes to sink under the finger. */
const PRESS_TIME = 50;

/**
 * Shows each item of a collection in a cell of its own. Cells outside the scroller's view are not drawn. They are made
 * or updated some frames later, or as soon as code asks for them. Emits "select" with the index when the player selects
 * another item.
 */
export class List extends Component {
  private renderer?: ItemRenderer;
  private collection = new Collection();
  /** The items at the last change that the collection announced. The owner may be changing the array right now. */
  private items: unknown[] = [];
  private allCells: Cell[] = [];
  /** The item that each cell showed when it was last placed, and the cell's place then. */
  private known = new WeakMap<Cell, { id: unknown; x: number; y: number }>();
  /** How many cells show their item already, counted from the first. */
  private ready = 0;
  private ownLayout: Layout = {};
  private placed: ReturnType<typeof arrange> = arrange({}, []);
  private chosenIndex = -1;
  private scroller?: Scroller;
  private endFilling?: () => void;
  private pressed?: Cell;

  constructor() {
    super();
    this.collection.on('change', this.change, this);
    this.on('added', this.update, this);
    this.on('childRemoved', this.forget, this);
    this.on(TAP, this.tapped, this);
    this.on(TOUCH_BEGIN, this.press, this);
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) this.on(end, this.release, this);
  }

  get itemRenderer(): ItemRenderer | undefined {
    return this.renderer;
  }
  set itemRenderer(renderer: ItemRenderer | undefined) {
    if (renderer === this.renderer) return;
    this.renderer = renderer;
    this.drop(0);
    this.update();
  }

  get dataProvider(): Collection {
    return this.collection;
  }
  set dataProvider(items: Collection | unknown[]) {
    this.collection.off('change', this.change, this);
    this.collection = items instanceof Collection ? items : new Collection(items);
    this.collection.on('change', this.change, this);
    this.change('source');
  }

  /** A list is at least as large as all its cells together. Tiles fill the width that is set. */
  override get width(): number {
    return Math.max(super.width, this.placed.width);
  }
  override set width(value: number) {
    super.width = value;
  }
  override get height(): number {
    return Math.max(super.height, this.placed.height);
  }
  override set height(value: number) {
    super.height = value;
  }

  get layout(): Layout {
    return this.ownLayout;
  }
  set layout(layout: Layout) {
    if (layout === this.ownLayout) return;
    this.ownLayout = layout;
    this.update();
  }

  /** All cells in order. Cells that aren't made or updated yet are finished first. */
  get cells(): readonly Cell[] {
    if (this.waiting) {
      this.fill(this.items.length);
      this.update();
    }
    return this.allCells;
  }

  /**
   * All cells of a class, for code that calls their methods: `list.cellsOf(ItemRender).forEach((cell) => cell.show())`.
   */
  cellsOf<T extends Component>(Class: abstract new (...args: any[]) => T): T[] {
    return this.cells.filter((cell) => cell instanceof Class) as Component[] as T[];
  }

  /** The cell that holds a touched part. */
  cellAt(target: Container | null): Cell | undefined {
    for (let at = target; at; at = at.parent) if (at.parent === this) return this.allCells.find((cell) => cell === at);
    return undefined;
  }

  /** Index of the selected item, or -1. */
  get selectedIndex(): number {
    return this.chosenIndex;
  }
  set selectedIndex(index: number) {
    this.chosenIndex = index in this.items ? index : -1;
    this.markAll();
  }
  get selectedItem(): any {
    return this.items[this.chosenIndex];
  }

  /** Places the cells again, after some of them have changed their size. */
  arrange(): void {
    this.update();
  }

  override destroy(options?: Parameters<Component['destroy']>[0]): void {
    this.endFilling?.();
    this.collection.off('change', this.change, this);
    this.scroller?.off('scroll', this.cull, this);
    this.allCells = [];
    super.destroy(options);
  }

  protected override contentSize() {
    return this.placed;
  }

  protected override resized(): void {
    super.resized();
    if (this.ownLayout.type === 'tile') this.update();
  }

  private change(kind: Change, index = 0): void {
    const before = this.seenItems;
    if (kind === 'replace' && index < this.items.length) {
      this.items[index] = this.collection.getItemAt(index);
      if (index < this.ready) this.show(this.allCells[index], index);
    } else if (kind === 'add' && index === this.items.length) {
      this.items.push(this.collection.getItemAt(index));
    } else if (kind === 'remove' && index < this.items.length) {
      this.items.splice(index, 1);
      this.allCells.splice(index, 1)[0]?.destroy({ children: true });
      if (index < this.ready) this.ready--;
      if (index === this.chosenIndex) this.chosenIndex = -1;
      else if (index < this.chosenIndex) this.chosenIndex--;
      this.markAll();
    } else {
      this.items = [...this.collection.source];
      this.drop(this.items.length);
      this.ready = 0;
      if (kind === 'source' || this.chosenIndex >= this.items.length) this.chosenIndex = -1;
    }
    this.update();
    this.glide(before);
  }

  /** The place where the player sees each item now. Items that can't be told apart get none. */
  private get seenItems(): Map<unknown, Spot | undefined> {
    const seen = new Map<unknown, Spot | undefined>();
    if (!closest(this, Stage)) return seen;
    for (const [k, cell] of this.allCells.slice(0, this.ready).entries()) {
      const id = idOf(this.items[k]);
      if (cell.renderable) seen.set(id, seen.has(id) ? undefined : this.placed.spots[k]);
    }
    return seen;
  }

  /** Lets cells whose items have moved glide to their new places. */
  private glide(before: Map<unknown, Spot | undefined>): void {
    if (!before.size) return;
    for (const [k, cell] of this.allCells.slice(0, this.ready).entries()) {
      const last = before.get(idOf(this.items[k]));
      const { x, y } = this.placed.spots[k];
      if (!last || !cell.renderable || (last.x === x && last.y === y)) continue;
      cell.pivot.set((x - last.x) / cell.scale.x, (y - last.y) / cell.scale.y);
      settle(cell, 0, GLIDE_TIME);
    }
  }

  /** Moves a cell that answers taps down under the finger. Buttons in it do this by themselves. */
  private press({ target }: Touch): void {
    const cell = closest(target, Button) ? undefined : this.cellAt(target);
    // The list itself always has one listener. A second one means that a tap does something.
    if (!cell || this.listenerCount(TAP) + cell.listenerCount(TAP) < 2) return;
    this.pressed = cell;
    settle(cell, PRESSED_Y, PRESS_TIME);
  }
  private release(): void {
    if (this.pressed && !this.pressed.destroyed) settle(this.pressed, 0, GLIDE_TIME);
    this.pressed = undefined;
  }

  /** Destroys all cells after the first `kept` ones. */
  private drop(kept: number): void {
    for (const cell of this.allCells.splice(kept)) cell.destroy({ children: true });
    this.ready = Math.min(this.ready, kept);
  }

  /** Called when other code has removed a cell. The next change makes a new one. */
  private forget(child: Container): void {
    const index = this.allCells.indexOf(child as Cell);
    if (index < 0) return;
    this.allCells.splice(index, 1);
    this.ready = Math.min(this.ready, index);
  }

  /** How many items have no cell yet, or one that still shows an old item. */
  private get waiting(): number {
    return this.renderer ? this.items.length - this.ready : 0;
  }

  /** Makes the cells in view and places all cells. Cells outside the view follow in later frames. */
  private update(): void {
    const scroller = closest(this.parent, Scroller);
    if (scroller !== this.scroller) {
      this.scroller?.off('scroll', this.cull, this);
      this.scroller = scroller?.on('scroll', this.cull, this);
    }
    this.place();
    this.cull();
  }

  private place(): void {
    const first = this.allCells[0];
    const guess = first ? sizeOf(first) : { width: 0, height: 0 };
    const sizes = this.items.map((_, k) => (this.allCells[k] ? sizeOf(this.allCells[k]) : guess));
    const width = this.hasOwnWidth ? super.width : this.scroller?.width;
    const before = this.placed;
    this.placed = arrange(this.ownLayout, sizes, width);
    // The list may be pinned by its right or lower edge, which has moved now.
    if (before.width !== this.placed.width || before.height !== this.placed.height) super.resized();
    this.allCells.forEach((cell, k) => {
      const { x, y } = this.placed.spots[k];
      cell.position.set(x, y);
      const last = this.known.get(cell);
      const id = idOf(this.items[k]);
      const isOther = id !== last?.id && typeof id !== 'object';
      if (last && (isOther || x !== last.x || y !== last.y)) renew(cell);
      this.known.set(cell, { id, x, y });
    });
    this.emit('arranged');
  }

  /** Draws only the cells in view, and makes those that are missing there. */
  private cull(): void {
    // Cells that aren't made yet count as large as the first one. This tells how many cells are in view.
    while (this.waiting) {
      const end = this.ready === 0 ? 1 : this.placed.spots.findLastIndex(this.inView()) + 1;
      if (end <= this.ready) break;
      this.fill(end);
      this.place();
    }
    const seen = this.inView();
    this.allCells.forEach((cell, k) => {
      cell.renderable = seen(this.placed.spots[k]);
    });
    if (this.waiting) this.endFilling ??= this.fillSoon();
  }

  /**
   * Makes the other cells some frames later, so that those in view show first. Nothing is made while the list isn't on
   * the screen.
   */
  private fillSoon(): () => void {
    let frames = FRAMES_FOR_VIEW;
    return clock.onFrame(() => {
      if (isOnStage(this) && frames-- <= 0) this.fillAhead();
    });
  }

  private inView(): (spot: Spot) => boolean {
    const view = this.scroller?.viewOf(this);
    if (!view) return () => true;
    const [left, right, top, bottom] = [
      view.left - DRAWN_BEYOND,
      view.right + DRAWN_BEYOND,
      view.top - DRAWN_BEYOND,
      view.bottom + DRAWN_BEYOND,
    ];
    return ({ x, y, width, height }) => x < right && x + width > left && y < bottom && y + height > top;
  }

  private fillAhead(): void {
    this.fill(Math.min(this.ready + CELLS_PER_FRAME, this.items.length));
    if (!this.waiting) {
      this.endFilling?.();
      this.endFilling = undefined;
    }
    this.update();
  }

  /** Makes or updates all cells before the index `end`. */
  private fill(end: number): void {
    if (!this.renderer) return;
    for (; this.ready < end; this.ready++) {
      const k = this.ready;
      this.allCells[k] ??= this.addChildAt(newCell(this.renderer), k);
      this.show(this.allCells[k], k);
    }
  }

  private show(cell: Cell, index: number): void {
    guard('list cell', () => {
      this.mark(cell, index);
      cell.data = this.items[index];
    });
  }

  private mark(cell: Cell, index: number): void {
    cell.itemIndex = index;
    const selected = index === this.chosenIndex;
    if (Boolean(cell.selected) !== selected) cell.selected = selected;
  }

  private markAll(): void {
    for (const [index, cell] of this.allCells.entries()) this.mark(cell, index);
  }

  private tapped(touch: Touch): void {
    const cell = this.cellAt(touch.target);
    const index = cell ? this.allCells.indexOf(cell) : -1;
    if (index < 0 || index === this.chosenIndex) return;
    this.selectedIndex = index;
    this.emit('select', index);
  }
}

/**
 * What identifies an item. The server sends many records anew with each answer, so their id counts, if they have one.
 */
export function idOf(item: any): unknown {
  if (Array.isArray(item)) return idOf(item[0]);
  return item?.pid ?? item?.id ?? item;
}

/** Moves a cell up by `y` pixels from its place. */
function settle({ pivot }: Cell, y: number, ms: number): void {
  stopTweens(pivot);
  tween(pivot).to({ x: 0, y }, ms, ease.quartOut);
}

const sizeOf = (cell: Cell) => ({
  width: cell.width * Math.abs(cell.scale.x),
  height: cell.height * Math.abs(cell.scale.y),
});

function newCell(renderer: ItemRenderer): Cell {
  const isClass = (made: ItemRenderer | Cell): made is CellClass =>
    typeof made === 'function' && made.prototype instanceof Component;
  if (isClass(renderer)) return new renderer();
  const made = (renderer as () => CellClass | Cell)();
  return isClass(made) ? new made() : made;
}

export const list = part<List, { itemRenderer?: ItemRenderer; layout?: Layout }>(List);
