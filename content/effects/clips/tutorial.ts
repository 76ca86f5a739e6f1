import { shine } from '../../art/brush/light';
import { twinkle } from '../../art/effects/glows';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { alike, type Puppet, parts } from '../puppet';
import { hand } from '../puppets';

const GOLD = '#ffc23a';
const SUN = '#ffd65a';

/** A hand that taps again and again. It points straight up from below, as players would misread a slanting one. */
const tapping = (side: 1 | -1): Puppet => ({
  ...parts(['ring', { alpha: 0 }], ['hand', { x: side * 5, turn: side * -4 }]),
  animations: {
    daiji: motion(
      { duration: 1100, times: 0 },
      {
        hand: {
          move: '0 0 16, 400 0 0, 600 0 0, 1100 0 16',
          scale: '0 1 1, 400 0.92 0.92, 600 0.94 0.94, 1100 1 1',
        },
        ring: { scale: '0 0.2 0.2, 400 0.2 0.2 out, 950 1.4 1.4' },
      },
      { ring: { alpha: '0 0 step, 400 1, 950 0' } },
    ),
  },
  drawings: {
    hand: `<g transform="scale(${side * 1.25} 1.25)">${hand}</g>`,
    ring: `<circle r="38" fill="none" stroke="${GOLD}" stroke-width="9" opacity=".7"/><circle r="38" fill="none" stroke="#ffffff" stroke-width="4"/>`,
  },
  pixels: 1.3,
});

const SCRAPS = ['#f2545b', '#4ab8ff', '#ffffff', '#ffc23a', '#6ad06a'];
/** Confetti when a function opens: each piece has an angle, a distance and a time. */
const scraps = Array.from({ length: 22 }, (_, k) => {
  const angle = (k / 22) * 2 * Math.PI + (k % 3) * 0.2;
  const far = 190 + ((k * 67) % 110);
  return {
    name: `scrap${k}`,
    x: Math.cos(angle) * far,
    y: Math.sin(angle) * far * 0.8 - 60,
    turn: (k % 2 ? 1 : -1) * (200 + k * 20),
  };
});
const scrap = (color: string): string =>
  `<path d="M-8 -5 L6 -8 L8 5 L-6 8z" fill="${color}" stroke="#2a1408" stroke-width="2"/>`;

/** The rays of a sun that fills the screen. */
function wedges(count: number, length: number): string {
  const point = (turn: number) => [Math.cos(turn), Math.sin(turn)].map((part) => Math.round(part * length)).join(' ');
  const at = (k: number) => (k / count) * 2 * Math.PI;
  const paths = Array.from({ length: count }, (_, k) => `M0 0L${point(at(k))}L${point(at(k + 0.5))}z`);
  return `<path d="${paths.join('')}" fill="${SUN}" opacity=".34"/>`;
}

/** A medal that comes out of the sun, among confetti. The client puts the picture of the new function on it. */
const medal: Puppet = {
  ...parts(
    ['rays', { scale: 2.4 }],
    ['shine', { alpha: 0 }],
    ['medal'],
    ...Object.entries(alike('spark', 8, () => ({ alpha: 0 }))),
    ...scraps.map(({ name }): [string, object] => [name, { alpha: 0 }]),
  ),
  animations: {
    daiji: motion(
      { duration: 2600, times: 1 },
      {
        rays: { scale: '0 0.1 0.1 out, 500 1 1', turn: '0 0 linear, 2600 26' },
        medal: { scale: '0 0 0 out, 320 1.16 1.16, 460 0.96 0.96, 560 1 1' },
        ...alike('spark', 8, (k) => {
          const angle = ((k + 0.5) / 8) * 2 * Math.PI;
          const [x, y] = [Math.cos(angle) * 150, Math.sin(angle) * 150].map(Math.round);
          return { move: `0 0 0, 300 ${x * 0.6} ${y * 0.6} out, 900 ${x} ${y}`, turn: '0 0, 2600 90' };
        }),
        ...Object.fromEntries(
          scraps.map(({ name, x, y, turn }) => [
            name,
            { move: `260 0 0 out, 1000 ${x} ${y} in, 2600 ${x * 1.1} ${y + 330}`, turn: `260 0 linear, 2600 ${turn}` },
          ]),
        ),
      },
      {
        shine: { alpha: '0 0, 240 1, 700 0' },
        ...alike('spark', 8, (k) => ({ alpha: `${300 + k * 40} 0, ${520 + k * 40} 1` })),
        ...Object.fromEntries(scraps.map(({ name }) => [name, { alpha: '260 0 step, 280 1, 2000 1, 2600 0' }])),
      },
    ),
  },
  drawings: {
    rays: wedges(12, 360) + shine(0, 0, 168, GOLD, 0.9),
    shine: shine(0, 0, 240, '#fff6d0', 1),
    medal:
      '<circle r="126" fill="#2a1408"/><circle r="119" fill="#f2b032"/><circle r="119" fill="none" stroke="#ffe9a0" stroke-width="6" opacity=".8"/>' +
      '<circle r="102" fill="#2a1408"/>',
    ...alike('spark', 8, () => twinkle(0, 0, 20, '#fff0b0')),
    ...Object.fromEntries(scraps.map(({ name }, k) => [name, scrap(SCRAPS[k % SCRAPS.length])])),
  },
  pixels: 1,
};

export default [
  ...clips({}, { guide_1: tapping(1), guide_2: tapping(-1) }, ['guide']),
  // The first function opens some fights after the start, so this clip can load late.
  ...clips({}, { xingongn: medal }, ['later']),
];
