import { MvcEvent } from '../../core/mvc/events';

/** Asks for a player's garden, and opens it. */
export class YaoyuanEvent extends MvcEvent {
  static override readonly EVENT_ID = 'YaoyuanEvent';
  constructor(
    readonly pid: string | number,
    readonly opens = false,
  ) {
    super();
  }
}
