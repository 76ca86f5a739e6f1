import type { PackSource } from '../../../tools/pack/source';
import beastSkills from '../../tables/saintbeast_skill';
import { GOLD, INK, light } from '../brush/colour';
import { dot, inked, line, pen, rect, solid } from '../brush/ink';
import { write } from '../brush/lettering';
import { at, over } from '../brush/place';
import { looks } from '../effects/looks';
import { slash } from '../effects/parts';
import { written } from '../effects/strokes';
import { straight } from '../effects/ways';
import { roundButton } from '../kit/buttons';
import { AMBER, BLUE, CREAM, DONE, LACQUER } from '../kit/colours';
import { single, windowSheet } from '../make';
import { cash } from '../things/money';

// Pictures around a fight and above the fighters. The idle fight on the main screen needs these pictures, too, so they
// load with the main screen.

/** The filling of a bar above a fighter. It has no rounded ends, as its length shows the value. */
const filled = (color: string, light: string, height: number) => ({
  width: 50,
  height,
  body: over(rect(0, 0, 50, height, 0, color), rect(0, 0, 50, height * 0.4, 0, light)),
});

/** Colours of a boss's five bars of life, in their order. */
const lives = [DONE, BLUE, '#a45ae0', AMBER, '#f0563c'];

const switchOff = (r: number) =>
  over(roundButton(0, 0, r, 'off'), write('自动', 0, -1, 24, { to: 'middle', color: '#e8dcc8' }));

const round = (body: string, word: string, color = CREAM) => ({
  width: 72,
  height: 96,
  body: over(at(36, 36, body), write(word, 36, 84, 20, { to: 'middle', color })),
});

/** The brush stroke behind the name of a hero's skill. */
const stroke = {
  width: 506,
  height: 108,
  body: at(253, 54, slash(looks.ice, { way: straight(-240, 0, 246, 0), wide: 92, edge: 0.5, peak: 0.7 })(0.36)),
};
const name = (words: string) => ({ width: 240, height: 92, body: at(120, 44, written(words, 80, looks.ice)) });

export default [
  windowSheet(
    '3',
    {
      '3_14': filled('#5fc832', '#b6f07a', 6),
      '3_11': filled('#e8402a', '#ff9a7a', 6),
      fury: filled('#ffb02a', '#ffe27a', 4),
      bar: { width: 56, height: 12, body: rect(0.5, 0.5, 55, 11, 5, INK) },
      /** The empty place of a skill. */
      '3_20': {
        width: 90,
        height: 90,
        body: over(
          dot(45, 45, 41, '#3a160e', { width: 4 }),
          `<circle cx="45" cy="45" r="34" fill="none" stroke="#8a4a2a" stroke-width="3" stroke-dasharray="7 7"/>`,
        ),
      },
      board: {
        width: 16,
        height: 172,
        borders: { left: 4, right: 4, top: 14, bottom: 20 },
        body: over(rect(-4, 6, 24, 172, 0, LACQUER), rect(-4, 3, 24, 8, 0, GOLD, pen(2.5))),
      },
      clock: {
        width: 96,
        height: 78,
        body: over(
          solid('M4 4H92L84 58Q48 80 12 58Z', '#7a3422', { shade: 4, width: 3.5 }),
          line('M12 11H84L78 53Q48 70 18 53Z', GOLD, 2.5),
        ),
      },
      /** The background of a skill's cost. */
      cost: { width: 44, height: 27, body: rect(1.5, 1.5, 41, 24, 12, '#2b120c', pen(2.5)) },
      autoOff: round(switchOff(36), '关', '#c9b49a'),
      skip: round(roundButton(0, 0, 36, 'second', 'skip'), '跳过'),
      leave: {
        width: 84,
        height: 48,
        body: over(
          rect(3, 3, 78, 40, 20, LACQUER, pen(4)),
          rect(7, 7, 70, 32, 16, 'none', pen(2, GOLD)),
          write('退出', 42, 22, 22, { to: 'middle' }),
        ),
      },
      ...Object.fromEntries(lives.map((color, k) => [`life${k}`, filled(color, light(color, 0.5), 20)])),
    },
    '2',
  ),
  single('fitSkillbg_png', stroke, ['skills']),
  ...beastSkills.rows
    .filter(({ skill_type }) => skill_type === 1)
    .map(({ pic_name, name: words }) => single(`${pic_name}_1_png`, name(words!), ['skills'])),
  single('2_25', { width: 34, height: 34, body: at(17, 17, inked(cash()), 0.6) }, ['2']),
  single('2_26', { width: 40, height: 34, body: at(12, 21, inked(cash()), 0.46) + at(25, 14, inked(cash()), 0.54) }, [
    '2',
  ]),
] satisfies PackSource[];
