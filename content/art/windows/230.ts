/*
 * Turns a table of hues and drawings into one sheet of medals, all 84 units square. A row holds a
 * finished drawing, which is wrapped in a function because a medal takes its icon that way.
 */
import { medal } from '../banners/banner';
import { type Hue, hues } from '../banners/hues';
import { red } from '../brush/materials';
import { at } from '../brush/place';
import { windowSheet } from '../make';
import { armour, crossed, sabre, sword } from '../things/arms';
import { hero } from '../things/faces';
import { littlePagoda, littlePeak } from '../things/furniture';
import { rise } from '../things/lights';
import { gong } from '../things/signals';

// Pictures of the rankings in a server's first days: what each one counts, in the order of their numbers.

const boards: [hue: Hue, drawing: string][] = [
  [hues.amber, rise(red)],
  [hues.blue, littlePeak],
  [hues.coral, hero()],
  [hues.violet, armour()],
  [hues.jade, littlePagoda],
  [hues.clay, gong],
  [hues.crimson, crossed(sword(), sabre())],
];

/**
 * The row's index becomes the picture's number, so the third row, coral, is 230_2. A row inserted
 * in the middle would rename those after it.
 */
export default [
  windowSheet(
    '230',
    Object.fromEntries(
      boards.map(([hue, drawing], k) => [
        `230_${k}`,
        { width: 84, height: 84, body: at(42, 40, medal({ hue, icon: () => drawing })) },
      ]),
    ),
  ),
];
