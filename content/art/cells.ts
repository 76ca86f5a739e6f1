import type { Picture } from '../../tools/pack/sheet';
import { countries } from '../world';
import { grades, INK, icon, text, vertical } from './materials';
import { panels } from './panels';

// Frames of items and heroes by grade, stars, medals, seals: the sheet "ui_json", with the names that the code composes.

const each = (keys: Iterable<number | string>, name: (key: string) => string, draw: (key: string) => Picture) =>
  Object.fromEntries([...keys].map((key) => [name(String(key)), draw(String(key))]));

const frame = (grade: string): Picture => ({
  width: 90,
  height: 90,
  borders: 26,
  body: `<rect x="2.5" y="2.5" width="85" height="85" rx="13" fill="url(#grade${grade})" stroke="url(#rim${grade})" stroke-width="5"/><rect x="5.5" y="5.5" width="79" height="79" rx="10" fill="none" stroke="#000" stroke-opacity=".25" stroke-width="1.5"/><path d="M8 16Q8 8 16 8H74Q82 8 82 16V36Q45 46 8 36Z" fill="#fff" opacity=".14"/>`,
});

/** An awakened hero's frame wears gold corners. */
const awakened = (grade: string): Picture => {
  const corner = '<path d="M0 30V15Q0 0 15 0H30L23 7H17Q7 7 7 17V23ZM12 12 18 9 21 21 9 18Z"/>';
  const corners = ['', 'translate(90 0) scale(-1 1)', 'translate(0 90) scale(1 -1)', 'translate(90 90) scale(-1 -1)']
    .map((place) => `<g transform="${place}">${corner}</g>`)
    .join('');
  return {
    ...frame(grade),
    body: `${frame(grade).body}<g fill="url(#goldText)" stroke="#6b3a10" stroke-width="1.2">${corners}</g>`,
  };
};

/** A round seal with one sign. */
const seal = (sign: string, paint: string, size: number, rim = 'url(#gold)'): Picture => {
  const c = size / 2;
  return {
    width: size,
    height: size,
    body: `<circle cx="${c}" cy="${c}" r="${c - 2}" fill="${paint}" stroke="${rim}" stroke-width="3"/><circle cx="${c}" cy="${c}" r="${c - 5.5}" fill="none" stroke="#fff" stroke-opacity=".35"/>${text(sign, c, c + size * 0.21, size * 0.58, { at: 'middle', font: 'Ma Shan Zheng', width: size * 0.08 })}`,
  };
};

const gradeSigns: Record<string, string> = { 1: '凡', 2: '凡', 3: '良', 4: '精', 5: '绝', 6: '神', 7: '圣', 8: '圣' };

/** How rare a hero is, as a gem with its sign. */
const gradeBadge = (grade: string): Picture => ({
  width: 72,
  height: 72,
  body: `<path d="M36 3 66 20V52L36 69 6 52V20Z" fill="url(#grade${grade})" stroke="url(#gold)" stroke-width="4" stroke-linejoin="round"/><path d="M36 9 60 23V36L36 30 12 36V23Z" fill="#fff" opacity=".2"/>${text(gradeSigns[grade], 36, 50, 42, { at: 'middle', font: 'Ma Shan Zheng', fill: 'url(#goldText)', width: 6 })}`,
});

/** Five stars make a tier; the next tier has another colour. 6 is the star not reached yet. */
const starPaint: [light: string, deep: string][] = [
  ['#fff3a8', '#e8971e'],
  ['#ffd0a0', '#e2571e'],
  ['#ffb0a0', '#cf1f2e'],
  ['#f6b8ff', '#9a2fc0'],
  ['#b0e6ff', '#2a7fd0'],
  ['#fff3a8', '#e8971e'],
  ['#6b5a45', '#42352a'],
];
const star = (tier: string): Picture => ({
  width: 34,
  height: 34,
  body: `<path d="M17 2.5 21.6 12.2 32 13.6 24.4 21 26.3 31.5 17 26.4 7.7 31.5 9.6 21 2 13.6 12.4 12.2Z" fill="url(#star${tier})" stroke="${INK}" stroke-width="2" stroke-linejoin="round"/>${tier === '6' ? '' : '<path d="M17 6 20 13 17 17 9 14Z" fill="#fff" opacity=".4"/>'}`,
});

const medalPaint: Record<string, string> = { 1: 'url(#pay)', 2: 'url(#steelLight)', 3: 'url(#bronze)' };
const medal = (place: string): Picture => ({
  width: 56,
  height: 60,
  body: `<path d="M14 34 6 58 18 54 24 60 30 40ZM42 34 50 58 38 54 32 60 26 40Z" fill="#b3261a" stroke="${INK}" stroke-width="1.5"/><circle cx="28" cy="24" r="21" fill="${medalPaint[place]}" stroke="${INK}" stroke-width="2.5"/><circle cx="28" cy="24" r="16" fill="none" stroke="#fff" stroke-opacity=".6" stroke-width="2"/>${text(place, 28, 34, 28, { at: 'middle' })}`,
});

/** What belongs into an empty place of a hero's equipment: weapon, armour, helmet, boots. */
const outline = (name: string): Picture => ({
  width: 90,
  height: 90,
  body: `<g opacity=".5">${icon(name, 14, 14, 62, '#c9a878')}</g>`,
});

const chest = (name: string, light: boolean): Picture => ({
  width: 84,
  height: 76,
  body: `${light ? '<circle cx="42" cy="38" r="37" fill="url(#chestLight)"/>' : ''}${icon(name, 6, 2, 72, 'url(#pay)')}`,
});

const slot = panels.slot;

/** A word in a cell's corner. */
const corner = (word: string, paint: string): Picture => ({
  width: 46,
  height: 28,
  body: `<path d="M2 13Q2 2 13 2H44V16Q44 26 34 26H2Z" fill="url(#${paint})" stroke="url(#gold)" stroke-width="2"/>${text(word, 23, 21, 17, { at: 'middle', width: 3 })}`,
});

export const cells: Record<string, Picture> = {
  ...each(Object.keys(grades), (grade) => `ui_5${grade}`, frame),
  ...each(Object.keys(grades), (grade) => `ui_5${grade}0`, awakened),
  ...each(
    Object.keys(grades),
    (grade) => `ui_56${grade}`,
    (grade) => seal('觉', `url(#grade${grade})`, 34),
  ),
  ui_50: slot,
  ui_59: slot,
  ui_60: { ...slot, body: `${slot.body}${icon('padlock', 22, 20, 46, '#c9a878')}` },
  ui_39: {
    ...frame('7'),
    body: `${frame('7').body}<rect x="1.5" y="1.5" width="87" height="87" rx="14" fill="none" stroke="#fff2a8" stroke-width="3"/>`,
  },
  ...Object.fromEntries(
    ['broadsword', 'chest-armor', 'visored-helm', 'boots'].map((name, k) => [`ui_${19 + k}`, outline(name)]),
  ),
  ...each([0, 1, 2, 3, 4, 5, 6], (tier) => `ui_7${tier}`, star),
  ...each([1, 2, 3], (place) => `ui_8${place}`, medal),
  ...each(Object.keys(grades), (grade) => `ui_q${grade}`, gradeBadge),
  ...Object.fromEntries(
    Object.entries(countries).map(([id, { sign }]) => [`ui_guo${id}`, seal(sign, `url(#country${id})`, 48)]),
  ),
  /** What an item is besides: a piece of a suit, a fragment of something, a rare gain. */
  suit: seal('套', 'url(#violet)', 30),
  chip: seal('碎', 'url(#second)', 30),
  rare: corner('稀有', 'main'),
  /** Over an item that was taken; as large as what its frame holds. */
  dim: { width: 80, height: 80, body: '<rect width="80" height="80" rx="9" fill="#0a0604" fill-opacity=".66"/>' },
  /** A hero who waits in reserve. */
  reserve: seal('援', 'url(#claim)', 30),
  /** A change of power: its plate, and the sign before the number. */
  ui_38: {
    width: 400,
    height: 46,
    body: `<rect width="400" height="46" fill="url(#plate)"/><path d="M20 1H380M20 45H380" stroke="url(#plateLine)" stroke-width="2"/>${text('战力', 74, 35, 34, { font: 'Ma Shan Zheng', fill: 'url(#goldText)', width: 5 })}`,
  },
  ui_7: { width: 34, height: 34, body: icon('crossed-swords', 1, 1, 32, 'url(#goldText)') },
  ui_box3: chest('locked-chest', false),
  ui_box3s: chest('locked-chest', true),
  ui_box3s1: chest('open-treasure-chest', false),
  /** Dark ground behind a single panel. */
  uibg: { ...panels.shade, body: '<rect width="8" height="8" fill="#000"/>' },
  uibg1: panels.shade,
};

/** Gradients that only these pictures use. */
export const cellPaints = [
  ...starPaint.map(([light, deep], tier) => vertical(`star${tier}`, light, deep)),
  ...Object.entries(countries).map(([id, { color }]) => vertical(`country${id}`, color[1], color[0])),
  vertical('steelLight', '#ffffff', '#8c97a8'),
  vertical('bronze', '#f0b088', '#8f4a22'),
  '<radialGradient id="chestLight"><stop offset=".3" stop-color="#fff3a8" stop-opacity=".9"/><stop offset="1" stop-color="#ffb52e" stop-opacity="0"/></radialGradient>',
  '<linearGradient id="plate"><stop offset="0" stop-color="#3a0f08" stop-opacity="0"/><stop offset=".25" stop-color="#3a0f08" stop-opacity=".85"/><stop offset=".75" stop-color="#3a0f08" stop-opacity=".85"/><stop offset="1" stop-color="#3a0f08" stop-opacity="0"/></linearGradient>',
  '<linearGradient id="plateLine"><stop offset="0" stop-color="#ffd65c" stop-opacity="0"/><stop offset=".5" stop-color="#ffd65c"/><stop offset="1" stop-color="#ffd65c" stop-opacity="0"/></linearGradient>',
].join('');

/** Pictures that the code asks for outside of any sheet. */
export const singles: Record<string, Picture> = {
  /** Behind a toast: as wide as its text and 30 more on both sides. */
  ui_13: {
    width: 120,
    height: 40,
    borders: { left: 50, right: 50, top: 8, bottom: 8 },
    body: '<linearGradient id="ends"><stop offset="0" stop-color="#1a0d06" stop-opacity="0"/><stop offset=".4" stop-color="#1a0d06" stop-opacity=".82"/><stop offset=".6" stop-color="#1a0d06" stop-opacity=".82"/><stop offset="1" stop-color="#1a0d06" stop-opacity="0"/></linearGradient><rect width="120" height="40" fill="url(#ends)"/>',
  },
  ui_106: slot,
  ui_59: slot,
  ...each(Object.keys(grades), (grade) => `ui_5${grade}`, frame),
  ...each(Object.keys(grades), (grade) => `ui_q${grade}_png`, gradeBadge),
};
