import type { GlRenderingContext } from 'pixi.js';
import { single } from './single';

/**
 * What runs beside the page. A browser that can is asked for the bare bytes of a picture: from these, the graphics card
 * has it seven times as fast. One browser or another gives them in a way of its own, which a grey pixel tells.
 */
const work = `
const bytesOf = async (picture) => {
  const frame = new VideoFrame(picture, { timestamp: 0 });
  const bytes = new Uint8Array(4 * picture.width * picture.height);
  await frame.copyTo(bytes, { format: 'RGBA' });
  frame.close();
  return bytes;
};
const givesBytes = (async () => {
  const pixel = new ImageData(new Uint8ClampedArray([255, 0, 0, 128]), 1);
  return (await bytesOf(await createImageBitmap(pixel))).join() === '128,0,0,128';
})().catch(() => false);

onmessage = async ({ data: { id, file } }) => {
  // Bytes that come back are let go here.
  if (!file) return;
  try {
    const picture = await createImageBitmap(new Blob([file]));
    const { width, height } = picture;
    const bytes = (await givesBytes) && (await bytesOf(picture));
    postMessage({ id, width, height, content: bytes || picture }, [bytes ? bytes.buffer : picture]);
    if (bytes) picture.close();
  } catch (error) {
    postMessage({ id, error: String(error) });
  }
}`;

interface Answer {
  id: number;
  width: number;
  height: number;
  content?: ImageBitmap | Uint8Array<ArrayBuffer>;
  error?: string;
}

/** A decoded picture on its way to the graphics card. */
export class Pixels {
  constructor(
    readonly width: number,
    readonly height: number,
    private content: ImageBitmap | Uint8Array<ArrayBuffer>,
  ) {}

  /** Into the texture that is bound. */
  upload(gl: GlRenderingContext): void {
    const { content, width, height } = this;
    const { TEXTURE_2D, RGBA, UNSIGNED_BYTE } = gl;
    if (content instanceof Uint8Array)
      gl.texImage2D(TEXTURE_2D, 0, RGBA, width, height, 0, RGBA, UNSIGNED_BYTE, content);
    else gl.texImage2D(TEXTURE_2D, 0, RGBA, RGBA, UNSIGNED_BYTE, content);
  }

  /** Lets go of megabytes at once, where the browser would do so some time. */
  close(): void {
    if (this.content instanceof Uint8Array) Decoder.instance.takeBack(this.content.buffer);
    else this.content.close();
  }
}

/** Decodes pictures beside the page: there, only handing the files over would take a slow phone a tenth of its start. */
export class Decoder {
  static get instance(): Decoder {
    return single(Decoder);
  }

  /** Gets ready before there is a picture, as that takes a while. */
  static begin(): void {
    void Decoder.instance;
  }

  private worker = new Worker(URL.createObjectURL(new Blob([work], { type: 'text/javascript' })));
  private waiting = new Map<number, (answer: Answer) => void>();
  private last = 0;

  constructor() {
    this.worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      this.waiting.get(data.id)!(data);
      this.waiting.delete(data.id);
    };
  }

  /**
   * The page keeps what it has been sent until it clears up, hundreds of megabytes, even if it is emptied. Whoever sent it
   * has little else to keep, and clears up soon.
   */
  takeBack(bytes: ArrayBuffer): void {
    this.worker.postMessage(bytes, [bytes]);
  }

  async decode(file: Uint8Array): Promise<Pixels> {
    const id = ++this.last;
    const { width, height, content, error } = await new Promise<Answer>((answered) => {
      this.waiting.set(id, answered);
      // The picture may be a part of a larger file, which must not be sent along.
      const copy = file.slice();
      this.worker.postMessage({ id, file: copy }, [copy.buffer]);
    });
    if (!content) throw new Error(error);
    return new Pixels(width, height, content);
  }
}
