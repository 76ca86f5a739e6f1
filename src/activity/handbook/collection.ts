import { scrollList } from '../../core/ui/style';
import { label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';

/** A list of all things of one kind, and above it how many of them the player has had. */
export const collection = (itemRenderer: ItemRenderer, vgap: number) =>
  [
    label('count', { look: 'noteOnPaper', left: 20, right: 20, y: 20, align: 'center', fit: true }),
    scrollList('bar', 'list', { x: 16, width: 584, top: 54, bottom: 16, itemRenderer, layout: column({ vgap }) }),
  ] as const;
