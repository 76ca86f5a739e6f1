/*
 * Paints the scenery of the battles from a table of colours, one field per map number. `layersOf`
 * builds a far, a middle and a near list of drawings from the same field and returns each as its
 * own picture with its resource key, or all three merged for the arena. Every shape gets its seed
 * from the map number, so the maps differ in outline as well as in colour.
 */
import { cloud, disc, ground, hall, landscape, mist, pagoda, pine, range, sky, stars } from './scenery';

/** Places where battles happen: three layers each, the far one closed, the others open above their ground. */
interface Field {
  /**
   * Spread into the arguments of `sky`, so the order counts; each field repeats its last colour to
   * fill five places.
   */
  sky: string[];
  sun: [color: string, light: string];
  far: string;
  haze: string;
  middle: string;
  middleLit: string;
  /**
   * Spread into the options of `ground`, so these names must stay those that `ground` reads.
   */
  land: { far: string; near: string; lit: string; tuft: string };
  tree: [color: string, lit: string];
  building?: 'hall' | 'pagoda';
  /**
   * Stars take the place of the cloud; a field shows one or the other.
   */
  stars?: boolean;
}

/**
 * The key is the map number that `layersOf` receives. A number without an entry makes it throw at
 * `field.sky`.
 */
export const fields: Record<number, Field> = {
  /** Green valley. */
  0: {
    sky: ['#4fa3cf', '#a9dbe6', '#eef3d2', '#eef3d2', '#eef3d2'],
    sun: ['#fffbe0', '#fff3b8'],
    far: '#86b7b4',
    haze: '#eaf4e2',
    middle: '#4f8a68',
    middleLit: '#86b97f',
    land: { far: '#b9cf78', near: '#4f7a33', lit: '#eef0a8', tuft: '#437330' },
    tree: ['#2a5b3c', '#8fc46a'],
  },
  /** Road before the walls, late in the day. */
  1: {
    sky: ['#6b5a9c', '#d98a8a', '#ffd09a', '#ffe6bd', '#ffe6bd'],
    sun: ['#fff3cf', '#ffd98a'],
    far: '#b07f92',
    haze: '#ffe0b8',
    middle: '#8a5560',
    middleLit: '#c98a7a',
    land: { far: '#dcb67c', near: '#8a5a34', lit: '#ffe6a8', tuft: '#7a6a2e' },
    tree: ['#5a3a34', '#d9945a'],
    building: 'hall',
  },
  /** Snow pass. */
  2: {
    sky: ['#7fa6cf', '#c3dcec', '#f2f8fb', '#f2f8fb', '#f2f8fb'],
    sun: ['#ffffff', '#ffffff'],
    far: '#a3bdd6',
    haze: '#ffffff',
    middle: '#6f8fb0',
    middleLit: '#e3eef7',
    land: { far: '#f2f7fb', near: '#a9c3d9', lit: '#ffffff', tuft: '#7d9ab5' },
    tree: ['#3f5f73', '#eef6fb'],
  },
  /** Red canyon. */
  3: {
    sky: ['#d9744a', '#f5b56b', '#ffe0a3', '#ffe0a3', '#ffe0a3'],
    sun: ['#fff6d8', '#fff0a8'],
    far: '#d08a5c',
    haze: '#ffe3b3',
    middle: '#a8502f',
    middleLit: '#e08a50',
    land: { far: '#e0a062', near: '#8f4426', lit: '#ffd79a', tuft: '#7a4a22' },
    tree: ['#6b4a24', '#c9a04a'],
  },
  /** Tower by night. */
  4: {
    sky: ['#11143a', '#2f3270', '#6a5f9f', '#a88ab0', '#a88ab0'],
    sun: ['#fffbe8', '#cdd6ff'],
    far: '#4a4a8a',
    haze: '#b79ac0',
    middle: '#2c2d62',
    middleLit: '#57589c',
    land: { far: '#4d4f80', near: '#191b40', lit: '#9a9cd6', tuft: '#23264f' },
    tree: ['#14173a', '#5b62a8'],
    building: 'pagoda',
    stars: true,
  },
  /** Arena court; one closed picture. */
  5: {
    sky: ['#3f7fb5', '#9ecfe0', '#f7e9c0', '#f7e9c0', '#f7e9c0'],
    sun: ['#fffbe0', '#fff3b8'],
    far: '#8fb0b0',
    haze: '#f5eccf',
    middle: '#7a8a5c',
    middleLit: '#b5b87a',
    land: { far: '#e6d2a0', near: '#a8824f', lit: '#fff0c0', tuft: '#8a8a44' },
    tree: ['#3f5b34', '#a9bf5e'],
    building: 'hall',
  },
  /** Summer shore. */
  6: {
    sky: ['#2fa3d9', '#7fd6ea', '#e6fbf2', '#e6fbf2', '#e6fbf2'],
    sun: ['#fffde8', '#fff8b0'],
    far: '#6fc3cf',
    haze: '#ffffff',
    middle: '#3fa08a',
    middleLit: '#8fd9a8',
    land: { far: '#fbe6ae', near: '#d9a860', lit: '#fff8d8', tuft: '#4fa05a' },
    tree: ['#1f7a5a', '#8fe08a'],
  },
  /** Peach blossom, for the turn of the year. */
  7: {
    sky: ['#c9607f', '#f2a3a0', '#ffe0cf', '#ffe0cf', '#ffe0cf'],
    sun: ['#fff8e8', '#ffe3c0'],
    far: '#d99aa8',
    haze: '#fff0ea',
    middle: '#b0607a',
    middleLit: '#f0a8b0',
    land: { far: '#f0c8a8', near: '#a85a58', lit: '#fff0e0', tuft: '#8a4a5a' },
    tree: ['#c9486b', '#ffc0cb'],
    building: 'hall',
  },
};

/**
 * Colours shared by hall and pagoda; the pagoda replaces only the roof with a darker one.
 */
const house = { roof: '#33414f', rim: '#f0d292', wall: '#8f4432', window: '#ffdf9a' };

/** Its pictures by resource key; figures stand on the near ground, from about 520 downwards. */
export function layersOf(map: number): [key: string, svg: string][] {
  const field = fields[map];
  // Ten numbers per map, of which offsets 0 to 7 are used, so no two maps share a seed: map 1 has
  // 110 to 117.
  const seed = 100 + map * 10;
  // From map to map the sun moves 45 to the right and the cloud 30 to the left: x 150 and 500 on
  // map 0, 465 and 290 on map 7.
  const far = [
    sky(...field.sky),
    field.stars ? stars(seed, 90, 380) : '',
    disc(150 + map * 45, 170, 40, ...field.sun),
    field.stars ? '' : cloud(500 - map * 30, 150, 0.8, field.haze, field.far),
    range(seed + 1, { y: 430, rise: 170, peaks: 4, color: field.far, mist: field.haze, lit: field.haze }),
    mist(seed + 2, 440, field.haze),
  ];
  // The building follows the hills, to stand before them. Its foot at y 520 lies below the top of
  // the near ground at 510, which hides it.
  const middle = [
    range(seed + 3, { y: 500, rise: 105, peaks: 3, color: field.middle, mist: field.haze, lit: field.middleLit }),
    field.building === 'hall' ? hall(430, 520, 0.8, house) : '',
    field.building === 'pagoda' ? pagoda(180, 520, 1, 5, { ...house, roof: '#15182f' }) : '',
  ];
  const near = [
    ground(seed + 5, { y: 510, ...field.land }),
    pine(seed + 6, 70, 560, 0.75, ...field.tree),
    pine(seed + 7, 575, 548, 0.6, ...field.tree),
  ];
  // The arena never slides, so its picture is whole.
  if (map === 5) return [['map5_0_jpg', landscape(...far, ...middle, ...near)]];
  // The list runs from far to near but the keys count down: on map 0 the far layer is `map0_2_png`
  // and the near one `map0_0_png`.
  return [far, middle, near].map((layer, k) => [`map${map}_${2 - k}_png`, landscape(...layer)]);
}
