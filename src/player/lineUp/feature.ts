/*
 * Registers the line-up window behind the `Functions.lineUp` gate, a request for the formations at
 * the first look, and two buttons that open the window in different ways.
 */
import { Functions } from '../../config/functions';
import { CORE, UI_ID_FORMATION } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Buttons } from '../../core/ui/places';
import { FormationData } from './FormationData';
import { TacticalInfoEvent } from './FormationEvents';

/**
 * The class is read from `views` only inside the `view` callback, when a window is built.
 */
const views = later(() => import('./FormationModule'));

export const lineUp = feature({
  windows: { [UI_ID_FORMATION]: { view: () => new views.FormationModule(), gate: Functions.lineUp } },
  firstLook: [{ gates: [Functions.lineUp], ask: () => MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent()) }],
  buttons: {
    [Buttons.lineUp]: { way: `1,${UI_ID_FORMATION},0` },
    [Buttons.formations]: { way: `1,${UI_ID_FORMATION},1`, note: () => FormationData.instance.setNote() },
  },
});
