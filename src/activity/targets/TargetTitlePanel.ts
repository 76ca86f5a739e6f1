/*
 * Lists the titles as cards in two columns and lets the player put one on, take it off, or go
 * where it can be had. The cards draw on the shared `TargetData`: its `titles` fill the list, and
 * its `curTitleId` decides which card counts as worn. Taps only send events and change nothing
 * here; the cards are redrawn when `TargetData` tells of `titleUpdata`.
 */
import { getAttributesStringArray } from '../../config/tables/AttributeDefinition';
import { UI_ID_TARGET } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, page, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, image, label, tile } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { tag } from '../../widgets/goods/Tag';
import { visit } from '../../widgets/visit';
import { TargetData } from './TargetData';
import { TargetTitleEvent, TargetTitleOffEvent, TargetTitleOnEvent } from './TargetEvents';
import type { TitleVo } from './tables';

/**
 * The `type` of a title that gets the tag for permanent ones. Titles of other types leave the tag
 * empty.
 */
const FOR_EVER = 1;
/**
 * Used for the labels in the skin and for filling them, so that each label exists. Further values
 * of a title aren't shown.
 */
const MOST_VALUES = 4;

const TargetTitleRenderSkin = skin(
  'TargetTitleRenderSkin',
  { width: 288, height: 242 },
  card('ground'),
  image('stage', { source: '206_json.honour', x: 6, y: 6, width: 276, height: 90, touchEnabled: false }),
  label('getintro', { look: 'onPaper', size: 20, x: 14, y: 104, width: 210, fit: true }),
  tag('forEver', { x: 232, y: 104, width: 48 }),
  each('value', MOST_VALUES, (k) =>
    label({ look: 'gainOnPaper', size: 18, x: 14 + (k % 2) * 132, y: 132 + (k >> 1) * 24, width: 128, fit: true }),
  ),
  button('btn', { x: 70, y: 182, width: 148, height: 54 }),
  tag('worn', { x: 4, y: 4, width: 66 }),
);

/** A title: how players get it, its values, and whether the player wears it. */
class TargetTitleRender extends skinned(ListRenderer<TitleVo>, TargetTitleRenderSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => this.press());
  }

  private get isWorn(): boolean {
    return this.data.id === TargetData.instance.curTitleId;
  }

  /**
   * A card has three states, and being worn is tested before being owned. `press()` tests `has`
   * first, so the two agree as long as a worn title is also one that the player has.
   */
  protected refresh(): void {
    const { getintro, type, effect, pic, has } = this.data;
    this.getintro.text = getintro;
    this.forEver.text = type === FOR_EVER ? getLanguage(1002518 /* 永久 */) : '';
    const values = getAttributesStringArray(effect);
    // Labels without a value are emptied, or they would keep the text of an earlier refresh.
    for (let k = 0; k < MOST_VALUES; k++) this[`value${k}`].text = values[k] ?? '';
    // The picture stands over the middle of the stage: 144 is half of the card's width of 288, and
    // the stage reaches from 6 to 96.
    UIUtil.showMcFlash(this, pic, { name: 'title', x: 144, y: 52, scale: 1.2, index: 2 });
    this.worn.text = this.isWorn ? getLanguage(1002511 /* 佩戴中 */) : '';
    this.ground.source = this.isWorn ? cards.chosen : has ? cards.open : cards.done;
    this.btn.text = getLanguage(this.isWorn ? 1002515 /* 取下 */ : has ? 1002514 /* 佩戴 */ : 1002513 /* 前往 */);
    // Owned titles get the quieter kind, whether worn or not. Only the way to a missing title is a
    // main button.
    this.btn.kind = has ? 'second' : 'main';
  }

  private press(): void {
    const { id, has, guide } = this.data;
    if (!has) visit(guide);
    else {
      const change = this.isWorn ? new TargetTitleOffEvent({ id }) : new TargetTitleOnEvent({ id });
      MvcEventDispatcher.dispatch(UI_ID_TARGET, change);
    }
  }
}

/**
 * Two cards of 288 with a gap of 8 take a width of 584.
 */
const TargetTitlePanelSkin = skin(
  'TargetTitlePanelSkin',
  { ...SCREEN, touchThrough: true },
  page(
    {},
    label({ look: 'noteOnPaper', left: 20, right: 20, y: 20, align: 'center', textId: 1002516 /* 佩戴一个，全队… */ }),
    scrollList('bar', 'list', {
      left: 16,
      right: 16,
      top: 54,
      bottom: 16,
      itemRenderer: () => TargetTitleRender,
      layout: tile({ cnum: 2, hgap: 8, vgap: 8 }),
    }),
  ),
);

/** All titles. The one that is worn comes first, and then those that the player has. */
export class TargetTitlePanel extends skinned(UIPanel, TargetTitlePanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The list is bound once and from then on only refreshed, so `TargetData` must go on using
    // this same collection.
    this.list.dataProvider = TargetData.instance.titles;
    this.watch(TargetData.instance, ['titleUpdata'], () => {
      // Goes back to the top, where the worn title stands, so that the player sees the result of a
      // change. The refresh is needed because a card's look also depends on `curTitleId`, which
      // isn't part of its data.
      this.bar.scrollV = 0;
      this.list.dataProvider.refresh();
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetTitleEvent());
  }
}
