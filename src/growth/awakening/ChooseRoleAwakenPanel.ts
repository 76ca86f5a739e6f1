/*
 * Lists the stacks of jades that RoleAwakenData offers and hands the chosen one back to it. The
 * panel and the rest of awakening share no other state: a choice changes the data there, and a
 * raised counter announces it.
 */
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { PICKER_ROW, Picker, picker } from '../../widgets/bags/Picker';
import { frameOf, iconOf, tint } from '../../widgets/goods/itemCells';
import { RoleAwakenData } from './RoleAwakenData';

const ChooseRoleAwakenRenderSkin = skin(
  'ChooseRoleAwakenRenderSkin',
  PICKER_ROW,
  card({}),
  image('bg', { x: 12, y: 12, width: 90, height: 90 }),
  image('pic', { x: 12, y: 12, width: 90, height: 90 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 26, width: 270, fit: true }),
  label('note', { look: 'noteOnPaper', x: 118, y: 62, width: 270, fit: true }),
  button('btn', { x: 408, y: 25, width: 132, textId: 1004914 /* 选择 */ }),
);

/** The jades of one hero, in the list to choose from. */
export class ChooseRoleAwakenRender extends skinned(ListRenderer<ItemVo>, ChooseRoleAwakenRenderSkin) {
  protected refresh(): void {
    const item = this.data;
    this.bg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.nameLb.text = item.name;
    tint(this.nameLb, item.quality);
    this.note.text = getLanguage(1004912 /* 拥有：{0} */, AutoUtil.getNumberStr(item.num));
  }
}

/** Lets the player choose which jades to convert. */
export class ChooseRoleAwakenPanel extends skinned(
  Picker<ItemVo>,
  skin(
    'ChooseRoleAwakenPanelSkin',
    SCREEN,
    picker(() => ChooseRoleAwakenRender, 1004913 /* 选择魂玉 */),
  ),
) {
  static get instance(): ChooseRoleAwakenPanel {
    return single(ChooseRoleAwakenPanel);
  }
  protected override lift = 60;

  override show(): void {
    super.show();
    // The list is fetched at each showing, so stacks that were used up or gained in the meantime
    // are up to date.
    this.fill(RoleAwakenData.instance.getAnyList());
  }

  protected choose(jades: ItemVo): void {
    const awakening = RoleAwakenData.instance;
    // Replaces the first entry, or adds one if the list is empty. The stack itself is stored, not
    // a copy, and the reply to a conversion later lowers its `num`.
    awakening.chucunList.splice(0, 1, jades);
    awakening.pandauBool = false;
    // Raised last, so that whatever watches this counter finds the new stack and the cleared flag.
    awakening.tiaozhuanUpdate++;
  }
}
