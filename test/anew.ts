import { afterEach, vi } from 'vitest';
import { forgetClient, takeErrors } from './traces';

// Runs before each test file. Many files share a process, which loads the game only once. Everything else starts again.

vi.restoreAllMocks();
vi.useRealTimers();
vi.unstubAllGlobals();
forgetClient();
globalThis.page = globalThis.nativeShell = undefined;

afterEach(() => {
  const left = takeErrors();
  if (left.length) throw new Error(`Errors were logged:\n${left.join('\n')}`);
});
