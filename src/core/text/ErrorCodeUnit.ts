import type { ColorSource } from 'pixi.js';
import { assign } from '../../engine/assign';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { RichLabel } from '../../engine/richLabel';
import { Stage } from '../../engine/stage';
import { ease, stopTweens, tween } from '../../engine/tween';
import { askFeatures } from '../feature';

export interface ToastLooks {
  color?: ColorSource;
  size?: number;
  /** Where the text begins; without an x it stands in the middle. It leaves the screen with the view `in`. */
  at?: { x?: number; y: number; in?: Component };
}

/**
 * Least width of a toast's ground, so that toasts of one moment join to a board; and how far it reaches beyond the
 * text.
 */
const LEAST_WIDTH = 300;
const TEXT_MARGIN = { x: 50, y: 3 };
/** Longest line of a toast. Longer texts go on in another one. */
const MOST_WIDTH = 540;
/** Room between a toast and what stands beside it. */
const MARGIN = 10;
/** Least distance from one toast to the next. */
const LEAST_HEIGHT = 33;
/** Where the first toast of a column stands. */
const COLUMN_TOP = 400;

/** One toast: a short text above everything that rises, waits and fades. Taps go through it. */
export class ErrorCodeUnit extends Component {
  /** How many toasts are on the screen. Popups that toasts have to stay above ask for it. */
  static get idx(): number {
    return ErrorCodeUnit.shown.length;
  }
  private static get shown(): ErrorCodeUnit[] {
    return Stage.instance.children.filter((child) => child instanceof ErrorCodeUnit);
  }

  /** Takes toasts with the text off the screen. */
  static take(markup: string): void {
    for (const toast of ErrorCodeUnit.shown) if (toast.markup === markup) toast.end();
  }

  /** Height that the toast takes up in the column. */
  readonly room: number;
  /** Where the toast began, if it stands in the column. */
  private column?: number;
  private layer: Component;

  /** Texts that rise from the thing they belong to may lie on it without a ground. */
  constructor(
    private markup: string,
    hasGround: boolean,
    { color = '#ffffff', size = 22, at }: ToastLooks = {},
  ) {
    super();
    this.label = 'toast';
    this.eventMode = 'none';
    const text = new RichLabel();
    text.setLooks({ size, color, bold: true, stroke: hasGround ? 2 : 4, align: 'center' });
    text.markup = markup;
    const screen = askFeatures('roomForToasts') ?? Stage.instance.width;
    const room = Math.min(MOST_WIDTH, screen - 2 * (TEXT_MARGIN.x + MARGIN));
    if (text.textWidth > room) text.width = room;
    this.room = Math.max(LEAST_HEIGHT, text.height + 2 * TEXT_MARGIN.y);
    if (hasGround) {
      const width = Math.max(LEAST_WIDTH, text.width + 2 * TEXT_MARGIN.x);
      const place = { x: (text.width - width) / 2, y: (text.height - this.room) / 2 };
      this.addChild(assign(new Image(), { source: 'ui_13', ...place, width, height: this.room }));
    }
    this.addChild(text);
    this.x = at?.x || (screen - text.width) / 2;
    this.y = at?.y ?? this.freePlace();
    this.layer = at?.in ?? Stage.instance;
  }

  /**
   * A free place below the messages that came at the same time. Older ones have risen; if there is no room, the first
   * of them goes.
   */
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
      .call(() => this.end());
  }

  private end(): void {
    stopTweens(this);
    this.destroy({ children: true });
  }
}
