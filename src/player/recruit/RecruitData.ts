import { HdAddData } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { Items } from '../../config/items';
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { Tuning } from '../../config/tuning';
import { Data } from '../../core/mvc/data';
import { Main } from '../../core/startup/Main';
import { RunningTime } from '../../core/time/RunningTime';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { BagData } from '../bag/BagData';
import { newHero } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { NORMAL, PREMIUM } from './rules';
import { RecruitDefinition, type RecruitVo } from './tables';

/** Heroes of at least this grade have a great entrance, after a moment of suspense. */
export const RARE = 6;

/** The token that pays for each kind of draw. */
const tokens: Record<number, number> = { [NORMAL]: Items.normalToken, [PREMIUM]: Items.highToken };

/** Prices of one draw and of ten. */
const prices: Record<number, readonly number[]> = { [NORMAL]: Tuning.normalRecruits, [PREMIUM]: Tuning.highRecruits };

/** One kind of recruitment, as the server sends it. */
export class RecruitTypeVo {
  type = 0;
  /** The number of draws until a very good hero is certain. */
  num = 0;
  /** Whether the client asks the server for news when the time is up. */
  isAwaited = false;
  private rest = new RunningTime('down');

  /** Milliseconds until the next free draw, or until new guests come. 0 means that they are there. */
  get time(): number {
    return this.rest.seconds * SECOND;
  }
  set time(ms: number) {
    this.rest.seconds = ms / SECOND;
    this.isAwaited = ms > 0;
  }
}

/**
 * Draws and the tavern. These counters go up:
 * - `update` when the kinds of recruitment have changed,
 * - `heroUpdate` when the guests have changed,
 * - `drinkChange` when `drinkVo` has changed,
 * - `showIdxChange` when the open window should show the chosen tab.
 */
export class RecruitData extends Data.with({ update: 0, heroUpdate: 0, drinkChange: 0, showIdxChange: 0 }) {
  static get instance(): RecruitData {
    return single(RecruitData);
  }

  /** The kinds in this order: normal draws, tavern, high draws. */
  readonly list: RecruitTypeVo[] = [];
  /** The guests of the tavern, the best first. */
  readonly heros: RecruitVo[] = [];
  drinkVo?: RecruitVo;
  /** Bottles that the player gets back for new guests. `canRefresh` sets it. */
  costCount = 0;
  /** Kinds of heroes that the player had when `initNewHero` or `know` was called last. */
  private known = new Set<number>();

  // Red dots for a free draw or a token. Both can come while the window is closed.
  get canNote(): boolean {
    return this.canNote1 || this.canNote3;
  }
  get canNote1(): boolean {
    return this.isReady(0, NORMAL);
  }
  get canNote3(): boolean {
    return this.isReady(2, PREMIUM);
  }
  /** The tavern never has a red dot. */
  readonly canNote2 = false;

  /** The best guest who hasn't joined yet. This guest greets the player. */
  get guest(): RecruitVo | undefined {
    return this.heros.find(({ intimacy }) => intimacy >= 0);
  }

  setGuests(guests: Partial<RecruitVo>[]): void {
    const heros = guests.map((guest) => {
      const { quality, pic } = newHero(guest.heroId!);
      return Object.assign(RecruitDefinition.instance.getVo(quality), guest, { quality, pic });
    });
    this.heros.splice(0, Number.POSITIVE_INFINITY, ...heros.sort((a, b) => b.quality - a.quality));
    this.heroUpdate++;
  }
  /** Changes a guest who hasn't joined yet. */
  changeHero(heroId: number, change: (hero: RecruitVo) => void): void {
    const hero = this.heros.find((hero) => hero.heroId === heroId && hero.intimacy >= 0);
    if (!hero) return;
    change(hero);
    this.drinkVo = hero;
    this.drinkChange++;
  }

  /** Whether the player didn't have this kind of hero when `initNewHero` was called last. */
  judgeNewHero(heroId: number): boolean {
    return !this.known.has(heroId);
  }
  initNewHero(): void {
    this.know(RoleData.instance.heroList.map(({ heroId }) => heroId));
  }
  know(heroIds: readonly number[]): void {
    for (const heroId of heroIds) this.known.add(heroId);
  }

  /** Whether the player can ask for new guests without a loss, because none has drunk anything. */
  canRefresh(): boolean {
    const [perBottle, percent] = [Tuning.bottleLiking, Tuning.bottlesBack].map(tuned);
    const drunk = this.heros.reduce((sum, { intimacy }) => sum + Math.max(intimacy, 0), 0);
    this.costCount = Math.floor(((drunk / perBottle) * percent) / 100);
    return drunk === 0;
  }

  /** What one draw or ten draws cost now, and what the player has to pay with. */
  getPrice(type: number, ten: boolean) {
    const [price] = getRewards(tunedText(prices[type][Number(ten)]));
    const bonus = type === PREMIUM ? HdAddData.instance.getState1(Periods.recruitment) : undefined;
    const { gold, dragon_coin } = RoleData.instance;
    return {
      /** The first entry of the price, whose picture is shown. */
      goods: price,
      count: Number(bonus ? (ten ? bonus.effect2 : bonus.effect1) : (price?.num ?? 0)),
      held:
        price instanceof GoodsVo
          ? Number((RoleData.instance as Record<string, any>)[price.coding])
          : Main.is_nak && type === PREMIUM
            ? dragon_coin
            : gold,
      /** The item that can pay instead, and how many the player has. */
      token: tokens[type],
      tokens: BagData.instance.getCount(tokens[type]),
    };
  }

  private isReady(place: number, type: number): boolean {
    return this.list[place]?.time <= 0 || BagData.instance.getCount(tokens[type]) > 0;
  }
}
