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
 * Most bytes that pictures may take on the graphics card. A cheap phone has no more. Pictures on the screen stay even
 * beyond this limit.
 */
const MOST_BYTES = 64e6;
/** Milliseconds after its last drawing in which a picture may still be on the screen. */
const DRAWN_TIME = 1000;
/**
 * Milliseconds for which an expected picture stays on the graphics card while others that it will be shown with are
 * still loading.
 */
const EXPECTING_TIME = 5000;

/**
 * A picture of the pack. Its pixels lie only on the graphics card, and the page keeps the compressed file. A picture
 * that was out of sight for a minute sleeps: it leaves the graphics card, and is decoded again when it is needed.
 */
export class Picture extends TextureSource {
  /** Called when a picture is decoded and can go to the graphics card. */
  static decoded: (picture: Picture) => void = () => {};
  /** Pictures on the graphics card. */
  private static shown = new Set<Picture>();
  private static kept = new Set<Picture>();
  private static waking = new Map<Picture, Promise<void>>();

  override uploadMethodId = 'picture';
  /**
   * This switches off the display library's own clearing, which would come earlier. The clearing stays on for what the
   * library makes itself, such as texts.
   */
  override autoGarbageCollect = false;
  private pixels?: Pixels;
  private texture?: GlTexture;
  private bytes = 0;
  /** When `expect` was last called, in milliseconds of the clock. */
  private expectedAt = Number.NEGATIVE_INFINITY;

  /** Bytes on the graphics card. Smaller copies take a third more. */
  private get room(): number {
    return this.autoGenerateMipmaps ? (this.bytes * 4) / 3 : this.bytes;
  }

  /** Makes a picture of a file. Without a size, the file is decoded once to find out its size. */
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

  /** Wakes a picture that will be shown together with others, as soon as the others are loaded. */
  expect(): Promise<void> {
    this.expectedAt = clock.now;
    return this.wake();
  }

  /** Decodes a sleeping picture. Settles when the picture can be drawn. */
  wake(): Promise<void> {
    if (!this.sleeps) return Promise.resolve();
    const awake = Picture.waking.get(this) ?? this.decode().finally(() => Picture.waking.delete(this));
    Picture.waking.set(this, awake);
    return awake;
  }

  /** Wakes the pictures of a part that will be seen again. Settles when each one can be drawn or has failed. */
  static wakeIn(part: Container): Promise<unknown> {
    return Promise.allSettled([...new Set(picturesIn(part))].map((picture) => picture.wake()));
  }

  /**
   * Keeps the pictures of a hidden part awake, such as those of the scene under a window. Each call replaces the last.
   */
  static keep(part?: Container): void {
    Picture.kept = new Set(part && picturesIn(part));
  }

  /**
   * Adds smaller copies to a part's pictures, so that thin lines don't break where it is drawn at less than half its
   * size.
   */
  static smooth(part: Container): void {
    for (const picture of picturesIn(part)) picture.addCopies();
  }

  /** The display library makes the copies on the graphics card, now and whenever the picture comes back there. */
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

  /** Copies the picture into the texture that is bound. A sleeping picture is empty at first, and wakes. */
  upload(texture: GlTexture, gl: GlRenderingContext): void {
    const { pixels } = this;
    if (pixels) {
      pixels.upload(gl);
      this.texture = texture;
      this.bytes = 4 * pixels.width * pixels.height;
      pixels.close();
      this.pixels = undefined;
      Picture.shown.add(this);
    } else if (texture !== this.texture) {
      // The texture is a new one, for example after the browser has taken the graphics card away.
      Picture.shown.delete(this);
      const { TEXTURE_2D, RGBA, UNSIGNED_BYTE } = gl;
      gl.texImage2D(TEXTURE_2D, 0, RGBA, 1, 1, 0, RGBA, UNSIGNED_BYTE, null);
      this.wake().catch((error) => report('picture', error));
    }
  }

  /**
   * Removes pictures that were out of sight for a minute. If the rest takes too many bytes, it removes the ones that
   * were drawn longest ago, too. It runs after each drawing at the time `now`.
   */
  static makeRoom(now: number): void {
    let bytes = 0;
    for (const picture of Picture.shown) bytes += picture.room;
    for (const picture of [...Picture.shown].sort((a, b) => a._gcLastUsed - b._gcLastUsed)) {
      const unseen = now - picture._gcLastUsed;
      if (unseen < (bytes > MOST_BYTES ? DRAWN_TIME : MINUTE)) return;
      if (clock.now < picture.expectedAt + EXPECTING_TIME || Picture.kept.has(picture)) continue;
      bytes -= picture.room;
      picture.unload();
    }
  }
}

function* picturesIn(part: Container): Generator<Picture> {
  if (part instanceof Sprite && part.texture.source instanceof Picture) yield part.texture.source;
  for (const child of part.children) yield* picturesIn(child);
}

/** Tells the display library how to copy pictures to the graphics card. This has to run before the renderer is made. */
export function learnPictures(): void {
  void Decoder.instance;
  const ref: GLTextureUploader = {
    id: 'picture',
    upload: (source, texture, gl) => (source as Picture).upload(texture, gl),
  };
  extensions.add({ name: ref.id, type: ExtensionType.TextureUploaderWebGL, ref });
}
