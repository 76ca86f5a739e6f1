import { TaskBoxDefinition } from '../activity/targets/tables';
import { Chests } from '../config/chests';
import { Functions } from '../config/functions';
import { UI_ID_COUNTRY_DATING, UI_ID_COUNTRY_TRIAL } from '../core/constants';
import { isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { MvcEventDispatcher } from '../core/mvc/events';
import { HongDianData } from '../core/redDots/HongDianData';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { ServerClock } from '../core/time/ServerClock';
import { TimerUtil } from '../core/time/TimerUtil';
import { UIManager } from '../core/ui/UIManager';
import { listOf } from '../core/util/listOf';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import { SECOND } from '../engine/units';
import { BagData } from '../player/bag/BagData';
import { CountryEvent } from './CountryEvents';
import { type CountryRank, CountryTrialData } from './CountryTrialData';
import { JobState, TRIAL_OPENS } from './rules';
import {
  CountryDefinition,
  CountryEventDefinition,
  type CountryEventVo,
  type CountryMainVo,
  CountryWorkDefinition,
  type CountryWorkVo,
} from './tables';

/** The trades by their numbers. A job has the number of its trade as its `type`. */
const trades = { 1: 'medicine', 2: 'fish', 3: 'wood' } as const;
export type Trade = keyof typeof trades;
export const TRADES: readonly Trade[] = [1, 2, 3];
export const LAST_TRADE_LEVEL = 5;
/** The experience that a trade needs for this level. */
export const goalOf = (level: number): number => TaskBoxDefinition.instance.getVo(level, Chests.trades).value;
/** The first of the four kinds of goods that each trade takes. */
const GOODS: Record<Trade, number> = { 1: 1201, 2: 1205, 3: 1209 };
export const goodsOfTrade = (trade: Trade): number[] => [0, 1, 2, 3].map((k) => GOODS[trade] + k);
export const tradeOf = (item: number): Trade => (item < GOODS[2] ? 1 : item < GOODS[3] ? 2 : 3);

/** A job, with the offer that it comes from. */
export type Job = CountryWorkVo & {
  state: number;
  /** The end in seconds since 1970, and the seconds that are left. */
  endSec: number;
  usetime: number;
  /** The job's pay. Undefined until the server has sent it. */
  reward?: string;
};
/** Something that happens, with its place on the map. */
export type Happening = CountryEventVo & { pos: number; endSec: number; usetime: number };

interface Trades {
  lv: number;
  exp: number;
  medicineLv: number;
  medicineExp: number;
  fishLv: number;
  fishExp: number;
  woodLv: number;
  woodExp: number;
}
export interface CountryReply {
  honourToday: number;
  totalHonour: number;
  work: number;
  dayAward: number;
  contributeRewarded?: number[];
  countryLvRewarded?: number[];
  eventInfoDtoList?: { eventId: number; pos: number; endSec: number }[];
  /** The player's jobs, by trade. */
  playerWorkMap?: Record<string, Partial<Job> & { workId: number }>;
  countryInfo: Trades & { honorFirst: string | number };
  medicineWork: number;
  fishWork: number;
  woodWork: number;
}
/** People of the country who are always at work in each trade, besides the players. */
const REGULARS = 2;

/** Work points that the cheapest job costs. */
const LEAST_PRICE = 10;
/** The country's shop has a red dot when the player has this much of its money. */
const CALLING_AMOUNT = 5000;
/** Milliseconds that must pass between two requests for the country's state. */
const QUESTION_PAUSE = 160;

/**
 * Seconds that the client waits before it ends a job. The server's clock may differ, and a job that ends too early pays
 * nothing.
 */
const LEEWAY = 1;

const secondsUntil = (endSec: number): number => endSec - ServerClock.instance.mvcTime / SECOND;

/**
 * The country of the player's server, and the player's part in it. `update` goes up with the whole, `lingQupdate` with
 * the rewards of the country's levels, `rongyUpdate` with the ranking, `workUpdate` with the jobs, `eventupdate` with
 * the happenings, `eventupdate1` when a question was answered, `jxianUpdate` with the chests of the trades,
 * `ziyunUpdate` with the trades themselves, `trailUpdate` with the trial, `claimUpdate` when a reward of the trial was
 * claimed, `timeUpdate` each second while anything runs.
 */
export class CountryData extends Data.with({
  update: 0,
  lingQupdate: 0,
  rongyUpdate: 0,
  workUpdate: 0,
  eventupdate: 0,
  eventupdate1: 0,
  jxianUpdate: 0,
  ziyunUpdate: 0,
  trailUpdate: 0,
  claimUpdate: 0,
  timeUpdate: 0,
  countrylv: 0,
  exp: 0,
  honourToday: 0,
  totalHonour: 0,
  devote: 0,
  work: 0,
}) {
  static get instance(): CountryData {
    return single(CountryData);
  }

  /** The player's own game server. */
  msid: string | number = 0;
  /** Whether the server has sent the country's state. */
  isKnown = false;
  medicineLv = 0;
  medicineExp = 0;
  fishLv = 0;
  fishExp = 0;
  woodLv = 0;
  woodExp = 0;
  /** People at work. */
  medicineWork = 0;
  fishWork = 0;
  woodWork = 0;
  /** The player who has given the most. */
  honorFirst: string | number = 0;
  /** Whether the player has taken today's gift. */
  qiandaoRW = false;
  /** Levels of the country, and chests of the trades, whose rewards the player has taken. */
  countryLvRewarded: number[] = [];
  signReward: number[] = [];

  /** The player's jobs, by trade. */
  playerWorkMap: Partial<Record<Trade, Job>> = {};
  eventInfoDtoList: Happening[] = [];
  /** The trade that has just received goods. */
  jxianBol?: Trade;

  listAll: CountryRank[] = [];
  /** The player's place in the ranking, or -1. */
  myRank = -1;

  readonly trial = new CountryTrialData();

  private questions = 0;
  private askedAt = Number.NEGATIVE_INFINITY;

  level(trade: Trade): number {
    return this[`${trades[trade]}Lv`];
  }
  workers(trade: Trade): number {
    return Math.max(2, this[`${trades[trade]}Work`]);
  }

  getInfo(pos: number): Happening | undefined {
    return this.eventInfoDtoList.find((one) => one.pos === pos);
  }
  getrewardBol(level: number): boolean {
    return this.countryLvRewarded.includes(level);
  }
  getJuanXReward(level: number): boolean {
    return this.signReward.includes(level);
  }
  /** How many jobs would run if the player began one more. */
  getRenShu(): number {
    return 1 + TRADES.filter((trade) => this.playerWorkMap[trade]?.state === JobState.runs).length;
  }
  /** All goods that the player could give to a trade: the count of each stack in the bag, by the stack's id. */
  getAllItem(trade: Trade): Record<number, number> {
    const stacks = BagData.instance.itemList.filter(
      ({ itemId, num }) => goodsOfTrade(trade).includes(itemId) && num > 0,
    );
    return Object.fromEntries(stacks.map(({ id, num }) => [id, num]));
  }

  /** `base` is the level that all three trades have reached. `exp` is what this trade has gained since that level. */
  getWorkJyan(trade: Trade): { exp: number; base: number } {
    const base = Math.min(...TRADES.map((one) => this.level(one)));
    const passed = TaskBoxDefinition.instance
      .getVosByType(Chests.trades)
      .filter(({ level }) => level > base && level <= this.level(trade));
    return { exp: passed.reduce((exp, { value }) => exp + value, this[`${trades[trade]}Exp`]), base };
  }

  setCountry(reply: CountryReply): void {
    const { honourToday, totalHonour, work, dayAward, countryInfo, medicineWork, fishWork, woodWork } = reply;
    this.setTrades(countryInfo);
    assign(this, {
      qiandaoRW: Boolean(dayAward),
      honorFirst: countryInfo.honorFirst,
      signReward: listOf(reply.contributeRewarded),
      countryLvRewarded: listOf(reply.countryLvRewarded),
      medicineWork: medicineWork + REGULARS,
      fishWork: fishWork + REGULARS,
      woodWork: woodWork + REGULARS,
      eventInfoDtoList: [],
    });
    assign(this, { honourToday, totalHonour, work });
    this.setJobs(reply.playerWorkMap);
    this.addEvents(listOf(reply.eventInfoDtoList));
  }
  setTrades({ lv, exp, medicineLv, medicineExp, fishLv, fishExp, woodLv, woodExp }: Trades): void {
    assign(this, { medicineLv, medicineExp, fishLv, fishExp, woodLv, woodExp, isKnown: true });
    assign(this, { countrylv: lv, exp });
  }
  /** Takes the player's jobs from the server. A trade without a job is idle. */
  setJobs(jobs: Record<string, Partial<Job> & { workId: number }> = {}): void {
    for (const trade of TRADES) {
      const job = jobs[trade];
      const offers = CountryWorkDefinition.instance;
      const offer = job
        ? offers.getVo(job.workId)
        : Object.assign(offers.getVo(3 * trade - 2), { state: JobState.idle });
      this.playerWorkMap[trade] = Object.assign(offer, { endSec: 0, usetime: 0, state: 0 }, job);
    }
    this.keepTime();
  }
  addEvents(events: readonly { eventId: number; pos: number; endSec: number }[]): void {
    const rows = CountryEventDefinition.instance;
    const come = events.map((event) => Object.assign(rows.getVo(event.eventId), { usetime: 0 }, event));
    // The server may send the same happening twice.
    const others = this.eventInfoDtoList.filter(({ pos }) => !come.some((one) => one.pos === pos));
    this.eventInfoDtoList = [...others, ...come];
    this.keepTime();
  }
  delInfo({ pos, eventId }: Happening): void {
    const left = this.eventInfoDtoList.filter((one) => one.pos !== pos || one.eventId !== eventId);
    if (left.length === this.eventInfoDtoList.length) return;
    this.eventInfoDtoList = left;
    this.eventupdate++;
  }

  /** Takes over a job's new state: the job has begun, is done, or has ended with or without its pay. */
  getWorkupdate(workId: number, trade: Trade, state: number): void {
    const before = this.playerWorkMap[trade]?.state;
    const job: Job = Object.assign(CountryWorkDefinition.instance.getVo(workId), { state, endSec: 0, usetime: 0 });
    const counter = `${trades[trade]}Work` as const;
    if (state === JobState.runs) {
      job.endSec = ServerClock.instance.mvcTime / SECOND + job.time;
      this[counter]++;
      this.work -= job.points;
    } else if (state === JobState.idle && before !== JobState.idle) this[counter]--;
    this.playerWorkMap[trade] = job;
    this.keepTime();
    this.workUpdate++;
    // The city has a red dot for a finished job, of which the server sends no message.
    HongDianData.instance.refreshSoon();
  }

  /** Counts the time on every screen, because the city shows a sign when a job is done. */
  private keepTime(): void {
    this.passTime();
    TimerUtil.addFun(this.passTime);
  }
  private passTime = (): void => {
    const { playerWorkMap, eventInfoDtoList } = this;
    const running = TRADES.flatMap((trade) => {
      const job = playerWorkMap[trade];
      return job?.state === JobState.runs ? job : [];
    });
    for (const happening of [...running, ...eventInfoDtoList])
      happening.usetime = Math.max(0, secondsUntil(happening.endSec));
    if (!running.length && !eventInfoDtoList.length) TimerUtil.delFun(this.passTime);
    const isOver = ({ endSec }: { endSec: number }) => secondsUntil(endSec) < -LEEWAY;
    for (const job of running.filter(isOver)) {
      this.getWorkupdate(job.workId, job.type as Trade, JobState.done);
    }
    for (const happening of eventInfoDtoList.filter(isOver)) this.delInfo(happening);
    this.timeUpdate++;
  };

  /** Levels with a reward. Those whose reward was taken come last. */
  getLevelRewards(): CountryMainVo[] {
    const isClaimed = ({ id }: CountryMainVo) => Number(this.getrewardBol(id));
    const levels = CountryDefinition.instance.rows.filter(({ id }) => id !== 1);
    return levels.sort((a, b) => isClaimed(a) - isClaimed(b) || a.id - b.id);
  }
  /** Whether a reward of the country's levels can be claimed. */
  setNote1(): boolean {
    return this.getLevelRewards().some(({ id }) => id <= this.countrylv && !this.getrewardBol(id));
  }
  /** Whether a job is finished, or the player could begin one. */
  setNote2(): boolean {
    return TRADES.some((trade) => this.isJobDue(trade));
  }
  isJobDue(trade: Trade): boolean {
    const state = this.playerWorkMap[trade]?.state;
    return state === JobState.done || (state === JobState.idle && this.work >= LEAST_PRICE);
  }
  /** Whether a chest of the trades can be opened, or the player has goods to give. */
  setNote3(): boolean {
    if (!this.isKnown) return false;
    const bag = BagData.instance;
    return (
      [1, 2, 3, 4, 5].some((level) => this.isChestDue(level)) ||
      TRADES.some((trade) => goodsOfTrade(trade).some((item) => bag.getCount(item) > 0))
    );
  }
  isChestDue(level: number): boolean {
    return !this.getJuanXReward(level) && TRADES.every((trade) => this.level(trade) >= level);
  }
  setNote(): boolean {
    return this.setNote1() || this.setNote2() || this.setNote3();
  }
  get shopNote(): boolean {
    return this.devote >= CALLING_AMOUNT && isOpen(Functions.countryShop);
  }
  /** Whether the country's house in the city has a red dot. */
  get note(): boolean {
    return this.isKnown && (!this.qiandaoRW || this.setNote() || this.trial.note || this.shopNote);
  }

  /** Asks for the country's state. The first request goes out at once, and further ones follow one each second. */
  reqNum(): void {
    this.questions++;
    this.askNext();
  }
  private askNext = (): void => {
    const now = Date.now();
    if (now - this.askedAt > QUESTION_PAUSE && this.questions) {
      this.questions--;
      this.askedAt = now;
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryEvent());
    }
    if (this.questions) TimerUtil.addFun(this.askNext);
    else TimerUtil.delFun(this.askNext);
  };

  /** Whether the trial is open. While it is closed on Mondays, this closes its window and tells the player. */
  checkTime(): boolean {
    const now = new Date(ServerClock.instance.mvcTime);
    if (now.getDay() !== 1 || now.getHours() > 0 || now.getMinutes() >= TRIAL_OPENS) return true;
    ErrorCode.addCode(Codes.trialClosed);
    UIManager.instance.hideUI(UI_ID_COUNTRY_TRIAL);
    return false;
  }

  /** Puts the shop's goods that need a higher level of the country behind the others. */
  sort = (a: { group: number }, b: { group: number }): number =>
    Number(a.group > this.countrylv) - Number(b.group > this.countrylv);
}
