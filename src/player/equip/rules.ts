import type { Cost } from '../../config/growth';
import type { EquipjewelVo, EquipReiningVo, EquipUpVo, EquipVo } from './tables';

// Which pieces fit which hero, and what their steps cost. The server charges these prices, and the client shows them
// beforehand.

/** The mold of pieces that fit every hero, and of heroes whom every piece fits. */
export const FITS_ALL = 4;
export const canWear = ({ mold }: Pick<EquipVo, 'mold'>, { e_mold }: { e_mold: number }): boolean =>
  mold === e_mold || mold === FITS_ALL || e_mold === FITS_ALL;

/** The growth of a single piece. `jewels` has the levels of its gems. */
interface Grown {
  enhanceLv: number;
  refiningLv: number;
  startLv: number;
  jewels: string;
}
/** Whether the piece has no growth yet. Only such a piece can inherit. */
export const isPlain = ({ enhanceLv, refiningLv, startLv, jewels }: Grown): boolean =>
  !(enhanceLv || refiningLv || startLv || /[1-9]/.test(jewels));

/** The share of the gains of enhancing and refining that counts for a piece. `percents` lists it by mold. */
export const shareOfMold = (mold: number, percents: string): number =>
  mold === FITS_ALL ? 1 : Number(percents.split(';')[mold - 1]) / 100;

interface Rows {
  enhancing(type: number, quality: number): EquipUpVo | undefined;
  refining(type: number, quality: number): EquipReiningVo | undefined;
  gems(socket: number): Pick<EquipjewelVo, 'cost'> | undefined;
}

type Piece = Pick<EquipVo, 'type' | 'quality' | 'level_max' | 'refine_max' | 'gem_max'>;

/** The price of a step: its first entry, multiplied by the level that it leads to. */
const byLevel = (level: number, { cost = '' } = {}): Cost => ({ price: cost.split(';')[0], times: level + 1 });

/** Prices of each way of growth, for the step up from a level. */
export const pieceRulesBy = (rows: Rows) => ({
  /** `lord` is the player's level. Enhancing goes up to twice that level. */
  enhancing({ type, quality, level_max }: Piece, level: number, lord: number): Cost {
    if (level >= level_max) return { refusal: 1501 /* 装备已强化到顶级 */ };
    return level < lord * 2 ? byLevel(level, rows.enhancing(type, quality)) : { refusal: 100308 /* 强化等级不能超… */ };
  },
  refining: ({ type, quality, refine_max }: Piece, level: number): Cost =>
    level < refine_max ? byLevel(level, rows.refining(type, quality)) : { refusal: 1502 /* 装备已精炼到顶级 */ },
  gem: ({ gem_max }: Piece, level: number, socket: number): Cost =>
    level < gem_max ? byLevel(level, rows.gems(socket)) : { refusal: 1504 /* 宝玉已镶嵌到顶级 */ },
});

/** Slots of equipment. */
export const SLOTS = [1, 2, 3, 4];

/** Sockets of a piece. */
export const SOCKETS = [1, 2, 3, 4];
