import { filling, minusButton, plusButton, well } from '../core/ui/style';
import type { Button } from '../engine/button';
import { clock } from '../engine/clock';
import { type Component, closest, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../engine/component';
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

/** How steps follow each other while a button is held. */
interface Pace {
  /** Milliseconds between the first steps, and their number. */
  slow: number;
  slowSteps: number;
  /** Whether letting go is one more step, even after others. */
  endsWithStep: boolean;
}
export const paces = {
  usual: { slow: 150, slowSteps: 3, endsWithStep: true },
  rewards: { slow: 200, slowSteps: 2, endsWithStep: true },
  shop: { slow: 60, slowSteps: 3, endsWithStep: false },
} satisfies Record<string, Pace>;
/** Milliseconds between two steps after the first ones. */
const FAST = 10;

/**
 * Takes a step for each tap on the button. With a pace, steps also follow each other while the button is held, until
 * `step` returns false.
 */
export function stepWhileHeld(button: Button, step: () => boolean, pace?: Pace): void {
  let timer = 0;
  let steps = 0;
  const stop = () => clock.cancel(timer);
  const go = () => {
    steps++;
    // The window may have closed under the finger.
    if (!closest(button, Stage) || !step()) stop();
  };
  button.on(TAP, () => {
    if (!steps || pace?.endsWithStep) step();
  });
  if (!pace) return;
  button.on(TOUCH_BEGIN, () => {
    steps = 0;
    stop();
    timer = clock.every(pace.slow, () => {
      if (steps + 1 === pace.slowSteps) {
        stop();
        timer = clock.every(FAST, go, true);
      }
      go();
    });
  });
  for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, stop);
}

/**
 * A number between two buttons that change it. With a pace, the number goes on changing while a button is held. Emits
 * 'change' at each step, and 'full' once for each touch that asks for more than `maximum`.
 */
export class Stepper extends skinned(View, StepperSkin) {
  pace?: Pace;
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
    stepWhileHeld(
      this.addBtn,
      () => {
        const isMore = this.step(1);
        if (!isMore) this.emit('full');
        return isMore;
      },
      this.pace,
    );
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
export const stepper = part<Stepper, { pace?: Pace }>(Stepper);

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
