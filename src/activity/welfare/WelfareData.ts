import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Data } from '../../core/mvc/data';
import { ServerClock } from '../../core/time/ServerClock';
import { TimeUtil } from '../../core/time/TimeUtil';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';
import { CYCLE, cardGains } from './rules';
import {
  EveryDayDefinition,
  EveryDayRewardDefinition,
  type EveryDayRewardVo,
  type EveryDayVo,
  LevelRewardDefinition,
  type LevelRewardVo,
} from './tables';

const today = (): string => TimeUtil.getTimeString(ServerClock.instance.mvcTime);

/**
 * Gifts for signing in, and others. Each counter goes up when the server has sent its part, or the player has claimed
 * something of it.
 */
export class WelfareData extends Data.with({ lingQupdate: 0, qianDaoupdate: 0, ziyuanUpdate: 0, active1Update: 0 }) {
  static get instance(): WelfareData {
    return single(WelfareData);
  }

  /** The player's level when the server has sent the gifts for levels, and those that were claimed. */
  lv = 0;
  lingQuList: number[] = [];
  /**
   * The calendar: today's number from 1 to 30, the present set of gifts, the signed days, and the chests that were
   * claimed.
   */
  signDay = 0;
  signType = 1;
  signSet: number[] = [];
  signReward: number[] = [];
  /** The date on which the server has sent the calendar. */
  private calendarDate = '';

  /** Takes the server's calendar. */
  setCalendar(calendar: Pick<WelfareData, 'signDay' | 'signType' | 'signSet' | 'signReward'>): void {
    assign(this, calendar);
    this.calendarDate = today();
  }
  /**
   * Whether the calendar is today's. Just after midnight it may still be yesterday's, whose free day would now cost
   * gold.
   */
  get hasCalendar(): boolean {
    return this.calendarDate === today();
  }

  /** Gifts of the first week that were claimed, and when the next one comes, in milliseconds. */
  signGiftReward: number[] = [];
  signGiftUpdateTime = 0;
  /** The rewards that were missed yesterday, the price of each, and when the next ones come, in milliseconds. */
  canBackReward: [id: number, reward: string][] = [];
  resBackCost: Record<number, string> = {};
  resBackUpdateTime = 0;

  /** The calendar's gifts in their order. `chests` are those above it. */
  get days(): EveryDayVo[] {
    return EveryDayDefinition.instance.getListVo(this.signType);
  }
  get chests(): EveryDayRewardVo[] {
    return EveryDayRewardDefinition.instance.getListVo();
  }
  dayOf({ id, type }: EveryDayVo): number {
    return id - CYCLE * type;
  }
  isChestDue({ id, day }: EveryDayRewardVo): boolean {
    return day <= this.signSet.length && !this.signReward.includes(id);
  }
  /** Whether a day up to today wasn't signed yet, or a chest can be opened. */
  isSignDue(): boolean {
    return this.signDay > this.signSet.length || this.chests.some((chest) => this.isChestDue(chest));
  }

  /** Gifts for levels. Claimed ones come last. */
  get levels(): LevelRewardVo[] {
    const isDone = ({ id }: LevelRewardVo) => Number(this.lingQuList.includes(id));
    return [...LevelRewardDefinition.instance.getListVo()].sort((a, b) => isDone(a) - isDone(b) || a.id - b.id);
  }
  isLevelDue(): boolean {
    return this.levels.some(({ id, level }) => level <= RoleData.instance.level && !this.lingQuList.includes(id));
  }

  get welcome(): ShopVo[] {
    return ShopDefinition.instance.getShopBuyType(Halls.firstDays);
  }
  /** Whether a gift of the first week can be claimed. */
  isWelcomeDue(): boolean {
    return this.welcome.slice(0, ActivityData.instance.signDays).some(({ id }) => !this.signGiftReward.includes(id));
  }
  get isWelcomeOver(): boolean {
    return this.welcome.every(({ id }) => this.signGiftReward.includes(id));
  }

  /** The price in gold of all rewards of an offer, or of everything; 0 without a price. */
  getGold(id: number): number {
    return getRewards(this.resBackCost[id] ?? '')[0]?.num ?? 0;
  }
  getZiYuanGold(): number {
    return this.canBackReward.reduce((sum, [id]) => sum + this.getGold(id), 0);
  }
}

/** What the player has recharged during an event. */
export const rechargedFor = (hall: number): number => ActivityData.instance.actList[hall]?.rmb ?? 0;
/** Whether a reward for recharging can be claimed. */
export const isTierDue = (hall: number): boolean =>
  ShopDefinition.instance
    .getShopBuyType(hall)
    .some((goods) => markOf(goods) === GoodsMarks.due && goods.condition <= rechargedFor(hall));

/** Percent that a card adds to idle time. */
export const cardGain = (card: number): number => tuned(cardGains[card]);
/** Percent that all cards of the player add to idle time. */
export const cardsGain = (): number =>
  Object.keys(ActivityData.instance.actList[Halls.monthCards]?.goodsMap ?? {}).reduce(
    (sum, card) => sum + cardGain(Number(card)),
    0,
  );
