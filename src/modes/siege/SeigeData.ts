import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { TimerUtil } from '../../core/time/TimerUtil';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { isMain, OPEN_TOWN, WEAKEST } from './rules';
import {
  SeigeAreaDefinition,
  type SeigeAreaVo,
  type SeigeAuthVo,
  SeigeCityDefinition,
  type SeigeCityVo,
} from './tables';

/** State of a right, and the player who has opened it. */
export interface RightState {
  authId: number;
  /**
   * Seconds until the right ends. With 0, the player can open it. With -1, it is over for today. Undefined means that
   * another player can open it.
   */
  time?: number;
  name?: string;
}
type SiegeRight = SeigeAuthVo & RightState & { until?: number };

/** State of a town, as the server sends it. */
export interface TownState {
  cityId: number;
  /** The owner. 0 means that nobody owns the town. */
  pid: number;
  name?: string;
  /** The owner's power. */
  fighting?: number;
  /** Milliseconds until the town can be attacked again. */
  defTime?: number;
}
export type Town = SeigeCityVo & TownState & { safeUntil: number };

/** A place for a guard. It is free if `heroId` is 0. */
export interface Guard {
  pos: number;
  heroPid: number;
  heroId: number;
  lv: number;
  awake: number;
}

/** With this much renown, a red dot leads to the shop. */
export const RENOWN_TO_SPEND = 5000;
const GUARD_PLACES = [1, 2, 3, 4];

/** State of the siege: the towns, their owners, and the rights of the capitals. */
export class SeigeData extends Data.with({
  /** Rises when towns have new owners. */
  update: 0,
  /** Rises when attempts or waiting payments change. */
  countUpdate: 0,
  /** Rises when a right has opened or ended. */
  authChange: 0,
  /** `cityDetailChange` rises when the guards of a town have arrived, and `stationChange` when they have changed. */
  cityDetailChange: 0,
  stationChange: 0,
  /** The land that the window shows. 0 shows the map. */
  area: 0,
}) {
  static get instance(): SeigeData {
    return single(SeigeData);
  }

  /** All towns. The main towns come first. */
  citys: Town[] = [];
  /** Ids of the capitals. */
  readonly mainCitys = [139, 126, 117];
  /** The town whose details have arrived last. */
  detail: { cityId: number; fighting: number; heros: Guard[] } = { cityId: 0, fighting: 0, heros: [] };
  /** The rights, by their ids. */
  authList: Record<number, SiegeRight | undefined> = {};
  /** Payments of the towns that the player hasn't taken yet. */
  rewards = '';

  /** All lands, in the order in which they open. */
  get seigeAreaList(): SeigeAreaVo[] {
    return SeigeAreaDefinition.instance.byLevel;
  }

  setTowns(towns: TownState[]): void {
    this.citys = towns.map((town) =>
      Object.assign(SeigeCityDefinition.instance.getVo(town.cityId), { safeUntil: 0 }, safe(town)),
    );
    this.citys.sort((a, b) => a.city_type - b.city_type || a.cityId - b.cityId);
    this.update++;
  }
  updateCity(town: TownState): void {
    const known = this.getCity(town.cityId);
    // The guards leave with their owner.
    if (known?.pid !== town.pid && this.detail.cityId === town.cityId) this.guard(town.cityId, {});
    if (known) assign(known, safe(town));
  }
  guard(cityId: number, { fighting = 0, heros = [] }: { fighting?: number; heros?: Guard[] }): void {
    const free = { heroPid: 0, heroId: 0, lv: 0, awake: 0 };
    this.detail = {
      cityId,
      fighting,
      heros: GUARD_PLACES.map((pos) => ({ ...free, pos, ...heros.find((hero) => hero.pos === pos) })),
    };
  }

  getCity(id: number | string): Town | undefined {
    return this.citys.find(({ cityId }) => cityId === Number(id));
  }
  getArenaCitys(area: number): Town[] {
    return this.citys.filter(({ area_id }) => area_id === area);
  }
  /** The main town of a land. */
  getArenaOwner(area: number): Town | undefined {
    return this.getArenaCitys(area).find(isMain);
  }
  getTowns(pid: number | string): Town[] {
    return Number(pid) ? this.citys.filter((town) => town.pid === Number(pid)) : [];
  }
  /** By how many percent a player's power is lower, because it is spread over several towns. */
  getCityEffect(pid: number | string): number {
    const sum = this.getTowns(pid).reduce((sum, { effect_intro }) => sum + (effect_intro || 0), 0);
    return Math.min(WEAKEST, sum);
  }

  /** Name of the player who owns all main towns, if there is one. */
  hasKing(): string | undefined {
    const [first, ...others] = this.citys.filter(isMain);
    return first?.pid && others.every(({ pid }) => pid === first.pid) ? first.name : undefined;
  }
  /** Which capital a main town is, 0 to 2. 3 stands for any other one. */
  capitalOf({ cityId }: Town): number {
    const place = this.mainCitys.indexOf(cityId);
    return place < 0 ? 3 : place;
  }
  /** Which capital a player owns, as a number of `capitalOf`. */
  getGuo(pid: number): number | undefined {
    const main = this.getTowns(pid).find(isMain);
    return main && this.capitalOf(main);
  }

  private get ownTowns(): Town[] {
    return this.getTowns(RoleData.instance.pid).filter(({ cityId }) => cityId !== OPEN_TOWN);
  }
  /** Whether the player has another town in the same land, and would lose it by taking this one. */
  hasAreaCity(id: number): boolean {
    const area = this.getCity(id)?.area_id;
    return id !== OPEN_TOWN && this.ownTowns.some((town) => town.cityId !== id && town.area_id === area);
  }
  /** The weakest free town in a land where the player has none. 0 if there is no such town. */
  getGuideCity(area: number): number {
    if (this.getTowns(RoleData.instance.pid).some(({ area_id }) => area_id === area)) return 0;
    const free = this.getArenaCitys(area).filter(({ pid }) => !pid);
    return free.sort((a, b) => a.city_level - b.city_level)[0]?.cityId ?? 0;
  }
  /**
   * Place on the map (1 to 14) of the first land where the player could have a town but has none. 0 if there is none.
   */
  getNullAreaId(): number {
    const { dungeonId } = RoleData.instance;
    const isFree = ({ id, level }: SeigeAreaVo) =>
      level <= dungeonId && !this.ownTowns.some(({ area_id }) => area_id === id);
    return this.citys.length ? (this.seigeAreaList.find(isFree)?.open ?? 0) : 0;
  }

  // Red dots: for a free land with an attempt left, for payments, and for renown.
  get canNote1(): boolean {
    return isOpen(Functions.siege) && VipData.instance.getLastTime(Attempts.siege) > 0 && this.getNullAreaId() > 0;
  }
  get canNote2(): boolean {
    return isOpen(Functions.siege) && this.rewards !== '';
  }
  get canShop(): boolean {
    return isOpen(Functions.siege) && RoleData.instance.renown >= RENOWN_TO_SPEND;
  }
  get canNote(): boolean {
    return this.canNote1 || this.canNote2;
  }

  /** Whether a right is open now. */
  hasAuth(right: number): boolean {
    return (this.authList[right]?.time ?? 0) > 0;
  }
  setAuth(right: SiegeRight): void {
    const { time = 0 } = right;
    right.until = ServerClock.instance.mvcTime + SECOND * time;
    this.authList[right.authId] = right;
    if (time > 0) TimerUtil.addFun(countRights);
  }

  /** The land that opens after this one. */
  getNextArea(id: number): SeigeAreaVo | undefined {
    const place = this.seigeAreaList.findIndex((area) => area.id === id);
    return place < 0 ? undefined : this.seigeAreaList[place + 1];
  }
}

const safe = (town: TownState): TownState & { safeUntil: number } => ({
  ...town,
  safeUntil: town.defTime ? ServerClock.instance.mvcTime + town.defTime : 0,
});

function countRights(): void {
  const siege = SeigeData.instance;
  const running = Object.values(siege.authList).flatMap((right) => (right?.time && right.time > 0 ? [right] : []));
  for (const right of running) {
    right.time = timeLeft(right.until) / SECOND;
    if (right.time > 0) continue;
    siege.authList[right.authId] = undefined;
    siege.authChange++;
  }
  if (!running.length) TimerUtil.delFun(countRights);
}
