/*
 * Links the events of tasks, achievements, offices and titles to their server requests, and writes
 * the replies into TargetData. Panels watch the counters there, so a reply first sets the values
 * and then raises a counter. Claims mostly end by asking for the state again; a claimed daily task
 * instead is marked here and sent through the same command that takes the server's news. Most
 * commands belong to the controller of the target window at the end, while task changes and claims
 * are exported by themselves.
 */
import { Chests } from '../../config/chests';
import { entriesOf } from '../../config/formats/entries';
import { getRewards } from '../../config/formats/rewards';
import { flyRewards } from '../../core/anim/flyRewards';
import { CORE, UI_ID_TARGET } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { UIManager } from '../../core/ui/UIManager';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { ACHIEVEMENT, CLAIMED, DAILY, GUIDE } from './rules';
import { TargetData } from './TargetData';
import {
  TargetAchieveBoxEvent,
  TargetAchieveEvent,
  TargetDrawEvent,
  TargetOfficeInfoEvent,
  TargetTaskChangeEvent,
  TargetTaskHydEvent,
  TargetTaskHydEvent1,
  TargetTaskTakeEvent,
  TargetTaskTakeEvent1,
  TargetTitleEvent,
  TargetTitleOffEvent,
  TargetTitleOnEvent,
  TargetUpEvent,
} from './TargetEvents';
import { OfficeDefinition, TaskBoxDefinition, TaskDefinition } from './tables';

/** The last task of the campaign. After it the main screen shows tasks of the day. */
export const LAST_GUIDE = 48;

export const TargetTaskChangeCommand = command(TargetTaskChangeEvent, ({ data }) => {
  if (!data) return;
  const targets = TargetData.instance;
  // Has to come before `addVo`: the first call fills the lists from the tables, and would wipe any
  // task that was already added. Later calls do nothing.
  targets.prepare();
  // Empty entries are skipped. The counter goes up once after the loop, so watchers see the whole
  // batch and not each task.
  if (Array.isArray(data)) for (const task of data) if (task) targets.addVo(task);
  targets.taskUpdate++;
});

export const TargetTaskTakeCommand = command(TargetTaskTakeEvent, RmList.TASK_TAKE, {
  body: ({ id: taskId, typee: type }) => ({ taskId, type }),
  // The reply's content isn't used. What was claimed is known from the event that asked.
  reply: (_, { id, typee }) => claimed(id, typee),
  inTurn: true,
  once: true,
});

export const TargetTaskTakeCommand1 = command(TargetTaskTakeEvent1, RmList.TASK_TAKE_MEIZHOU, {
  // This request takes no table, so the reply names the daily one itself; tasks of the week are in
  // it too.
  body: ({ id }) => ({ id }),
  reply: (_, { id }) => claimed(id, DAILY),
  inTurn: true,
  once: true,
});

/** Shows the goods of a claimed task. The server sends the next task or achievement by itself. */
function claimed(id: number, table: number): void {
  const targets = TargetData.instance;
  const task = TaskDefinition.instance.getVo(id, table);
  // Points and level are shown in the target window, so they are asked for again when that window
  // is there.
  if (table === ACHIEVEMENT && UIManager.instance.hasModule(UI_ID_TARGET)) ask(new TargetAchieveEvent());
  flyRewards(getRewards(task.reward));
  // No further campaign task follows the last one, so the counter is raised here to make watchers
  // redraw.
  if (table === GUIDE && id === LAST_GUIDE) targets.taskUpdate++;
  if (table !== DAILY) return;
  // The progress is set to the goal, so that the finished task doesn't show an older count.
  const done = Object.assign(task, { taskState: CLAIMED, judge: task.value });
  MvcEventDispatcher.dispatch(CORE, new TargetTaskChangeEvent([done]));
  // The points are the third field of the first entry, and 0 if the task gives none. They are
  // added here without waiting for the server.
  targets.active += Number(entriesOf(task.active)[0]?.[2] ?? 0);
  targets.taskInfoChange++;
}

const ask = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_TARGET, question);

interface ChestRoad {
  /** Points of activity. */
  ac: number;
  /** Free and paid chests that the player has opened. */
  to?: number[];
  pre?: number[];
  /**
   * Row of the free chests. The paid row has the next number.
   */
  type: number;
  /** When the road of chests ends, in milliseconds. */
  time?: number;
}

const TargetTaskHydCommand1 = command(TargetTaskHydEvent1, RmList.TASK_TAKE_HUOYUEDUCHAX, {
  reply({ ac, to = [], pre = [], type, time = 0 }: ChestRoad) {
    const targets = TargetData.instance;
    // The lists are copied because later claims push ids into them. Missing lists count as empty,
    // and a missing time as 0.
    assign(targets, { taskLvs: [...to], taskLvs1: [...pre], type, endTime: time });
    targets.active = ac;
    targets.taskInfoChange++;
  },
});

const TargetTaskHydCommand = command(TargetTaskHydEvent, RmList.TASK_TAKE_HUOYUEDU, {
  body: ({ id: lv }) => ({ lv }),
  reply(opened) {
    const targets = TargetData.instance;
    // The first place holds the free chest and the second the paid one. A missing id is looked up
    // as 0, and a place for which no box is found is passed over below.
    const boxes = opened.map((id) => TaskBoxDefinition.instance.getVo1(id ?? 0));
    for (const [k, box] of boxes.entries()) {
      const claimed = k ? targets.taskLvs1 : targets.taskLvs;
      // The check keeps an id from being entered twice when the server names a chest that is
      // already in the list.
      if (box && !claimed.includes(box.id)) claimed.push(box.id);
    }
    // Boxes without a reward are dropped before joining, so no empty piece gets between the
    // semicolons.
    const rewards = boxes.flatMap((box) => box?.reward || []);
    if (!rewards.length) return;
    flyRewards(getRewards(rewards.join(';')));
    targets.rwupdate++;
  },
  inTurn: true,
  once: true,
});

const TargetAchieveCommand = command(TargetAchieveEvent, RmList.ACHIEVE_INFO, {
  body: () => undefined,
  reply({ lv, achieve, totalAchieve, rewardLv }) {
    const targets = TargetData.instance;
    // Level 0 is raised to 1, because the goal is looked up in the table by this level.
    assign(targets, { achieveLv: Math.max(1, lv), achieve, totalAchieve, achieveLvs: listOf(rewardLv) });
    targets.achieveInfoChange++;
  },
});

const TargetAchieveBoxCommand = command(TargetAchieveBoxEvent, RmList.ACHIEVE_DRAW_BOX, {
  body: ({ id: level }) => ({ level }),
  reply(_, { id }) {
    tellFeatures('showRewards', TaskBoxDefinition.instance.getVo(id, Chests.achievements).reward);
    // The answer brings the new list of claimed levels, which moves the panel on to its next
    // chest.
    ask(new TargetAchieveEvent());
  },
});

const TargetOfficeCommand = command(TargetOfficeInfoEvent, RmList.OFFICE_INFO, {
  body: () => undefined,
  reply(state) {
    TargetData.instance.officeState = state;
    TargetData.instance.officeUpdate++;
  },
});

const TargetDrawCommand = command(TargetDrawEvent, RmList.OFFICE_DRAW, {
  body: () => undefined,
  reply() {
    // The pay is that of the office held now, so it is read before anything else changes.
    tellFeatures('showRewards', OfficeDefinition.instance.getVo(RoleData.instance.officialId).reward);
    ask(new TargetOfficeInfoEvent());
  },
});

const TargetUpCommand = command(TargetUpEvent, RmList.OFFICE_UP, {
  body: () => undefined,
  // The new office is counted up here, not read from the reply. `void` drops the old number that
  // `++` returns.
  reply: () => void RoleData.instance.officialId++,
});

const TargetTitleCommand = command(TargetTitleEvent, RmList.TITLE_INFO, {
  body: () => undefined,
  reply: ({ curTitleId, titles }) => TargetData.instance.setTitles(curTitleId, listOf(titles)),
});

const TargetTitleOnCommand = command(TargetTitleOnEvent, RmList.TITLE_ON, {
  body: ({ id: titleId }) => ({ titleId }),
  reply: (_, { id }) => TargetData.instance.wear(id),
});

const TargetTitleOffCommand = command(TargetTitleOffEvent, RmList.TITLE_OFF, {
  body: ({ id: titleId }) => ({ titleId }),
  // Title 0 stands for none, whichever title was taken off.
  reply: () => TargetData.instance.wear(0),
});

export const TargetController = controller(
  UI_ID_TARGET,
  TargetTaskHydCommand1,
  TargetTaskHydCommand,
  TargetAchieveCommand,
  TargetAchieveBoxCommand,
  TargetOfficeCommand,
  TargetDrawCommand,
  TargetUpCommand,
  TargetTitleCommand,
  TargetTitleOnCommand,
  TargetTitleOffCommand,
);
