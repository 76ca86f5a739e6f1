import type { looks } from '../art/effects/looks';

/**
 * Great heroes are known by their plain blow: how they get to whom they strike, as `charges` and `flights` of the stage have it,
 * or what comes from sky and ground; and the sign that strikes, with its colour.
 */
export type OwnBlow = [move: string, sign: string, look: keyof typeof looks];

const lines = `
  0 leap
  1 leap
  1026 lobs double-fish ice
  1042 ram oak-leaf life
  1043 blink hood poison
  1052 lobs lotus-flower bloom
  1065 ram bull-horns stone
  1068 ram vine-flower life
  1072 flies musical-notes bloom
  1073 dive sea-dragon thunder
  1076 falls charged-arrow thunder
  1078 hops rabbit bloom
  1082 blink whirlpool-shuriken ice
  1095 pass bamboo life
  1067 falls crown fire
  1079 falls chess-king steel
  1091 leap earth-crack stone
  1092 flies butterfly fire
  1093 dive dragon-head gold
  1096 dive eagle-emblem fire
  1097 blink candle-light dark
  1098 runs three-leaves life
  1099 leap spiked-dragon-head thunder
  1100 whirl tornado dust
  1101 rises lotus dark
  1102 falls moon sun
  1103 lobs peach bloom
  1104 pass wave-strike ice
  1105 ram skull-shield dark
  1106 falls sun sun
  1107 ram sunbeams sun
  1108 flies winged-arrow sun
  1109 blink evil-moon dark
  1110 dive winged-shield steel
  1111 leap tiger-head gold
  1112 rises flowers bloom
  1113 flies carnival-mask life
  1114 leap volcano fire
  1115 leap sunrise sun
  1116 rises tree-growth life
  1117 runs big-wave ice
  1118 runs fox fire
  1119 falls ice-spear ice
  1120 flies comet-spark fire`;

export const ownBlows = new Map(
  lines
    .trim()
    .split('\n')
    .map((line): [hero: number, blow: OwnBlow] => {
      const [hero, ...blow] = line.trim().split(' ');
      return [Number(hero), blow as unknown as OwnBlow];
    }),
);

/** Name of the clip of a hero's own blow. */
export const clipOf = (hero: number): string => `blow_${hero}`;

/** Ways of missiles; all other signs show on the victim. */
const sent = ['flies', 'lobs', 'hops', 'runs'];

/** Columns of a plain blow that are different for a great hero. */
export function ownBlow(hero: number): { move?: string; pic?: string; pic_name?: string; effect_number?: number } {
  const [move, sign] = ownBlows.get(hero) ?? [];
  if (!sign) return { move };
  if (sent.includes(move!)) return { move, pic: clipOf(hero) };
  return { move, pic: '', pic_name: clipOf(hero), effect_number: 0 };
}
