import { report } from '../engine/report';
import { insist } from './insist';
import { Main } from './startup/Main';

/** How the views of each feature are loaded. */
const parts: (() => Promise<unknown>)[] = [];
let areThere = false;
let coming: Promise<void> | undefined;

/**
 * The windows of a feature, their tabs and popups. The first screen does without them: their code comes while the player
 * looks at that, and `new views.BagModule()` is possible from then on.
 */
export function later<Views extends object>(load: () => Promise<Views>): Views {
  const views = {} as Views;
  parts.push(async () => Object.assign(views, await load()));
  return views;
}

export const viewsAreThere = (): boolean => areThere;

/** Loads the code of all views, and tells when it is there. */
export const loadViews = (): Promise<void> => (coming ??= load());

async function load(): Promise<void> {
  try {
    await Promise.all(parts.map(insist));
    areThere = true;
  } catch (error) {
    // Only a new page asks for a script again that has failed.
    report('views', error);
    Main.startFun('offerRetry');
    await new Promise(() => {});
  }
}
