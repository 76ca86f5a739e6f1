import { HEADER, lacquer, leftButton, rightButton, scrollList } from '../../core/ui/style';
import { row } from '../../engine/layouts';
import type { ItemRenderer, List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { RolePic } from './heroCells';

/** Pixels from one cell to the next. */
const CELL_DISTANCE = 96;

/** A strip of cells below a window's header: a list in `bar`, between `leftBtn` and `rightBtn`. */
export const cellStrip = <L extends string>(name: L, itemRenderer: ItemRenderer) =>
  lacquer(
    { y: HEADER + 8, height: 112 },
    leftButton('leftBtn', { x: 8, y: 30 }),
    scrollList('bar', name, { x: 67, y: 5, width: 482, height: 104, itemRenderer, layout: row({ hgap: -2 }) }),
    rightButton('rightBtn', { x: 556, y: 30 }),
  );
/** A strip with the heroes of the line-up. The list is called `heros`. */
export const heroStrip = (itemRenderer: ItemRenderer) => cellStrip('heros', itemRenderer);

/** Moves a strip by one cell. `last` is the furthest cell with which it can begin. */
export function stepStrip(bar: Scroller, by: 1 | -1, last: number, width = CELL_DISTANCE): void {
  slideTo(bar, Math.min(Math.ceil(bar.scrollH / width) + by, last), width);
}

/** Scrolls a strip until the cell at `place`, from 0, is the first in view. */
export function slideTo(bar: Scroller, place: number, width = CELL_DISTANCE): void {
  const end = Math.max(0, bar.contentWidth - bar.width);
  bar.stop();
  stopTweens(bar);
  tween<Scroller>(bar).to({ scrollH: Math.min(Math.max(0, place * width), end) }, 240);
}

/** Marks the hero that the window shows. His cell lies above its neighbours. */
export function markHead(heros: List): void {
  for (const head of heros.cellsOf(RolePic)) {
    head.select.visible = head.data.id === RoleData.instance.selectPid;
    if (head.select.visible) heros.setChildIndex(head, heros.children.length - 1);
  }
}

/** Updates the red dots of the strip. */
export function noteHeads(heros: List): void {
  for (const head of heros.cellsOf(RolePic)) head.setNote();
}
