import { WarData } from '../../battle/WarData';
import { WarInfoEvent } from '../../battle/WarEvents';
import { CORE, SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimerUtil } from '../../core/time/TimerUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import { closest } from '../../engine/component';
import type { Label } from '../../engine/label';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { Module } from '../Module';
import { ChainTip } from './ChainTip';

/** Seconds in which the player can stop the next fight. */
const PAUSE_SECONDS = 2;

/** Why a chain has ended: texts that the player reads. */
const [STOPPED, LOST] = [1003336 /* 自动挑战已停止 */, 1003337 /* 这一战没能取胜，… */];

/**
 * Skipped fights that follow each other: each won one leads to the next, after a short pause in which the player can end
 * that. The window of the fights calls `goOn` whenever it shows how things stand, and `begin` for a tap on a fight:
 *
 *     class TowerChain extends FightChain {
 *       protected key = 'TowerPanelState';
 *       protected window = UI_ID_TONGQUETAI;
 *       protected warType = Wars.tower;
 *       protected next = () => TowerData.instance.nextFloor;
 *       protected show = () => TowerData.instance.update++;
 *     }
 *
 * The kind of fight says `stop: () => chain.stop()`, and after a lost one `chain.lost()`.
 */
export abstract class FightChain {
  /** The device remembers by it, for each player, whether fights follow each other; with a 1 behind, that one is due. */
  protected abstract key: string;
  protected abstract window: string;
  protected abstract warType: number;
  /** The fight that comes next, if there is one that may begin now. */
  protected abstract next: () => number | undefined;
  /** Lets the window show how things stand. */
  protected abstract show: () => void;
  private left = 0;
  private clock?: Label;

  /** The player's switch. */
  get isOn(): boolean {
    return this.read('');
  }
  set isOn(isOn: boolean) {
    this.write('', isOn);
    this.isDue = false;
    if (!isOn) this.rest();
  }

  /** A fight of the chain goes on, or the next one waits for its moment. */
  get isDue(): boolean {
    return this.read('1');
  }
  set isDue(isDue: boolean) {
    this.write('1', isDue);
  }

  /** The player begins a fight: the first of a chain, or one to look at. */
  begin(fight: number): void {
    const { isOn } = this;
    this.isDue = isOn;
    assign(WarData.instance, { warType: this.warType, warMode: fight });
    if (isOn) MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
    else SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  /** Counts down to the next fight if one is due, in a label of the window. */
  goOn(clock: Label): void {
    this.clock = clock;
    if (!this.isDue) {
      this.rest();
      return;
    }
    this.count(PAUSE_SECONDS);
    TimerUtil.addFun(this.tick);
    single(TowerTip).follow(this, closest(clock, Module)!);
  }

  /** Ends the countdown. */
  rest(): void {
    TimerUtil.delFun(this.tick);
    if (this.clock) this.clock.visible = false;
    single(TowerTip).leave(this);
  }

  /** The player has left the window: what comes next there begins with a tap. */
  leave(): void {
    this.isDue = false;
    this.rest();
  }

  /** The player has had enough. Where a defeat has just ended the chain, that was said. */
  stop(): void {
    if (!this.isShown || !this.isDue) return;
    this.isOn = false;
    this.tell(STOPPED);
    this.show();
  }

  /** The fight was lost: the switch stays as it is. */
  lost(): void {
    if (!this.isDue) return;
    this.leave();
    this.tell(LOST);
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
  private tell(why: number): void {
    ErrorCode.addLanguage(getLanguage(why));
  }
  private read(which: '' | '1'): boolean {
    return platform.storage.get(this.key + which + RoleData.instance.pid) === '1';
  }
  private write(which: '' | '1', isOn: boolean): void {
    platform.storage.set(this.key + which + RoleData.instance.pid, isOn ? '1' : '0');
  }
}

/** The next fight of a chain is about to begin. */
export class TowerTip extends ChainTip {
  private chain?: FightChain;

  follow(chain: FightChain, screen: Module): void {
    this.chain = chain;
    this.show(screen);
  }
  leave(chain: FightChain): void {
    if (this.chain === chain) this.desThis();
  }
  desZhd(): void {
    this.chain?.stop();
    this.desThis();
  }
}
