import { Graphics } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { draw } from '../../engine/component';
import { TeamFigures } from '../../widgets/heroes/TeamFigures';

/** Places around the fire. The leader's is next to it. */
const spots = [
  { x: 92, y: -219, size: -0.8 },
  { x: -120, y: -217, size: 0.8 },
  { x: 172, y: -209, size: -0.8 },
];

/** The dark sky that players see before the camp has loaded. */
const NIGHT = { x: -298, y: -432, width: 596, height: 262, color: '#27386e' };

/** The camp where the player's heroes rest, behind the idle rewards. */
export class Camp extends TeamFigures {
  constructor() {
    super();
    const { x, y, width, height, color } = NIGHT;
    draw(this, new Graphics().roundRect(x, y, width, height, 14).fill(color));
    this.addChild(new MovieClip('guaji'));
  }

  show(): void {
    this.place(spots, 'daiji');
  }
}
