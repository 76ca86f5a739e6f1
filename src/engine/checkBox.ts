import { assign } from './assign';
import { type ButtonProps, ToggleButton } from './button';
import { part } from './skin';
import { type ButtonLook, theme } from './theme';

const BOX = 40;
const GAP = 8;

/** A box to tick with a text to its right. A tap on either ticks it. */
export class CheckBox extends ToggleButton {
  protected override get looks(): Partial<ButtonLook> {
    return { up: theme.checkBox?.off, selected: theme.checkBox?.on, text: 'body', ...this.own };
  }

  protected override arrange(): void {
    assign(this.picture, { width: BOX, height: BOX });
    this.caption.pin({ left: BOX + GAP, centerY: 0 });
  }

  protected override contentSize() {
    return { width: this.text ? BOX + GAP + this.caption.width : BOX, height: BOX };
  }
}

export const checkBox = part<CheckBox, ButtonProps>(CheckBox);
