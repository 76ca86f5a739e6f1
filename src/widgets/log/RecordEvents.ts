import { MvcEvent } from '../../core/mvc/events';

/** Asks for what has happened lately in a function of the game. */
export class RecordEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.RecordEvent';
  constructor(readonly logType: number) {
    super();
  }
}
