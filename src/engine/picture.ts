import {
  type Container,
  ExtensionType,
  extensions,
  type GLTextureUploader,
  type GlRenderingContext,
  type GlTexture,
  Sprite,
  TextureSource,
} from 'pixi.js';
import { clock } from './clock';
import { Decoder, type Pixels } from './decoder';
import { report } from './report';
import { MINUTE } from './units';

/**
 * Most bytes that pictures may take on the graphics card, as a cheap phone has no more. Those on the screen stay in any
 * case.
 */
const MOST_BYTES = 90e6;
/** Milliseconds for which a drawn picture may still be on the screen. */
const RECENT = 1000;
/** Milliseconds for which a picture stays that will be shown together with others, once they have come. */
const PATIENCE = 5000;

/**
 * A picture of the pack. Its pixels lie nowhere but on the graphics card, and only while it is shown now and then: the
 * card lets go of pictures that were out of sight for a minute. What is kept is the file, from which a picture is
 * decoded again.
 */
export class Picture extends TextureSource {
  /** Runs when one has been decoded: it can be brought to the graphics card. */
  static decoded: (picture: Picture) => void = () => {};
  /** Pictures on the graphics card. */
  private static shown = new Set<Picture>();
  private static kept = new Set<Picture>();
  private static waking = new Map<Picture, Promise<void>>();

  override uploadMethodId = 'picture';
  /** The library lets go what it has made itself, as texts, and sooner. */
  override autoGarbageCollect = false;
  private pixels?: Pixels;
  private texture?: GlTexture;
  private bytes = 0;
  /** When it was last said to be shown soon, by the clock. */
  private expectedAt = Number.NEGATIVE_INFINITY;

  /** Smaller copies take a third more. */
  private get room(): number {
    return this.autoGenerateMipmaps ? (this.bytes * 4) / 3 : this.bytes;
  }

  /** Makes a picture of a file. Without its size the file has to be decoded to know it. */
  static async of(file: Uint8Array, size?: [width: number, height: number]): Promise<Picture> {
    if (size) return new Picture(file, size);
    const pixels = await Decoder.instance.decode(file);
    const picture = new Picture(file, [pixels.width, pixels.height]);
    pixels.close();
    return picture;
  }

  private constructor(
    private file: Uint8Array,
    [width, height]: [width: number, height: number],
  ) {
    super({ width, height, alphaMode: 'premultiplied-alpha' });
  }

  get sleeps(): boolean {
    return !this.pixels && !Picture.shown.has(this);
  }

  /** It will be shown soon, as soon as others have come. */
  expect(): Promise<void> {
    this.expectedAt = clock.now;
    return this.wake();
  }

  /** Settles when it can be drawn. */
  wake(): Promise<void> {
    if (!this.sleeps) return Promise.resolve();
    const { waking } = Picture;
    const awake = waking.get(this) ?? this.decode().finally(() => waking.delete(this));
    waking.set(this, awake);
    return awake;
  }

  /** Wakes the pictures of a part that is about to be seen again. Settles when all of it can be drawn, or can't be read. */
  static wakeIn(part: Container): Promise<unknown> {
    return Promise.allSettled([...new Set(picturesIn(part))].map((picture) => picture.wake()));
  }

  /** Keeps the pictures of a part that is hidden for a while, as the scene under a window, until the next call. */
  static keep(part?: Container): void {
    Picture.kept = new Set(part && picturesIn(part));
  }

  /** Lets a part that is drawn at less than half of its size keep its lines whole: its pictures get smaller copies. */
  static smooth(part: Container): void {
    for (const picture of picturesIn(part)) picture.addCopies();
  }

  /** Settles when all that is being woken can be drawn: at once, if nothing is. */
  static async settled(): Promise<void> {
    while (Picture.waking.size) await Promise.allSettled(Picture.waking.values());
  }

  /** The library makes the copies on the graphics card: now, if the picture is there, and whenever it comes back. */
  private addCopies(): void {
    if (this.autoGenerateMipmaps) return;
    this.autoGenerateMipmaps = true;
    this.mipLevelCount = Math.floor(Math.log2(Math.max(this.width, this.height))) + 1;
    this.updateMipmaps();
    this.emit('styleChange', this);
  }

  override unload(): void {
    super.unload();
    Picture.shown.delete(this);
  }

  override destroy(): void {
    super.destroy();
    this.pixels?.close();
    this.pixels = undefined;
  }

  private async decode(): Promise<void> {
    const pixels = await Decoder.instance.decode(this.file);
    if (this.destroyed) return pixels.close();
    this.pixels = pixels;
    Picture.decoded(this);
  }

  /** Draws the picture into the texture, which is bound. One that sleeps is nothing until it is awake. */
  upload(texture: GlTexture, gl: GlRenderingContext): void {
    const { pixels } = this;
    if (pixels) {
      pixels.upload(gl);
      this.texture = texture;
      this.bytes = 4 * pixels.width * pixels.height;
      pixels.close();
      this.pixels = undefined;
      Picture.shown.add(this);
      Picture.makeRoom(this._gcLastUsed);
    } else if (texture !== this.texture) {
      // Browsers may also take the graphics card away, with all that lay there.
      Picture.shown.delete(this);
      const { TEXTURE_2D, RGBA, UNSIGNED_BYTE } = gl;
      gl.texImage2D(TEXTURE_2D, 0, RGBA, 1, 1, 0, RGBA, UNSIGNED_BYTE, null);
      this.wake().catch((error) => report('picture', error));
    }
  }

  /**
   * Lets go of pictures that were out of sight for a minute, and where that isn't enough, of those that were drawn
   * longest ago.
   */
  private static makeRoom(now: number): void {
    let bytes = 0;
    for (const picture of Picture.shown) bytes += picture.room;
    for (const picture of [...Picture.shown].sort((a, b) => a._gcLastUsed - b._gcLastUsed)) {
      const unseen = now - picture._gcLastUsed;
      if (unseen < (bytes > MOST_BYTES ? RECENT : MINUTE)) return;
      if (clock.now < picture.expectedAt + PATIENCE || Picture.kept.has(picture)) continue;
      bytes -= picture.room;
      picture.unload();
    }
  }
}

function* picturesIn(part: Container): Generator<Picture> {
  if (part instanceof Sprite && part.texture.source instanceof Picture) yield part.texture.source;
  for (const child of part.children) yield* picturesIn(child);
}

/** Teaches the library how pictures get onto the graphics card; has to come before the renderer. */
export function learnPictures(): void {
  void Decoder.instance;
  const ref: GLTextureUploader = {
    id: 'picture',
    upload: (source, texture, gl) => (source as Picture).upload(texture, gl),
  };
  extensions.add({ name: ref.id, type: ExtensionType.TextureUploaderWebGL, ref });
}
