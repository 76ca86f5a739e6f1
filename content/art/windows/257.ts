import type { PackSource } from '../../../tools/pack/source';
import { CREAM, GOLD, INK, light } from '../brush/colour';
import { dot, fill, line, pen, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { glow } from '../brush/light';
import { at, list, over } from '../brush/place';
import { block } from '../buildings/walls';
import { ground, single, windowSheet } from '../make';
import { cityPage, SMALL, smallPage } from '../places/stages';
import { padlock } from '../things/marks';
import { pennon } from '../things/village';

// Maps of the campaign's cities, each with forty stages: large on the city's page, small on the main screen.

const MAPS = 8;

/** The stone of a stage. Every fifth stage has a large one. */
const stone = (width: number, height: number, drawing: string) => ({
  width,
  height,
  body: at(width / 2, height / 2, drawing),
});
const large = (color: string, top: string, more = '') => stone(44, 36, block(17, 8, 6, color, top) + more);
const small = (color: string, top: string) => stone(28, 22, block(11, 5.5, 4, color, top));

/** The dot of a stage on the small map. */
const bead = (r: number, color: string) => ({
  width: 2 * r,
  height: 2 * r,
  body: dot(r, r, r - 1.2, color, { width: 2 }),
});

/** A broad brush stroke, which runs across the screen when a city is won. */
const stroke = over(
  fill(
    'M8 30L60 8L120 14L330 4L520 10L572 22L548 40L576 62L540 84L566 108L528 132L560 158L480 172L300 166L120 176L40 164L12 140L34 112L4 84L30 56Z',
    '#a8281a',
  ),
  fill('M40 36L300 20L540 30L300 34Z', light('#a8281a', 0.22), 0.7),
  fill('M30 150L260 140L540 152L280 160Z', '#6a1410', 0.6),
  list(9, (k) => line(`M${20 + k * 61} ${24 + ((k * 37) % 130)}h${70 + (k % 3) * 30}`, '#7a1a12', 3, 'opacity=".5"')),
  line('M60 24H520M60 156H520', GOLD, 3.5),
);

/** The card above a stage. It shows the first item in the stage's chest. */
const card = over(
  solid('M14 4H76Q86 4 86 14V74Q86 84 76 84H56L45 97L34 84H14Q4 84 4 74V14Q4 4 14 4Z', '#fffaf0', { shade: 4 }),
);

export default [
  windowSheet(
    '257',
    {
      '257_5': large('#c98a34', '#ffdf80'),
      '257_6': large('#7f8494', '#b4bac8', at(0, -9, padlock, 0.27)),
      '257_7': small('#c98a34', '#ffe28a'),
      '257_8': small('#7f8494', '#c0c6d2'),
      '257_9': bead(5, '#ffc93c'),
      '257_10': bead(5, '#9aa2b4'),
      '257_11': bead(3, '#ffe48a'),
      '257_12': bead(3, '#c4cad6'),
      taken: { width: 46, height: 78, body: at(10, 74, pennon(56, '#d9382a', 'crossed-swords', 34)) },
      here: { width: 92, height: 46, body: glow(46, 23, 44, '#fff3a0', 0.95, 22) },
      fight: {
        width: 58,
        height: 40,
        body: over(
          solid('M8 3H50L55 15L50 27H34L29 37L24 27H8L3 15Z', '#d9382a', { shade: 3, width: 3 }),
          write('挑战', 29, 15, 19, { to: 'middle', ink: 3.5 }),
        ),
      },
      card: { width: 90, height: 100, body: card },
      /** The frame of the small map. */
      frame: {
        width: 60,
        height: 60,
        borders: 20,
        body: over(
          `<path fill-rule="evenodd" d="M14 2H46Q58 2 58 14V46Q58 58 46 58H14Q2 58 2 46V14Q2 2 14 2ZM16 9Q9 9 9 16V44Q9 51 16 51H44Q51 51 51 44V16Q51 9 44 9Z" fill="${GOLD}" ${pen(2.5, INK)}/>`,
          line('M14 5H46', CREAM, 1.5, 'opacity=".8"'),
        ),
      },
      band: { width: 578, height: 180, body: stroke },
    },
    '2',
  ),
  ...list(MAPS, (k): PackSource[] => [
    ground(`257bg${k + 1}_jpg`, cityPage(k + 1)),
    // New players see the first city on their main screen, so its map comes early.
    single(`257_bg${k + 1}_jpg`, { ...SMALL, body: smallPage(k + 1) }, k === 0 ? ['first'] : undefined),
  ]).flat(),
];
