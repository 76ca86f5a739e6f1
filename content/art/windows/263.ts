/*
 * Draws the pictures for the realm windows: a sheet of gates, plaques and signs, two tall
 * backgrounds, and one large map for each entry of `realmMaps`. The small builders return SVG text
 * when the module loads, and the default export hands that text to `windowSheet` and `ground`; a
 * map is drawn later, when its `build` runs. Entry k of `views` becomes the gates `263_${2k + 1}`
 * and `263_${2k + 2}`, so the order of that table fixes the names. The table `way` gives both the
 * road and the islands. Its last point is the portal and gets no island, which leaves ten islands
 * for the ten views.
 */
import { draw } from '../../../tools/pack/draw';
import type { Picture } from '../../../tools/pack/sheet';
import type { PackSource } from '../../../tools/pack/source';
import { realmMaps } from '../../tables/realmWays';
import { dark, GOLD, INK, light } from '../brush/colour';
import { cel, dot, flat, inked, inside, line, oval, pen, rect, solid } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { blue, gold, orange, violet } from '../brush/materials';
import { at, each, over, quiet, times } from '../brush/place';
import { box, disc, star } from '../brush/shape';
import { realm } from '../buildings/wonders';
import { peak } from '../land/rocks';
import { crag, crystal } from '../land/stones';
import { ground, windowSheet } from '../make';
import { realmGround } from '../places/realm';
import { heaven, scene } from '../places/scene';
import { inDepth } from '../places/ways';
import { grove } from '../plants/bamboo';
import { bush } from '../plants/herbs';
import { blossom, pine } from '../plants/trees';
import { dragon } from '../things/faces';
import { gate, littlePagoda, littlePeak } from '../things/furniture';
import { flame } from '../things/lights';
import { padlock } from '../things/marks';
import { book } from '../things/papers';
import { bell } from '../things/rarities';
import { sack } from '../things/vessels';

// Pictures of the secret realm: the gates to its stages, and its maps.

/** The view through the gate of each stage: the sky, and a thing in front of it. */
const views: [sky: string, thing: string][] = [
  ['#a6dfb0', at(0, 40, grove(), 0.9)],
  ['#ffd9a0', inked(bell())],
  ['#c4d0dc', at(0, 44, crag(46, 84, '#7d8696'))],
  ['#8fc0f0', at(-18, 44, crystal(14, 72, '#7fe0f4')) + at(16, 44, crystal(18, 54, '#5fb0e8'))],
  ['#cdb8f4', inked(gate())],
  ['#f6a86a', inked(flame(orange, orange))],
  ['#bfe4f2', inked(littlePeak)],
  ['#5a56a8', inked(cel(star(42, 18), gold, 5))],
  ['#e0c8a4', inked(dragon())],
  ['#ffe08a', inked(littlePagoda)],
];

/**
 * The sky, its darker floor and the thing are clipped to a disc of radius 55, and the outline of
 * that disc is drawn last to cover the cut edge. The ring has radius 66 and a 4 wide stroke, so at
 * size 1 it reaches 68 units from its middle and just touches the top edge at y 0. Below it 26
 * units stay empty. The pressed gate shrinks to 0.95 around the same middle, so it doesn't shift
 * when the two are swapped.
 */
const window = (sky: string, thing: string, rim: string, size: number): Picture => ({
  width: 176,
  height: 162,
  body: at(
    88,
    68,
    over(
      dot(0, 0, 66, rim, { width: 4 }),
      inside(disc(55), rect(-60, -60, 120, 120, 0, sky), oval(0, 62, 90, 34, dark(sky, 0.25)), at(0, 4, thing)),
      dot(0, 0, 55, 'none', { width: 3 }),
    ),
    size,
  ),
});
/** Two pictures of each gate: normal, and pressed. */
const gates = Object.fromEntries(
  views.flatMap(([sky, thing], k) => [
    [`263_${2 * k + 1}`, window(sky, thing, '#ddd0f0', 1)],
    [`263_${2 * k + 2}`, window(sky, thing, '#fff3cf', 0.95)],
  ]),
);

const plate = (color: string): Picture => ({
  width: 176,
  height: 44,
  body: over(rect(4, 4, 168, 36, 8, color, pen(3)), rect(9, 9, 158, 26, 5, 'none', pen(1.5, GOLD))),
});

/** The card of a blessing, in the colour of its grade. */
const blessing = (color: string): Picture => ({
  width: 204,
  height: 364,
  body: over(
    rect(3, 3, 198, 358, 14, color, pen(4)),
    rect(10, 10, 184, 344, 9, light(color, 0.45), pen(3)),
    inside(box(12, 12, 180, 180, 7), rays(102, 104, 190, '#ffffff', 0.7, 16)),
    rect(16, 194, 172, 154, 8, '#fff3d6', pen(3)),
    rect(58, 318, 88, 30, 6, color, pen(2.5)),
  ),
});

/**
 * The body must be drawn around 0, 0, as that point is put in the middle of the 62 unit square. At
 * 0.62 a star of radius 42 reaches about 26 units, which leaves some room for the outline.
 */
const sign = (body: string): Picture => ({ width: 62, height: 62, body: at(31, 31, inked(body), 0.62) });

/**
 * Width and height of the meeting picture. The drawing and its entry in the sheet both read them,
 * so they can't drift apart.
 */
const SCENE = [564, 240];
/**
 * The stones stand at y 186, but the ground is drawn after them from y 176 down, so it hides their
 * lowest part. The ground's height of 64 ends it exactly at 240, the height of the scene. Heights
 * of the stones alternate between 120 and 160 by `k % 2`.
 */
const meeting = over(
  rect(0, 0, SCENE[0], SCENE[1], 10, '#2f4a86'),
  glow(282, 150, 280, '#8fd0f0', 0.7, 130),
  each([40, 150, 430, 530], (x, k) => at(x, 186, crag(70 + k * 8, 120 + (k % 2) * 40, '#5a74ae'))),
  rect(0, 176, SCENE[0], 64, 0, '#5b9c9e'),
  line(`M0 176H${SCENE[0]}`, INK, 3),
  each([176, 392], (x) => oval(x, 206, 78, 18, '#ddd3ee', pen(3))),
);

/** Points of the road from gate to gate up to the portal, and the width of the road there. */
const way = [
  [104, 953, 30],
  [318, 973, 30],
  [532, 935, 28],
  [546, 769, 27],
  [340, 800, 27],
  [134, 773, 26],
  [94, 613, 24],
  [282, 628, 24],
  [468, 602, 22],
  [430, 461, 19],
  [320, 306, 12],
];

/**
 * Outline colour of the islands. The border of the road below has the same value written out, so
 * change both together.
 */
const EDGE = '#241a4a';
/** The floating island under a gate, with trees, crystals or a waterfall. */
const island = (k: number) => {
  // Odd islands have their tree or large crystal on the right, even ones on the left. The choice
  // rests on k alone, so each build gives the same picture. For k = 4 the side is -1: a waterfall
  // at -74, as 4 % 3 is 1, a blossom tree at -98 and a bush at 100. For k = 3 there is no
  // waterfall, and crystals stand on both sides.
  const side = k % 2 ? 1 : -1;
  // Order matters here: the rock comes first, the green top covers its upper edge, and the water
  // starts at y 16, on the top, so that it seems to run over the rim.
  return quiet(
    EDGE,
    solid('M-118 4Q-100 34 -66 40Q-52 66 -26 62Q-10 92 14 76Q34 78 48 50Q96 42 118 4Z', '#6a58a8', {
      on: flat('M10 0H130V100H-4Q30 50 10 0Z', '#4c3c86'),
    }),
    solid('M-122 2Q-112 -24 0 -26Q112 -24 122 2Q104 26 60 22Q30 34 0 26Q-40 34 -62 22Q-104 26 -122 2Z', '#4fa89c', {
      on: oval(-14, -8, 84, 12, '#7fd0b4'),
    }),
    k % 3 === 1 ? line(`M${side * 74} 16V84`, '#9fe8fa', 13, 'opacity=".85"') : '',
    at(side * 98, 0, k % 3 ? (k % 2 ? pine('#3f8f94') : blossom()) : crystal(12, 56, '#7fe0f4'), k % 3 ? 0.6 : 1),
    at(-side * 100, 4, k % 2 ? crystal(9, 36, '#b48af4') : bush('#4fae94'), k % 2 ? 1 : 0.7),
  );
};

/**
 * Edge of a map in units and pixels. It goes into the record of the asset but not into `draw`, so
 * the SVG from `realmGround` must have the same edge.
 */
const SIZE = 2000;
/** The maps are so large that they have only one pixel for each unit. More would take too much of a phone's memory. */
const map = (key: string, svg: string): PackSource => ({
  name: key,
  sources: [],
  // The drawing waits until `build` is called, so making the list of sources stays cheap even with
  // many maps.
  async build() {
    const data = await draw(svg, { scale: 1, quality: 74 });
    // The key and the path differ: `mijing1` gives the key `mijing1_jpg` and a file that ends in
    // `.webp`. Code that loads the map has to use the key.
    return [{ key: `${key}_jpg`, type: 'image', path: `assets/scene/${key}.webp`, size: [SIZE, SIZE], data }];
  },
});

/**
 * In `locked`, the opacity is added by replacing the first `/>` in the text from `dot`. If `dot`
 * ever closed its tag in another way, the replacement would find nothing and the disc would turn
 * opaque without an error. In the first background the layers go from far to near: sky, peaks,
 * portal, banks of cloud, road, islands, and then the rocks at the lower edge.
 */
export default [
  windowSheet(
    '263',
    {
      ...gates,
      locked: {
        width: 136,
        height: 136,
        body: over(
          dot(68, 68, 66, '#2a2048', { width: 0 }).replace('/>', ' opacity=".62"/>'),
          at(68, 68, inked(padlock), 0.8),
        ),
      },
      light: { width: 240, height: 240, body: glow(120, 110, 118, '#e0a8ff', 0.9) },
      plaque: plate('#5f2418'),
      plaqueNext: plate('#c8302a'),
      plaqueOff: plate('#3c3158'),
      '263_1_1': blessing('#5aa83c'),
      '263_1_2': blessing('#3f86c8'),
      '263_1_3': blessing('#9355c4'),
      '263_1_4': blessing('#eca62a'),
      chosen: {
        width: 216,
        height: 396,
        body: over(rect(6, 6, 204, 384, 18, 'none', pen(9)), rect(6, 6, 204, 384, 18, 'none', pen(5, '#ffe27a'))),
      },
      here: {
        width: 160,
        height: 90,
        body: over(
          glow(80, 50, 78, '#fff6c8', 0.9, 38),
          oval(80, 54, 46, 19, 'none', 'stroke="#7fe04a" stroke-width="5"'),
        ),
      },
      fallen: {
        width: 92,
        height: 92,
        body: over(rect(3, 3, 86, 86, 13, '#1c1430', 'opacity=".66"'), line('M32 32L60 60M60 32L32 60', '#ff6a5a', 8)),
      },
      scene: { width: SCENE[0], height: SCENE[1], body: meeting },
      rules: sign(book()),
      bag: sign(sack(blue, '')),
      blessings: sign(cel(star(42, 18), violet, 5)),
    },
    '210',
  ),
  ground(
    '263_bg_jpg',
    scene(
      heaven('#2a1c5e', '#4a2f96', '#6a46b4', '#3a2a7a', '#2a1c5e'),
      rays(320, 196, 620, '#b49af4', 0.35, 16),
      glow(320, 196, 260, '#c8a8ff', 0.8),
      times(40, (k) => dot((k * 173) % 640, (k * 97) % 420, 1 + (k % 3), '#fff6dc', { width: 0 })),
      each(
        [
          [-10, 250, 130],
          [130, 190, 110],
          [510, 200, 110],
          [650, 270, 140],
        ],
        ([x, high, half], k) => peak(k + 3, x, 470, half, high, { color: '#6a4cb4', haze: '#a884dc', ink: '#3a2676' }),
      ),
      times(9, (k) => oval(k * 86 - 20, 440 + (k % 3) * 16, 90, 38, '#a884dc')),
      at(320, 292, realm, 0.96),
      each([520, 780, 1060], (y, row) => {
        // One colour for each of the three rows, darker towards the viewer; a fourth row would
        // need a fourth colour. The rectangle must reach below the top of the next row or a gap
        // would show: the row at 520 fills 530 to 830, and the next begins at 780.
        const color = ['#7a56bc', '#5a3c9c', '#432c84'][row];
        return (
          times(9, (k) => oval(k * 86 - 20, y + (k % 3) * 14, 96, 40, color)) +
          rect(0, y + 10, 640, 300, 0, color) +
          times(7, (k) => oval(k * 104 + row * 37 - 10, y + 44 + (k % 3) * 30, 70, 12, light(color, 0.14)))
        );
      }),
      each(way.slice(1), ([x, y, wide], k) => {
        // The loop runs over `way.slice(1)`, so index k in the full table is the point before the
        // current one. For k = 0 the road goes from 104, 953 to 318, 973.
        const [u, v] = way[k];
        // The control point lies 16 below the middle of the two ends, and a quadratic curve goes
        // half of the way to it. The first piece therefore sags by 8, through 211, 971 instead of
        // 211, 963.
        const path = `M${u} ${v}Q${(x + u) / 2} ${(y + v) / 2 + 16} ${x} ${y}`;
        // Three strokes on the same path make a border of 4 on each side, the road, and a lighter
        // strip half as wide. A piece has the width of its far end, so the road narrows in steps
        // from 30 to 12.
        return line(path, '#241a4a', wide + 8) + line(path, '#a48ad8', wide) + line(path, '#cdb8f4', wide * 0.5);
      }),
      inDepth(way.slice(0, -1).map(([x, y, wide], k) => [y, at(x, y, island(k), wide / 30)])),
      // Near rocks and crystals, on the ground at the lower edge of the picture.
      at(14, 1210, crag(72, 150, '#5a4a94')),
      at(82, 1204, crystal(20, 96, '#7fe0f4')),
      at(122, 1204, crystal(13, 62, '#b48af4')),
      at(520, 1206, crystal(15, 70, '#b48af4')),
      at(556, 1206, crystal(20, 104, '#5fb0e8')),
      at(624, 1210, crag(70, 160, '#5a4a94')),
      solid('M-20 1178Q110 1150 240 1188T470 1186T660 1172V1260H-20Z', '#2f2068', {
        on: line('M-20 1184Q110 1156 240 1194T470 1192T660 1178', '#5a46a4', 7),
      }),
    ),
    { groups: ['210'] },
  ),
  ground(
    '263_bg1_jpg',
    scene(
      heaven('#5b9c9e', '#5b9c9e'),
      times(60, (k) =>
        oval((k * 389) % 640, ((k * 233) % 1336) - 100, 150, 40, ['#72b4aa', '#47848e', '#5b9c9e'][k % 3]),
      ),
    ),
  ),
  ...realmMaps.map((ways, k) => map(`mijing${k + 1}`, realmGround(ways, k))),
];
