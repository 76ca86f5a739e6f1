import { document } from '../brush/document';
import { rect } from '../brush/ink';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, over, times } from '../brush/place';
import { hall, tiled } from '../buildings/halls';
import { flake, petal, strewn } from '../land/air';
import { ground } from '../make';
import { blossom, tree, willow } from '../plants/trees';
import { disk, pavement, ridge } from '../vista';

// Where the wheels of the four seasons stand: a town square under that season's sky, between two of its trees.

interface Season {
  sky: string[];
  hills: string;
  roofs: string;
  square: string;
  tree: string;
  falls: (k: number) => string;
}

const HORIZON = 640;

const seasons: Record<string, Season> = {
  spring: {
    sky: ['#5aa8d8', '#9ad4e8', '#e8f0dc', '#ffe0e0'],
    hills: '#7ab08a',
    roofs: '#4f8a7a',
    square: '#c8a888',
    tree: blossom(),
    falls: () => petal('#ffb0c8'),
  },
  summer: {
    sky: ['#1f7ac0', '#4fb4e0', '#a8e4ec', '#f4f8d0'],
    hills: '#4f9a6a',
    roofs: '#2f7aa8',
    square: '#b8b078',
    tree: willow('#6fb84a'),
    falls: () => petal('#f4ffd0'),
  },
  autumn: {
    sky: ['#c0582a', '#e8904a', '#ffc87a', '#ffe8b8'],
    hills: '#b0704a',
    roofs: '#8a4a3a',
    square: '#a87850',
    tree: tree('#e0662a'),
    falls: (k) => petal(k % 2 ? '#e85a2a' : '#ffb83a'),
  },
  winter: {
    sky: ['#2f4a8a', '#5a82b8', '#a8c4dc', '#e8f0f8'],
    hills: '#8aa4c4',
    roofs: '#e4eef8',
    square: '#a8b8d0',
    tree: tree('#eef6ff'),
    falls: flake,
  },
};

const square = ({ sky: [top, upper, lower, foot], hills, roofs, square, tree, falls }: Season) =>
  over(
    band(0, HORIZON + 60, top, upper, lower, foot),
    disk(520, 250, 46),
    ridge(HORIZON, hills, [90, 200], [320, 150], [590, 230]),
    at(200, HORIZON + 6, hall(74, tiled(roofs)), 0.66),
    at(440, HORIZON + 6, hall(74, tiled(roofs)), 0.66),
    rect(0, HORIZON, WIDTH, 8, 0, hills),
    pavement(HORIZON + 4, HEIGHT, square),
    glow(320, 980, 300, '#fff4d0', 0.4, 90),
    at(70, HORIZON + 70, tree, 2.5),
    at(574, HORIZON + 60, tree, [-2.3, 2.3]),
    times(4, (k) => at(170 + 130 * k, 1076 + 14 * (k % 2), tree, 0.6 + 0.08 * (k % 3))),
    strewn(`falls ${top}`, 70, falls, { from: 90, to: HEIGHT - 120, size: [0.8, 1.7] }),
  );

export default Object.entries(seasons).map(([name, season]) =>
  ground(`${name}_jpg`, document(WIDTH, HEIGHT, square(season))),
);
