/** What the client offers to tools as `window.game`, on a page whose address has `?tool=1`. */
export interface GameTool {
  /** Settles when the player is signed in and the main scene stands. The address names the account: `&account=NAME`. */
  ready(): Promise<void>;
  /** Shows a window, popup or scene alone, and settles when it is drawn with everything that it loads. */
  open(id: string): Promise<void>;
  /** Everything that `open` takes. */
  ids(): string[];
  /** Missing resources and texts, and requests that got no answer, since the last call; a line for each. */
  problems(): string[];
}

declare global {
  interface Window {
    game?: GameTool;
  }
}
