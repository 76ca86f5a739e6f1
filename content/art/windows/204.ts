/*
 * Draws the pictures of sheet 204 and two whole backgrounds, and exports them together as sources
 * for packing. Small functions take colours and return a picture, so variants of a mat, board or
 * banner share one shape. FENCE is the x at which the meadow ends and the sand's stripes begin;
 * the posts and the campfire stand on it too.
 */
import type { Picture } from '../../../tools/pack/sheet';
import { dark, GOLD, INK, light } from '../brush/colour';
import { dot, fill, line, oval, pen, rect, rod, solid } from '../brush/ink';
import { glow, HEIGHT, rays } from '../brush/light';
import { around, at, list, over, spots } from '../brush/place';
import { BLUE, LACQUER, RED } from '../kit/colours';
import { picture } from '../kit/pictures';
import { ground, windowSheet } from '../make';
import { tuft } from '../plants/grass';
import { campfire } from '../things/village';

// The line-up's ground: two lanes of sand for fighting heroes, and a meadow behind a fence for heroes in reserve.

const FENCE = 207;
/**
 * The stripes and the spots on the ground are lighter and darker shades of this, so they follow
 * when it changes.
 */
const SAND = '#ecd2a0';

/** A mat that lies on the ground. A hero's feet stand in its middle. */
const mat = (color: string, ring: string): Picture => ({
  width: 176,
  height: 72,
  body: over(
    oval(88, 40, 82, 29, dark(color, 0.5), pen(4)),
    oval(88, 34, 82, 29, color, pen(4)),
    oval(88, 34, 62, 20, 'none', pen(3, ring)),
  ),
});

/** The frame of a formation's board. */
const board = (ground: string, edge: string): Picture => ({
  width: 110,
  height: 110,
  borders: 30,
  body: over(rect(3, 3, 104, 104, 16, ground, pen(4)), rect(9, 9, 92, 92, 10, 'none', pen(3, edge))),
});

/** Stakes behind the lanes. Flags with the lanes' names hang on them. */
const palisade: Picture = {
  width: 640,
  height: 96,
  body: over(
    list(27, (k) =>
      solid(`M${k * 24 - 2} 92V${16 + (k % 3) * 4}q12 -16 24 0V92Z`, ['#a8683a', '#b87a44', '#9a5c34'][k % 3], {
        shade: 4,
        width: 3,
      }),
    ),
    [36, 76].map((y) => over(line(`M0 ${y}H640`, INK, 13), line(`M0 ${y}H640`, '#c88a50', 7))),
  ),
};
const banner = (color: string): Picture => ({
  width: 128,
  height: 60,
  body: over(
    solid('M4 8H124V44L64 57L4 44Z', color, { shade: 5, width: 3.5, on: line('M4 15H124', light(color, 0.45), 3) }),
    rod('M2 7H126', '#8a5230', 5),
  ),
});

/** The eight signs around every formation. */
const trigram = (k: number) =>
  line(
    [0, 1, 2]
      .map((row) => ((k >> row) & 1 ? `M-34 ${-row * 16}H34` : `M-34 ${-row * 16}H-8M8 ${-row * 16}H34`))
      .join(''),
    '#ffd8a0',
    9,
  );
/**
 * Everything is drawn around 0 0 and then moved to the centre, which is why the circles have no
 * centre of their own. The signs' bars lie 192 to 224 from the centre, between the rings of 150
 * and 272. Bits of k choose the bars from the inside out: 5 is binary 101, so the middle bar alone
 * is broken.
 */
const signs: Picture = {
  width: 560,
  height: 560,
  body: `<g opacity=".42">${at(
    280,
    280,
    over(
      [272, 150].map((r) => `<circle r="${r}" fill="none" stroke="#ffd8a0" stroke-width="4"/>`),
      around(8, (k) => at(0, -192, trigram(k))),
    ),
  )}</g>`,
};
/**
 * The half step puts a flat side at the top instead of a corner. With r = 92 the first corner is
 * 35 -85 and the last -35 -85.
 */
const octagon = (r: number) =>
  `M${list(8, (k) => [Math.sin(((k + 0.5) * Math.PI) / 4), -Math.cos(((k + 0.5) * Math.PI) / 4)].map((n) => Math.round(n * r)).join(' ')).join('L')}Z`;
/** The background of the chosen formation. */
const medal: Picture = {
  width: 190,
  height: 190,
  body: at(
    95,
    95,
    over(
      solid(octagon(92), '#b8321f', { shade: 7, width: 5 }),
      line(octagon(80), GOLD, 4),
      solid(octagon(66), '#7a1f18', { width: 3 }),
    ),
  ),
};
/**
 * Glow and rays share the centre 320 590; move both together.
 */
const hall = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="${HEIGHT}">${over(
  rect(0, 0, 640, HEIGHT, 0, '#8a3a28'),
  glow(320, 590, 520, '#f0a868', 0.95),
  rays(320, 590, 900, '#ffe0b0', 0.34, 18),
)}</svg>`;

/**
 * Each post is 60 long and a new one starts every 88, so gaps of 28 show the rail. The sixteenth
 * ends at 1370.
 */
const posts = list(16, (k) =>
  over(rod(`M${FENCE} ${k * 88 - 10}V${k * 88 + 50}`, '#7a4a2c', 7), dot(FENCE, k * 88 - 12, 6, '#a8683a')),
);
/**
 * Order matters: the stripes go over the sand, and the fence, its posts and the fire go over the
 * edge where sand and meadow meet. Each entry in the strings for `spots` is x, y and size.
 */
const drill = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="${HEIGHT}">${over(
  rect(0, 0, 640, HEIGHT, 0, SAND),
  list(14, (k) => rect(FENCE, k * 104, 440, 52, 0, light(SAND, 0.3))),
  rect(0, 0, FENCE, HEIGHT, 0, '#9fca6c'),
  list(7, (k) => fill(`M0 ${k * 208}H${FENCE}V${k * 208 + 104}H0Z`, '#aad678')),
  line('M415 0V1336', '#fffaf0', 6, 'stroke-dasharray="34 26" opacity=".85"'),
  spots(
    '30 330 1, 170 410 0.9, 40 560 1.1, 160 700 1, 26 790 0.8, 172 900 1, 40 1010 1.1, 150 1130 1, 60 1230 1.2',
    (x, y, size) => at(x, y, tuft('#6fa046'), size),
  ),
  spots(
    '260 400 1, 380 520 0.8, 460 380 0.9, 600 640 1, 250 760 0.9, 470 880 1, 590 980 0.8, 300 1080 1',
    (x, y, size) => oval(x, y, 15 * size, 5 * size, dark(SAND, 0.14)),
  ),
  line(`M${FENCE} 0V${HEIGHT}`, '#5a3420', 5),
  posts,
  glow(FENCE, 1084, 90, '#ffb04a', 0.7),
  at(FENCE, 1094, campfire, 1.3),
)}</svg>`;

/**
 * The boards' rounded corners end 19 from the edge (3 + 16 and 9 + 10), within the border of 30.
 * Keep them inside it when changing a radius.
 */
export default [
  windowSheet('204', {
    '204_7': board(LACQUER, GOLD),
    '204_9': board(RED, '#fff2a8'),
    '204_10': board('#6f655c', '#9a9188'),
    '204_18': mat('#c8503a', '#f0b090'),
    '204_19': mat('#ffe890', '#fffbe0'),
    /** The mat of a hero in reserve. */
    reserve: mat('#4f8ab0', '#a8d0e8'),
    /** A place that is not open yet. */
    locked: { width: 40, height: 40, body: picture('lock', 20, 20, 40) },
    signs,
    medal,
    palisade,
    banner0: banner(RED),
    banner1: banner('#b8743a'),
    banner2: banner(BLUE),
  }),
  ground('204bg_jpg', drill, { groups: ['204'] }),
  ground('204bg1_jpg', hall, { groups: ['204'] }),
];
