/*
 * Plays payments from the order to the message, and checks what the page of each listed channel
 * would get. The page's functions are replaced by recorders that write to `asked`, so a test sees
 * whether the channel was called and with what. The first tests dispatch events and let the game's
 * server answer, while the table at the end calls `handoverOf` directly with a made-up order.
 */
import { beforeEach, expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../ShopData';
import { ShopDefinition } from '../tables';
import { handoverOf, type Order } from './OrderVo';
import { ActivityPayEvent } from './PayEvents';

let game: Game;
/** The functions of the page that were called, with their arguments. */
let asked: unknown[][];
beforeEach(async () => {
  game = await play();
  asked = [];
  // Has to follow `play`, since the recorders are put on the page of the new game.
  for (const name of ['pay', 'startpay', 'rvcheckSession', 'getOpenKey']) {
    globalThis.page!.functions[name] = (...args) => asked.push([name, ...args]);
  }
});

const order = async (goodsId: number, rechargeCoins?: number) => {
  const shopId = ShopDefinition.instance.getVo(goodsId).shop_id;
  MvcEventDispatcher.dispatch(CORE, new ActivityPayEvent({ shopId, goodsId, rechargeCoins }));
  // The reply takes some time of the game, and before it the page hasn't been called.
  await game.pass(300);
};
/** Confirms the payment to the server, as the channel's cashier does. */
const confirm = async () => {
  const form = `openid=player&sid=${Main.loginVars.sid}`;
  // The first request has no `ext` and is answered with that of the order. The second sends it
  // back, which confirms the payment.
  const { ext } = JSON.parse(game.server.http('openapi/trial_pay/1/', form).text);
  game.server.http('openapi/trial_pay/1/', `${form}&ext=${ext}`);
  await game.pass(300);
};

test('an order goes to the page, and after the payment the player gets the gold and a message', async () => {
  await order(1001);
  // The entry holds just the name, so `pay` was called without arguments.
  expect(asked).toEqual([['pay']]);
  await confirm();
  // The goods give 300, and the bonus of a first recharge gives 300 more. The message names the
  // goods and so speaks of 300.
  expect(RoleData.instance.gold).toBe(600);
  expect(game.texts()).toContain('300元宝已经到账');
  await game.pass(3000);
  await game.tap('sureBtn');
  expect(game.texts()).not.toContain('300元宝已经到账');
});

test('a player who has star coins can choose between them and money', async () => {
  // The question needs the function `discountRecharge` to be open. Otherwise the mode would be 0
  // and the order would go straight to the page.
  Object.assign(RoleData.instance, { dungeonId: 1200, level: 100 });
  grant(game.player, '[xingbi:-1:10]');
  game.player.world.sendTold();
  await game.pass(100);
  await order(1001);
  // So far there is just the question. The order is sent with the answer.
  expect(asked).toEqual([]);
  await game.tap('星币支付');
  await game.pass(300);
  expect(asked).toEqual([]);
  expect(RoleData.instance.gold).toBe(600);
  // Of the 10 star coins granted, 6 were spent.
  expect(RoleData.instance.xingbi).toBe(4);
  await game.pass(3000);
  await game.tap('sureBtn');
  // The 4 coins left don't cover the 6 of this purchase, so this is the question for too few
  // coins. It offers money as well.
  await order(1001);
  await game.tap('现金支付');
  await game.pass(300);
  expect(asked).toEqual([['pay']]);
});

test('nothing is ordered on a channel without payments', async () => {
  // `isOff` needs this type of channel and iOS together, hence the system data below.
  Main.loginVars.pf = Main.PF_ZEB;
  globalThis.sysdata = { system: 'iOS 17', screenWidth: 640, screenHeight: 1136 };
  await order(1001);
  // The global would outlive this test. It is cleared before the expectations, because one that
  // fails would skip the lines after it.
  globalThis.sysdata = undefined;
  expect(game.toasts()).toEqual(['无法充值！']);
  expect(asked).toEqual([]);
});

test('an order that the server refuses is shown as failed', async () => {
  // The server refuses these goods, so `refused` runs and `handoverOf` isn't reached.
  await order(101);
  expect(game.toasts()[0]).toBe('充值失败!');
  expect(asked).toEqual([]);
});

/**
 * `S` isn't JSON. Rows for channels that parse `sign` or read a state from it use `signed`
 * instead.
 */
const its: Order = { ext: 'E', sign: 'S', timestamp: 9 };
const signed = (sign: unknown): Order => ({ ...its, sign });
/** What the page of each channel gets. Some rows list only a part of the fields. */
test.each<[channel: string, order: Order, handover: unknown, asked?: string]>([
  ['PF_FEL', its, [{ roleName: 'Ann', goodsId: 1002, money: 30, ext: 'E_1', sign: 'S' }]],
  ['PF_KAV', its, [{ payment_amount: 30, desc: '充值30元', game_payorder: 'E', timestamp: 9 }]],
  ['PF_RUN', its, [{ bizOrderNo: 'E#1', accessToken: 'S', needRefresh: 1 }]],
  ['PF_DAV', its, [{ game_price: '30.00', subject: '1500元宝_30', notify_id: -1 }]],
  ['PF_LOR', its, [{ pay_type: 'movin', out_order_no: 'E_1', price: 30 }]],
  ['PF_PIM', its, [{ order: 'E_1', fee: 30, goodsname: '1500元宝' }]],
  ['PF_GORA', its, [{ cost: 3000, product_id: 1002, game_orderno: 'E' }]],
  ['PF_MOV', signed(-1), [{ money: 300 }]],
  ['PF_MOV', signed('0'), undefined, 'getOpenKey'],
  ['PF_MOV', signed('7'), undefined],
  ['PF_BEX', its, [{ roleid: '7', fee: 3000, extradata: 'E_1', check: 'S' }]],
  ['PF_NEB', its, [{ money: 30, server: 1, mark: 'E' }]],
  ['PF_ZEB', signed(-1), undefined, 'rvcheckSession'],
  ['PF_ZEB', its, [{ prepayId: 'S', starCurrency: 300 }]],
  ['PF_SOLT', its, [{ amount: '0.15', count: 1, quantifier: '个', cpOrderNo: 'E' }]],
  ['PF_CWE', its, [{ money: 30, productId: 1002, extString: 'E', quantifier: '' }]],
  ['PF_WIL', its, [{ sid: 1, sign: 'S', ext: 'E', amount: 30 }]],
  ['PF_TOM', its, [{ serverId: 1, orderId: 'E' }]],
  ['PF_ELO', its, undefined],
  ['PF_HUME', its, [{ out_trade_no: 'E_1', total_fee: 30, body: '1500元宝' }]],
  ['PF_NAK', its, [{ serverid: 1, itemid: 1002, chargecoin: 30, ext: 'E' }]],
  ['PF_OKA', its, [{ order: { amount: 30, timestamp: 9 }, checkin: { exts: 'S' } }]],
  ['PF_OKA1', signed('{"orderID":4,"extension":{"a":1}}'), [{ orderID: 4, extension: '{"a":1}', ratio: 10 }]],
  ['PF_OKA2', signed('{"a":1}'), [{ a: 1 }]],
  ['PF_OKA3', signed(-1), undefined, 'rvcheckSession'],
  ['PF_OKA3', signed('{"customer_id":5,"sign":"T"}'), [{ customerId: 5, sign: 'T' }]],
  ['PF_OKA3', signed(''), []],
  ['PF_OKA4', its, [{ price: 3000, coinNum: 1, ext: 'E' }]],
  ['PF_OKA5', its, [{ tid: 'S' }]],
  ['PF_OKA6', its, [{ userId: 7, productAmount: 3000, notiUrl: 'S', appExt2: 1 }]],
  ['PF_OKA7', its, [{ cpUserInfo: '1', feeValue: 3000 }]],
  ['PF_OKA8', signed('{"appId":3,"paySign":"T"}'), [{ appId: 3, paySign: 'T' }]],
  ['PF_VAN', signed('0.5'), [{ wid: 1002, money: 15, txid: 'E' }]],
  ['PF_OKA9', its, ['S']],
  ['PF_DAV_APP', its, [[1, 9, 'E', '30.00', 7, 'Ann', '1500元宝', 'S', 'player', '6.106']]],
  ['PF_RIX', its, [['1500元宝', 30, 1002, 'E', 1]]],
])('the channel %s gets an order in its own format', (channel, order, handover, call) => {
  // These values turn up in the rows: 7 as the role, `Ann` as its name and 9 as its level. The
  // server 1 below gives the ending of `E_1`.
  Object.assign(RoleData.instance, { pid: 7, nickName: 'Ann', level: 9 });
  Object.assign(Main.loginVars, { pf: Main[channel as 'PF_FEL'], sid: 1 });
  // These goods are called `1500元宝` and cost 30, which explains 3000 where a channel takes a
  // hundred times the price, 300 for ten times and `0.15` for dollars.
  const goods = ShopDefinition.instance.getVo(1002);
  const given = handoverOf(goods, order);
  // `toMatchObject` ignores fields that a row doesn't list, but arrays must have the same length.
  // So [] demands a call without arguments, and it is truthy, unlike undefined.
  if (handover) expect(given).toMatchObject(handover);
  else expect(given).toBeUndefined();
  // A row without a fourth entry demands that none of the recorded functions was called.
  expect(asked.map(([name]) => name)).toEqual(call ? [call] : []);
  // On PF_MOV the states -1 and 0 keep the goods, while `7` means that they are bought. The new
  // game starts with nothing waiting, so the other rows must leave 0.
  const isPending = channel === 'PF_BEX' || (channel === 'PF_MOV' && order.sign !== '7');
  expect(ShopData.instance.buyId).toBe(isPending ? 1002 : 0);
});
