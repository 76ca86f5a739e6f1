/*
 * Builds the places outside the town as strings of SVG: a pass with gates, a harbour and a camp in
 * the wilds. Each scene is a list of drawings that is joined once, when the module loads. SVG
 * paints later elements over earlier ones, so the order in a list is the depth: what stands nearer
 * has to come later.
 */
import { dark, GOLD, INK } from '../brush/colour';
import { flat, line, oval, pen, rod, solid } from '../brush/ink';
import { inlay } from '../brush/lettering';
import { at, pair, turned } from '../brush/place';
import { crag } from '../land/stones';
import { ripples } from '../land/water';
import { bush } from '../plants/herbs';
import { pine, tree } from '../plants/trees';
import { sail } from '../things/boats';
import { campfire, hanging, smallCrate, smallJar, spear } from '../things/village';
import { roof, tiled } from './halls';
import { arch, lattice, wall } from './walls';

/** A gate in a wall of rock. */
const passGate = (name = '') =>
  solid('M-40 4L-34 -46H34L40 4Z', '#b5a48e', {
    on:
      line('M-30 -34H-12M14 -30H30M-34 -16H-22M24 -12H36', dark('#b5a48e', 0.35), 2.5) +
      flat('M22 -50H50V9H28Z', dark('#b5a48e', 0.25)),
  }) +
  arch(18, 36, '#2a1420') +
  at(0, -46, roof(50, 32, 24, tiled('#34506a'))) +
  (name ? at(0, -40, [solid('M-12 -9H12V9H-12Z', '#b8392a', { width: 2.5 }), inlay(name, 15, '#fff3cf')]) : '');

/**
 * The nearest crags take this colour as it is; the pair behind them darkens it by 0.12.
 */
const cliff = '#c08a5a';

/**
 * The gates grow from 0.5 to 0.74 and 1.06 as they move down the picture, which gives the depth.
 * Only the nearest one gets a name, so only it carries a plate.
 */
export const gauntlet = [
  at(0, -92, passGate(), 0.5),
  at(-44, -20, crag(40, 128, dark(cliff, 0.12))),
  at(48, -18, crag(40, 116, dark(cliff, 0.12))),
  flat('M-16 -92H16L24 -40H-24Z', '#e0c490'),
  at(0, -48, passGate(), 0.74),
  at(-72, 4, crag(42, 104, cliff)),
  at(74, 4, crag(42, 92, cliff)),
  flat('M-28 -50H28L34 0H-34Z', '#ecd6a8'),
  at(0, 6, passGate('crossed-swords'), 1.06),
  pair(66, -62, hanging(46, '#b8392a', 'skull-crossed-bones')),
  pair(54, 10, turned(14, spear(96))),
].join('');

/**
 * The hull is painted over the sails, so it has to follow them.
 */
const junk =
  at(-34, -26, sail(58, 40, '#f6e2b4')) +
  at(14, -28, sail(86, 52, '#e0523a')) +
  solid('M-84 -34Q-50 -20 0 -18T70 -42L86 -40Q80 -4 52 8H-50Q-76 -6 -84 -34Z', '#a8462e', {
    on: flat('M-90 -12Q0 12 90 -18V20H-90Z', dark('#a8462e')) + line('M-86 -27Q-50 -12 0 -10T88 -32', GOLD, 5),
  }) +
  at(
    60,
    -42,
    [wall(26, 24, '#f0d8a8', 2, (_, w) => lattice(w, 12)), at(0, -24, roof(36, 22, 18, tiled('#2f74a0')))],
    0.6,
  ) +
  `<circle cx="-62" cy="-14" r="6" fill="#fffbe8" ${pen(2.5)}/><circle cx="-63" cy="-14" r="2.4" fill="${INK}"/>`;

/**
 * The white foam follows the ship, as it crosses the hull's lower edge. The jetty's posts precede
 * its planks, which cover them from y -2 to 10.
 */
export const harbour = [
  oval(-4, 0, 92, 15, '#2a8db4'),
  at(-4, -4, junk),
  line('M-78 2Q-60 12 -40 8T0 12T40 8T66 0', '#ffffff', 5),
  ripples(80, '#d8f6ff'),
  at(66, 12, [
    rod('M-26 6V20M32 6V20', '#8a5a34', 5, INK, 5),
    solid('M-32 -2H40V10H-32Z', '#c08a50', { on: line('M-14 -4V12M4 -4V12M22 -4V12', '#7a5030', 2.5) }),
    at(-4, -2, smallCrate, 0.9),
    at(20, -2, smallJar, 0.9),
    at(8, -20, smallCrate, 0.7),
  ]),
].join('');

/**
 * The foot is at y 2, so a scene places the tent by its ground point. The poles come last and
 * cross over the peak.
 */
export const tent =
  solid('M0 -64L-46 2H46Z', '#e8b878', {
    on: flat('M0 -64L46 2H6Z', dark('#e8b878', 0.25)) + line('M-60 -18H60', '#b8452e', 7),
  }) +
  solid('M0 -40L-15 2H15Z', '#5a2a1c') +
  rod('M-6 -76L2 -58M8 -76L-2 -58', '#a8703c', 4, INK, 4);

export const wilds = [
  at(-40, -8, tree('#5fa63c'), 1.24),
  at(80, -4, pine(), 0.9),
  at(34, 2, tent),
  at(-22, 12, campfire),
  at(-76, 10, crag(22, 24, '#9a948a'), 0.8),
  at(-62, 12, [
    rod('M0 4V-40', '#a8703c', 5, INK, 5),
    solid('M-22 -46H20L28 -35L20 -24H-22Z', '#d9a865', { width: 2.5 }),
    at(-1, -35, inlay('paw', 17, '#5a2c14')),
  ]),
  at(86, 12, bush(), 0.7),
].join('');
