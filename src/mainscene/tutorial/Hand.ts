import { Graphics, Rectangle, Text } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { assign } from '../../engine/assign';
import { type Box, boxOf, covered, shared } from '../../engine/box';
import { Button } from '../../engine/button';
import { Component, draw, TAP } from '../../engine/component';
import { framesOf } from '../../engine/sight';
import { Stage } from '../../engine/stage';
import { tween } from '../../engine/tween';

/** Rims of light around a part: pixels outwards, width, colour and alpha. The inner rim is also visible on paper. */
const rims: [grow: number, stroke: number, color: number, alpha: number][] = [
  [16, 14, 0xffe27a, 0.22],
  [8, 12, 0xffe27a, 0.42],
  [2, 6, 0xffb428, 1],
];
/** Pixels from a part's edge to the end of its light. */
const GLOW_WIDTH = 23;
const CORNER_RADIUS = 16;
/** The part of its height by which the light's edge moves at most, so as not to cross words. */
const MOST_CUT = 0.2;
const PULSE_TIME = 600;

/** Size of the hand in pixels, from the tip of its finger. */
const [HAND_WIDTH, HAND_LENGTH] = [104, 150];
/**
 * Places that the finger tries on a part: the share of the way from the middle to the side, and the share of the part's
 * height towards the hand. They keep the words in the middle free. With the last one the hand lies on the part's
 * picture, and not on what is beside the part.
 */
const SPOTS = [
  [0, 0.3],
  [0, 0.45],
  [0, -0.15],
];
/** Further places on wide parts, beside the words. The hand covers less around the part there. */
const SPOTS_BESIDE = [
  [-1, -0.25],
  [1, -0.25],
];
const LEAST_WIDTH_BESIDE = 150;
/** Most pixels between the finger and the middle of the part's height. */
const MOST_DEPTH = 60;
/** The sides from which the hand can come, with what each costs and how far the hand is turned. */
const ways = {
  below: { cost: 0, turn: 0 },
  above: { cost: 2400, turn: Math.PI },
  left: { cost: 4000, turn: Math.PI / 2 },
  right: { cost: 4000, turn: -Math.PI / 2 },
};
/** Pixels between a part's edge and a finger that comes from that side. The words in the middle stay free. */
const SIDE_DEPTH = 22;
/** Cost of a finger that isn't on the middle. */
const COST_ASIDE = 1600;
/** Cost of each square pixel of words that the hand covers. */
const ON_WORDS = 8;
/** Cost of each square pixel of other tappable parts that the hand covers. */
const ON_OTHERS = 4;
/** Cost of each square pixel of the hand that is off the screen. */
const OFF_SCREEN = 20;

/** Place of the finger's tip, and the side from which the hand comes. */
interface Gesture {
  x: number;
  y: number;
  from: keyof typeof ways;
}

/**
 * Points at one part so that players can't mean its neighbours. A light runs around the part, and a finger points at it
 * from below. If the hand would cover words or other buttons there, it points from above or from a side.
 */
export class Hand extends Component {
  private light = draw(this, new Graphics());
  private clip?: MovieClip;

  constructor(private size: number) {
    super();
    assign(this, { touchEnabled: false, touchChildren: false });
    tween(this.light).to({ alpha: 0.55 }, PULSE_TIME).to({ alpha: 1 }, PULSE_TIME).forever();
  }

  /** Shows the light around a part of the stage. */
  shine(part: Rectangle): void {
    const frame = besideWords(part, GLOW_WIDTH * this.size);
    const { width, height } = frame;
    const { x, y } = this.toLocal(frame);
    this.light.clear();
    for (const [most, stroke, color, alpha] of rims) {
      const grow = most * this.size;
      this.light
        .roundRect(x - grow, y - grow, width + 2 * grow, height + 2 * grow, CORNER_RADIUS + grow)
        .stroke({ width: stroke * this.size, color, alpha });
    }
  }

  /** Hides the hand, and leaves the light. */
  rest(): void {
    if (this.clip) this.clip.visible = false;
  }
  /** Lets the hand tap at a part. Returns whether the hand comes from above. */
  tap(part: Rectangle, isMirrored = false): boolean {
    const { from, ...tip } = gestureAt(part, this.size);
    const isAbove = from === 'above';
    const clip = this.clipOf(isMirrored ? 'guide_2' : 'guide_1');
    if (!clip.visible) clip.gotoAndPlay('daiji', 0, 0);
    clip.visible = true;
    clip.position.copyFrom(this.toLocal(tip));
    clip.scale.set(isAbove ? -this.size : this.size, this.size);
    clip.rotation = ways[from].turn;
    return isAbove;
  }
  private clipOf(res: string): MovieClip {
    if (this.clip?.res === res) return this.clip;
    this.clip?.destroy();
    this.clip = this.addChild(new MovieClip(res));
    this.clip.visible = false;
    return this.clip;
  }
}

/**
 * A part's frame. Its upper and lower edge move inwards if they would cross a neighbour's words, so that a light of the
 * width `glow` covers none of them.
 */
function besideWords({ left, top, right, bottom, height }: Rectangle, glow: number): Rectangle {
  const most = MOST_CUT * height;
  let [upper, lower] = [top, bottom];
  for (const [from, high, to, low] of wordsOnScreen()) {
    if (from >= right || to <= left) continue;
    if (high < top && low > top && low < top + most) upper = Math.max(upper, low + glow);
    if (low > bottom && high < bottom && high > bottom - most) lower = Math.min(lower, high - glow);
  }
  return new Rectangle(left, upper, right - left, lower - upper);
}

/**
 * Finds the place and direction of the hand in which it covers least. From below it may cover a little more, because it
 * looks like the player's own hand there.
 */
function gestureAt(part: Rectangle, scale: number): Gesture {
  const [x, y] = [part.x + part.width / 2, part.y + part.height / 2];
  const side = (part.width - HAND_WIDTH * scale) / 2;
  const spots = part.width < LEAST_WIDTH_BESIDE ? SPOTS : [...SPOTS, ...SPOTS_BESIDE];
  const upright = (['below', 'above'] as const).flatMap((from) =>
    spots.map(([aside, share]): Gesture => {
      const depth = Math.min(share * part.height, MOST_DEPTH);
      return { x: x + aside * side, y: y + (from === 'above' ? -depth : depth), from };
    }),
  );
  const gestures: Gesture[] = [
    ...upright,
    { x: part.left + SIDE_DEPTH, y, from: 'left' },
    { x: part.right - SIDE_DEPTH, y, from: 'right' },
  ];
  const words = wordsOnScreen();
  // A hand that covers a neighbour seems to point at that one.
  const neighbours = framesOf((each) => each instanceof Button || each.listenerCount(TAP) > 0).filter(
    (box) => !shared(box, boxOf(part)),
  );
  const screen: Box = [0, 0, Stage.instance.width, Stage.instance.height];
  const costs = gestures.map((gesture) => {
    const hand = handOf(gesture, scale);
    const lost = HAND_WIDTH * HAND_LENGTH * scale ** 2 - shared(hand, screen);
    const isAside = gesture.x !== x && upright.includes(gesture);
    const cost = OFF_SCREEN * lost + (ways[gesture.from].cost + (isAside ? COST_ASIDE : 0)) * scale;
    return cost + ON_WORDS * covered(hand, words) + ON_OTHERS * covered(hand, neighbours);
  });
  return gestures[costs.indexOf(Math.min(...costs))];
}

const wordsOnScreen = (): Box[] => framesOf((each) => each instanceof Text && !!each.text);

function handOf({ x, y, from }: Gesture, scale: number): Box {
  const [half, length] = [(HAND_WIDTH / 2) * scale, HAND_LENGTH * scale];
  if (from === 'left') return [x - length, y - half, x, y + half];
  if (from === 'right') return [x, y - half, x + length, y + half];
  return [x - half, from === 'above' ? y - length : y, x + half, from === 'above' ? y : y + length];
}
