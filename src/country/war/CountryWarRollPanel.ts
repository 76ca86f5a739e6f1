/*
 * Lets the player pay for a new number and plays a dice effect when it arrives. A tap only
 * dispatches a CountryWarSeqEvent; the digits do not change until seqNum changes in
 * CountryWarData, which calls roll. The field shown remembers which number is on the dice, so that
 * show can draw it at once while roll animates only a real change. Both ways end in showNumber,
 * which also gives the touches back.
 */
import { some } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN, well } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { costLine } from '../../widgets/goods/price';
import { CountryWarData } from './CountryWarData';
import { CountryWarSeqEvent } from './CountryWarEvents';

const DICE = { x: 320, y: 496 };
/**
 * Sets how many wells and labels there are and how many digits are drawn. The loop in roll names
 * the labels 0, 1 and 2 itself, so it has to change together with this count.
 */
const DIGIT_COUNT = 3;

const CountryWarRollPanelSkin = skin(
  'CountryWarRollPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 400, title: 'title', textId: 1006511 /* 更换编号 */, close: 'closeBtn', hint: 'lb' },
    label('idx', { look: 'onPaper', x: 24, y: 54, width: 472, align: 'center', textId: 1006516 /* 我的编号 */ }),
    // The digits are numbered from right to left.
    each('well', DIGIT_COUNT, (k) => well({ x: 322 - 112 * k, y: 100, width: 88, height: 104 })),
    each('count', DIGIT_COUNT, (k) =>
      label({ look: 'heading', size: 64, x: 322 - 112 * k, y: 112, width: 88, align: 'center' }),
    ),
    label('note', { look: 'noteOnPaper', x: 24, y: 220, width: 472, align: 'center', textId: 1006518 /* 编号越小… */ }),
    costLine('gold', { x: 84, y: 294 }),
    button('btn', { x: 260, y: 276, width: 200, height: 76, kind: 'main', textId: 1006517 /* 抽取 */ }),
  ),
);

/** Shows the player's number on three dice. The smallest number fights first, and gold buys a new one. */
export class CountryWarRollPanel extends skinned(Dialog, CountryWarRollPanelSkin) {
  static get instance(): CountryWarRollPanel {
    return single(CountryWarRollPanel);
  }

  /** The number on the dice. The dice roll only when the number changes. */
  private shown = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(CountryWarData.instance, ['seqNum'], this.roll);
    this.btn.on(TAP, () => {
      // The price is read at the tap, from the same setting that show displays. Without enough
      // gold no event is dispatched, and the dice stay as they are.
      const price = tuned(Tuning.otherWarNumber);
      if (RoleData.instance.isGoldEnough(price)) {
        MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarSeqEvent());
      }
    });
  }

  override show(): void {
    // Set before anything is drawn, so the number that the player already has appears without a
    // roll.
    this.shown = CountryWarData.instance.seqNum;
    super.show();
    this.gold.show(some({ gold: tuned(Tuning.otherWarNumber) }));
    this.showNumber();
  }

  private roll(): void {
    const { seqNum } = CountryWarData.instance;
    // A notice that brings the same number again must not start the effect or hide the digits.
    if (seqNum === this.shown) return;
    this.shown = seqNum;
    for (const k of [0, 1, 2]) this[`count${k}`].visible = false;
    // Blocks the button and the rest of the panel while the dice roll, so that no second number
    // can be bought meanwhile. Only showNumber lifts this, when the effect is done or the dialog
    // is shown again.
    this.panel.touchChildren = false;
    EffectUtil.showEft('touzi', DICE.x, DICE.y, { done: () => this.showNumber() });
  }

  private showNumber(): void {
    this.panel.touchChildren = true;
    // Pads to three digits and keeps the last three: 7 becomes "007", and 1234 would become "234".
    // Reversed, 7 puts "7" in count0, the rightmost label, and "0" in the other two.
    const digits = String(this.shown).padStart(DIGIT_COUNT, '0').slice(-DIGIT_COUNT);
    for (const [k, digit] of [...digits].reverse().entries()) {
      assign(this[`count${k}`], { text: digit, visible: true });
    }
  }
}
