import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { PackFile, PackSource } from './source';

/** Folder of the finished pack, and of everything that saves work the next time. */
export const OUT = 'resource';
export const CACHE = '.cache';

/** What is remembered of a resource; `frames` names the pictures of a sheet, `hash` tells its bytes from others. */
export type Entry = Omit<PackFile, 'data'> & { frames?: string; bytes: number; hash: string };

/** What the builder knows from last time. */
export const MEMORY = join(CACHE, 'pack.json');

/** What a source is made of; `drawing` is the hash of it. */
export type Plan = Pick<PackSource, 'name' | 'sources'> & { drawing?: string };

export interface Module {
  /** Hash of pack.ts and all that it imports: while it stays the same, so does the list of sources. */
  hash: string;
  sources: Plan[];
  made: Record<string, { hash: string; entries: Entry[] }>;
}

export interface Memory {
  modules: Record<string, Module>;
  /** Hashes of the pack's files. */
  files: Record<string, string>;
}

/** Asks a worker for the sources that a module holds, or for the files of one of them. */
export interface Job {
  module: string;
  source?: string;
}

/** Where a resource's own bytes wait until the files of the pack are made. */
export const partOf = (key: string): string => join(CACHE, 'parts', key);

export function writeChanged(path: string, data: Uint8Array | string): void {
  const bytes = Buffer.from(data as string);
  try {
    if (readFileSync(path).equals(bytes)) return;
  } catch {
    mkdirSync(dirname(path), { recursive: true });
  }
  // The file is replaced at once, so that nobody ever reads half of it.
  writeFileSync(`${path}.new`, bytes);
  renameSync(`${path}.new`, path);
}
