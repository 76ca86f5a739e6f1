import { existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { alone } from '../lock.mjs';
import { digest, filesBelow, hashInputs } from './inputs';
import { lay, placed } from './lay';
import { CACHE, type Entry, MEMORY, type Memory, type Module, OUT, type Plan, partOf, writeChanged } from './plan';
import { Workers } from './workers';

// Builds the resource pack. Each pack.ts names sources, and only those run again whose inputs have changed.

/**
 * Each window's pictures and each feature's clips are a module of their own. So a change of one doesn't draw the others
 * again.
 */
const isModule = /\/pack\.ts$|^content\/(?:art\/windows|effects\/clips)\/[^/]+\.ts$/;

type Made = Module['made'][string];

/** Milliseconds between two lines about the progress of a long build. */
const REPORT_INTERVAL = 10_000;

/** One run of the builder, with its processes and their results. */
class Run {
  readonly workers = new Workers();
  /** How many modules have named their sources. */
  read = 0;
  /** How many sources had to run, and how many of them are done. */
  ran = 0;
  done = 0;
  failed = 0;

  fail(what: string, error: string): void {
    this.failed++;
    console.error(`${what}: ${error}`);
  }

  /** Builds a module. If no input has changed, it keeps the result of the last time. */
  async module(path: string, last?: Module): Promise<Module> {
    const hash = hashInputs([path]);
    const answer = last?.hash === hash ? last : await this.workers.do({ module: path });
    this.read++;
    if (!answer.sources) {
      this.fail(path, (answer as { error: string }).error);
      return last ?? { hash: '', sources: [], made: {} };
    }
    const made: Module['made'] = {};
    const make = async ({ name, sources, drawing }: Plan) => {
      const inputs = drawing ? digest(drawing, hashInputs(sources)) : hashInputs([path, ...sources]);
      const result = await this.source(path, name, inputs, last?.made[name]);
      if (result) made[name] = result;
    };
    await Promise.all(answer.sources.map(make));
    return { hash, sources: answer.sources, made };
  }

  private async source(module: string, name: string, hash: string, last?: Made): Promise<Made | undefined> {
    if (last?.hash === hash && last.entries.every(({ key }) => existsSync(partOf(key)))) return last;
    this.ran++;
    const { entries, error } = await this.workers.do({ module, source: name });
    this.done++;
    if (entries) return { hash, entries };
    this.fail(`${module}, ${name}`, error!);
    // The old files stay in the pack, and the source is tried again next time.
    return last && { ...last, hash: '' };
  }
}

async function build(): Promise<boolean> {
  const started = Date.now();
  const memory: Partial<Memory> = existsSync(MEMORY) ? JSON.parse(readFileSync(MEMORY, 'utf8')) : {};
  const { modules: before = {}, files = {} } = memory;
  const run = new Run();
  if (!memory.modules) console.log('Pack: drawing all pictures and playing all sounds. The first time takes minutes.');
  const modules = filesBelow('content').filter((path) => isModule.test(path));
  let told = 0;
  const report = setInterval(() => {
    if (run.done === told) return;
    told = run.done;
    // The number of sources is known when all modules have named theirs.
    const least = run.read === modules.length ? '' : 'at least ';
    console.log(`Pack: ${run.done} of ${least}${run.ran} sources built`);
  }, REPORT_INTERVAL);
  const now = await Promise.all(
    modules.map(async (path): Promise<[string, Module]> => [path, await run.module(path, before[path])]),
  );
  run.workers.end();
  clearInterval(report);

  const made = now.flatMap(([, { sources, made }]) => sources.flatMap(({ name }) => made[name]?.entries ?? []));
  for (const key of twice(made.map(({ key }) => key))) run.fail(key, 'two resources of the pack have this key');
  const entries = placed(made);
  const laid = lay(entries, files);
  writeChanged(join(OUT, 'default.res.json'), JSON.stringify(configOf(entries)));
  removeOthers(new Set([...Object.keys(laid), 'default.res.json']));
  writeFileSync(MEMORY, JSON.stringify({ modules: Object.fromEntries(now), files: laid } satisfies Memory));
  const seconds = ((Date.now() - started) / 1000).toFixed(1);
  if (run.ran) console.log(`Pack: ${entries.length} resources, ${run.ran} sources built in ${seconds} s`);
  return run.failed === 0;
}

function twice(names: string[]): string[] {
  const seen = new Set<string>();
  return names.filter((name) => seen.has(name) || !seen.add(name));
}

/**
 * The list with which the client finds files. `subkeys` are pictures that the client asks for without the name of their
 * sheet. Every player waits for this list, so similar entries are side by side, which compresses best.
 */
function configOf(entries: Entry[]) {
  const groups = new Map<string, string[]>();
  for (const { key, groups: names = [] } of entries) {
    for (const name of names) groups.set(name, [...(groups.get(name) ?? []), key]);
  }
  return {
    groups: [...groups].map(([name, keys]) => ({ name, keys: keys.join(',') })),
    resources: entries.toSorted(byPath).map(({ key, type, path, size, rows, frames }) => ({
      name: key,
      type,
      url: path,
      size: size?.map(Math.round),
      rows,
      subkeys: type === 'pictures' ? frames : undefined,
    })),
  };
}

const byPath = (a: Entry, b: Entry): number => (a.path < b.path ? -1 : Number(a.path > b.path));

/** Deletes files that no source makes any more, and their compressed copies. */
function removeOthers(wanted: Set<string>): void {
  const names = readdirSync(OUT, { recursive: true, withFileTypes: true });
  for (const file of names) {
    const path = join(file.parentPath, file.name);
    if (file.isFile() && !wanted.has(path.slice(OUT.length + 1).replace(/\.(br|gz)$/, ''))) rmSync(path);
  }
}

process.exitCode = (await alone(join(CACHE, 'building'), 'Pack: another command builds it.', build)) ? 0 : 1;
