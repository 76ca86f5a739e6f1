import { sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { odds } from '../recruitment';
import { document, filters } from './brush/document';
import { HEIGHT, WIDTH } from './brush/light';
import { buttons, marks } from './buttons';
import { cells, singles, toast } from './cells';
import { laid, morning, wideLaid } from './feast';
import { HALL, hall } from './heroHall';
import { honour } from './honour';
import { room } from './kit/frame';
import { loginPictures } from './login';
import { ground, parted, pictures, sources, under, windowSheet } from './make';
import { grades } from './materials';
import { menuPictures } from './menu';
import { panels } from './panels';
import { PODIUM, podium } from './podium';
import { PRINT, prints } from './prints';
import { empty, noGoods, noGuests, skyLantern } from './quiet';
import { theme } from './theme';
import { hubTitles, logo, windowTitles } from './titles';
import { windowSheets } from './windowSheets';

type Landscape = Parameters<typeof ground>;

/**
 * Grades of heroes that players can draw. The client loads the halls of these grades while the player looks at the
 * cards.
 */
const drawn = new Set(Object.values(odds).flatMap(({ chances }) => Object.keys(chances)));

const landscapes: Landscape[] = [
  // The page shows the first two pictures before the game runs, so they have fixed addresses.
  ['bg1_jpg', laid, { path: 'assets/0img/load/bg1.jpg', groups: ['page'], alone: true }],
  ['2bg_jpg', wideLaid, { path: 'assets/2bg.jpg', size: [1920, 1080], groups: ['page'], alone: true }],
  ['1bg_jpg', morning, { groups: ['1'] }],
  ['uibg1_jpg', document(WIDTH, HEIGHT, room), { groups: ['windows'] }],
  // Prints are so pale that a better quality wouldn't show. Most windows have the town, so it comes with the first
  // window.
  ...Object.entries(prints).map(
    ([place, print]): Landscape => [
      `print_${place}_png`,
      print,
      { size: PRINT, ...(place === 'town' && { groups: ['windows'] }) },
      { scale: 1, quality: 60, steps: 24 },
    ],
  ),
  ['podium_jpg', podium, { size: PODIUM }],
  ...Object.keys(grades).flatMap((grade): Landscape[] => [
    [`203_bg${grade}_jpg`, hall(Number(grade)), { size: HALL }],
    [`218_bg_q${grade}_jpg`, honour(Number(grade)), { groups: drawn.has(grade) ? ['halls'] : undefined, alone: true }],
  ]),
];

const [bars, icons] = parted(menuPictures(), /^(?!fun|topBtn_[dh])/);
const [signs, activityIcons] = parted(icons, /^fun/);
/**
 * One file for each function's picture, with the keys of all functions that share it. Announcements show a single
 * picture, and a large one: a phone would need a second to read all of them.
 */
const signSheets = [...new Set(Object.values(signs))].map((picture) => {
  const names = Object.keys(signs).filter((name) => signs[name] === picture);
  const same = Object.fromEntries(names.map((name) => [name, picture]));
  return pictures(`${names[0]}_json`, undefined, under('tipBtn_json', same), { scale: 2.5 });
});
/** Frames of items that new players have, countries, and the change of power come with the main screen. */
const [mainCells, otherCells] = parted(
  { ...under('ui_json', cells), ...singles },
  /\.(?:ui_38|ui_7|ui_guo\d|uibg|chip|suit)$|ui_5\d$/,
);
const [noble] = parted(windowSheets[213], /^213_0$/);

/** Panels, buttons and marks of all windows. */
const kit = {
  key: 'kit_json',
  folder: 'assets/ui',
  defs: filters,
  pictures: { ...panels, ...buttons, ...marks },
  scale: 1.5,
  quality: 79,
  groups: ['preload1'],
};
const themeFile: PackFile = {
  key: 'default_thm_json',
  type: 'json',
  path: 'default.thm.json',
  data: JSON.stringify(theme),
  groups: ['preload1'],
};

export default [
  { name: 'kit', sources, drawing: kit, build: () => sheet(kit) },
  pictures('start_json', 'preload1', { logo_png: logo, ui_13: toast, ...loginPictures }),
  // The pictures that players see first in the game. They wait for no other file.
  pictures('main_json', 'ui', { ...under('tipBtn_json', bars), ...mainCells, ...under('213_json', noble) }),
  pictures('ui_json', 'windows', { ...otherCells, ...hubTitles }),
  pictures('empty_json', 'windows', { empty_jpg: empty, skyLantern_png: skyLantern }, { scale: 1.3, quality: 72 }),
  // The client loads each of these pictures when the player first opens a page that has no letters, friends or items.
  ...Object.entries({ noGuests, noGoods }).map(([name, picture]) =>
    pictures(`${name}_json`, name, { [`${name}_jpg`]: picture }, { scale: 1.3, quality: 72 }),
  ),
  pictures('wz_json', 'windows', under('wz_json', windowTitles)),
  ...signSheets,
  pictures('activities_json', 'activities', under('tipBtn_json', activityIcons)),
  // The main screen shows the player's noble rank, so these pictures have a group of their own.
  ...Object.entries(windowSheets).map(([id, pictures]) => windowSheet(id, pictures, id === '213' ? 'ranks' : id)),
  { name: 'theme', sources, drawing: themeFile, build: async () => [themeFile] },
  // Landscapes take longest to draw. Each is a source of its own, so that the build draws them side by side.
  ...landscapes.map((landscape) => ground(...landscape)),
] satisfies PackSource[];
