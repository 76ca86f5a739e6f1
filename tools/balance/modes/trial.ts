/*
 * Spends the day's attempts on stages not yet won this week. The set of won stages lasts between
 * days, so each win narrows the choice for later attempts.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { firstChapter } from '../../../server/country/trial';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { CountryTrialVo } from '../../../src/country/tables';
import { WEEK_DAYS } from '../../../src/engine/units';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const stages = rows<RowOf<typeof CountryTrialVo>>('country_trial');

const trial = transient((_walker: Walker) => ({ won: new Set<number>() }));

/** The country's trial, which starts again each week. */
export default {
  fun: Functions.countryTrial,
  tries: Attempts.countryTrial,
  day(walker, tries) {
    const { won } = trial(walker);
    // Days count from 1, so the set empties on days 1, 8, 15 and so on.
    if (walker.day % WEEK_DAYS === 1) won.clear();
    const open = firstChapter(walker.stage);
    for (let k = 0; k < tries; k++) {
      // Filtered anew for each attempt, as the last win has to drop out.
      const left = stages.all.filter(({ id }) => !won.has(id!));
      // A player who can't win the next fight goes back to earlier chapters.
      const choice = [left.find(({ stage }) => stage! >= open), left.findLast(({ stage }) => stage! < open)];
      // The second candidate is fought only if the first is missing or too strong. If both fail,
      // the remaining attempts lapse.
      const next = choice.find((foe) => foe && beats(walker, foe.monster_group!));
      if (!next) return;
      won.add(next.id!);
      walker.receive([next.reward, next.reward_box, next.reward_stage].filter(Boolean).join(';'));
    }
  },
} satisfies Mode;
