import { event } from '../../core/mvc/events';

/** Asks for all about a player. */
export class SingleRoleEvent extends event<{ num: number }>('SingleRoleEvent') {}
/** Lets somebody else stand for the player. */
export class SingleTouxEvent extends event<{ num: number }>('SingleTouxEvent') {}
/** Gives the player another name. */
export class SingleNameEvent extends event<{ name: string }>('SingleNameEvent') {}

/** Asks the server at once who some players are. Lists ask by `getsinglexx`. */
export class SingleXXEvent extends event<{ num: number[] }>('SingleXXEvent') {}
