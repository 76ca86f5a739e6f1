import { existsSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';

/** The layers of the client, from bottom to top. A file belongs to the first layer that fits. */
const layers: [name: string, files: RegExp][] = [
  ['engine', /^src\/engine\//],
  ['core', /^src\/core\//],
  ['config', /^src\/config\//],
  ['tables', /\/(?:tables|records|rules|UnitVo|SkillVo)\.ts$/],
  // Commands share the functions of the files with small letters.
  ['model', /(?:Data|Events|Commands|Vo|login\/(?:connect|enter)|player\/(?:channel|roleFields))\.ts$/],
  ['widgets', /^src\/widgets\//],
  ['feature views', /^src\/[^/]+\//],
  ['list of features', /^src\/features\.ts$/],
  ['start', /^src\/(?:main|tool)\.ts$/],
];
const layerOf = (file: string) => layers.findIndex(([, files]) => files.test(file));
/** The page around the client is loaded first. It shares only global values with the client. */
const isPage = (file: string) => file.startsWith('src/page/');

/** Folders whose features may show each other's panels. The main screen and fights are one picture. */
const familyOf = (file: string) => file.split('/')[1].replace('battle', 'mainscene');
const isPanel = /^src\/(?!core|engine|widgets).*(?:Panels?|Modul|Module)\.ts$/;
const isOfOthers = (file: string, target: string) => isPanel.test(target) && familyOf(file) !== familyOf(target);

/** The only file of the server that the client may import, and only its types. */
const CONTRACT = { reader: 'src/core/mvc/command.ts', file: 'server/contract.ts' };

export function checkImports(file: string, code: string): string[] {
  const faults: string[] = [];
  for (const [, name, index] of importsOf(code)) {
    const tell = (fault: string) => faults.push(`${file}:${lineAt(code, index)}: ${fault}`);
    if (!name.startsWith('.')) {
      if (name.startsWith('node:')) tell(`'${name}' is not there in a browser: find another way.`);
      continue;
    }
    if (/\.[jt]s$/.test(name)) tell(`imports '${name}': leave the extension out.`);
    const target = sourceOf(normalize(join(dirname(file), name)));
    if (file === CONTRACT.reader && target === CONTRACT.file) continue;
    if (isOfOthers(file, target) && file !== 'src/tool.ts')
      tell(`shows '${target}': open it by visit(…) or a hook, or move it to src/widgets/ if several features show it.`);
    if (!target.startsWith('src/')) tell(`the client imports '${target}': it can use src/ and packages only.`);
    else if (isPage(file) !== isPage(target)) tell(`imports '${target}': page and client share global values only.`);
    else if (layerOf(target) > layerOf(file)) {
      const [from, to] = [file, target].map((path) => layers[layerOf(path)][0]);
      tell(`${from} imports ${to} ('${target}'): let the upper layer register with the lower one, or move the file.`);
    }
  }
  return faults;
}

/**
 * Finds files that import each other, directly or through others. Imports of types don't count, as nothing of them is
 * loaded.
 */
export function checkRings(sources: Map<string, string>): string[] {
  const targets = (file: string) =>
    [...importsOf(sources.get(file) ?? '')].flatMap(([statement, name]) =>
      name.startsWith('.') && !isOfTypes(statement) ? [sourceOf(normalize(join(dirname(file), name)))] : [],
    );
  const faults: string[] = [];
  const done = new Set<string>();
  const visit = (file: string, way: string[]): void => {
    const ring = way.includes(file) ? way.slice(way.indexOf(file)) : [];
    if (ring.length) faults.push(`${file}: a ring: ${[...ring, file].join(' > ')}: cut it at its weakest place.`);
    if (ring.length || done.has(file)) return;
    for (const target of targets(file)) visit(target, [...way, file]);
    done.add(file);
  };
  for (const file of sources.keys()) visit(file, []);
  return faults;
}

/** Whether a statement imports or exports only types, so that nothing is loaded. */
function isOfTypes(statement: string): boolean {
  const names = /^(?:import|export) \{([^}]*)\}/.exec(statement)?.[1].split(',');
  return /^(?:import|export) type\b/.test(statement) || !!names?.every((name) => /^\s*(?:type\b.*)?$/.test(name));
}

function* importsOf(code: string): Generator<[whole: string, name: string, index: number]> {
  const statements = /^(?:import|export)\s(?:[^'";]*?\sfrom\s+)?'([^']+)'|\bimport\('([^']+)'\)/gm;
  for (const match of code.matchAll(statements)) yield [match[0], match[1] ?? match[2], match.index];
}

const sourceOf = (path: string) =>
  [`${path}.ts`, `${path}.d.ts`, `${path}/index.ts`].find((file) => existsSync(file)) ?? path;
const lineAt = (code: string, index: number) => code.slice(0, index).split('\n').length;

/** Features that players see first. Their views are loaded with the game itself. */
const isEarly = /^src\/(?:login|mainscene|mainscene\/bars|mainscene\/campaign)\/feature\.ts$/;

/** Finds views that features import at the start. Players would have to wait for code that they need only later. */
export const checkViews = (file: string, code: string): string[] =>
  file.endsWith('/feature.ts') && !isEarly.test(file)
    ? Array.from(
        code.matchAll(/\) => new ([A-Z]\w*)/g),
        ([, name]) => `${file}: bring ${name} by "later(() => import(…))", and make it by "new views.${name}()".`,
      )
    : [];

/** Tools for testers, and what is shown before the texts are loaded, may have words of their own. */
const hasOwnWords = /^src\/(?:console|login|battle\/simulator)\//;
const wordsInPlace = /(?:\b(?:text|prompt):|\.(?:text|markup) =|\baddCode\(0,) *['`][^'`\n]*\p{Script=Han}/gu;

/** Finds words for players that have no number. They belong with all other texts. */
export const checkTexts = (file: string, code: string): string[] =>
  layerOf(file) < layerOf('src/widgets/a.ts') || hasOwnWords.test(file)
    ? []
    : Array.from(
        code.replace(/\/\*.*?\*\//g, (comment) => ' '.repeat(comment.length)).matchAll(wordsInPlace),
        ({ index }) =>
          `${file}:${lineAt(code, index)}: words of the game lie in content/texts/: say their number, by textId or getLanguage(…).`,
      );

/** Files of the client that the server may load: names and rules that both sides use. Types may come from anywhere. */
const SHARED =
  /^src\/(?:config\/(?!loading|tables)|engine\/(?:assign|count|units)\.ts$|core\/(?:net\/(?:RmList|states)|text\/codes)\.ts$|.*\/(?:records|rules)\.ts$)/;

/** Finds files that the server must not load: the client's own, and features in the server's core. */
export function checkShared(file: string, code: string): string[] {
  return [...importsOf(code)].flatMap(([statement, name, index]) => {
    const target = sourceOf(normalize(join(dirname(file), name)));
    const tell = (fault: string) => [`${file}:${lineAt(code, index)}: ${fault}`];
    if (isOfTypes(statement)) return [];
    if (/^server\/core\//.test(file) && /^server\/(?!core\/)/.test(target))
      return tell(`the core loads '${target}': let the feature answer through a hook of server/core/feature.ts.`);
    if (!target.startsWith('src/') || SHARED.test(target)) return [];
    return tell(`the server loads '${target}': put what both need into a rules.ts.`);
  });
}

/** Spans of time as bare numbers. A day may be 86400 or 86400000, and readers can't tell which. */
const spans =
  /\b(?:60 \* 60|60 \* 1000|24 \* HOUR|60_000|3_?600_?000|86_?400(?:_?000)?|(?:mvcTime|now\(\)|\w+(?:Sec|At|Until)) [*/] 1000)\b/;

export const checkSpans = (file: string, code: string): string[] =>
  file === 'src/engine/units.ts'
    ? []
    : code
        .split('\n')
        .flatMap((line, k) =>
          spans.test(line) ? [`${file}:${k + 1}: a span of time: say it with src/engine/units.ts.`] : [],
        );

/** `Object.assign` as a statement, or on an object itself or a new one. */
const looseFields = /(?<![>(,[?:&|=])\n *Object\.assign\(|Object\.assign\((?:this\b|new )/g;

/**
 * Finds `Object.assign` where `assign` would notice fields that the object doesn't have, for example after a renaming.
 */
export const checkFields = (file: string, code: string): string[] =>
  Array.from(
    code.matchAll(looseFields),
    ({ 0: found, index }) =>
      `${file}:${lineAt(code, index + found.indexOf('O'))}: say assign(…), which knows the fields: src/engine/assign.ts.`,
  );

/** Finds private members with "#". Everywhere else they are marked by `private`. */
export const checkPrivate = (file: string, code: string): string[] =>
  Array.from(
    code.matchAll(/^ +(?:(?:static|readonly|async|get|set) |\*)*#(\w+)/gm),
    ({ 1: name, index }) => `${file}:${lineAt(code, index)}: #${name}: say private, as everywhere.`,
  );

/** Finds windows whose `create` forgets the work of its base. A scene's base has none. */
export const checkCreate = (file: string, code: string): string[] =>
  file.endsWith('Scene.ts')
    ? []
    : Array.from(code.matchAll(/^ +override create\((?:(?!^ {2}\}$)[\s\S])*/gm)).flatMap(({ 0: method, index }) =>
        method.includes('super.create(') ? [] : [`${file}:${lineAt(code, index)}: call super.create(…) first.`],
      );

/** Finds comments that stand above nothing, as their code was moved or deleted. */
export const checkComments = (file: string, code: string): string[] =>
  Array.from(
    code.matchAll(/^ *\/\*\*(?:(?!\*\/)[\s\S])*\*\/\n(?=\n| *(?:\/\*\*|\}))/gm),
    ({ index }) => `${file}:${lineAt(code, index)}: stands above nothing: take it along, or begin it with //.`,
  );

/** Amounts of goods and named items, in code and not in comments. */
const goods = /^(?! *(?:\/[/*]|\*)).*\[(?:[a-z_]+:-1|item:\$\{Items\.\w+\}):[\d$]/;

/** Finds goods that are written as text, though `some` writes them. */
export const checkGoods = (file: string, code: string): string[] =>
  code
    .split('\n')
    .flatMap((line, k) =>
      goods.test(line) ? [`${file}:${k + 1}: write goods by some({ gold: 50 }), from src/config/items.ts.`] : [],
    );

const CODES_FILE = 'src/core/text/codes.ts';
/**
 * An error code of four or five digits. Many other numbers are as short, so it only counts where a message is expected.
 */
export const shortCode =
  /(?<![\w.'])\d{4,5}(?![\w:.])(?<=\b(?:(?:Codes|Errors|Refusals|Says|Toasts) = \{[^;]*|(?:addCode|Refusal)\(|refusal: )\d+)/;
const codes = new RegExp(`(?<![\\w.'])1\\d{5}\\b(?!:)|${shortCode.source}`, 'g');

/** Finds error codes that several files use. They need one common name. `errors` are the codes that have words. */
export function checkCodes(sources: ReadonlyMap<string, string>, errors: ReadonlySet<string>): string[] {
  const first = new Map<string, string>();
  return [...sources].flatMap(([file, code]) =>
    [...new Set(code.match(codes))].flatMap((id) => {
      const other = errors.has(id) ? first.get(id) : undefined;
      first.set(id, other ?? file);
      return other ? [`${file}: ${id} stands in ${other}, too: give it a name in ${CODES_FILE}, and say that.`] : [];
    }),
  );
}

const GATES = 'content/tables/function.ts';

/**
 * Finds functions that have no row or that nothing asks for, as they would be open to everybody. Also finds rows that
 * lead to windows or popups that don't exist.
 */
export function checkGates(
  functions: Record<string, number>,
  rows: readonly { id?: number; guide?: string }[],
  client: ReadonlyMap<string, string>,
): string[] {
  const known = new Set(rows.map(({ id }) => id));
  const ids = /^export const ((?:UI|POP)_ID_\w+) = '(\d+)'/gm;
  const idOf = new Map(
    Array.from((client.get('src/core/constants.ts') ?? '').matchAll(ids), ([, name, id]) => [name, id]),
  );
  const views = new Set(
    [...client]
      .filter(([file]) => file.endsWith('/feature.ts'))
      .flatMap(([, code]) => Array.from(code.matchAll(/\[(\w+_ID_\w+)\]:/g), ([, name]) => idOf.get(name))),
  );
  const asked = new Set([...client.values()].flatMap((code) => code.match(/(?<=\bFunctions\.)\w+/g) ?? []));
  const isMissing = (guide = '') => /^[12],/.test(guide) && !views.has(guide.split(',')[1]);
  return [
    ...Object.entries(functions)
      .filter(([, id]) => !known.has(id))
      .map(([name, id]) => `${GATES}: no row ${id}: Functions.${name} would be open to everybody.`),
    ...Object.keys(functions)
      .filter((name) => !asked.has(name))
      .map(
        (name) =>
          `src/config/functions.ts: nothing asks for Functions.${name}: give it to a window or icon as its gate.`,
      ),
    ...rows
      .filter(({ guide }) => isMissing(guide))
      .map(({ id, guide }) => `${GATES}: row ${id} leads to '${guide}', which no feature.ts shows.`),
  ];
}

/** Statements at the top level. The formatter indents all others. */
const work =
  /^(?:(?:await|if|for|while|switch|try|throw|new)\b|(?!(?:import|export|const|let|var|function|async|class|abstract|interface|type|enum|declare|namespace|default)\b)[\w$][\w$.!?]*\s*(?:\(|\[|=|\+))/;

export function checkWork(file: string, code: string): string[] {
  if (file === 'src/main.ts' || file === 'src/page/page.ts') return [];
  return withoutTexts(code)
    .split('\n')
    .flatMap((line, k) =>
      work.test(line)
        ? [`${file}:${k + 1}: works when it is imported: put this into a function that the start calls.`]
        : [],
    );
}

/** Empties comments and texts that have several lines, but keeps the lines. */
const withoutTexts = (code: string) =>
  code.replace(/\/\*[\s\S]*?\*\/|`(?:[^`\\]|\\[\s\S])*`/g, (text) => text.replace(/[^\n]/g, ''));

const strangers: [words: RegExp, advice: string][] = [
  [/\bParts? \d+\.\d+|\bpiece[- ]\d|\bspec(?:ification)s?\b/i, 'a reader has this repo only: say it in its own words.'],
  [/\bsub-?agents?\b/i, 'who wrote it is no matter of the repo.'],
  [/(?<![\w.])\/(?:work|root|home)\/\w/, 'a path of one machine: make it relative, or a setting.'],
  [/"resolved":\s"http|\/\/registry\./, 'a download address: install with the .npmrc of this repo.'],
];

/** Finds words that mean nothing to readers who have only this repo, or that must not leave a machine. */
export function checkWords(file: string, text: string): string[] {
  return [file, ...text.split('\n')].flatMap((line, k) =>
    strangers.flatMap(([words, advice]) => {
      const found = words.exec(line)?.[0];
      return found ? [`${file}:${k || 1}: "${found}": ${advice}`] : [];
    }),
  );
}
