import { MainScenePanel } from '../src/mainscene/MainScenePanel';
import type { Game } from './game';

/** Claims all finished tasks. Until then, the main screen shows them in the place where it advises how to grow. */
export async function claimTasks(game: Game): Promise<void> {
  while (game.find(MainScenePanel).isTaskDone) {
    await game.tap('taskGroup');
    await game.pass(1500);
  }
}
