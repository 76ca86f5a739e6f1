import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { RunningTime } from '../../core/time/RunningTime';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { HDZaiXianDefinition } from './tables';

/** The client counts the time by itself up to these seconds. For longer times it needs the server. */
const MOST_COUNTED_SECONDS = 120 * 60;

/** Rewards for the time that the player spends in the game today. */
export class HDZaiXianData extends Data.with({ update: 0, lingQupdate: 0 }) {
  static get instance(): HDZaiXianData {
    return single(HDZaiXianData);
  }

  private played = new RunningTime('up');
  private toldSeconds = 0;
  /** Rewards that were claimed. */
  lingQuList: number[] = [];

  /** Takes the time from the server. From then on the client counts it. */
  setTime(seconds: number, claimed: number[]): void {
    this.time = seconds;
    this.lingQuList = claimed;
    this.update++;
  }

  /** Seconds that the player has been online today. */
  get time(): number {
    return Math.min(this.played.seconds, Math.max(this.toldSeconds, MOST_COUNTED_SECONDS));
  }
  set time(seconds: number) {
    this.played.seconds = this.toldSeconds = seconds;
  }

  getzaixianId(id: number): boolean {
    return this.lingQuList.includes(id);
  }
  /** Whether a reward can be claimed. The red dots ask again when the next one is due. */
  setNote(): boolean {
    const open = HDZaiXianDefinition.instance.rows.filter(({ id }) => !this.getzaixianId(id));
    const left = Math.min(...open.map(({ time }) => 60 * time - this.time));
    HongDianData.instance.refreshAfter(left * SECOND);
    return left <= 0;
  }
}
