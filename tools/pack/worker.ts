/*
 * A job with only a module is answered with plans of its sources. A job with a source's name
 * builds that source and returns entries, which carry size and hash instead of the data. Each job
 * needs exactly one answer, even on failure, because Workers gives this process its next job only
 * then.
 */
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { digest } from './inputs';
import { type Entry, type Job, type Plan, partOf, writeChanged } from './plan';
import type { PackFile, PackSource } from './source';

// A process of the builder. It does one job after the other. The bytes that it makes are stored until the builder needs
// them.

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
  // A string becomes UTF-8 here, so `bytes` counts bytes and not characters: "é" counts 2.
  const bytes = Buffer.from(data as string);
  const isSheet = file.type === 'sheet' || file.type === 'pictures';
  const frames = isSheet ? Object.keys(JSON.parse(String(data)).frames).join(',') : undefined;
  return { ...file, frames, bytes: bytes.length, hash: digest(bytes) };
}
