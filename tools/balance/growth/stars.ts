/*
 * Buys stars for the team's heroes, recorded directly in each hero's growth.
 */
import { heroRules } from '../../../server/player/training';
import { Functions } from '../../../src/config/functions';
import type { Growth } from '../parts';
import { raise } from '../team';

/** Stars of heroes. Each stone is one point. */
export default {
  fun: Functions.heroStars,
  grow({ bag, level, team }) {
    raise(
      team.members,
      ({ growth }) => growth.star,
      ({ growth }) => {
        // The cost is asked for with no points collected yet, since a step here buys a whole star.
        const rises = bag.take(heroRules.star({ ...growth, starExp: 0 }, level));
        if (rises) growth.star++;
        return rises;
      },
    );
  },
  without: ({ growth, worn }) => ({ growth: { ...growth, star: 0 }, worn }),
} satisfies Growth;
