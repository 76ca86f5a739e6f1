/*
 * Paints the ground of a country and lists where its four buildings stand on it. The two are
 * separate: `valleyGround` holds the land, roads, water and trees but none of the buildings in
 * `countryPlaces`. They share only coordinates, so a building that moves leaves its road or
 * platform behind unless those numbers change too.
 */
import { flat, line, oval, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { at, quiet } from '../brush/place';
import { council, shop, trial, war } from '../buildings/country';
import { block, stairs } from '../buildings/walls';
import { cloudBank, pillar, puff } from '../land/sky';
import { stream } from '../land/water';
import { greenery, herbs } from '../plants/herbs';
import { jetty, plot, woodyard } from '../things/village';
import { GRASS, meadow, PAVING } from './city';
import { heaven, scene } from './scene';
import { inDepth } from './ways';

/** A round platform of slabs for a great building. */
const drumTop = (x: number, y: number, rx: number, ry: number) =>
  oval(x, y, rx, ry, '#c9ae7c') +
  oval(x, y - 4, rx, ry, '#f4e6c0') +
  oval(x, y - 4, rx * 0.82, ry * 0.78, 'none', 'stroke="#dcc492" stroke-width="4"');

/** The country's four buildings: the place of the foot, size, name and drawing. */
type Standpoint = [x: number, y: number, size: number, name: string, drawing: string];
/**
 * The feet match the ground by hand. The hall at 318, 574 stands on the platform at 318, 584, and
 * the roads that end at 80, 440 and 80, 590 lead to the places of `war` and `trial`.
 */
export const countryPlaces: Record<string, Standpoint> = {
  hall: [318, 574, 0.92, '国家大厅', council],
  war: [84, 426, 0.56, '国战', war],
  trial: [84, 580, 0.62, '试炼', trial],
  shop: [84, 732, 0.72, '国库', shop],
};

/** Roads between the buildings. */
const ROADS =
  'M318 590Q316 640 230 660T-20 700M318 590Q250 560 80 590M200 560Q150 470 80 440M330 600Q430 600 520 520T660 470';

/**
 * The layers run from the sky to the foreground. The road is drawn twice, 34 wide and then 28,
 * which leaves a dark edge of 3 on each side. A tree's y goes both into its position and in front
 * of its drawing for `inDepth`, so one tuple moves both. `as const` keeps each kind a literal,
 * without which `greenery[kind]` would not type-check.
 */
export const valleyGround = scene(
  heaven('#4fa8e0', '#a4dcf2', '#fdf3d4', '#fdf3d4'),
  glow(500, 220, 240, '#ffffff', 0.8),
  at(110, 290, puff, 0.6),
  at(400, 280, puff, 0.5),
  at(60, 420, pillar(91, 100, 250, '#8fc4d4', '#eef8ea')),
  at(250, 420, pillar(92, 80, 190, '#9ccfd8', '#eef8ea')),
  at(440, 420, pillar(93, 90, 220, '#8fc4d4', '#eef8ea')),
  at(610, 420, pillar(94, 100, 260, '#84bccc', '#eef8ea')),
  cloudBank(95, 660, 396, 26, '#f6fdfa', '#d4ebe6'),
  quiet(
    '#4a7a34',
    solid('M-20 410Q140 384 320 400T660 396V1260H-20Z', GRASS, {
      on:
        meadow(96, [0, 420, 640, 900]) +
        flat('M-20 470Q160 440 330 462T660 440V520Q420 500 300 520T-20 530Z', '#b8dd7a', 0, 'opacity=".7"'),
    }),
  ),
  line(ROADS, '#8a6a3c', 34, 'opacity=".5"') + line(ROADS, PAVING, 28),
  stream(
    [
      [720, 650],
      [610, 650],
      [510, 684],
      [426, 746],
      [374, 830],
      [350, 940],
      [345, 1260],
    ],
    140,
  ),
  drumTop(318, 584, 136, 30),
  quiet(
    '#6a5a44',
    at(536, 392, [
      block(66, 18, 34, '#b8a078', '#f0e0b8', oval(0, 0, 50, 13, 'none', 'stroke="#d9c08a" stroke-width="4"')),
      at(0, 50, stairs(18, 12, 3)),
    ]),
  ),
  inDepth(
    (
      [
        [30, 420, 0.8, 'leafy'],
        [160, 424, 0.6, 'young'],
        [630, 430, 0.8, 'pine'],
        [446, 430, 0.6, 'pink'],
        [180, 520, 0.6, 'pink'],
        [600, 560, 0.8, 'young'],
        [20, 800, 0.7, 'pine'],
        [618, 760, 0.9, 'leafy'],
        [560, 764, 0.8, 'pine'],
        [500, 590, 0.5, 'young'],
      ] as const
    ).map(([x, y, size, kind]) => [y, at(x, y, greenery[kind], size)]),
  ),
  // Fields and workshops of the three trades, each above the card of its job.
  at(60, 850, plot(100, herbs.sprig), 0.56),
  at(176, 850, plot(100, herbs.flower), 0.56),
  at(116, 800, plot(100, herbs.mushroom), 0.52),
  at(334, 850, jetty, 0.95),
  at(520, 858, woodyard),
);
