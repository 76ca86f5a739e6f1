/*
 * Draws stars and heroes as cells for the star screens. A shared helper puts a star's animation
 * into a cell, and the two star cells add the frame, level and name around it. The place for a
 * star must cope with having none, while the bag cell expects one. The hero cell asks LifeStarData
 * slot by slot whether there is something to do.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { namePlate } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { frameOf, GoodRender1, tint } from '../../widgets/goods/itemCells';
import { RolePic } from '../../widgets/heroes/heroCells';
import { LifeStarData } from './LifeStarData';
import { SLOTS } from './rules';
import type { LifeStarVo } from './tables';

/** Shows a star's animation in the middle of a cell. */
export const showStar = (
  parent: Parameters<typeof UIUtil.showMcFlash>[0],
  star: LifeStarVo | undefined,
  place: Parameters<typeof UIUtil.showMcFlash>[2],
) => UIUtil.showMcFlash(parent, star ? `${star.pic}_1` : '', { name: 'lifeStar', ...place });

/** A hero of the strip. The red dot shows that the hero can wear a better star, or that a worn one can rise. */
export class RolePic5 extends RolePic {
  protected override hasNote(): boolean {
    const stars = LifeStarData.instance;
    // One slot with something to do is enough, and the search stops there.
    return SLOTS.some((slot) => stars.canWear(this.data.id, slot) || stars.canRaise(this.data.id, slot));
  }
  protected override isChosen(): boolean {
    return this.data.id === RoleData.instance.selectPid;
  }
}

/**
 * The middle of this frame is 9 + 45 = 54 and 4 + 45 = 49, the spot where LifeStarRender shows the
 * star. Move both together.
 */
const FRAME = { x: 9, y: 4, width: 90, height: 90 };

const LifeStarRenderSkin = skin(
  'LifeStarRenderSkin',
  { width: 108, height: 122, touchChildren: false },
  image('bg', FRAME),
  image('addBtn', { source: 'kit_json.add', x: 32, y: 27, scaleX: 0.8, scaleY: 0.8, alpha: 0.5 }),
  label('lv', { look: 'count', x: 13, y: 66, width: 80, align: 'right', fit: true }),
  namePlate('nameLb', { ground: 'nameGround', x: 0, y: 93, width: 108 }),
);

/** A place for a star. */
export class LifeStarRender extends skinned(ListRenderer<LifeStarVo | undefined>, LifeStarRenderSkin) {
  protected override isPlace = true;

  /**
   * Cells are refilled, so each part is also set for the empty case; otherwise a removed star
   * would leave its level or name behind.
   */
  protected refresh(): void {
    const star = this.data;
    this.bg.source = star ? frameOf(star.quality) : 'ui_json.ui_50';
    this.addBtn.visible = !star;
    showStar(this, star, { x: 54, y: 49, index: 1 });
    this.lv.text = star && `Lv:${star.lv}`;
    this.nameLb.text = star?.name;
    this.nameGround.visible = !!star;
    tint(this.nameLb, star?.quality ?? 0);
  }
}

/** A star in the bag. */
export class LifeStarBagRender extends GoodRender1 {
  /**
   * Reads the star without a check, so each cell in the bag must have data.
   */
  protected override refresh(): void {
    const star: LifeStarVo = this.data;
    this.bg.source = frameOf(star.quality);
    this.count.text = `Lv:${star.lv}`;
    this.nameLb.text = star.name;
    tint(this.nameLb, star.quality);
    showStar(this, star, { x: 67, y: 59, index: 3 });
  }
}
