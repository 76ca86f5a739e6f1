/*
 * Builds 20 levels for each beast's own skill, keyed by skill and level together. Level 20 needs
 * beast level 100, where saintbeast_level ends, so a higher LAST would need more beast levels too.
 * The last level has no price.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { ShengShLvSkillVo } from '../../src/growth/beasts/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { BEASTS } from './saintbeast_skill';

const LAST = 20;

/** A beast's own skill has the number of the beast. */
const rows: RowOf<typeof ShengShLvSkillVo>[] = upTo(BEASTS).flatMap((skill_id) =>
  upTo(LAST).map((level) => ({
    skill_id,
    level,
    act_percent: String(10000 + level * 1000),
    buff_percent: String(500 + level * 75),
    price: level < LAST ? some({ beastWord: level * 2 }) : '',
    beast_level: level * 5,
    quality: 6,
  })),
);

export default { table: 'saintbeast_skill_level', part: 2, rows } satisfies Table;
