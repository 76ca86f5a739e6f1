import { MvcEvent, PushEvent } from '../core/mvc/events';

/** Asks the login service for the game servers. */
export class GetMainServiceEvent extends MvcEvent {
  static override readonly EVENT_ID = 'GetMainServiceEvent';
}

/** Lets the channel confirm the login first. */
export class CheckLoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'CheckLoginEvent';
}

/** Has a report of the role signed, for a channel that wants it so. */
export class GetSignEvent extends MvcEvent {
  static override readonly EVENT_ID = 'GetSignEvent';
  constructor(readonly data: Record<string, any>) {
    super();
  }
}

/** Posts something for the channel's page. */
export class SendRequestEvent extends MvcEvent {
  static override readonly EVENT_ID = 'SendRequestEvent';
  constructor(
    readonly url: string,
    readonly data?: string,
  ) {
    super();
  }
}

/** Has the login service check who the player is. */
export class AntiAddictionEvent extends MvcEvent {
  static override readonly EVENT_ID = 'core.AntiAddictionEvent';
  constructor(
    /** The identity number, and the name that goes with it. */
    readonly id: string,
    readonly name: string,
  ) {
    super();
  }
}

/** Signs in on the connected game server. */
export class LoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'LoginEvent';
  constructor(readonly account: string) {
    super();
  }
}

/** Creates a role; the login does that by itself, unless a server wants it otherwise. */
export class CreateRoleEvent extends MvcEvent {
  static override readonly EVENT_ID = 'CreateRoleEvent';
  constructor(
    readonly nickName: string,
    /** 0 for the man, 1 for the woman. */
    readonly sex: number,
  ) {
    super();
  }
}

/** Enters the game with a role that is known already. */
export class LoginGameEvent extends MvcEvent {
  static override readonly EVENT_ID = 'LoginGameEvent';
}

/** Hands the channel's renewed login code on. */
export class ReLoginEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ReLoginEvent';
}

/** The state of the channel's own shop. */
export class LoginDavShopEvent extends PushEvent<{ isOpen: boolean; showNotification: boolean }> {
  static override readonly EVENT_ID = 'LoginDavShopEvent';
}
