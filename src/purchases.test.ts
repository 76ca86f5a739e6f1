/*
 * Checks that a purchase goes out only once if its event comes twice in quick succession. Each
 * event from the list is dispatched two times on its channel while the answers are held back, and
 * then the unanswered requests are counted. All purchases run one after another in the same game,
 * so each has to be answered before the next one starts.
 */
import { expect, test } from 'vitest';
import { play } from '../test/game';
import { HuoDong5OneEvent, HuoDongDavEvent, Huodong2DrawEvent, RBen8DrawEvent } from './activity/chance/ChanceEvents';
import { ChinaHdRWEvent } from './activity/festival/ChinaHdEvents';
import { JieRiDrawEvent } from './activity/festival/JieRiEvents';
import { SummerHdRWEvent } from './activity/festival/SummerHdEvents';
import { HallKinds, Halls } from './config/halls';
import { Shops } from './config/shops';
import * as channels from './core/constants';
import { type MvcEvent, MvcEventDispatcher } from './core/mvc/events';
import { SocketService } from './core/net/SocketService';
import { CountryWarSeqEvent } from './country/war/CountryWarEvents';
import { RoleAwakenZhHEvent } from './growth/awakening/RoleAwakenEvents';
import { LianLuDzaoEvent, LianLuDzaoEvent1 } from './growth/forge/LianLuEvents';
import { ShenChongXiLEvent } from './growth/pets/ShenChongEvents';
import { GgzjBattleSaoDangEvent } from './modes/gauntlet/GgzjBattleEvents';
import { RecruitRecruitEvent, RecruitRefreshEvent } from './player/recruit/RecruitEvents';
import { ShenMiShopEvent } from './shop/mystery/ShenMiShopEvents';
import { ActivityPayEvent } from './shop/recharge/PayEvents';
import { ShopExchangeInfoEvent, ShopUpdateInfoEvent } from './shop/ShopEvents';

/** Purchases that a single tap pays for, without a question. */
const purchases: [string, MvcEvent][] = [
  [channels.CORE, new ActivityPayEvent({ shopId: Halls.recharge, goodsId: 1001, rechargeCoins: 2 })],
  [channels.UI_ID_SHOP, new ShopExchangeInfoEvent({ shopId: Shops.general, goodsId: 1, num: 1 })],
  [channels.UI_ID_SHOP, new ShopUpdateInfoEvent({ id: 1 })],
  [channels.UI_ID_SHENMISHOP, new ShenMiShopEvent()],
  [channels.UI_ID_RECRUIT, new RecruitRecruitEvent({ typee: 1, ten: false })],
  [channels.UI_ID_RECRUIT, new RecruitRefreshEvent()],
  [channels.UI_ID_LIANLU, new LianLuDzaoEvent({ targetPid: 1 })],
  [channels.UI_ID_LIANLU, new LianLuDzaoEvent1({ targetPid: 1, targetPid1: 2 })],
  [channels.UI_ID_SHENCHONG, new ShenChongXiLEvent({ pid: 1 })],
  [channels.UI_ID_HEROAWAKEN, new RoleAwakenZhHEvent({ id: 1, num: 0 })],
  [channels.UI_ID_COUNTRY_WAR, new CountryWarSeqEvent()],
  [channels.UI_ID_HUODONG, new HuoDongDavEvent({ hall: Halls.petWheel, num: 10 })],
  [channels.UI_ID_HUODONG, new HuoDong5OneEvent({ hall: 0, num: 1 })],
  [channels.UI_ID_HUODONG, new Huodong2DrawEvent({ cnt: 1 })],
  [channels.UI_ID_HUODONG, new RBen8DrawEvent({ cnt: 1 })],
  [channels.UI_ID_JIERIHD, new JieRiDrawEvent({ kind: HallKinds.newYearWheel, hall: Halls.newYearWheel })],
  [channels.UI_ID_SUMMERHDONG, new SummerHdRWEvent()],
  [channels.UI_ID_CHINAHUODONG, new ChinaHdRWEvent()],
  [channels.UI_ID_GGZJBATTLE, new GgzjBattleSaoDangEvent({ lv: 1, num: 1 })],
];

test('a second tap before the answer to a purchase costs nothing', async () => {
  const game = await play();
  // Collects names instead of failing at once, so that one run reports every purchase that breaks
  // the rule.
  const paidTwice: string[] = [];
  for (const [channel, purchase] of purchases) {
    // The lag has to outlast both taps. If an answer came in between, the second tap would rightly
    // be a new purchase.
    game.device.lag = 60;
    for (let tap = 0; tap < 2; tap++) {
      // The event goes straight to its channel without a window or button, so what stops the
      // second one must lie behind the event.
      MvcEventDispatcher.dispatch(channel, purchase);
      await game.pass(200);
    }
    // Exactly one request must be waiting. Two mean that the second tap was sent as well. None
    // means that the purchase never went out, so the case would prove nothing, and its name is
    // listed too.
    if (SocketService.instance.unanswered.length !== 1) paidTwice.push(purchase.constructor.name);
    // Lets the answer arrive before the next purchase, whose count would otherwise include this
    // request.
    game.device.lag = 0;
    await game.pass(200);
  }
  expect(paidTwice).toEqual([]);
});
