import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { RoleData } from '../../player/RoleData';

/** Around the fire, the leader next to it. */
const places = [
  [92, -219],
  [-120, -217],
  [172, -209],
] as const;
const SIZE = 0.8;

/** Where the player's heroes rest with what idle time has brought. */
export class Camp extends Component {
  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  show(): void {
    for (const part of [...this.children]) part.destroy();
    this.addChild(new MovieClip('guaji'));
    const { figures } = RoleData.instance;
    for (const [k, [x, y]] of places.slice(0, figures.length).entries()) {
      const figure = this.addChild(new MovieClip(figures[k]));
      figure.position.set(x, y);
      figure.scale.set(x > 0 ? -SIZE : SIZE, SIZE);
      figure.gotoAndPlay('daiji', (k * 0.37) % 1, 0);
    }
  }
}
