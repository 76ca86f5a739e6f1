/*
 * Draws one shop button in a list whose entries are plain shop ids.
 */
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { signButton } from '../../../core/ui/SignButton';
import { skin, skinned } from '../../../engine/skin';
import { ShopHallDefinition } from '../../../shop/tables';

const DestinyIconRenderSkin = skin(
  'DestinyIconRenderSkin',
  { width: 80, height: 88 },
  signButton('btn', { up: '217_json.stall', x: 0, width: 80 }),
);

/** The button of a shop that the player has found today. */
export class DestinyIconRender extends skinned(ListRenderer<number>, DestinyIconRenderSkin) {
  protected refresh(): void {
    // The entry holds no name itself, so its id must have a row in `ShopHallDefinition`.
    this.btn.text = ShopHallDefinition.instance.getVo(this.data).name;
  }
}
