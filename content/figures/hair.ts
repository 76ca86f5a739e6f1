/*
 * Turns a hair colour into SVG markup. Three tables of functions cover the hair in front, the hair
 * behind and the beard, and small helpers fix an outline first and take the colour later. Pieces
 * are joined as strings, and SVG paints in that order, so whatever must lie on top comes last. The
 * keys of the tables are also the names that a look may choose from, so renaming one breaks the
 * looks that use it.
 */
import { cel, dark, dot, light, mirrored, stroke } from './paint';

// Hair around the middle of the head, which is some 100 wide: `fringes` lie over the face, `manes` hang behind it.

const streak = (color: string) => stroke('M-40 -36 Q-36 -58 -12 -64', light(color, 0.4), 6, 'opacity=".7"');

/**
 * Takes the outline now and the colour later, so a table entry can be a bare path. The streak is
 * joined last, or the fill would cover it.
 */
const cut = (d: string) => (color: string) => cel(d, color, 5, 6) + streak(color);

/**
 * `satisfies` checks every entry yet keeps the exact keys, which `PersonLook` needs for its `keyof
 * typeof`. A plain `Record<string, ...>` annotation would let any string through there.
 */
export const fringes = {
  none: () => '',
  swept: cut('M-54 2 Q-62 -72 0 -75 Q62 -72 54 2 Q46 -14 42 -28 Q28 -8 8 -30 Q-4 -6 -24 -28 Q-34 -6 -44 -14z'),
  parted: cut('M-55 14 Q-66 -74 2 -77 Q66 -74 55 14 Q52 -14 26 -36 Q12 -46 8 -58 Q-2 -44 -18 -38 Q-50 -22 -55 14z'),
  side: cut('M-55 10 Q-66 -74 0 -77 Q66 -72 55 18 Q50 -2 42 -20 Q10 -12 -16 -46 Q-26 -24 -44 -16z'),
  veil: cut(
    'M-55 16 Q-66 -74 0 -77 Q66 -72 54 8 Q48 -16 36 -36 Q26 -18 6 -30 Q8 18 -18 34 Q-26 18 -28 2 Q-34 16 -46 24z',
  ),
  straight: cut(
    'M-57 34 Q-66 -74 0 -78 Q66 -74 57 34 L45 34 Q48 6 43 -11 L22 -8 L18 -18 L14 -7 L-12 -7 L-16 -18 L-20 -7 L-43 -11 Q-48 6 -45 34z',
  ),
  spiky: cut(
    'M-54 4 L-70 -20 L-60 -28 L-74 -54 L-50 -58 L-52 -84 L-24 -74 L-4 -100 L10 -76 L40 -90 L42 -62 L70 -60 L60 -32 L70 -22 L54 4 Q50 -14 42 -30 L30 -6 L14 -30 L2 -4 L-12 -30 L-28 -8 L-40 -28 Q-46 -14 -54 4z',
  ),
  // Eight outlined circles, then an ellipse without an outline. The ellipse spans x -38 to 38 and
  // y -62 to -30, and hides the circles' inner outlines there, so that the curls read as one mass.
  curls: (color: string) =>
    `${[
      [-46, -22, 17],
      [-36, -48, 19],
      [-10, -62, 20],
      [18, -62, 20],
      [40, -46, 19],
      [50, -20, 16],
      [-16, -38, 17],
      [14, -40, 17],
    ]
      .map(([x, y, r]) => dot(x, y, r, color, 5))
      .join('')}<ellipse cy="-46" rx="38" ry="16" fill="${color}"/>${streak(color)}`,
  slick: cut('M-53 -4 Q-64 -74 0 -77 Q64 -74 53 -4 Q50 -38 22 -46 Q12 -44 6 -34 Q0 -44 -14 -46 Q-48 -38 -53 -4z'),
  // Rises to y -126, where "swept" ends at -75. It draws two strokes of its own in place of the
  // shared streak, whose position suits a rounder top.
  flame: (color: string) =>
    cel(
      'M-54 4 Q-72 -40 -46 -62 Q-50 -86 -34 -104 Q-30 -84 -14 -84 Q-14 -112 10 -126 Q4 -100 22 -88 Q34 -98 36 -112 Q54 -86 48 -62 Q72 -38 54 4 Q46 -16 40 -30 Q22 -10 8 -30 Q-8 -8 -24 -28 Q-36 -8 -54 4z',
      color,
      5,
      7,
    ) + stroke('M-30 -52 Q-20 -74 0 -82 M14 -56 Q24 -70 22 -78', light(color, 0.6), 6, 'opacity=".8"'),
  // The cap is made on the spot with its colour, so that the plaits can be stroked over it.
  braided: (color: string) =>
    cut('M-54 8 Q-64 -74 0 -77 Q64 -74 54 8 Q48 -20 18 -40 Q-20 -34 -54 8z')(color) +
    stroke('M-44 -14 Q-20 -40 18 -46 M-50 -26 Q-26 -56 10 -62', dark(color, 0.5), 4),
  // Covers only the crown, from about x -34 to 30, and skips `cut`, whose streak would start at x
  // -40, outside the tuft.
  tuft: (color: string) =>
    cel(
      'M-18 -52 Q-34 -86 -10 -104 Q-8 -92 4 -94 Q10 -112 28 -110 Q22 -98 30 -84 Q30 -64 16 -52 Q0 -60 -18 -52z',
      color,
    ),
} satisfies Record<string, (color: string) => string>;

/**
 * Passes the colour through `dark`, so hair behind the head stands apart from a fringe of the same
 * colour.
 */
const hang = (d: string) => (color: string) => cel(d, dark(color, 0.12), 5, 7);
/**
 * Lies wholly to the right of the middle. "twin" gets its left tail by mirroring this one.
 */
const tail = (color: string) =>
  cel('M34 -44 Q92 -58 98 0 Q104 56 76 104 Q72 84 60 92 Q66 44 44 -4z', dark(color, 0.08), 5, 8) +
  stroke('M60 -30 Q84 10 72 66', light(color, 0.25), 5, 'opacity=".5"');
/**
 * The gleam scales with the radius: for 46, -64 and r 24 it runs from 34, -68.8 to 58, -66.4,
 * bending towards 46, -83.2.
 */
const bun = (x: number, y: number, r: number, color: string) =>
  dot(x, y, r, color, 5) +
  stroke(`M${x - r * 0.5} ${y - r * 0.2} Q${x} ${y - r * 0.8} ${x + r * 0.5} ${y - r * 0.1}`, light(color), 4);

export const manes = {
  none: () => '',
  short: hang('M-54 -20 Q-62 30 -44 46 L44 46 Q62 30 54 -20z'),
  bob: hang('M-56 -24 Q-74 40 -50 62 Q-30 54 0 56 Q30 54 50 62 Q74 40 56 -24z'),
  long: (color: string) =>
    hang('M-55 -20 Q-78 50 -66 112 Q-50 98 -40 110 Q-20 96 0 108 Q20 96 40 110 Q50 98 66 112 Q78 50 55 -20z')(color) +
    stroke('M-54 30 Q-60 70 -52 96 M54 30 Q60 70 52 96', dark(color, 0.45), 4),
  tail: (color: string) => hang('M-54 -20 Q-62 30 -44 46 L44 46 Q62 30 54 -20z')(color) + tail(color),
  // The short hair comes first, so that both tails lie over it.
  twin: (color: string) =>
    hang('M-54 -20 Q-60 30 -44 46 L44 46 Q60 30 54 -20z')(color) + tail(color) + mirrored(tail(color)),
  wild: hang(
    'M-50 -50 L-84 -40 L-70 -14 L-96 10 L-72 22 L-88 54 L-62 54 L-64 86 L-36 66 L-20 92 L0 70 L20 92 L36 66 L64 86 L62 54 L88 54 L72 22 L96 10 L70 -14 L84 -40 L50 -50z',
  ),
  // Four beads step down and shrink, from 58, 34 with r 16 to 70, 100 with r 10. The last one
  // reaches y 110 and so overlaps the tip, which starts at 108. The tie is stroked last to cover
  // that seam, in a red that does not follow the hair colour.
  braid: (color: string) =>
    hang('M-54 -20 Q-62 30 -44 46 L44 46 Q62 30 54 -20z')(color) +
    [0, 1, 2, 3].map((k) => dot(58 + k * 4, 34 + k * 22, 16 - k * 2, dark(color, 0.06), 5)).join('') +
    cel('M60 108 Q58 140 74 152 Q90 138 86 108z', dark(color, 0.06), 5, 4) +
    stroke('M60 110 h26', '#e8402c', 7),
  buns: (color: string) =>
    hang('M-54 -20 Q-62 30 -44 46 L44 46 Q62 30 54 -20z')(color) + bun(-46, -64, 24, color) + bun(46, -64, 24, color),
  // The ball spans y -116 to -68, so its foot is hidden behind a fringe that ends near -77 and the
  // rest shows above.
  topknot: (color: string) => hang('M-54 -20 Q-62 30 -44 46 L44 46 Q62 30 54 -20z')(color) + bun(2, -92, 24, color),
  // Each loop strokes one path twice, 22 wide in dark and then 12 wide in colour, which leaves an
  // edge of 5 on either side. Both paths must change together. `side` flips the sign of x, so -1
  // gives the left loop.
  loops: (color: string) =>
    hang('M-55 -20 Q-74 40 -60 84 Q-30 72 0 80 Q30 72 60 84 Q74 40 55 -20z')(color) +
    [-1, 1]
      .map(
        (side) =>
          stroke(
            `M${side * 18} -72 Q${side * 36} -124 ${side * 62} -96 Q${side * 70} -68 ${side * 40} -56`,
            '#2a1408',
            22,
          ) +
          stroke(`M${side * 18} -72 Q${side * 36} -124 ${side * 62} -96 Q${side * 70} -68 ${side * 40} -56`, color, 12),
      )
      .join(''),
} satisfies Record<string, (color: string) => string>;

const whiskers = (d: string) => (color: string) => cel(d, color, 4, 4);

/**
 * Beards sit a little to the right of 0: the moustache runs from x -30 to 38, so its middle is at
 * 4. Keep to that when adding one.
 */
export const beards = {
  none: () => '',
  // A flat shape at low opacity and with no outline, so what lies beneath shows through.
  stubble: (color: string) =>
    `<path d="M-40 24 Q-30 52 2 52 Q34 52 42 24 Q30 36 2 36 Q-26 36 -40 24z" fill="${color}" opacity=".28"/>`,
  moustache: whiskers('M4 28 Q-16 20 -30 40 Q-14 38 4 33 Q22 38 38 40 Q24 20 4 28z'),
  goatee: (color: string) =>
    whiskers('M-6 44 Q4 40 14 44 Q14 66 4 78 Q-6 66 -6 44z')(color) + stroke('M-12 30 Q4 24 20 30', color, 5),
  // The last stroke is a short line in a fixed colour. It has to follow the whiskers, which would
  // otherwise paint over it.
  long: (color: string) =>
    whiskers(
      'M-42 16 Q-38 34 -14 32 Q4 24 22 32 Q42 34 46 16 Q52 60 30 76 Q22 104 4 118 Q-14 104 -22 76 Q-46 60 -42 16z',
    )(color) +
    stroke('M-8 60 Q-8 84 2 104 M16 58 Q18 78 10 94', dark(color, 0.3), 3) +
    stroke('M-4 39 Q4 43 12 39', '#8a3a20', 4),
  full: (color: string) =>
    whiskers(
      'M-50 0 Q-40 26 -16 28 Q4 20 24 28 Q42 26 50 0 Q60 46 34 62 L22 58 L12 72 L2 60 L-8 72 L-18 58 L-32 62 Q-60 46 -50 0z',
    )(color) + stroke('M-6 38 Q4 32 14 38', '#8a3a20', 4),
} satisfies Record<string, (color: string) => string>;
