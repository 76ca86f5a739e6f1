import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import type { Button } from '../../engine/button';
import { CheckBox } from '../../engine/checkBox';
import { closest, TAP, type Touch } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button } from '../../engine/kit';
import type { ItemRenderer, List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { pickerFrame } from './Picker';

const SURE = 1000002 /* 确定 */;
const place = { bottom: 28, width: 240 } as const;

/**
 * The skin of a popup in which players tick several rows. `btn0`, with the text `allId`, ticks as many as allowed, and
 * `btn1` confirms.
 */
export const manyPicker = (itemRenderer: ItemRenderer, textId: number, allId: number, sureId = SURE) =>
  pickerFrame(
    itemRenderer,
    textId,
    6,
    button('btn0', { x: 36, ...place, kind: 'second', textId: allId }),
    button('btn1', { x: 308, ...place, textId: sureId }),
  );

/**
 * Base of the popups that let players choose several things. Its rows are `TickRow`s. At the limit, no further row can
 * be ticked. The choice counts when the player confirms it, but the button for all rows works at once.
 */
export abstract class ManyPicker<T> extends Dialog {
  declare readonly bar: Scroller;
  declare readonly list: List;
  declare readonly moreMark: Image;
  /** Ticks all rows. Popups for a single thing don't have it. */
  declare readonly btn0?: Button;
  declare readonly btn1: Button;
  protected abstract limit: number;
  protected override lift = 60;
  /** The chosen things, in the order in which the player ticked them. */
  private chosen: T[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.list.on(TAP, this.toggle, this);
    this.btn0?.on(TAP, this.chooseAll, this);
    this.btn1.on(TAP, () => {
      this.settle(this.chosen);
      this.hide();
    });
  }

  /** Called with the chosen things when the player confirms. */
  protected abstract settle(chosen: T[]): void;

  /** Called with the chosen things when the player ticks or clears a row. */
  protected ticked(_chosen: T[]): void {}
  /** Called when the player ticks more rows than allowed. */
  protected refuse(): void {}

  isChosen(row: T): boolean {
    return this.chosen.includes(row);
  }

  /** Shows the rows. Those in `chosen` are ticked. */
  protected fill(rows: T[], chosen: readonly T[]): void {
    this.chosen = [...chosen];
    this.list.dataProvider = rows;
    this.bar.scrollV = 0;
    this.moreMark.visible = this.bar.contentHeight > this.bar.height;
  }

  private toggle({ target }: Touch): void {
    const box = closest(target, CheckBox);
    const row = box && closest(target, ListRenderer)?.data;
    if (!box) return;
    if (box.selected && this.chosen.length >= this.limit) {
      box.selected = false;
      this.refuse();
      return;
    }
    this.chosen = box.selected ? [...this.chosen, row] : this.chosen.filter((one) => one !== row);
    this.ticked(this.chosen);
  }

  private chooseAll(): void {
    this.chosen = this.list.dataProvider.source.slice(0, this.limit) as T[];
    this.settle([...this.chosen]);
    this.list.dataProvider.refresh();
  }
}

/** Base of the rows. Their skins have a tick box called `box`. */
export abstract class TickRow<T> extends ListRenderer<T> {
  declare readonly box: CheckBox;

  protected refresh(): void {
    this.box.selected = !!closest(this, ManyPicker)?.isChosen(this.data);
  }
}
