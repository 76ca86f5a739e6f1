/*
 * Shows a single pet in a popup whose one button has two roles. `show` decides the role by setting
 * `source`, and the tap handler, added once, reads it at the time of the tap. With a source it
 * opens `GetFromPanel` before closing, otherwise it just closes.
 */
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import type { ShenChongVo } from '../../growth/pets/tables';
import { GetFromPanel } from '../dialogs/GetFromPanel';
import { ItemSheet, itemSheet } from '../dialogs/ItemSheet';

const ShenChongPanel3Skin = skin(
  'ShenChongPanel3Skin',
  SCREEN,
  itemSheet(button('btn', { centerX: 0, bottom: 34, width: 240 })),
);

/** Shows details of a pet. If the player is asked to catch it, a button leads there. */
export class ShenChongPanel3 extends skinned(ItemSheet, ShenChongPanel3Skin) {
  static get instance(): ShenChongPanel3 {
    return single(ShenChongPanel3);
  }

  protected override lift = 60;
  private source?: ShenChongVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tetle.textId = 1005736 /* 灵宠详情 */;
    this.btn.on(TAP, () => {
      if (this.source) GetFromPanel.instance.show(this.source.guide, this.source.name);
      this.hide();
    });
  }

  override show(pet: ShenChongVo, tellsSource = false): void {
    super.show();
    this.showItem(pet);
    // A guide of '0' counts as none, as in `BagSheet.offer`. Assigning undefined also clears the
    // pet of an earlier call.
    this.source = tellsSource && pet.guide && pet.guide !== '0' ? pet : undefined;
    this.btn.textId = this.source ? 1005735 /* 获取途径 */ : 1005737 /* 确定 */;
  }
}
