import type { RowOf } from '../../src/config/loading/table';
import type { StoryVo } from '../../src/config/tables/letters';
import type { Table } from '../data/tables';
import { people } from './heroRoster';
import { lessons } from './tutorial';

/** The courier, who is always a step ahead. */
const COURIER = 1030;

const rows: RowOf<typeof StoryVo>[] = lessons.map((lesson, k) => ({
  id: k + 1,
  story_id: lesson.group,
  group: 1,
  npc_name: people.find(({ id }) => id === COURIER)!.name,
  npc_pic: `hero${COURIER}`,
  type: 1,
  content: lesson.words,
}));

export default { table: 'client_story', part: 2, rows } satisfies Table;
