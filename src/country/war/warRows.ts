import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { label } from '../../engine/kit';
import { bundle, each, skin } from '../../engine/skin';
import { rankMark } from '../../widgets/ranks/RankRow';

// Rows of rankings with several values: the player, then a column for each.

const MOST_VALUES = 3;
const ROW = { width: 584, height: 56 };
/** Middle of each column in pixels, by the number of columns. */
const columns: Record<number, number[]> = { 2: [380, 514], 3: [310, 424, 524] };
const COLUMN_WIDTH = 130;
const NAME_COLUMN = { x: 66, width: 180 };

const column = (x: number) => ({ x: x - COLUMN_WIDTH / 2, width: COLUMN_WIDTH, align: 'center', fit: true }) as const;

/** The headings above the columns. The parts are called `name` with a number from 0. */
export const columnHeads = <const N extends string>(name: N, place: { x: number; y: number }, texts: number[]) => {
  const [rank, who, ...values] = texts;
  const head = (textId: number, { x, ...rest }: { x: number }) =>
    label({ look: 'noteOnPaper', x: place.x + x, y: place.y, textId, ...rest });
  const middles = columns[values.length];
  return each(name, texts.length, (k) =>
    k === 0 ? head(rank, { x: 8 }) : k === 1 ? head(who, NAME_COLUMN) : head(values[k - 2], column(middles[k - 2])),
  );
};

const WarRowSkin = skin(
  'WarRowSkin',
  { ...ROW, touchChildren: false },
  bundle(
    card('ground'),
    rankMark('mark', { x: 5, centerY: -1, scaleX: 0.86, scaleY: 0.86 }),
    label('nameLb', { look: 'onPaper', size: 20, ...NAME_COLUMN, y: 15, fit: true }),
    each('value', MOST_VALUES, () => label({ look: 'onPaper', size: 20, y: 16 })),
  ),
);

interface WarRowTexts {
  rank: number;
  name: string;
  values: (string | number)[];
  isOwn: boolean;
}

/** Base of such a row. A subclass only gives the player and the values. */
export abstract class WarRow<T = any> extends cellWith(WarRowSkin)<T> {
  protected abstract ranked(data: T): WarRowTexts;

  protected refresh(): void {
    const { rank, name, values, isOwn } = this.ranked(this.data);
    this.ground.source = isOwn ? cards.chosen : cards.open;
    this.mark.show(rank);
    this.nameLb.text = name;
    for (const k of [0, 1, 2] as const) {
      const value = this[`value${k}`];
      value.visible = k < values.length;
      if (value.visible) assign(value, column(columns[values.length][k]), { text: String(values[k]) });
    }
  }
}
