/*
 * Paints one large picture for each entry of a table of seasons. An entry holds colours, a
 * finished tree and functions for what falls and what is added behind the hills. The function
 * square lays these over each other from the sky forward, so the order of its calls decides what
 * hides what. The last statement names each picture after its key.
 */
import { dark } from '../brush/colour';
import { document } from '../brush/document';
import { rect } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, over, quiet, times } from '../brush/place';
import { hall, tiled } from '../buildings/halls';
import { confetto, ember, flake, petal, spark, strewn } from '../land/air';
import { ground } from '../make';
import { bush } from '../plants/herbs';
import { blossom, tree, willow } from '../plants/trees';
import { garland, hungLantern } from '../things/yard';
import { disk, pavement, ridge } from '../vista';

// Grounds of the wheels in seasons and feasts: a town square between two trees, under the season's sky.

interface Season {
  /**
   * Four colours from top to bottom, since square takes exactly four out of the list. The first
   * also goes into the string given to strewn, such as "falls #5aa8d8", which therefore differs
   * between the seasons.
   */
  sky: string[];
  hills: string;
  roofs: string;
  square: string;
  /**
   * A finished drawing, not a colour like its neighbours. It is used twice, on the left and
   * mirrored on the right.
   */
  tree: string;
  /** The colour of the hedge. */
  leaves: string;
  /**
   * Gets a running number, by which some seasons vary the colour. Others ignore it.
   */
  falls: (k: number) => string;
  /** Things in the sky, such as lanterns. */
  above?: () => string;
}

/**
 * The sky is painted 60 beyond this line and the pavement starts 4 below it, so they overlap and
 * leave no gap.
 */
const HORIZON = 640;

/**
 * The medals in events.ts use the same eight keys, and feastRings.ts uses three of them.
 */
const seasons: Record<string, Season> = {
  spring: {
    sky: ['#5aa8d8', '#9ad4e8', '#e8f0dc', '#ffe0e0'],
    hills: '#7ab08a',
    roofs: '#4f8a7a',
    square: '#c8a888',
    tree: blossom(),
    leaves: '#7ac07a',
    falls: () => petal('#ffb0c8'),
  },
  summer: {
    sky: ['#1f7ac0', '#4fb4e0', '#a8e4ec', '#f4f8d0'],
    hills: '#4f9a6a',
    roofs: '#2f7aa8',
    square: '#b8b078',
    tree: willow('#6fb84a'),
    leaves: '#5aa84a',
    falls: () => petal('#f4ffd0'),
  },
  autumn: {
    sky: ['#c0582a', '#e8904a', '#ffc87a', '#ffe8b8'],
    hills: '#b0704a',
    roofs: '#8a4a3a',
    square: '#a87850',
    tree: tree('#e0662a'),
    leaves: '#e0803a',
    falls: (k) => petal(k % 2 ? '#e85a2a' : '#ffb83a'),
  },
  winter: {
    sky: ['#2f4a8a', '#5a82b8', '#a8c4dc', '#e8f0f8'],
    hills: '#8aa4c4',
    roofs: '#e4eef8',
    square: '#a8b8d0',
    tree: tree('#eef6ff'),
    leaves: '#e4eef8',
    falls: flake,
  },
  newYear: {
    sky: ['#5a1030', '#a8203a', '#e8603a', '#ffc878'],
    hills: '#8a2a3a',
    roofs: '#c8341f',
    square: '#b85a4a',
    tree: blossom('#ff8a7a'),
    leaves: '#d0485a',
    falls: confetto,
    above: () => garland(-20, 300, 660, 300, 70, 7, (x, y, k) => at(x, y, hungLantern(), 0.8 + (k % 2) * 0.2)),
  },
  lanternFair: {
    sky: ['#0c1a44', '#1f3a78', '#3f5aa0', '#e89a6a'],
    hills: '#2a3a70',
    roofs: '#3a4a8a',
    square: '#3f4a78',
    tree: willow('#3f7a6a'),
    leaves: '#3a8070',
    falls: ember,
    // Floating lanterns. Far ones are smaller.
    above: () =>
      times(16, (k) =>
        at(40 + ((k * 173) % 570), 250 + ((k * 97) % 330), hungLantern('#ff9a3c'), 0.35 + (k % 4) * 0.17),
      ),
  },
  flowers: {
    sky: ['#8a5ac0', '#e08ac0', '#ffc0d0', '#fff0d8'],
    hills: '#b080b0',
    roofs: '#a84a7a',
    square: '#d8a0b0',
    tree: blossom('#ff7aa8'),
    leaves: '#f090b0',
    // Numbers divisible by 3 give the pale petal: 0, 3, 6 and so on.
    falls: (k) => petal(k % 3 ? '#ff9ac0' : '#fff0f4'),
    // These are trees on the ground, not things in the sky. They stand at 666 and 676 in turn, and
    // the hills, halls and pavement painted after them cover whatever they overlap.
    above: () =>
      times(7, (k) => at(60 + k * 88, HORIZON + 26 + (k % 2) * 10, blossom(k % 2 ? '#ffd0e0' : '#f06a9a'), 0.8)),
  },
  moon: {
    sky: ['#06202e', '#0f4a5a', '#2a8a8a', '#c8e8c8'],
    hills: '#1f5a60',
    roofs: '#2a6a78',
    square: '#3a7078',
    tree: tree('#d8a83a'),
    leaves: '#3f9a80',
    falls: (k) => spark(k),
    above: () => disk(320, 430, 190, '#fff2b8'),
  },
};

/** The hedge at the end of the square. The hedge reaches down behind the tabs. */
const hedge = (color: string) =>
  quiet(
    dark(color, 0.45),
    rect(0, 1100, WIDTH, HEIGHT - 1100, 0, dark(color, 0.4)),
    times(45, (k) => {
      // Five rows of nine bushes, with odd rows moved by half a gap. Bush 13 is in row 1, at x = 4
      // * 80 + 40 = 360 and y = 1102 + 44 = 1146, with size 2.25. Lower rows come later and
      // overlap the ones above.
      const row = Math.floor(k / 9);
      return at((k % 9) * 80 + 40 * (row % 2), 1102 + 44 * row, bush(dark(color, (k % 3) * 0.07)), 2 + 0.25 * (k % 3));
    }),
  );

/**
 * A season without the optional function adds an empty string here. The falling things come last,
 * in front of trees and hedge.
 */
const square = ({ sky: [top, upper, lower, foot], hills, roofs, square, tree, leaves, falls, above }: Season) =>
  over(
    band(0, HORIZON + 60, top, upper, lower, foot),
    disk(520, 250, 46),
    above?.() ?? '',
    ridge(HORIZON, hills, [90, 200], [320, 150], [590, 230]),
    at(200, HORIZON + 6, hall(74, tiled(roofs)), 0.66),
    at(440, HORIZON + 6, hall(74, tiled(roofs)), 0.66),
    rect(0, HORIZON, WIDTH, 8, 0, hills),
    pavement(HORIZON + 4, HEIGHT, square),
    glow(320, 980, 300, '#fff4d0', 0.4, 90),
    at(70, HORIZON + 70, tree, 2.5),
    at(574, HORIZON + 60, tree, [-2.3, 2.3]),
    hedge(leaves),
    strewn(`falls ${top}`, 70, falls, { from: 90, to: HEIGHT - 120, size: [0.8, 1.7] }),
  );

export default Object.entries(seasons).map(([name, season]) =>
  ground(`${name}_jpg`, document(WIDTH, HEIGHT, square(season))),
);
