import { event, push } from '../../core/mvc/events';

/** Asks for the friends. */
export class FriendEvent extends event('war.FriendEvent') {}
/** Asks for people whom the player may know. */
export class FriendIntroEvent extends event('war.FriendIntroEvent') {}
/** Looks for people by name. */
export class FriendFindEvent extends event<{ roleName: string }>('war.FriendFindEvent') {}
/** Asks for the applicants. */
export class FriendApplyInfoEvent extends event('war.FriendApplyInfoEvent') {}

/** Asks people to be friends. */
export class FriendApplyEvent extends event<{ pidArr: number[]; openPidArr: string[] }>('war.FriendApplyEvent') {}

/** Answers applicants: yes (1) or no (2). */
export class FriendOperateEvent extends event<{
  pidArr: number[];
  typee: 1 | 2;
  names?: string[];
  openids?: string[];
}>('war.FriendOperateEvent') {}

/** Ends friendships. */
export class FriendDelEvent extends event<{ pidArr: number[] }>('war.FriendDelEvent') {}

/** Asks for the gifts. */
export class FriendChaXEvent extends event('FriendChaXEvent') {}
/** Receives a gift. */
export class FriendLingQEvent extends event<{ arr: number }>('FriendLingQEvent') {}
/** Receives all gifts. */
export class FriendLingQEvent1 extends event('FriendLingQEvent1') {}
/** Sends a gift. */
export class FriendSongLEvent extends event<{ arr: number }>('FriendSongLEvent') {}
/** Sends everybody a gift. */
export class FriendSongLEvent1 extends event('FriendSongLEvent1') {}

/** The player has a new friend. */
export class Friend80Event extends push('core.Friend80Event') {}
