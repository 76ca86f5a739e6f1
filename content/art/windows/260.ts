/*
 * Draws a snowy street under fireworks as a background, and a separate strip of festive things for
 * the sheet of window 260. The street is painted from the sky forward, with the falling snow last
 * so that it passes in front of everything.
 */
import { dot, inked, line, oval, rect } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { orange, red, violet } from '../brush/materials';
import { at, list, over, turned } from '../brush/place';
import { hall, pagoda, tiled } from '../buildings/halls';
import { flake, strewn } from '../land/air';
import { starlight } from '../land/sky';
import { ground, windowSheet } from '../make';
import { crackers } from '../things/signals';
import { gift } from '../things/vessels';
import { greatDrum } from '../things/yard';
import { disk, lit, ridge } from '../vista';

// The ground of the event on New Year's eve: a street in the snow, with fireworks above its roofs.

const HORIZON = 560;
/**
 * The buildings stand on this height. The snow starts 4 higher and is painted after them, so it
 * covers their feet.
 */
const STREET = 640;

/**
 * Twelve rays, 30 degrees apart, scale with r while the dots keep their size. For r = 56 a ray
 * runs from 19.6 to 47.6, its spark sits at 56 and the glow reaches 84.
 */
const firework = (x: number, y: number, r: number, color: string) =>
  at(x, y, [
    glow(0, 0, r * 1.5, color, 0.4),
    list(12, (k) =>
      turned(k * 30, line(`M0 ${-r * 0.35}V${-r * 0.85}`, color, 5), dot(0, -r, 4, '#fffbe0', { width: 0 })),
    ),
    dot(0, 0, 6, '#fffbe0', { width: 0 }),
  ]);

/**
 * Shared by the pagoda and both halls.
 */
const roofs = tiled('#3a4a8a');

/**
 * The lights alternate between y 530 and 538. The snow's gradient ends at 970, where a plain area
 * goes on in the gradient's last colour, so no seam shows.
 */
const eve = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#17184a', '#2a2f78', '#3f4a9a', '#5a6ab0'),
  starlight(8, 50, 480),
  disk(330, 330, 36),
  firework(96, 340, 56, '#ffd24a'),
  firework(560, 300, 48, '#ff8ab0'),
  firework(440, 420, 36, '#7fd0ff'),
  ridge(HORIZON, '#3a4488', [90, 110], [320, 80], [560, 130]),
  at(110, STREET, pagoda(40, 4, roofs), 0.8),
  at(510, STREET, hall(96, roofs), 0.78),
  at(300, STREET, hall(70, roofs), 0.56),
  line('M0 470Q170 530 320 492T640 476', '#2a1408', 3),
  [60, 190, 330, 460, 590].map((x, k) => lit(x, 530 + (k % 2) * 8, 0.62)),
  rect(0, STREET - 4, WIDTH, HEIGHT - STREET, 0, '#dfe6fa'),
  band(STREET, 330, '#f4f8ff', '#c4d0f0'),
  rect(0, 970, WIDTH, 366, 0, '#c4d0f0'),
  strewn('snow', 70, flake, { from: 110, to: 1100, size: [0.4, 1.3] }),
)}</svg>`;

/** Things for the feast beside the road. */
const yard = over(
  oval(250, 122, 250, 14, '#8a9ac8', 'opacity=".5"'),
  at(80, 120, greatDrum(), 0.8),
  at(190, 92, inked(gift(red)), 0.8),
  at(262, 84, inked(crackers), 1),
  at(340, 96, inked(gift(orange)), 0.72),
  at(430, 80, inked(gift(violet)), 1.05),
);

/**
 * The shadow in the yard picture is centred at 250 with a radius of 250, and so spans the full
 * width of 500.
 */
export default [
  ground('260_bg_jpg', eve, { groups: ['260'] }),
  windowSheet('260', { yard: { width: 500, height: 140, body: yard } }),
];
