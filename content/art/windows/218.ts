/*
 * Builds the recruitment art as SVG strings while the module loads, then exports it as two full
 * scenes, a tavern, a sheet of small pictures and a set of cards. Each scene is a list of layers
 * handed to whole, and later layers paint over earlier ones, so the order of the arguments is the
 * order of depth. HEART ties the rays, glow and rings of the stage and the meadow to one point, as
 * PANE does for the tavern's window. The counter stays a picture of its own, apart from the
 * tavern, so that a guest can be placed between the two.
 */
import { heroCards } from '../../figures/cards/heroCards';
import { dark, GOLD } from '../brush/colour';
import { dot, fill, glint, inked, inside, line, oval, pen, rect, solid } from '../brush/ink';
import { sign, write } from '../brush/lettering';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { blue, red, silk, teal, violet, wood } from '../brush/materials';
import { at, mirrored, over, quiet, spots, turned } from '../brush/place';
import { disc } from '../brush/shape';
import { hall, house, pagoda, tiled } from '../buildings/halls';
import { land } from '../land/ground';
import { cloud, starlight } from '../land/sky';
import { stream } from '../land/water';
import { ground, pictures, under, windowSheet } from '../make';
import { tuft } from '../plants/grass';
import { bough, tree } from '../plants/trees';
import { hero, lady } from '../things/faces';
import { stall } from '../things/furniture';
import { openBook } from '../things/papers';
import { coronet } from '../things/signals';
import { bowl, flask, jar, sack } from '../things/vessels';
import { disk, ridge } from '../vista';

// Pictures of recruitment: a stage for the high draws, a meadow for the others, and a tavern with its counter.

/** Middle of the light behind the floating cards. */
const HEART = { x: 320, y: 500 };

/**
 * Wraps layers in a complete SVG document of the full background size. It takes the same arguments
 * as over, so a scene can mix strings and arrays of strings. Shapes may run past the edges, as
 * many here do to avoid a gap at the border.
 */
const whole = (...body: Parameters<typeof over>) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(...body)}</svg>`;

/**
 * Only the left half of the pair, drawn from x -10 at the picture's edge to x 150 at the top. The
 * gold line repeats the curve of the outline's open side, so a change to one path needs the same
 * change in the other.
 */
const curtain = solid('M-10 -130H150V-10Q146 190 92 330Q40 430 -10 452Z', '#b8281c', {
  shade: 9,
  width: 4,
  on: over(
    line('M24 -130V-10Q30 200 -4 380M66 -130V-10Q70 180 30 330M108 -130V-10Q110 160 66 300', '#7a1616', 8),
    line('M150 -130V-10Q146 190 92 330Q40 430 -10 452', GOLD, 12),
  ),
});

/**
 * Back to front: wall, light, two rings, stars, floor, curtains. In the rings k is 0 for the wide
 * orange one of radius 318 and 1 for the thin pale one of radius 292. The curtain is first moved
 * left by half the width, so that the middle of the stage lies at x 0, where mirrored folds it;
 * the group around it then moves the pair back. Its top ends at -130 + 90 = -40, above the
 * picture, so no upper edge shows.
 */
const theatre = whole(
  band(0, HEIGHT, '#4a1c40', '#7a3454', '#5c2444', '#2c1228'),
  glow(HEART.x, HEART.y, 470, '#f08a5a', 0.75),
  rays(HEART.x, HEART.y, 900, '#ffc890', 0.3, 22),
  [318, 292].map(
    (r, k) =>
      `<circle cx="${HEART.x}" cy="${HEART.y}" r="${r}" fill="none" ${pen(k ? 3 : 9, k ? '#ffd890' : '#e87a4a')} opacity=".5"/>`,
  ),
  starlight(9, 40, 900, '#ffe8c0'),
  solid(`M-10 ${HEIGHT}V960Q320 900 650 960V${HEIGHT}Z`, '#8a4a30', {
    width: 4,
    on: line('M-10 1010Q320 950 650 1010M-10 1080Q320 1020 650 1080', '#6a3424', 4),
  }),
  `${mirrored(at(-WIDTH / 2, 90, curtain)).replace(/^/, `<g transform="translate(${WIDTH / 2} 0)">`)}</g>`,
);

/**
 * The buildings stand at y 690 and the land, whose edge runs from 684 to 692, is painted after
 * them and settles their feet. The path widens from 100 at the horizon (270 to 370) to 480 at the
 * bottom (80 to 560), which gives the depth. The stream enters and leaves at x 650 so that its
 * ends stay out of sight.
 */
const meadow = whole(
  band(0, 900, '#4fa8d8', '#a8dcec', '#eef8e0'),
  rays(HEART.x, HEART.y, 800, '#fffbe0', 0.5, 18),
  glow(HEART.x, HEART.y, 330, '#fffbe6', 0.9),
  at(96, 250, cloud(4, 70)),
  at(560, 320, cloud(6, 62)),
  ridge(660, '#8fc0b4', [90, 190], [230, 120], [470, 150], [590, 220]),
  at(92, 690, hall(70, tiled('#3f6f86'), { roofs: 2 }), 1.1),
  at(560, 690, house('#5f7a94'), 1.5),
  land([690, 684, 692, 686], HEIGHT, '#8fc46a', '#5f8f4a'),
  fill(`M270 690H370Q420 820 560 ${HEIGHT}H80Q220 820 270 690Z`, '#f0e2b0', 0.85),
  stream(
    [
      [650, 760],
      [560, 800],
      [520, 860],
      [620, 930],
      [650, 940],
    ],
    44,
  ),
  at(40, 780, tree('#5f9f4a'), 1.5),
  spots('130 830 1.2, 470 800 0.9, 200 930 1.3, 90 960 1.4, 480 960 1.2, 560 1060 1.5, 150 1090 1.5', (x, y, size) =>
    at(x, y, tuft('#5d8f42', { flower: '#ffd0d8' }), size),
  ),
);

/** Middle and radius of the tavern's round window. */
const PANE = { x: 320, y: 500, r: 236 };
/**
 * The town at dusk outside the window. It is pale, so that guests stand out in front of it. 0, 0 is the middle of the
 * window.
 */
const evening = over(
  at(-PANE.x, 0, band(-PANE.r, 2 * PANE.r, '#8fa6c8', '#e8b8b0', '#ffdca0', '#fff0c8')),
  disk(104, -118, 34, '#fffbe6'),
  at(-150, -70, cloud(4, 62, { shade: '#f0c8c0' }), 0.8),
  at(-PANE.x, 0, ridge(70, '#d8a8a8', [120, 120], [250, 90], [430, 110], [540, 90])),
  quiet(
    '#a8707c',
    at(-150, 122, pagoda(44, 4, tiled('#b0788c', '#e8b48c')), 1.15),
    at(136, 116, hall(64, tiled('#a8748c', '#e8b48c'), { roofs: 2 }), 1.1),
    at(6, 130, house('#b88494'), 1.5),
  ),
  at(-226, -150, turned(24, bough(5, '#f59ab4'))),
);
/**
 * The window is built in rings around PANE: a wooden disc of radius 258, the pane of 236, then the
 * evening cut to 234 so that it leaves the pane's outline visible. The glow and the bars come
 * after the town, as they must lie in front of it. Shelves and petals follow last.
 */
const tavern = whole(
  band(0, HEIGHT, '#8a5240', '#b8785a', '#8a4a38'),
  glow(PANE.x, PANE.y, 460, '#ffd8a0', 0.8),
  dot(PANE.x, PANE.y, PANE.r + 22, '#a8623c', { width: 5 }),
  dot(PANE.x, PANE.y, PANE.r, '#fbe6b4', { width: 5 }),
  at(PANE.x, PANE.y, inside(disc(PANE.r - 2), evening)),
  glow(PANE.x, PANE.y + 30, PANE.r - 40, '#fff8dc', 0.5),
  line(
    `M${PANE.x} ${PANE.y - PANE.r}V${PANE.y + PANE.r}M${PANE.x - PANE.r} ${PANE.y - 40}H${PANE.x + PANE.r}`,
    '#8a5238',
    12,
  ),
  [0, 1].map((isRight) => {
    // Reflects a position, not a drawing: x(48) is 48 on the left and WIDTH - 48 on the right.
    // Mirroring the whole shelf would turn the letter on the sack back to front.
    const x = (left: number) => (isRight ? WIDTH - left : left);
    return over(
      rect(x(48) - 88, 628, 176, 16, 7, '#9a5a34', pen(3.5)),
      line(`M${x(48) - 78} 633h156`, '#c88a54', 3),
      at(x(36), 572, sack(isRight ? teal : blue, '', at(0, 6, sign(isRight ? '禄' : '福', 26, '#ffe8b0', 4))), 1.45),
      at(x(112), 590, flask(silk), 0.85),
    );
  }),
  spots('150 300 1, 520 360 1.2, 90 720 1.1, 590 700 1', (x, y, size) =>
    at(x, y, fill('M0 -12Q14 -3 0 14Q-13 0 0 -12Z', '#f7b0b8'), size, 30 * x),
  ),
);

/** The tavern's counter, in front of the guest. */
const counter = {
  width: 640,
  height: 190,
  body: over(
    rect(-8, 98, 656, 100, 0, '#8a4a2c', pen(4)),
    line('M90 126V190M230 126V190M410 126V190M550 126V190', '#6a3420', 4),
    rect(-8, 92, 656, 26, 5, '#d9985c', pen(4)),
    line('M0 99H640', '#f0c088', 4),
    at(90, 54, inked(jar(wood)), 1.05),
    at(170, 70, inked(flask(silk, at(0, 0, sign('桂', 24, '#d8862a', 0)))), 0.66),
    at(478, 72, inked(bowl(silk, '')), 0.66),
    oval(570, 94, 54, 9, '#f4ead8', pen(3.5)),
    at(
      570,
      76,
      solid('M-34 14Q-34 -22 0 -28Q34 -22 34 14Q0 20 -34 14Z', '#fffaf0', {
        shade: 5,
        width: 3.5,
        on: line('M0 -26Q-8 -10 -18 -4M0 -26Q8 -10 18 -4M0 -26V-8', '#d8c0a0', 3),
      }) + dot(0, 4, 3.5, '#d8402c', { width: 0 }),
    ),
  ),
};

/** Buttons around the draws. */
const odds = over(
  dot(0, 4, 42, dark('#4fa63c', 0.3)),
  dot(0, 0, 42, GOLD),
  dot(0, 0, 32, '#4fa63c'),
  write('%', 0, 1, 42, { to: 'middle' }),
  glint('M-22 -12Q-14 -24 0 -25', 4, 0.6),
);
/**
 * The small hero comes second so that he stands in front of the open book.
 */
const reader = over(openBook(violet), at(-20, -2, hero(), 0.34));
/**
 * Drawings centred on 0, 0, keyed by the name that each gets in the sheet. They are later scaled
 * by 0.72 into a square of 72, so about 50 units on each side of the middle fit.
 */
const ways: Record<string, string> = {
  heroes: over(at(-18, -4, hero(), 0.74), at(20, 8, lady(violet), 0.7)),
  odds,
  book: reader,
  points: stall(red),
  tiers: over(stall(violet), at(26, 26, coronet(red), 0.5)),
};

/** A scroll beside a new hero, with the hero's name. */
const scroll = {
  width: 124,
  height: 410,
  body: over(
    solid('M14 22H110V376L62 404L14 376Z', '#5a2418', {
      width: 4,
      shade: 5,
      on: line('M23 22V370L62 393L101 370V22', GOLD, 3),
    }),
    rect(4, 14, 116, 16, 8, GOLD, pen(4)),
  ),
};

/**
 * The names here are what the pictures are known by outside. In both object literals a later
 * spread or key wins, so a card called scroll or a way called counter would replace or be replaced
 * without an error.
 */
export default [
  pictures('draws_json', 'draws', under('218_json', { ...heroCards, scroll })),
  windowSheet('218', {
    counter,
    ...Object.fromEntries(
      Object.entries(ways).map(([key, way]) => [key, { width: 72, height: 72, body: at(36, 36, inked(way), 0.72) }]),
    ),
  }),
  ground('218_bg1_jpg', tavern, { groups: ['draws'] }),
  ground('218_bg3_jpg', theatre, { groups: ['218'] }),
  ground('218_bg4_jpg', meadow),
];
