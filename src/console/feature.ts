/*
 * Connects the console's command to the core events, and offers `GM` globally only if the
 * `consoles` setting is on.
 */
import { CORE } from '../core/constants';
import { feature } from '../core/feature';
import { controller } from '../core/mvc/events';
import { getConfig } from '../core/startup/config';
import { ConsoleCommand } from './Consoles';
import { GM } from './GM';

export const testConsole = feature({
  controllers: [controller(CORE, ConsoleCommand)],
  configured() {
    if (getConfig('consoles')) (globalThis as any).GM = GM;
  },
});
