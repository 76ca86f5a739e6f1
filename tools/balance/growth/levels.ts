import { heroRules } from '../../../server/player/training';
import { some } from '../../../src/config/items';
import { needsAdvance } from '../../../src/player/hero/rules';
import type { Growth } from '../parts';
import { gradeOf, type Member, raise } from '../team';
import type { Walker } from '../walker';

/** Takes the next level, or the advance that has to come first. */
function learn(walker: Walker, member: Member): boolean {
  const cost = heroRules.level(member.growth, gradeOf(member), walker.level);
  if (cost === needsAdvance) return advance(walker, member);
  const rises = walker.bag.take(cost);
  if (rises) member.growth.level++;
  return rises;
}

function advance({ bag, level }: Walker, member: Member): boolean {
  const { price, takesHero } = heroRules.advance(member.growth, gradeOf(member), level);
  // Some advances use up a spare hero. A ticket draws one.
  const rises = bag.pay(takesHero ? `${price};${some({ normalToken: 1 })}` : price);
  if (rises) member.growth.stages++;
  return rises;
}

/** Levels and advances of heroes. */
export default {
  grow(walker) {
    const { members } = walker.team;
    raise(
      members,
      ({ growth }) => growth.level,
      (one) => learn(walker, one),
    );
    raise(
      members,
      ({ growth }) => growth.stages,
      (one) => advance(walker, one),
    );
  },
  without: ({ growth, worn }) => ({ growth: { ...growth, level: 1, stages: 0 }, worn }),
} satisfies Growth;
