// What client and server know alike.

/** The day of a game server from which events and eggs hold more: it begins the fifth week. */
export const SECOND_MONTH = 29;

const [EGGS, LATER_EGGS] = [20, 124];

/** The shop whose goods lie in the golden eggs: on its days that of the event, else by the age of the game server. */
export const eggShop = (event: number, day: number): number => event || (day < SECOND_MONTH ? EGGS : LATER_EGGS);

/** A pack's gift has the number of the pack and a hundred more. */
export const GIFT = 100;

/** The group of the prizes that are shown beside the board, and told to everybody. */
export const RARE = 1;

/** Keys that open a lucky box. */
export const KEYS = 10;

/** Places in which golden eggs lie. */
export const EGG_PLACES = 10;
/** They are painted by their place: plain, with a red line, with blue dots. */
const PAINTS = 3;
export const paintOf = (place: number): number => place % PAINTS;
/** How many times as often a painted egg holds the prizes whose `tab` names its paint. */
export const LIKED = 3;
