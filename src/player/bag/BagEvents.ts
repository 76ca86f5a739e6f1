import type { Total } from '../../core/hooks';
import { event, push } from '../../core/mvc/events';
import { BagUseData, type Stack } from './BagData';

/** New totals of what the player holds. Gains are told to the player. */
export class BagChangeEvent extends push<Total[]>('core.BagChangeEvent') {}

/** The whole bag. */
export class BagInfoEvent extends push<Stack[]>('core.BagInfoEvent') {}

/** Uses an item, or combines a fragment, `num` times. `pid` is the stack's own id. */
export class BagUseInfoEvent extends event<{ pid: number; num: number; bagType: number }>('war.BagUseInfoEvent') {
  /** What is used, by its row: the next may be asked for before this one's answer. */
  readonly used = BagUseData.instance.heChenId;
}

/** Combines fragments, or uses items: how often, by their own ids. */
export class BagUseAllEvent extends event<{ useMap: Record<number, number>; bagType: number }>('war.BagUseAllEvent') {}

/** Opens boxes of a kind, `useMap`, for the rewards at these places and so many of each. */
export class BagUseEvent1 extends event<{ useMap: number; bagType: number[]; num: number[] }>('war.BagUseEvent1') {}

/** The same, where the rewards are heroes, weapons or treasures. `used` runs when they are there. */
export class BagUseEvent2 extends event<{ useMap: number; index: number[]; num: number[]; used?: () => void }>(
  'war.BagUseEvent2',
) {}
