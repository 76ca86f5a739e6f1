import type { AnimationData, BoneData, Ease, SkeletonData, SlotData } from './clipData';

/** Numbers per bone in a pose: x, y, angle in degrees, scaleX, scaleY. */
const POSE_LENGTH = 5;
/** Numbers per bone in `places`: a, b, c, d, tx, ty of the matrix that places it in the clip. */
export const PLACE_LENGTH = 6;
/** Numbers per key: time, first value, second value, ease. */
const KEY_LENGTH = 4;
const EASES: Ease[] = ['linear', 'in', 'out', 'inOut', 'step'];

/**
 * The keys of one timeline. `at` is the index of the first number in the pose that they change, or the index of the
 * slot.
 */
interface Track {
  at: number;
  keys: Float32Array;
}
interface PictureTrack {
  at: number;
  keys: [time: number, picture: string | null][];
}

export interface Animation {
  duration: number;
  times: number;
  fadeIn: number;
  next?: string;
  moves: Track[];
  turns: Track[];
  scales: Track[];
  alphas: Track[];
  pictures: PictureTrack[];
}

/**
 * A skeleton ready to be posed. Skeletons with the same rig share its animations, so their bones and slots keep the
 * rig's order.
 */
export class Skeleton {
  readonly bones: BoneData[];
  readonly slots: SlotData[];
  /** Functions that prepare an animation when it is first needed. A rig has many animations, and a fight shows few. */
  private readonly sources: Map<string, () => Animation>;
  /** For each bone, the index of its parent or -1. For each slot, the index of its bone. */
  readonly parents: Int16Array;
  readonly slotBones: Int16Array;
  readonly restPose: Float32Array;

  constructor(data: SkeletonData, rig?: Skeleton) {
    this.bones = overlay(rig?.bones, data.bones);
    this.slots = overlay(rig?.slots, data.slots);
    const boneIndex = indexByName(this.bones);
    const slotIndex = indexByName(this.slots);
    this.parents = Int16Array.from(this.bones, ({ parent }) => (parent ? boneIndex.get(parent)! : -1));
    this.slotBones = Int16Array.from(this.slots, ({ bone }) => boneIndex.get(bone)!);
    this.restPose = Float32Array.from(
      this.bones.flatMap(({ x = 0, y = 0, angle = 0, scaleX = 1, scaleY = 1 }) => [x, y, angle, scaleX, scaleY]),
    );
    this.sources = new Map(rig?.sources);
    for (const [name, animation] of Object.entries(data.animations ?? {})) {
      let ready: Animation | undefined;
      this.sources.set(name, () => (ready ??= compile(animation, boneIndex, slotIndex)));
    }
  }

  has(animation: string): boolean {
    return this.sources.has(animation);
  }

  /** Returns an animation by its name, and prepares it at the first call. */
  animation(name: string): Animation | undefined {
    return this.sources.get(name)?.();
  }

  /** Writes the pose at a time of an animation into `pose`. */
  pose(animation: Animation, time: number, pose: Float32Array): void {
    pose.set(this.restPose);
    for (const { at, keys } of animation.moves) {
      const i = keyAt(keys, time);
      const part = partAt(keys, i, time);
      pose[at] += between(keys, i + 1, part);
      pose[at + 1] += between(keys, i + 2, part);
    }
    for (const { at, keys } of animation.turns) {
      const i = keyAt(keys, time);
      pose[at + 2] += between(keys, i + 1, partAt(keys, i, time));
    }
    for (const { at, keys } of animation.scales) {
      const i = keyAt(keys, time);
      const part = partAt(keys, i, time);
      pose[at + 3] *= between(keys, i + 1, part);
      pose[at + 4] *= between(keys, i + 2, part);
    }
  }

  /** Calculates the matrix of each bone from a pose, and writes it into `places`. */
  place(pose: Float32Array, places: Float32Array): void {
    for (let bone = 0; bone < this.parents.length; bone++) {
      const p = bone * POSE_LENGTH;
      const at = bone * PLACE_LENGTH;
      const turn = (pose[p + 2] * Math.PI) / 180;
      const cos = Math.cos(turn);
      const sin = Math.sin(turn);
      const scaleX = pose[p + 3];
      const scaleY = pose[p + 4];
      if (this.parents[bone] < 0) {
        places[at] = cos * scaleX;
        places[at + 1] = sin * scaleX;
        places[at + 2] = -sin * scaleY;
        places[at + 3] = cos * scaleY;
        places[at + 4] = pose[p];
        places[at + 5] = pose[p + 1];
        continue;
      }
      const up = this.parents[bone] * PLACE_LENGTH;
      const a = places[up];
      const b = places[up + 1];
      const c = places[up + 2];
      const d = places[up + 3];
      places[at] = (a * cos + c * sin) * scaleX;
      places[at + 1] = (b * cos + d * sin) * scaleX;
      places[at + 2] = (c * cos - a * sin) * scaleY;
      places[at + 3] = (d * cos - b * sin) * scaleY;
      places[at + 4] = a * pose[p] + c * pose[p + 1] + places[up + 4];
      places[at + 5] = b * pose[p] + d * pose[p + 1] + places[up + 5];
    }
  }
}

export function pictureAt({ keys }: PictureTrack, time: number): string | null {
  let i = keys.length - 1;
  while (i > 0 && keys[i][0] > time) i--;
  return keys[i][1];
}

export function alphaAt({ keys }: Track, time: number): number {
  const i = keyAt(keys, time);
  return between(keys, i + 1, partAt(keys, i, time));
}

/** Merges own entries into shared ones of the same name, and adds the others. */
function overlay<T extends { name: string }>(shared: T[] = [], own: T[] = []): T[] {
  const index = indexByName(shared);
  const all = [...shared];
  for (const entry of own) {
    const at = index.get(entry.name);
    if (at === undefined) all.push(entry);
    else all[at] = { ...all[at], ...entry };
  }
  return all;
}

const indexByName = (list: { name: string }[]) => new Map(list.map(({ name }, i) => [name, i]));

function compile(data: AnimationData, boneIndex: Map<string, number>, slotIndex: Map<string, number>): Animation {
  const { duration, times, fadeIn = 0, next, bones = {}, slots = {} } = data;
  const animation: Animation = {
    duration,
    times,
    fadeIn,
    next,
    moves: [],
    turns: [],
    scales: [],
    alphas: [],
    pictures: [],
  };
  for (const [name, { move, turn, scale }] of Object.entries(bones)) {
    const at = boneIndex.get(name)! * POSE_LENGTH;
    if (move) animation.moves.push({ at, keys: flat(move) });
    if (turn) animation.turns.push({ at, keys: flat(turn.map(([time, angle, ease]) => [time, angle, 0, ease])) });
    if (scale) animation.scales.push({ at, keys: flat(scale) });
  }
  for (const [name, { alpha, picture }] of Object.entries(slots)) {
    const at = slotIndex.get(name)!;
    if (alpha) animation.alphas.push({ at, keys: flat(alpha.map(([time, value, ease]) => [time, value, 0, ease])) });
    if (picture) animation.pictures.push({ at, keys: picture });
  }
  return animation;
}

const flat = (keys: [time: number, a: number, b: number, ease?: Ease][]) =>
  Float32Array.from(keys.flatMap(([time, a, b, ease = 'linear']) => [time, a, b, EASES.indexOf(ease)]));

/** Index of the last key that has begun. Before the first key, the first one counts. */
function keyAt(keys: Float32Array, time: number): number {
  let i = keys.length - KEY_LENGTH;
  while (i > 0 && keys[i] > time) i -= KEY_LENGTH;
  return i;
}

/** Progress from a key to the next one, 0 to 1. */
function partAt(keys: Float32Array, i: number, time: number): number {
  if (i + KEY_LENGTH >= keys.length || time <= keys[i]) return 0;
  const part = (time - keys[i]) / (keys[i + KEY_LENGTH] - keys[i]);
  switch (EASES[keys[i + 3]]) {
    case 'in':
      return part * part;
    case 'out':
      return part * (2 - part);
    case 'inOut':
      return part * part * (3 - 2 * part);
    case 'step':
      return 0;
    default:
      return part;
  }
}

const between = (keys: Float32Array, at: number, part: number): number =>
  part === 0 ? keys[at] : keys[at] + (keys[at + KEY_LENGTH] - keys[at]) * part;
