/*
 * Registers the outdoor window with the rest of the game: its tabs, its first requests, its
 * attempts, its wars and what happens at sign-out. Most entries are functions that read or change
 * the shared YewaiData when they are called. Several raise a counter there, and that change makes
 * the bound panels redraw.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { NewsKinds } from '../../config/news';
import { Wars } from '../../config/wars';
import { UI_ID_YEWAI } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { EndNotice } from '../../widgets/modes/EndNotice';
import { YeiWaiOpenPanel } from '../../widgets/modes/YeiWaiOpenPanel';
import { YewaiDefinition } from './tables';
import { YewaiController } from './YewaiCommands';
import { YewaiData } from './YewaiData';
import { YewaiDestinyEvent, YewaiEvent } from './YewaiEvents';

/**
 * The panels are loaded by a dynamic import, so `views` is used inside functions and not while
 * this module is evaluated.
 */
const views = later(() => import('./views'));

/** Indices of the tabs in the window. */
const [MINES, HUNTING, DESTINY] = [0, 1, 3];

const state = () => YewaiData.instance;
const ask = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_YEWAI, question);

/** Mines, hunting and the destiny board. The adventure in the same window is a feature of its own. */
export const wilds = feature({
  windows: { [UI_ID_YEWAI]: { view: () => new views.YewaiModule(), forgetsPlayers: true } },
  controllers: [YewaiController],
  tabs: {
    [`${UI_ID_YEWAI}.${MINES}`]: { panel: () => new views.Yewai1Panel() },
    [`${UI_ID_YEWAI}.${HUNTING}`]: { panel: () => new views.YewaiShLPanel() },
    [`${UI_ID_YEWAI}.${DESTINY}`]: { panel: () => new views.YeiwaiDestinyPanel() },
  },
  buildings: {
    // The destiny board lights no dot in the city.
    field: { way: `1,${UI_ID_YEWAI},0`, note: () => state().notes.slice(0, DESTINY).some(Boolean) },
  },
  firstLook: [
    { gates: [Functions.mines], ask: () => ask(new YewaiEvent({ opens: false })) },
    { gates: [Functions.destiny], ask: () => ask(new YewaiDestinyEvent()) },
  ],
  // The bound functions read the state anew at each signal, so the fields must be set before the
  // counter is raised.
  mainBuilt() {
    const notice = new EndNotice(NewsKinds.mine, UI_ID_YEWAI);
    BindUtil.bindSetter(() => notice.wait(state().endSec), state(), 'timeUpdate');
    BindUtil.bindSetter(() => YeiWaiOpenPanel.instance.show(1, state().level), state(), 'layerUpdate');
  },
  attempts: {
    [Attempts.mines]: {
      gate: Functions.mines,
      told: () => state().update++,
      bought() {
        state().countpdate++;
      },
    },
    [Attempts.hunting]: {
      gate: Functions.hunting,
      // Completes the opening of a hunting ground: the query for beasts asks for the attempts, and
      // their arrival redraws the panel.
      told: () => state().shlUpdate++,
      bought: () => state().numUpdate++,
    },
    [Attempts.destiny]: { told: () => state().countMoves(), bought: () => state().countMoves() },
  },
  wars: {
    [Wars.hunting]: {
      // The hunting panel stores the beast's id in warMode and its ground and place in the state
      // before it opens the war scene.
      begin: () => ({
        request: RmList.WAR_YEWAIREWARDZHDOU,
        body: { id: WarData.instance.warMode, type: state().mapId, index: state().index },
      }),
      map: 7,
      wayBack: [UI_ID_YEWAI, HUNTING],
    },
    [Wars.destiny]: {
      begin: () => ({ request: RmList.DESTINY_RESULT, body: {} }),
      begun() {
        // Marks the event on the cell as over, so the board doesn't start the same fight again
        // when the player comes back.
        state().posStatus = 1;
      },
      wayBack: [UI_ID_YEWAI, DESTINY],
    },
  },
  signOut() {
    // Clears the mines and goes back to the first hunting ground, so the next player doesn't see
    // the old ones. The counter follows, so the notice reads an endSec of 0.
    assign(state(), { myKuang: undefined, findNum: 0, endSec: 0, kuamgList: [], allList: [], anNiu: 1 });
    state().timeUpdate++;
  },
  logValues: { [LogKinds.mine]: (value) => YewaiDefinition.instance.getVo(value).name },
  news: {
    [NewsKinds.mine]: { pic: 'tipBtn_json.fun_38', text: 1002806 /* 野外采集已完成 */, leads: [`1,${UI_ID_YEWAI},0`] },
  },
});
