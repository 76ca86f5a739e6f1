import { Graphics, type Rectangle, Text } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { assign } from '../../engine/assign';
import { type Box, boxOf, covered, shared } from '../../engine/box';
import { Button } from '../../engine/button';
import { Component, draw, TAP } from '../../engine/component';
import { framesOf } from '../../engine/sight';
import { Stage } from '../../engine/stage';
import { tween } from '../../engine/tween';

/** Rims of light around a part: how far out, how wide, how strong. The inner one is seen on paper, too. */
const rims: [grow: number, stroke: number, color: number, alpha: number][] = [
  [16, 14, 0xffe27a, 0.22],
  [8, 12, 0xffe27a, 0.42],
  [2, 6, 0xffb428, 1],
];
const CORNER_RADIUS = 16;
const PULSE_TIME = 600;

/** The hand around and behind the tip of its finger. */
const [HAND_WIDTH, HAND_LENGTH] = [104, 150];
/**
 * Where on a part the finger lies, in parts of the way to its sides, and of its height towards the hand: what is written in the
 * middle stays free.
 */
const SPOTS = [
  [0, 0.3],
  [0, 0.45],
];
/** On wide parts it also lies deep beside the words, as the hand then reaches out less. */
const SPOTS_BESIDE = [
  [-1, -0.25],
  [1, -0.25],
];
const LEAST_WIDTH_BESIDE = 150;
/** Most pixels between the finger and the middle's height: on tall parts it lies near the middle. */
const MOST_DEPTH = 60;
/** What it costs the hand to come from another side than from below, and how it lies then. */
const ways = {
  below: { cost: 0, turn: 0 },
  above: { cost: 2400, turn: Math.PI },
  left: { cost: 4000, turn: Math.PI / 2 },
  right: { cost: 4000, turn: -Math.PI / 2 },
};
/** How deep it lies on a part that it reaches from the side: what is written in the middle stays free. */
const SIDE_DEPTH = 22;
/** What it costs not to point at the middle. */
const COST_ASIDE = 1600;
/** What each of its pixels costs that lies on words. */
const ON_WORDS = 3;
/** What each of them costs that lies on something else that can be tapped. */
const ON_OTHERS = 4;
/** What each of them costs that lies off the screen. */
const OFF_SCREEN = 20;

/** Place of the finger's tip, and where the hand comes from. */
interface Gesture {
  x: number;
  y: number;
  from: keyof typeof ways;
}

/**
 * Points at something that can't be mistaken for what lies beside it: light runs around it, and the finger stands on it, from
 * below or, where the hand would lie on words or other buttons, from above or from the side.
 */
export class Hand extends Component {
  private light = draw(this, new Graphics());
  private clip?: MovieClip;

  constructor(private size: number) {
    super();
    assign(this, { touchEnabled: false, touchChildren: false });
    tween(this.light).to({ alpha: 0.55 }, PULSE_TIME).to({ alpha: 1 }, PULSE_TIME).forever();
  }

  /** Lets the part shine that stands there on the stage. */
  shine(part: Rectangle): void {
    const { x, y } = this.toLocal(part);
    const { width, height } = part;
    this.light.clear();
    for (const [most, stroke, color, alpha] of rims) {
      const grow = most * this.size;
      this.light
        .roundRect(x - grow, y - grow, width + 2 * grow, height + 2 * grow, CORNER_RADIUS + grow)
        .stroke({ width: stroke * this.size, color, alpha });
    }
  }

  /** Only the light is left. */
  rest(): void {
    if (this.clip) this.clip.visible = false;
  }
  /** Taps at it, and tells whether the hand comes from above. */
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

/** The hand comes from where it hides least; from below it may hide a little more, as it looks like the player's own. */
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
  const words = framesOf((each) => each instanceof Text && !!each.text);
  // Whose sleeve lies on a neighbour seems to mean that one.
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

function handOf({ x, y, from }: Gesture, scale: number): Box {
  const [half, length] = [(HAND_WIDTH / 2) * scale, HAND_LENGTH * scale];
  if (from === 'left') return [x - length, y - half, x, y + half];
  if (from === 'right') return [x, y - half, x + length, y + half];
  return [x - half, from === 'above' ? y - length : y, x + half, from === 'above' ? y : y + length];
}
