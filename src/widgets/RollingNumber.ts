import { AutoUtil } from '../core/util/AutoUtil';
import { closest } from '../engine/component';
import type { Label } from '../engine/label';
import { Stage } from '../engine/stage';
import { ease, stopTweens, tween } from '../engine/tween';

const ROLL_TIME = 500;

/** Lets a label count up or down to a new number. If the label isn't in view, it shows the number at once. */
export class RollingNumber {
  private number?: number;

  constructor(
    private label: Label,
    private format: (value: number) => string = (value) => AutoUtil.getNumberStr(value),
  ) {}

  /** The number that the label shows at the moment. */
  get shown(): number {
    return this.number ?? 0;
  }
  set shown(value: number) {
    this.number = Math.round(value);
    this.label.text = this.format(this.number);
  }

  rollTo(value: number): void {
    if (this.number === undefined || !closest(this.label, Stage)) this.show(value);
    else {
      stopTweens(this);
      tween<RollingNumber>(this).to({ shown: value }, ROLL_TIME, ease.quadOut);
    }
  }

  /** Shows a number at once. */
  show(value: number): void {
    stopTweens(this);
    this.shown = value;
  }
}
