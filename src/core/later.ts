import { insist } from '../engine/insist';
import { report } from '../engine/report';
import { Main } from './startup/Main';

/** Functions that load the views of each feature. */
const parts: (() => Promise<unknown>)[] = [];
let areThere = false;
let loading: Promise<void> | undefined;

/**
 * Declares the views of a feature, whose code is loaded after the first screen has appeared. From then on, `new
 * views.BagModule()` works.
 */
export function later<Views extends object>(load: () => Promise<Views>): Views {
  const views = {} as Views;
  parts.push(async () => Object.assign(views, await load()));
  return views;
}

export const viewsAreThere = (): boolean => areThere;

/** Loads the code of all views. Settles when it is complete. */
export const loadViews = (): Promise<void> => (loading ??= load());

async function load(): Promise<void> {
  try {
    await Promise.all(parts.map((part) => insist(part)));
    areThere = true;
  } catch (error) {
    // A browser doesn't load a failed script again in the same page. The player is offered to reload.
    report('views', error);
    Main.startFun('offerRetry');
    await new Promise(() => {});
  }
}
