import { event } from '../../core/mvc/events';

/** Asks for a player's profile. */
export class SingleRoleEvent extends event<{ num: number }>('SingleRoleEvent') {}
/** Changes the player's portrait. */
export class SingleTouxEvent extends event<{ num: number }>('SingleTouxEvent') {}
/** Changes the player's name. */
export class SingleNameEvent extends event<{ name: string }>('SingleNameEvent') {}

/**
 * Asks the server at once for players' names and portraits. Lists use `getsinglexx` instead, which collects such
 * questions.
 */
export class SingleXXEvent extends event<{ num: number[] }>('SingleXXEvent') {}
