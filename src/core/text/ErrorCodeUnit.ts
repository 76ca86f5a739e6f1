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

/**
 * Least width of a toast's ground. Toasts that appear together look like one board then. `TEXT_MARGIN` is the space
 * around the text.
 */
const LEAST_WIDTH = 300;
const TEXT_MARGIN = { x: 50, y: 3 };
/** Most width of a line. Longer texts wrap. */
const MOST_WIDTH = 540;
const LEAST_HEIGHT = 33;
/** Top of the first toast in the column. */
const COLUMN_TOP = 400;

/** A toast: a short text that rises, waits and fades above everything else. Taps pass through it. */
export class ErrorCodeUnit extends Component {
  /** How many toasts are on the screen. Some popups ask for this, as they must not cover toasts. */
  static get idx(): number {
    return ErrorCodeUnit.shown.length;
  }
  private static get shown(): ErrorCodeUnit[] {
    return Stage.instance.children.filter((child) => child instanceof ErrorCodeUnit);
  }

  /** Height of the toast in the column. */
  readonly room: number;
  /** Where the toast began to rise, if it belongs to the column. */
  private column?: number;
  private layer: Component;

  constructor(markup: string, hasGround: boolean, { color = '#ffffff', size = 22, at }: ToastLooks = {}) {
    super();
    this.label = 'toast';
    this.eventMode = 'none';
    const text = new RichLabel();
    text.setLooks({ size, color, bold: true, stroke: hasGround ? 2 : 4, align: 'center' });
    text.markup = markup;
    if (text.textWidth > MOST_WIDTH) text.width = MOST_WIDTH;
    this.room = Math.max(LEAST_HEIGHT, text.height + 2 * TEXT_MARGIN.y);
    if (hasGround) {
      const width = Math.max(LEAST_WIDTH, text.width + 2 * TEXT_MARGIN.x);
      const place = { x: (text.width - width) / 2, y: (text.height - this.room) / 2 };
      this.addChild(assign(new Image(), { source: 'ui_13', ...place, width, height: this.room }));
    }
    this.addChild(text);
    this.x = at?.x || (Stage.instance.width - text.width) / 2;
    this.y = at?.y ?? this.freePlace();
    this.layer = at?.in ?? Stage.instance;
  }

  /** Finds the first free place in the column. Older toasts have left their places, as they rise. */
  private freePlace(): number {
    let y = COLUMN_TOP;
    const others = ErrorCodeUnit.shown.filter(({ column }) => column !== undefined);
    for (const { column = 0, room } of others.sort((a, b) => a.column! - b.column!)) {
      if (column >= y + this.room) break;
      y = Math.max(y, column + room);
    }
    this.column = y;
    return y;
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
