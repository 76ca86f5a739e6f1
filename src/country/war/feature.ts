/*
 * Registers the country war with the rest of the game: its window, its commands, its news entry
 * and its kind of battle. Most entries are functions, so data is read and windows are made when
 * they are called, not when the feature is declared.
 */
import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { Wars } from '../../config/wars';
import { CORE, POP_ID_COUNTRY_WARRESULT, SCENE_ID_COUNTRY, UI_ID_COUNTRY_WAR } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { CountryWarController } from './CountryWarCommands';
import { CountryWarData } from './CountryWarData';
import { CountryWarHallEvent, CountryWarReportEvent } from './CountryWarEvents';
import { CountryWarSeqChangeCommand, CountryWarStateChangeCommand } from './CountryWarStateChangeCommand';

/**
 * The window's code is imported through later, apart from this small description.
 */
const views = later(() => import('./CountryWarModule'));

/** The war of four countries: its duels are watched one after the other. */
export const countryWar = feature({
  windows: { [UI_ID_COUNTRY_WAR]: { view: () => new views.CountryWarModule() } },
  controllers: [CountryWarController, controller(CORE, CountryWarSeqChangeCommand, CountryWarStateChangeCommand)],
  firstLook: [
    {
      gates: [Functions.countryWar],
      // Asks for the hall as part of the first look, behind the gate of the countryWar function.
      ask: () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarHallEvent()),
    },
  ],
  news: {
    [NewsKinds.countryWar]: {
      pic: 'tipBtn_json.fun_92',
      text: 1006573 /* 国战开始了 */,
      leads: [`0,${SCENE_ID_COUNTRY}`, `1,${UI_ID_COUNTRY_WAR},0`],
    },
  },
  wars: {
    [Wars.warDuel]: {
      begin: () => void MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarReportEvent()),
      // Read anew at each call, so it gives the report that CountryWarData holds at that moment,
      // after begin has dispatched its event.
      reports: () => CountryWarData.instance.warReport,
      isPvp: true,
      isView: true,
      isHangup: true,
      map: 5,
      // A duel ends with the war's own result window, and wayBack names the window and tab to
      // return to.
      showEnd: () => PopUpManager.instance.showPopUp(POP_ID_COUNTRY_WARRESULT),
      wayBack: [UI_ID_COUNTRY_WAR, 0],
    },
  },
});
