import { SCENE_ID_MAIN } from '../core/constants';
import { feature } from '../core/feature';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { Answered } from '../widgets/Answered';
import { Advice } from '../widgets/bestStep';
import { fillAgain, screenBuilt, screenEmptied } from './firstLook';
import { MainScene } from './MainScene';

/** Left edge of the part with the map and the words below it. */
const MAP_X = 473;
/** Where toasts begin. They rise into the sky, above the heroes. */
const TOASTS_TOP = 320;

export const mainscene = feature({
  scenes: { [SCENE_ID_MAIN]: { view: () => new MainScene(), topBar: true, bottomBar: true } },
  mainBuilt: screenBuilt,
  roomForToasts: () =>
    SceneManager.instance.nowSceneId === SCENE_ID_MAIN && !UIManager.instance.hasWindow
      ? { width: MAP_X, top: TOASTS_TOP }
      : undefined,
  signOut: screenEmptied,
  clockSet: fillAgain,
  newDay() {
    Advice.instance.newDay();
    Answered.instance.newDay();
  },
});
