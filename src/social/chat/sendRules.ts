import { ActivityData } from '../../activity/hub/ActivityData';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RunningTime } from '../../core/time/RunningTime';
import { ServerClock } from '../../core/time/ServerClock';
import type { UIComponent } from '../../core/ui/UIComponent';
import type { Button } from '../../engine/button';
import type { Label } from '../../engine/label';
import { platform } from '../../engine/platform';
import { SECOND } from '../../engine/units';
import { LoginData } from '../../login/LoginData';

const SAID_BEFORE = 100266 /* 刚刚才说过同样的… */;

/**
 * Kinds of messages that mustn't be repeated at once. The first string is the ending of the keys under which the device
 * keeps the last message and its time. After a message, the kinds with the other endings can be repeated again.
 */
const kinds = {
  text: ['', '3', '4'],
  phrase: ['3', '', '4'],
  emoji: ['4', '', '3'],
  privateText: ['1', '2'],
  privateEmoji: ['2', '1'],
} satisfies Record<string, string[]>;

const time = (ending: string) => `LiaotianTime${ending}`;
const content = (ending: string) => `LiaotianNeirong${ending}`;

/**
 * Whether the player may send this message now. If so, the device remembers the message. If not, the player is told
 * why.
 */
export function maySay(how: keyof typeof kinds, what: string | number): boolean {
  const [needed, seconds] = [Tuning.chatRecharge, Tuning.chatRepeat].map(tuned);
  if (ActivityData.instance.allMonery < needed) {
    ErrorCode.addCode(0, getLanguage(1003626 /* 累计充值达到{0… */, needed));
    return false;
  }
  const [ending, ...others] = kinds[how];
  const { storage } = platform;
  const { mvcTime } = ServerClock.instance;
  const last = storage.get(time(ending));
  if (last && (mvcTime - Number(last)) / SECOND < seconds && storage.get(content(ending)) === String(what)) {
    ErrorCode.addCode(SAID_BEFORE);
    return false;
  }
  storage.set(time(ending), String(mvcTime));
  storage.set(content(ending), String(what));
  for (const other of others) storage.set(time(other), '0');
  return true;
}

/** Lets some channels check a text before it is sent. On other channels, it is sent at once. */
export class TextCheck {
  private text = '';

  /** `where` is 1 for the world channel, 2 for private messages, 3 for names. */
  constructor(
    private view: UIComponent,
    private where: 1 | 2 | 3,
    private send: (text: string) => void,
  ) {
    view.watch(LoginData.instance, ['checkChange'], () => this.passed());
  }

  /** Hands the text over to the channel's page. Returns false if the channel checks no texts. */
  takes(text: string): boolean {
    const isNak = this.where !== 2 && ['M', 'G'].includes(globalThis.NAKpf ?? '');
    if (!isNak && !Main.VERSION(Main.PF_KAV_MIN)) return false;
    this.text = text;
    LoginData.instance.txtType = this.where;
    Main.startFun('vrMsgSecCheck', text);
    return true;
  }

  private passed(): void {
    if (LoginData.instance.txtType !== this.where || !this.text || !this.view.parent) return;
    this.send(this.text);
    this.text = '';
  }
}

/** The pause after each message. A label counts 3, 2, 1, 0 in place of the button's text. */
export class Pause {
  private wait = new RunningTime('down');
  private end?: () => void;

  constructor(
    private view: UIComponent,
    private label: Label,
    private button: Button,
  ) {}

  get runs(): boolean {
    return this.label.visible;
  }

  begin(): void {
    this.stop();
    this.wait.seconds = 4;
    const count = () => {
      this.label.text = this.wait.seconds - 1;
      if (!this.wait.seconds) this.stop();
    };
    this.label.visible = true;
    this.button.caption.visible = false;
    this.end = this.view.tick(count);
    count();
  }

  stop(): void {
    this.end?.();
    this.label.visible = false;
    this.button.caption.visible = true;
  }
}
