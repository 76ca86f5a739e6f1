import type { TaskVo } from '../../src/activity/targets/tables';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { cities, cityOf, inCity } from './cities';
import { type Deed, deeds, wayOf } from './deeds';

/** The main screen shows these tasks one after the other: stages of the campaign, and between them things to learn. */
type Line = [deed: Deed, fun: number, words: string, value: number];

const road = [
  1, 2, 3, 4, 5, 6, 8, 10, 12, 14, 16, 18, 20, 23, 26, 30, 34, 38, 42, 46, 50, 55, 60, 65, 70, 75, 80, 85, 90, 96, 102,
  120,
];
/** The task after a stage. That stage or an earlier one has to open the task's function. */
const lessons: Record<number, Line> = {
  1: ['recruit', Functions.recruitment, '招募英雄{0}次', 1],
  3: ['levelHero', Functions.heroes, '英雄升级{0}次', 3],
  5: ['strengthen', Functions.enhancing, '强化装备{0}次', 5],
  8: ['quickIdle', Functions.quickIdle, '快速挂机{0}次', 1],
  16: ['lordLevel', Functions.home, '主公达到{0}级', 8],
  20: ['boss', Functions.soloBosses, '主城首领{0}次', 1],
  23: ['heroes', Functions.recruitment, '拥有{0}位英雄', 8],
  30: ['tower', Functions.tower, '挑战高塔{0}次', 1],
  34: ['arena', Functions.arena, '竞技挑战{0}次', 1],
  46: ['gauntlet', Functions.gauntlet, '过关斩将{0}次', 1],
  65: ['garden', Functions.garden, '药园采收{0}次', 1],
  70: ['strengthen', Functions.enhancing, '强化装备{0}次', 50],
  90: ['boat', Functions.boats, '护送商船{0}次', 1],
  96: ['realm', Functions.realm, '探索秘境{0}次', 1],
  102: ['mine', Functions.mines, '野外采矿{0}次', 1],
  120: ['recruit', Functions.recruitment, '招募英雄{0}次', 30],
};

/**
 * In the first city tasks also bring experience for the player, so that players who fight on don't have to wait for a
 * level.
 */
const experienceOf = ([deed, , , value]: Line): string =>
  deed === 'stage' && value >= 10 && value <= 46 ? `;${some({ lord_exp: value * 13 })}` : '';

/** The name of a stage on the map: its city, and its number there. */
const placeOf = (stage: number): string => `${cities[cityOf(stage) - 1].name}第${inCity(stage)}关`;

const lines = road.flatMap((stage): Line[] => [
  ['stage', Functions.home, placeOf(stage), stage],
  ...(lessons[stage] ? [lessons[stage]] : []),
]);

/** The last task has to have number 48, as the main screen shows daily tasks after it. */
const rows = lines.map((line, k): RowOf<typeof TaskVo> => {
  const [deed, fun, words, value] = line;
  const name = words.replace('{0}', String(value));
  return {
    id: k + 1,
    name,
    intro: name,
    target: deeds[deed],
    value,
    next: k + 1 < lines.length ? k + 2 : 0,
    guide: wayOf(deed, fun),
    reward: `${some({ gold: 10 + k * 2, copper: 3000 + k * 1000 })}${experienceOf(line)}`,
  };
});

export default { table: 'guide_task', part: 2, rows } satisfies Table;
