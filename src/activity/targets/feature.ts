/*
 * Ties the window of targets to the rest of the client: how its view is made, when it calls for
 * attention, which controllers serve it, and what happens at login and at the start of a day. The
 * hooks write to the single `TargetData`, and the first requests go out as events to the window's
 * own channel.
 */
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { CORE, UI_ID_TARGET } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { controller, type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { assign } from '../../engine/assign';
import {
  TargetController,
  TargetTaskChangeCommand,
  TargetTaskTakeCommand,
  TargetTaskTakeCommand1,
} from './TargetCommands';
import { TargetData } from './TargetData';
import { TargetAchieveEvent, TargetOfficeInfoEvent, TargetTaskHydEvent1 } from './TargetEvents';

/**
 * Imported inside a function, so loading this feature doesn't pull in the window's code.
 * `views.TargetModule` is read when the view is made, not before.
 */
const views = later(() => import('./TargetModule'));

const ask = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_TARGET, question);

/** Tasks of the day, of the week and of the campaign, achievements, offices and titles. */
export const targets = feature({
  windows: { [UI_ID_TARGET]: { view: () => new views.TargetModule(), calls: () => TargetData.instance.getNoteAll() } },
  controllers: [
    TargetController,
    controller(CORE, TargetTaskChangeCommand, TargetTaskTakeCommand, TargetTaskTakeCommand1),
  ],
  // A missing `titleId` or `takeDungId` becomes 0, but `achieveLv` has no default and is passed on
  // as it comes.
  signedIn({ achieveLv, titleId = 0, takeDungId = 0 }) {
    assign(TargetData.instance, { achieveLv, curTitleId: titleId, hasRewardId: takeDungId });
  },
  mainBuilt: () => TargetData.instance.startNoteWatch(),
  firstLook: [
    { gates: [Functions.dailyTasks], ask: () => ask(new TargetTaskHydEvent1()) },
    { gates: [Functions.dailyTasks], ask: () => ask(new TargetAchieveEvent()) },
    { gates: [Functions.office], ask: () => ask(new TargetOfficeInfoEvent()) },
  ],
  halls: { [Halls.chestRoad]: { told: () => TargetData.instance.shopupdate++ } },
  // The counter goes up after the tasks were reset, so whoever reacts to it reads the renewed
  // list.
  newDay() {
    TargetData.instance.initTask();
    TargetData.instance.taskUpdate++;
  },
});
