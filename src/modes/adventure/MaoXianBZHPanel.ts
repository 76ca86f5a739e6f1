/*
 * Offers a plain and a paid try to catch a pet, and then plays the outcome. `show` keeps the
 * tapped cell and puts the dialog back to its offers; a tap sends the cell's id and the kind of
 * try. The result doesn't return to the caller but arrives in the shared `MaoXianData`, whose
 * `puzhupdate` counter wakes `tell`. That method plays the rope, then the success or failure, and
 * at last replaces the offers with the rewards.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { Periods } from '../../config/periods';
import { UI_ID_MAOXIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { card, helpButton, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenChongDefinition } from '../../growth/pets/tables';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { type Amounts, ItemRender, tint } from '../../widgets/goods/itemCells';
import { type GridCell, MaoXianData } from './MaoXianData';
import { MaoXianChuFEvent } from './MaoXianEvents';
import { MaoXianRwPanel } from './MaoXianRwPanel';

/**
 * Value of `result` for a caught pet. This dialog treats all other values as a failure.
 */
const CAUGHT = 1;
/** Kind of try that costs gold and has twice the chance. */
const PAID = 2;
/** Milliseconds until the rope holds the pet or breaks. */
const ROPE_TIME = 900;
/** Milliseconds until the result is shown. */
const OUTCOME_TIME = 1500;
/**
 * Place and size of the pet on the stand. The effects are placed from here: the rope at y = 290 -
 * 50 = 240, the outcome at 290 - 170 = 120.
 */
const PET = { x: 284, y: 290, scale: 0.55 };

/** A reward after a try to catch a pet. If a paid try fails, the consolation is doubled. */
class MaoXianRender2 extends ItemRender {
  protected override amounts: Amounts = 'all';

  /**
   * The mark depends on the last try and not on the reward itself, so it is read from the shared
   * data. In all other cases the text is cleared, because a cell may be drawn again after another
   * try.
   */
  protected override refresh(): void {
    super.refresh();
    const { result, buZhtype } = MaoXianData.instance;
    this.lb1.y = 66;
    this.lb1.text = result !== CAUGHT && buZhtype === PAID ? getLanguage(1005626 /* 加倍 */) : '';
  }
}

/**
 * `offers` and `outcome` fill the same area below the stand, so only one of them may be visible at
 * a time. The names given here are the fields through which the panel reaches its parts.
 */
const MaoXianBZHPanelSkin = skin(
  'MaoXianBZHPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 662, textId: 1005609 /* 捕捉灵宠 */, close: 'btn2' },
    image({ source: '244_json.den', x: 8, y: 8, width: 568, height: 320, touchEnabled: false }),
    group('stand', { x: 8, y: 8, width: 568, height: 320, touchEnabled: false, touchChildren: false }),
    image('bonusSign', { x: 20, y: 50, width: 76, height: 76, touchEnabled: false }),
    group(
      'offers',
      { y: 336, width: 584, height: 310 },
      label('nameLb', { look: 'headingOnPaper', x: 92, y: 8, width: 400, align: 'center' }),
      helpButton('recordBtn', { x: 510, y: 4, width: 54, height: 54 }),
      group(
        'plain',
        { x: 24, y: 66, width: 258, height: 140 },
        card({}),
        label('chance', { look: 'onPaper', y: 18, width: 258, align: 'center' }),
        button('tryBtn', { x: 19, y: 56, width: 220, kind: 'second', textId: 1005627 /* 捕捉 */ }),
      ),
      group(
        'sure',
        { x: 302, y: 66, width: 258, height: 140 },
        card({}),
        label('doubleChance', { look: 'gainOnPaper', y: 18, width: 258, align: 'center' }),
        button('doubleBtn', { x: 19, y: 56, width: 220, icon: 'gold_png' }),
      ),
      // “没抓到也有一份安慰奖”
      label('lb3', { look: 'noteOnPaper', y: 232, left: 40, right: 40, align: 'center', textId: 1005623 }),
    ),
    group(
      'outcome',
      { y: 336, width: 584, height: 310, visible: false },
      strip('bar', 'list', { x: 20, y: 30, width: 544, height: 150, padding: 14, itemRenderer: () => MaoXianRender2 }),
      button('btn1', { centerX: 0, y: 210, width: 216, height: 72, textId: 1005625 /* 知道了 */ }),
    ),
  ),
);

/** Lets the player try to catch a pet. There is only one try. A try for gold has twice the chance. */
export class MaoXianBZHPanel extends skinned(Dialog, MaoXianBZHPanelSkin) {
  static get instance(): MaoXianBZHPanel {
    return single(MaoXianBZHPanel);
  }

  protected override lift = 60;
  protected override closeParts = ['btn1'];
  /**
   * The cell whose pet is on show. It is set before the dialog opens, since the tap handlers and
   * `tell` need its id.
   */
  private cell!: GridCell;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // A counter is watched and not the result, because two tries in a row can end alike and the
    // second must be noticed too.
    this.watch(MaoXianData.instance, ['puzhupdate'], this.tell);
    this.list.on(TAP, showTappedItem);
    this.recordBtn.on(TAP, () => MaoXianRwPanel.instance.show(this.cell.eventId));
    this.tryBtn.on(TAP, () => this.attempt(false));
    this.doubleBtn.on(TAP, () => this.attempt(true));
  }

  /**
   * The same dialog serves every pet, so everything that `tell` changed for the last one is undone
   * here: the visible group, the blocked taps, the bonus sign and the word on the stand.
   */
  override show(cell: GridCell): void {
    this.cell = cell;
    super.show();
    const pet = ShenChongDefinition.instance.getVo(cell.eventId);
    const bonus = HdAddData.instance.getState1(Periods.adventure);
    this.bonusSign.source = bonus && `253_json.${bonus.label}`;
    this.outcome.visible = false;
    this.offers.visible = this.offers.touchChildren = true;
    // Things on the stand are replaced by name. The word of the last outcome goes, and the new pet
    // takes the place of the old one.
    UIUtil.showMc(this.stand, '', { name: 'word' });
    UIUtil.showMc(this.stand, pet.pic, { ...PET, name: 'pet' });
    this.nameLb.text = pet.name;
    tint(this.nameLb, pet.quality);
    this.chance.text = getLanguage(1005619 /* 成功率 {0}% */, pet.pro);
    // Twice the chance may exceed 100: a pet with 30 shows 60, one with 70 shows 100 and not 140.
    this.doubleChance.text = getLanguage(1005619 /* 成功率 {0}% */, Math.min(100, 2 * pet.pro));
    // Only the first entry of the cost is shown, or 0 if the cost has none.
    this.doubleBtn.text = `${getLanguage(1005626 /* 加倍 */)} ${getRewards(pet.cost)[0]?.num ?? 0}`;
  }

  /**
   * Notes the kind of try before sending it, because the reward cells look it up when the outcome
   * is drawn. The dialog itself stays as it is until the answer reaches `tell`.
   */
  private attempt(pays: boolean): void {
    MaoXianData.instance.buZhtype = pays ? PAID : 1;
    MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianChuFEvent({ gridId: this.cell.id, pays }));
  }

  /** Lets the rope fly, and then shows whether the pet is caught. */
  private tell(): void {
    const { changeId, result, reward } = MaoXianData.instance;
    // The player may have opened another pet meanwhile.
    if (changeId !== this.cell.id) return;
    const isCaught = result === CAUGHT;
    // The offers stay in sight while the rope flies but take no more taps, since the only try is
    // used up. `show` allows taps again.
    this.offers.touchChildren = false;
    void UIUtil.showMcOnce(this.stand, 'buhuodz', PET.x, PET.y - 50);
    // The rope starts at once, its success or failure follows at 900 ms, and the rewards at 1500
    // ms, which leaves 600 ms for the second effect.
    this.after(
      ROPE_TIME,
      () => void UIUtil.showMcOnce(this.stand, isCaught ? 'buhuocg' : 'buhuosb', PET.x, PET.y - 170),
    );
    // `isCaught` and `reward` were read when the answer came, so a later change of the shared data
    // doesn't alter them here.
    this.after(OUTCOME_TIME, () => {
      this.offers.visible = false;
      this.bonusSign.source = undefined;
      this.outcome.visible = true;
      this.list.dataProvider = getRewards(reward);
      // A pet that got away leaves the stand, and the word moves down to 170 into the free space.
      // Above a caught pet it stands at 70.
      if (!isCaught) UIUtil.showMc(this.stand, '', { name: 'pet' });
      UIUtil.showMc(this.stand, isCaught ? 'buzhuocg' : 'buzhuosb', { x: PET.x, y: isCaught ? 70 : 170, name: 'word' });
    });
  }
}
