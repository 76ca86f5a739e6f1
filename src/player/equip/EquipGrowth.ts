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

/** The level of a piece in one way of growth, and what the next step costs. */
export interface Growth {
  level: number;
  max: number;
  /**
   * What the level adds to the hero, and what the next one will add. A percentage of 5 is 5 here; the tables write 500.
   */
  now: Attribute[];
  next: Attribute[];
  costs: IItemDisplay[];
}

export const gemsOf = ({ jewels }: Piece): number[] => jewels.split(';').slice(1).map(Number);

interface Way {
  level: number;
  max: number;
  /** What each level adds, and the share of it that counts for this piece. */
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
    // The first entry is a plain value, the second a percentage.
    const gains = getAttributesArray(effect).map(([key, gain], k): Attribute => [key, k ? gain / 100 : gain]);
    return { level: startLv, max: star_max, gains: gains.slice(0, 2), costs: [cost2, cost] };
  },
];

const firstOf = (effect: string): Attribute[] => getAttributesArray(effect).slice(0, 1);
const molded = (piece: Piece, effect: string) => ({ gains: firstOf(effect), share: piece.moldFactor() });

/** `socket` is the socket of the gem, from 1. The other ways of growth ignore it. */
export function growthOf(piece: Piece, tab: number, socket: number): Growth {
  const { level, max, gains, share = 1, costs } = ways[tab](piece, socket);
  // The share has to be the last factor: 6 * 0.9 * 45 is slightly more than 243, and would be rounded up.
  const at = (level: number) => gains.map(([key, value]): Attribute => [key, Math.ceil(value * level * share)]);
  // Only the first entry of a price counts, multiplied by the level that it leads to.
  const prices = costs.flatMap((cost) => getRewards(cost, level + 1).slice(0, 1));
  return { level, max, now: at(level), next: at(level + 1), costs: prices };
}

export const starChance = ({ startLv }: Piece): string => tunedText(Tuning.pieceStarChances).split(';')[startLv] ?? '';

/** Resonance: the four pieces of a hero strengthen each other. The piece with the lowest level decides how much. */
interface Resonance {
  tier: number;
  /** Whether all four pieces are at their highest level. */
  isTop: boolean;
}

const resonating: { level: (piece: Piece) => number; max: 'level_max' | 'refine_max' | 'gem_max' }[] = [
  { level: ({ enhanceLv }) => enhanceLv, max: 'level_max' },
  { level: ({ refiningLv }) => refiningLv, max: 'refine_max' },
  { level: (piece) => Math.min(...gemsOf(piece)), max: 'gem_max' },
];

/** The level that all four pieces need for a tier of resonance. */
export const levelOfTier = (tier: number): number => 10 * tier;

/** The resonance of the pieces that a hero wears. Stars have none. */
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

/**
 * The socket to choose after a gem has grown: the next one whose gem can be paid, or else the next one below its
 * highest level.
 */
export function nextSocket(piece: Piece, socket: number): number {
  const order = SOCKETS.map((_, k) => ((socket - 1 + k) % SOCKETS.length) + 1);
  const payable = openSockets(piece) ?? {};
  return order.find((one) => payable[one - 1]) ?? order.find((one) => gemsOf(piece)[one - 1] < piece.gem_max) ?? socket;
}
