/** What the client offers to tools as `window.game`, on a page whose address has `?tool=1`. */
export interface GameTool {
  /**
   * Settles when the player is signed in and the main scene stands, and tells how many milliseconds after the page began
   * that was. The address names the account: `&account=NAME`.
   */
  ready(): Promise<number>;
  /**
   * Shows a window, popup or scene alone, settles when it is drawn with everything that it loads, and tells how long that
   * took. "203.2" opens a window on its third tab.
   */
  open(id: string): Promise<number>;
  /** How `open` reaches the further tabs of the window on show. */
  tabs(): string[];
  /**
   * Place on the page where a finger reaches a part, by its name or the text on a button; throws where nothing is
   * there.
   */
  placeOf(part: string): { x: number; y: number };
  /** What is written too small for a phone, or in several sizes side by side; a line for each. */
  oddTexts(): string[];
  /** Settles when everything that is shown has loaded. */
  settle(): Promise<unknown>;
  /** Gives the server a line of the tester's console. */
  say(line: string): void;
  /** Files of the pack that the game has needed since the last call, those included that had come before. */
  files(): string[];
  /** Everything that `open` takes. */
  ids(): Promise<string[]>;
  /** Missing resources and texts, and requests that got no answer, since the last call; a line for each. */
  problems(): Promise<string[]>;
}

declare global {
  interface Window {
    game?: GameTool;
  }
}
