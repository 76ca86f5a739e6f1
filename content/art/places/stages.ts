import { isLarge, type Point as Place, placesOf, smallPlacesOf } from '../../../src/mainscene/campaign/cityPaths';
import { townPlaces } from '../../tables/siegeMap';
import { dice } from '../brush/dice';
import { line, oval } from '../brush/ink';
import { HEIGHT } from '../brush/light';
import { at, over, quiet, times } from '../brush/place';
import { curve, type Point, r1 } from '../brush/shape';
import { crag } from '../land/stones';
import { stream } from '../land/water';
import { flowers, grassTufts } from '../plants/herbs';
import { type Land, type Landmark, lands, type Page, pages } from './lands';
import { scene } from './scene';
import { closer, inDepth, type Standing } from './ways';

/** Strews things over a map where `free` allows it. No two are closer than `apart`. */
export function strewn(
  seed: number,
  [width, top, bottom]: number[],
  count: number,
  apart: number,
  free: (x: number, y: number) => boolean,
  thingAt: (kind: number, x: number, y: number) => string,
): Standing[] {
  const roll = dice(seed);
  const placed: Point[] = [];
  for (let tries = 0; tries < 6000 && placed.length < count; tries++) {
    const [x, y] = [roll() * width, top + roll() * (bottom - top)];
    if (placed.some(([px, py]) => Math.hypot(px - x, (py - y) * 1.5) < apart) || !free(x, y)) continue;
    placed.push([x, y, roll()]);
  }
  return placed.map(([x, y, kind]) => [y, at(x, y, thingAt(kind, x, y))]);
}

/** Turns the colours of water into those of lava. */
const molten = (water: string) =>
  ['#3a6a5a #5a2418', '#f0e2b0 #a8502c', '#2f9cc4 #e85a1c', '#56bfe0 #ff9a2e', '#b4ecf8 #ffe07a'].reduce(
    (svg, pair) => {
      const [from, to] = pair.split(' ');
      return svg.replaceAll(from, to);
    },
    water,
  );

/** The middles of stages, whose places are the upper left corners of their pictures. */
const middles = (places: readonly Place[], large: number, small: number): Point[] =>
  places.map(([x, y], k) => {
    const half = (isLarge(k) ? large : small) / 2;
    return [x + half, y + half];
  });

/** The road through a city, `wide` across. */
const road = (places: Point[], land: Land, wide: number) => {
  const way = curve(places, false);
  return (
    line(way, land.edge, wide * 1.36, `opacity=".3" transform="translate(0 ${r1(wide * 0.24)})"`) +
    line(way, '#8a6434', wide * 1.24) +
    line(way, '#f2dca6', wide)
  );
};

const soilOf = (land: Land) => [
  `<rect y="-100" width="640" height="${HEIGHT}" fill="${land.soil}"/>`,
  times(34, (k) =>
    oval(
      (k * 211) % 680,
      -60 + ((k * 149) % 1280),
      110 + (k % 4) * 20,
      30,
      k % 2 ? land.shade : land.lit,
      'opacity=".5"',
    ),
  ),
];

/** The part of the screen between header and rewards, which shows the city. */
const [TOP, FOOT] = [210, 698];
/** Finds a place for each landmark: the one furthest from the road, from the river and from the landmarks before it. */
function sites(landmarks: Landmark[], taken: Point[]): [x: number, y: number, size: number][] {
  const found: [x: number, y: number, room: number, size: number][] = [];
  for (const [room] of landmarks) {
    let best = [0, 0, Number.NEGATIVE_INFINITY];
    for (let y = TOP + 50; y < FOOT; y += 6) {
      for (let x = room + 22; x < 618 - room; x += 6) {
        // Measures from the landmark's middle, which lies above its foot.
        const from = (px: number, py: number) => Math.hypot(px - x, (py - y + room * 0.5) * 1.1);
        const gap = Math.min(
          ...taken.map(([px, py]) => from(px, py)),
          ...found.map(([px, py, half]) => Math.hypot(px - x, py - y) - half),
        );
        if (gap > best[2]) best = [x, y, gap];
      }
    }
    // The landmark gets smaller where the road leaves too little room.
    found.push([best[0], best[1], room, Math.min(1, Math.max(0.62, (best[2] + 12) / room))]);
  }
  return found.map(([x, y, , size]) => [x, y, size]);
}

/** A city's page: its road, its river, its landmarks and its land. */
export const cityPage = (map: number): string => page(map, pages[map - 1], middles(placesOf(map), 26, 12));

/** The order in which a road passes the towns of a siege's land: along one row, and back along the next. */
const TURNS = [0, 1, 2, 5, 4, 3, 6, 7, 8, 9];
/** The distance from a town's place in its row to the middle of its ground. */
const GROUND = [21, 8];
/** The land of a country in the siege, with a road from town to town. */
export function townsPage(country: number): string {
  const places = TURNS.map((k): Point => [townPlaces[k][0] + GROUND[0], townPlaces[k][1] + GROUND[1]]);
  const river: Point[] = [30, 8, 34, 6, 28, 10, 30, 4].map((x, k) => [x, -120 + 200 * k]);
  return page(80 + country, { land: lands[country - 1], landmarks: [], river }, places);
}

function page(seed: number, { land, landmarks, river, lava }: Page, places: Point[]): string {
  const way = closer(places);
  const banks = closer(river);
  const stands = sites(landmarks, [...way, ...banks]);
  const clear = (x: number, y: number) =>
    way.every(([px, py]) => Math.abs(px - x) > 27 || py - y > 18 || y - py > 52) &&
    stands.every(([lx, ly], k) => Math.hypot(lx - x, (ly - 20 - y) * 1.2) > landmarks[k][0] + 10) &&
    banks.every(([sx, sy]) => Math.abs(sx - x) > 44 || sy - y > 30 || y - sy > 74);
  const grown = strewn(70 + seed, [640, 0, 1230], 330, 24, clear, (kind, x, y) => {
    const wood = Math.sin(x / 60 + seed) + Math.cos(y / 46);
    if (wood > -0.3) return at(0, 0, land.grows[Math.floor(kind * 97) % 3], 0.32 + kind * 0.12);
    if (kind < 0.25) return at(0, 0, land.grows[3], 0.7);
    if (kind < 0.5) return at(0, 0, quiet(land.edge, flowers(['#fff4c0', '#ffb0c4'][Math.floor(kind * 50) % 2])), 0.5);
    if (kind < 0.75) return at(0, 0, quiet(land.edge, crag(36, 34, '#b8b09c')), 0.36);
    return grassTufts(Math.floor(kind * 999), 3, [-16, -8, 16, 8], land.shade);
  });
  const water = stream(river, 34);
  return scene(
    over(soilOf(land)),
    lava ? molten(water) : water,
    road(places, land, 25) +
      line(curve(places, false), '#dcbf84', 2.5, 'stroke-dasharray="2 13" transform="translate(0 7)"'),
    inDepth([
      ...grown,
      ...landmarks.map(([, drawing], k): Standing => {
        const [x, y, size] = stands[k];
        return [y, at(x, y, drawing, size)];
      }),
    ]),
  );
}

/** Size of the small map on the main screen. It begins 8 from the upper left corner of its panel. */
export const SMALL = { width: 156, height: 140 };
/** The small map of a city: its road, its water, and some plants. */
export function smallPage(map: number): string {
  const { land, river, lava } = pages[map - 1];
  const places = middles(smallPlacesOf(map), 10, 6).map(([x, y]) => [x - 8, y - 8]);
  const way = closer(places);
  const clear = (x: number, y: number) => way.every(([px, py]) => Math.abs(px - x) > 9 || py - y > 4 || y - py > 18);
  const grown = strewn(80 + map, [SMALL.width, 8, SMALL.height + 6], 60, 10, clear, (kind) =>
    at(0, 0, land.grows[Math.floor(kind * 97) % 3], 0.12 + kind * 0.04),
  );
  const water = stream(
    river.map(([x, y]) => [x / 4 - 1, y / 4 - 37]),
    9,
  );
  return over(
    `<rect width="${SMALL.width}" height="${SMALL.height}" fill="${land.soil}"/>`,
    times(12, (k) => oval((k * 53) % 160, (k * 37) % 144, 26, 8, k % 2 ? land.shade : land.lit, 'opacity=".5"')),
    lava ? molten(water) : water,
    road(places, land, 6),
    inDepth(grown),
  );
}
