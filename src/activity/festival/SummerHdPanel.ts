import { getRewards } from '../../config/formats/rewards';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { group, label } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { UnitDefinition } from '../../player/hero/tables';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, type ItemRecord } from '../../widgets/goods/itemCells';
import { showFigure } from '../../widgets/heroes/figure';
import { SummerHdDefinition, type SummerHdVo } from './tables';

/** Goods that a guest leaves. The cell shows their number, not how many the player has. */
class Find extends BossRWRender {
  protected override countOf({ num }: ItemRecord): string {
    return num > 1 ? `x${num}` : '';
  }
}

/** A guest, and what he leaves. */
class GuestRow extends skinned(
  ListRenderer<SummerHdVo>,
  skin(
    'SummerHdRender1Skin',
    { width: 552, height: 116 },
    card({}),
    group('place', { x: 64, y: 104, width: 1, height: 1 }),
    scrollList('bar', 'list', {
      x: 150,
      y: 12,
      width: 390,
      height: 96,
      itemRenderer: () => Find,
      layout: row({ hgap: GAP }),
    }),
  ),
) {
  protected refresh(): void {
    const { monster_model, reward_client } = this.data;
    const model = UnitDefinition.instance.getMonsterModel(monster_model);
    showFigure(this.place, model, { x: 0, y: 0, room: 92, scale: 0.6, looksRight: true });
    this.list.dataProvider = getRewards(reward_client);
  }
}

const SummerHdPanelSkin = skin(
  'SummerHdPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 800, textId: 1006910 /* 奖励 */, close: 'btn' },
    // “追上它们，就能得到”
    label('lb', { look: 'noteOnPaper', left: 24, right: 24, y: 52, align: 'center', fit: true, textId: 1006927 }),
    scrollList('bar', 'list', {
      x: PADDING,
      y: 86,
      width: 552,
      height: 690,
      itemRenderer: () => GuestRow,
      layout: column({ vgap: GAP }),
    }),
  ),
);

/** The guests of the beach, and what each of them leaves. */
export class SummerHdPanel extends skinned(Dialog, SummerHdPanelSkin) {
  static get instance(): SummerHdPanel {
    return single(SummerHdPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
  }
  override show(): void {
    super.show();
    this.list.dataProvider = SummerHdDefinition.instance.getList1(1);
  }
}
