import { SCENE_ID_LOGIN, SCENE_ID_MAIN } from './core/constants';
import { features } from './core/feature';
import { SocketService } from './core/net/SocketService';
import { PopUpManager } from './core/ui/PopUpManager';
import { SceneManager } from './core/ui/SceneManager';
import { StagePanel } from './core/ui/StagePanel';
import { UIManager } from './core/ui/UIManager';
import { clock } from './engine/clock';
import { missingSoFar } from './engine/report';
import { resources } from './engine/resources';
import { Stage } from './engine/stage';
import { startGame } from './login/ConnectCommands';
import { LoginData } from './login/LoginData';

// For programs that try the game out: the page loads this only when its address asks for it.

/** An answer takes no longer than this, unless none comes. */
const PATIENCE = 3000;

/** What tests and the browser run play with. */
export function createTool(): NonNullable<Window['game']> {
  const told = new Set<string>();
  return {
    async ready() {
      const scene = SceneManager.instance;
      await until(() => scene.nowSceneId === SCENE_ID_MAIN || (scene.nowSceneId === SCENE_ID_LOGIN && isQuiet()));
      if (scene.nowSceneId === SCENE_ID_LOGIN && LoginData.instance.curVo) startGame();
      await until(() => scene.nowSceneId === SCENE_ID_MAIN && isQuiet());
    },
    async open(id) {
      const scenes = idsOf('scenes');
      UIManager.instance.defList();
      UIManager.instance.hideAll();
      // Questions stay until they are answered.
      for (const panel of [...Stage.instance.children]) if (panel instanceof StagePanel) panel.removeFromParent();
      if (scenes.includes(id)) SceneManager.instance.showScene(id);
      else if (idsOf('windows').includes(id) || idsOf('actions').includes(id)) UIManager.instance.showUI(id);
      else PopUpManager.instance.showPopUp(id);
      const start = clock.now;
      await until(() => isQuiet() || clock.now - start > PATIENCE);
    },
    ids: () => [...new Set((['scenes', 'windows', 'actions', 'popups'] as const).flatMap(idsOf))],
    problems() {
      const unanswered = SocketService.instance.unanswered.map((id) => `no answer to request ${id}`);
      const problems = [...missingSoFar(), ...unanswered].filter((line) => !told.has(line));
      for (const line of problems) told.add(line);
      return problems;
    },
  };
}

const idsOf = (table: 'scenes' | 'windows' | 'actions' | 'popups'): string[] =>
  features().flatMap((feature) => Object.keys(feature[table] ?? {}));

const isQuiet = (): boolean => !resources.isLoading && SocketService.instance.unanswered.length === 0;

/** Settles once the condition has held for some frames on end. */
function until(condition: () => boolean): Promise<void> {
  return new Promise((resolve) => {
    let frames = 0;
    const end = clock.onFrame(() => {
      frames = condition() ? frames + 1 : 0;
      if (frames < 10) return;
      end();
      resolve();
    });
  });
}
