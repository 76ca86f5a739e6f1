/*
 * Turns each chain of achievements into rows, one for each step. The rows of a chain share their
 * deed, name and group, while the amount and the rewards grow from step to step.
 */
import type { TaskVo } from '../../src/activity/targets/tables';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { type Deed, deeds, pictureOf, wayOf } from './deeds';

/** A group of achievements that follow each other. */
interface Chain {
  /** The tab: 1 campaign, 2 heroes, 3 equipment and riches, 4 contests. */
  tabs: number;
  /**
   * Decides the picture and the number in `target`, and with `fun` the guide.
   */
  deed: Deed;
  fun: number;
  name: string;
  /**
   * Holds {0} once, as only the first one is replaced by the step's amount.
   */
  words: string;
  /**
   * Amounts in rising order. A step's place makes its id and its rewards, so a new step in the
   * middle would renumber those after it.
   */
  steps: number[];
}

const chain = (tabs: number, deed: Deed, fun: number, name: string, words: string, steps: number[]): Chain => ({
  tabs,
  deed,
  fun,
  name,
  words,
  steps,
});

/**
 * A chain's place gives its group and the hundreds of its ids, so new chains belong at the end.
 */
const chains: Chain[] = [
  chain(
    1,
    'stage',
    Functions.home,
    '云川行者',
    '征程通过{0}关',
    [20, 40, 80, 120, 200, 280, 400, 560, 720, 880, 1040, 1199],
  ),
  chain(1, 'lordLevel', Functions.home, '步步高升', '主公达到{0}级', [10, 20, 30, 40, 50, 60, 70, 80, 90, 100]),
  chain(1, 'login', Functions.home, '风雨无阻', '累计登录{0}天', [3, 7, 14, 30, 60, 100, 200, 365]),
  chain(2, 'heroes', Functions.recruitment, '高朋满座', '拥有{0}位英雄', [5, 10, 20, 30, 40, 60, 80, 100]),
  chain(2, 'recruit', Functions.recruitment, '求贤若渴', '招募英雄{0}次', [10, 50, 100, 200, 500, 1000, 2000]),
  chain(
    2,
    'power',
    Functions.heroes,
    '势如破竹',
    '队伍战力达到{0}',
    [10000, 50000, 100000, 300000, 600000, 1000000, 2000000],
  ),
  chain(3, 'strengthen', Functions.enhancing, '百炼成钢', '强化装备{0}次', [20, 100, 300, 1000, 3000, 10000]),
  chain(3, 'garden', Functions.garden, '妙手仁心', '药园采收{0}次', [20, 100, 300, 1000, 3000]),
  chain(3, 'spendGold', Functions.shop, '一掷千金', '累计花费{0}元宝', [1000, 5000, 20000, 100000, 500000]),
  chain(4, 'arena', Functions.arena, '以武会友', '竞技挑战{0}次', [10, 50, 200, 500, 1000, 3000]),
  chain(4, 'towerFloor', Functions.tower, '更上层楼', '登上高塔第{0}层', [10, 20, 50, 100, 150, 200]),
  chain(4, 'boss', Functions.soloBosses, '屠龙勇士', '战胜主城首领{0}次', [10, 50, 200, 500, 1000, 3000]),
];

/**
 * The third step of the second chain gets id 203. A chain with more than 100 steps would run into
 * the ids of the next.
 */
const STEPS = 100;

const WAN = 10_000;
/** A shortened number: 100万 instead of 1000000. */
const written = (value: number): string => (value < 10 * WAN ? String(value) : `${value / WAN}万`);

/**
 * The first step brings 10 achieve and 20 gold, the twelfth 65 and 240.
 */
const rows = chains.flatMap(({ tabs, deed, fun, name, words, steps }, c) =>
  steps.map(
    (value, k): RowOf<typeof TaskVo> => ({
      id: (c + 1) * STEPS + k + 1,
      name,
      intro: words.replace('{0}', written(value)),
      pic: `${pictureOf(deed)}_png`,
      function_id: fun,
      value,
      guide: wayOf(deed, fun),
      target: deeds[deed],
      tabs,
      group: c + 1,
      active: some({ achieve: 10 + k * 5 }),
      reward: some({ gold: 20 + k * 20 }),
    }),
  ),
);

export default { table: 'task_achieve', part: 2, rows } satisfies Table;
