/*
 * Draws the backdrops of banners that play indoors, at night in a lane or under a fortune-teller's
 * sky, each as one SVG string layered from back to front. A wall or sky comes first, then light
 * and furnishings, then a floor whose top and height add up to 300, such as 222 + 78 in the room.
 * Where a scene takes `x`, 470 by default, that is the spot its light or window is centred on, so
 * the main figure belongs there. A `Hue` is read as a dark, a main and a bright colour, from which
 * the other shades are mixed.
 */
import { dark, GOLD, INK, light, mix, tone } from '../brush/colour';
import { dice } from '../brush/dice';
import type { Hour } from '../brush/hours';
import { cel, fill, line, solid } from '../brush/ink';
import { band, glow, ramp, rays, WIDTH } from '../brush/light';
import { gold } from '../brush/materials';
import { around, at, sized, times } from '../brush/place';
import { box, disc, r1 } from '../brush/shape';
import { masonry } from '../buildings/gates';
import { column, hall } from '../buildings/halls';
import { peak } from '../land/rocks';
import { starlight } from '../land/sky';
import { tassel } from '../things/marks';
import { cash, ingot } from '../things/money';
import { fire } from '../things/yard';
import { BANNER } from './air';
import type { Hue } from './hues';

/** A curtain that is tied at the side of the picture. */
const curtain = (x: number, w: number, color: string, flip = false) => {
  // The divisors differ so that the folds draw together towards the tie. With w = 96 they start
  // between x 11.5 and 88.3 at the top and end between 7.2 and 55.2 at y 190.
  const folds = times(
    5,
    (k) => `M${r1((k + 0.6) * (w / 5))} 0Q${r1((k + 0.9) * (w / 5.4))} 90 ${r1((k + 0.6) * (w / 8))} 190`,
  );
  // The curtain is drawn from its outer edge inwards, starting 8 units outside the picture so that
  // this outline stays out of sight. `at` moves before it mirrors, so a flipped curtain placed at
  // `WIDTH` hangs from the right edge and opens to the left, its tassel included.
  return at(
    x,
    0,
    solid(`M-8 -8H${w}Q${w * 1.02} 96 ${w * 0.52} 176Q${w * 0.74} 236 ${w * 0.66} ${BANNER + 6}H-8Z`, color, {
      shade: 12,
      width: 3.5,
      on:
        line(folds, dark(color, 0.42), 5) +
        line(folds, light(color, 0.25), 2.5, 'transform="translate(-6 0)"') +
        line(`M-4 188Q${w * 0.3} 196 ${w * 0.62} 176`, GOLD, 9),
    }) + at(w * 0.5, 182, tassel(gold), 0.9),
    [flip ? -1 : 1, 1],
  );
};

/** The upper edge of a curtain, which hangs in bows. */
export const valance = (color: string, drop = 34) =>
  times(6, (k) =>
    solid(
      `M${k * 107 - 2} -8H${k * 107 + 109}V${drop * 0.5}Q${k * 107 + 54} ${drop * 1.9} ${k * 107 - 2} ${drop * 0.5}Z`,
      color,
      {
        shade: 8,
        on:
          line(`M${k * 107 - 2} ${drop * 0.4}Q${k * 107 + 54} ${drop * 1.7} ${k * 107 + 109} ${drop * 0.4}`, GOLD, 4) +
          line(
            `M${k * 107 + 30} 0Q${k * 107 + 40} 20 ${k * 107 + 46} 30M${k * 107 + 76} 0Q${k * 107 + 68} 20 ${k * 107 + 62} 30`,
            dark(color, 0.4),
            3,
          ),
      },
    ),
  );

/** Heads of the audience in front of the stage, from the left edge to x = `to`. */
const audience = (to: number, color: string) =>
  times(Math.floor(to / 34), (k) =>
    at(
      k * 34 + 14,
      286 + (k % 3) * 5,
      solid('M-24 30Q-22 4 0 3Q22 4 24 30Z', color, { width: 2.5 }) +
        solid(
          k % 4 === 1
            ? 'M-22 -6L0 -24L22 -6Q0 2 -22 -6Z'
            : 'M-14 4Q-18 -18 -4 -19Q-4 -28 3 -27Q9 -26 6 -19Q18 -18 14 4Q0 10 -14 4Z',
          k % 4 === 1 ? '#8a6238' : dark(color, 0.5),
          { width: 2.5 },
        ),
    ),
  );

/** The boards of a stage before its curtain, under one spotlight. */
export const stage = ([deep, main, shine]: Hue, x = 470) =>
  band(0, 226, dark(deep, 0.35), deep) +
  times(17, (k) => line(`M${k * 40} 0Q${k * 40 + 9} 110 ${k * 40} 222`, dark(deep, 0.5), 7, 'opacity=".6"')) +
  band(222, 78, '#d89a5c', '#8a4f30') +
  line(`M0 222H${WIDTH}M0 240H${WIDTH}M0 266H${WIDTH}`, '#6a3820', 2.5) +
  fill(`M${x - 26} -10H${x + 26}L${x + 132} 262H${x - 132}Z`, shine, 0.3) +
  fill(`M${x - 14} -10H${x + 14}L${x + 92} 266H${x - 92}Z`, shine, 0.3) +
  `<ellipse cx="${x}" cy="264" rx="132" ry="24" fill="${light(shine, 0.5)}" opacity=".75"/>` +
  curtain(0, 96, main) +
  curtain(WIDTH, 96, main, true) +
  valance(main) +
  audience(x - 160, dark(deep, 0.3));

/** A great hall: columns, a wall with carved panels, and a red carpet that runs towards the viewer. */
export const palace = ([deep, main, shine]: Hue, x = 470) =>
  band(0, 220, dark(deep, 0.45), mix(deep, main, 0.4)) +
  times(9, (k) =>
    solid(`M${k * 80 - 34} 40H${k * 80 + 34}V206H${k * 80 - 34}Z`, mix(deep, main, 0.3), {
      ink: dark(deep, 0.6),
      width: 2.5,
      on:
        line(`M${k * 80 - 24} 50H${k * 80 + 24}V196H${k * 80 - 24}Z`, mix(main, shine, 0.4), 2, 'opacity=".5"') +
        at(
          k * 80,
          122,
          line(`M0 -40L20 0L0 40L-20 0ZM0 -20L10 0L0 20L-10 0Z`, mix(main, shine, 0.5), 2.4, 'opacity=".55"'),
        ),
    }),
  ) +
  glow(x, 130, 250, shine, 0.75) +
  rays(x, 130, 330, shine, 0.4, 16) +
  band(212, 88, mix(main, '#f0c8a0', 0.4), mix(deep, main, 0.3)) +
  line(`M0 212H${WIDTH}`, INK, 3) +
  solid(`M${x - 74} 212H${x + 74}L${x + 150} ${BANNER + 4}H${x - 150}Z`, '#c8342a', {
    width: 2.5,
    on: line(`M${x - 64} 212L${x - 132} ${BANNER}M${x + 64} 212L${x + 132} ${BANNER}`, GOLD, 5),
  }) +
  [x - 168, x + 168, x - 330, x + 330].map((px) => column(px, 15, -40, 224, '#b8342a')).join('') +
  valance(main, 30);

/** A room with wooden walls. Its round window shows the hour. */
export const room = (hour: Hour, { wall = '#a8623c', x = 470 } = {}) => {
  // Both peaks share these colours, taken from the hour, so the view through the window matches
  // its sky.
  const far = { color: mix(hour.sky[1], hour.ink, 0.3), haze: hour.haze, ink: hour.ink };
  // A circle of radius 82 around (x, 112). The same path serves for the view and for the frame,
  // which keeps the two aligned.
  const window = disc(82, x, 112);
  // The view has no outline of its own because the frame is painted over its edge afterwards. A
  // light line of 10 on an ink line of 16 leaves 3 units of ink on either side, and the thin ring
  // at radius 77 marks the inner edge of the light one, 82 - 5. The joints of the floor are
  // written out for a width of 640 and don't follow `x`.
  return (
    band(0, 226, dark(wall, 0.5), wall) +
    times(9, (k) => line(`M${k * 80} 0V220`, dark(wall, 0.4), 3, 'opacity=".6"')) +
    line(`M0 46H${WIDTH}`, dark(wall, 0.55), 3) +
    glow(x, 118, 230, hour.haze, 0.75) +
    solid(window, hour.sky[1], {
      width: 0,
      on:
        band(20, 190, ...hour.sky) +
        glow(x + 20, 120, 70, '#fff3c8', 0.9) +
        peak(4, x - 40, 200, 60, 70, far) +
        peak(7, x + 50, 200, 70, 50, far),
    }) +
    line(window, INK, 16) +
    line(window, light(wall, 0.25), 10) +
    line(disc(77, x, 112), INK, 2) +
    band(222, 78, light(wall, 0.1), dark(wall, 0.35)) +
    line(`M0 222H${WIDTH}`, INK, 3.5) +
    line(
      'M0 244H640M0 272H640M90 222V244M300 222V244M520 222V244M180 244V272M420 244V272M600 244V272M60 272V300M330 272V300M560 272V300',
      dark(wall, 0.5),
      2.5,
      'opacity=".7"',
    )
  );
};

/** A treasury: heaps of gold between pillars. */
export const vault = (x = 470) =>
  band(0, 230, '#3a1a14', '#8a4a24') +
  masonry(0, 0, WIDTH, 230, '#8a5230', { course: 28, stone: 74 }) +
  band(0, 230, ['#2a100c', 0, 0.75], ['#2a100c', 1, 0.1]) +
  glow(x, 170, 300, '#ffd25a', 0.95, 190) +
  rays(x, 190, 360, '#ffe58a', 0.5, 16) +
  column(20, 17, -40, 236, '#a8402c') +
  column(622, 17, -40, 236, '#a8402c') +
  band(228, 72, '#a8662c', '#5a2c18') +
  line(`M0 228H${WIDTH}`, INK, 3) +
  [40, 96, 168, 232, 300]
    .map((cx, k) => sized(cx, 262 + ((k * 17) % 30), k % 2 ? cash(gold) : ingot(), k % 2 ? 0.5 : 0.4, k * 40))
    .join('');

/** A heap of money, `half` wide to each side and highest in the middle. */
export const heap = (seed: number, half: number, height: number) => {
  // One generator serves the whole heap, and each piece takes three rolls from it: place, height
  // and kind. Changing their order or number rearranges the heap.
  const roll = dice(seed);
  // The number of pieces grows with the area: half 90 and height 70 give 6300 / 210 = 30.
  const count = Math.round((half * height) / 210);
  const pieces = Array.from({ length: count }, () => {
    const u = roll() * 2 - 1;
    // With rolls from 0 to 1, u runs from -1 to 1 and the limit falls off to both sides: full
    // height at u = 0, about 0.67 of it at 0.5 and nothing at the ends. `Math.abs` is needed
    // because a negative number to the power of 1.6 is NaN. The third roll travels with the piece
    // through the sort, which puts higher pieces first so that lower ones overlap them.
    return [u * half, -height * (1 - Math.abs(u) ** 1.6) * roll(), roll()];
  }).sort((a, b) => a[1] - b[1]);
  // The mound lies under the pieces and fills the gaps between them; it reaches 14 units further
  // out on each side. A roll below 0.62 makes an ingot, tilted from -15 to 16 degrees, and the
  // rest become cash, turned by about 50 to 80.
  return (
    solid(
      `M${-half - 14} 8Q${-half * 0.6} ${-height * 0.5} ${-half * 0.24} ${-height * 0.92}Q0 ${-height * 1.1} ${half * 0.24} ${-height * 0.92}Q${half * 0.6} ${-height * 0.5} ${half + 14} 8Z`,
      '#e89a22',
      { width: 3.5, on: ramp(box(-half * 1.2, -height * 1.2, half * 2.4, height * 1.4), '#ffd24a', '#c8701a') },
    ) +
    pieces
      .map(([px, py, r]) =>
        r < 0.62 ? sized(px, py, ingot(), 0.36, r * 50 - 15) : sized(px, py, cash(gold), 0.44, r * 80),
      )
      .join('')
  );
};

/** A smithy: stone walls in the light of one fire. */
export const smithy = () =>
  band(0, 230, '#2a1418', '#6a2c24') +
  masonry(0, 0, WIDTH, 230, '#6a3a34', { course: 26, stone: 66 }) +
  band(0, 230, ['#1a0a10', 0, 0.7], ['#1a0a10', 1, 0.1]) +
  glow(90, 170, 320, '#ff8a2e', 0.95) +
  band(226, 74, '#7a4a3a', '#3a1c1c') +
  line(`M0 226H${WIDTH}`, INK, 3);

/**
 * A finished drawing around its own origin, to be placed with `at`. The opening is filled as a
 * closed shape but inked without the closing `Z`, so no line runs along its foot. The fire comes
 * last, to burn in front of the dark.
 */
export const hearth =
  cel('M-92 60V-30Q-92 -96 0 -100Q92 -96 92 -30V60Z', tone('#8a6a62', '#c8a090', '#4a3038'), 8, 4) +
  fill('M-58 60V-20Q-58 -62 0 -64Q58 -62 58 -20V60Z', '#3a1014') +
  line('M-58 60V-20Q-58 -62 0 -64Q58 -62 58 -20V60', INK, 3.4) +
  at(0, 54, fire(INK), 1.5);

/** A lane at night, lit by a single lamp. */
export const lane = ([deep, main, shine]: Hue, x = 470) => {
  // One set of colours for all three houses, derived from the hue so that they sink into the
  // night.
  const look = {
    tile: mix(deep, main, 0.3),
    rim: mix(main, '#e8a85c', 0.4),
    wall: mix(deep, main, 0.5),
    post: dark(main, 0.3),
    window: dark(deep, 0.2),
    beam: deep,
    stone: main,
    ink: dark(deep, 0.6),
  };
  // The haze from y 110 to 220 is painted after the houses and fades in downwards, which veils
  // their feet before the ground covers the seam. The lamp's glow and its pool of light come last
  // because they have to brighten everything behind them.
  return (
    band(0, 220, dark(deep, 0.55), deep, main) +
    starlight(9, 30, 90) +
    at(60, 222, hall(84, look, { bays: 3, roofs: 2, wall: 70 }), 1.1) +
    at(590, 222, hall(84, look, { bays: 3, roofs: 2, wall: 70 }), 1.1) +
    at(300, 222, hall(60, look, { bays: 3, roofs: 1, wall: 60 }), 1) +
    band(110, 110, [main, 0, 0], [main, 1, 0.5]) +
    band(218, 82, mix(main, deep, 0.3), dark(deep, 0.4)) +
    line(`M0 218H${WIDTH}`, INK, 3) +
    glow(x, 150, 210, shine, 0.75) +
    `<ellipse cx="${x}" cy="272" rx="170" ry="30" fill="${shine}" opacity=".3"/>`
  );
};

/** A fortune-teller's sky, with the circles of the stars. */
export const starry = ([deep, main]: Hue) =>
  band(0, BANNER, dark(deep, 0.3), mix(deep, main, 0.4), mix(main, '#a04aa0', 0.4)) +
  starlight(4, 90, 230) +
  at(
    478,
    140,
    around(12, (k) => line('M0 -118V-132', '#ffe9b0', k % 3 ? 2 : 4)) +
      line(disc(112), '#ffe9b0', 2.4, 'opacity=".8"') +
      line(disc(140), '#ffe9b0', 1.6, 'opacity=".5" stroke-dasharray="3 9"'),
  ) +
  glow(478, 150, 230, '#c08aff', 0.85) +
  band(236, 64, mix(deep, main, 0.5), dark(deep, 0.3)) +
  line(`M0 236H${WIDTH}`, INK, 3);
