import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { setTimeout as wait } from 'node:timers/promises';
import { CACHE } from './plan';

/** Milliseconds of waiting after which the user hears what for. */
const NOTICE_DELAY = 2000;

/** Runs the work while no other process builds the pack. The lock of a process that has ended doesn't count. */
export async function alone<T>(work: () => Promise<T>): Promise<T> {
  const path = `${CACHE}/building`;
  mkdirSync(CACHE, { recursive: true });
  const notice = setTimeout(() => console.log('Pack: another command builds it. Waiting for that ...'), NOTICE_DELAY);
  while (!take(path)) await wait(50);
  clearTimeout(notice);
  try {
    return await work();
  } finally {
    rmSync(path, { force: true });
  }
}

function take(path: string): boolean {
  try {
    writeFileSync(path, String(process.pid), { flag: 'wx' });
    return true;
  } catch {
    if (!ownerLives(path)) rmSync(path, { force: true });
    return false;
  }
}

function ownerLives(path: string): boolean {
  try {
    process.kill(Number(readFileSync(path, 'utf8')) || process.pid, 0);
    return true;
  } catch {
    return false;
  }
}
