/*
 * Draws each crop twice in the same bed, once ripe and once sown, and exports the pairs in a sheet
 * with a title, a disc and a button for the log. The ground is imported ready-made.
 */
import { pen } from '../brush/ink';
import { glow } from '../brush/light';
import { at, over } from '../brush/place';
import { medal } from '../kit/buttons';
import { ground, windowSheet } from '../make';
import { gardenGround } from '../places/garden';
import { herbs } from '../plants/herbs';
import { plot } from '../things/village';
import { title } from '../titles';

// Pictures of the garden: its beds, and each plant, ripe and sown.

const crops = [herbs.sprig, herbs.fireFlower, herbs.mushroom, herbs.berries];
/**
 * Both states share one size and anchor, so swapping one picture for the other doesn't shift the
 * bed.
 */
const bed = (crop: string, isRipe: boolean) => ({
  width: 260,
  height: 140,
  body: at(130, 82, plot(122, crop, isRipe)),
});

/**
 * flatMap yields a flat list of name and picture pairs, as fromEntries needs. The index in crops
 * is part of the name: the mushroom gives ripe2 and sown2, so reordering crops changes which plant
 * a name shows.
 */
export default [
  windowSheet('214', {
    '214_19': title('药园'),
    ...Object.fromEntries(
      crops.flatMap((crop, k) => [
        [`ripe${k}`, bed(crop, true)],
        [`sown${k}`, bed(crop, false)],
      ]),
    ),
    /** A disc under plants that the player can pick. */
    disc: {
      width: 76,
      height: 76,
      body: over(
        glow(38, 38, 38, '#fff6c0', 0.9),
        `<circle cx="38" cy="38" r="31" fill="#fffaf0" ${pen(3.5)}/><circle cx="38" cy="38" r="26" fill="none" stroke="#f2d48a" stroke-width="2.5"/>`,
      ),
    },
    log: { width: 60, height: 60, body: medal(60, 'scroll-unfurled', 'second') },
  }),
  ground('214_bg_jpg', gardenGround, { groups: ['214'] }),
];
