import { TimerUtil } from '../core/time/TimerUtil';
import { Button, type ButtonProps } from '../engine/button';
import { Label } from '../engine/label';
import { holder, setProps } from '../engine/skin';

const PAUSE = 3;

/** Asks for others to choose from: after each time it rests for some seconds, and counts them. */
export class RestingButton extends Button {
  private readonly cdLb = setProps(new Label(), { look: 'count', right: 14, centerY: -3, visible: false });
  private left = 0;

  constructor() {
    super();
    this.addChild(this.cdLb);
  }

  rest(): void {
    this.left = PAUSE;
    TimerUtil.addFun(this.second);
    this.showLeft();
  }

  private second = (): void => {
    this.left--;
    if (this.left < 0) TimerUtil.delFun(this.second);
    this.showLeft();
  };

  private showLeft(): void {
    this.enabled = this.left < 0;
    this.cdLb.visible = !this.enabled;
    this.cdLb.text = this.left;
  }
}
export const restingButton = holder<RestingButton, ButtonProps>(RestingButton);
