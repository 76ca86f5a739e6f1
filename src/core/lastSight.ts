import { platform } from '../engine/platform';
import { resources } from '../engine/resources';
import { filesOf } from './anim/MovieClip';
import { SCENE_ID_MAIN } from './constants';

/** Parts of the main screen whose pictures the client only knows once the server has named them. */
type Part = 'ground' | 'fighters';

/** Remembers on the device which pictures a part shows, as a returning player most likely sees them again. */
export const rememberSight = (part: Part, keys: string[]): void => {
  platform.storage.set(part, keys.join());
};

/** Whether somebody has played on this device. The login service names a server to new players, too. */
export const hasPlayed = (): boolean => !!platform.storage.get('ground');

/** The sign of a bonus: from the second day on, some button of the main screen always wears it. */
const BONUS = filesOf('huodongAdd');

/**
 * Gets the main screen's pictures and letters ready while a returning player waits for the login, and looks at it: a phone
 * has time for that between its questions to the server.
 */
export function prepareLastSight(): void {
  const parts: Part[] = ['ground', 'fighters'];
  const seen = parts.flatMap((part) => platform.storage.get(part)?.split(',') ?? []);
  if (seen.length)
    resources.prepare(['ui', 'letters', SCENE_ID_MAIN].flatMap((group) => resources.keysOf(group)).concat(seen, BONUS));
}
