/*
 * Shows a progress bar with up to five gifts that a player earns by the number of draws made in an
 * event. The steps come from a table, while the draws and the claimed states come from the shared
 * `ActivityData`, so nothing about progress is stored here. `show` fills the list and the bar, and
 * has to be called again when those data change. A tap either sends a claim event or opens a
 * preview, and the same two checks decide that, the flash on a gift, and whether a gift is due.
 */
import { Huodong2Definition, type Huodong2Vo } from '../../activity/chance/tables';
import { ActivityData } from '../../activity/hub/ActivityData';
import { ActivityDrawEvent } from '../../activity/hub/ActivityEvents';
import { getRewards } from '../../config/formats/rewards';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { lacquer } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label, list, progressBar, row } from '../../engine/kit';
import { part, setProps, skin, skinned, View } from '../../engine/skin';
import { ShowRwPanel } from '../dialogs/ShowRwPanel';
import { awardCell } from '../goods/itemCells';

/**
 * Also the maximum of the bar, so that each gift owns one unit of it. Five gifts of width 110 take
 * 550, close to the bar's 560.
 */
const GIFT_COUNT = 5;
const GIFT_WIDTH = 110;
const CELL_SCALE = 0.7;

const isClaimed = ({ shop_id, id }: Huodong2Vo): boolean => ActivityData.instance.getState(shop_id, id) === 1;
/**
 * An event without data counts as zero draws.
 */
const isReached = ({ shop_id, times }: Huodong2Vo): boolean =>
  (ActivityData.instance.actList[shop_id]?.useCnt ?? 0) >= times;
/**
 * Rows beyond the fifth are neither shown nor counted as due.
 */
const stepsOf = (hall: number): Huodong2Vo[] => Huodong2Definition.instance.getShopBuyType(hall).slice(0, GIFT_COUNT);

/** Whether a gift for the number of draws can be claimed. */
export const isMilestoneDue = (hall: number): boolean =>
  stepsOf(hall).some((step) => isReached(step) && !isClaimed(step));

class Milestone extends skinned(
  ListRenderer<Huodong2Vo>,
  skin(
    'MilestoneSkin',
    { width: GIFT_WIDTH, height: 106, touchChildren: false },
    awardCell('cell', { x: 23, y: 2, scaleX: CELL_SCALE, scaleY: CELL_SCALE }),
    image('linq', { source: 'kit_json.hook', x: 32, y: 12, width: 46, height: 46 }),
    label('times', { look: 'count', y: 78, width: GIFT_WIDTH, align: 'center' }),
  ),
) {
  timesText = 1004816 /* {0}次 */;

  protected refresh(): void {
    const { reward, times } = this.data;
    // Only the first reward gets a cell. A tap on an unreached or claimed gift previews the whole
    // reward.
    [this.cell.data] = getRewards(reward);
    this.times.text = getLanguage(this.timesText, times);
    this.linq.visible = isClaimed(this.data);
    const isDue = isReached(this.data) && !isClaimed(this.data);
    UIUtil.showMcFlash(this, isDue ? 'lqtx' : '', { name: 'due', x: 55, y: 34, scale: CELL_SCALE });
  }
}

const MilestonesSkin = skin(
  'MilestonesSkin',
  { width: 616, height: 122 },
  lacquer({ left: 0, right: 0, top: 0, bottom: 0 }),
  progressBar('rate', { x: 28, y: 73, width: 560, height: 16 }),
  list('gifts', { x: 32, y: 8, itemRenderer: Milestone, layout: row({ hgap: 0 }) }),
);

/** A bar with gifts for certain numbers of draws. A tap claims a gift if it is reached, or else shows it. */
export class Milestones extends skinned(View, MilestonesSkin) {
  protected override childrenCreated(): void {
    this.gifts.on(TAP, ({ target }: Touch) => {
      const step = closest(target, Milestone)?.data;
      // The tap may hit the list outside any gift.
      if (!step) return;
      const { shop_id: shopId, id: goodsId, reward } = step;
      if (isReached(step) && !isClaimed(step)) {
        MvcEventDispatcher.dispatch(CORE, new ActivityDrawEvent({ shopId, goodsId }));
      } else ShowRwPanel.instance.show(reward, { title: getLanguage(1004839 /* 奖励预览 */), isPreview: true });
    });
  }

  /** The id of the text below each gift. */
  set timesText(timesText: number) {
    // Each new cell gets the text id before it has data, so its first `refresh` already uses it.
    this.gifts.itemRenderer = () => setProps(new Milestone(), { timesText });
  }

  show(hall: number): void {
    const steps = stepsOf(hall);
    this.gifts.dataProvider = steps;
    const { useCnt = 0 } = ActivityData.instance.actList[hall] ?? {};
    // The gifts stand at equal distances, though the numbers of draws between them differ.
    const next = steps.findIndex(({ times }) => useCnt < times);
    // Zero before the first step, and also when all are reached, as the index is then negative.
    // The steps must be in rising order of `times`.
    const last = steps[next - 1]?.times ?? 0;
    // The share of the way to the next gift. With steps at 10, 20 and 50, 35 draws give (35 - 20)
    // / 30 = 0.5, and the bar stands at 2 + 0.5 - 0.5 = 2. At exactly 20 it stands at 1.5, the
    // middle of the second gift. The fixed 0.5 makes the final value exactly 5.
    const part = next < 0 ? 0.5 : (useCnt - last) / (steps[next].times - last);
    const reached = next < 0 ? GIFT_COUNT : next;
    // The bar begins half a distance before the first gift. It is full when the last one is reached.
    assign(this.rate, { maximum: GIFT_COUNT, value: reached ? reached + part - 0.5 : part / 2, text: '' });
  }
}
export const milestones = part(Milestones);
