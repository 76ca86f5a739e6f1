import type { IItemDisplay } from '../../core/hooks';
import { cellWith } from '../../core/ui/ListRenderer';
import { card } from '../../core/ui/style';
import type { UIPanel } from '../../core/ui/UIComponent';
import type { Component } from '../../engine/component';
import { label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import type { List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { skin } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { fitRows } from '../blocks';
import { BossRWRender } from '../goods/itemCells';

const ROW = { width: 552, height: 142 };
const ROW_DISTANCE = ROW.height + 8;
/** The greatest height of the rows. If there are more, they scroll. */
export const MOST_SWEPT_HEIGHT = 4 * ROW_DISTANCE;
/** Milliseconds until a new row has its place. */
const LAYOUT_TIME = 60;

const SweptRowSkin = skin(
  'SweptRowSkin',
  ROW,
  card({}),
  label('nameOfFight', { look: 'onPaper', x: 18, y: 8, width: 300 }),
  list('list', { x: 18, y: 44, itemRenderer: () => BossRWRender, layout: row({ hgap: 16 }) }),
);

/** The rewards of one swept fight. */
export abstract class SweptRow<T> extends cellWith(SweptRowSkin)<T> {
  protected showRewards(name: string, rewards: IItemDisplay[]): void {
    this.nameOfFight.text = name;
    this.list.dataProvider = rewards;
  }
}

/**
 * Shows the rows of several swept fights in a popup, and scrolls to the last one. From the beginning there is room for
 * all fights that can still be swept, so the popup's buttons stay below the player's finger.
 */
export function showSwept(
  popup: UIPanel & { panel: Component; bar: Scroller; list: List },
  rows: object[],
  most: number,
): void {
  fitRows(popup, Math.max(rows.length, most), ROW_DISTANCE, MOST_SWEPT_HEIGHT);
  popup.list.dataProvider = [...rows];
  const end = rows.length * ROW_DISTANCE - popup.bar.height;
  if (end > 0) popup.after(LAYOUT_TIME, () => tween(popup.bar).to({ scrollV: end }, 20), 'scroll');
}
