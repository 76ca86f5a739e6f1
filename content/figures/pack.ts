import { draw } from '../../tools/pack/draw';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { skeletalClip } from './clip';
import { type Figure, figure, rigs, SMALL } from './figure';
import { looks } from './looks';
import { posed } from './posed';

/** Units of the stage for one unit of the drawings, where a figure fills the screen ("_l"). */
const LARGE = 2;
/** Figures are drawn in as many processes. */
const SHARES = 16;

const FOLDER = 'assets/figure';

function clip(
  name: string,
  { rig, skeleton, pictures, size }: Figure,
  scale: number,
  pixels: number,
): Promise<PackFile[]> {
  const root = { name: 'root', scaleX: scale * size, scaleY: scale * size };
  const data = { name, rig, bones: [root, ...(skeleton.bones ?? [])], animations: skeleton.animations };
  return skeletalClip(data, pictures, { folder: FOLDER, pixels, quality: 80 });
}

/** Width of a frame's rim, and how round it is inside. */
const RIM = 5;
const ROUND = 9;

/**
 * A window of the given size onto a drawing: `zoom` units of the stage for one of the drawing, whose x, y is its middle.
 * Framed, it leaves the rim of a cell's frame free.
 */
async function still(
  key: string,
  svg: string,
  [width, height]: [number, number],
  [x, y]: [number, number],
  zoom: number,
  framed = false,
) {
  const place = `translate(${width / 2} ${height / 2}) scale(${zoom}) translate(${-x} ${-y})`;
  const [rim, round] = framed ? [RIM, ROUND] : [0, 0];
  const inside = `<clipPath id="inside"><rect x="${rim}" y="${rim}" width="${width - 2 * rim}" height="${height - 2 * rim}" rx="${round}"/></clipPath>`;
  const data = await draw(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${inside}<g clip-path="url(#inside)"><g transform="${place}">${svg}</g></g></svg>`,
    { scale: 1.5, quality: 82 },
  );
  return {
    key,
    type: 'image',
    path: `${FOLDER}/${key.replace(/_png$/, '')}.webp`,
    size: [width, height],
    data,
  } as PackFile;
}

/** Some faces go by another name too: the two that stand for the player, and those of the sacred beasts. */
const faces: Record<string, string> = {
  nanzhujue: 'nanrole',
  nvzhujue: 'nvrole',
  qinglong: 'qinglong1',
  baihu: 'baihu1',
  zhuque: 'zhuque1',
  xuanwu: 'xuanwu1',
};

/** Beside the clips: the face for cells, the standing figure for cards ("_2") and the one that strikes ("_3"). */
async function filesOf(name: string): Promise<PackFile[]> {
  const made = figure(name, looks[name]);
  const upright = made.rig === 'rig_hero_json';
  const bust = posed(made, 'daiji', 0, ['shadow', 'weapon', 'offhand', 'armR', 'armL']);
  const { x, y, scale } = bust.head;
  const standing = posed(made, 'daiji', 0, ['shadow']).svg;
  const casting = posed(made, 'shifa', 320, ['shadow']).svg;
  return [
    // Pets never fight: they are only looked at.
    ...(name.startsWith('pet')
      ? await clip(name, made, LARGE, 2)
      : [...(await clip(name, made, SMALL, 1)), ...(await clip(`${name}_l`, made, LARGE, 2))]),
    ...(await Promise.all(
      [name, ...(faces[name] ? [faces[name]] : [])].map((face) =>
        still(
          `${face}_png`,
          bust.svg,
          [90, 90],
          [x + (upright ? 2 : 10) * scale, y - (upright ? 54 : 6) * scale],
          0.56 / scale,
          true,
        ),
      ),
    )),
    await still(`${name}_2_png`, standing, [140, 200], [4, upright ? -128 : -84], upright ? 0.7 : 0.62),
    await still(`${name}_3_png`, casting, [400, 420], [10, upright ? -150 : -100], 1.3),
  ];
}

const names = Object.keys(looks);

export default [
  {
    name: 'rigs',
    sources: ['content/figures/figure.ts'],
    build: async () =>
      Object.entries(rigs).map(([key, rig]) => ({
        key,
        type: 'json',
        path: `${FOLDER}/${key.replace(/_json$/, '')}.json`,
        data: JSON.stringify(rig),
        groups: ['preload1'],
      })),
  },
  ...Array.from({ length: SHARES }, (_, share) => ({
    name: `figures ${share + 1}`,
    sources: ['content/figures'],
    build: async () => {
      const files: PackFile[] = [];
      for (const name of names.filter((_, i) => i % SHARES === share)) files.push(...(await filesOf(name)));
      return files;
    },
  })),
] satisfies PackSource[];
