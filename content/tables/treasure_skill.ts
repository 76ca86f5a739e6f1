import type { RowOf } from '../../src/config/loading/table';
import type { BaoWuSkillVo } from '../../src/growth/treasures/tables';
import type { Table } from '../data/tables';
import weights from './fighting';
import { upTo } from './heroGrowth';
import { grades, kinds } from './treasure';

/** Levels of a treasure's skill: one from the start, and one for every ten levels of the treasure up to 100. */
const LEVELS = 11;
const nameOf = (key: string) => weights.rows.find(({ effect }) => effect === key)!.intro;

/** The first level works from the start. `skill` is the attribute that it adds. */
const rows: RowOf<typeof BaoWuSkillVo>[] = grades
  .filter((quality) => quality > 3)
  .flatMap((quality) =>
    kinds.flatMap(([, key], k) =>
      upTo(LEVELS).map((level) => {
        const percent = (quality - 3) * (1 + level / 2);
        return {
          id: quality * 1000 + (k + 1) * 100 + level,
          level,
          type: k + 1,
          skill: `[${key}:${percent * 100}]`,
          skill_intro: `${nameOf(key)}提高${percent}%`,
          need_level: Math.max(1, (level - 1) * 10),
          quality,
        };
      }),
    ),
  );

export default { table: 'treasure_skill', part: 2, rows } satisfies Table;
