import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { digest } from './inputs';
import { type Entry, type Job, type Plan, partOf, writeChanged } from './plan';
import type { PackFile, PackSource } from './source';

// Runs as a process of its own: one job after the other, what it makes waits for the builder.

process.on('message', async ({ module, source }: Job) => {
  try {
    const sources = [(await import(pathToFileURL(resolve(module)).href)).default].flat() as PackSource[];
    if (source === undefined) process.send!({ sources: sources.map(planOf) });
    else process.send!({ entries: (await sources.find(({ name }) => name === source)!.build()).map(store) });
  } catch (error) {
    process.send!({ error: (error as Error).stack });
  }
});

const planOf = ({ name, sources, drawing }: PackSource): Plan => ({
  name,
  sources,
  drawing: drawing === undefined ? undefined : digest(JSON.stringify(drawing)),
});

function store({ data, ...file }: PackFile): Entry {
  writeChanged(partOf(file.key), data);
  const bytes = Buffer.from(data as string);
  const isSheet = file.type === 'sheet' || file.type === 'pictures';
  const frames = isSheet ? Object.keys(JSON.parse(String(data)).frames).join(',') : undefined;
  return { ...file, frames, bytes: bytes.length, hash: digest(bytes) };
}
