/** One file of the resource pack, and how the client finds it. */
export interface PackFile {
  /**
   * The key by which the client asks for the resource: the file name with "_" in place of the dot, as in "uibg1_jpg".
   */
  key: string;
  /**
   * What the client makes of the file. A 'sheet' has frames, which it asks for as "kit_json.paper". 'pictures' have
   * keys of their own.
   */
  type: 'image' | 'sheet' | 'pictures' | 'json' | 'text' | 'bin' | 'zip' | 'sound' | 'font';
  /**
   * The path below resource/, as in "assets/item/1001.webp". Pictures may be WebP even if their key ends in "_jpg" or
   * "_png".
   * Data and pictures with the same path come in one file. So do small files of the same group.
   */
  path: string;
  data: Uint8Array | string;
  /**
   * Width and height of a picture in units of the stage. It may have more pixels. With this, tests can lay out screens
   * without decoding the picture.
   */
  size?: [width: number, height: number];
  /** The rows that aren't empty: the first one, and how many. */
  rows?: [top: number, height: number];
  /**
   * Resource groups that load the file, such as "preload1", "init", or the id of a scene or window. A file without a
   * group is loaded when it is needed.
   */
  groups?: string[];
  /** The file is never joined with others, even if it is small. */
  alone?: boolean;
}

/** Makes some files of the pack. It runs again only if its inputs have changed. */
export interface PackSource {
  name: string;
  /**
   * What the source draws, as data. If this is left out, the source depends on its whole module with all imports, and
   * runs more often than necessary.
   */
  drawing?: unknown;
  /** Files and folders, from the repo's root. The source runs again when one of them changes. */
  sources: string[];
  build(): Promise<PackFile[]>;
}
