/** Keeps texts after the game is closed, each under a key. Tests use a `Map`. */
export interface TextStore {
  /** Undefined if nothing is kept under the key. An empty text is a value. */
  get(key: string): string | undefined;
  set(key: string, text: string): unknown;
  delete(key: string): unknown;
}

/** The browser's storage. If that is full or forbidden, texts are kept until the page closes. */
export class PageStore implements TextStore {
  private refused = new Map<string, string>();

  get(key: string): string | undefined {
    return this.refused.get(key) ?? attempt(() => localStorage.getItem(key)) ?? undefined;
  }

  set(key: string, text: string): void {
    this.refused.set(key, text);
    attempt(() => {
      localStorage.setItem(key, text);
      this.refused.delete(key);
    });
  }

  delete(key: string): void {
    this.refused.delete(key);
    attempt(() => localStorage.removeItem(key));
  }
}

function attempt<T>(use: () => T): T | undefined {
  try {
    return use();
  } catch {
    return undefined;
  }
}
