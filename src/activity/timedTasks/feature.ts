/*
 * Registers the timed tasks with the game: window, controllers, top icon, hall and news entry. The
 * window's module is imported on demand, while the data and commands are imported directly, so the
 * icon can show its sign, time and count without the window's code.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { NewsKinds } from '../../config/news';
import { CORE, UI_ID_TIMETASK } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller } from '../../core/mvc/events';
import { signOf } from '../../core/ui/places';
import { SECOND } from '../../engine/units';
import { TimetaskChangeCommand, TimetaskController } from './TimetaskCommands';
import { TimetaskData } from './TimetaskData';
import { TimetaskWanChCommand } from './taskDone';

const views = later(() => import('./TimetaskModule'));

const way = `1,${UI_ID_TIMETASK},0`;

/** Tasks with a time limit. */
export const timedTasks = feature({
  windows: { [UI_ID_TIMETASK]: { view: () => new views.TimetaskModule() } },
  controllers: [TimetaskController, controller(CORE, TimetaskWanChCommand, TimetaskChangeCommand)],
  topIcons: {
    '2.4': {
      gate: Functions.timedTasks,
      sign: () => signOf(TimetaskData.instance.left > 0, TimetaskData.instance.setNote()),
      way,
      // Rounds up, so that the number does not reach 0 while time remains: 1200 milliseconds give
      // 2.
      left: () => Math.ceil(TimetaskData.instance.left / SECOND),
      // Tasks not yet in rewardIds: 5 tasks with 2 claimed give 3.
      count: () => TimetaskData.instance.titles.length - TimetaskData.instance.rewardIds.length,
    },
  },
  halls: { [Halls.timedTasks]: { told: () => TimetaskData.instance.update++ } },
  news: { [NewsKinds.timedTasks]: { pic: 'tipBtn_json.topBtn_h_4', text: 1005901 /* 限时任务可领奖 */, leads: [way] } },
});
