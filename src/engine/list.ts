import type { Container } from 'pixi.js';
import { Button } from './button';
import { clock } from './clock';
import { type Change, Collection } from './collection';
import { Component, closest, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE, type Touch } from './component';
import { arrange, type Layout, type Spot } from './layouts';
import { guard } from './report';
import { Scroller } from './scroller';
import { part } from './skin';
import { isShown, Stage } from './stage';
import { ease, stopTweens, tween } from './tween';

/** What a list tells its cells; each takes what it has a field for. */
type Cell = Component & { data?: any; selected?: boolean; itemIndex?: number };
type CellClass = new () => Cell;
/** The class of the cells, or a function that gives the class (in skins, where it may be declared later) or a cell. */
export type ItemRenderer = CellClass | (() => CellClass | Cell);

/** How many cells outside the view are made or refreshed in each frame. */
const CELLS_PER_FRAME = 4;
/** How many frames the cells in view have for themselves, before others are made. */
const FRAMES_FOR_VIEW = 2;
/** Pixels outside the view in which cells are still drawn, for marks that stand out over their edges. */
const DRAWN_BEYOND = 24;
/** Milliseconds that a cell takes to its new place. */
const GLIDE_TIME = 180;
/** Height of a pressed cell beside its place, in pixels. */
const PRESSED_Y = -4;
/** Milliseconds that a cell takes to sink under the finger. */
const PRESS_TIME = 50;

/**
 * Shows each item of a collection in a cell. Every item has a cell of its own that callers may call; those out of the
 * scroller's view are neither drawn nor hit, and get made, or get their new data, in the frames after.
 * Emits "select" with the index when the player selects another item.
 */
export class List extends Component {
  private renderer?: ItemRenderer;
  private collection = new Collection();
  /** The items at the last announced change: the owner of the array may be refilling it right now. */
  private items: unknown[] = [];
  private allCells: Cell[] = [];
  /** What each cell stood for, and where, when it was last looked at. */
  private known = new WeakMap<Cell, { id: unknown; x: number; y: number }>();
  /** How many cells, from the first, show their item. */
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

  /** A list is never smaller than its cells together; a width of its own says how far tiles go. */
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

  /** All cells in order. Those that are still to be filled show their items first. */
  get cells(): readonly Cell[] {
    if (this.waiting) {
      this.fill(this.items.length);
      this.update();
    }
    return this.allCells;
  }

  /** All cells of a class, to call its own methods: `list.cellsOf(ItemRender).forEach((cell) => cell.show())`. */
  cellsOf<T extends Component>(Class: abstract new (...args: any[]) => T): T[] {
    return this.cells.filter((cell) => cell instanceof Class) as Component[] as T[];
  }

  /** The cell that holds a touched part. */
  cellAt(target: Container | null): Cell | undefined {
    for (let at = target; at; at = at.parent) if (at.parent === this) return this.allCells.find((cell) => cell === at);
    return undefined;
  }

  /** -1 for none. */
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

  /** Places the cells again, after some changed their size by themselves. */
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

  /** Where the player sees each item; of several that nothing tells apart, none. */
  private get seenItems(): Map<unknown, Spot | undefined> {
    const seen = new Map<unknown, Spot | undefined>();
    if (!closest(this, Stage)) return seen;
    for (const [k, cell] of this.allCells.slice(0, this.ready).entries()) {
      const id = idOf(this.items[k]);
      if (cell.renderable) seen.set(id, seen.has(id) ? undefined : this.placed.spots[k]);
    }
    return seen;
  }

  /** Items that have changed their places go there, instead of being there at once. */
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

  /** What answers taps gives way under the finger. Buttons in it do so by themselves. */
  private press({ target }: Touch): void {
    const cell = closest(target, Button) ? undefined : this.cellAt(target);
    // The list itself always listens.
    if (!cell || this.listenerCount(TAP) + cell.listenerCount(TAP) < 2) return;
    this.pressed = cell;
    settle(cell, PRESSED_Y, PRESS_TIME);
  }
  private release(): void {
    if (this.pressed && !this.pressed.destroyed) settle(this.pressed, 0, GLIDE_TIME);
    this.pressed = undefined;
  }

  /** Keeps only the first cells. */
  private drop(kept: number): void {
    for (const cell of this.allCells.splice(kept)) cell.destroy({ children: true });
    this.ready = Math.min(this.ready, kept);
  }

  /** Called when other code has taken a cell away: the next change brings a new one. */
  private forget(child: Container): void {
    const index = this.allCells.indexOf(child as Cell);
    if (index < 0) return;
    this.allCells.splice(index, 1);
    this.ready = Math.min(this.ready, index);
  }

  /** How many items wait for a cell that shows them. */
  private get waiting(): number {
    return this.renderer ? this.items.length - this.ready : 0;
  }

  /** Makes the cells that are in view, places them all and leaves the others to the next frames. */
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
    // The list's pins may hold it by another edge than the first.
    if (before.width !== this.placed.width || before.height !== this.placed.height) super.resized();
    this.allCells.forEach((cell, k) => {
      const { x, y } = this.placed.spots[k];
      cell.position.set(x, y);
      const last = this.known.get(cell);
      const id = idOf(this.items[k]);
      const isOther = id !== last?.id && typeof id !== 'object';
      if (last && (isOther || x !== last.x || y !== last.y)) cell.holdTaps();
      this.known.set(cell, { id, x, y });
    });
    this.emit('arranged');
  }

  /** Draws the cells in view and no others, and makes those that are missing there. */
  private cull(): void {
    // The first cell tells the size of the others, and with it how many are in view.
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

  /** What is in view gets its first frames for itself. While nobody sees the list, others need the time. */
  private fillSoon(): () => void {
    let frames = FRAMES_FOR_VIEW;
    return clock.onFrame(() => {
      if (isShown(this) && frames-- <= 0) this.fillAhead();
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

  /** Makes cells, or gives them their new items, up to a place. */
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

/** What tells an item from others. Many records come anew with each answer: then it's their id, where they have one. */
export function idOf(item: any): unknown {
  if (Array.isArray(item)) return idOf(item[0]);
  return item?.pid ?? item?.id ?? item;
}

/** Moves a cell to that height beside its place. */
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
