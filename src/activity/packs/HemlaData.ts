import { numbersIn } from '../../config/formats/entries';
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ENVELOPE_DAYS } from './rules';

// Red envelopes. They bring money for signing in, in cents, which is paid out in three stages. Days with a victory
// bring a little more.

export const signedMoney = (day: number): number => tuned(Tuning.envelopeSigning[day - 1]);
export const wonMoney = (day: number): number => tuned(Tuning.envelopeVictory[day - 1]);
export const yuan = (cents: number): number => cents / 100;

/** `update` goes up with the envelopes, `update1` with the money for victories. */
export class HemlaData extends Data.with({ update: 0, update1: 0 }) {
  static get instance(): HemlaData {
    return single(HemlaData);
  }

  /** Days on which the player has signed in, stages that were paid out, and the money that is left. */
  qdaoDays: number[] = [];
  qianList: Record<number, number> = {};
  qianNum = 0;
  nameList: string[] = [];
  day1 = 0;
  /** Days with a victory, and whether today's money was paid out. */
  qdaoDays1: number[] = [];
  nameList1: string[] = [];
  day2 = 0;
  qianTixian = false;

  /**
   * What the player would get by a payout now. It includes the stage for the signed days and all earlier ones that
   * weren't paid out. `goal` is the campaign's stage that the player needs for it.
   */
  get payout(): { stage: number; money: number; goal: number; isPaid: boolean } | undefined {
    const k = numbersIn(tunedText(Tuning.envelopeDays)).findIndex((last) => this.qdaoDays.length <= last);
    if (k < 0) return undefined;
    const open = Tuning.envelopeMoney.filter((_, stage) => stage <= k && !this.qianList[stage + 1]);
    const money = open.reduce((sum, id) => sum + tuned(id), 0);
    return { stage: k + 1, money, goal: numbersIn(tunedText(Tuning.envelopeGoals))[k], isPaid: !!this.qianList[k + 1] };
  }
  /** Whether there can be another payout: some stage is open, and enough days are signed or still to come. */
  get mayPay(): boolean {
    const last = Math.max(...numbersIn(tunedText(Tuning.envelopeDays)));
    const isAllPaid = Tuning.envelopeMoney.every((_, stage) => this.qianList[stage + 1]);
    return !isAllPaid && (this.day1 <= ENVELOPE_DAYS || this.qdaoDays.length >= last);
  }
  get canPay(): boolean {
    const { payout } = this;
    return !!payout && !payout.isPaid && this.qianNum >= payout.money && RoleData.instance.dungeonId >= payout.goal;
  }
  /** Whether the player can open today's envelope. */
  get canSign(): boolean {
    return this.day1 <= ENVELOPE_DAYS && !this.qdaoDays.includes(this.day1);
  }
  get isWon(): boolean {
    return this.qdaoDays1.includes(this.day2);
  }
}

/** The money that the player has just received, in cents. */
export class HemlaNews extends Data.with({ money: 0 }) {
  static get instance(): HemlaNews {
    return single(HemlaNews);
  }
  isPaidOut = false;

  setMoney(money: number, isPaidOut: boolean): void {
    this.isPaidOut = isPaidOut;
    this.money = 0;
    this.money = money;
  }
}
