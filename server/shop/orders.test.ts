/*
 * Runs orders through the server from order to payment, and checks that goods are paid for exactly
 * once. A client places an order with `ACTIVITTY_PAY`, and the form call of the cashier then
 * confirms it by its `ext`. Without an `ext` the cashier only names the latest order that can be
 * paid, so an empty answer to `cashier(ann)` proves that none is left. Each test builds its own
 * server, so no orders or balances pass from one to the next.
 */
import { expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { Halls } from '../../src/config/halls';
import { Shops } from '../../src/config/shops';
import { DAY } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import type { ShopRow } from '../core/feature';
import { Codes, Refusal } from '../core/refusal';
import { book } from './orders';

/**
 * Costs 6 and gives 300 gold, or 600 as the first recharge. The balances expected below follow
 * from these numbers.
 */
const SMALLEST: Record<'shopId' | 'goodsId', number> = { shopId: Halls.recharge, goodsId: 1001 };

function start() {
  const paid: number[] = [];
  // `book` notifies the features once for each payment, so this extra one records the ids of paid
  // goods in order.
  const server = new BareServer([{ paid: (_, { id }: ShopRow) => void paid.push(id) }]);
  const cashier = (fields: Record<string, unknown>) => {
    const form = Object.entries(fields).map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
    return JSON.parse(server.http('openapi/trial_pay/1/', form.join('&')).text);
  };
  return { server, paid, cashier, ...server.signIn() };
}
const ann = { openid: 'ann', sid: 1 };

test('an order is booked once, however often and late it is confirmed', () => {
  const { server, paid, cashier, client, player } = start();
  const { ext } = client.request('ACTIVITTY_PAY', SMALLEST);
  expect(cashier(ann)).toEqual({ ext, name: '300元宝', rmb: 6 });
  expect(paid).toEqual([]);
  expect(player.resources.gold ?? 0).toBe(0);
  server.pass(DAY);
  cashier({ ...ann, ext });
  // The first recharge gives twice as much. The new totals arrive by themselves.
  expect(client.pushes).toContainEqual({
    id: 6000,
    data: expect.arrayContaining([expect.objectContaining({ type: 'gold', number: 600 })]),
  });
  expect(client.pushes).toContainEqual({ id: 4361, data: { total: 6 } });
  expect(client.take('PayChangeEvent')).toEqual([{ goodsId: 1001 }]);
  // A booked order still answers with its own data, but `isBooked` keeps it from being paid again.
  for (let again = 0; again < 3; again++) expect(cashier({ ...ann, ext })).toMatchObject({ ext });
  expect(paid).toEqual([1001]);
  expect(player.resources.gold).toBe(600);
  expect(player.vipExp).toBe(60);
  expect(cashier(ann)).toEqual({});

  // Booking directly needs no order. The doubling is used up by now, so 600 grows by just 300.
  book(player, 1001);
  expect(player.resources.gold).toBe(900);
  expect(client.request('WAR_CHONGZHI', {})).toEqual([1001]);
});

test('the confirmation of an unknown order, or of somebody else’s, brings nothing', () => {
  const { server, paid, cashier, client } = start();
  server.signIn('bob');
  const { ext } = client.request('ACTIVITTY_PAY', SMALLEST);
  // In turn: an unknown number, a player whose own orders lack it, a server and an account where
  // no such player is found, and a form that names no player.
  const strangers = [
    { ...ann, ext: 'x' },
    { openid: 'bob', sid: 1, ext },
    { openid: 'ann', sid: 2, ext },
    { openid: 'eve', sid: 1, ext },
    { ext },
  ];
  expect(strangers.map(cashier)).toEqual(strangers.map(() => ({})));
  expect(paid).toEqual([]);
});

test.each<[what: string, event: number, orders: number[]]>([
  ['a pack of which there is one', 1023, [86001, 86001]],
  ['one of three scratch cards', 1049, [104901, 104903]],
  ['a tier of the first recharge', 1051, [105101, 105101]],
  ['privileges', 1024, [87001, 87001]],
])('%s is paid once, however many orders are open', (_, shopId, goods) => {
  const { paid, cashier, client } = start();
  client.request('CONSOLE_REQUEST', { txt: `event|${shopId}` });
  // Both orders are taken before either is paid, since an open order doesn't count as a sale.
  // Paying the first then makes `refusalOf` turn down the second.
  const orders = goods.map((goodsId) => client.request('ACTIVITTY_PAY', { shopId, goodsId }).ext);
  expect(orders.map((ext) => cashier({ ...ann, ext }).ext)).toEqual([orders[0], undefined]);
  expect(paid).toEqual([goods[0]]);
  expect(cashier(ann)).toEqual({});
});

test('goods of an event come by letter when they are paid for after its end', () => {
  const { server, paid, cashier, client } = start();
  client.request('CONSOLE_REQUEST', { txt: 'event|40' });
  const { ext } = client.request('ACTIVITTY_PAY', { shopId: 40, goodsId: 4001 });
  client.request('CONSOLE_REQUEST', { txt: 'event|' });
  server.pass(100);
  // The second confirmation must not send a second letter: `toMatchObject` also compares the
  // lengths of the arrays.
  for (const _ of [1, 2]) expect(cashier({ ...ann, ext })).toMatchObject({ ext });
  const late = client.letters(letters.bought);
  expect([paid, late]).toMatchObject([[4001], [{ attach: expect.stringContaining('[') }]]);
});

test.each<[why: string, order: typeof SMALLEST & { rechargeCoins?: number }, code?: number]>([
  ['goods of another shop', { shopId: Halls.dailyRecharge, goodsId: 1001 }],
  ['goods that cost gold', { shopId: Shops.general, goodsId: 101 }],
  ['goods that are not there', { shopId: Halls.recharge, goodsId: 1099 }],
  ['star coins that the player lacks', { ...SMALLEST, rechargeCoins: 1 }, Codes.short],
])('%s can’t be ordered', (_, order, code = Codes.missing) => {
  // Star coins are taken before the booking is scheduled, so a player who lacks them gets no goods
  // either.
  const { paid, cashier, client } = start();
  expect(() => client.request('ACTIVITTY_PAY', order)).toThrow(new Refusal(code));
  expect(paid).toEqual([]);
  expect(cashier(ann)).toEqual({});
});

test('star coins pay at once, and nothing is left to confirm', () => {
  const { paid, cashier, client, player } = start();
  player.resources.xingbi = 10;
  expect(client.request('ACTIVITTY_PAY', { ...SMALLEST, rechargeCoins: 1 })).toBeUndefined();
  expect(paid).toEqual([1001]);
  // The price in money is also the price in star coins: 10 - 6 = 4.
  expect(player.resources.xingbi).toBe(4);
  expect(player.resources.gold).toBe(600);
  expect(cashier(ann)).toEqual({});
});

test('a payment that came while the player was away is told at every login until the client confirms it', () => {
  const { client, player, server } = start();
  client.connection.closed();
  book(player, 1001);
  // Signs in anew each time, because a waiting payment is pushed on entering.
  const news = () => {
    const back = new BareClient(server);
    back.signIn('ann');
    const told = back.take('PayChangeEvent');
    return { back, told };
  };
  expect(news().told).toEqual([{ goodsId: 1001 }]);
  // Being told doesn't clear the news; `PAY_SURE` does.
  const { back, told } = news();
  expect(told).toEqual([{ goodsId: 1001 }]);
  back.request('PAY_SURE');
  expect(news().told).toEqual([]);
});
