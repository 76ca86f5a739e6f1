import { HdAddData } from '../../activity/hub/HdAddData';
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
import { NORMAL, PER_BOTTLE, PREMIUM } from './rules';
import { RecruitDefinition, type RecruitVo } from './tables';

/** Heroes from this grade on keep the player in suspense, and have a great entrance. */
export const RARE = 6;

/** Items that recruitment takes: a token for each kind of draw, and what guests of the tavern drink. */
const tokens: Record<number, number> = { [NORMAL]: Items.normalToken, [PREMIUM]: Items.highToken };

/** Prices of one draw and of ten. */
const prices: Record<number, readonly number[]> = { [NORMAL]: Tuning.normalRecruits, [PREMIUM]: Tuning.highRecruits };

/** One kind of recruitment as the server tells of it. */
export class RecruitTypeVo {
  type = 0;
  /** Draws until a very good hero is certain. */
  num = 0;
  /** The player waits for what comes when the time is up. */
  isAwaited = false;
  private rest = new RunningTime('down');

  /** Milliseconds until the next free draw, or the next guests; 0 when they are there. */
  get time(): number {
    return this.rest.seconds * SECOND;
  }
  set time(ms: number) {
    this.rest.seconds = ms / SECOND;
    this.isAwaited = ms > 0;
  }
}

/**
 * Draws and the tavern. `update` goes up with the kinds of recruitment, `heroUpdate` with the guests, `drinkChange` when
 * `drinkVo` has changed, and `showIdxChange` asks the open window for the tab that is chosen now.
 */
export class RecruitData extends Data.with({ update: 0, heroUpdate: 0, drinkChange: 0, showIdxChange: 0 }) {
  static get instance(): RecruitData {
    return single(RecruitData);
  }

  /** Normal draws, tavern, premium draws. */
  readonly list: RecruitTypeVo[] = [];
  /** The best first. */
  readonly heros: RecruitVo[] = [];
  drinkVo?: RecruitVo;
  /** Bottles that new guests bring back; as of the last `canRefresh`. */
  costCount = 0;
  /** The way that the window opens with next: the high draws, unless the player comes with something for others. */
  opensWith = PREMIUM;
  /** Kinds of hero that the player is known to have. */
  private known = new Set<number>();

  // Red dots: a free draw or a token is there. Both may come while the player is elsewhere.
  get canNote(): boolean {
    return this.canNote1 || this.canNote3;
  }
  get canNote1(): boolean {
    return this.isReady(0, NORMAL);
  }
  get canNote3(): boolean {
    return this.isReady(2, PREMIUM);
  }
  /** How many normal draws wait, as players have no reason to save those; or 1 for whatever else is free. */
  get waiting(): number {
    return this.canNote ? Math.max(1, BagData.instance.getCount(Items.normalToken)) : 0;
  }
  /** The tavern never calls. */
  readonly canNote2 = false;

  /** The guest who greets the player: the best who isn't recruited yet. */
  get guest(): RecruitVo | undefined {
    return this.heros.find(({ intimacy }) => intimacy >= 0);
  }
  /** Whether the player has enough to drink for that guest to come along for certain. */
  get isGuestSure(): boolean {
    const { intimacy = 0, totalIntimacy = Number.POSITIVE_INFINITY } = this.guest ?? {};
    return intimacy + PER_BOTTLE * BagData.instance.getCount(Items.liqueur) >= totalIntimacy;
  }

  setHeros(guests: Partial<RecruitVo>[]): void {
    const heros = guests.map((guest) => {
      const { quality, pic } = newHero(guest.heroId!);
      return Object.assign(RecruitDefinition.instance.getVo(quality), guest, { quality, pic });
    });
    this.heros.splice(0, Number.POSITIVE_INFINITY, ...heros.sort((a, b) => b.quality - a.quality));
    this.heroUpdate++;
  }
  /** A guest who isn't recruited yet knows the player better, or no longer. */
  changeHero(heroId: number, change: (hero: RecruitVo) => void): void {
    const hero = this.heros.find((hero) => hero.heroId === heroId && hero.intimacy >= 0);
    if (!hero) return;
    change(hero);
    this.drinkVo = hero;
    this.drinkChange++;
  }

  /** Whether the player hadn't this kind of hero when `initNewHero` last looked. */
  judgeNewHero(heroId: number): boolean {
    return !this.known.has(heroId);
  }
  initNewHero(): void {
    this.know(RoleData.instance.heroList.map(({ heroId }) => heroId));
  }
  know(heroIds: readonly number[]): void {
    for (const heroId of heroIds) this.known.add(heroId);
  }

  /** Whether no guest has drunk anything, and new ones can be asked for without a loss. */
  canRefresh(): boolean {
    const [perBottle, percent] = [Tuning.bottleLiking, Tuning.bottlesBack].map(tuned);
    const drunk = this.heros.reduce((sum, { intimacy }) => sum + Math.max(intimacy, 0), 0);
    this.costCount = Math.floor(((drunk / perBottle) * percent) / 100);
    return drunk === 0;
  }

  /** What one or ten draws cost now, and what the player has for them. */
  getPrice(type: number, ten: boolean) {
    const [price] = getRewards(tunedText(prices[type][Number(ten)]));
    const bonus = type === PREMIUM ? HdAddData.instance.getState1(Periods.recruitment) : undefined;
    const { gold, dragon_coin } = RoleData.instance;
    return {
      /** The first entry of the price, for its picture. */
      goods: price,
      count: Number(bonus ? (ten ? bonus.effect2 : bonus.effect1) : (price?.num ?? 0)),
      held:
        price instanceof GoodsVo
          ? Number((RoleData.instance as Record<string, any>)[price.coding])
          : Main.is_nak && type === PREMIUM
            ? dragon_coin
            : gold,
      /** The item that pays for a draw, too, and how many of it there are. */
      token: tokens[type],
      tokens: BagData.instance.getCount(tokens[type]),
    };
  }

  /** How many more draws of a kind the player can have unasked: gold is spent only after a question. */
  getDraws(type: number): number {
    const { tokens, held, count } = this.getPrice(type, false);
    return tokens + (type === NORMAL ? Math.floor(held / count) : 0);
  }

  private isReady(place: number, type: number): boolean {
    return this.list[place]?.time <= 0 || BagData.instance.getCount(tokens[type]) > 0;
  }
}
