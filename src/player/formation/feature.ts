/*
 * Ties the UI_ID_FORMATION window to a function that builds its FormationModule, behind gate 17.
 */
import { UI_ID_FORMATION } from '../../core/constants';
import { feature } from '../../core/feature';
import { FormationModule } from './FormationModule';

const LINE_UP = 17;

export const lineUp = feature({
  windows: { [UI_ID_FORMATION]: { view: () => new FormationModule(), gate: LINE_UP } },
});
