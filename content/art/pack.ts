import { draw } from '../../tools/pack/draw';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { fields, layersOf } from './battlefields';
import { buttons, marks } from './buttons';
import { cellPaints, cells, singles } from './cells';
import { buildings, HOME_WIDTH, home, homePaints } from './home';
import { itemPictures } from './itemPictures';
import { drillGround } from './lineUp';
import { loginPictures, morning } from './login';
import { grades, materials } from './materials';
import { menuPictures, sharing } from './menu';
import { panelPaints, panels } from './panels';
import { HEIGHT, WIDTH } from './scenery';
import { backdrop, dawn, honour, moonAltar, sunAltar, tavern, town, wideDawn } from './scenes';
import { theme } from './theme';
import { hubTitles, logo, windowTitles } from './titles';
import { windowSheets } from './windows';

const source = (name: string, build: PackSource['build']): PackSource => ({ name, sources: ['content/art'], build });

type Landscape = [key: string, svg: string, more?: Partial<PackFile>];

const landscapes: Landscape[] = [
  // The page shows these two by their addresses.
  ['bg1_jpg', dawn, { path: 'assets/0img/load/bg1.jpg' }],
  ['2bg_jpg', wideDawn, { path: 'assets/2bg.jpg', size: [1920, 1080] }],
  ['1bg_jpg', morning, { groups: ['1'] }],
  ['uibg1_jpg', backdrop, { groups: ['ui'] }],
  ['town_jpg', town, { groups: ['2'] }],
  ['home_jpg', home, { size: [HOME_WIDTH, HEIGHT], groups: ['5'] }],
  ['204bg_jpg', drillGround, { groups: ['204'] }],
  ['242bg_jpg', town, { groups: ['242'] }],
  ['242_gz_png', town],
  ['218_bg1_jpg', tavern, { groups: ['218'] }],
  ['218_bg3_jpg', sunAltar],
  ['218_bg4_jpg', moonAltar, { groups: ['218'] }],
  ...Object.keys(fields).flatMap((field) => layersOf(Number(field))),
  ...Object.keys(grades).flatMap((grade): Landscape[] => [
    [`203_bg${grade}_jpg`, honour(Number(grade), WIDTH), { size: [WIDTH, WIDTH] }],
    [`218_bg_q${grade}_jpg`, honour(Number(grade), HEIGHT, 1058)],
  ]),
];

/** Large pictures have three pixels for two units: soft shapes need no more. */
async function landscape([key, svg, more]: Landscape): Promise<PackFile[]> {
  const path = `assets/scene/${key.replace(/_[a-z]+$/, '')}.webp`;
  const data = await draw(svg, { scale: 1.5, quality: 82 });
  return [{ key, type: 'image', path, size: [WIDTH, HEIGHT], data, ...more }];
}

/** A small picture with a key of its own. */
async function drawSingle(key: string, { width, height, body }: Picture, defs: string): Promise<PackFile> {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${defs}</defs>${body}</svg>`;
  const path = `assets/ui/${key.replace(/_png$/, '')}.webp`;
  return { key, type: 'image', path, size: [width, height], data: await draw(svg, { scale: 2 }) };
}

export default [
  source('kit', () =>
    sheet({
      key: 'kit_json',
      folder: 'assets/ui',
      defs: materials + panelPaints,
      pictures: { ...panels, ...buttons, ...marks },
      groups: ['preload1'],
    }),
  ),
  source('cells', () =>
    sheet({ key: 'ui_json', folder: 'assets/ui', defs: materials + cellPaints, pictures: cells, groups: ['ui'] }),
  ),
  source('titles', () =>
    sheet({ key: 'wz_json', folder: 'assets/ui', defs: materials, pictures: windowTitles, groups: ['ui'] }),
  ),
  source('menu', () =>
    sheet({ key: 'tipBtn_json', folder: 'assets/ui', defs: materials, pictures: menuPictures(), groups: ['ui'] }),
  ),
  source('buildings', () =>
    sheet({
      key: 'home_json',
      folder: 'assets/ui',
      defs: materials + homePaints,
      pictures: buildings,
      groups: ['5'],
    }),
  ),
  source('pictures of windows', async () => {
    const sheets = Object.entries(windowSheets).map(([key, pictures]) =>
      // The noble's badge stands on every screen, the rest in its own window.
      sheet({
        key,
        folder: 'assets/ui',
        defs: materials,
        pictures,
        groups: [key === '213_json' ? 'ui' : key.slice(0, 3)],
      }),
    );
    return (await Promise.all(sheets)).flat();
  }),
  source('single pictures', () =>
    Promise.all(
      Object.entries({ ...singles, ...sharing, ...loginPictures, ...hubTitles, logo_png: logo }).map(([key, picture]) =>
        drawSingle(key, picture, materials),
      ),
    ),
  ),
  source('theme', async () => [
    { key: 'default_thm_json', type: 'json', path: 'default.thm.json', data: JSON.stringify(theme) },
  ]),
  ...[0, 1, 2, 3].map((share) => ({
    name: `items ${share}`,
    sources: ['content/art/itemPictures.ts', 'content/tables'],
    build: () => itemPictures(share, 4),
  })),
  // One source each: they take longest, and so they are drawn side by side.
  ...landscapes.map((one) => source(one[0], () => landscape(one))),
] satisfies PackSource[];
