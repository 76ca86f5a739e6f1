import { PushEvent } from '../../core/mvc/events';

/** Heroes that are new or have changed. */
export class HeroInfoEvent extends PushEvent<{ id: number }[]> {
  static override readonly EVENT_ID = 'core.HeroInfoEvent';
}
