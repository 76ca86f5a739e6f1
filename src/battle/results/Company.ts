import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { setProps } from '../../engine/skin';
import { ease, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { type HurtTotal, WarData } from '../WarData';

type Place = [x: number, y: number, size: number];
/**
 * Place and size of a winner. The best fighter stands in the middle, and the others stand beside and behind. `aside`
 * counts the places from the middle.
 */
const winnerAt = (aside: number): Place => [
  320 + aside * (107 - 8 * Math.abs(aside)),
  590 - 15 * Math.abs(aside),
  1.28 - 0.16 * Math.abs(aside),
];
/** Pixels that arms and wings reach to each side of a figure of normal size. */
const FIGURE_REACH = 125;
/** Height of a figure of normal size, in pixels. */
const FIGURE_HEIGHT = 190;
/** Scale of the figures by their number, so that the screen's edges cut off none. */
const nearness = (count: number): number => (count > 5 ? 0.9 : count > 3 ? 1 : 1.3);
const winners = (count: number): Place[] =>
  Array.from({ length: count }, (_, k) => {
    const steps = count % 2 ? Math.ceil(k / 2) : Math.floor(k / 2) + 0.5;
    const [x, y, size] = winnerAt(k % 2 ? steps : -steps);
    const near = nearness(count);
    return [320 + (x - 320) * near, y, size * near];
  });
/**
 * Where there is room above the winners, the best three stand large in front, and the others between them on a step.
 */
const FRONT: Place[] = [
  [320, 590, 1.5],
  [168, 574, 1.36],
  [472, 574, 1.36],
];
const BACK_ROW = { y: 150, apart: 122, size: 1.14 };
/** Half of the width of the stage on which winners stand, and the part of it that each of the outermost heroes needs. */
const STAGE = { reach: 284, foot: 84 };
/** How many times as wide as usual the steps have to be, so that the whole back row stands on them. */
const breadthFor = (count: number): number =>
  Math.max(1, (((count - FRONT.length - 1) / 2) * BACK_ROW.apart + STAGE.foot) / STAGE.reach);
const onSteps = (count: number): Place[] =>
  Array.from({ length: count }, (_, k) => {
    const aside = k - FRONT.length - (count - FRONT.length - 1) / 2;
    return FRONT[k] ?? [320 + aside * BACK_ROW.apart, 590 - BACK_ROW.y, BACK_ROW.size];
  });
/** Losers stand close together and look at each other. */
const HUDDLE: Place[] = [
  [320, 590, 1.3],
  [142, 576, 1.2],
  [498, 576, -1.2],
  [218, 476, 1.08],
  [422, 476, -1.08],
  [320, 382, 0.98],
];
const losers = (count: number): Place[] => {
  const places = HUDDLE.slice(0, count);
  const across = places.map(([x]) => x);
  const aside = 320 - (Math.min(...across) + Math.max(...across)) / 2;
  return places.map(([x, y, size]) => [x + aside, y, size]);
};

const best = ({ hurt }: HurtTotal, { hurt: other }: HurtTotal) => other - hurt;

/** The ground under the heroes, after a victory (`true`) or a defeat. */
const grounds = {
  true: { source: '102_json.stage', x: 36, y: 526 },
  false: { source: '102_json.puddle', x: 30, y: 520 },
};

/** Lets a figure leap up from behind the paper, the best first. */
function leapUp(figure: MovieClip, k: number): void {
  figure.pivot.y = -PICTURE_DEPTH;
  tween(figure.pivot)
    .wait(70 * k)
    .to({ y: 0 }, 300, ease.backOut);
}
const PICTURE_DEPTH = 190;

/** The player's fighters below the result: they jump for joy, or hang their heads. */
export class Company extends Component {
  /** Pixels from the middle to the outermost edge of a figure or of the ground. */
  reach = 0;
  /** Pixels from the feet of the first figure to the highest head. */
  tall = 0;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  /** `isHigh` tells whether there is room above the winners. */
  show(won: boolean, isHigh: boolean): void {
    this.clear();
    // A skipped fight has no figures of its own, and those of the idle fight behind it may be outdated. So the heroes
    // of the line-up stand here.
    const { isPast, hurtList } = WarData.instance;
    const fighters = isPast ? [] : Object.values(hurtList).filter(({ camp }) => camp === 0);
    const pics = fighters.length ? fighters.sort(best).map(({ pic }) => pic) : RoleData.instance.figures;
    const ground = grounds[`${won}`];
    // A fourth hero alone on the steps would be hidden behind the best one, so that four stand in a row.
    const isStepped = isHigh && pics.length !== FRONT.length + 1;
    const steps = won && isStepped && pics.length > FRONT.length ? [BACK_ROW.y, 0] : [0];
    const breadth = steps.length > 1 ? breadthFor(pics.length) : 1;
    for (const step of steps)
      setProps(this.addChild(new Image()), {
        ...ground,
        x: 320 + (ground.x - 320) * breadth,
        y: ground.y - step,
        scaleX: breadth,
      });
    const places = won ? (isStepped ? onSteps : winners)(pics.length) : losers(pics.length);
    this.reach = Math.max(
      STAGE.reach,
      ...places.map(([x, , size]) => Math.abs(x - 320) + FIGURE_REACH * Math.abs(size)),
    );
    this.tall = Math.max(0, ...places.map(([, y, size]) => 590 - y + FIGURE_HEIGHT * Math.abs(size)));
    for (const [k, [x, y, size]] of [...places.entries()].reverse()) {
      const figure = this.addChild(new MovieClip(pics[k]));
      figure.position.set(x, y);
      figure.scale.set(size, Math.abs(size));
      // Each figure starts at another point, as it would look odd if all jumped together.
      figure.gotoAndPlay(won ? 'shengli' : 'shoushang', (k * 0.37) % 1, 0);
      if (won) leapUp(figure, k);
    }
  }

  clear(): void {
    for (const part of [...this.children]) part.destroy();
  }
}
