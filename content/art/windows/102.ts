import type { PackSource } from '../../../tools/pack/source';
import { GOLD, light } from '../brush/colour';
import { document } from '../brush/document';
import { line, oval, pen, rect, solid } from '../brush/ink';
import { glow, HEIGHT, rays, WIDTH } from '../brush/light';
import { over } from '../brush/place';
import { type PictureName, picture } from '../kit/pictures';
import { ground, windowSheet } from '../make';
import { lostField } from '../places/lostField';

// The result of a fight: a stage in warm light after a victory, a battlefield in the rain after a defeat.

const bar = (color: string) => ({
  width: 24,
  height: 14,
  borders: { left: 8, right: 8, top: 5, bottom: 5 },
  body: over(rect(0, 0, 24, 14, 7, color), line('M7 4H17', light(color, 0.5), 2.4)),
});

/** The background of the total damage. */
const total = (color: string, edge: string) => ({
  width: 60,
  height: 44,
  borders: { left: 26, right: 26, top: 20, bottom: 20 },
  body: over(rect(2, 2, 56, 40, 20, color, pen(3)), rect(6, 6, 48, 32, 16, 'none', pen(2, edge))),
});
/** The background of the heading above the rewards. */
const heading = (color: string, edge: string) => ({
  width: 60,
  height: 40,
  borders: { left: 24, right: 24, top: 18, bottom: 18 },
  body: solid('M3 3H57L47 20L57 37H3L13 20Z', color, { on: line('M8 8H52M8 32H52', edge, 2), width: 2.5 }),
});
/** The background of the line about the player's rank. */
const note = (color: string, edge: string) => ({
  width: 40,
  height: 40,
  borders: 16,
  body: rect(2, 2, 36, 36, 10, color, pen(2, edge)),
});

const way = (name: PictureName) => ({ width: 100, height: 100, body: picture(name, 50, 50, 96) });

/** The winners stand on a stage, the losers in a puddle. */
const stage = over(
  oval(284, 58, 281, 38, '#7a2418', pen()),
  oval(284, 48, 281, 38, GOLD, pen()),
  oval(284, 45, 268, 33, '#c8432c', pen(2.5)),
  oval(284, 45, 236, 26, 'none', pen(3, '#f0a04a')),
);
const puddle = over(
  oval(290, 50, 288, 48, '#17203c', 'opacity=".5"'),
  oval(290, 50, 262, 38, '#6f86ac', 'opacity=".4"'),
  line('M70 34Q150 14 270 16M420 84Q500 78 532 58', '#d4e2f6', 3, 'opacity=".6"'),
);

const LIGHT = 100 + 376;
const won = over(
  rect(0, 0, WIDTH, HEIGHT, 0, '#e8782a'),
  rays(320, LIGHT, 900, '#ffc860', 0.6),
  glow(320, LIGHT, 420, '#fff6c8', 0.8),
);

export default [
  windowSheet('102', {
    '102_2': total('#8a2a1c', GOLD),
    '102_3': total('#2c3c68', '#8aa4d8'),
    '102_12': heading('#a82c1c', GOLD),
    '102_13': heading('#34487c', '#9ab4e4'),
    '102_10': note('#5a2418', '#e9b75a'),
    '102_9': note('#26345c', '#8aa4d8'),
    stage: { width: 568, height: 100, body: stage },
    puddle: { width: 580, height: 100, body: puddle },
    role: way('heroes'),
    equip: way('gear'),
    recruit: way('recruit'),
    '102_5': bar('#f0563c'),
    '102_6': bar('#2f9aa8'),
  }),
  ground('102bg0_jpg', document(WIDTH, HEIGHT, won), { groups: ['102'] }),
  ground('102bg1_jpg', document(WIDTH, HEIGHT, lostField), { groups: ['102'] }),
] satisfies PackSource[];
