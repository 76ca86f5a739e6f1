import type { FrameClipData, SkeletonData } from '../../src/engine/clipData';
import { sheet } from '../../tools/pack/sheet';
import type { PackFile, PackSource } from '../../tools/pack/source';
import { cutAll, skeletalClip } from '../figures/clip';
import { lettering, type Puppet } from './puppet';
import type { Sequence } from './sequences';

// Turns drawings into clips of the resource pack. Each feature has a file in `clips/`, where the build finds it:
//
//   export default clips({ zidong: frames(12, 12, (t) => …) }, { guide_1: hand }, ['guide']);

const FOLDER = 'assets/effect';
/** A glow is drawn as this many rings. Nobody can tell the rings apart while the glow moves. */
const STEPS = 32;
/** The files whose change makes all clips new: make.ts itself, and all that it imports. */
const sources = ['content/effects/make.ts'];

/**
 * Clips of a feature: `sequences` have a drawing for each frame, `puppets` have parts that move on bones. When the
 * client needs a small clip of a group, it loads all small ones of that group, even if the screen doesn't name them.
 */
export const clips = (
  sequences: Record<string, Sequence>,
  puppets: Record<string, Puppet> = {},
  groups?: string[],
): PackSource[] => [
  ...Object.entries(sequences).map(([name, one]) => ({
    name,
    sources,
    // A getter, as only a build that looks for changes needs these drawings.
    get drawing() {
      return [one, drawingsOf(one), groups];
    },
    build: () => sequenceFiles(name, one, groups),
  })),
  ...Object.entries(puppets).map(([name, one]) => ({
    name,
    sources,
    drawing: [one, groups],
    build: () => puppetFiles(name, one, groups),
  })),
];

const drawingsOf = ({ frames, draw }: Sequence): string[] => Array.from({ length: frames }, (_, i) => draw(i / frames));

/** Files of a clip that has a drawing for each frame. */
export async function sequenceFiles(name: string, sequence: Sequence, groups?: string[]): Promise<PackFile[]> {
  const { as, frames, fps, animations = ['daiji'], loop, pixels = 0.75 } = sequence;
  const drawn = drawingsOf(sequence);
  const drawings = Object.fromEntries(drawn.map((svg, i) => [`f${i}`, svg]));
  const options = { folder: FOLDER, pixels, quality: 76, steps: STEPS, defs: '', groups };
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

/** Files of a clip whose parts move on bones. */
export function puppetFiles(name: string, puppet: Puppet, groups?: string[]): Promise<PackFile[]> {
  const { drawings, pixels = 1, ...data } = puppet;
  const options = { folder: FOLDER, pixels, quality: 80, steps: STEPS, defs: lettering, groups };
  return skeletalClip({ name, ...data }, drawings, options);
}

async function frameClip(
  name: string,
  drawings: Record<string, string>,
  fps: number,
  { pixels, ...options }: { folder: string; pixels: number; quality: number; defs: string; groups?: string[] },
): Promise<PackFile[]> {
  const pictures = cutAll(drawings, options.defs);
  const [picture, list] = await sheet({ key: `${name}_json`, pictures, scale: pixels, ...options });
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
    { ...picture, size: [width / pixels, height / pixels] },
    { ...list, type: 'json', data: JSON.stringify(data) },
  ];
}
