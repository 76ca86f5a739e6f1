import { type DrawOptions, draw, filledRows } from '../../tools/pack/draw';
import { type Picture, sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { filters } from './brush/document';
import { materials } from './materials';
import { HEIGHT, WIDTH } from './scenery';

// What the recipes of pictures are made into. A window's own lie in `windows/226.ts`, which is found there:
//
//   export default [
//     windowSheet('226', { '226_1': { width: 90, height: 90, body: at(45, 45, inked(tower)) } }),
//     ground('226bg_jpg', towerHall, { groups: ['226'] }),
//   ];
//
// A phone waits for every file. What names the window's group comes in few of them, so name it wherever a window always
// shows a thing; a thing without group costs a request when it is first shown.

const defs = materials + filters;
/** How drawings become files: this file, and all that it imports. */
export const sources = ['content/art/make.ts'];
const folder = 'assets/ui';
/** As sharp as phones can show it: they have one to two pixels for each unit of the stage. */
const fine = { scale: 1.5, quality: 80 };

/** The pictures of one window, as "226_json.226_1"; they come with the window. */
export const windowSheet = (id: string, pictures: Record<string, Picture>, group = id): PackSource => ({
  name: `pictures of ${id}`,
  sources,
  drawing: [pictures, group],
  build: () => sheet({ key: `${id}_json`, folder, defs, pictures, ...fine, groups: [group] }),
});

/** Small pictures with keys of their own that are shown together: they come in one file. */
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

/** The keys of a sheet's pictures, for where they lie in another one: the client asks as if they were in theirs. */
export const under = (sheet: string, pictures: Record<string, Picture>): Record<string, Picture> =>
  Object.fromEntries(Object.entries(pictures).map(([name, picture]) => [`${sheet}.${name}`, picture]));

/** Splits pictures into those whose names match, and the others. */
export function parted(pictures: Record<string, Picture>, names: RegExp): Record<string, Picture>[] {
  const all = Object.entries(pictures);
  return [true, false].map((wanted) => Object.fromEntries(all.filter(([name]) => names.test(name) === wanted)));
}

/** A small picture with a key of its own, which is seldom shown with others. */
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

/** A large picture behind everything. It has five pixels for four units: soft shapes need no more, and phones bear no more. */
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

/** A large picture that lies over another one: what is empty of it would cost a phone as much as the rest. */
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
