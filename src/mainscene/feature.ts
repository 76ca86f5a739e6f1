/*
 * Registers the main scene, and ties its building, the sign-out and the clock setting to the
 * requests for signs.
 */
import { SCENE_ID_MAIN } from '../core/constants';
import { feature } from '../core/feature';
import { fillAgain, screenBuilt, screenEmptied } from './firstLook';
import { MainScene } from './MainScene';

export const mainscene = feature({
  scenes: { [SCENE_ID_MAIN]: { view: () => new MainScene(), topBar: true, bottomBar: true } },
  mainBuilt: screenBuilt,
  signOut: screenEmptied,
  clockSet: fillAgain,
});
