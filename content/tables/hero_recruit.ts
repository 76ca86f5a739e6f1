/*
 * Gives the tavern one row for each grade from 3 to 8, with the intimacy points from `intimacy`;
 * `Number` is needed because `Object.entries` yields the grades as strings.
 */
import type { RowOf } from '../../src/config/loading/table';
import { TAVERN } from '../../src/player/recruit/rules';
import type { RecruitVo } from '../../src/player/recruit/tables';
import type { Table } from '../data/tables';

const intimacy: Record<number, number> = { 3: 50, 4: 100, 5: 300, 6: 1000, 7: 3000, 8: 8000 };

const rows: RowOf<typeof RecruitVo>[] = Object.entries(intimacy).map(([quality, points]) => ({
  type: TAVERN,
  quality: Number(quality),
  intimacy: points,
}));

export default { table: 'hero_recruit', part: 2, rows } satisfies Table;
