/*
 * Turns a table of places and ways into a complete square SVG map, in one of four colour schemes.
 * The ways become one road path and also a distance test; that test, together with the river's
 * points, decides where plants, ruins and crystals may stand. Everything upright is then sorted by
 * depth with the landmark, so nearer things cover farther ones. The groups of things are drawn
 * once when the module loads and reused by the maps.
 */
import type { RealmMap } from '../../tables/realmWays';
import { dark, INK, light } from '../brush/colour';
import { flat, line, oval, rect, solid } from '../brush/ink';
import { at, each, list, mirrored, quiet, times } from '../brush/place';
import { curve, even, type Point, r1 } from '../brush/shape';
import { block } from '../buildings/walls';
import { boss, crossServer, realm, tower } from '../buildings/wonders';
import { peak } from '../land/rocks';
import { crag, crystal } from '../land/stones';
import { pond, stream } from '../land/water';
import { bush, grassTufts, toadstool } from '../plants/herbs';
import { pine, tree } from '../plants/trees';
import { strewn } from './stages';
import { closer, inDepth } from './ways';

/**
 * Drawn upwards from a foot near y 0, as is the gate below, so that `at` can set it down by its
 * foot.
 */
export const idol =
  solid(even(-92, '22 -92 32 -78 32 -60', '32 -30 40 -16 38 2', '20 6 10 6 0 6'), '#9aa6b8', {
    on: flat('M8 -100H50V9H6Q24 -40 8 -100Z', '#75809a'),
  }) +
  mirrored(line('M7 -58Q15 -64 23 -58', INK, 4)) +
  line('M-10 -34Q0 -28 10 -34', INK, 4) +
  solid('M0 -56L7 -40H-7Z', '#b4bece', { width: 2 }) +
  line('M-32 -70Q-24 -58 -30 -40M-28 -86Q-12 -78 0 -90', '#5fb07a', 7);

const brokenGate =
  solid('M-46 4V-70H-30V4Z', '#a8b0c4', { on: flat('M-37 -74H-26V9H-37Z', '#808aa4') }) +
  solid('M26 4V-52L34 -60L44 -46V4Z', '#a8b0c4', { on: flat('M35 -64H48V9H35Z', '#808aa4') }) +
  solid('M-58 -66L-54 -80H-6L2 -72L-10 -66Z', '#c4cad8') +
  solid('M4 4L10 -14H30L34 4Z', '#a8b0c4') +
  line('M-44 -44Q-34 -32 -42 -14M30 -34Q36 -26 32 -14', '#5fb07a', 6);

/**
 * Side of the square map. The river, the ledges, the mountains and the landmark have fixed
 * coordinates that fit 2000, so a new size alone would not stretch them.
 */
const size = 2000;
/**
 * The river from the mountains to the lower right corner. It runs below the ways, and as far as possible from all
 * places.
 */
const river: Point[] = [
  [330, 250],
  [345, 340],
  [400, 440],
  [510, 540],
  [560, 650],
  [750, 750],
  [800, 860],
  [990, 970],
  [960, 1080],
  [1000, 1190],
  [1200, 1300],
  [1230, 1410],
  [1440, 1520],
  [1470, 1630],
  [1690, 1740],
  [1710, 1850],
  [1830, 2030],
];
/**
 * `isDry` measures to these points and not to the lines between them, so they must lie close
 * together. The river's own points are too sparse: 560, 650 and 750, 750 are 215 apart, and a
 * plant halfway would be 107 from both and pass the limit of 62.
 */
const bends = closer(closer(river));

/**
 * A pale row of peaks stands behind a stronger one. Steps of 250 carry the back row across the
 * full width, and the strip of soil begins 4 above the end of the pale one so that no seam shows.
 * The front peak with the lowest foot, 330, comes last and so stands before its neighbours.
 */
const range = (soil: string, rock: string, edge: string) =>
  rect(0, 0, size, 190, 0, light(soil, 0.62)) +
  times(9, (k) =>
    peak(k + 30, k * 250, 210, 200, 130 + (k % 3) * 30, { color: light(soil, 0.3), haze: soil, ink: soil }),
  ) +
  rect(0, 186, size, 60, 0, soil) +
  [
    [60, 300, 190, 250],
    [560, 250, 180, 210],
    [860, 210, 160, 170],
    [1130, 190, 170, 150],
    [1420, 170, 150, 130],
    [1700, 190, 180, 160],
    [1960, 230, 170, 200],
    [310, 330, 230, 320],
  ]
    .map(([x, foot, half, height], k) => peak(k + 5, x, foot, half, height, { color: rock, haze: soil, ink: edge }))
    .join('');

/** A step in the ground between two rows of places. It reaches from x `from` to x `to`. */
const ledge = (from: number, to: number, y: number, rock: string, grass: string, edge: string) => {
  // Nine points along a wave of at most 16 up or down. Adding `y` inside the sine gives ledges at
  // different heights different waves.
  const top = list(9, (k): Point => [from + ((to - from) * k) / 8, y + 16 * Math.sin(k * 1.7 + y)]);
  // The drop is 0 at both ends and 58 in the middle, and the root makes it deepen fast: k 1
  // already gives about 36. The points are reversed so that the outline runs back to where it
  // began.
  const foot = top.map(([x, high], k): Point => [x, high + 58 * Math.sin((Math.PI * k) / 8) ** 0.5]).toReversed();
  // `slice(1)` takes off the leading move command, so the foot continues the same outline and does
  // not start a second one.
  const face = `${curve(top, false)}L${curve(foot, false).slice(1)}Z`;
  return (
    at(0, 14, flat(face, edge, 0, 'opacity=".25"')) +
    solid(face, rock, {
      ink: edge,
      on: times(Math.round((to - from) / 34), (k) =>
        flat(`M${from + k * 34} ${y - 30}l16 -4l-6 90l-14 4Z`, k % 3 ? dark(rock, 0.12) : light(rock, 0.25)),
      ),
    }) +
    line(curve(top, false), edge, 13) +
    line(curve(top, false), grass, 8)
  );
};

interface Realm {
  soil: string;
  lit: string;
  shade: string;
  rock: string;
  edge: string;
  /** Four groups of things that stand together: a wood, a glade, old buildings, and crystals. */
  grows: string[][];
  /** A large thing at the foot of the mountains. */
  landmark: string;
}

/** The foot of the landmark. */
const STAND = [780, 410];
/**
 * From x, to x, and height. Ledges that begin at -40 or end at 2040 hide their tapered ends
 * outside the map.
 */
const ledges = [
  [560, 1560, 640],
  [1120, 2040, 850],
  [-40, 820, 1075],
  [-40, 1060, 1300],
  [1560, 2040, 1290],
  [240, 1260, 1735],
];

/** A map of the secret realm: its places, the ways between them, and things beside the ways that hide no place. */
function realmMap({ places, ways }: RealmMap, { soil, lit, shade, rock, edge, grows, landmark }: Realm) {
  // Ways number the places from 1, hence the minus 1. A number without a place would make the
  // unpacking below throw.
  const between = ways.map(([from, to]) => [places[from - 1], places[to - 1]]);
  const roads = each(between, ([[x, y], [u, v]]) => {
    // Bends the road by moving its control point sideways from the middle. From 0, 0 to 400, 0 the
    // control point is 200, 40, so the road sags 20 halfway. Swapping the two ends flips the bend.
    return `M${r1(x)} ${r1(y)}Q${r1((x + u) / 2 + (y - v) * 0.14)} ${r1((y + v) / 2 + (u - x) * 0.1)} ${r1(u)} ${r1(v)}`;
  });
  const far = (x: number, y: number) =>
    Math.min(
      ...between.map(([[px, py], [qx, qy]]) => {
        // How far along the straight way the nearest point lies, kept between its ends. For a way
        // from 0, 0 to 100, 0 and the point 130, 40 it is 1.3, cut to 1, and the distance is 50.
        // The two ends must differ: otherwise 0 / 0 gives NaN, all comparisons fail and nothing is
        // strewn.
        const along = Math.max(
          0,
          Math.min(1, ((x - px) * (qx - px) + (y - py) * (qy - py)) / ((qx - px) ** 2 + (qy - py) ** 2)),
        );
        return Math.hypot(px + along * (qx - px) - x, py + along * (qy - py) - y);
      }),
    );
  const isDry = (x: number, y: number) => bends.every(([u, v]) => Math.hypot(u - x, v - y) > 62);
  // The checks at y - 60 and y - 100 are there because things rise from their foot and would
  // otherwise hide a road behind them. 420 is an upper limit, as `strewn` gives up after 6000
  // tries.
  const low = strewn(
    81,
    [size, 270, 1990],
    420,
    46,
    (x, y) =>
      far(x, y) > 46 &&
      far(x, y - 60) > 52 &&
      far(x, y - 100) > 40 &&
      isDry(x, y) &&
      isDry(x, y - 40) &&
      Math.hypot(x - STAND[0], y - STAND[1]) > 150,
    (kind, x, y) => {
      // The product of the waves stays within -1 and 1, so the sum lies between 0.1 and 3.9 and
      // the floor is 0 to 3, one for each group. A factor of 2 could reach 4. Slow waves keep
      // neighbours in the same group.
      const zone = Math.floor(2 + 1.9 * Math.sin(x / 170 + y / 400) * Math.cos(y / 210 - x / 900));
      const together = grows[zone];
      // One random number picks both thing and size: 0.5 in a group of four gives 65 % 4 = 1 and
      // size 0.99. The position is 0, 0 because `strewn` moves the result itself.
      return at(0, 0, together[Math.floor(kind * 131) % together.length], 0.74 + ((kind * 17) % 1) * 0.5);
    },
  );
  // Later parts cover earlier ones: ground, ledges, mountains, river, road, places, standing
  // things, lights. The road is one path stroked in narrowing widths, so its borders do not cut
  // across junctions.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${size} ${size}"><rect width="${size}" height="${size}" fill="${soil}"/>${times(150, (k) => oval((k * 389) % size, (k * 233) % size, 150, 44, [lit, shade, soil][k % 3]))}
${grassTufts(82, 320, [0, 20, size, size], shade)}${ledges.map(([from, to, y]) => ledge(from, to, y, rock, lit, edge)).join('')}${range(soil, rock, edge)}${stream(river, 76)}${line(roads, INK, 62, 'opacity=".22" transform="translate(0 9)"')}${line(
  roads,
  edge,
  56,
)}${line(roads, '#d9d3e4', 47)}<path d="${roads}" fill="none" stroke="#bdb3d0" stroke-width="47" stroke-dasharray="3 25"/>
${each(places, ([x, y]) =>
  at(
    x,
    y,
    quiet(
      edge,
      block(
        62,
        27,
        10,
        '#948cb4',
        '#efe9f6',
        oval(0, 0, 46, 19, 'none', 'stroke="#6ad0ee" stroke-width="4"') +
          times(6, (k) => oval(Math.cos(k * 1.047) * 54, Math.sin(k * 1.047) * 22.5, 3.5, 2.5, '#6ad0ee')),
      ),
    ),
  ),
)}${inDepth([...low, [STAND[1], at(STAND[0], STAND[1], quiet(edge, landmark), 1.5)]])}${times(
  130,
  (k) =>
    `<circle cx="${(k * 271) % size}" cy="${(k * 419) % size}" r="${2 + (k % 3)}" fill="#f4ffb0" opacity="${0.5 + (k % 5) * 0.1}"/>`,
)}</svg>`;
}

const dusk = '#27365e';

/** The four groups of `grows`. The last argument has the old buildings. */
const growing = (leaves: string, needles: string, [first, second, third]: string[]): string[][] =>
  [
    [at(0, 0, tree(leaves), 0.95), at(0, 0, pine(needles), 0.95), at(0, 0, tree(leaves), 0.8), bush(leaves)],
    [toadstool(first, 62), toadstool(second, 44) + at(26, 4, toadstool(second, 44), 0.6), toadstool(third, 50)],
    [at(0, 0, pine(needles), 0.9), at(0, 0, pine(needles), 0.7), bush(leaves), brokenGate, idol],
    [
      crystal(12, 60, '#7fe0f4') + at(20, 4, crystal(12, 50, '#b48af4'), 0.7),
      at(0, 0, crag(34, 40, '#8c86a8')),
      at(0, -12, pond(46)),
    ],
  ].map((group) => group.map((drawing) => quiet(dusk, drawing)));

const shrooms = ['#b56ae4', '#4fa8ec', '#f0709a'];
/** A realm for each map: an enchanted wood, autumn, frost, and a violet night. */
const realms = [
  {
    soil: '#5b9c9e',
    lit: '#72b4aa',
    shade: '#47848e',
    rock: '#8a9cc0',
    grows: growing('#4fae94', '#347f8c', shrooms),
    landmark: realm,
  },
  {
    soil: '#c99a5e',
    lit: '#deb576',
    shade: '#b2824c',
    rock: '#b88a78',
    grows: growing('#e88a3c', '#a8703c', ['#d8492c', '#f0b43c', '#f0709a']),
    landmark: tower,
  },
  {
    soil: '#9fc3d8',
    lit: '#bddae8',
    shade: '#84abc6',
    rock: '#7c98c4',
    grows: growing('#7fc0d0', '#5f93b8', ['#6a8af0', '#4fa8ec', '#b48af4']),
    landmark: crossServer,
  },
  {
    soil: '#6f66a8',
    lit: '#857cc0',
    shade: '#5a5292',
    rock: '#8f80c4',
    grows: growing('#8a6fd0', '#5a56a8', shrooms),
    landmark: boss,
  },
];

/**
 * `k` counts from 0 to 3. The realms carry no `edge` of their own, so all get the same one here;
 * since the spread comes second, a realm that named one would win.
 */
export const realmGround = (map: RealmMap, k: number): string => realmMap(map, { edge: dusk, ...realms[k] });
