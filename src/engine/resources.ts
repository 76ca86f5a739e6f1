import { EventEmitter, Rectangle, Spritesheet, Texture, type TextureSource } from 'pixi.js';
import { clock } from './clock';
import { Picture } from './picture';
import { missing, report } from './report';

export interface ResourceConfig {
  /** Keys of resources, joined by commas. */
  groups: { name: string; keys: string }[];
  resources: ResourceEntry[];
}

interface ResourceEntry {
  name: string;
  type: 'image' | 'sheet' | 'pictures' | 'json' | 'text' | 'bin' | 'zip' | 'sound' | 'font';
  /** One file can hold several resources. They all name the same file. */
  url: string;
  /** The picture's size on the stage, so that screens can be laid out before the picture is decoded. */
  size?: [width: number, height: number];
  /** The rows of the picture that the file holds. The rows above and below are empty. */
  rows?: [top: number, height: number];
  /** Keys of the pictures in a sheet, joined by commas. Only pictures with keys of their own are named. */
  subkeys?: string;
}

/** How files are read. The page reads them over HTTP. Tests read them from the disk and don't decode pictures. */
export interface Files {
  bytes(url: string): Promise<Uint8Array>;
  /** The picture isn't decoded yet if its size is given. */
  picture(from: string | Uint8Array, size?: [width: number, height: number]): Promise<TextureSource>;
  /** Returns the only file of an archive. */
  unzip(archive: Uint8Array): Promise<Uint8Array> | Uint8Array;
  sound(url: string): Promise<unknown>;
  font(url: string, name: string): Promise<unknown>;
}

interface Notices {
  groupComplete: [name: string];
  groupError: [name: string];
  groupProgress: [name: string, loaded: number, total: number];
  itemError: [url: string];
  /** A font has been loaded. */
  font: [];
}

/**
 * Milliseconds of quiet before files for later are fetched. They count from the last load that a caller waited for. A
 * screen asks for more files while it is built. A fight asks for one blow after another, so a longer pause would never
 * come.
 */
const QUIET_TIME = 300;
/**
 * Milliseconds of quiet before files are fetched that may never be needed. A player who has just opened a window may
 * open more.
 */
const CALM_TIME = 1000;
/** Milliseconds until a failed file is fetched again. The pause doubles each time. */
const RETRY_DELAY = 2000;

type Frames = Record<string, Texture>;
/** What a file holds for one resource: its data, or the bytes of a picture. */
type Part = any;

/** Loads the resource pack and keeps what is loaded, by key. "sheet_json.frame" is the key of a picture in a sheet. */
export class Resources extends EventEmitter<Notices> {
  files!: Files;
  /**
   * All files that were asked for, whether they were loaded already or not. Tests use this to measure how much a screen
   * loads.
   */
  readonly needed = new Set<string>();
  /** Changes an address before it is read, so that browsers don't use old files from their cache. */
  address = (url: string): string => url;
  private root = '';
  private entries = new Map<string, ResourceEntry>();
  /** The resources of each file. */
  private inFiles = new Map<string, ResourceEntry[]>();
  /** For pictures in a sheet that have a key of their own: the key of the sheet, and the picture's name in it. */
  private inSheets = new Map<string, [sheet: string, frame: string]>();
  private groups = new Map<string, string[]>();
  private loaded = new Map<string, unknown>();
  /** Loaded pictures by resource key. A sheet's key leads to the picture that the sheet is cut from. */
  private pictures = new Map<string, TextureSource>();
  /** Files that are being loaded. */
  private loading = new Map<string, Promise<unknown>>();
  /** How many callers wait for a resource at the moment. */
  private awaited = 0;
  /** Loads that start when nobody waits for a resource. */
  private later: (() => void)[] = [];
  /** Loads that start when all of `later` are done. */
  private last: (() => void)[] = [];
  private quietFrom = 0;
  private pause = 0;

  async loadConfig(url: string, root: string): Promise<void> {
    this.addConfig(JSON.parse(decode(await this.files.bytes(this.address(url)))), root);
  }

  addConfig({ groups, resources }: ResourceConfig, root: string): void {
    this.root = root;
    for (const entry of resources) {
      this.entries.set(entry.name, entry);
      const file = this.inFiles.get(entry.url);
      if (file) file.push(entry);
      else this.inFiles.set(entry.url, [entry]);
      if (entry.type !== 'pictures') continue;
      for (const key of entry.subkeys!.split(',')) this.inSheets.set(key, [entry.name, key]);
    }
    for (const { name, keys } of groups) this.groups.set(name, keys.split(',').filter(Boolean));
  }

  private placeOf(key: string): string[] {
    return this.inSheets.get(key) ?? key.split('.');
  }

  private entryOf(key: string): ResourceEntry | undefined {
    return this.entries.get(this.placeOf(key)[0]);
  }

  /** Whether the pack has the resource, loaded or not. */
  knows(key: string): boolean {
    return this.entryOf(key) !== undefined;
  }

  /** Whether a resource can be shown at once. */
  isLoaded(key: string): boolean {
    const [name] = this.placeOf(key);
    return this.loaded.has(name) && !sleeps(this.pictures.get(name));
  }

  /** Whether a caller waits for a resource. */
  get isLoading(): boolean {
    return this.awaited > 0;
  }

  keysOf(group: string): string[] {
    return this.groups.get(group) ?? [];
  }

  /** Number of resources in a group; 0 when there is no such group. */
  groupSize(name: string): number {
    return this.groups.get(name)?.length ?? 0;
  }

  isGroupLoaded(name: string): boolean {
    return this.groupSize(name) > 0 && this.groups.get(name)!.every((key) => this.isLoaded(key));
  }

  /** Whether all files of a group are loaded. Its pictures may still sleep. */
  hasCome(name: string): boolean {
    return this.groupSize(name) > 0 && this.groups.get(name)!.every((key) => this.loaded.has(this.placeOf(key)[0]));
  }

  /** Keys of a group that the pack has and that aren't loaded yet. */
  missingOf(name: string): string[] {
    return (this.groups.get(name) ?? []).filter((key) => this.knows(key) && !this.isLoaded(key));
  }

  /** Starts to load a group that will be needed in a moment. */
  expectGroup(name: string): void {
    for (const key of this.groups.get(name) ?? []) void this.load(key);
  }

  /** Loads what may be needed soon and decodes its pictures. Keys that the pack lacks are skipped. */
  prepare(keys: string[]): void {
    for (const key of keys) if (this.knows(key)) void this.bring(key).then(() => this.expect(key));
  }

  /** Decodes the pictures of a group that may have gone to sleep. Settles when all of them can be shown. */
  wakeGroup(name: string): Promise<unknown> {
    const sleeping = (this.groups.get(name) ?? []).filter((key) => sleeps(this.pictures.get(key)));
    return Promise.all(sleeping.map((key) => this.load(key)));
  }

  /** Loads a group and emits its progress. If a file fails, the others still load. */
  async loadGroup(name: string): Promise<void> {
    const keys = this.groups.get(name) ?? [];
    let done = 0;
    let failed = false;
    await Promise.all(
      keys.map(async (key) => {
        failed = (await this.load(key)) === undefined || failed;
        this.emit('groupProgress', name, ++done, keys.length);
      }),
    );
    this.emit(failed ? 'groupError' : 'groupComplete', name);
  }

  /** Loads one resource. Returns undefined if the pack lacks it or its file can't be read. */
  async load(key: string): Promise<any> {
    const entry = this.entryOf(key);
    if (entry) this.needed.add(entry.url);
    // No screen waits for a sound.
    if (!entry || entry.type === 'sound' || this.isLoaded(key)) return this.bring(key);
    this.awaited++;
    const content = await this.bring(key);
    await this.wake(key);
    this.awaited--;
    this.quietFrom = clock.now;
    this.goOn();
    return content;
  }

  /** Loads a resource that stays on the screen. If the network fails, this tries again until it works. */
  loadUntilThere(key: string): Promise<any> {
    return this.untilThere(key, () => this.load(key));
  }

  private async untilThere(key: string, load: () => Promise<any>, pause = RETRY_DELAY): Promise<any> {
    const content = await load();
    if (content !== undefined || this.isLoaded(key) || !this.knows(key)) return content;
    await new Promise<void>((over) => clock.after(pause, over));
    return this.untilThere(key, load, 2 * pause);
  }

  /** Loads what will be needed soon, but only when nobody waits for anything else. */
  loadLater(key: string): Promise<any> {
    return this.putOff(this.later, key);
  }

  /** Loads what may never be needed, such as music. This comes after everything that will be needed soon. */
  loadLast(key: string): Promise<any> {
    return this.putOff(this.last, key);
  }

  private putOff(queue: (() => void)[], key: string): Promise<any> {
    return new Promise((done) => {
      queue.push(() => done(this.bring(key)));
      this.goOn();
    });
  }

  /** Loads a group when nobody waits for anything else, and decodes its pictures unless `sleeping` is true. */
  loadGroupLater(name: string, sleeping = false): void {
    for (const key of this.groups.get(name) ?? []) {
      void this.untilThere(key, () => this.loadLater(key)).then(() => (sleeping ? undefined : this.wake(key)));
    }
  }

  /** Loads a group after everything else, as it may never be needed. Its pictures aren't decoded. */
  loadGroupLast(name: string): void {
    for (const key of this.groups.get(name) ?? []) void this.untilThere(key, () => this.loadLast(key));
  }

  private async wake(key: string): Promise<void> {
    const picture = this.pictureOf(key);
    if (sleeps(picture)) await this.try(this.entryOf(key)!, picture.wake());
  }
  private async expect(key: string): Promise<void> {
    const picture = this.pictureOf(key);
    if (picture instanceof Picture) await this.try(this.entryOf(key)!, picture.expect());
  }
  private pictureOf(key: string): TextureSource | undefined {
    const entry = this.entryOf(key);
    return entry && this.pictures.get(entry.name);
  }

  /**
   * Starts the next load that can wait. These loads run one at a time, so that most of the network stays free for what
   * players wait for.
   */
  private goOn(): void {
    clock.cancel(this.pause);
    while (!this.isLoading && this.loading.size === 0) {
      const queue = this.later.length ? this.later : this.last;
      if (!queue.length) return;
      const pause = this.quietFrom + (queue === this.later ? QUIET_TIME : CALM_TIME) - clock.now;
      if (pause > 0) {
        this.pause = clock.after(pause, () => this.goOn());
        return;
      }
      queue.shift()!();
    }
  }

  /** Like `load`, but doesn't decode pictures. */
  bring(key: string): Promise<any> {
    if (this.loaded.has(this.placeOf(key)[0])) return Promise.resolve(this.contentOf(key));
    const entry = this.entryOf(key);
    if (!entry) {
      missing('no resource', key);
      return Promise.resolve(undefined);
    }
    const { url } = entry;
    let reading = this.loading.get(url);
    if (!reading) {
      reading = this.try(entry, this.read(url)).finally(() => {
        this.loading.delete(url);
        this.goOn();
      });
      this.loading.set(url, reading);
    }
    return reading.then(() => this.contentOf(key));
  }

  private async try({ name, url }: ResourceEntry, work: Promise<unknown>): Promise<void> {
    try {
      await work;
    } catch (error) {
      report(`resource ${name}`, error);
      this.emit('itemError', url);
    }
  }

  /** The loaded content: a `Texture`, parsed JSON, a text or bytes. Undefined before it is loaded. */
  get(key: string): any {
    const url = this.entryOf(key)?.url;
    if (url) this.needed.add(url);
    return this.contentOf(key);
  }

  private contentOf(key: string): any {
    const [name, frame] = this.placeOf(key);
    const content = this.loaded.get(name);
    return frame === undefined ? content : (content as Frames | undefined)?.[frame];
  }

  release(key: string): void {
    const content = this.loaded.get(key);
    this.loaded.delete(key);
    this.pictures.delete(key);
    if (content instanceof Texture) content.destroy(true);
  }

  releaseGroup(name: string): void {
    for (const key of this.groups.get(name) ?? []) this.release(key);
  }

  /** Full address of a file of the pack. */
  urlOf(path: string): string {
    return this.address(this.root + path);
  }

  private async read(url: string): Promise<void> {
    const entries = this.inFiles.get(url)!;
    if (entries[0].type === 'sound') {
      // Several resources may name the same sound file.
      const sound = await this.make(entries[0], undefined);
      for (const { name } of entries) this.loaded.set(name, sound);
      return;
    }
    const parts = entries.length > 1 ? partsOf(await this.files.bytes(this.urlOf(url))) : {};
    const take = async (entry: ResourceEntry) => {
      if (!this.loaded.has(entry.name)) this.loaded.set(entry.name, await this.make(entry, parts[entry.name]));
    };
    // Sheets are cut from pictures, so the pictures come first.
    await Promise.all(entries.filter(({ type }) => type === 'image').map(take));
    await Promise.all(entries.filter(({ type }) => type !== 'image').map(take));
  }

  private async make({ name, type, url, size, rows }: ResourceEntry, part: Part): Promise<unknown> {
    const address = this.urlOf(url);
    switch (type) {
      case 'image': {
        const there: ResourceEntry['size'] = size && rows ? [size[0], rows[1]] : size;
        const source = this.keep(name, await this.files.picture(part ?? address, there));
        if (!size || !rows) return new Texture({ source });
        return new Texture({ source, orig: new Rectangle(0, 0, ...size), trim: new Rectangle(0, rows[0], ...there!) });
      }
      case 'sheet':
      case 'pictures':
        this.keep(name, this.pictures.get(part.meta.image)!);
        return new Spritesheet(this.loaded.get(part.meta.image) as Texture, part).parse();
      case 'json':
        return part ?? JSON.parse(decode(await this.files.bytes(address)));
      case 'text':
        return decode(await this.files.bytes(address));
      case 'bin':
        return this.files.bytes(address);
      case 'zip':
        return this.files.unzip(await this.files.bytes(address));
      case 'sound':
        return this.files.sound(address);
      case 'font': {
        const font = await this.files.font(address, name);
        this.emit('font');
        return font;
      }
    }
  }

  private keep(name: string, picture: TextureSource): TextureSource {
    this.pictures.set(name, picture);
    return picture;
  }
}

/**
 * Splits a file into its resources. The file begins with the length of a JSON text, which holds the data by their keys.
 * For a picture, the JSON holds only its length. The pictures' bytes follow, one after another.
 */
function partsOf(file: Uint8Array): Record<string, Part> {
  let at = 4 + new DataView(file.buffer, file.byteOffset).getUint32(0);
  const parts: Record<string, Part> = JSON.parse(decode(file.subarray(4, at)));
  for (const [key, part] of Object.entries(parts)) {
    if (typeof part !== 'number') continue;
    parts[key] = file.subarray(at, at + part);
    at += part;
  }
  return parts;
}

const sleeps = (picture?: TextureSource): picture is Picture => picture instanceof Picture && picture.sleeps;

const decode = (bytes: Uint8Array): string => new TextDecoder().decode(bytes);

export const resources = new Resources();
