import { single } from './single';

/** Runs a handler. If it throws, the error is logged together with `doing`, and the caller goes on. */
export function guard<T>(doing: string, handler: () => T): T | undefined {
  try {
    return handler();
  } catch (error) {
    report(doing, error);
    return undefined;
  }
}

export function report(doing: string, error: unknown): void {
  console.error(`${doing}:`, error);
}

class Told extends Set<string> {}

/** Everything that was reported as missing so far, one line each. */
export const missingSoFar = (): string[] => [...single(Told)];

/** Reports a missing thing. Each name is logged only once. */
export function missing(kind: string, name: string): void {
  const line = `${kind} ${name}`;
  if (single(Told).has(line)) return;
  single(Told).add(line);
  console.warn(line);
}
