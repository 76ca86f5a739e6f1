import { Functions } from '../../config/functions';

// What client and server know alike.

/** The day of a game server from which events and eggs hold more: it begins the fifth week. */
export const SECOND_MONTH = 29;

/** Shops whose goods lie in the golden eggs of a young game server, and of one in its second month. */
const EGG_SHOP = 20;
const LATER_EGG_SHOP = 124;
/** The shop for the eggs of a day: that of the `event` while there is one, else by the age of the game server. */
export const eggShop = (event: number, day: number): number =>
  event || (day < SECOND_MONTH ? EGG_SHOP : LATER_EGG_SHOP);

/** What the number of a pack's gift has more than that of the pack. */
export const GIFT_OFFSET = 100;

/** The group of the prizes that are shown beside the board, and told to everybody. */
export const RARE_GROUP = 1;

/** Keys that open a lucky box, and how many of them a day brings. */
export const KEYS_OF_BOX = 10;
export const KEYS_A_DAY = 5;
/**
 * What brings a key the first time on a day, as the server names deeds, and the functions that lead there, each with its tab
 * where it needs one. Events among them are on by turns.
 */
export const keyGames: ReadonlyMap<string, string> = new Map([
  ['contest', `${Functions.climbing};${Functions.yearBeast};${Functions.summer}`],
  ['luck', `${Functions.goldenEggs},4`],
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

/** Places in which golden eggs lie. */
export const EGG_PLACES = 10;
/** Stands for all of them where a blow names its place. */
export const ALL_EGGS = 100;
/** They are painted by their place: plain, with a red line, with blue dots. */
const PAINTS = 3;
export const paintOf = (place: number): number => place % PAINTS;
/** How many times as often a painted egg holds the prizes whose `tab` names its paint. */
export const LIKED_FACTOR = 3;
