import { WarResult } from '../src/battle/results/WarResult';
import type { Game } from './game';

/** Seconds after which no fight is still on. */
const LONGEST = 400;

/** Watches a fight to its end and goes back; the answer is what the result has said. */
export async function leaveFight(game: Game): Promise<string> {
  for (let k = 0; k < LONGEST && !game.findAll(WarResult).length; k++) await game.pass(1000);
  const { note, exitBtn } = game.find(WarResult);
  const said = note.text;
  await game.tap(exitBtn);
  await game.pass(1500);
  return said;
}
