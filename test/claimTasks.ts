import { MainScenePanel } from '../src/mainscene/MainScenePanel';
import type { Game } from './game';

/** Rewards that wait stand where growth is offered behind them. */
export async function claimTasks(game: Game): Promise<void> {
  while (game.find(MainScenePanel).isTaskDone) {
    await game.tap('taskGroup');
    await game.pass(1500);
  }
}
