import { UI_ID_SHARE } from '../core/constants';
import { Data } from '../core/mvc/data';
import { MvcEvent, MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { clock } from '../engine/clock';
import { single } from '../engine/single';

/** The player has done what the channel gives a reward for. */
export class ShareUpdateEvent extends MvcEvent {
  static override readonly EVENT_ID = 'ShareUpdateEvent';
  /** 1 shared, 3 followed, 4 came by the small client, 5 gave the real name. */
  constructor(readonly kind: number) {
    super();
  }
}

const tell = (kind: number) => MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareUpdateEvent(kind));

/** Sharing and following, as far as the channel has them. */
export class ShareData extends Data.with({ update: 0, focusUpdate: 0 }) {
  static get instance(): ShareData {
    return single(ShareData);
  }

  /** Following: 0 not yet, 1 its reward waits, 2 done. */
  attentionState = 0;

  private sharing = 0;

  /** One channel tells of it before the player is back from sharing. */
  hearShared(): void {
    clock.cancel(this.sharing);
    if (Main.VERSION(Main.PF_KAV_MIN)) this.sharing = clock.after(3000, () => this.shareSuccess());
    else this.shareSuccess();
  }

  shareSuccess(): void {
    ErrorCode.addCode(100156);
    tell(1);
  }
  focusSuccess(): void {
    ErrorCode.addCode(100157);
    tell(3);
  }
  realNameSuccess(): void {
    ErrorCode.addCode(100158);
    tell(5);
  }
  microSuccess(): void {
    tell(4);
    ErrorCode.addLanguage(getLanguage(1005418));
  }

  /** The channel says whether the player follows it. */
  setFocus(state: number): void {
    if (this.attentionState === 0 && state === 1) this.focusSuccess();
    else if (this.attentionState !== 2) this.attentionState = state;
    this.focusUpdate++;
  }
}
