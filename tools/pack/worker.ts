import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Entry, type Job, OUT } from './plan';
import type { PackFile, PackSource } from './source';

// Runs as a process of its own: one job after the other, files written straight into the pack.

process.on('message', async ({ module, source }: Job) => {
  try {
    const sources = [(await import(pathToFileURL(resolve(module)).href)).default].flat() as PackSource[];
    if (source === undefined) process.send!({ sources: sources.map(({ name, sources }) => ({ name, sources })) });
    else process.send!({ entries: (await sources.find(({ name }) => name === source)!.build()).map(store) });
  } catch (error) {
    process.send!({ error: (error as Error).stack });
  }
});

function store({ key, type, path, data, size, groups }: PackFile): Entry {
  writeChanged(join(OUT, path), data);
  const frames = type === 'sheet' ? Object.keys(JSON.parse(String(data)).frames).join(',') : undefined;
  return { key, type, path, size, groups, frames };
}

function writeChanged(path: string, data: Uint8Array | string): void {
  const bytes = Buffer.from(data as string);
  try {
    if (readFileSync(path).equals(bytes)) return;
  } catch {
    mkdirSync(dirname(path), { recursive: true });
  }
  // Whoever reads the pack meanwhile sees the old file or the new one.
  writeFileSync(`${path}.new`, bytes);
  renameSync(`${path}.new`, path);
}
