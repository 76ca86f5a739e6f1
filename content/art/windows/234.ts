/*
 * Builds the sheet of the golden eggs and two grounds as high and wide as the screen: an evening
 * square and a plain field of light. Both grounds are whole SVG strings that are painted from back
 * to front, so the order of their lines decides what covers what. The eggs come from one list of
 * patterns that is used twice, for whole and for broken shells. The nests and the two figures are
 * separate pictures, which lets the window put eggs between them.
 */
import type { Picture } from '../../../tools/pack/sheet';
import { type Acting, person } from '../banners/cast';
import { hues } from '../banners/hues';
import { cracks, goldenEgg } from '../banners/propsLuck';
import { lettering } from '../banners/title';
import { INK } from '../brush/colour';
import { filters } from '../brush/document';
import { dot, inked, oval, pen, rect, rod } from '../brush/ink';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { orange, red, teal, violet } from '../brush/materials';
import { at, over, spots } from '../brush/place';
import { hall, pagoda, tiled } from '../buildings/halls';
import { starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { bush } from '../plants/herbs';
import { crackers } from '../things/signals';
import { gift } from '../things/vessels';
import { garland, greatDrum, hungLantern } from '../things/yard';
import { pavement, ridge } from '../vista';

// Grounds of the events' window: a square with lanterns and gifts in the evening.

const HORIZON = 640;
/**
 * The pagodas and the halls share this one roof, so a change of colour reaches all four buildings.
 */
const roofs = tiled('#4a4a9a');

/**
 * As a whole SVG the string must carry the filter definitions itself, because a drawing can refer
 * by id only to what its own document holds. The sky reaches 60 below the horizon and the paving
 * then covers that part. The paving starts at 644, just above the feet of the buildings at 646,
 * and the hedge at 656 hides the seam. Its 15 bushes run from x = -2 to 642, their sizes going 1,
 * 1.12, 1.24 and round again. Both garlands end at (330, 100), so they must be moved together.
 */
const evening = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><defs>${filters}</defs>${over(
  band(0, HORIZON + 60, '#1f1850', '#3f2a80', '#7a3f90', '#c0688a'),
  starlight(12, 46, 420),
  ridge(HORIZON, '#5a4a9a', [90, 200], [320, 150], [590, 230]),
  glow(320, HORIZON, 420, '#ffb86a', 0.6, 150),
  at(84, HORIZON + 6, pagoda(38, 4, roofs), 0.84),
  at(560, HORIZON + 6, pagoda(38, 4, roofs), 0.76),
  at(200, HORIZON + 6, hall(74, roofs), 0.66),
  at(440, HORIZON + 6, hall(74, roofs), 0.66),
  pavement(HORIZON + 4, HEIGHT, '#5a3a78'),
  // A hedge in front of the place where the buildings meet the square.
  Array.from({ length: 15 }, (_, k) =>
    at(k * 46 - 2, HORIZON + 16, bush(k % 2 ? '#3f5a86' : '#476494'), 1 + (k % 3) * 0.12),
  ),
  [90, 320, 550].map((x, k) => glow(x, 900 + (k % 2) * 90, 210, '#ffb878', 0.36, 60)),
  garland(-20, 96, 330, 100, 40, 5, (x, y, k) => at(x, y, hungLantern(), 0.62 + (k % 2) * 0.16)),
  garland(330, 100, 660, 96, 40, 5, (x, y, k) => at(x, y, hungLantern(), 0.62 + (k % 2) * 0.16)),
  // The drum and the gifts lie high enough to be seen above the tabs of a short screen.
  at(170, 1104, greatDrum()),
  at(256, 1060, inked(gift(teal)), 0.86),
  at(316, 1072, inked(gift(red)), 0.62),
  at(568, 1046, inked(gift(orange)), 1.1),
  at(490, 1062, inked(gift(violet)), 0.8),
  at(430, 1076, inked(crackers), 0.66),
)}</svg>`;

/** The background of the golden eggs: nothing but light. */
const feast = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#34164f', '#5a2468', '#a04a5c', '#c8703f'),
  rays(320, 430, 900, '#ffb45a', 0.3, 22),
  glow(320, 430, 420, '#ffd27a', 0.5),
  starlight(7, 40, 330),
)}</svg>`;
/**
 * The picture of the title lists the stroke before the letters, so that the letters lie on top of
 * their outline.
 */
const eggTitle = lettering('砸金蛋', hues.amber);

/** Patterns on the eggs. */
const paints = [
  '',
  rod('M-52 -8L-35 8L-17 -4L0 12L17 -4L35 8L52 -8', '#e0483a', 7, INK, 4),
  spots('-38 -2, -14 6, 14 6, 38 -2', (x: number, y: number) => dot(x, y, 8, '#4fa8b8', { width: 3 })),
];
/**
 * The index of the pattern ends the name, so egg1 and broken1 carry the same paint. The crack is
 * appended after the paint and is therefore drawn over it. A further pattern adds one picture to
 * each set.
 */
const eggs = (name: string, crack = '') =>
  Object.fromEntries(
    paints.map((paint, k) => [
      `${name}${k}`,
      { width: 104, height: 112, body: at(52, 59, goldenEgg(paint + crack), 0.7) },
    ]),
  );

/** Straw of a nest in front of an egg. */
const straws = (x: number) =>
  over(
    oval(x, 14, 50, 15, '#c88a34', pen(4)),
    [-40, -28, -14, 2, 16, 30, 42].map((dx, k) =>
      rod(
        `M${x + dx - 12} ${10 + (k % 3) * 5}Q${x + dx} ${22 - (k % 2) * 14} ${x + dx + 13} ${8 + (k % 2) * 9}`,
        k % 2 ? '#f2c868' : '#e0a848',
        4,
        INK,
        3,
      ),
    ),
  );
/**
 * The five nests are 121.5 apart and symmetrical about 308, the middle of the 616 units: 308 - 2 *
 * 121.5 = 65 is the first. The straw follows the plank in the list and so lies in front of it.
 */
const nests: Picture = {
  width: 616,
  height: 52,
  body: over(
    rect(3, 22, 610, 26, 8, '#a8643a', pen(4)),
    rect(8, 26, 600, 6, 3, '#d08a50'),
    [65, 186.5, 308, 429.5, 551].map(straws),
  ),
};
/** The figures behind the nests: one has painted the eggs, the other one opens them. */
const behind = (name: string, acting: Acting): Picture => ({
  width: 250,
  height: 180,
  body: person(name, 125, 174, 0.64, acting),
});

export default [
  windowSheet('luck', {
    nests,
    painter: behind('hero1010', { pose: 'cheer', glad: true }),
    smith: behind('hero1036', { pose: 'strike', flip: true }),
    ...eggs('egg'),
    ...eggs('broken', cracks),
    title: { width: 500, height: 116, body: at(126, 58, [eggTitle.stroke, eggTitle.letters], 0.88) },
    rays: { width: 560, height: 420, body: rays(280, 210, 300, '#ffca7a', 0.35, 18) },
  }),
  ground('activityBg1_jpg', evening),
  ground('eggs_jpg', feast),
];
