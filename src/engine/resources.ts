import { EventEmitter, Spritesheet, Texture, type TextureSource } from 'pixi.js';
import { missing, report } from './report';

export interface ResourceConfig {
  /** Keys joined by commas. */
  groups: { name: string; keys: string }[];
  resources: ResourceEntry[];
}

export interface ResourceEntry {
  name: string;
  type: 'image' | 'sheet' | 'json' | 'text' | 'bin' | 'sound' | 'font';
  url: string;
  /** Of a picture, in units of the stage: lets a screen be laid out without decoding it. */
  size?: [width: number, height: number];
}

/** How files get in. The page reads over HTTP; tests read from the disk and leave pictures undecoded. */
export interface Files {
  bytes(url: string): Promise<Uint8Array>;
  picture(url: string, size?: [width: number, height: number]): Promise<TextureSource>;
  sound(url: string): Promise<unknown>;
  font(url: string, name: string): Promise<unknown>;
}

interface Notices {
  groupComplete: [name: string];
  groupError: [name: string];
  groupProgress: [name: string, loaded: number, total: number];
  itemError: [url: string];
  /** A picture is there, and will be shown soon. */
  picture: [source: TextureSource];
}

type Frames = Record<string, Texture>;

/** Everything of the resource pack that is in memory, by key; "sheet_json.frame" names a picture of a sheet. */
export class Resources extends EventEmitter<Notices> {
  files!: Files;
  /** Rewrites an address before it is read, for cache busting. */
  address = (url: string): string => url;
  private root = '';
  private entries = new Map<string, ResourceEntry>();
  private groups = new Map<string, string[]>();
  private loaded = new Map<string, unknown>();
  private loading = new Map<string, Promise<unknown>>();

  async loadConfig(url: string, root: string): Promise<void> {
    this.addConfig(JSON.parse(decode(await this.files.bytes(this.address(url)))), root);
  }

  addConfig({ groups, resources }: ResourceConfig, root: string): void {
    this.root = root;
    for (const entry of resources) this.entries.set(entry.name, entry);
    for (const { name, keys } of groups) this.groups.set(name, keys.split(',').filter(Boolean));
  }

  /** Whether the pack has the key, loaded or not. */
  knows(key: string): boolean {
    return this.entries.has(key.split('.')[0]);
  }

  isLoaded(key: string): boolean {
    return this.loaded.has(key.split('.')[0]);
  }

  /** Whether something is on its way. */
  get isLoading(): boolean {
    return this.loading.size > 0;
  }

  /** Number of resources in a group; 0 when there is no such group. */
  groupSize(name: string): number {
    return this.groups.get(name)?.length ?? 0;
  }

  isGroupLoaded(name: string): boolean {
    return this.groupSize(name) > 0 && this.groups.get(name)!.every((key) => this.loaded.has(key));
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
  load(key: string): Promise<any> {
    const name = key.split('.')[0];
    if (this.loaded.has(name)) return Promise.resolve(this.get(key));
    const entry = this.entries.get(name);
    if (!entry) {
      missing('no resource', key);
      return Promise.resolve(undefined);
    }
    let reading = this.loading.get(name);
    if (!reading) {
      reading = this.read(entry)
        .then((content) => this.loaded.set(name, content))
        .catch((error) => {
          report(`resource ${name}`, error);
          this.emit('itemError', entry.url);
        })
        .finally(() => this.loading.delete(name));
      this.loading.set(name, reading);
    }
    return reading.then(() => this.get(key));
  }

  /** What was loaded under the key: a Texture, a parsed JSON, text, bytes; undefined before that. */
  get(key: string): any {
    const [name, frame] = key.split('.');
    const content = this.loaded.get(name);
    return frame === undefined ? content : (content as Frames | undefined)?.[frame];
  }

  release(key: string): void {
    const content = this.loaded.get(key);
    this.loaded.delete(key);
    if (content instanceof Texture) content.destroy(true);
  }

  releaseGroup(name: string): void {
    for (const key of this.groups.get(name) ?? []) this.release(key);
  }

  /** Full address of a file of the pack. */
  urlOf(path: string): string {
    return this.address(this.root + path);
  }

  private async read({ name, type, url, size }: ResourceEntry): Promise<unknown> {
    const address = this.urlOf(url);
    switch (type) {
      case 'image':
        return new Texture({ source: dense(await this.picture(address, size), size) });
      case 'sheet':
        return this.readSheet(url, JSON.parse(decode(await this.files.bytes(address))));
      case 'json':
        return JSON.parse(decode(await this.files.bytes(address)));
      case 'text':
        return decode(await this.files.bytes(address));
      case 'bin':
        return this.files.bytes(address);
      case 'sound':
        return this.files.sound(address);
      case 'font':
        return this.files.font(address, name);
    }
  }

  private async picture(address: string, size?: [width: number, height: number]): Promise<TextureSource> {
    const source = await this.files.picture(address, size);
    this.emit('picture', source);
    return source;
  }

  /** A sheet's picture lies beside it; where the pack lists it under a key of its own, both share it. */
  private async readSheet(url: string, data: any): Promise<Frames> {
    const path = url.replace(/[^/]*$/, '') + data.meta.image;
    const own = [...this.entries.values()].find((entry) => entry.url === path);
    const { w, h } = data.meta.size;
    const picture = own
      ? ((await this.load(own.name)) as Texture).source
      : await this.picture(this.urlOf(path), [w, h]);
    picture.resolution = Number(data.meta.scale ?? 1);
    return new Spritesheet(new Texture({ source: picture }), data).parse();
  }
}

/** Pictures may have more pixels than units of the stage, for phones that show them. */
function dense(source: TextureSource, size?: [width: number, height: number]): TextureSource {
  if (size) source.resolution = source.pixelWidth / size[0];
  return source;
}

const decode = (bytes: Uint8Array): string => new TextDecoder().decode(bytes);

export const resources = new Resources();
