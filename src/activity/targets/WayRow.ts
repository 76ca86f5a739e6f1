/*
 * Draws one step on the road of chests and claims it. Each step pairs a free chest with an
 * optional paid one, and its look follows from four things in `TargetData`: the points, the two
 * lists of claimed chests, and the pass. `refresh()` turns these into states for the goods and
 * picks one of three parts for the right side: claim, unlock or done. Claiming sends an event,
 * while unlocking opens `TargetDailyTip`.
 */
import { UI_ID_TARGET } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, paperInner, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import { EnumShopState } from '../../shop/ShopData';
import { CommonItemRender, inState } from '../../widgets/goods/hubCells';
import { TargetDailyTip } from './TargetDailyTip';
import { TargetData } from './TargetData';
import { TargetTaskHydEvent } from './TargetEvents';
import type { TaskBoxVo } from './tables';

const CELL_SCALE = 0.86;

/** Goods in a chest: to come, claimed, or locked without the pass. */
class TargetDailyRender2 extends CommonItemRender {
  constructor() {
    super();
    assign(this, { scaleX: CELL_SCALE, scaleY: CELL_SCALE });
  }

  /**
   * The lock is set from the state that `inState` gave to the goods.
   */
  protected override refresh(): void {
    this.imgLock.visible = this.data.customState === EnumShopState.lock;
    super.refresh();
  }
}
const chestCell = part(TargetDailyRender2);

/**
 * `claimBtn` and `unlockBtn` lie on the same spot, and `both` lies over it too, so no more than
 * one of them may be visible. The track is 8 higher than the row and so reaches beyond its lower
 * edge, towards the next step.
 */
const TargetDailyRender1Skin = skin(
  'TargetDailyRender1Skin',
  { width: 584, height: 122 },
  image('track', { x: 34, y: 0, width: 12, height: 130, touchEnabled: false }),
  image('reached', { x: 4, y: 40, width: 72, height: 42, touchEnabled: false }),
  label('value', { look: 'count', size: 20, x: 8, y: 48, width: 64, align: 'center', fit: true, touchEnabled: false }),
  card('ground', { left: 84, right: 0 }),
  chestCell('free', { x: 94, y: 14 }),
  paperInner({ x: 188, y: 12, width: 236, height: 98, touchEnabled: false }),
  scrollList('paidBar', 'paid', {
    x: 196,
    y: 14,
    width: 222,
    height: 96,
    itemRenderer: () => TargetDailyRender2,
    layout: row({ hgap: 8 }),
  }),
  button('claimBtn', { x: 432, y: 32, width: 140, height: 60, kind: 'claim', textId: 1000166 /* 领取 */ }),
  button('unlockBtn', { x: 432, y: 32, width: 140, height: 60, kind: 'pay', textId: 1002535 /* 领取奖励 */ }),
  image('both', { source: 'kit_json.claimed', x: 446, y: 32, touchEnabled: false }),
);

/** A step of the road: the points that it needs, its free chest, and the chest for players with the pass. */
export class TargetDailyRender1 extends skinned(
  ListRenderer<{ free: TaskBoxVo; paid?: TaskBoxVo }>,
  TargetDailyRender1Skin,
) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.claimBtn.on(TAP, () => {
      // `enabled` stands for the points being reached, so a step that is still to come sends
      // nothing.
      if (!this.claimBtn.enabled) return;
      // The event carries the chest's `level`, whereas the claimed lists are searched by `id`. The
      // two must not be swapped.
      MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetTaskHydEvent({ id: this.data.free.level }));
    });
    this.unlockBtn.on(TAP, () => TargetDailyTip.instance.show());
  }

  protected refresh(): void {
    const { free, paid } = this.data;
    const { active, taskLvs, taskLvs1, hasPass } = TargetData.instance;
    // Exact points are enough: a step at 40 is reached with 40.
    const isReached = active >= free.value;
    const [hadFree, hadPaid] = [taskLvs.includes(free.id), !!paid && taskLvs1.includes(paid.id)];
    const { none, hav, lock } = EnumShopState;
    // The free chest has a single cell, so only its first goods are shown.
    [this.free.data] = inState(free.reward, hadFree ? hav : none);
    // Claimed goes before the pass: goods that were had stay marked as such, and only unclaimed
    // ones are locked without the pass.
    this.paid.dataProvider = inState(paid?.reward, hadPaid ? hav : hasPass ? none : lock);
    this.both.visible = hasPass && hadFree && hadPaid;
    this.unlockBtn.visible = !hasPass && hadFree && !hadPaid;
    // What is left after the other two cases. A player who claimed the free chest and got the pass
    // later sees this button again, for the paid chest.
    this.claimBtn.visible = !this.both.visible && !this.unlockBtn.visible;
    this.claimBtn.enabled = isReached;
    this.track.source = isReached ? '206_json.trackOn' : '206_json.trackOff';
    this.reached.source = isReached ? '206_json.206_1_20' : '206_json.206_1_21';
    this.value.text = free.value;
    this.value.strokeColor = isReached ? '#4b1e08' : '#080d4b';
  }
}
