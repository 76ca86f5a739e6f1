import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { RedDots } from '../../config/redDots';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { TimerUtil } from '../../core/time/TimerUtil';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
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

/** A right as the server tells of it, and the player who has opened it. */
export interface RightState {
  authId: number;
  /**
   * Seconds that are left; 0: the player can open it; -1: it is over for today; undefined: it waits for another player.
   */
  time?: number;
  name?: string;
}
type SiegeRight = SeigeAuthVo & RightState & { until?: number };

/** A town as the server tells of it. */
export interface TownState {
  cityId: number;
  /** The owner; 0: nobody. */
  pid: number;
  name?: string;
  /** The holder's power. */
  fighting?: number;
  /** Milliseconds in which the town can't be attacked. */
  defTime?: number;
}
export type Town = SeigeCityVo & TownState & { safeUntil: number };

/** A place of a garrison; `heroId` 0: it is free. */
export interface Guard {
  pos: number;
  heroPid: number;
  heroId: number;
  lv: number;
  awake: number;
}

/** Renown that makes a visit to its shop worth while. */
export const RENOWN_TO_SPEND = 5000;
const GUARD_PLACES = [1, 2, 3, 4];

/** The siege: whose towns are whose. */
export class SeigeData extends Data.with({
  /** Towns have changed hands. */
  update: 0,
  /** Attempts, or payments that wait. */
  countUpdate: 0,
  /** A right was opened or has ended. */
  authChange: 0,
  /** The garrison of the town that was asked about is known, or another one now. */
  cityDetailChange: 0,
  stationChange: 0,
  /** The land that the window shows; 0: the map of all. */
  area: 0,
}) {
  static get instance(): SeigeData {
    return single(SeigeData);
  }

  /** The main towns first. */
  citys: Town[] = [];
  /** The capitals. */
  readonly mainCitys = [139, 126, 117];
  /** The town that was asked about last. */
  detail: { cityId: number; fighting: number; heros: Guard[] } = { cityId: 0, fighting: 0, heros: [] };
  /** Rights that are open for everybody, with the seconds that are left. */
  authList: Record<number, SiegeRight | undefined> = {};
  /** What the towns have paid. */
  rewards = '';

  /** All areas in the order in which they open. */
  get seigeAreaList(): SeigeAreaVo[] {
    return SeigeAreaDefinition.instance.byLevel;
  }

  fill(towns: TownState[]): void {
    this.citys = towns.map((town) =>
      Object.assign(SeigeCityDefinition.instance.getVo(town.cityId), { safeUntil: 0 }, safe(town)),
    );
    this.citys.sort((a, b) => a.city_type - b.city_type || a.cityId - b.cityId);
    this.update++;
  }
  updateCity(town: TownState): void {
    const known = this.getCity(town.cityId);
    if (known) assign(known, safe(town));
  }
  guard(cityId: number, { fighting = 0, heros = [] }: { fighting?: number; heros?: Guard[] }): void {
    const free = { heroPid: 0, heroId: 0, lv: 0, awake: 0 };
    this.detail = {
      cityId,
      fighting,
      heros: GUARD_PLACES.map((pos) => ({ ...free, pos, ...heros.find((hero) => hero.pos === pos) })),
    };
    this.cityDetailChange++;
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
  /** By how many percent a player is weakened, whose strength is scattered over many towns. */
  getCityEffect(pid: number | string): number {
    const sum = this.getTowns(pid).reduce((sum, { effect_intro }) => sum + (effect_intro || 0), 0);
    return Math.min(WEAKEST, sum);
  }

  /** Name of the player who holds every main town, if anybody does. */
  hasKing(): string | undefined {
    const [first, ...others] = this.citys.filter(isMain);
    return first?.pid && others.every(({ pid }) => pid === first.pid) ? first.name : undefined;
  }
  /** The capital that a player holds, 0 to 2; 3: another main town. */
  getGuo(pid: number): number | undefined {
    const main = this.getTowns(pid).find(isMain);
    if (!main) return undefined;
    const place = this.mainCitys.indexOf(main.cityId);
    return place < 0 ? 3 : place;
  }

  private get ownTowns(): Town[] {
    return this.getTowns(RoleData.instance.pid).filter(({ cityId }) => cityId !== OPEN_TOWN);
  }
  /** The player has another one in that town's land, and would lose it. */
  hasAreaCity(id: number): boolean {
    const area = this.getCity(id)?.area_id;
    return id !== OPEN_TOWN && this.ownTowns.some((town) => town.cityId !== id && town.area_id === area);
  }
  /** The town of a land that is easiest to take, while the player has none there; 0 for none. */
  getGuideCity(area: number): number {
    if (this.ownTowns.some(({ area_id }) => area_id === area)) return 0;
    const free = this.getArenaCitys(area).filter(({ pid }) => !pid);
    return free.sort((a, b) => a.city_level - b.city_level)[0]?.cityId ?? 0;
  }
  /** The first place of the map, 1 to 14, where the player could have a town and has none; 0: there is none. */
  getNullAreaId(): number {
    const { dungeonId } = RoleData.instance;
    const isFree = ({ id, level }: SeigeAreaVo) =>
      level <= dungeonId && !this.ownTowns.some(({ area_id }) => area_id === id);
    return this.citys.length ? (this.seigeAreaList.find(isFree)?.open ?? 0) : 0;
  }

  // Red dots: a free town and an attempt; payments; renown to spend. From afar payments call, and what was lost.
  get canNote1(): boolean {
    return isOpen(Functions.siege) && VipData.instance.getLastTime(Attempts.siege) > 0 && this.getNullAreaId() > 0;
  }
  get canNote2(): boolean {
    return isOpen(Functions.siege) && this.rewards !== '';
  }
  get canShop(): boolean {
    return isOpen(Functions.siege) && RoleData.instance.renown >= RENOWN_TO_SPEND;
  }
  /** Whether a town of the player's was taken. */
  get hasLost(): boolean {
    return HongDianData.instance.getState(RedDots.townLost);
  }
  get canNote(): boolean {
    return this.canNote2 || this.hasLost;
  }

  /** Whether a right is open now. */
  hasAuth(right: number): boolean {
    return (this.authList[right]?.time ?? 0) > 0;
  }
  setAuth(right: SiegeRight): void {
    const { time = 0 } = right;
    right.until = ServerClock.instance.mvcTime + 1000 * time;
    this.authList[right.authId] = right;
    if (time > 0) TimerUtil.addFun(countRights);
  }

  /** The area that opens after this one. */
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
    right.time = timeLeft(right.until) / 1000;
    if (right.time > 0) continue;
    siege.authList[right.authId] = undefined;
    siege.authChange++;
  }
  if (!running.length) TimerUtil.delFun(countRights);
}
