/*
 * Gives each skill of lord_skill.ts its levels, with values that rise in equal steps. At level 10
 * `act_percent` is 4000, which means 40%, and the price is 50 lord points.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { MainSkillLvVo } from '../../src/growth/beasts/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';
import { rows as skills } from './lord_skill';
import { worth } from './worth';

/**
 * The last level asks for `lord_level` 100.
 */
const LAST = 20;

/** The percents are in hundredths. */
const rows: RowOf<typeof MainSkillLvVo>[] = skills.flatMap(({ id }) =>
  upTo(LAST).map((level) => ({
    skill_id: id,
    level,
    act_percent: 2000 + level * 200,
    buff_percent: 500 + level * 50,
    effect: worth(level * 40, 'att'),
    lord_level: level * 5,
    price: some({ lord_points: level * 5 }),
  })),
);

export default { table: 'lord_skill_level', part: 2, rows } satisfies Table;
