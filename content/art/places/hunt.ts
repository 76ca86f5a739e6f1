/*
 * Turns one small record of colours and plants into two pictures: a full ground and a little sign
 * for a list. The table holds the finished records, and both functions read the same fields, so a
 * changed colour shows in both places. The full ground derives its hills, tufts and bushes from
 * the single grass colour by darkening and lightening it.
 */
import { dark, light } from '../brush/colour';
import { flat, line, oval, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { at, each, quiet, times } from '../brush/place';
import { pillar, puff } from '../land/sky';
import { crag } from '../land/stones';
import { bush, grassTufts } from '../plants/herbs';
import { pine, tree, willow } from '../plants/trees';
import { heaven, scene } from './scene';

// Hunting grounds: a wide meadow between trees, each at another hour and in other colours.

interface Hunt {
  /**
   * Needs at least two colours: the sign fills its background with the second, and the ground
   * repeats the last one as its lowest stop and as a tint for the far pillars. Three entries give
   * four stops.
   */
  sky: string[];
  /** The colour of the sun or moon, and the colour of far things. */
  light: string;
  far: string;
  /**
   * Darkened by 0.18 and 0.08 for the two farther hills and left as it is for the nearest.
   */
  grass: string;
  /** Plants or rocks on both sides. */
  plants: string;
}
/**
 * Two crags joined into one string, because a hunt takes a single drawing as its plants.
 */
const rocks = crag(60, 110, '#8a7a9c') + at(46, 8, crag(36, 60, '#a08fb4'));

export const hunts: Hunt[] = [
  { sky: ['#8fd0ec', '#d8f0e4', '#f4f6d0'], light: '#fffbe0', far: '#9cc8c4', grass: '#9ccc5c', plants: pine() },
  {
    sky: ['#a25a9c', '#f08a7c', '#ffd29a'],
    light: '#fff0c0',
    far: '#8a5a94',
    grass: '#b4b44c',
    plants: tree('#e8963c'),
  },
  {
    sky: ['#7aa0b4', '#b4d0cc', '#e0ece0'],
    light: '#ffffff',
    far: '#8cb0b4',
    grass: '#84ac84',
    plants: willow('#8fb46a'),
  },
  {
    sky: ['#e8885a', '#f8b87a', '#ffe0a8'],
    light: '#fff6d0',
    far: '#c8745a',
    grass: '#e0a868',
    plants: at(0, 0, crag(54, 120, '#c86a48')),
  },
  { sky: ['#6a9ee8', '#b0d4fa', '#f0f8ff'], light: '#ffffff', far: '#a4c4ec', grass: '#b4d8a4', plants: pine() },
  { sky: ['#241a4a', '#4a3070', '#8a5090'], light: '#e0c8ff', far: '#3c2c62', grass: '#6a5a8c', plants: rocks },
];

/** Hills that lie one behind the other, the nearest last. */
const hills = [
  [420, 'Q160 360 330 412T660 400', 0.18],
  [520, 'Q200 460 380 506T660 480', 0.08],
  [640, 'Q140 610 340 640T660 604', 0],
] as const;

/**
 * The four pillars take seed to seed + 3, and their last size number comes out as 150, 217, 194
 * and 171, so they look uneven without chance. They are placed before the hills, which then cover
 * their feet at y 420.
 */
export const huntGround = ({ sky, light: shine, far, grass, plants }: Hunt, seed: number) =>
  scene(
    heaven(...sky, sky.at(-1)!),
    glow(430, 300, 210, shine, 0.9),
    `<circle cx="430" cy="300" r="52" fill="${shine}"/>`,
    each([20, 190, 330, 600], (x, k) =>
      at(x, 420, pillar(seed + k, 80 + k * 8, 150 + ((k * 67) % 90), far, sky.at(-1)!)),
    ),
    at(120, 250, puff, 0.6),
    at(560, 220, puff, 0.5),
    each(hills, ([y, edge, shade]) =>
      quiet(
        dark(grass, 0.4),
        solid(`M-20 ${y}${edge}V1260H-20Z`, dark(grass, shade), {
          on: line(`M-20 ${y + 5}${edge}`, light(grass, 0.4), 8),
        }),
      ),
    ),
    grassTufts(seed, 46, [10, 460, 630, 860], dark(grass, 0.22)),
    times(7, (k) => oval(60 + ((k * 211) % 540), 500 + k * 52, 70, 9, light(grass, 0.28), 'opacity=".5"')),
    quiet(
      dark(grass, 0.5),
      at(26, 470, plants, 1.15),
      at(620, 480, plants, 1.1),
      at(4, 700, bush(dark(grass, 0.1)), 1.2),
      at(632, 720, bush(dark(grass, 0.1)), 1.2),
    ),
  );

/** A small picture of a hunting ground, for the list of grounds. */
export const huntSign = ({ sky, light: shine, grass, plants }: Hunt) => ({
  width: 92,
  height: 72,
  body: [
    '<clipPath id="sign"><rect x="2" y="2" width="88" height="68" rx="10"/></clipPath><g clip-path="url(#sign)">',
    flat('M0 0H92V72H0Z', sky[1]),
    `<circle cx="68" cy="22" r="11" fill="${shine}"/>`,
    flat('M0 54Q40 44 92 52V72H0Z', grass),
    at(40, 62, plants, 0.4),
    '</g><rect x="2" y="2" width="88" height="68" rx="10" fill="none" stroke="#2a1408" stroke-width="3.5"/>',
  ].join(''),
});
