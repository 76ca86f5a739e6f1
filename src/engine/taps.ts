import type { Container, PointData } from 'pixi.js';
import { clock } from './clock';

// The rule for taps: a tap counts if what lies under the finger was there for a third of a second. Players can't stop a
// finger that already moves towards the screen, and mean what they saw before.

const SEEING_TIME = 1000 / 3;

type Part = Container & { containsPoint?(at: PointData): boolean };

/** When each part came to its place, or began to offer something else. */
const cameAt = new WeakMap<Container, number>();
/** Parts that have lately left what held them, or have become invisible. The first one is the oldest. */
const gone = new Map<Part, { parent: Container; time: number }>();

/** Forgets all parts, as the clock begins anew. */
export const resetTaps = (): void => gone.clear();

/** Notes from now on when a part comes and leaves. */
export function follow(part: Part): void {
  part.on('added', come, part);
  part.on('removed', leave, part);
  part.on('visibleChanged', turn, part);
}
function come(this: Part): void {
  renew(this);
}
function leave(this: Part, parent: Container): void {
  // A part that fades has been uncovered before.
  if (this.eventMode !== 'none') uncover(this, parent);
}
function turn(this: Part, isVisible: boolean): void {
  if (!isVisible) {
    if (this.parent) uncover(this, this.parent);
    return;
  }
  // Views may hide a part and show it again while they refresh it.
  if (gone.get(this)?.time === clock.seen) gone.delete(this);
  else renew(this);
}

/** Notes that a part offers something else from now on, such as another item or another price. */
export function renew(part: Container): void {
  cameAt.set(part, clock.seen);
}

/** Notes that a part takes no more taps, so that something else lies under the finger now. */
export function uncover(part: Part, parent: Container): void {
  for (const [old, { time }] of gone) {
    if (isRecent(time)) break;
    gone.delete(old);
  }
  gone.delete(part);
  gone.set(part, { parent, time: clock.seen });
}

/** Whether a part that a tap hits has lain under the finger for too short a time. */
export function isNew(hit: Container, at: PointData): boolean {
  let root = hit;
  for (let part: Container | null = hit; part; part = part.parent) {
    if (isRecent(cameAt.get(part))) return true;
    root = part;
  }
  return [...gone].some(
    ([part, { parent, time }]) =>
      isRecent(time) && !part.destroyed && takesTouches(parent, root) && covers(part, parent.toLocal(at)),
  );
}

const isRecent = (time = Number.NEGATIVE_INFINITY): boolean => clock.seen < time + SEEING_TIME;

/** Whether the children of a part take touches. */
function takesTouches(part: Container, root: Container): boolean {
  let at: Container | null = part;
  while (at && at !== root && at.visible && at.interactiveChildren !== false) at = at.parent;
  return at === root;
}

/** Whether a part, or a child of it, lies at a place in its parent. */
function covers(part: Part, at: PointData): boolean {
  part.updateLocalTransform();
  const inside = part.localTransform.applyInverse(at);
  if (part.containsPoint?.(inside)) return true;
  const isHit = (child: Container) => child.visible && child.eventMode !== 'none' && covers(child, inside);
  return part.interactiveChildren !== false && part.children.some(isHit);
}
