import { MvcEvent, PushEvent } from '../core/mvc/events';

/** Asks the login service for the game servers. */
export class GetMainServiceEvent extends MvcEvent {
  static override readonly EVENT_ID = 'GetMainServiceEvent';
}

/** Lets the channel confirm the login first. */
export class CheckLoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'CheckLoginEvent';
}

/** Signs in on the connected game server. */
export class LoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'LoginEvent';
  constructor(readonly account: string) {
    super();
  }
}

/** Hands the channel's renewed login code on. */
export class ReLoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ReLoginEvent';
}

/** Posts something for the channel's page. */
export class SendRequestEvent extends MvcEvent {
  static override readonly EVENT_ID = 'SendRequestEvent';
  constructor(
    readonly url: string,
    readonly data: string,
  ) {
    super();
  }
}

/** The state of the channel's own shop. */
export class LoginDavShopEvent extends PushEvent<{ isOpen: boolean; showNotification: boolean }> {
  static override readonly EVENT_ID = 'LoginDavShopEvent';
}
