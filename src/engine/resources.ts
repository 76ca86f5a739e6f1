import { EventEmitter, Rectangle, Spritesheet, Texture, type TextureSource } from 'pixi.js';
import { clock } from './clock';
import { insist } from './insist';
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

/**
 * When to load: at once, as soon as nobody waits for anything else, or after all that. What may never be needed, such as
 * music, loads when the client is idle.
 */
type When = 'now' | 'soon' | 'idle';

interface LoadOptions {
  /** Tries only once. By default, a file that fails is fetched again until it comes. */
  once?: boolean;
  /**
   * Nobody waits for the pictures yet. They are decoded beforehand, but the promise settles as soon as the files are
   * there. By default, pictures that load now are decoded first, and those for later only when they are shown.
   */
  ahead?: boolean;
}

interface Notices {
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
  /** Loads that wait for their turn. */
  private waiting: Record<'soon' | 'idle', (() => void)[]> = { soon: [], idle: [] };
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

  /** Whether resources can be shown at once. They are named as in `load`. */
  isLoaded(names: string | string[]): boolean {
    return this.keysIn(names).every((key) => this.hasCome(key) && !sleeps(this.pictures.get(this.placeOf(key)[0])));
  }

  /** Whether the files of resources are loaded. Their pictures may still sleep. */
  hasCome(names: string | string[]): boolean {
    return this.keysIn(names).every((key) => this.loaded.has(this.placeOf(key)[0]));
  }

  /** Whether a caller waits for a resource. */
  get isLoading(): boolean {
    return this.awaited > 0;
  }

  /** The keys of a group. There are none if the pack has no such group. */
  keysOf(group: string): string[] {
    return this.groups.get(group) ?? [];
  }

  /** The keys of resources that are named as in `load`. */
  private keysIn(names: string | string[]): string[] {
    return [names].flat().flatMap((name) => this.groups.get(name) ?? [name]);
  }

  /**
   * Loads resources by their keys, or by the names of their groups. Settles when all of them can be shown. Returns the
   * content of the first one, or undefined if the pack lacks it or its file can't be read.
   */
  async load(names: string | string[], when: When = 'now', options: LoadOptions = {}): Promise<any> {
    const [content] = await Promise.all(this.keysIn(names).map((key) => this.loadKey(key, when, options)));
    return content;
  }

  private async loadKey(key: string, when: When, { once, ahead = false }: LoadOptions): Promise<any> {
    const entry = this.entryOf(key);
    if (!entry) return missing('no resource', key);
    if (when === 'now' && !ahead) this.needed.add(entry.url);
    const load = async () => {
      await this.bring(entry, when, ahead);
      if (!once && !this.hasCome(key)) throw new Error(`no ${key}`);
      return this.contentOf(key);
    };
    return insist(load, Number.POSITIVE_INFINITY);
  }

  private async bring(entry: ResourceEntry, when: When, ahead: boolean): Promise<void> {
    // No screen waits for a sound.
    const isAwaited = when === 'now' && !ahead && entry.type !== 'sound' && !this.isLoaded(entry.name);
    if (isAwaited) this.awaited++;
    await (when === 'now' ? this.fetch(entry) : this.fetchInTurn(entry, when));
    const picture = this.pictures.get(entry.name);
    if (ahead && picture instanceof Picture) void this.try(entry, when === 'now' ? picture.expect() : picture.wake());
    if (!isAwaited) return;
    if (picture instanceof Picture) await this.try(entry, picture.wake());
    this.awaited--;
    this.quietFrom = clock.now;
    this.goOn();
  }

  private fetchInTurn(entry: ResourceEntry, when: 'soon' | 'idle'): Promise<void> {
    return new Promise((done) => {
      this.waiting[when].push(() => done(this.fetch(entry)));
      this.goOn();
    });
  }

  /**
   * Starts the next load that can wait. These loads run one at a time, so that most of the network stays free for what
   * players wait for.
   */
  private goOn(): void {
    clock.cancel(this.pause);
    while (!this.isLoading && this.loading.size === 0) {
      const { soon, idle } = this.waiting;
      const queue = soon.length ? soon : idle;
      if (!queue.length) return;
      const pause = this.quietFrom + (queue === soon ? QUIET_TIME : CALM_TIME) - clock.now;
      if (pause > 0) {
        this.pause = clock.after(pause, () => this.goOn());
        return;
      }
      queue.shift()!();
    }
  }

  private async fetch(entry: ResourceEntry): Promise<void> {
    const { name, url } = entry;
    if (this.loaded.has(name)) return;
    const reading =
      this.loading.get(url) ??
      this.try(entry, this.read(url)).finally(() => {
        this.loading.delete(url);
        this.goOn();
      });
    this.loading.set(url, reading);
    await reading;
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

  /** Forgets resources, and frees their memory. */
  release(names: string | string[]): void {
    for (const key of this.keysIn(names)) {
      const content = this.loaded.get(key);
      this.loaded.delete(key);
      this.pictures.delete(key);
      if (content instanceof Texture) content.destroy(true);
    }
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
