import type { Picture } from '../../tools/pack/sheet';
import { countries } from '../world';
import { country, grade, rankPlace } from './badges/badges';
import { GOLD } from './brush/colour';
import { dot, flat, inked, pen, rect } from './brush/ink';
import { brush, inlay, write } from './brush/lettering';
import { at, type Drawing, over } from './brush/place';
import { cell, grades, lockedPlace } from './kit/cells';
import { BLUE, GREEN, RED, SUN } from './kit/colours';
import { starMark, UNREACHED } from './kit/marks';
import { corners } from './kit/panels';
import { type PictureName, picture } from './kit/pictures';
import { panels, strip } from './panels';

// The sheet "ui_json": frames of items and heroes by grade, stars, medals and seals. The client composes their names.

const each = (keys: Iterable<number | string>, name: (key: string) => string, draw: (key: string) => Picture) =>
  Object.fromEntries([...keys].map((key) => [name(String(key)), draw(String(key))]));
const byGrade = (name: (grade: string) => string, draw: (grade: number) => Picture) =>
  each(Object.keys(grades), name, (key) => draw(Number(key)));

const square = (size: number, ...body: Drawing[]): Picture => ({ width: size, height: size, body: over(body) });

const frame = (grade: number): Picture => square(90, cell(grade));

/** The frame of an awakened hero, with gold corners. */
const awakened = (grade: number): Picture =>
  square(90, frame(grade).body, corners(0, 0, 90, 90, flat('M1 30V17Q1 1 17 1H30L24 9H18Q9 9 9 18V24Z', GOLD, 2.5)));

/** A round seal with one sign. */
const seal = (sign: string, color: string, size = 30): Picture =>
  square(
    size,
    dot(size / 2, size / 2, size / 2 - 1.5, color, { width: 2.5 }),
    write(sign, size / 2, size / 2, size * 0.56, { to: 'middle', ink: 0 }),
  );

/** A small picture of a drawing that reaches up to `reach` to each side of 0, 0. */
const badge = (size: number, drawing: string, reach = 50): Picture =>
  square(size, at(size / 2, size / 2, inked(drawing), size / 2 / reach));
/** The badge of a grade. The highest grade is drawn smaller, as its wings reach further. */
const gem = (key: number): Picture => badge(72, grade(key), key > 7 ? 61 : 50);

/**
 * Colours of stars: five stars make a tier, and each tier has its own colour. The last colour is for stars that the
 * hero hasn't reached.
 */
const starColors = ['#ffc83a', '#ff9a3c', '#ff5a48', '#c86aec', '#5ab4f4', '#ffc83a', UNREACHED];

/** Pictures in the empty places of a hero's equipment: weapon, armour, helmet, boots. */
const outlines = ['broadsword', 'chest-armor', 'visored-helm', 'boots'];

const chest = (name: PictureName): Picture => ({
  width: 84,
  height: 76,
  body: picture(name, 42, 38, 76),
});

/** A word in a cell's corner. */
const corner = (word: string, color: string): Picture => ({
  width: 46,
  height: 28,
  body: rect(1.5, 1.5, 43, 25, 8, color, pen(3)) + write(word, 23, 14, 17, { to: 'middle', ink: 0 }),
});

export const cells: Record<string, Picture> = {
  ...byGrade((grade) => `ui_5${grade}`, frame),
  ...byGrade((grade) => `ui_5${grade}0`, awakened),
  ...byGrade(
    (grade) => `ui_56${grade}`,
    (grade) => seal('觉', grades[grade], 34),
  ),
  ui_50: panels.slot,
  ui_60: square(90, lockedPlace),
  ...Object.fromEntries(
    outlines.map((name, k) => [`ui_${19 + k}`, square(90, at(45, 45, inlay(name, 58, '#8a5a2c')))]),
  ),
  ...each(
    [0, 1, 2, 3, 4, 5, 6],
    (tier) => `ui_7${tier}`,
    (tier) => square(34, starMark(17, 18, 34, starColors[+tier])),
  ),
  ...each(
    [1, 2, 3],
    (rank) => `ui_8${rank}`,
    (rank) => badge(60, at(0, 6, rankPlace(+rank)), 56),
  ),
  ...byGrade((key) => `ui_q${key}`, gem),
  ...each(
    Object.keys(countries),
    (id) => `ui_guo${id}`,
    (id) => badge(48, country(countries[+id].sign)),
  ),
  /** Seals on items: piece of a set, fragment, rare find. */
  suit: seal('套', '#c8402a'),
  chip: seal('碎', BLUE),
  rare: corner('稀有', RED),
  /** Darkens an item that the player has taken. It is as large as the inside of the item's frame. */
  dim: { width: 80, height: 80, body: rect(0, 0, 80, 80, 10, '#1a0a06', 'opacity=".66"') },
  /** The seal of a hero in reserve. */
  reserve: seal('援', GREEN),
  ui_box3: chest('goldChest'),
  ui_box3s1: chest('openChest'),
  /** The plate that shows a change of power, and the sign before the number. */
  ui_38: {
    width: 400,
    height: 46,
    body: over(strip(400, 46, '#2b120c', 0.9), write('战力', 74, 23, 34, { ...brush, color: SUN })),
  },
  ui_7: square(34, picture('swords', 17, 17, 34)),
  /** The dark ground behind a single panel. */
  uibg: { ...panels.shade, body: rect(0, 0, 8, 8, 0, '#000') },
  uibg1: panels.shade,
};

/** The background of a toast. A fine line separates it from the toast above. */
export const toast: Picture = {
  width: 160,
  height: 33,
  borders: { left: 32, right: 32, top: 8, bottom: 8 },
  body: over(strip(160, 33, '#2b120c', 0.97, 0.19), strip(160, 1.5, '#a8683c', 0.6, 0.19)),
};

/** Pictures that the client also asks for without the name of their sheet. */
export const singles: Record<string, Picture> = {
  ...byGrade(
    (grade) => `ui_5${grade}`,
    (grade) => cells[`ui_5${grade}`],
  ),
  ...byGrade(
    (key) => `ui_q${key}_png`,
    (key) => cells[`ui_q${key}`],
  ),
};
