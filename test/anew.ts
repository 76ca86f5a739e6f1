import { afterEach, vi } from 'vitest';
import { forgetClient, takeErrors } from './traces';

// Runs before each test file. Many of them share a process, which reads the game only once; all else begins anew.

vi.restoreAllMocks();
vi.useRealTimers();
vi.unstubAllGlobals();
forgetClient();
globalThis.page = globalThis.nativeShell = undefined;

afterEach(() => {
  const left = takeErrors();
  if (left.length) throw new Error(`Errors were logged:\n${left.join('\n')}`);
});
