import { event, push } from '../core/mvc/events';

/** Asks the login service for the game servers. */
export class GetMainServiceEvent extends event('GetMainServiceEvent') {}

/** Asks the login service to check the player's login with the channel, before the client asks for the game servers. */
export class CheckLoginEvent extends event('CheckLoginEvent') {}

/** Has a report about the role signed, for channels that need a signature. */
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

/** Creates a role. The login normally does that by itself, but some servers wait for this request. */
export class CreateRoleEvent extends event<{
  nickName: string;
  /** 0 for the man, 1 for the woman. */
  sex: number;
}>('CreateRoleEvent') {}

/** Enters the game with a role that is known already. */
export class LoginGameEvent extends event('LoginGameEvent') {}

/** Sends the login code that the channel has renewed. */
export class ReLoginEvent extends event('ReLoginEvent') {}

/** The state of the channel's own shop. */
export class LoginDavShopEvent extends push<{ isOpen: boolean; showNotification: boolean }>('LoginDavShopEvent') {}
