/*
 * Builds small SVG drawings as plain strings and keys each by one character. The pieces drawn here
 * stand around the origin, with later strings painted over earlier ones, and drawings from other
 * modules are scaled down to match. `worldMap` looks up the last character of a town's name and
 * uses an empty string where no key fits.
 */
import { INK } from '../brush/colour';
import { flat, line, oval, rod, solid } from '../brush/ink';
import { at } from '../brush/place';
import { pagoda, tiled } from '../buildings/halls';
import { arch, rampart } from '../buildings/walls';
import { boats } from '../things/boats';
import { stall } from '../things/furniture';
import { pennon } from '../things/village';
import { sundial } from './landmarks';

const pond = oval(0, 4, 34, 10, '#4fb4d4');

/**
 * The deck's upper edge peaks at y -16 and its lower edge at -4, which keeps the pond visible
 * under the arch.
 */
const bridge =
  pond +
  solid('M-36 8Q0 -40 36 8H22Q0 -16 -22 8Z', '#d8905a', { width: 2.5 }) +
  rod('M-30 -8Q0 -46 30 -8', '#c9382a', 4, INK, 3);

const furnace =
  flat('M-10 -48Q-14 -68 0 -84Q14 -66 10 -48Z', '#ff8a2e', 2.5) +
  flat('M-5 -48Q-6 -60 0 -68Q6 -60 5 -48Z', '#ffe07a') +
  solid('M-19 0L-13 -50H13L19 0Z', '#8a5a58', { width: 2.5, on: line('M-20 -16H20M-18 -33H18', '#5f3a3c', 3) }) +
  flat('M-7 0V-9Q0 -18 7 -9V0Z', '#ffb03a', 2);

const stele = solid('M-13 0V-50Q0 -62 13 -50V0Z', '#b4aea6', { width: 2.5 }) + solid('M-20 4V-6H20V4Z', '#8f8880');

/** Drawings beside the towns on the map, by the last letter of the town's name. */
export const townMarks: Record<string, string> = {
  桥: bridge,
  渡: pond + at(0, 2, boats.raft, 0.42),
  湾: pond + at(0, 2, boats.raft, 0.42),
  关: rampart(26, 34, '#b89878', 8) + at(0, 0, arch(9, 20)),
  堡: furnace,
  塔: at(0, 0, pagoda(24, 5, tiled('#c8442c')), 0.5),
  驿: pennon(62, '#e8a02c', '', 34),
  集: at(0, -20, stall(), 0.5),
  碑: stele,
  台: at(0, 0, sundial, 0.44),
};
