import type { Stats } from 'node:fs';
import { type FileHandle, open, readFile, stat } from 'node:fs/promises';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, resolve, sep } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.xml': 'text/xml; charset=utf-8',
  '.txt': 'text/plain; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.mp3': 'audio/mpeg',
  '.ogg': 'audio/ogg',
  '.wav': 'audio/wav',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.zip': 'application/zip',
};
/**
 * Types of files that are sent compressed. The pack's archives are among them, as the files inside aren't compressed.
 */
const packed = /^text|json|svg|ttf|zip|octet/;
/** Scripts of the build. Their names contain a hash of what is in them. */
const hashed = /[\\/]js[\\/][\w-]+-[\w-]{8}\.js$/;

const encodings = {
  br: (data: Buffer) => promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (data: Buffer) => promisify(gzip)(data),
};
type Encoding = keyof typeof encodings;

/** Answers with files below a folder: the built page, and the resource pack beside it. */
export class StaticFiles {
  private readonly root: string;
  /** Compressed files by encoding and path, each with the state of the file that it was made from. */
  private compressed = new Map<string, { tag: string; data: Promise<Buffer> }>();

  constructor(root: string) {
    this.root = resolve(root);
  }

  async answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      response.writeHead(405, { allow: 'GET, HEAD' }).end();
      return;
    }
    const [path, query = ''] = request.url!.split('?');
    const name = this.find(path);
    const file = name ? await open(name).catch(() => undefined) : undefined;
    try {
      const about = await file?.stat();
      if (about?.isFile()) await this.send({ name: name!, file: file!, about, query, request, response });
      else response.writeHead(404).end();
    } finally {
      await file?.close();
    }
  }

  private async send({ name, file, about, query, request, response }: Asked): Promise<void> {
    const tag = `"${about.size.toString(36)}-${about.mtimeMs.toString(36)}"`;
    const type = TYPES[extname(name)] ?? 'application/octet-stream';
    // A file whose address has a version, or whose name has one, never changes. Browsers ask about any other each time.
    const isLasting = /(^|&)v=/.test(query) || hashed.test(name);
    response.setHeader('cache-control', isLasting ? 'public, max-age=31536000, immutable' : 'no-cache');
    response.setHeader('etag', tag);
    response.setHeader('content-type', type);
    if (packed.test(type)) response.setHeader('vary', 'accept-encoding');
    if (request.headers['if-none-match'] === tag) {
      response.writeHead(304).end();
      return;
    }
    const encoding = packed.test(type) ? encodingFor(request) : undefined;
    const data = encoding && (await this.compress(name, file, encoding, about, tag));
    if (encoding) response.setHeader('content-encoding', encoding);
    response.setHeader('content-length', data?.length ?? about.size);
    if (request.method === 'HEAD') response.end();
    // All clients share the compressed data. Other files are read from the disk only as fast as the client takes them.
    else if (data) response.end(data);
    else await pipeline(file.createReadStream({ autoClose: false }), response).catch(unlessGone);
  }

  private find(address: string): string | undefined {
    let path: string;
    try {
      path = decodeURIComponent(address);
    } catch {
      return undefined;
    }
    if (path.includes('\0')) return undefined;
    const folder = resolve(this.root, path.startsWith('/resource/') ? 'resource' : 'dist');
    const file = resolve(folder, `.${path.replace(/^\/resource\//, '/')}${path.endsWith('/') ? 'index.html' : ''}`);
    return file.startsWith(folder + sep) ? file : undefined;
  }

  private compress(name: string, file: FileHandle, encoding: Encoding, about: Stats, tag: string): Promise<Buffer> {
    const key = `${encoding} ${name}`;
    const known = this.compressed.get(key);
    if (known?.tag === tag) return known.data;
    const data = readMade(name, encoding, about).then(
      async (made) => made ?? encodings[encoding](await file.readFile()),
    );
    this.compressed.set(key, { tag, data });
    // Forgets a failure, so that the next request tries again.
    data.catch(() => this.compressed.delete(key));
    return data;
  }
}

/** The compressed file that the build has made, if it is up to date. The build has time to compress better. */
async function readMade(name: string, encoding: Encoding, { mtimeMs }: Stats): Promise<Buffer | undefined> {
  const path = `${name}.${encoding}`;
  const made = await stat(path).catch(() => undefined);
  return made && made.mtimeMs >= mtimeMs ? readFile(path) : undefined;
}

interface Asked {
  name: string;
  file: FileHandle;
  about: Stats;
  query: string;
  request: IncomingMessage;
  response: ServerResponse;
}

/** A browser that leaves early is no error of the server. */
function unlessGone(error: NodeJS.ErrnoException): void {
  if (error.code !== 'ERR_STREAM_PREMATURE_CLOSE') throw error;
}

function encodingFor(request: IncomingMessage): Encoding | undefined {
  const accepted = String(request.headers['accept-encoding']);
  return /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : undefined;
}
