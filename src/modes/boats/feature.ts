/*
 * Registers the boat mode with the game: its window, controller, building, notices, attempts and
 * news. The handlers share the one `BoatData`. Its counters `timeUpdate` and `layerUpdate` set off
 * the bindings made in `mainBuilt`, and `signOut` uses the same way to reset the notice.
 */
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { NewsKinds } from '../../config/news';
import { RedDots } from '../../config/redDots';
import { UI_ID_BOAT } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { assign } from '../../engine/assign';
import { EndNotice } from '../../widgets/modes/EndNotice';
import { YeiWaiOpenPanel } from '../../widgets/modes/YeiWaiOpenPanel';
import { BoatController } from './BoatCommands';
import { BoatData } from './BoatData';
import { BoatEvent } from './BoatEvents';
import { BoatDefinition } from './tables';

/**
 * Loaded by a dynamic import, so `views` is read only inside the `view` function and not while the
 * feature is being registered.
 */
const views = later(() => import('./BoatModule'));

/** Kind of the banner for new waters. */
const WATERS_NEWS = 2;

/**
 * A function, so that the data is looked up at each use and not when the module loads.
 */
const state = () => BoatData.instance;

/** Players send out boats and rob those of others. */
export const boats = feature({
  windows: { [UI_ID_BOAT]: { view: () => new views.BoatModule(), gate: Functions.boats, forgetsPlayers: true } },
  controllers: [BoatController],
  buildings: {
    boat: {
      way: `1,${UI_ID_BOAT},0`,
      // Either reason is enough: the red dot for a robbed boat or the data's own `canNote`.
      note: () => HongDianData.instance.getState(RedDots.boatRobbed) || state().canNote,
    },
  },
  firstLook: [{ gates: [Functions.boats], ask: () => MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatEvent()) }],
  mainBuilt() {
    const notice = new EndNotice(NewsKinds.boat, UI_ID_BOAT);
    // Hands over the current `endSec` whenever `timeUpdate` is raised; changing `endSec` alone
    // doesn't reach the notice.
    BindUtil.bindSetter(() => notice.wait(state().endSec), state(), 'timeUpdate');
    BindUtil.bindSetter(() => YeiWaiOpenPanel.instance.show(WATERS_NEWS, state().boatlv), state(), 'layerUpdate');
  },
  attempts: {
    [Attempts.boats]: { gate: Functions.boats, told: () => state().update++, bought: () => state().update++ },
  },
  signOut() {
    assign(state(), { boatList: [], endSec: 0, fireCount: 0, fireAt: 0, rewardVo: undefined });
    // Raised after the fields are cleared, so that the notice gets an `endSec` of 0 and not the
    // time of the player who has left.
    state().timeUpdate++;
  },
  logValues: { [LogKinds.boat]: (value) => BoatDefinition.instance.getVo(value).name },
  news: {
    [NewsKinds.boat]: { pic: 'tipBtn_json.fun_23', text: 1002246 /* 商船已靠岸 */, leads: [`1,${UI_ID_BOAT},0`] },
  },
});
