import { NineSliceSprite, Sprite, Texture } from 'pixi.js';
import { Component, draw } from './component';
import { resources } from './resources';
import { part } from './skin';

/**
 * A picture by its resource key, stretched to the size of the component. If the sheet names borders, these keep their
 * width. A picture that isn't loaded yet appears later. One that the pack lacks stays empty.
 */
export class Image extends Component {
  /** Whether the picture is still being loaded. When the loading ends, the component emits `came`. */
  isAwaited = false;
  private key?: string;
  private sprite?: Sprite | NineSliceSprite;

  get source(): string | undefined {
    return this.key;
  }
  set source(key: string | undefined) {
    if (key === this.key) return;
    this.key = key;
    this.isAwaited = false;
    const texture = key ? resources.get(key) : Texture.EMPTY;
    if (texture) this.showTexture(texture);
    else {
      this.showTexture(Texture.EMPTY);
      this.isAwaited = true;
      resources.load(key!).then((late) => {
        if (this.key !== key || this.destroyed) return;
        if (late) this.showTexture(late);
        this.isAwaited = false;
        this.emit('came');
      });
    }
  }

  get texture(): Texture {
    return this.sprite?.texture ?? Texture.EMPTY;
  }
  /** Shows a picture that has no key of its own. */
  set texture(texture: Texture) {
    this.key = undefined;
    this.showTexture(texture);
  }

  protected override contentSize() {
    const { width, height } = this.texture === Texture.EMPTY ? { width: 0, height: 0 } : this.texture;
    return { width, height };
  }

  protected override resized(): void {
    this.sprite?.setSize(this.width, this.height);
    super.resized();
  }

  private showTexture(texture: Texture): void {
    const sliced = texture.defaultBorders !== undefined;
    if (this.sprite && sliced === this.sprite instanceof NineSliceSprite) this.sprite.texture = texture;
    else {
      this.sprite?.destroy();
      this.sprite = draw(this, sliced ? new NineSliceSprite({ texture }) : new Sprite(texture));
      // Parts that a skin puts into a picture lie on top of it.
      this.setChildIndex(this.sprite, 0);
    }
    this.resized();
  }
}

export const image = part<Image, { source?: string }>(Image);
