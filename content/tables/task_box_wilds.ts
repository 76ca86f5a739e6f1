/*
 * Adds two more kinds of chests to the table that task_box.ts also fills, so their ids must differ
 * from the ones there. Chests of the first kind need 15 to 60 points; the others have no `value`.
 */
import { Chests } from '../../src/config/chests';
import { some } from '../../src/config/items';
import type { Table } from '../data/tables';
import { FIRST_CHEST, FLOORS } from './forest_main';
import { upTo } from './heroGrowth';

export default {
  table: 'task_box',
  part: 2,
  rows: [
    ...upTo(4).map((level) => ({
      id: Chests.destiny * 100 + level,
      type: Chests.destiny,
      level,
      value: level * 15,
      reward: some({ stardust: level * 200, starTicket: level, star_point: level * 100 }),
    })),
    ...upTo(FLOORS).map((level) => ({
      id: FIRST_CHEST + level,
      type: Chests.adventure,
      level,
      reward: some({ petPill: 2 + Math.floor(level / 2), copper: level * 1000 }),
    })),
  ],
} satisfies Table;
