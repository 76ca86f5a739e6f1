/*
 * Composes SVG drawings from brush helpers and exports them as a list of pictures. Small pieces
 * are records of width, height and body, where body is markup in the picture's own coordinates,
 * and windowSheet collects them under the names given as keys. The cup and the road are whole
 * documents, and each goes to ground as a picture of its own. Inside a body, later parts lie over
 * earlier ones, so the order of arguments is the order of painting.
 */
import { GOLD, INK, light } from '../brush/colour';
import { document } from '../brush/document';
import { dot, inked, line, oval, pen, rect, solid } from '../brush/ink';
import { brush, write } from '../brush/lettering';
import { glow, rays } from '../brush/light';
import { blue, green, red } from '../brush/materials';
import { at, list, over } from '../brush/place';
import { ground, single, windowSheet } from '../make';
import { sleepingFox } from '../things/animals';
import { chest, openChest, trophy } from '../things/vessels';

// Pictures of the goals' window: a track with marks, a pass, a cup for achievements, and a hall for titles.

const mark = (color: string) => ({
  width: 72,
  height: 42,
  body: rect(2, 2, 68, 38, 19, color, pen(3)) + rect(7, 7, 58, 28, 14, 'none', pen(2, light(color, 0.4))),
});
/**
 * The bar runs from -10 to 140 in a picture 130 high, so the outlines of its two ends fall outside
 * and pieces can meet without a line across.
 */
const track = (color: string) => ({ width: 12, height: 130, body: rect(0, -10, 12, 150, 0, color, pen(2.5)) });

/** Light behind shining things at the top of the window. */
const shine = {
  width: 116,
  height: 116,
  body: rays(58, 58, 58, '#e8a860', 0.4, 14) + glow(58, 58, 56, '#ffc860', 0.75),
};

/** A token with a tassel. */
const pass = (color: string, word: string) => ({
  width: 64,
  height: 100,
  body: over(
    rect(12, 8, 40, 66, 12, color, pen(3.5)),
    rect(17, 13, 30, 56, 8, 'none', pen(2, light(color, 0.6))),
    write(word, 32, 42, 28, { ...brush, to: 'middle' }),
    rect(27, 74, 10, 20, 3, '#c8442c', pen(2.5)),
  ),
});

/**
 * The first string opens a clipped group and the last one closes it, so new parts belong between
 * them. The rays need that clip: their radius of 170 reaches past the corners, which are about 145
 * from the middle.
 */
const hall = {
  width: 276,
  height: 90,
  body: over(
    '<clipPath id="honour"><rect width="276" height="90" rx="10"/></clipPath><g clip-path="url(#honour)">',
    rect(0, 0, 276, 90, 0, '#7a4a2c'),
    rays(138, 46, 170, '#d9a468', 0.7, 18),
    '</g>',
  ),
};

/** A niche for a cap. It stretches. */
const alcove = {
  width: 72,
  height: 76,
  borders: { left: 26, right: 26, top: 26, bottom: 30 },
  body: over(
    rect(2, 2, 68, 71, 16, GOLD, pen(4)),
    rect(7, 7, 58, 61, 11, '#ffeab4', pen(3)),
    rect(11, 11, 50, 53, 8, 'none', pen(2, '#fff8e0')),
  ),
};
/** Light behind a cap. */
const morning = {
  width: 248,
  height: 248,
  body: rays(124, 124, 124, '#f6b84a', 0.5, 18) + glow(124, 124, 100, '#fffbe6', 0.95),
};
/**
 * The two gold knobs mirror each other about the middle at 98: k = 0 gives x = 18 and k = 1 gives
 * x = 178.
 */
const cushion = {
  width: 196,
  height: 62,
  body: over(
    solid('M22 20Q98 4 174 20Q190 32 176 48Q98 62 20 48Q6 32 22 20Z', '#c8342a', { shade: 7, width: 4 }),
    line('M26 26Q98 12 170 26', GOLD, 4),
    list(2, (k) => dot(k ? 178 : 18, 34, 8, GOLD)),
  ),
};
const arrow = {
  width: 68,
  height: 64,
  body: at(34, 31, solid('M-28 -12H-2V-27L30 0L-2 27V12H-28Z', '#58b03c', { shade: 6, width: 5 })),
};

/**
 * Rays, glow and trophy share the axis x = 146, which keeps the cup on the left and the rest open.
 * Move all three together.
 */
const cup = document(
  640,
  250,
  over(
    rect(0, 0, 640, 250, 0, '#7fb8e0'),
    rays(146, 120, 620, '#dff2ff', 0.75, 20),
    glow(146, 120, 150, '#fff4c0', 0.9),
    at(146, 128, inked(trophy), 2),
  ),
);

/**
 * The closed chests stand at x = 70, 184, 298, 412 and 526, with odd ones 26 higher. Colours
 * repeat after three, so the fourth is red again. The open chest comes last, to lie in front.
 */
const road = document(
  596,
  390,
  over(
    rect(0, 0, 596, 390, 0, '#8a2c1c'),
    rays(298, 190, 520, '#f0a04a', 0.6, 24),
    glow(298, 200, 220, '#ffe08a', 0.9),
    list(5, (k) => at(70 + k * 114, 330 - (k % 2) * 26, inked(chest([red, blue, green][k % 3])), 0.72)),
    at(298, 170, inked(openChest()), 2.1),
  ),
);

/** A sleeping fox, for places without a gift. */
const sleeper = {
  width: 180,
  height: 170,
  body: over(
    oval(90, 146, 74, 12, INK, 'opacity=".2"'),
    at(92, 112, inked(sleepingFox), 1.5),
    write('z', 66, 56, 24),
    write('z', 84, 34, 34),
  ),
};

/**
 * Keys are the names of the pictures and can differ from the constants: hall is stored as honour.
 * The sizes given to ground repeat those of the two documents, so change both together.
 */
export default [
  single('sleeper_png', sleeper, ['206', '229']),
  windowSheet('206', {
    '206_1_20': mark('#c8442c'),
    '206_1_21': mark('#4a3428'),
    trackOn: track('#f2b43c'),
    trackOff: track('#4a2a1e'),
    '206_1_12': pass('#f2c14e', '通'),
    '206_1_9': pass('#6fc85a', '达'),
    shine,
    honour: hall,
    alcove,
    morning,
    cushion,
    arrow,
  }),
  ground('206_cup_png', cup, { size: [640, 250], groups: ['206'] }),
  ground('206bg5_png', road, { size: [596, 390] }),
];
