/*
 * Draws the equipment page of the handbook, one row for each set with its pieces and bonuses. The
 * sets come from tables alone, so the list is filled once, when the panel is built. Opening the
 * page asks for the kinds that the player has had; the reply raises `useupdate`, and that rewrites
 * just the count above the list.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { UI_ID_TUJIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { GAP, heading, page, paperInner, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { label, list, tile } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { EquipSuitDefinition, type EquipVo } from '../../player/equip/tables';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ItemRender } from '../../widgets/goods/itemCells';
import { collection } from './collection';
import { TuJianData } from './TuJianData';
import { TuJianEquipInfoEvent } from './TuJianEvents';

const CELLS_TOP = 50;
/**
 * Used for the sums in `refresh`, while the cells themselves come from ItemRender. If their size
 * changes, this has to follow, or the rows are centred and measured wrongly.
 */
const CELL = { width: 104, height: 120 };
const COLUMN_GAP = 36;
/** Numbers of pieces for which a set gives a bonus. */
const steps = [2, 3, 4];
const SUIT_HEIGHT = 52;

/** A set of equipment, with the bonuses for wearing several of its pieces. */
class TuJianEquipRender extends skinned(
  ListRenderer<EquipVo[]>,
  skin(
    'TuJianEquipRenderSkin',
    { width: 584 },
    heading('title', { x: 0, y: 2, width: 584 }),
    list('list', {
      y: CELLS_TOP,
      itemRenderer: () => ItemRender,
      layout: tile({ cnum: 4, hgap: COLUMN_GAP, vgap: GAP }),
    }),
    paperInner(
      'suit',
      { x: 0, width: 584, height: SUIT_HEIGHT },
      each('gain', steps.length, (k) =>
        label({ look: 'gainOnPaper', size: 20, x: 10 + k * 190, y: 12, width: 184, align: 'center', fit: true }),
      ),
    ),
  ),
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
  }

  protected refresh(): void {
    // The pieces of a row share one `client_group`, so the first speaks for the set. The row needs
    // at least one piece; `getEquip` builds its groups from existing pieces and so gives no empty
    // one.
    const [{ client_name, suit_id }] = this.data;
    this.title.text = suit_id > 0 ? `${client_name} · ${getLanguage(1006209 /* 众志成城 */)}` : client_name;
    this.list.dataProvider = this.data;
    const columns = Math.min(4, this.data.length);
    // Centres a set of fewer than four pieces: three take 3 * 104 + 2 * 36 = 384 of the 584
    // pixels, so the list starts at x = 100.
    this.list.x = (584 - columns * CELL.width - (columns - 1) * COLUMN_GAP) / 2;
    const end = CELLS_TOP + Math.ceil(this.data.length / 4) * (CELL.height + GAP);
    this.suit.y = end;
    this.suit.visible = suit_id > 0;
    // The skin fixes just the width, so the height follows from the lines of cells: five pieces
    // take two lines. The strip of bonuses adds its 52 pixels only for a set that has a suit.
    this.height = end + (suit_id > 0 ? SUIT_HEIGHT : 0);
    for (const [k, count] of steps.entries()) {
      const bonus = EquipSuitDefinition.instance.getVo(suit_id, count);
      const gains = getAttributesArray(bonus?.effect).map((gain) => AttributeDefinition.instance.getNameAtt(...gain));
      // A set may lack a bonus for some count. Its label is then emptied, which also clears the
      // text of a set shown here before.
      this[`gain${k}`].text = bonus ? getLanguage(1001727 /* {0}件： */, count) + gains.join(' ') : '';
    }
  }
}

const TuJianEquipPanelSkin = skin(
  'TuJianEquipPanelSkin',
  { ...SCREEN, touchThrough: true },
  page({}, ...collection(() => TuJianEquipRender, 14)),
);

/** All equipment of the game. */
export class TuJianEquipPanel extends skinned(UIPanel, TuJianEquipPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.dataProvider = TuJianData.instance.getEquip();
    this.display(TuJianData.instance, ['useupdate'], this.showCount);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TUJIAN, new TuJianEquipInfoEvent());
  }

  private showCount(): void {
    this.count.text = getLanguage(1006204 /* 已收集 {0}/… */, ...TuJianData.instance.getNum(2));
  }
}
