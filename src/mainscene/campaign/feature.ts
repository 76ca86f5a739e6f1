/*
 * Registers the campaign's two windows, its controllers and one first request with the feature
 * system. The window classes come from a module that is imported later, so they are only touched
 * inside callbacks. The request has no gates, so `askFirst` sends it on every call.
 */
import { CORE, UI_ID_COUNTRYALL, UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { GuaJiXQController, TargetBattleDrawCommand } from './GuaJiXQCommands';
import { GuaJiXQEvent } from './GuaJiXQEvents';

const views = later(() => import('./views'));

/** The campaign through the cities: its maps, its chests, and its news. */
export const campaign = feature({
  windows: {
    [UI_ID_GUAJIXIANGQ]: { view: () => new views.GuaJiXQModule() },
    [UI_ID_COUNTRYALL]: { view: () => new views.ShijieDTModule() },
  },
  controllers: [GuaJiXQController, controller(CORE, TargetBattleDrawCommand)],
  firstLook: [{ ask: () => MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQEvent()) }],
});
