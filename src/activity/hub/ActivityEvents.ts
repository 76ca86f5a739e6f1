import { event, push } from '../../core/mvc/events';
import type { ActivityVo, ActivityVo2 } from './ActivityData';

/** Claims the reward of an activity's goods. */
export class ActivityDrawEvent extends event<{ shopId: number; goodsId: number }>('ActivityDrawEvent') {}
/** The same for offers that follow the days of the server. */
export class ActivityDrawEvent2 extends event<{ shopId: number; goodsId: number }>('ActivityDrawEvent2') {}
/** Tells the server which tab of a shop the player looks at. */
export class LogUpdateEvent extends event<{ labelId: number }>('LogUpdateEvent') {}

/** Activities that run, in full. */
export class ActiveChangeEvent extends push<ActivityVo[]>('core.ActiveChangeEvent') {}
export class ActiveChangeEvent2 extends push<ActivityVo2[]>('core.ActiveChangeEvent2') {}
/** All that was ever recharged. */
export class ActiveChangeEvent3 extends push<{ total: number }>('core.ActiveChangeEvent3') {}
/** The activities that are closed. */
export class ActiveDelEvent extends push<number[]>('core.ActiveDelEvent') {}
/** New totals of what festivals count with. */
export class TimeHdChangeEvent extends push<{ type: string; number: number }[]>('core.TimeHdChangeEvent') {}
