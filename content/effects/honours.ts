/*
 * Turns a fixed list of titles into ribbon clips. A row holds the words and a tone, the tone picks
 * two colours, and `plate` paints a single frame from them.
 */
import { shine } from '../art/brush/light';
import { twinkle } from '../art/effects/glows';
import { swell } from '../art/effects/time';
import { INK, text, vertical } from '../art/materials';
import { frames, type Sequence } from './sequences';

/** Titles above players' heads, by the number of their row: the words, and the two colours of the ribbon. */
const tones = {
  green: ['#4fa82e', '#1f5a1c'],
  blue: ['#3a8ee0', '#174a86'],
  purple: ['#a04cd8', '#54218a'],
  red: ['#e0452e', '#8c1f12'],
  gold: ['#f0a62a', '#9a5a0c'],
} as const;
/**
 * The place in this list makes the clip's name, and `pack.ts` also groups files by it, so a row
 * put in the middle shifts all that follow. New rows belong at the end.
 */
const honours: [words: string, tone: keyof typeof tones][] = [
  ['初出茅庐', 'green'],
  ['小有名气', 'green'],
  ['一方豪杰', 'blue'],
  ['名震云川', 'purple'],
  ['开川立业', 'gold'],
  ['百战之师', 'blue'],
  ['登高望远', 'blue'],
  ['塔顶来客', 'purple'],
  ['群英荟萃', 'purple'],
  ['富甲一方', 'gold'],
  ['天下无双', 'red'],
  ['擂台霸主', 'red'],
  ['攻城拔寨', 'red'],
  ['国之栋梁', 'gold'],
  ['巅峰至尊', 'gold'],
];

const WIDTH = 168;

/** A ribbon with words. A light runs over it. */
function plate(words: string, [light, deep]: readonly [string, string], t: number): string {
  const half = WIDTH / 2;
  // The gradient's id comes from the deep colour, as in `ribbon1f5a1c` for green, so two tones
  // don't share an id.
  const fill = `ribbon${deep.slice(1)}`;
  const letters = (stroke: string, width: number, y: number) =>
    text(words, 0, y, 34, { at: 'middle', font: 'Ma Shan Zheng', fill: '#fff3c0', stroke, width });
  const tail = (side: number) =>
    `<path d="M${side * (half - 14)} -8H${side * (half + 12)}L${side * (half + 2)} 6 ${side * (half + 12)} 20H${side * (half - 14)}Z" fill="${deep}" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/>`;
  // Later strings lie on top, so the tails come before the ribbon. The twinkle crosses from -84 to
  // 84 and is at 0 when `t` is 0.5.
  return (
    vertical(fill, light, deep) +
    shine(0, 0, half * 1.1, light, 0.25 + 0.15 * swell(t), 30) +
    tail(-1) +
    tail(1) +
    `<path d="M${-half} -18Q0 -28 ${half} -18V14Q0 4 ${-half} 14Z" fill="url(#${fill})" stroke="${INK}" stroke-width="3" stroke-linejoin="round"/>` +
    letters(INK, 7, 9) +
    letters(deep, 3, 8) +
    twinkle(-half + t * WIDTH, -16 - 8 * swell(t), 16 * swell(t), '#fff0a0', swell(t))
  );
}

/** A title's clip. */
export const honour = (words: string, tone: keyof typeof tones): Sequence =>
  frames(12, 10, (t) => plate(words, tones[tone], t));

const honourClip = (id: number): string => `title_${id}`;
/**
 * Row 0 becomes `title_1`.
 */
export const honourEffects: Record<string, Sequence> = Object.fromEntries(
  honours.map(([words, tone], k) => [honourClip(k + 1), honour(words, tone)]),
);
