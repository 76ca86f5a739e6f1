import { ImageSource } from 'pixi.js';
import type { Files } from './resources';
import { PageSound } from './sound';

/** Reads files over HTTP, from other hosts too. */
export const pageFiles: Files = {
  bytes: async (url) => new Uint8Array(await (await read(url)).arrayBuffer()),
  // Decoded beside the frames, not between them.
  picture: async (url) =>
    new ImageSource({
      resource: await createImageBitmap(await (await read(url)).blob()),
      alphaMode: 'premultiply-alpha-on-upload',
    }),
  sound: PageSound.load,
  font: async (url, name) => {
    const face = new FontFace(name, await (await read(url)).arrayBuffer());
    document.fonts.add(await face.load());
    return face;
  },
};

async function read(url: string): Promise<Response> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${response.status} from ${url}`);
  return response;
}
