/*
 * Draws one step of the reward track with its marker, segment, free rewards and paid reward. The
 * step's table row gives the score to reach and the free rewards, the matching paid row is looked
 * up from its id, and FristZhdData tells what is reached, taken and paid for. From these, refresh
 * picks the background, the marks on the rewards and which button is shown. Taps send a claim or
 * open the payment dialog and change nothing in the row, which waits for its next refresh.
 */
import { TaskBoxDefinition, type TaskBoxVo } from '../../activity/targets/tables';
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { cards, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { Image } from '../../engine/image';
import { button, image, label, row } from '../../engine/kit';
import { part, setProps, skin, skinned } from '../../engine/skin';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { FristZhdData } from './FristZhdData';
import { FristZhdJfEvent1 } from './FristZhdEvents';
import { FristZhdTip } from './FristZhdTip';
import { fristZhdDefinition } from './tables';

/** Height of a step of the track, with the gap below it. */
export const STEP_HEIGHT = 136;
/** Stands on the button that claims, and on the one that leads to the second row. */
const CLAIM = 1002535 /* 领取奖励 */;
const CELL_SCALE = 0.8;
/**
 * The overlays start hidden and let touches through, so that a tap still reaches the reward below.
 */
const quiet = { visible: false, touchEnabled: false };

/** A reward of the track: free to take, taken, or locked until the second row is paid. */
class FristZhdRender1 extends BossRWRender {
  private taken = setProps(new Image(), { source: 'kit_json.shade', x: 4, y: 4, width: 82, height: 82, ...quiet });
  private tick = setProps(new Image(), { source: '265_json.tick', x: 19, y: 21, ...quiet });
  private lock = setProps(new Image(), { source: 'kit_json.lock', x: 62, y: -10, width: 34, height: 40, ...quiet });

  constructor() {
    super();
    this.scale.set(CELL_SCALE);
  }

  /**
   * Adds the overlays at each call, so that they end up above what the cell has drawn for its
   * reward. Since cells are used again for other steps, each mark sets both the shade with its
   * tick and the lock.
   */
  set mark(mark: 'none' | 'taken' | 'locked') {
    this.addChild(this.taken, this.tick, this.lock);
    this.taken.visible = this.tick.visible = mark === 'taken';
    this.taken.alpha = 0.6;
    this.lock.visible = mark === 'locked';
  }
}

/**
 * Both buttons lie in the same place, and refresh shows one of them at most. The height leaves 8
 * pixels of STEP_HEIGHT for the gap between rows.
 */
const FristZhdRenderSkin = skin(
  'FristZhdRenderSkin',
  { width: 584, height: STEP_HEIGHT - 8 },
  image('marker', { x: 0, y: 42, width: 70, height: 44 }),
  label('points', { look: 'count', size: 20, x: 2, y: 52, width: 56, align: 'center', fit: true }),
  image('ground', { x: 80, width: 504, height: STEP_HEIGHT - 8 }),
  image('badge', { x: 88, y: 12, width: 84, height: 74, touchEnabled: false }),
  label('segmentLb', { look: 'noteOnPaper', x: 84, y: 92, width: 92, align: 'center', fit: true }),
  scrollList('bar', 'list', {
    x: 182,
    y: 15,
    width: 166,
    height: 100,
    itemRenderer: () => FristZhdRender1,
    layout: row({ hgap: 9, padding: { left: 6, top: 14 } }),
  }),
  part(FristZhdRender1)('bossrw', { x: 353, y: 29 }),
  button('claimBtn', { x: 446, y: 32, width: 130, kind: 'claim', textId: CLAIM }),
  button('unlockBtn', { x: 446, y: 32, width: 130, kind: 'pay', textId: CLAIM }),
);

/** A step of the track: its free chest, and the paid one. */
export class FristZhdRender extends skinned(ListRenderer<TaskBoxVo>, FristZhdRenderSkin) {
  protected override childrenCreated(): void {
    this.claimBtn.on(TAP, () => {
      // Reads the data at the tap, because the row may show another step by then than when it was
      // created.
      MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdJfEvent1({ num: this.data.level }));
    });
    this.unlockBtn.on(TAP, () => FristZhdTip.instance.show());
  }

  protected refresh(): void {
    const { jifen, type, taskLvs, taskLvs1 } = FristZhdData.instance;
    const { id, value, reward } = this.data;
    // The last two digits of an id count the steps from 1, so id 105 leads to index 4, the fifth
    // paid row. This needs the paid type to be the free type plus 1 and its rows to be in step
    // order.
    const paid = TaskBoxDefinition.instance.getVosByType(this.data.type + 1)[(id % 100) - 1];
    const [isClaimed, isPaidClaimed] = [taskLvs.includes(id), taskLvs1.includes(paid?.id)];
    const isReached = jifen >= value;
    // A step without a paid counterpart is done as soon as its free reward is taken.
    const isDone = isClaimed && (isPaidClaimed || !paid);

    this.marker.source = isReached ? '265_json.reached' : '265_json.ahead';
    this.points.text = value;
    const segment = fristZhdDefinition.instance.getVo1(value);
    this.badge.source = segment && `265_json.${segment.picture}`;
    this.segmentLb.text = segment?.segment_name;

    // Before payment, a step whose free reward is taken offers the second row instead of a claim.
    // After payment the claim button stays until the paid reward is taken too, and a finished step
    // has neither button.
    const sells = !type && isClaimed && !isDone;
    this.unlockBtn.visible = sells;
    this.claimBtn.visible = !sells && !isDone;
    this.claimBtn.enabled = isReached;
    // Taken goes before reached, so a step with its free reward taken looks done even if the paid
    // one is left.
    this.ground.source = isClaimed ? cards.done : isReached ? cards.chosen : cards.open;

    // The paid side has a single cell, so it shows the first reward of the paid row.
    const [special] = getRewards(paid?.reward);
    if (special) this.bossrw.data = special;
    // A taken reward keeps its tick whatever type says; the lock is for rewards not taken while
    // the second row is unpaid.
    this.bossrw.mark = isPaidClaimed ? 'taken' : type ? 'none' : 'locked';
    this.list.dataProvider = getRewards(reward);
    // Follows the new dataProvider, because the marks belong on the cells of this step's rewards.
    for (const cell of this.list.cellsOf(FristZhdRender1)) cell.mark = isClaimed ? 'taken' : 'none';
  }
}
