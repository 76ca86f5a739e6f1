import type { TitleVo } from '../../src/activity/targets/tables';
import { conditionOf } from '../../src/config/conditions';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

const FOR_EVER = 1;
const FOR_A_TIME = 2;

/**
 * Titles: how players win it, how long it stays, the attack that it adds, the way there, and the condition, written as
 * for functions. The server gives titles without a condition. The words of a title are drawn in its clip.
 */
const titles: [won: string, type: number, attack: number, guide: string, condition?: string][] = [
  ['征程通过40关', FOR_EVER, 20, '0,2,0', conditionOf('stage', 40)],
  ['征程通过120关', FOR_EVER, 60, '0,2,0', conditionOf('stage', 120)],
  ['征程通过280关', FOR_EVER, 200, '0,2,0', conditionOf('stage', 280)],
  ['征程通过600关', FOR_EVER, 650, '0,2,0', conditionOf('stage', 600)],
  ['通过征程全部关卡', FOR_EVER, 1500, '0,2,0', conditionOf('stage', 1199)],
  ['主公达到60级', FOR_EVER, 200, '0,2,0', conditionOf('level', 60)],
  ['登上高塔第50层', FOR_EVER, 100, '1,226,0', conditionOf('towerFloor', 50)],
  ['登上高塔第200层', FOR_EVER, 400, '1,226,0', conditionOf('towerFloor', 200)],
  ['拥有50位英雄', FOR_EVER, 200, '1,218,0', conditionOf('heroes', 50)],
  ['贵族等级达到8级', FOR_EVER, 300, '1,213,0', conditionOf('vip', 8)],
  ['战力榜第一名', FOR_A_TIME, 500, '1,223,0'],
  ['竞技场第一名', FOR_A_TIME, 500, '1,211,0'],
  ['占据一座都城', FOR_A_TIME, 400, '1,215,0'],
  ['国家荣誉榜前三', FOR_A_TIME, 400, '0,6,0'],
  ['巅峰对决登上天外', FOR_A_TIME, 600, '1,265,0'],
];

const rows: (RowOf<typeof TitleVo> & { condition: string })[] = titles.map(
  ([getintro, type, attack, guide, condition = ''], k) => ({
    id: k + 1,
    type,
    pic: `title_${k + 1}`,
    getintro,
    effect: `[att:${attack * 20}];[def:${attack * 10}];[m_def:${attack * 10}];[hp:${attack * 200}]`,
    guide,
    condition,
  }),
);

export default { table: 'title', part: 2, rows } satisfies Table;
