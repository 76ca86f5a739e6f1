import type { RowOf } from '../../src/config/loading/table';
import type { UpEffectVo } from '../../src/config/tables/heroGrowth';
import type { Table } from '../data/tables';
import { attributes, jobs, levelupId, qualities, shareOf } from './heroGrowth';

/** Seven levels add about as much as the hero starts with. */
const rows: RowOf<typeof UpEffectVo>[] = jobs.flatMap((hero_job) =>
  qualities.map((quality) => ({
    id: levelupId(hero_job, quality),
    hero_job,
    quality,
    effect: attributes(shareOf(hero_job, quality, 0.15)),
  })),
);

export default { table: 'hero_level_effect', part: 2, rows } satisfies Table;
