/*
 * Draws a market counter with a seller and four wares before two houses, and exports it as the one
 * picture of sheet 249.
 */
import { person } from '../banners/cast';
import { tone } from '../brush/colour';
import { cel, flat, inked, rect } from '../brush/ink';
import { glow } from '../brush/light';
import { gold, red, silk, wood } from '../brush/materials';
import { at, over } from '../brush/place';
import { box } from '../brush/shape';
import { house } from '../buildings/halls';
import { puff } from '../land/sky';
import { windowSheet } from '../make';
import { greenery } from '../plants/herbs';
import { carp, logs, lotus, mushrooms } from '../things/growth';

// The counter of the country's treasury.

const WIDTH = 640;
/**
 * Used for both the backdrop and the exported size, so the two stay equal.
 */
const HEIGHT = 262;

/**
 * The fixed height of 196 lies 10 above the counter's top edge at 206, which keeps the wares in
 * one row.
 */
const ware = (x: number, thing: string, size = 0.5) => at(x, 196, inked(thing), size);

/**
 * The counter comes after the person and hides what lies behind it. The wares come last, two on
 * either side, leaving the middle around x 320 free for the seller.
 */
const market = over(
  rect(0, 0, WIDTH, HEIGHT, 0, '#8fd0f0'),
  rect(0, 190, WIDTH, 80, 0, '#e6d3a8'),
  glow(330, 120, 220, '#ffffff', 0.8),
  at(110, 70, puff, 0.9),
  at(560, 50, puff, 0.6),
  flat('M0 196Q160 176 320 190T640 186V210H0Z', '#a6d468'),
  at(92, 212, house('#c9503a'), 1.1),
  at(548, 212, house('#4f86b8'), 1.1),
  at(190, 214, greenery.pink, 0.9),
  at(456, 214, greenery.pink, 0.9),
  person('hero1054', 320, 262, 0.8, { pose: { arms: [62, 70], nod: -2 }, right: null, look: { mouth: 'grin' } }),
  cel(box(166, 216, 308, 60, 4), wood, 6),
  cel(box(156, 206, 328, 16, 4), tone('#d89a5c'), 4),
  ware(196, mushrooms(red), 0.52),
  ware(238, lotus(silk), 0.46),
  ware(410, carp(gold), 0.52),
  ware(452, logs(), 0.5),
);

export default [windowSheet('249', { market: { width: WIDTH, height: HEIGHT, body: market } })];
