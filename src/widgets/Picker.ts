import { ListRenderer } from '../core/ui/ListRenderer';
import { cover, popupFrame, scrollList } from '../core/ui/style';
import { Button } from '../engine/button';
import { closest, TAP, type Touch } from '../engine/component';
import type { Image } from '../engine/image';
import { image } from '../engine/kit';
import type { Label } from '../engine/label';
import { column } from '../engine/layouts';
import type { ItemRenderer, List } from '../engine/list';
import type { Scroller } from '../engine/scroller';
import { bundle } from '../engine/skin';
import { Dialog } from './dialogs/Dialog';

/** Rows that fit; of more, an arrow tells. Fewer make the popup smaller, down to so many. */
const FITTING = 7;
const FEWEST = 3;
const GAP = 5;
/** Of the popup above and below its rows. */
const EDGES = 92;
export const PICKER_ROW = { width: 540, height: 104 };
const heightOf = (rows: number): number => rows * (PICKER_ROW.height + GAP) - GAP;

/** The looks of a popup that offers rows to choose from: `skin('ChooseRolePanelSkin', SCREEN, ...picker(() => ChooseRoleRender))`. */
export const picker = (itemRenderer: ItemRenderer) =>
  bundle(
    cover(),
    popupFrame(
      'panel',
      { width: 580, height: heightOf(FITTING) + EDGES, title: 'title', close: 'closeBtn' },
      scrollList('bar', 'list', {
        x: 20,
        y: 54,
        width: PICKER_ROW.width,
        height: heightOf(FITTING),
        layout: column({ vgap: GAP }),
        itemRenderer,
      }),
      image('img', { source: 'kit_json.raise', centerX: 0, bottom: 8, width: 24, height: 22, touchEnabled: false }),
    ),
  );

/**
 * Base of the popups that let the player choose one of several things: a tap on a row's button is the choice, and closes
 * it. `fill` shows the rows; `choose` gets what the chosen one shows.
 */
export abstract class Picker<T> extends Dialog {
  declare readonly panel: Image;
  declare readonly bar: Scroller;
  declare readonly list: List;
  declare readonly img: Image;
  declare readonly title: Label;
  protected override closeParts = ['closeBtn'];
  protected override lift = 90;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.list.on(TAP, this.picked, this);
  }

  protected abstract choose(row: T): void;

  protected fill(rows: T[]): void {
    this.bar.height = heightOf(Math.min(Math.max(rows.length, FEWEST), FITTING));
    this.panel.height = this.bar.height + EDGES;
    this.list.dataProvider = rows;
    this.bar.scrollV = 0;
    this.img.visible = rows.length > FITTING;
  }

  private picked({ target }: Touch): void {
    const row = closest(target, Button) && closest(target, ListRenderer);
    if (!row) return;
    this.hide();
    this.choose(row.data as T);
  }
}
