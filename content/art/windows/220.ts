/*
 * Draws the forge's pictures: the furnace and anvil, the icons of four kinds of gear, sparks, an
 * arrow and two backgrounds. The drawings come from shared modules and are only moved and scaled
 * here to fit their frames. Both backgrounds come from one smithy function, called with a
 * different word.
 */
import { dot, inked, line, solid } from '../brush/ink';
import { gold } from '../brush/materials';
import { at, each, times } from '../brush/place';
import { ground, windowSheet } from '../make';
import { anvil, furnace, smithy } from '../places/smithy';
import { armour, boots, helmet, sword } from '../things/arms';

/**
 * The order sets the names: sword is kind1 and boots is kind4, so a reordering would give slots
 * the wrong icon.
 */
const kinds = [sword(gold), armour(gold), helmet(gold), boots(gold)];

/**
 * The sparks stay inside their strip of 200: the last is centred at 6 + 16 * 11.8 = 194.8 with
 * radius 3.
 */
export default [
  windowSheet('220', {
    furnace: { width: 500, height: 500, body: at(250, 472, furnace, 1.667) },
    anvil: { width: 300, height: 172, body: at(134, 76, anvil, 2.3) },
    /** The kind of piece that a blueprint makes, by slot. */
    ...Object.fromEntries(
      kinds.map((body, k) => [`kind${k + 1}`, { width: 100, height: 100, body: at(50, 50, inked(body), 0.94) }]),
    ),
    /** Sparks that fly into the fire. */
    sparks: {
      width: 200,
      height: 10,
      body: times(17, (k) => dot(6 + k * 11.8, 5, 2 + (k % 3), '#ffd98a', { width: 0 })),
    },
    /** An arrow from one piece to the other. */
    arrow: {
      width: 72,
      height: 64,
      body: at(36, 32, [
        solid('M-32 -11H0V-27L33 0L0 27V11H-32Z', '#6ab8f7', { shade: 6, width: 4 }),
        line('M-24 -4H2', '#d8f0ff', 4),
        each(
          [
            [-26, -24],
            [24, -26],
            [-14, 24],
          ],
          ([x, y]) => dot(x, y, 3, '#c8ecff', { width: 0 }),
        ),
      ]),
    },
  }),
  ground('220_bg4_jpg', smithy('fire'), { groups: ['220'] }),
  ground('220_bg5_jpg', smithy('spirit'), { groups: ['220'] }),
];
