import type { Picture } from '../../tools/pack/sheet';
import { grades, icon, text } from './materials';
import { panels } from './panels';

// Pictures that belong to one window: each sheet bears the window's number.

const each = (keys: Iterable<number | string>, draw: (key: string) => [name: string, picture: Picture][]) =>
  Object.fromEntries([...keys].flatMap((key) => draw(String(key))));

/** A place in the line-up or a battle array. */
const place = (edge: string, fill: string, sign = ''): Picture => ({
  width: 110,
  height: 110,
  borders: 30,
  body: `<rect x="3" y="3" width="104" height="104" rx="15" fill="${fill}" stroke="${edge}" stroke-width="4"/><rect x="9" y="9" width="92" height="92" rx="10" fill="none" stroke="#fff" stroke-opacity=".14" stroke-width="2"/>${sign}`,
});

/** Set of four pieces that strengthen each other. */
const plaque = (lit: boolean): Picture => ({
  width: 150,
  height: 44,
  borders: { left: 34, right: 34, top: 16, bottom: 16 },
  body: `<path d="M18 2H132L148 22 132 42H18L2 22Z" fill="url(#${lit ? 'main' : 'steel'})" stroke="url(#gold)" stroke-width="3"/><path d="M22 7H128" stroke="#fff" stroke-opacity=".3" stroke-width="3"/>`,
});

/** Rank of a noble; above 15 the numbers jump by 14. */
const noble = (level: number): Picture => ({
  width: 74,
  height: 34,
  body: `<path d="M10 3H64L71 17 64 31H10L3 17Z" fill="url(#${['second', 'claim', 'main', 'violet'][Math.min(3, Math.floor(level / 5))]})" stroke="url(#gold)" stroke-width="3"/>${text(`V${level}`, 37, 25, 23, { at: 'middle', fill: 'url(#goldText)' })}`,
});

const CARD = { width: 150, height: 214, borders: 40 };
const card = (fill: string, rim: string, body = ''): Picture => ({
  ...CARD,
  body: `<rect x="4" y="4" width="142" height="206" rx="16" fill="${fill}" stroke="${rim}" stroke-width="6"/>${body}`,
});

export const windowSheets: Record<string, Record<string, Picture>> = {
  '204_json': {
    '204_7': place('url(#gold)', 'url(#lacquer)'),
    '204_9': place('#fff2a8', 'url(#main)'),
    '204_10': place('#7a6a58', '#2b2420', icon('padlock', 33, 30, 46, '#a89878')),
    '204_18': place('#b58b4c', '#2b1a10'),
    '204_19': place('#fff2a8', '#4a2a18'),
  },
  '208_json': { '208_3': plaque(true), '208_4': plaque(false) },
  '213_json': each(
    Array.from({ length: 31 }, (_, level) => level),
    (level) => [[`213_${Number(level) > 15 ? Number(level) + 14 : level}`, noble(Number(level))]],
  ),
  '218_json': each(Object.keys(grades), (grade) => [
    [
      `218_card_${grade}`,
      card(
        `url(#grade${grade})`,
        `url(#rim${grade})`,
        '<path d="M10 40Q75 70 140 40V20Q140 10 130 10H20Q10 10 10 20Z" fill="#fff" opacity=".15"/>',
      ),
    ],
    [
      `218_cardBack_${grade}`,
      card(
        'url(#lacquer)',
        `url(#rim${grade})`,
        `<rect x="16" y="16" width="118" height="182" rx="9" fill="none" stroke="url(#gold)" stroke-width="2.5"/><path d="M75 62 117 107 75 152 33 107Z" fill="url(#grade${grade})" stroke="url(#gold)" stroke-width="3"/>${icon('yin-yang', 51, 83, 48, 'url(#goldText)')}`,
      ),
    ],
    [
      `218_cardFla_${grade}`,
      {
        ...card('none', `url(#rim${grade})`),
        body: `${card('none', `url(#rim${grade})`).body}<rect x="1.5" y="1.5" width="147" height="211" rx="18" fill="none" stroke="#fffbe0" stroke-opacity=".8" stroke-width="2"/>`,
      },
    ],
  ]),
  '225_json': { '225_9': { ...panels.slot, width: 72, height: 72, borders: undefined, body: icon('talk', 4, 4, 64) } },
};
