import { DebrisVo } from '../../config/tables/DebrisDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { moreBelow, PADDING, paperInner, SCREEN, scrollList } from '../../core/ui/style';
import { image, label, scroller, tile } from '../../engine/kit';
import { type SkinNode, skin, skinned } from '../../engine/skin';
import { frameOf, type ItemRecord, iconOf, PromptRender, sharedGlow, showGlow } from '../goods/itemCells';
import { ownedOf } from '../goods/owned';

const FRAME = { x: 28, y: 48, width: 90, height: 90 };
/** Pixels around the text on its field, and the greatest height of the field. */
const FIELD_PADDING = 28;
const MOST_HEIGHT = 124;
const CONTENTS_TOP = 308;
/**
 * Heights of the paper and of the contents: without contents, with one row, and with more. With a text of less than the
 * greatest height, the paper is lower.
 */
const heights = [406, 614, 674];
const contentHeights = [0, 177, 230];
/** Contents in a row. */
const IN_ROW = 4;
/** Pixels from the foot of the panel to the arrow that shows that there are more contents. */
const ARROW_BOTTOM = 118;

/** The skin of a popup about an item: `skin('…', SCREEN, itemSheet(button('btn1', { bottom: 40 })))`. */
export const itemSheet = <const C extends readonly SkinNode<any>[]>(...buttons: C) =>
  popup(
    'panel',
    { height: heights[0], title: 'tetle', textId: 1001519 /* 物品详情 */, close: 'btn3', hint: 'lb3' },
    image('itembg', FRAME),
    image('pic', FRAME),
    image('chipMark', { source: 'ui_json.chip', x: FRAME.x + 3, y: FRAME.y + 3 }),
    label('itemName', { look: 'headingOnPaper', x: 136, y: 54, width: 420, fit: true }),
    label('owned', { look: 'noteOnPaper', x: 136, y: 100, width: 420, fit: true }),
    paperInner(
      'field',
      { y: 156, height: MOST_HEIGHT },
      scroller(
        'introBar',
        { left: PADDING, right: PADDING, top: 12, bottom: 14, horizontal: false },
        label('intro', { look: 'onPaper', width: 584 - 4 * PADDING, lineSpacing: 4 }),
      ),
    ),
    image('line', { source: 'kit_json.divider', centerX: 0, y: CONTENTS_TOP - 20 }),
    scrollList('bar', 'list', {
      x: 40,
      y: CONTENTS_TOP,
      width: 510,
      itemRenderer: () => PromptRender,
      layout: tile({ cnum: IN_ROW, hgap: 12, vgap: 4 }),
    }),
    moreBelow('arrow'),
    ...buttons,
  );

/**
 * Base of the popups about an item. They describe the item, and show how many the player has and what a box contains.
 */
export abstract class ItemSheet extends skinned(Dialog, skin('ItemSheetSkin', SCREEN, itemSheet())) {
  /** The light around the picture of a good item. */
  protected glow?: typeof sharedGlow = sharedGlow;

  /** Shows an item. `room` is the height of further parts above the buttons. */
  protected showItem(item: ItemRecord, contents?: IItemDisplay[], room = 0): void {
    this.itembg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.chipMark.visible = item instanceof DebrisVo;
    if (this.glow) showGlow(this.panel, { ...this.glow, x: FRAME.x + 45, y: FRAME.y + 45, index: 3 }, item.quality);
    this.itemName.text = item.name;
    this.owned.text = getLanguage(1001509 /* 拥有： */) + ownedOf(item);
    this.intro.text = (item as { intro?: string }).intro?.replaceAll('[br]', '\n');
    this.introBar.scrollV = 0;
    this.field.visible = this.intro.textHeight > 0;
    this.field.height = this.field.visible ? Math.min(this.intro.textHeight + FIELD_PADDING, MOST_HEIGHT) : 0;
    const spare = MOST_HEIGHT - this.field.height;
    this.line.y = CONTENTS_TOP - 20 - spare;
    this.bar.y = CONTENTS_TOP - spare;
    const rows = Math.min(Math.ceil((contents?.length ?? 0) / IN_ROW), 2);
    this.line.visible = this.bar.visible = rows > 0;
    this.arrow.visible = rows > 1;
    this.arrow.pin({ bottom: ARROW_BOTTOM + room });
    this.panel.height = heights[rows] + room - spare;
    this.bar.height = contentHeights[rows];
    this.bar.scrollV = 0;
    this.list.dataProvider = contents ?? [];
    // If the contents don't fill a row, they stand in the middle.
    this.list.x = Math.max(0, (this.bar.width - this.list.width) / 2);
  }
}
