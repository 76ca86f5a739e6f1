import { passing } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { awakeningGains } from '../../../server/growth/awakening';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { HeroAwakenVo } from '../../../src/growth/awakening/tables';
import type { UnitVo } from '../../../src/player/hero/UnitVo';
import type { Growth } from '../parts';
import { gradeOf, type Member, raise } from '../team';
import type { Walker } from '../walker';

const heroes = rows<RowOf<typeof UnitVo>>('hero_list');
const steps = rows<RowOf<typeof HeroAwakenVo>>('hero_awaken', 'hero_job', 'level');

const AWAKENS = 6;

/** How far each place of the line-up has come: who makes room gives everything back. */
const levels = passing((_walker: Walker) => new Map<Member, number>());

/** Awakening. Jades of their own come by luck: here the stones that fit all pay for layers. Nobody soars. */
export default {
  fun: Functions.awakening,
  grow(walker) {
    const own = levels(walker);
    raise(
      walker.team.members.filter((member) => gradeOf(member) >= AWAKENS),
      (member) => own.get(member) ?? 0,
      (member) => {
        const level = own.get(member) ?? 0;
        const next = steps.find(heroes.find(member.growth.heroId)!.hero_job!, level + 1);
        if (!next || member.growth.stages < next.evolve!) return false;
        const price = next.level_cost || `[item:701:${next.layer_cost}]`;
        const rises = walker.bag.pay(price, 1);
        if (rises) own.set(member, level + 1);
        return rises;
      },
    );
  },
  hero: (walker, member) =>
    awakeningGains({ heroId: member.growth.heroId, awakenLv: levels(walker).get(member) ?? 0, soarLv: 0 }),
} satisfies Growth;
