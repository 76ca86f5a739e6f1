/*
 * A small badge for a running bonus, with a light, a caption and the time left. `show` looks up
 * the period of a kind and keeps it as `data`, from which `refresh` draws the light and the
 * countdown and the tap takes its explanation. Without a period the badge is invisible.
 */
import { type BonusPeriod, HdAddData } from '../activity/periods/HdAddData';
import { getLanguage } from '../core/text/LanguageManager';
import { countDown, stopCountdown } from '../core/time/countdown';
import { TimeUtil } from '../core/time/TimeUtil';
import { ListRenderer } from '../core/ui/ListRenderer';
import { filling, well } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { RulePanel } from './dialogs/RulePanel';

/**
 * `x` is half of the skin's width of 108, so the two change together.
 */
const MIDDLE = { x: 54, y: 53 };

const HdAddTimeRenderSkin = skin(
  'HdAddTimeRenderSkin',
  { width: 108, height: 116, touchChildren: false },
  label({
    look: 'count',
    size: 24,
    x: 0,
    y: 54,
    width: 108,
    align: 'center',
    fit: true,
    textId: 1006803 /* 限时加成 */,
  }),
  well({ x: 2, y: 84, width: 104, height: 30 }, label('time', { look: 'gain', size: 22, ...filling(4) })),
);

/** Shows how long a bonus period still lasts. A tap explains the bonus. */
export class HdAddTimeRender extends skinned(ListRenderer<BonusPeriod | undefined>, HdAddTimeRenderSkin) {
  protected override isPlace = true;

  /**
   * The listener reads `data` at the tap, so one registration serves whichever period is shown
   * later.
   */
  constructor() {
    super();
    this.on(TAP, () => RulePanel.instance.show(0, 0, getLanguage(1006803 /* 限时加成 */), this.data?.intro));
  }

  /** Shows the period of that kind, if one runs. */
  show(kind: number): void {
    this.data = HdAddData.instance.getState1(kind);
    this.visible = !!this.data;
  }

  protected refresh(): void {
    UIUtil.showMcFlash(this, this.data ? 'huodongtexiaobiao' : '', { ...MIDDLE, name: 'bonus', index: 0 });
    // The old countdown must end first: without a period no new one takes its place.
    stopCountdown(this.time);
    if (this.data) countDown(this.time, this.data.endTime, { text: TimeUtil.formatDays });
  }
}
