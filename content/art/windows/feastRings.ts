/*
 * Draws three round pictures about the point 0,0 and exports a sheet for each, named after its
 * feast. They share the directions of the prizes and the disc in the middle. Lanterns and cakes
 * are moved to their places and stay upright, while the blossom turns its petals to the same
 * directions.
 */
import { dark } from '../brush/colour';
import { dot, line, oval, rect, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { gold, green, lacquer, silk } from '../brush/materials';
import { at, type Drawing, list, over, turned } from '../brush/place';
import { disc, petals } from '../brush/shape';
import { windowSheet } from '../make';
import { cloud } from '../things/lights';

// Backgrounds of the eight prizes in a feast's own game: paper lanterns, a blossom, or cakes on the full moon.

/** Distance of the prizes from the middle, and their directions in degrees. Prizes at the sides stand further apart. */
const AROUND = 187;
/**
 * Degrees run clockwise from the top. The gaps are 48.5, 43, 48.5 and 40, twice round, and leave
 * 0, 90, 180 and 270 free. The poles of the lantern hoop, at multiples of 45, and the blossom's
 * four leaves lie in these gaps.
 */
const DIRECTIONS = [20, 68.5, 111.5, 160, 200, 248.5, 291.5, 340];
const placesOf = (): [number, number][] =>
  DIRECTIONS.map((degrees) => {
    const angle = (degrees * Math.PI) / 180;
    // The y axis points down, so the minus sign puts 0 degrees at the top. For 20 degrees this
    // gives about 64, -176.
    return [AROUND * Math.sin(angle), -AROUND * Math.cos(angle)];
  });
const around = (thing: (k: number) => Drawing): Drawing => placesOf().map(([x, y], k) => at(x, y, thing(k)));

/**
 * Goes on last in all three pictures, because it hides the inner ends of poles and petals, which
 * begin 104 and 60 from the middle, inside its radius of 112.
 */
const middle = over(
  solid(disc(112), gold.own, { width: 4 }),
  solid(disc(102), lacquer.own, { width: 3 }),
  glow(0, -10, 98, '#ffb060', 0.45),
);

const LANTERN = disc(66, 0, 0, 62);
const lantern = (k: number) => {
  // Eight is even, so the two colours alternate all the way round, also between the last lantern
  // and the first.
  const color = k % 2 ? '#f0602a' : '#ff9a2c';
  return over(
    glow(0, 0, 104, '#ffb04a', 0.55),
    line('M-5 66V92M0 66V100M5 66V92', '#ffd24a', 3.4),
    solid(LANTERN, color, {
      shade: 7,
      width: 4,
      on: [
        oval(0, 0, 46, 54, '#ffcf6a', 'opacity=".7"'),
        line('M-30 -62Q-48 0 -30 62M30 -62Q48 0 30 62', dark(color, 0.2), 3),
      ],
    }),
    rect(-26, -72, 52, 14, 5, gold.own, 'stroke="#3a1a0c" stroke-width="3.4"'),
    rect(-26, 58, 52, 14, 5, gold.own, 'stroke="#3a1a0c" stroke-width="3.4"'),
  );
};
/** Lanterns on a hoop of bamboo. */
const lanterns = over(
  line(disc(AROUND), '#3a1a0c', 17),
  line(disc(AROUND), '#b8843a', 10),
  list(8, (k) => turned(k * 45, line(`M0 -104V${-AROUND}`, '#3a1a0c', 9), line(`M0 -104V${-AROUND}`, '#d8a04a', 4))),
  around(lantern),
  middle,
);

/**
 * Points straight up from the flower's middle, so turning alone brings it to its place.
 */
const PETAL = 'M0 -60C-70 -96 -92 -196 -56 -246Q-24 -270 0 -248Q24 -270 56 -246C92 -196 70 -96 0 -60Z';
const leaf = solid('M0 -150C-62 -210 -46 -262 0 -292C46 -262 62 -210 0 -150Z', green.own, {
  shade: 5,
  width: 4,
  on: line('M0 -160V-276', dark(green.own, 0.25), 4),
});
const blossom = over(
  list(4, (k) => turned(k * 90, leaf)),
  DIRECTIONS.map((degrees, k) =>
    turned(
      degrees,
      solid(PETAL, k % 2 ? '#ff9ac0' : '#ffc4d8', {
        shade: 7,
        width: 4,
        on: line('M0 -110V-160M-16 -118L-30 -164M16 -118L30 -164', '#e0608f', 3, 'opacity=".6"'),
      }),
    ),
  ),
  list(16, (k) =>
    turned(k * 22.5 + 11, line('M0 -104V-126', '#c8761a', 4), dot(0, -130, 6, '#ffd24a', { width: 2.4 })),
  ),
  middle,
);

const CAKE = petals(66, 58, 12);
const cake = () =>
  over(
    oval(0, 10, 68, 64, '#8a6a3a', 'opacity=".35"'),
    solid(CAKE, '#e0a04a', { shade: 7, width: 4 }),
    solid(disc(50), '#f4c47a', { width: 2.4 }),
  );
/**
 * Each row holds x, y and size.
 */
const clouds = [
  [-178, 250, 1.9],
  [172, 262, 2.1],
].map(([x, y, size]) => at(x, y, cloud(silk), size));
const moon = over(
  glow(0, 0, 330, '#fff6c8', 0.5),
  solid(disc(252), '#fff0b4', {
    shade: 12,
    width: 4,
    on: [
      [-206, -60, 18],
      [30, -232, 14],
      [212, 20, 20],
      [-20, 232, 16],
      [-120, -110, 16],
      [122, 116, 18],
    ].map(([x, y, r]) => dot(x, y, r, '#f0d88a', { width: 0 })),
  }),
  around(cake),
  clouds,
  middle,
);

/**
 * The middle lies 290 from the top but 330 from the bottom. The moon's clouds, set 250 and 262
 * below the middle, use that extra room.
 */
export default Object.entries({ lanternFair: lanterns, flowers: blossom, moon }).map(([feast, body]) =>
  windowSheet(`${feast}Ring`, { wheel: { width: 580, height: 620, body: at(290, 290, body) } }),
);
