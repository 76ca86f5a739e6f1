/*
 * Turns the grade of a thing into its look: materials to make it from, a light to put behind it
 * and sparks to put on it. The three are independent and share only the grade. The table covers
 * grades 3 to 7, and its type doesn't warn that another number gives undefined.
 */
import { tone } from '../brush/colour';
import { cel } from '../brush/ink';
import { blue, copper, gold, green, iron, jade, red, steel, teal, violet, wood } from '../brush/materials';
import { around, at, each } from '../brush/place';
import { star } from '../brush/shape';
import type { Made } from '../things/blades';
import { twinkle } from '../things/marks';

const pearl = tone('#eef8ff', '#ffffff', '#90b4e0');
const hemp = tone('#ecd6a6', '#fffbe6', '#b48a5a');
const leather = tone('#b06a3c', '#e8aa70', '#6c3a28');
const silver = tone('#e6e2f6', '#ffffff', '#9886cc');
const royal = tone('#4c42b0', '#a8a0ff', '#2a1f66');
const crimson = tone('#cc2f3e', '#ff9a7a', '#78163c');

/** The materials of each grade. */
export const looks: Record<number, Made> = {
  3: { main: copper, trim: wood, cloth: hemp, gem: green },
  4: { main: steel, trim: iron, cloth: leather, gem: blue },
  5: { main: silver, trim: gold, cloth: violet, gem: violet },
  6: { main: gold, trim: crimson, cloth: royal, gem: jade },
  7: { main: pearl, trim: gold, cloth: teal, gem: red },
};

const fire =
  'M0 -50Q9 -40 6 -28Q19 -32 21 -45Q42 -28 36 -7Q45 -10 47 -21Q54 10 38 31Q24 47 0 47T-38 31Q-54 10 -47 -21Q-45 -10 -36 -7Q-42 -28 -21 -45Q-19 -32 -6 -28Q-9 -40 0 -50Z';
/** The light behind things of the best grades: fire at grade 6, golden light at grade 7. */
export const aura = (grade: number): string => {
  // The paler inner flame is the same path at 0.76, moved down 9. Its foot lands at 44.7, near the
  // outer 47, but its tip only at -29 against -50, so the darker fire shows mostly above.
  if (grade === 6)
    return (
      cel(fire, tone('#f4662c', '#ff9a4a', '#d8401e'), 4, 0) +
      at(0, 9, cel(fire, tone('#ffb23e', '#ffd873', '#ff9030'), 3, 0), 0.76)
    );
  if (grade === 7)
    return around(
      2,
      (k) => cel(star(k ? 43 : 50, 30, 8), tone(k ? '#fff0b4' : '#ffdc84', '#fffbe0', '#f6bc5c'), 3, 0),
      0,
      45,
    );
  // Callers can join the result to a drawing for any grade, as an empty string adds nothing.
  return '';
};

/**
 * The order counts, as sparks takes places from the front: grade 5 gets one, grade 6 two in
 * opposite corners, grade 7 three. Without Math.max, grade 3 would slice to -1 and get three
 * sparks instead of none.
 */
const places = [
  [-30, -32],
  [32, 28],
  [34, -34],
  [-34, 30],
];
/** Sparks on a thing: more of them for higher grades. */
export const sparks = (grade: number, from = 4): string =>
  each(places.slice(0, Math.max(0, grade - from)), ([x, y]) => twinkle(x, y, 11));
