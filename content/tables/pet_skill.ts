import type { RowOf } from '../../src/config/loading/table';
import type { ShenChongSkillVo } from '../../src/growth/pets/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { worth } from './worth';

const LAST = 10;

/** The picture of a skill is the number of its attribute. Better skills are rarer: `pro` is the weight. */
const keys = ['att', 'hp', 'def', 'm_def', 'crt', 'hit', 'miss', 'ant'];
const rows: RowOf<typeof ShenChongSkillVo>[] = keys.flatMap((key, k) =>
  upTo(LAST).map((level) => ({
    id: (k + 1) * 100 + level,
    level,
    pro: Math.round(1000 / level ** 2),
    effect: worth(level * 60 + level ** 2 * 10, key),
    pic: String(k + 1),
  })),
);

export default { table: 'pet_skill', part: 2, rows } satisfies Table;
