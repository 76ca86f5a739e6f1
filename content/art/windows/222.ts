/*
 * Turns small tables into families of pictures: dungeons become cards, and lands become stretches
 * of ground with a road. Each table row holds only what differs, while one function per family
 * draws the shared frame, so a new row needs no new layout. The position of a row decides its
 * exported name. The road is computed once from the flags' feet and laid over every land, so the
 * flags' places hold in each chapter. The podium's blocks, terrace and free seat, and a dusk
 * background, complete the set.
 */
import { dark, INK, light } from '../brush/colour';
import { flat, inked, line, oval, pen, rect, solid } from '../brush/ink';
import { brush, write } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { at, each, over, quiet, spots, times } from '../brush/place';
import type { Point } from '../brush/shape';
import { house } from '../buildings/halls';
import { medal } from '../kit/buttons';
import { pillar } from '../land/sky';
import { crag } from '../land/stones';
import { ground, single, windowSheet } from '../make';
import { heaven, scene } from '../places/scene';
import { bush, grassTufts } from '../plants/herbs';
import { pine, tree, willow } from '../plants/trees';
import { throne } from '../things/furniture';
import { crystals, starStone } from '../things/lights';
import { twinkle } from '../things/marks';
import { ladder, pick } from '../things/tools';
import { fireBowl, lamp } from '../things/village';

// Pictures of the daily dungeons and of the expedition. In each chapter the expedition's road passes ten flags in
// another land.

interface Dungeon {
  /**
   * Written at size 30 across a card 164 wide. The names here have three characters; a much longer
   * one would run into the card's sides.
   */
  name: string;
  /** The colour of the light on the dungeon's card. */
  color: string;
  /** The drawing of the dungeon, whose floor is at y 112. */
  place: string;
}
/**
 * The order gives dungeon1 to dungeon4. Each place uses the card's own coordinates, and some feet
 * lie a little below the floor, at 114 to 120, where the card's ground and dark strip take them
 * in.
 */
const dungeons: Dungeon[] = [
  {
    name: '丹霞洞',
    color: '#c86ad8',
    place: over(
      at(82, 116, crag(96, 104, '#b4587a')),
      flat('M52 116V84Q54 50 82 48Q110 50 112 84V116Z', '#32101e', 4),
      glow(82, 96, 34, '#ffa04a', 0.9),
      spots('38 112, 126 112', (x, y) => at(x, y, fireBowl(), 0.62)),
    ),
  },
  {
    name: '摘星崖',
    color: '#f0a03c',
    place: over(
      at(112, 118, crag(66, 92, '#a8643c')),
      at(30, 120, crag(44, 46, '#c07c48')),
      at(100, 26, inked(starStone()), 0.5),
      at(54, 60, inked(ladder()), 0.62, 14),
      spots('26 26 .5, 52 14 .34, 146 30 .4', (x, y, size) => at(x, y, twinkle(0, 0, 16), size)),
    ),
  },
  {
    name: '精石坑',
    color: '#5aa8e0',
    place: over(
      at(132, 114, crag(52, 74, '#5a6a94')),
      at(26, 114, crag(40, 52, '#6a7aa4')),
      at(84, 70, inked(crystals()), 1),
      at(128, 94, inked(pick()), 0.52),
    ),
  },
  {
    name: '静心庵',
    color: '#6cb86a',
    place: over(
      at(26, 114, pine(), 0.8),
      at(88, 114, house('#5a7a5a'), 1.24),
      at(144, 114, willow('#4f8c4a'), 0.52),
      at(40, 108, lamp, 0.9),
    ),
  },
];
/**
 * The clip group opens in the first string and closes near the end, so the layers between must
 * stay between them. The frame is drawn after the group closes, or the rounded clip would cut off
 * the outer part of its stroke. All cards use the id door, which does no harm while the clip shape
 * is the same in each. From y 118 down, a dark strip covers the place and carries the name.
 */
const dungeon = ({ name, color, place }: Dungeon) => ({
  width: 164,
  height: 156,
  body: over(
    '<clipPath id="door"><rect x="2" y="2" width="160" height="152" rx="12"/></clipPath><g clip-path="url(#door)">',
    rect(0, 0, 164, 156, 0, color),
    rays(82, 74, 150, light(color, 0.7), 0.8, 14),
    flat('M0 104Q82 94 164 104V156H0Z', dark(color, 0.4)),
    place,
    flat('M0 118H164V156H0Z', '#3a1420', 0, 'opacity=".82"'),
    write(name, 82, 137, 30, { ...brush, to: 'middle', color: '#ffe08a', ink: 5 }),
    '</g>',
    `<rect x="2" y="2" width="160" height="152" rx="12" fill="none" ${pen(3.6)}/>`,
  ),
});

/** A block of the podium. Three lines fit on it. */
const block = (color: string, height: number) => ({
  width: 196,
  height,
  body: over(
    solid(`M12 14H184V${height - 4}H12Z`, color, { shade: 8, width: 4 }),
    solid('M3 3H193V18H3Z', '#f2b43c', { shade: 4, width: 4 }),
    line(`M20 24V${height - 10}`, light(color, 0.3), 4),
  ),
});

/**
 * The pillars stand at y 560, and the ground painted after them has its edge between about 518 and
 * 548, so their feet are hidden.
 */
const dusk = scene(
  heaven('#7a4a8c', '#c8708a', '#f6a888', '#ffd8a0', '#ffd8a0'),
  glow(320, 400, 420, '#ffe8b0', 0.8),
  rays(320, 400, 620, '#ffe8c0', 0.4, 20),
  each(
    [
      [60, 190],
      [150, 120],
      [520, 150],
      [600, 220],
    ],
    ([x, high], k) => at(x, 560, pillar(k + 3, 90, high + 60, '#9a5a88', '#ffcf9c')),
  ),
  flat('M-20 540Q160 500 340 534T660 520V1260H-20Z', '#d8a070'),
);

/** The feet of the flags in the picture. */
const feet: Point[] = [
  [64, 296],
  [104, 208],
  [182, 192],
  [206, 264],
  [262, 304],
  [338, 284],
  [330, 198],
  [412, 188],
  [440, 264],
  [540, 242],
];
/** The road from flag to flag, in bends. */
const road = feet
  .map(([x, y], k) => {
    // The first foot has no predecessor and falls back to itself, but then only the move command
    // is used. Every other piece is a curve whose control point is the midpoint pushed sideways by
    // 0.24 of the distance. From 64, 296 to 104, 208 the midpoint is 84, 252 and the push is
    // -21.12, -9.6, which gives Q62.88 242.4 104 208. The push is always to the same side of the
    // direction of travel, so the bends follow the turns of the road.
    const [fromX, fromY] = feet[k - 1] ?? [x, y];
    return k
      ? `Q${(fromX + x) / 2 + (y - fromY) * 0.24} ${(fromY + y) / 2 + (fromX - x) * 0.24} ${x} ${y}`
      : `M${x} ${y}`;
  })
  .join('');

/**
 * What sets one chapter's ground apart. The soil is a single base colour from which land derives
 * its lighter and darker tones, and the plants are drawn twice, once at each side.
 */
interface Land {
  soil: string;
  /** Plants or rocks beside the road. */
  plants: string;
}
const lands: Land[] = [
  { soil: '#d9a860', plants: crag(40, 64, '#b48a6a') },
  { soil: '#8fb48a', plants: willow('#6f9c5a') },
  { soil: '#cf8a62', plants: tree('#d8582c') },
  { soil: '#a898b8', plants: crag(44, 84, '#7a6a94') },
  { soil: '#b4d0e4', plants: pine() },
];
/**
 * The scenery sits inside quiet, with a darker soil as its colour, while the road is painted
 * outside it and on top. The road is stroked three times, widest first: 27 under 20 leaves a dark
 * rim of 3.5 on each side, and the dashes run down the middle. The seed goes to the grass tufts.
 * The pale patches need none: k * 197 modulo 540 spreads them to x 50, 247, 444, 101, 298 and 495.
 */
const land = ({ soil, plants }: Land, seed: number) => ({
  width: 640,
  height: 780,
  body: over(
    quiet(
      dark(soil, 0.45),
      solid('M-10 74Q120 40 300 78T650 60V790H-10Z', soil, {
        on: line('M-10 80Q120 46 300 84T650 66', light(soil, 0.5), 8),
      }),
      flat('M-10 330Q200 306 400 336T650 322V790H-10Z', dark(soil, 0.1)),
      grassTufts(seed, 40, [10, 100, 630, 560], dark(soil, 0.22)),
      times(6, (k) => oval(50 + ((k * 197) % 540), 120 + k * 44, 60, 7, light(soil, 0.35), 'opacity=".6"')),
      at(24, 236, plants, 0.9),
      at(616, 262, plants, 0.9),
      at(318, 356, bush(dark(soil, 0.14)), 0.7),
    ),
    line(road, INK, 27, 'opacity=".7"'),
    line(road, '#fff0c8', 20),
    line(road, dark(soil, 0.3), 3, 'stroke-dasharray="10 12"'),
  ),
});

/**
 * Rows count from 0 and names from 1, so the first land becomes 210_1_1_png. The seeds run 50, 57,
 * 64 and so on, a different one for each land.
 */
export default [
  windowSheet('222', {
    ...Object.fromEntries(dungeons.map((one, k) => [`dungeon${k + 1}`, dungeon(one)])),
    block1: block('#c8402c', 174),
    block2: block('#8a5a88', 138),
    /** The ground under the podium. */
    terrace: {
      width: 620,
      height: 44,
      body: over(
        solid('M24 3H596L617 26H3Z', '#e8c898', { shade: 0, width: 4 }),
        solid('M3 26H617V41H3Z', '#a8703c', { shade: 4, width: 4 }),
      ),
    },
    /** A free place on the podium. */
    free: { width: 72, height: 92, body: `<g opacity=".5">${at(36, 50, inked(throne), 0.74)}</g>` },
    rewards: { width: 64, height: 64, body: medal(64, 'swap-bag', 'pay') },
  }),
  ground('210_1_bg_jpg', dusk),
  ...lands.map((one, k) => single(`210_1_${k + 1}_png`, land(one, 50 + k * 7))),
];
