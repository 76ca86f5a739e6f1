import type { Picture } from '../../tools/pack/sheet';
import { CREAM, GOLD, INK, light } from './brush/colour';
import { flat, line, oval, pen, rect, solid } from './brush/ink';
import { fade, glow, type Stop } from './brush/light';
import { at, type Drawing, over } from './brush/place';
import { bar } from './kit/bottomBar';
import { place } from './kit/cells';
import { AMBER, BLUE, DONE, GREEN, PAPER, RED } from './kit/colours';
import { eaves } from './kit/frame';
import { BOTTOM } from './kit/measures';
import { lacquerPanel, paperInner, paperPanel, ribbon, WORN, well } from './kit/panels';

// Panels, strips and frames of all windows. Most of them stretch between their `borders`, so only plain parts may lie
// there.

const picture = (width: number, height: number, borders: Picture['borders'], ...body: Drawing[]): Picture => ({
  width,
  height,
  borders,
  body: over(body),
});
const sides = (x: number, y: number, bottom = y) => ({ left: x, right: x, top: y, bottom });

/** A strip that is solid in the middle and fades out at both ends. */
export const strip = (width: number, height: number, color: string, opacity = 1, end = 0.25): Drawing => {
  const stops: Stop[] = [0, opacity, opacity, 0].map((one, k) => [color, [0, end, 1 - end, 1][k], one]);
  return fade(stops, (paint) => rect(0, 0, width, height, 0, paint), true);
};

const fill = (color: string): Picture =>
  picture(28, 16, sides(9, 6), rect(0, 0, 28, 16, 8, color), line('M8 4.5H20', light(color, 0.6), 3));

/** A plate with the rim of a button. Its lower edge shows its thickness. */
const plate = (color: string, rim = GOLD): Picture =>
  picture(
    44,
    44,
    sides(16, 14, 20),
    rect(1.5, 4.5, 41, 38, 11, INK),
    rect(1.5, 1.5, 41, 38, 11, rim, pen(3)),
    rect(5, 5, 34, 31, 8, color, pen(2)),
    line('M14 9H30', light(color, 0.5), 3),
  );

/** A plaque for a name, such as that of a set, a list or a round. */
export const plaque = (color: string): Picture =>
  picture(
    150,
    44,
    sides(34, 20),
    solid('M18 2H132L148 22L132 42H18L2 22Z', color, { shade: 4 }),
    line('M22 9H128', light(color, 0.5), 3),
  );

export const panels: Record<string, Picture> = {
  /** The light panel for a window's content. */
  paper: picture(104, 110, sides(46, 46, 52), paperPanel(0, 0, 104, 105)),
  /** A lighter field on paper, for groups of rows or a cost. */
  paperInner: picture(40, 42, sides(15, 15, 19), paperInner(1, 1, 38, 37)),
  /** The same field for things that are done, used up or not open, and for the chosen thing. */
  paperDone: picture(40, 42, sides(15, 15, 19), paperInner(1, 1, 38, 37, WORN)),
  paperChosen: picture(44, 46, sides(17, 17, 21), rect(2.5, 2.5, 39, 39, 13, '#fff0b8', pen(4, '#f0603a'))),
  /** The heading of a group on paper. */
  paperBand: picture(40, 38, sides(15, 14), rect(1, 1, 38, 36, 9, '#ffe29a', pen(2, '#d9a04a'))),
  plaqueRed: plaque(RED),
  plaqueBlue: plaque(BLUE),
  /** Lines to the left and right of a heading. */
  heading: picture(200, 34, { left: 70, right: 70, top: 10, bottom: 10 }, [
    fade([['#c8402a', 0, 0], '#c8402a'], (paint) => rect(0, 16, 68, 2, 0, paint), true),
    fade(['#c8402a', ['#c8402a', 1, 0]], (paint) => rect(132, 16, 68, 2, 0, paint), true),
  ]),
  /** A dark strip behind lists, toasts and bars. */
  lacquer: picture(52, 52, 22, lacquerPanel(0, 0, 52, 52)),
  /** A dark field for a number in the header, or for a name below a figure. */
  well: picture(36, 32, sides(16, 15), well(1.5, 1.5, 33, 29)),
  /** The background of the chosen word on a dark strip. */
  word: picture(
    60,
    48,
    sides(14, 12),
    flat('M6 2H54Q54 8 58 8V40Q54 40 54 46H6Q6 40 2 40V8Q6 8 6 2Z', RED, 3),
    line('M12 8H48M12 40H48', GOLD, 2.5),
  ),
  /** The background of short notes below popups and on the loading screen. */
  pill: picture(44, 40, sides(20, 19), rect(1.5, 1.5, 41, 37, 18.5, '#2b120c', pen(3, '#8a5a34'))),
  /** The background of a price: `plate` if the player can pay it, `plateOff` if not. */
  plate: plate(GREEN),
  plateOff: plate('#b9a88a', '#d8c8a4'),
  /** A short word on the corner of a picture. */
  tag: picture(44, 24, sides(12, 11), rect(1.5, 1.5, 41, 21, 7, '#7a3422', pen(3)), line('M9 5.5H35', '#a8583c', 2)),
  /** The background of a discount, in the corner of a card. */
  flag: picture(
    56,
    32,
    { left: 16, right: 10, top: 15, bottom: 16 },
    solid('M4 3H53V28H4L11 15.5Z', RED, { shade: 3 }),
  ),
  /** The band behind new rewards, from edge to edge of the screen. */
  band: picture(
    160,
    90,
    sides(4, 16),
    rect(0, 0, 160, 90, 0, '#7a3422'),
    glow(80, 45, 84, '#f2a33c', 0.75, 60),
    ['M0 2H160M0 88H160', 'M0 9H160M0 81H160'].map((d, k) => line(d, [INK, GOLD][k], 4)),
  ),
  /** The pedestal for a hero who is celebrated. */
  pedestal: picture(
    460,
    124,
    undefined,
    oval(230, 70, 224, 50, '#5a2418', pen(4)),
    oval(230, 54, 224, 50, '#d94a2e', pen(4)),
    oval(230, 54, 188, 39, 'none', pen(4, GOLD)),
    glow(230, 50, 170, '#fff0b0', 0.8, 34),
  ),
  header: picture(640, 100, undefined, eaves),
  bottomBar: picture(16, BOTTOM + 4, sides(4, 12), at(0, 4, bar)),
  /** The title of a popup, on its upper edge. */
  ribbon: picture(252, 76, sides(104, 36), ribbon(126, 32, 180)),
  /** Darkens everything behind a popup. */
  shade: picture(8, 8, 2, rect(0, 0, 8, 8, 0, '#1a0a06', 'opacity=".78"')),
  /** The background of a short line over a scene, which fades out to both sides. */
  veil: picture(240, 12, undefined, strip(240, 12, '#2b120c', 0.82)),
  /** Fades out the last line of a list on paper that goes on below. */
  below: picture(
    24,
    60,
    { left: 4, right: 4, top: 2, bottom: 2 },
    fade([[PAPER, 0, 0], [PAPER, 0.75], PAPER], (paint) => rect(0, 0, 24, 60, 0, paint)),
  ),
  bubble: picture(
    76,
    68,
    { left: 46, right: 20, top: 20, bottom: 32 },
    solid('M18 2H58Q74 2 74 18V38Q74 54 58 54H40L26 66 28 54H18Q2 54 2 38V18Q2 2 18 2Z', '#fffaee', { shade: 3 }),
  ),
  input: picture(40, 40, 16, rect(1.5, 1.5, 37, 37, 10, '#fffaee', pen(3, '#8a5a2c')), line('M12 5H28', '#e4cfa4', 3)),
  track: picture(32, 24, sides(13, 11), rect(1.5, 1.5, 29, 21, 10.5, '#3a1a10', pen(3))),
  fillGold: fill(AMBER),
  fillGreen: fill(DONE),
  fillBlue: fill(BLUE),
  fillRed: fill(RED),
  thumb: picture(8, 28, sides(3, 6), rect(1, 1, 6, 26, 3, GOLD, pen(2))),
  divider: picture(
    260,
    14,
    undefined,
    fade([['#c99e5e', 0, 0], '#c99e5e', ['#c99e5e', 1, 0]], (paint) => rect(0, 6, 260, 2, 0, paint), true),
    solid('M130 1L137 7L130 13L123 7Z', GOLD, { shade: 2, width: 2 }),
  ),
  /** The frame around the chosen cell on dark ground. It is 6 wider than the cell on each side. */
  selected: picture(
    102,
    102,
    32,
    rect(4, 4, 94, 94, 18, 'none', pen(8)),
    rect(4, 4, 94, 94, 18, 'none', pen(4.5, CREAM)),
  ),
  /** The frame around what is chosen on paper. */
  chosen: picture(102, 102, 32, rect(4, 4, 94, 94, 15, 'none', pen(6, '#f0603a'))),
  slot: picture(90, 90, 26, place),
};
