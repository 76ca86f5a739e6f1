import { MovieClip } from '../../core/anim/MovieClip';
import { RoleData } from '../../player/RoleData';
import { TeamFigures } from '../heroes/TeamFigures';

const MOST_RUNNERS = 3;
const RUNNER_SCALE = 0.42;
const RUNNER_DISTANCE = 60;

/** The player's heroes, who run from fight to fight until the player ends that. */
export class Runners extends TeamFigures {
  private dust?: MovieClip;

  constructor() {
    super();
    this.on('added', () => this.show());
  }

  show(): void {
    // It comes with the pictures of results, which a new player's first screen doesn't wait for.
    this.dust ??= this.addChildAt(new MovieClip('zdzdou'), 0);
    const count = Math.min(RoleData.instance.figures.length, MOST_RUNNERS);
    // Made before the player is in, it would bring its pictures to all who begin.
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
