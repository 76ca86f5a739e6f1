import { rows } from '../../../server/core/tables';
import type { RowOf } from '../../../src/config/loading/table';
import type { AvancedConsumeVo, UpVo } from '../../../src/player/hero/tables';
import type { Growth } from '../parts';
import { gradeOf, type Member, raise } from '../team';
import type { Walker } from '../walker';

const levels = rows<RowOf<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<RowOf<typeof AvancedConsumeVo>>('hero_evolve_consume', 'level', 'quality');

/** A level, or the advance that it waits for. */
function learn(walker: Walker, member: Member): boolean {
  const { bag, level } = walker;
  const { growth } = member;
  const next = levels.find(growth.level, gradeOf(member))!;
  if (!next.exp || growth.level >= level) return false;
  if (growth.stages < next.evolve_level!) return advance(walker, member);
  if (!bag.pay(`[hero_exp:-1:${next.exp}]`)) return false;
  growth.level++;
  return true;
}

function advance({ bag, level }: Walker, member: Member): boolean {
  const { growth } = member;
  const next = advances.find(growth.stages + 1, gradeOf(member));
  if (!next || next.lord_level! > level) return false;
  // A ticket brings the spare hero that some advances take.
  const price = next.consume_card ? `${next.consume};[item:105:1]` : next.consume;
  if (!bag.pay(price)) return false;
  growth.stages++;
  return true;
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
