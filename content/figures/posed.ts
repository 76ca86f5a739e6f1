import { alphaAt, PLACE, pictureAt, Skeleton } from '../../src/engine/skeleton';
import { type Figure, figure, rigs, SMALL } from './figure';
import { looks } from './looks';

interface Posed {
  svg: string;
  /** Where the head's bone is, and how large things are there. */
  head: { x: number; y: number; scale: number };
}

/** A figure as one drawing, in the pose that it has at a time of an animation. Left out are the slots in `without`. */
export function posed(figure: Figure, animation: string, time: number, without: string[] = []): Posed {
  const skeleton = new Skeleton({ name: '', ...figure.skeleton }, new Skeleton(rigs[figure.rig]));
  const played = skeleton.animations.get(animation)!;
  const pose = skeleton.restPose.slice();
  const places = new Float32Array(skeleton.bones.length * PLACE);
  skeleton.pose(played, time, pose);
  skeleton.place(pose, places);
  const placeOf = (bone: number) => places.subarray(bone * PLACE, (bone + 1) * PLACE);
  const parts = skeleton.slots.map(({ name, picture, alpha = 1 }, slot) => {
    const faded = played.alphas.find(({ at }) => at === slot);
    const opacity = faded ? alphaAt(faded, time) : alpha;
    const changed = played.pictures.find(({ at }) => at === slot);
    const drawing = figure.pictures[(changed ? pictureAt(changed, time) : picture) ?? ''];
    if (opacity <= 0 || !drawing || without.includes(name)) return '';
    const matrix = Array.from(placeOf(skeleton.slotBones[slot]), (n) => n.toFixed(3)).join(' ');
    return `<g transform="matrix(${matrix})" opacity="${opacity.toFixed(2)}">${drawing}</g>`;
  });
  const head = placeOf(skeleton.bones.findIndex(({ name }) => name === 'head' || name === 'face'));
  return { svg: parts.join(''), head: { x: head[4], y: head[5], scale: Math.hypot(head[2], head[3]) } };
}

/** Of the figure that a table names: how high bars and names hang above its feet in battle, where clips are shown at 0.8. */
export function heightOf(name: string): number {
  const made = figure(name, looks[name]);
  const { head } = posed(made, 'daiji', 0);
  const above = made.rig === 'rig_hero_json' ? 130 : 62;
  return Math.round((above * head.scale - head.y) * SMALL * 0.8 * made.size);
}
