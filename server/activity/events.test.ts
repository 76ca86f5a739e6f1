/*
 * Plays events through a client's requests on a test server, and reads or changes an event's
 * stored record where the requests alone would take too long or show too little. Most tests open
 * one event with `start`, whose helpers share a server, a client and a player. The others sign in
 * by themselves, because they need a certain account, a new player or the calendar's own openings.
 * The tests move the clock themselves, and a fight or a change of day counts only after that.
 * Pushed messages wait in the client until `take` fetches them.
 */
import { expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { Attempts } from '../../src/config/attempts';
import { Boards } from '../../src/config/boards';
import { Halls } from '../../src/config/halls';
import { assign } from '../../src/engine/assign';
import { DAY, HOUR, MINUTE, SECOND } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { FULL_FURY } from '../battle/unit';
import { midnight } from '../core/days';
import { countDeed } from '../core/deeds';
import { grantQuietly, held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { rows } from '../core/tables';
import { book } from '../shop/orders';
import { goodsOf } from '../shop/sales';
import { openingOf } from './calendar';
import { challengeFeature } from './challenge';
import { eventsFeature, recordOf } from './events';
import { prizeOf, score } from './standings';

const tasks = rows<{ id: number; reward: string }>('hd_task');

/** A veteran, and an event that has just begun. */
function start(hall: number) {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  eventsFeature.console.event(player, String(hall));
  // Drops what signing in and opening the event have pushed, so that a later `take` finds what the
  // test itself has caused.
  client.take();
  return {
    server,
    client,
    player,
    // Looks the record up at each call, so a test that has moved the clock doesn't hold on to an
    // outdated one.
    record: <Own extends object>() => recordOf<Own>(player, hall)!,
    claim: (goodsId: number) => client.request('ACTIVE_DRAW', { shopId: hall, goodsId }),
    // A request follows the jump, so the player has dealt with the server at the new time before a
    // test reads the record directly.
    pass(hours: number) {
      server.skipTo(server.world.now() + hours * HOUR);
      client.request('WAR_TIME');
    },
    // Goods attached to the letters of one template, in a single list, which is empty if no such
    // letter came. Pass another reader after a second sign-in, as the first client's connection is
    // closed by then.
    goodsIn: (letter: number, reader = client): string[] =>
      reader.request('WAR_EMAIL').flatMap(({ emailTempletId, attach }) => (emailTempletId === letter ? attach : [])),
  };
}

test('an event begins its next day even if a milestone has been claimed', () => {
  const { client, record, claim, pass } = start(Halls.luckyBoxes);
  // Stands for ten spins, so that the milestone can be claimed without making them.
  record().useCnt = 10;
  claim(1);
  pass(24);
  const told = client.take('ActiveChangeEvent').flat();
  expect(told.map(({ shopId }) => shopId)).toContain(Halls.luckyBoxes);
  // The new day adds a spin but doesn't open the milestone again.
  expect(() => claim(1)).toThrow(new Refusal(Codes.missing));
});

test.each([5, 19, 47])('on day %i, a player wins all fights of the first evening on the hill', (day) => {
  const server = new BareServer();
  const { client, player } = server.signIn(`day${day}`);
  eventsFeature.console.event(player, String(Halls.climbing));
  // The fifth layer is at most four steps above the first, so its foes have a factor of at most
  // 0.68 × 1.05^4, about 0.83.
  for (let tries = 0; tries < 5; tries++) {
    client.request('WAR_CHINAFANPZ');
    client.request('WAR_CHINAZHANDOU');
    // The layer rises only when the battle settles, so the clock must run on before the next card
    // is turned.
    server.pass(3 * MINUTE);
  }
  // The climb begins at layer 1 and each victory adds one. A single defeat would leave a lower
  // number here.
  expect(client.request('WAR_CHINACHAXUN').currLay).toBe(6);
});

test('each card of the hill helps in its own way, and only in the next fight', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('day19');
  eventsFeature.console.event(player, String(Halls.climbing));
  /** Fights the first layer with a card: what the team brings along, and the slips that it wins. */
  const climbWith = (face: number) => {
    // Goes back to the first layer each time. Otherwise a victory would change the foes and the
    // slips, and the cards couldn't be compared.
    challengeFeature.console.hill(player, '1');
    // Sets the face directly, because the request for a card draws one at random.
    assign(recordOf<{ face: number }>(player, Halls.climbing)!, { face });
    const before = held(player, 'hd_gold1');
    client.request('WAR_CHINAZHANDOU');
    server.pass(3 * MINUTE);
    const [{ atkInfo }, { addFighters }] = client.take('WarUpdateEvent');
    const own = addFighters.filter(({ camp }: { camp: number }) => !camp);
    const isReady = own.every(({ curFury }: { curFury: number }) => curFury === FULL_FURY);
    return { hp: atkInfo.hp, isReady, slips: held(player, 'hd_gold1') - before };
  };
  // Card 1 only weakens the foes. It changes neither the team nor the slips, so its fight is the
  // measure for the others.
  const [plain, stronger, furious, lucky, best] = [1, 2, 3, 4, 5].map(climbWith);
  expect(plain.isReady).toBe(false);
  expect(stronger.hp / plain.hp).toBeCloseTo(1.15, 3);
  expect(furious).toEqual({ ...plain, isReady: true });
  // The slips of a layer are rounded before the card multiplies them, so the double is exact.
  expect(lucky).toEqual({ ...plain, slips: 2 * plain.slips });
  expect(best).toEqual({ ...plain, isReady: true, slips: 3 * plain.slips });
  // The last fight began at layer 1 again, so one victory leads to 2, not to 6.
  expect(client.request('WAR_CHINACHAXUN').currLay).toBe(2);
  expect(recordOf<{ face: number }>(player, Halls.climbing)!.face).toBe(0);
});

test('one lucky box a day is free', () => {
  const { client, pass } = start(Halls.luckyBoxes);
  const open = () => client.request('HUODONG2_DRAW', { shopId: Halls.luckyBoxes, type: 1 });
  for (let day = 0; day < 2; day++) {
    // The record begins with one spin, which this uses up. The next morning adds one, so the
    // second round finds exactly one again.
    expect(open()).toHaveLength(1);
    expect(open).toThrow(new Refusal(Codes.noAttempts));
    pass(24);
  }
});

test('if a pack is paid twice before it is claimed, the second one comes by letter', () => {
  const { player, claim, goodsIn } = start(40);
  for (let paid = 0; paid < 2; paid++) book(player, 4001);
  claim(4001);
  expect(() => claim(4001)).toThrow(new Refusal(Codes.missing));
  expect(goodsIn(letters.bought)).toHaveLength(1);
});

test('a daily pack can be bought on the next day even if the last one was not claimed on its own day', () => {
  const { player, record, claim, pass } = start(Halls.dailyPacks);
  const [{ id }] = goodsOf(Halls.dailyPacks).filter(({ buy_type, rmb }) => buy_type === 1 && rmb);
  book(player, id);
  pass(24);
  // 0 marks a pack that is paid but not claimed, 1 a claimed one. The unclaimed pack has to
  // outlast the change of day.
  expect(record().goodsMap[id]).toBe(0);
  claim(id);
  expect(record().goodsMap[id]).toBe(1);
  // Claiming yesterday's pack must not count as a purchase of today, or the next order would meet
  // the limit.
  expect(record().limitMap[id]).toBeUndefined();
  book(player, id);
  expect(record().limitMap[id]).toBe(1);
});

test('players who are away get their prize for an event’s ranking, even if the event has begun again', () => {
  const server = new BareServer();
  const [zone] = server.world.zones;
  const wait = (isOn: boolean) => {
    // Goes from midnight to midnight until the event is on or off, as asked.
    while (!!openingOf(zone, Halls.climbing) !== isOn) server.skipTo(midnight(server.world.now(), 1));
  };
  const climbs = (name: string) => {
    const { client, player } = server.signIn(name);
    // The score must be above the top layer, where `pace` stops the neighbours, as the test
    // expects the prize of the first rank.
    score(player, recordOf(player, Halls.climbing)!, 1000);
    client.connection.closed();
  };
  wait(true);
  climbs('veteran1');
  wait(false);
  wait(true);
  // Somebody else scores in the new turn before the veteran returns, so the old ranking must not
  // be lost to the new one.
  climbs('ann');
  const { client } = server.signIn('veteran1');
  const prizes = client.request('WAR_EMAIL').map(({ attach }) => attach);
  expect(prizes).toContain(prizeOf(Boards.climbing, 1));
});

test('an event for spending counts only gold that is spent', () => {
  const { player, record } = start(Halls.spending[0]);
  countDeed(player, 'recruit', 500);
  countDeed(player, 'spendGold', 40);
  const { consumeMap } = record<{ consumeMap: Record<number, { consume: number }> }>();
  const counts = Object.values(consumeMap).map(({ consume }) => consume);
  expect(counts.length).toBeGreaterThan(1);
  // Counting the recruits as well would give 540.
  expect(new Set(counts)).toEqual(new Set([40]));
});

test('a pack of the daily recharge event can’t be paid again while the event lasts', () => {
  const { client, player } = start(Halls.dailyRecharge);
  const order = () => client.request('ACTIVITTY_PAY', { shopId: Halls.dailyRecharge, goodsId: 1300 });
  order();
  book(player, 1300);
  expect(order).toThrow(new Refusal(100314 /* 现在没有这件商品 */));
});

test('unclaimed rewards for festival tasks come by letter, and time away does not count as time online', () => {
  const { server, client, pass, goodsIn } = start(Halls.festivalTasks);
  pass(2);
  // The second task counts time online, the first one counts logins.
  expect(client.request('WAR_JIERITASK').ids).toEqual([2]);
  // The connection closes before the clock jumps, so the following day is time away.
  client.connection.closed();
  server.skipTo(server.world.now() + DAY);
  const { client: next } = server.signIn('veteran1');
  expect(next.request('WAR_JIERITASK').ids).toEqual([1]);
  // The next festival sends its own rewards.
  expect(goodsIn(letters.unclaimed, next)).toContain(tasks.find(2)!.reward);
});

test('a festival counts a new player’s time online from zero', () => {
  const { client, player } = new BareServer().signIn();
  // The festival is older than the player. Time counted from its beginning would not be zero.
  expect(recordOf(player, Halls.festivalErrands)!.startTime).toBeLessThan(player.createdAt);
  expect(Object.values(client.request('WAR_JIERITASKTWO').sc)).toEqual([0, 0, 0, 0, 0]);
});

test('chests on the beach disappear when their time is over, and make room for new ones', () => {
  const { server, client, record, pass } = start(Halls.beach);
  const beach = () => client.request('WAR_SUMMERCHAK', { Type: 1, lo: 0 }).query as { location: number }[];
  // Places up to 10 belong to guests who can be fought, higher ones to chests.
  const chests = () => beach().filter(({ location }) => location > 10).length;
  const catchOne = () => {
    client.request('WAR_SUMMERCZHANDOU', { att: beach().find(({ location }) => location <= 10)!.location });
    server.pass(120_000);
    client.request('WAR_EXIT');
  };
  // With two catches already noted, the next victory leaves a chest, so one fight is enough for
  // each.
  record<{ caught: number }>().caught = 2;
  catchOne();
  record<{ caught: number }>().caught = 2;
  catchOne();
  expect(chests()).toBe(2);
  pass(1);
  expect(chests()).toBe(0);
  record<{ caught: number }>().caught = 2;
  catchOne();
  expect(chests()).toBe(1);
});

test('each lane of the beach keeps its guest, and a used attempt comes back after a rest', () => {
  const { server, client } = start(Halls.beach);
  const look = () => client.request('WAR_SUMMERCHAK', { Type: 1, lo: 0 });
  const used = () => client.request('WAR_VIPNUM', { types: [Attempts.summer] })[0].useNum;
  const first = look();
  // Places 1 and 6 both give 0, as they share a lane. Five different results mean that no lane is
  // empty.
  expect(new Set(first.query.map(({ location }) => (location - 1) % 5)).size).toBe(5);
  server.pass(SECOND);
  expect(look().query).toEqual(first.query);
  client.request('WAR_SUMMERCZHANDOU', { att: first.query[0].location });
  const rest = look().numTime;
  // Stops one millisecond before the rest ends, to check that the attempt comes back exactly at
  // the time that the client was told.
  server.pass(rest - 1);
  expect(used()).toBe(1);
  server.pass(1);
  expect(used()).toBe(0);
});

test('goods that come along with a quiet gain are quiet, too', () => {
  const { client, player } = start(Halls.eggDays);
  // The first experience of the day also brings a hammer.
  grantQuietly(player, '[lord_exp:-1:1];[copper:-1:5]');
  player.sendTold();
  const [changes] = client.take('BagChangeEvent');
  // More than the two granted goods must have changed. Otherwise the check below could pass
  // without the hammer.
  expect(changes.length).toBeGreaterThan(2);
  expect(changes.filter(({ show }: { show?: number }) => show !== 1)).toEqual([]);
});

test.each([36, 120])('event %i deals its own lucky cards, the first one for free', (hall) => {
  const { client, player } = start(hall);
  const gold = held(player, 'gold');
  client.request('WAR_GOODLUCKCHAK');
  const { id } = client.request('WAR_GOODLUCKCHOUJ') as { id: number };
  // The id of a card holds its event before the last two digits: 3605 would belong to 36, and
  // 12005 to 120.
  expect(Math.floor(id / 100)).toBe(hall);
  expect(held(player, 'gold')).toBe(gold);
});
