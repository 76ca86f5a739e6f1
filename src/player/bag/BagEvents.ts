import type { ResourceChange } from '../../core/feature';
import { MvcEvent, PushEvent } from '../../core/mvc/events';
import type { Stack } from './BagData';

/** New totals of what the player holds. Gains are told to the player. */
export class BagChangeEvent extends PushEvent<ResourceChange[]> {
  static override readonly EVENT_ID = 'core.BagChangeEvent';
}

/** The whole bag. */
export class BagInfoEvent extends PushEvent<Stack[]> {
  static override readonly EVENT_ID = 'core.BagInfoEvent';
}

/** Uses an item, or combines a fragment, so many times. `pid` is the stack's own id. */
export class BagUseInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.BagUseInfoEvent';
  constructor(
    readonly pid: number,
    readonly num: number,
    readonly bagType: number,
  ) {
    super();
  }
}

/** Combines fragments: how often, by their own ids. */
export class BagUseAllEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.BagUseAllEvent';
  constructor(
    readonly useMap: Record<number, number>,
    readonly bagType: number,
  ) {
    super();
  }
}

/** Opens boxes of a kind, `useMap`, for the rewards at these places and so many of each. */
export class BagUseEvent1 extends MvcEvent {
  static override readonly EVENT_ID = 'war.BagUseEvent1';
  constructor(
    readonly useMap: number,
    readonly bagType: number[],
    readonly num: number[],
  ) {
    super();
  }
}

/** The same, where the rewards are heroes, weapons or treasures. */
export class BagUseEvent2 extends MvcEvent {
  static override readonly EVENT_ID = 'war.BagUseEvent2';
  constructor(
    readonly useMap: number,
    readonly index: number[],
    readonly num: number[],
  ) {
    super();
  }
}
