import { CORE } from '../core/constants';
import { event, MvcEventDispatcher } from '../core/mvc/events';

/** Sends a line to the server's console. */
export class ConsoleEvent extends event<{ txt: string }>('core.ConsoleEvent') {}

export const sendLine = (txt: string): void => MvcEventDispatcher.dispatch(CORE, new ConsoleEvent({ txt }));
