/*
 * Lists what the furnace returns for a thing and, where there is one, the price to reset it. Three
 * groups of rows are built apart and then joined: things that count by grade alone, equipment by
 * stage and grade, and blueprints by item. `value` tells rows of one grade apart, as it holds the
 * stage for equipment and the item's id for blueprints. The joined order decides the ids.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { LianLuVo } from '../../src/growth/forge/tables';
import { BLUEPRINT } from '../../src/player/bag/rules';
import type { Table } from '../data/tables';
import { gradesOf, stages } from './equipList';
import items from './item';

type Row = RowOf<typeof LianLuVo>;

/** What the furnace makes of each kind of thing, by grade from 3 on. */
const ashes: [coding: string, into: string, counts: number[]][] = [
  ['hero', 'hero_soul', [10, 20, 40, 40, 40, 40]],
  ['star', 'stardust', [10, 30, 100, 300, 800]],
  ['treasure', 'ms_medal', [5, 15, 40, 100, 250]],
  ['pet', 'petPill', [5, 10, 25, 60, 150]],
];

/** The price to reset a thing. Heroes pay nothing, as they also pass their growth on for nothing. */
const renewalOf = (grade: number): string => some({ gold: 20 * (grade - 2) });

/**
 * The length of `counts` sets how many grades have a row: heroes reach grade 8 with six counts,
 * the others grade 7 with five.
 */
const byGrade = ashes.flatMap(([coding, into, counts]) =>
  counts.map(
    (count, k): Row => ({
      coding,
      quality: k + 3,
      reward: some({ [into]: count }),
      price: coding === 'hero' ? '' : renewalOf(k + 3),
    }),
  ),
);
/**
 * Iron triples with each grade and grows evenly with the stage. Stage 2 at grade 5 returns 2 * 27
 * = 54 iron, and a reset costs 60 gold.
 */
const equipment = stages.flatMap((stage) =>
  gradesOf(stage).map(
    (quality): Row => ({
      coding: 'equip',
      quality,
      value: stage,
      reward: some({ iron: stage * 3 ** (quality - 2) }),
      price: renewalOf(quality),
    }),
  ),
);
/**
 * Each blueprint item needs both `e_stage` and `quality`, as a lacking one would make the iron
 * NaN. The formula counts from grade 6: stage 4 returns 200 iron at grade 6 and 400 at grade 7,
 * while grade 5 would return 0. These rows have no price.
 */
const blueprints = items.rows
  .filter(({ type }) => type === BLUEPRINT)
  .map(
    ({ id, quality, e_stage }): Row => ({
      coding: 'item',
      quality,
      value: id,
      reward: some({ iron: e_stage! * (quality! - 5) * 50 }),
    }),
  );

/**
 * Ids are places in the joined list: 1 to 21 by grade, 22 to 66 for equipment, blueprints from 67
 * on. Another grade or stage shifts all ids after it.
 */
export default {
  table: 'forge',
  part: 2,
  rows: [...byGrade, ...equipment, ...blueprints].map((row, k) => ({ id: k + 1, ...row })),
} satisfies Table;
