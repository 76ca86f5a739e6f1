import { existsSync, readdirSync, readFileSync } from 'node:fs';
// @ts-expect-error: comes without types
import subsetFont from 'subset-font';
import { once } from '../../tools/pack/draw';
import type { PackFile } from '../../tools/pack/source';

/** Wherever the game's words come from; what players write may need more, and then the device's own font helps out. */
export const written = [
  ...['content/texts', 'content/tables', 'content/config.ts', 'content/world.ts', 'content/art/CREDITS.md'],
  ...['src', 'server'],
];

const FONT = 'node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf';

/** Latin letters, signs, and what numbers and dates are made of: always there. */
const always = `${Array.from({ length: 95 }, (_, k) => String.fromCharCode(32 + k)).join('')}，。、；：！？…—·「」『』【】（）《》“”‘’％＋－×÷→←↑↓￥万亿年月日时分秒第级星零一二三四五六七八九十百千`;

function charactersIn(paths: string[]): string {
  const found = new Set(always);
  const read = (path: string): void => {
    if (!existsSync(path)) return;
    if (!/\.(?:ts|md)$/.test(path)) for (const name of readdirSync(path)) read(`${path}/${name}`);
    else for (const sign of readFileSync(path, 'utf8')) if (sign > '\u00a0') found.add(sign);
  };
  for (const path of paths) read(path);
  return [...found].sort().join('');
}

/** The font of all texts, cut down to the characters in use. Its key is the family that labels ask for. */
export async function letters(): Promise<PackFile[]> {
  const characters = charactersIn(written);
  // Nothing asks for other shapes of a letter; the names are the copyright and the licence, which go with every copy.
  const options = { targetFormat: 'woff2', noLayoutClosure: true, preserveNameIds: [0, 13, 14] };
  const data = await once(['letters', JSON.stringify(options), characters], () =>
    subsetFont(readFileSync(FONT), characters, options),
  );
  return [{ key: 'Microsoft YaHei', type: 'font', path: 'assets/font/text.woff2', data, groups: ['preload1'] }];
}
