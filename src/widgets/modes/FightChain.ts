import { WarData } from '../../battle/WarData';
import { WarInfoEvent } from '../../battle/WarEvents';
import { CORE, SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { TimerUtil } from '../../core/time/TimerUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import type { Label } from '../../engine/label';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ChainTip } from './ChainTip';

/** Seconds in which the player can stop the next fight. */
const PAUSE_SECONDS = 2;

/**
 * Skipped fights that follow each other. After each victory there is a short pause in which the player can stop. The
 * window of the fights calls `nextFight` whenever it is updated, and `begin` when the player taps a fight:
 *
 *     class TowerChain extends FightChain {
 *       protected key = 'TowerPanelState';
 *       protected window = UI_ID_TONGQUETAI;
 *       protected warType = Wars.tower;
 *       protected next = () => TowerData.instance.nextFloor;
 *       protected show = () => TowerData.instance.update++;
 *     }
 *
 * The kind of fight has `stop: () => chain.stop()`, and calls `chain.leave()` after a defeat.
 */
export abstract class FightChain {
  /**
   * The device remembers under this key, for each player, whether fights should follow each other. With a 1 behind it,
   * the key tells whether the next fight is due.
   */
  protected abstract key: string;
  protected abstract window: string;
  protected abstract warType: number;
  /** The next fight, if one can begin now. */
  protected abstract next: () => number | undefined;
  /** Updates the window. */
  protected abstract show: () => void;
  private left = 0;
  private clock?: Label;

  /** Whether the player wants fights to follow each other. */
  get isOn(): boolean {
    return this.read('');
  }
  set isOn(isOn: boolean) {
    this.write('', isOn);
    this.isDue = false;
    if (!isOn) this.rest();
  }

  /** Whether a fight of the chain is going on, or the next one is about to begin. */
  get isDue(): boolean {
    return this.read('1');
  }
  set isDue(isDue: boolean) {
    this.write('1', isDue);
  }

  /**
   * Begins a fight that the player has tapped. With the switch on, it is skipped and others follow. Otherwise the
   * player watches it.
   */
  begin(fight: number): void {
    const { isOn } = this;
    this.isDue = isOn;
    assign(WarData.instance, { warType: this.warType, warMode: fight });
    if (isOn) MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
    else SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  /** If another fight is due, counts down to it in a label of the window. */
  nextFight(clock: Label): void {
    this.clock = clock;
    if (!this.isDue) {
      this.rest();
      return;
    }
    this.count(PAUSE_SECONDS);
    TimerUtil.addFun(this.tick);
    single(TowerTip).follow(this);
  }

  /** Ends the countdown. */
  rest(): void {
    TimerUtil.delFun(this.tick);
    if (this.clock) this.clock.visible = false;
    single(TowerTip).leave(this);
  }

  /** Called after a defeat, and when the player leaves the window. The next fight then needs a tap. */
  leave(): void {
    this.isDue = false;
    this.rest();
  }

  /** Called when the player stops the fights. */
  stop(): void {
    if (!this.isShown) return;
    this.isOn = false;
    this.show();
  }

  private tick = (): void => {
    const fight = this.isShown && this.isDue ? this.next() : undefined;
    if (fight === undefined) {
      this.isDue = false;
      this.rest();
    } else if (this.left > 0) this.count(this.left - 1);
    else {
      this.rest();
      this.begin(fight);
    }
  };

  private count(left: number): void {
    this.left = left;
    this.clock!.text = `${left}s`;
    this.clock!.visible = true;
  }

  private get isShown(): boolean {
    return UIManager.instance.hasModule(this.window);
  }
  private read(which: '' | '1'): boolean {
    return platform.storage.get(this.key + which + RoleData.instance.pid) === '1';
  }
  private write(which: '' | '1', isOn: boolean): void {
    platform.storage.set(this.key + which + RoleData.instance.pid, isOn ? '1' : '0');
  }
}

/** Tells that the next fight of a chain is about to begin. */
export class TowerTip extends ChainTip {
  private chain?: FightChain;

  follow(chain: FightChain): void {
    this.chain = chain;
    this.show();
  }
  leave(chain: FightChain): void {
    if (this.chain === chain) this.desThis();
  }
  desZhd(): void {
    this.chain?.stop();
    this.desThis();
  }
}
