/*
 * Computes where the forty stages of a city stand, both on its page and on the small map. The
 * corners of a way are turned into a dense curve by `smooth`, and `evenly` then walks along it and
 * sets points at equal distances. The small map scales the finished places down. The first map is
 * an exception: its first five places are fixed, on both maps, and the curve takes over from the
 * fifth.
 */
import { STAGES } from './rules';

export type Point = readonly [x: number, y: number];

/** Corners of the way through a city, by the `map` of its stages. The forty stages stand on it at equal distances. */
const turns: Point[][] = [
  [
    [142, 506],
    [60, 470],
    [70, 396],
    [160, 384],
    [240, 430],
    [290, 520],
    [300, 620],
    [390, 664],
    [500, 650],
    [580, 590],
    [560, 500],
    [460, 500],
    [390, 440],
    [430, 360],
    [530, 380],
    [596, 330],
    [560, 262],
    [450, 245],
    [340, 280],
    [230, 260],
    [130, 245],
    [50, 290],
  ],
  [
    [70, 650],
    [180, 665],
    [300, 640],
    [420, 665],
    [540, 640],
    [590, 580],
    [530, 530],
    [410, 545],
    [290, 530],
    [170, 550],
    [70, 520],
    [50, 450],
    [120, 410],
    [240, 430],
    [360, 410],
    [480, 430],
    [580, 400],
    [580, 330],
    [480, 310],
    [360, 325],
    [240, 305],
    [130, 320],
    [60, 280],
    [120, 245],
    [240, 243],
  ],
  [
    [320, 665],
    [200, 660],
    [80, 620],
    [40, 530],
    [60, 420],
    [130, 330],
    [240, 265],
    [370, 245],
    [490, 280],
    [570, 360],
    [590, 470],
    [560, 580],
    [470, 640],
    [400, 590],
    [300, 600],
    [190, 560],
    [150, 460],
    [210, 370],
    [320, 335],
    [430, 370],
    [480, 460],
    [420, 530],
    [310, 510],
    [280, 440],
    [350, 420],
  ],
  [
    [580, 655],
    [480, 620],
    [560, 540],
    [580, 440],
    [500, 380],
    [570, 300],
    [500, 245],
    [400, 270],
    [420, 360],
    [400, 460],
    [440, 560],
    [370, 650],
    [290, 590],
    [310, 490],
    [280, 390],
    [310, 290],
    [220, 245],
    [160, 320],
    [190, 420],
    [160, 520],
    [190, 620],
    [100, 660],
    [50, 580],
    [80, 480],
    [50, 380],
    [80, 270],
  ],
  [
    [40, 260],
    [150, 250],
    [250, 290],
    [350, 250],
    [460, 260],
    [570, 250],
    [590, 330],
    [500, 360],
    [400, 340],
    [290, 370],
    [180, 350],
    [70, 370],
    [45, 440],
    [140, 470],
    [250, 450],
    [360, 475],
    [470, 450],
    [580, 470],
    [590, 550],
    [490, 570],
    [380, 560],
    [270, 580],
    [160, 560],
    [60, 590],
    [90, 660],
    [210, 660],
    [320, 650],
  ],
  [
    [310, 250],
    [200, 245],
    [90, 270],
    [40, 360],
    [120, 400],
    [220, 360],
    [310, 400],
    [400, 350],
    [500, 330],
    [590, 370],
    [580, 460],
    [480, 450],
    [390, 480],
    [290, 500],
    [190, 470],
    [90, 490],
    [40, 570],
    [100, 650],
    [210, 630],
    [300, 590],
    [390, 640],
    [500, 660],
    [590, 600],
  ],
  [
    [590, 260],
    [480, 250],
    [390, 300],
    [290, 250],
    [180, 250],
    [70, 270],
    [40, 360],
    [130, 370],
    [230, 350],
    [320, 400],
    [420, 390],
    [520, 360],
    [595, 410],
    [570, 500],
    [470, 490],
    [370, 510],
    [270, 470],
    [160, 460],
    [60, 480],
    [45, 570],
    [130, 620],
    [230, 570],
    [330, 620],
    [440, 590],
    [540, 620],
    [590, 665],
  ],
  [
    [45, 660],
    [60, 550],
    [40, 440],
    [60, 330],
    [120, 253],
    [190, 310],
    [170, 420],
    [200, 530],
    [170, 640],
    [270, 665],
    [320, 570],
    [290, 460],
    [320, 350],
    [290, 258],
    [390, 253],
    [430, 340],
    [400, 450],
    [430, 560],
    [400, 655],
    [510, 660],
    [560, 560],
    [530, 450],
    [570, 340],
    [530, 258],
  ],
];
/** The first five places of the first map. */
const given: Point[] = [
  [231, 646],
  [191, 641],
  [174, 603],
  [163, 562],
  [142, 506],
];
/**
 * Small counterparts of the five fixed places, used instead of the scaled ones. Scaling would put
 * the first at [65, 133], not at [65, 127].
 */
const givenSmall: Point[] = [
  [65, 127],
  [55, 124],
  [51, 115],
  [48, 104],
  [43, 92],
];
/** Whether a stage has a large place: the first one of a city, and each fifth one. */
export const isLarge = (k: number): boolean => k === 0 || k % 5 === 4;

/** Places of a city's stages on its page, by its `map` from 1. */
export function placesOf(map: number): Point[] {
  // The first map takes its five fixed places and 35 from the curve. The others take the curve's
  // first point and 39 more. Both make forty. The last fixed place is also the first corner, so
  // the way continues from it without a gap.
  const line = smooth(turns[map - 1]);
  const first = map === 1 ? given : line.slice(0, 1);
  return [...first, ...evenly(line, STAGES - first.length)];
}
/** Places of the stages on the small map of the main screen. */
export const smallPlacesOf = (map: number): Point[] =>
  placesOf(map).map(([x, y], k) => (map === 1 && givenSmall[k]) || [Math.round(x / 4 + 7), Math.round(y / 4 - 29)]);

/** A curve through all corners. */
function smooth(points: Point[]): Point[] {
  // Indexes beyond the ends give the first or last corner, so the end pieces of the curve also
  // have the four corners they need.
  const at = (k: number) => points[Math.min(points.length - 1, Math.max(0, k))];
  // A Catmull-Rom curve for one coordinate. It runs from b at s = 0 to c at s = 1, so it passes
  // through the corners themselves, while a and d shape the bend.
  const bend = (a: number, b: number, c: number, d: number, s: number) =>
    b + ((c - a) * s + (2 * a - 5 * b + 4 * c - d) * s ** 2 + (3 * b - a - 3 * c + d) * s ** 3) / 2;
  // Each pair of neighbouring corners gives 30 points, from i / 30 = 0 to 29 / 30. The end is left
  // out because the next piece starts with it, and just the very last corner is added at the end.
  // The 22 corners of the first map make 21 * 30 + 1 = 631 points.
  return points
    .slice(1)
    .flatMap((_, k) =>
      Array.from({ length: 30 }, (_, i): Point => {
        const [a, b, c, d] = [at(k - 1), at(k), at(k + 1), at(k + 2)];
        return [bend(a[0], b[0], c[0], d[0], i / 30), bend(a[1], b[1], c[1], d[1], i / 30)];
      }),
    )
    .concat([at(Number.MAX_SAFE_INTEGER)]);
}

/** `count` points at equal distances on the line. The line's first point isn't one of them. */
function evenly(line: Point[], count: number): Point[] {
  // Step k is the length from point k to point k + 1, as the slice shifts the index by one.
  const steps = line.slice(1).map(([x, y], k) => Math.hypot(x - line[k][0], y - line[k][1]));
  const whole = steps.reduce((sum, step) => sum + step, 0);
  // Length already passed and the present step. Both carry over from point to point, which works
  // because the wanted distance only grows.
  let [gone, k] = [0, 0];
  return Array.from({ length: count }, (_, i) => {
    // Steps of 10 and 20 with a count of 3 give wanted distances of 10, 20 and 30. The first is
    // the end of step 0, the second lies halfway along step 1, and the third is the end of the
    // line.
    const wanted = (whole * (i + 1)) / count;
    // Stops at the last step even if rounding makes the wanted distance slightly longer than the
    // sum, so that `line[k + 1]` exists.
    while (k < steps.length - 1 && gone + steps[k] < wanted) gone += steps[k++];
    const share = (wanted - gone) / steps[k];
    return [0, 1].map((j) => Math.round(line[k][j] + (line[k + 1][j] - line[k][j]) * share)) as unknown as Point;
  });
}
