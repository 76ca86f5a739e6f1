/*
 * Draws clothes as SVG text, in separate tables for trunks, sleeves, shoulders and legs. An entry
 * takes the colours of a `Cloth` and joins its pieces with `+`; SVG paints in text order, so later
 * pieces cover the edges of earlier ones, and moving a piece changes what shows. Each table has
 * its own origin, the point from which the part hangs. `satisfies` checks the functions but keeps
 * the exact keys for types.
 */
import { cel, dark, dot, INK, light, mirrored, shape, stroke } from './paint';

export interface Cloth {
  main: string;
  second: string;
  trim: string;
  metal: string;
  skin: string;
  cape: string;
}

const GOLD = '#ffcf4a';
/**
 * Takes the half with positive x, as in `plate` and `coat`, and adds the mirrored copy after it.
 */
const both = (svg: string) => svg + mirrored(svg);
/**
 * The small pale dot sits up and left of the centre as a glint.
 */
const buckle = (y: number, fill = GOLD) => dot(0, y, 8.5, fill, 4) + dot(-2, y - 3, 2.5, '#fff8e0', 0);
/**
 * `y` is the upper edge at the sides. The curves sag by 7 in the middle, so at 40 the band runs
 * there from 47 to 61. A buckle belongs at `y + 14`, here 54, and has to come after the belt.
 */
const belt = (trim: string, y = 40) =>
  shape(`M-40 ${y} Q0 ${y + 14} 40 ${y} L41 ${y + 14} Q0 ${y + 28} -41 ${y + 14}z`, trim, 4);
/**
 * Shared by tunic, lamellar, wild and monk, so a change here moves the edges under all their
 * collars and belts.
 */
const TRUNK = 'M-34 -6 Q0 -20 34 -6 L42 62 Q0 80 -42 62z';

/** Trunks hang from the shoulders' middle; belt at 45, hips at 64, feet at 118. */
export const trunks = {
  tunic: ({ main, trim }) =>
    cel(TRUNK, main) + shape('M-14 -13 L0 18 L14 -13 Q0 -18 -14 -13z', trim, 4) + belt(trim) + buckle(54),
  // The crossed bands are drawn twice: ink 15 wide, then trim 7 wide, which leaves a dark edge of
  // 4 on each side. Both ink strokes come first, or the second would cut through the first band's
  // trim.
  robe: ({ main, second, trim }) =>
    cel('M-33 -6 Q0 -20 33 -6 L40 44 L56 104 Q0 122 -56 104 L-40 44z', main, 5, 8) +
    shape('M-9 60 L9 60 L17 113 Q0 116 -17 113z', second, 4) +
    stroke('M-54 97 Q0 114 54 97', trim, 6) +
    stroke('M18 -12 L-12 38', INK, 15) +
    stroke('M-18 -12 L16 38', INK, 15) +
    stroke('M18 -12 L-12 38', trim, 7) +
    stroke('M-18 -12 L16 38', trim, 7) +
    belt(second, 38) +
    stroke('M0 56 Q-6 78 -10 92 M2 56 Q6 74 8 86', trim, 5),
  // The loops of the bow meet near 2, 46. The gold dot comes last to cover that joint.
  dress: ({ main, second, trim }) =>
    cel(
      'M-27 -8 Q0 -18 27 -8 L24 36 Q52 66 62 98 Q46 112 31 100 Q16 114 0 102 Q-16 114 -31 100 Q-46 112 -62 98 Q-52 66 -24 36z',
      main,
      5,
      8,
    ) +
    stroke('M-16 52 Q-28 76 -30 96 M16 52 Q28 76 30 96 M0 54 V98', dark(main, 0.25), 4) +
    shape('M-17 -12 Q0 14 17 -12 Q0 -18 -17 -12z', trim, 4) +
    shape('M-26 32 Q0 44 26 32 L28 44 Q0 56 -28 44z', second, 4) +
    shape('M2 44 Q-26 28 -24 46 Q-24 60 2 46 Q28 60 28 46 Q28 28 2 44z', trim, 3.5) +
    dot(2, 46, 5, GOLD, 3),
  // The hem rises to 74 at the middle, which makes the slit. Both gold dots lie on the curve of
  // the trim.
  qipao: ({ main, second, trim }) =>
    cel('M-28 -8 Q0 -20 28 -8 L26 34 L42 92 Q20 104 4 98 L0 74 L-6 98 Q-26 104 -42 92 L-26 34z', main) +
    stroke('M0 -14 Q6 6 26 14', trim, 5) +
    dot(10, 1, 3.5, GOLD, 2) +
    dot(21, 11, 3.5, GOLD, 2) +
    stroke('M-40 86 Q-24 96 -8 92 M40 86 Q24 96 6 92', trim, 5) +
    shape('M-26 32 Q0 42 26 32 L28 42 Q0 54 -28 42z', second, 4),
  // The skirt plates come first, so that the breastplate covers their upper edges.
  plate: ({ main, second, trim, metal }) =>
    both(cel('M4 50 L36 46 L46 82 Q26 94 4 86z', main, 4.5, 5)) +
    cel('M-37 -6 Q0 -22 37 -6 L42 46 Q0 64 -42 46z', metal, 5, 8) +
    stroke('M-34 16 Q-16 28 0 16 Q16 28 34 16 M0 -12 V16', dark(metal, 0.45), 4) +
    stroke('M-26 0 Q-20 -6 -10 -7', light(metal, 0.8), 5) +
    shape('M-12 -16 L0 2 L12 -16 Q0 -20 -12 -16z', trim, 4) +
    belt(second, 36) +
    buckle(50),
  // Three rows start at 2, 15 and 28 at the sides, and the upright lines cut them into small
  // plates. `join('')` keeps the commas of an array out of the SVG.
  lamellar: ({ main, second, trim, metal }) =>
    both(cel('M3 52 L38 46 L50 88 Q26 100 3 92z', second, 4.5, 5) + stroke('M6 66 L42 60 M6 79 L46 73', trim, 3.5)) +
    cel(TRUNK, main, 5, 6) +
    [0, 13, 26].map((y) => stroke(`M-36 ${y + 2} Q0 ${y + 13} 36 ${y + 2}`, dark(metal, 0.1), 5)).join('') +
    stroke('M-22 -8 V36 M-8 -12 V42 M8 -12 V42 M22 -8 V36', dark(main, 0.4), 2.5) +
    dot(-17, 14, 10, metal, 4) +
    dot(17, 14, 10, metal, 4) +
    stroke('M-21 11 l4 -4 M13 11 l4 -4', '#fff', 3) +
    belt(trim, 42) +
    shape('M-13 46 Q0 42 13 46 L9 64 Q0 70 -9 64z', GOLD, 4),
  // The strap has an ink edge of 4, from widths 17 and 9. Skirt and belt follow it and cover its
  // lower end.
  wild: ({ second, trim, skin }) =>
    cel(TRUNK, skin) +
    stroke('M-18 12 Q-8 18 0 12 Q8 18 18 12 M0 18 V32', dark(skin, 0.35), 4) +
    stroke('M-30 -6 L30 42', INK, 17) +
    stroke('M-30 -6 L30 42', trim, 9) +
    cel('M-42 40 L42 40 L50 82 L36 74 L28 90 L14 78 L2 94 L-12 78 L-26 90 L-34 74 L-50 82z', second, 4.5, 6) +
    belt(trim, 34) +
    buckle(48, '#f2e3c2'),
  // Skin lies under the whole robe, which leaves one shoulder bare. The beads come last, as they
  // hang over both.
  monk: ({ main, skin, trim }) =>
    cel(TRUNK, skin) +
    cel('M-34 -6 Q-22 -14 -12 -14 Q10 22 41 26 L50 88 Q0 106 -50 88 L-38 30z', main, 5, 7) +
    stroke('M-12 -13 Q10 22 41 27', trim, 5) +
    belt(trim, 46) +
    [
      [-28, 2],
      [-22, 12],
      [-13, 20],
      [-2, 24],
      [9, 21],
      [18, 13],
      [24, 3],
    ]
      .map(([x, y]) => dot(x, y, 5.5, '#8a4a24', 3))
      .join(''),
  // The open halves cover the ends of the belt but start at x 8, so the buckle in the middle stays
  // visible.
  coat: ({ main, second, trim }) =>
    cel('M-28 -8 Q0 -18 28 -8 L32 58 Q0 70 -32 58z', light(second, 0.5)) +
    belt(second, 40) +
    buckle(53) +
    both(
      cel('M8 -14 Q26 -14 35 -5 L44 50 L56 102 Q38 108 24 98 L20 40z', main, 5, 6) +
        stroke('M12 -10 L22 42 L26 92', trim, 5),
    ),
  // The dark ground has a fixed colour, so that the ribs, a lighter `main`, stand out.
  bones: ({ main, trim }) =>
    cel('M-33 -6 Q0 -18 33 -6 L36 24 L24 40 L30 66 Q0 78 -30 66 L-24 40 L-36 24z', '#3a2c44', 4.5) +
    stroke('M0 -8 V50', light(main, 0.3), 8) +
    [0, 13, 26]
      .map((y) => stroke(`M-26 ${y} Q-10 ${y + 10} 0 ${y + 3} Q10 ${y + 10} 26 ${y}`, light(main, 0.3), 6))
      .join('') +
    shape('M-32 52 L32 52 L38 92 L22 80 L12 98 L0 82 L-12 98 L-22 80 L-38 92z', trim, 4),
} satisfies Record<string, (cloth: Cloth) => string>;

/** Sleeves hang from the shoulder; the hand is at 38. */
const hand = (skin: string) => dot(0, 38, 11, skin, 5);
/**
 * The hand reaches from 27 to 49 and this hem sags to 33, so a sleeve drawn after the hand hides
 * its upper part.
 */
const SLEEVE = 'M-15 -8 Q0 -20 15 -8 L19 28 Q0 38 -19 28z';
const cuff = (trim: string) => shape('M-19 20 Q0 29 19 20 L20 31 Q0 40 -20 31z', trim, 4);

export const sleeves = {
  plain: ({ main, trim, skin }) => hand(skin) + cel(SLEEVE, main, 5, 5) + cuff(trim),
  wide: ({ main, trim, skin }) =>
    hand(skin) + cel('M-15 -8 Q0 -20 15 -8 L28 34 Q8 50 -28 38z', main, 5, 6) + stroke('M-25 34 Q8 44 26 30', trim, 5),
  // Here the arm itself is skin, so the hand is drawn over it and not under it.
  bare: ({ trim, skin }) =>
    cel('M-13 -8 Q0 -18 13 -8 L14 28 Q0 36 -14 28z', skin, 5, 5) +
    hand(skin) +
    shape('M-15 16 Q0 23 15 16 L16 27 Q0 35 -16 27z', trim, 4),
  puff: ({ main, trim, skin }) =>
    cel('M-9 10 L9 10 L10 32 L-10 32z', skin, 4.5, 3) +
    hand(skin) +
    cel('M-17 -4 Q-14 -20 2 -18 Q20 -16 19 4 Q14 18 -2 16 Q-20 14 -17 -4z', main, 5, 6) +
    stroke('M-15 12 Q0 20 15 12', trim, 5),
  armour: ({ main, metal, skin }) =>
    hand(skin) + cel(SLEEVE, main, 5, 5) + cel('M-19 12 Q0 20 19 12 L21 32 Q0 41 -21 32z', metal, 4.5, 4),
} satisfies Record<string, (cloth: Cloth) => string>;

/** Worn over the sleeves. */
export const shoulders = {
  none: () => '',
  pads: ({ metal, trim }) =>
    cel('M-22 8 Q-26 -24 2 -24 Q26 -22 22 8 Q0 0 -22 8z', metal, 4.5, 5) + stroke('M-19 4 Q0 -4 19 4', trim, 4),
  spikes: ({ metal }) => cel('M-24 8 L-34 -18 L-16 -16 L-6 -40 L6 -18 L26 -24 L22 8 Q0 0 -24 8z', metal, 4.5, 5),
  // Ignores the colours of the cloth: fur looks the same with every palette.
  fur: () =>
    cel(
      'M-26 4 L-28 -8 L-20 -14 L-16 -24 L-4 -22 L6 -28 L14 -20 L24 -16 L24 -6 L28 4 L18 4 L12 12 L2 5 L-8 12 L-16 4z',
      '#f4ead6',
      4.5,
      5,
    ),
  beast: ({ metal }) =>
    cel(
      'M-24 10 Q-32 -16 -18 -20 L-20 -34 L-6 -24 Q8 -30 12 -22 L24 -32 L22 -14 Q30 0 22 10 Q0 0 -24 10z',
      metal,
      4.5,
      5,
    ) +
    dot(-8, -8, 4, '#d0341f', 2.5) +
    dot(10, -8, 4, '#d0341f', 2.5),
} satisfies Record<string, (cloth: Cloth) => string>;

/** Legs hang from the hip; soles at 50. */
export const legs = {
  // The boot starts at 26 and covers the end of the trouser leg at 34. Its steps of 8 and 16 lead
  // down to the sole at 50.
  boots: ({ second, trim }) =>
    cel('M-13 0 h26 l-2 34 h-22z', second, 5, 4) +
    cel('M-15 26 h28 v8 q12 5 10 16 h-38z', dark(second, 0.45), 5, 4) +
    stroke('M-14 27 h26', trim, 4),
  armour: ({ second, metal }) =>
    cel('M-13 0 h26 l-2 34 h-22z', second, 5, 4) + cel('M-15 14 Q0 6 14 14 V34 q12 5 10 16 h-38 V34z', metal, 5, 5),
  shoes: ({ skin, trim }) =>
    cel('M-10 0 h20 l-2 38 h-16z', skin, 5, 4) + cel('M-12 38 Q0 42 10 38 q13 4 12 12 h-34z', trim, 5, 3),
  bare: ({ skin, second }) =>
    cel('M-13 0 h26 l-2 32 q12 6 10 18 h-36 q4 -10 3 -18z', skin, 5, 5) + shape('M-13 -2 h26 l-1 16 h-24z', second, 4),
} satisfies Record<string, (cloth: Cloth) => string>;
