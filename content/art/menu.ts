import type { Picture } from '../../tools/pack/sheet';
import functions from '../tables/function';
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

const sign = (look: Look): Picture => ({ width: 72, height: 72, body: medal(72, ...look) });
const pictured = (kind: Kind, drawing: string): Picture => ({
  width: 72,
  height: 72,
  body: at(36, 34, [roundButton(0, 0, 28, kind), at(0, 0, inked(drawing), 0.42)], 1.2),
});

/**
 * Signs of functions that have no picture in `icons/features.ts`. Functions that stand in neither list share the
 * scroll.
 */
const signs: Record<number, Look> = {
  7: ['crown-coin', 'pay'],
  21: ['wyvern', 'violet'],
  22: ['sea-dragon', 'second'],
  23: ['galleon', 'second'],
  28: ['siege-tower', 'main'],
  34: ['laurels', 'claim'],
  38: ['forest-camp', 'claim'],
  44: ['dungeon-gate', 'lacquer'],
  47: ['fast-forward-button', 'main'],
  56: ['party-popper', 'main'],
  60: ['shopping-cart', 'second'],
  87: ['fox', 'pay'],
  90: ['castle', 'main'],
  91: ['shop', 'claim'],
  92: ['flying-flag', 'main'],
  107: ['bow-arrow', 'claim'],
  117: ['journey', 'pay'],
  129: ['feathered-wing', 'violet'],
  136: ['stopwatch', 'second'],
  139: ['rolling-dices', 'violet'],
  154: ['magic-portal', 'violet'],
  166: ['laurel-crown', 'pay'],
};
const scroll: Look = ['scroll-unfurled', 'lacquer'];

/** Each of these functions opens a place in the team, so they show the line-up's picture. */
const places = [67, 68, 69, 70, 10068, 10071];
const LINE_UP = 17;

const plain = sign(scroll);

function featurePicture(id: number): Picture {
  if (featurePictures[id]) return pictured(...featurePictures[id]);
  return signs[id] ? sign(signs[id]) : plain;
}

/** Pictures of news that have no icon on the main screen. */
const newsSigns: Record<string, Look> = { topBtn_d_8: ['dragon-head', 'main'], topBtn_d_17: ['trophy-cup', 'pay'] };

/** Drawings of the bottom bar. The second one is for the place where the player is. */
const barSigns: Record<string, [asleep: string, awake: string]> = {
  ...Object.fromEntries(Object.entries(barPlaces).map(([key, [, asleep, awake]]) => [key, [asleep, awake]])),
  main: [homeIcons[7][1], homeIcons[7][1]],
};
/** A place of the bottom bar. The picture begins 16 above the bar and ends at its foot. */
const barPlace = (drawing: string, isOn: boolean): Picture => ({
  width: 100,
  height: BOTTOM + 16,
  body: at(50, 16, [isOn ? niche : '', at(0, isOn ? 36 : 44, gilded(inked(drawing)), isOn ? 0.82 : 0.72)]),
});
/** An icon of the main screen, which has no button behind it. */
export const free = (drawing: string): Picture => ({ width: 72, height: 72, body: at(36, 36, inked(drawing), 0.72) });

/** An arc of the ring around a portrait. The angles count from the top. */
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

/**
 * The frame of a portrait, and the experience in it. `exp` is the full ring; `expEmpty` lies on it and uncovers a part
 * of it.
 */
const portrait: Record<string, Picture> = {
  head: round(100, [45, 'none', 10], [45, 'none', 5, GOLD]),
  headBack: round(100, [43, LACQUER, 0]),
  level: round(36, [16, RED, 3]),
  exp: { width: 100, height: 100, body: ring(130, 273, 5, DONE) },
  expEmpty: { width: 100, height: 100, body: ring(130, 273, 7, '#3a1a10') },
};

/**
 * The sheet "tipBtn_json". A pressed icon, with "s" at the end of its key, has the same picture, as the button itself
 * sinks.
 */
export function menuPictures(): Record<string, Picture> {
  const all: Record<string, Picture> = { ...portrait };
  const add = (name: string, picture: Picture) => Object.assign(all, { [name]: picture, [`${name}s`]: picture });
  const ids = new Set([...Object.keys(featurePictures), ...functions.rows.map(({ id }) => id)].map(Number));
  for (const id of ids) if (!places.includes(id)) add(`fun_${id}`, featurePicture(id));
  for (const id of places) add(`fun_${id}`, all[`fun_${LINE_UP}`]);
  for (const [name, look] of Object.entries(newsSigns)) add(name, sign(look));
  for (const [kind, icons] of Object.entries({ '': offers, d_: activities, h_: homeIcons })) {
    for (const [id, [, drawing]] of Object.entries(icons)) add(`topBtn_${kind}${id}`, free(drawing));
  }
  for (const [name, picture] of Object.entries(barSigns)) {
    all[`bar_${name}`] = barPlace(picture[0], false);
    all[`bar_${name}On`] = barPlace(picture[1], true);
  }
  return all;
}
