import { createHash } from 'node:crypto';
import { mkdirSync, realpathSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';

/**
 * Keeps a second server out of a folder. Nothing if this is the first, else what that one says of itself. What it listens
 * on ends with its process, however that ends.
 */
export async function whoIsIn(folder: string, says: () => string): Promise<string | undefined> {
  mkdirSync(folder, { recursive: true });
  const name = `card-realm-${createHash('sha256').update(realpathSync(folder)).digest('hex').slice(0, 16)}`;
  const path = process.platform === 'win32' ? `\\\\.\\pipe\\${name}` : `${tmpdir()}/${name}`;
  const other = await new Promise<string | undefined>((resolve) => {
    let text = '';
    const socket = connect(path, () => socket.setEncoding('utf8').on('data', (part) => (text += part)));
    socket.on('error', () => resolve(undefined)).on('end', () => resolve(text));
  });
  if (other !== undefined) return other;
  if (process.platform !== 'win32') rmSync(path, { force: true });
  const server = createServer((socket) => socket.end(says()));
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(path, resolve));
  server.unref();
}
