/*
 * Builds the three layers of a desert field as SVG strings. Each function joins its pieces from
 * back to front, since later pieces cover earlier ones, so the order of the terms is the depth of
 * the scene. None of them takes input; fields.ts lists them as far, middle and near and calls them
 * when a map's pictures are made.
 */
import { dice } from '../brush/dice';
import { houseOf } from '../brush/hours';
import { fill, line } from '../brush/ink';
import { band, glow, HEIGHT } from '../brush/light';
import { at, quiet, times } from '../brush/place';
import { r1 } from '../brush/shape';
import { gate } from '../buildings/gates';
import { pagoda } from '../buildings/halls';
import { around, land } from '../land/ground';
import { peak, rock } from '../land/rocks';
import { dusk } from '../land/sky';
import { tuft } from '../plants/grass';
import { palm } from '../plants/trees';
import { cart } from '../things/yard';

// A desert that caravans cross: dunes in the heat, and an old gate half worn away by the wind.

const SAND_INK = '#7a5440';

/**
 * The ruin stands between two stretches of land: the later one is drawn over the feet of the
 * pagoda and the gate, so they seem to rise from behind a dune. At x 420 and 510 they lie on both
 * sides of 480, where this layer's landmark belongs. The last band covers y 400 to 630 and must
 * stay last, or the haze would not lie over the land.
 */
export const desertFar = () => {
  const cliffs = { color: '#d99a6a', haze: '#fbe6b4', ink: '#a8694a' };
  const ruin = houseOf('#b4764a #f6d27a #c9804a #a8603a #ffe6a8 #c98a5a #ecd2a0', SAND_INK);
  return (
    band(0, HEIGHT, '#4fa6cc', ['#a8d6d8', 0.2], ['#f6e8c0', 0.36], ['#fde2a4', 0.44], '#fde2a4') +
    around(
      glow(230, 270, 200, '#fff6c8', 1) +
        `<circle cx="230" cy="270" r="40" fill="#fffdf0"/>` +
        peak(2, 690, 560, 110, 170, cliffs) +
        peak(6, 330, 560, 90, 130, cliffs) +
        peak(9, 180, 560, 70, 90, cliffs),
    ) +
    land([486, 520, 500, 470, 508], 640, '#f0c078', '#c08a54', 2.5) +
    around(at(420, 520, pagoda(22, 4, ruin), 0.8) + at(510, 536, gate(96, 76, ruin, { bays: 3 }))) +
    land([540, 522, 546, 534, 520], 700, '#f4cc8a', '#c08a54', 2.5) +
    band(400, 230, ['#fdeabc', 0, 0], ['#fdeabc', 0.45, 0.5], ['#fdeabc', 0.8, 0.9])
  );
};

/**
 * Palms at x 150 and 204 and rocks at 470 and 536 keep near 160 and 480, as the sliding of this
 * layer asks. The sand comes last and hides their feet.
 */
export const desertMiddle = () =>
  around(
    quiet('#5f4438', palm(150, 572, 1, false)) +
      quiet('#5f4438', palm(204, 574, 0.7, true)) +
      at(470, 576, rock(4, 54, 62, '#c98a5c', { ink: '#6f4a3a' })) +
      at(536, 578, rock(7, 34, 34, '#d99a68', { ink: '#6f4a3a' })),
  ) + land([564, 574, 562, 572, 568], 700, '#ecc07c', '#b98450');

export const desertNear = () => {
  // Tufts and then stones draw from this one roll, so the order of the calls matters. Before its
  // offsets, the twelve tufts start at x 40 to 612 in steps of 52, and the seven stones at 60 to
  // 564 in steps of 84.
  const roll = dice(9);
  return (
    land([594, 588, 598, 590, 596], 700, '#f2cf92', '#b98450') +
    band(612, 350, '#f2d49a', ['#efcb8c', 0.6], '#dcae6c') +
    // Lines that the wind has drawn in the sand.
    around(
      times(9, (k) =>
        line(
          `M0 ${r1(640 + k * 36)}q80 ${k % 2 ? 10 : -10} 160 0t160 0t160 0t160 0`,
          k % 2 ? '#fae6b8' : '#d9ac6c',
          3 + k * 0.5,
          'opacity=".5"',
        ),
      ),
    ) +
    land([954, 942, 956, 944, 952], HEIGHT, '#c98f54', '#8a5a38', 4) +
    around(
      at(500, 1010, rock(3, 70, 62, '#a8704a')) +
        at(580, 1020, rock(8, 44, 36, '#b47c52')) +
        at(116, 1060, cart(), 1.15) +
        times(12, (k) => at(40 + k * 52 + roll() * 20, 1000 + roll() * 110, tuft('#9a8a4a'), 1.2 + roll())) +
        times(7, (k) =>
          at(60 + k * 84 + roll() * 20, 1180 + roll() * 100, rock(k + 2, 26 + roll() * 20, 24, '#8f6040')),
        ),
    ) +
    fill(`M0 1000H640V${HEIGHT}H0Z`, '#6a3c2c', 0.12) +
    dusk('#4a2a24', 985, 0.62)
  );
};
