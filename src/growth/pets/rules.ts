import { add, atEnd, type Cost, MAIN, type Values } from '../../config/growth';
import { Codes } from '../../core/text/codes';
import type { ShenChongGuWuVo, ShenChongLvVo, ShenChongPeiYuVo, ShenChongSkillVo } from './tables';

// What the steps of pets cost and give. The server applies these rules, and the client tells players the results
// beforehand.

/** The shape of a pet changes every time it has taken this many steps of cultivation. */
export const STEPS_OF_SHAPE = 10;

interface Rows {
  levels(level: number, quality: number): ShenChongLvVo | undefined;
  cultivation(quality: number, step: number): ShenChongPeiYuVo | undefined;
  skills(id: number | string): ShenChongSkillVo | undefined;
  inspiring(step: number): ShenChongGuWuVo | undefined;
}

interface Pet {
  level: number;
  /** Steps of cultivation. */
  enhance: number;
}

export const petRulesBy = (rows: Rows) => ({
  /** The next level costs pets of the same kind. */
  level(kind: number, quality: number, level: number): Cost {
    const row = rows.levels(level, quality);
    return row && !row.max_level ? { price: `[pet:${kind}:1]`, times: row.cost } : atEnd;
  },
  cultivation(quality: number, { level, enhance }: Pet): Cost {
    const row = rows.cultivation(quality, enhance);
    if (!row || row.max_cultivate) return atEnd;
    if (level < row.evolve_need) return { refusal: Codes.petTooYoung };
    return { price: (enhance + 1) % STEPS_OF_SHAPE ? row.cultivate_cost : row.evolve_cost };
  },

  /** What a pet gives. `inspired` is the level of inspiration of its group. */
  gains(quality: number, { level, enhance }: Pet, skills: readonly (number | string)[], inspired: number): Values {
    const sums: Values = {};
    add(sums, rows.levels(level, quality)?.effect);
    add(sums, rows.cultivation(quality, enhance)?.effect);
    if (enhance >= STEPS_OF_SHAPE)
      add(sums, rows.cultivation(quality, enhance - (enhance % STEPS_OF_SHAPE))?.evolve_effect);
    for (const skill of skills) add(sums, rows.skills(skill)?.effect);
    add(sums, rows.inspiring(inspired)?.inspire);
    for (const key of MAIN) {
      const percent = sums[`${key}_percent`];
      if (!percent || !sums[key]) continue;
      sums[key] = Math.ceil((sums[key] * (10_000 + percent)) / 10_000);
      delete sums[`${key}_percent`];
    }
    return sums;
  },
});
