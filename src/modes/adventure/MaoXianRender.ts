import { ListRenderer } from '../../core/ui/ListRenderer';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { ShenChongVo } from '../../growth/pets/tables';
import { frameOf, iconOf, ownGlow, showGlow } from '../../widgets/goods/itemCells';
import { MaoXianData } from './MaoXianData';

/** Colour of the number when all pets of this kind are gone. */
const NONE_LEFT = 0xff2727;

const MaoXianRenderSkin = skin(
  'MaoXianRenderSkin',
  { width: 90, height: 90, touchChildren: false },
  image('bg', { width: 90, height: 90 }),
  image('pic', { width: 90, height: 90 }),
  label('caughtLb', { look: 'count', size: 24, x: 4, y: 58, width: 80, align: 'right' }),
);

/** A kind of pet on the board, with how many of them are gone. */
export class MaoXianRender extends skinned(ListRenderer<[count: number, pet: ShenChongVo]>, MaoXianRenderSkin) {
  protected refresh(): void {
    const [count, pet] = this.data;
    const gone = MaoXianData.instance.panNum(pet.itemId);
    this.bg.source = frameOf(pet.quality);
    this.pic.source = iconOf(pet);
    this.caughtLb.text = `${gone}/${count}`;
    this.caughtLb.color = gone >= count ? NONE_LEFT : 0xffffff;
    showGlow(this, ownGlow, pet.quality);
  }
}
