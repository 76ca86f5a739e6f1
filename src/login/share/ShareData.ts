import { Functions } from '../../config/functions';
import { UI_ID_SHARE } from '../../core/constants';
import { isOpen, tellFeatures } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RunningTime } from '../../core/time/RunningTime';
import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { BY_PAGE, CONFIRMED, Favours, SHARES, Steps } from './rules';
import { ShareUpdateEvent } from './ShareEvents';

/** What the server tells. The fields that end in `State` are one of `Steps`. */
export interface ShareState {
  shareNum: number;
  shareCd: number;
  shareCanTakeNum: number;
  shareExtTakeNum: number;
  attentionState: number;
  microEndState: number;
  verifyRealNameState: number;
}

const report = (kind: number) => MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareUpdateEvent({ idx: kind }));

/** Sharing, following, the small client and the real name, as far as the channel has them. */
export class ShareData extends Data.with({ update: 0, focusUpdate: 0 }) {
  static get instance(): ShareData {
    return single(ShareData);
  }

  shareNum = 0;
  private rest = new RunningTime('down');
  /** Rewards that wait: for shares, and for having shared often. */
  shareCanTakeNum = 0;
  shareExtTakeNum = 0;
  attentionState = 0;
  microEndState = 0;
  realNameState = 0;

  /** Whether something waits in the window's tabs. */
  canNote1 = false;
  canNote2 = false;
  canNote3 = false;
  canNote4 = false;
  /** What the main screen offers. */
  hasShareFun = false;
  hasFocusFun = false;
  hasMicroFun = false;
  hasRealNameFun = false;

  private sharing = 0;

  /** Seconds until another share counts. */
  get shareCd(): number {
    return this.rest.seconds;
  }
  set shareCd(seconds: number) {
    this.rest.seconds = seconds;
  }

  get canNote(): boolean {
    return this.canNote1 || this.canNote2 || this.canNote3 || this.canNote4;
  }
  get hasBtn(): boolean {
    return this.hasShareFun || this.hasFocusFun || this.hasMicroFun || this.hasRealNameFun;
  }

  override get update(): number {
    return super.update;
  }
  override set update(count: number) {
    this.derive();
    super.update = count;
  }

  private derive(): void {
    const { is_share, is_focus, has_micro_client, is_realverify } = Main.gameSettingData;
    const { shareNum, shareCd, attentionState, microEndState, realNameState } = this;
    const waits = this.shareCanTakeNum > 0 || this.shareExtTakeNum > 0;
    const more = shareNum < SHARES;
    this.canNote1 = is_share === BY_PAGE && (waits || (more && shareCd <= 0));
    this.canNote2 = is_focus === CONFIRMED && attentionState === Steps.due;
    this.canNote3 = has_micro_client === CONFIRMED && microEndState === Steps.due;
    this.canNote4 = is_realverify === CONFIRMED && realNameState === Steps.due;
    const isOffered = (setting: number, fun: number, goesOn: boolean) =>
      setting === BY_PAGE || (setting === CONFIRMED && isOpen(fun) && goesOn);
    this.hasShareFun = is_share === BY_PAGE && isOpen(Functions.sharing) && (more || waits);
    this.hasFocusFun = isOffered(is_focus, Functions.following, attentionState !== Steps.over);
    this.hasMicroFun = isOffered(
      has_micro_client,
      Functions.smallClient,
      microEndState !== Steps.over || Main.VERSION(Main.PF_OKA),
    );
    this.hasRealNameFun = isOffered(is_realverify, Functions.realName, realNameState !== Steps.over);
  }

  /** One channel reports a share before the player is back in the game, so the message waits for 3 seconds. */
  hearShared(): void {
    clock.cancel(this.sharing);
    if (Main.VERSION(Main.PF_KAV_MIN)) this.sharing = clock.after(3000, () => this.shareSuccess());
    else this.shareSuccess();
  }

  shareSuccess(): void {
    ErrorCode.addCode(100156 /* 分享成功 */);
    report(Favours.share);
  }
  focusSuccess(): void {
    ErrorCode.addCode(100157 /* 关注成功 */);
    report(Favours.follow);
  }
  realNameSuccess(): void {
    ErrorCode.addCode(100158 /* 实名认证成功 */);
    report(Favours.realName);
  }
  microSuccess(): void {
    report(Favours.smallClient);
    if (Main.VERSION(Main.PF_KAV)) tellFeatures('alert', getLanguage(1005411 /* 已从微端进入游戏… */), () => {}, false);
    else ErrorCode.addLanguage(getLanguage(1005418 /* 已从微端进入游戏… */));
  }

  /** The channel says whether the player follows it. */
  setFocus(state: number): void {
    if (this.attentionState === Steps.toDo && state === Steps.due) this.focusSuccess();
    else if (this.attentionState !== Steps.over) this.attentionState = state;
    this.focusUpdate++;
  }
}
