import { platform } from '../engine/platform';
import { resources } from '../engine/resources';
import { filesOf } from './anim/MovieClip';
import { SCENE_ID_MAIN } from './constants';

/** Parts of the main screen with pictures that the server chooses. */
type Part = 'ground' | 'fighters';

/** Keeps the pictures of a part on the device. A returning player will most likely see the same ones. */
export const rememberSight = (part: Part, keys: string[]): void => {
  platform.storage.set(part, keys.join());
};

/** Whether anybody has played on this device before. */
export const hasPlayed = (): boolean => !!platform.storage.get('ground');

/** The sign for a bonus. From the second day on, some button of the main screen always has it. */
const BONUS = filesOf('huodongAdd');

/**
 * Loads the pictures and letters of the main screen for a returning player. This runs during the login, while the
 * client waits for the server.
 */
export function prepareLastSight(): void {
  const parts: Part[] = ['ground', 'fighters'];
  const stored = parts.flatMap((part) => platform.storage.get(part)?.split(',') ?? []);
  // The pack may have changed since then.
  const seen = stored.filter((key) => resources.knows(key));
  if (seen.length) void resources.load(['ui', 'letters', SCENE_ID_MAIN, ...seen, ...BONUS], 'now', { ahead: true });
}
