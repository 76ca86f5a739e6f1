import { basename, dirname } from 'node:path';

const row = /^\| ((?:`\w+`(?:, )?)+) *\| .+ \| `([\w/]+)` *\| [\d, ]*\|$/gm;
const isFeature = /^src\/(?!(?:engine|core|config|widgets|page)\/).*\//;
/** Files whose names show what the names of a feature begin with. */
const isNamed = /\/[A-Z]\w*(?:Data|Events|Commands|Module|Modul|Model)\.ts$/;

/** A feature's events are in one file, so that everybody knows where to look. */
export const checkEvents = (file: string, code: string): string[] =>
  isFeature.test(file) && !file.endsWith('Events.ts')
    ? [...code.matchAll(/^export class (\w+) extends (?:event|push)\b/gm)].map(
        ([, name]) => `${file}: ${name} belongs in the feature's …Events.ts.`,
      )
    : [];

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

/** Finds controllers that are started elsewhere than in `feature.ts`. */
export const checkStarts = (file: string, code: string): string[] =>
  isFeature.test(file) && !file.endsWith('/feature.ts')
    ? Array.from(
        code.matchAll(/\b(\w+Controller)\.instance\b/g),
        ([, name]) => `${file}: starts ${name}: that is for "controllers" in its feature.ts.`,
      )
    : [];

/** The server names each push by its number and by the client's event. Finds those that don't belong together. */
export const checkPushes = (file: string, code: string, pushes: Record<number, readonly [string, string]>): string[] =>
  [...code.matchAll(/\bPush<([\w |]+)>+ = ([^;]+);/g)].flatMap(([, events, value]) =>
    (value.match(/\b\d{4}\b/g) ?? [])
      .map((id) => [id, pushes[Number(id)]?.[1].replace(/.*\./, '')])
      .filter(([, event = '']) => !events.split(' | ').includes(event))
      .map(([id, event]) => `${file}: push ${id} is ${event}, not ${events}: see src/core/net/pushes.ts.`),
  );

/** A feature's saved state has the same name everywhere. Where other files use it, its name says what is in it. */
export const checkSaved = (file: string, code: string): string[] =>
  Array.from(code.matchAll(/^const (?!saved)(\w+) = slice\(/gm), ([, name]) => name).map(
    (name) => `${file}: ${name} is saved state: call it saved, or saved… if the file has several.`,
  );

/** On the server, `tell…` sends something to the client. What only works out an answer has another name. */
export const checkTells = (file: string, code: string): string[] =>
  Array.from(code.matchAll(/^(?:export )?(?:function|const) (tell\w*)([^;]*?)(?:\{\n|=>)/gm))
    .filter(([, , signature]) => !signature.includes(': void'))
    .map(([, name]) => `${file}: ${name} returns something: only functions that send to the client begin with "tell".`);

/** Finds tables whose rows have one name in one file, and another in the next. */
export function checkTableNames(sources: ReadonlyMap<string, string>): string[] {
  const names = new Map<string, Map<string, string>>();
  for (const [file, code] of sources) {
    if (!/^(?:server|tools)\/(?!.*\.test\.ts$)/.test(file)) continue;
    for (const [, name, table] of code.matchAll(/^(?:export )?const (\w+) = rows<[^()]*>\(\s*'(\w+)'[^()]*\);/gm))
      names.set(table, (names.get(table) ?? new Map()).set(name, file));
  }
  return [...names]
    .filter(([, files]) => files.size > 1)
    .map(
      ([table, files]) =>
        `the rows of ${table} need one name: ${[...files].map((use) => use.join(' in ')).join(', ')}.`,
    );
}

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

/** Whether a file's name needs no explanation, such as `BoatData` in `boats` and `BoxData` in `boxes`. */
function isPlain(file: string): boolean {
  const folder = basename(dirname(file)).toLowerCase();
  return basename(file).toLowerCase().startsWith(folder.replace(/e?s$/, ''));
}

/** Checks that the table of names has every prefix that needs an explanation, and none that is gone. */
export function checkNames(table: string, files: readonly string[], constants: string): string[] {
  const rows = [...table.matchAll(row)].flatMap(([, prefixes, folder]) =>
    [...prefixes.matchAll(/\w+/g)].map(([prefix]) => ({ prefix, folder })),
  );
  const isOf = (file: string, { prefix, folder }: { prefix: string; folder: string }) =>
    file.startsWith(`src/${folder}/`) && basename(file).toLowerCase().startsWith(prefix.toLowerCase());
  const untold = [...constants.matchAll(/^export const (UI_ID_\w+) = '\d+';(?! \/\/ \w)/gm)].map(([, name]) => name);
  return [
    ...files
      .filter((file) => isFeature.test(file) && isNamed.test(file) && !isPlain(file))
      .filter((file) => !rows.some((row) => isOf(file, row)))
      .map((file) => `${file}: say in docs/names.md what its name means.`),
    ...rows
      .filter((row) => !files.some((file) => isOf(file, row)))
      .map(({ prefix, folder }) => `docs/names.md: nothing in src/${folder} begins with ${prefix}.`),
    ...untold.map((name) => `src/core/constants.ts: say behind ${name} whose window it is.`),
  ];
}
