import { MvcEvent, PushEvent } from '../../core/mvc/events';

// Kinds: 1 sharing, 2 sharing often, 3 following, 4 the small client, 5 the real name.

/** Asks the server how far the player is. */
export class ShareEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ShareEvent';
}

/** The player has done what the channel gives a reward for. */
export class ShareUpdateEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ShareUpdateEvent';
  constructor(readonly idx: number) {
    super();
  }
}

/** Claims the reward of a kind. */
export class ShareDrawEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ShareDrawEvent';
  constructor(readonly idx: number) {
    super();
  }
}

/** The server has heard of a share. */
export class ShareChangeEvent extends PushEvent {
  static override readonly EVENT_ID = 'core.ShareChangeEvent';
}

/** Hands in the real name, with the identity number that proves it. */
export class RealNameEvent extends MvcEvent {
  static override readonly EVENT_ID = 'RealNameEvent';
  constructor(
    readonly realName: string,
    readonly idCard: string,
  ) {
    super();
  }
}
