import { Functions } from '../config/functions';
import { askFeatures, fromFeatures, isOpen, tellFeatures } from '../core/feature';
import { BindUtil, Data } from '../core/mvc/data';
import { SocketService } from '../core/net/SocketService';
import { Main } from '../core/startup/Main';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { RunningTime } from '../core/time/RunningTime';
import { ServerClock } from '../core/time/ServerClock';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import { DAY, SECOND } from '../engine/units';
import { BattleDefinition, type BattleVo } from '../mainscene/campaign/tables';
import type { HeroNotes, HeroVo } from './hero/HeroVo';
import { betweenWindows, counters, currencies, dailyMarks, fights, MarksOfDay } from './roleFields';

const LAST_STAGE = 2000;
/** Functions that open further training. */
const gates = {
  canAdvanced: Functions.breakthrough,
  canRefining: Functions.training,
  canStarUp: Functions.heroStars,
};
/** How many things of a kind a hero wears: 1 equipment, 3 treasures, 4 life stars. */
const slots: Record<number, number> = { 1: 4, 3: 4, 4: 6 };

/** The last place on the field; the heroes behind it wait in reserve. */
const LAST_ON_FIELD = 7;

/**
 * The player: name, progress, goods and heroes. `roleFields.ts` holds more fields, such as those about fights, and what
 * one window remembers for the next.
 */
export class RoleData extends Data.with({
  ...currencies,
  ...counters,
  ...dailyMarks,
  ...fights,
  ...betweenWindows,
  nickName: '',
  pictureId: 0,
  titleId: 0,
  officialId: 0,
  level: 0,
  exp: 0,
  vip: 0,
  /** Power of the whole line-up. */
  power: 0,
  /** The campaign stage that comes next. */
  dungeonId: 0,
  passCnt: 0,
  [MarksOfDay.dailyPacks]: false,
  [MarksOfDay.openingSale]: false,
  /** The hero whom an advance will use up. */
  consumeVo: undefined as HeroVo | undefined,
}) {
  static get instance(): RoleData {
    return single(RoleData);
  }

  pid: string | number = 0;
  /** 0 for the man, 1 for the woman. It is also the first portrait. */
  roleid = 0;
  /** Seconds since 1970. */
  createRoleTime = 0;
  oppenServerTime = 0;
  /** What the login service says about the player's identity: 3 means that it has to be proved. */
  auth_status = 0;
  /** Play time that is left. Undefined means that it isn't limited. */
  remain_time?: number;
  /** Whether the account is tied to a name on its channel. */
  bind = false;
  /** Players worshipped today. */
  worships: (string | number)[] = [];

  /** All heroes of the player, the best first. */
  heroList: HeroVo[] = [];
  // The next lists hold copies of heroes. They are made again with every `update`.
  /**
   * The line-up as strips of heroes show it: six places in front, then four in reserve, with an entry for each empty
   * place.
   */
  readonly onHeroList: HeroVo[] = [];
  /** Heroes of the line-up, by place. */
  readonly onRearHeroList: HeroVo[] = [];
  /** Heroes outside the line-up. */
  readonly bagHeroList: HeroVo[] = [];
  /** The kinds of heroes in the line-up. Each kind can only be there once. */
  readonly onHeroIds: number[] = [];

  /** The red dots of each hero of the line-up, by the hero's `id`. */
  canupList: Record<number, Partial<HeroNotes> | undefined> = {};
  // For each kind of red dot, whether any hero of the line-up has one.
  canNote = false;
  canUp = false;
  canLvUp = false;
  canLvUps = false;
  canAdvanced = false;
  canRefining = false;
  canStarUp = false;

  /** Whether the server has sent the idle time, and the rewards that it has brought. */
  guajBol = false;
  guajiReward?: string;
  private idled = new RunningTime('up');
  /** Milliseconds until bosses can be fought again. */
  isGuajTime = 0;

  /** Seconds of idle time that have gathered. */
  get guajTime(): number {
    return this.idled.seconds;
  }
  set guajTime(seconds: number) {
    this.idled.seconds = seconds;
  }

  override get update(): number {
    return super.update;
  }
  override set update(count: number) {
    this.setFightList();
    super.update = count;
  }

  override get level(): number {
    return super.level;
  }
  override set level(level: number) {
    if (this.level > 0 && level !== this.level) tellFeatures('levelRises', level);
    super.level = level;
  }

  override get vip(): number {
    return super.vip;
  }
  override set vip(vip: number) {
    if (this.vip > 0 && vip !== this.vip) Main.sendToApp(`achievedVipLevel_${vip}`);
    super.vip = vip;
  }

  override get power(): number {
    return super.power;
  }
  override set power(power: number) {
    tellFeatures('powerTold', power, this.power);
    super.power = power;
  }

  override get dungeonId(): number {
    return super.dungeonId;
  }
  override set dungeonId(stage: number) {
    super.dungeonId = Math.min(stage, LAST_STAGE);
    // Each stage may open a place of the line-up.
    this.update++;
  }

  get nowBattleVo(): BattleVo | undefined {
    return BattleDefinition.instance.getVo(this.dungeonId);
  }
  get isMaxDungeonId(): boolean {
    return !BattleDefinition.instance.getVo(this.dungeonId + 1);
  }

  /** The token that lets the player back in after the link was lost. */
  get reconntionToken(): string {
    return SocketService.instance.reconntionToken;
  }
  set reconntionToken(token: string) {
    SocketService.instance.reconntionToken = token;
  }

  getHero(id: number): HeroVo | undefined {
    return this.heroList.find((hero) => hero.id === id);
  }
  getHeroByPos(pos: number): HeroVo | undefined {
    return this.heroList.find(({ teamPos }) => teamPos === pos);
  }

  /** Like `getHeroByPos`, but returns the copy from `onRearHeroList`. */
  getFightUnit(pos: number): HeroVo | undefined {
    return this.onRearHeroList.find(({ teamPos }) => teamPos === pos);
  }

  /** The first hero of the line-up. */
  get leader(): HeroVo | undefined {
    return this.onHeroList.find(({ id }) => id > 0);
  }

  /** Figures of the heroes on the field, in the order of their places. */
  get figures(): string[] {
    return this.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_ON_FIELD).map(({ pic }) => pic);
  }

  /** Whether a hero outside the line-up could join it. Two heroes of one kind can't fight together. */
  getBagHero(): boolean {
    const fighting = new Set(this.heroList.filter(({ teamPos }) => teamPos > 0).map(({ heroId }) => heroId));
    return this.heroList.some(({ heroId }) => !fighting.has(heroId));
  }
  /** Heroes who could take a place. `heroId` is the kind of hero who stands there now. */
  getChooseHeros(heroId = 0): HeroVo[] {
    return this.free.filter((hero) => hero.heroId === heroId || !this.onHeroIds.includes(hero.heroId));
  }
  /**
   * Untouched heroes whom an advance may use up. `qualities` names the grades that the advance takes, such as "345". The
   * player's own figure is never among them.
   */
  getQualityHeros(qualities: string): HeroVo[] {
    return this.free.filter((hero) => hero.heroId > 1 && hero.isNew() && qualities.includes(String(hero.quality)));
  }
  /** Untouched heroes of one kind and grade, in the order in which they are used up. */
  getBagList(quality: number, heroId: number): HeroVo[] {
    return this.getQualityHeros(String(quality))
      .filter((hero) => hero.heroId === heroId)
      .sort((a, b) => a.stages - b.stages);
  }
  getBagListNum(quality: number, heroId: number): number {
    return this.getBagList(quality, heroId).length;
  }
  /** Heroes outside the line-up, those who guard cities last. */
  getNotStationHeros(): HeroVo[] {
    return [...this.free, ...this.bagHeroList.filter(isStationed)];
  }
  getNotStationHeroIds(count: number): number[] {
    return this.free.slice(0, count).map(({ id }) => id);
  }
  getCityHero(city: number): number {
    return this.bagHeroList.filter(({ defCity }) => defCity === city).length;
  }
  private get free(): HeroVo[] {
    return this.bagHeroList.filter((hero) => !isStationed(hero));
  }

  /** What a hero wears, by slot. `kind` is 1 for equipment, 3 for treasures, 4 for life stars. */
  singleXX(kind: number, hero: number): (object | undefined)[] {
    // The id 0 stands for heroes whom the player doesn't own. Things in the bag have 0 as their wearer, so a search for
    // 0 would find those things.
    const find = hero > 0 ? fromFeatures('worn', String(kind)) : undefined;
    return Array.from({ length: slots[kind] ?? 0 }, (_, k) => find?.(hero, k + 1));
  }

  /**
   * Adds a hero, or replaces the one with the same id. Any other hero in the same place leaves the line-up. Callers raise
   * `update` afterwards.
   */
  addHero(hero: HeroVo): void {
    const at = this.heroList.findIndex(({ id }) => id === hero.id);
    if (at < 0) {
      this.heroList.push(hero);
      return;
    }
    for (const other of this.heroList) if (other.teamPos === hero.teamPos) other.teamPos = 0;
    this.heroList[at] = hero;
  }
  /** Raises `update`. */
  delHero(id: number): void {
    const at = this.heroList.findIndex((hero) => hero.id === id);
    if (at < 0) return;
    this.heroList.splice(at, 1);
    this.update++;
  }
  /** Applies changes to a hero and to the copy in `onHeroList`. */
  updateHero(changes: Partial<HeroVo>): void {
    for (const list of [this.heroList, this.onHeroList]) {
      const hero = list.find(({ id, teamPos }) => id === changes.id && teamPos === changes.teamPos);
      if (hero) assign(hero, changes);
    }
  }
  /**
   * Sets the points that a hero has towards the next star. Each new point is a stone, so `useStar` grows by as many.
   */
  setStarExp(id: number, starExp: number): void {
    for (const list of [this.heroList, this.onHeroList]) {
      const hero = list.find((hero) => hero.id === id);
      if (hero) assign(hero, { starExp, useStar: hero.useStar + starExp - hero.starExp });
    }
  }
  /** Puts a hero in a place. The hero who stood there leaves the line-up. Raises `update`. */
  setTeamPos(id: number, pos: number): void {
    const [before, hero] = [this.getHeroByPos(pos), this.getHero(id)];
    if (before) before.teamPos = 0;
    if (hero) hero.teamPos = pos;
    this.update++;
  }
  /** Exchanges two places, of which one may be empty. Raises `update`. */
  changePos(from: number, to: number): void {
    for (const hero of this.heroList) {
      if (hero.teamPos === from) hero.teamPos = to;
      else if (hero.teamPos === to) hero.teamPos = from;
    }
    this.update++;
  }
  setRoleStaionCity(id: number, city: number): void {
    for (const list of [this.heroList, this.bagHeroList]) {
      const hero = list.find((hero) => hero.id === id);
      if (hero) hero.defCity = city;
    }
  }

  /** Updates the lists of the line-up and its power. */
  setFightList(): void {
    const lineUp = askFeatures('lineUp', this.heroList, this.dungeonId);
    for (const name of ['onHeroList', 'onRearHeroList', 'bagHeroList', 'onHeroIds'] as const) {
      this[name].splice(0, Number.POSITIVE_INFINITY, ...(lineUp?.[name] ?? []));
    }
    this.power = lineUp?.power ?? 0;
  }

  /** Keeps the heroes' red dots up to date from now on. */
  startNoteWatch(): void {
    for (const field of ['update', 'exp', 'hero_exp', 'dungeonId'] as const) {
      BindUtil.bindSetter(this.setNote, this, field, this);
    }
  }
  setNote(): void {
    const heroes = isOpen(Functions.heroes) ? this.onRearHeroList : [];
    this.canupList = Object.fromEntries(heroes.map((hero) => [hero.id, hero.getNotes()]));
    const some = (name: keyof HeroNotes) => heroes.some(({ id }) => this.canupList[id]![name]);
    for (const name of ['canNote', 'canUp', 'canLvUp', 'canLvUps'] as const) this[name] = some(name);
    for (const name of ['canAdvanced', 'canRefining', 'canStarUp'] as const) {
      this[name] = isOpen(gates[name]) && some(name);
    }
    this.noteChange++;
  }

  raiseDailyMarks(): void {
    for (const name of Object.keys(dailyMarks)) this.changeValue(name, true);
  }

  /** Whether the player has `amount` gold. If not, a message says so, or the game offers gold. */
  isGoldEnough(amount: number): boolean {
    if (amount > this.gold) ErrorCode.addCode(Codes.noGold);
    return amount <= this.gold;
  }

  /** Seconds since the midnight before the server opened. */
  getMvcTime(): number {
    return sinceDayOf(this.oppenServerTime);
  }
  /** The day of the server's life, from 1. `loginDay` is the same for the player's role. */
  get serverDay(): number {
    return Math.ceil((this.getMvcTime() * SECOND) / DAY);
  }
  get loginDay(): number {
    return Math.ceil((sinceDayOf(this.createRoleTime) * SECOND) / DAY);
  }
}

const isStationed = ({ defCity }: HeroVo): boolean => defCity > 0;

/** Seconds since the midnight before the moment `seconds`, in the time zone of the device. */
const sinceDayOf = (seconds: number): number =>
  (ServerClock.instance.mvcTime - new Date(seconds * SECOND).setHours(0, 0, 0, 0)) / SECOND;
