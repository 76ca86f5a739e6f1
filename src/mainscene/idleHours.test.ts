import type { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { timeAt } from '../../test/days';
import { type Game, play } from '../../test/game';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_BACKPACK } from '../core/constants';
import { clock } from '../engine/clock';
import { walk } from '../engine/sight';
import { Stage } from '../engine/stage';
import { DAY } from '../engine/units';

/** Things that players do in between: they look into the bag, leave a fight, lose the connection, and see a new day. */
async function live(game: Game, day: number): Promise<void> {
  await game.open(UI_ID_BACKPACK);
  await game.open(SCENE_ID_WAR);
  await game.pass(2000);
  await game.open(SCENE_ID_MAIN);
  game.cut();
  await game.pass(3000);
  game.restore();
  await game.pass(5000);
  vi.setSystemTime(timeAt('23:59:40', timeAt('2026-01-15 12:00') + day * DAY));
  await game.pass(40_000);
}

/** The lowest counts during a minute, so that effects of the fight don't matter. */
async function least(game: Game): Promise<{ objects: number; timers: number }> {
  const { timers } = clock as unknown as { timers: Map<number, unknown> };
  const counts = { objects: Number.POSITIVE_INFINITY, timers: Number.POSITIVE_INFINITY };
  for (let k = 0; k < 600; k++) {
    await game.pass(100);
    counts.objects = Math.min(counts.objects, [...walk(Stage.instance as Container)].length);
    counts.timers = Math.min(counts.timers, timers.size);
  }
  return counts;
}

const run = (minutes: number): void => {
  for (let k = 0; k < minutes * 1200; k++) clock.tick(50);
};

test('a week of short visits to the main screen leaves no more objects and timers behind than its first day', async () => {
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 60, level: 40 }) });
  Math.random = () => 0.5;
  await live(game, 1);
  run(8);
  const early = await least(game);
  for (let day = 2; day < 8; day++) {
    await live(game, day);
    run(6);
  }
  const late = await least(game);
  // The number of icons changes with the days.
  expect(late.objects).toBeLessThan(early.objects * 1.05);
  expect(late.timers).toBeLessThanOrEqual(early.timers);
}, 600_000);
