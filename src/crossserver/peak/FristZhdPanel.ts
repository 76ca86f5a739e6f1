/*
 * Shows the reward track of the season as a scrolling column of steps beside a bar that is filled
 * up to the score. Opening the tab asks for the track, and taskInfoChange from FristZhdData then
 * makes the panel rebuild the steps, fill the bar and scroll to the step that matters now. The
 * other two notifications redraw the steps or the payment banner and leave the scroll position
 * alone. Bar and scroll target are counted in units of STEP_HEIGHT, so they match the rows as long
 * as a row and its gap add up to that height.
 */
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { Chests } from '../../config/chests';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, lacquer, MARGIN, paper, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, column, group, image, label, list, scroller } from '../../engine/kit';
import type { Scroller } from '../../engine/scroller';
import { skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { FristZhdData } from './FristZhdData';
import { FristZhdJfEvent } from './FristZhdEvents';
import { FristZhdRender, STEP_HEIGHT } from './FristZhdRender';
import { FristZhdTip } from './FristZhdTip';

/** Pixels from the top of the track to its first marker, where the bar begins. */
const FIRST_MARKER_Y = 64;
/** How many steps are in view when the list has reached its end. */
const LAST_SHOWN = 4;

/** Says above and below the track what its numbers are. */
const unit = (at: object) =>
  label({ look: 'noteOnPaper', x: 0, width: 70, align: 'center', textId: 1007949 /* 积分 */, ...at });

/**
 * The list's gap of 8 and the row height of STEP_HEIGHT - 8 make one step of 136 pixels. A row's
 * marker has its middle at 42 + 22 = 64, which is FIRST_MARKER_Y, so moving the marker in the row
 * means moving the bar here as well.
 */
const FristZhdPanelSkin = skin(
  'FristZhdPanelSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    'banner',
    { y: HEADER + 8, height: 124 },
    image('passSign', { source: '265_json.265_20', x: 8, y: 6, width: 112, height: 112, touchEnabled: false }),
    label('trackHint', {
      look: 'heading',
      size: 24,
      x: 130,
      y: 28,
      width: 262,
      lineSpacing: 6,
      touchEnabled: false,
    }),
    button('btn', { kind: 'pay', x: 404, y: 26, width: 196, height: 72 }),
  ),
  paper(
    { top: HEADER + 8 + 124 + MARGIN, bottom: TABS },
    scroller(
      'bar',
      { x: 16, top: 16, bottom: 16, width: 584, horizontal: false },
      group(
        'stepsGroup',
        { width: 584 },
        image('rotebg', { source: 'kit_json.track', x: 24, y: FIRST_MARKER_Y, width: 22 }),
        image('rote', { source: 'kit_json.fillGold', x: 28, y: FIRST_MARKER_Y, width: 14 }),
        list('list', { itemRenderer: () => FristZhdRender, layout: column({ vgap: 8 }) }),
        unit({ y: 14 }),
        unit({ bottom: 20 }),
      ),
    ),
  ),
);

/** The track. A higher best score of the season brings more rewards. */
export class FristZhdPanel extends skinned(UIPanel, FristZhdPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const peak = FristZhdData.instance;
    this.trackHint.text = getLanguage(1007929 /* 积分每上一阶 都… */);
    this.watch(peak, ['taskInfoChange'], this.update);
    this.watch(peak, ['rwupdate'], this.refreshSteps);
    this.watch(peak, ['shopupdate'], this.showPay);
    // The payment dialog opens while type is 0 or unset. Once the second row is paid, a tap on the
    // banner does nothing.
    for (const part of [this.banner, this.btn]) part.on(TAP, () => peak.type || FristZhdTip.instance.show());
    this.list.on(TAP, showTappedItem);
    // Stays hidden until the first taskInfoChange, because before it the list has no steps and the
    // bar no height.
    this.stepsGroup.visible = false;
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdJfEvent());
  }

  /**
   * The free track comes first and the paid one second. Callers take them apart by position, so
   * the order matters.
   */
  private get tracks() {
    return [Chests.season, Chests.seasonPass].map((type) => TaskBoxDefinition.instance.getVosByType(type));
  }

  private update(): void {
    const [free] = this.tracks;
    this.stepsGroup.visible = true;
    this.list.dataProvider = free;
    this.stepsGroup.height = free.length * STEP_HEIGHT;
    // A scroll still running from an earlier update would go on moving the view after the reset to
    // the top.
    stopTweens(this.bar);
    this.bar.scrollV = 0;
    this.fillBar();
    this.showPay();
    const target = this.stepToShow();
    // Target 0 needs no tween, since the view has just been put at the top.
    if (target) tween<Scroller>(this.bar).to({ scrollV: target * STEP_HEIGHT }, 100);
  }

  /** The first step with a reward to take, or else the last step whose rewards were all taken. */
  private stepToShow(): number {
    const { jifen, type, taskLvs, taskLvs1 } = FristZhdData.instance;
    const [free, paid] = this.tracks;
    // Pairs each list of taken ids with its track by position: taskLvs with the free one, taskLvs1
    // with the paid one.
    const [isClaimed, isPaidClaimed] = [taskLvs, taskLvs1].map(
      (taken, track) => (k: number) => taken.includes([free, paid][track][k]?.id),
    );
    // A reached step is due while its free reward is left, or, with the second row paid, while its
    // paid reward is left.
    const isDue = (k: number) => jifen >= free[k].value && (!isClaimed(k) || (type === 1 && !isPaidClaimed(k)));
    const due = free.findIndex((_, k) => isDue(k));
    const target = due >= 0 ? due : free.findLastIndex((_, k) => isClaimed(k) && isPaidClaimed(k));
    const end = free.length - LAST_SHOWN;
    // With 20 steps, end is 16: target 12 is scrolled to as it is, while target 18 becomes 15.5,
    // the end of the list. A target of -1, when no step was found, and the negative end of a very
    // short list both become 0.
    return Math.max(0, target <= end ? target : end - 0.5);
  }

  /** Fills the bar up to the score, marker by marker. */
  private fillBar(): void {
    const { jifen } = FristZhdData.instance;
    const [free] = this.tracks;
    // The bar runs from the first marker to the last, so it has one section fewer than there are
    // steps.
    const whole = STEP_HEIGHT * (free.length - 1);
    const next = free.findIndex(({ value }) => value > jifen);
    const from = free[next - 1]?.value ?? 0;
    // If the first markers stood at 100 and 200, a score of 150 would give next = 1 and from =
    // 100, so 136 * (0 + 0.5) = 68 pixels. Below the first marker next is 0 and so is the height;
    // past the last one next is -1 and the bar is full.
    const height = next < 0 ? whole : next && STEP_HEIGHT * (next - 1 + (jifen - from) / (free[next].value - from));
    this.rotebg.height = whole;
    this.rote.visible = height > 0;
    this.rote.height = height;
  }

  /**
   * Ends by redrawing the steps, because their locks and buttons depend on type as well.
   */
  private showPay(): void {
    const isPaid = FristZhdData.instance.type === 1;
    this.passSign.source = isPaid ? '265_json.265_19' : '265_json.265_20';
    this.btn.text = getLanguage(isPaid ? 1007952 /* 金奖已解锁 */ : 1007930 /* 解锁金奖 */);
    this.btn.enabled = !isPaid;
    this.refreshSteps();
  }

  /**
   * The steps read score and taken ids from FristZhdData while they draw, so they need a redraw
   * even though the list's own items are the same.
   */
  private refreshSteps(): void {
    this.list.dataProvider.refresh();
  }
}
