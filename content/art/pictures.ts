import { INK, icon, vertical } from './materials';

/** Tints of item pictures: light and deep tone. */
const tints = {
  ivory: ['#fffdf2', '#dcc490'],
  gold: ['#fff6b8', '#e89a1e'],
  silver: ['#ffffff', '#9aa8bc'],
  copper: ['#ffd9b0', '#b8622c'],
  red: ['#ffc2b0', '#d8321e'],
  orange: ['#ffe0a8', '#ee6f1c'],
  green: ['#e6ffb8', '#4fa82e'],
  blue: ['#d6f2ff', '#3a8ee0'],
  purple: ['#f8d8ff', '#a04cd8'],
  pink: ['#fff0f4', '#ee6a96'],
  wood: ['#f0d2a0', '#96602e'],
} as const;
export type Tint = keyof typeof tints;

/** An icon of the set by its name, and its tint; a table's row names the picture by the key before it. */
export type PictureOf = string | [icon: string, tint: Tint];

/**
 * Pictures that many tables share. A table that needs more gives them itself, as `pictures` beside its rows.
 * The names of all icons: node_modules/@iconify-json/game-icons/icons.json.
 */
export const pictures: Record<string, PictureOf> = {
  gold: ['gold-bar', 'gold'],
  copper: ['two-coins', 'copper'],
  xingbi: ['star-medal', 'blue'],
  dragon_coin: ['dragon-head', 'gold'],
  iron: ['metal-bar', 'silver'],
  arrow: ['arrow-cluster', 'ivory'],
  wood: ['wood-pile', 'wood'],
  hero_exp: ['upgrade', 'purple'],
  lord_exp: ['upgrade', 'green'],
  hero_soul: ['ghost', 'blue'],
  hero_point: ['rank-3', 'gold'],
  lord_points: ['king', 'gold'],
  renown: ['laurels', 'green'],
  honour: ['laurels-trophy', 'gold'],
  devote: ['prayer', 'red'],
  friendly: ['shaking-hands', 'pink'],
  star_point: ['falling-star', 'blue'],
  stardust: ['star-swirl', 'purple'],
  ms_medal: ['medal', 'red'],
  gongxun: ['ribbon-medal', 'orange'],
  active: ['lightning-frequency', 'orange'],
  achieve: ['trophy', 'gold'],
  gm_exp: ['crown', 'gold'],
  ploy_res: ['present', 'red'],
  zhaomuling: ['scroll-unfurled', 'blue'],
  vip_zhaomuling: ['scroll-unfurled', 'gold'],
  zhaomujifen: ['token', 'orange'],
  mingxingjifen: ['token', 'purple'],
  ...jewels(),
};

/** Gems that sit in equipment, by the attribute that they raise and their band from 1 to 10. */
function jewels(): Record<string, PictureOf> {
  const shapes = [
    'rupee',
    'topaz',
    'emerald',
    'saphir',
    'cut-diamond',
    'crystal-growth',
    'crystal-shine',
    'gems',
    'fire-gem',
    'floating-crystal',
  ];
  const attributes: Record<string, Tint> = { att: 'red', def: 'blue', m_def: 'purple', hp: 'green' };
  return Object.fromEntries(
    Object.entries(attributes).flatMap(([key, tint]) =>
      shapes.map((shape, k): [string, PictureOf] => [`baoshi_${key}${k + 1}`, [shape, tint]]),
    ),
  );
}

/** Defs and body of a picture that fills a cell. */
export function drawPicture(of: PictureOf): string {
  const [name, tint] = typeof of === 'string' ? ([of, 'ivory'] as const) : of;
  const [light, deep] = tints[tint];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><defs>${vertical('paint', light, deep)}</defs><ellipse cx="45" cy="79" rx="27" ry="5" fill="${INK}" opacity=".3"/>${icon(name, 11, 9, 68, 'url(#paint)')}</svg>`;
}
