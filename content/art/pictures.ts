import { INK, icon, vertical } from './materials';

/** Tints of item pictures: light and deep tone. */
const tints = {
  ivory: ['#fffdf2', '#dcc490'],
  gold: ['#fff6b8', '#e89a1e'],
  silver: ['#ffffff', '#9aa8bc'],
  copper: ['#ffd9b0', '#b8622c'],
  red: ['#ffeae0', '#f47a58'],
  orange: ['#ffe0a8', '#ee6f1c'],
  green: ['#f2ffd6', '#84c94e'],
  blue: ['#ecf9ff', '#6db4f2'],
  purple: ['#fdecff', '#cd8cf0'],
  pink: ['#fff0f4', '#ee6a96'],
  wood: ['#f0d2a0', '#96602e'],
  // Pale tints, for signs on cells of the same colour.
  jade: ['#fffdf2', '#cbe79a'],
  frost: ['#fffdf2', '#b4d8f5'],
  lilac: ['#fffdf2', '#e4bef5'],
  ember: ['#fffdf2', '#ffc19c'],
  sun: ['#fffdf2', '#ffdf85'],
} as const;
export type Tint = keyof typeof tints;

/**
 * A picture: the name of an icon in the icon library with its tint, or a drawing 90 units wide. Rows of tables name a
 * picture by its key.
 */
export type PictureOf = string | [icon: string, tint: Tint] | { drawing: string };

const edge = `stroke="${INK}" stroke-width="3" stroke-linejoin="round"`;
const coin = (light: string, deep: string, sign: string): PictureOf => ({
  drawing: `${vertical('coin', light, deep)}<circle cx="45" cy="47" r="35" fill="${deep}" ${edge}/><circle cx="45" cy="43" r="35" fill="url(#coin)" ${edge}/><circle cx="45" cy="43" r="27.5" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="2.5"/>${sign}<path d="M20 30A29 29 0 0 1 44 14" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round" opacity=".7"/>`,
});

/**
 * Pictures that many tables share. If a table needs more, it brings them itself, as `pictures` beside its rows. All
 * names of icons: node_modules/@iconify-json/game-icons/icons.json.
 */
export const pictures: Record<string, PictureOf> = {
  // Gold and the coins are drawn boldly, as headers show them at half their size.
  gold: {
    drawing: `${vertical('ingot', '#fff3a0', '#f5b52e', '#d07a14')}<path d="M6 38Q13 27 25 37 29 18 45 18T65 37Q77 27 84 38 82 74 45 74T6 38Z" fill="url(#ingot)" ${edge}/><path d="M25 38Q27 52 45 52T65 38Q62 20 45 20T25 38Z" fill="#ffe680" stroke="#a85c10" stroke-width="2"/><path d="M33 32Q37 25 45 25" fill="none" stroke="#fff" stroke-width="5" stroke-linecap="round"/><path d="M15 47Q22 65 42 67" fill="none" stroke="#fff3b0" stroke-width="4" stroke-linecap="round" opacity=".8"/>`,
  },
  copper: coin('#ffd0a0', '#b8622c', `<path d="M36 34H54V52H36Z" fill="#6b3416" ${edge}/>`),
  xingbi: coin(
    '#d8f2ff',
    '#3f86d6',
    `<path d="M45 22 51 36 66 37 55 47 58 62 45 54 32 62 35 47 24 37 39 36Z" fill="#fffbe0" ${edge}/>`,
  ),
  dragon_coin: coin('#fff0a0', '#e08a1e', icon('dragon-head', 24, 22, 42, '#c23a22')),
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

/** Gems for equipment, by the attribute that they raise and their band from 1 to 10. */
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

/** SVG for the inside of a cell, with its gradients. */
export function drawPicture(of: PictureOf): string {
  if (typeof of === 'object' && 'drawing' in of)
    return `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90">${of.drawing}</svg>`;
  const [name, tint] = typeof of === 'string' ? ([of, 'ivory'] as const) : of;
  const [light, deep] = tints[tint];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><defs>${vertical('paint', light, deep)}</defs><ellipse cx="45" cy="79" rx="27" ry="5" fill="${INK}" opacity=".3"/>${icon(name, 11, 9, 68, 'url(#paint)')}</svg>`;
}
