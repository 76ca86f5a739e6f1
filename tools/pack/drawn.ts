import { readFileSync } from 'node:fs';
import type { Known } from './findings';
import { filesBelow } from './inputs';

/** What files are called by, behind the name that the drawing has. */
const ending = /_(?:png|jpg|json|mp3|fnt|zip)$|_(?:ske|tex)_(?:png|json)$/;
const texts = /`(?:[^`\\]|\\.)*`/g;
const gaps = /\$\{[^{}]*\}/g;

/**
 * Tells which resources the sources in content/ speak of, without drawing any: a name that neither stands there nor can be
 * put together there has nobody who makes it. The built pack alone knows for sure that the others are there.
 */
export function namesIn(sources: readonly string[]): Known['keys'] {
  const words = new Set(sources.flatMap((source) => source.match(/\w+/g) ?? []));
  const parts = sources
    .flatMap((source) => source.match(texts) ?? [])
    .filter((text) => text.includes('${'))
    .map((text) => text.slice(1, -1).replace(gaps, '*'))
    // What begins with a gap could be anything.
    .filter((text) => /^\w{2}[\w*.]*$/.test(text));
  const made = new RegExp(`^(?:${[...new Set(parts)].join('|').replaceAll('.', '\\.').replaceAll('*', '\\w+')})$`);
  return {
    has(key) {
      const name = key.slice(key.lastIndexOf('.') + 1);
      return [key, name, name.replace(ending, '')].some((one) => words.has(one) || made.test(one));
    },
  };
}

export const readNames = (): Known['keys'] =>
  namesIn(
    filesBelow('content')
      .filter((path) => path.endsWith('.ts') && !path.endsWith('.test.ts'))
      .map((path) => readFileSync(path, 'utf8')),
  );
