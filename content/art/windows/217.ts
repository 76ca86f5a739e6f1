/*
 * Draws the pieces of several screens and exports them as one sheet, a row of grounds and a loose
 * picture of clouds. Tables of colours and of hunts set how many variants there are, and named
 * turns an index into a numbered key that starts at 1. Grounds of the cave are tinted copies of
 * one drawing, while each hunt has a ground and a sign built from its own entry.
 */
import { dark, GOLD, light } from '../brush/colour';
import { flat, inked, oval, pen, petrified, rect } from '../brush/ink';
import { fade, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { gold, green, red, violet, wood } from '../brush/materials';
import { at, list, over, times } from '../brush/place';
import { medal } from '../kit/buttons';
import { cloudBank, starlight } from '../land/sky';
import { vein } from '../land/stones';
import { ground, single, windowSheet } from '../make';
import { huntGround, huntSign, hunts } from '../places/hunt';
import { mineGround } from '../places/mine';
import { heaven, scene } from '../places/scene';
import { crossed, sword } from '../things/arms';
import { stall } from '../things/furniture';
import { twinkle } from '../things/marks';
import { die } from '../things/tools';
import { chest } from '../things/vessels';

// Pictures of the wilds: mines, hunting grounds, and the road of destiny.

const named = (name: string, count: number, draw: (k: number) => { width: number; height: number; body: string }) =>
  Object.fromEntries(list(count, (k) => [`${name}${k + 1}`, draw(k)]));
/**
 * The body must be drawn around its origin, since it is moved to the middle of the square before
 * scaling. An explicit scale replaces the one derived from the size: a box is 56 wide and drawn at
 * 0.54.
 */
const thing = (size: number, body: string, scale = size / 98) => ({
  width: size,
  height: size,
  body: at(size / 2, size / 2, inked(body), scale),
});

/** Colours of ore by the grade of its mine. */
const ores = ['#8fd46a', '#6ac8ff', '#ff8a6a', '#ffd65c'];
/**
 * The ore's colour tints both the vein and the glow behind it. The rays reach 200 from the middle,
 * beyond the corners at about 153, so the clip is what gives the scene its rounded edge.
 */
const mine = (ore: string) => ({
  width: 272,
  height: 140,
  body: over(
    '<clipPath id="mine"><rect width="272" height="140" rx="12"/></clipPath><g clip-path="url(#mine)">',
    rect(0, 0, 272, 140, 0, '#5a4488'),
    rays(136, 70, 200, '#a890e0', 0.7, 16),
    flat('M0 112Q140 100 272 114V140H0Z', '#3c2c62'),
    glow(204, 104, 80, ore, 0.6),
    at(206, 118, vein(ore), 1.1),
    '</g>',
  ),
});

/** The back of a card that hides a mine. */
const back = {
  width: 220,
  height: 270,
  body: over(
    rect(4, 4, 212, 262, 18, '#4a1c18', pen(4)),
    rect(13, 13, 194, 244, 12, '#7a2e22', pen(3, GOLD)),
    rays(110, 135, 120, '#c8603c', 0.6, 12),
    at(110, 168, vein('#c79aff'), 1.3),
  ),
};

/**
 * The order fixes the names stone0 to stone2, which count from 0, unlike those made by named.
 */
const stones = ['#cfe4ff', '#ffc4dc', '#d8ccff'];
/**
 * The same ellipse is drawn twice, the darker one 12 lower, and the strip left showing reads as
 * the side of the stone. The pale ring lies on the upper face.
 */
const stone = (color: string) => ({
  width: 168,
  height: 80,
  body: over(
    glow(84, 40, 82, color, 0.5, 38),
    oval(84, 46, 72, 26, dark(color, 0.45), pen(3.5)),
    oval(84, 34, 72, 25, color, pen(3.5)),
    `<ellipse cx="84" cy="32" rx="54" ry="16" fill="none" stroke="${light(color, 0.6)}" stroke-width="4"/>`,
  ),
});

/** Colours that tint the cave; each depth has its own. */
const depths = ['none', '#c8603c', '#2c8a8a', '#d8a02c'];
/**
 * The tint goes in just before the closing tag, so it covers everything in the cave. This relies
 * on that tag occurring once: replace changes only the first match, and without a match it would
 * return the ground untinted. The colour none paints nothing, so the first depth keeps its
 * original look.
 */
const depth = (color: string) =>
  mineGround.replace('</svg>', `<rect width="${WIDTH}" height="${HEIGHT}" fill="${color}" opacity=".24"/></svg>`);

/**
 * This is the ground exported as 217_sky_jpg; the sheet's own night is a separate narrow strip.
 * The path encloses a crescent between two arcs, and the glow is centred near the middle of the
 * outer one, so they should move together.
 */
const night = scene(
  heaven('#141247', '#26206a', '#4a3494', '#7a55b4', '#a87cc8'),
  starlight(61, 160, 620),
  glow(110, 300, 190, '#fff3c4', 0.5),
  '<path d="M110 224A78 78 0 1 0 178 344A64 64 0 0 1 110 224Z" fill="#fff3c4"/>',
);

/**
 * Clouds that pass behind the road. They end at the upper and lower edge of the picture, so that one picture can follow
 * another.
 */
const clouds = {
  width: 640,
  height: 640,
  body: over(
    '<linearGradient id="thin" x2="0" y2="1"><stop offset=".2" stop-color="#fff"/><stop offset=".9" stop-color="#fff" stop-opacity="0"/></linearGradient><mask id="fade"><rect width="640" height="640" fill="url(#thin)"/></mask>',
    `<g mask="url(#fade)" opacity=".8">${cloudBank(71, 660, 130, 64, '#5a429c', '#7a5cb8')}${cloudBank(72, 660, 330, 78, '#7a55ac', '#9a74c8')}</g>`,
  ),
};

/**
 * Signs for closed hunts copy the open ones and then replace the body; the body must follow the
 * spread, or the coloured drawing would win. Of the cave's grounds, only the first is assigned to
 * the group.
 */
export default [
  windowSheet('217', {
    log: { width: 60, height: 60, body: medal(60, 'scroll-unfurled', 'second') },
    book: { width: 60, height: 60, body: medal(60, 'open-book', 'pay') },
    choose: { width: 62, height: 62, body: medal(62, 'perspective-dice-five', 'pay') },
    /** Marks a mine that the player can rob. */
    rob: thing(44, crossed(sword()), 0.42),
    ...named('vein', ores.length, (k) => ({ width: 120, height: 96, body: at(60, 76, vein(ores[k]), 0.86) })),
    ...named('mine', ores.length, (k) => mine(ores[k])),
    back,
    chest: thing(92, chest(gold), 0.9),
    woodenChest: thing(92, chest(wood), 0.9),
    stall: thing(92, stall(red), 0.9),
    ...named('box', 4, (k) => thing(56, chest([wood, red, green, violet][k]), 0.54)),
    ...Object.fromEntries(stones.map((color, k) => [`stone${k}`, stone(color)])),
    /** Stars between one stone and the next. */
    trail: {
      width: 174,
      height: 100,
      body: times(7, (k) => {
        // The stars climb to the right in a zigzag, as odd ones are pushed 4 down and even ones 4
        // up: k = 0 gives 14, 88, k = 1 gives 38, 82, and k = 6 gives 158, 4.
        const [x, y] = [14 + k * 24, 92 - k * 14 + (k % 2 ? 4 : -4)];
        // Even stars are larger, so both ends of the trail have a large one. Each is drawn at 0, 0
        // and then placed, so scaling doesn't shift it off its glow.
        return glow(x, y, 16, '#fff3c4', 0.6) + at(x, y, twinkle(0, 0, 16), k % 2 ? 0.6 : 0.9);
      }),
    },
    night: {
      width: 16,
      height: 130,
      body: fade(['#1b1850', ['#1b1850', 0.3, 0.95], ['#1b1850', 1, 0]], (paint) => rect(0, 0, 16, 130, 0, paint)),
    },
    ...named('die', 6, (k) => thing(100, die(k + 1), 1)),
    ...named('hunt', hunts.length, (k) => huntSign(hunts[k])),
    ...named('off', hunts.length, (k) => ({ ...huntSign(hunts[k]), body: petrified(huntSign(hunts[k]).body) })),
  }),
  ...depths.map((color, k) => ground(`217_bg${k + 1}_jpg`, depth(color), k ? {} : { groups: ['217'] })),
  ...hunts.map((hunt, k) => ground(`217_1_bg${k + 1}_jpg`, huntGround(hunt, 80 + k * 7))),
  ground('217_sky_jpg', night),
  single('217_clouds_png', clouds),
];
