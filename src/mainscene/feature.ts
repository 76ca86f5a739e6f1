import { SCENE_ID_MAIN } from '../core/constants';
import { feature } from '../core/feature';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { Answered } from '../widgets/Answered';
import { Advice } from '../widgets/bestStep';
import { fillAgain, screenBuilt, screenEmptied } from './firstLook';
import { MainScene } from './MainScene';

/** Upper edge of the part with the map and the words below it. */
const MAP_Y = 473;

export const mainscene = feature({
  scenes: { [SCENE_ID_MAIN]: { view: () => new MainScene(), topBar: true, bottomBar: true } },
  mainBuilt: screenBuilt,
  roomForToasts: () =>
    SceneManager.instance.nowSceneId === SCENE_ID_MAIN && !UIManager.instance.hasWindow ? MAP_Y : undefined,
  signOut: screenEmptied,
  clockSet: fillAgain,
  newDay() {
    Advice.instance.newDay();
    Answered.instance.newDay();
  },
});
