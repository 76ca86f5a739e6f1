import { mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { PackFile, PackSource } from './source';

/** The folder of the finished pack, and the folder for everything that saves work next time. */
export const OUT = 'resource';
export const CACHE = '.cache';

/** What is remembered of a resource. `frames` are the names of a sheet's pictures, and `hash` is that of its bytes. */
export type Entry = Omit<PackFile, 'data'> & { frames?: string; bytes: number; hash: string };

/** What the builder remembers from the last time. */
export const MEMORY = join(CACHE, 'pack.json');

/** The inputs of a source. `drawing` is the hash of what it draws. */
export type Plan = Pick<PackSource, 'name' | 'sources'> & { drawing?: string };

export interface Module {
  /** Hash of the module and everything that it imports. If it hasn't changed, the list of sources hasn't either. */
  hash: string;
  sources: Plan[];
  made: Record<string, { hash: string; entries: Entry[] }>;
}

export interface Memory {
  modules: Record<string, Module>;
  /** Hashes of the pack's files, by path. */
  files: Record<string, string>;
}

/** A job for a process: to list the sources of a module, or to make the files of one source. */
export interface Job {
  module: string;
  source?: string;
}

/** The path where a resource's own bytes are kept until the pack's files are written. */
export const partOf = (key: string): string => join(CACHE, 'parts', key);

export function writeChanged(path: string, data: Uint8Array | string): void {
  const bytes = Buffer.from(data as string);
  try {
    if (readFileSync(path).equals(bytes)) return;
  } catch {
    mkdirSync(dirname(path), { recursive: true });
  }
  // Renames a finished file, so that nobody ever reads half of it.
  writeFileSync(`${path}.new`, bytes);
  renameSync(`${path}.new`, path);
  // The compressed copies are of the last file. Their time alone doesn't tell that in a copied folder.
  for (const form of ['br', 'gz']) rmSync(`${path}.${form}`, { force: true });
}
