import type { PackFile } from './source';

/** Folder of the finished pack, and of everything that saves work the next time. */
export const OUT = 'resource';
export const CACHE = '.cache';

/** What the pack's list keeps of a file; `frames` names the pictures of a sheet. */
export type Entry = Omit<PackFile, 'data'> & { frames?: string };

/** Asks a worker for the sources that a module holds, or for the files of one of them. */
export interface Job {
  module: string;
  source?: string;
}
