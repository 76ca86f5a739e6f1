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

// Pieces of skins that many windows want.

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

/** Milliseconds after which a touch is no tap any more: taps of slow fingers, and on busy phones, last long, too. */
const HELD_AFTER = 400;
/** Milliseconds between the steps of a held button: the first few are slow. */
const SLOW = 150;
const SLOW_STEPS = 3;
const FAST = 10;

/** Steps once at a tap of the button, and goes on while it is held, until there is no further step. */
export function stepWhileHeld(button: Button, step: () => boolean, slow = SLOW, slowSteps = SLOW_STEPS): void {
  let timer = 0;
  const stop = () => clock.cancel(timer);
  // Its window may have closed under the finger.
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
 * A number between two buttons that step it, and run while they are held. Tells of each step in 'change', and in 'full'
 * when more is asked for than there can be.
 */
export class Stepper extends skinned(View, StepperSkin) {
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
    stepWhileHeld(this.delBtn, () => this.step(-1));
    // Only a new press tells that nothing more fits: a player who holds the button until then wants just that.
    this.addBtn.on(TOUCH_BEGIN, () => this.count === this.most && this.emit('full'));
    stepWhileHeld(this.addBtn, () => this.step(1));
  }

  /** Tells whether there was a step to take. */
  private step(by: number): boolean {
    const before = this.count;
    this.value += by;
    const isOther = this.count !== before;
    if (isOther) this.emit('change', this.count);
    return isOther;
  }
}
export const stepper = part(Stepper);

/** A row of cells that stands in the middle of its scroller as long as it fits. */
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
  /** Room inside, for light around the cells. */
  padding?: number;
}
/** Few cells in the middle, many to scroll: `strip('bar', 'list', { y: 80, height: 90, itemRenderer: () => BossRWRender })`. */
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
 * Makes a popup as high as the rows of its list, which scroll where there is no more room. Tells whether they do:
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
