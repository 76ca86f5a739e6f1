/*
 * Lists the rankings and numbers them by their order, which also sets the day range and the
 * sorting.
 */
import type { HDRankingVo } from '../../src/activity/openingRankings/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Rankings of a server's first days. One ends each day. */
const boards: [name: string, intro: string][] = [
  ['等级榜', '主公等级越高，名次越靠前。'],
  ['征程榜', '通过的关卡越多，名次越靠前。'],
  ['英雄榜', '最强英雄的战力决定名次。'],
  ['装备榜', '全队装备的战力决定名次。'],
  ['高塔榜', '登上的层数越高，名次越靠前。'],
  ['竞技榜', '竞技场的名次就是这里的名次。'],
  ['战力榜', '全队战力越高，名次越靠前。'],
];
const FIRST = 101;
/**
 * Ids run from 101 to 107. The ranking rewards use this list too, and raise the gold with each
 * place in it.
 */
export const boardIds = boards.map((_, k) => FIRST + k);

const rows: RowOf<typeof HDRankingVo>[] = boards.map(([name, intro], k) => ({
  id: boardIds[k],
  name,
  day: `1,${k + 1}`,
  intro,
  sort: k + 1,
}));

export default { table: 'hd_ranking', part: 2, rows } satisfies Table;
