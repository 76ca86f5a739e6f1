import { event } from '../../core/mvc/events';

/** Asks for the levels' gifts. */
export class LevelRewardEvent extends event('LevelRewardEvent') {}
/** Claims a level's gift. */
export class LevelRewardLQEvent extends event<{ num: number }>('LevelRewardLQEvent') {}
/** Asks for the calendar. */
export class QianDaoEvent extends event('QianDaoEvent') {}
/** Signs a day of the calendar. */
export class QianDaoLQEvent extends event<{ num: number }>('QianDaoLQEvent') {}
/** Claims a chest above the calendar. */
export class QianDaoRWLQEvent extends event<{ num: number }>('QianDaoRWLQEvent') {}
/** Asks for the first week's gifts. */
export class Activity1Event extends event('Activity1Event') {}
/** Claims one of the first week's gifts. */
export class ActivityReward1Event extends event<{ num: number }>('ActivityReward1Event') {}
/** Asks for the missed rewards. */
export class Welfare2Event extends event('Welfare2Event') {}
/**
 * Takes missed rewards: `code` is the offer, or 0 for all offers. `code1` is 1 for all rewards, which cost gold, and 0
 * for half of them.
 */
export class Welfare2RewardEvent extends event<{ code: number; code1: 0 | 1 }>('Welfare2RewardEvent') {}
/** Turns a code into a gift. */
export class Welfare4Event extends event<{ code: string }>('Welfare4Event') {}
/** Claims a reward for recharging. */
export class WelfareBtRwEvent extends event<{ num: number; num1: number }>('WelfareBtRwEvent') {}
