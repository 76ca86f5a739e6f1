import { readFileSync } from 'node:fs';
import { titles } from '../../content/art/titles';
import type { Known } from './findings';
import { filesBelow } from './inputs';

/** Endings that files add to the name of their drawing. */
const ending = /_(?:png|jpg|json|mp3|fnt|zip)$|_(?:ske|tex)_(?:png|json)$/;
const texts = /`(?:[^`\\]|\\.)*`/g;
const gaps = /\$\{[^{}]*\}/g;

/**
 * The names of resources that the sources in content/ can make, found without drawing anything. If neither a name nor a
 * template for it is there, nobody makes that resource. Only the built pack can tell for certain that the others exist.
 */
export function namesIn(sources: readonly string[]): Known['keys'] {
  const words = new Set(sources.flatMap((source) => source.match(/\w+/g) ?? []));
  const parts = sources
    .flatMap((source) => source.match(texts) ?? [])
    .filter((text) => text.includes('${'))
    .map((text) => text.slice(1, -1).replace(gaps, '*'))
    // A template that begins with a gap would fit anything.
    .filter((text) => /^\w{2}[\w*.]*$/.test(text));
  const made = new RegExp(`^(?:${[...new Set(parts)].join('|').replaceAll('.', '\\.').replaceAll('*', '\\w+')})$`);
  return {
    has(key) {
      const name = key.slice(key.lastIndexOf('.') + 1);
      if (key === `wz_json.${name}`) return name in titles;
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
