/*
 * Shows a word as a row of sprites, one for each character that the font has a picture for. A
 * change of text, font or spacing lays out the whole row again, and the size found on the way is
 * kept for the layout to ask for.
 */
import { Sprite, type Texture } from 'pixi.js';
import { Component, draw } from './component';
import { resources } from './resources';
import { part } from './skin';

/** A number or word in drawn letters. The font is a sheet of pictures. Each picture is named after its character. */
export class BitmapLabel extends Component {
  private word = '';
  private fontKey = '';
  private spacing = 0;
  private wordSize = { width: 0, height: 0 };

  get text(): string {
    return this.word;
  }
  set text(value: string | number) {
    this.word = String(value);
    this.spell();
  }

  /** Key of the font, as "font1_fnt". */
  get font(): string {
    return this.fontKey;
  }
  set font(key: string) {
    if (key === this.fontKey) return;
    this.fontKey = key;
    this.spell();
    // Until the font arrives, the label is empty. By then another font may be set or the label
    // destroyed, so both are checked before it spells again.
    if (!resources.get(key)) resources.load(key).then(() => this.fontKey === key && !this.destroyed && this.spell());
  }

  /** Pixels between letters. With less than 0 they overlap. */
  get letterSpacing(): number {
    return this.spacing;
  }
  set letterSpacing(spacing: number) {
    this.spacing = spacing;
    this.spell();
  }

  protected override contentSize() {
    return this.wordSize;
  }

  private spell(): void {
    const letters: Record<string, Texture> = resources.get(this.fontKey) ?? {};
    const views = this.children as Sprite[];
    const textures = [...this.word].map((sign) => letters[sign]).filter(Boolean);
    let x = 0;
    let height = 0;
    for (const [k, texture] of textures.entries()) {
      // Sprites of the previous word are used again, so the children must be letters only.
      const view = views[k] ?? draw(this, new Sprite());
      view.texture = texture;
      view.x = x;
      x += texture.width + this.spacing;
      height = Math.max(height, texture.height);
    }
    // slice() makes a copy, so the loop isn't disturbed when destroyed sprites leave the children.
    for (const rest of views.slice(textures.length)) rest.destroy();
    // x is one spacing past the last letter, which is taken back here. An empty word has width 0.
    this.wordSize = { width: textures.length ? x - this.spacing : 0, height };
    this.resized();
  }
}

export const bitmapLabel = part<BitmapLabel, { text?: string | number; font?: string; letterSpacing?: number }>(
  BitmapLabel,
);
