/*
 * Shows three lists over the screen: one to tick several things for melting, one to pick a single
 * thing for renewing, one to tick the hero who becomes jades. A caller passes the things and a
 * callback to show, and the choice comes back through that callback. The rows of all three are
 * filled by showThing, which looks up their texts by kind. Rows for melting and renewing read the
 * kind from their panel's single instance, so show has to set it before it fills the list.
 */
import { ConfigManager } from '../../config/loading/ConfigManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { button, checkBox, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import type { HeldItem } from '../../player/bag/BagData';
import { EquipPic } from '../../player/equip/EquipCells';
import type { Piece } from '../../player/equip/EquipData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { ManyPicker, manyPicker, TickRow } from '../../widgets/bags/ManyPicker';
import { PICKER_ROW, Picker, picker, pickerFrame } from '../../widgets/bags/Picker';
import { tint } from '../../widgets/goods/itemCells';
import type { LifeStarVo } from '../lifeStars/tables';
import type { BaoWuVo } from '../treasures/tables';
import { MOST_IN_FIRE } from './rules';
import { BLUEPRINTS, EQUIPMENT, HEROES, type Kind, PETS, STARS, type Thing, TREASURES } from './ThingsData';

/**
 * Fractions are cut off, not rounded: a power of 1234.7 reads 1234.
 */
const powerLine = (power: number): string => `${getLanguage(1003234 /* 战力 */)} ${Math.floor(power)}`;
const count = ({ num }: { num: number }): string => getLanguage(1003258 /* 拥有：{0} */, AutoUtil.getNumberStr(num));
/**
 * The value is simply put after the text, so it may be a number or a ready-made string.
 */
const level = (value: string | number): string => getLanguage(1003233 /* 等级： */) + value;

/** Texts of a row: what the thing is, and its level. */
const words: Record<Kind, (thing: any) => [note: string, level?: string]> = {
  [HEROES]: (hero: HeroVo) => [
    getLanguage(1001135 /* {0} */, ConfigManager.instance.getHeroJobTypeRange(hero)),
    getLanguage(1001137 /* 等级： */) + hero.level,
  ],
  [EQUIPMENT]: (piece: Piece) => [powerLine(piece.getZdl()), level(piece.enhanceLv)],
  [STARS]: (star: LifeStarVo) => [powerLine(star.getZdl()), level(star.lv)],
  [TREASURES]: (treasure: BaoWuVo) => [powerLine(treasure.getZdl()), level(treasure.getStage())],
  // Pets are listed with their number owned, and their level is the fixed text 1 instead of a
  // value from the record.
  [PETS]: (pet) => [count(pet), `${getLanguage(1001137 /* 等级： */)}1`],
  // A blueprint has no level, so this returns one text only and showThing fills in the other.
  [BLUEPRINTS]: (blueprint: HeldItem) => [count(blueprint)],
};

/**
 * The common left part of a row. It is spread into the three row skins below, each of which adds
 * its own box or button, so a change here moves all three lists.
 */
const thing = [
  card({}),
  part(EquipPic)('pic', { x: 14, y: 4, scaleX: 0.86, scaleY: 0.86 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 14, width: 280, fit: true }),
  label('note', { look: 'noteOnPaper', x: 118, y: 48, width: 280, fit: true }),
  label('lv', { look: 'noteOnPaper', x: 118, y: 76, width: 280, fit: true }),
] as const;

/**
 * The parts of a row that showThing writes to. The names have to match those given to the parts in
 * the skin pieces above.
 */
interface Row {
  pic: EquipPic;
  nameLb: Label;
  note: Label;
  lv: Label;
}
/**
 * Fills a row of any of the three lists. The kind must have an entry in words, and the thing must
 * be of that kind, since the texts read fields that only such records have.
 */
function showThing({ pic, nameLb, note, lv }: Row, thing: Thing, kind: number): void {
  pic.data = thing;
  nameLb.text = thing.name;
  tint(nameLb, thing.quality);
  // The default empties the level label when words returns a single text. Without it a blueprint's
  // row would get undefined as its level.
  [note.text, lv.text = ''] = words[kind as Kind](thing);
}

export class LianLuChooseRender extends skinned(
  TickRow<Thing>,
  skin('LianLuChooseRenderSkin', PICKER_ROW, ...thing, checkBox('box', { x: 456, y: 36 })),
) {
  protected override refresh(): void {
    super.refresh();
    // The kind comes from the panel because a record alone doesn't tell which entry of words fits
    // it.
    showThing(this, this.data, LianLuChoosePanel.instance.kind);
  }
}

/** Titles of the list of things to melt, by kind. */
const TO_MELT: Record<number, number> = {
  [HEROES]: 1003236 /* 选择要分解的英雄 */,
  [EQUIPMENT]: 1003237 /* 选择要分解的装备 */,
  [TREASURES]: 1003252 /* 选择要分解的宝物 */,
  [PETS]: 1003257 /* 选择要分解的灵宠 */,
  [BLUEPRINTS]: 1003296 /* 选择要分解的图纸 */,
};
/**
 * Titles for renewing. Pets and blueprints have no entry here, so the renew picker is not to be
 * opened with those kinds.
 */
const TO_RENEW: Record<number, number> = {
  [HEROES]: 1003238 /* 选择要重生的英雄 */,
  [EQUIPMENT]: 1003239 /* 选择要重生的装备 */,
  [STARS]: 1003240 /* 选择要重生的命星 */,
  [TREASURES]: 1003253 /* 选择要重生的宝物 */,
};

/** Lets the player choose things to melt. */
export class LianLuChoosePanel extends skinned(
  ManyPicker<Thing>,
  skin(
    'LianLuChoosePanelSkin',
    SCREEN,
    manyPicker(() => LianLuChooseRender, 1003236 /* 选择要分解的英雄 */, 1003241 /* 全部选择 */),
  ),
) {
  static get instance(): LianLuChoosePanel {
    return single(LianLuChoosePanel);
  }

  /**
   * Read by the rows while they draw themselves. HEROES only holds until the first show.
   */
  kind: number = HEROES;
  /**
   * The same number as the furnace has places, because the furnace puts each chosen thing into a
   * place of its own.
   */
  protected limit = MOST_IN_FIRE;
  /**
   * Has no value until show has run, and is replaced by each later show.
   */
  private done!: (chosen: Thing[]) => void;

  /**
   * The kind and the callback are stored before fill, as the rows made from the filled list look
   * up their texts by this kind. The things in chosen are passed on as the ones already ticked.
   */
  override show(kind: number, things: Thing[], chosen: readonly Thing[], done: (chosen: Thing[]) => void): void {
    super.show();
    this.kind = kind;
    this.done = done;
    this.title.text = getLanguage(TO_MELT[kind]);
    this.fill(things, chosen);
  }

  /**
   * Hands the ticked things to whoever opened the panel last. The panel itself melts nothing.
   */
  protected settle(chosen: Thing[]): void {
    this.done(chosen);
  }
}

export class LianLuChooseRender1 extends skinned(
  ListRenderer<Thing>,
  // “选择”
  skin('LianLuChooseRender1Skin', PICKER_ROW, ...thing, button('btn', { x: 408, y: 25, width: 132, textId: 1003235 })),
) {
  protected refresh(): void {
    // Takes the kind from the renew picker, not from the melting panel: the two keep separate
    // kinds and may differ.
    showThing(this, this.data, LianLuRenewPicker.instance.kind);
  }
}

/** Lets the player choose one thing to renew. */
export class LianLuRenewPicker extends skinned(
  Picker<Thing>,
  skin(
    'LianLuRenewPickerSkin',
    SCREEN,
    picker(() => LianLuChooseRender1, 1003238 /* 选择要重生的英雄 */),
  ),
) {
  static get instance(): LianLuRenewPicker {
    return single(LianLuRenewPicker);
  }

  kind: number = HEROES;
  protected override lift = 60;
  private done!: (chosen: Thing) => void;

  /**
   * Works as in the melting panel, but nothing is ticked beforehand and the callback takes one
   * thing.
   */
  override show(kind: number, things: Thing[], done: (chosen: Thing) => void): void {
    super.show();
    this.kind = kind;
    this.done = done;
    this.title.text = getLanguage(TO_RENEW[kind]);
    this.fill(things);
  }

  protected choose(thing: Thing): void {
    this.done(thing);
  }
}

export class LianLuChooseRender2 extends skinned(
  TickRow<HeroVo>,
  skin('LianLuChooseRender2Skin', PICKER_ROW, ...thing, checkBox('box', { x: 456, y: 36 })),
) {
  protected override refresh(): void {
    super.refresh();
    // This list holds heroes only, so the kind is fixed and the panel needs no field for it.
    showThing(this, this.data, HEROES);
  }
}

/** Lets the player mark the hero who becomes jades. */
export class LianLuChoosePanel1 extends skinned(
  ManyPicker<HeroVo>,
  skin(
    'LianLuChoosePanel1Skin',
    SCREEN,
    pickerFrame(
      () => LianLuChooseRender2,
      1003259 /* 选择英雄 */,
      6,
      // “勾选要化为魂玉的英雄”
      label('caption', { look: 'noteOnPaper', x: 36, bottom: 48, width: 260, fit: true, textId: 1003260 }),
      button('btn1', { x: 308, bottom: 28, width: 240, textId: 1003262 /* 选好了 */ }),
    ),
  ),
) {
  static get instance(): LianLuChoosePanel1 {
    return single(LianLuChoosePanel1);
  }

  /**
   * A list with boxes, but for a single hero: settle reads just the first one.
   */
  protected limit = 1;
  private done!: (hero?: HeroVo) => void;

  /**
   * The hero chosen before is found by id, so another record of the same hero still counts.
   * Without a chosen hero the id to compare is undefined, the filter matches nobody, and the list
   * opens with no tick.
   */
  override show(heroes: HeroVo[], chosen: HeroVo | undefined, done: (hero?: HeroVo) => void): void {
    super.show();
    this.done = done;
    this.fill(
      heroes,
      heroes.filter(({ id }) => id === chosen?.id),
    );
  }

  /**
   * With nothing ticked the array is empty, hero is undefined, and the callback learns that no
   * hero is chosen.
   */
  protected settle([hero]: HeroVo[]): void {
    this.done(hero);
  }
}
