/*
 * Shows the formations as a scrolling strip, with the details of one of them in the panel below. A
 * tap on an unlocked cell goes through `choose`, which stores the number in
 * `FormationData.anniuId`, redraws the cells and hands the formation to the panel. The use button
 * sends an event instead, and the strip changes when the answer raises `update`. The cells keep no
 * state of their own: they read `anniuId` and `curId` from FormationData at each refresh, so these
 * must be set before the cells are redrawn.
 */
import { Guides } from '../../config/guides';
import { UI_ID_FORMATION } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { BOTTOM_BAR, HEADER, lacquer, SCREEN, screenBackdrop, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import type { Scroller } from '../../engine/scroller';
import { part, skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { iconOf } from '../../widgets/goods/itemCells';
import { FormationData } from './FormationData';
import { TacticalUSEInfoEvent } from './FormationEvents';
import { FormationtacticalPanel, formationLevelText } from './FormationtacticalPanel';
import type { TacticalVo } from './tables';

const CELL = { width: 96, height: 164 };
const GAP = 3;

const FormationtactRenderSkin = skin(
  'FormationtactRenderSkin',
  CELL,
  image('bg', { width: 96, height: 96 }),
  image('icon', { x: 20, y: 8, width: 56, height: 56, touchEnabled: false }),
  label('nameLb', { look: 'count', x: 5, y: 64, width: 86, align: 'center', fit: true, touchEnabled: false }),
  label('level', {
    look: 'note',
    size: 18,
    x: 0,
    y: 99,
    width: 96,
    align: 'center',
    fit: true,
    touchEnabled: false,
  }),
  button('useBtn', { x: 2, y: 122, width: 92, height: 42, kind: 'claim', textId: 1011417 /* 启用 */ }),
  label('inUse', {
    look: 'gain',
    x: 0,
    y: 121,
    width: 96,
    align: 'center',
    textId: 1011418 /* 使用中 */,
    touchEnabled: false,
  }),
  image('canRaise', { source: 'kit_json.raise', x: 68, y: 4, width: 24, height: 26, touchEnabled: false }),
);

/** A formation in the strip, with its level, and a mark if it is in use. */
export class FormationtactRender extends skinned(ListRenderer<TacticalVo>, FormationtactRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.useBtn.label = 'peidai';
  }

  refresh(): void {
    const formation = this.data;
    const { anniuId, curId } = FormationData.instance;
    // With `anniuId` 3 and `curId` 1, the cell of formation 3 gets [true, false] and offers the
    // use button, while cell 1 gets [false, true] and shows the mark for being in use.
    const [isChosen, isUsed] = [anniuId, curId].map((id) => id === formation.id);
    const isUnlocked = FormationData.instance.isUnlocked(formation);
    // The chosen state wins over the locked one, so a locked formation that is shown by default
    // still gets the frame of a chosen cell.
    this.bg.source = `204_json.204_${isChosen ? 9 : isUnlocked ? 7 : 10}`;
    this.icon.source = iconOf(formation);
    this.icon.alpha = isUnlocked ? 1 : 0.4;
    this.nameLb.text = formation.name.replaceAll('[br]', '\n');
    // A locked formation reads as level 0, whatever level its data holds.
    this.level.text = formationLevelText(isUnlocked ? formation.level : 0);
    this.level.color = isUnlocked ? 0xffe7a7 : 0xb6b6b6;
    this.useBtn.visible = isUnlocked && isChosen && !isUsed;
    this.inUse.visible = isUnlocked && isUsed;
    this.canRaise.visible = FormationData.instance.canLevel(formation);
  }
}

const STRIP = { y: HEADER + 8, height: 216 };

const FormationModulPanelSkin = skin(
  'FormationModulPanelSkin',
  SCREEN,
  screenBackdrop('204bg1_jpg'),
  part(FormationtacticalPanel)('panel', { top: STRIP.y + STRIP.height, bottom: BOTTOM_BAR }),
  lacquer(
    STRIP,
    label('heading', { look: 'note', left: 20, right: 20, y: 8, align: 'center', touchEnabled: false }),
    scrollList('bar', 'list', {
      x: 11,
      y: 38,
      width: 594,
      height: CELL.height,
      layout: row({ hgap: GAP }),
      itemRenderer: () => FormationtactRender,
    }),
  ),
);

/**
 * Six cells fill the width of the strip: 6 * 96 + 5 * 3 = 591 of 594. A new cell size, gap or
 * width calls for a new count here.
 */
const FORMATIONS_IN_VIEW = 6;

/** The formations of the line-up: a strip with all of them, and the chosen one below. */
export class FormationModulPanel extends skinned(UIPanel, FormationModulPanelSkin) {
  /**
   * The formation that the player has chosen since the panel opened, or 0. Later answers of the server don't change the
   * choice.
   */
  private chosen = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.heading.text = getLanguage(1001212 /* 选择阵法 */);
    this.bar.bars = false;
    // `setFormations` refills `list0` in place and never replaces the array, so it is handed over
    // once, and a refresh is enough afterwards.
    this.list.dataProvider = FormationData.instance.list0;
    this.list.on(TAP, this.tapped, this);
    this.hear(FormationData.instance, ['update'], () => this.showFormations());
    this.hear(FormationData.instance, ['istrue'], () => this.showGrowth());
    // Whether a level can be paid decides the raise marks in the strip as well as the look of the
    // price.
    this.hear(HongDianData.instance, ['update'], () => this.showPrices());
  }

  override show(): void {
    super.show();
    // The old choice has to go before `showFormations`, or the panel would reopen on it instead of
    // on the formation in use.
    this.chosen = 0;
    this.showFormations();
  }

  /** Shows the formation that the player has chosen, or else the one in use. */
  private showFormations(): void {
    const { list0, curId } = FormationData.instance;
    // Formation numbers start at 1 and list indexes at 0. When nothing is chosen or in use, the
    // index would be -1, so the first formation is shown. An empty list gives undefined, which
    // `choose` accepts. After an answer, `setFormations` has pointed `anniuId` at the formation in
    // use, and this call sets it back to the player's choice.
    this.choose(list0[Math.max((this.chosen || curId) - 1, 0)]);
    if (this.chosen) return;
    if (curId < FORMATIONS_IN_VIEW || list0.length < FORMATIONS_IN_VIEW) return;
    // Brings the formation in use to the right edge. For number 8 this is 99 * 8 - 594 = 198, so
    // the view ends just after that cell. For number 6 it is 0.
    const scrollH = (CELL.width + GAP) * curId - this.bar.width;
    this.after(30, () => tween<Scroller>(this.bar).to({ scrollH }, 20), 'scroll');
  }

  private choose(formation: TacticalVo | undefined): void {
    if (formation) FormationData.instance.anniuId = formation.id;
    this.refreshCells();
    if (formation) this.panel.show(formation);
  }

  private refreshCells(): void {
    this.list.dataProvider.refresh();
  }

  /** Called when the bag may have changed. */
  private showPrices(): void {
    this.refreshCells();
    this.panel.showPrice();
  }

  private showGrowth(): void {
    this.panel.celebrate();
    this.refreshCells();
  }

  /**
   * The use button is checked first because it lies inside the cell, and `closest` finds the cell
   * for both. The button shows on a cell that is already chosen, so `chosen` needs no change
   * there. A locked formation isn't chosen; the tap names the stage that opens it.
   */
  private tapped({ target }: Touch): void {
    const cell = closest(target, FormationtactRender);
    if (!cell) return;
    const { id, condition } = cell.data;
    if (target === cell.useBtn) {
      tellFeatures('guideStep', Guides.formations, 2);
      MvcEventDispatcher.dispatch(UI_ID_FORMATION, new TacticalUSEInfoEvent({ pid: id }));
    } else if (FormationData.instance.isUnlocked(cell.data)) {
      this.chosen = id;
      this.choose(cell.data);
    } else {
      const stage = BattleDefinition.instance.getVo(condition);
      if (stage) ErrorCode.addCode(0, getLanguage(1001221 /* 通关后开启： */) + stage.name + stage.subtitle);
    }
  }
}
