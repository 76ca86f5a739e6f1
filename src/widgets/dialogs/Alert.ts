import { tellFeatures } from '../../core/feature';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { closeHint, cover, popupFrame } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, checkBox, group, label, richLabel } from '../../engine/kit';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from './Dialog';

const TOP = 76;
const WIDTH = 520;
/** What lies below the text. */
const FOOT = 150;
const LOWEST = 320;

export const AlertSkin = skin(
  'AlertSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: WIDTH, height: LOWEST, title: 'title', close: 'cancelBtn1' },
    richLabel('txt', {
      look: 'onPaper',
      x: 40,
      y: TOP,
      width: WIDTH - 80,
      lineSpacing: 4,
      align: 'center',
      verticalAlign: 'middle',
    }),
    // As wide as the screen, so that places in it are the screen's.
    group(
      'foot',
      { x: (WIDTH - 640) / 2, bottom: 0, width: 640, height: FOOT },
      checkBox('tip', { x: 225, y: 6, textLook: 'noteOnPaper' }),
      button('cancelBtn', { x: 125, y: 60, width: 130, kind: 'second' }),
      button('sureBtn', { y: 60, width: 130 }),
      label('timeLb', { look: 'warningOnPaper', y: 30, width: 130, align: 'center' }),
    ),
    closeHint('lb'),
  ),
);

interface AlertOptions {
  cancel?: () => void;
  /** Text with tags, in place of the plain one. */
  markup?: string;
  /** On the button that agrees. */
  sureText?: string;
  /** Off where there is nothing to choose. A tap beside the dialog still cancels. */
  canCancel?: boolean;
  /** Offers not to ask again today: then it agrees at once. */
  onceADay?: boolean;
  /** How long the player has to read before agreeing. */
  seconds?: number;
}

/** The day on which the player asked not to be asked again. */
const KEY = 'alert';
const today = () => TimeUtil.getTimeString(Date.now());

/** Asks the player to agree: `Alert.instance.show(text, () => buy())`. */
export class Alert extends skinned(Dialog, AlertSkin) {
  static get instance(): Alert {
    return single(Alert);
  }

  protected override closeParts = ['cancelBtn', 'cancelBtn1'];
  protected override texts = { cancelBtn: 1000003, title: 1000161, lb: 1000160, tip: 1005508 };
  private sure?: () => void;
  private cancel?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.sureBtn.on(TAP, this.agree, this);
    this.tip.on('change', (ticked: boolean) => platform.storage.set(KEY, ticked ? today() : ''));
  }

  override show(text: string, sure?: () => void, options: AlertOptions = {}): void {
    const { cancel, markup, sureText, canCancel = true, onceADay = false, seconds = 0 } = options;
    if (onceADay && platform.storage.get(KEY) === today()) {
      sure?.();
      return;
    }
    super.show();
    this.sure = sure;
    this.cancel = cancel;
    if (markup) this.txt.markup = markup;
    else this.txt.text = text;
    this.tip.visible = onceADay;
    this.tip.selected = false;
    this.cancelBtn.visible = this.cancelBtn1.visible = canCancel;
    this.sureBtn.x = this.timeLb.x = canCancel ? 385 : 255;
    this.sureBtn.text = sureText || getLanguage(1000002);
    this.panel.height = Math.max(LOWEST, TOP + this.txt.textHeight + FOOT + 10);
    this.txt.height = this.panel.height - TOP - FOOT;
    this.countDown(seconds > 0 ? seconds : -1);
    tellFeatures('guideStep', 127, 2);
  }

  protected override dismiss(): void {
    this.cancel?.();
    this.hide();
  }

  /** One edition asks before gold is spent; the others spend it. */
  showGoldTip(amount: number, action: () => void): void {
    if (Main.is_nak) this.show(getLanguage(1007041, amount), action);
    else action();
  }

  /** It can be agreed to a second after the label has come to 0. */
  private countDown(seconds: number): void {
    this.sureBtn.enabled = seconds < 0;
    this.timeLb.text = seconds < 0 ? '' : `${seconds}S`;
    if (seconds >= 0) this.after(1000, () => this.countDown(seconds - 1), 'countDown');
  }

  private agree(): void {
    this.hide();
    this.sure?.();
  }
}
