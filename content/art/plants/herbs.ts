/*
 * Draws garden plants, bushes, reeds and twigs as SVG strings that callers place and scale. The
 * upright ones rise from a foot near y 0 towards negative y, so the point given to `at` is where
 * they touch the ground. Shapes are joined from back to front, and the functions with a seed give
 * the same plants for the same seed.
 */
import { dark, INK, light } from '../brush/colour';
import { dice } from '../brush/dice';
import { flat, line, oval, pen, rod, shadow, solid } from '../brush/ink';
import { at, each, quiet, times, turned } from '../brush/place';
import { even, r1 } from '../brush/shape';
import { blossom, pine, tree, tufts } from './trees';

export const bush = (color = '#6aa83f') =>
  shadow(30) +
  tufts(
    color,
    [
      [2, -16, 14],
      [-18, -9, 12],
      [20, -8, 11],
      [2, -6, 11],
    ],
    { edge: 2.5 },
  );

export const flowers = (color = '#ffd65c') =>
  times(
    5,
    (k) => `<circle cx="${[-16, -6, 4, 13, 20][k]}" cy="${[0, -5, 2, -3, 3][k]}" r="3.4" fill="${color}" ${pen(1.6)}/>`,
  );

/**
 * The four bounds hold the feet of the tufts, not their blades, which rise above the top edge by
 * up to 14 times the size.
 */
export const grassTufts = (seed: number, count: number, [left, top, right, bottom]: number[], color: string) => {
  // One generator serves all tufts. Made anew inside the loop, it would put every tuft on the same
  // spot.
  const roll = dice(seed);
  return times(count, () =>
    at(
      left + roll() * (right - left),
      top + roll() * (bottom - top),
      flat('M-8 0Q-8 -7 -11 -10Q-4 -8 -3 0Q-2 -10 1 -14Q4 -8 4 0Q6 -7 11 -9Q8 -5 9 0Z', color),
      0.7 + roll() * 0.5,
    ),
  );
};

/**
 * Both curves start and end on the axis, so the leaf is half as wide as its control points
 * suggest: at length 20 they lie 7.2 out and the edge reaches 3.6. The turn is about the foot,
 * where fanned blades meet.
 */
const blade = (length: number, color: string, angle = 0) =>
  turned(
    angle,
    solid(`M0 0Q${length * 0.36} ${-length * 0.5} 0 ${-length}Q${-length * 0.36} ${-length * 0.5} 0 0Z`, color, {
      on: line(`M0 0V${-length * 0.7}`, light(color, 0.4), 1.6),
      width: 2,
    }),
  );

/**
 * Five petals at steps of 72 degrees close the ring around y -24. The yellow heart comes last to
 * cover the point where they meet.
 */
const flower = (petals: string) =>
  blade(16, '#4fa04a', -60) +
  blade(16, '#4fa04a', 60) +
  rod('M0 0V-20', '#4fa04a', 3, INK, 3.2) +
  times(5, (k) => at(0, -24, turned(k * 72, oval(0, -7, 5, 6.5, petals, pen(2))))) +
  `<circle cy="-24" r="4" fill="#ffe680" ${pen(2)}/>`;

/** Plants of gardens: a leafy herb, a mushroom, flowers, a root with berries. */
export const herbs = {
  sprig: each([-52, 52, -26, 26, 0], (angle, k) => blade(20 + k * 2.5, '#5fb84a', angle)),
  mushroom:
    solid('M-4 1V-12H4V1Z', '#fff0d8', { width: 2 }) +
    solid('M-14 -9Q-12 -26 0 -26T14 -9Q0 -4 -14 -9Z', '#b05ae0', {
      on: oval(-5, -17, 3.5, 3, '#f6dcff') + oval(5, -14, 2.6, 2.2, '#f6dcff'),
      width: 2.5,
    }),
  flower: flower('#4fb8f0'),
  fireFlower: flower('#f0503a'),
  berries:
    blade(22, '#6fae3f', -44) +
    blade(22, '#6fae3f', 44) +
    rod('M0 0V-18', '#6fae3f', 3, INK, 3.2) +
    each(
      [
        [-5, -20],
        [5, -20],
        [0, -27],
      ],
      ([x, y]) => `<circle cx="${x}" cy="${y}" r="5" fill="#f0503a" ${pen(2)}/>`,
    ),
};

export const gourd = (color = '#e8a83a') =>
  solid(even(-112, '10 -112 12 -104 10 -98', '26 -94 30 -70 18 -62', '46 -54 52 0 0 2'), color, {
    on:
      flat('M8 -120H60V10H-10Q42 -8 30 -44Q22 -58 14 -62Q28 -78 8 -98Z', dark(color, 0.25)) +
      oval(-13, -82, 6, 9, light(color, 0.6)) +
      oval(-22, -34, 8, 15, light(color, 0.6)),
  }) +
  rod('M-15 -62Q0 -56 15 -62', '#d9382a', 5) +
  solid('M4 -60Q22 -58 26 -40L16 -44L12 -34Q6 -46 4 -60Z', '#d9382a', { width: 2.5 }) +
  rod('M0 -111Q4 -122 16 -124', '#7a9a3a', 4, INK, 5);

/**
 * `high` is a scale rather than the full height: at 50 the cap tops out at y -73 and reaches 33 to
 * each side.
 */
export function toadstool(color: string, high: number) {
  const cap = `M${-high * 0.66} ${-high * 0.8}Q${-high * 0.54} ${-high * 1.46} 0 ${-high * 1.46}T${high * 0.66} ${-high * 0.8}Q0 ${-high * 0.6} ${-high * 0.66} ${-high * 0.8}Z`;
  const spots = each(
    [
      [-0.3, -1.06, 0.13],
      [0.12, -1.24, 0.1],
      [0.36, -0.98, 0.08],
    ],
    ([x, y, r]) => oval(x * high, y * high, r * high, r * high * 0.72, '#fff6ff'),
  );
  // The stem goes first. It ends at 0.9 of `high`, above the cap's lower edge at about 0.7, so the
  // cap hides its flat top.
  return (
    solid(
      `M${-high * 0.13} 2Q${-high * 0.06} ${-high * 0.4} ${-high * 0.12} ${-high * 0.9}H${high * 0.12}Q${high * 0.08} ${-high * 0.4} ${high * 0.15} 2Z`,
      '#efe6fa',
      { on: flat(`M${high * 0.03} ${-high}H${high}V9H0Z`, '#c4b4dc') },
    ) +
    solid(cap, color, {
      on:
        flat(
          `M${high * 0.2} ${-high * 2}H${high}V0H0Q${high * 0.5} ${-high} ${high * 0.2} ${-high * 2}Z`,
          dark(color, 0.24),
        ) + spots,
    })
  );
}

/**
 * A closed lily is only its leaf. Two arcs draw that leaf, as a single arc that ends where it
 * starts draws nothing.
 */
export const waterLily = (isOpen: boolean) =>
  solid('M-15 0A15 5 0 1 1 15 0A15 5 0 1 1 -15 0Z', '#6fb84a', { on: line('M0 0L14 -3', '#4a8f3a', 2), width: 2 }) +
  (isOpen
    ? solid('M-9 -4Q-8 -13 -2 -10Q0 -18 4 -10Q10 -13 9 -4Q0 1 -9 -4Z', '#ff9cc0', {
        on: oval(0, -6, 3, 3, '#ffe9a0'),
        width: 2,
      })
    : '');

export const reeds = (seed: number) =>
  times(7, (k) => {
    // Each reed has its own generator, so its shape hangs on `seed + k` alone. Seeds closer than 7
    // share reeds: 1 and 2 have six in common, one place apart.
    const roll = dice(seed + k);
    const [x, high, lean] = [k * 9 - 28, 40 + roll() * 34, roll() * 16 - 8];
    return (
      line(`M${x} 4Q${r1(x + lean * 0.3)} ${r1(-high / 2)} ${r1(x + lean)} ${r1(-high)}`, '#4a7a34', 5) +
      (k % 3 === 1 ? rod(`M${r1(x + lean)} ${r1(-high)}v-15`, '#a8683a', 6, INK, 3) : '')
    );
  });

/** Twigs in the foreground that hang into the picture from above. */
export const hanging = (color: string, blossoms = '') =>
  rod('M-30 -20Q50 -4 110 26M20 -12Q60 30 70 76M70 8Q120 40 128 92', '#7a5238', 5, INK, 4) +
  each(
    [
      [8, 4],
      [30, 14],
      [48, 36],
      [62, 60],
      [72, 86],
      [76, 14],
      [98, 22],
      [112, 40],
      [122, 64],
      [130, 96],
      [124, 30],
    ],
    ([x, y], k) =>
      at(
        x,
        y,
        blossoms && k % 2
          ? `${times(5, (n) => turned(n * 72, oval(0, -6, 5, 6, blossoms, pen(1.6))))}<circle r="3" fill="#ffe9a0"/>`
          : turned(
              70 + ((k * 53) % 70),
              solid('M0 0Q10 -9 26 0Q10 9 0 0Z', k % 3 ? color : dark(color, 0.14), { width: 2 }),
            ),
      ),
  );

/**
 * Built once on loading, so each use repeats the same tree. The keys are the kinds named in
 * valley.ts.
 */
export const greenery = {
  leafy: quiet('#35582c', tree('#74b046')),
  young: quiet('#45682c', tree('#93c452')),
  pink: quiet('#8a3f58', blossom()),
  pine: quiet('#1f4a3c', pine()),
};
