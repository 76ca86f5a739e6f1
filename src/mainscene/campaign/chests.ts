import { getRewards } from '../../config/formats/rewards';
import { UI_ID_GUAJIXIANGQ } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import { iconOf } from '../../widgets/goods/itemCells';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQDrawEvent } from './GuaJiXQEvents';
import { STAGES } from './rules';

/** Claims all chests that are due, also those of other cities. */
export function openChests(): void {
  for (const { id } of GuaJiXQData.instance.due) {
    MvcEventDispatcher.dispatch(UI_ID_GUAJIXIANGQ, new GuaJiXQDrawEvent({ id }));
  }
}

/** Advises to claim the chests of the first city, whose map new players often overlook. */
export function chestStep(): GrowthStep | undefined {
  const [chest] = RoleData.instance.dungeonId > STAGES ? [] : GuaJiXQData.instance.due;
  const [gift] = getRewards(chest?.gk_reward);
  // “领地图宝箱”
  return gift && { says: getLanguage(1017030), pic: iconOf(gift), quality: gift.quality, way: openChests };
}
