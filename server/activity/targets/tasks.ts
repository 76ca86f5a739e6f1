import { ACHIEVEMENT, DAILY, GUIDE } from '../../../src/activity/targets/rules';
import { Halls } from '../../../src/config/halls';
import { id, oneOf } from '../../core/body';
import { type Feature, request } from '../../core/feature';
import {
  achievementLevel,
  achievementProgress,
  claimAchievement,
  claimLevel,
  claimPast,
  sendAchievements,
} from './achievements';
import { activity, chestRoadProgress, chestRoadRules, hasPass, openPlace } from './chestRoad';
import { claimDaily, endTasks, sendDaily } from './dailyTasks';
import { claimOnRoad, sendRoad } from './guideTasks';
import { addToTally } from './tally';

const claims = {
  [DAILY]: claimDaily,
  [ACHIEVEMENT]: claimAchievement,
  [GUIDE]: claimOnRoad,
};

export const tasksFeature = {
  requests: {
    ACHIEVE_INFO: request({}, achievementProgress),
    /** Claims the chest of a level of achievements. */
    ACHIEVE_DRAW_BOX: request({ level: id }, (player, { level }) => claimLevel(player, level)),
    /** Claims the reward of a task. */
    TASK_TAKE: request({ taskId: id, type: oneOf(DAILY, ACHIEVEMENT, GUIDE) }, (player, { taskId, type }) =>
      claims[type as keyof typeof claims](player, taskId, 'day'),
    ),
    /** The road of chests. Also sends the progress of tasks, which the client has forgotten on a new day. */
    TASK_TAKE_HUOYUEDUCHAX: request({}, (player) => {
      sendDaily(player);
      return chestRoadProgress(player);
    }),
    /** Claims the reward of a task of the week. */
    TASK_TAKE_MEIZHOU: request({ id }, (player, { id }) => claimDaily(player, id, 'week')),
    TASK_TAKE_HUOYUEDU: request({ lv: id }, (player, { lv }) => openPlace(player, lv)),
  },
  goods: { active: activity },
  halls: { [Halls.chestRoad]: chestRoadRules },
  shops: { [Halls.chestRoad]: { sells: (player) => !hasPass(player) }, [Halls.chestRoadShop]: { sells: hasPass } },
  dress: claimPast,
  loginReply: (player) => ({ achieveLv: achievementLevel(player) }),
  entered(player) {
    for (const send of [sendDaily, sendAchievements, sendRoad]) send(player);
  },
  newDay: endTasks,
  countDeed(player, deed, amount) {
    addToTally(player, deed, amount);
    // Players who are away are told everything when they sign in.
    if (player.link) for (const send of [sendDaily, sendAchievements, sendRoad]) send(player, deed);
  },
  console: {
    /** Tells the game that the player has done something several times: "did|arena 5". */
    did(player, line) {
      const [deed, times = 1] = line.split(' ');
      player.world.notify('countDeed', player, deed as Parameters<typeof addToTally>[1], Number(times));
    },
  },
} satisfies Feature;
