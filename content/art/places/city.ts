/*
 * Draws the city in two layers that have their own widths, and its buildings as separate drawings.
 * The near layer stacks the ground from the top terrace down to the river bank, then the scenery
 * in order of depth, then a shadow for each entry of `cityPlaces`. A building that moves or grows
 * there takes its shadow along, but the ground and plants around it stay. In `cityBuildings` the
 * keys are modes, not drawings: `quartet` gets the drawing `siege`, while `siege` gets `palace`.
 */
import type { BuildingId } from '../../../src/core/ui/places';
import { cityPlaces, FAR_WIDTH, NEAR_WIDTH } from '../../../src/mainscene/home/cityPlaces';
import { dark, INK, light } from '../brush/colour';
import { dice } from '../brush/dice';
import { flat, line, oval, shadow, solid } from '../brush/ink';
import { glow, HEIGHT, ramp } from '../brush/light';
import { green, red } from '../brush/materials';
import { at, list, quiet, times } from '../brush/place';
import { box, type Point, r1 } from '../brush/shape';
import { house } from '../buildings/halls';
import { gauntlet, harbour, wilds } from '../buildings/outskirts';
import { arena, garden, palace, siege } from '../buildings/town';
import { slabs, stairs } from '../buildings/walls';
import { boss, crossServer, realm, tower } from '../buildings/wonders';
import { afloat, cloudBank, pillar, puff } from '../land/sky';
import { bush, flowers, grassTufts, greenery, waterLily } from '../plants/herbs';
import { panda } from '../things/animals';
import { stall } from '../things/furniture';
import { footbridge, lamp, well } from '../things/village';
import { cart, stoneLamp } from '../things/yard';
import { picture } from './scene';
import { across, inDepth, type Standing } from './ways';

/**
 * The base of the top and lower terraces and of the near bank. `meadow` adds only patches, tufts
 * and flowers, so its surface has to be filled with this first.
 */
export const GRASS = '#a6d468';

/**
 * The base of the middle terrace, and the colour of the paths over the grass, so that they look
 * like one pavement.
 */
export const PAVING = '#f0dfb4';

/** The farthest layer, which moves slowest: sky, mountains and clouds. */
export const cityFar = picture(
  FAR_WIDTH,
  ramp(box(0, 0, 820, HEIGHT), '#2f8fd6', '#63bdec', '#b4e4f6', ['#fdf0d8', 0.5]),
  glow(320, 300, 330, '#ffffff', 0.8),
  '<circle cx="320" cy="300" r="40" fill="#fffef4"/>',
  at(140, 262, puff, 0.8),
  at(610, 240, puff, 0.9),
  at(450, 330, puff, 0.45),
  at(410, 570, pillar(2, 70, 230, '#9fcde2', '#e6f5f6')),
  at(190, 570, pillar(3, 60, 200, '#9fcde2', '#e6f5f6')),
  at(660, 570, pillar(4, 76, 250, '#9fcde2', '#e6f5f6')),
  at(560, 400, afloat('#8fb6d4', '#5f8fbc'), 0.9),
  at(780, 360, afloat('#9cc0da', '#6f9cc4'), 0.7),
  cloudBank(5, 820, 520, 44, '#eaf6fb', '#c4e0ef'),
  at(50, 600, pillar(6, 74, 260, '#76b4c4', '#e8f6ee')),
  at(300, 600, pillar(7, 62, 190, '#76b4c4', '#e8f6ee')),
  at(530, 600, pillar(8, 66, 200, '#76b4c4', '#e8f6ee')),
  at(760, 600, pillar(9, 70, 230, '#76b4c4', '#e8f6ee')),
  cloudBank(10, 820, 560, 50, '#fbfeff', '#d2e9f2'),
);

/** A terrace of the hill. Its ground reaches from y `back` to the front edge, and a wall carries it there. */
function terrace(back: number, edge: Point[], high: number, ground: string, stone: string, inside = '') {
  // The foot runs from right to left, so that edge and foot together go once around the wall. In
  // the same direction as the edge, the outline would cross itself.
  const foot = edge.map(([x, y]: number[]) => [x, y + high]).reverse();
  // The edge has to be listed from left to right and can't be empty. Its last point tells where
  // the back line ends, even if the edge bulges further: the top terrace reaches x 850 but ends at
  // 826.
  const [left, right] = [edge[0][0], edge.at(-1)![0]];
  // The y of the back doubles as the seed, so moving a terrace also rearranges the joints in its
  // wall.
  const roll = dice(back);
  // Joints lie in three level rows, 8, 17 and 26 below the first point of the edge, also where the
  // edge steps down. For an edge that starts at 488 they are at 496, 505 and 514.
  const joints = times(
    120,
    () =>
      `M${r1(left + roll() * (right - left))} ${r1(edge[0][1] + 8 + Math.floor(roll() * 3) * 9)}h${r1(10 + roll() * 12)}`,
  );
  // The ground goes along the back and returns along the edge. `reverse` changes an array in
  // place, so it gets a copy: the wall and the rim still need the edge from left to right. The rim
  // comes last and covers the seam between ground and wall. Its light line is 6 wide on an ink
  // line of 11, which leaves 2.5 of ink on each side.
  return (
    solid(`M${left} ${back}H${right}L${across([...edge].reverse())}Z`, ground, { on: inside }) +
    solid(`M${across([...edge, ...foot])}Z`, stone, {
      on: line(joints, dark(stone, 0.3), 2) + line(`M${across(foot)}`, dark(stone, 0.25), 12),
    }) +
    line(`M${across(edge)}`, INK, 11) +
    line(`M${across(edge)}`, light(stone, 0.55), 6)
  );
}

/**
 * The darker shape comes down from above the scene to a wavy edge near y 870. A river that starts
 * at 868 thus gets a narrow dark band along its far bank; one at another height would need another
 * curve. `inside` lies over the band.
 */
const river = (d: string, inside: string) =>
  solid(d, '#48b2d6', { on: flat('M-20 880C160 862 320 884 520 870S840 884 1100 864V-20H-20Z', '#2f93bd') + inside });

export const meadow = (seed: number, [left, top, right, bottom]: number[]) => {
  // Patches and flowers share these rolls, three for each item, so another number of patches also
  // moves the flowers. The tufts have a seed of their own.
  const roll = dice(seed);
  // Only the centres stay within the area. With a width of 90, an oval reaches 54 to 144 to each
  // side, so callers pass the meadow as `on` of a larger shape.
  const patch = (color: string, width: number) =>
    times(9, () =>
      oval(left + roll() * (right - left), top + roll() * (bottom - top), width * (0.6 + roll()), width * 0.13, color),
    );
  // Tufts and flowers keep 12 away from the top, as they stand up from their place. The area must
  // therefore be more than 12 high.
  return (
    patch('#94c458', 90) +
    patch('#bfe07e', 70) +
    grassTufts(seed + 1, 34, [left, top + 12, right, bottom], '#7fb04a') +
    times(10, () =>
      at(
        left + roll() * (right - left),
        top + 12 + roll() * (bottom - top - 12),
        quiet('#8a7a3a', flowers(['#fff4c0', '#ffb0c4', '#ffe066'][Math.floor(roll() * 3)])),
        0.55,
      ),
    )
  );
};

/**
 * Each part covers the foot of the one behind it. The top wall ends at 526 or lower and the middle
 * terrace starts at 522; that one's wall ends at 718 or lower and the next terrace starts at 714.
 * If an edge or a wall's height changes, the next `back` has to follow, or a gap opens. The street
 * below the stairs runs from 478 to 566 at its top, centred on their x of 522. `cityNear` moves
 * all of this down by 100.
 */
const cityGround = [
  quiet(
    '#6a5238',
    terrace(
      392,
      [
        [-20, 488],
        [170, 488],
        [186, 500],
        [350, 500],
        [366, 488],
        [540, 488],
        [556, 500],
        [812, 500],
        [838, 476],
        [850, 430],
        [826, 392],
      ],
      38,
      GRASS,
      '#d3bf9a',
      meadow(3, [0, 396, 820, 494]) +
        oval(262, 446, 108, 28, '#dccfb0') +
        oval(436, 446, 100, 28, '#b9a6d2') +
        oval(628, 456, 118, 32, '#a9826c') +
        flat('M250 466Q440 458 640 472L800 462V478Q640 494 440 478T250 484Z', PAVING),
    ),
  ),
  quiet(
    '#6a5238',
    terrace(
      522,
      [
        [-20, 682],
        [150, 682],
        [168, 696],
        [410, 696],
        [426, 682],
        [616, 682],
        [632, 696],
        [900, 696],
        [916, 682],
        [1100, 682],
      ],
      36,
      PAVING,
      '#d9c49a',
      slabs(520, 522, 710, 400, '#dcc492') + flat('M-20 522H1100V550H-20Z', '#c9ae80'),
    ),
  ),
  quiet('#6a5238', at(522, 684, stairs(44, 44, 6))),
  quiet(
    '#6a5238',
    terrace(
      714,
      [
        [-20, 846],
        [1100, 846],
      ],
      22,
      GRASS,
      '#c9b48e',
      flat('M-20 714H1100V744H-20Z', '#84b24c') +
        meadow(7, [0, 744, 1080, 842]) +
        flat('M478 714H566Q560 790 546 850H462Q482 790 478 714Z', PAVING) +
        flat('M250 800Q400 820 480 806L760 810V826Q560 836 470 826T250 822Z', PAVING, 0, 'opacity=".8"'),
    ),
  ),
  quiet(
    '#1f5f7a',
    river(
      'M-20 868H1100V962Q900 930 740 956T420 960T120 950L-20 962Z',
      list(14, (k) => at(40 + k * 82, 888 + ((k * 37) % 50), line('M-22 0q11 -6 22 0t22 0', '#a6e6f4', 3))).join(''),
    ),
  ),
  quiet(
    '#4a6a2c',
    solid('M-20 962Q60 944 120 950T420 960T740 956T1100 962V1260H-20Z', GRASS, {
      on:
        line('M-20 966Q60 948 120 954T420 964T740 960T1100 966', '#f6ecb8', 9) +
        meadow(9, [0, 980, 1080, 1220]) +
        flat('M460 940H560Q580 1000 540 1060T420 1260H300Q420 1120 450 1060T460 940Z', PAVING),
    }),
  ),
].join('');

/** The building of each mode, with its foot at 0, 0. */
export const cityBuildings: Record<BuildingId, string> = {
  tower,
  copy: realm,
  boss,
  crossServer,
  quartet: siege,
  siege: palace,
  arena,
  medicine: garden,
  expedition: gauntlet,
  boat: harbour,
  field: wilds,
};

/**
 * The first number of each entry is its depth for `inDepth`, and the drawing contains its own
 * place, so the two can differ. The footbridge is drawn at 850 but has depth 870, and all water
 * lilies share 872, just after it. Entries aren't listed by depth, so a new one needs the right
 * number, not the right line. Hedges follow the bend of the street: the left ones stand at x 470,
 * 465 and 460 as y grows from 748 to 816.
 */
const scenery: Standing[] = [
  // Houses of the town behind and between the buildings.
  ...[
    [120, 404, 0.8],
    [350, 400, 0.7],
    [532, 402, 0.75],
    [740, 404, 0.8],
    [60, 560, 0.9],
    [380, 560, 0.72],
    [648, 556, 0.72],
    [890, 566, 0.95],
    [990, 560, 0.9],
  ].map(
    ([x, y, size], k): Standing => [
      y,
      at(x, y, quiet('#4a4450', house(['#7f96aa', '#9488a4', '#7aa09c'][k % 3])), size),
    ],
  ),
  ...(
    [
      [170, 410, 0.7, 'leafy'],
      [340, 420, 0.5, 'pink'],
      [530, 416, 0.6, 'pine'],
      [716, 420, 0.6, 'young'],
      [790, 414, 0.7, 'pink'],
      [130, 600, 0.8, 'pink'],
      [398, 652, 0.5, 'pink'],
      [646, 650, 0.5, 'pink'],
      [880, 640, 0.8, 'leafy'],
      [980, 650, 0.9, 'pink'],
      [400, 770, 0.62, 'young'],
      [630, 762, 0.6, 'pink'],
      [140, 800, 0.9, 'pine'],
      [900, 800, 0.9, 'leafy'],
      [990, 810, 0.8, 'pine'],
      [150, 1010, 0.9, 'pink'],
      [206, 1034, 1.05, 'pink'],
      [120, 1046, 1.1, 'leafy'],
      [850, 1006, 0.85, 'young'],
      [900, 1024, 1.05, 'leafy'],
      [960, 1044, 1.1, 'pink'],
      [390, 1046, 0.6, 'young'],
    ] as const
  ).map(([x, y, size, kind]): Standing => [y, at(x, y, greenery[kind], size)]),
  ...[
    [462, 846],
    [574, 846],
    [440, 704],
    [604, 704],
  ].map(([x, y]): Standing => [y, at(x, y, quiet('#5a3a28', lamp), 0.8)]),
  // Hedges and flowers along the street.
  ...[0, 1, 2].flatMap((k) =>
    [
      [470 - k * 5, 748 + k * 34],
      [578 - k * 4, 748 + k * 34],
    ].map(
      ([x, y]): Standing => [
        y,
        at(
          x,
          y,
          [
            quiet('#35582c', bush('#6aa83f')),
            at(0, -12, quiet('#8a3f58', flowers(k % 2 ? '#ffe066' : '#ffb0c4')), 0.8),
          ],
          0.46,
        ),
      ],
    ),
  ),
  [822, at(618, 822, quiet('#5a4a3c', well), 0.7)],
  [870, at(512, 850, quiet('#5a2a1c', footbridge(44, 108)))],
  // The bridge to the market. On lower screens the bottom bar covers it.
  ...[420, 566].map((x): Standing => [1066, at(x, 1066, quiet('#5a5048', stoneLamp()), 0.8)]),
  [1102, at(236, 1104, quiet('#5a3a28', cart()), 0.86)],
  [1104, at(352, 1112, quiet('#4a4450', panda()), 0.8)],
  ...[
    [664, red],
    [800, green],
  ].map(([x, cloth]): Standing => [1088, at(x as number, 1062, quiet('#5a3a28', stall(cloth as typeof red)), 1.15)]),
  ...[
    [96, 1106, '#ffb0c4'],
    [150, 1112, '#ffe066'],
    [590, 1110, '#fff4c0'],
    [734, 1108, '#ffb0c4'],
    [880, 1104, '#ffe066'],
  ].map(
    ([x, y, color]): Standing => [
      y as number,
      at(
        x as number,
        y as number,
        [quiet('#35582c', bush('#6aa83f')), at(0, -14, quiet('#8a3f58', flowers(color as string)), 0.9)],
        0.62,
      ),
    ],
  ),
  ...(
    [
      [180, 905, true],
      [584, 918, false],
      [620, 902, true],
      [700, 920, true],
      [860, 900, false],
      [900, 915, true],
    ] as const
  ).map(([x, y, flower]): Standing => [872, at(x, y, quiet('#2f5f3a', waterLily(flower)))]),
];

/** The hill of the city with all plants. It also has the shadows of the buildings, which the client places on it. */
export const cityNear = picture(
  NEAR_WIDTH,
  `<g transform="translate(0 100)">`,
  cityGround,
  inDepth(scenery),
  Object.values(cityPlaces)
    .map(({ x, foot, scale }) => at(x, foot, shadow(90 * scale)))
    .join(''),
  '</g>',
);
