import { EventEmitter, Rectangle, Spritesheet, Texture, type TextureSource } from 'pixi.js';
import { clock } from './clock';
import { Picture } from './picture';
import { missing, report } from './report';

export interface ResourceConfig {
  /** Keys joined by commas. */
  groups: { name: string; keys: string }[];
  resources: ResourceEntry[];
}

interface ResourceEntry {
  name: string;
  type: 'image' | 'sheet' | 'pictures' | 'json' | 'text' | 'bin' | 'zip' | 'sound' | 'font';
  /** Data and pictures that name the same file lie in it together. */
  url: string;
  /** The picture's size in units of the stage: screens can be laid out before it is decoded. */
  size?: [width: number, height: number];
  /** Which rows hold something, if the picture is empty above and below. */
  rows?: [top: number, height: number];
  /** Pictures with keys of their own that are in a sheet, joined by commas. */
  subkeys?: string;
}

/** How files get in. The page reads over HTTP; tests read from the disk and leave pictures undecoded. */
export interface Files {
  bytes(url: string): Promise<Uint8Array>;
  /** In a page the picture is only decoded once a view waits for it. */
  picture(from: string | Uint8Array, size?: [width: number, height: number]): Promise<TextureSource>;
  /** The only file of an archive. */
  unzip(archive: Uint8Array): Promise<Uint8Array> | Uint8Array;
  sound(url: string): Promise<unknown>;
  font(url: string, name: string): Promise<unknown>;
}

interface Notices {
  groupComplete: [name: string];
  groupError: [name: string];
  groupProgress: [name: string, loaded: number, total: number];
  itemError: [url: string];
  /** A font has come. */
  font: [];
}

/**
 * Milliseconds after the last awaited file until files for later are fetched: a screen asks for more while it is built.
 * A fight asks for one blow after the other, and nothing would ever come between them after a longer time.
 */
const QUIET = 300;
/** Milliseconds until what comes last is fetched: a player who has just opened something may open more. */
const CALM = 1000;
/** Milliseconds until what has failed is tried again; twice as many each time. */
const RETRY = 2000;

type Frames = Record<string, Texture>;
/** What a file holds for a resource: its data, or the bytes of a picture. */
type Part = any;

/** Everything of the resource pack that is in memory, by key; "sheet_json.frame" names a picture of a sheet. */
export class Resources extends EventEmitter<Notices> {
  files!: Files;
  /** Files that were asked for, also when they were there: what a screen costs its first visitor. */
  readonly needed = new Set<string>();
  /** Rewrites an address before it is read, for cache busting. */
  address = (url: string): string => url;
  private root = '';
  private entries = new Map<string, ResourceEntry>();
  /** Resources by their file. */
  private inFiles = new Map<string, ResourceEntry[]>();
  /** Pictures with a key of their own that lie in a sheet: its name, and theirs in it. */
  private inSheets = new Map<string, [sheet: string, frame: string]>();
  private groups = new Map<string, string[]>();
  private loaded = new Map<string, unknown>();
  /** Pictures by their names, and by those of the sheets made of them. */
  private pictures = new Map<string, TextureSource>();
  /** Files on their way. */
  private loading = new Map<string, Promise<unknown>>();
  /** How many callers wait for something now. */
  private awaited = 0;
  /** What can wait until there are none. */
  private later: (() => void)[] = [];
  /** What can wait for all that, too. */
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

  /** Whether the pack has the key, loaded or not. */
  knows(key: string): boolean {
    return this.entryOf(key) !== undefined;
  }

  /** Whether a resource is there, and can be shown at once. */
  isLoaded(key: string): boolean {
    const [name] = this.placeOf(key);
    return this.loaded.has(name) && !sleeps(this.pictures.get(name));
  }

  /** Whether something is on its way that is needed now. */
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

  /** Whether the files of a group have come; its pictures may sleep. */
  hasCome(name: string): boolean {
    return this.groupSize(name) > 0 && this.groups.get(name)!.every((key) => this.loaded.has(this.placeOf(key)[0]));
  }

  /** What the pack has of a group and isn't there yet. */
  missingOf(name: string): string[] {
    return (this.groups.get(name) ?? []).filter((key) => this.knows(key) && !this.isLoaded(key));
  }

  /** Tells that a group will be needed in a moment. */
  expectGroup(name: string): void {
    for (const key of this.groups.get(name) ?? []) void this.load(key);
  }

  /** Makes what may be needed soon ready to be shown. Nobody waits for it, and it may be gone from the pack. */
  prepare(keys: string[]): void {
    for (const key of keys) if (this.knows(key)) void this.bring(key).then(() => this.expect(key));
  }

  /**
   * A group that has been away for long is about to be shown again: its pictures may have gone to sleep. Settles when
   * all are awake.
   */
  wakeGroup(name: string): Promise<unknown> {
    const sleeping = (this.groups.get(name) ?? []).filter((key) => sleeps(this.pictures.get(key)));
    return Promise.all(sleeping.map((key) => this.load(key)));
  }

  /** Loads a group and tells of it in notices. A file that fails does not keep the others back. */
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

  /** Loads one resource; undefined when the pack lacks it or it can't be read. */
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

  /** Loads what stays on the screen: a phone's network may fail for a while, but the picture comes in the end. */
  loadUntilThere(key: string): Promise<any> {
    return this.untilThere(key, () => this.load(key));
  }

  private async untilThere(key: string, load: () => Promise<any>, pause = RETRY): Promise<any> {
    const content = await load();
    if (content !== undefined || this.isLoaded(key) || !this.knows(key)) return content;
    await new Promise<void>((over) => clock.after(pause, over));
    return this.untilThere(key, load, 2 * pause);
  }

  /** Loads what will be needed soon, or may come late: when all is quiet. */
  loadLater(key: string): Promise<any> {
    return this.putOff(this.later, key);
  }

  /** Loads what nobody waits for, such as music: after all that will be needed soon. */
  loadLast(key: string): Promise<any> {
    return this.putOff(this.last, key);
  }

  private putOff(queue: (() => void)[], key: string): Promise<any> {
    return new Promise((done) => {
      queue.push(() => done(this.bring(key)));
      this.goOn();
    });
  }

  /** Its pictures can be shown at once then, unless they are to sleep. */
  loadGroupLater(name: string, sleeping = false): void {
    for (const key of this.groups.get(name) ?? []) {
      void this.untilThere(key, () => this.loadLater(key)).then(() => (sleeping ? undefined : this.wake(key)));
    }
  }

  /** Loads a group last, as it may well never be needed. Its pictures sleep. */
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

  /** Files for later come one by one: what is asked for meanwhile has most of the network. */
  private goOn(): void {
    clock.cancel(this.pause);
    while (!this.isLoading && this.loading.size === 0) {
      const queue = this.later.length ? this.later : this.last;
      if (!queue.length) return;
      const pause = this.quietFrom + (queue === this.later ? QUIET : CALM) - clock.now;
      if (pause > 0) {
        this.pause = clock.after(pause, () => this.goOn());
        return;
      }
      queue.shift()!();
    }
  }

  /** Like `load`, but doesn't wait until a picture is decoded. */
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

  /** What was loaded under the key: a Texture, a parsed JSON, text, bytes; undefined before that. */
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
      // Several names may stand for one sound.
      const sound = await this.make(entries[0], undefined);
      for (const { name } of entries) this.loaded.set(name, sound);
      return;
    }
    const parts = entries.length > 1 ? partsOf(await this.files.bytes(this.urlOf(url))) : {};
    const take = async (entry: ResourceEntry) => {
      if (!this.loaded.has(entry.name)) this.loaded.set(entry.name, await this.make(entry, parts[entry.name]));
    };
    // Sheets are made of pictures.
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
 * Takes a file apart: first comes the length of all data, then the data by their keys. A picture is there with
 * its length; the pictures follow.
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
