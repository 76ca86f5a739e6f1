/*
 * Takes a player through simulated days to check the sign-in calendar, the first week, gifts for
 * levels and codes, missed attempts and month cards. `start` builds a server whose clock is a
 * plain variable, and `sleep` moves that variable on. A jump alone tells the server nothing: a
 * request has to follow before the new day is noticed. Prices are checked by setting the player's
 * gold by hand and comparing what is left.
 */
import { expect, test } from 'vitest';
import { Attempts } from '../../src/config/attempts';
import { Halls } from '../../src/config/halls';
import { RedDots } from '../../src/config/redDots';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import { useAttempts } from '../core/attempts';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { createServer } from '../server';
import { book } from '../shop/orders';
import { Refusals } from '../shop/sales';
import { welfareFeature } from './welfare';

/** A player who comes every day. The test sets the clock. */
function start(openid = 'ann') {
  // Shared by the server's clock and `sleep`, so assigning it moves the time for both.
  let now = timeAt('2027-01-05 09:00');
  const server = createServer({ now: () => now, log: (line, error) => error && console.error(line, error) });
  const client = new BareClient(server);
  client.signIn(openid);
  // The server's own object rather than a copy, so that tests can set gold or level and read
  // results directly.
  const player: Player = server.world.zones[0].players.get(openid)!;
  return {
    server,
    client,
    player,
    /** Goes on to a later day at the same hour, also across summer time. */
    sleep(days = 1, isAway = false) {
      const date = new Date(now);
      // `setDate` returns the new time in milliseconds, and a day beyond the end of the month runs
      // on into the next one.
      now = date.setDate(date.getDate() + days);
      // However many days are skipped, the player is seen only on the last of them. With `isAway`
      // not even that happens.
      if (!isAway) client.request('WAR_TIME', {});
    },
  };
}
/**
 * Far enough into the game for the `requireOpen` checks of the features under test.
 */
const opened = (player: Player) => {
  player.dungeonId = 400;
};
/**
 * Takes a function, since the request must throw inside `expect` and not before it.
 */
const refused = (run: () => unknown, code: number = Codes.missing) => {
  expect(run).toThrow(new Refusal(code));
};

test('for a whole year, each day can be signed once and each chest opened once', () => {
  const { player, sleep } = start();
  // Calls the feature itself, as the new days of all other features would take too long.
  const ask = (name: keyof typeof welfareFeature.requests, body = {}) =>
    welfareFeature.requests[name](player, body) as any;
  opened(player);
  const sets: number[] = [];
  for (let day = 0; day < 365; day++) {
    const { signDay, signType, signSet, signReward } = ask('WAR_SIGNREWARDCHAXUN', {});
    expect(signDay).toEqual((day % 30) + 1);
    // One day was signed on each earlier turn, so on day 33 of the loop three days of the second
    // cycle are signed.
    expect(signSet.length).toEqual(day % 30);
    if (signDay === 1) {
      sets.push(signType);
      expect(signReward).toEqual([]);
    }
    // Rows are numbered on through the sets: set 1 begins at 1 * 30 + 1 = 31, set 2 at 61.
    const row = signType * 30 + signDay;
    // The next row is tomorrow's and can't be signed ahead. On the thirtieth day it lies outside
    // the present set and is refused for that reason.
    refused(() => ask('WAR_SIGNREWARDDAY', { signDay: row + 1 }));
    ask('WAR_SIGNREWARDDAY', { signDay: row });
    refused(() => ask('WAR_SIGNREWARDDAY', { signDay: row }));
    // `indexOf` gives -1 on days without a chest, which becomes 0 and skips the claims. Day 14 is
    // at index 2 and gives chest 3. The day must be signed first, as chests count signed days.
    const chest = [3, 7, 14, 21, 30].indexOf(signDay) + 1;
    if (chest) ask('WAR_SIGNREWARD', { signRewardId: chest });
    if (chest) refused(() => ask('WAR_SIGNREWARD', { signRewardId: chest }));
    // No request is needed here, because the calendar works out its day from the clock and not
    // from `newDay`.
    sleep(1, true);
  }
  // 365 days are twelve full cycles and five days, so thirteen cycles begin, and the last is back
  // at set 1.
  expect(sets).toEqual([1, 2, 3, 1, 2, 3, 1, 2, 3, 1, 2, 3, 1]);
});

test.each([
  ['costs nothing if the request was sent before midnight', 300, 0],
  ['costs gold a few seconds after midnight', 5000, 50],
])('signing in for yesterday %s', (_, late, price) => {
  const server = new BareServer([], 1, timeAt('2030-05-01 23:59'));
  const { client, player } = server.signIn();
  opened(player);
  player.resources.gold = 60;
  server.skipTo(timeAt('2030-05-02 00:00') + late);
  client.request('WAR_SIGNREWARDDAY', { signDay: 31 });
  expect(player.resources.gold).toBe(60 - price);
});

test('signing in for a missed day costs gold, and an unopened chest comes by letter', () => {
  const { client, player, sleep } = start();
  opened(player);
  client.request('WAR_SIGNREWARDDAY', { signDay: 31 });
  sleep(2);
  // Payment comes before the day is marked as signed, so this failed attempt doesn't spoil the one
  // below.
  refused(() => client.request('WAR_SIGNREWARDDAY', { signDay: 32 }), Codes.noGold);
  player.resources.gold = 60;
  client.request('WAR_SIGNREWARDDAY', { signDay: 32 });
  expect(player.resources.gold).toBe(10);
  // The third signed day earns the first chest, which is deliberately left closed.
  client.request('WAR_SIGNREWARDDAY', { signDay: 33 });
  sleep(28);
  // 2 + 28 days make day 30 counted from zero, the start of the second cycle. This request must
  // precede the look at the mail, because it is `calendarOf` that sends the letter for the closed
  // chest.
  expect(client.request('WAR_SIGNREWARDCHAXUN', {})).toMatchObject({ signDay: 1, signType: 2, signSet: [] });
  const [letter] = client.request('WAR_EMAIL', {});
  expect(letter.attach).toContain('[gold:-1:50]');
});

test('each gift of the first week needs another day on which the player signs in', () => {
  const { client, player, sleep } = start();
  opened(player);
  client.request('WAR_DEMGLULIBAOLQ', { id: 1100 });
  refused(() => client.request('WAR_DEMGLULIBAOLQ', { id: 1100 }));
  refused(() => client.request('WAR_DEMGLULIBAOLQ', { id: 1101 }));
  // Five days pass but only one request is made, so the count of days rises from 1 to 2.
  sleep(5);
  client.request('WAR_DEMGLULIBAOLQ', { id: 1101 });
  expect(client.request('WAR_DEMGLULIBAO', {})).toMatchObject({ signDays: 2, signGiftReward: [1100, 1101] });
});

test('gifts for levels and gift codes can be claimed once', () => {
  const { client, player } = start();
  opened(player);
  player.level = 10;
  client.request('WAR_WELFARELEVELCHAXUN', { id: 2 });
  // Gift 2 is already claimed; for the others there is no row that a player of level 10 has
  // reached.
  for (const id of [2, 3, 99]) refused(() => client.request('WAR_WELFARELEVELCHAXUN', { id }));
  expect(client.request('WAR_WELFARELEVEL', {})).toEqual({ lv: 10, lvRewarded: [2] });
  expect(() => client.request('EXCHALLEGE_TAKE', { code: 'x' })).toThrow('100250');
  // Spaces and case are ignored. The next line shows that another spelling doesn't make the code
  // usable twice.
  expect(client.request('EXCHALLEGE_TAKE', { code: ' yunchuan ' })).toContain('[gold:-1:188]');
  expect(() => client.request('EXCHALLEGE_TAKE', { code: 'YUNCHUAN' })).toThrow('100391');
});

test('rewards for yesterday’s unused attempts can be claimed today: half of them for free, or all for gold', () => {
  const { client, player, sleep } = start();
  opened(player);
  useAttempts(player, Attempts.arena, 4);
  sleep();
  expect(client.take('HongDianEvent')).toContainEqual([RedDots.missed]);
  const { canBackReward, resBackCost } = client.request('WAR_ZIYUANZHAOHUI', {});
  // Rewards for six of ten fights.
  expect(canBackReward[2]).toBe('[gongxun:-1:120];[copper:-1:30000]');
  expect(resBackCost[2]).toBe('[gold:-1:40]');
  const before = player.resources.gongxun ?? 0;
  expect(client.request('WAR_ZIYUANZHAOHUIREWARD', { id: 2, type: 0 })).toEqual([2]);
  // The free claim gives half of the 120 offered.
  expect(player.resources.gongxun - before).toBe(60);
  refused(() => client.request('WAR_ZIYUANZHAOHUIREWARD', { id: 2, type: 0 }));
  player.resources.gold = 0;
  refused(() => client.request('WAR_ZIYUANZHAOHUIREWARD', { id: 0, type: 1 }), Codes.noGold);
  player.resources.gold = 1000;
  // Id 0 claims everything at once. The reply is as long as the first offer, although the free
  // half of id 2 was taken before.
  const taken = client.request('WAR_ZIYUANZHAOHUIREWARD', { id: 0, type: 1 });
  expect(taken.length).toEqual(Object.keys(canBackReward).length);
  expect(1000 - player.resources.gold).toBe(220);
  refused(() => client.request('WAR_ZIYUANZHAOHUIREWARD', { id: 0, type: 0 }));
  sleep(3);
  // A player who wasn't there yesterday has used no attempts.
  expect(client.request('WAR_ZIYUANZHAOHUI', {}).canBackReward[2]).toContain('[gongxun:-1:200]');
});

test('a month card pays on thirty days, and can be bought again after that', () => {
  const { client, player, sleep } = start();
  const order = () => client.request('ACTIVITTY_PAY', { shopId: Halls.monthCards, goodsId: 1900 });
  const draw = () => client.request('ACTIVE_DRAW', { shopId: Halls.monthCards, goodsId: 1900 });
  refused(draw);
  book(player, 1900);
  expect(player.resources.gold).toBe(300);
  // An order is refused while a card runs. `book` doesn't go through that request, which lets the
  // test book two cards in a row further down.
  refused(order, Refusals.notOnSale);
  for (let day = 0; day < 30; day++) {
    draw();
    refused(draw);
    sleep();
  }
  // 300 for the purchase and 100 for each of the thirty draws.
  expect(player.resources.gold).toBe(3300);
  refused(draw);
  // Must not throw now: the card has run out, so it is on sale again.
  order();
  // Two orders were paid. So the second card begins when the first is over.
  for (let paid = 0; paid < 2; paid++) book(player, 1900);
  for (let day = 0; day < 60; day++) {
    draw();
    sleep();
  }
  refused(draw);
});
