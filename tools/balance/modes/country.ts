import { rows } from '../../../server/core/tables';
import { Conditions } from '../../../src/config/conditions';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { CountryMainVo, CountryWorkVo } from '../../../src/country/tables';
import type { Mode } from '../parts';

const levels = rows<RowOf<typeof CountryMainVo>>('contry');
const offers = rows<RowOf<typeof CountryWorkVo> & { reward: string }>('contry_work');
/** Days in which the country gains a level. */
const DAYS_PER_LEVEL = 5;

/** The daily gift, a job for each trade, and the rewards for the country's levels. */
export default {
  fun: Functions.country,
  day(walker) {
    const level = Math.min(levels.all.length, 1 + Math.floor(walker.day / DAYS_PER_LEVEL));
    walker.reached[Conditions.countryLevel] = () => level;
    const { sign_reward, contry_reward } = levels.find(level)!;
    walker.receive(sign_reward);
    for (const kind of new Set(offers.all.map(({ type }) => type))) {
      walker.receive(offers.all.filter(({ type }) => type === kind)[1].reward);
    }
    if (level > 1 && walker.day % DAYS_PER_LEVEL === 0) walker.receive(contry_reward);
  },
} satisfies Mode;
