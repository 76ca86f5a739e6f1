import { unzipSync } from 'fflate';
import { Decoder } from './decoder';
import { Picture } from './picture';
import type { Files } from './resources';
import { PageSound } from './sound';

/** Reads files over HTTP, from other hosts too. */
export const pageFiles: Files = {
  bytes: (url) => Decoder.instance.read(url),
  picture: async (from, size) => Picture.of(typeof from === 'string' ? await pageFiles.bytes(from) : from, size),
  unzip: (archive: Uint8Array<ArrayBuffer>) => unpack(archive).catch(() => Object.values(unzipSync(archive))[0]),
  sound: PageSound.load,
  font: async (url, name) => {
    // The browser loads the font by its address, outside the page's own thread.
    const face = new FontFace(name, `url(${JSON.stringify(url)})`);
    document.fonts.add(await face.load());
    return face;
  },
};

/** The number that marks an uncompressed file in an archive. */
const STORED = 0;

/**
 * Unpacks the one file of an archive. The browser does this several times as fast as a script, but old browsers can't.
 */
async function unpack(archive: Uint8Array<ArrayBuffer>): Promise<Uint8Array> {
  const head = new DataView(archive.buffer, archive.byteOffset);
  const start = 30 + head.getUint16(26, true) + head.getUint16(28, true);
  const packed = archive.subarray(start, start + head.getUint32(18, true));
  if (head.getUint16(8, true) === STORED) return packed;
  const stream = new Blob([packed]).stream().pipeThrough(new DecompressionStream('deflate-raw'));
  return new Uint8Array(await new Response(stream).arrayBuffer());
}
