import { single } from './single';

/** Runs one handler so that its error is logged with what it was doing and stops nothing else. */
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

/** Everything that was missing so far, a line for each. */
export const missingSoFar = (): string[] => [...single(Told)];

/** Logs a missing thing once for each name. */
export function missing(kind: string, name: string): void {
  const line = `${kind} ${name}`;
  if (single(Told).has(line)) return;
  single(Told).add(line);
  console.warn(line);
}
