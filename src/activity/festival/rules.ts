import { Chests } from '../../config/chests';
import { Halls } from '../../config/halls';
import { some } from '../../config/items';

/** Chests on the summer beach, free or for gold: types of the table "hd_summer_monster". */
export const [FREE, PAID] = [3, 4];

/** The companies in which guests of the beach come to a fight. A guest is only hurt if it is alone. */
export const Companies = { family: 0, friends: 1, crowd: 2, hurt: 3 } as const;
export type Company = (typeof Companies)[keyof typeof Companies];
/** The kind of guest that comes along with a guest of another kind. Both are rows of "hd_summer_monster". */
export const friendOf = (guest: number): number => (guest > 1 ? guest - 1 : 2);

/** How many steps of the feast are shown together. The last of them has a chest. */
export const STEPS_SHOWN = 5;

/** Faces of the nine cards before a climber's fight. The last one combines the best of two others. */
export const climbersCards = [1, 1, 2, 2, 3, 3, 4, 4, 5];

interface Luck {
  /** Percent of attack and defence that the foes lose. */
  weaker?: number;
  /** Percent that the team gains. */
  stronger?: number;
  /** Factor for the lucky slips that the fight brings. */
  slips?: number;
  /** Whether the team's great skills are ready from the beginning. */
  isFurious?: boolean;
}

/** The effect of each card in the fight, by its face. */
export const climbersLuck: Record<number, Luck> = {
  1: { weaker: 20 },
  2: { stronger: 15 },
  3: { isFurious: true },
  4: { slips: 2 },
  5: { slips: 3, isFurious: true },
};

/** Each layer adds this part of the first layer's slips. */
const MORE_PER_LAYER = 0.12;
/** Layers that everybody can climb on the first evening. */
export const EASY_LAYERS = 5;

/** Lucky slips for climbing a layer. Players who are further in the campaign, or higher on the hill, get more. */
export const slipsFor = ({ dungeonId }: { dungeonId: number }, layer: number): number =>
  Math.round((40 + dungeonId / 12) * (1 + MORE_PER_LAYER * (layer - 1)));
/**
 * The part of a layer's slips that a sweep brings, and so does a lost fight in which the foes have hardly any health
 * left. So it pays to try the next layer.
 */
const WITHOUT_CLIMBING = 0.75;
export const slipsForSweep = (player: { dungeonId: number }, layer: number): number =>
  Math.round(WITHOUT_CLIMBING * slipsFor(player, layer));

/** Whether lucky slips buy some goods on a day of the game server. A hero's `group` is the day on which he joins. */
export const isForClimbers = ({ group = 0 }: { group?: number }, day: number): boolean => group <= day;

interface BeastHunt {
  /** How many beasts players can drive off with the crackers of one day, at least. */
  perDay: number;
  /** The type of its chests. */
  chests: number;
  /** Crackers that the first deed of each kind brings on a day. */
  crackers: string;
}

/** The events with the New Year beast. From a game server's second month on, players get more crackers. */
export const beastHunts: Record<number, BeastHunt> = {
  [Halls.yearBeast]: { perDay: 2, chests: Chests.newYearBeast, crackers: some({ hd_paozhang1: 4, hd_paozhang2: 1 }) },
  [Halls.laterYearBeast]: {
    perDay: 3,
    chests: Chests.laterYearBeast,
    crackers: some({ hd_paozhang1: 4, hd_paozhang2: 2 }),
  },
};

/** The beasts in the order in which they come. Each fears one kind of cracker: 1 is the smallest, 3 the fireworks. */
const yearBeasts = [
  { figure: 'nian1_l', fears: 2 },
  { figure: 'nian2_l', fears: 1 },
  { figure: 'nian3_l', fears: 3 },
];
/** The beast that a player meets after a number of others. */
export const yearBeastAfter = (driven: number) => yearBeasts[driven % yearBeasts.length];
/** Factor for the damage of the crackers that a beast fears. */
export const FEARED_DAMAGE = 2;
