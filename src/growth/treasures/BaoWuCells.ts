/*
 * Cells that draw treasures in the hero strip, beside the hero, in the bag and in the slots of the
 * growth tabs. They keep no state of their own: what they show comes from their `data`, from
 * `BaoWuData` for the red dots, and from the shared tab and chosen hero. So a cell has to be
 * refreshed when one of these changes, even if its `data` stays the same.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { redDot } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { frameOf, GoodRender1, iconOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { RolePic } from '../../widgets/heroes/heroCells';
import { RoleRender } from '../../widgets/heroes/RoleRender';
import { ShownTab } from '../../widgets/TabRender';
import { BaoWuData } from './BaoWuData';
import { SLOTS } from './rules';
import type { BaoWuVo } from './tables';

/** The levels of refining, such as "+3", or nothing. */
const refinedTo = ({ castLv }: BaoWuVo): string => (castLv > 0 ? `+${AutoUtil.getNumberStr(castLv)}` : '');
/** The levels of enhancing, such as "2阶3级", or nothing. */
const enhancedTo = (treasure: BaoWuVo): string => (treasure.enhanceLv > 0 ? treasure.getStage() : '');

/** A hero of the strip. The red dot shows that a treasure can be worn or can grow. */
export class BaoWuChDPic extends RolePic {
  protected override hasNote(): boolean {
    const { id } = this.data;
    const treasures = BaoWuData.instance;
    // One slot is enough to light the dot. An empty slot asks only whether something can be worn
    // there; a filled one asks only about its own growth, not about a better treasure in the bag.
    return SLOTS.some((slot) => {
      const worn = treasures.getHeroBaowu(id, slot);
      if (!worn) return treasures.canWear(id, slot);
      const { enhanceLv, castLv, quality } = worn;
      return treasures.getLvBol(enhanceLv, quality) || treasures.getZhuLvBol(castLv, quality);
    });
  }
  protected override isChosen(): boolean {
    return this.data.id === RoleData.instance.selectPid;
  }
}

/** A slot for a treasure beside the hero. */
export class BaoWuPic extends RoleRender {
  /** The slot, from 1. */
  idx = 0;

  protected override refresh(): void {
    super.refresh();
    // An empty slot passes grade 0, so that the glow of a treasure taken off doesn't stay.
    showGlow(this, { ...ownGlow, x: 50, y: 50 }, this.data?.quality ?? 0);
  }
}

/** A treasure in the bag. */
export class BaoWuRender extends GoodRender1 {
  protected override refresh(): void {
    const treasure: BaoWuVo = this.data;
    this.nameLb.text = treasure.name;
    this.showItem(treasure);
    this.lb1.text = refinedTo(treasure);
  }
  /**
   * The corner that otherwise holds a count shows the level of enhancing, and refining has its own
   * label, `lb1`.
   */
  protected override countOf(treasure: BaoWuVo): string {
    return enhancedTo(treasure);
  }
}

const FRAME = { x: 30, y: 5, width: 90, height: 90 };
const quiet = { touchEnabled: false };
/**
 * Compared with `ShownTab.curIdx`; any other tab counts as enhancing.
 */
const REFINING_TAB = 2;

const BaoWuBtnRenderSkin = skin(
  'BaoWuBtnRenderSkin',
  { width: 150, height: 148 },
  image('quality', FRAME),
  image('pic', FRAME),
  image('addBtn', { source: 'kit_json.add', x: 53, y: 28, scaleX: 0.8, scaleY: 0.8, ...quiet }),
  label('nameLb', { look: 'count', x: 4, y: 101, width: 142, align: 'center', fit: true }),
  label('lv', { look: 'gain', size: 18, x: 4, y: 122, width: 142, align: 'center', fit: true }),
  image('bg0', { source: 'kit_json.selected', x: 24, y: -1, width: 102, height: 102, visible: false, ...quiet }),
  redDot('note', { right: 20, top: -1 }),
);

/** A slot for a treasure. It shows the levels that the window's tab is about. */
export class BaoWuBtnRender extends skinned(ListRenderer<BaoWuVo | undefined>, BaoWuBtnRenderSkin) {
  protected override isPlace = true;

  protected refresh(): void {
    const treasure = this.data;
    const isRefining = ShownTab.instance.curIdx === REFINING_TAB;
    // Cells are reused, so each part is set for both cases: an empty slot gets the plain frame, no
    // picture, the add sign and the words for an empty place.
    this.quality.source = treasure ? frameOf(treasure.quality) : 'ui_json.ui_50';
    this.pic.source = treasure && iconOf(treasure);
    this.addBtn.visible = !treasure;
    this.nameLb.text = treasure?.name ?? getLanguage(1005135 /* 空位 */);
    tint(this.nameLb, treasure?.quality ?? 0);
    // Level 0 is written out here too, while the bag leaves it blank. An empty slot gets no text.
    this.lv.text = treasure && (isRefining ? getLanguage(1005131 /* 精炼{0… */, treasure.castLv) : treasure.getStage());
    this.note.visible = !!treasure && this.canGrow(treasure, isRefining);
  }

  /**
   * Asks only about the growth of the open tab. A treasure that can be refined but not enhanced
   * has no dot on the enhancing tab.
   */
  private canGrow({ enhanceLv, castLv, quality }: BaoWuVo, isRefining: boolean): boolean {
    const treasures = BaoWuData.instance;
    return isRefining ? treasures.getZhuLvBol(castLv, quality) : treasures.getLvBol(enhanceLv, quality);
  }
}
