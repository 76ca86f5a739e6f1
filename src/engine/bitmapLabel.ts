import { Sprite, type Texture } from 'pixi.js';
import { Component, draw } from './component';
import { resources } from './resources';
import { part } from './skin';

/** A number or word in drawn letters. Its font is a sheet whose frames are named by their characters. */
export class BitmapLabel extends Component {
  #text = '';
  #font = '';
  #letterSpacing = 0;
  #end = { width: 0, height: 0 };

  get text(): string {
    return this.#text;
  }
  set text(value: string | number) {
    this.#text = String(value);
    this.#spell();
  }

  /** Key of the font, as "font1_fnt". */
  get font(): string {
    return this.#font;
  }
  set font(key: string) {
    if (key === this.#font) return;
    this.#font = key;
    this.#spell();
    if (!resources.get(key))
      resources.loadUntilThere(key).then(() => this.#font === key && !this.destroyed && this.#spell());
  }

  /** Added between letters; less than 0 draws them together. */
  get letterSpacing(): number {
    return this.#letterSpacing;
  }
  set letterSpacing(spacing: number) {
    this.#letterSpacing = spacing;
    this.#spell();
  }

  protected override contentSize() {
    return this.#end;
  }

  #spell(): void {
    const letters: Record<string, Texture> = resources.get(this.#font) ?? {};
    const views = this.children as Sprite[];
    const textures = [...this.#text].map((sign) => letters[sign]).filter(Boolean);
    let x = 0;
    let height = 0;
    for (const [k, texture] of textures.entries()) {
      const view = views[k] ?? draw(this, new Sprite());
      view.texture = texture;
      view.x = x;
      x += texture.width + this.#letterSpacing;
      height = Math.max(height, texture.height);
    }
    for (const rest of views.slice(textures.length)) rest.destroy();
    this.#end = { width: textures.length ? x - this.#letterSpacing : 0, height };
    this.resized();
  }
}

export const bitmapLabel = part<BitmapLabel, { text?: string | number; font?: string; letterSpacing?: number }>(
  BitmapLabel,
);
