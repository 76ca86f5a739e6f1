import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { UI_ID_ACTIVITY } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import type { ShopGoods } from '../../shop/ShopData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showSources, WITH_ANY_TASK } from '../../widgets/dialogs/GetFromPanel';
import { buy, isGone } from '../../widgets/events/SaleRow';
import type { Claim } from '../../widgets/goods/ClaimRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import { costsOf, priceOf } from '../../widgets/goods/price';
import { visit } from '../../widgets/visit';
import { whenSaved } from '../festival/saving';
import { PointsRow, PointsSale } from '../timed/sales';
import { ActivityData } from './ActivityData';
import { dailyPoints } from './rules';

/** How many tasks still bring points today. */
const tasksLeft = (): number => dailyPoints.most - (ActivityData.instance.actList[Halls.giftPoints]?.done?.length ?? 0);

/** What goods cost. A hero who is sold in pieces costs all pieces that are missing. */
function costsOfAll(goods: ShopGoods): ItemRecord[] {
  const costs = costsOf(goods);
  const [piece] = getRewards(goods.reward);
  if (!(piece instanceof DebrisVo)) return costs;
  const missing = piece.requirement - BagData.instance.getDebrisCount(piece.itemId);
  for (const cost of costs) cost.num *= Math.max(1, Math.ceil(missing / piece.num));
  return costs;
}

/**
 * Goods for the points that tasks and packs bring. If the player has too few, the row says when they will be enough,
 * and leads to the tasks. It leads to the packs only when today's tasks bring no more.
 */
class GiftPointsRow extends PointsRow {
  protected override claimOf(goods: ShopGoods): Claim {
    const usual = super.claimOf(goods);
    const costs = costsOfAll(goods);
    const isSaving = !costs.every(affords) && !isGone(goods) && RoleData.instance.vip >= goods.vip;
    return isSaving ? { ...usual, limit: whenSaved(goods.shop_id, costs) || usual.limit } : usual;
  }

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
