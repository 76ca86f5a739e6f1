import { event, push } from '../../core/mvc/events';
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
