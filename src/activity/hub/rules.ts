import { Functions } from '../../config/functions';

// Values that client and server share.

/** The first day of a game server's fifth week. From then on events and eggs have better prizes. */
export const SECOND_MONTH = 29;

/** Shops with the prizes of the golden eggs: on a new game server, and from its second month on. */
const EGG_SHOP = 20;
const LATER_EGG_SHOP = 124;
/**
 * The shop with a day's eggs. During an event it is the event's own, and otherwise it depends on the game server's age.
 */
export const eggShop = (event: number, day: number): number =>
  event || (day < SECOND_MONTH ? EGG_SHOP : LATER_EGG_SHOP);

/** The number of a pack's gift is higher than the pack's by this. */
export const GIFT_OFFSET = 100;

/** The group of rare prizes. They are shown beside the board, and all players hear of them. */
export const RARE_GROUP = 1;

/** Keys that open a lucky box, and how many of them a day brings. */
export const KEYS_OF_BOX = 10;
export const KEYS_A_DAY = 5;
/** Most hammers for eggs, or tokens for wishes, that deeds bring in a day. */
export const TOKENS_A_DAY = 5;
/**
 * Points for the exchange of the same days: those that each kind of deed brings the first time on a day, for how many
 * kinds a day, and how many of them a usual evening has.
 */
export const dailyPoints = { each: 20, most: 10, usual: 8 } as const;
/**
 * Deeds that bring a key the first time on a day, each with the functions where players can do them. The client leads
 * players only to events that are on.
 */
export const keyGames: ReadonlyMap<string, string> = new Map([
  ['contest', `${Functions.climbing};${Functions.yearBeast};${Functions.summer}`],
  ['luck', `${Functions.merryEggs};${Functions.goldenEggs}`],
  ['recruit', `${Functions.recruitment}`],
  ['boss', `${Functions.soloBosses}`],
  ['arena', `${Functions.arena}`],
  ['tower', `${Functions.tower}`],
  ['dungeon', `${Functions.dungeons}`],
  ['gauntlet', `${Functions.gauntlet}`],
  ['garden', `${Functions.garden}`],
  ['boat', `${Functions.boats}`],
  ['realm', `${Functions.realm}`],
  ['mine', `${Functions.mines}`],
]);

/** Number of golden eggs. */
export const EGG_PLACES = 10;
/** Stands for all eggs, in place of one egg's place. */
export const ALL_EGGS = 100;
/** Kinds of paint, by the egg's place: plain, with a red line, with blue dots. */
const PAINTS = 3;
export const paintOf = (place: number): number => place % PAINTS;
/** Prizes whose `tab` names an egg's paint are so many times as frequent in eggs with that paint. */
export const LIKED_FACTOR = 3;
