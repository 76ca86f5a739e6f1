/*
 * Builds one tall picture as a list of drawings that runs from the sky at the back to the litter
 * in front, mostly hung on a horizon at y 500. The sky reaches 10 below that line and the ground
 * starts at most 4 below it, so no gap opens. The ground comes after the mountains and the castle
 * and so covers their feet.
 */
import { flat, line, oval } from '../brush/ink';
import { band, glow, HEIGHT } from '../brush/light';
import { at, each, over, quiet, times } from '../brush/place';
import { rampart } from '../buildings/walls';
import { land } from '../land/ground';
import { peak } from '../land/rocks';
import { cloud } from '../land/sky';
import { roundShield } from '../things/arms';
import { spear } from '../things/village';
import { warFlag } from '../things/yard';

// The battlefield after a defeat: the enemy's castle still stands, rain fills the ruts, and weapons stick in the mud.

const HORIZON = 500;
/**
 * Both peaks share this object, so a change here recolours the two together.
 */
const far = { color: '#52668e', haze: '#a9a6b4', ink: '#3c4f78' };

const clouds: [seed: number, x: number, y: number, half: number, color: string, shade: string][] = [
  [3, 110, 390, 130, '#7d8cab', '#7080a2'],
  [9, 560, 370, 140, '#7d8cab', '#7080a2'],
  [5, 60, 190, 210, '#53658f', '#485a85'],
  [7, 590, 210, 200, '#53658f', '#485a85'],
  [4, 330, 110, 260, '#3f507c', '#37476f'],
];
/**
 * Middle x, middle y and half the width. The height follows from the width: 74 gives 74 * 0.17 =
 * 12.6. The bright streak starts 0.6 of the half width left of the middle and is one half width
 * long, here from x 25.6 to 99.6.
 */
const puddles = [
  [70, 640, 74],
  [560, 700, 90],
  [130, 900, 110],
  [520, 1010, 120],
  [200, 1190, 150],
];
/** Weapons and flags that were left behind. They lie above the paper with the result, which begins at 620 or lower. */
const left: [x: number, y: number, thing: string, size: number, turn: number][] = [
  [236, 530, warFlag('#8a3a44'), 0.42, -14],
  [430, 526, spear(90), 0.6, 16],
  [64, 600, warFlag('#a8423a'), 1.1, -9],
  [590, 588, spear(150), 1, 12],
  [556, 596, spear(120), 1, -16],
  [600, 586, roundShield(), 0.62, 24],
];

export const lostField = over(
  band(0, HORIZON + 10, '#22305a', ['#3f5280', 0.4], ['#8791ac', 0.76], '#dcb79c'),
  glow(320, HORIZON - 20, 300, '#ffd9a8', 0.6, 110),
  each(clouds, ([seed, x, y, half, color, shade]) => at(x, y, cloud(seed, half, { color, shade }))),
  peak(4, 120, HORIZON, 170, 150, far),
  peak(8, 540, HORIZON, 190, 180, far),
  quiet(
    '#36456c',
    at(320, HORIZON + 6, rampart(120, 64, '#5d6c90')),
    at(320, HORIZON - 54, rampart(46, 50, '#5d6c90')),
  ),
  land([HORIZON, HORIZON - 12, HORIZON + 4, HORIZON - 6], HEIGHT, '#5d6a80', '#2c3a5e'),
  band(HORIZON + 12, HEIGHT - HORIZON - 12, ['#5d6a80', 0], ['#4c5a78', 0.25], ['#33426a', 0.6], '#1c2748'),
  times(14, (k) => {
    // The square spreads the ruts out towards the viewer: k 1 lies at 544.4, k 2 at 557.6 and k 10
    // at 980.
    const y = HORIZON + 40 + k * k * 4.4;
    return line(`M${(k * 173) % 560} ${y}q40 ${6 + k} 90 0`, '#28365c', 3 + k / 4, 'opacity=".5"');
  }),
  each(puddles, ([x, y, half]) => [
    oval(x, y, half, half * 0.17, '#8ba0c0', 'opacity=".55"'),
    flat(`M${x - half * 0.6} ${y - 2}q${half * 0.5} ${-half * 0.1} ${half} 0z`, '#dbe6f4', 0, 'opacity=".5"'),
  ]),
  quiet(
    '#1a2444',
    each(left, ([x, y, thing, size, turn]) => at(x, y, thing, size, turn)),
  ),
);
