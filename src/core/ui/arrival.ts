import { type Container, Sprite } from 'pixi.js';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { Picture } from '../../engine/picture';
import { Clip } from '../anim/Clip';
import { SocketService } from '../net/SocketService';

/** Most milliseconds that a new page waits for its pictures to load. */
const MOST_WAIT = 250;
/** Most milliseconds that the page then waits for the loaded pictures to be decoded. */
const MOST_DECODING_TIME = 1000;
/** Milliseconds for which a waiting page ignores taps, renewed in each frame. The player can't see it yet. */
const TAP_PAUSE = 100;

export function* shownParts(root: Container): Generator<Container> {
  if (!root.visible || !root.renderable || root.alpha === 0) return;
  yield root;
  for (const child of root.children) yield* shownParts(child);
}

/** Whether a part's own picture isn't loaded or decoded yet. */
function isAwaited(part: Container): boolean {
  if (part instanceof Clip) return part.children.length === 0;
  if (part instanceof Image) return part.isAwaited || isAsleep(part);
  return part instanceof Sprite && isAsleep(part);
}
const isAsleep = ({ texture }: Image | Sprite): boolean => texture.source instanceof Picture && texture.source.sleeps;

/** Settles when all pictures that a part shows are decoded. Other pictures may still be decoded for later. */
export function hasDecoded(part: Container): Promise<void> {
  const began = clock.now;
  const isPending = (shown: Container) => (shown instanceof Image || shown instanceof Sprite) && isAsleep(shown);
  return new Promise((over) => {
    const end = clock.onFrame(() => {
      if (clock.now < began + MOST_DECODING_TIME && [...shownParts(part)].some(isPending)) return;
      end();
      over();
    });
  });
}

/** Whether all pictures that a part shows are loaded and decoded. */
export const isWhole = (part: Container): boolean => ![...shownParts(part)].some(isAwaited);

/**
 * Settles when a new page is complete. Many of its pictures, such as those of heroes and goods, are known only after
 * the server's answers.
 */
export function hasArrived(page: () => Component | undefined): Promise<void> {
  const began = clock.now;
  // The page needs a frame after an answer to ask for its pictures.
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
