import { MovieClip } from '../../core/anim/MovieClip';
import { RoleData } from '../../player/RoleData';
import { TeamFigures } from '../heroes/TeamFigures';

const COUNT = 3;
const [SIZE, STEP] = [0.42, 60];

/** The player's heroes, who run from fight to fight until the player ends that. */
export class Runners extends TeamFigures {
  constructor() {
    super();
    this.addChild(new MovieClip('zdzdou'));
    this.on('added', () => this.show());
  }

  show(): void {
    const count = Math.min(RoleData.instance.figures.length, COUNT);
    const spots = Array.from({ length: count }, (_, k) => ({ x: (k - (count - 1) / 2) * STEP, y: 0, size: SIZE }));
    this.place(spots, 'paobu');
  }
}
