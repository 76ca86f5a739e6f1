import { getRewards } from '../../config/formats/rewards';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, scrollList } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import type { ShopGoods } from '../../shop/ShopData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { exchange, isGone } from '../../widgets/events/SaleRow';
import { CLAIM_ROW } from '../../widgets/goods/ClaimRow';
import { ItemRender } from '../../widgets/goods/itemCells';
import { affords, ownedOf } from '../../widgets/goods/owned';

const CELL_SCALE = 0.82;
/** Top of the cells, with their names and without. */
const CELLS_TOP = [29, 18];

/** A thing that the player gets. */
class Gain extends ItemRender {
  constructor() {
    super();
    this.scale.set(CELL_SCALE);
    this.on(TAP, showTappedItem);
  }
}

/** A thing to give, with how many the player has. */
class Cost extends Gain {
  protected override refresh(): void {
    super.refresh();
    this.count.runs = AutoUtil.getCountStr(ownedOf(this.data), this.data.num, false, '#ff5a4a');
  }
}

const cells = { y: 0, height: 118, width: 176, layout: row({ hgap: 2 }) } as const;

/** Base of the rows that exchange what an event brings: what to give, an arrow, and what the player gets. */
export abstract class ExchangeRow extends skinned(
  ListRenderer<ShopGoods>,
  skin(
    'ExchangeRowSkin',
    CLAIM_ROW,
    card('ground'),
    scrollList('costBar', 'costs', { ...cells, x: 16, itemRenderer: () => Cost }),
    image({ source: 'kit_json.right', x: 198, y: 48, width: 28, height: 34, touchEnabled: false }),
    scrollList('gainBar', 'gains', { ...cells, x: 236, itemRenderer: () => Gain }),
    label('num', { look: 'noteOnPaper', x: 414, y: 16, width: 162, align: 'center', fit: true }),
    button('btn', { x: 428, y: 48, width: 136, kind: 'claim' }),
  ),
) {
  /** Ids of the texts on the button, also when the goods are gone. */
  protected abstract deeds: readonly [number, number];
  /** How often the player has exchanged the goods. */
  protected abstract limit(goods: ShopGoods): string;
  protected hasNames = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => {
      if (getRewards(this.data.price).every(affords)) exchange(this.data);
      else ErrorCode.addCode(Codes.short);
    });
  }

  protected refresh(): void {
    const isOver = isGone(this.data);
    this.costs.dataProvider = getRewards(this.data.price);
    this.gains.dataProvider = getRewards(this.data.reward);
    for (const bar of [this.costBar, this.gainBar]) bar.y = CELLS_TOP[Number(this.hasNames)];
    for (const cell of [...this.costs.cellsOf(Cost), ...this.gains.cellsOf(Gain)]) cell.nameLb.visible = this.hasNames;
    this.num.text = this.data.buy_type > 0 ? this.limit(this.data) : '';
    this.ground.source = isOver ? cards.done : cards.open;
    this.btn.enabled = !isOver;
    this.btn.text = getLanguage(this.deeds[Number(isOver)]);
  }
}
