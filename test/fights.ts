import { WarResult } from '../src/battle/results/WarResult';
import type { Game } from './game';

/** Seconds in which every fight ends. */
const LONGEST_FIGHT = 400;

/** Watches a fight to its end. */
async function untilResult(game: Game): Promise<void> {
  for (let k = 0; k < LONGEST_FIGHT && !game.findAll(WarResult).length; k++) await game.pass(1000);
}

/** Watches a fight to its end, and leaves it. */
export async function leaveFight(game: Game): Promise<void> {
  await untilResult(game);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(1500);
}
