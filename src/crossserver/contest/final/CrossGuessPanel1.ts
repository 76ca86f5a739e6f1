/*
 * Lets the player choose how many tickets to put on one fighter and sends the bet. The caller
 * hands the fighter's id to show, which keeps it and sets the stepper's range; the button later
 * joins both with the fight held in CrossServiceData into one event. The dialog closes itself as
 * soon as bets are no longer taken.
 */
import { getRewards } from '../../../config/formats/rewards';
import { Items, some } from '../../../config/items';
import { tuned } from '../../../config/loading/ConfigDefinition';
import { Tuning } from '../../../config/tuning';
import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { SCREEN } from '../../../core/ui/style';
import { TAP } from '../../../engine/component';
import { button, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { BagData } from '../../../player/bag/BagData';
import { stepper } from '../../../widgets/blocks';
import { rewardCell } from '../../../widgets/goods/itemCells';
import { CrossGuessEvent } from '../ContestEvents';
import { CrossServiceData } from '../CrossServiceData';

const line = { look: 'noteOnPaper', left: 24, right: 24, align: 'center', fit: true } as const;

const CrossGuessPanel1Skin = skin(
  'CrossGuessPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 424, textId: 1005212 /* 竞猜 */, close: 'closeBtn' },
    rewardCell('ticket', { x: 184, y: 52 }),
    label({ look: 'headingOnPaper', size: 24, x: 288, y: 82, textId: 1005212 /* 竞猜 */ }),
    label({ ...line, y: 160, textId: 1005237 /* 投入几张竞猜券？ */ }),
    stepper('stepper', { centerX: 0, y: 194 }),
    label({ ...line, y: 278, textId: 1005238 /* 投下之后，这一场… */ }),
    button('btn', { centerX: 0, bottom: 34, width: 220, height: 72, textId: 1005212 /* 竞猜 */ }),
  ),
);

/** Asks how many tickets the player bets on a fighter. */
export class CrossGuessPanel1 extends skinned(Dialog, CrossGuessPanel1Skin) {
  static get instance(): CrossGuessPanel1 {
    return single(CrossGuessPanel1);
  }

  /**
   * The fighter to bet on, set by each show and read when the button is tapped.
   */
  private pid = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    [this.ticket.data] = getRewards(some({ betTicket: 1 }));
    // The round may begin while the player still thinks.
    this.watch(CrossServiceData.instance, ['finalUpdate'], () => {
      if (!CrossServiceData.instance.takesBets) this.hide();
    });
    this.btn.on(TAP, () => {
      const { atkPid: atk, defPid: def } = CrossServiceData.instance;
      // The event below reads pid and the stepper after this call, so hiding must leave both as
      // they are.
      this.hide();
      MvcEventDispatcher.dispatch(
        UI_ID_CROSSSERVICE,
        new CrossGuessEvent({ atk, def, guessPid: this.pid, guessNum: this.stepper.value }),
      );
    });
  }

  override show(pid: number): void {
    super.show();
    const contest = CrossServiceData.instance;
    this.pid = pid;
    // The smaller of the room left under the limit and the tickets in the bag: with a limit of 10,
    // 7 already bet and 5 in the bag, it is 3. CrossGuessPanel opens this dialog only with a
    // ticket at hand and its button enabled below the limit, so both are at least 1 then.
    this.stepper.maximum = Math.min(
      tuned(Tuning.mostTickets) - contest.guessNum,
      BagData.instance.getCount(Items.betTicket),
    );
    // Starts anew at 1, so the number from an earlier bet isn't carried over to another fighter.
    this.stepper.value = 1;
  }
}
