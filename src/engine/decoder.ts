import type { GlRenderingContext } from 'pixi.js';
import { single } from './single';

/**
 * Code of the worker that decodes pictures. It sends bare bytes if the browser can give them, as these reach the
 * graphics card seven times as fast. A test with a single pixel shows whether the browser gives them in the right
 * format.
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

const read = async (url) => {
  const response = await fetch(url);
  if (!response.ok) throw new Error(response.status + ' from ' + url);
  return new Uint8Array(await response.arrayBuffer());
};

onmessage = async ({ data: { id, file, url } }) => {
  // The page sends bytes back to free their memory. The worker has nothing else to do with them.
  if (!id) return;
  try {
    if (url) {
      const content = await read(url);
      postMessage({ id, content }, [content.buffer]);
      return;
    }
    const picture = await createImageBitmap(new Blob([file]));
    const { width, height } = picture;
    const bytes = (await givesBytes) && (await bytesOf(picture));
    postMessage({ id, width, height, content: bytes || picture }, bytes ? [bytes.buffer] : []);
    picture.close();
  } catch (error) {
    postMessage({ id, error: String(error) });
  }
}`;

interface Answer<Content> {
  id: number;
  width: number;
  height: number;
  content?: Content;
  error?: string;
}

/** A decoded picture on its way to the graphics card. */
export class Pixels {
  constructor(
    readonly width: number,
    readonly height: number,
    private content: ImageBitmap | Uint8Array<ArrayBuffer>,
  ) {}

  /** Copies the pixels into the texture that is bound. */
  upload(gl: GlRenderingContext): void {
    const { content, width, height } = this;
    const { TEXTURE_2D, RGBA, UNSIGNED_BYTE } = gl;
    if (content instanceof Uint8Array)
      gl.texImage2D(TEXTURE_2D, 0, RGBA, width, height, 0, RGBA, UNSIGNED_BYTE, content);
    else gl.texImage2D(TEXTURE_2D, 0, RGBA, RGBA, UNSIGNED_BYTE, content);
  }

  /** Frees the memory at once. The browser would free it much later. */
  close(): void {
    if (this.content instanceof Uint8Array) Decoder.instance.takeBack(this.content.buffer);
    else this.content.close();
  }
}

/**
 * Reads files and decodes pictures in a worker. On a slow phone, receiving the files would take the page a tenth of its
 * start, and so would handing the pictures to the browser.
 */
export class Decoder {
  static get instance(): Decoder {
    return single(Decoder);
  }

  /** Starts the worker before the first picture comes, as that takes a while. */
  static begin(): void {
    void Decoder.instance;
  }

  private worker = new Worker(URL.createObjectURL(new Blob([work], { type: 'text/javascript' })));
  private waiting = new Map<number, (answer: Answer<any>) => void>();
  private last = 0;

  constructor() {
    this.worker.onmessage = ({ data }: MessageEvent<Answer<any>>) => {
      this.waiting.get(data.id)!(data);
      this.waiting.delete(data.id);
    };
  }

  /**
   * Sends bytes that are no longer needed back to the worker, which clears up sooner than the page. `transfer(0)` would
   * free nothing: the browser would only forget how large the bytes are, and clear up later.
   */
  takeBack(bytes: ArrayBuffer): void {
    this.worker.postMessage(bytes, [bytes]);
  }

  async decode(file: Uint8Array): Promise<Pixels> {
    // A picture may be part of a larger file. Only the picture itself is sent.
    const copy = file.slice();
    const answer = await this.ask<ImageBitmap | Uint8Array<ArrayBuffer>>({ file: copy }, [copy.buffer]);
    return new Pixels(answer.width, answer.height, answer.content);
  }

  /** Returns the content of a file on any host. */
  async read(url: string): Promise<Uint8Array> {
    return (await this.ask<Uint8Array>({ url: new URL(url, document.baseURI).href })).content;
  }

  private async ask<Content>(question: object, given: Transferable[] = []): Promise<Required<Answer<Content>>> {
    const id = ++this.last;
    const answer = await new Promise<Answer<Content>>((answered) => {
      this.waiting.set(id, answered);
      this.worker.postMessage({ id, ...question }, given);
    });
    if (!answer.content) throw new Error(answer.error);
    return answer as Required<Answer<Content>>;
  }
}
