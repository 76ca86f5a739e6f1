import { event, push } from '../../core/mvc/events';

// Kinds: 1 sharing, 2 sharing often, 3 following, 4 the small client, 5 the real name.

/** Asks the server which of these things the player has done. */
export class ShareEvent extends event('ShareEvent') {}

/** The player has done what the channel gives a reward for. */
export class ShareUpdateEvent extends event<{ idx: number }>('ShareUpdateEvent') {}

/** Claims the reward of a kind. */
export class ShareDrawEvent extends event<{ idx: number }>('ShareDrawEvent') {}

/** The server has heard of a share. */
export class ShareChangeEvent extends push('core.ShareChangeEvent') {}

/** Hands in the real name, with the identity number that proves it. */
export class RealNameEvent extends event<{ realName: string; idCard: string }>('RealNameEvent') {}
