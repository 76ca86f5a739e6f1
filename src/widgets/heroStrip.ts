import { HEADER, lacquer, leftButton, rightButton, scrollList } from '../core/ui/style';
import { row } from '../engine/layouts';
import type { ItemRenderer, List } from '../engine/list';
import type { Scroller } from '../engine/scroller';
import type { PartProps } from '../engine/skin';
import { stopTweens, tween } from '../engine/tween';
import { RoleData } from '../player/RoleData';
import { RolePic } from './heroCells';

/** What an arrow moves the strip by. */
const STEP = 96;

/** The heroes of the line-up below a window's header: `heros` in `bar` between `leftBtn` and `rightBtn`. */
export const heroStrip = (itemRenderer: ItemRenderer, props: PartProps = {}) =>
  lacquer(
    { y: HEADER + 8, height: 112, ...props },
    leftButton('leftBtn', { x: 8, y: 30 }),
    scrollList('bar', 'heros', { x: 66, y: 7, width: 484, height: 98, itemRenderer, layout: row({ hgap: -4 }) }),
    rightButton('rightBtn', { x: 556, y: 30 }),
  );

/** Moves the strip by a head, up to the `last` step. */
export function stepStrip(bar: Scroller, by: 1 | -1, last: number): void {
  const step = Math.min(Math.max(Math.ceil(bar.scrollH / STEP) + by, 0), last);
  bar.stop();
  stopTweens(bar);
  tween<Scroller>(bar).to({ scrollH: step * STEP }, 240);
}

/** Marks the hero that the window shows; its head lies above its neighbours. */
export function markHead(heros: List): void {
  for (const head of heros.cellsOf(RolePic)) {
    head.select.visible = head.data.id === RoleData.instance.selectPid;
    if (head.select.visible) heros.setChildIndex(head, heros.children.length - 1);
  }
}
