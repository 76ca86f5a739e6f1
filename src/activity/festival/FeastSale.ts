import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { BagData } from '../../player/bag/BagData';
import { BarterRow } from '../../widgets/events/SaleRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { ActivityData } from '../hub/ActivityData';
import { JieRiHdData } from './JieRiHdData';
import { HeroSale, type Income, whenSaved } from './saving';
import { JieRitaskDefinition } from './tables';

/** How much of an item the feast's tasks bring. */
function incomeOf({ name }: ItemRecord): Income {
  const income = { today: 0, daily: 0 };
  const hall = [Halls.festivalTasks, Halls.festivalErrands].find((one) => ActivityData.instance.getActState([one]));
  if (!hall) return income;
  const { ida: claimed } = JieRiHdData.instance.tasksOf(hall);
  for (const { id, reward } of JieRitaskDefinition.instance.getAll(hall)) {
    const gain = getRewards(reward).find((one) => one.name === name)?.num ?? 0;
    income.daily += gain;
    if (!claimed.includes(id)) income.today += gain;
  }
  return income;
}

class FeastRow extends BarterRow {
  protected override whenEnough(price: ItemRecord): string {
    const income = incomeOf(price);
    return income.daily ? whenSaved(this.data.shop_id, price.num - ownedOf(price), income) : '';
  }
}

/** The goods that a feast's lanterns buy, and how soon the player has enough lanterns. */
export class FeastSale extends HeroSale {
  protected override row = FeastRow;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiHdData.instance, ['taskUpdate'], this.update);
    this.watch(BagData.instance, ['update'], this.update);
  }
}
