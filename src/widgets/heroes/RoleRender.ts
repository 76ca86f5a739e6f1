/*
 * Draws one worn thing, or an empty frame with a plus sign if the slot has none. `refresh` first
 * clears what an earlier item may have left, then sets frame and icon, and last passes on to the
 * method for that kind of item. Whatever is neither a life star nor equipment is drawn as a
 * treasure.
 */
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { image } from '../../engine/image';
import { label } from '../../engine/label';
import { skin, skinned } from '../../engine/skin';
import { LifeStarVo } from '../../growth/lifeStars/tables';
import { stageText } from '../../growth/treasures/tables';
import { EquipVo } from '../../player/equip/tables';
import { frameOf, iconOf } from '../goods/itemCells';
import { tag } from '../goods/Tag';

const FRAME = { x: 4, y: 4, width: 90, height: 90 };

const RoleRenderSkin = skin(
  'RoleRenderSkin',
  { width: 98, height: 122, touchChildren: false },
  image('bg', FRAME),
  image('pic', FRAME),
  image('addBtn', { source: 'kit_json.add', x: 27, y: 27, scaleX: 0.8, scaleY: 0.8, alpha: 0.5 }),
  image('suitSign', { source: 'ui_json.suit', x: 2, y: 66, width: 26, height: 26 }),
  tag('lb', { x: -2, y: 0 }),
  label('lv', { look: 'count', x: 36, y: 66, width: 52, align: 'right', fit: true }),
  image('starPic', { source: 'kit_json.star', x: 8, y: 98, width: 18, height: 18 }),
  label('star', { look: 'count', size: 18, x: 26, y: 95 }),
  label('step', { look: 'gain', size: 18, x: 50, y: 95, width: 42, align: 'right', fit: true }),
);

/** Treasures have levels of enhancing and of refining. */
type Worn = IItemDisplay & { enhanceLv?: number; castLv?: number };

/**
 * A slot for something that a hero wears: equipment, a treasure or a life star. The name is misleading: it shows no
 * hero.
 */
export class RoleRender extends skinned(ListRenderer<Worn | undefined>, RoleRenderSkin) {
  protected override isPlace = true;

  protected refresh(): void {
    const item = this.data;
    const isStar = item instanceof LifeStarVo;
    // A cell can get another item later, and each kind fills only some of these labels. Without
    // the reset, a treasure would keep the stars of the equipment shown before.
    for (const value of [this.lb, this.lv, this.star, this.step]) value.text = '';
    this.starPic.visible = this.suitSign.visible = false;
    this.addBtn.visible = !item;
    this.bg.source = item ? frameOf(item.quality) : 'ui_json.ui_50';
    // A life star is drawn by the clip below, so it gets no still icon.
    this.pic.source = item && !isStar ? iconOf(item) : undefined;
    UIUtil.showMcFlash(this, isStar ? `${item.pic}_1` : '', { name: 'lifeStar', x: 54, y: 54, index: 1 });
    if (isStar) this.lv.text = item.lv > 0 ? `Lv:${item.lv}` : '';
    else if (item instanceof EquipVo) this.showEquip(item);
    else if (item) this.showTreasure(item);
  }

  /**
   * Numbers of 0 are left out rather than shown: a `refiningLv` of 3 gives "+3", and 0 gives
   * nothing. The star picture goes with its number.
   */
  private showEquip({ stage, enhanceLv, startLv, refiningLv, suit_id }: EquipVo): void {
    // Set on each call, as treasures colour the same label yellow.
    this.lb.color = 0xffffff;
    this.lb.text = getLanguage(1003280 /* {0}阶 */, stage);
    this.lv.text = enhanceLv > 0 ? enhanceLv : '';
    this.star.text = startLv > 0 ? startLv : '';
    this.starPic.visible = startLv > 0;
    this.step.text = refiningLv > 0 ? `+${refiningLv}` : '';
    this.suitSign.visible = suit_id > 0;
  }

  /**
   * Both levels are optional in `Worn`, and a missing one counts as 0, which leaves its label
   * empty. Refining stands at the top, enhancing at the lower right as a stage text.
   */
  private showTreasure({ enhanceLv = 0, castLv = 0 }: Worn): void {
    this.lb.color = 0xffcc00;
    this.lb.text = castLv > 0 ? `+${AutoUtil.getNumberStr(castLv)}` : '';
    this.lv.text = enhanceLv > 0 ? stageText(enhanceLv) : '';
  }
}
