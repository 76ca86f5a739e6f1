import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { readTexts } from '../content/data/tables';
import gates from '../content/tables/function';
import { Functions } from '../src/config/functions';
import { pushes } from '../src/core/net/pushes';
import { readWords, withCaptions } from './captions';
import { checkExports } from './exports';
import { checkNumbers } from './namedNumbers';
import {
  checkEvents,
  checkHearers,
  checkNames,
  checkPushes,
  checkRequests,
  checkSaved,
  checkStarts,
  checkTableNames,
  checkTells,
} from './names';
import { readNames } from './pack/drawn';
import { findMissing } from './pack/missing';
import {
  checkCodes,
  checkComments,
  checkCreate,
  checkFields,
  checkGates,
  checkGoods,
  checkImports,
  checkPrivate,
  checkRings,
  checkShared,
  checkSpans,
  checkTexts,
  checkViews,
  checkWords,
  checkWork,
} from './rules';
import { checkIcons, readNumbers, takenTwice } from './takenNumbers';

// Checks rules of this repo that no linter knows: which layer may import which, which names and texts need an entry,
// and whether numbers and pictures exist. Prints a line for each fault, with its place and what to do.

const notOurs = ['node_modules', 'dist', 'resource', '.cache', '.git'];

function* filesIn(folder: string): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name);
    if (notOurs.includes(path)) continue;
    if (entry.isDirectory()) yield* filesIn(path);
    else yield path;
  }
}

const isText = /\.(?:ts|mjs|json|md|html|txt|svg|xml)$|^\.[^/]+$|^\.ci\//;
const isServer = /^server\/(?!.*\.test\.ts$).*\.ts$/;
/** Tables aren't checked, as 60000 can be a price there. The rule itself has to name what it forbids. */
const hasSpans = /^(?:src|server|test|tools)\/(?!rules(?:\.test)?\.ts$).*\.ts$/;
/** Tests of tools aren't checked, as their samples of code contain any numbers. */
const hasNumbers = /^(?:src|server|test|content\/tables|tools(?!.*\.test\.ts$))\/.*\.ts$/;
const hasGoods = /^(?:src|server|content\/tables)\/(?!.*\.test\.ts$).*\.ts$/;
const isClient = /^src\/(?!.*\.test\.ts$).*\.ts$/;

const texts = await readWords();
const checkCaptions = (file: string, text: string): string[] =>
  withCaptions(text, texts) === text ? [] : [`${file}: words beside a text's number are old or missing: npm run fix`];

const client = new Map<string, string>();
const game = new Map<string, string>();
const sources = new Map<string, string>();
const faults = [...filesIn('.')].flatMap((file) => {
  if (!isText.test(file)) return checkWords(file, '');
  const text = readFileSync(file, 'utf8');
  if (isClient.test(file)) client.set(file, text);
  if (isClient.test(file) || isServer.test(file)) game.set(file, text);
  if (file.endsWith('.ts')) sources.set(file, text);
  return [
    ...checkWords(file, text),
    ...(file.endsWith('.ts') ? [...checkComments(file, text), ...checkPrivate(file, text)] : []),
    ...(file.startsWith('server/') ? checkPushes(file, text, pushes) : []),
    ...(isServer.test(file) ? [...checkShared(file, text), ...checkSaved(file, text), ...checkTells(file, text)] : []),
    ...(isClient.test(file) || isServer.test(file) ? [...checkFields(file, text), ...checkCaptions(file, text)] : []),
    ...(file.endsWith('/feature.ts') ? checkIcons(file, text) : []),
    ...(hasSpans.test(file) ? checkSpans(file, text) : []),
    ...(hasNumbers.test(file) ? checkNumbers(file, text) : []),
    ...(hasGoods.test(file) ? checkGoods(file, text) : []),
    ...(isClient.test(file)
      ? [
          ...checkImports(file, text),
          ...checkEvents(file, text),
          ...checkStarts(file, text),
          ...checkWork(file, text),
          ...checkCreate(file, text),
          ...checkViews(file, text),
          ...checkTexts(file, text),
        ]
      : []),
  ];
});
const server = [...game].filter(([file]) => isServer.test(file)).map(([, code]) => code);
faults.push(...checkRequests(client, server), ...checkHearers(client));
faults.push(
  ...takenTwice(await readNumbers()),
  ...checkRings(game),
  ...checkTableNames(sources),
  ...checkExports(sources),
);
const errors = (await readTexts()).flatMap(({ errors = {} }) => Object.keys(errors));
faults.push(...checkCodes(game, new Set(errors)), ...checkGates(Functions, gates.rows, client));
faults.push(
  ...checkNames(readFileSync('docs/names.md', 'utf8'), [...client.keys()], client.get('src/core/constants.ts') ?? ''),
);
faults.push(...(await findMissing(readNames())));
for (const fault of faults) console.error(fault);
process.exitCode = faults.length ? 1 : 0;
