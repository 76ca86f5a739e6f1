import { Guides } from '../../config/guides';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SCREEN } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagUseData, type HeldDebris, isComplete } from '../../player/bag/BagData';
import { BagUseInfoEvent } from '../../player/bag/BagEvents';
import { usedAsItIs } from '../../player/bag/rules';
import { stepper } from '../blocks';
import { GetFromPanel } from '../dialogs/GetFromPanel';
import { ItemSheet, itemSheet } from '../dialogs/ItemSheet';
import { CHANCE_BOX, CHOICE_BOX, contentsOf } from '../goods/boxes';
import { ownGlow } from '../goods/itemCells';

// Popups about a thing in a bag, with buttons to use it or to get more.

const BUTTON_WIDTH = 240;
/** Distance of each button from the middle if there are two. A single button stands in the middle. */
const FROM_MIDDLE = 136;

/**
 * Base of the popups about items and about fragments. `useBtn` does something with the thing, and `getBtn` shows where
 * to get more.
 */
abstract class BagSheet extends ItemSheet {
  declare readonly getBtn: Button;
  declare readonly useBtn: Button;
  protected guide = '';

  /** Shows only the buttons that can do something. */
  protected offer(guide: string, canUse: boolean): void {
    const { getBtn, useBtn } = this;
    this.guide = guide === '0' ? '' : guide;
    getBtn.visible = !!this.guide;
    useBtn.visible = canUse;
    getBtn.pin({ centerX: canUse ? -FROM_MIDDLE : 0 });
    useBtn.pin({ centerX: this.guide ? FROM_MIDDLE : 0 });
  }

  protected tellSource(): void {
    GetFromPanel.instance.show(this.guide, this.itemName.text);
    this.hide();
  }
}

const PromptPanelSkin = skin(
  'PromptPanelSkin',
  SCREEN,
  itemSheet(
    stepper('stepper', { centerX: 0, bottom: 108 }),
    button('getBtn', { bottom: 32, width: BUTTON_WIDTH, kind: 'second', textId: 1001507 /* 获取途径 */ }),
    button('useBtn', { bottom: 32, width: BUTTON_WIDTH, textId: 1001508 /* 使用 */ }),
  ),
);

const STEPPER_HEIGHT = 66;

/** Shows an item in a bag. If the player can use it, the popup also asks how many. */
export class PromptPanel extends skinned(BagSheet, PromptPanelSkin) {
  static get instance(): PromptPanel {
    return single(PromptPanel);
  }

  protected override glow = ownGlow;
  private item?: ItemVo;
  private use?: (item: any, count: number) => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.getBtn.on(TAP, this.tellSource, this);
    this.useBtn.on(TAP, () => {
      this.hide();
      this.use?.(this.item, this.stepper.value);
    });
  }

  /**
   * Without `use`, the popup only shows the item. With `asksCount`, the player chooses a number for any item.
   */
  override show<I extends ItemVo>(
    item: I,
    use?: (item: I, count: number) => void,
    maximum = 99,
    asksCount = false,
  ): void {
    super.show();
    this.item = item;
    this.use = use;
    const isUsable = usedAsItIs.includes(item.lbtype);
    const hasStepper = !!use && (isUsable || asksCount);
    const contents = isUsable ? contentsOf(item, CHOICE_BOX, CHANCE_BOX) : undefined;
    this.showItem(item, contents, hasStepper ? STEPPER_HEIGHT : 0);
    this.stepper.visible = hasStepper;
    this.stepper.maximum = Math.min(item.num, maximum);
    this.stepper.value = this.stepper.maximum;
    this.offer(item.guide, !!use);
    for (const lesson of [Guides.tavern, Guides.tavernAgain]) tellFeatures('guideStep', lesson, 2);
  }
}

const ChipPanelSkin = skin(
  'ChipPanelSkin',
  SCREEN,
  itemSheet(
    button('getBtn', { bottom: 32, width: BUTTON_WIDTH, kind: 'second', textId: 1001507 /* 获取途径 */ }),
    button('useBtn', { bottom: 32, width: BUTTON_WIDTH, kind: 'claim', textId: 1001510 /* 合成 */ }),
  ),
);

/** Shows fragments, with a button that combines them once. */
export class ChipPanel extends skinned(BagSheet, ChipPanelSkin) {
  static get instance(): ChipPanel {
    return single(ChipPanel);
  }

  protected override glow = undefined;
  private chip?: HeldDebris;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.getBtn.on(TAP, this.tellSource, this);
    this.useBtn.on(TAP, this.combine, this);
  }

  override show(chip: HeldDebris): void {
    super.show();
    this.chip = chip;
    this.showItem(chip);
    this.offer(chip.guide, isComplete(chip));
  }

  private combine(): void {
    this.hide();
    const { id, itemId, bagType } = this.chip!;
    BagUseData.instance.heChenId = itemId;
    MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseInfoEvent({ pid: id, num: 1, bagType }));
  }
}
