import { atEnd, type Cost } from '../../config/growth';
import type { ArmsLevelVo, ShenBingVo } from './tables';

// What each step of a weapon costs. The server charges these prices, and the client shows them beforehand.

export const LAST_ENHANCING = 30;
export const LAST_REFINING = 20;

export type Track = 'enhance' | 'refine' | 'star';

interface Rows {
  levels(level: number, quality: number): ArmsLevelVo | undefined;
  mostStars(): number;
}

/** The price of the next level in one of the three ways of growth. All three levels are 1 when a weapon wakes. */
export const weaponCostsBy =
  (rows: Rows) =>
  ({ quality, activation }: Pick<ShenBingVo, 'quality' | 'activation'>, track: Track, level: number): Cost => {
    const next = rows.levels(level + 1, quality);
    if (track === 'enhance') return level < LAST_ENHANCING ? { price: next?.str_consume } : atEnd;
    if (track === 'refine') return rows.levels(level, quality)?.ref_max ? atEnd : { price: next?.ref_consume };
    // Stars cost more of the seals that have woken the weapon.
    const seal = activation.split(';')[0].replace(/\d+\]$/, '1]');
    return next && level < rows.mostStars() ? { price: seal, times: next.star_consume } : atEnd;
  };
