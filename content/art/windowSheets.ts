import { indices } from '../../src/engine/count';
import type { Picture } from '../../tools/pack/sheet';
import { noble } from './badges/badges';
import { GOLD } from './brush/colour';
import { dot, glint, inked, solid } from './brush/ink';
import { blue } from './brush/materials';
import { at, over, turned } from './brush/place';
import { buttons as barButtons, homeIcons } from './icons/icons';
import { type Kind, medal } from './kit/buttons';
import { AMBER, BLUE } from './kit/colours';
import { longbow } from './things/arms';
import { flag } from './things/signals';

// Pictures that belong to one window each, by the window's number.

const each = <T>(keys: readonly T[], draw: (key: T) => [name: string, picture: Picture][]) =>
  Object.fromEntries(keys.flatMap((key) => draw(key)));

/** The plate of a noble's level. The keys of levels above 15 are 14 higher than the level. */
const rank = (level: number): Picture => ({ width: 74, height: 42, body: at(37, 22, inked(noble(level)), 0.64) });

/** The attributes that a hero trains. */
const training: Record<string, [icon: string, kind: Kind]> = {
  att: ['broadsword', 'main'],
  def: ['checked-shield', 'second'],
  m_def: ['magic-shield', 'violet'],
  hp: ['hearts', 'claim'],
};
const arrow = (turn: number, color: string) =>
  turned(
    turn,
    solid('M-30 8Q-34 -22 -4 -30Q16 -34 28 -20L38 -30L40 2L8 -2L18 -11Q8 -20 -4 -17Q-18 -12 -16 8Z', color, {
      shade: 4,
    }),
  );
/**
 * Buttons around a hero lead to the line-up, the country, another hero and the handbook; the button beside a beast
 * leads to the hunt.
 */
const ways: Record<string, string> = {
  lineUp: barButtons.btn5[1],
  country: flag(blue),
  change: arrow(0, AMBER) + arrow(180, BLUE),
  book: homeIcons[1][1],
  hunt: longbow,
};
const round = (size: number, look: [icon: string, kind: Kind]): Picture => ({
  width: size,
  height: size,
  body: medal(size, ...look),
});

/** Pictures of bonus days, by the kind of the bonus. */
const bonuses: Record<string, string> = {
  1: 'war-pick',
  2: 'sailboat',
  3: 'herbs-bundle',
  4: 'compass',
  5: 'scroll-unfurled',
  6: 'horned-helm',
  7: 'star-swirl',
};

export const windowSheets: Record<number, Record<string, Picture>> = {
  203: {
    ...each(Object.keys(training), (key) => [[key, round(76, training[key])]]),
    ...each(Object.keys(ways), (key) => [[key, { width: 62, height: 62, body: at(31, 31, inked(ways[key]), 0.62) }]]),
    /** The button that shows a hero's abilities. */
    sheet: round(58, ['magnifying-glass', 'second']),
    /** The glass ball of a star that the hero is earning. Light rises in it. */
    ball: {
      width: 102,
      height: 102,
      body: over(dot(51, 51, 46, GOLD, { width: 4 }), dot(51, 51, 40, '#241a4a', { width: 3 })),
    },
    ballGloss: { width: 90, height: 90, body: glint('M17 30Q26 14 44 11', 6) },
  },
  213: each(indices(31), (level) => [[`213_${level > 15 ? level + 14 : level}`, rank(level)]]),
  253: each(Object.keys(bonuses), (kind) => [[`253_${kind}`, round(76, [bonuses[kind], 'claim'])]]),
};
