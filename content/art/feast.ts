/*
 * Paints the opening pictures as complete SVG strings: the laid table at dawn, tall and wide, and
 * the empty ground by day. `valley` paints everything from the sky to the path, `meadow` adds
 * plants in front, and the table and the chair go on top; an `Hour` gives the land and the cloth
 * their colours. The pictures are built while the module loads, so the constants they use have to
 * stand above them.
 */
import type { Picture } from '../../tools/pack/sheet';
import { dark, GOLD, INK, light, mix } from './brush/colour';
import { dot, fill, line, oval, pen, rect, rod, solid } from './brush/ink';
import { write } from './brush/lettering';
import { band, glow, HEIGHT, rays, soft } from './brush/light';
import { orange, silk, wood } from './brush/materials';
import { at, type Drawing, list, over, pair } from './brush/place';
import { star } from './brush/shape';
import { palace } from './buildings/town';
import { land } from './land/ground';
import { cloud, pillar, starlight } from './land/sky';
import { tuft } from './plants/grass';
import { bush, grassTufts } from './plants/herbs';
import { carp, peach } from './things/growth';
import { bowl, jar } from './things/vessels';
import { garland, hungLantern } from './things/yard';
import { disk } from './vista';

// The feast on the first pictures of the game. While the game loads, the table is laid; when it begins, the guests have
// come. One chair is free for the player.

interface Hour {
  /**
   * The first colour also fills the whole ground of a wide picture, under the stretched bands.
   */
  sky: string[];
  sun: string;
  cloud: { color: string; shade: string };
  rocks: string;
  /**
   * Used for the far pillars, for the blurred oval behind the palace and, mixed in at 0.6, for the
   * low clouds.
   */
  mist: string;
  /**
   * The darker greens of the land, tufts and bushes are derived from this one, so the plants
   * follow the hour.
   */
  grass: string;
  path: string;
  /**
   * `valley` doesn't read this; the pictures hand it to `table`.
   */
  cloth: string;
}
/**
 * `valley` compares its hour with `hours.dawn` by identity, so a copy of the dawn would lose its
 * stars.
 */
export const hours: Record<'dawn' | 'day', Hour> = {
  dawn: {
    sky: ['#2a2a6e', '#5a4a9a', '#c88ac0', '#ffd8b8', '#fff0dc'],
    sun: '#fff0c0',
    cloud: { color: '#f0b0d0', shade: '#c880b0' },
    rocks: '#7a6ac0',
    mist: '#fbe4dc',
    grass: '#4f8a72',
    path: '#e8cf96',
    cloth: '#b02a20',
  },
  day: {
    sky: ['#1f7fd0', '#5fb4e8', '#b8e4f0', '#f0fae4', '#ffffff'],
    sun: '#fff6cc',
    cloud: { color: '#ffffff', shade: '#a8cce0' },
    rocks: '#6fa8d0',
    mist: '#f4fbf4',
    grass: '#7fb84c',
    path: '#ecd8a4',
    cloth: '#cc3a2a',
  },
};

/** The land behind the table, `width` wide, with the palace in its middle. */
function valley(hour: Hour, width = 640): string {
  // `cloud` gets another name here, because the imported function `cloud` is called below and
  // would be hidden.
  const { sky, sun, cloud: clouds, rocks, mist, grass, path } = hour;
  // 320 in the tall picture and 960 in the wide one. `mid - 320` therefore moves a drawing made
  // for 640 to the centre: by 0 or by 640.
  const mid = width / 2;
  // All pillars stand at y 690, so the mist and the land, which are painted later, can cover their
  // feet.
  const far = (x: number, half: number, high: number, seed: number) =>
    at(x, 690, pillar(seed, half, high, rocks, mist));
  // Painted from back to front. Sky and land are stretched to the width, three times for 1920,
  // while the palace, sun and clouds are only moved and keep their shape. The number of lanterns
  // grows with the width, 6 for 640 and 18 for 1920, so their spacing stays near 106.
  return over(
    at(mid - 320, 0, width > 640 ? rect(320 - mid, 0, width, HEIGHT, 0, sky[0]) : ''),
    `<g transform="scale(${width / 640} 1)">${band(0, 760, ...sky)}</g>`,
    hour === hours.dawn ? at(mid - 320, 0, starlight(7, 60, 420)) : '',
    rays(mid, 520, 900, '#ffffff', 0.28, 18),
    disk(mid, 520, 116, sun),
    list(Math.ceil(width / 640) + 1, (k) => {
      // There is one group more than the width needs, so that the right edge isn't bare. At 640
      // the groups start at 0 and 640, and the second shows only part of its first pillar. At 1920
      // they start at -160, 480, 1120 and 1760.
      const x = k * 640 - (width > 640 ? 160 : 0);
      return [far(x - 10, 70, 330, 3 + k), far(x + 128, 52, 270, 5 + k), far(x + 500, 54, 280, 7 + k)];
    }),
    [
      [110, 410, 76],
      [mid + 250, 372, 90],
      [mid - 236, 290, 48],
      [width - 90, 260, 46],
    ].map(([x, y, half], k) => at(x, y, cloud(k + 4, half, clouds))),
    soft(14, oval(mid, 700, width * 0.6, 70, mist)),
    at(mid, 676, palace, 1.36),
    [-170, -60, 70, 180].map((x, k) =>
      at(mid + x, 706, cloud(k + 8, 74, { ...clouds, color: mix(clouds.color, mist, 0.6) })),
    ),
    `<g transform="scale(${width / 640} 1)">${land([742, 724, 726, 742], HEIGHT, grass, dark(grass, 0.3))}</g>`,
    fill(
      `M${mid - 26} 730H${mid + 26}Q${mid + 40} 980 ${mid + 130} ${HEIGHT}H${mid - 130}Q${mid - 40} 980 ${mid - 26} 730Z`,
      path,
    ),
    garland(0, 590, width, 590, 74, Math.round(width / 106), (x, y, k) =>
      at(x, y, hungLantern(k % 2 ? '#f0962c' : '#e0402c'), 0.78),
    ),
  );
}

/** The plants in front of the table, on both sides of the path. Only tall screens show them. */
const meadow = ({ grass }: Hour): string =>
  over(
    soft(10, oval(60, 1130, 190, 26, dark(grass, 0.1)), oval(670, 1230, 180, 30, dark(grass, 0.1))),
    grassTufts(3, 16, [16, 1040, 190, 1320], dark(grass, 0.24)),
    grassTufts(8, 16, [450, 1040, 624, 1320], dark(grass, 0.24)),
    [
      [52, 1216, '#ffffff', 0.9],
      [142, 1286, '#ffb0c8', 1.05],
      [30, 1092, '#ffd65c', 0.8],
      [590, 1110, '#ffb0c8', 0.8],
      [516, 1218, '#ffd65c', 0.95],
      [596, 1290, '#ffffff', 1.1],
    ].map(([x, y, petals, size]) =>
      at(x as number, y as number, tuft(dark(grass, 0.3), { flower: petals as string }), size as number),
    ),
    at(84, 1316, bush(dark(grass, 0.08)), 1.5),
    at(560, 1326, bush(dark(grass, 0.08)), 1.7),
  );

/**
 * Three strands that rise from `y`. Each `t` mirrors the curve before it, so a strand sways to one
 * side and then to the other. The middle one ends 68 above `y`, the outer ones 60.
 */
const steam = (x: number, y: number) =>
  line(
    `M${x - 14} ${y}q-10 -16 0 -30t0 -30M${x} ${y - 4}q-10 -16 0 -30t0 -34M${x + 14} ${y}q-10 -16 0 -30t0 -30`,
    '#ffffff',
    6,
    'opacity=".62"',
  );
/**
 * The buns reach down to y -21 and the upper tray begins at -22, so the tray, painted later,
 * covers their undersides.
 */
const steamer = over(
  [-18, 0, 18].map((x) => dot(x, -34, 13, '#fffdf6', { width: 3 })),
  [-22, 0].map((y) =>
    solid(`M-34 ${y}H34V${y + 20}H-34Z`, '#d9a860', { shade: 4, on: line(`M-34 ${y + 6}H34`, '#8a5a2c', 3) }),
  ),
);
/**
 * The handles come first, so that the body covers their inner ends. The soup is painted last, over
 * the rim at y -22.
 */
const pot = over(
  pair(58, -12, rod('M0 0q14 -2 12 12', '#b8802c', 6)),
  solid('M-58 -22H58Q56 30 30 34H-30Q-56 30 -58 -22Z', '#c8923c', { shade: 7, width: 4 }),
  oval(0, -22, 60, 14, '#e8742c', pen(4)),
  oval(0, -24, 40, 7, '#f8a050'),
);

/** The laid table, 640 wide around x 0. The upper edge of its board is at y 0. */
export const table = (cloth: string): string =>
  over(
    oval(0, 150, 330, 22, INK, 'opacity=".18"'),
    solid('M-318 30H318V136H-318Z', cloth, {
      shade: 8,
      width: 4,
      on: over(
        line(list(7, (k) => `M${-240 + k * 80} 30V136`).join(''), dark(cloth, 0.3), 4),
        line('M-318 118H318', GOLD, 5),
      ),
    }),
    solid('M-296 -6H296L320 34H-320Z', '#d09054', {
      shade: 5,
      width: 4,
      on: line('M-300 6H300', light('#d09054', 0.4), 4),
    }),
    steam(-244, -48),
    at(-244, -8, steamer),
    at(-170, 6, bowl(silk, ''), 0.66),
    at(-106, 0, carp(orange), 0.62),
    // Nothing stands in the middle, where the back of the chair is.
    steam(136, -48),
    at(136, 4, pot),
    at(214, 4, peach, 0.58),
    at(266, -18, jar(wood), 0.86),
  );

/** The empty chair that waits for the player. */
export const chair = over(
  glow(0, 40, 140, '#fff0a0', 0.8),
  pair(38, 0, rod('M0 -54V64', '#d8964c', 10)),
  solid('M-30 -52H30V50H-30Z', '#fbe6b4', { shade: 4, width: 3.5 }),
  dot(0, -8, 16, '#cc3a2a'),
  at(0, -8, fill(star(10, 4, 4), '#fff6dc')),
  solid('M-56 -62Q0 -80 56 -62L50 -44Q0 -58 -50 -44Z', '#d8964c', { shade: 4, width: 4 }),
  pair(40, 0, rod('M0 82V134', '#d8964c', 10)),
  solid('M-46 62H46L56 88H-56Z', '#d8964c', { shade: 4, width: 4 }),
  solid('M-40 42Q0 34 40 42Q56 46 52 62Q50 74 36 74H-36Q-50 74 -52 62Q-56 46 -40 42Z', '#2f9a94', {
    shade: 4,
    width: 4,
    on: line('M-38 50Q0 42 38 50', '#7fd4c4', 4),
  }),
);

/** The game's name, letter by letter. */
const name: [letter: string, x: number, y: number, size: number][] = [
  ['卡', -196, 2, 142],
  ['牌', -68, -14, 142],
  ['之', 54, 16, 112],
  ['境', 184, -2, 146],
];
/**
 * The default colour points to a gradient, so the SVG that takes the plate has to define
 * `goldText`, unless the caller passes a plain colour.
 */
export const nameplate = (color = 'url(#goldText)'): Picture => {
  // `more` is spread last, so it can also replace the font or the alignment.
  const letters = (more: Parameters<typeof write>[4]) =>
    name.map(([letter, x, y, size]) => write(letter, x, y, size, { font: 'Ma Shan Zheng', to: 'middle', ...more }));
  // Both layers use the same places and sizes. The dark one, with its ink of 34, has to come
  // first, so that it shows as a rim around the coloured letters.
  const body = over(letters({ color: INK, edge: INK, ink: 34 }), letters({ color, edge: '#7a2c10', ink: 7 }));
  // The letters are placed around 0, 0; 280 and 95 are half the width and height and bring them to
  // the centre.
  return { width: 560, height: 190, body: at(280, 95, body) };
};

/**
 * `top` moves the window and not the drawings: the wide picture passes 130 and shows y 130 to
 * 1210, so all pictures share the same heights for land and table.
 */
const picture = (width: number, height: number, top: number, ...body: Drawing[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 ${top} ${width} ${height}">${over(...body)}</svg>`;

/** The first picture of the game: the table is laid. */
export const laid = picture(
  640,
  HEIGHT,
  0,
  valley(hours.dawn),
  meadow(hours.dawn),
  at(320, 860, table(hours.dawn.cloth)),
  at(320, 910, chair),
);
/** The laid table for screens that are wider than the game. */
export const wideLaid = picture(
  1920,
  1080,
  130,
  valley(hours.dawn, 1920),
  at(960, 860, table(hours.dawn.cloth)),
  at(960, 910, chair),
);
/** The ground behind the guests in the morning. */
export const morning = picture(640, HEIGHT, 0, valley(hours.day), meadow(hours.day));
