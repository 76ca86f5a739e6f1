import type { ColorSource } from 'pixi.js';
import { assign } from '../../engine/assign';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { RichLabel } from '../../engine/richLabel';
import { Stage } from '../../engine/stage';
import { ease, tween } from '../../engine/tween';

export interface ToastLooks {
  color?: ColorSource;
  size?: number;
  /**
   * Place of the text. Without an x, the text is centred. With `in`, it belongs to this view and disappears with it.
   */
  at?: { x?: number; y: number; in?: Component };
}

/** Pixels of the ground beside the text, and above and below it. */
const MARGIN = { x: 30, y: 3 };
/** Most width of a line. Longer texts wrap. */
const MOST_WIDTH = 540;
/** Top of the first toast. Each toast that is still on the screen moves a new one down. */
const COLUMN_TOP = 400;
const DISTANCE = 33;

/** A toast: a short text that rises, waits and fades above everything else. Taps pass through it. */
export class ErrorCodeUnit extends Component {
  /** How many toasts are on the screen. Some popups ask for this, as they must not cover toasts. */
  static get idx(): number {
    return Stage.instance.children.filter((child) => child instanceof ErrorCodeUnit).length;
  }

  private layer: Component;

  constructor(markup: string, hasGround: boolean, { color = '#ffffff', size = 22, at }: ToastLooks = {}) {
    super();
    this.label = 'toast';
    this.eventMode = 'none';
    const text = new RichLabel();
    text.setLooks({ size, color, bold: true, stroke: 2, align: 'center' });
    text.markup = markup;
    if (text.textWidth > MOST_WIDTH) text.width = MOST_WIDTH;
    if (hasGround) {
      const height = Math.max(DISTANCE, text.height + 2 * MARGIN.y);
      const place = { x: -MARGIN.x, y: (text.height - height) / 2 };
      this.addChild(assign(new Image(), { source: 'ui_13', ...place, width: text.width + 2 * MARGIN.x, height }));
    }
    this.addChild(text);
    this.x = at?.x || (Stage.instance.width - text.width) / 2;
    this.y = at?.y ?? COLUMN_TOP + DISTANCE * ErrorCodeUnit.idx;
    this.layer = at?.in ?? Stage.instance;
  }

  show(): void {
    this.layer.addChild(this);
    tween<Component>(this)
      .to({ y: this.y - 100 }, 1200, ease.quartOut)
      .wait(800)
      .to({ y: this.y - 140, alpha: 0 }, 600, ease.quartOut)
      .call(() => this.destroy({ children: true }));
  }
}
