/*
 * Builds the garden's levels up to LAST, with experience and rewards that grow by level.
 */
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { HdYaoyAddVo } from '../../src/modes/garden/tables';
import type { Table } from '../data/tables';
import { upTo } from './heroGrowth';

/**
 * The last level has exp 0 and level_max 1. Before it exp grows by 5 a level, from 15 to 80.
 */
const LAST = 15;

/** Everybody begins at the first level. */
const rows: RowOf<typeof HdYaoyAddVo>[] = upTo(LAST).map((level) => ({
  id: level,
  level,
  exp: level < LAST ? 10 + level * 5 : 0,
  reward: level > 1 ? some({ gold: level * 10, advancePill: level * 2, normalToken: Math.ceil(level / 3) }) : '',
  level_max: Number(level === LAST),
}));

export default { table: 'hd_play_food', part: 3, rows } satisfies Table;
