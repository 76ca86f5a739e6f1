/** One file of the resource pack, and how the client finds it. */
export interface PackFile {
  /** Resource key as the client asks for it: file name with the dot turned into an underscore, as in "uibg1_jpg". */
  key: string;
  /** What the client makes of it. 'sheet' is a JSON of frames whose picture lies beside it. */
  type: 'image' | 'sheet' | 'json' | 'text' | 'bin' | 'sound' | 'font';
  /** Place below resource/, as in "assets/item/1001.webp". Pictures may be WebP whatever their key says. */
  path: string;
  data: Uint8Array | string;
  /** Width and height of a picture in units of the stage; it may have more pixels than that. Tests lay screens out without decoding it. */
  size?: [width: number, height: number];
  /** Resource groups that hold it: "preload1", "init", a scene id, a window id. A file without group loads when asked for. */
  groups?: string[];
}

/** Makes some files of the pack. It runs again only when one of its sources changed. */
export interface PackSource {
  name: string;
  /** Files and folders, from the repo's root, whose change makes it run again. */
  sources: string[];
  build(): Promise<PackFile[]>;
}
