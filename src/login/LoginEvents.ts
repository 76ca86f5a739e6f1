import { event, push } from '../core/mvc/events';

/** Asks the login service for the game servers. */
export class GetMainServiceEvent extends event('GetMainServiceEvent') {}

/** Lets the channel confirm the login first. */
export class CheckLoginEvent extends event('CheckLoginEvent') {}

/** Has a report of the role signed, for a channel that wants it so. */
export class GetSignEvent extends event<{ data: Record<string, any> }>('GetSignEvent') {}

/** Posts something for the channel's page. */
export class SendRequestEvent extends event<{ url: string; data?: string }>('SendRequestEvent') {}

/** Lets the login service check the player's identity. */
export class AntiAddictionEvent extends event<{
  /** The identity number, and the name that goes with it. */
  id: string;
  name: string;
}>('core.AntiAddictionEvent') {}

/** Signs in on the connected game server. */
export class LoginEvent extends event<{ account: string }>('LoginEvent') {}

/** Creates a role; the login does that by itself, unless a server wants it otherwise. */
export class CreateRoleEvent extends event<{
  nickName: string;
  /** 0 for the man, 1 for the woman. */
  sex: number;
}>('CreateRoleEvent') {}

/** Enters the game with a role that is known already. */
export class LoginGameEvent extends event('LoginGameEvent') {}

/** Hands the channel's renewed login code on. */
export class ReLoginEvent extends event('ReLoginEvent') {}

/** The state of the channel's own shop. */
export class LoginDavShopEvent extends push<{ isOpen: boolean; showNotification: boolean }>('LoginDavShopEvent') {}
