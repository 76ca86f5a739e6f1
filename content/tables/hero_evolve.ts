import type { RowOf } from '../../src/config/loading/table';
import type { AvancedVo } from '../../src/config/tables/heroGrowth';
import type { Table } from '../data/tables';
import { attributes, jobs, levelupId, qualities, shareOf } from './heroGrowth';

/** An advance adds as much as the hero starts with. */
const rows: RowOf<typeof AvancedVo>[] = jobs.flatMap((hero_job) =>
  qualities.map((quality) => ({
    id: levelupId(hero_job, quality),
    hero_job,
    quality,
    effect: attributes(shareOf(hero_job, quality, 1)),
  })),
);

export default { table: 'hero_evolve', part: 2, rows } satisfies Table;
