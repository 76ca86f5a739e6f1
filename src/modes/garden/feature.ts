/*
 * Registers the garden with the rest of the game: its window, controller, building, red dot,
 * notices, log and clean-up at sign-out. It keeps the garden's data useful while the window is
 * closed: the first request fills YaoyuanData, from which the building's dot and the notice about
 * ripe herbs are worked out.
 */
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { UI_ID_YAOYUAN } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { EndNotice } from '../../widgets/modes/EndNotice';
import { YaoyuanController } from './YaoyuanCommands';
import { YaoyuanData } from './YaoyuanData';
import { YaoyuanEvent } from './YaoyuanEvents';

/**
 * The window's code is imported on demand, while data, events and controller are loaded with this
 * module.
 */
const views = later(() => import('./YaoyuanModule'));

/** The garden of herbs, from which other players can steal. */
export const garden = feature({
  windows: { [UI_ID_YAOYUAN]: { view: () => new views.YaoyuanModule(), gate: Functions.garden, forgetsPlayers: true } },
  controllers: [YaoyuanController],
  buildings: {
    medicine: {
      way: `1,${UI_ID_YAOYUAN},0`,
      note: () => YaoyuanData.instance.setNote(),
    },
  },
  firstLook: [
    {
      gates: [Functions.garden],
      // Without `opens`, this only fetches the data, so the dot and the notice don't depend on a
      // visit to the garden.
      ask: () => MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanEvent({ pid: RoleData.instance.pid })),
    },
  ],
  // The notice reads `endSec` when `timeUpdate` rises, so code that changes the time must store it
  // before it raises the counter.
  mainBuilt() {
    const notice = new EndNotice(NewsKinds.garden, UI_ID_YAOYUAN);
    BindUtil.bindSetter(() => notice.wait(YaoyuanData.instance.endSec), YaoyuanData.instance, 'timeUpdate');
  },
  attempts: {
    [Attempts.garden]: {
      gate: Functions.garden,
      // Drawing the whole window also renews the number of harvests, which `draw` shows at its
      // end.
      told: () => YaoyuanData.instance.update++,
      bought() {
        YaoyuanData.instance.countpdate++;
      },
    },
  },
  // The counter rises last, so that the notice gets the cleared time and not that of the player
  // who has left.
  signOut() {
    assign(YaoyuanData.instance, { yaoyuan: undefined, endSec: 0, yaoyuanGarden: undefined, yaoyuanList: [] });
    YaoyuanData.instance.timeUpdate++;
  },
  logs: {
    [Functions.garden]: {
      /** A link in the log leads to the thief's garden. */
      follow(pid) {
        // A garden noted for the next opening is dropped, since the event already names the one to
        // show.
        YaoyuanData.instance.pid = -1;
        MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, new YaoyuanEvent({ pid: Number(pid), opens: true }));
      },
    },
  },
  news: {
    [NewsKinds.garden]: {
      pic: 'tipBtn_json.fun_24',
      text: 1002428 /* 药园可以收获了 */,
      leads: [`1,${UI_ID_YAOYUAN},0`],
    },
  },
});
