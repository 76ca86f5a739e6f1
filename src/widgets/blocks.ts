import { filling, minusButton, plusButton, well } from '../core/ui/style';
import type { Button } from '../engine/button';
import { clock } from '../engine/clock';
import { type Component, closest, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../engine/component';
import { label, scroller } from '../engine/kit';
import { type Layout, row } from '../engine/layouts';
import { type ItemRenderer, List } from '../engine/list';
import { Scroller } from '../engine/scroller';
import { type PartProps, part, skin, skinned, View } from '../engine/skin';
import { Stage } from '../engine/stage';

// Parts of skins that many windows use.

const StepperSkin = skin(
  'StepperSkin',
  { width: 240, height: 60 },
  minusButton('delBtn', { x: 10, y: 10 }),
  well(
    { x: 64, y: 12, width: 112, height: 36 },
    label('priceLb', {
      look: 'value',
      ...filling(),
    }),
  ),
  plusButton('addBtn', { x: 190, y: 10 }),
);

/**
 * Milliseconds after which a touch counts as holding the button. Taps of slow fingers or on slow phones can take nearly
 * as long.
 */
const HELD_AFTER = 400;
/** Milliseconds between two steps while the button is held. The first steps are slower. */
const SLOW_INTERVAL = 150;
const SLOW_STEPS = 3;
const FAST = 10;

/**
 * Takes a step for each tap on the button. While the button is held, steps follow each other until `step` returns
 * false.
 */
export function stepWhileHeld(button: Button, step: () => boolean, slow = SLOW_INTERVAL, slowSteps = SLOW_STEPS): void {
  let timer = 0;
  const stop = () => clock.cancel(timer);
  // The window may have closed under the finger.
  const go = () => {
    if (!closest(button, Stage) || !step()) stop();
  };
  button.on(TOUCH_BEGIN, () => {
    let left = slowSteps;
    const repeat = () => {
      if (--left === 0) {
        stop();
        timer = clock.every(FAST, go, true);
      }
      go();
    };
    stop();
    timer = clock.after(HELD_AFTER, () => {
      timer = clock.every(slow, repeat);
      repeat();
    });
    go();
  });
  for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, stop);
}

/**
 * A number between two buttons that change it. While a button is held, the number goes on changing. Emits 'change' at
 * each step, and 'full' once for each touch that asks for more than `maximum`.
 */
export class Stepper extends skinned(View, StepperSkin) {
  /** Milliseconds between the first steps while a button is held. */
  pace = SLOW_INTERVAL;
  private count = 1;
  private most = 1;

  get value(): number {
    return this.count;
  }
  set value(value: number) {
    this.count = Math.max(1, Math.min(value, this.most));
    this.priceLb.text = this.count;
  }
  get maximum(): number {
    return this.most;
  }
  set maximum(maximum: number) {
    this.most = maximum;
    this.value = this.count;
  }

  protected override childrenCreated(): void {
    stepWhileHeld(this.delBtn, () => this.step(-1), this.pace);
    const more = () => {
      const isMore = this.step(1);
      if (!isMore) this.emit('full');
      return isMore;
    };
    stepWhileHeld(this.addBtn, more, this.pace);
  }

  /** Returns whether the number has changed. */
  private step(by: number): boolean {
    const before = this.count;
    this.value += by;
    const isOther = this.count !== before;
    if (isOther) this.emit('change', this.count);
    return isOther;
  }
}
export const stepper = part<Stepper, { pace?: number }>(Stepper);

/** A row of cells. If all fit into its scroller, the row stands in the middle. */
class Strip extends List {
  constructor() {
    super();
    this.on('arranged', () => {
      const room = closest(this.parent, Scroller)?.width ?? 0;
      this.x = Math.max(0, (room - this.width) / 2);
    });
  }
}
const stripList = part<Strip, { itemRenderer?: ItemRenderer; layout?: Layout }>(Strip);

interface StripProps extends PartProps {
  itemRenderer?: ItemRenderer;
  gap?: number;
  /** Pixels around the cells, for the light around good items. */
  padding?: number;
}
/**
 * A row of cells that scrolls if they don't fit: `strip('bar', 'list', { y: 80, height: 90, itemRenderer: () =>
 * BossRWRender })`.
 */
export const strip = <S extends string, L extends string>(
  bar: S,
  name: L,
  { itemRenderer, gap = 12, padding = 0, ...props }: StripProps,
) =>
  scroller(
    bar,
    { vertical: false, ...props },
    stripList(name, {
      itemRenderer,
      layout: row({ hgap: gap, padding: { left: padding, top: padding, right: padding } }),
    }),
  );

/**
 * Makes a popup as high as the rows of its list, but at most `most`. Returns whether the rows have to scroll:
 * `this.more.visible = fitRows(this, rows.length, ROW.height + GAP, 732)`.
 */
export function fitRows(
  { panel, bar }: { panel: Component; bar: Scroller },
  rows: number,
  step: number,
  most: number,
): boolean {
  const height = Math.max(rows, 1) * step;
  const room = Math.min(height, most);
  panel.height += room - bar.height;
  bar.height = room;
  return height > most;
}
