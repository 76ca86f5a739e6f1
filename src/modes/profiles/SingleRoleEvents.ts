import { event } from '../../core/mvc/events';

/** Asks for all about a player. */
export class SingleRoleEvent extends event<{ num: number }>('SingleRoleEvent') {}
/** Changes the player's face. */
export class SingleTouxEvent extends event<{ num: number }>('SingleTouxEvent') {}
/** Gives the player another name. */
export class SingleNameEvent extends event<{ name: string }>('SingleNameEvent') {}

/** Asks the server at once for names and faces of some players. Lists ask by `getsinglexx`. */
export class SingleXXEvent extends event<{ num: number[] }>('SingleXXEvent') {}
