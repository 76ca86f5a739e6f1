/*
 * Builds one sheet of small pictures. The framed ones go through card, which paints a rounded
 * frame and an inner field around 0,0 and then moves both into place; luck, prize and back add a
 * size and their own decoration. The moon and the streamer skip card and bring sizes of their own.
 */
import { dark, GOLD } from '../brush/colour';
import { dot, flat, line, solid } from '../brush/ink';
import { sign } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { red } from '../brush/materials';
import { at, over } from '../brush/place';
import { box } from '../brush/shape';
import { windowSheet } from '../make';
import { crossed, sword } from '../things/arms';
import { lightning } from '../things/elements';
import { wishSlip } from '../things/papers';
import { flag } from '../things/signals';

// Cards of games of chance: backs in five colours, the face, and the backgrounds of prizes.

const SIZE = { width: 134, height: 152 };
/**
 * Middle of a picture of 134 by 152. Decoration handed to card counts from this point as 0,0, but
 * luck places its thing outside card and so counts from the corner: 52 is 24 above the middle.
 */
const [x, y] = [67, 76];

/**
 * The frame reaches 63 and 72 from the middle, which leaves 67 - 63 = 4 and 76 - 72 = 4 units at
 * the edges. A larger frame needs a larger SIZE too.
 */
const card = (color: string, edge: string, inside = '') =>
  at(x, y, [
    solid(box(-63, -72, 126, 144, 12), edge, { shade: 5 }),
    solid(box(-53, -62, 106, 124, 7), color, { width: 2.5, on: inside }),
  ]);

/** The picture on a climber's card. The words stand below it. */
const luck = (color: string, thing: string) => ({
  ...SIZE,
  body: over(card('#fff6dc', color, rays(0, -20, 90, color, 0.3, 10)), at(x, 52, thing, 0.72)),
});

/** The background of a prize, in the colour of the prize's rank. */
const prize = (color: string) => ({ ...SIZE, body: card(color, GOLD, rays(0, 0, 90, '#ffffff', 0.28, 12)) });

/**
 * The diamond's fill is derived from the card's own colour, so a new back needs one colour only.
 */
const back = (color: string) => ({
  ...SIZE,
  body: card(
    color,
    GOLD,
    over(
      rays(0, 0, 90, '#ffffff', 0.35, 10),
      solid('M0 -40L27 0L0 40L-27 0Z', dark(color, 0.12), { width: 2.5 }),
      line('M0 -31L20 0L0 31L-20 0Z', GOLD, 2.5),
      sign('运', 26),
    ),
  ),
});

/**
 * Drawings are strings, so luck5 can join two things with a plus and hand them to luck as one.
 */
export default [
  windowSheet('cards', {
    back1: back('#3f5fd0'),
    back2: back('#1f9a86'),
    back3: back('#8a3fd0'),
    back4: back('#d02f5a'),
    back5: back('#e08a1f'),
    face: { ...SIZE, body: card('#fff6dc', GOLD) },
    luck1: luck('#3f7fd0', crossed(sword())),
    luck2: luck('#d0452f', flag(red, sign('壮', 24))),
    luck3: luck('#8a3fd0', lightning()),
    luck4: luck('#1f9a6a', wishSlip(sign('福', 34))),
    luck5: luck(GOLD, lightning() + at(22, 16, wishSlip(sign('福', 34)), 0.7)),
    open1: prize('#d8452c'),
    open2: prize('#9a48c8'),
    open3: prize('#3f7fd0'),
    open4: prize('#2f9a78'),
    gone: { ...SIZE, body: card('#4a4256', '#8a8496') },
    /** The light behind the greatest prize. */
    moon: {
      width: 360,
      height: 360,
      body: over(glow(180, 180, 178, '#ffe9b8', 0.7), dot(180, 180, 112, '#ffe9b8', { width: 0 })),
    },
    streamer: {
      width: 40,
      height: 86,
      body: over(solid('M2 0H38V80L20 68L2 80Z', '#c8302a', { shade: 3, width: 2.5 }), flat('M6 4H34V8H6Z', GOLD)),
    },
  }),
];
