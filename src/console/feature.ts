import { feature } from '../core/feature';
import { getConfig } from '../core/startup/config';
import { ConsoleEvent } from './ConsoleEvents';
import { ConsoleCommand } from './Consoles';
import { GM } from './GM';

export const testConsole = feature({
  core: [[ConsoleEvent, ConsoleCommand]],
  configured() {
    if (getConfig('consoles')) (globalThis as any).GM = GM;
  },
});
