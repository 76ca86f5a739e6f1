import { cityRewardWaits, TargetData } from '../activity/targets/TargetData';
import { UIUtil } from '../core/util/UIUtil';
import type { Component } from '../engine/component';
import { RoleData } from '../player/RoleData';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

/** Stages at which it helps. */
const [FIRST, LAST] = [3, 35];
const NAME = 'pointer';
/** Where on a part the finger lies, of its size: the hand covers what is below it, and no other button. */
const [RIGHT, DOWN] = [0.8, 0.7];

/**
 * The hand that shows newcomers what to do next, one thing at a time: whoever was promised joins, then the reward is taken, then
 * comes the next fight.
 */
export class Pointer {
  private part?: Component;

  /** `map` may come later than the other parts. */
  constructor(
    private its: MainScenePanel,
    private map: () => Component | undefined,
  ) {
    const show = () => this.show();
    its.watch(RoleData.instance, ['passCnt', 'autoFight', 'dungeonId'], show);
    its.watch(GuideData.instance, ['isTrueupdate'], show);
    its.watch(TargetData.instance, ['taskUpdate', 'update'], show);
  }

  show(): void {
    const part = this.isHelpful ? this.next : undefined;
    if (this.part?.parent && this.part !== part) UIUtil.showMc(this.part.parent as Component, '', { name: NAME });
    this.part = part;
    if (!part) return;
    const { x, y, width, height, scaleX, scaleY } = part;
    const place = { x: x + width * scaleX * RIGHT, y: y + height * scaleY * DOWN, scale: 0.6 };
    UIUtil.showMc(part.parent as Component, 'guide_1', { name: NAME, ...place });
  }

  private get isHelpful(): boolean {
    const { dungeonId, autoFight } = RoleData.instance;
    return dungeonId >= FIRST && dungeonId <= LAST && !autoFight && !GuideData.instance.isTrue;
  }
  private get next(): Component | undefined {
    const { fireBtn, taskGroup, isTaskDone } = this.its;
    if (cityRewardWaits() && this.map()) return this.map();
    if (isTaskDone) return taskGroup;
    return fireBtn.visible ? fireBtn : undefined;
  }
}
