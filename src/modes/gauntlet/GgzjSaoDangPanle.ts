/*
 * Runs sweeps of an already chosen fight and lists what they gave. show() resets the popup and
 * dispatches the request; nothing is listed until GgzjBattleData reports 'saodangUpdate'.
 * confirm() then works out from two shared counters how many sweeps were done, and either adds one
 * row at once or lets reveal() add several on a timer. The buttons stay hidden while an answer or
 * a reveal is awaited, and come back through offer(). Both counters are set to zero on opening and
 * on closing, so one visit doesn't count into the next.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { rowList, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { VipData } from '../../shop/vip/VipData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { MOST_SWEPT_HEIGHT, SweptRow, showSwept } from '../../widgets/modes/SweptRow';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleSaoDangEvent } from './GgzjBattleEvents';
import type { GgzjBattleVo } from './tables';

/** Milliseconds between two sweeps. */
const SWEEP_DELAY = 600;

/**
 * One row of the list. The fight is kept with the number, so the row can work out its rewards by
 * itself.
 */
interface Sweep {
  /** Number of the sweep, from 1. */
  number: number;
  fight: GgzjBattleVo;
}

/** The rewards of one sweep. */
export class GgzjSaoDangRender extends SweptRow<Sweep> {
  protected refresh(): void {
    const { number, fight } = this.data;
    this.showRewards(getLanguage(1006116 /* 第{0}次扫荡 */, number), getRewards(fight.battle_reward));
  }
}

const GgzjSaoDangPanleSkin = skin(
  'GgzjSaoDangPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: MOST_SWEPT_HEIGHT + 174, textId: 1006105 /* 扫荡 */, close: 'closeBtn' },
    rowList('bar', 'list', { y: 52, height: MOST_SWEPT_HEIGHT, itemRenderer: () => GgzjSaoDangRender }),
    button('doneBtn', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
    button('enoughBtn', { x: 56, bottom: 28, width: 216, kind: 'second', textId: 1000002 /* 确定 */ }),
    button('againBtn', { x: 312, bottom: 28, width: 216, textId: 1006106 /* 再扫一次 */ }),
  ),
);

/** Sweeps a fight once or several times, and shows the rewards of each sweep. */
export class GgzjSaoDangPanle extends skinned(Dialog, GgzjSaoDangPanleSkin) {
  static get instance(): GgzjSaoDangPanle {
    return single(GgzjSaoDangPanle);
  }

  /**
   * doneBtn stands alone in the centre, while enoughBtn shares the bottom with againBtn. They bear
   * the same text and both end the dialog.
   */
  protected override closeParts = ['doneBtn', 'enoughBtn'];
  private fight!: GgzjBattleVo;
  private shown: Sweep[] = [];
  /** How many sweeps the player had left when the popup opened. */
  private most = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.againBtn.on(TAP, () => this.sweep(1));
    // The data outlives the popup, so an update that arrives while the popup has no parent is
    // ignored.
    this.hear(GgzjBattleData.instance, ['saodangUpdate'], () => this.parent && this.confirm());
  }

  /**
   * The order matters: forget() must run before sweep(), as confirm() measures the answer against
   * the counters. With both at 0, an answer that sets saodangNum to 3 counts as three sweeps.
   * offer() without arguments hides all three buttons until then.
   */
  override show(fight: GgzjBattleVo, times: number): void {
    super.show();
    this.fight = fight;
    this.shown = [];
    this.most = VipData.instance.getLastTime(Attempts.gauntlet);
    showSwept(this, this.shown, this.most);
    this.bar.scrollV = 0;
    this.offer();
    this.forget();
    this.sweep(times);
  }

  private sweep(times: number): void {
    MvcEventDispatcher.dispatch(UI_ID_GGZJBATTLE, new GgzjBattleSaoDangEvent({ lv: this.fight.id, num: times }));
  }

  /** Called when the server has swept the fight. */
  private confirm(): void {
    const gauntlet = GgzjBattleData.instance;
    // The number of sweeps since the last answer. If the total goes from 1 to 2 after another
    // single sweep, done is 1, not 2. The next line moves the mark up; without it, old sweeps
    // would be counted again.
    const done = gauntlet.saodangNum - gauntlet.saodangNum1;
    gauntlet.saodangNum1 = gauntlet.saodangNum;
    if (done === 1) {
      this.add();
      if (VipData.instance.getLastTime(Attempts.gauntlet) > 0) this.offer(this.enoughBtn, this.againBtn);
      else this.offer(this.doneBtn);
    } else if (done > 1) {
      this.shown = [];
      // For done = 3, rows appear after 600, 1200 and 1800 ms, and the button after 2400 ms.
      this.after(SWEEP_DELAY, () => this.reveal(done), 'reveal');
    }
  }

  /** Shows the sweeps one after another. */
  private reveal(left: number): void {
    if (left) {
      this.add();
      this.after(SWEEP_DELAY, () => this.reveal(left - 1), 'reveal');
    } else this.offer(this.doneBtn);
  }

  private add(): void {
    // Rows are numbered by their place in the list, so a repeated single sweep goes on with 2,
    // while a multiple sweep starts again from 1 because confirm() empties the list.
    this.shown.push({ number: this.shown.length + 1, fight: this.fight });
    showSwept(this, this.shown, this.most);
  }

  /** Shows only these buttons. */
  private offer(...buttons: object[]): void {
    for (const button of [this.doneBtn, this.enoughBtn, this.againBtn]) button.visible = buttons.includes(button);
  }

  private forget(): void {
    assign(GgzjBattleData.instance, { saodangNum: 0, saodangNum1: 0 });
  }

  protected override closed(): void {
    this.forget();
    // Changes a watched counter without giving it a meaning of its own; the new value tells
    // listeners that something has changed.
    GgzjBattleData.instance.cdChange++;
  }
}
