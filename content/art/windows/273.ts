/*
 * Makes a sheet with seven piles of coins and a night background for the same window. Both place
 * their coins with `coin`, so a change there shows in the piles and in the sky. The table `piles`
 * sets the number of coins and, by its order, the names of the pictures.
 */
import { hues } from '../banners/hues';
import { lettering } from '../banners/title';
import { write } from '../brush/lettering';
import { band, glow, HEIGHT, WIDTH } from '../brush/light';
import { at, list, over, sized } from '../brush/place';
import { starlight } from '../land/sky';
import { ground, pictures } from '../make';
import { flowerCoin } from '../things/money';
import { ridge } from '../vista';

// Pictures of packs of star coins, under a night sky. Larger packs have higher piles.

const coin = (x: number, y: number, scale: number, turn = 0) => sized(x, y, flowerCoin, scale, turn);
/** Number of coins in each row of a pile. The front row is the last. */
const piles = [[1], [2], [1, 2], [2, 3], [1, 2, 3], [2, 3, 3], [2, 3, 4]];
/**
 * Rows and the coins in them are centred on 61, 62. For `[2, 3, 4]` the rows lie at y 38, 62 and
 * 86, and the four coins at x 29.5, 50.5, 71.5 and 92.5. Four coins stand closer, 21 apart instead
 * of 31, so that they are hardly wider than three. A later row covers the one behind it.
 */
const pile = (rows: number[]) =>
  over(
    glow(61, 60, 60, '#8fa8ff', 0.6),
    rows.map((count, k) =>
      list(count, (j) =>
        coin(
          61 + (j - (count - 1) / 2) * (count > 3 ? 21 : 31),
          62 + (k - (rows.length - 1) / 2) * 24,
          rows.length > 1 ? 0.62 : 0.86,
        ),
      ),
    ),
  );

const { letters } = lettering('星币加送', hues.night);
/**
 * The sky runs down to 720 and the ground starts at 700, so no seam shows behind the ridge.
 */
const night = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
  band(0, 720, '#171748', '#3a2f8a', '#8a5ab0', '#e89ac0'),
  starlight(5, 70, 480),
  glow(440, 380, 260, '#c8b8ff', 0.5),
  ridge(700, '#4a3f7a', [90, 190], [300, 130], [600, 220]),
  band(700, HEIGHT - 700, '#3f3468', '#2a2150', '#1c1430'),
  at(40, 252, letters),
  write('多买多送，抵现金用', 44, 316, 23),
  [
    [372, 236, 0.6, 8],
    [300, 404, 0.8, -10],
    [352, 466, 0.6, 20],
    [560, 290, 0.8, 14],
    [590, 420, 0.7, -12],
  ].map(([x, y, scale, turn]) => coin(x, y, scale, turn)),
)}</svg>`;

/**
 * Names count from 1 in the order of `piles`, so a new pile belongs at the end; put in earlier, it
 * would rename those after it.
 */
export default [
  pictures(
    'coins_json',
    '273',
    Object.fromEntries(
      piles.map((rows, k) => [`starCoins${k + 1}_png`, { width: 122, height: 112, body: pile(rows) }]),
    ),
  ),
  ground('273_bg_jpg', night, { groups: ['273'] }),
];
