/*
 * Shows the ranking of the seats, with the leaders on a podium and the others in a list, and lets
 * the player like them and collect a reward for it. Both parts and the counters are drawn by
 * refresh from CrossServiceData whenever allUpdate or paihAll changes. Taps change no data here:
 * like and takeThanks check the limits and send events, and the screen follows when the data does.
 * The reward becomes due once the day's likes are used up, and can be taken once.
 */
import { getRewards } from '../../../config/formats/rewards';
import { tuned, tunedText } from '../../../config/loading/ConfigDefinition';
import { Tuning } from '../../../config/tuning';
import { UI_ID_CROSSSERVICE } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { lacquer, paper, SCREEN, scrollList, TABS, well } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { UIUtil } from '../../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../../engine/component';
import { image, label, richLabel } from '../../../engine/kit';
import { tile } from '../../../engine/layouts';
import { each, skin, skinned } from '../../../engine/skin';
import { ShowRewardPanel } from '../../../widgets/dialogs/ShowRewardPanel';
import { type ItemRecord, rewardCell } from '../../../widgets/goods/itemCells';
import { withValue } from '../../../widgets/withValue';
import { CrossServiceData, UNRANKED } from '../CrossServiceData';
import { CrossAllPHEvent, CrossAllPHRwEvent } from '../SeatEvents';
import { CrossAllPhRener, CrossAllPhRener1, LikeButton, podiumPlace } from './rankedClimbers';

const FOOT_HEIGHT = 66;
/** Places of the podium. The first one stands above the others. */
const places = [
  [220, 180],
  [14, 418],
  [220, 418],
  [426, 418],
];

/**
 * The podium views are named render0 to render3, one for each entry of places, and refresh finds
 * them by these names.
 */
const SeatRankingSkin = skin(
  'SeatRankingSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { top: 106, height: 78 },
    richLabel('placeNow', { look: 'note', x: 20, y: 14, width: 340, fit: true }),
    richLabel('best', { look: 'note', x: 20, y: 42, width: 340, fit: true }),
  ),
  each('render', places.length, (k) => podiumPlace({ x: places[k][0], y: places[k][1] })),
  paper(
    { top: 646, bottom: TABS + FOOT_HEIGHT + 6 },
    scrollList('bar', 'list', {
      x: 12,
      top: 14,
      bottom: 14,
      width: 592,
      itemRenderer: () => CrossAllPhRener,
      layout: tile({ cnum: 4, hgap: 4, vgap: 6 }),
    }),
  ),
  lacquer(
    { bottom: TABS + 2, height: FOOT_HEIGHT },
    rewardCell('cell', { x: 16, y: 6, scaleX: 0.6, scaleY: 0.6 }),
    image('lq', { source: 'kit_json.claimed', x: 14, y: 14, width: 60, height: 36, touchEnabled: false }),
    label('likes', { look: 'note', x: 88, y: 21, width: 380, fit: true }),
    well(
      { x: 508, y: 14, width: 92, height: 38 },
      label('btn', { look: 'gain', left: 4, right: 4, y: 5, align: 'center' }),
    ),
  ),
);

/** The players who held a seat at the end of the evening. The player can like a few of them each day. */
export class SeatRanking extends skinned(UIPanel, SeatRankingSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CrossServiceData.instance, ['allUpdate', 'paihAll'], this.refresh);
    this.cell.data = this.thanks;
    this.cell.on(TAP, () => this.takeThanks());
    // One listener serves the podium and the list, as taps on both bubble up to the panel. The tap
    // counts only if it hit the like button of a place that has a player; elsewhere on the row it
    // does nothing.
    this.on(TAP, ({ target }: Touch) => {
      const row = closest(target, CrossAllPhRener) ?? closest(target, CrossAllPhRener1);
      if (row?.data?.pid && closest(target, LikeButton)) this.like(row.data.rank);
    });
  }

  private get thanks(): ItemRecord {
    // The setting may list several rewards, but just the first one is shown in the cell and in the
    // preview.
    return getRewards(tunedText(Tuning.seatLikePay))[0];
  }
  private get most(): number {
    return tuned(Tuning.seatLikes);
  }
  private get isDue(): boolean {
    const { award, dzNum } = CrossServiceData.instance;
    // If the limit were 5, the reward would be due at 5 likes and not at 4, and no longer once
    // award is set.
    return !award && dzNum >= this.most;
  }

  private refresh(): void {
    const { rolePhList1, rolePhList, curRank, log_rank, dzNum, award } = CrossServiceData.instance;
    // A rank of 0 and a missing rank both read as UNRANKED.
    this.placeNow.runs = withValue(getLanguage(1007410 /* 当前名次 */), curRank || UNRANKED);
    this.best.runs = withValue(getLanguage(1007411 /* 历史最好 */), log_rank || UNRANKED);
    // Needs at most as many leaders as there are places, because a fifth would have no view to
    // show it. With fewer, the remaining views keep what they showed before.
    for (const [k, one] of rolePhList1.entries()) this[`render${k}`].show(one);
    this.list.dataProvider = rolePhList;
    this.likes.text = getLanguage(1007408 /* 每日为{0}人点… */, this.most);
    this.btn.text = `${dzNum}/${this.most}`;
    this.lq.visible = !!award;
    UIUtil.showMcFlash(this.cell, this.isDue ? 'xuanzhong' : '', { name: 'due', x: 45, y: 45, scale: 0.94 });
  }

  private like(num: number): void {
    // The event names the liked player by rank, not by pid. Once the likes are used up the player
    // gets a message, and no event is sent.
    if (CrossServiceData.instance.dzNum >= this.most) ErrorCode.addCode(Codes.noLikes);
    else MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllPHEvent({ num }));
  }

  private takeThanks(): void {
    // While the reward is not due, which includes the time after it was taken, the tap just shows
    // what it consists of.
    if (this.isDue) MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllPHRwEvent());
    else ShowRewardPanel.instance.show(this.thanks);
  }
}
