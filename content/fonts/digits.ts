import { createCanvas, GlobalFonts } from '@napi-rs/canvas';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile } from '../../tools/pack/source';
import { text, vertical } from '../art/materials';

/** Numbers that fly over the battlefield, by the key of their font: colours from top to bottom, outline, size. */
const fonts: Record<string, { paint: string[]; edge: string; size: number }> = {
  /** Damage to an enemy. */
  font1_fnt: { paint: ['#fffbe0', '#ffd23c', '#f08a1e'], edge: '#5a1c08', size: 33 },
  /** Healing and gains. */
  font2_fnt: { paint: ['#f2ffd8', '#8ee84a', '#2f9a2a'], edge: '#10380c', size: 31 },
  /** Damage to the player's own side. */
  font3_fnt: { paint: ['#fff0e8', '#ff7a5c', '#d0241c'], edge: '#430a08', size: 33 },
  /** Power. */
  font4_fnt: { paint: ['#fffbe6', '#ffd65c', '#e08a1e'], edge: '#3a1408', size: 28 },
  /** Fury. */
  font5_fnt: { paint: ['#eefaff', '#6fc8ff', '#2468d0'], edge: '#0a1c4a', size: 29 },
  /** Damage that is higher because the attacker's kind beats the target's. */
  font6_fnt: { paint: ['#fff7d0', '#ffb02e', '#e0281c'], edge: '#3d0a18', size: 38 },
  /** Damage of a combined blow. */
  font7_fnt: { paint: ['#fff0ff', '#f08cff', '#8a2fd0'], edge: '#2a0a4a', size: 36 },
};

/** Words in front of a number. The battle asks for each word by its letter. */
const words: Record<string, Record<string, string>> = {
  font3_fnt: {
    a: '闪避',
    c: '暴击',
    d: '驱散',
    e: '格挡',
    f: '免疫',
    g: '中毒',
    h: '眩晕',
    i: '吸血',
    j: '反伤',
    k: '怒气',
    l: '灼烧',
    m: '护盾',
    n: '吸收',
    o: '连击',
  },
};

GlobalFonts.registerFromPath('node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf', 'Digits');
const pen = createCanvas(1, 1).getContext('2d');

function letter(
  sign: string,
  size: number,
  edge: string,
  font: 'Noto Sans SC' | 'Ma Shan Zheng' = 'Noto Sans SC',
): Picture {
  pen.font = `${size}px Digits`;
  const around = 4;
  const width = Math.ceil(pen.measureText(sign).width) + 2 * around;
  const height = Math.ceil(size * 1.2);
  const body = text(sign, width / 2, size * 0.87, size, {
    at: 'middle',
    fill: 'url(#paint)',
    stroke: edge,
    width: 6.5,
    font,
  });
  // Slanted numbers look fast.
  return { width, height, body: `<g transform="translate(${size * 0.07} 0) skewX(-7)">${body}</g>` };
}

/** These fonts also show a change of power, which can come at any time. The others only show blows. */
const withPower = ['font2_fnt', 'font4_fnt'];

/** Fonts for numbers. Each is a sheet whose pictures have the names of their characters. */
export async function digits(): Promise<PackFile[]> {
  const files = await Promise.all(
    Object.entries(fonts).map(([key, { paint, edge, size }]) => {
      const signs = [...'0123456789+-.%/:wy万亿'].map((sign) => [sign, letter(sign, size, edge)]);
      const spoken = Object.entries(words[key] ?? {});
      const pictures = Object.fromEntries([
        ...signs,
        ...spoken.map(([sign, word]) => [sign, letter(word, size, edge, 'Ma Shan Zheng')]),
      ]);
      const groups = [withPower.includes(key) ? 'ui' : 'blows'];
      return sheet({ key, folder: 'assets/font', defs: vertical('paint', ...paint), pictures, scale: 1.5, groups });
    }),
  );
  return files.flat();
}
