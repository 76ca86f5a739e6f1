import { Graphics } from 'pixi.js';
import { draw } from '../../engine/component';
import { Label, type Looks } from '../../engine/label';
import { part } from '../../engine/skin';

const OVERHANG = 4;

/** A former price, crossed out: `oldPrice('cost0', { x: 24, y: 120, width: 90, align: 'center' })`. */
class OldPrice extends Label {
  private rule?: Graphics;

  protected override resized(): void {
    super.resized();
    this.rule ??= draw(this, new Graphics());
    const { textWidth, textHeight, width, align } = this;
    const x = align === 'left' ? 0 : (width - textWidth) / (align === 'right' ? 1 : 2);
    // A new text makes new letters, so the line has to be put above them again.
    this.addChild(this.rule.clear());
    if (textWidth) this.rule.rect(x - OVERHANG, textHeight / 2, textWidth + 2 * OVERHANG, 3).fill('#e0402c');
  }
}
export const oldPrice = part<OldPrice, Partial<Looks> & { text?: string }>(OldPrice);
