import { single } from './single';

/** What runs beside the page. */
const work = `onmessage = async ({ data: { id, file } }) => {
  try {
    const pixels = await createImageBitmap(new Blob([file]));
    postMessage({ id, pixels }, [pixels]);
  } catch (error) {
    postMessage({ id, error: String(error) });
  }
}`;

interface Answer {
  id: number;
  pixels?: ImageBitmap;
  error?: string;
}

/** Decodes pictures beside the page: there, only handing the files over would take a slow phone a tenth of its start. */
export class Decoder {
  static get instance(): Decoder {
    return single(Decoder);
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

  async decode(file: Uint8Array): Promise<ImageBitmap> {
    const id = ++this.last;
    const { pixels, error } = await new Promise<Answer>((answered) => {
      this.waiting.set(id, answered);
      // It may lie in a larger file, which would go along.
      const own = file.slice();
      this.worker.postMessage({ id, file: own }, [own.buffer]);
    });
    if (!pixels) throw new Error(error);
    return pixels;
  }
}
