import { expect, test } from 'vitest';
import { rows } from '../../server/core/tables';
import type { TaskVo } from '../../src/activity/goals/tables';
import type { RowOf } from '../../src/config/loading/table';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import { beats } from './fight';
import { Walker } from './walker';
import { free } from './walks';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');
const road = rows<RowOf<typeof TaskVo>>('guide_task').all.filter(({ target }) => target === 25);

/** Of idle time, in its steps of five minutes. */
const [MINUTE, WIN, QUICK] = [0.2, 3, 12];
/** The knapsack that every player gets, and the stage behind which an hour of idle time can be had at once. */
const [KNAPSACK, QUICK_AT] = ['[item:117:1]', 7];

test('who wins a stage a minute and claims the tasks of the road finds no closed door for an hour', () => {
  const walker = new Walker(free);
  walker.receive(KNAPSACK);
  const waits: string[] = [];
  for (let minute = 1; minute <= 60; minute++) {
    const { id, offline_reward, gk_reward, city_reward, monster_id, player_level } = stages.find(walker.stage)!;
    walker.receive(offline_reward, MINUTE + (id === QUICK_AT ? QUICK : 0));
    walker.prepare();
    if (walker.level < player_level!) waits.push(`stage ${id} asks for level ${player_level}`);
    else if (!beats(walker, monster_id!)) waits.push(`stage ${id} is too strong`);
    else {
      walker.receive(offline_reward, WIN);
      for (const reward of [gk_reward, city_reward]) walker.receive(reward);
      for (const { value, reward } of road) if (value === id) walker.receive(reward);
      walker.stage++;
    }
  }
  expect(waits).toEqual([]);
});
