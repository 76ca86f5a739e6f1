import { event } from '../../core/mvc/events';

/** Asks for the levels' gifts; claims one. */
export class LevelRewardEvent extends event('LevelRewardEvent') {}
export class LevelRewardLQEvent extends event<{ num: number }>('LevelRewardLQEvent') {}
/** Asks for the calendar; signs a day by its row; claims a chest above it. */
export class QianDaoEvent extends event('QianDaoEvent') {}
export class QianDaoLQEvent extends event<{ num: number }>('QianDaoLQEvent') {}
export class QianDaoRWLQEvent extends event<{ num: number }>('QianDaoRWLQEvent') {}
/** Asks for the first week's gifts; claims one. */
export class Activity1Event extends event('Activity1Event') {}
export class ActivityReward1Event extends event<{ num: number }>('ActivityReward1Event') {}
/** Asks for what was missed; takes one offer of it, or with 0 all. `code1` is 1 for everything, which costs gold. */
export class Welfare2Event extends event('Welfare2Event') {}
export class Welfare2RewardEvent extends event<{ code: number; code1: 0 | 1 }>('Welfare2RewardEvent') {}
/** Turns a code into a gift. */
export class Welfare4Event extends event<{ code: string }>('Welfare4Event') {}
/** Claims a tier of what was recharged. */
export class WelfareBtRwEvent extends event<{ num: number; num1: number }>('WelfareBtRwEvent') {}
