import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { UnitDefinition } from '../../player/hero/tables';
import { BarterRow } from '../../widgets/events/SaleRow';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { SummerHdData } from './SummerHdData';
import { HeroSale, triesOf, whenSaved } from './saving';
import { SummerHdDefinition, type SummerHdVo } from './tables';

/** How often the player has to beat a guest of the beach for all shells of a price. Infinity if the guest lacks one. */
function fightsFor(costs: ItemRecord[], { reward_client }: SummerHdVo): number {
  const finds = getRewards(reward_client);
  const fights = costs.map((cost) => {
    const missing = Math.max(0, cost.num - ownedOf(cost));
    return missing && missing / (finds.find(({ name }) => name === cost.name)?.num ?? 0);
  });
  return Math.ceil(Math.max(...fights));
}

class ShellRow extends BarterRow {
  protected override refresh(): void {
    super.refresh();
    // The sentence needs the place of the word above the gains, too.
    this.gainLb.visible = !this.soon.text;
    if (this.soon.text) this.soon.x = this.gainLb.x;
  }

  protected override whenEnough(price: ItemRecord): string {
    const costs = getRewards(this.data.price);
    const hunts = SummerHdDefinition.instance.getList1(1).map((guest) => ({ guest, fights: fightsFor(costs, guest) }));
    const { guest, fights } = hunts.reduce((best, hunt) => (hunt.fights < best.fights ? hunt : best));
    if (fights === Infinity) return super.whenEnough(price);
    const { name } = UnitDefinition.instance.getMonsterModel(guest.monster_model)!;
    return getLanguage(1019110 /* 捉{0}，{1} */, name, whenSaved(this.data.shop_id, fights, triesOf(Attempts.summer)));
  }
}

/** The goods that shells buy, which guest of the beach has these shells, and how soon the player has enough. */
export class ShellSale extends HeroSale {
  protected override row = ShellRow;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const shells = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5'] as const;
    this.watch(SummerHdData.instance, ['buzhNum', ...shells], this.update);
  }
}
