import { Halls } from '../../config/halls';
import { UI_ID_ACTIVITY } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showSources, WITH_ANY_TASK } from '../../widgets/dialogs/GetFromPanel';
import { buy } from '../../widgets/events/SaleRow';
import { priceOf } from '../../widgets/goods/price';
import { visit } from '../../widgets/visit';
import { PointsRow, PointsSale } from '../timed/sales';
import { ActivityData } from './ActivityData';
import { dailyPoints } from './rules';

/** How many tasks still bring points today. */
const tasksLeft = (): number => dailyPoints.most - (ActivityData.instance.actList[Halls.giftPoints]?.done?.length ?? 0);

/**
 * Goods for the points that tasks and packs bring. If the player has too few, the row leads to the tasks. It leads to
 * the packs only when today's tasks bring no more.
 */
class GiftPointsRow extends PointsRow {
  protected override refuse = (goods: ShopGoods) => {
    if (RoleData.instance.vip < goods.vip) buy(goods);
    else if (tasksLeft()) showSources(priceOf(goods), WITH_ANY_TASK);
    else Alert.instance.show(getLanguage(1004644 /* 积分不够，去看看… */), () => visit(`1,${UI_ID_ACTIVITY},1`));
  };
}

export class GiftPointsSale extends PointsSale {
  protected override row = GiftPointsRow;
  protected override says = () => {
    const tasks = tasksLeft();
    return tasks ? getLanguage(1019432 /* 再做{0… */, tasks, dailyPoints.each) : getLanguage(1019433 /* 今天的积… */);
  };
}
