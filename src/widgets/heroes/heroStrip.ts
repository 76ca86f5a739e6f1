import { HEADER, lacquer, leftButton, rightButton, scrollList } from '../../core/ui/style';
import { row } from '../../engine/layouts';
import type { ItemRenderer, List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import type { PartProps } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { callOnce } from '../callOnce';
import { RolePic } from './heroCells';

/** Pixels by which an arrow moves the strip. */
const CELL_DISTANCE = 96;

/** Cells as large as heads below a window's header: a list in `bar` between `leftBtn` and `rightBtn`. */
export const cellStrip = <L extends string>(name: L, itemRenderer: ItemRenderer, props: PartProps = {}) =>
  lacquer(
    { y: HEADER + 8, height: 112, ...props },
    leftButton('leftBtn', { x: 8, y: 30 }),
    scrollList('bar', name, { x: 71, y: 5, width: 474, height: 104, itemRenderer, layout: row({ hgap: -4 }) }),
    rightButton('rightBtn', { x: 556, y: 30 }),
  );
/** The heroes of the line-up, as `heros`. */
export const heroStrip = (itemRenderer: ItemRenderer) => cellStrip('heros', itemRenderer);

/** Moves a strip by a cell, up to the `last` step. */
export function stepStrip(bar: Scroller, by: 1 | -1, last: number, width = CELL_DISTANCE): void {
  slideTo(bar, Math.min(Math.ceil(bar.scrollH / width) + by, last), width);
}

/** Moves a strip until the cell at that place, from 0, is the first in sight. */
export function slideTo(bar: Scroller, place: number, width = CELL_DISTANCE): void {
  const end = Math.max(0, bar.contentWidth - bar.width);
  bar.stop();
  stopTweens(bar);
  tween<Scroller>(bar).to({ scrollH: Math.min(Math.max(0, place * width), end) }, 240);
}

/** Marks the hero that the window shows; its head lies above its neighbours. */
export function markHead(heros: List): void {
  for (const head of heros.cellsOf(RolePic)) {
    head.select.visible = head.data.id === RoleData.instance.selectPid;
    if (head.select.visible) heros.setChildIndex(head, heros.children.length - 1);
  }
}

/** Shows the red dots of the strip anew. */
export function noteHeads(heros: List): void {
  const heads = heros.cellsOf(RolePic).sort((a, b) => a.x - b.x);
  for (const head of heads) head.setNote();
  callOnce(heads.map(({ note }) => note));
}
