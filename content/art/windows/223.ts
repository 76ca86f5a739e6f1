/*
 * Paints one hall from back to front: wall, light, curtains, lanterns, floor, carpet and a round
 * golden dais. Everything is arranged around x 320. The curtain is drawn for the right side only,
 * relative to 0, and mirrored before it is moved there. The floor's seams lie at 470 + k * k * 9,
 * thus 470, 479, 506 and on to 1046, and the growing gaps make the floor seem to come nearer.
 */
import { GOLD } from '../brush/colour';
import { flat, line, oval, pen, solid } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, each, mirrored, times } from '../brush/place';
import { ground } from '../make';
import { heaven, scene } from '../places/scene';
import { smallLantern } from '../things/village';

/** A hall with a red carpet, and with light behind the first player. */
const hall = scene(
  heaven('#5a1820', '#8a2a24', '#a84a34', '#7a2420', '#4a1418'),
  rays(320, 300, 640, '#ffc47a', 0.55, 20),
  glow(320, 310, 270, '#ffe0a0', 0.8),
  // Curtains on both sides.
  at(
    320,
    0,
    mirrored(
      solid('M340 -110V470H262Q300 300 244 180Q216 110 210 -110Z', '#a8241c', {
        width: 3.5,
        on: times(4, (k) => line(`M${330 - k * 26} -110Q${338 - k * 26} 160 ${322 - k * 14} 470`, '#7a1614', 5)),
      }) + solid('M340 238Q296 246 262 268L266 290Q300 268 340 262Z', GOLD, { width: 3 }),
    ),
  ),
  each([118, 522], (x) => glow(x, 190, 70, '#ffb04a', 0.5) + at(x, 180, smallLantern(), 1.7)),
  solid('M-20 452H660V1260H-20Z', '#6a2a20', {
    on: times(9, (k) => line(`M-20 ${470 + k * k * 9}H660`, '#4f1c18', 3)),
    width: 3,
  }),
  solid('M236 452H404L520 1260H120Z', '#c8301f', { width: 3 }) + line('M252 452L150 1260M388 452L490 1260', GOLD, 6),
  oval(320, 468, 150, 34, '#2a1408', 'opacity=".3"'),
  flat('M186 446V462A134 28 0 0 0 454 462V446Z', '#b8741c', 3),
  oval(320, 446, 134, 28, '#f6c850', pen(3.5)),
  oval(320, 446, 100, 19, '#ffe28a', pen(2, '#c98a24')),
);

/**
 * The hall is the module's only picture.
 */
export default [ground('223_bg_jpg', hall, { groups: ['223'] })];
