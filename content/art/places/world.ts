/*
 * Draws the map of the world as one SVG string, for the whole campaign or for a few towns.
 * `amongThem` turns town numbers into a `Travels`, which `worldMap` takes in place of the
 * campaign. Coast and countries come from all cities in either case, while houses and roads follow
 * the `Travels`.
 */
import { cityPoints, countryOf, STAND, WORLD_WIDTH } from '../../../src/mainscene/campaign/worldPaths';
import { cities as named } from '../../tables/cities';
import { line, oval } from '../brush/ink';
import { HEIGHT, ramp } from '../brush/light';
import { at, each, pair } from '../brush/place';
import { box, r1 } from '../brush/shape';
import { house, pagoda, tiled } from '../buildings/halls';
import { waves } from '../land/water';
import { boats } from '../things/boats';
import { lighthouse, moonDoor, serpent, sundial, turtleIsle, volcano, worldTree } from './landmarks';
import { lands } from './lands';
import { picture } from './scene';
import { strewn } from './stages';
import { townMarks } from './townMarks';
import { across, inDepth, type Standing } from './ways';

const cities = cityPoints.map(([x, y]) => [x + STAND, y + STAND]);

const landOf = (city: number) => lands[countryOf(city)];

const landmarks: [x: number, y: number, size: number, drawing: string][] = [
  [690, 912, 0.9, volcano],
  [682, 356, 0.86, sundial],
  [1490, 566, 0.9, lighthouse],
  [170, 552, 0.86, moonDoor],
  [930, 540, 0.82, worldTree],
] as const;

const atSea: [x: number, y: number, size: number, drawing: string][] = [
  [1290, 214, 0.86, turtleIsle],
  [570, 180, 0.74, serpent],
  [1480, 290, 0.9, boats.ark],
  [120, 204, 0.86, boats.junk],
  [1540, 420, 0.8, boats.raft],
  [372, 196, 0.74, boats.dragon],
];

/** The cities on the map, and the pairs of cities that a road joins. A number is the city's index in `cities`. */
interface Travels {
  towns: number[];
  roads: [from: number, to: number][];
}
const all = cities.map((_, k) => k);
/** The road of the campaign, from the first city to the last. */
const campaign: Travels = { towns: all, roads: all.slice(1).map((k) => [k - 1, k]) };

/** The map of some towns alone. A road joins two towns if no other one lies between them. */
export function amongThem(towns: number[]): Travels {
  const apart = (a: number, b: number) => Math.hypot(cities[a][0] - cities[b][0], cities[a][1] - cities[b][1]);
  // `slice` gives each pair once. A third town c bars the road when it is nearer to both ends than
  // they are to each other; a and b themselves never bar it, as the larger distance is then the
  // pair's own. With towns at 0, 3 and 5 on a line, 0 to 5 falls out since the town at 3 is no
  // more than 3 from either end, and the two short roads stay.
  const roads = towns.flatMap((a, k) =>
    towns
      .slice(k + 1)
      .filter((b) => towns.every((c) => Math.max(apart(a, c), apart(b, c)) >= apart(a, b)))
      .map((b): [number, number] => [a, b]),
  );
  return { towns, roads };
}

/** The map of the world, without the names of its cities. */
export function worldMap({ towns, roads }: Travels = campaign): string {
  const width = WORLD_WIDTH;
  const groups = lands.map((land) => cities.filter((_, k) => landOf(k) === land));
  // The stroke widens by twice `grow` and the radius by `grow`, so both edges move alike. Calls
  // run from wide to narrow: 9 and then 4 leave a rim of 5.
  const isle = (grow: number, color: string) =>
    `<g fill="${color}" stroke="${color}" stroke-linecap="round" stroke-linejoin="round">${each(cities, ([x, y]) => `<circle cx="${x}" cy="${y}" r="${138 + grow}"/>`)}<path d="M${across(cities.slice(0, 29))}L73 426" fill="none" stroke-width="${170 + 2 * grow}"/></g>`;
  // The position in the group varies the radius: 112, 127 and 120 for the first three cities.
  const country = (k: number, grow: number, color: string) =>
    `<g fill="${color}">${each(groups[k], ([x, y], n) => `<circle cx="${x}" cy="${y}" r="${r1(112 + ((n * 37) % 22) + grow)}"/>`)}</g>`;
  // Gives distance and index of the nearest city. `among` must hold at least one, or the result is
  // undefined and reading from it fails.
  const near = (x: number, y: number, among = all) =>
    among.map((k) => [Math.hypot(cities[k][0] - x, cities[k][1] - y), k]).sort((a, b) => a[0] - b[0])[0];
  // The control point leaves the midpoint sideways, so a road from 0, 0 to 100, 0 bends towards
  // 50, 12 and its reverse towards 50, -12.
  const ways = roads.map(([from, to]) => {
    const [[a, b], [x, y]] = [cities[from], cities[to]];
    return `M${a} ${b}Q${r1((a + x) / 2 + (b - y) * 0.16)} ${r1((b + y) / 2 + (x - a) * 0.12)} ${x} ${y}`;
  });
  const things = strewn(
    73,
    [width, -40, 1190],
    210,
    46,
    (x, y) => {
      // Plants keep clear of the drawn towns but stay within 126 of some city, inside the circles
      // of the coast. Since the second test takes all cities, a city left off the map may be
      // overgrown.
      return (
        near(x, y, towns)[0] > 74 &&
        near(x, y)[0] < 126 &&
        landmarks.every(([lx, ly]) => Math.hypot(lx - x, ly - 40 - y) > 84)
      );
    },
    (kind, x, y) => {
      const { grows } = landOf(near(x, y)[1]);
      return at(0, 0, grows[Math.floor(kind * 89) % grows.length], 0.4 + kind * 0.2);
    },
  );
  // Every seventh city from 6 on, and 29, gets a pagoda instead of a mark.
  const town = (k: number) => {
    const { roof: color } = landOf(k);
    const mark = at(50, -4, townMarks[named[k].name.slice(-1)] ?? '', 0.9);
    return k % 7 === 6 || k === 29
      ? at(0, -8, pagoda(35, 4, tiled(color)), 0.66) + pair(40, -4, at(0, 0, house(color), 0.5))
      : at(-22, -10, house(color), 0.56) + at(24, -8, house(color), 0.5) + at(0, 0, house(color), 0.72) + mark;
  };
  // The `coast` filter roughens the land alone. Its group closes before the roads and houses,
  // which would be bent too.
  return picture(
    width,
    `<g transform="translate(0 100)">`,
    ramp(box(0, -100, width, HEIGHT), '#2f86c0', '#3f9fd0', '#66c4dc'),
    waves(74, -90, 1220, '#bfeaf6', width),
    `<filter id="coast" x="-5%" y="-5%" width="110%" height="110%"><feTurbulence type="fractalNoise" baseFrequency=".02" numOctaves="2" seed="4"/><feDisplacementMap in="SourceGraphic" scale="34" xChannelSelector="R" yChannelSelector="G"/></filter><g filter="url(#coast)">`,
    `<g opacity=".3">${isle(46, '#c4f0f2')}</g><g opacity=".55">${isle(26, '#c4f0f2')}</g>`,
    isle(9, '#7a5a34'),
    isle(4, '#fff0c4'),
    isle(-4, '#ecd49a'),
    isle(-16, '#c4cc78'),
    each(lands, (land, k) => country(k, 4, land.edge) + country(k, 0, land.soil)),
    each(lands, (land, k) =>
      each(groups[k], ([x, y]) => oval(x - 20, y - 30, 74, 40, land.lit) + oval(x + 30, y + 40, 70, 28, land.shade)),
    ),
    '</g>',
    line(ways.join(''), '#6b4a24', 12, 'opacity=".4"') + line(ways.join(''), '#fff6d8', 7, 'stroke-dasharray="1 14"'),
    inDepth([
      ...things,
      ...towns.map((k): Standing => [cities[k][1], at(cities[k][0], cities[k][1], town(k))]),
      ...[...landmarks, ...atSea].map(([x, y, size, drawing]): Standing => [y, at(x, y, drawing, size)]),
    ]),
    '</g>',
  );
}
