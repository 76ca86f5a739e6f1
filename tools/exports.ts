import { dirname, join, normalize } from 'node:path';

const imports = /^(?:import|export)\s(?:type\s)?([^'";]*?)\sfrom\s+'(\.[^']+)'|\bimport\('(\.[^']+)'\)/gm;
const exported =
  /^export (?:declare |abstract |async )*(?:const enum|const|let|function\*?|class|interface|type|enum) (\w+|\[[^\]]*\]|\{[^}]*\})/gm;
/** Whether other files may find these exports by the folder, or by names in texts. */
const isReadByName = (file: string) => /^(?:content|test|tools)\//.test(file);

/** The exports of each file that no other file uses. A declaration with several names counts as one. */
function idleExports(sources: ReadonlyMap<string, string>): Map<string, string[][]> {
  const sourceOf = (path: string) => [`${path}.ts`, `${path}/index.ts`].find((file) => sources.has(file)) ?? path;
  const used = new Set<string>();
  const whole = new Set<string>();
  for (const [file, code] of sources) {
    for (const [, names, from, late] of code.matchAll(imports)) {
      const target = sourceOf(normalize(join(dirname(file), from ?? late)));
      const list = /\{([^}]*)\}/.exec(names ?? '')?.[1];
      if (list === undefined) whole.add(target);
      for (const name of list?.split(',') ?? [])
        used.add(`${target} ${name.replace(/^\s*type\s|\sas\s.*/g, '').trim()}`);
    }
  }
  const isNamed = (name: string, ownFile: string) => {
    const word = new RegExp(`\\b${name}\\b`);
    return [...sources].some(([file, code]) => file !== ownFile && code.includes(name) && word.test(code));
  };
  const idle = new Map<string, string[][]>();
  for (const [file, code] of sources) {
    if (whole.has(file) || file.endsWith('.d.ts')) continue;
    const isUsed = (name: string) => used.has(`${file} ${name}`) || (isReadByName(file) && isNamed(name, file));
    const groups = Array.from(code.matchAll(exported), ([, names]): string[] => names.match(/\w+/g) ?? []);
    const left = groups.filter((names) => !names.some(isUsed));
    if (left.length) idle.set(file, left);
  }
  return idle;
}

const isFeature = (file: string, [name]: string[]): boolean =>
  file.startsWith('server/') ? name.endsWith('Feature') : /^src\/.*\/feature\.ts$/.test(file);

function adviceFor(file: string, names: string[]): string {
  if (isFeature(file, names))
    return `nobody knows the feature ${names[0]}: list it in ${file.split('/')[0]}/features.ts.`;
  if (file.startsWith('src/') && names[0].endsWith('Controller'))
    return `nobody starts ${names[0]}: name it under "controllers" in its feature.ts.`;
  return `nobody else uses ${names.join(', ')}: leave "export" out.`;
}

/**
 * Finds exports that no other file uses. Without "export", readers see at once that something belongs to one file only.
 */
export const checkExports = (sources: ReadonlyMap<string, string>): string[] =>
  [...idleExports(sources)].flatMap(([file, groups]) => groups.map((names) => `${file}: ${adviceFor(file, names)}`));
