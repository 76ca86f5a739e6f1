/*
 * Draws the pictures of window 248 as SVG text: two full backgrounds, a fence strip, two marks and
 * a sheet of small pictures, exported together as one array. Shared pieces are built once, when
 * the module loads, and then placed by coordinates, so a change to one of them shows in several
 * pictures. Later arguments of a drawing call paint over earlier ones, which makes their order
 * part of the picture.
 */
import { rankPlace } from '../badges/badges';
import { dark, GOLD, INK, light } from '../brush/colour';
import { houseOf } from '../brush/hours';
import { dot, flat, inked, inside, line, oval, pen, rect, rod, solid } from '../brush/ink';
import { inlay, write } from '../brush/lettering';
import { band, glow, rays } from '../brush/light';
import { at, each, flipped, over, times } from '../brush/place';
import { star } from '../brush/shape';
import { gate } from '../buildings/gates';
import { tent } from '../buildings/outskirts';
import { medal } from '../kit/buttons';
import { starMark } from '../kit/marks';
import { cloud } from '../land/sky';
import { ground, single, windowSheet } from '../make';
import { heaven, scene } from '../places/scene';
import { greenery } from '../plants/herbs';
import { campfire, pennon } from '../things/village';
import { disk, ridge } from '../vista';

// Pictures of the countries' war: four gates on a plain at dusk, and the hall of the best fighters.

const countries = ['#c9382a', '#2f74b8', '#3f9a4c', '#d99a24'];
/**
 * The forts of the four countries and the two gates of the duel picture share these wall colours.
 * The countries therefore differ by their flags alone.
 */
const walls = houseOf('#2f7f86 #f4c860 #f6e4c4 #c23a26 #8a4a34 #3a8fa0 #c9bcae');

/**
 * Height of the gate's foot inside the 200-high country picture. The plate begins at 166, so a new
 * value here must leave room for it.
 */
const FOOT = 160;
/** A gate with two flags in a country's colour; its foot is at 0, 0. */
const fort = (color: string) =>
  over(
    at(0, 0, gate(126, 84, walls, { bays: 5 }), 0.5),
    at(-58, 2, flipped(pennon(112, color, '', 44))),
    at(58, 2, pennon(112, color, '', 44)),
  );

/**
 * Uses the coordinates of the country picture, not those of the gate, so it is appended after the
 * placed fort. The outer box ends at 150 of 152 across and 198 of 200 down, which leaves 2 units
 * for its outline.
 */
const plate = over(
  rect(2, 166, 148, 32, 10, '#3a1812', pen(3)),
  rect(5, 169, 142, 26, 8, 'none', `stroke="${GOLD}" stroke-width="1.6"`),
);

/**
 * A closed rectangle with both diagonals, which cross at 320, 596. It is stroked twice, 40 wide in
 * dark and then 32 wide in light, leaving an edge of 4 on either side. Stroking the whole path in
 * one go keeps dark edges from cutting across the junctions.
 */
const ROAD = 'M148 440H492V752H148ZM148 440L492 752M492 440L148 752';
/**
 * The lighter and darker patches and both strokes of the road are derived from this tone, so they
 * follow when it changes.
 */
const SAND = '#d99a5c';

/**
 * Painted from far to near. The sand starts above 396, the height given to the ridge, and so
 * covers the foot of the hills. The pines are listed from top to bottom, 0.7 at y 470 up to 1 at y
 * 870, so that a nearer tree paints over a farther one; keep that order when adding trees.
 */
const plain = scene(
  heaven('#54307c', '#a8508a', '#f08a6a', '#ffd08a', '#ffd08a'),
  disk(320, 330, 62, '#fff2c4'),
  at(110, 250, cloud(3, 80, { shade: '#c86a84' }), 0.9),
  at(560, 270, cloud(8, 70, { shade: '#c86a84' }), 0.8),
  ridge(396, '#8a5a94', [70, 130], [210, 90], [440, 100], [590, 140]),
  solid('M-20 390Q160 372 320 384T660 380V1300H-20Z', SAND, { width: 0 }),
  flat('M-20 470Q200 440 400 470T660 452V560Q420 540 240 566T-20 560Z', light(SAND, 0.2)),
  flat('M-20 840Q180 800 380 830T660 810V1300H-20Z', dark(SAND, 0.16)),
  line(ROAD, dark(SAND, 0.26), 40) + line(ROAD, light(SAND, 0.42), 32),
  at(250, 612, tent, 0.8),
  at(390, 612, flipped(tent), 0.8),
  at(320, 640, campfire, 1.3),
  each(
    [
      [24, 470, 0.7],
      [614, 500, 0.8],
      [18, 640, 0.9],
      [622, 660, 0.8],
      [40, 860, 0.9],
      [600, 870, 1],
    ],
    ([x, y, size]) => at(x, y, greenery.pine, size),
  ),
);

/**
 * Drawn from x 0 to the right, with the light strip left and the shade right. The hall places it
 * at -8 and its mirror image at 648, so both shaded sides face the middle.
 */
const column = over(
  rect(0, -110, 60, 1500, 0, '#b8302a', pen(4)),
  rect(8, -110, 12, 1500, 0, '#e0604a'),
  rect(42, -110, 18, 1500, 0, '#8a1c1e'),
  each([90, 104, 640, 654], (y) => line(`M2 ${y}H58`, GOLD, 6)),
);
/**
 * The floor gets its depth from two sets of lines. The level ones lie at 702 + 16k², so the gaps
 * grow from 16 to 48, 80, 112 and 144. The others stand 60 apart at y 690 and 180 apart at y 1300,
 * and would meet near 320, 385, close to the centre of the rays.
 */
const hall = scene(
  band(-110, 1500, '#4a2c6a', '#8a5a8c', '#b8806a', '#6a3a3a'),
  rays(320, 360, 1000, '#ffd8a0', 0.34, 24),
  glow(320, 320, 330, '#ffe0a8', 0.6),
  flat('M-20 690H660V1300H-20Z', '#7a3a2a'),
  times(6, (k) => line(`M-20 ${702 + k * k * 16}H660`, '#5a2418', 3)),
  times(9, (k) => line(`M${80 + k * 60} 690L${-400 + k * 180} 1300`, '#5a2418', 3)),
  at(-8, 0, column),
  at(648, 0, flipped(column)),
);

/** A fence of stakes at the lower edge of the plain. */
const palisade = over(
  times(33, (k) =>
    solid(
      `M${k * 20 - 8} 130V${k % 2 ? 26 : 20}L${k * 20 + 2} ${k % 2 ? 8 : 2}L${k * 20 + 12} ${k % 2 ? 26 : 20}V130Z`,
      k % 2 ? '#a8703c' : '#b8804a',
    ),
  ),
  rod('M-10 52H650', '#8a5630', 8),
);

/**
 * The clip path, the sky and the exported size use these values. The gates at 92 and 460 and the
 * sun at 276 are fixed numbers that mirror around half of 552, so they need moving by hand when
 * the width changes.
 */
const STRIP = { width: 552, height: 132 };
/** The picture above the list of duels: two gates that face each other. */
const field = inside(
  `M14 0H${STRIP.width - 14}Q${STRIP.width} 0 ${STRIP.width} 14V${STRIP.height}H0V14Q0 0 14 0Z`,
  band(0, STRIP.height, '#e0607a', '#ff9a6a', '#ffd08a'),
  disk(276, 62, 34),
  flat('M0 104Q140 92 276 102T552 100V140H0Z', SAND),
  at(92, 122, gate(126, 84, walls, { bays: 5 }), 0.5),
  at(460, 122, gate(126, 84, walls, { bays: 5 }), 0.5),
  at(238, 32, medal(76, 'crossed-swords', 'main')),
);

/**
 * Symmetrical around x 0, from -18 to 18, with the tip at y 14. At scale 0.66 and x 20 it covers
 * about 8 to 32 of the pill and leaves the right part free.
 */
const HEART = 'M0 14Q-18 2 -18 -8Q-18 -17 -9 -17Q-3 -17 0 -11Q3 -17 9 -17Q18 -17 18 -8Q18 2 0 14Z';
const likePill = (color: string) => ({
  width: 88,
  height: 60,
  body: over(
    rect(3, 8, 82, 44, 12, color, pen(3)),
    rect(7, 12, 74, 16, 8, light(color, 0.3)),
    at(20, 31, solid(HEART, light(color, 0.62), { width: 2 }), 0.66),
  ),
});

/**
 * The country keys come from the position in the colour list, country0 to country3, so reordering
 * the colours reassigns the keys. In the nobody picture the head and shoulders share one group
 * opacity, which keeps their overlap from showing darker, while the question mark stays outside
 * the group at full strength.
 */
export default [
  ground('248_bg2_jpg', plain, { groups: ['248'] }),
  ground('248_bg7_jpg', hall, { groups: ['248'] }),
  single('248_bg13_png', { width: 640, height: 130, body: palisade }, ['248']),
  windowSheet('248', {
    ...Object.fromEntries(
      countries.map((color, k) => [
        `country${k}`,
        { width: 152, height: 200, body: at(76, FOOT, fort(color)) + plate },
      ]),
    ),
    watch: { width: 76, height: 76, body: medal(76, 'crossed-swords', 'main') },
    win: {
      width: 60,
      height: 60,
      body: at(30, 30, [
        solid(star(29, 23, 10), '#f2b430', { width: 3 }),
        write('胜', 0, 0, 32, { to: 'middle', color: '#fff6dc' }),
      ]),
    },
    own: {
      width: 60,
      height: 30,
      body: solid('M2 2H58L51 15L58 28H2Z', '#c9382a', { width: 2.5 }),
    },
    field: { ...STRIP, body: field },
    stand: {
      width: 180,
      height: 46,
      body: over(oval(90, 26, 86, 18, '#8a6a5a', pen(3)), oval(90, 20, 86, 17, '#f0e4d0', pen(3))),
    },
    nobody: {
      width: 100,
      height: 120,
      body: `<g opacity=".55">${dot(50, 34, 26, INK, { width: 0 })}${flat('M8 120Q10 66 50 66T92 120Z', INK)}</g>${write('?', 50, 60, 54, { to: 'middle', color: '#ffe9a8' })}`,
    },
    like: likePill('#d8506e'),
    likeOff: likePill('#8a7a78'),
    mvp: {
      width: 62,
      height: 34,
      body: over(
        rect(2, 2, 58, 30, 8, '#e8862a', pen(2.5)),
        write('最佳', 31, 17, 20, { to: 'middle', color: '#fff6dc', ink: 3 }),
      ),
    },
    fame: { width: 32, height: 32, body: at(16, 16, inlay('laurel-crown', 28, '#d9891c')) },
    best: { width: 32, height: 32, body: starMark(16, 17, 30) },
  }),
  // Marks of the winner and of the loser, beside duels that players can watch again.
  single('248_23', { width: 64, height: 64, body: at(32, 32, inked(rankPlace(1)), 0.62) }, ['248']),
  single('248_28', { width: 30, height: 30, body: rod('M8 8L22 22M22 8L8 22', '#b9a88a', 4, '#2b120c', 3) }, ['248']),
];
