/*
 * Checks the fights against bosses: single ones, one that many players share, those in the open,
 * and the world boss. Clients send requests, the test moves the clock past the end of a fight, and
 * then looks at the last event, the goods, the letters and the attempts that are left. Much
 * depends on time, such as attempts that come back, the change of day, and bosses that fall and
 * return, so the order and length of the jumps matter. Most tests go through the server's own
 * requests, while the shared fight sets up a boss by hand.
 */
import { expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { Ends, Records } from '../../src/battle/records';
import { Items } from '../../src/config/items';
import { DAY, HOUR } from '../../src/engine/units';
import { Bosses } from '../../src/modes/bosses/rules';
import type { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import { attemptsLeft } from '../core/attempts';
import { type Feature, request } from '../core/feature';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { SharedBoss, unhurt } from './sharedBoss';

/**
 * Taking the events also removes them, so a second call finds only what came after the first.
 */
const ending = (client: BareClient) => client.take('WarUpdateEvent').at(-1);

/** Fights to the end, and leaves the fight. */
function watch(server: BareServer, client: BareClient) {
  // Drops older events, as the end of an earlier fight could otherwise pass for the end of this
  // one.
  client.take();
  server.pass(120_000);
  const end = ending(client);
  client.request('WAR_EXIT');
  return end;
}

test('a single boss can be swept only after a victory, and only victories use attempts', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const { singleBossId, dailySingleBoss } = client.request('WAR_SINGLEBOSS');
  // The list holds the bosses that the player has beaten, from 1 upwards. So this is the first one
  // still unbeaten: with 5 in the list, it is 6.
  const last = singleBossId.length + 1;
  expect(singleBossId[0]).toBe(1);
  expect(Math.max(...dailySingleBoss)).toBe(0);
  expect(() => client.request('WAR_SINGLEMOPBOSS', { bossId: last })).toThrow(
    new Refusal(100344 /* 先亲手胜过它一次 */),
  );
  // Lowers the level for one request, to show that a boss can also be out of reach because of the
  // player's level.
  player.level -= 60;
  expect(() => client.request('WAR_SINGLESTARTBOSS', { bossId: last })).toThrow(new Refusal(Codes.missing));
  player.level += 60;

  const boxes = () => held(player, 'item', Items.firstGearChest);
  const before = boxes();
  // A sweep brings its reward at once, without a fight. The second one is refused because the
  // first has used the boss's attempt.
  client.request('WAR_SINGLEMOPBOSS', { bossId: 1 });
  expect(boxes() - before).toBe(1);
  expect(() => client.request('WAR_SINGLEMOPBOSS', { bossId: 1 })).toThrow(new Refusal(Codes.noBossAttempts));

  // A player who leaves loses the fight, but not the attempt.
  client.request('WAR_SINGLESTARTBOSS', { bossId: last });
  client.request('WAR_EXIT');
  // The counts are indexed by the boss's id, so they can be read without a search.
  expect(client.request('WAR_SINGLEBOSS').dailySingleBoss[last]).toBe(0);
  client.request('WAR_SINGLESTARTBOSS', { bossId: last });
  expect(watch(server, client)).toMatchObject({ result: Ends.won, rewards: expect.stringContaining('item') });
  // After the victory the boss joins the list of beaten ones, and now its attempt is used.
  expect(client.request('WAR_SINGLEBOSS')).toMatchObject({ singleBossId: expect.arrayContaining([last]) });
  expect(client.request('WAR_SINGLEBOSS').dailySingleBoss[last]).toBe(1);
  // Sweeping during a fight uses the attempt that the fight needs. So the victory brings nothing.
  client.request('WAR_SINGLESTARTBOSS', { bossId: 2 });
  client.request('WAR_SINGLEMOPBOSS', { bossId: 2 });
  // `toEqual` is strict here: an event that also carried rewards would fail, which `toMatchObject`
  // would let through.
  expect(watch(server, client)).toEqual({ type: Records.end, result: Ends.won });
  server.pass(DAY);
  expect(Math.max(...client.request('WAR_SINGLEBOSS').dailySingleBoss)).toBe(0);
});

test('a boss fight that is won after midnight uses no attempt of the new day', () => {
  const server = new BareServer();
  const { client } = server.signIn('veteran1');
  const { singleBossId } = client.request('WAR_SINGLEBOSS');
  const bossId = singleBossId.length + 1;
  // One second before midnight, so that the fight begins on the old day and the 1100 ms below
  // carry it into the new one.
  server.skipTo(timeAt('23:59:59', server.world.now()));
  client.request('WAR_SINGLESTARTBOSS', { bossId });
  server.pass(1100);
  // The client asks for the time as soon as a new day begins.
  client.request('WAR_TIME');
  expect(watch(server, client)).toMatchObject({ result: Ends.won, rewards: expect.stringContaining('[') });
  // The victory is paid, but the count of the new day stays at 0, so the player can still fight
  // this boss today.
  expect(client.request('WAR_SINGLEBOSS').dailySingleBoss[bossId]).toBe(0);
});

test('if ten players beat a boss together, each of them is paid once, and one also for the last blow', () => {
  let boss: SharedBoss;
  let fallen = 0;
  const kill = '[gold:-1:77777]';
  // The handler reads `boss` when a request comes, not when it is defined. This matters because
  // the boss needs a zone of the server, and the server needs this feature first.
  const raid: Feature = { requests: { 999: request({}, (player) => boss.fight(player, { takes() {} })) } };
  const server = new BareServer([raid]);
  const raiders = Array.from({ length: 10 }, (_, k) => server.signIn(`veteran${k}`));
  const kind = { type: Bosses.open, level: 7, group: 2427, times: 20, kill } as const;
  // The boss gets this object through a callback, so the test can set its health from outside
  // before the fights begin.
  const wounds = unhurt();
  boss = new SharedBoss(
    server.world.zones[0],
    kind,
    () => fallen++,
    () => wounds,
  );
  const owned = () => raiders.map(({ player }) => [held(player, 'item', Items.starIron), held(player, 'gold')]);
  const before = owned();
  // All players together can beat half of the boss's health in one fight.
  wounds.hp = Math.round(boss.max / 2);
  // All ten fights run at the same time against the same health.
  for (const { client } of raiders) client.request(999);
  // One player loses the connection during the fight, and another one leaves it.
  server.pass(4000);
  raiders[0].player.link = undefined;
  raiders[1].client.request('WAR_EXIT');
  server.pass(120_000);
  expect(boss.hp).toBe(0);
  // Ten fights see the boss fall, but the callback for its fall may run only once.
  expect(fallen).toBe(1);

  // The first two are left out, as one has no connection and the other has left the fight.
  const ends = raiders.slice(2).map(({ client }) => ending(client));
  for (const end of ends)
    expect(end).toMatchObject({ type: Records.end, result: Ends.won, rewards: expect.stringContaining('item') });
  // The two who were gone at the last blow are paid, too.
  const paid = owned().map(([items, gold], k) => [items - before[k][0], gold - before[k][1]]);
  // Seven pieces for each, so nobody is paid twice, neither for leaving early nor for being there
  // at the end.
  expect(paid.map(([items]) => items)).toEqual(Array(10).fill(7));
  // Differences of 0 are filtered out. Exactly one player may have the gold for the last blow, but
  // it doesn't matter who.
  expect(paid.map(([, gold]) => gold).filter(Boolean)).toEqual([77777]);
  const { ranking } = boss;
  expect(ranking).toHaveLength(10);
  // The damage adds up to exactly the health that was left, so a last blow counts only for what
  // the boss still had.
  expect(ranking.reduce((sum, { dmg }) => sum + dmg, 0)).toBe(Math.round(boss.max / 2));
  // Each player gets one letter for the place.
  const places = raiders
    .slice(1)
    .map(({ client }) => client.letters(letters.boss).map(({ params }) => Number(params.split('#')[1])));
  // Each expected entry is a list with a single place, so a second letter would fail the test as
  // well as a wrong place.
  expect(places).toEqual(raiders.slice(1).map(({ player }) => [ranking.find(({ pid }) => pid === player.pid)!.rank]));
});

test('bosses in the open lose health to neighbours, fall, and come back', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const look = () => client.request('WAR_PEOPLEBOSS');
  const seen = new Set<string>();
  // Forty looks, a quarter of an hour apart, cover ten hours. That must be long enough to see boss
  // 1 in all three states.
  for (let k = 0; k < 40; k++) {
    for (const { bossId, curHp, maxHp, rebirthTime } of look().bossInfos) {
      // A fallen boss needs a time of return, as the client would otherwise ask each second.
      expect(curHp === 0).toBe(rebirthTime > 0);
      if (bossId === 1) seen.add(!curHp ? 'dead' : curHp < maxHp ? 'hurt' : 'whole');
    }
    server.pass(HOUR / 4);
  }
  expect([...seen].sort()).toEqual(['dead', 'hurt', 'whole']);

  // Picks a living boss that suits the player's level. Boss 4 suits levels 70 to 95 and boss 5
  // levels 90 to 115, so the ranges overlap.
  const mine = look().bossInfos.find(({ bossId, curHp }) => {
    return curHp && player.level >= bossId * 20 - 10 && player.level <= bossId * 20 + 15;
  })!;
  expect(() => client.request('WAR_PEOPLEMOPBOSS', { bossId: 1 })).toThrow(new Refusal(Codes.bossTooStrong));
  // The refused request has used none of the five attempts.
  expect(look()).toMatchObject({ atkCnt: 5, recoverTime: 0 });
  const { level } = player;
  // One level below the least that the boss asks for, which is 69 for boss 4. The increment below
  // reaches the limit exactly, and there the request must succeed.
  player.level = mine.bossId * 20 - 11;
  expect(() => client.request('WAR_PEOPLEMOPBOSS', { bossId: mine.bossId })).toThrow(new Refusal(Codes.missing));
  player.level++;
  client.request('WAR_PEOPLEMOPBOSS', { bossId: mine.bossId });
  player.level = level;
  // The attempt is used when the fight begins, and the two hours until it comes back run from
  // then.
  expect(look()).toMatchObject({ atkCnt: 4, recoverTime: 2 * HOUR });
  client.take();
  server.pass(5000);
  expect(client.take('BossPaiHInfoEvent').at(-1)).toContainEqual(
    expect.objectContaining({ pid: player.pid, name: player.name }),
  );
  client.request('WAR_EXIT');
  server.pass(2 * HOUR);
  expect(look().atkCnt).toBe(5);
});

test('the extra attempts of a bonus day do not count as used on the next day', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const look = () => {
    const { atkCnt, recoverTime, bossInfos } = client.request('WAR_PEOPLEBOSS');
    const mine = bossInfos.find(({ bossId, curHp }) => {
      return curHp && player.level >= bossId * 20 - 10 && player.level <= bossId * 20 + 15;
    });
    return { atkCnt, recoverTime, mine };
  };
  const fight = (times: number) => {
    for (let k = 0; k < times; k++) {
      // Looks for a boss anew each time, as the one before may have fallen. Leaving at once is
      // enough, because the attempt is already used.
      client.request('WAR_PEOPLEMOPBOSS', { bossId: look().mine!.bossId });
      client.request('WAR_EXIT');
    }
  };
  // This day and the one a week later are Saturdays.
  server.skipTo(timeAt('2030-05-04 23:00'));
  // Eight attempts are the usual five and three extra ones.
  expect(look().atkCnt).toBe(8);
  fight(3);
  server.pass(HOUR);
  // Past midnight the limit is five again. If the three fights still counted against it, only two
  // would be left.
  expect(look()).toMatchObject({ atkCnt: 5, recoverTime: 0 });

  server.skipTo(timeAt('2030-05-11 23:00'));
  fight(8);
  expect(look().atkCnt).toBe(0);
  server.pass(HOUR);
  // The fights took place at 23:00 and an attempt takes two hours to come back, so at midnight one
  // hour remains. At 01:00 the first is back, and the wait for the next starts.
  expect(look()).toMatchObject({ atkCnt: 0, recoverTime: HOUR });
  server.pass(HOUR);
  expect(look()).toMatchObject({ atkCnt: 1, recoverTime: 2 * HOUR });
});

test('the world boss comes at noon and in the evening, and players can overtake neighbours in its ranking', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  // An icon event at the sign-in isn't required, but if there was one, it must show the boss as
  // present.
  expect(client.take('IconInfoEvent').at(-1) ?? [{ id: 6, status: 1 }]).toEqual([{ id: 6, status: 1 }]);
  const look = () => client.request('WAR_WORLDSTARTBOSS');
  expect(look()).toMatchObject({ bossLv: 14, start: true, subTime: HOUR / 2, inspireCnt: 0 });
  const gold = held(player, 'gold');
  client.request('WAR_WORLDINSPIRECNT');
  client.request('WAR_WORLDINSPIRECNT');
  expect(gold - held(player, 'gold')).toBe(60);
  expect(look().inspireCnt).toBe(2);

  // Fights until no attempts are left. Each takes two minutes of the boss's half hour, and
  // together with the quarter of an hour below they must end before it leaves.
  const tries = attemptsLeft(player, 6);
  for (let k = 0; k < tries; k++) {
    client.request('WAR_WORLDBOSS');
    expect(watch(server, client)).toMatchObject({ result: Ends.won });
  }
  expect(() => client.request('WAR_WORLDBOSS')).toThrow(new Refusal(Codes.noAttempts));
  server.pass(HOUR / 4);
  const { rankInfos, curHp, maxHp } = look();
  // The player's own entry is marked by rank -1, apart from the places of the ranking.
  const own = rankInfos.find(({ rank }) => rank === -1);
  expect(own).toMatchObject({ pid: player.pid, name: player.name });
  expect(rankInfos.length).toBeGreaterThan(7);
  // The player has the power of the boss's stage. Most neighbours have less.
  expect(rankInfos.filter(({ dmg }) => dmg < own!.dmg).length).toBeGreaterThan(4);
  // The boss is hurt but stands, although the player's fights counted as won. A victory here
  // doesn't need its fall.
  expect(curHp).toBeGreaterThan(0);
  expect(curHp).toBeLessThan(maxHp);

  client.take();
  server.pass(HOUR / 2);
  expect(client.take('IconInfoEvent').at(-1)).toEqual([{ id: 6, status: -1 }]);
  expect(look()).toMatchObject({ start: false, subTime: 0 });
  expect(() => client.request('WAR_WORLDBOSS')).toThrow(new Refusal(Codes.bossAway));
  expect(client.letters(letters.boss)).toHaveLength(1);
  // With the two waits above this makes eight hours, plus two minutes for each fight, which leads
  // to the evening visit. The boosts bought at noon are gone by then.
  server.pass(7.25 * HOUR);
  expect(client.take('IconInfoEvent').at(-1)).toEqual([{ id: 6, status: 1 }]);
  expect(look()).toMatchObject({ start: true, inspireCnt: 0 });
});
