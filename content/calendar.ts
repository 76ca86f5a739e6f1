// The calendar of events. Events of a lane follow each other for eight weeks of a game server. So every lane always has
// something new, no two events need the same place, and each week brings events that the weeks before hadn't.

/** A turn has the numbers of its halls and its length in days, as in "12+15:7". A turn without halls is a pause. */
export const lanes = [
  // Window 247: a game with free tries, an event for gold, and two offers for money
  '65:4 55:4 36:3 37:4 65:3 36:4 37:3 65:3 56:4 37:4 65:3 55:4 36:3 65:4 37:3 36:3',
  '38:5 59:7 29:5 48:7 30:5 116:5 117:5 64:7 38:5 29:5',
  '28:4 110:4 41:4 1039:5 61:4 40:4 1040:5 111:4 47:4 1041:5 62:4 1042:5 1043:4',
  '26:6 92:5 114:5 50:6 93:9 107:6 115:5 94:10 108:4',
  // Windows 232 and 234
  '12+15:7 17+18:7 17:7 17+18:7',
  ':4 1012:7 72+1013:7 :7 13+1011:7 72+1013:7 1012:7 :10',
  // The lucky boxes begin on the second day
  ':1 21:10 21:7 :14 21:7 21:7 :10',
  // Events with a window of their own
  '1018:7 1026+1027:7 1030+1031:7 96+97+98+99+100+101:7 :7 1020+1021+1022:4 1015:3 1014:4 :3 1052+1053+1054+1055+1056+1057:7',
  // Event 1045 is a gift for players who still play on the server's fourth day
  '1045:5 1019:7 1035+1036:5 22:4 1046:3 1023:4',
  // The chests' event, and timed tasks
  '103:14',
  '74:3 :4',
];

/**
 * From a game server's fifth week on, these events replace others: the same games, with prizes that are still worth
 * something after a month.
 */
export const later: Record<number, number> = { 36: 120, 37: 121, 84: 123 };

const [BEAST, HILL, BEACH] = ['53', '54', '33+34+39'];
/**
 * Events with fights, by season, beginning with winter. Two events take turns in each season, so that one is on every
 * day. The first event begins on a game server's second day: the hill gets harder with a player's progress, and on the
 * first day nobody has made any.
 */
export const contests = [
  [BEAST, HILL],
  [BEAST, HILL],
  [BEACH, HILL],
  [BEACH, HILL],
];
/**
 * From a game server's second month on, the beach is open beside the beast. So every player finds one of them new, in
 * whatever season they have begun.
 */
export const laterContests = [`${BEAST}+${BEACH}`, HILL];
export const FIRST_CONTEST = { halls: HILL, first: 2, last: 4 };
/** Length of a turn. The best prizes take one day less: `server/activity/goals.test.ts`. */
export const CONTEST_DAYS = 6;

/** Wheels, each with the tasks that bring lanterns. */
const [NEW_YEAR, LANTERNS, FLOWERS, FULL_MOON] = ['81+85', '82+113', '83+113', '112+85'];
/** Exchanges, named after the hero that lanterns buy there: 酒酿, 子夜, 曜华, 蝶火 and, after a month, 绯月. */
const [BREWER, MIDNIGHT, SUNRISE, BUTTERFLY, MOON_FOX] = ['84', '1058', '1059', '1060', '123+85'];
/** Wheels for window 247 while a feast brings none of its own. */
const [WINTER, SPRING, SUMMER, AUTUMN] = ['91', '88', '89', '90'];
const [LANTERN_FAIR, MOON_FAIR, FLOWER_FAIR] = [
  `${LANTERNS}+${MIDNIGHT}`,
  `${FULL_MOON}+${SUNRISE}`,
  `${FLOWERS}+${BUTTERFLY}`,
];

/**
 * Feasts by season, beginning with winter. The first one is for a game server's first days, then each week has its own.
 * The second, fifth and seventh have no wheel in any season, so the other wheels take turns, and no day has two similar
 * ones. The seventh week has no feast at all.
 */
export const feasts = [
  [`${NEW_YEAR}+${BREWER}`, WINTER, LANTERN_FAIR, MOON_FAIR, MOON_FOX, FLOWER_FAIR, '', LANTERN_FAIR],
  [`${FLOWERS}+${BREWER}`, SPRING, LANTERN_FAIR, FLOWER_FAIR, MOON_FOX, LANTERN_FAIR, '', FLOWER_FAIR],
  [`${FLOWERS}+${BREWER}`, SUMMER, MOON_FAIR, FLOWER_FAIR, MOON_FOX, MOON_FAIR, '', FLOWER_FAIR],
  [`${FULL_MOON}+${BREWER}`, AUTUMN, LANTERN_FAIR, MOON_FAIR, MOON_FOX, LANTERN_FAIR, '', MOON_FAIR],
];
