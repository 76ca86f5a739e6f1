/*
 * Registers the tower with the rest of the client: its window, controller, entry on the map and
 * two kinds of fight. For each kind, `begin` builds the request from shared state in `WarData` and
 * `TowerData`, and `ended` writes the result back. Raising a counter in `TowerData` then makes the
 * panels draw the new state.
 */
import { WarData } from '../../battle/WarData';
import { Conditions } from '../../config/conditions';
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { ServerClock } from '../../core/time/ServerClock';
import { escapeMarkup } from '../../engine/markup';
import { SECOND } from '../../engine/units';
import { visit } from '../../widgets/visit';
import { TowerChain } from './TowerChain';
import { TowerController } from './TowerCommands';
import { TowerData } from './TowerData';
import { TowerEvent } from './TowerEvents';

/**
 * The dynamic import loads the window's code only when it is needed, not together with this
 * registration.
 */
const views = later(() => import('./TowerModule'));

/** The tower, with its floors and the seats of its lords. */
export const tower = feature({
  windows: { [UI_ID_TONGQUETAI]: { view: () => new views.TowerModule() } },
  controllers: [TowerController],
  // The chain is a single object that outlives a connection. Without this, a fight still due from
  // before would begin by itself after a new login.
  signedIn() {
    TowerChain.instance.isDue = false;
  },
  reached: { [Conditions.towerFloor]: () => TowerData.instance.myTower?.level ?? Number.NaN },
  buildings: { tower: { way: `1,${UI_ID_TONGQUETAI},0`, note: () => TowerData.instance.setNote() } },
  firstLook: [{ gates: [Functions.tower], ask: () => MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerEvent()) }],
  wars: {
    [Wars.tower]: {
      begin: (skipBattle) => ({
        request: RmList.WAR_STAGESTART,
        body: { level: WarData.instance.warMode, skipBattle },
      }),
      map: 1,
      advises: true,
      // A defeat ends the series but leaves the player's switch as it was. The counter rises last,
      // so that the panel's refresh sees the new level or the ended series.
      ended(won, end) {
        const tower = TowerData.instance;
        if (won) tower.climb(end);
        else TowerChain.instance.leave();
        if (won || WarData.instance.isPast) tower.update++;
      },
      stop: () => TowerChain.instance.stop(),
      // If the fight was skipped, the window is still open below its result.
      wayBack: (skipped) => skipped || visit(`1,${UI_ID_TONGQUETAI},0`),
    },
    [Wars.towerSeat]: {
      begin: () => ({
        request: RmList.WAR_STAGEBAZHUSTART,
        body: { level: WarData.instance.warMode, targetPid: TowerData.instance.rolePid },
      }),
      isPvp: true,
      map: 1,
      // Only a win changes the seats here. `mvcTime` is divided by `SECOND`, so `restsUntil` and
      // the tuned pause both count in seconds.
      ended(won) {
        if (!won) return;
        TowerData.instance.restsUntil = ServerClock.instance.mvcTime / SECOND + tuned(Tuning.towerRest);
        TowerData.instance.move();
        TowerData.instance.zhDouZhUpdate++;
      },
      // The value of `late` fills the {0} of the text. It is escaped so that characters of markup
      // in a name appear as plain text.
      note: (_, { late }) => (late ? getLanguage(1007433 /* {0}抢先坐上了… */, escapeMarkup(String(late))) : ''),
      wayBack: [UI_ID_TONGQUETAI, 1],
    },
  },
});
