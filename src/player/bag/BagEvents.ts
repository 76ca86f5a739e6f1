import type { Total } from '../../core/hooks';
import { event, push } from '../../core/mvc/events';
import { BagUseData, type Stack } from './BagData';

/** New totals of what the player holds. The player is shown what has grown. */
export class BagChangeEvent extends push<Total[]>('core.BagChangeEvent') {}

/** All things in the bag. */
export class BagInfoEvent extends push<Stack[]>('core.BagInfoEvent') {}

/** Uses an item, or combines a fragment, `num` times. `pid` is the stack's `id`. */
export class BagUseInfoEvent extends event<{ pid: number; num: number; bagType: number }>('war.BagUseInfoEvent') {
  /**
   * The `itemId` of what is used. It is kept here, as the player may use the next thing before the server has answered.
   */
  readonly used = BagUseData.instance.heChenId;
}

/** Combines fragments of several kinds. `useMap` says how often, by the stack's `id`. */
export class BagUseAllEvent extends event<{ useMap: Record<number, number>; bagType: number }>('war.BagUseAllEvent') {}

/** Opens boxes of the kind `useMap`. `bagType` lists the places of the chosen rewards, and `num` how many of each. */
export class BagUseEvent1 extends event<{ useMap: number; bagType: number[]; num: number[] }>('war.BagUseEvent1') {}

/** Like `BagUseEvent1`, for rewards that are heroes, weapons or treasures. */
export class BagUseEvent2 extends event<{ useMap: number; index: number[]; num: number[] }>('war.BagUseEvent2') {}
