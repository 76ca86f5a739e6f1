import { cityRewardWaits, TargetData } from '../activity/targets/TargetData';
import type { Component } from '../engine/component';
import { isBarred } from '../player/lineUp/riddles';
import { RoleData } from '../player/RoleData';
import { Advice } from '../widgets/bestStep';
import type { MainScenePanel } from './MainScenePanel';
import { areaOf } from './tutorial/aims';
import { GuideData } from './tutorial/GuideData';
import { Hand } from './tutorial/Hand';
import { isGrowthFirst, isPlaceWaiting, isPutOff } from './tutorial/waiting';

/** First and last stage at which the hand helps. */
const FIRST_STAGE = 2;
const LAST_STAGE = 35;
const HAND_SCALE = 0.6;

/**
 * The hand that shows new players what to do next, one thing at a time. A waiting hero joins, an empty place is filled,
 * the team grows, and the reward is taken. Then it shows automatic fights, until the player has tried them, and after
 * that the next fight.
 */
export class Pointer {
  private part?: Component;
  private hand?: Hand;
  private knowsAuto = false;

  /** `map` returns nothing until the map is there. */
  constructor(
    private screen: MainScenePanel,
    private map: () => Component | undefined,
  ) {
    const show = () => this.show();
    screen.watch(RoleData.instance, ['passCnt', 'autoFight', 'heldFights', 'dungeonId'], show);
    screen.watch(GuideData.instance, ['isTrueupdate', 'step', 'isPointing'], show);
    screen.watch(TargetData.instance, ['taskUpdate', 'update'], show);
    screen.watch(Advice.instance, ['update'], show);
  }

  show(): void {
    this.knowsAuto ||= RoleData.instance.autoFight;
    const part = this.isHelpful ? this.next : undefined;
    if (part === this.part && !this.hand?.destroyed) return;
    this.hide();
    this.part = part;
    if (part) this.pointAt(part);
  }
  /** Hides the hand when the part that it points at has gone, until the next target is known. */
  leave(part: Component): void {
    if (part === this.part) this.hide();
  }
  private hide(): void {
    this.hand?.destroy({ children: true });
    this.hand = this.part = undefined;
  }
  private pointAt(part: Component): void {
    const frame = areaOf(part);
    this.hand = (part.parent as Component).addChild(new Hand(HAND_SCALE));
    this.hand.shine(frame);
    this.hand.tap(frame);
  }

  private get isHelpful(): boolean {
    const { dungeonId, autoFight } = RoleData.instance;
    const { step, isPointing } = GuideData.instance;
    return (
      dungeonId >= FIRST_STAGE && dungeonId <= LAST_STAGE && !autoFight && !isPointing && (!step || isPutOff(step))
    );
  }
  private get next(): Component | undefined {
    const { autoBtn, fireBtn, stepGroup, taskGroup, isTaskDone } = this.screen;
    if (cityRewardWaits() && this.map()) return this.map();
    // If the next fight was lost, or would be lost without growth, growth comes first.
    if (stepGroup.visible && (isPlaceWaiting() || isGrowthFirst() || isBarred())) return stepGroup;
    if (isTaskDone) return taskGroup;
    // Automatic fights that pause go on by themselves.
    if (RoleData.instance.heldFights) return undefined;
    if (autoBtn.visible && !this.knowsAuto) return autoBtn;
    return fireBtn.visible ? fireBtn : undefined;
  }
}
