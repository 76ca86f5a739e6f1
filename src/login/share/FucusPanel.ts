/*
 * Shows the reward for following the account, with one button that either starts the following or
 * claims the reward. What the button does depends on `attentionState` in `ShareData`: a due reward
 * goes out as a `ShareDrawEvent`, any other state opens the channel's way to follow. On
 * `PF_KAV_MIN` the tab also keeps asking the channel while the step is still to do, and
 * `focusUpdate` brings it back to `refresh`, which redraws the button and starts or ends the
 * asking.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { backButton, bandTitle, paperInner, SCREEN, veil } from '../../core/ui/style';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { showGuideThumb } from './guideThumb';
import { Favours, Steps } from './rules';
import { ShareData } from './ShareData';
import { ShareDrawEvent } from './ShareEvents';
import { ShareTab, sheet } from './ShareTab';
import { ShareRewardDefinition } from './tables';

const FucusPanelSkin = skin(
  'FucusPanelSkin',
  { ...SCREEN, touchThrough: true },
  sheet(
    { said: 'note' },
    bandTitle({ y: 24, width: 540, textId: 1011860 /* 关注奖励 */ }),
    paperInner(
      { y: 76, height: 176 },
      strip('bar', 'list', { x: 20, y: 42, width: 536, height: 100, itemRenderer: () => BossRWRender }),
    ),
    button('btn', { centerX: 0, y: 300, width: 240, height: 76 }),
  ),
  group(
    'reward',
    { ...SCREEN, visible: false },
    image({ source: '242_gz_png' }),
    veil({ y: 540, width: 560, textId: 1011863 /* 在频道首页点右上… */ }),
    backButton('backBtn', { x: 14, y: 16 }),
  ),
);

/** Captions of the button: there is something to do, a reward to claim, or nothing more. */
const words = [1005402 /* 关注 */, 1006001 /* 领取 */, 1005321 /* 已领取 */];
/** Seconds between two checks whether the player follows the account. */
const CHECK_SECONDS = 5;

/** Following the game's account on the channel. */
export class FucusPanel extends skinned(ShareTab, FucusPanelSkin) {
  protected hero = 'hero1050';
  private endPoll?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.note.text = getLanguage(1005413 /* 关注云川的消息，… */);
    this.list.dataProvider = getRewards(ShareRewardDefinition.instance.getVo(3)?.reward ?? '');
    // `setFocus` raises `focusUpdate` even when the state stays the same, so `refresh` must bear
    // being called repeatedly.
    this.hear(ShareData.instance, ['focusUpdate'], () => this.refresh());
    this.btn.on(TAP, this.act, this);
    this.backBtn.on(TAP, () => {
      this.reward.visible = false;
    });
  }

  override show(): void {
    super.show();
    // The handle of an earlier showing may still be set although its timer has ended with the
    // view. `poll` starts nothing while `endPoll` is set, so it has to be cleared before
    // `refresh`.
    this.stopPoll();
    // The channel's answer refreshes the tab.
    if (Main.VERSION(Main.PF_KAV_MIN)) Main.startFun('isvrFocus');
    this.refresh();
  }

  private refresh(): void {
    const { attentionState: state } = ShareData.instance;
    if (Main.VERSION(Main.PF_KAV_MIN) && state === Steps.toDo) this.poll();
    else this.stopPoll();
    // The state is the index into `words`, so the order of the captions has to follow the numbers
    // of `Steps`.
    this.btn.text =
      state === Steps.toDo && Main.VERSION(Main.PF_ZEB) ? getLanguage(1011862 /* 订阅 */) : getLanguage(words[state]);
    this.btn.enabled = state !== Steps.over;
  }

  private poll(): void {
    let seconds = 0;
    // `??=` evaluates its right side just when no handle is held, so repeated refreshes don't
    // stack timers.
    this.endPoll ??= this.tick(() => {
      // The count is compared before it goes up: the request goes out at counts 0, 5, 10 and so
      // on, the first one at the first tick.
      if (seconds++ % CHECK_SECONDS === 0) Main.startFun('isvrFocus');
    });
  }

  private stopPoll(): void {
    this.endPoll?.();
    this.endPoll = undefined;
  }

  private act(): void {
    if (ShareData.instance.attentionState === Steps.due) {
      MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareDrawEvent({ idx: Favours.follow }));
      return;
    }
    // Blocks a second tap for a moment, so that the channel isn't called twice. `enabled` stays
    // with `refresh`, which may change it meanwhile.
    this.btn.touchEnabled = false;
    // The view's own timer would stop when the player opens another tab.
    clock.after(1000, () => {
      this.btn.touchEnabled = true;
    });
    // Here the player gets the full-screen picture with instructions, which `backBtn` hides again;
    // the polling then notices the following.
    if (Main.VERSION(Main.PF_KAV_MIN)) this.reward.visible = true;
    else if (Main.VERSION(Main.PF_OKA3)) showGuideThumb('follow');
    else Main.startFun('focus');
  }
}
