import { passing } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { YaoyuanVo } from '../../../src/modes/garden/tables';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const levels = rows<RowOf<typeof YaoyuanVo>>('wf_yaoyuan');
const HERBS = [201, 202, 203, 204];

const garden = passing((_walker: Walker) => ({ level: 1, exp: 0 }));

/** Harvests of all four beds in turn; each is a point towards the next level. */
export default {
  fun: Functions.garden,
  tries: Attempts.garden,
  day(walker, tries) {
    const own = garden(walker);
    const { number, exp } = levels.find(own.level)!;
    for (const herb of HERBS) walker.receive(`[item:${herb}:${number}]`, tries / HERBS.length);
    own.exp += tries;
    if (own.exp >= exp! && own.level < levels.all.length) Object.assign(own, { level: own.level + 1, exp: 0 });
  },
} satisfies Mode;
