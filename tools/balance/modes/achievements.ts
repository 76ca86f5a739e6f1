/*
 * Pays the rewards of two task tables as soon as a walker's progress reaches a task's value.
 * `countOf` works out the progress, and `claimed` remembers what was paid, so that no task pays
 * the same walker twice.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import type { TaskVo } from '../../../src/activity/targets/tables';
import { Conditions } from '../../../src/config/conditions';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const tables = ['task_achieve', 'guide_task'].map((name) => rows<RowOf<typeof TaskVo>>(name).all);

/**
 * Holds the row objects themselves, so `tables` has to hand out the same objects every day.
 */
const claimed = transient((_walker: Walker) => new Set<object>());

/** Targets of tasks that ask how far the player has come. */
const [LEVEL, HEROES, POWER, FLOORS, STAGES] = [21, 22, 23, 24, 25];
/** How often a player does the other targets in a day. */
const aDay: Record<number, number> = { 1: 1, 3: 4, 4: 60, 6: 10, 8: 6, 11: 30, 18: 200 };

/**
 * Target 3 on day 5 counts 4 * 5 = 20. A target in neither record counts 0.
 */
const countOf = (walker: Walker, target: number): number => {
  const now: Record<number, number> = {
    [LEVEL]: walker.level,
    [HEROES]: walker.team.members.length,
    [POWER]: walker.power,
    [FLOORS]: walker.reached[Conditions.towerFloor]?.() ?? 0,
    [STAGES]: walker.stage - 1,
  };
  return now[target] ?? (aDay[target] ?? 0) * walker.day;
};

/** Achievements, and other goals that are reached once. */
export default {
  fun: Functions.dailyTasks,
  day(walker) {
    const done = claimed(walker);
    const counts = new Map<number, number>();
    for (const task of tables.flat()) {
      const target = task.target!;
      // Counted once per target and day, so rewards received in this loop don't raise a count
      // already taken.
      if (!counts.has(target)) counts.set(target, countOf(walker, target));
      if (done.has(task) || counts.get(target)! < task.value!) continue;
      done.add(task);
      walker.receive(task.reward);
    }
  },
} satisfies Mode;
