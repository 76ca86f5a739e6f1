import { ACHIEVEMENT, DAILY, GUIDE } from '../../../src/activity/targets/rules';
import { Halls } from '../../../src/config/halls';
import { id, oneOf } from '../../core/body';
import { type Feature, request } from '../../core/feature';
import {
  achievementLevel,
  claimAchievement,
  claimLevel,
  claimPast,
  tellAchievements,
  tellStanding,
} from './achievements';
import { activity, chestRoadRules, hasPass, openPlace, tellChestRoad } from './chestRoad';
import { claimDaily, endTasks, tellDaily } from './dailyTasks';
import { claimOnRoad, tellRoad } from './guideTasks';
import { count } from './tally';

const claims = {
  [DAILY]: claimDaily,
  [ACHIEVEMENT]: claimAchievement,
  [GUIDE]: claimOnRoad,
};

export const tasksFeature = {
  requests: {
    ACHIEVE_INFO: request({}, tellStanding),
    /** The chest of a level of achievements */
    ACHIEVE_DRAW_BOX: request({ level: id }, (player, { level }) => claimLevel(player, level)),
    /** What a task has brought */
    TASK_TAKE: request({ taskId: id, type: oneOf(DAILY, ACHIEVEMENT, GUIDE) }, (player, { taskId, type }) =>
      claims[type as keyof typeof claims](player, taskId, 'day'),
    ),
    /** The road of chests. With a new day the client has forgotten how far its tasks are */
    TASK_TAKE_HUOYUEDUCHAX: request({}, (player) => {
      tellDaily(player);
      return tellChestRoad(player);
    }),
    /** What a task of the week has brought */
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
    count(player, deed, amount);
    // A player who signs in again is told everything.
    if (player.link) for (const tell of [tellDaily, tellAchievements, tellRoad]) tell(player, deed);
  },
  console: {
    /** Does a deed a number of times: "did|arena 5". */
    did(player, line) {
      const [deed, times = 1] = line.split(' ');
      player.world.notify('did', player, deed as Parameters<typeof count>[1], Number(times));
    },
  },
} satisfies Feature;
