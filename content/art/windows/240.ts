/*
 * Draws the contest's cards, buttons, signs and lines of the final, and lists its three grounds.
 * Small functions make the pictures that come in pairs or sets, so that only colours, words or
 * sizes differ between them. The lines are computed for the left side alone, and the export adds a
 * mirrored copy to complete the picture. Unknown opponents are ordinary figures that a colour
 * filter darkens.
 */
import { person } from '../banners/cast';
import { GOLD } from '../brush/colour';
import { dot, flat, inked, inside, line, oval, pen, rect, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { rays } from '../brush/light';
import { at, list, over, times, turned } from '../brush/place';
import { box } from '../brush/shape';
import { cell } from '../kit/cells';
import { ground, pictures, under } from '../make';
import { hallGround, moonGround, stageGround } from '../places/contest';
import { throne } from '../things/furniture';
import { chat } from '../things/signals';

// Pictures of the contest between all game servers.

const [WIDE, HIGH] = [204, 162];
/** The back of a card. */
const back = {
  width: WIDE,
  height: HIGH,
  body: over(
    rect(3, 3, WIDE - 6, HIGH - 6, 14, GOLD, pen(4)),
    rect(9, 9, WIDE - 18, HIGH - 18, 9, '#4a2a8a', pen(2.5)),
    inside(box(10, 10, WIDE - 20, HIGH - 20, 8), rays(WIDE / 2, HIGH / 2, 150, '#a884f0', 0.85, 16)),
  ),
};

/** Lines of the final, from the outer seats to the middle. Both sides use the same picture. */
const SEAT = 92;
/**
 * Where the picture of the lines begins, in the same coordinates as the 226 of the first seat.
 */
const TOP = 220;
/**
 * The x at which each round's lines turn towards the next round. The last one, 176, is half the
 * picture's width of 352, so there the line meets its mirrored copy.
 */
const joints = [24, 62, 100, 176];
/**
 * Four steps draw 8, 4, 2 and 1 lines. Each starts at the x where the step before it turned, and
 * the first starts at the edge, 0.
 */
const ways = times(4, (step) => {
  const size = 2 ** step;
  const from = [0, ...joints][step];
  return times(8 / size, (k) => {
    // Gives the middle of a block of seats. The first seat lies at 6, half of the dark stroke's
    // 12, and the last at 6 + 7 * 92 = 650, so the strokes just fit the height of 656.
    const middle = (place: number, width: number) => 226 - TOP + SEAT * (place * width + (width - 1) / 2);
    // The end is the middle of the block twice as large, so neighbours meet: seats 0 and 1 start
    // at 6 and 98 and both end at 52, where the next step begins.
    const [y, end] = [middle(k, size), middle(Math.floor(k / 2), size * 2)];
    // The last step has no partner to join, so its line stays level.
    const d = step < 3 ? `M${from} ${y}H${joints[step]}V${end}` : `M${from} ${y}H${joints[step]}`;
    return line(d, '#120822', 12) + line(d, '#6a5488', 6);
  });
});

const heart = 'M0 9C-16 -3 -9 -14 0 -6C9 -14 16 -3 0 9Z';
const like = (color: string, shine: string) => ({
  width: 96,
  height: 38,
  body: over(
    rect(2, 2, 92, 34, 17, color, pen(3)),
    line('M18 8H78', shine, 3),
    at(22, 20, solid(heart, '#ffb3c4', { width: 2.5 }), 1.1),
  ),
});

const stand = (color: string, shine: string) => ({
  width: 170,
  height: 44,
  body: over(oval(85, 25, 82, 17, color, pen(3)), oval(85, 20, 80, 15, shine, pen(2.5))),
});

/**
 * The size follows from the number of characters, taking each as wide as the type size, which
 * suits Chinese but not Latin words. Two characters at 22 give a plate of 60 in a picture of 78.4.
 * The spare room keeps the corners inside when the plate is tilted, so a larger turn may need
 * more.
 */
const board = (word: string, color: string, size: number, turn = 0) => ({
  width: 30 + word.length * size * 1.1,
  height: size * 1.9,
  body: at(
    15 + word.length * size * 0.55,
    size * 0.95,
    turned(
      turn,
      rect(-word.length * size * 0.5 - 8, -size * 0.68, word.length * size + 16, size * 1.36, 8, color, pen(3.5)),
      write(word, 0, -1, size, { to: 'middle', ink: size / 6 }),
    ),
  ),
});

/**
 * Squeezes all colours into a dark violet range: black becomes .15, .08, .27 and white .33, .20,
 * .48, while the alpha stays. Without sRGB the sums would run on linear light, the default, and
 * come out paler.
 */
const dusk =
  '<filter id="dusk" color-interpolation-filters="sRGB"><feColorMatrix values=".06 .09 .03 0 .15 .04 .06 .02 0 .08 .07 .1 .04 0 .27 0 0 0 1 0"/></filter>';
/** The dark figure of an opponent whom the player doesn't know yet. */
const stranger = (name: string) => ({
  width: 400,
  height: 320,
  body: over(
    dusk,
    `<g filter="url(#dusk)">${person(name, 200, 306, 1.04)}</g>`,
    write('?', 200, 168, 128, { to: 'middle', ink: 14, color: '#ffe7a0' }),
  ),
});

export default [
  pictures('contest', '240', {
    ...under('240_json', {
      ways: { width: 352, height: 656, body: over(ways, at(352, 0, ways, [-1, 1])) },
      won: { width: 12, height: 12, body: rect(0, 0, 12, 12, 2, '#7a4a10') + rect(2, 2, 8, 8, 1, '#ffd24a') },
      view: {
        width: 44,
        height: 44,
        body:
          dot(22, 22, 19, '#ffc83a', { width: 3.5 }) +
          dot(22, 22, 13, '#ffe28a', { width: 0 }) +
          flat('M17 13L32 22L17 31Z', '#7a3a10'),
      },
      back,
      ask: { width: 60, height: 80, body: write('?', 30, 40, 66, { to: 'middle', ink: 9, color: '#ffe7a0' }) },
      free: { width: 88, height: 88, body: at(44, 45, inked(throne), 0.78) },
      gold: stand('#b87a1c', '#ffdc6a'),
      silver: stand('#4a6a9a', '#c4dcf4'),
      like: like('#c42a52', '#f0708c'),
      liked: like('#8a8078', '#b8aca0'),
      chat: { width: 64, height: 64, body: at(32, 33, inked(chat), 0.62) },
      versus: board('对', '#b8321f', 40, 6),
      win: board('胜', '#d94a2e', 36, -12),
      hit: board('猜中', '#3f9a34', 22, -6),
    }),
    /** The frame of the champion's portrait while there is no champion. */
    ui_59: { width: 90, height: 90, body: over(cell(7), at(45, 46, inked(throne), 0.7)) },
    ...Object.fromEntries(list(3, (k) => [`juese${k}_png`, stranger(['hero1017', 'hero1054', 'hero1042'][k])])),
  }),
  ground('240bg_jpg', stageGround, { groups: ['240'] }),
  ground('240bg1_jpg', hallGround, { groups: ['240'] }),
  ground('240bg4_jpg', moonGround, { groups: ['240'] }),
];
