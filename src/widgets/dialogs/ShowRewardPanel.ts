import { getRewardPreview } from '../../config/formats/rewards';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { ShenChongVo } from '../../config/tables/pets';
import { BaoWuVo } from '../../config/tables/treasures';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, closeHint, cover, paper, paperInner, ribbonTitle, scrollList } from '../../core/ui/style';
import { closest, type Touch } from '../../engine/component';
import { button, group, image, label, scroller, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { showDetail } from '../heroCells';
import { frameOf, ItemCell, type ItemRecord, iconOf, PromptRender, sharedGlow, showGlow } from '../itemCells';
import { ownedOf } from '../owned';
import { Dialog } from './Dialog';
import { ShowRewardPanel1 } from './ShowRewardPanel1';

const FRAME = { x: 82, y: 128, width: 90, height: 90 };

export const ShowRewardPanelSkin = skin(
  'ShowRewardPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  group(
    'panel',
    { width: 640, centerY: 0 },
    paper({ width: 560, top: 0, bottom: 0 }),
    ribbonTitle('tetle', { y: 16, width: 380 }),
    image('itembg', FRAME),
    image('pic', FRAME),
    image('pic1', { source: 'ui_json.chip', x: 85, y: 131 }),
    label('lb0', { look: 'headingOnPaper', x: 194, y: 134, width: 366, fit: true }),
    label('lb1', { look: 'noteOnPaper', x: 194, y: 178, width: 366, fit: true }),
    paperInner(
      { y: 240, width: 516, height: 150 },
      scroller(
        'introBar',
        { x: 16, y: 12, width: 484, height: 126, horizontal: false },
        label('lb2', { look: 'onPaper', width: 484, lineSpacing: 4 }),
      ),
    ),
    image('line', { source: 'kit_json.divider', centerX: 0, y: 396 }),
    scrollList('bar', 'list', {
      x: 88,
      y: 416,
      width: 464,
      itemRenderer: () => PromptRender,
      layout: tile({ cnum: 4, hgap: 0, vgap: 4 }),
    }),
    image('arrow', { source: 'kit_json.right', angle: 90, centerX: 16, bottom: 118, scaleX: 0.6, scaleY: 0.6 }),
    button('btn1', { centerX: 0, bottom: 40, width: 150 }),
    closeButton('btn3', { x: 556, y: -14 }),
    closeHint('lb3'),
  ),
);

/** Boxes that show what is in them. */
const BOXES = [1, 5];
/** Of this one only what the player's progress allows. */
const STAGE_BOX = 21100;
/** Rows that fit without an arrow hold so many entries. */
const ROW = 4;

/** Tells of an item: what it is, how many the player has, what a box can give. */
export class ShowRewardPanel extends skinned(Dialog, ShowRewardPanelSkin) {
  static get instance(): ShowRewardPanel {
    return single(ShowRewardPanel);
  }

  protected override closeParts = ['btn1', 'btn3'];
  protected override texts = { lb3: 1000160, btn1: 1000002, tetle: 1001519 };

  /** Heroes, equipment and their like have popups of their own. */
  override show(item: ItemRecord | undefined): void {
    if (!item) return;
    const isCompanion = item instanceof ShenChongVo || item instanceof BaoWuVo;
    if (isCompanion) ShowRewardPanel1.instance.show(item);
    if (isCompanion || showDetail(item)) {
      this.hide();
      return;
    }
    super.show();
    this.itembg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.pic1.visible = item instanceof DebrisVo;
    showGlow(this.panel, { ...sharedGlow, x: 127, y: 173, index: 4 }, item.quality);
    this.lb0.text = item.name;
    this.lb1.text = getLanguage(1001509) + ownedOf(item);
    this.lb2.text = (item as { intro?: string }).intro?.replaceAll('[br]', '\n');
    this.introBar.scrollV = 0;
    this.showContents(item);
  }

  private showContents(item: ItemRecord): void {
    const isBox = item instanceof ItemVo && BOXES.includes(item.lbtype) && !item.reward.includes('permission');
    const contents = isBox ? getRewardPreview(item.reward, item.itemId === STAGE_BOX) : [];
    const isLong = contents.length > ROW;
    this.line.visible = this.bar.visible = isBox;
    this.arrow.visible = isLong;
    this.panel.height = isLong ? 811 : isBox ? 751 : 543;
    this.bar.height = isLong ? 230 : 177;
    this.bar.scrollV = 0;
    this.list.dataProvider = contents;
  }
}

/** A tap on a window: on an item's cell, it tells of the item. `this.on(TAP, showTappedItem)` */
export function showTappedItem({ target }: Touch): void {
  const cell = closest(target, ItemCell);
  if (cell) ShowRewardPanel.instance.show(cell.data);
}
