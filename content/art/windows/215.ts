/*
 * Draws the towns, flags, landscapes and titles of a sheet, and builds one ground for the map and
 * one for each country. Tables of colours drive the repeated pictures, and an index in a table
 * becomes part of a picture's name. Cities and countries come from the game's own data, so the
 * grounds follow changes there.
 */
import { WORLD_WIDTH } from '../../../src/mainscene/campaign/worldPaths';
import { landCities, landCountries } from '../../../src/modes/siege/lands';
import { person } from '../banners/cast';
import { GOLD } from '../brush/colour';
import { dot, flat, inside, pen, rect, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { glow, HEIGHT, ramp } from '../brush/light';
import { at, over, pair, quiet } from '../brush/place';
import { box } from '../brush/shape';
import { hall, house, tiled } from '../buildings/halls';
import { fortress } from '../buildings/town';
import { rampart } from '../buildings/walls';
import { ground, windowSheet } from '../make';
import { townsPage } from '../places/stages';
import { amongThem, worldMap } from '../places/world';
import { cloud } from '../things/lights';
import { pennon } from '../things/village';

/**
 * Gives towns one common frame; each drawing must arrive already placed and scaled within 150 by
 * 118.
 */
const town = (drawing: string) => ({ width: 150, height: 118, body: drawing });

/** Colours around a town in lists: sky, hills and ground. */
const lands = [
  ['#9fd8ea', '#7fb8a0', '#a8d46a'],
  ['#ffe0a8', '#d8a468', '#ecc67a'],
  ['#f8b088', '#a8584a', '#d8825a'],
  ['#b8c8f4', '#8a9ad0', '#dce8f4'],
];
/**
 * The colours are read by position, so each row must keep the order sky, hills, ground. Hills and
 * ground run past the box and are trimmed by the clip. The brown border is added outside the clip,
 * or the outer half of its line would be cut away.
 */
const landscape = ([sky, hills, earth]: string[]) => ({
  width: 112,
  height: 102,
  body:
    inside(
      box(2, 2, 108, 98, 12),
      rect(0, 0, 112, 102, 0, sky),
      dot(84, 22, 10, '#fff8e0', { width: 0 }),
      flat('M0 58Q18 26 38 50Q58 16 80 48Q96 34 112 56V102H0Z', hills),
      flat('M0 74Q40 62 112 72V102H0Z', earth),
    ) + rect(2, 2, 108, 98, 12, 'none', pen(3, '#8a5a32')),
});

/** Flags and titles of rulers: one for each of the three capitals, and the last one for all other rulers. */
const flags = ['#3a78d0', '#d9382a', '#3f9a4a', '#8a4ac0'];

/** The camp in front of the walls, where players spend renown. */
const camp = over(
  ramp(box(0, 0, 640, 240), '#7a6ab0', '#d8a8b8', '#f8d8a8'),
  glow(320, 120, 220, '#fff0d0', 0.7),
  at(320, 182, quiet('#7a6a80', rampart(360, 74, '#b4a8b8'))),
  flat('M0 176Q160 160 320 172T640 166V240H0Z', '#c8a070'),
  person('hero1042', 320, 240, 0.7, { pose: { arms: [40, 70], nod: 0 }, right: null, look: { mouth: 'grin' } }),
  at(320, 0, pair(196, 206, pennon(96, '#d9382a', 'crossed-swords', 46))),
);

/**
 * Flags and titles read the same table, so 215_13 and title0 share the first blue, and 215_16 and
 * title3 the violet. In the third town the largest house is drawn last, to stand in front. Several
 * lands can belong to one country; the Set drops repeats, so that each country gets a single
 * ground and no name occurs twice.
 */
export default [
  windowSheet('215', {
    '215_city1': town(at(75, 112, fortress, 0.66)),
    '215_city2': town(at(75, 109, hall(56, tiled('#4f86b8')), 0.57)),
    '215_city3': town(
      at(47, 92, house('#6a8a4a'), 0.78) + at(106, 88, house('#8a6a4a'), 0.74) + at(76, 112, house('#5f7a94'), 0.9),
    ),
    ...Object.fromEntries(
      flags.map((color, k) => [`215_1${k + 3}`, { width: 36, height: 50, body: at(6, 48, pennon(42, color, '', 36)) }]),
    ),
    ...Object.fromEntries(lands.map((land, k) => [`land${k}`, landscape(land)])),
    ...Object.fromEntries(
      flags.map((color, k) => [
        `title${k}`,
        {
          width: 60,
          height: 34,
          body:
            solid('M3 3H57L48 17L57 31H3Z', color, { shade: 3, width: 3 }) +
            write('城主', 27, 24, 19, { to: 'middle', ink: 3 }),
        },
      ]),
    ),
    crown: { width: 34, height: 30, body: solid('M4 8L11 14L17 4L23 14L30 8L27 25H7Z', GOLD, { shade: 3, width: 3 }) },
    mist: {
      width: 154,
      height: 84,
      body: `<g opacity=".86">${at(50, 50, cloud(), 0.8)}${at(106, 46, cloud(), 0.86)}</g>`,
    },
    camp: { width: 640, height: 240, body: camp },
  }),
  ground('215bg_jpg', worldMap(amongThem(landCities)), { size: [WORLD_WIDTH, HEIGHT], groups: ['215'] }),
  ...[...new Set(landCountries)].map((country) => ground(`215bg${country}_jpg`, townsPage(country))),
];
