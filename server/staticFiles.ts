import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import sirv from 'sirv';

/** An address with a version, or the name of a script with a hash of its content. What is there never changes. */
const versioned = /[?&]v=|\/js\/[\w-]+-[\w-]{8}\.js(\?|$)/;

/** Answers with files below a folder: the built page in dist/, and the resource pack in resource/. */
export function staticFiles(root: string): (request: IncomingMessage, response: ServerResponse) => void {
  const [page, resources] = ['dist', 'resource'].map((folder) =>
    sirv(join(root, folder), {
      // Looks for files at each request, as a build can replace them while the game runs.
      dev: true,
      etag: true,
      brotli: true,
      gzip: true,
      setHeaders(response) {
        if (versioned.test(response.req.url!)) {
          response.setHeader('cache-control', 'public, max-age=31536000, immutable');
        }
      },
    }),
  );
  return (request, response) => {
    if (request.method !== 'GET' && request.method !== 'HEAD') {
      response.writeHead(405, { allow: 'GET, HEAD' }).end();
      return;
    }
    // Closes the file when the browser leaves early, and the connection when the file can't be read.
    response.on('pipe', (file) => {
      file.on('error', () => response.destroy());
      response.on('close', () => file.destroy());
    });
    const isResource = request.url!.startsWith('/resource/');
    if (isResource) request.url = request.url!.slice('/resource'.length);
    (isResource ? resources : page)(request, response);
  };
}
