import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { digest } from './inputs';
import { type Entry, OUT, partOf, writeChanged } from './plan';

// Puts the resources into files. Small ones that are loaded together share a file, as the request for a file takes a
// phone as long as 100 kB of data.

const MOST_JOINED = 150_000;
const MOST_PART = 300_000;
/** Types of resources that the client can take out of a joined file. */
const joining = ['image', 'sheet', 'pictures', 'json'];

function by<T>(list: T[], nameOf: (one: T) => string): [name: string, all: T[]][] {
  const found = new Map<string, T[]>();
  for (const one of list) found.set(nameOf(one), [...(found.get(nameOf(one)) ?? []), one]);
  return [...found];
}

const sizeOf = (file: Entry[]): number => file.reduce((sum, { bytes }) => sum + bytes, 0);

/** The group of a small file, if no other group needs it. Otherwise ''. */
function groupOf(file: Entry[]): string {
  const groups = new Set(file.flatMap(({ groups, alone }) => (alone || !groups ? [''] : groups)));
  return groups.size === 1 && sizeOf(file) < MOST_JOINED && file.every(({ type }) => joining.includes(type))
    ? [...groups][0]
    : '';
}

/** Joins small files of the same group. All others keep their own path. */
export function placed(entries: Entry[]): Entry[] {
  const files = by(entries, ({ path }) => path).map(([, file]) => file);
  return by(files, groupOf).flatMap(([group, files]) => {
    if (!group || files.length === 1) return files.flat();
    let before = 0;
    return files.flatMap((file) => {
      // Large groups get several files, so that a single resource needn't wait for all of them.
      const part = Math.floor(before / MOST_PART) || '';
      before += sizeOf(file);
      return file.map((entry) => ({ ...entry, path: `assets/group/${group}${part && `-${part}`}.bin` }));
    });
  });
}

/** The way in which files are joined. Change this name to write all of them again. */
const JOINING_FORM = 'plain';

/** Writes the files that have changed. Takes the hashes of the last run by path, and returns the new ones. */
export function lay(entries: Entry[], before: Record<string, string>): Record<string, string> {
  const files = by(entries, ({ path }) => path).map(([path, file]): [string, string] => {
    const hash = digest(JOINING_FORM, ...file.flatMap(({ key, hash }) => [key, hash]));
    if (before[path] !== hash || !existsSync(join(OUT, path)))
      writeChanged(join(OUT, path), isOne(file) ? read(file[0]) : joined(file));
    return [path, hash];
  });
  return Object.fromEntries(files);
}

/** Whether a file holds one resource. Several keys may name the same sound. */
const isOne = (file: Entry[]): boolean =>
  file.length === 1 || (file[0].type === 'sound' && file.every(({ hash }) => hash === file[0].hash));

const read = ({ key }: Entry): Buffer => readFileSync(partOf(key));

/**
 * Joins resources into one file, which the client's `partsOf` takes apart again. It has the length of all data, the
 * data, and then the pictures. The server compresses it, so the browser unpacks it while the page goes on.
 */
function joined(file: Entry[]): Uint8Array {
  const odd = file.find(({ type }) => !joining.includes(type));
  if (odd) throw new Error(`${odd.path}: ${odd.key} can't share a file`);
  const pictures = file.filter(({ type }) => type === 'image').map(read);
  const parts = file.map((entry) => [
    entry.key,
    entry.type === 'image' ? entry.bytes : JSON.parse(read(entry).toString()),
  ]);
  const data = Buffer.from(JSON.stringify(Object.fromEntries(parts)));
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  return Buffer.concat([length, data, ...pictures]);
}
