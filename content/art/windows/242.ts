/*
 * Draws the lanterns, the tab icons and the evening ground for calling friends back. One function
 * draws the lantern for the sheet and for the ground, both in the sky and in the waiting rows. The
 * lists in the text strings hold x, y and size for each thing, and a callback turns every entry
 * into a placed drawing.
 */
import { dark } from '../brush/colour';
import { dot, inked, line, oval, pen, rect, solid } from '../brush/ink';
import { band, glow, HEIGHT } from '../brush/light';
import { gold, paper, pink, red } from '../brush/materials';
import { at, type Drawing, over, spots } from '../brush/place';
import { land } from '../land/ground';
import { starlight } from '../land/sky';
import { ground, pictures, windowSheet } from '../make';
import { tuft } from '../plants/grass';
import { bush, flowers } from '../plants/herbs';
import { hero } from '../things/faces';
import { heart, plus } from '../things/lights';
import { horn, phone } from '../things/signals';
import { ridge } from '../vista';

// Pictures of calling friends back: lanterns that rise into the evening.

const LIT = '#ff9a2c';
const UNLIT = '#efe4cc';

/** A paper lantern, open at its lower end. */
const lamp = (isLit: boolean): Drawing => {
  // The ribs are a darker shade of this colour, so they follow the state of the lantern. The
  // outline is the same in both states, and the two pictures can be swapped without a jump.
  const color = isLit ? LIT : UNLIT;
  // The glow has to come before the paper and the flame after it, since later parts cover earlier
  // ones.
  return over(
    isLit ? glow(0, 0, 34, '#ffb04a', 0.7) : '',
    solid('M-18 -8Q-17 -25 0 -25Q17 -25 18 -8Q18 6 13 20H-13Q-18 6 -18 -8Z', color, { shade: 4, width: 3 }),
    line('M-6 -23Q-10 0 -6 19M6 -23Q10 0 6 19', dark(color, 0.25), 2.5),
    isLit ? oval(0, 12, 8, 7, '#fff0a8') : '',
  );
};

/** Waiting lanterns on the meadow below the panel. There is a row for each height of the screen. */
const waiting = (y: number): Drawing =>
  over(
    spots(`96 ${y - 34} 1, 318 ${y - 46} 0.9, 566 ${y - 30} 1`, (x, py, size) => at(x, py, bush('#3f8a5c'), size)),
    spots(`40 ${y} 1.2, 236 ${y + 10} 1.3, 300 ${y - 4} 1, 470 ${y + 8} 1.25`, (x, py, size) =>
      at(x, py, oval(0, 22, 24, 7, '#1f4a3a', 'opacity=".5"') + lamp(true), size),
    ),
    spots(`150 ${y + 26} 0.9, 392 ${y + 24} 1, 620 ${y + 20} 0.9`, (x, py, size) =>
      at(x, py, flowers('#ffd0e0'), size),
    ),
    spots(`120 ${y + 6} 0.9, 350 ${y + 32} 0.9, 540 ${y + 30} 1`, (x, py, size) => at(x, py, tuft('#2f6a4c'), size)),
  );

/**
 * Painted from far to near. Each strip of land is filled down to the bottom, so a row of lanterns
 * must follow the strip on which it stands and would vanish if it came before. The argument is the
 * row's base line: 1038 puts the lanterns between 1034 and 1048 and the bushes behind them between
 * 992 and 1008. The sky ends at 620, well below the ridge and the first land, so no gap opens
 * between them.
 */
const evening = `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="${HEIGHT}">${over(
  band(0, 620, '#1f1a52', '#453a86', '#9a5a9a', '#f0a08c'),
  starlight(5, 60, 420),
  spots('70 262 1.1, 420 232 0.8, 30 408 0.9, 560 296 0.7, 250 212 0.6, 600 470 0.9', (x, y, size) =>
    at(x, y, lamp(true), size),
  ),
  ridge(560, '#7a66a8', [70, 130], [330, 110], [500, 170], [620, 130]),
  land([556, 540, 546, 552], HEIGHT, '#3f7a5c', '#2c5a48'),
  spots('70 620 1.2, 300 590 1, 560 630 1.3', (x, y, size) => at(x, y, tuft('#2f6a4c'), size)),
  land([1006, 990, 1012, 994], HEIGHT, '#377050'),
  waiting(1038),
  land([1136, 1150, 1130, 1148], HEIGHT, '#2f6448'),
  waiting(1176),
)}</svg>`;

/**
 * Centred on 0 like the other icons. At the tabs' scale of 0.72 its width of 88 becomes about 63
 * and fits the picture of 72.
 */
const card = over(
  solid('M-44 -28H44V28H-44Z', paper.own, { shade: 4, width: 3.5 }),
  rect(-36, -20, 32, 38, 4, '#a8d0e8', pen(2.5)),
  at(-20, 2, hero(), 0.26),
  line('M6 -14H34M6 -2H34M6 10H22', '#b08a5a', 4),
  dot(32, 14, 8, red.own, { width: 2.5 }),
);
/**
 * The order sets the names, counted from 1: the horn is 242_btn1 and the card 242_btn4.
 */
const tabs = [at(0, 0, horn, 1), heart(pink, plus(gold)), phone, card];

/**
 * The evening is handed out under two names, so a change to it alters both grounds.
 */
export default [
  windowSheet(
    '242',
    Object.fromEntries(
      [true, false].map((isLit) => [isLit ? 'lit' : 'unlit', { width: 56, height: 56, body: at(28, 28, lamp(isLit)) }]),
    ),
  ),
  pictures(
    'sharing_json',
    '242',
    Object.fromEntries(
      tabs.map((tab, k) => [`242_btn${k + 1}`, { width: 72, height: 72, body: at(36, 36, inked(tab), 0.72) }]),
    ),
  ),
  ground('242bg_jpg', evening, { groups: ['242'] }),
  ground('242_gz_png', evening),
];
