import { HdAddData } from '../../activity/periods/HdAddData';
import { tuned } from '../../config/loading/ConfigDefinition';
import { moreAttempts } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { UI_ID_VIP } from '../../core/constants';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Gathered } from '../../core/net/Gathered';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { listOf } from '../../core/util/listOf';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { BtVipData } from '../tiers/BtVipData';
import { VipDefinition, VipPowerDefinition, type VipPowerVo, type VipVo } from './tables';
import { VipNumInfoEvent } from './VipEvents';

const PRIVILEGES = 1007100 /* 每日副本可购买{… */;
/** The daily dungeons. They show their attempts themselves. */
const UNTOLD = [1, 2, 3, 4];
/** The `type` of a privilege that is on or off, without a number. */
const SWITCH = 3;

/** The player's VIP level as the server sends it. `award` lists the levels whose pack the player has bought. */
interface VipReply {
  vipLv: number;
  award?: number[];
  exp?: number;
}

/**
 * The player's VIP level and its privileges. These counters go up:
 * - `update` when the server has sent the level, or when attempts have changed,
 * - `goldupdate` when the player has recharged,
 * - `chongzhiupdate` when the server has sent which packs of gold the player has ever bought,
 * - `useupdate` when the player has bought the pack of a level.
 */
export class VipData extends Data.with({ update: 0, goldupdate: 0, chongzhiupdate: 0, useupdate: 0 }) {
  static get instance(): VipData {
    return single(VipData);
  }

  /** The row of the player's level, with the experience on that level. Undefined until the server has sent it. */
  Vip?: VipVo & { exp: number };
  /** All experience that the player has ever had. */
  vipExp = 0;
  vipLevel = 0;
  /** The level whose privileges the window shows. */
  anNiu = 0;
  /** The levels whose pack the player has bought, and the last one bought. */
  list1: number[] = [];
  vipId = 0;
  /** The packs of gold that the player has bought at least once. */
  list3: number[] = [];
  /** Whether the player has opened the VIP window since the game was loaded. */
  bol = false;
  /** The attempts that were used and bought today, by privilege. Undefined until the server has sent them. */
  timesList: Record<number, [used: number, bought: number] | undefined> = {};

  private questions = new Gathered<number>((ids) =>
    MvcEventDispatcher.dispatch(UI_ID_VIP, new VipNumInfoEvent({ ids })),
  );

  /** All VIP levels. `list2` has all privileges. */
  get list(): VipVo[] {
    return VipDefinition.instance.rows;
  }
  get list2(): VipPowerVo[] {
    return Object.values(VipPowerDefinition.instance.list);
  }

  /** The highest level. */
  get last(): number {
    return tuned(Tuning.lastVip);
  }

  /** Takes the level and everything else from the server's answer. */
  setVip({ vipLv, award, ...more }: VipReply): void {
    this.Vip = Object.assign(VipDefinition.instance.getVo(vipLv + 1), { exp: this.vipExp }, more);
    this.vipLevel = this.anNiu = this.Vip.level;
    this.list1 = listOf(award);
    this.update++;
  }

  getChongzhi(goods: number): boolean {
    return this.list3.includes(goods);
  }
  /** Whether the pack of a level can be bought. */
  getIstrue(level: number): boolean {
    return !!this.Vip && level <= this.Vip.level && !this.list1.includes(level);
  }
  /** Whether the pack of any level below this one can be bought, or of any level above if `isAbove` is 1. */
  getBol(level: number, isAbove: number): boolean {
    const [from, to] = isAbove ? [level + 1, this.last] : [0, level - 1];
    return VipDefinition.instance.rows.some((row) => row.level >= from && row.level <= to && this.getIstrue(row.level));
  }
  /**
   * The privileges of a level. Each has a number and a text with a place for it. The number is -1 if the text needs
   * none.
   */
  getTequan(level: number): [count: number, text: string][] {
    const { list2 } = this;
    if (!list2.length) return [];
    return getLanguage(PRIVILEGES + level)
      .split(';')
      .flatMap((text, k): [number, string][] => {
        const power = list2[k];
        if (!text || UNTOLD.includes(power?.id)) return [];
        if (!power || power.client_show === 0) return [[-1, text]];
        if (power.client_show !== 1) return [];
        return [[power.type === SWITCH ? -1 : power.timesVip(level), text]];
      });
  }

  /** The unit that stands behind prices in money. */
  static get getMoney(): string {
    return (Main.is_nak && Main.loginVars.monetaryunit) || getLanguage(1007018 /* 元 */);
  }

  /**
   * How many attempts the player can buy each day, or the value of another privilege. VIP level and paid tier add up.
   */
  getTimesBuy(id: number): number {
    const power = VipPowerDefinition.instance.list[id];
    return power ? power.timesVip(RoleData.instance.vip) + power.timesGm(BtVipData.instance.tqLevel) : 0;
  }
  hasPrivilege(id: number): boolean {
    return VipPowerDefinition.instance.list[id]?.timesVip(RoleData.instance.vip) > 0;
  }
  /** How many attempts are free each day. A bonus period can change it. */
  getTimesBase(id: number): number {
    const kind = moreAttempts[id];
    const bonus = (kind && HdAddData.instance.getState1(kind)?.effect1) || 0;
    return bonus > 0 ? bonus : (VipPowerDefinition.instance.list[id]?.base_num ?? 0);
  }

  /** Asks the server for the attempts of some kinds. */
  reqNum(ids: number[] | undefined): void {
    this.questions.ask(ids);
  }

  /** How many attempts are left today. It is below 0 if the server has allowed more. */
  getLastTime(id: number): number {
    const [used, bought] = this.timesList[id] ?? [0, 0];
    return (VipPowerDefinition.instance.list[id]?.base_num ?? 0) + bought - used;
  }
  /**
   * Counts one attempt as used, before the server sends the new number. `setLastTime` counts all attempts that are
   * left.
   */
  deleteOnece(id: number): void {
    this.use(id, 1);
  }
  setLastTime(id: number): void {
    this.use(id, this.getLastTime(id));
  }
  private use(id: number, count: number): void {
    const times = this.timesList[id];
    if (times) times[0] += count;
  }

  /** How many more attempts the player can buy today. It is 0 until the server has sent the present number. */
  getMaxBuyTimes(id: number): number {
    const times = this.timesList[id];
    return times ? this.getTimesBuy(id) - times[1] : 0;
  }
}
