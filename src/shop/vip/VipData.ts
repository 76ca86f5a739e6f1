import { HdAddData } from '../../activity/hub/HdAddData';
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
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { BtVipData } from '../tiers/BtVipData';
import { VipDefinition, VipPowerDefinition, type VipPowerVo, type VipVo } from './tables';
import { VipNumInfoEvent } from './VipEvents';

const PRIVILEGES = 1007100 /* 每日副本可购买{… */;
/** The daily dungeons tell their attempts themselves. */
const UNTOLD = [1, 2, 3, 4];
/** A privilege that one has or hasn't. */
const SWITCH = 3;

/** What the server tells of the player's level: `award` names the levels whose pack was bought. */
interface VipReply {
  vipLv: number;
  award?: number[];
  exp?: number;
}

/**
 * The player's VIP level and what it brings. `update` goes up with the level's record, `goldupdate` when something was
 * recharged, `chongzhiupdate` when the server has told what ever was, `useupdate` when a level's pack was bought.
 */
export class VipData extends Data.with({ update: 0, goldupdate: 0, chongzhiupdate: 0, useupdate: 0 }) {
  static get instance(): VipData {
    return single(VipData);
  }

  /** The row of the player's level, and the experience gathered so far, once the server has told of them. */
  Vip?: VipVo & { exp: number };
  /** All experience that the player has ever had. */
  vipExp = 0;
  vipLevel = 0;
  /** The level whose privileges are shown. */
  anNiu = 0;
  /** Levels whose pack was bought, and the latest of them. */
  list1: number[] = [];
  vipId = 0;
  /** What was recharged at least once. */
  list3: number[] = [];
  /** The player has looked at the VIP window in this run. */
  bol = false;
  /** For each privilege the attempts that were used and bought today; undefined until the server has told. */
  timesList: Record<number, [used: number, bought: number] | undefined> = {};

  private questions = new Gathered<number>((ids) =>
    MvcEventDispatcher.dispatch(UI_ID_VIP, new VipNumInfoEvent({ ids })),
  );

  /** All levels, and all privileges. */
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

  /** The server has told of the level, and of whatever stands beside it. */
  tell({ vipLv, award, ...more }: VipReply): void {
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
  /** A pack of a level that the player has risen to can be paid, and the window was not looked at in this run. */
  get hasNews(): boolean {
    const packs = VipDefinition.instance.rows.filter(({ level }) => level > 0 && this.getIstrue(level));
    return !this.bol && packs.some(({ price }) => BagData.instance.covers(price));
  }
  /** Whether one can be bought below a level, or, with 1, above it. */
  getBol(level: number, isAbove: number): boolean {
    const [from, to] = isAbove ? [level + 1, this.last] : [0, level - 1];
    return VipDefinition.instance.rows.some((row) => row.level >= from && row.level <= to && this.getIstrue(row.level));
  }
  /** What a level allows: a number and the words around it; -1 where they need none. */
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

  /** What stands behind a price in money. */
  static get getMoney(): string {
    return (Main.is_nak && Main.loginVars.monetaryunit) || getLanguage(1007018 /* 元 */);
  }

  /** How many more attempts a day allows, or how much of another privilege, by VIP level and paid tier. */
  getTimesBuy(id: number): number {
    const power = VipPowerDefinition.instance.list[id];
    return power ? power.timesVip(RoleData.instance.vip) + power.timesGm(BtVipData.instance.tqLevel) : 0;
  }
  hasPrivilege(id: number): boolean {
    return VipPowerDefinition.instance.list[id]?.timesVip(RoleData.instance.vip) > 0;
  }
  /** How many attempts are free. */
  getTimesBase(id: number): number {
    const kind = moreAttempts[id];
    const bonus = (kind && HdAddData.instance.getState1(kind)?.effect1) || 0;
    return bonus > 0 ? bonus : (VipPowerDefinition.instance.list[id]?.base_num ?? 0);
  }

  /** Asks the server for the attempts of some kinds. */
  reqNum(ids: number[] | undefined): void {
    this.questions.ask(ids);
  }

  /** How many attempts are left today: below 0 where the server has let the player do more. */
  getLastTime(id: number): number {
    const [used, bought] = this.timesList[id] ?? [0, 0];
    return (VipPowerDefinition.instance.list[id]?.base_num ?? 0) + bought - used;
  }
  /** Counts an attempt as used, or all of them: the server tells of it later. */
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

  /** How many more attempts the player may buy today; none before the server has told of them. */
  getMaxBuyTimes(id: number): number {
    const times = this.timesList[id];
    return times ? this.getTimesBuy(id) - times[1] : 0;
  }
}
