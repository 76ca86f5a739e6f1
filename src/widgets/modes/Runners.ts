import { MovieClip } from '../../core/anim/MovieClip';
import { RoleData } from '../../player/RoleData';
import { TeamFigures } from '../heroes/TeamFigures';

const MOST_RUNNERS = 3;
const RUNNER_SCALE = 0.42;
const RUNNER_DISTANCE = 60;

/** The player's heroes, who run while automatic fights follow each other. */
export class Runners extends TeamFigures {
  private dust?: MovieClip;

  constructor() {
    super();
    this.on('added', () => this.show());
  }

  show(): void {
    // The dust is made here, as its pictures belong to the results of fights. The first screen of a new player doesn't
    // wait for those.
    this.dust ??= this.addChildAt(new MovieClip('zdzdou'), 0);
    const count = Math.min(RoleData.instance.figures.length, MOST_RUNNERS);
    // Before the player is signed in, nobody runs. The pictures would only delay the start.
    if (!count) return;
    if (!this.children.length) this.addChild(new MovieClip('zdzdou'));
    const spots = Array.from({ length: count }, (_, k) => ({
      x: (k - (count - 1) / 2) * RUNNER_DISTANCE,
      y: 0,
      size: RUNNER_SCALE,
    }));
    this.place(spots, 'paobu');
  }
}
