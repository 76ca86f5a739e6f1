import { format } from 'node:util';
import { vi } from 'vitest';
import { clock } from '../src/engine/clock';
import { Resources, resources } from '../src/engine/resources';
import { forgetSingles } from '../src/engine/single';
import { resetTaps } from '../src/engine/taps';
import { resetStyles } from '../src/engine/textLayout';
import { theme } from '../src/engine/theme';
import { resetTweens } from '../src/engine/tween';

/** Forgets everything that the client has in memory, as if its page was closed. */
export function forgetClient(): void {
  forgetSingles();
  clock.reset();
  resetTaps();
  resetTweens();
  resetStyles();
  Object.assign(resources, new Resources());
  for (const part of Object.keys(theme)) delete theme[part as keyof typeof theme];
}

let errors: string[] = [];

/** Collects all errors that are logged from now on. */
export function keepErrors(): void {
  if (vi.isMockFunction(console.error)) return;
  vi.spyOn(console, 'error').mockImplementation((...parts) => void errors.push(format(...parts)));
}

/** The errors that client or server have logged. A test fails if it doesn't take them. */
export function takeErrors(): string[] {
  const taken = errors;
  errors = [];
  return taken;
}
