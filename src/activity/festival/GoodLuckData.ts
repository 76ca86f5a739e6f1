import { UI_ID_GOODLUCK } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { Data } from '../../core/mvc/data';
import { controller, event, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { single } from '../../engine/single';
import { ShopDefinition, type ShopVo } from '../../shop/tables';

// Two games of cards: whoever pays may turn one of ten. How each stands, and its requests.

export interface CardGame {
  /** 1 while a card that is paid for waits to be turned. */
  drawNum: number;
  /** So many were turned: the price hangs on it. */
  rewardNum: number;
  /** By goods, how often they were won. */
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
    HongDianData.instance.update++;
  }

  /** Another player signs in. */
  forget(): void {
    this.games = {};
  }

  getNum(kind: number, { id }: ShopVo): number {
    return this.games[kind]?.goodsMap[id] ?? 0;
  }
  isLeft(kind: number, goods: ShopVo): boolean {
    return this.getNum(kind, goods) < goods.buy_number;
  }
  /** Something can still be won. */
  getBol(kind: number, hall: number): boolean {
    return ShopDefinition.instance.getShopBuyType(hall).some((goods) => this.isLeft(kind, goods));
  }
}

const FIRST = 32;
const requests: Record<number, Record<'state' | 'start' | 'draw', (typeof RmList)[keyof typeof RmList]>> = {
  [FIRST]: {
    state: RmList.WAR_GOODLUCKCHAKCHAKAN,
    start: RmList.WAR_GOODLUCKCHAK,
    draw: RmList.WAR_GOODLUCKCHOUJ,
  },
  49: {
    state: RmList.WAR_GOODLUCKCHAKCHAKANONE,
    start: RmList.WAR_GOODLUCKCHAKONE,
    draw: RmList.WAR_GOODLUCKCHOUJONE,
  },
};

/** Asks how a game stands. */
export class GoodLuckChaXEvent extends event<{ kind: number }>('GoodLuckChaXEvent') {}
const GoodLuckChaXCommand = command(({ kind }: GoodLuckChaXEvent) => requests[kind].state, {
  reply(data, { kind }) {
    const { num = 0, prayNum = 0, goodsMap = {} } = data ?? {};
    GoodLuckData.instance.take(kind, { drawNum: Number(num), rewardNum: Number(prayNum), goodsMap: { ...goodsMap } });
  },
});

/** Pays for a card. */
export class GoodLuckEvent extends event<{ kind: number }>('GoodLuckEvent') {}
const GoodLuckCommand = command(({ kind }: GoodLuckEvent) => requests[kind].start, {
  reply(_, { kind }) {
    const game = GoodLuckData.instance.of(kind);
    if (game) GoodLuckData.instance.take(kind, { ...game, drawNum: 1 });
  },
});

/** Turns one. Which prize it is, only the server knows. */
export class GoodLuckRWEvent extends event<{ kind: number }>('GoodLuckRWEvent') {}
const GoodLuckRWCommand = command(({ kind }: GoodLuckRWEvent) => requests[kind].draw, {
  reply({ id, num }, { kind }) {
    const data = GoodLuckData.instance;
    const { rewardNum = 0, goodsMap = {} } = data.of(kind) ?? {};
    data.take(kind, { drawNum: 0, rewardNum: rewardNum + 1, goodsMap: { ...goodsMap, [id]: num } });
    tellFeatures('showRewards', ShopDefinition.instance.getVo(id).reward, { title: getLanguage(1006906) });
  },
  refused: () => void GoodLuckData.instance.update++,
});

export const GoodLuckController = controller(
  UI_ID_GOODLUCK,
  [GoodLuckChaXEvent, GoodLuckChaXCommand],
  [GoodLuckEvent, GoodLuckCommand],
  [GoodLuckRWEvent, GoodLuckRWCommand],
);

/** An event has begun: whether a card waits there is asked once. */
export function askOnce(kind: number): void {
  if (!GoodLuckData.instance.of(kind)) {
    MvcEventDispatcher.dispatch(UI_ID_GOODLUCK, new GoodLuckChaXEvent({ kind }));
  }
}
