import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Halls } from '../../config/halls';
import { UI_ID_TARGET } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { gainByGoods } from '../../player/hero/teamGrowth';
import {
  TargetController,
  TargetTaskChangeCommand,
  TargetTaskTakeCommand,
  TargetTaskTakeCommand1,
} from './TargetCommands';
import { TargetData } from './TargetData';
import {
  TargetAchieveEvent,
  TargetOfficeInfoEvent,
  TargetTaskChangeEvent,
  TargetTaskHydEvent1,
  TargetTaskTakeEvent,
  TargetTaskTakeEvent1,
} from './TargetEvents';

const views = later(() => import('./TargetModule'));

const ask = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_TARGET, question);

/** Tasks of the day, of the week and of the road, achievements, offices and titles. */
export const targets = feature({
  windows: { [UI_ID_TARGET]: { view: () => new views.TargetModule() } },
  core: [
    [TargetTaskChangeEvent, TargetTaskChangeCommand],
    [TargetTaskTakeEvent, TargetTaskTakeCommand],
    [TargetTaskTakeEvent1, TargetTaskTakeCommand1],
  ],
  pushes: { TargetTaskChangeEvent },
  controllers: () => [TargetController.instance],
  signedIn({ achieveLv, titleId = 0, takeDungId = 0 }) {
    assign(TargetData.instance, { achieveLv, curTitleId: titleId, hasRewardId: takeDungId });
  },
  mainBuilt: () => TargetData.instance.startNoteWatch(),
  firstLook: [
    { gates: [Functions.dailyTasks], ask: () => ask(new TargetTaskHydEvent1()) },
    { gates: [Functions.dailyTasks], ask: () => ask(new TargetAchieveEvent()) },
    { gates: [Functions.office], ask: () => ask(new TargetOfficeInfoEvent()) },
  ],
  halls: { [Halls.way]: { told: () => TargetData.instance.shopupdate++ } },
  /** Tasks of the day bring the means to grow. */
  steps() {
    const task = TargetData.instance.getCurTask1();
    const [reward] = getRewards(task?.reward);
    if (!reward) return [];
    const says = getLanguage(1011665 /* 做每日任务 */);
    const gain = gainByGoods(TargetData.instance.goodsOfDay(true));
    const use = 1015403 /* 全做完战力+{0… */;
    return [{ says, pic: `${reward.pic}_png`, gain, use, isMeans: true, way: `1,${UI_ID_TARGET},0` }];
  },
  newDay() {
    TargetData.instance.initTask();
    TargetData.instance.taskUpdate++;
  },
});
