import { backButton, HEADER, screenBackdrop } from '../../core/ui/style';
import { image } from '../../engine/kit';
import { column } from '../../engine/layouts';
import type { List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { tween } from '../../engine/tween';

/** The backdrop and the header of the chat and of its conversations. */
export const frame = () =>
  [
    screenBackdrop('chat_jpg'),
    image({ source: 'kit_json.header', width: 640, height: HEADER }),
    backButton('back', { x: 14, y: 16 }),
  ] as const;
export const linesPlace = { x: 28, top: HEADER + 4, width: 590, layout: column({ vgap: 1 }) } as const;

/**
 * Adds new entries to a list, and removes those that aren't kept any more. All other rows stay, so that long chats
 * don't get slow.
 */
export function updateLines(list: List, lines: readonly unknown[]): void {
  const rows = list.dataProvider;
  while (rows.length && rows.getItemAt(0) !== lines[0]) rows.removeItemAt(0);
  for (const line of lines.slice(rows.length)) rows.addItem(line);
}

/** The number of entries that fill a list. */
const LINES_IN_VIEW = 5;

/** Scrolls to the last entry. If all fit, scrolls to the first. */
export function toNewest(bar: Scroller, list: List): void {
  const end = list.dataProvider.length < LINES_IN_VIEW ? 0 : Math.max(0, bar.contentHeight - bar.height);
  tween(bar).to({ scrollV: end }, 20);
}
