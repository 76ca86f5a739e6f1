import type { Picture } from '../../tools/pack/sheet';
import { heroCards } from './heroCards';
import { lineUpPictures } from './lineUp';
import { icon, text } from './materials';
import { panels } from './panels';

// Pictures that belong to one window: each sheet bears the window's number.

const each = (keys: Iterable<number | string>, draw: (key: string) => [name: string, picture: Picture][]) =>
  Object.fromEntries([...keys].flatMap((key) => draw(String(key))));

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

/** What a hero trains, as a medal; the one whose turn it is gets a light around it. */
const training: Record<string, [icon: string, paint: string]> = {
  att: ['broadsword', 'main'],
  def: ['checked-shield', 'second'],
  m_def: ['magic-shield', 'violet'],
  hp: ['hearts', 'claim'],
};
/** Small round buttons beside a hero: the line-up, the country, another hero, the handbook, the hero's sheet. */
const deeds: Record<string, [icon: string, paint: string]> = {
  lineUp: ['chess-knight', 'second'],
  country: ['flying-flag', 'main'],
  change: ['cycle', 'claim'],
  book: ['bookmarklet', 'violet'],
  sheet: ['person', 'pay'],
};
/** Around the draws: who can come and how often, the handbook, and the shops for points. */
const recruiting: Record<string, [icon: string, paint: string]> = {
  heroes: ['three-friends', 'second'],
  odds: ['perspective-dice-six-faces-random', 'claim'],
  book: ['bookmarklet', 'violet'],
  points: ['shop', 'main'],
  tiers: ['queen-crown', 'pay'],
};
/** What happens in the country. */
const events: Record<string, [icon: string, paint: string]> = {
  event_fight: ['crossed-swords', 'main'],
  event_question: ['scroll-unfurled', 'second'],
  event_found: ['open-treasure-chest', 'pay'],
  event_offer: ['swap-bag', 'claim'],
};
const medal =
  (size: number) =>
  ([name, paint]: [icon: string, paint: string]): Picture => {
    const c = size / 2;
    return {
      width: size,
      height: size,
      body: `<circle cx="${c}" cy="${c + 1}" r="${c - 1}" fill="#1a0d06" opacity=".5"/><circle cx="${c}" cy="${c - 1}" r="${c - 3}" fill="url(#${paint})" stroke="url(#gold)" stroke-width="3.5"/><path d="M${c * 0.4} ${c * 0.75}A${c * 0.7} ${c * 0.7} 0 0 1 ${c * 1.6} ${c * 0.75}Q${c} ${c * 1.05} ${c * 0.4} ${c * 0.75}Z" fill="#fff" opacity=".2"/>${icon(name, size * 0.2, size * 0.18, size * 0.6)}`,
    };
  };

export const windowSheets: Record<string, Record<string, Picture>> = {
  '203_json': {
    ...each(Object.keys(training), (key) => [[key, medal(76)(training[key])]]),
    ...each(Object.keys(deeds), (key) => [[key, medal(58)(deeds[key])]]),
    /** Of stars to come: what is in it shows as a light that rises. */
    ball: {
      width: 102,
      height: 102,
      body: '<circle cx="51" cy="52" r="50" fill="#1a0d06" opacity=".5"/><circle cx="51" cy="51" r="47" fill="#1d1230" stroke="url(#gold)" stroke-width="5"/><circle cx="51" cy="51" r="42" fill="none" stroke="#000" stroke-opacity=".5" stroke-width="4"/>',
    },
    ballGloss: {
      width: 90,
      height: 90,
      body: '<path d="M12 34A36 36 0 0 1 78 34Q45 50 12 34Z" fill="#fff" opacity=".28"/><ellipse cx="30" cy="20" rx="9" ry="5" transform="rotate(-28 30 20)" fill="#fff" opacity=".7"/>',
    },
  },
  '204_json': lineUpPictures,
  '208_json': { '208_3': plaque(true), '208_4': plaque(false) },
  '213_json': each(
    Array.from({ length: 31 }, (_, level) => level),
    (level) => [[`213_${Number(level) > 15 ? Number(level) + 14 : level}`, noble(Number(level))]],
  ),
  '218_json': { ...heroCards, ...each(Object.keys(recruiting), (key) => [[key, medal(66)(recruiting[key])]]) },
  '225_json': { '225_9': { ...panels.slot, width: 72, height: 72, borders: undefined, body: icon('talk', 4, 4, 64) } },
  '250_json': each(Object.keys(events), (key) => [[key, medal(72)(events[key])]]),
};
