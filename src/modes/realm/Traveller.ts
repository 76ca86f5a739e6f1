import type { MovieClip } from '../../core/anim/MovieClip';
import { UIUtil } from '../../core/util/UIUtil';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { setProps } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';

const FIGURE_SCALE = 0.8;

/** The player's figure on the map, with a pale light below it. */
export class Traveller extends Component {
  private figure?: MovieClip;
  private runs = false;

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  /** Updates the figure if the player has changed it. */
  dress(): void {
    const before = this.figure;
    if (!before) this.addChild(setProps(new Image(), { source: '263_json.here', x: -80, y: -54 }));
    this.figure = UIUtil.showMc(this, getMovieClipStr(RoleData.instance.pictureId), {
      name: 'figure',
      scale: FIGURE_SCALE,
    });
    if (this.figure !== before) this.runs = false;
  }

  /** Turns the figure towards a place to the left or right. */
  face(x: number): void {
    if (x !== this.x && this.figure) this.figure.scale.x = x > this.x ? FIGURE_SCALE : -FIGURE_SCALE;
  }

  run(runs = true): void {
    if (runs !== this.runs) this.figure?.gotoAndPlay(runs ? 'paobu' : 'daiji');
    this.runs = runs;
  }
}
