import { add, atEnd, type Cost, type Values } from '../../config/growth';
import type { LifeStarLvVo, LifeStarVo } from './tables';

// What levels of life stars cost and give. The server applies these rules, and the client tells players the results
// beforehand.

type LevelRow = (level: number, quality: number) => Pick<LifeStarLvVo, 'str_consume'> | undefined;

export const starRulesBy = (rowOf: LevelRow) => ({
  /** Price of the next level. */
  level(level: number, quality: number): Cost {
    const price = rowOf(level, quality)?.str_consume;
    return price ? { price } : atEnd;
  },
  /** Adds what a star gives its wearer. */
  gains: (sums: Values, { effect }: Pick<LifeStarVo, 'effect'>, { lv }: Pick<LifeStarVo, 'lv'>): Values =>
    add(sums, effect, lv),
});

/** A hero's slots for life stars. */
export const SLOTS = [1, 2, 3, 4, 5, 6];
