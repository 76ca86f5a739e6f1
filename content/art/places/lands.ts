/*
 * Describes the map pages as data: a palette with plants for each country, and for each page a
 * country, its landmarks with the room they need, and the points of a river. Small helpers
 * assemble houses, pagodas, rocks and crystals into drawings that stand on 0, 0, and the page
 * table only scales and combines them. Everything is built when the module loads, so helpers and
 * palettes must be defined above the table that uses them.
 */
import { line, pen, solid } from '../brush/ink';
import { at, type Drawing, quiet, times, turned } from '../brush/place';
import type { Point } from '../brush/shape';
import { archway } from '../buildings/gates';
import { hall, house, pagoda, tiled } from '../buildings/halls';
import { fortress } from '../buildings/town';
import { crag, crystal, hill } from '../land/stones';
import { pond } from '../land/water';
import { grove } from '../plants/bamboo';
import { greenery } from '../plants/herbs';
import { blossom, pine, tree, willow } from '../plants/trees';
import { boats } from '../things/boats';
import { campfire, jetty, pennon, well, woodyard } from '../things/village';
import { lighthouse, moonDoor, sundial, volcano } from './landmarks';

/** Colours and plants of a country: its ground, lit and shaded, and what grows there. */
export interface Land {
  soil: string;
  lit: string;
  shade: string;
  edge: string;
  /**
   * The page table writes its roof colours out by hand, for example '#3f7fc0' on the blue pages,
   * so a change here does not reach those landmarks.
   */
  roof: string;
  /**
   * Finished drawings, each already wrapped in its own outline colour. Every country lists four.
   */
  grows: string[];
}
/**
 * The order matters: the countries are taken out by position further down, so a new one belongs at
 * the end. Put in front, it would shift every name and recolour all pages.
 */
export const lands: Land[] = [
  {
    soil: '#a3cf62',
    shade: '#84b44a',
    lit: '#c6e58a',
    edge: '#4f7030',
    roof: '#3f8a5a',
    grows: [greenery.leafy, greenery.young, greenery.pine, quiet('#4a6a34', hill('#8fbf5c'))],
  },
  {
    soil: '#9fd8cf',
    shade: '#74b8b4',
    lit: '#cdf0e6',
    edge: '#2f6a74',
    roof: '#3f7fc0',
    grows: [
      quiet('#2f5a6a', tree('#5fb8a8')),
      quiet('#2f5a6a', willow('#7cc4b0')),
      quiet('#2f5a6a', pine('#3f8a94')),
      quiet('#2f5a6a', hill('#7fb8d0')),
    ],
  },
  {
    soil: '#f0a468',
    shade: '#d07c44',
    lit: '#ffca94',
    edge: '#7a3a20',
    roof: '#c23a26',
    grows: [
      quiet('#7a2c18', tree('#e8643a')),
      quiet('#7a3a18', tree('#f29a3a')),
      quiet('#7a3a18', pine('#b8763a')),
      quiet('#6a3020', hill('#c8684a')),
    ],
  },
  {
    soil: '#f2d88c',
    shade: '#d9b460',
    lit: '#fff0bc',
    edge: '#8a6a2c',
    roof: '#d9982c',
    grows: [
      quiet('#6a6a28', pine('#9aa84a')),
      quiet('#6a6a28', tree('#b8b452')),
      quiet('#8a6a2c', hill('#e0b870')),
      quiet('#8a6a2c', hill('#ecca84')),
    ],
  },
  {
    soil: '#a79ad4',
    shade: '#8274b4',
    lit: '#cfc4f2',
    edge: '#3f3470',
    roof: '#6a4ab4',
    grows: [
      quiet('#3a2c6a', pine('#6a5ab0')),
      quiet('#3a2c6a', tree('#a884e0')),
      quiet('#3a2c6a', blossom('#d8a8ee')),
      quiet('#3a2c6a', hill('#8878c0')),
    ],
  },
];

/**
 * Four bars turned by 45 degrees make eight spokes, because each bar crosses the whole wheel. The
 * small hub is painted last to hide the crossing. The wheel lies over the left side of the house
 * and, with its centre at y -14 and radius 20, dips to 6 below the foot line.
 */
const mill =
  at(0, 0, house('#7aa09c'), 0.62) +
  at(-34, -14, [
    `<circle r="20" fill="#c9965a" ${pen(3)}/><circle r="13" fill="#8fd0e4" ${pen(2)}/>`,
    times(4, (k) => turned(k * 45, line('M-19 0H19', '#8a5a30', 3))),
    `<circle r="4" fill="#8a5a30"/>`,
  ]);

/** Rice in steps up a slope. */
const paddies = quiet(
  '#4a7a3a',
  times(3, (k) =>
    solid(
      `M${-44 + k * 7} ${4 - k * 13}Q${-40 + k * 8} ${-13 - k * 13} 0 ${-14 - k * 13}T${44 - k * 7} ${4 - k * 13}Q0 ${15 - k * 13} ${-44 + k * 7} ${4 - k * 13}Z`,
      ['#8fd06a', '#b4e07a', '#d4ec8c'][k],
      {
        on: line(
          `M${-30 + k * 5} ${-2 - k * 13}h60M${-24 + k * 5} ${5 - k * 13}h48`,
          '#6aa84a',
          2,
          'stroke-dasharray="2 6"',
        ),
        width: 2.5,
      },
    ),
  ),
);

/**
 * The house in front is painted last and stands lowest, at y 6, so it overlaps the two behind it.
 * Only the one at the back right takes the second colour.
 */
const houses = (color: string, other = '#b0785a') =>
  at(-24, -6, house(color), 0.5) + at(24, -8, house(other), 0.48) + at(0, 6, house(color), 0.56);
/**
 * The plant is drawn twice, once on each side, and after the pagoda, so it stands in front of its
 * foot. More floors add height, and the pages pass between two and four.
 */
const pagodaOf = (color: string, floors = 3, grown = '') =>
  at(0, 0, pagoda(35, floors, tiled(color)), 0.66) + at(-48, 6, grown, 0.46) + at(46, 6, grown, 0.46);
/**
 * One shared drawing, used on both red pages and the gold one with 40, 38 and 34 as room: the room
 * belongs to the entry on the page, not to the drawing.
 */
const camp = at(-20, -4, pennon(70, '#c9382a', 'crossed-swords'), 0.7) + at(14, 0, campfire, 0.8);
/**
 * The tallest crystal comes last and a little lower, so it stands before the two others. The
 * outline is fixed to a dark violet, and only the fill changes.
 */
const crystals = (color: string) =>
  quiet(
    '#3a2c6a',
    at(-14, 0, crystal(9, 34, color)),
    at(12, 2, crystal(8, 26, color)),
    at(0, 4, crystal(11, 46, color)),
  );
/**
 * Unlike the crystals this takes its outline colour as well, since red, gold and violet pages all
 * use it and each needs a matching dark tone.
 */
const rocks = (color: string, edge: string) =>
  quiet(edge, crag(40, 40, color)) + at(30, 6, quiet(edge, crag(24, 20, color)));

/** Room that a landmark needs to each side, and its drawing. */
export type Landmark = [room: number, drawing: Drawing];
/**
 * Nothing here sorts the landmarks, so keep them by falling room when adding one. A river should
 * begin and end outside the picture: the courses start and stop at x below 0 or above 640, or at y
 * -110 or 1240.
 */
export interface Page {
  /**
   * A reference, not a copy: both pages of a country share one object.
   */
  land: Land;
  /** The largest landmark first: each landmark takes the widest gap that is left beside the road. */
  landmarks: Landmark[];
  /** The course of the river. With `lava` it carries lava instead of water. */
  river: Point[];
  /**
   * Left out, it counts as false. Both red pages set it.
   */
  lava?: boolean;
}

/**
 * Names for the table below, matched purely by position. The pages are found by position too: 0
 * and 1 are green, 2 and 3 blue, 4 and 5 red, 6 gold and 7 violet, so a page inserted in the
 * middle would move all later ones to another number.
 */
const [green, blue, red, gold, violet] = lands;
/** Pages by the `map` of a stage. The first countries have two each, the others one. */
export const pages: Page[] = [
  {
    land: green,
    landmarks: [
      [62, at(0, 0, fortress, 0.62)],
      [56, at(0, 0, blossom(), 0.7) + at(46, 12, house('#7aa09c'), 0.55) + at(-40, 16, house('#b0785a'), 0.5)],
      [54, pagodaOf('#3f8a5a', 3, greenery.pink)],
      [50, mill],
      [42, paddies],
      [40, at(0, 0, quiet('#4a6a34', hill('#8fbf5c')), 0.9)],
      [30, at(0, 0, house('#b0785a'), 0.5)],
      [30, paddies],
    ],
    river: [
      [-20, 690],
      [60, 670],
      [120, 620],
      [130, 560],
      [186, 500],
      [206, 430],
      [160, 330],
      [210, 220],
      [300, 180],
      [420, 150],
      [520, 60],
      [560, -110],
    ],
  },
  {
    land: green,
    landmarks: [
      [58, at(-26, 0, grove(), 0.7) + at(30, 6, grove('#a4d05c'), 0.56)],
      [54, houses('#7aa09c')],
      [50, at(0, 0, pond(44)) + at(-44, -8, greenery.young, 0.5)],
      [46, pagodaOf('#3f8a5a', 2, greenery.young)],
      [44, at(0, 0, archway(tiled('#3f8a5a'), 'bamboo'), 0.34)],
      [40, paddies],
      [36, at(0, 0, woodyard, 0.7)],
      [30, at(0, 0, grove(), 0.5)],
    ],
    river: [
      [660, 120],
      [560, 170],
      [470, 150],
      [380, 190],
      [260, 170],
      [150, 200],
      [60, 180],
      [-30, 210],
    ],
  },
  {
    land: blue,
    landmarks: [
      [62, at(-34, 0, lighthouse, 0.62) + at(30, 4, house('#3f7fc0'), 0.56)],
      [56, at(0, 0, pond(60)) + at(0, 4, boats.raft, 0.42)],
      [54, houses('#3f7fc0', '#7a9ab8')],
      [48, at(0, 0, jetty, 0.72)],
      [46, pagodaOf('#3f7fc0', 2)],
      [40, at(0, 0, pond(40))],
      [30, at(0, 0, house('#3f7fc0'), 0.5)],
    ],
    river: [
      [-30, 690],
      [120, 720],
      [260, 700],
      [400, 730],
      [540, 700],
      [670, 730],
    ],
  },
  {
    land: blue,
    landmarks: [
      [58, pagodaOf('#3f7fc0', 4)],
      [54, at(0, 0, hall(44, tiled('#3f7fc0'), { bays: 3, roofs: 1 }), 0.7)],
      [50, houses('#3f7fc0', '#7a9ab8')],
      [48, at(0, 0, pond(46)) + at(44, 0, quiet('#2f5a6a', willow('#7cc4b0')), 0.5)],
      [40, at(0, 0, well, 0.8) + at(-34, 6, house('#7a9ab8'), 0.46)],
      [34, at(0, 0, pond(34))],
      [30, at(0, 0, house('#3f7fc0'), 0.5)],
    ],
    river: [
      [240, -110],
      [210, 20],
      [250, 130],
      [240, 260],
      [260, 380],
      [230, 500],
      [250, 620],
      [220, 740],
      [250, 1000],
      [200, 1240],
    ],
  },
  {
    land: red,
    landmarks: [
      [66, at(0, 6, volcano, 0.66)],
      [54, at(0, 0, fortress, 0.54)],
      [50, houses('#c23a26', '#8a5a4a')],
      [44, rocks('#a86a54', '#5a2c1c')],
      [40, camp],
      [36, rocks('#b87a5c', '#5a2c1c')],
      [30, at(0, 0, house('#c23a26'), 0.5)],
    ],
    river: [
      [670, 180],
      [560, 200],
      [440, 170],
      [320, 200],
      [200, 180],
      [90, 200],
      [-30, 170],
    ],
    lava: true,
  },
  {
    land: red,
    landmarks: [
      [58, pagodaOf('#c23a26', 4)],
      [52, at(0, 0, archway(tiled('#c23a26'), 'flame'), 0.4)],
      [50, houses('#c23a26', '#8a5a4a')],
      [46, rocks('#a86a54', '#5a2c1c')],
      [40, at(0, 0, woodyard, 0.7)],
      [38, camp],
      [30, at(0, 0, house('#8a5a4a'), 0.5)],
    ],
    river: [
      [-30, 720],
      [110, 700],
      [250, 730],
      [390, 700],
      [530, 730],
      [670, 690],
    ],
    lava: true,
  },
  {
    land: gold,
    landmarks: [
      [60, at(0, 6, sundial, 0.66)],
      [54, at(0, 0, hall(46, tiled('#d9982c'), { bays: 3, roofs: 2 }), 0.62)],
      [50, at(0, 0, pond(46)) + at(40, -4, quiet('#6a6a28', tree('#8aa83a')), 0.5)],
      [48, houses('#d9982c', '#c9a878')],
      [42, rocks('#d9b078', '#7a5a2c')],
      [38, at(0, 0, well, 0.8)],
      [34, camp],
      [30, rocks('#d9b078', '#7a5a2c')],
    ],
    river: [
      [-30, 700],
      [90, 722],
      [220, 700],
      [350, 726],
      [480, 706],
      [670, 730],
    ],
  },
  {
    land: violet,
    landmarks: [
      [62, at(0, 6, moonDoor, 0.7)],
      [54, pagodaOf('#6a4ab4', 4)],
      [48, crystals('#b48af0')],
      [46, at(0, 0, archway(tiled('#6a4ab4'), 'moon'), 0.36)],
      [40, crystals('#7ac8f0')],
      [36, rocks('#8a80b4', '#3a2c6a')],
      [30, crystals('#f0a8e0')],
    ],
    river: [
      [-30, 730],
      [90, 706],
      [210, 734],
      [350, 710],
      [490, 736],
      [670, 700],
    ],
  },
];
