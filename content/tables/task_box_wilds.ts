import { Chests } from '../../src/config/chests';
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
      reward: `[stardust:-1:${level * 200}];[item:804:${level}];[star_point:-1:${level * 100}]`,
    })),
    ...upTo(FLOORS).map((level) => ({
      id: FIRST_CHEST + level,
      type: Chests.adventure,
      level,
      reward: `[item:1104:${2 + Math.floor(level / 2)}];[copper:-1:${level * 1000}]`,
    })),
  ],
} satisfies Table;
