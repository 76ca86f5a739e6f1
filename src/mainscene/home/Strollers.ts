import { tween } from '../../engine/tween';
import { TeamFigures } from '../../widgets/heroes/TeamFigures';

const STROLLER_SCALE = 0.44;
/** Ways on which the first heroes of the line-up walk through the city, and how long they stop at both ends. */
const walks = [
  { x: 424, to: 588, y: 766, size: STROLLER_SCALE, rest: 2400 },
  { x: 596, to: 470, y: 796, size: STROLLER_SCALE, rest: 3700 },
  { x: 418, to: 486, y: 862, size: STROLLER_SCALE, rest: 3100 },
];
/** Milliseconds that a hero takes for each pixel of the way. */
const MS_PER_PIXEL = 17;

/** The player's heroes, who walk through the city. */
export class Strollers extends TeamFigures {
  show(): void {
    for (const [k, figure] of this.place(walks, 'daiji').entries()) {
      const { x, to, rest } = walks[k];
      figure.smooth();
      const stand = () => figure.gotoAndPlay('daiji', 0, 0);
      const leaveFor = (end: number) => () => {
        figure.scale.x = Math.sign(end - figure.x) * STROLLER_SCALE;
        figure.gotoAndPlay('paobu', 0, 0);
      };
      const ms = Math.abs(to - x) * MS_PER_PIXEL;
      tween(figure)
        .call(leaveFor(to))
        .to({ x: to }, ms)
        .call(stand)
        .wait(rest)
        .call(leaveFor(x))
        .to({ x }, ms)
        .call(stand)
        .wait(rest)
        .forever();
    }
  }
}
