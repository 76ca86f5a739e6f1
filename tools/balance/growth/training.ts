/*
 * Buys training for the team's heroes, one count at a time, and stores it in their growth.
 */
import { heroRules } from '../../../server/player/training';
import { Functions } from '../../../src/config/functions';
import { nextTraining, trainings } from '../../../src/config/growth';
import type { Growth } from '../parts';
import { gradeOf, raise } from '../team';

/** Training of heroes. The four values take turns. */
export default {
  isFine: true,
  fun: Functions.training,
  grow({ bag, level, team }) {
    // Heroes are compared by the sum of their counts: 3, 3, 2 and 2 make 10.
    raise(
      team.members,
      ({ growth }) => trainings.reduce((sum, [count]) => sum + growth[count], 0),
      (member) => {
        const { growth } = member;
        const rises = bag.take(heroRules.training(growth, gradeOf(member), level));
        // The rule picks the count from the growth before this step.
        if (rises) growth[trainings[nextTraining(growth)][0]]++;
        return rises;
      },
    );
  },
  without: ({ growth, worn }) => ({
    growth: { ...growth, ...Object.fromEntries(trainings.map(([count]) => [count, 0])) },
    worn,
  }),
} satisfies Growth;
