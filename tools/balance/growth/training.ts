import { rows } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { RefiningMaxVo, RefiningVo } from '../../../src/player/hero/tables';
import type { Growth } from '../parts';
import { gradeOf, raise } from '../team';

const training = rows<RowOf<typeof RefiningVo>>('hero_exe_formula');
const caps = rows<RowOf<typeof RefiningMaxVo>>('hero_exe_max');

const none = { atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };
const trained = Object.keys(none) as (keyof typeof none)[];

/** Training of heroes, always of all four values. */
export default {
  isFine: true,
  fun: Functions.training,
  grow({ bag, level, team }) {
    raise(
      team.members,
      ({ growth }) => growth.hpLtCnt,
      (member) => {
        const { growth } = member;
        const band = caps.all.findLast(
          ({ quality, lord_level }) => quality === gradeOf(member) && lord_level! <= level,
        );
        if (growth.hpLtCnt >= (band?.hp_max ?? 0)) return false;
        return trained.every((count, k) => {
          const pays = bag.pay(training.find(k + 1)!.consume);
          if (pays) growth[count]++;
          return pays;
        });
      },
    );
  },
  without: ({ growth, worn }) => ({ growth: { ...growth, ...none }, worn }),
} satisfies Growth;
