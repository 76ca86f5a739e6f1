import type { Picture } from '../../tools/pack/sheet';
import { CREAM, light } from './brush/colour';
import { dot, line, pen, rect } from './brush/ink';
import { write } from './brush/lettering';
import { over } from './brush/place';
import { medal } from './kit/buttons';
import { GREEN, RED } from './kit/colours';

// Pictures that players see before the game begins.

/** A word on a small coloured plate. */
const tag = (word: string, color: string): Picture => ({
  width: 62,
  height: 32,
  body: rect(2, 2, 58, 28, 8, color, pen(3)) + write(word, 31, 16, 18, { to: 'middle', ink: 0 }),
});

const mark = (color: string, sign: string): Picture => ({
  width: 44,
  height: 44,
  body: dot(22, 22, 19, color) + line(sign, CREAM, 5.5),
});

export const loginPictures: Record<string, Picture> = {
  // States of game servers: full, new, closed.
  load1: tag('火爆', RED),
  load2: tag('新服', GREEN),
  load3: tag('维护', '#857c74'),
  // Marks beside an identity number: it is wrong, or it can be right.
  '104_3': mark(RED, 'M15 15L29 29M29 15L15 29'),
  '104_5': mark(GREEN, 'M13 23L19 29L31 16'),
  /** The button for the age notice. */
  age_12: {
    width: 66,
    height: 78,
    body: over(
      rect(2, 2, 62, 74, 11, GREEN, pen(4)),
      rect(7, 7, 52, 64, 7, 'none', pen(2, light(GREEN, 0.6))),
      write('12+', 33, 31, 28, { to: 'middle' }),
      rect(6, 47, 54, 23, 6, '#1c4a1c'),
      write('适龄提示', 33, 58, 13, { to: 'middle', ink: 0, color: '#ffffff' }),
    ),
  },
  login_notice: { width: 60, height: 60, body: medal(60, 'megaphone', 'pay') },
};
