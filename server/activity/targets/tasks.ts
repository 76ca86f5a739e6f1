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
  tellAchievements,
} from './achievements';
import { activity, chestRoadProgress, chestRoadRules, hasPass, openPlace } from './chestRoad';
import { claimDaily, endTasks, tellDaily } from './dailyTasks';
import { claimOnRoad, tellRoad } from './guideTasks';
import { countDeed } from './tally';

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
      tellDaily(player);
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
    for (const tell of [tellDaily, tellAchievements, tellRoad]) tell(player);
  },
  newDay: endTasks,
  did(player, deed, amount) {
    countDeed(player, deed, amount);
    // Players who are away are told everything when they sign in.
    if (player.link) for (const tell of [tellDaily, tellAchievements, tellRoad]) tell(player, deed);
  },
  console: {
    /** Tells the game that the player has done something several times: "did|arena 5". */
    did(player, line) {
      const [deed, times = 1] = line.split(' ');
      player.world.notify('did', player, deed as Parameters<typeof countDeed>[1], Number(times));
    },
  },
} satisfies Feature;
