import { event, push } from '../../core/mvc/events';

/** Asks for the friends; for people whom the player may know; by name; for those who have asked. */
export class FriendEvent extends event('war.FriendEvent') {}
export class FriendIntroEvent extends event('war.FriendIntroEvent') {}
export class FriendFindEvent extends event<{ roleName: string }>('war.FriendFindEvent') {}
export class FriendApplyInfoEvent extends event('war.FriendApplyInfoEvent') {}

/** Asks somebody to be a friend. */
export class FriendApplyEvent extends event<{ pidArr: number[]; openPidArr: string[] }>('war.FriendApplyEvent') {}

/** Says yes (1) or no (2) to those who have asked, or wants to hear no more of somebody (3). */
export class FriendOperateEvent extends event<{
  pidArr: number[];
  typee: 1 | 2 | 3;
  names?: string[];
  openids?: string[];
}>('war.FriendOperateEvent') {}

export class FriendDelEvent extends event<{ pidArr: number[] }>('war.FriendDelEvent') {}

/** Asks for the gifts; receives one, or all; sends one, or all. */
export class FriendChaXEvent extends event('FriendChaXEvent') {}
export class FriendLingQEvent extends event<{ arr: number }>('FriendLingQEvent') {}
export class FriendLingQEvent1 extends event('FriendLingQEvent1') {}
export class FriendSongLEvent extends event<{ arr: number }>('FriendSongLEvent') {}
export class FriendSongLEvent1 extends event('FriendSongLEvent1') {}

/** Somebody has become a friend. */
export class Friend80Event extends push('core.Friend80Event') {}
