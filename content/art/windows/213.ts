/*
 * Turns a table of colours and drawings into cards, and adds a hall, a treasure, a badge and a
 * ground. Each entry of the table passes through card, which frames it and places its gold; the
 * position in the table decides both the card's name and its width. The smaller bodies go into a
 * shared sheet, while the sunburst is a complete SVG of its own.
 */
import { heap } from '../banners/indoors';
import { dark, GOLD, INK, light } from '../brush/colour';
import { dot, inked, inside, line, pen, rect, solid } from '../brush/ink';
import { band, glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { teal, wood } from '../brush/materials';
import { at, list, over } from '../brush/place';
import { box } from '../brush/shape';
import { ground, pictures, under } from '../make';
import { ingot } from '../things/money';
import { chest } from '../things/vessels';
import { hungLantern } from '../things/yard';

// Pictures of recharging: gold, from one ingot to a chest, and a hall for privileges.

const CARD = { width: 142, height: 216 };
/**
 * Every drawing is centred near the origin, because card moves it into place. Within a heap,
 * ingots drawn later cover earlier ones. The const assertion keeps each entry a pair of exactly
 * two strings, as card requires.
 */
const heaps = [
  ['#f6e0b0', at(0, 0, inked(ingot()), 0.9)],
  ['#d4ecc0', over(at(-20, 2, inked(ingot()), 0.7), at(20, 2, inked(ingot()), 0.7))],
  [
    '#bfe0f4',
    over(at(-24, 12, inked(ingot()), 0.62), at(24, 12, inked(ingot()), 0.62), at(0, -14, inked(ingot()), 0.7)),
  ],
  [
    '#dccbf2',
    over(
      [-30, 0, 30].map((x) => at(x, 16, inked(ingot()), 0.56)),
      [-16, 16].map((x) => at(x, -8, inked(ingot()), 0.56)),
      at(0, -30, inked(ingot()), 0.6),
    ),
  ],
  ['#f4cfae', at(0, -8, inked(chest(wood)), 0.84)],
  ['#f2bcae', at(0, -8, inked(chest(teal)), 0.88)],
  ['#f7dc86', at(0, -8, inked(chest()), 0.94)],
] as const;

/** A pack of gold. Larger packs have a warmer colour. */
const card = ([color, gold]: readonly [string, string], k: number) => {
  // The last card is wider, as it fills its row.
  const width = k < heaps.length - 1 ? CARD.width : 2 * CARD.width + 10;
  // Only the width varies: the last card gets 2 * 142 + 10 = 294, two cards and a gap of 10.
  const { height } = CARD;
  // Insets are taken from the width, so the frame fits both widths. The rays are clipped to a box
  // just inside the inner border, since their radius of 130 would otherwise cross the frame.
  return {
    width,
    height,
    body: over(
      rect(2, 5, width - 4, height - 7, 14, INK, 'opacity=".4"'),
      rect(3, 3, width - 6, height - 8, 13, GOLD, pen(3)),
      rect(9, 9, width - 18, height - 20, 8, color, pen(2)),
      inside(box(10, 10, width - 20, height - 22, 8), rays(width / 2, 86, 130, '#fffdf0', 0.6, 14)),
      at(width / 2, 88, gold),
    ),
  };
};

/** The ground of a level's pack, where a hero stands. */
const hall = over(
  rect(0, 0, 596, 312, 0, '#4a2a7a'),
  inside(box(0, 0, 330, 312), rect(0, 0, 330, 312, 0, '#8f7fc0'), rays(160, 170, 330, '#efe8ff', 0.45, 16)),
  [8, 318].map((x) => over(rect(x, -8, 26, 330, 0, '#c8442c', pen(3)), line(`M${x + 7} 0V312`, '#f08a5a', 4))),
  [62, 270].map((x) => over(glow(x, 46, 44, '#ffd27a', 0.6), at(x, 22, hungLantern(), 0.54))),
  solid('M44 286Q160 254 276 286Q160 322 44 286Z', '#7a3ab0', { shade: 6, width: 4 }),
  glow(470, 150, 150, '#8a5ad0', 0.5),
);

/**
 * The chests come after the two rear heaps and before the front one, so they look sunk into the
 * gold.
 */
const treasure = over(
  at(470, 250, heap(7, 250, 120)),
  at(150, 252, heap(11, 260, 90)),
  at(120, 120, inked(chest(teal)), 1.3),
  at(228, 140, inked(chest()), 1.5),
  at(320, 268, heap(3, 360, 84)),
);

/**
 * Glow and rays share one centre at 320, 860, and must keep it if either moves.
 */
const sunburst = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, HEIGHT, '#a8481c', '#e88a2e', '#f8c25a', '#d8701e'),
  glow(320, 860, 420, '#fff0b0', 0.9),
  rays(320, 860, 980, '#fff0b0', 0.35, 24),
)}</svg>`;

/**
 * The outer disc reaches 22 plus half its outline, 23.75, and so stays within the 25 to the edge.
 */
const badge = over(
  dot(25, 25, 22, '#d5402c', { width: 3.5 }),
  dot(25, 25, 17, dark('#d5402c', 0.1), { ink: light('#d5402c', 0.4), width: 2 }),
);

/**
 * Names start at 216_8, so seven heaps end at 216_14. An entry added at the end of the table
 * becomes the wide card, and the former last one shrinks to the usual width.
 */
export default [
  pictures(
    'vip_json',
    '213',
    under('216_json', {
      ...Object.fromEntries(list(heaps.length, (k) => [`216_${8 + k}`, card(heaps[k], k)])),
      badge: { width: 50, height: 50, body: badge },
      hall: { width: 596, height: 312, body: hall },
      treasure: { width: WIDTH, height: 270, body: treasure },
    }),
  ),
  ground('216_bg4_jpg', sunburst, { groups: ['213'] }),
];
