import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { stopTweens } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';

interface Spot {
  x: number;
  y: number;
  /** Scale of the figure. With a negative one it looks to the left. */
  size: number;
}

/** A scene with the player's heroes. They take no taps. */
export class TeamFigures extends Component {
  private figures: MovieClip[] = [];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  /** Stops the figures until the scene is shown again. */
  rest(): void {
    for (const figure of this.figures) stopTweens(figure);
  }

  /** Puts the first heroes of the line-up on the spots. Their figures are kept as long as the heroes stay the same. */
  protected place(spots: readonly Spot[], animation: string): MovieClip[] {
    this.rest();
    const heroes = RoleData.instance.figures.slice(0, spots.length);
    if (heroes.join() !== this.figures.map(({ res }) => res).join()) {
      for (const figure of this.figures) figure.destroy();
      this.figures = heroes.map((hero) => this.addChild(new MovieClip(hero)));
    }
    for (const [k, figure] of this.figures.entries()) {
      const { x, y, size } = spots[k];
      figure.position.set(x, y);
      figure.scale.set(size, Math.abs(size));
      // Each figure starts at another moment of its animation, so that they don't move in step.
      figure.gotoAndPlay(animation, (k * 0.37) % 1, 0);
    }
    return this.figures;
  }
}
