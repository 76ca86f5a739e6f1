import type { Picture } from '../../tools/pack/sheet';
import { GOLD } from './brush/colour';
import { dot, gilded, inked, line } from './brush/ink';
import { at, over } from './brush/place';
import { featurePictures } from './icons/features';
import { activities, barPlaces, homeIcons, offers } from './icons/icons';
import { niche } from './kit/bottomBar';
import { type Kind, medal, roundButton } from './kit/buttons';
import { DONE, LACQUER, RED } from './kit/colours';
import { BOTTOM } from './kit/measures';

type Look = [icon: string, kind: Kind];

/** What leads to a feature. */
const sign = (look: Look): Picture => ({ width: 72, height: 72, body: medal(72, ...look) });
const pictured = (drawing: string, kind: Kind): Picture => ({
  width: 72,
  height: 72,
  body: at(36, 34, [roundButton(0, 0, 28, kind), at(0, 0, inked(drawing), 0.42)], 1.2),
});

/** By the number of the feature, as the gates count them. Features without a sign of their own share the scroll. */
const features: Record<number, Look> = {
  1: ['crossed-swords', 'main'],
  4: ['hourglass', 'claim'],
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
  16: ['checkbox-tree', 'second'],
  17: ['chess-knight', 'second'],
  18: ['star-formation', 'violet'],
  19: ['shop', 'main'],
  20: ['dragon-head', 'main'],
  21: ['wyvern', 'violet'],
  22: ['sea-dragon', 'second'],
  23: ['galleon', 'second'],
  24: ['herbs-bundle', 'claim'],
  25: ['trophy', 'pay'],
  26: ['ladder', 'second'],
  27: ['white-tower', 'second'],
  28: ['siege-tower', 'main'],
  29: ['beer-stein', 'pay'],
  30: ['falling-star', 'violet'],
  31: ['furnace', 'main'],
  32: ['winged-sword', 'pay'],
  33: ['crown', 'pay'],
  34: ['laurels', 'claim'],
  35: ['shaking-hands', 'claim'],
  36: ['checklist', 'claim'],
  37: ['trophy-cup', 'pay'],
  38: ['forest-camp', 'claim'],
  40: ['dragon-orb', 'second'],
  43: ['magic-swirl', 'violet'],
  44: ['dungeon-gate', 'lacquer'],
  45: ['present', 'pay'],
  46: ['shopping-bag', 'violet'],
  47: ['fast-forward-button', 'main'],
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
  88: ['paw-print', 'claim'],
  89: ['hooded-figure', 'violet'],
  90: ['castle', 'main'],
  91: ['shop', 'claim'],
  92: ['flying-flag', 'main'],
  102: ['sword-altar', 'pay'],
  104: ['tiger-head', 'claim'],
  105: ['eagle-head', 'main'],
  106: ['tortoise', 'lacquer'],
  107: ['bow-arrow', 'claim'],
  117: ['journey', 'pay'],
  129: ['feathered-wing', 'violet'],
  136: ['stopwatch', 'second'],
  139: ['rolling-dices', 'violet'],
  154: ['magic-portal', 'violet'],
  166: ['laurel-crown', 'pay'],
  182: ['armor-upgrade', 'second'],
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

/** Where the bottom bar leads: asleep, and awake where the player is. */
const places: Record<string, [asleep: string, awake: string]> = {
  ...Object.fromEntries(Object.entries(barPlaces).map(([key, [, asleep, awake]]) => [key, [asleep, awake]])),
  main: [homeIcons[7][1], homeIcons[7][1]],
};
/** From 16 above the bar to its foot. */
const barPlace = (drawing: string, isOn: boolean): Picture => ({
  width: 100,
  height: BOTTOM + 16,
  body: at(50, 16, [isOn ? niche : '', at(0, isOn ? 36 : 44, gilded(inked(drawing)), isOn ? 0.82 : 0.72)]),
});
/** What stands free over the main screen. */
export const free = (drawing: string): Picture => ({ width: 72, height: 72, body: at(36, 36, inked(drawing), 0.72) });

/** A piece of the ring around a portrait, by its angles from the top. */
function ring(from: number, to: number, width: number, color: string): string {
  const point = (angle: number) => {
    const turn = (angle * Math.PI) / 180;
    return `${50 + 45 * Math.sin(turn)} ${50 - 45 * Math.cos(turn)}`;
  };
  return line(`M${point(from)}A45 45 0 0 1 ${point(to)}`, color, width);
}

const round = (size: number, ...rings: [r: number, color: string, width: number, ink?: string][]): Picture => ({
  width: size,
  height: size,
  body: over(rings.map(([r, color, width, ink]) => dot(size / 2, size / 2, r, color, { width, ink }))),
});

/** A portrait's frame, and the experience in it: the full track lies under an empty one that gives way. */
const portrait: Record<string, Picture> = {
  head: round(100, [45, 'none', 10], [45, 'none', 5, GOLD]),
  headBack: round(100, [43, LACQUER, 0]),
  level: round(36, [16, RED, 3]),
  exp: { width: 100, height: 100, body: ring(130, 273, 5, DONE) },
  expEmpty: { width: 100, height: 100, body: ring(130, 273, 7, '#3a1a10') },
};

/** The sheet "tipBtn_json". The pressed look ("s") is the same picture: the button sinks by itself. */
export function menuPictures(): Record<string, Picture> {
  const all: Record<string, Picture> = { ...portrait };
  const add = (name: string, picture: Picture) => Object.assign(all, { [name]: picture, [`${name}s`]: picture });
  const other = sign(['scroll-unfurled', 'lacquer']);
  for (let id = 1; id <= 210; id++) {
    const [look, drawing] = [features[id], featurePictures[id]];
    add(`fun_${id}`, drawing ? pictured(drawing, look[1]) : look ? sign(look) : other);
  }
  // A new place in the team shows the line-up.
  for (const id of [67, 68, 69, 70, 10068, 10071]) add(`fun_${id}`, pictured(featurePictures[17], features[17][1]));
  for (const [kind, icons] of Object.entries(top)) {
    for (const [id, look] of Object.entries(icons)) add(`topBtn_${kind}${id}`, sign(look));
  }
  for (const [kind, icons] of Object.entries({ '': offers, d_: activities, h_: homeIcons })) {
    for (const [id, [, drawing]] of Object.entries(icons)) add(`topBtn_${kind}${id}`, free(drawing));
  }
  for (const [name, picture] of Object.entries(places)) {
    all[`bar_${name}`] = barPlace(picture[0], false);
    all[`bar_${name}On`] = barPlace(picture[1], true);
  }
  return all;
}
