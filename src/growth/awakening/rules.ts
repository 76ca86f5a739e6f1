import { add, atEnd, type Cost, stepsTo, type Values } from '../../config/growth';
import { Codes } from '../../core/text/codes';
import type { HeroAwakenSoarVo, HeroAwakenVo } from './tables';

// What awakening costs and gives. The server applies these rules, and the client tells players the results beforehand.

/** Grade from which heroes can awaken. */
export const LEAST_AWAKENED_GRADE = 6;
/** How many steps make a layer. */
export const STEPS_OF_LAYER = 5;

interface Rows {
  steps(job: number, level: number): HeroAwakenVo | undefined;
  soaring(quality: number, level: number): HeroAwakenSoarVo | undefined;
}

interface Hero {
  awakenLv: number;
  soarLv: number;
  /** How often the hero has advanced. */
  stages: number;
}

/** Steps until the light behind a hero changes. */
const STEPS_OF_AURA = 10;
/** The clip of the light behind a hero who has awakened, or '' before the first layer is full. */
export const auraOf = (awakenLv: number): string =>
  awakenLv < STEPS_OF_LAYER ? '' : `juexingtexiao${Math.ceil(awakenLv / STEPS_OF_AURA)}`;

/** Whether the next step begins a layer. */
export const beginsLayer = ({ awakenLv }: { awakenLv: number }): boolean => (awakenLv + 1) % STEPS_OF_LAYER === 0;

export const awakeningRulesBy = (rows: Rows) => ({
  /** `jade` is the item number of the hero's own jades, which each new layer costs. */
  next({ awakenLv, stages }: Hero, job: number, jade: number): Cost {
    const next = rows.steps(job, awakenLv + 1);
    if (!next) return atEnd;
    if (stages < next.evolve) return { refusal: Codes.fewAdvances };
    return next.level % STEPS_OF_LAYER
      ? { price: next.level_cost.split(';')[0] }
      : { price: `[item:${jade}:1]`, times: next.layer_cost };
  },
  /** The row of the next step of soaring, if the hero has awakened far enough. */
  soaring({ soarLv, awakenLv }: Hero, quality: number): HeroAwakenSoarVo | undefined {
    const next = rows.soaring(quality, soarLv + 1);
    return next && awakenLv >= next.need_awaken ? next : undefined;
  },

  gains({ awakenLv, soarLv }: Omit<Hero, 'stages'>, job: number, quality: number): Values {
    const sums: Values = {};
    for (let level = 1; level <= stepsTo(awakenLv); level++) {
      const { level_effect, layer_effect } = rows.steps(job, level) ?? {};
      add(add(sums, level_effect), layer_effect);
    }
    return soarLv ? add(sums, rows.soaring(quality, soarLv)?.effect) : sums;
  },
});
