import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { redDot } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { image, label } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { frameOf, GoodRender, GoodRender1, iconOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { tag } from '../../widgets/goods/Tag';
import { RoleRender } from '../../widgets/heroes/RoleRender';
import { ShownTab } from '../../widgets/TabRender';
import type { Piece } from './EquipData';
import { GEMS, gemsOf, growthOf } from './EquipGrowth';
import { EquipjewelDefinition, type EquipVo } from './tables';

// A piece of equipment as screens show it.

const FRAME = { x: 30, y: 5, width: 90, height: 90 };
const quiet = { touchEnabled: false };

const EquipBtnRenderSkin = skin(
  'EquipBtnRenderSkin',
  { width: 150, height: 148 },
  image('bg', FRAME),
  image('pic', FRAME),
  image('addPic', FRAME),
  image('addBtn', { source: 'kit_json.add', x: 62, y: 37, scaleX: 0.6, scaleY: 0.6, ...quiet }),
  image('select', { source: 'kit_json.selected', x: 24, y: -1, width: 102, height: 102, visible: false, ...quiet }),
  image('suitSign', { source: 'ui_json.suit', x: 25, y: 72, width: 26, height: 26, ...quiet }),
  tag('stage', { x: 22, y: 1 }),
  label('nameLb', { look: 'count', x: 4, y: 101, width: 142, align: 'center', fit: true }),
  label('lv', { look: 'gain', size: 18, x: 4, y: 122, width: 142, align: 'center', fit: true }),
  each('jewel', 4, (k) => image({ x: 23 + k * 26, y: 122, width: 26, height: 26, ...quiet })),
  redDot('note', { right: 20, top: -1 }),
);

/**
 * A slot of the hero in the window of equipment. It shows how far the piece has come in the way of growth of the chosen
 * tab.
 */
export class EquipBtnRender extends skinned(ListRenderer<Piece | undefined>, EquipBtnRenderSkin) {
  protected override isPlace = true;

  /** Slot, from 0. An empty slot shows which kind of piece belongs there. */
  set idx(idx: number) {
    this.addPic.label = `addPic${idx}`;
    this.addPic.source = `ui_json.ui_${19 + idx}`;
  }

  showBg(on = false): void {
    this.select.visible = on;
  }

  protected refresh(): void {
    const piece = this.data;
    const tab = ShownTab.instance.curIdx;
    this.showBg();
    this.addPic.visible = this.addBtn.visible = !piece;
    this.suitSign.visible = !!piece?.suit_id;
    this.bg.source = piece ? frameOf(piece.quality) : 'ui_json.ui_50';
    this.pic.source = piece && iconOf(piece);
    this.stage.text = piece && getLanguage(1003280 /* {0}阶 */, piece.stage);
    this.nameLb.text = piece?.name;
    if (piece) tint(this.nameLb, piece.quality);
    this.lv.text = piece && tab !== GEMS ? getLanguage(1001706 /* 强化{0… */ + tab, growthOf(piece, tab, 1).level) : '';
    const gems = piece && tab === GEMS ? gemsOf(piece) : [];
    for (let k = 0; k < 4; k++) {
      this[`jewel${k}`].source = gems[k] > 0 ? EquipjewelDefinition.instance.getPic(k + 1, gems[k]) : undefined;
    }
  }
}

/** A slot in the window of heroes, or a piece in a list. */
export class EquipPic extends RoleRender {
  /** Slot, from 1, if the cell stands for one. */
  type = 0;
  /** Whether good pieces have a light around them. */
  glows = true;

  protected override refresh(): void {
    super.refresh();
    if (!this.data && this.type) this.showKind();
    if (this.glows) showGlow(this, { ...ownGlow, x: 50, y: 50 }, this.data?.quality ?? 0);
  }

  /** Shows in an empty slot which kind of piece belongs there. The plus sign in the middle stays free. */
  private showKind(): void {
    this.pic.source = `ui_json.ui_${18 + this.type}`;
    assign(this.addBtn, { x: 63, y: 63, scaleX: 0.6, scaleY: 0.6, alpha: 1 });
  }
}

const levelOf = ({ enhanceLv }: EquipVo): string => (enhanceLv > 1 ? enhanceLv + getLanguage(1001506 /* 级 */) : '');

/** A piece of a set. */
export class EquipRender extends GoodRender {
  protected override refresh(): void {
    this.nameLb.text = this.data.name;
    tint(this.nameLb, this.data.quality);
    this.showItem(this.data);
  }
  protected override countOf(piece: EquipVo): string {
    return levelOf(piece);
  }
}

/** A piece in the bag. */
export class EquipRender1 extends GoodRender1 {
  protected override refresh(): void {
    this.nameLb.text = this.data.name;
    this.showItem(this.data);
  }
  protected override countOf(piece: EquipVo): string {
    return levelOf(piece);
  }
}
