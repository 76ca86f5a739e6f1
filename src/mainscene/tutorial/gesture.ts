import { type Container, Rectangle, Text } from 'pixi.js';
import { type Box, shared } from '../../engine/box';
import { Button } from '../../engine/button';
import { isShown, walk } from '../../engine/sight';
import { Stage } from '../../engine/stage';

/** Size of the hand, from the tip of its finger to its sleeve. */
const [HAND_WIDTH, HAND_HEIGHT] = [108, 132];
/** How far beside the middle of a part the finger points, in parts of its width: the word on it stays free. */
const ASIDE = 0.3;
/** The same for the edge of a part that is wide enough for it: what stands below stays free, too. */
const NEAR_EDGE = 0.45;
const LEAST_WIDTH_FOR_EDGE = 150;
/** How far above or below the middle it points, in parts of the height: a little, or deep in the part. */
const OFF_MIDDLE = 0.2;
const DEEP_OFF_MIDDLE = 0.4;
/** What it costs the hand to come from above. */
const COST_FROM_ABOVE = 2400;
/** What each of its pixels costs that lies on words. */
const ON_WORDS = 3;
/** What each of them costs that lies on other buttons. */
const ON_BUTTONS = 4;
/** What each of them costs that lies off the screen. */
const OFF_SCREEN = 20;

/** Place of the finger's tip, and where the hand comes from. */
interface Gesture {
  x: number;
  y: number;
  isLeft: boolean;
  isAbove: boolean;
}

/**
 * The hand comes from where it hides least of what is written. From below it may hide a little: from above it hides
 * pictures.
 */
export function gestureAt(part: Rectangle, scale: number, isLeft = false): Gesture {
  const asides = part.width > LEAST_WIDTH_FOR_EDGE ? [NEAR_EDGE, ASIDE] : [ASIDE, NEAR_EDGE];
  const ways = [false, true].flatMap((isAbove) =>
    // Deep in the part it may leave what lies before it free.
    [OFF_MIDDLE, -OFF_MIDDLE, -DEEP_OFF_MIDDLE].flatMap((depth) =>
      [isLeft, !isLeft].flatMap((isLeft) =>
        asides.map((aside): Gesture => {
          const tip = tipOn(part, isLeft ? -aside : aside, isAbove ? -depth : depth);
          return { ...tip, isLeft, isAbove };
        }),
      ),
    ),
  );
  const words = shownWords();
  // Whose sleeve lies on a neighbour seems to mean that one.
  const neighbours = framesOf((each) => each instanceof Button).filter((box) => !shared(box, boxOf(part)));
  const screen = new Rectangle(0, 0, Stage.instance.width, Stage.instance.height);
  const costs = ways.map((way) => {
    const hand = handOf(way, scale);
    const cost =
      OFF_SCREEN * (hand.width * hand.height - shared(boxOf(hand), boxOf(screen))) +
      (way.isAbove ? COST_FROM_ABOVE * scale : 0);
    return cost + ON_WORDS * covered(boxOf(hand), words) + ON_BUTTONS * covered(boxOf(hand), neighbours);
  });
  return ways[costs.indexOf(Math.min(...costs))];
}

/** How much of what is written on the screen lies in a frame. */
export const wordsIn = (frame: Rectangle): number => covered(boxOf(frame), shownWords());

const framesOf = (isMeant: (part: Container) => boolean): Box[] =>
  [...walk(Stage.instance)].flatMap((part) =>
    isMeant(part) && isShown(part) ? [boxOf(part.getBounds().rectangle)] : [],
  );
const shownWords = (): Box[] => framesOf((part) => part instanceof Text && !!part.text);
const covered = (frame: Box, boxes: Box[]): number => boxes.reduce((sum, box) => sum + shared(frame, box), 0);

const tipOn = ({ x, y, width, height }: Rectangle, aside: number, depth: number): { x: number; y: number } => ({
  x: x + width * (0.5 + aside),
  y: y + height * (0.5 + depth),
});

function handOf({ x, y, isLeft, isAbove }: Gesture, scale: number): Rectangle {
  const [width, height] = [HAND_WIDTH * scale, HAND_HEIGHT * scale];
  return new Rectangle(isLeft ? x - width : x, isAbove ? y - height : y, width, height);
}

const boxOf = ({ left, top, right, bottom }: Rectangle): Box => [left, top, right, bottom];
