import { atEnd, type Cost } from '../../config/growth';
import type { ArmsLevelVo, ShenBingVo } from './tables';

// What the steps of weapons take: the server charges by it, and the client foretells it.

export const LAST_ENHANCING = 30;
export const LAST_REFINING = 20;

export type Track = 'enhance' | 'refine' | 'star';

interface Rows {
  levels(level: number, quality: number): ArmsLevelVo | undefined;
  mostStars(): number;
}

/** What the next level takes; all three begin at 1 when a weapon wakes. */
export const weaponCostsBy =
  (rows: Rows) =>
  ({ quality, activation }: Pick<ShenBingVo, 'quality' | 'activation'>, track: Track, level: number): Cost => {
    const next = rows.levels(level + 1, quality);
    if (track === 'enhance') return level < LAST_ENHANCING ? { price: next?.str_consume } : atEnd;
    if (track === 'refine') return rows.levels(level, quality)?.ref_max ? atEnd : { price: next?.ref_consume };
    // Stars take more of the seal that woke the weapon.
    const seal = activation.split(';')[0].replace(/\d+\]$/, '1]');
    return next && level < rows.mostStars() ? { price: seal, times: next.star_consume } : atEnd;
  };
