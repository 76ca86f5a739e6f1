/*
 * Offers the prizes listed in a tuning text and sends the place of the chosen one. A tap on a card
 * goes through choose(), which keeps the place in chosen and redraws the cards; claim() checks
 * that place and dispatches it. The cards hold no choice of their own, so chosen is what counts.
 */
import { getRewards } from '../../../config/formats/rewards';
import { tuned, tunedText } from '../../../config/loading/ConfigDefinition';
import { Tuning } from '../../../config/tuning';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { Dialog } from '../../../core/ui/Dialog';
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { popup } from '../../../core/ui/popup';
import { card, cards, SCREEN } from '../../../core/ui/style';
import { closest, TAP, type Touch } from '../../../engine/component';
import { button, checkBox, label, list } from '../../../engine/kit';
import { row } from '../../../engine/layouts';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { ShowRewardPanel } from '../../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, type ItemRecord, rewardCell } from '../../../widgets/goods/itemCells';
import { YewaiData } from '../YewaiData';
import { YewaiShLrwEvent } from '../YewaiEvents';

const YewaiShLRwRenderSkin = skin(
  'YewaiShLRwRenderSkin',
  { width: 110, height: 186 },
  card('ground', {}),
  rewardCell('cell', { x: 7, y: 10 }),
  label('beastName', { look: 'noteOnPaper', x: 4, y: 108, width: 102, align: 'center', fit: true }),
  checkBox('istrue', { x: 35, y: 136 }),
);

/** A prize. The player may choose one of several. */
class YewaiShLRwRender extends skinned(ListRenderer<ItemRecord>, YewaiShLRwRenderSkin) {
  protected refresh(): void {
    this.cell.data = this.data;
    this.beastName.text = this.data.name;
    this.choose(false);
  }

  /**
   * Draws the mark and nothing else. The panel calls it for each card after a tap, and refresh()
   * calls it so that a cell given new data starts unmarked.
   */
  choose(isChosen: boolean): void {
    this.istrue.selected = isChosen;
    this.ground.source = isChosen ? cards.chosen : cards.open;
  }
}

const YewaiShLRwPanelSkin = skin(
  'YewaiShLRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 400, textId: 1002850 /* 狩猎大奖 */, close: 'btn' },
    label('lb0', { look: 'noteOnPaper', y: 50, left: 32, right: 32, align: 'center', textId: 1002851 /* 选一份你… */ }),
    list('list', { x: 17, y: 84, layout: row({ hgap: 8 }), itemRenderer: () => YewaiShLRwRender }),
    button('claimBtn', { centerX: 0, bottom: 28, width: 240, height: 72, textId: 1002849 /* 领取大奖 */ }),
  ),
);

/** Lets the player choose a prize after enough beasts are caught. */
export class YewaiShLRwPanel extends skinned(Dialog, YewaiShLRwPanelSkin) {
  static get instance(): YewaiShLRwPanel {
    return single(YewaiShLRwPanel);
  }

  /**
   * Place of the chosen prize in the list, counted from 0, or -1 for none.
   */
  private chosen = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, ({ target }: Touch) => {
      const prize = closest(target, YewaiShLRwRender);
      if (!prize) return;
      // A tap on the item picture shows the prize itself and leaves the choice as it was.
      if (closest(target, BossRWRender)) ShowRewardPanel.instance.show(prize.data);
      else this.choose(this.list.cells.indexOf(prize));
    });
    this.claimBtn.on(TAP, () => this.claim());
  }

  override show(): void {
    super.show();
    this.list.dataProvider = getRewards(tunedText(Tuning.huntPrizes));
    // The panel is a single instance, so a choice from an earlier opening must be dropped. Passing
    // -1 ends at -1 whether or not a prize was chosen.
    this.choose(-1);
  }

  private choose(place: number): void {
    // A second tap on the same prize takes the choice back: with chosen 2, a tap on 2 gives -1 and
    // a tap on 0 gives 0.
    this.chosen = place === this.chosen ? -1 : place;
    for (const [k, prize] of this.list.cellsOf(YewaiShLRwRender).entries()) prize.choose(k === this.chosen);
  }

  private claim(): void {
    // Too few catches is told before a missing choice. If 10 catches were needed, 9 would be
    // refused and 10 would pass.
    if (YewaiData.instance.rewardNum < tuned(Tuning.huntCatches)) ErrorCode.addCode(Codes.fewCatches);
    else if (this.chosen < 0) ErrorCode.addCode(Codes.nothingChosen);
    else {
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiShLrwEvent({ index: this.chosen }));
      this.hide();
    }
  }
}
