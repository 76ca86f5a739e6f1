import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';

/** Where the first ones of the line-up walk to and fro, and how long they stop at the ends. */
const walks = [
  { from: 424, to: 588, y: 766, rest: 2400 },
  { from: 596, to: 470, y: 796, rest: 3700 },
  { from: 410, to: 580, y: 968, rest: 3100 },
];
const SIZE = 0.44;
/** Milliseconds for each step of the stage. */
const PACE = 17;

/** The player's heroes, who take the air in the city. */
export class Strollers extends Component {
  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  show(): void {
    this.clear();
    for (const [k, { from, to, y, rest }] of walks.entries()) {
      const pic = RoleData.instance.getFightUnit(k + 1)?.pic;
      if (!pic) continue;
      const figure = this.addChild(new MovieClip(pic));
      figure.position.set(from, y);
      figure.scale.set(SIZE);
      const stand = () => figure.gotoAndPlay('daiji', 0, 0);
      const leaveFor = (end: number) => () => {
        figure.scale.x = Math.sign(end - figure.x) * SIZE;
        figure.gotoAndPlay('paobu', 0, 0);
      };
      const ms = Math.abs(to - from) * PACE;
      tween<MovieClip>(figure)
        .call(leaveFor(to))
        .to({ x: to }, ms)
        .call(stand)
        .wait(rest)
        .call(leaveFor(from))
        .to({ x: from }, ms)
        .call(stand)
        .wait(rest)
        .forever();
    }
  }

  clear(): void {
    for (const figure of [...this.children]) figure.destroy();
  }
}
