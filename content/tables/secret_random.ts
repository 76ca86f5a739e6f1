import type { RowOf } from '../../src/config/loading/table';
import type { MiJingShJVo } from '../../src/modes/realm/tables';
import type { Table } from '../data/tables';

/**
 * Random events on the way: the kind (0 a find, 1 a hero recovers, 2 a hero is hurt, 3 a hero has a story to tell), the
 * chance, and the text. {0} is the find or the hero, {1} is the result.
 */
const events: [type: number, pro: number, talk: string][] = [
  [0, 20, '草丛里绊了一跤，低头一看，是{0}。{1}'],
  [0, 20, '树上的猴子扔下来一样东西：{0}。{1}'],
  [0, 15, '帮老人找回了羊，他送你{0}。{1}'],
  [0, 10, '石缝里有人藏了{0}，字条上写着“送给有缘人”。{1}'],
  [1, 10, '{0}喝了一口山泉，精神好多了。{1}'],
  [2, 10, '{0}踩到了捕兽夹，走路一瘸一拐。{1}'],
  [3, 10, '{0}和一只熊聊得很投缘。{1}'],
  [0, 5, '彩虹的尽头真的有东西：{0}。{1}'],
];

const rows: RowOf<typeof MiJingShJVo>[] = events.map(([type, pro, talk], k) => ({ id: k + 1, type, pro, talk }));

export default { table: 'secret_random', part: 3, rows } satisfies Table;
