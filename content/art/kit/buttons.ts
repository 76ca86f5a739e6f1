/*
 * Draws buttons and a checkbox as layered SVG shapes. The kind of a button picks one base colour,
 * from which its lighter and darker parts are derived, so a kind needs no more than that colour. A
 * medal is a round button of radius 28 with a library icon, scaled from a 60-unit square.
 */
import { dark, GOLD, INK, light } from '../brush/colour';
import { dot, flat, line, pen, rect, rod } from '../brush/ink';
import { inlay } from '../brush/lettering';
import { at, over } from '../brush/place';
import { AMBER, BLUE, CREAM, GAIN, GREEN, RED } from './colours';
import { notched } from './panels';

/**
 * Kind is taken from these keys, so a colour added here is at once a valid kind.
 */
const kinds = {
  main: RED,
  claim: GREEN,
  second: BLUE,
  pay: AMBER,
  off: '#9a9188',
  violet: '#8a55c0',
  lacquer: '#7a3422',
};
export type Kind = keyof typeof kinds;

/** A wide button, 84 by 64. Its lower edge shows its thickness; a pressed button sinks into that edge. */
export const button = (kind: Kind, isDown: boolean) => {
  const color = kinds[kind];
  const face = [
    rect(2, 2, 80, 56, 16, GOLD, pen(2.5)),
    line('M16 5 H68', light(GOLD, 0.7), 2),
    flat(notched(7, 7, 70, 46, 7), color, 2.2),
    line('M20 13 H64', light(color, 0.55), 4),
    line('M18 49 H66', dark(color, 0.3), 4),
  ];
  // The edge ends at y 64 and the face at 58, so 6 units show. Pressing moves the face down 5,
  // which leaves 1.
  return over(rect(2, 2, 80, 62, 16, dark(color, 0.55), pen(4)), at(0, isDown ? 5 : 0, face));
};

/**
 * Strokes around the point 0 0. The dot of help is a line of no length, which SVG paints only with
 * round or square ends.
 */
const signs = {
  back: 'M6 -12 L-7 0 L6 12',
  next: 'M-6 -12 L7 0 L-6 12',
  go: 'M-5 -8 L4 0 L-5 8',
  close: 'M-9 -9 L9 9 M9 -9 L-9 9',
  plus: 'M-8 0 H8 M0 -8 V8',
  minus: 'M-8 0 H8',
  help: 'M-6 -6 Q-6 -13 0 -13 Q7 -13 7 -6 Q7 -1 0 2 V4 M0 11 V11',
  home: 'M-11 0 L0 -10 L11 0 M-7 0 V10 H7 V0',
  sound: 'M-11 -4 H-5 L3 -11 V11 L-5 4 H-11z M9 -5 Q13 0 9 5',
  mute: 'M-12 -4 H-6 L2 -11 V11 L-6 4 H-12z M8 -4 L15 4 M15 -4 L8 4',
  skip: 'M-12 -11 L0 0 L-12 11 M4 -11 L16 0 L4 11',
};

export const roundButton = (x: number, y: number, r: number, kind: Kind, sign?: keyof typeof signs) => {
  const color = kinds[kind];
  // Signs keep their size whatever r is, and skip reaches 16 to the right, so a small r lets them
  // run over the rim.
  return at(x, y, [
    dot(0, 3, r - 1, dark(color, 0.5), { width: 4 }),
    dot(0, 0, r - 2, light(GOLD, 0.2), { width: 3.5 }),
    dot(0, 0, r - 6, color, { width: 2 }),
    line(`M${-r * 0.45} ${-r * 0.4} Q0 ${-r * 0.85} ${r * 0.45} ${-r * 0.4}`, light(color, 0.55), 3.5),
    sign ? rod(signs[sign], CREAM, 6, INK, 5) : '',
  ]);
};

/** A round button with a sign of the icon library, in a square picture. */
export const medal = (size: number, name: string, kind: Kind) =>
  at(size / 2, size * 0.47, [roundButton(0, 0, 28, kind), inlay(name, 34, CREAM, 3)], size / 60);

export const check = (x: number, y: number, isOn: boolean) =>
  over(
    rect(x, y, 34, 34, 8, '#d8b67a', pen(3)),
    rect(x + 4, y + 5, 26, 25, 5, '#fff6de'),
    isOn ? at(x, y, rod('M9 18 L16 25 L27 9', GAIN, 6, INK, 5)) : '',
  );
