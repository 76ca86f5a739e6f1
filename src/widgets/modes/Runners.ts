import { MovieClip } from '../../core/anim/MovieClip';
import { RoleData } from '../../player/RoleData';
import { TeamFigures } from '../heroes/TeamFigures';

const COUNT = 3;
const [SIZE, STEP] = [0.42, 60];

/** The player's heroes, who run from fight to fight until the player ends that. */
export class Runners extends TeamFigures {
  private pics = '';

  constructor() {
    super();
    this.on('added', () => this.show());
  }

  show(): void {
    const pics = RoleData.instance.figures.slice(0, COUNT);
    if (pics.join() === this.pics) return;
    this.pics = pics.join();
    this.clear();
    this.addChild(new MovieClip('zdzdou'));
    const spots = pics.map((_, k) => ({ x: (k - (pics.length - 1) / 2) * STEP, y: 0, size: SIZE }));
    this.place(spots, 'paobu');
  }
}
