import type { RealmMap } from '../../tables/realmWays';
import { INK } from '../brush/colour';
import { flat, line, oval, solid } from '../brush/ink';
import { at, each, mirrored, quiet, times } from '../brush/place';
import { even, r1 } from '../brush/shape';
import { block } from '../buildings/walls';
import { crystal } from '../land/stones';
import { pond } from '../land/water';
import { bush, grassTufts, toadstool } from '../plants/herbs';
import { pine, tree } from '../plants/trees';
import { strewn } from './stages';
import { inDepth } from './ways';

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

/** A map of the secret realm: the ways of its rows, and what stands between them without hiding a place. */
function realmMap(
  { places, ways }: RealmMap,
  { soil, lit, shade, edge, grows }: { soil: string; lit: string; shade: string; edge: string; grows: string[] },
) {
  const size = 2000;
  const between = ways.map(([from, to]) => [places[from - 1], places[to - 1]]);
  const roads = each(between, ([[x, y], [u, v]]) => {
    return `M${r1(x)} ${r1(y)}Q${r1((x + u) / 2 + (y - v) * 0.14)} ${r1((y + v) / 2 + (u - x) * 0.1)} ${r1(u)} ${r1(v)}`;
  });
  const far = (x: number, y: number) =>
    Math.min(
      ...between.map(([[px, py], [qx, qy]]) => {
        const along = Math.max(
          0,
          Math.min(1, ((x - px) * (qx - px) + (y - py) * (qy - py)) / ((qx - px) ** 2 + (qy - py) ** 2)),
        );
        return Math.hypot(px + along * (qx - px) - x, py + along * (qy - py) - y);
      }),
    );
  const low = strewn(
    81,
    [size, 90, 1990],
    460,
    50,
    (x, y) => far(x, y) > 46 && far(x, y - 60) > 52 && far(x, y - 100) > 40,
    (kind) => at(0, 0, grows[Math.floor(kind * 131) % grows.length], 0.78 + kind * 0.16),
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 ${size} ${size}"><rect width="${size}" height="${size}" fill="${soil}"/>${times(150, (k) => oval((k * 389) % size, (k * 233) % size, 150, 44, [lit, shade, soil][k % 3]))}
${grassTufts(82, 320, [0, 20, size, size], shade)}${line(roads, INK, 62, 'opacity=".22" transform="translate(0 9)"')}${line(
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
)}${inDepth(low)}${times(
  130,
  (k) =>
    `<circle cx="${(k * 271) % size}" cy="${(k * 419) % size}" r="${2 + (k % 3)}" fill="#f4ffb0" opacity="${0.5 + (k % 5) * 0.1}"/>`,
)}</svg>`;
}

const dusk = '#27365e';

/** What grows in a realm: trees and pines of a colour, mushrooms, crystals, and what was built there long ago. */
const growing = (leaves: string, needles: string, [first, second, third]: string[]): string[] =>
  [
    at(0, 0, tree(leaves), 0.8),
    at(0, 0, pine(needles), 0.8),
    toadstool(first, 56),
    toadstool(second, 44) + at(26, 4, toadstool(second, 44), 0.6),
    crystal(12, 60, '#7fe0f4') + at(20, 4, crystal(12, 50, '#b48af4'), 0.7),
    at(0, -12, pond(46)),
    brokenGate,
    toadstool(third, 50),
    idol,
    bush(leaves),
  ].map((drawing) => quiet(dusk, drawing));

const shrooms = ['#b56ae4', '#4fa8ec', '#f0709a'];
/** Realms by map: the enchanted wood, autumn, frost, and a night of violet. */
const realms = [
  { soil: '#5b9c9e', lit: '#72b4aa', shade: '#47848e', grows: growing('#4fae94', '#347f8c', shrooms) },
  {
    soil: '#c99a5e',
    lit: '#deb576',
    shade: '#b2824c',
    grows: growing('#e88a3c', '#a8703c', ['#d8492c', '#f0b43c', '#f0709a']),
  },
  {
    soil: '#9fc3d8',
    lit: '#bddae8',
    shade: '#84abc6',
    grows: growing('#7fc0d0', '#5f93b8', ['#6a8af0', '#4fa8ec', '#b48af4']),
  },
  { soil: '#6f66a8', lit: '#857cc0', shade: '#5a5292', grows: growing('#8a6fd0', '#5a56a8', shrooms) },
];

export const realmGround = (map: RealmMap, k: number): string => realmMap(map, { edge: dusk, ...realms[k] });
