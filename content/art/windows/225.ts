/*
 * Makes the pictures of the chat window: faces cropped from full hero figures, bubbles, round
 * buttons and a night background. A face is posed, measured and then scaled into a fixed frame, so
 * heroes of different build fill it alike. Both bubbles share one outline; the player's own is
 * reflected, and its left and right borders swap with it. The tip, at y 22 to 40, lies within the
 * top border of 46.
 */
import type { Picture } from '../../../tools/pack/sheet';
import { seen } from '../../figures/clip';
import { figure } from '../../figures/figure';
import { looks } from '../../figures/looks';
import { posed } from '../../figures/posed';
import { dark, GOLD, INK } from '../brush/colour';
import { document } from '../brush/document';
import { dot, inked, line, pen, rect, solid } from '../brush/ink';
import { band, HEIGHT, WIDTH } from '../brush/light';
import { at, over, quiet, spots } from '../brush/place';
import { hall, tiled } from '../buildings/halls';
import { BLUE, GREEN } from '../kit/colours';
import { starlight } from '../land/sky';
import { ground, pictures, under } from '../make';
import { bush } from '../plants/herbs';
import { chat, gong } from '../things/signals';
import { disk, ridge } from '../vista';

// Pictures of the chat: bubbles, signs, and faces of heroes to send.

/** Width and height of a face. */
const FACE = [104, 88];

/** Faces to send: a hero and a mood. */
const faces: [hero: number, mood: string][] = [
  [1030, 'joy'],
  [1007, 'joy'],
  [1034, 'rage'],
  [1017, 'calm'],
  [1010, 'blink'],
  [1002, 'joy'],
  [1012, 'calm'],
  [1013, 'rage'],
  [1019, 'sleep'],
  [1011, 'pain'],
  [1001, 'rage'],
  [1016, 'joy'],
  [1022, 'pain'],
  [1021, 'calm'],
  [1007, 'pain'],
];

/**
 * Crops one hero to a head that fills FACE, with the given mood. The lower edge follows the head
 * without its mane, so long hair is cut off there instead of shrinking the face.
 */
function face([hero, mood]: (typeof faces)[number]): Picture {
  // The number leads to both the figure's name and its entry in looks, so a hero in the list needs
  // both.
  const made = figure(`hero${hero}`, looks[`hero${hero}`]);
  // Posed at moment 0 with the parts of the head only; the body is left out.
  const { svg } = posed(made, 'daiji', 0, { only: ['mane', 'head', 'face', 'fringe'], face: mood });
  // Long hair hangs down below the picture.
  const head = seen(posed(made, 'daiji', 0, { only: ['head', 'face', 'fringe'] }).svg)!;
  // Bounds with the mane included, which decide the width and the top.
  const box = seen(svg)!;
  // The bottom of the head in the figure's own units. It is measured without a mood, so it is the
  // same for each expression of a hero.
  const end = head.y + head.height;
  const [width, height] = FACE;
  // The smaller scale wins, so that neither side overflows. With a box 130 wide and 90 from its
  // top to the end, the scales are 0.8 and 0.98, and 0.8 is used.
  const size = Math.min(width / box.width, height / (end - box.y));
  // Centres the box across the frame and puts the end of the head on the lower edge. In that
  // example, with the box from x -60 and the end at 0, x is 52 - 5 * 0.8 = 48 and y is 88; the
  // spare 16 stays above the head.
  const [x, y] = [width / 2 - (box.x + box.width / 2) * size, height - end * size];
  return { width, height, body: at(x, y, svg, size) };
}

/** A speech bubble whose tip points at the speaker. */
const bubble = (color: string, isOwn: boolean): Picture => ({
  width: 64,
  height: 72,
  borders: { left: isOwn ? 20 : 34, right: isOwn ? 34 : 20, top: 46, bottom: 20 },
  body: at(
    isOwn ? 64 : 0,
    0,
    solid('M26 2H48Q62 2 62 16V56Q62 70 48 70H26Q12 70 12 56V40L2 30L12 22V16Q12 2 26 2Z', color, { shade: 3 }),
    [isOwn ? -1 : 1, 1],
  ),
});

/**
 * Three discs make a raised button: a dark one 3 lower as its edge, a gold one, and the coloured
 * face, which leaves a gold ring of 5. The sign is not moved, so it must be drawn around 30, 28.
 */
const round = (color: string, sign: string): Picture => ({
  width: 60,
  height: 60,
  body: over(
    dot(30, 31, 27, dark(color, 0.5), { width: 4 }),
    dot(30, 28, 26, GOLD, { width: 3 }),
    dot(30, 28, 21, color),
    sign,
  ),
});
/**
 * Centred on 30, 28 to match the face of the button.
 */
const smile = over(
  dot(30, 28, 15, '#ffe27a', { width: 3 }),
  dot(25, 25, 1.6, INK),
  dot(35, 25, 1.6, INK),
  line('M23 32Q30 39 37 32', INK, 3),
);
/**
 * Shared by the lines and linesOn buttons, which differ only in colour.
 */
const lines = line('M20 20H40M20 28H40M20 36H34', '#fff6dc', 4);

/** A village at night. It is dark, as all messages stand in front of it. */
const night = document(
  WIDTH,
  HEIGHT,
  over(
    band(0, HEIGHT, '#1d1a46', '#2c2658', '#3b2c60', '#33254e'),
    starlight(25, 24, 620),
    disk(500, 250, 52, '#6a5f94'),
    quiet(
      '#1f1838',
      ridge(980, '#2b2452', [60, 240], [330, 170], [600, 280]),
      at(120, 1010, hall(90, tiled('#30285a')), 1.1),
      at(520, 1010, hall(90, tiled('#30285a')), 1.1),
      rect(0, 1008, WIDTH, HEIGHT - 1008, 0, '#2a1f44'),
      // Bushes in front of the houses.
      spots('10 1.5, 74 1.2, 150 1.4, 226 1.1, 300 1.5, 372 1.2, 440 1.4, 520 1.1, 588 1.5, 640 1.3', (x, size) =>
        at(x, 1034, bush('#2a2450'), size),
      ),
    ),
    band(540, HEIGHT - 540, ['#2a2150', 0, 0], ['#2a2150', 0.45, 0.62], ['#2a2150', 1, 0.62]),
  ),
);

/**
 * The 15 faces become 225_12 to 225_26 by position. A new one belongs at the end of the list,
 * since an insertion would rename those after it.
 */
export default [
  ground('chat_jpg', night, { groups: ['225'] }),
  pictures('chat', '225', {
    ...under('225_json', {
      ...Object.fromEntries(faces.map((each, k) => [`225_${12 + k}`, face(each)])),
      '225_9': { width: 72, height: 72, body: at(36, 36, inked(chat), 0.72) },
      bubble: bubble('#fffaee', false),
      own: bubble('#d8f2c0', true),
      smile: round(BLUE, smile),
      lines: round(BLUE, lines),
      linesOn: round(GREEN, lines),
    }),
    /** The system's portrait. */
    xitongrole_png: {
      width: 90,
      height: 90,
      body: over(rect(0, 0, 90, 90, 0, '#c8452c', pen(0)), at(45, 46, inked(gong), 0.8)),
    },
  }),
];
