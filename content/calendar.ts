// When events are on. In each lane one turn follows the other for four weeks of a game server: so every lane always has
// something, no place is wanted twice, and within four weeks everything has been there. The next four weeks begin in the
// third week: whoever comes back after a month finds another month.

/** Halls, joined by "+", and for how many days: "12+15:7". A turn without halls is a rest. */
const month = [
  // Window 247: packs, barter, recharging and spending, rebates, chance, what changes by the week
  '28:4 41:3 1039:3 40:3 1040:3 47:3 1041:3 1042:3 1043:3',
  '30:3 29:3 110:3 61:3 111:3 116:3 62:3 64:3 117:4',
  '26:5 114:5 50:5 107:5 115:4 108:4',
  '92:9 93:9 94:10',
  '55:3 88:3 36:4 56:3 89:3 65:3 90:3 37:3 91:3',
  '59:7 38:7 48:7 :7',
  // Windows 232 and 234
  '12+15:7 17+18:7 17:7 17+18:7',
  '21+1012:7 72+1013:7 21+13+1011:7 :7',
  // Windows of their own
  '54:7 33+34+39:7 53:7 81+82+83+84+85+112+113:7',
  '1018:7 1014:7 1015:7 96+97+98+99+100+101:7',
  '1020+1021+1022:7 1026+1027:7 1030+1031:7 1052+1053+1054+1055+1056+1057:7',
  // 1045 is a gift for who is still there on a server's fourth day
  '1045:5 1019:7 1035+1036:5 22:4 1046:3 1023:4',
  // The way of chests, and tasks that are done in time
  '103:14 103:14',
  '74:3 :4 74:3 :4 74:3 :4 74:3 :4',
];

/** The turns of a lane from its third week on, then those before. */
function turned(lane: string): string {
  const turns = lane.split(' ');
  let days = 0;
  const third = turns.findIndex((turn) => {
    days += Number(turn.split(':')[1]);
    return days > 14;
  });
  return [...turns.slice(third), ...turns.slice(0, third)].join(' ');
}
export const lanes = month.map((lane) => `${lane} ${turned(lane)}`);
