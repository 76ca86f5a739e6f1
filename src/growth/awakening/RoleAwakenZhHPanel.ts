/*
 * Turns jades of one hero into jades that fit all heroes, with a preview before the player
 * confirms. The choice is kept in `chucunList` of RoleAwakenData, which this tab reads and
 * empties. `begin` decides whether an earlier choice survives, showResult draws the slot and the
 * preview, and `convert` sends the request. The preview is only calculated; the next
 * `zhuanhuanUpdate` leads back to `begin`.
 */
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { filling, paper, paperInner, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, checkBox, image, label, list, row } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { frameOf, iconOf, NamedAward } from '../../widgets/goods/itemCells';
import { PAPER_HEIGHT } from './AwakenTab';
import { ChooseRoleAwakenPanel } from './ChooseRoleAwakenPanel';
import { conversionRate, RoleAwakenData } from './RoleAwakenData';
import { RoleAwakenZhHEvent } from './RoleAwakenEvents';

const RoleAwakenRenderSkin = skin(
  'RoleAwakenRenderSkin',
  { width: 130, height: 130, touchChildren: false },
  image('bg', { width: 130, height: 130 }),
  image('pic', { width: 130, height: 130 }),
  image('addBtn', { source: 'kit_json.add', x: 42, y: 42 }),
  label('count', { look: 'count', x: 10, y: 96, width: 110, align: 'right', fit: true }),
);
/** The place for jades to convert. */
class RoleAwakenRender extends skinned(ListRenderer<ItemVo | undefined>, RoleAwakenRenderSkin) {
  protected override isPlace = true;

  /**
   * Undefined data stands for the empty place: it gets a plain background and the plus sign, and
   * no picture or count.
   */
  protected refresh(): void {
    const item = this.data;
    this.bg.source = item ? frameOf(item.quality) : 'ui_json.ui_50';
    this.pic.source = item && iconOf(item);
    this.addBtn.visible = !item;
    this.count.text = item && `x${AutoUtil.getNumberStr(item.num)}`;
  }
}

/**
 * The hint and the list share the same inner paper, and showResult shows the hint only while the
 * list is empty.
 */
const RoleAwakenZhHPanelSkin = skin(
  'RoleAwakenZhHPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    label('rateLb', { look: 'onPaper', left: 16, right: 16, y: 16, align: 'center' }),
    part(RoleAwakenRender)('slot', { x: 28, y: 54 }),
    paperInner(
      { x: 180, y: 54, width: 408, height: 130 },
      label('hint', { look: 'noteOnPaper', ...filling(), textId: 1004909 /* 点空位，选择要转… */ }),
      list('list', { centerX: 0, y: 6, layout: row({ hgap: 20 }), itemRenderer: () => NamedAward }),
    ),
    checkBox('istrue', { x: 30, bottom: 34, look: 'onPaper', textId: 1004911 /* 全部转换 */ }),
    button('btn', { right: 28, bottom: 20, width: 260, height: 68, textId: 1004902 /* 转换 */ }),
  ),
);

/**
 * Told when the slot is empty.
 */
const NOTHING_CHOSEN = 100128 /* 请先选择要转换的… */;
/**
 * Told when jades are chosen but are fewer than one new jade costs, such as 4 at the fallback rate
 * of 5.
 */
const TOO_LITTLE_CHOSEN = 100127 /* 魂玉太少，还不够… */;

/** The tab where jades of one hero become jades that fit all heroes. */
export class RoleAwakenZhHPanel extends skinned(UIPanel, RoleAwakenZhHPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const awakening = RoleAwakenData.instance;
    this.rateLb.text = getLanguage(1004910 /* {0}枚专属魂玉… */, conversionRate());
    // Bound to `zhuanhuanUpdate` as well, so the choice is judged again after each conversion,
    // while a new choice only needs showResult.
    this.display(awakening, ['zhuanhuanUpdate'], this.begin);
    this.watch(awakening, ['tiaozhuanUpdate'], this.showResult);
    this.slot.on(TAP, () => ChooseRoleAwakenPanel.instance.show());
    this.istrue.on(TAP, () => this.showResult());
    this.btn.on(TAP, () => this.convert());
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, NamedAward);
      if (cell) ShowRewardPanel.instance.show(cell.data);
    });
  }

  /**
   * Called when the tab opens. Chosen jades that are left after a conversion stay chosen if they are enough for another
   * one.
   */
  private begin(): void {
    const awakening = RoleAwakenData.instance;
    // Keeps the choice only if the flag has survived and the stack still makes a new jade: at a
    // rate of 5, a stack of 7 stays and one of 3 is dropped.
    if (!awakening.pandauBool || !awakening.getJuexingZhPid()) {
      // Emptied in place, because the list is a readonly field that others share.
      awakening.chucunList.splice(0);
      this.istrue.selected = false;
    }
    // Set after the check above, so that the first opening clears the choice and later ones can
    // keep it, until the window resets the flag.
    awakening.pandauBool = true;
    this.showResult();
  }

  private showResult(): void {
    const awakening = RoleAwakenData.instance;
    this.slot.data = awakening.chucunList[0];
    // With 12 jades at a rate of 5, the tick gives 2 new ones and 2 left over; without it, 1 new
    // one and 7 left over. A stack that is too small appears as itself.
    const made = awakening.getJuexingZhNum(this.istrue.selected);
    this.list.dataProvider = made;
    this.hint.visible = !made.length;
  }

  private convert(): void {
    const awakening = RoleAwakenData.instance;
    const jades = awakening.getJuexingZhPid();
    // A flag and not an amount: the event carries only whether to convert everything, and no count
    // of jades.
    const num = this.istrue.selected ? 1 : 0;
    // The id is that of the jade item, not of the hero it belongs to.
    if (jades) MvcEventDispatcher.dispatch(UI_ID_HEROAWAKEN, new RoleAwakenZhHEvent({ id: jades.itemId, num }));
    else ErrorCode.addCode(awakening.chucunList.length ? TOO_LITTLE_CHOSEN : NOTHING_CHOSEN);
  }
}
