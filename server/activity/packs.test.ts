/*
 * Runs the events that sell or give packs through a real server whose clock the test moves by
 * hand. `start` begins one event for one player and returns the steps that a test combines:
 * `order` asks to buy, `book` records the payment, and `draw` claims the goods. Marks in
 * `goodsMap` and refusals show whether each step counted. Goods can't be claimed before the
 * payment is booked, so the order of these steps matters.
 */
import { expect, test } from 'vitest';
import { Halls } from '../../src/config/halls';
import { DAY, HOUR, MINUTE } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { timeAt } from '../../test/days';
import { Codes, Refusal } from '../core/refusal';
import { createServer } from '../server';
import { book } from '../shop/orders';
import { Refusals } from '../shop/sales';
import { openingOf } from './calendar';
import { eventsFeature, recordOf } from './events';

/** A player, and an event that has just begun. The test sets the clock. */
function start(hall: number) {
  let now = timeAt('2027-05-05 09:00');
  const server = createServer({ now: () => now, log: (line, error) => error && console.error(line, error) });
  const client = new BareClient(server);
  client.signIn('ann');
  const player = server.world.zones[0].players.get('ann')!;
  Object.assign(player, { dungeonId: 200, level: 30 });
  // The level has to be set before this runs, because the level gifts are first counted when the
  // event begins.
  const begin = () => eventsFeature.console.event(player, String(hall));
  begin();
  client.take();
  return {
    client,
    player,
    begin,
    marks: () => recordOf(player, hall)?.goodsMap,
    order: (goodsId: number) => client.request('ACTIVITTY_PAY', { shopId: hall, goodsId }),
    draw: (goodsId: number) => client.request('ACTIVE_DRAW', { shopId: hall, goodsId }),
    pass(ms: number) {
      now += ms;
      // The request lets the server act on the new time. It is left out after the connection has
      // closed, so that time can pass while the player is away.
      if (player.link) client.request('WAR_TIME', {});
    },
    comeBack() {
      const next = new BareClient(server);
      next.signIn('ann');
      return next;
    },
  };
}
const refused = (run: () => unknown, code: number = Codes.missing) => {
  expect(run).toThrow(new Refusal(code));
};

test('red gear is delivered as soon as it is paid, and sold once per event', () => {
  const { order, draw, player, marks, pass, begin } = start(Halls.redGear);
  order(2200);
  book(player, 2200);
  expect(marks()).toEqual({ 2200: 1 });
  // The goods came with the payment, so nothing is left to claim.
  refused(() => draw(2200));
  refused(() => order(2200), Refusals.soldOut);
  pass(8 * DAY);
  // The next turn of the event sells the red gear again.
  begin();
  order(2200);
});

// Gear packs are claimed under the id that was paid. In the other event the paid pack is delivered
// at once, and the payment opens a separate gift.
test.each([
  [Halls.gearPacks, 86001, 86001],
  [Halls.packsWithGift, 102701, 102702],
])('in event %i a payment opens one gift, which can be claimed once', (hall, paid, gift) => {
  const { order, draw, player } = start(hall);
  refused(() => draw(gift));
  order(paid);
  book(player, paid);
  draw(gift);
  refused(() => draw(gift));
});

test('the hero of the day is paid once and claimed day by day, and unclaimed days come by letter', () => {
  const { order, draw, player, client, pass } = start(Halls.dailyHero);
  order(103001);
  refused(() => order(103002));
  book(player, 103001);
  draw(103001);
  refused(() => draw(103002));
  // Days count even if the player doesn't come.
  pass(2 * DAY);
  // The payment set `payDays` to 1, and two more days make it 3. So the rows ending in 02 and 03
  // are open, and 04 is not.
  for (const goods of [103002, 103003]) draw(goods);
  refused(() => draw(103004));
  refused(() => order(103001), Refusals.notOnSale);
  // This goes past the end of the event, when rows that still wait are sent by letter.
  pass(7 * DAY);
  const attached = client.request('WAR_EMAIL', {}).map(({ attach }) => attach);
  expect(attached.join()).toContain('[chip:101120:50]');
});

test('the daily deal sells another item each day, and a paid item can still be claimed later', () => {
  const { order, draw, player, pass, marks } = start(Halls.dailyDeal);
  refused(() => order(103102), Refusals.notOnSale);
  order(103101);
  book(player, 103101);
  pass(DAY);
  draw(103101);
  order(103102);
  // This is the last row, a pack that is delivered at once, so its mark is 2 without a claim. The
  // other item has 2 because it was drawn.
  book(player, 103108);
  expect(marks()).toEqual({ 103101: 2, 103108: 2 });
});

test('a player who starts at a higher level can claim the level gifts below it', () => {
  let now = timeAt('2027-05-05 09:00');
  const server = createServer({ now: () => now });
  // Nobody has signed in yet. The days pass until the calendar opens the level gifts, so that the
  // new player joins while the event runs.
  for (let day = 0; day < 100 && !openingOf(server.world.zones[0], Halls.levelGifts); day++) now += DAY;
  const client = new BareClient(server);
  client.signIn('veteran');
  client.request('WAR_BTWUXIANONE', { id: 102001 });
  refused(() => client.request('WAR_BTWUXIANONE', { id: 102001 }));
});

test('gifts for levels and payments open when these are reached, and can be claimed once', () => {
  const levels = start(Halls.levelGifts);
  const [first, fifth, sixth] = [102001, 102005, 102006];
  // Level 30 reaches five gifts, which is why the sixth is refused below.
  expect(recordOf<{ cAwards: number[] }>(levels.player, Halls.levelGifts)!.cAwards.length).toBe(5);
  levels.client.request('WAR_BTWUXIANONE', { id: first });
  for (const id of [first, sixth]) refused(() => levels.client.request('WAR_BTWUXIANONE', { id }));
  levels.client.request('WAR_BTWUXIANONE', { id: fifth });

  const money = start(Halls.moneyGifts);
  refused(() => money.client.request('WAR_BTWUXIANTWO', { id: 102101 }));
  book(money.player, 1002);
  money.client.request('WAR_BTWUXIANTWO', { id: 102102 });
  refused(() => money.client.request('WAR_BTWUXIANTWO', { id: 102103 }));

  const tiers = start(Halls.rechargeGifts);
  book(tiers.player, 1002);
  // One payment reaches both tiers, and each waits for a claim of its own.
  expect(tiers.marks()).toEqual({ 101901: 1, 101902: 1 });
  tiers.client.request('WAR_BTKAIFURWLINGQONE', { id: 101902 });
  refused(() => tiers.client.request('WAR_BTKAIFURWLINGQONE', { id: 101902 }));
});

test('time in the game opens gifts, time away does not', () => {
  const { client, draw, pass, marks, comeBack } = start(Halls.playedPacks);
  pass(5 * MINUTE);
  const { time } = client.request('WAR_BTWUXIANTIME', {});
  // The count begins at 1 millisecond, so five minutes give slightly more than `5 * MINUTE`.
  expect(time).toBeGreaterThan(5 * MINUTE);
  expect(marks()).toEqual({ 102601: 1 });
  draw(102601);
  refused(() => draw(102601));
  pass(MINUTE);
  client.connection.closed();
  pass(HOUR);
  // The minute before the connection closed is added on return, since time counts up to `leftAt`.
  // The hour away is not.
  expect(comeBack().request('WAR_BTWUXIANTIME', {}).time).toBe(time + MINUTE);
});

test('red envelopes pay out stage by stage, and never twice', () => {
  const { client, player, pass } = start(Halls.envelopes);
  const pay = () => client.request('WAR_HEMLAHBTX', {});
  refused(pay);
  client.request('WAR_HEMLAHBQD', {});
  refused(() => client.request('WAR_HEMLAHBQD', {}));
  expect(pay()).toEqual({ ss: { 1: 1 }, rmb: 100 });
  refused(pay);
  // With the first day's request, these six make the 7 days that are checked at the end. They
  // don't open another payment until the player has also got further in the campaign.
  for (let day = 0; day < 6; day++) {
    pass(DAY);
    client.request('WAR_HEMLAHBQD', {});
  }
  refused(pay);
  player.dungeonId = 300;
  // The player has never claimed the second stage, so it is paid along with the third.
  expect(pay()).toEqual({ ss: { 1: 1, 2: 1, 3: 1 }, rmb: 900 });
  expect(client.request('WAR_HEMLAHBHD', {})).toMatchObject({ num: 0, day: 7 });
});
