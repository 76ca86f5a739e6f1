import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { CountryTrialVo } from '../../../src/country/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const stages = rows<RowOf<typeof CountryTrialVo>>('country_trial');
const WEEK = 7;

const trial = transient((_walker: Walker) => ({ won: 0 }));

/** The country's trial, which begins anew each week. */
export default {
  fun: Functions.countryTrial,
  tries: Attempts.countryTrial,
  day(walker, tries) {
    const record = trial(walker);
    if (walker.day % WEEK === 1) record.won = 0;
    for (let k = 0; k < tries; k++) {
      const next = stages.all[record.won];
      if (!next || !beats(walker, next.monster_group!)) return;
      record.won++;
      walker.receive([next.reward, next.reward_box, next.reward_stage].filter(Boolean).join(';'));
    }
  },
} satisfies Mode;
