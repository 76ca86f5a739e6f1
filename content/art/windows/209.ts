import { person } from '../banners/cast';
import { pond } from '../banners/outdoors';
import { light } from '../brush/colour';
import { hours } from '../brush/hours';
import { inked, rect } from '../brush/ink';
import { glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { teal } from '../brush/materials';
import { at, each, list, over } from '../brush/place';
import { medal, roundButton } from '../kit/buttons';
import { ripples, waves } from '../land/water';
import { ground, windowSheet } from '../make';
import { riverGround } from '../places/river';
import { boats } from '../things/boats';
import { drop } from '../things/lights';
import { chest } from '../things/vessels';
import { smallCrate } from '../things/village';

// Pictures of the river: its waters by level, buttons for boats, and boats to choose from.

/** Colours that tint the river; each level has its own. */
const waters = ['none', '#2c8a5a', '#e08a3c', '#5a3c98'];
const water = (color: string) =>
  riverGround.replace('</svg>', `<rect width="${WIDTH}" height="${HEIGHT}" fill="${color}" opacity=".2"/></svg>`);

/** A strip of waves. Two strips slide past each other side by side, so no wave crosses an end. */
const strip = (seed: number, color: string) => ({
  width: WIDTH,
  height: 330,
  body: at(30, 0, waves(seed, 14, 300, color, 550)),
});

const sea = ['#bfe6f4', '#bfe6f4', '#ffe0b8', '#fff0b0'];
const scene = (boat: string, k: number) => ({
  width: 272,
  height: 141,
  body: over(
    `<clipPath id="sea${k}"><rect width="272" height="141" rx="12"/></clipPath><g clip-path="url(#sea${k})">`,
    rect(0, 0, 272, 141, 0, sea[k]),
    k === 3 ? rays(136, 80, 220, '#ffd65c', 0.7, 16) : glow(200, 34, 60, light(sea[k], 0.6), 0.9),
    rect(0, 104, 272, 40, 0, '#4fa8dc'),
    at(132, 118, boat, 0.86),
    each(
      [
        [40, 122],
        [226, 118],
        [130, 132],
      ],
      ([x, y]) => at(x, y, ripples(30), 0.7),
    ),
    '</g>',
  ),
});

/** The harbour, where players spend arrows. */
const harbour = over(
  pond(hours.morning),
  at(90, 216, boats.ark, 1.1),
  at(556, 222, boats.junk, 1.2),
  at(208, 224, inked(chest(teal)), 0.8),
  at(448, 226, inked(smallCrate), 1.3),
  person('hero1089', 330, 250, 0.72, { pose: 'show', glad: true }),
);

export default [
  windowSheet('209', {
    ...Object.fromEntries(Object.values(boats).map((boat, k) => [`209_1${k + 3}`, scene(boat, k)])),
    /** Buttons to put out a fire and to rob a boat. */
    '209_4': { width: 56, height: 56, body: over(roundButton(28, 26, 26, 'second'), at(28, 26, inked(drop()), 0.36)) },
    '209_10': { width: 52, height: 52, body: medal(52, 'crossed-swords', 'main') },
    ...Object.fromEntries(list(2, (k) => [`waves${k}`, strip(21 + k * 6, ['#d6f6ff', '#f2fdff'][k])])),
    harbour: { width: WIDTH, height: 230, body: harbour },
    log: { width: 60, height: 60, body: medal(60, 'scroll-unfurled', 'second') },
  }),
  ...waters.map((color, k) => ground(`209_bg${k + 1}_jpg`, water(color), k ? {} : { groups: ['209'] })),
];
