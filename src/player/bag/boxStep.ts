/*
 * Turns the box that `overlookedBox` finds into a growth step with its text, icon and quality, or
 * gives undefined if none is found.
 */
import { UI_ID_BACKPACK } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { iconOf } from '../../widgets/goods/itemCells';
import { overlookedBox } from './BagData';
import { BagUseInfoEvent } from './BagEvents';

/** Advises the player to open boxes that lie in the bag. */
export function boxStep(): GrowthStep | undefined {
  const box = overlookedBox();
  if (!box) return undefined;
  const { id: pid, num, bagType } = box;
  return {
    says: getLanguage(1012850 /* 打开{0} */, box.name),
    pic: iconOf(box),
    quality: box.quality,
    // The id, count and bag type are those read when the step was built, not when `way` runs.
    way: () => MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseInfoEvent({ pid, num, bagType })),
  };
}
