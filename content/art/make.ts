import { type DrawOptions, draw, filledRows } from '../../tools/pack/draw';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { filters } from './brush/document';
import { HEIGHT, WIDTH } from './brush/light';
import { materials } from './materials';

// Turns drawings into files of the resource pack. The build finds a window's pictures by their folder: those of window
// 226 lie in `windows/226.ts`.
//
//   export default [
//     windowSheet('226', { '226_1': { width: 90, height: 90, body: at(45, 45, inked(tower)) } }),
//     ground('226bg_jpg', towerHall, { groups: ['226'] }),
//   ];
//
// Each file costs a phone time. Files in the window's group arrive together, so name the group for everything that the
// window always shows. The client requests a file without a group when it first shows it.

const defs = materials + filters;
/** The files whose change makes all pictures new: make.ts itself, and all that it imports. */
export const sources = ['content/art/make.ts'];
const folder = 'assets/ui';
/** Phones show one to two pixels for each unit of the stage, so small pictures get 1.5. */
const fine = { scale: 1.5, quality: 80 };

/** The pictures of one window, with keys as "226_json.226_1". The client loads them with the window. */
export const windowSheet = (id: string, pictures: Record<string, Picture>, group = id): PackSource => ({
  name: `pictures of ${id}`,
  sources,
  drawing: [pictures, group],
  build: () => sheet({ key: `${id}_json`, folder, defs, pictures, ...fine, groups: [group] }),
});

/** One file of small pictures that players see together. Each keeps a key of its own. */
export const pictures = (
  key: string,
  group: string | undefined,
  pictures: Record<string, Picture>,
  finer = {},
): PackSource => ({
  name: key,
  sources,
  drawing: [pictures, group, finer],
  build: () => sheet({ key, folder, defs, pictures, ...fine, ...finer, groups: group ? [group] : [], own: true }),
});

/**
 * Gives pictures the keys of another sheet, such as "ui_json.chip". The client asks for them as if they lay in that
 * sheet.
 */
export const under = (sheet: string, pictures: Record<string, Picture>): Record<string, Picture> =>
  Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [`${sheet}.${name}`, picture]));

/** Splits pictures into those whose names match, and the others. */
export function parted(pictures: Record<string, Picture>, names: RegExp): Record<string, Picture>[] {
  const all = Object.entries(pictures);
  return [true, false].map((wanted) => Object.fromEntries(all.filter(([name]) => names.test(name) === wanted)));
}

/** A small picture in a file of its own, as players seldom see it with others. */
export const single = (key: string, { width, height, body }: Picture, groups?: string[]): PackSource => ({
  name: key,
  sources,
  drawing: [width, height, body, groups],
  async build() {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><defs>${defs}</defs>${body}</svg>`;
    const path = `${folder}/${key.replace(/_png$/, '')}.webp`;
    return [{ key, type: 'image', path, size: [width, height], data: await draw(svg, { ...fine, groups }), groups }];
  },
});

/**
 * A large picture behind everything else. It has five pixels for four units: soft shapes don't need more, and phones
 * haven't the memory for more.
 */
export const ground = (
  key: string,
  svg: string,
  more: Partial<PackFile> = {},
  how: DrawOptions = { scale: 1.25, quality: 76 },
): PackSource => ({
  name: key,
  sources,
  drawing: [svg, more, how],
  async build() {
    const path = `assets/scene/${key.replace(/_[a-z]+$/, '')}.webp`;
    const data = await draw(svg, { ...how, groups: more.groups });
    return [{ key, type: 'image', path, size: [WIDTH, HEIGHT], data, ...more }];
  },
});

/**
 * A large picture in front of another one. Its file leaves out the empty rows, as they would cost a phone as much
 * memory as the rest.
 */
export const layer = (key: string, svg: string, more: Partial<PackFile> = {}): PackSource => ({
  name: key,
  sources,
  drawing: [svg, more],
  async build() {
    const rows = await filledRows(svg);
    const [file] = await ground(key, svg, more, { scale: 1.25, quality: 76, rows }).build();
    return [{ ...file, rows }];
  },
});
