import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { dirname } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

// Locks between commands of this repo. A lock is a file with the port at which its holder answers. When that process
// ends, for whatever reason, nobody answers there any more, and the lock doesn't count.
// One of the locks is for the installation of packages, so this file can only use what comes with Node.

/** Milliseconds to wait for an answer. The holder may be busy, and another program at its old port says nothing. */
const ANSWER_TIMEOUT = 10_000;
/** Milliseconds of waiting after which the user hears what for. */
const NOTICE_DELAY = 2000;
/** Milliseconds between two looks at a lock. A new lock is written well within them. */
const LOOK_INTERVAL = 50;

/**
 * Takes a lock. If another process has it, `holder` is what that process says about itself. Throws if there can be no
 * such file.
 * @param {string} file
 * @param {() => string} says
 * @returns {Promise<{ holder: string } | { holder: undefined, release(): void }>}
 */
export async function take(file, says = () => '') {
  const holder = await holderOf(file);
  if (holder !== undefined) return { holder };
  mkdirSync(dirname(file), { recursive: true });
  const secret = randomBytes(16).toString('hex');
  const server = createServer((socket) => socket.on('error', () => {}).end(secret + says())).unref();
  await once(server.listen(0, '127.0.0.1'), 'listening');
  const release = () => {
    rmSync(file, { force: true });
    server.close();
  };
  try {
    const { port } = /** @type {import('node:net').AddressInfo} */ (server.address());
    writeFileSync(file, `${port} ${secret}`, { flag: 'wx' });
    return { holder: undefined, release };
  } catch (error) {
    server.close();
    // Another process was quicker.
    if (error.code === 'EEXIST') return take(file, says);
    throw error;
  }
}

/**
 * Does the work while no other process holds the lock. If that takes a while, the user hears `reason`.
 * @template T
 * @param {string} file
 * @param {string} reason
 * @param {() => Promise<T>} work
 */
export async function alone(file, reason, work) {
  const notice = setTimeout(() => console.log(`${reason} Waiting for that ...`), NOTICE_DELAY);
  let lock = await take(file);
  while (lock.holder !== undefined) {
    await wait(LOOK_INTERVAL);
    lock = await take(file);
  }
  clearTimeout(notice);
  try {
    return await work();
  } finally {
    lock.release();
  }
}

/** What the holder of a lock says about itself. Removes the lock of a process that has ended. */
async function holderOf(file) {
  const written = read(file);
  if (written === undefined) return undefined;
  const [port, secret] = written.split(' ');
  const answer = secret ? await heardAt(Number(port)) : '';
  if (secret && answer.startsWith(secret)) return answer.slice(secret.length);
  await wait(LOOK_INTERVAL);
  if (read(file) === written) rmSync(file, { force: true });
  return holderOf(file);
}

function read(file) {
  try {
    return readFileSync(file, 'utf8');
  } catch (error) {
    // Windows says EPERM while a file is being deleted.
    if (['ENOENT', 'EPERM'].includes(error.code)) return undefined;
    throw error;
  }
}

function heardAt(port) {
  return new Promise((resolve) => {
    let text = '';
    const socket = connect(port, '127.0.0.1').setEncoding('utf8').setTimeout(ANSWER_TIMEOUT);
    socket.on('data', (part) => (text += part)).on('timeout', () => socket.destroy());
    socket.on('error', () => {}).on('close', () => resolve(text));
  });
}
