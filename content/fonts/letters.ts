import { existsSync, readdirSync, readFileSync } from 'node:fs';
// @ts-expect-error: comes without types
import subsetFont from 'subset-font';
import { fullNames } from '../../server/people/names';
import { once } from '../../tools/pack/draw';
import type { PackFile } from '../../tools/pack/source';
import { cities } from '../tables/cities';
import stories, { toldAt } from '../tables/client_story';
import { people } from '../tables/heroRoster';

/** All places of the game's texts. Players can write other characters; the device's own font shows those. */
export const written = [
  ...['content/texts', 'content/tables', 'content/config.ts', 'content/world.ts', 'content/art/CREDITS.md'],
  ...['src', 'server'],
];

const fonts = 'node_modules/@expo-google-fonts';
const PRINTED = `${fonts}/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf`;
const BRUSHED = `${fonts}/ma-shan-zheng/400Regular/MaShanZheng_400Regular.ttf`;

/** Characters that every font file has: Latin letters, signs, and those of numbers and dates. */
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

/** Texts that new players read first. */
const first = [
  ...'core shared login mainscene tutorial campaign fights warHud recruit lineUp'
    .split(' ')
    .map((name) => `content/texts/${name}.ts`),
  ...[
    'content/config.ts',
    // The user agreement ends with this text.
    'content/art/CREDITS.md',
    'content/tables/server_name.ts',
    'src/page',
    'src/login',
    'src/mainscene',
    'src/core',
    'server/core/player.ts',
    'server/social/notice.ts',
  ],
];

/** Names of the items that a new player gets. */
const FIRST_GIFT = '元宝铜币招募令远行行囊改名帖';

/** All characters on the first screens and in the first minutes. */
export function soon(): Set<string> {
  const lines = stories.rows.filter(({ story_id }) => toldAt(Number(story_id)));
  const names = [...people.slice(0, 36), ...cities.slice(0, 2), ...fullNames()].map(({ name }) => name);
  return new Set(
    charactersIn(first) +
      names.join('') +
      FIRST_GIFT +
      lines.flatMap(({ npc_name, content, txt_colour }) => [npc_name, content, txt_colour]).join(''),
  );
}

/** Cuts a font down to some characters. Labels ask for the font by its key. */
async function cut(key: string, file: string, characters: string, group: string, font = PRINTED): Promise<PackFile> {
  // Leaves out alternative shapes of letters, which the game doesn't use. The copyright and the licence stay in every
  // copy.
  const options = { targetFormat: 'woff2', noLayoutClosure: true, preserveNameIds: [0, 13, 14] };
  const data = await once(['letters', font, JSON.stringify(options), characters], () =>
    subsetFont(readFileSync(font), characters, options),
  );
  return { key, type: 'font', path: `assets/font/${file}.woff2`, data, groups: [group] };
}

/**
 * The fonts of all texts. Characters that the first screens don't need lie in a second file. The names of heroes have a
 * brush font.
 */
export async function letters(): Promise<PackFile[]> {
  const early = soon();
  const [first, rest] = [true, false].map((isEarly) =>
    [...charactersIn(written)].filter((sign) => early.has(sign) === isEarly).join(''),
  );
  const names = [...new Set(people.flatMap(({ name }) => [...name]))].sort().join('');
  return Promise.all([
    cut('Microsoft YaHei', 'text', first, 'preload1'),
    cut('Seldom', 'seldom', rest, 'letters'),
    cut('Brush', 'brush', names, 'draws', BRUSHED),
  ]);
}
