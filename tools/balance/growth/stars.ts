import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { StarConsumeVo } from '../../../src/player/hero/tables';
import type { Growth } from '../parts';
import { raise } from '../team';

const stars = rows<RowOf<typeof StarConsumeVo>>('hero_star_consume', 'level');

/** Stars of heroes: a stone is a point. */
export default {
  fun: Functions.heroStars,
  grow({ bag, level, team }) {
    raise(
      team.members,
      ({ growth }) => growth.star,
      ({ growth }) => {
        const next = stars.find(growth.star + 1);
        const rises = next && next.lord_level! <= level && bag.pay('[item:102:1]', next.blessing);
        if (rises) growth.star++;
        return Boolean(rises);
      },
    );
  },
  without: ({ growth, worn }) => ({ growth: { ...growth, star: 0 }, worn }),
} satisfies Growth;
