import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { SCENE_ID_HOME, SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_RECRUIT, UI_ID_ROLE } from '../constants';
import { loadViews, viewsAreThere } from '../later';
import { Main } from '../startup/Main';
import { LoadingComponent, LoadingData } from './LoadingComponent';

/** Groups that are loaded at the start. The loading screen stays after them until the game hides it. */
const keepScreen = ['1', 'preload1', 'init'];
/** The app around the page hears of the progress of these groups. */
const reported = ['init1', 'init'];

const BAG = 'bag';
/**
 * Pictures of equipment. These groups hold the pieces of the first weeks, and other pieces load when they are first
 * shown.
 */
const SERIES = ['equip1', 'equip2'];
/**
 * Groups with so many pictures that they would push others off a phone's graphics card. Their pictures are decoded only
 * when they are shown.
 */
const large = [BAG, ...SERIES, SCENE_ID_HOME, UI_ID_RECRUIT, 'halls'];
/** Groups that are loaded early when a scene or window has opened, in this order. */
const soon: Record<string, string[]> = {
  [SCENE_ID_MAIN]: ['letters', 'windows', UI_ID_ROLE, 'equip', 'lights', 'famous', 'goods', 'later'],
};
const next: Record<string, string[]> = {
  [SCENE_ID_MAIN]: [UI_ID_RECRUIT, BAG, SCENE_ID_HOME, ...SERIES],
  [UI_ID_RECRUIT]: ['halls', 'draws', 'cards'],
};
/** Groups that only some players need. They are loaded early, too, but after the music. */
const last: Record<string, string[]> = {
  [SCENE_ID_MAIN]: ['faces', 'blows', 'skills'],
};

/** Loads groups of resources behind the loading screen. */
export class LoadManager {
  static get instance(): LoadManager {
    return single(LoadManager);
  }

  /** Functions that run when a group is loaded. A later request for the same group replaces an earlier one. */
  private waiting = new Map<string, () => void>();
  private tenthsTold = 0;

  constructor() {
    resources.on('itemError', (url) => console.warn(`Url:${url} has failed to load`));
  }

  /** Whether a scene or window waits for its group. */
  get isLoading(): boolean {
    return this.waiting.size > 0;
  }

  /**
   * Runs `callback` when a group is loaded, or at once if the pack has no such group. Sleeping pictures of a window
   * don't count, as they wake while the window is built.
   */
  loadGroup(name: string, callback: () => void, isWindow = false): void {
    const done = () => {
      void resources.load(soon[name] ?? [], 'soon', { ahead: true });
      callback();
      for (const group of next[name] ?? []) void resources.load(group, 'soon', { ahead: !large.includes(group) });
      void resources.load(last[name] ?? [], 'idle');
    };
    const keys = resources.keysOf(name);
    if (isWindow ? resources.hasCome(keys) : resources.isLoaded(keys)) {
      this.progressed(name, 1, 1);
      done();
      return;
    }
    this.waiting.set(name, done);
    LoadingData.instance.tell(0);
    if (name !== SCENE_ID_WAR) LoadingComponent.instance.show();
    void this.loadAll(name, keys);
  }

  /** Loads all files of a group, and goes on without those that fail. */
  private async loadAll(name: string, keys: string[]): Promise<void> {
    let tried = 0;
    const load = async (key: string) => {
      await resources.load(key, 'now', { once: true });
      this.progressed(name, ++tried, keys.length);
    };
    await Promise.all(keys.map(load));
    if (!resources.hasCome(keys)) console.warn(`Group:${name} has failed to load`);
    this.complete(name);
  }

  /** Runs `callback` when the code of all windows is loaded. The group starts to load at the same time. */
  loadViews(group: string, callback: () => void): void {
    if (viewsAreThere()) {
      callback();
      return;
    }
    const name = `views of ${group}`;
    this.waiting.set(name, callback);
    LoadingComponent.instance.show();
    void resources.load(resources.keysOf(group));
    void loadViews().then(() => this.complete(name));
  }

  /** Loads single files behind the loading screen. */
  async loadFiles(keys: string[]): Promise<void> {
    if (resources.isLoaded(keys)) return;
    LoadingComponent.instance.show();
    await resources.load(keys, 'now', { once: true });
    LoadingComponent.instance.hide();
  }

  private complete(name: string): void {
    if (!keepScreen.includes(name)) LoadingComponent.instance.hide();
    const callback = this.waiting.get(name);
    this.waiting.delete(name);
    callback?.();
  }

  private progressed(name: string, loaded: number, total: number): void {
    const tenths = reported.includes(name) ? Math.floor((10 * loaded) / total) : 0;
    while (this.tenthsTold < tenths) Main.sendToApp(`loadPro_${10 * ++this.tenthsTold}`);
    LoadingData.instance.tell(loaded / total);
  }
}
