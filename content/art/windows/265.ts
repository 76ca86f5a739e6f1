/*
 * Makes the sheet for the peak battles, with step signs, flags, marks and chests, and registers
 * two backgrounds beside it. The pictures are SVG text put together while the module loads. Bodies
 * drawn around 0, 0 are moved to the middle of their picture by `at`.
 */
import { rung } from '../badges/badges';
import { GOLD, INK } from '../brush/colour';
import { cel, inked, line, pen, rect, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { green, red } from '../brush/materials';
import { at, list, over, turned } from '../brush/place';
import { picture } from '../kit/pictures';
import { ground, windowSheet } from '../make';
import { draftGround, peakGround } from '../places/peak';

/** The sign of a step on the way up in the peak battles. */
const segment = (k: number) => ({ width: 150, height: 130, body: at(75, 64, inked(rung(k)), 1.16) });

/** A small flag that points to a step. */
const marker = (color: string) => ({
  width: 70,
  height: 44,
  body: solid('M3 4H52L67 22L52 40H3Z', color, { shade: 4, width: 3.4 }),
});

/**
 * The stamp is drawn around 0, 0, so it tilts about its own middle. Tilted by 8 degrees and with
 * its outline it takes about 78 by 45 units, which just fits the 80 by 46 of `picked`.
 */
const stamp = turned(
  -8,
  rect(-36, -17, 72, 34, 7, '#28721a', pen(3.4)),
  write('已选', 0, -1, 24, { to: 'middle', ink: 0 }),
);

/**
 * `list` counts from 0, so `265_1` shows rung 0 and `265_7` shows rung 6. The cross of `banned` is
 * drawn twice, 17 wide in ink and then 10 wide in red, which leaves an edge of 3.5 on both sides.
 */
export default [
  windowSheet('265', {
    ...Object.fromEntries(list(7, (k) => [`265_${k + 1}`, segment(k)])),
    reached: marker('#d5402c'),
    ahead: marker('#8a7a70'),
    picked: { width: 80, height: 46, body: at(40, 23, stamp) },
    banned: {
      width: 64,
      height: 64,
      body: at(32, 32, [
        line('M-20 -20L20 20M20 -20L-20 20', INK, 17),
        line('M-20 -20L20 20M20 -20L-20 20', red.own, 10),
      ]),
    },
    tick: {
      width: 52,
      height: 48,
      body: at(26, 24, cel('M-22 0L-12 -10L-5 -2L13 -20L23 -10L-5 19Z', green, 3)),
    },
    flame: { width: 40, height: 40, body: picture('flame', 20, 20, 36) },
    '265_19': { width: 112, height: 112, body: over(at(56, 54, rayed()), picture('goldChest', 56, 60, 92)) },
    '265_20': { width: 112, height: 112, body: over(picture('goldChest', 56, 58, 92), picture('lock', 86, 84, 42)) },
  }),
  ground('265bg_jpg', peakGround, { groups: ['265'] }),
  ground('265bg1_jpg', draftGround, { groups: ['265'] }),
];

/**
 * This has to stay a function declaration: the export above calls it while the module loads, and a
 * `const` down here would not be set yet. Ten wedges at steps of 36 degrees close the circle. They
 * reach 54 units out, which just fits the square of 112 around 56, 54.
 */
function rayed(): string {
  return over(list(10, (k) => turned(36 * k, `<path d="M-5 -20L-10 -54H10L5 -20Z" fill="${GOLD}" opacity=".7"/>`)));
}
