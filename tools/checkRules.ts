/*
 * Reads the text files of the repo into one map by path, and picks client and server sources out
 * of it by pattern. Some checks see one file at a time, others get a whole map because they
 * compare files with each other. All of them return lines of text, which end up in one list that
 * decides the exit code.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import gates from '../content/tables/function';
import { Functions } from '../src/config/functions';
import { pushes } from '../src/core/net/pushes';
import { readWords, withCaptions } from './captions';
import { readNames } from './pack/drawn';
import { findMissing } from './pack/missing';
import {
  checkCreate,
  checkExports,
  checkGates,
  checkHearers,
  checkImports,
  checkPlaces,
  checkPushes,
  checkRequests,
  checkShared,
  checkViews,
} from './rules';
import { checkIcons, readNumbers, takenTwice } from './takenNumbers';

// Finds faults that no linter knows: a layer that imports one above it, an event that nobody hears, a request that
// nobody answers, and numbers, texts and pictures that don't exist. Prints a line for each, with its place and what to
// do.

const notOurs = ['node_modules', 'dist', 'resource', '.cache', '.git'];

function* filesIn(folder: string): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    // join drops the leading "./", so paths begin with "src/" or "server/", as the patterns below
    // expect.
    const path = join(folder, entry.name);
    // Compares the whole path, so only folders at the root are skipped: "dist" is, "src/dist"
    // isn't.
    if (notOurs.includes(path)) continue;
    if (entry.isDirectory()) yield* filesIn(path);
    else yield path;
  }
}

const isText = /\.(?:ts|mjs|json|md|html|txt|svg|xml)$|^\.[^/]+$|^\.ci\//;
const read = (files: string[]) => new Map(files.map((file) => [file, readFileSync(file, 'utf8')]));
const texts = read([...filesIn('.')].filter((file) => isText.test(file)));
const those = (files: RegExp) => new Map([...texts].filter(([file]) => files.test(file)));
const client = those(/^src\/(?!.*\.test\.ts$).*\.ts$/);
const server = those(/^server\/(?!.*\.test\.ts$).*\.ts$/);

const words = await readWords();
/**
 * Captions the text in memory and compares. Nothing is written here.
 */
const checkCaptions = (file: string, text: string): string[] =>
  withCaptions(text, words) === text ? [] : [`${file}: words beside a text's number are old or missing: npm run fix`];

type Check = (file: string, text: string) => string[];
const each = (files: ReadonlyMap<string, string>, ...checks: Check[]): string[] =>
  [...files].flatMap(([file, text]) => checks.flatMap((check) => check(file, text)));

/**
 * checkExports gets tests and tools too, as a use there also counts.
 */
const faults = [
  ...each(texts, checkPlaces),
  ...each(client, checkImports, checkCreate, checkViews, checkIcons, checkCaptions),
  ...each(server, checkShared, checkCaptions, (file, text) => checkPushes(file, text, pushes)),
  ...checkRequests(client, [...server.values()]),
  ...checkHearers(client),
  ...checkExports(those(/\.ts$/)),
  ...checkGates(Functions, gates.rows, client),
  ...takenTwice(await readNumbers()),
  ...(await findMissing(readNames())),
];
for (const fault of faults) console.error(fault);
// Setting the code instead of calling exit lets pending output finish.
process.exitCode = faults.length ? 1 : 0;
