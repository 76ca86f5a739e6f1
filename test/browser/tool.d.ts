/** What the client offers to tools as `window.game`, on a page whose address has `?tool=1`. */
export interface GameTool {
  /**
   * Waits until the player is signed in and the main scene is there. Returns how many milliseconds after the page's
   * start that was. The address names the account: `&account=NAME`.
   */
  ready(): Promise<number>;
  /**
   * Shows a window, popup or scene alone, and waits until everything in it is loaded and drawn. Returns the
   * milliseconds that this took. "203.2" opens a window on its third tab.
   */
  open(id: string): Promise<number>;
  /** The tabs of the open window, as `open` takes them. */
  tabs(): string[];
  /**
   * The place on the page where a finger reaches a part. `part` is its name, or the text on a button. Throws if nothing
   * can be reached.
   */
  placeOf(part: string): { x: number; y: number };
  /** Texts that are too small for a phone, or that have several sizes side by side. A line for each. */
  oddTexts(): string[];
  /** Waits until everything that is visible has loaded. */
  settle(): Promise<unknown>;
  /** Files of the pack that the game has needed since the last call, also those that it had loaded before. */
  files(): string[];
  /** All ids that `open` takes. */
  ids(): string[];
  /** Missing resources and texts, and requests without an answer, since the last call. A line for each. */
  problems(): Promise<string[]>;
}

declare global {
  interface Window {
    game?: GameTool;
  }
}
