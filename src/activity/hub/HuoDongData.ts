import { inColor, logLine, logValue } from '../../config/formats/logValues';
import { getRewards } from '../../config/formats/rewards';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import type { IItemDisplay, LogEntry } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import type { BroadcastInfo } from '../../social/chat/LiaoTianData';
import { EGG_PLACES } from './records';

/** `freeUpdate` while no free blow is left. */
export const NOT_FREE = 100;

/** Kinds of what lines tell. */
const REWARD_LINE = '1';
const DATE_LINE = '11';
const colors: Record<number, string> = { 3: '#5cbcff', 4: '#f773ff', 5: '#ff865f', 6: '#ff3939' };
const colorOf = (reward?: { quality: number }): string => (reward ? (colors[reward.quality] ?? '#ffcc00') : '#72df37');

/** A place among those who turn the great wheels, or recruit. */
export interface Place {
  rank: number;
  pid?: number;
  name?: string;
  value?: number;
  /** Portrait. */
  picture?: number;
}

/** An egg of the board, by its place from 0, and what was in it: 0 while it is whole. */
export type Egg = [place: number, prize: ShopVo | 0];

const eggOf = (goods: number, place: number): Egg => [place, goods && ShopDefinition.instance.getVo(goods)];

/**
 * The activity hub. `zajindan` goes up when the board of golden eggs is there anew, `effupdate` when eggs were hit,
 * `update2Draw` when a ring of light was drawn from, `davph` when a ranking is there.
 */
export class HuoDongData extends Data.with({
  update: 0,
  zajindan: 0,
  effupdate: 0,
  update2Draw: 0,
  davph: 0,
}) {
  static get instance(): HuoDongData {
    return single(HuoDongData);
  }

  /** How often the player has come to the main screen. */
  visits = 0;

  /** The daily packs have called the player since the login. */
  huodong4bol = false;
  /** Activities that have shown themselves since the login. */
  huodongArr: number[] = [];

  /** What the latest spins have brought, until it was shown. */
  rewards2: number[] = [];

  /** The last ranking, and the player's own place in it. */
  phList: Place[] = [];
  myPaiMing?: Place;

  /** The golden eggs, and as they are after the latest blow. */
  shopList20: Egg[] = [];
  jindanList: Egg[] = [];
  /** The egg that was hit last; 100: all. */
  zajindanPid = 0;
  /** A free blow waits if `bool` is true, as it has come anew, or if `freeUpdate` is 0. */
  bool = false;
  freeUpdate = 0;
  /** The player has put new eggs up: the server hears of it with the next blow. */
  isRenewed = false;
  /** What others have found, as the server tells it, and lines of own finds, the newest first, as markup. */
  readonly lableList: BroadcastInfo[] = [];
  readonly zaLablelist: string[] = [];

  setLog(events: readonly LogEntry[]): void {
    const lines = events.flatMap(({ type, state, params }) => {
      const row = RecordDefinition.instance.getVo(type, state);
      return row ? this.getTxt(row, params) : [];
    });
    this.zaLablelist.splice(0, Number.POSITIVE_INFINITY, ...lines);
  }

  /** An event as a line that runs over the board of eggs; a reward has the colour of its grade. */
  getTxt({ client, txt }: { client: string; txt: string }, params: string): string {
    return logLine(txt, client, params, (kind, value) => {
      if (kind === REWARD_LINE) return inColor(colorOf(getRewards(value).at(-1)), logValue(kind, value));
      return inColor('#72df37', logValue(kind, kind === DATE_LINE ? String(Number(value) * 1000) : value));
    });
  }

  /** Ten whole eggs. */
  getJiCHushuJu(): void {
    this.shopList20 = Array.from({ length: EGG_PLACES }, (_, place) => [place, 0]);
    this.freeUpdate = 0;
    this.bool = true;
  }
  /** The goods that the server names for each place; 0: whole. */
  static eggsOf(goods: number[]): Egg[] {
    return goods.map(eggOf);
  }

  /** The board as the server has it. */
  takeEggs(goods: number[]): void {
    if (!this.isRenewed || goods.includes(0)) this.shopList20 = HuoDongData.eggsOf(goods);
  }

  /** Whether an egg is whole, and how many are not. */
  getBool(place: number): boolean {
    return this.shopList20[place]?.[1] === 0;
  }
  getNum(): number {
    return this.shopList20.filter(([, prize]) => prize).length;
  }
  /** The first whole egg. */
  getZaDanPid(): number {
    return Math.max(
      0,
      this.shopList20.findIndex(([, prize]) => !prize),
    );
  }
  /** What the latest blow has found in an egg that is still shown whole. */
  getjinDan(place: number): ShopVo | undefined {
    return (this.getBool(place) && this.jindanList[place]?.[1]) || undefined;
  }
  /** What may be in them, as their shop has it. */
  getList(shop: number): IItemDisplay[] {
    return ShopDefinition.instance.getShopBuyType1(shop, 1).flatMap(({ reward }) => getRewards(reward).slice(0, 1));
  }
}
