/*
 * Wraps a text in an event and dispatches it under `CORE`, so that callers of `sendLine` needn't
 * build the event.
 */
import { CORE } from '../../core/constants';
import { MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';

/** A line for the server's console. */
export class ConsoleEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.ConsoleEvent';
  constructor(readonly txt: string) {
    super();
  }
}

export const sendLine = (txt: string): void => MvcEventDispatcher.dispatch(CORE, new ConsoleEvent(txt));
