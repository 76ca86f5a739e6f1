/*
 * Builds one row for each bonus day. The list's order matters, as a place in it sets the row's id,
 * type and label, while the function sets icon and guide.
 */
import type { HdAddVo } from '../../src/activity/periods/tables';
import { Functions } from '../../src/config/functions';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Bonus days. Each feature finds its own bonus by `type`. */
const periods: [name: string, fun: number, effect1: number, effect2: number, intro: string, day: string][] = [
  ['满载而归', Functions.mines, 5, 100, '野外采矿每日次数增加。', '周一'],
  ['顺风顺水', Functions.boats, 5, 150, '护送商船次数增加，报酬提高一半。', '周二'],
  ['风调雨顺', Functions.garden, 50, 0, '药园每日采收次数增加。', '周三'],
  ['精力充沛', Functions.adventure, 150, 0, '探险体力上限提高，捕获奖励翻倍。', '周四'],
  ['广纳贤才', Functions.recruitment, 240, 2280, '高级招募十次2280元宝，原价2680。', '周五'],
  ['首领出巡', Functions.openBosses, 8, 0, '挑战首领次数增加。', '周六'],
  ['星光灿烂', Functions.lifeStars, 360, 0, '占星花费减少。', '周日'],
];

/**
 * Inserting or moving a period changes the type by which features look it up. The day is only text
 * here: '周一' becomes '每周一开启', and no other field holds it.
 */
const rows: RowOf<typeof HdAddVo>[] = periods.map(([name, fun, effect1, effect2, intro, day], k) => ({
  id: k + 1,
  name,
  type: k + 1,
  effect1,
  effect2,
  icon: `fun_${fun}`,
  intro,
  label: `253_${k + 1}`,
  day_intro: `每${day}开启`,
  guide: String(fun),
}));

export default { table: 'hd_play', part: 4, rows } satisfies Table;
