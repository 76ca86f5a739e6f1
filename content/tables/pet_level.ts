/*
 * Builds one row for each grade and level of a pet. Its grades and last level also shape
 * pet_cultivate and pet_inspire.
 */
import type { RowOf } from '../../src/config/loading/table';
import type { ShenChongLvVo } from '../../src/growth/pets/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { spread } from './worth';

export const grades = [3, 4, 5, 6, 7];
export const LAST = 30;

/**
 * Grade 5 at level 10 gets id 510, spread(6000) and cost 2.
 */
const rows: RowOf<typeof ShenChongLvVo>[] = grades.flatMap((quality) =>
  upTo(LAST).map((level) => ({
    id: quality * 100 + level,
    effect: spread(level * (quality - 2) * 200),
    quality,
    level,
    cost: level < LAST ? Math.ceil(level / 5) : 0,
    max_level: Number(level === LAST),
  })),
);

export default { table: 'pet_level', part: 2, rows } satisfies Table;
