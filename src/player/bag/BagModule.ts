/*
 * Draws the bag window, in which four tabs share one list. The chosen tab picks a row of `tabs`,
 * which supplies the cell type, the things and the text for an empty tab. `showPanel` switches
 * rows and then calls `fill`, which also runs again when BagData, RoleData or EquipData report an
 * update. Nothing here changes what the player holds: `combineAll` and the callbacks from `useOf`
 * send events, and the window redraws once the data has changed. `shown` starts at -1, which is no
 * row of `tabs`, so `showPanel` has to come before `fill`.
 */
import { Functions } from '../../config/functions';
import { Items } from '../../config/items';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK, UI_ID_SINGLEROLE } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { amount, grid, PADDING, page, SCREEN, scrollList } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import type { ItemRenderer } from '../../engine/list';
import { skin, skinned } from '../../engine/skin';
import { ChipRender1, ItemRender1 } from '../../widgets/bags/bagCells';
import { ChipPanel, PromptPanel } from '../../widgets/bags/PromptPanel';
import { GoodRender1, NAME_COLOR } from '../../widgets/goods/itemCells';
import { setHero, showDetail } from '../../widgets/heroes/heroCells';
import { Module } from '../../widgets/Module';
import { quietPage } from '../../widgets/QuietPage';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { EquipRender1 } from '../equip/EquipCells';
import { EquipData } from '../equip/EquipData';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { BagData, BagUseData, CAPACITY, type HeldItem } from './BagData';
import { BagUseAllEvent, BagUseInfoEvent } from './BagEvents';
import { BagRwPanel } from './BagRwPanel';
import { BLUEPRINT, CHOICE, PLAIN, usedAsItIs } from './rules';

/** A hero outside the line-up. */
class RolesRender1 extends GoodRender1 {
  protected override refresh(): void {
    const hero: HeroVo = this.data;
    const isAwakened = hero.awakenLv > 0;
    this.showItem(hero);
    setHero(this.nameLb, this.bg, hero);
    // This has to follow `setHero`, which receives the same label, so that this colour is the one
    // that stays.
    this.nameLb.color = NAME_COLOR;
    // Both the picture and its visibility are set in either case, so a cell that is given another
    // hero keeps no badge from the last one. An awakened hero of quality 4 gets `ui_json.ui_564`.
    this.pic1.source = isAwakened ? `ui_json.ui_56${hero.quality}` : undefined;
    this.pic1.visible = isAwakened;
    this.lb0.text = getLanguage(1002623 /* 驻守 */);
    this.lb0.visible = this.pic3.visible = hero.defCity > 0;
  }
  /**
   * A hero at level 0 gets an empty text instead of a zero.
   */
  protected override countOf({ level }: HeroVo): string {
    return level > 0 ? level + getLanguage(1001506 /* 级 */) : '';
  }
}

/**
 * The names given to the parts become members of the class below, such as `list`, `btn` and
 * `room`, so renaming one means changing its uses there too.
 */
const BagModuleSkin = skin(
  'BagModuleSkin',
  SCREEN,
  page(
    {},
    label('count0', { look: 'noteOnPaper', x: 22, y: 24, textId: 1001501 /* 容量： */ }),
    label('room', { look: 'onPaper', x: 84, y: 21, width: 120, fit: true }),
    button('btn', { centerX: 0, y: 8, width: 180, height: 54, kind: 'claim', textId: 1005747 /* 一键合成 */ }),
    amount('copper', { x: 440, y: 20, width: 156, icon: 'copper_png' }),
    scrollList('bar', 'list', { x: PADDING, top: 68, bottom: 16, width: 616 - 2 * PADDING, layout: grid(4) }),
    quietPage('quiet', { top: 58, visible: false }),
  ),
);
/**
 * Index of the fragments' row in `tabs`. The combine button, the second red dot and the choice of
 * popup depend on it, so it must move along with that row.
 */
const CHIPS = 3;

/** For each tab: its cells, what they show, and the text for an empty tab. */
const tabs: [cell: ItemRenderer, things: () => object[], empty: number][] = [
  [() => ItemRender1, () => BagData.instance.getitem(0), 1009814 /* 行囊空空 */],
  [() => RolesRender1, () => RoleData.instance.bagHeroList, 1009815 /* 英雄都已上阵 */],
  [() => EquipRender1, () => EquipData.instance.bagEquipList, 1009816 /* 没有闲置的装备 */],
  [() => ChipRender1, () => BagData.instance.getdebris(0), 1009817 /* 还没有碎片 */],
];

/** The bag: items, idle heroes, unworn equipment, fragments. */
export class BagModule extends skinned(Module, BagModuleSkin) {
  override title = 'wz_json.06' /* 背包 */;
  /**
   * The text ids are consecutive, in the order of `tabs`: index 0 gives 1001502 and index 3 gives
   * 1001505. A new tab in the middle would shift the names of those after it.
   */
  override dataList = tabs.map((_, idx) => ({ idx, txt: 1001502 /* 道具… */ + idx, fun: Functions.bag }));
  /** The tab that the bag shows. `ShownTab` may belong to another window that lies over the bag. */
  private shown = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, this.tapped, this);
    this.btn.on(TAP, this.combineAll, this);
    for (const data of [BagData.instance, RoleData.instance, EquipData.instance]) {
      this.hear(data, ['update'], () => this.fill());
    }
    // Red dots have a counter of their own, which `BagData.setNote` raises, so they are redrawn
    // apart from the list.
    this.hear(BagData.instance, ['Chaangeupdate'], () => this.showNotes());
    this.showCopper();
    this.hear(RoleData.instance, ['copper'], () => this.showCopper());
  }

  override create(): void {
    super.create();
    this.showNotes();
    this.showCopper();
  }

  protected override get page() {
    return this.bar;
  }

  /**
   * Cells and scroll position are reset only when the tab differs from the last one shown. The
   * button and the content are refreshed on every call.
   */
  override showPanel(): void {
    if (this.shown !== Module.curIdx) {
      this.shown = Module.curIdx;
      // The list is emptied before the cell type changes, as the new cells would otherwise meet
      // things of the old tab, such as an equipment cell with a hero.
      this.list.dataProvider = [];
      this.list.itemRenderer = tabs[this.shown][0];
      this.bar.scrollV = 0;
    }
    this.btn.visible = this.shown === CHIPS;
    this.fill();
  }

  private fill(): void {
    const [, list, empty] = tabs[this.shown];
    const things = list();
    this.quiet.show(things.length ? undefined : { title: empty, picture: 'noGoods_jpg' });
    // The spread passes a copy, which keeps the arrays of RoleData and EquipData apart from the
    // list's content.
    this.list.dataProvider.replaceAll([...things]);
    // Counts the entries of the shown tab, not their amounts: three tokens and one pill read
    // 2/400.
    this.room.text = `${things.length}/${CAPACITY}`;
  }

  private showNotes(): void {
    const { itemTure, chipTure } = BagData.instance;
    // Only the first tab and the fragments can light up. The others are passed false, which also
    // puts out a dot that is no longer due.
    this.tabList.cellsOf(TabRender).forEach((tab, idx) => {
      tab.show((idx === 0 && itemTure) || (idx === CHIPS && chipTure));
    });
  }

  private showCopper(): void {
    this.copper.text = AutoUtil.getNumberStr(RoleData.instance.copper);
  }

  /** Shows details of the tapped thing. Heroes, equipment and items for divine weapons have popups of their own. */
  private tapped({ target }: Touch): void {
    // The touch may land on a picture or label inside a cell, so the cell is looked up from there.
    // A tap beside the cells finds none and does nothing.
    const thing = closest(target, ListRenderer)?.data;
    if (!thing || showDetail(thing)) return;
    if (this.shown === CHIPS) ChipPanel.instance.show(thing);
    else PromptPanel.instance.show(thing, useOf(thing));
  }

  private combineAll(): void {
    if (BagData.instance.getArr().length) {
      // The check above guarantees at least one fragment here. The first one can speak for all,
      // since `debrisList` takes only stacks with the same `bagType`.
      const [{ bagType }] = BagData.instance.getdebris(0);
      MvcEventDispatcher.dispatch(
        UI_ID_BACKPACK,
        new BagUseAllEvent({ useMap: BagUseData.instance.getArr(), bagType }),
      );
    } else ErrorCode.addCode(Codes.noPieces);
  }
}

/** What the bag does with an item: use it, let the player choose its contents, or lead to the window that takes it. */
function useOf({ itemId, lbtype, use_guide, lock }: ItemVo): ((item: HeldItem, count: number) => void) | undefined {
  if (usedAsItIs.includes(lbtype)) {
    return ({ id, bagType }, count) => {
      // This must come before the event is built, because `BagUseInfoEvent` copies `heChenId`
      // while it is being constructed.
      BagUseData.instance.heChenId = itemId;
      MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseInfoEvent({ pid: id, num: count, bagType }));
    };
  }
  if (lbtype === CHOICE) {
    return (box, count) => BagRwPanel.instance.show(box, count);
  }
  // Kinds other than these two get no action from here on, and the popup receives `undefined` in
  // its place.
  if (lbtype !== PLAIN && lbtype !== BLUEPRINT) return undefined;
  // Checked ahead of `use_guide`, so this card leads to its window whatever its table row says
  // there.
  if (itemId === Items.nameCard) return () => visit(`1,${UI_ID_SINGLEROLE},0`);
  if (!use_guide || lock <= 0) return undefined;
  // `visit` runs only if `mayEnter` agrees, and that is asked at the tap, not when the popup
  // opens.
  return () => mayEnter(lock) && visit(use_guide);
}
