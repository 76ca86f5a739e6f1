/*
 * Builds looping puppets in which three hero cards stand before a turning light while a gleam runs
 * across them. `cardOf` draws one card as a centred picture, and `waiting` joins three of these
 * with the light and the gleam. The cards rise to their highest at different times, 1500, 1800 and
 * 2100, so they don't bob in step, and the last key of each card's move equals the first, so the
 * loop shows no jump.
 */
import type { Picture } from '../../tools/pack/sheet';
import { shine } from '../art/brush/light';
import { at } from '../art/brush/place';
import { beams, twinkle } from '../art/effects/glows';
import { fullCard } from '../figures/cards/fullCard';
import { motion } from '../figures/motions';
import { everybody } from '../tables/heroRoster';
import { type Puppet, parts } from './puppet';

// Clips of recruitment: cards before a draw.

/** A card as large as the screen allows. `BEYOND` is room around its frame, into which the hero can reach. */
const SIZE = 0.62;
const BEYOND = { x: 62, y: 84 };
/**
 * `BEYOND` is in card units and so is scaled with the card: the picture is (400 + 124) * 0.62 =
 * 324.88 wide. The `id` must be in `everybody`, since `!` checks nothing at run time.
 */
const cardOf = (id: number, size?: number): Picture => ({
  width: (400 + 2 * BEYOND.x) * SIZE,
  height: (676 + 2 * BEYOND.y) * SIZE,
  anchor: { x: 0.5, y: 0.5 },
  body: at(
    BEYOND.x * SIZE,
    BEYOND.y * SIZE,
    fullCard(`hero${id}`, everybody.find((person) => person.id === id)!, size),
    SIZE,
  ),
});

/** Cards of three heroes whom a draw can bring. */
const waiting = (color: string, [left, middle, right]: number[]): Puppet => ({
  ...parts(
    ['light', { y: -10, add: true }],
    ['left', { x: -140, y: 48, turn: -9, scale: 0.68 }],
    ['right', { x: 140, y: 48, turn: 9, scale: 0.68 }],
    ['middle', {}],
    ['gleam', { x: -80, y: -150, alpha: 0, add: true }],
  ),
  animations: {
    daiji: motion(
      { duration: 3600, times: 0 },
      {
        light: { turn: '0 0 linear, 3600 30', scale: '0 1 1, 1800 1.08 1.08, 3600 1 1' },
        left: { move: '0 0 0, 1500 -4 -9, 3600 0 0', turn: '0 0, 1500 -2, 3600 0' },
        right: { move: '0 0 0, 2100 4 -9, 3600 0 0', turn: '0 0, 2100 2, 3600 0' },
        middle: { move: '0 0 0, 1800 0 -12, 3600 0 0' },
        gleam: { move: '0 0 0 linear, 900 160 280', scale: '0 0.4 0.4, 450 1.3 1.3, 900 0.3 0.3' },
      },
      { gleam: { alpha: '0 0, 450 1, 900 0' } },
    ),
  },
  drawings: {
    light: beams(14, 0, 300, color, 0.5) + shine(0, 0, 260, color, 0.5),
    left: cardOf(left),
    right: cardOf(right),
    middle: cardOf(middle, 1.2),
    gleam: twinkle(0, 0, 46, '#fff6d0'),
  },
  pixels: 1.4,
});

/**
 * Ids go left, middle, right: in `zhaomu1`, 1050 stands in the middle.
 */
export const recruitPuppets: Record<string, Puppet> = {
  zhaomu1: waiting('#fff0b0', [1007, 1050, 1030]),
  zhaomu3: waiting('#ffc23a', [1080, 1106, 1104]),
};
