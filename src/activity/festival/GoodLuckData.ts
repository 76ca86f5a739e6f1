import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { ShopDefinition, type ShopVo } from '../../shop/tables';

// Two games of cards: one of ten is turned, once a day for nothing.

interface CardGame {
  /** Whether today's first card is still to come. */
  free: boolean;
  /** 1 while a card that is paid for waits to be turned. */
  drawNum: number;
  /** How many cards were turned, on which the price depends. */
  rewardNum: number;
  /** How often each of the goods was won. */
  goodsMap: Record<number, number>;
}

/** `update` goes up with whatever changes. */
export class GoodLuckData extends Data.with({ update: 0 }) {
  static get instance(): GoodLuckData {
    return single(GoodLuckData);
  }

  private games: Record<number, CardGame | undefined> = {};

  /** Undefined until the server has told of it. */
  of(kind: number): CardGame | undefined {
    return this.games[kind];
  }
  take(kind: number, game: CardGame): void {
    this.games[kind] = game;
    this.update++;
  }

  getNum(kind: number, { id }: ShopVo): number {
    return this.games[kind]?.goodsMap[id] ?? 0;
  }
  isLeft(kind: number, goods: ShopVo): boolean {
    return this.getNum(kind, goods) < goods.buy_number;
  }
  /** Whether something can still be won. */
  getBol(kind: number, hall: number): boolean {
    return ShopDefinition.instance.getShopBuyType(hall).some((goods) => this.isLeft(kind, goods));
  }
  /** Whether a card can be turned for nothing. */
  isFree(kind: number, hall: number): boolean {
    return !!this.games[kind]?.free && this.getBol(kind, hall);
  }

  /** Kinds that are known, and so have to be asked for again at midnight. */
  get kinds(): number[] {
    return Object.keys(this.games).map(Number);
  }
}
