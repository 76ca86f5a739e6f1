import { Dialog } from '../core/ui/Dialog';
import { UIManager } from '../core/ui/UIManager';
import { Module } from './Module';

const SHOWN_TIME = 3000;
/** Milliseconds between two checks whether the player has left the page. */
const CHECK_INTERVAL = 100;

const pageNow = (): string => `${UIManager.instance.top}.${Module.curIdx}`;

/** Base of notices that lie over a window's page for a moment. They take no taps, and go as soon as the player does. */
export abstract class PassingNotice extends Dialog {
  override show(..._args: any[]): void {
    super.show();
    const page = pageNow();
    this.after(SHOWN_TIME, () => this.hide());
    this.repeat(CHECK_INTERVAL, () => page !== pageNow() && this.hide(), 'look');
  }
}
