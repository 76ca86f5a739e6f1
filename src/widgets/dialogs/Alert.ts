import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, checkBox, label, richLabel } from '../../engine/kit';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

const TEXT_TOP = 64;
/** Heights of the parts below the text: the buttons, and the box "don't ask again". */
const BUTTONS_HEIGHT = 118;
const TIP_HEIGHT = 60;
const LEAST_HEIGHT = 300;
/** The x of the button that agrees: alone, and beside the other one. */
const SURE = { alone: 152, beside: 268 };

const AlertSkin = skin(
  'AlertSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: LEAST_HEIGHT, textId: 1000161 /* 提示 */, close: 'cancelBtn1', hint: 'lb' },
    richLabel('txt', {
      look: 'onPaper',
      x: 40,
      y: TEXT_TOP,
      width: 440,
      lineSpacing: 8,
      align: 'center',
      verticalAlign: 'middle',
    }),
    checkBox('tip', { x: 140, bottom: BUTTONS_HEIGHT + 4, look: 'noteOnPaper', textId: 1005508 /* 今日不再提示 */ }),
    button('cancelBtn', { x: 36, bottom: 34, width: 216, height: 72, kind: 'second', textId: 1000003 /* 取消 */ }),
    button('sureBtn', { bottom: 34, width: 216, height: 72, textId: 1000002 /* 确定 */ }),
    label('timeLb', { look: 'warningOnPaper', bottom: BUTTONS_HEIGHT, width: 216, align: 'center' }),
  ),
);

interface AlertOptions {
  cancel?: () => void;
  /** Whether the text has tags. */
  hasTags?: boolean;
  /** False hides the button that cancels. A tap beside the dialog still cancels. */
  canCancel?: boolean;
  /** Shows a box "don't ask again today". If the player has ticked it, the question counts as agreed. */
  onceADay?: boolean;
  /** Seconds that the player has to wait before agreeing. */
  seconds?: number;
}

/** The device keeps the day on which the player has ticked "don't ask again" under this key. */
const SETTING = 'alert';
const today = () => TimeUtil.getTimeString(Date.now());

/**
 * The text, or a function that makes it from prices and counts. The function returns undefined if the question isn't
 * needed any more.
 */
type Question = string | (() => string | undefined);
const textOf = (question: Question) => (typeof question === 'string' ? question : question());

/**
 * Asks the player to agree: `Alert.instance.show(text, () => buy())`. If the text has changed by the time of the tap,
 * nothing happens, as players only agree to what they have read. A further question takes the place of the first one.
 */
export class Alert extends skinned(Dialog, AlertSkin) {
  static get instance(): Alert {
    return single(Alert);
  }

  override readonly isQuestion = true;
  protected override closeParts = ['cancelBtn'];
  private question: Question = '';
  private asked = '';
  private sure?: () => void;
  private cancel?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.sureBtn.on(TAP, this.agree, this);
    this.tip.on('change', (ticked: boolean) => platform.storage.set(SETTING, ticked ? today() : ''));
  }

  override show(question: Question, sure?: () => void, options: AlertOptions = {}): void {
    const text = textOf(question);
    if (text === undefined) return;
    const { cancel, hasTags, canCancel = true, onceADay = false, seconds = 0 } = options;
    if (onceADay && platform.storage.get(SETTING) === today()) {
      sure?.();
      return;
    }
    super.show();
    this.question = question;
    this.asked = text;
    this.sure = sure;
    this.cancel = cancel;
    if (hasTags) this.txt.markup = text;
    else this.txt.text = text;
    this.tip.visible = onceADay;
    this.tip.selected = false;
    this.cancelBtn.visible = canCancel;
    this.sureBtn.x = this.timeLb.x = canCancel ? SURE.beside : SURE.alone;
    const foot = BUTTONS_HEIGHT + (onceADay || seconds > 0 ? TIP_HEIGHT : 20);
    this.panel.height = Math.max(LEAST_HEIGHT, TEXT_TOP + this.txt.textHeight + foot);
    this.txt.height = this.panel.height - TEXT_TOP - foot;
    this.countDown(seconds > 0 ? seconds : -1);
    tellFeatures('guideStep', Guides.realm, 2);
  }

  protected override dismiss(): void {
    const { cancel } = this;
    this.hide();
    cancel?.();
  }

  /** Asks before gold is spent. Only one edition of the game does so; others spend it at once. */
  showGoldTip(price: () => number, action: () => void, question = 1007041 /* 要花费{0}元宝… */): void {
    if (Main.is_nak) this.show(() => getLanguage(question, price()), action);
    else action();
  }

  /** Counts the seconds down. The button works one second after the label has reached 0. */
  private countDown(seconds: number): void {
    this.sureBtn.enabled = seconds < 0;
    this.timeLb.text = seconds < 0 ? '' : `${seconds}S`;
    if (seconds >= 0) this.after(1000, () => this.countDown(seconds - 1), 'countDown');
  }

  private agree(): void {
    const { sure, question, asked } = this;
    this.hide();
    if (textOf(question) === asked) sure?.();
    else ErrorCode.addCode(Codes.changed);
  }
}
