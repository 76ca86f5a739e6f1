// When events are on. In each lane one turn follows the other for eight weeks of a game server: so every lane always has
// something, no place is wanted twice, and each week brings what the weeks before hadn't.

/** Halls, joined by "+", and for how many days: "12+15:7". A turn without halls is a rest. */
export const lanes = [
  // Window 247: a game that can be played for nothing, something for gold, and two offers for money
  '65:4 55:4 36:3 37:4 65:3 36:4 37:3 65:3 56:4 37:4 65:3 55:4 36:3 65:4 37:3 36:3',
  '38:5 59:7 29:5 48:7 30:5 116:5 117:5 64:7 38:5 29:5',
  '28:4 110:4 41:4 1039:5 61:4 40:4 1040:5 111:4 47:4 1041:5 62:4 1042:5 1043:4',
  '26:5 92:9 114:5 50:5 93:9 107:5 115:4 94:10 108:4',
  // Windows 232 and 234
  '12+15:7 17+18:7 17:7 17+18:7',
  ':4 1012:7 72+1013:7 :7 13+1011:7 72+1013:7 1012:7 :10',
  // Games to find on the second day: the hill goes by how far a player has come, so nobody climbs it on the first one
  ':1 54:3 :52',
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
export const later: Record<number, number> = { 36: 120, 37: 121, 55: 122, 84: 123, 1058: 123, 1059: 123, 1060: 123 };

const [BEAST, HILL, BEACH] = ['53', '54', '33+34+39'];
const [NEW_YEAR, LANTERNS, FLOWERS, FULL_MOON] = ['81+84+85', '82+1058+113', '83+1060+113', '112+1059+85'];
/** Wheels in window 247 for a feast that has none. */
const [WINTER, SPRING, SUMMER, AUTUMN] = ['91', '88', '89', '90'];

/**
 * Feasts by season, from winter on: the first for a game server's first days, then one a week. The second, the fifth and the
 * seventh have no wheel in any season: then the other wheels have their turns, so that no day has two alike. Nor is the fifth
 * one of the first two.
 */
export const feasts = [
  [NEW_YEAR, `${BEAST}+${WINTER}`, LANTERNS, FULL_MOON, `${HILL}+123+85`, FLOWERS, BEAST, LANTERNS],
  [FLOWERS, `${HILL}+${SPRING}`, LANTERNS, FLOWERS, HILL, LANTERNS, HILL, FLOWERS],
  [FLOWERS, `${BEACH}+${SUMMER}`, FULL_MOON, FLOWERS, HILL, FULL_MOON, BEACH, FLOWERS],
  [FULL_MOON, `${HILL}+${AUTUMN}`, LANTERNS, FULL_MOON, HILL, LANTERNS, HILL, FULL_MOON],
];

/**
 * What players look forward to: they are told of these a few days before, of the first in this list where several begin at once.
 * All of it can be played for nothing.
 */
export const games = [53, 54, 81, 82, 83, 84, 112, 33, 65, 55, 122, 56, 36, 120, 37, 121, 74];
