/** One file of the resource pack, and how the client finds it. */
export interface PackFile {
  /** Resource key as the client asks for it: file name with the dot turned into an underscore, as in "uibg1_jpg". */
  key: string;
  /**
   * What the client makes of it: of a 'sheet' frames, asked for as "kit_json.paper", of 'pictures' many with keys of
   * their own.
   */
  type: 'image' | 'sheet' | 'pictures' | 'json' | 'text' | 'bin' | 'zip' | 'sound' | 'font';
  /**
   * Place below resource/, as in "assets/item/1001.webp". Pictures may be WebP whatever their key says.
   * Data and pictures that name the same place come to the client in one file, and so do the small ones of a group.
   */
  path: string;
  data: Uint8Array | string;
  /**
   * Width and height of a picture in units of the stage; it may have more pixels than that. Tests lay screens out
   * without decoding it.
   */
  size?: [width: number, height: number];
  /** Which rows hold something, if the picture is empty above and below. */
  rows?: [top: number, height: number];
  /** Resource groups that hold it: "preload1", "init", a scene id, a window id. A file without group loads when asked for. */
  groups?: string[];
  /** Stays a file of its own also where it is small. */
  alone?: boolean;
}

/** Makes some files of the pack. It runs again only when what it is made of has changed. */
export interface PackSource {
  name: string;
  /**
   * What it draws, as data. Without this, it depends on its module and all that this imports, which may hold much that it
   * has no use for.
   */
  drawing?: unknown;
  /** Files and folders, from the repo's root, whose change makes it run again. */
  sources: string[];
  build(): Promise<PackFile[]>;
}
