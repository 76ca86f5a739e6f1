import { type Attribute, getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import type { IItemDisplay } from '../../core/hooks';
import { openSockets, type Piece } from './EquipData';
import { SOCKETS } from './rules';
import { EquipjewelDefinition, EquipReiningDefinition, EquipStarDefinition, EquipUpDefinition } from './tables';

// The four ways in which a piece grows, in the order of the window's tabs: enhancing, refining, gems, stars.

export const [ENHANCE, REFINE, GEMS, STARS] = [0, 1, 2, 3];

/** How far a piece has come in one of the ways to grow, and what the next step takes. */
export interface Growth {
  level: number;
  max: number;
  /** What the piece has by it now, and after the next step. Percentages come as such, unlike in the tables. */
  now: Attribute[];
  next: Attribute[];
  costs: IItemDisplay[];
}

export const gemsOf = ({ jewels }: Piece): number[] => jewels.split(';').slice(1).map(Number);

interface Way {
  level: number;
  max: number;
  /** What each level adds, and how much of that counts on this piece. */
  gains: Attribute[];
  share?: number;
  costs: (string | undefined)[];
}

const ways: ((piece: Piece, socket: number) => Way)[] = [
  (piece) => {
    const { effect, cost } = EquipUpDefinition.instance.getVo(piece.type, piece.quality);
    return { level: piece.enhanceLv, max: piece.level_max, ...molded(piece, effect), costs: [cost] };
  },
  (piece) => {
    const { effect, cost } = EquipReiningDefinition.instance.getVo(piece.type, piece.quality);
    return { level: piece.refiningLv, max: piece.refine_max, ...molded(piece, effect), costs: [cost] };
  },
  (piece, socket) => {
    const { effect, cost } = EquipjewelDefinition.instance.getVo(socket);
    return { level: gemsOf(piece)[socket - 1], max: piece.gem_max, gains: firstOf(effect), costs: [cost] };
  },
  ({ type, quality, stage, startLv, star_max }) => {
    const { effect, cost, cost2 } = EquipStarDefinition.instance.getVo(type, quality, stage);
    // A value, and a percentage of another.
    const gains = getAttributesArray(effect).map(([key, gain], k): Attribute => [key, k ? gain / 100 : gain]);
    return { level: startLv, max: star_max, gains: gains.slice(0, 2), costs: [cost2, cost] };
  },
];

const firstOf = (effect: string): Attribute[] => getAttributesArray(effect).slice(0, 1);
const molded = (piece: Piece, effect: string) => ({ gains: firstOf(effect), share: piece.moldFactor() });

/** `socket` is that of the gem, from 1. */
export function growthOf(piece: Piece, tab: number, socket: number): Growth {
  const { level, max, gains, share = 1, costs } = ways[tab](piece, socket);
  // The share comes last: 6 * 0.9 * 45 is a trace more than 243.
  const at = (level: number) => gains.map(([key, value]): Attribute => [key, Math.ceil(value * level * share)]);
  // Only the first entry of a price counts, multiplied by the level that it leads to.
  const prices = costs.flatMap((cost) => getRewards(cost, level + 1).slice(0, 1));
  return { level, max, now: at(level), next: at(level + 1), costs: prices };
}

export const starChance = ({ startLv }: Piece): string => tunedText(Tuning.pieceStarChances).split(';')[startLv] ?? '';

/** Resonance: four pieces that have all grown strengthen each other, more with every ten levels. */
interface Resonance {
  tier: number;
  /** Whether none of them has a further level. */
  isTop: boolean;
}

const resonating: { level: (piece: Piece) => number; max: 'level_max' | 'refine_max' | 'gem_max' }[] = [
  { level: ({ enhanceLv }) => enhanceLv, max: 'level_max' },
  { level: ({ refiningLv }) => refiningLv, max: 'refine_max' },
  { level: (piece) => Math.min(...gemsOf(piece)), max: 'gem_max' },
];

/** The level that all four pieces need for a tier. */
export const levelOfTier = (tier: number): number => 10 * tier;

/** The resonance of what a hero wears, slot by slot. Stars don't resonate. */
export function resonanceOf(worn: (Piece | undefined)[], tab: number): Resonance {
  const kind = resonating[tab];
  const pieces = worn.filter((piece) => piece !== undefined);
  if (!kind || pieces.length < worn.length) return { tier: 0, isTop: false };
  const least = Math.min(...pieces.map(kind.level));
  return {
    tier: Math.floor(least / levelOfTier(1)),
    isTop: least >= Math.max(...pieces.map((piece) => piece[kind.max])),
  };
}

/** The socket to go on with after a gem has grown: the next whose gem can be paid, or else one that is not at its end. */
export function nextSocket(piece: Piece, socket: number): number {
  const order = SOCKETS.map((_, k) => ((socket - 1 + k) % SOCKETS.length) + 1);
  const payable = openSockets(piece) ?? {};
  return order.find((one) => payable[one - 1]) ?? order.find((one) => gemsOf(piece)[one - 1] < piece.gem_max) ?? socket;
}
