import { event, push } from '../../core/mvc/events';
import type { ShopVo } from '../../shop/tables';
import type { ActivityVo, ActivityVo2 } from './ActivityData';

/** Claims the reward of an activity's goods. */
export class ActivityDrawEvent extends event<{ shopId: number; goodsId: number }>('ActivityDrawEvent') {}
/** Claims the reward of goods in an offer that depends on the game server's age. */
export class ActivityDrawEvent2 extends event<{ shopId: number; goodsId: number }>('ActivityDrawEvent2') {}
/** Tells the server which tab of a shop the player looks at. */
export class LogUpdateEvent extends event<{ labelId: number }>('LogUpdateEvent') {}

/** Activities that run, in full. */
export class ActiveChangeEvent extends push<ActivityVo[]>('core.ActiveChangeEvent') {}
/** Offers that depend on the game server's age, in full. */
export class ActiveChangeEvent2 extends push<ActivityVo2[]>('core.ActiveChangeEvent2') {}
/** Everything that the player has ever recharged. */
export class ActiveChangeEvent3 extends push<{ total: number }>('core.ActiveChangeEvent3') {}
/** The activities that are closed. */
export class ActiveDelEvent extends push<number[]>('core.ActiveDelEvent') {}
/** New totals of the festivals' own money. */
export class TimeHdChangeEvent extends push<{ type: string; number: number }[]>('core.TimeHdChangeEvent') {}

/** Turns a great wheel ten or a hundred times. */
export class HuoDongDavEvent extends event<{ hall: number; num: 10 | 100 }>('HuoDongDavEvent') {}
/** Asks for the ranking. */
export class HuoDongPHEvent extends event<{ hall: number }>('HuoDongPHEvent') {}
/** Claims a gift for recruiting. */
export class HuoDongRwEvent extends event<{ gift: ShopVo }>('HuoDongRwEvent') {}

/** The ends of the bonus periods that run, in seconds, by their kind. */
export class HdAddEvent extends push<Record<string, number>>('HdAddEvent') {}

/** Asks for one of the first days' rankings. */
export class HDRankingEvent extends event<{ num: number }>('HDRankingEvent') {}

/** Asks for the board of eggs. */
export class HuoDong5Event extends event<{ hall?: number }>('HuoDong5Event') {}
/** Breaks one egg. */
export class HuoDong5OneEvent extends event<{ hall: number; num: number }>('HuoDong5OneEvent') {}
/** Breaks all eggs that are left. */
export class HuoDong5FiveEvent extends event<{ hall: number }>('HuoDong5FiveEvent') {}

/** Draws from the box in the activity hub. */
export class Huodong2DrawEvent extends event<{ cnt: 1 | 5 }>('war.Huodong2DrawEvent') {}
/** Turns the wheel of the timed activities. */
export class RBen8DrawEvent extends event<{ cnt: 1 | 5 }>('war.RBen8DrawEvent') {}
