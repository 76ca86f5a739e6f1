import { inColor, logLine, logValue } from '../../config/formats/logValues';
import { getRewards } from '../../config/formats/rewards';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import type { IItemDisplay, LogEntry } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import type { BroadcastInfo } from '../../social/chat/LiaoTianData';
import { EGG_PLACES, EGG_SHOP, RARE_GROUP } from './rules';

/** Value of `freeUpdate` if no blow is free. */
export const NOT_FREE = 100;

/** Kinds of values in the lines. */
const REWARD_LINE = '1';
const DATE_LINE = '11';
const colors: Record<number, string> = { 3: '#5cbcff', 4: '#f773ff', 5: '#ff865f', 6: '#ff3939' };
const colorOf = (reward?: { quality: number }): string => (reward ? (colors[reward.quality] ?? '#ffcc00') : '#72df37');

/** A player's place in the ranking of a great wheel, or of recruitment. */
export interface Place {
  rank: number;
  pid?: number;
  name?: string;
  value?: number;
  /** Portrait. */
  picture?: number;
  titleId?: number;
}

/** An egg: its place from 0, and its prize, or 0 while it is whole. */
export type Egg = [place: number, prize: ShopVo | 0];

const eggOf = (goods: number, place: number): Egg => [place, goods && ShopDefinition.instance.getVo(goods)];

/**
 * The games of chance, and what the event windows have shown since the login. `zajindan` goes up when there is a new
 * board of golden eggs, `effupdate` when eggs were hit, `update2Draw` when the player has drawn from a ring of lights,
 * `davph` when a ranking has come, and `logUpdate` when the list of finds has come.
 */
export class HuoDongData extends Data.with({
  zajindan: 0,
  effupdate: 0,
  update2Draw: 0,
  davph: 0,
  logUpdate: 0,
}) {
  static get instance(): HuoDongData {
    return single(HuoDongData);
  }

  /** Whether the daily packs have had their red dot since the login. */
  huodong4bol = false;
  /** Activities that have opened by themselves since the login. */
  huodongArr: number[] = [];

  /** The prizes of the latest spins, until they are shown. */
  rewards2: number[] = [];

  /** The last ranking, and the player's own place in it. */
  phList: Place[] = [];
  myPaiMing?: Place;

  /** The golden eggs as they are shown, and as they are after the latest blow. */
  shopList20: Egg[] = [];
  jindanList: Egg[] = [];
  /** The egg that was hit last; 100 for all eggs. */
  zajindanPid = 0;
  /** A blow is free if `bool` is true, because a new day has begun, or if `freeUpdate` is 0. */
  bool = false;
  freeUpdate = 0;
  /** Whether the player has asked for new eggs. The server only hears of that with the next blow. */
  isRenewed = false;
  /**
   * News about prizes of other players, as the server sends them. Then lines about the player's own prizes, the newest
   * first, as markup.
   */
  readonly lableList: BroadcastInfo[] = [];
  readonly zaLablelist: string[] = [];

  setLog(events: readonly LogEntry[]): void {
    const lines = events.flatMap(({ type, state, params }) => {
      const row = RecordDefinition.instance.getVo(type, state);
      // In other logs, a space stands between the time and the line.
      return row ? this.getTxt({ ...row, txt: row.txt.trimStart() }, params) : [];
    });
    this.zaLablelist.splice(0, Number.POSITIVE_INFINITY, ...lines);
    this.logUpdate++;
  }

  /** A line of the news, as markup. A reward has the colour of its grade. */
  getTxt({ client, txt }: { client: string; txt: string }, params: string): string {
    return logLine(txt, client, params, (kind, value) => {
      if (kind === REWARD_LINE) return inColor(colorOf(getRewards(value).at(-1)), logValue(kind, value));
      return inColor('#72df37', logValue(kind, kind === DATE_LINE ? String(Number(value) * SECOND) : value));
    });
  }

  /** Puts up ten whole eggs. */
  getJiCHushuJu(): void {
    this.shopList20 = Array.from({ length: EGG_PLACES }, (_, place) => [place, 0]);
    this.freeUpdate = 0;
    this.bool = true;
  }
  /** Turns the server's goods for each place into eggs; 0 is a whole egg. */
  static eggsOf(goods: number[]): Egg[] {
    return goods.map(eggOf);
  }

  /** Takes the board from the server. */
  setEggs(goods: number[]): void {
    if (!this.isRenewed || goods.includes(0)) this.shopList20 = HuoDongData.eggsOf(goods);
  }

  /** Whether an egg is whole. `getNum` counts the broken ones. */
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
  /** The prize of the latest blow, if the egg is still shown whole. */
  getjinDan(place: number): ShopVo | undefined {
    return (this.getBool(place) && this.jindanList[place]?.[1]) || undefined;
  }
  /** The prizes of the eggs that are shown beside the board. */
  getList(): IItemDisplay[] {
    return ShopDefinition.instance
      .getShopBuyType1(EGG_SHOP, RARE_GROUP)
      .flatMap(({ reward }) => getRewards(reward).slice(0, 1));
  }
}
