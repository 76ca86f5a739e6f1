import type { Picture } from '../../tools/pack/sheet';
import { icon } from './materials';

type Look = [icon: string, paint: 'main' | 'claim' | 'second' | 'pay' | 'violet' | 'lacquer'];

/** A medal with an icon: what leads to a feature. */
const medal = ([name, paint]: Look): Picture => ({
  width: 72,
  height: 72,
  body: `<circle cx="36" cy="38" r="33" fill="#1a0d06" opacity=".5"/><circle cx="36" cy="35" r="31" fill="url(#${paint})" stroke="url(#gold)" stroke-width="4"/><circle cx="36" cy="35" r="26.5" fill="none" stroke="#fff" stroke-opacity=".25" stroke-width="1.5"/><path d="M14 26A25 25 0 0 1 58 26Q36 36 14 26Z" fill="#fff" opacity=".2"/>${icon(name, 15, 14, 42)}`,
});

/** By the number of the feature, as the gates count them. Features without a sign of their own share the scroll. */
const features: Record<number, Look> = {
  1: ['crossed-swords', 'main'],
  5: ['knapsack', 'pay'],
  6: ['envelope', 'second'],
  7: ['crown-coin', 'pay'],
  8: ['samurai-helmet', 'main'],
  9: ['upgrade', 'claim'],
  10: ['magic-potion', 'violet'],
  11: ['round-star', 'pay'],
  12: ['broadsword', 'main'],
  13: ['anvil', 'lacquer'],
  14: ['gems', 'second'],
  15: ['star-medal', 'violet'],
  17: ['chess-knight', 'second'],
  18: ['star-formation', 'violet'],
  19: ['furnace', 'main'],
  20: ['dragon-head', 'main'],
  21: ['wyvern', 'violet'],
  22: ['sea-dragon', 'second'],
  23: ['galleon', 'second'],
  24: ['herbs-bundle', 'claim'],
  25: ['trophy', 'pay'],
  27: ['white-tower', 'second'],
  28: ['siege-tower', 'main'],
  29: ['beer-stein', 'pay'],
  30: ['falling-star', 'violet'],
  31: ['magic-swirl', 'violet'],
  32: ['winged-sword', 'pay'],
  33: ['crown', 'pay'],
  34: ['laurels', 'claim'],
  35: ['shaking-hands', 'claim'],
  37: ['trophy-cup', 'pay'],
  38: ['forest-camp', 'claim'],
  44: ['dungeon-gate', 'lacquer'],
  45: ['present', 'main'],
  46: ['shopping-bag', 'violet'],
  49: ['podium', 'pay'],
  54: ['archery-target', 'main'],
  56: ['party-popper', 'main'],
  60: ['shopping-cart', 'second'],
  62: ['talk', 'second'],
  71: ['locked-chest', 'pay'],
  77: ['calendar', 'claim'],
  78: ['world', 'second'],
  79: ['gem-chain', 'violet'],
  85: ['megaphone', 'pay'],
  87: ['fox', 'pay'],
  90: ['castle', 'main'],
  91: ['shop', 'claim'],
  92: ['flying-flag', 'main'],
  107: ['bow-arrow', 'claim'],
  136: ['stopwatch', 'second'],
  154: ['magic-portal', 'violet'],
};

/** Icons over the main screen and the home screen: offers, activities ("d_"), places at home ("h_"). */
const top: Record<string, Record<number, Look>> = {
  '': {
    1: ['crown-coin', 'pay'],
    4: ['party-popper', 'main'],
    5: ['megaphone', 'second'],
    6: ['phone', 'second'],
    8: ['all-seeing-eye', 'claim'],
    9: ['id-card', 'second'],
    10: ['winged-sword', 'violet'],
    11: ['coins', 'pay'],
    12: ['upgrade', 'claim'],
    13: ['medal', 'pay'],
    14: ['shopping-cart', 'violet'],
    15: ['gems', 'violet'],
    16: ['cash', 'main'],
    17: ['shop', 'second'],
    18: ['ticket', 'pay'],
    19: ['spell-book', 'violet'],
  },
  d_: {
    1: ['locked-chest', 'main'],
    2: ['present', 'claim'],
    3: ['podium', 'pay'],
    4: ['calendar', 'claim'],
    5: ['hourglass', 'second'],
    7: ['broadsword', 'violet'],
    8: ['dragon-head', 'main'],
    9: ['chest-armor', 'main'],
    10: ['stopwatch', 'second'],
    11: ['cartwheel', 'pay'],
    12: ['rolling-dices', 'violet'],
    14: ['lantern', 'main'],
    15: ['present', 'main'],
    16: ['hourglass', 'main'],
    17: ['trophy-cup', 'pay'],
    18: ['open-book', 'claim'],
    19: ['shopping-bag', 'violet'],
    20: ['palm-tree', 'claim'],
    21: ['star-swirl', 'violet'],
    22: ['crown', 'pay'],
    23: ['beer-stein', 'second'],
    24: ['coins', 'main'],
    25: ['gem-chain', 'pay'],
    26: ['scroll-unfurled', 'violet'],
    27: ['winged-sword', 'second'],
    28: ['sea-dragon', 'second'],
  },
  h_: {
    1: ['bookmarklet', 'claim'],
    2: ['upgrade', 'main'],
    3: ['hourglass', 'second'],
    4: ['stopwatch', 'main'],
    5: ['world', 'second'],
    6: ['podium', 'pay'],
    7: ['trophy-cup', 'violet'],
    8: ['palm-tree', 'claim'],
    9: ['lantern', 'main'],
    10: ['dragon-orb', 'pay'],
    11: ['sea-dragon', 'violet'],
  },
};

/** Tabs of the window for sharing: share, follow, small client, real name. Their pictures stand alone. */
export const sharing: Record<string, Picture> = Object.fromEntries(
  ['megaphone', 'all-seeing-eye', 'phone', 'id-card'].map((name, k) => [`242_btn${k + 1}`, medal([name, 'second'])]),
);

/** Where the bottom bar leads. The chosen one glows. */
const places: Record<string, string> = {
  home: 'castle',
  main: 'crossed-swords',
  role: 'person',
  bag: 'knapsack',
  equip: 'swap-bag',
  target: 'archery-target',
  recruit: 'beer-stein',
};

const place = (name: string, chosen = false): Picture => ({
  width: 100,
  height: 76,
  body: chosen
    ? `<radialGradient id="shine"><stop offset="0" stop-color="#ffc23e" stop-opacity=".75"/><stop offset=".55" stop-color="#ff9a2e" stop-opacity=".28"/><stop offset="1" stop-color="#ff8a1e" stop-opacity="0"/></radialGradient><ellipse cx="50" cy="38" rx="50" ry="38" fill="url(#shine)"/>${icon(name, 19, 7, 62, 'url(#goldText)')}`
    : icon(name, 19, 7, 62),
});

const FACE = 50;
/** A piece of the ring around a portrait, by its angles from the top. */
function ring(from: number, to: number, width: number, stroke: string): string {
  const at = (angle: number) => {
    const turn = (angle * Math.PI) / 180;
    return `${FACE + 45 * Math.sin(turn)} ${FACE - 45 * Math.cos(turn)}`;
  };
  return `<path d="M${at(from)}A45 45 0 0 1 ${at(to)}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round"/>`;
}

/** A portrait's frame, and the experience in it: the full track lies under an empty one that gives way. */
const portrait: Record<string, Picture> = {
  head: {
    width: 100,
    height: 100,
    body: `<circle cx="50" cy="50" r="45" fill="none" stroke="#1a0d06" stroke-width="9"/><circle cx="50" cy="50" r="45" fill="none" stroke="url(#gold)" stroke-width="6"/><circle cx="50" cy="50" r="41" fill="none" stroke="#3a1a0c" stroke-width="2"/>`,
  },
  headBack: { width: 100, height: 100, body: '<circle cx="50" cy="50" r="43" fill="url(#lacquer)"/>' },
  level: {
    width: 36,
    height: 36,
    body: '<circle cx="18" cy="18" r="16" fill="url(#main)" stroke="url(#gold)" stroke-width="3"/>',
  },
  exp: { width: 100, height: 100, body: ring(130, 273, 6, 'url(#claim)') },
  expEmpty: { width: 100, height: 100, body: ring(130, 273, 8, '#24110a') },
};

/** The sheet "tipBtn_json". The pressed look ("s") is the same picture: the button sinks by itself. */
export function menuPictures(): Record<string, Picture> {
  const all: Record<string, Picture> = { ...portrait };
  const add = (name: string, picture: Picture) => Object.assign(all, { [name]: picture, [`${name}s`]: picture });
  const other = medal(['scroll-unfurled', 'lacquer']);
  for (let id = 1; id <= 210; id++) add(`fun_${id}`, features[id] ? medal(features[id]) : other);
  for (const [kind, icons] of Object.entries(top)) {
    for (const [id, look] of Object.entries(icons)) add(`topBtn_${kind}${id}`, medal(look));
  }
  for (const [name, picture] of Object.entries(places)) {
    all[`bar_${name}`] = place(picture);
    all[`bar_${name}On`] = place(picture, true);
  }
  return all;
}
