/*
 * Shows how often the player has shared, the wait until the next share and the two rewards: one
 * for single shares, one for reaching `SHARES`. The share button calls the channel, while the
 * claim buttons send a `ShareDrawEvent`; neither changes the numbers here. These come from
 * `ShareData`, and `refresh` turns them into lamps, notes and buttons when the tab is shown, while
 * a timer keeps the waiting time current.
 */
import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_SHARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { paperInner, SCREEN } from '../../core/ui/style';
import type { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { button, group, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { each, skin, skinned } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { SmallGoodRender } from '../../widgets/goods/itemCells';
import { showGuideThumb } from './guideThumb';
import { Favours, SHARES } from './rules';
import { ShareData } from './ShareData';
import { ShareDrawEvent } from './ShareEvents';
import { ShareTab, sheet } from './ShareTab';
import { ShareRewardDefinition } from './tables';

/** A reward under its heading. Below it there is a button that claims it, or a note that it isn't earned yet. */
const offer = <T extends string, L extends string, R extends string, N extends string, B extends string>(
  y: number,
  names: { title: T; caption: L; rewards: R; note: N; claim: B },
) =>
  paperInner(
    { y, height: 136 },
    label(names.title, { look: 'onPaper', x: 18, y: 16, width: 540, fit: true }),
    label(names.caption, { look: 'noteOnPaper', x: 18, y: 80 }),
    list(names.rewards, { x: 72, y: 70, itemRenderer: () => SmallGoodRender, layout: row({ hgap: 2 }) }),
    label(names.note, { look: 'noteOnPaper', right: 40, y: 80 }),
    button(names.claim, { right: 14, y: 58, width: 144, kind: 'claim' }),
  );

/**
 * The lamps lie over the free 56 pixels that `room` leaves in the hero's bubble. They stand 54
 * pixels apart and are 52 wide: the first at x 306, the second at 360, with a gap of 2. `refresh`
 * finds them by name, from `lamp0` on.
 */
const SharePanelSkin = skin(
  'SharePanelSkin',
  { ...SCREEN, touchThrough: true },
  sheet(
    { said: 'count', room: 56 },
    offer(16, { title: 'lb0', caption: 'lb1', rewards: 'list0', note: 'note0', claim: 'btn0' }),
    offer(162, { title: 'lb2', caption: 'lb3', rewards: 'list1', note: 'note1', claim: 'btn1' }),
    label('timeLb', { look: 'noteOnPaper', x: 28, y: 350, width: 300, fit: true }),
    button('shareBtn', { right: 16, y: 324, width: 240, height: 76 }),
  ),
  group(
    'lamps',
    { left: 0, right: 0, bottom: 786, height: 56 },
    each('lamp', SHARES, (k) => image({ x: 306 + k * 54, width: 52, height: 52 })),
  ),
);

/** Sharing: each share has a reward, and the fifth another one. */
export class SharePanel extends skinned(ShareTab, SharePanelSkin) {
  protected hero = 'hero1030';

  protected override childrenCreated(): void {
    super.childrenCreated();
    // “邀请朋友同游云川，每次都有谢礼” “分享满五次，再得一份厚礼” “奖励” “未达成”
    const texts = { lb0: 1005417, lb2: 1005405, lb1: 1005409, lb3: 1005409, note0: 1005406, note1: 1005406 } as const;
    // The keys are the names of labels in the skin. The cast restores the type that
    // `Object.entries` loses, so a key without a label still fails to compile.
    for (const [name, id] of Object.entries(texts)) this[name as keyof typeof texts].text = getLanguage(id);
    this.shareBtn.text = getLanguage(1005400 /* 立即分享 */);
    // The first list shows the reward of kind 1, sharing, and the second that of kind 2, sharing
    // often. A missing definition counts as an empty reward text.
    for (const [rewards, kind] of [[this.list0, 1] as const, [this.list1, 2] as const]) {
      rewards.dataProvider = getRewards(ShareRewardDefinition.instance.getVo(kind)?.reward ?? '');
    }
    this.shareBtn.on(TAP, () => {
      const { PF_WIL, PF_OKA2, PF_TIK } = Main;
      // One channel of this platform is told apart by its login name. `String` keeps the test from
      // failing when `pf` is missing.
      const isMovin = Main.VERSION(PF_TIK) && String(Main.loginVars.pf).includes('movin');
      if (Main.VERSION(PF_WIL, PF_OKA2) || isMovin) showGuideThumb('share');
      // Called in either case: the guide comes in addition to the channel's function, not in its
      // place.
      Main.startFun('share');
    });
    // The waiting counters fall in the reply of `ShareDrawCommand`, so the button keeps its look
    // until the server has answered.
    const claim = (kind: number) => MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareDrawEvent({ idx: kind }));
    this.btn0.on(TAP, () => claim(Favours.share));
    this.btn1.on(TAP, () => claim(Favours.shareOften));
  }

  override show(): void {
    super.show();
    // The countdown runs in `ShareData`; this timer just rewrites the label. It is started at
    // every showing because it belongs to the view and ends with it.
    this.tick(() => this.showTime());
    this.refresh();
  }

  private showTime(): void {
    const { shareCd, shareNum } = ShareData.instance;
    // After the last counted share no further one is to come, so the label stays empty even if the
    // countdown is still running.
    const waits = shareCd > 0 && shareNum < SHARES;
    this.timeLb.text = waits ? getLanguage(1005407 /* {0}后可再次分… */, TimeUtil.format(shareCd * SECOND)) : '';
  }

  private refresh(): void {
    const { shareNum, shareCanTakeNum, shareExtTakeNum } = ShareData.instance;
    const isFull = shareNum >= SHARES;
    // An empty tuned text falls back to `SHARES`. It affects the words alone: the lamps and
    // `isFull` use `SHARES` itself.
    this.count.text = getLanguage(1005408 /* 江湖路远，叫上朋… */, shareNum, tunedText(Tuning.sharesADay) || SHARES);
    // With 2 shares, `lamp0` and `lamp1` are lit and the rest unlit. More shares than lamps do no
    // harm, as the loop ends at `SHARES`.
    for (let k = 0; k < SHARES; k++) this[`lamp${k}`].source = `242_json.${k < shareNum ? 'lit' : 'unlit'}`;
    this.showTime();
    // Three cases: with a reward waiting the button can be pressed; with none waiting and shares
    // still open, the note takes its place; with none waiting and all shares done, the button
    // stays as a disabled “已领取”.
    this.btn0.visible = shareCanTakeNum > 0 || isFull;
    this.note0.visible = !this.btn0.visible;
    showClaim(this.btn0, shareCanTakeNum > 0);
    // The second reward depends on the number of shares alone. Before that the note stands here;
    // afterwards `shareExtTakeNum` tells a waiting reward from a claimed one.
    this.btn1.visible = isFull;
    this.note1.visible = !isFull;
    showClaim(this.btn1, shareExtTakeNum > 0);
  }
}

/**
 * Used for a button that may be visible without a reward waiting, in which case it reads as
 * claimed. The caller decides about visibility.
 */
function showClaim(button: Button, waits: boolean): void {
  button.enabled = waits;
  button.text = getLanguage(waits ? 1006001 /* 领取 */ : 1005321 /* 已领取 */);
}
