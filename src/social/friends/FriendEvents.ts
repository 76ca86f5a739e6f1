import { event, push } from '../../core/mvc/events';

/** Asks for the player's friends. */
export class FriendEvent extends event('war.FriendEvent') {}
/** Asks for suggestions of new friends. */
export class FriendIntroEvent extends event('war.FriendIntroEvent') {}
/** Searches for players by name. */
export class FriendFindEvent extends event<{ roleName: string }>('war.FriendFindEvent') {}
/** Asks for the players who want to be friends. */
export class FriendApplyInfoEvent extends event('war.FriendApplyInfoEvent') {}

/** Asks players to be friends. */
export class FriendApplyEvent extends event<{ pidArr: number[]; openPidArr: string[] }>('war.FriendApplyEvent') {}

/** Accepts players as friends (1), or refuses them (2). */
export class FriendOperateEvent extends event<{
  pidArr: number[];
  typee: 1 | 2;
  names?: string[];
  openids?: string[];
}>('war.FriendOperateEvent') {}

/** Ends friendships. */
export class FriendDelEvent extends event<{ pidArr: number[] }>('war.FriendDelEvent') {}

/** Asks for the state of all gifts. */
export class FriendChaXEvent extends event('FriendChaXEvent') {}
/** Receives a gift. */
export class FriendLingQEvent extends event<{ arr: number }>('FriendLingQEvent') {}
/** Receives all gifts. */
export class FriendLingQEvent1 extends event('FriendLingQEvent1') {}
/** Sends a gift. */
export class FriendSongLEvent extends event<{ arr: number }>('FriendSongLEvent') {}
/** Sends a gift to every friend. */
export class FriendSongLEvent1 extends event('FriendSongLEvent1') {}

/** The player has a new friend. */
export class Friend80Event extends push('core.Friend80Event') {}
