import type { Family } from './skillWords';

/** The player's two figures. They load before the clips of great skills, so their attacks use none of those clips. */
const LEADS = [0, 1];

/**
 * Motions and lights by which players recognise great heroes. `charges` and `flights` in the battle's stage play them;
 * other lights fall from the sky or rise from the ground.
 */
const ways: Record<string, number[]> = {
  leap: [...LEADS, 1091, 1099, 1111, 1114, 1115],
  dive: [1073, 1093, 1096, 1110],
  blink: [1043, 1082, 1097, 1109],
  pass: [1095, 1104],
  whirl: [1100],
  ram: [1042, 1065, 1068, 1105, 1107],
  flies: [1072, 1092, 1108, 1113, 1120],
  lobs: [1026, 1052, 1103],
  hops: [1078],
  runs: [1098, 1117, 1118],
  falls: [1067, 1076, 1079, 1102, 1106, 1119],
  rises: [1101, 1112, 1116],
};
export const ownBlows = new Map(
  Object.entries(ways).flatMap(([move, heroes]) => heroes.map((hero): [number, string] => [hero, move])),
);

/** Lights that fly to the target. All others begin at the target. */
const sent = ['flies', 'lobs', 'hops', 'runs'];

/** Columns of the common attack that differ for a great hero. */
export function ownBlow(hero: number, family: Family) {
  const move = ownBlows.get(hero);
  if (!move || LEADS.includes(hero)) return { move };
  const isSent = sent.includes(move);
  return { move, pic: isSent ? `fei_${family}` : '', pic_name: `jn_${family}`, effect_number: Number(isSent) };
}
