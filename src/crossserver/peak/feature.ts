/*
 * Registers the peak battles with the game: their window, controllers, top icon, log text, news
 * and war settings. Most entries are functions, so that signs, times and names are looked up when
 * they are needed and not while this module loads.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { NewsKinds } from '../../config/news';
import { Wars } from '../../config/wars';
import { CORE, UI_ID_FRISTZHD } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { signOf } from '../../core/ui/places';
import { ShopHallDefinition } from '../../shop/tables';
import { FristZhdChangeCommand1 } from './FristZhdChangeCommand1';
import { FristZhdController, pushed } from './FristZhdCommands';
import { FristZhdData } from './FristZhdData';
import { fristZhdDefinition } from './tables';

/**
 * The window code sits behind a dynamic import, which keeps it out of the first load. Import the
 * panels directly here and that is lost.
 */
const views = later(() => import('./FristZhdModule'));

/** Kind of the event that says when there are peak battles. */
const EVENT_KIND = 83;

/** The peak battles, before which two players ban and pick heroes by turns. */
export const peak = feature({
  windows: { [UI_ID_FRISTZHD]: { view: () => new views.FristZhdModule() } },
  controllers: [FristZhdController, controller(CORE, ...pushed, FristZhdChangeCommand1)],
  topIcons: {
    '2.7': {
      sign: () => signOf(ActivityData.instance.getActState(ShopHallDefinition.instance.getShopBuyType(EVENT_KIND))),
      way: `1,${UI_ID_FRISTZHD},0`,
      gate: Functions.peak,
      // The seconds until the battles open, read afresh for the countdown under the icon.
      left: () => FristZhdData.instance.startime,
    },
  },
  logValues: { [LogKinds.segment]: (value) => fristZhdDefinition.instance.getVo(value).segment_name },
  // “巅峰对决即将开始”
  news: { [NewsKinds.peak]: { pic: 'tipBtn_json.topBtn_d_17', text: 1007957, leads: [`1,${UI_ID_FRISTZHD},0`] } },
  wars: {
    [Wars.peak]: { isPvp: true, isView: true, isHangup: true, map: 1, wayBack: [UI_ID_FRISTZHD, 0] },
  },
});
