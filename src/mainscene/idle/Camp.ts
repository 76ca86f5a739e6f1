import { MovieClip } from '../../core/anim/MovieClip';
import { TeamFigures } from '../../widgets/heroes/TeamFigures';

/** Places around the fire, the leader's next to it. */
const spots = [
  { x: 92, y: -219, size: -0.8 },
  { x: -120, y: -217, size: 0.8 },
  { x: 172, y: -209, size: -0.8 },
];

/** The camp where the player's heroes rest with what idle time has brought. */
export class Camp extends TeamFigures {
  constructor() {
    super();
    this.addChild(new MovieClip('guaji'));
  }

  show(): void {
    this.place(spots, 'daiji');
  }
}
