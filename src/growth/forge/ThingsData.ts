import { BagData, type HeldItem } from '../../player/bag/BagData';
import { EquipData, type Piece } from '../../player/equip/EquipData';
import { isPlain } from '../../player/equip/rules';
import type { HeroVo } from '../../player/hero/HeroVo';
import { LAST_LEAD } from '../../player/hero/rules';
import { RoleData } from '../../player/RoleData';
import { LifeStarData } from '../lifeStars/LifeStarData';
import type { LifeStarVo } from '../lifeStars/tables';
import { ShenChongData } from '../pets/ShenChongData';
import type { ShenChongVo } from '../pets/tables';
import { BaoWuData } from '../treasures/BaoWuData';
import type { BaoWuVo } from '../treasures/tables';
import { LAST_HERO_GRADE, LAST_PIECE_GRADE } from './rules';

// Things in the player's bags that the forge can melt or renew.

/** Kinds of things in the forge, with the server's numbers. */
export const [HEROES, EQUIPMENT, STARS, TREASURES, PETS, BLUEPRINTS] = [1, 2, 3, 4, 5, 6] as const;
/** Kind of the items that are blueprints. */
export const BLUEPRINT_ITEMS = 2;

interface Things {
  [HEROES]: HeroVo;
  [EQUIPMENT]: Piece;
  [STARS]: LifeStarVo;
  [TREASURES]: BaoWuVo;
  [PETS]: ShenChongVo & { id: number };
  [BLUEPRINTS]: HeldItem;
}
export type Kind = keyof Things;
export type Thing = Things[Kind];

interface Rules<T> {
  /** The word for the kind in requests, and in the table of what melting returns. */
  word: string;
  bag: () => T[];
  canMelt?: (thing: T) => boolean;
  /** Whether the thing has growth that can come back. */
  canRenew?: (thing: T) => boolean;
  /** Whether the player doesn't need the thing. The furnace offers such things by itself. */
  isIdle?: (thing: T) => boolean;
  /** The order of the list: these numbers are compared one after another, the smaller first. */
  order: ((thing: T) => number)[];
}

/** The furnace offers only heroes and equipment below these grades by itself. */
const [GOOD_HERO_GRADE, GOOD_PIECE_GRADE] = [6, 5];

const isFree = ({ heroId, quality, defCity }: HeroVo): boolean =>
  heroId > LAST_LEAD && quality <= LAST_HERO_GRADE && !(defCity > 0);
export const isNeverRaised = (hero: HeroVo): boolean => hero.isNew() && !hero.stages && !hero.defLtCnt;
/** Whether the thing is a hero who is hard to get. Players are asked before they melt or renew such heroes. */
export const isGoodHero = (thing: Thing): thing is HeroVo => 'heroId' in thing && thing.quality >= GOOD_HERO_GRADE;

const rules: { [K in Kind]: Rules<Things[K]> } = {
  [HEROES]: {
    word: 'hero',
    bag: () => RoleData.instance.bagHeroList,
    canMelt: isFree,
    canRenew: (hero) => isFree(hero) && !isNeverRaised(hero),
    isIdle: (hero) => isFree(hero) && isNeverRaised(hero) && hero.quality < GOOD_HERO_GRADE,
    order: [({ quality }) => quality, ({ heroId }) => heroId, ({ level }) => level],
  },
  [EQUIPMENT]: {
    word: 'equip',
    bag: () => EquipData.instance.bagEquipList,
    canMelt: ({ quality }) => quality <= LAST_PIECE_GRADE,
    canRenew: (piece) => piece.quality <= LAST_PIECE_GRADE && !isPlain(piece),
    isIdle: (piece) => isPlain(piece) && piece.quality < GOOD_PIECE_GRADE,
    order: [({ quality }) => quality, ({ itemId }) => itemId],
  },
  [STARS]: {
    word: 'star',
    bag: () => LifeStarData.instance.bagList,
    canRenew: ({ lv }) => lv > 1,
    order: [({ quality }) => quality, ({ itemId }) => itemId, ({ lv }) => lv],
  },
  [TREASURES]: {
    word: 'treasure',
    bag: () => BaoWuData.instance.bagBaowuList,
    canMelt: () => true,
    canRenew: ({ enhanceLv, castLv }) => enhanceLv > 0 || castLv > 0,
    order: [({ quality }) => quality, ({ baowuId }) => baowuId],
  },
  [PETS]: {
    word: 'pet',
    bag: () => ShenChongData.instance.shenChBagList as Things[5][],
    canMelt: () => true,
    order: [({ quality }) => quality, ({ itemId }) => itemId],
  },
  [BLUEPRINTS]: {
    word: 'item',
    bag: () => BagData.instance.getitem(BLUEPRINT_ITEMS),
    canMelt: () => true,
    order: [({ itemId }) => itemId],
  },
};

const rulesOf = (kind: number) => rules[kind as Kind] as Rules<Thing>;
export const wordOf = (kind: number): string => rulesOf(kind).word;

/** Compares two things by several numbers, the smaller first. */
export const by =
  <T>(...keys: ((thing: T) => number)[]) =>
  (a: T, b: T): number =>
    keys.reduce((order, key) => order || key(a) - key(b), 0);

/** Things that the player can melt or renew, with the chosen ones first. */
export function thingsOf(kind: number, deed: 'canMelt' | 'canRenew', chosen: readonly Thing[] = []): Thing[] {
  const { bag, [deed]: can, order } = rulesOf(kind);
  const isChosen = ({ id }: Thing): number => (chosen.some((one) => one.id === id) ? 0 : 1);
  return can
    ? bag()
        .filter(can)
        .sort(by(isChosen, ...order))
    : [];
}

/**
 * Things that the furnace offers to melt by itself, the newest first. Blueprints are offered if their stage is marked.
 */
export function idleOf(kind: number, stages: readonly number[]): Thing[] {
  const { bag, isIdle } = rulesOf(kind);
  const all = bag().toReversed();
  if (kind === BLUEPRINTS) return (all as HeldItem[]).filter(({ e_stage }) => stages.includes(e_stage));
  return isIdle ? all.filter(isIdle) : [];
}
