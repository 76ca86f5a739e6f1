import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { image } from '../../engine/kit';
import { skin } from '../../engine/skin';
import { type ItemRecord, rewardCell } from '../../widgets/goods/itemCells';
import { tag } from '../../widgets/goods/Tag';
import { RolePic } from '../../widgets/heroes/heroCells';
import type { ShopGoods } from '../ShopData';
import { SHORT } from './rules';
import { ShenMiShopData } from './ShenMiShopData';

/** A hero of the line-up, whom the player can put beside the treasure. */
export class ShenMiShopPic extends RolePic {
  protected override isChosen(): boolean {
    return this.data.id > 0 && this.data.id === ShenMiShopData.instance.anNiu;
  }
}

const ShenMiShopPic1Skin = skin(
  'ShenMiShopPic1Skin',
  { width: 98, height: 96, touchChildren: false },
  rewardCell('cell', { x: 10, y: 8, scaleX: 0.87, scaleY: 0.87 }),
  image('select', { source: 'kit_json.selected', x: 4, y: 2, width: 90, height: 90, touchEnabled: false }),
  tag('sub', { x: 46, y: 0 }),
);

/** A treasure on sale. A badge shows its discount, or that it is on sale for a short time. */
export class ShenMiShopPic1 extends cellWith(ShenMiShopPic1Skin)<ShopGoods> {
  protected refresh(): void {
    const { reward, intro, discount, sell_type } = this.data;
    this.cell.data = getRewards(reward)[0] as ItemRecord;
    this.sub.text = intro && discount ? intro : sell_type === SHORT ? getLanguage(1011403 /* 限时 */) : '';
    this.showState();
  }

  showState(): void {
    this.select.visible = this.data.id === ShenMiShopData.instance.anNiu1;
  }
}
