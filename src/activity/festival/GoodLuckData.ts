import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { ShopDefinition, type ShopVo } from '../../shop/tables';

// Two games with ten cards. Players pay for each card and turn one at a time.

interface CardGame {
  /** 1 while the player has paid for a card and not turned it. */
  drawNum: number;
  /** How many cards the player has turned. The price depends on it. */
  rewardNum: number;
  /** How often each of the goods was won. */
  goodsMap: Record<number, number>;
}

/** `update` goes up with every change. */
export class GoodLuckData extends Data.with({ update: 0 }) {
  static get instance(): GoodLuckData {
    return single(GoodLuckData);
  }

  private games: Record<number, CardGame | undefined> = {};
  /** Kinds of games that the client has asked about since the login. */
  readonly asked = new Set<number>();

  /** The state of a game. Undefined until the server has answered. */
  of(kind: number): CardGame | undefined {
    return this.games[kind];
  }
  setGame(kind: number, game: CardGame): void {
    this.games[kind] = game;
    this.update++;
  }

  getNum(kind: number, { id }: ShopVo): number {
    return this.games[kind]?.goodsMap[id] ?? 0;
  }
  isLeft(kind: number, goods: ShopVo): boolean {
    return this.getNum(kind, goods) < goods.buy_number;
  }
  /** Whether there are prizes left to win. */
  getBol(kind: number, hall: number): boolean {
    return ShopDefinition.instance.getShopBuyType(hall).some((goods) => this.isLeft(kind, goods));
  }
}
