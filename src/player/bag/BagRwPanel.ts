/*
 * Lets the player spread a number of boxes over the rewards on offer and sends the result to the
 * server. `show` writes the limit and an empty tally into BagData, the buttons in each cell change
 * that tally, and every accepted step redraws the heading through the panel's single instance.
 * `confirm` turns the tally into two parallel lists, places and amounts, and chooses the event by
 * the class of the first reward. As cells and panel share the tally, it has to be reset before the
 * list is filled, and it is cleared again on closing.
 */
import { getRewards } from '../../config/formats/rewards';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK } from '../../core/constants';
import type { IItemDisplay } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, minusButton, PADDING, plusButton, SCREEN, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, label, richLabel } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { BaoWuVo } from '../../growth/treasures/tables';
import { MiJingData } from '../../modes/realm/MiJingData';
import { stepWhileHeld } from '../../widgets/blocks';
import { CHOICE_BOX } from '../../widgets/goods/boxes';
import { PromptRender } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { HeroVo } from '../hero/HeroVo';
import { BagData } from './BagData';
import { BagUseEvent1, BagUseEvent2 } from './BagEvents';

/** One of the rewards of a box, with its place in the box. */
interface Choice {
  reward: IItemDisplay;
  /**
   * Index in the full list of rewards, taken before any filtering or sorting. The server is sent
   * this number, so it must never be replaced by the position on screen.
   */
  place: number;
}

/**
 * Used both for the cell's skin and for the height of the list in `show`, so the two stay in step.
 */
const CELL = { width: 140, height: 232 };
const COLUMNS = 4;
/** Height of everything above and below the rewards, and how many rows of rewards are in view. */
const FRAME_HEIGHT = 190;
/**
 * Further rows are reached by scrolling.
 */
const MOST_ROWS = 2;

const BagRwRenderSkin = skin(
  'BagRwRenderSkin',
  CELL,
  card({}),
  part(PromptRender)('item', { x: 12, y: 10 }),
  label('held', { look: 'noteOnPaper', x: 4, y: 134, width: 132, align: 'center', fit: true }),
  label('count', { look: 'onPaper', x: 50, y: 176, width: 40, align: 'center', fit: true }),
  minusButton('delBtn', { x: 9, y: 170 }),
  plusButton('addBtn', { x: 91, y: 170 }),
);

/** A reward to choose, with buttons for more and fewer of it. */
export class BagRwRender extends skinned(ListRenderer<Choice>, BagRwRenderSkin) {
  protected override childrenCreated(): void {
    stepWhileHeld(this.delBtn, () => this.choose(-1), 200, 2);
    stepWhileHeld(this.addBtn, () => this.choose(1), 200, 2);
  }

  protected refresh(): void {
    const { reward } = this.data;
    this.item.data = reward;
    this.held.text = getLanguage(1001509 /* 拥有： */) + ownedOf(reward);
    // The count is read from BagData and not kept in the cell, so it stays right when a cell is
    // given another reward.
    this.count.text = this.chosen;
  }

  private get chosen(): number {
    return BagData.instance.xuanzhongNums[this.data.place] ?? 0;
  }

  /** Chooses one more or one fewer, as far as the box allows it. */
  private choose(by: number): boolean {
    const { place } = this.data;
    const count = this.chosen + by;
    // `getSelMax(place)` leaves out what is already chosen here, so it is compared with the new
    // total, not with the step. With 3 boxes and 2 taken elsewhere it returns 1: a first piece is
    // accepted, a second is refused.
    if (count < 0 || count > BagData.instance.getSelMax(place)) return false;
    // Going back down leaves a 0 under this place, which `confirm` skips.
    BagData.instance.xuanzhongNums[place] = count;
    this.count.text = count;
    BagRwPanel.instance.showChosen();
    return true;
  }
}

const BagRwPanelSkin = skin(
  'BagRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: FRAME_HEIGHT, textId: 1001527 /* 选择奖励 */, close: 'closeBtn', hint: 'lb1' },
    richLabel('chosen', { look: 'headingOnPaper', left: 20, right: 20, y: 46, align: 'center' }),
    scrollList('bar', 'list', {
      x: PADDING,
      y: 92,
      width: 616 - 2 * PADDING,
      itemRenderer: () => BagRwRender,
      layout: tile({ cnum: COLUMNS, hgap: GAP, vgap: GAP }),
    }),
    button('btn', { centerX: 0, bottom: 24, width: 240, textId: 1001529 /* 确定 */ }),
  ),
);

/** Opens boxes of one kind. The player chooses a reward for each box. */
export class BagRwPanel extends skinned(Dialog, BagRwPanelSkin) {
  static get instance(): BagRwPanel {
    return single(BagRwPanel);
  }

  private box!: ItemVo;
  private choices: Choice[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, this.confirm, this);
  }

  override show(box: ItemVo, count: number): void {
    super.show();
    this.box = box;
    // The tally gets a fresh object before the list is filled below, because the cells read it as
    // they draw.
    assign(BagData.instance, { xuanzhongMax: count, xuanzhongNums: {} });
    this.choices = choicesOf(box);
    // Five rewards need two rows. Nine would need three, but the list stays two rows high.
    const rows = Math.min(Math.ceil(this.choices.length / COLUMNS), MOST_ROWS);
    this.bar.height = rows * (CELL.height + GAP);
    this.panel.height = FRAME_HEIGHT + this.bar.height;
    this.list.dataProvider = this.choices;
    this.bar.scrollV = 0;
    this.showChosen();
  }

  showChosen(): void {
    const { xuanzhongMax } = BagData.instance;
    const green = (count: number) => `<font color='#007115'>${count}</font>`;
    // “已选择 {0}/{1}”
    this.chosen.markup = getLanguage(1001528, green(xuanzhongMax - BagData.instance.getSelMax()), green(xuanzhongMax));
  }

  protected override closed(): void {
    assign(BagData.instance, { xuanzhongMax: 0, xuanzhongNums: {} });
  }

  private confirm(): void {
    const { xuanzhongNums } = BagData.instance;
    // Drops places that were never touched and those back at 0. The amounts below are built from
    // this same list, so both arrays keep the same order: one piece each at places 0 and 2 gives
    // `[0, 2]` and `[1, 1]`.
    const places = this.choices.map(({ place }) => place).filter((place) => xuanzhongNums[place]);
    // Choosing fewer rewards than there are boxes is accepted, and the remaining boxes are simply
    // not used.
    if (!places.length) {
      ErrorCode.addCode(Codes.nothingChosen);
      return;
    }
    // The first reward decides for the whole box, which relies on a box not mixing heroes or
    // treasures with other goods.
    const [{ reward }] = this.choices;
    const use = { useMap: this.box.itemId, num: places.map((place) => xuanzhongNums[place]) };
    const isHeld = reward instanceof HeroVo || reward instanceof BaoWuVo;
    const event = isHeld ? new BagUseEvent2({ ...use, index: places }) : new BagUseEvent1({ ...use, bagType: places });
    MvcEventDispatcher.dispatch(UI_ID_BACKPACK, event);
    // Closing clears the tally, but the event already carries its own copies of the numbers.
    this.hide();
  }
}

function choicesOf({ itemId, reward }: ItemVo): Choice[] {
  // Places are assigned here, ahead of the filter and the sort, so each reward keeps its own.
  const choices = getRewards(reward).map((reward, place) => ({ reward, place }));
  // Other boxes show all their rewards in the order of the table.
  if (itemId !== CHOICE_BOX) return choices;
  // A reward of another class is swapped for an empty `ItemVo`, so that the filter and the sort
  // can read the same fields on everything.
  const blueprint = ({ reward }: Choice) => (reward instanceof ItemVo ? reward : new ItemVo());
  return choices
    .filter((choice) => {
      const { e_limit } = blueprint(choice);
      // Keeps limits from 1 up to the player's highest stage. With `maxstage` 5, a limit of 5
      // stays, while 6 and 0 drop out.
      return e_limit > 0 && e_limit <= MiJingData.instance.maxstage;
    })
    .sort((a, b) => {
      const [one, other] = [a, b].map(blueprint);
      // Higher stages come first, and equal stages go by ascending id.
      return other.e_stage - one.e_stage || one.itemId - other.itemId;
    });
}
