import type { Picture } from '../../tools/pack/sheet';
import { INK } from './brush/colour';
import { line, pen, rect, rod, solid } from './brush/ink';
import { rays } from './brush/light';
import { at, type Drawing, over } from './brush/place';
import { button, check, type Kind, medal, roundButton } from './kit/buttons';
import { BLUE, CREAM, GAIN, GREEN, RED } from './kit/colours';
import { tab } from './kit/frame';
import { redDot, stamp, starMark } from './kit/marks';
import { picture } from './kit/pictures';

const square = (size: number, ...body: Drawing[]): Picture => ({ width: size, height: size, body: over(body) });

/** A wide button. When it is pressed, its face sinks into its edge. */
const wide = (kind: Kind, isDown = false): Picture => ({
  width: 84,
  height: 64,
  borders: { left: 34, right: 34, top: 28, bottom: 32 },
  body: button(kind, isDown),
});
const both = (kind: Kind) => ({ [kind]: wide(kind), [`${kind}Down`]: wide(kind, true) });

/** A round button with a sign on it. */
const round = (size: number, kind: Kind, sign: Parameters<typeof roundButton>[4]): Picture =>
  square(size, at(size / 2, size * 0.47, roundButton(0, 0, 28, kind, sign), size / 60));

const hung = (isOn: boolean): Picture => ({
  width: 84,
  height: 64,
  borders: { left: 32, right: 32, top: 10, bottom: 28 },
  body: at(0, 2, tab(84, 60, isOn)),
});

/** The coloured plate behind a short word in the corner of a cell or button. */
const badge = (color: string): Picture => ({
  width: 44,
  height: 28,
  borders: { left: 14, right: 14, top: 12, bottom: 12 },
  body: rect(1.5, 1.5, 41, 25, 8, color, pen(3)),
});

export const buttons: Record<string, Picture> = {
  ...both('main'),
  ...both('claim'),
  ...both('second'),
  ...both('pay'),
  buttonOff: wide('off'),
  tab: hung(false),
  tabOn: hung(true),
  back: round(60, 'main', 'back'),
  close: round(52, 'main', 'close'),
  home: round(60, 'pay', 'home'),
  help: round(52, 'second', 'help'),
  plus: round(40, 'claim', 'plus'),
  minus: round(40, 'second', 'minus'),
  left: round(52, 'pay', 'back'),
  right: round(52, 'pay', 'next'),
  soundOn: round(52, 'second', 'sound'),
  soundOff: round(52, 'off', 'mute'),
};

export const marks: Record<string, Picture> = {
  dot: square(24, redDot(12, 12)),
  checkOff: square(40, check(3, 3, false)),
  checkOn: square(40, check(3, 3, true)),
  star: square(34, starMark(17, 18, 34)),
  lock: square(44, picture('lock', 22, 22, 44)),
  add: square(44, rod('M22 8V36M8 22H36', CREAM, 8)),
  /** Signs of a hero's common attack and of the great skill. */
  strike: square(56, medal(56, 'crossed-swords', 'main')),
  great: square(56, medal(56, 'star-swirl', 'second')),
  /** A tick for what is done. */
  hook: { width: 60, height: 52, body: rod('M9 27L24 42L51 9', GAIN, 10, INK, 6) },
  /** A seal over rewards that the player has already taken. */
  claimed: { width: 96, height: 70, body: at(48, 35, stamp(0, 0, '已领取'), 0.78) },
  soldOut: { width: 96, height: 58, body: at(48, 29, stamp(0, 0, '售罄'), 0.78) },
  /** An arrow from a value to the next one. */
  next: { width: 34, height: 24, body: line('M4 12H28M19 4L29 12L19 20', '#8a5a32', 5) },
  /** An arrow that shows that a list goes on below. */
  more: { width: 30, height: 20, body: solid('M3 3H27L15 17Z', RED, { shade: 2 }) },
  hourglass: square(30, picture('hourglass', 15, 15, 30)),
  /** An arrow on things that the player can improve now. */
  raise: { width: 36, height: 40, body: solid('M18 3L33 19H25V37H11V19H3Z', GREEN, { shade: 3 }) },
  badgeRed: badge(RED),
  badgeGreen: badge(GREEN),
  badgeBlue: badge(BLUE),
  /** Rays behind a reward. Windows stretch them to four times this size, at which their edges are still clean. */
  rays: square(240, rays(120, 120, 119, '#ffdf7a', 0.9, 12)),
};
