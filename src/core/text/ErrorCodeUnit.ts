import type { ColorSource } from 'pixi.js';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { RichLabel } from '../../engine/richLabel';
import { Stage } from '../../engine/stage';
import { ease, tween } from '../../engine/tween';

export interface ToastLooks {
  color?: ColorSource;
  size?: number;
  /** Where the text begins; without an x it stands in the middle. */
  at?: { x?: number; y: number };
}

/** What the ground shows around the text. */
const EDGE = { x: 30, y: 3 };
/** Longer texts go on in another line. */
const ROOM = 560;

/** One toast: a short text above everything that rises, waits and fades. Taps go through it. */
export class ErrorCodeUnit extends Component {
  /** How many are on the screen. Popups that toasts have to stay above ask for it. */
  static get idx(): number {
    return Stage.instance.children.filter((child) => child instanceof ErrorCodeUnit).length;
  }

  constructor(markup: string, hasGround: boolean, { color = '#ffffff', size = 22, at }: ToastLooks = {}) {
    super();
    this.label = 'toast';
    this.eventMode = 'none';
    const text = new RichLabel();
    text.setLooks({ size, color, bold: true, stroke: 2, align: 'center' });
    text.markup = markup;
    if (text.textWidth > ROOM) text.width = ROOM;
    if (hasGround) {
      const [width, height] = [text.width + 2 * EDGE.x, text.height + 2 * EDGE.y];
      this.addChild(Object.assign(new Image(), { source: 'ui_13', x: -EDGE.x, y: -EDGE.y, width, height }));
    }
    this.addChild(text);
    this.x = at?.x || (Stage.instance.width - text.width) / 2;
    this.y = at?.y ?? 400 + 33 * ErrorCodeUnit.idx;
  }

  show(): void {
    Stage.instance.addChild(this);
    tween<Component>(this)
      .to({ y: this.y - 100 }, 1200, ease.quartOut)
      .wait(800)
      .to({ y: this.y - 140, alpha: 0 }, 600, ease.quartOut)
      .call(() => this.destroy({ children: true }));
  }
}
