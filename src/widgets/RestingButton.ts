import { getLanguage } from '../core/text/LanguageManager';
import { RunningTime } from '../core/time/RunningTime';
import { TimerUtil } from '../core/time/TimerUtil';
import { Button, type ButtonProps } from '../engine/button';
import { Label } from '../engine/label';
import { holder, setProps } from '../engine/skin';

const REST_SECONDS = 3;

/** A button that draws new offers. After each tap it rests for some seconds and counts them. */
class RestingButton extends Button {
  private readonly secondsLeft = setProps(new Label(), { look: 'count', right: 14, centerY: -3, visible: false });
  private wait = new RunningTime('down');
  /** The id of a text for the seconds. */
  restText?: number;

  constructor() {
    super();
    this.addChild(this.secondsLeft);
  }

  rest(): void {
    this.wait.seconds = REST_SECONDS + 1;
    TimerUtil.addFun(this.second);
    this.showLeft();
  }

  private second = (): void => {
    if (!this.wait.seconds) TimerUtil.delFun(this.second);
    this.showLeft();
  };

  private showLeft(): void {
    const { seconds } = this.wait;
    this.enabled = !seconds;
    this.secondsLeft.visible = !this.enabled;
    this.secondsLeft.text = this.restText ? getLanguage(this.restText, seconds - 1) : seconds - 1;
  }
}
export const restingButton = holder<RestingButton, ButtonProps>(RestingButton);
