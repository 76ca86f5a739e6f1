import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { RoleData } from '../../player/RoleData';

/** Who runs there: the first of the line-up. */
const COUNT = 3;
const [SIZE, STEP] = [0.42, 60];

/** The player's heroes, who run from fight to fight until somebody ends that. */
export class Runners extends Component {
  private pics = '';

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.on('added', () => this.show());
  }

  show(): void {
    const pics = RoleData.instance.figures.slice(0, COUNT);
    if (pics.join() === this.pics) return;
    this.pics = pics.join();
    for (const part of [...this.children]) part.destroy();
    this.addChild(new MovieClip('zdzdou'));
    for (const [k, pic] of pics.entries()) {
      const figure = this.addChild(new MovieClip(pic));
      figure.position.set((k - (pics.length - 1) / 2) * STEP, 0);
      figure.scale.set(SIZE);
      // Who runs in step looks drilled.
      figure.gotoAndPlay('paobu', (k * 0.37) % 1, 0);
    }
  }
}
