import { getRewards } from '../../config/formats/rewards';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { cellWith } from '../../core/ui/ListRenderer';
import { card, redDot, share } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import type { Component } from '../../engine/component';
import { image } from '../../engine/image';
import { type Label, label } from '../../engine/label';
import { richLabel } from '../../engine/richLabel';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { isForPaper } from '../../engine/theme';
import { EquipVo } from '../../player/equip/tables';
import { ownedOf } from './owned';
import { Tag, tag } from './Tag';

/** What a cell shows: a row of a table, or an object from the server, which calls its amount `number`. */
export type ItemRecord = IItemDisplay & {
  number?: number;
  /** The name of the effect, from which the pictures of beasts' skills are named. */
  hit_eff?: string;
};

export const frameOf = (quality: number): string => `ui_json.ui_5${quality}`;
export const iconOf = ({ hit_eff, pic }: Pick<ItemRecord, 'hit_eff' | 'pic'>): string => `${hit_eff || pic}_png`;

/** Colours of names on paper, from grade 3 on. */
const onPaper = ['#28721a', '#1f5a94', '#7a3ab0', '#c8301a', '#a8690a', '#c4540e'];
export const paperColor = (quality: number): string | undefined => onPaper[quality - 3];
/** Colours of names on lacquer, for grades whose colour in the table is too dark there. */
const onLacquer: Record<number, string> = { 6: '#ff7a62' };
/** Colours a name by its grade. The colours of the table are for dark grounds. */
export function tint(name: Label, quality: number): void {
  const color = isForPaper(name.look) ? paperColor(quality) : onLacquer[quality];
  name.color = color ?? ConfigManager.instance.getColor(quality);
}

/** Light around good items. It begins at the grade `from`. Grades above `to` have the light of `to`. */
interface Glow {
  from: number;
  to: number;
  /** The middle of the frame. */
  x: number;
  y: number;
  /** The place among the cell's children: above the icon, and below the marks. */
  index: number;
}
export const ownGlow: Glow = { from: 6, to: 8, x: 45, y: 45, index: 2 };
export const sharedGlow: Glow = { ...ownGlow, from: 5, to: 7 };

/** Shows the light of a grade. The clip is kept as long as the grade stays the same. */
export function showGlow(cell: Component, { from, to, ...place }: Glow, quality: number): void {
  const clip = quality < from ? '' : `qualityEft${Math.min(quality, to)}`;
  UIUtil.showMcFlash(cell, clip, { ...place, name: 'qualityEft' });
}

/** The amount of an item. Rows of tables have none at first. */
const amountOf = ({ num, number }: ItemRecord): number => num || number || 0;

export const FRAME_SIZE = 90;
/** Size of the letters of an amount. */
const AMOUNT_SIZE = 20;
/** The least size of these letters on the screen, for small cells. */
const LEAST_AMOUNT_SIZE = 18;
const hidden = { visible: false, touchEnabled: false };

const inCorner = { align: 'right', verticalAlign: 'bottom', fit: true } as const;

/**
 * The picture of an item, with its amount in the corner. The amount has a thick outline, as most pictures are as light
 * as the letters.
 */
const picture = (x = 0, y = 0) =>
  bundle(
    image('bg', { x, y, width: FRAME_SIZE, height: FRAME_SIZE }),
    image('pic', { x, y, width: FRAME_SIZE, height: FRAME_SIZE }),
    richLabel('count', {
      look: 'count',
      stroke: 4,
      x: x + 8,
      y: y + 26,
      width: FRAME_SIZE - 15,
      height: 60,
      ...inCorner,
    }),
  );

/** The mark of fragments. */
const chipMark = (x = 0, y = 0) => image('pic1', { source: 'ui_json.chip', x: x + 3, y: y + 3, ...hidden });

/** Marks of equipment: one for pieces of a set, and the stage. */
const equipMarks = <S extends string, L extends string>(suit: S, stage: L, x = 0, y = 0) =>
  bundle(
    image(suit, { source: 'ui_json.suit', x: x + 5, y: y + 55, ...hidden }),
    tag(stage, { x: x - 6, y: y - 4, ...hidden }),
  );

/**
 * The horizontal scale at which the cell is drawn inside its view, with the scales of all its parents. The vertical
 * scale can differ, as a band that opens is still low.
 */
function shownIn(cell: Component): number {
  let scale = cell.scale.x;
  for (let at = cell.parent; at && !(at instanceof View); at = at.parent) scale *= at.scale.x;
  return scale;
}

/** Which amounts a cell shows. By default, those above 1. */
export type Amounts = 'all' | 'several' | 'none';

/** Base of all cells that show an item. Subclasses differ in their skins and in these fields. */
export abstract class ItemCell<T = ItemRecord> extends cellWith(skin('ItemCellSkin', {}, picture(), chipMark()))<T> {
  protected glow?: Glow = ownGlow;
  protected amounts: Amounts = 'several';
  /** Names of parts that only some cells have. */
  protected suitMark = 'pic0';
  protected stageMark = 'lb1';

  constructor() {
    super();
    this.touchChildren = false;
  }

  /** The item that a tap shows. */
  get item(): ItemRecord {
    return this.data as ItemRecord;
  }

  /** Shows the item's picture, amount, marks and light. */
  protected showItem(item: ItemRecord): void {
    this.bg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.count.setLooks({ size: Math.max(AMOUNT_SIZE, Math.ceil(LEAST_AMOUNT_SIZE / shownIn(this))) });
    this.count.text = this.countOf(item);
    this.pic1.visible = item instanceof DebrisVo;
    this.showEquip(item instanceof EquipVo ? item : undefined);
    if (this.glow) showGlow(this, this.glow, item.quality);
  }

  protected countOf(item: ItemRecord): string {
    const amount = amountOf(item);
    const isShown = this.amounts === 'all' || (this.amounts === 'several' && amount > 1);
    return isShown ? `x${AutoUtil.getNumberStr(amount)}` : '';
  }

  private showEquip(equip?: EquipVo): void {
    const [suit, stage] = [this.partNamed(this.suitMark), this.partNamed(this.stageMark)];
    if (suit) suit.visible = !!equip?.suit_id;
    if (!(stage instanceof Tag)) return;
    stage.text = equip && getLanguage(1003280 /* {0}阶 */, equip.stage);
    stage.scale.set(Math.max(1, 1 / shownIn(this)));
  }
}

const GoodRenderSkin = skin(
  'GoodRenderSkin',
  { width: 104, height: 120 },
  picture(),
  chipMark(),
  equipMarks('pic0', 'lb1'),
  label('nameLb', { look: 'onPaper', size: 20, x: -6, y: 94, width: 102, align: 'center', fit: true }),
);

/** Base of the cells that show an item, or the record of a feature, with its name. */
export class GoodRender extends skinned(ItemCell<any>, GoodRenderSkin) {
  protected refresh(): void {}
}

export class ItemRender extends GoodRender {
  protected override refresh(): void {
    this.nameLb.text = this.data.name;
    this.showItem(this.data);
  }
}

/** Colour of names in the bag. */
export const NAME_COLOR = 0x003f4c;

const BAG_CARD = { width: share(4).width, height: 148 };
const BAG_PICTURE = { x: 22, y: 14 };

const GoodRender1Skin = skin(
  'GoodRender1Skin',
  BAG_CARD,
  card({}),
  picture(BAG_PICTURE.x, BAG_PICTURE.y),
  chipMark(BAG_PICTURE.x, BAG_PICTURE.y),
  equipMarks('pic0', 'lb1', BAG_PICTURE.x, BAG_PICTURE.y),
  label('nameLb', {
    look: 'noteOnPaper',
    size: 18,
    color: NAME_COLOR,
    x: 3,
    y: 113,
    width: 128,
    align: 'center',
    fit: true,
  }),
  redDot('pic2', { right: 14, top: 6 }),
  image('pic3', { source: 'kit_json.badgeGreen', x: 6, y: 6, width: 60, ...hidden }),
  label('lb0', { look: 'count', size: 18, x: 8, y: 7, width: 56, align: 'center', fit: true, ...hidden }),
);

/**
 * Base of the cards in bags. Besides the parts of an item they have a red dot (`pic2`), and a badge (`pic3`) with a
 * text (`lb0`).
 */
export class GoodRender1 extends skinned(ItemCell<any>, GoodRender1Skin) {
  protected override glow?: Glow = { ...ownGlow, x: BAG_PICTURE.x + 45, y: BAG_PICTURE.y + 45, index: 3 };

  protected refresh(): void {}
}

const icon = image('pic', { width: 40, height: 40 });
const amountBeside = { x: 44, y: 8, width: 64, fit: true } as const;

const SmallGoodRenderSkin = skin(
  'SmallGoodRenderSkin',
  { width: 108, height: 40 },
  icon,
  label('count', { look: 'onPaper', size: 20, ...amountBeside }),
);

/** A small icon with its amount beside it. */
export class SmallGoodRender extends skinned(ItemRender, SmallGoodRenderSkin) {
  protected override refresh(): void {
    this.pic.source = iconOf(this.data);
    this.count.text = `x${AutoUtil.getNumberStr1(amountOf(this.data))}`;
  }
}

/** A small icon with its amount, for dark grounds and pictures. */
export class SmallGoodRender2 extends SmallGoodRender {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.count.setLooks({ color: '#ffffff', strokeColor: '#000000', stroke: 2, size: 16 });
  }
}

const BossRenderSkin = skin(
  'BossRenderSkin',
  { width: FRAME_SIZE, height: FRAME_SIZE },
  picture(),
  chipMark(),
  equipMarks('pic2', 'lb'),
);

/** Tokens of the summer event. Their cells show how many the player has. */
const tokens = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'];

// Cells without a name. They differ in the amounts that they show, and in the grades that have light.

/** Goods in shops. */
class GoodsCell extends skinned(ItemCell<ItemRecord>, BossRenderSkin) {
  protected override suitMark = 'pic2';
  protected override stageMark = 'lb';

  protected refresh(): void {
    this.showItem(this.data);
  }

  /** Points of events are written in full. */
  protected override countOf(item: ItemRecord): string {
    const count = super.countOf(item);
    return count && item instanceof GoodsVo && item.coding === 'ploy_res' ? `x${amountOf(item)}` : count;
  }
}

/** The cell of most lists of rewards. */
export class BossRWRender extends GoodsCell {
  protected override glow?: Glow = sharedGlow;

  protected override countOf(item: ItemRecord): string {
    if (!(item instanceof GoodsVo && tokens.includes(item.coding))) return super.countOf(item);
    const held = ownedOf(item);
    return amountOf(item) > 1 || held > 0 ? `x${AutoUtil.getNumberStr(held)}` : '';
  }
}

/** A reward whose amount also shows if it is 1. */
export class AwardRender extends GoodsCell {
  protected override amounts: Amounts = 'all';
}

/** The same without light. */
export class PlainAward extends AwardRender {
  protected override glow = undefined;
}

/** A reward without amount and light. */
export class BossRender extends GoodsCell {
  protected override glow = undefined;
  protected override amounts: Amounts = 'none';
}

/** An award with its name below it, in the colour of its grade. */
export class NamedAward extends ItemRender {
  protected override amounts: Amounts = 'all';

  protected override refresh(): void {
    super.refresh();
    tint(this.nameLb, this.data.quality);
  }
}

/** Makes smaller cells for a list: `itemRenderer: small(BossRWRender, 0.7)`. */
export const small = (Cell: new () => ItemCell, scale: number) => () =>
  assign(new Cell(), { scaleX: scale, scaleY: scale });

/** A single reward in a skin: `rewardCell('cell', { x: 275, y: 446 })`. */
export const rewardCell = part(BossRWRender);
export const awardCell = part(AwardRender);
export const goodsCell = part(GoodsCell);

const PromptRenderSkin = skin(
  'PromptRenderSkin',
  { width: 116, height: 142 },
  picture(13, 2),
  chipMark(13, 2),
  equipMarks('pic0', 'lb1', 13, 2),
  label('nameLb', { look: 'onPaper', size: 18, x: 2, y: 97, width: 112, align: 'center', fit: true }),
  label('lb', { look: 'noteOnPaper', size: 18, x: 2, y: 119, width: 112, align: 'center' }),
);

/** A thing that may be in a box, with its chance. */
export class PromptRender extends skinned(ItemCell<ItemRecord>, PromptRenderSkin) {
  protected override glow?: Glow = { ...ownGlow, x: 58, y: 47 };
  protected override amounts: Amounts = 'all';

  protected refresh(): void {
    const { name, PromptRenderPro: chance } = this.data;
    this.nameLb.text = name;
    this.lb.text = chance ? `${chance}%` : '';
    this.showItem(this.data);
    if (this.data instanceof DebrisVo) {
      const [whole] = getRewards(this.data.reward);
      if (whole) this.pic.source = iconOf(whole);
    }
  }
}

const GoodRender2Skin = skin(
  'GoodRender2Skin',
  { width: FRAME_SIZE, height: FRAME_SIZE },
  picture(),
  chipMark(),
  image('rare', { source: 'ui_json.rare', right: -6, top: -6, ...hidden }),
);

/** The first reward of some goods, on the boards where players draw them. */
export class GoodRender2 extends skinned(ItemCell<{ reward: string; group: number }>, GoodRender2Skin) {
  protected override glow = undefined;
  protected override amounts: Amounts = 'all';

  override get item(): ItemRecord {
    return getRewards(this.data.reward)[0] as ItemRecord;
  }

  protected refresh(): void {
    this.rare.visible = this.data.group === 1;
    if (this.item) this.showItem(this.item);
  }
}
