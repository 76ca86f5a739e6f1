import { GOLD } from '../../art/brush/colour';
import { filters } from '../../art/brush/document';
import { inked } from '../../art/brush/ink';
import { shine } from '../../art/brush/light';
import { wood } from '../../art/brush/materials';
import { at, over } from '../../art/brush/place';
import { motes, ripple, sparks } from '../../art/effects/glows';
import { rush } from '../../art/effects/time';
import { boots } from '../../art/things/arms';
import { compass } from '../../art/things/tools';
import { chest } from '../../art/things/vessels';
import { motion } from '../../figures/motions';
import { clips } from '../make';
import { type Puppet, parts, title } from '../puppet';
import { frames } from '../sequences';

// Clips of the adventure's board: things under the leaves, and what happens when the player opens a cell.

const LOOP = { times: 0 };

/** "shenchongkedianj": boots on cells to which the player can go. */
const steps: Puppet = {
  ...parts(['boots']),
  animations: {
    daiji: motion(
      { duration: 1400, ...LOOP },
      { boots: { move: '0 0 0 out, 260 0 -7 in, 520 0 0, 1400 0 0', turn: '0 0, 260 -5, 520 0, 1400 0' } },
    ),
  },
  drawings: { boots: filters + at(0, 0, inked(boots(wood)), 0.4) },
  pixels: 1.5,
};

/** "bboxmc2": a chest, shaken by something inside. */
const box: Puppet = {
  ...parts(['light'], ['box']),
  animations: {
    daiji: motion(
      { duration: 2200, ...LOOP },
      {
        light: { scale: '0 0.9 0.9, 1100 1.1 1.1, 2200 0.9 0.9' },
        box: { turn: '0 0, 1500 0, 1590 -6, 1690 6, 1790 -4, 1880 0, 2200 0', scale: '0 1 1, 750 1.03 0.97, 1500 1 1' },
      },
    ),
  },
  drawings: { light: shine(0, 0, 52, GOLD, 0.8), box: filters + at(0, 0, inked(chest(wood)), 0.64) },
  pixels: 1.5,
};

/** "tanceyi": a device that finds things nearby. */
const finder: Puppet = {
  ...parts(['wave', { alpha: 0 }], ['finder']),
  animations: {
    daiji: motion(
      { duration: 1100, ...LOOP },
      { wave: { scale: '0 0.3 0.3 out, 1000 1.7 1.7' }, finder: { turn: '0 -8, 550 8, 1100 -8' } },
      { wave: { alpha: '0 0.9, 1000 0, 1100 0' } },
    ),
  },
  drawings: {
    wave: '<circle r="52" fill="none" stroke="#8ff0ff" stroke-width="6"/>',
    finder: filters + at(0, 0, inked(compass), 0.5),
  },
  pixels: 1.5,
};

/** "buhuodz": a ring of rope closes around the pet. */
const lasso: Puppet = {
  ...parts(['rope'], ['knot']),
  animations: {
    daiji: motion(
      { duration: 1100, times: 1 },
      {
        rope: {
          scale: '0 1.7 1.7 in, 420 0.8 0.8 out, 560 0.95 0.95, 700 0.85 0.85, 1100 0.85 0.85',
          turn: '0 -40, 420 0, 1100 0',
        },
        knot: { scale: '0 0 0 step, 420 0.2 0.2 out, 560 1 1, 1100 1 1' },
      },
      { rope: { alpha: '0 0, 120 1, 900 1, 1100 0' }, knot: { alpha: '0 0 step, 420 1, 900 1, 1100 0' } },
    ),
  },
  drawings: {
    rope:
      '<ellipse rx="130" ry="52" fill="none" stroke="#2a1408" stroke-width="19"/><ellipse rx="130" ry="52" fill="none" stroke="#e8b86a" stroke-width="12"/>' +
      '<ellipse rx="130" ry="52" fill="none" stroke="#b8803a" stroke-width="12" stroke-dasharray="4 13"/>',
    knot: at(0, 52, shine(0, 0, 50, GOLD, 0.9)),
  },
};

/** A word for the outcome, which drops in and stays. */
const word = (said: string, size: number, fill?: string): Puppet => ({
  ...parts(['word']),
  animations: {
    daiji: motion(
      { duration: 600, times: 1 },
      { word: { scale: '0 2 2 in, 220 0.9 0.9 out, 330 1.06 1.06, 430 1 1, 600 1 1' } },
      { word: { alpha: '0 0, 120 1' } },
    ),
  },
  drawings: { word: title(said, size, fill) },
});
const STEEL = 'url(#steel)';

export default clips(
  {
    /** Leaves that fly apart where the player's figure arrives. */
    cpxs: frames(
      10,
      22,
      (t) =>
        sparks('leaves', 16, t, { color: '#a8e06a', reach: 80, size: 8, fall: 40, flat: 0.7 }) +
        ripple(t, 12, 62, 6, '#e8ffb0', 0.7),
      { pixels: 0.8 },
    ),
    /** The ring around the player's figure at the beginning of a new board. */
    roleguangquan: frames(
      14,
      22,
      (t) =>
        ripple(t, 14, 70, 8, GOLD, 0.4) + motes('begin', 8, t, { color: GOLD, width: 90, height: 90 * rush(t) + 20 }),
      { pixels: 0.8 },
    ),
    /** A trap, which burns the player's figure and makes it stronger. */
    shanghaizhuanghua: frames(
      14,
      16,
      (t) =>
        over(
          shine(0, 0, 46, '#b06aff', 0.55),
          ripple((t * 1.2) % 1, 12, 48, 5, '#e0b0ff', 0.6, 8),
          motes('trap', 9, t, { color: '#ff9af0', width: 70, height: 66, size: 5, y: 14 }),
        ),
      { pixels: 0.8 },
    ),
  },
  {
    shenchongkedianj: steps,
    bboxmc2: box,
    tanceyi: finder,
    buhuodz: lasso,
    buhuocg: word('捉住了', 44),
    buhuosb: word('跑掉了', 44, STEEL),
    buzhuocg: word('捕捉成功', 74),
    buzhuosb: word('捕捉失败', 74, STEEL),
  },
  ['244'],
);
