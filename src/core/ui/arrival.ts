import { type Container, Sprite } from 'pixi.js';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { Picture } from '../../engine/picture';
import { Clip } from '../anim/Clip';
import { SocketService } from '../net/SocketService';

/** Most milliseconds that a page is held back until its pictures are there. */
const MOST_WAIT = 250;
/** Most milliseconds that it is held back after that, while its pictures are decoded. */
const MOST_DECODING = 1000;
/** Milliseconds after each frame of that wait in which the page takes no taps, as it can't be seen yet. */
const TAP_PAUSE = 100;

export function* shownParts(root: Container): Generator<Container> {
  if (!root.visible || !root.renderable || root.alpha === 0) return;
  yield root;
  for (const child of root.children) yield* shownParts(child);
}

/** Whether what a part shows by itself is still on its way, or sleeps. */
function isAwaited(part: Container): boolean {
  if (part instanceof Clip) return part.children.length === 0;
  if (part instanceof Image) return part.isAwaited || isAsleep(part);
  return part instanceof Sprite && isAsleep(part);
}
const isAsleep = ({ texture }: Image | Sprite): boolean => texture.source instanceof Picture && texture.source.sleeps;

/**
 * Settles when the pictures that a part shows have been decoded. Many others may still be on their way, as they are got ready
 * for later.
 */
export function hasDecoded(part: Container): Promise<void> {
  const began = clock.now;
  const isPending = (shown: Container) => (shown instanceof Image || shown instanceof Sprite) && isAsleep(shown);
  return new Promise((over) => {
    const end = clock.onFrame(() => {
      if (clock.now < began + MOST_DECODING && [...shownParts(part)].some(isPending)) return;
      end();
      over();
    });
  });
}

/** Whether everything can be seen that a part shows. */
export const isWhole = (part: Container): boolean => ![...shownParts(part)].some(isAwaited);

/**
 * Settles when a page that is about to be shown can be seen as a whole: most of its pictures aren't its own, but belong to
 * what the server tells of, such as heroes and goods.
 */
export function hasArrived(page: () => Component | undefined): Promise<void> {
  const began = clock.now;
  // What has just been told needs a frame to ask for its pictures.
  let frames = 0;
  return new Promise((over) => {
    const end = clock.onFrame(() => {
      const shown = page();
      const isThere = !shown || (SocketService.instance.unanswered.length === 0 && isWhole(shown));
      frames = isThere ? frames + 1 : 0;
      if (shown && frames < 2 && clock.now < began + MOST_WAIT) {
        shown.holdTaps(TAP_PAUSE);
        return;
      }
      end();
      over();
    });
  });
}
