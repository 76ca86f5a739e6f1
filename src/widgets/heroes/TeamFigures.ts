import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { RoleData } from '../../player/RoleData';

interface Spot {
  x: number;
  y: number;
  /** Scale of the figure; below 0 it looks to the left. */
  size: number;
}

/** A scene with the player's heroes, who take no taps. */
export class TeamFigures extends Component {
  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  clear(): void {
    for (const part of [...this.children]) part.destroy();
  }

  /** Places the first of the line-up, a spot each. */
  protected place(spots: readonly Spot[], animation: string): MovieClip[] {
    const { figures } = RoleData.instance;
    return spots.slice(0, figures.length).map(({ x, y, size }, k) => {
      const figure = this.addChild(new MovieClip(figures[k]));
      figure.position.set(x, y);
      figure.scale.set(size, Math.abs(size));
      // The figures don't move in step, which would look drilled.
      figure.gotoAndPlay(animation, (k * 0.37) % 1, 0);
      return figure;
    });
  }
}
