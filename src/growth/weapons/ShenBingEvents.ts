import { event } from '../../core/mvc/events';

/** Asks for all divine weapons. */
export class ShenBingEvent extends event('ShenBingEvent') {}

/** Wakes a weapon. */
export class ShenBingJHEvent extends event<{ pid: number }>('ShenBingJHEvent') {}

/** Enhances a weapon. */
export class ShenBingQiangHEvent extends event<{ pid: number }>('ShenBingQiangHEvent') {}

/** Refines a weapon. */
export class ShenBingJingLEvent extends event<{ pid: number }>('ShenBingJingLEvent') {}

/** Gives a weapon another star. */
export class ShenBingStarEvent extends event<{ pid: number }>('ShenBingStarEvent') {}
