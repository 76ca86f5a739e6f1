/*
 * Draws the pets' skill plates, attribute signs, locks and badges, and the meadow behind the pets.
 * The plates have fixed borders of 30 at the sides and 20 above and below, so only a middle of 36
 * by 18 stretches and the rounded corners keep their shape. The names of most pictures are
 * computed from a grade or from a position in a list, so the order of the list matters.
 */
import { dark, light } from '../brush/colour';
import { filters } from '../brush/document';
import { dot, line, oval, pen, petrified, rect } from '../brush/ink';
import { inlay } from '../brush/lettering';
import { band, glow } from '../brush/light';
import { at, over, spots } from '../brush/place';
import { HALL } from '../heroHall';
import { grades } from '../kit/cells';
import { WORN } from '../kit/panels';
import { land } from '../land/ground';
import { cloud } from '../land/sky';
import { ground, windowSheet } from '../make';
import { flowering } from '../plants/grass';
import { blossom, tree } from '../plants/trees';
import { padlock } from '../things/marks';
import { drum } from '../things/signals';
import { disk, ridge } from '../vista';

/** The plate behind a skill, in the colour of the skill's grade. */
const plate = (color: string) => ({
  width: 96,
  height: 58,
  borders: { left: 30, right: 30, top: 20, bottom: 20 },
  body: over(
    rect(2, 2, 92, 54, 12, light(color, 0.45), pen(3.5)),
    rect(7, 7, 82, 44, 8, color, pen(2, dark(color, 0.4))),
    line('M16 12H80', light(color, 0.5), 3),
    line('M16 47H80', dark(color, 0.25), 3),
  ),
});

/** Signs of the attributes that skills raise, in the order of the attributes' numbers. */
const raised = [
  'broadsword',
  'hearts',
  'checked-shield',
  'magic-shield',
  'claw-slashes',
  'archery-target',
  'feather',
  'bordered-shield',
];
/**
 * The position in the list above, plus one, is the picture's name: the broadsword is 1 and the
 * bordered shield 8. A new attribute belongs at the end, or the later signs would change their
 * numbers.
 */
const sign = (name: string) => ({
  width: 44,
  height: 44,
  body: dot(22, 22, 20, '#3a1a12', { width: 3 }) + at(22, 22, inlay(name, 28, '#fff3d0')),
});

/**
 * Both states share size and position, so the window can swap them in place.
 */
const lock = (isShut: boolean) => ({
  width: 48,
  height: 48,
  body: over(
    dot(24, 24, 21, isShut ? '#ffd24a' : '#4a3a3a', { width: 3.5 }),
    at(24, 25, isShut ? padlock : petrified(padlock), 0.42),
  ),
});
/**
 * At a scale of 0.64 a thing may be about 96 wide before it leaves the picture of 62.
 */
const badge = (thing: string) => ({ width: 62, height: 62, body: at(31, 31, thing, 0.64) });

/**
 * The same pair gives the size of the SVG and the size passed to the ground, so the two can't
 * drift apart.
 */
const [width, height] = HALL;
/**
 * The hills, land and trees are measured from here, but the sun, the clouds and the lit spot at y
 * = 626 are fixed and must be moved by hand. The trees stand at 510, 504, 498 and 492 by their
 * index, so the smaller ones seem further away.
 */
const HORIZON = 470;
/** The meadow behind the pets. */
const meadow = over(
  band(0, HORIZON + 20, '#5fb4e6', '#a9dcf2', '#eaf8ee'),
  disk(520, 214, 34, '#fff3c0'),
  at(110, 250, cloud(3, 84)),
  at(560, 296, cloud(5, 70)),
  at(330, 210, cloud(7, 60)),
  ridge(HORIZON, '#8fc6c8', [90, 110], [300, 150], [520, 120]),
  land([HORIZON - 14, HORIZON + 6, HORIZON - 10, HORIZON + 2], height, '#a6d66a'),
  spots('40 1.5, 600 1.6, 96 0.9, 548 1', (x: number, size: number, k: number) =>
    at(x, HORIZON + 40 - k * 6, k === 1 ? blossom() : tree(k === 3 ? '#8fc04a' : '#5fa63f'), size),
  ),
  land([HORIZON + 74, HORIZON + 56, HORIZON + 66, HORIZON + 52], height, '#8fca54'),
  land([HORIZON + 214, HORIZON + 226, HORIZON + 210, HORIZON + 222], height, '#7ab945'),
  flowering(22, '#8fca54', HORIZON + 70, 230),
  glow(320, 626, 230, '#eaffb0', 0.5, 46),
  oval(320, 626, 150, 22, '#5f9a38', 'opacity=".55"'),
);

/**
 * The empty place takes its size and borders from a plate and replaces only the body, so it
 * stretches just as the others do. The grades 3 to 7 give 245_3 to 245_7, which leaves 245_1 free
 * for it. The signs have bare numbers as names, and JavaScript lists such keys first, whatever
 * their place in the object.
 */
export default [
  windowSheet('245', {
    /** The empty place of a skill. It is pale, so that it doesn't draw attention. */
    '245_1': {
      ...plate(WORN),
      body: over(rect(2, 2, 92, 54, 12, WORN, pen(2, '#c99e5e')), rect(8, 8, 80, 42, 8, 'none', pen(2, '#dcc08c'))),
    },
    ...Object.fromEntries([3, 4, 5, 6, 7].map((grade) => [`245_${grade}`, plate(dark(grades[grade], 0.6))])),
    ...Object.fromEntries(raised.map((name, k) => [String(k + 1), sign(name)])),
    '245_14': lock(true),
    '245_15': lock(false),
    /** A drum for a group of pets that inspire each other, and a stone one for a group that doesn't yet. */
    inspire: badge(drum()),
    quiet: badge(petrified(drum())),
  }),
  ground(
    '245_bg_jpg',
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${filters}</defs>${meadow}</svg>`,
    { size: HALL, groups: ['245'] },
  ),
];
