import { randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { type AddressInfo, connect, createServer } from 'node:net';

/**
 * Milliseconds to wait for an answer. The port of a server that has ended may belong to another program now, which says
 * nothing.
 */
const ANSWER_TIMEOUT = 1000;

/**
 * Keeps a second server out of a folder. Returns undefined if this server is the first one, otherwise what the first
 * one says about itself.
 * The folder has a file with the port of its server. When that process ends, for whatever reason, the port is free
 * again. Two servers that start at the same moment may miss each other here. Then the chronicle ends one of them.
 */
export async function whoIsIn(folder: string, says: () => string): Promise<string | undefined> {
  const file = `${folder}/running`;
  try {
    const [port, sign] = readFileSync(file, 'utf8').split(' ');
    const other = await heardAt(Number(port));
    if (sign && other.startsWith(sign)) return other.slice(sign.length);
  } catch {
    // There is no server in the folder.
  }

  const secret = randomBytes(16).toString('hex');
  const server = createServer((socket) => socket.on('error', () => {}).end(secret + says())).unref();
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  try {
    mkdirSync(folder, { recursive: true });
    writeFileSync(file, `${(server.address() as AddressInfo).port} ${secret}`);
  } catch {
    // A folder without this file can't hold saved games either, and saving will say so.
  }
  return undefined;
}

function heardAt(port: number): Promise<string> {
  return new Promise((resolve) => {
    let text = '';
    const socket = connect(port, '127.0.0.1').setEncoding('utf8').setTimeout(ANSWER_TIMEOUT);
    socket.on('data', (part) => (text += part)).on('timeout', () => socket.destroy());
    socket.on('error', () => {}).on('close', () => resolve(text));
  });
}
