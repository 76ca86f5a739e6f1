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

/** Finds windows whose `create` forgets the work of its base. A scene's base has none. */
export const checkCreate = (file: string, code: string): string[] =>
  file.endsWith('Scene.ts')
    ? []
    : Array.from(code.matchAll(/^ +override create\((?:(?!^ {2}\}$)[\s\S])*/gm)).flatMap(({ 0: method, index }) =>
        method.includes('super.create(') ? [] : [`${file}:${lineAt(code, index)}: call super.create(…) first.`],
      );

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

/** Finds events that have neither a command nor a listener. They would be lost without a message. */
export function checkHearers(client: ReadonlyMap<string, string>): string[] {
  const code = [...client.values()].join('\n');
  const heard = new Set(
    Array.from(code.matchAll(/\(\s*(\w+Event\w*),|\b(\w+)\.EVENT_ID\b|\bevent = (\w+);/g), (m) => m[1] ?? m[2] ?? m[3]),
  );
  return [...client].flatMap(([file, code]) =>
    Array.from(code.matchAll(/^export class (\w+) extends (?:event|push)\b/gm), ([, name]) => name)
      .filter((name) => !heard.has(name))
      .map((name) => `${file}: nobody hears ${name}: add a command(${name}, …) to the feature's controller.`),
  );
}

/** The server names each push by its number and by the client's event. Finds those that don't belong together. */
export const checkPushes = (file: string, code: string, pushes: Record<number, readonly [string, string]>): string[] =>
  [...code.matchAll(/\bPush<([\w |]+)>+ = ([^;]+);/g)].flatMap(([, events, value]) =>
    (value.match(/\b\d{4}\b/g) ?? [])
      .map((id) => [id, pushes[Number(id)]?.[1].replace(/.*\./, '')])
      .filter(([, event = '']) => !events.split(' | ').includes(event))
      .map(([id, event]) => `${file}: push ${id} is ${event}, not ${events}: see src/core/net/pushes.ts.`),
  );

/** Requests that sign in. They come before all features, and create the role by themselves. */
const entering = ['CMD_LOGIN', 'CREATE_ROLE', 'CMD_LOGIN_GAME', 'CHONGXING_LOGIN'];

/** Finds requests that the client sends and no feature answers. */
export function checkRequests(client: ReadonlyMap<string, string>, server: readonly string[]): string[] {
  const handlers = server.flatMap((code) => Array.from(code.matchAll(/^ +(\w+)(?=[:(,]|$)/gm), ([, name]) => name));
  const answered = new Set([...entering, ...handlers]);
  return [...client].flatMap(([file, code]) =>
    Array.from(code.matchAll(/\bRmList\.(\w+)/g), ([, name]) => name)
      .filter((name) => !answered.has(name))
      .map((name) => `${file}: no feature of the server answers ${name}: add it to the requests of one.`),
  );
}

/**
 * Files whose exports nobody has to import: types of globals, reserved numbers, and features, texts and measurements,
 * which are found by file.
 */
const mayWait = /\.d\.ts$|^src\/core\/constants\.ts$|^src\/.*\/feature\.ts$|^content\/texts\/|^test\/bench\//;
const exported =
  /^export (?:declare |abstract |async )*(?:const enum|const|let|function\*?|class|interface|type|enum) (\w+|\[[^\]]*\]|\{[^}]*\})/gm;
const wordsOf = (code = '') => code.match(/\w+/g) ?? [];

/**
 * Finds exports that no other file imports: code that nobody uses, or a feature or controller that nobody has listed. A
 * declaration with several names counts as one.
 */
export function checkExports(sources: ReadonlyMap<string, string>): string[] {
  const taken = new Set<string>();
  for (const [file, code] of sources)
    for (const [statement, name] of importsOf(code)) {
      const path = normalize(join(dirname(file), name));
      // A file that is imported as a whole is used by the names that stand anywhere in the importing code.
      const names = wordsOf(/\{([^}]*)\}/.exec(statement)?.[1] ?? code);
      for (const word of names) taken.add(`${path} ${word}`);
    }
  return [...sources].flatMap(([file, code]) =>
    Array.from(code.matchAll(exported), ([, names]) => wordsOf(names))
      .filter(
        (names) =>
          !mayWait.test(file) && !names.some((name) => taken.has(`${file.replace(/(?:\/index)?\.ts$/, '')} ${name}`)),
      )
      .map(
        (names) => `${file}: nobody else uses ${names.join(', ')}: list it where it belongs, or leave "export" out.`,
      ),
  );
}

const strangers = /(?<![\w.])\/(?:work|root|home)\/\w|"resolved":\s"http|\/\/registry\./;

/** Finds paths and download addresses that only one machine knows. */
export const checkPlaces = (file: string, text: string): string[] =>
  text.split('\n').flatMap((line, k) => {
    const found = strangers.exec(line)?.[0];
    return found ? [`${file}:${k + 1}: "${found}" is known to one machine only.`] : [];
  });
