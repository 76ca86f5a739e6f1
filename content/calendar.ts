// When events are on. In each lane one turn follows the other for eight weeks of a game server: so every lane always has
// something, no place is wanted twice, and each week brings what the weeks before hadn't.

/** Halls, joined by "+", and for how many days: "12+15:7". A turn without halls is a rest. */
export const lanes = [
  // Window 247: a game that can be played for nothing, something for gold, and two offers for money
  '65:4 55:4 36:3 37:4 65:3 36:4 37:3 65:3 56:4 37:4 65:3 55:4 36:3 65:4 37:3 36:3',
  '38:5 59:7 29:5 48:7 30:5 116:5 117:5 64:7 38:5 29:5',
  '28:4 110:4 41:4 1039:5 61:4 40:4 1040:5 111:4 47:4 1041:5 62:4 1042:5 1043:4',
  '26:6 92:5 114:5 50:6 93:9 107:6 115:5 94:10 108:4',
  // Windows 232 and 234
  '12+15:7 17+18:7 17:7 17+18:7',
  ':4 1012:7 72+1013:7 :7 13+1011:7 72+1013:7 1012:7 :10',
  // Boxes to find on the second day
  ':1 21:10 21:7 :14 21:7 21:7 :10',
  // A window of their own, one after the other
  '1018:7 1026+1027:7 1030+1031:7 96+97+98+99+100+101:7 :7 1020+1021+1022:4 1015:3 1014:4 :3 1052+1053+1054+1055+1056+1057:7',
  // 1045 is a gift for players who are still there on a server's fourth day
  '1045:5 1019:7 1035+1036:5 22:4 1046:3 1023:4',
  // The way of chests, and tasks that are done in time
  '103:14',
  '74:3 :4',
];

/**
 * From a game server's fifth week on these events come in place of earlier ones: the same games, with prizes that are
 * worth something after a month.
 */
export const later: Record<number, number> = { 36: 120, 37: 121, 55: 122, 84: 123 };

const [BEAST, HILL, BEACH] = ['53', '54', '33+34+39'];
/**
 * Games with fights, from winter on: two take turns, so that each evening has one. Newcomers find the hill on their second
 * day, as it goes by how far a player has come.
 */
export const contests = [
  [BEAST, HILL],
  [BEAST, HILL],
  [BEACH, HILL],
  [BEACH, HILL],
];
export const FIRST_CONTEST = { halls: HILL, first: 2, last: 4 };
/** An evening more than the last chest and the greatest prize take. */
export const CONTEST_DAYS = 6;

/** A wheel, with the tasks that bring lanterns. */
const [NEW_YEAR, LANTERNS, FLOWERS, FULL_MOON] = ['81+85', '82+113', '83+113', '112+85'];
/** Who comes for lanterns: 酒酿 to newcomers, then 子夜, 曜华 and 蝶火, and 绯月 to those who stay for a month. */
const [BREWER, MIDNIGHT, SUNRISE, BUTTERFLY, MOON_FOX] = ['84', '1058', '1059', '1060', '123+85'];
/** Wheels in window 247 for a week without a feast. */
const [WINTER, SPRING, SUMMER, AUTUMN] = ['91', '88', '89', '90'];
const [LANTERN_FAIR, MOON_FAIR, FLOWER_FAIR] = [
  `${LANTERNS}+${MIDNIGHT}`,
  `${FULL_MOON}+${SUNRISE}`,
  `${FLOWERS}+${BUTTERFLY}`,
];

/**
 * Feasts by season, from winter on: the first for a game server's first days, then one a week. The second, the fifth and the
 * seventh have no wheel of their own in any season: then the other wheels have their turns, so that no day has two alike. The
 * seventh week is a rest, for which nobody has to save.
 */
export const feasts = [
  [`${NEW_YEAR}+${BREWER}`, WINTER, LANTERN_FAIR, MOON_FAIR, MOON_FOX, FLOWER_FAIR, '', LANTERN_FAIR],
  [`${FLOWERS}+${BREWER}`, SPRING, LANTERN_FAIR, FLOWER_FAIR, MOON_FOX, LANTERN_FAIR, '', FLOWER_FAIR],
  [`${FLOWERS}+${BREWER}`, SUMMER, MOON_FAIR, FLOWER_FAIR, MOON_FOX, MOON_FAIR, '', FLOWER_FAIR],
  [`${FULL_MOON}+${BREWER}`, AUTUMN, LANTERN_FAIR, MOON_FAIR, MOON_FOX, LANTERN_FAIR, '', MOON_FAIR],
];

/**
 * What players look forward to: they are told of these a few days before, of the first in this list where several begin at once.
 * All of it can be played for nothing.
 */
export const games = [53, 54, 81, 82, 83, 84, 112, 33, 65, 55, 122, 56, 36, 120, 37, 121, 74];
