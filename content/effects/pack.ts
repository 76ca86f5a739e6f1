import type { FrameClipData, SkeletonData } from '../../src/engine/clipData';
import { sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { cutAll, skeletalClip } from '../figures/clip';
import { battleEffects } from './battle';
import { battlePuppets } from './fanfares';
import { realmThings, starEffects } from './finds';
import { honourEffects } from './honours';
import { interfaceEffects } from './interface';
import { gradientsOf } from './light';
import { lettering, type Puppet } from './puppet';
import { interfacePuppets } from './puppets';
import { recruitPuppets } from './recruitment';
import { relics } from './relics';
import type { Sequence } from './sequences';

const FOLDER = 'assets/effect';
const effects: Record<string, Sequence> = { ...interfaceEffects, ...battleEffects, ...honourEffects, ...starEffects };
const puppets: Record<string, Puppet> = { ...interfacePuppets, ...battlePuppets, ...realmThings, ...recruitPuppets };

/** What the start and every screen show is loaded before anything else; of recruitment, what must not come late. */
const GROUPS: Record<string, string[]> = {
  dianji: ['preload1'],
  zhuanqiu: ['preload1'],
  loadMc: ['preload1'],
  zjm: ['1'],
  dianjikaishi: ['1'],
  kaimen01: ['218'],
  lizi01: ['218'],
  fanpai: ['218'],
  zhaomu3: ['218'],
};

async function filesOf(name: string): Promise<PackFile[]> {
  const { as, frames, fps, draw, animations = ['daiji'], loop, pixels = 0.75 } = effects[name];
  const drawn = Array.from({ length: frames }, (_, i) => draw(i / frames));
  const defs = gradientsOf(drawn.join(''));
  const drawings = Object.fromEntries(drawn.map((svg, i) => [`f${i}`, svg]));
  const options = { folder: FOLDER, pixels, quality: 76, defs, groups: GROUPS[name] };
  const files: PackFile[] = [];
  if (as !== 'skeleton') files.push(...(await frameClip(name, drawings, fps, options)));
  if (as !== 'frames') {
    const picture = drawn.map((_, i): [number, string] => [(i * 1000) / fps, `f${i}`]);
    const played = { duration: (frames * 1000) / fps, times: loop ? 0 : 1, slots: { frame: { picture } } };
    const data: SkeletonData = {
      name,
      bones: [{ name: 'root' }],
      slots: [{ name: 'frame', bone: 'root' }],
      animations: Object.fromEntries(animations.map((animation) => [animation, played])),
    };
    files.push(...(await skeletalClip(data, drawings, options)));
  }
  return files;
}

function puppetFiles(name: string): Promise<PackFile[]> {
  const { drawings, pixels = 1, ...data } = puppets[name];
  const soft = gradientsOf(
    Object.values(drawings)
      .map((drawing) => (typeof drawing === 'string' ? drawing : drawing.body))
      .join(''),
  );
  const options = { folder: FOLDER, pixels, quality: 80, defs: soft + lettering, groups: GROUPS[name] };
  return skeletalClip({ name, ...data }, drawings, options);
}

async function frameClip(
  name: string,
  drawings: Record<string, string>,
  fps: number,
  { pixels, ...options }: { folder: string; pixels: number; quality: number; defs: string; groups?: string[] },
): Promise<PackFile[]> {
  const pictures = cutAll(drawings, options.defs);
  const [list, picture] = await sheet({ key: `${name}_json`, pictures, scale: pixels, ...options });
  const places = JSON.parse(String(list.data)).frames;
  const frames = Object.keys(drawings).map((id) => {
    if (!pictures[id]) return { x: 0, y: 0, w: 0, h: 0, offX: 0, offY: 0 };
    const { frame, anchor } = places[id];
    const [x, y, w, h] = [frame.x, frame.y, frame.w, frame.h].map((n) => n / pixels);
    return { x, y, w, h, offX: Math.round(-anchor.x * w), offY: Math.round(-anchor.y * h) };
  });
  const data: FrameClipData = { fps, frames, labels: { daiji: 1 } };
  const [width, height] = picture.size!;
  return [
    { ...list, type: 'json', data: JSON.stringify(data) },
    { ...picture, size: [width / pixels, height / pixels] },
  ];
}

const source = (title: string, names: string[], make: (name: string) => Promise<PackFile[]>): PackSource => ({
  name: title,
  sources: ['content/effects', 'content/figures'],
  build: async () => (await Promise.all(names.map(make))).flat(),
});

const share = (names: string[], count: number): string[][] =>
  Array.from({ length: count }, (_, k) => names.filter((_, i) => i % count === k));

export default [
  relics,
  ...share(Object.keys(effects), 8).map((names, i) => source(`effects ${i + 1}`, names, filesOf)),
  ...share(Object.keys(puppets), 3).map((names, i) => source(`puppets ${i + 1}`, names, puppetFiles)),
] satisfies PackSource[];
