/*
 * Turns a day's attempts into herbs and experience for a garden that is kept per walker. The yield
 * is read before the level can change, so a rise first shows in the next day's harvest.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { YaoyuanVo } from '../../../src/modes/garden/tables';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const levels = rows<RowOf<typeof YaoyuanVo>>('wf_yaoyuan');
const HERBS = [201, 202, 203, 204];

const garden = transient((_walker: Walker) => ({ level: 1, exp: 0 }));

/** Harvests the four beds in turn. Each harvest is a point towards the garden's next level. */
export default {
  fun: Functions.garden,
  tries: Attempts.garden,
  day(walker, tries) {
    const record = garden(walker);
    const { number, exp } = levels.find(record.level)!;
    // The share may be a fraction: 6 tries are 1.5 harvests of each herb.
    for (const herb of HERBS) walker.receive(`[item:${herb}:${number}]`, tries / HERBS.length);
    record.exp += tries;
    // A day brings one level at most, and `exp` then starts again from 0.
    if (record.exp >= exp! && record.level < levels.all.length)
      Object.assign(record, { level: record.level + 1, exp: 0 });
  },
} satisfies Mode;
