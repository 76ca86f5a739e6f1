import { getLanguage } from '../../core/text/LanguageManager';
import { UnitDefinition } from '../../player/hero/tables';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { HeroRow, HeroSale } from './HeroSale';
import { SummerHdData } from './SummerHdData';
import { bestGuest } from './saving';

class ShellRow extends HeroRow {
  protected override refresh(): void {
    super.refresh();
    // The sentence needs the place of the word above the gains, too.
    this.gainLb.visible = !this.soon.text;
    if (this.soon.text) this.soon.x = this.gainLb.x;
  }

  protected override whenEnough(costs: ItemRecord[]): string {
    const { guest } = bestGuest(costs);
    const { name } = UnitDefinition.instance.getMonsterModel(guest.monster_model)!;
    const soon = super.whenEnough(costs);
    return soon && getLanguage(1019110 /* 捉{0}，{1} */, name, soon);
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
