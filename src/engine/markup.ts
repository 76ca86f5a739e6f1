import type { Run } from './textLayout';

/**
 * Escapes a text so that it can't contain tags. Every text that players have written needs this before it becomes
 * markup.
 */
export const escapeMarkup = (text: string): string => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

type Style = Omit<Run, 'text'>;

/** The tags that texts use, and the style that each one means. All other tags show as text. */
const tags: Record<string, (attributes: Record<string, string>) => Style> = {
  font: ({ color, size, stroke, strokecolor: strokeColor }) => ({
    ...(color && { color }),
    ...(Number(size) > 0 && { size: Number(size) }),
    ...(Number(stroke) >= 0 && { stroke: Number(stroke) }),
    ...(strokeColor && { strokeColor }),
  }),
  b: () => ({ bold: true }),
  u: () => ({ underline: true }),
  a: ({ href = '' }) => ({ link: href.replace(/^event:/, '') }),
};

const tag = /<(\/?)(font|b|u|a)\b((?:"[^"]*"|'[^']*'|[^"'>])*)>/gi;
const attribute = /([a-z]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"']+))/gi;

/** Reads the tags of the language data: `<font color="#72df37" size=20>`, `<b>`, `<u>`, `<a href="event:7">`. */
export function parseMarkup(markup: string): Run[] {
  const runs: Run[] = [];
  const open: { name: string; style: Style }[] = [];
  let from = 0;
  const take = (to: number) => {
    const text = plain(markup.slice(from, to));
    if (text) runs.push(Object.assign({ text }, ...open.map(({ style }) => style)));
  };
  for (const { 0: whole, 1: closing, 2: called, 3: rest, index } of markup.matchAll(tag)) {
    take(index);
    from = index + whole.length;
    const name = called.toLowerCase();
    if (closing) {
      const at = open.findLastIndex((other) => other.name === name);
      if (at >= 0) open.splice(at, 1);
    } else {
      const attributes = [...rest.matchAll(attribute)].map(([, key, ...values]) => [
        key.toLowerCase(),
        plain(values.find((value) => value !== undefined)!),
      ]);
      open.push({ name, style: tags[name](Object.fromEntries(attributes)) });
    }
  }
  take(markup.length);
  return runs;
}

const signs: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'", nbsp: '\u00a0' };

const plain = (text: string): string =>
  text.replace(/&(?:#(\d{1,6})|(lt|gt|amp|quot|apos|nbsp));/g, (_, code, name) =>
    name ? signs[name] : String.fromCodePoint(Number(code)),
  );
