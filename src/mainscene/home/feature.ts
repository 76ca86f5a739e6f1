/*
 * Registers the city as a scene with only the bottom bar, and imports its code later.
 */
import { SCENE_ID_HOME } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';

const views = later(() => import('./HomeScene'));

/** The player's city. */
export const home = feature({
  scenes: { [SCENE_ID_HOME]: { view: () => new views.HomeScene(), topBar: false, bottomBar: true } },
});
