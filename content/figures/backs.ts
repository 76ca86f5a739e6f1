/*
 * Draws what hangs behind a figure as strings of SVG, one function for each kind, coloured from
 * the figure's `Cloth`. Here x = 0 is the figure's middle line and y grows downward. Wings and
 * similar pairs are drawn for the right side only and passed through `both`, which puts the
 * mirrored copy first, so the right half lies on top where they meet. Pieces joined with `+` are
 * painted in that order, so folds and trims come after the cloth they lie on.
 */
import type { Cloth } from './clothes';
import { at, cel, dark, dot, INK, light, mirrored, shape, stroke } from './paint';

// What a figure carries behind it, hanging from between the shoulders; the feet are at 118.

const both = (svg: string) => mirrored(svg) + svg;
const fold = (color: string) => stroke('M-18 18 Q-30 66 -26 98 M16 18 Q28 66 24 98', dark(color, 0.4), 4);

/**
 * `satisfies` checks each entry against the signature and still keeps the exact keys in the type
 * of `backs`.
 */
export const backs = {
  none: () => '',
  cape: ({ cape, trim }) =>
    cel('M-34 -8 Q-66 56 -58 104 Q-22 120 0 108 Q22 120 58 104 Q66 56 34 -8z', cape, 5, 8) +
    fold(cape) +
    stroke('M-54 98 Q-22 112 0 101 Q22 112 54 98', trim, 5),
  torn: ({ cape }) =>
    cel(
      'M-34 -8 Q-68 50 -64 96 L-48 82 L-38 112 L-20 90 L-4 116 L10 90 L28 110 L38 84 L62 98 Q66 50 34 -8z',
      cape,
      5,
      8,
    ) + fold(cape),
  scarf: ({ cape, trim }) =>
    cel('M-8 -12 Q-60 -8 -76 26 Q-84 58 -108 66 Q-84 84 -60 66 Q-40 44 -6 8z', cape, 5, 6) +
    cel('M-8 -8 Q-44 10 -52 46 Q-58 78 -80 92 Q-52 102 -34 78 Q-18 50 2 8z', dark(cape, 0.15), 5, 6) +
    stroke('M-88 68 l-8 -6 M-66 88 l-6 -6', trim, 5),
  // The same path is stroked twice, 19 wide in ink and 10 in colour, which leaves an outline of
  // 4.5 on each side. Both copies must change together.
  ribbons: ({ cape }) =>
    both(
      stroke('M10 -6 Q70 -50 84 0 Q92 46 62 60 Q80 84 104 80', INK, 19) +
        stroke('M10 -6 Q70 -50 84 0 Q92 46 62 60 Q80 84 104 80', light(cape, 0.25), 10),
    ),
  // One number sets both place and lean: the flag with `turn` -34 starts at x = -11.3 and leans
  // left, the one with 36 at x = 12 and leans right, so the poles spread like a fan.
  banners: ({ cape, trim }) =>
    [-34, -12, 14, 36]
      .map((turn) =>
        at(
          stroke('M0 0 V-128', INK, 9) +
            stroke('M0 0 V-128', '#c0813a', 4) +
            cel('M3 -124 L40 -114 L3 -72z', cape, 4.5, 5) +
            stroke('M8 -114 L26 -110', trim, 4) +
            dot(0, -130, 5, '#ffcf4a', 3),
          turn / 3,
          14,
          turn,
        ),
      )
      .join(''),
  angel: ({ cape }) =>
    both(
      cel(
        'M6 8 Q30 -64 100 -70 Q92 -54 98 -42 Q84 -36 88 -22 Q74 -16 76 -2 Q62 2 62 16 Q34 26 6 24z',
        light(cape, 0.85),
        5,
        8,
      ) + stroke('M30 -6 Q54 -36 84 -42 M34 4 Q56 -14 74 -20 M38 12 Q52 2 62 0', '#b9b2c8', 3.5),
    ),
  bat: ({ cape }) =>
    both(
      cel('M4 10 Q30 -60 96 -84 Q92 -52 112 -20 Q94 -30 82 -12 Q70 -16 62 8 Q46 -2 34 22 Q20 14 4 28z', cape, 5, 8) +
        stroke('M96 -82 Q60 -40 10 14 M96 -82 Q84 -50 82 -14 M92 -78 Q66 -36 62 4', dark(cape, 0.45), 4),
    ),
  butterfly: ({ cape, trim }) =>
    both(
      cel('M4 4 Q30 -80 92 -76 Q110 -30 60 6 Q86 26 70 62 Q34 70 4 22z', cape, 5, 8) +
        dot(74, -44, 12, trim, 3.5) +
        dot(58, 36, 8, trim, 3.5) +
        stroke('M18 0 Q44 -44 64 -56', light(cape), 4),
    ),
  flame: ({ cape }) =>
    both(
      cel(
        'M4 12 Q20 -30 62 -44 Q54 -62 70 -92 Q80 -62 102 -56 Q92 -36 106 -12 Q86 -14 80 8 Q64 2 58 24 Q34 20 4 30z',
        cape,
        4.5,
        9,
      ) + cel('M14 10 Q34 -20 66 -28 Q74 -44 76 -54 Q82 -36 88 -30 Q70 -22 62 0 Q40 2 14 18z', '#ffe27a', 0.01, 4),
    ),
  // Adding 96 turns the upright leaf to the right: the angles become 26, 54, 84 and 114, from
  // steep to just below level. `both` supplies the left side.
  leaves: ({ cape }) =>
    both(
      [-70, -42, -12, 18]
        .map((turn) =>
          at(
            cel('M0 0 Q24 -22 0 -84 Q-24 -22 0 0z', cape, 4.5, 5) + stroke('M0 -10 V-62', light(cape), 3),
            8,
            10,
            turn + 96,
          ),
        )
        .join(''),
    ),
  tail: ({ cape }) =>
    cel('M-2 60 Q-46 96 -84 66 Q-112 40 -96 8 Q-88 34 -70 40 Q-44 48 -20 36z', cape, 5, 8) +
    cel('M-96 8 Q-112 30 -98 54 Q-86 50 -78 40 Q-90 30 -96 8z', light(cape, 0.75), 4, 3),
  tails: ({ cape }) =>
    [-98, -72, -46, -20, 6]
      .map((turn) =>
        at(
          cel('M-9 0 Q-34 -60 0 -112 Q30 -64 9 0z', cape, 5, 7) +
            cel('M-17 -78 Q-12 -98 0 -112 Q14 -94 16 -76 Q6 -84 0 -76 Q-8 -84 -17 -78z', light(cape, 0.8), 3.5, 3),
          -6,
          66,
          turn,
        ),
      )
      .join(''),
  shell: ({ cape }) =>
    cel('M-58 40 Q-62 -24 0 -30 Q62 -24 58 40 Q54 96 0 102 Q-54 96 -58 40z', cape, 5, 8) +
    shape('M-56 30 L-70 26 L-64 42z M56 30 L70 26 L64 42z', light(cape, 0.4), 4),
  gourd: ({ cape }) =>
    at(
      cel(
        'M-8 -62 Q-28 -50 -14 -30 Q-42 -14 -34 20 Q-22 44 0 44 Q22 44 34 20 Q42 -14 14 -30 Q28 -50 8 -62z',
        '#d98a3a',
        5,
        7,
      ) +
        shape('M-8 -74 h16 v14 h-16z', cape, 4) +
        stroke('M-18 -30 Q0 -22 18 -30', cape, 7),
      -46,
      14,
      -24,
    ),
  // Spikes are drawn around the origin, then turned in steps of 45 and moved to the ring's centre
  // at y = -40. Their bases at 76 lie on the ring's ink, which reaches 74 + 8.5 = 82.5, so no gap
  // shows.
  ring: ({ trim }) =>
    `<circle cy="-40" r="74" fill="none" stroke="${INK}" stroke-width="17"/><circle cy="-40" r="74" fill="none" stroke="${trim}" stroke-width="8"/>${[0, 45, 90, 135, 180, 225, 270, 315].map((turn) => at(shape('M-9 -76 L0 -98 L9 -76z', trim, 4), 0, -40, turn)).join('')}`,
} satisfies Record<string, (cloth: Cloth) => string>;
