import { beforeEach, expect, test } from 'vitest';
import { Ends, Records } from '../../src/battle/records';
import { Stages } from '../../src/crossserver/contest/rules';
import { MINUTE } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { grant, held } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import { powerOf } from '../people/neighbours';
import { lineUp } from '../player/heroes';
import { createServer, type GameServer } from '../server';

let now: number;
let server: GameServer;
let client: BareClient;
let player: Player;

/** A Sunday: the first day of a season. */
const SUNDAY = 28;
/** What was left on the day before. */
const YESTERDAY = 14;
const [SATURDAY, WAITS] = [SUNDAY + 6, MINUTE];
function be(day: number, hour = 12, minute = 0, second = 0): void {
  now = new Date(2030, 3, day, hour, minute, second).getTime();
  server.world.tick();
}
/** Lets time pass in steps, as each thing that is due begins the next. */
function pass(ms: number): void {
  for (let left = ms; left > 0; left -= 1000) {
    now += Math.min(1000, left);
    server.world.tick();
  }
}
/** A server that starts at that time, with a player. */
function start(day: number, hour: number, minute = 0): void {
  now = new Date(2030, 3, day, hour, minute).getTime();
  server = createServer({
    now: () => now,
    random: seeded(7),
    log: (line, error) => {
      throw new Error(line, { cause: error });
    },
  });
  client = new BareClient(server);
  client.signIn('veteran1');
  player = server.world.zones[0].players.get('veteran1')!;
}
beforeEach(() => start(SUNDAY, 12));

const info = () => client.request('CROSS_INFO');
const letters = (id: number, whose = client) =>
  whose.request('WAR_EMAIL').filter((one: any) => one.emailTempletId === id);
/** Ends the fight that was just begun, and tells what its end says. */
function end(): any {
  client.request('WAR_PASS');
  const [record] = client.take('WarEndEvent');
  client.request('WAR_EXIT');
  return record;
}
function challenge(): any {
  client.request('CROSS_MATCH');
  client.request('CROSS_FIGHT');
  return end();
}

test('the preliminary: opponents as strong, points for each fight, and boxes for the day', () => {
  expect(info()).toMatchObject({ score: 0, rank: 0, challengeNum: 10, isPrimary: 1, zoneRange: '1;8' });
  expect(() => client.request('CROSS_FIGHT')).toThrow(new Refusal(Codes.missing));
  const { fighting, pid } = client.request('CROSS_MATCH');
  expect(Math.abs(fighting / powerOf(player) - 0.95)).toBeLessThan(0.15);
  expect(client.request('CROSS_MATCH').pid).not.toBe(pid);

  const points = challenge().score + challenge().score;
  expect(info()).toMatchObject({ score: points, challengeNum: 8, useChallengeNum: 2 });
  expect(client.request('CROSS_SELECT_RANK').find((one: any) => one.pid === player.pid)).toMatchObject({
    score: points,
  });
  const medals = held(player, 'ms_medal');
  client.request('CROSS_SELECT_DRAW', { rewardId: '1' });
  expect(held(player, 'ms_medal') - medals).toBe(12);
  for (const rewardId of [1, 2])
    expect(() => client.request('CROSS_SELECT_DRAW', { rewardId })).toThrow(new Refusal(Codes.missing));

  for (let k = 0; k < 8; k++) challenge();
  expect(() => client.request('CROSS_MATCH')).toThrow(new Refusal(Codes.noAttempts));
  expect(client.request('CROSS_SELECT_BUY', { num: 2 })).toBe(2);
  be(SUNDAY + 1);
  expect(info()).toMatchObject({ challengeNum: 10, useChallengeNum: 0, reward: [] });
  // Boxes that were earned and left.
  expect(
    letters(YESTERDAY)
      .map(({ attach }: any) => attach)
      .join(),
  ).toContain('[ms_medal:-1:108]');
});

test('the preliminary draws other players first, of any game server, if they are about as strong', () => {
  const [equal, weak] = [2, 3].map((sid) => {
    const other = new BareClient(server);
    return other.signIn(`veteran${sid}`, sid).pid as number;
  });
  for (const hero of lineUp(server.world.accounts.get(weak)!)) Object.assign(hero, { level: 1, stages: 0, star: 0 });
  now += MINUTE;
  const drawn = Array.from({ length: 6 }, () => client.request('CROSS_MATCH').pid);
  // The same opponent never comes twice in a row.
  expect(drawn.map((pid) => pid === equal)).toEqual([true, false, true, false, true, false]);
  expect(drawn).not.toContain(weak);
  client.request('CROSS_MATCH');
  client.request('CROSS_FIGHT');
  expect(end()).toMatchObject({ result: expect.any(Number), score: expect.any(Number) });
});

test('a season: a player who fights every day is in the final, another one only watches it; bets are paid once', () => {
  const fan = new BareClient(server);
  fan.signIn('veteran2');
  for (let day = 0; day < 6; day++) {
    be(SUNDAY + day);
    for (let k = 0; k < 10; k++) challenge();
  }
  be(SATURDAY, 0, 0, 1);
  expect(info()).toMatchObject({ isPrimary: 0 });
  expect(() => client.request('CROSS_MATCH')).toThrow(new Refusal(Codes.missing));
  expect(letters(140)).toHaveLength(1);
  /** The final, which is the same for both of them. */
  const bracket = () => {
    const seen = client.request('CROSS_FINAL_INFO');
    expect(fan.request('CROSS_FINAL_INFO')).toEqual(seen);
    return seen;
  };
  const seats = Object.values<any>(bracket().playerPosMap);
  expect(seats).toHaveLength(16);
  expect(new Set(seats.map(({ pid }) => pid)).size).toBe(16);
  expect(seats.map(({ pid }) => pid)).toContain(player.pid);
  expect(bracket()).toMatchObject({ state: Stages.rest, round: 0, msArenaState: 1, result: {} });

  client.take();
  be(SATURDAY, 21);
  expect([client.take('CrossStateChangeEvent'), bracket()]).toMatchObject([
    [1],
    { state: Stages.bets, round: 1, msArenaState: 3 },
  ]);
  const [atkPid, defPid] = seats.map(({ pid }) => pid);
  const duel = { atkPid, defPid };
  const bet = (guessPid: number, guessNum: number) =>
    client.request('CROSS_FINAL_QUIZ', { ...duel, guessPid, guessNum });
  grant(player, '[item:109:20]');
  const tickets = held(player, 'item', 109);
  const before = client.request('CROSS_FIGHT_INFO', duel).result[atkPid];
  bet(atkPid, 4);
  expect(client.request('CROSS_FIGHT_INFO', duel)).toMatchObject({ guessNum: 4, guessPid: atkPid, winPid: 0 });
  expect(client.request('CROSS_FIGHT_INFO', duel).result[atkPid]).toBe(before + 4);
  expect(() => bet(defPid, 1)).toThrow(new Refusal(Codes.missing));
  expect(() => bet(atkPid, 7)).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('CROSS_FIGHT_REPORT', duel)).toThrow(new Refusal(Codes.missing));
  expect(tickets - held(player, 'item', 109)).toBe(4);
  grant(server.world.zones[0].players.get('veteran2')!, '[item:109:3]');
  fan.request('CROSS_FINAL_QUIZ', { ...duel, guessPid: defPid, guessNum: 3 });

  be(SATURDAY, 21, 3);
  expect(() => bet(atkPid, 1)).toThrow(new Refusal(100233 /* 这一场不能再竞猜… */));
  // A player who signs in again comes back to the same fight.
  client = client.relink();
  expect(client.take('CrossStateChangeEvent')).toEqual([1]);
  const reports = client.request('CROSS_FIGHT_REPORT', duel);
  expect(fan.request('CROSS_FIGHT_REPORT', duel)).toEqual(reports);
  // The winner is told when the round is over, and has won in the fight that was shown.
  expect(client.request('CROSS_FIGHT_INFO', duel).winPid).toBe(0);
  expect(bracket().result).toEqual({});
  be(SATURDAY, 21, 5);
  const winner = reports.at(-1).result === Ends.won ? atkPid : defPid;
  expect(client.request('CROSS_FIGHT_INFO', duel).winPid).toEqual(winner);
  expect(bracket().result[winner]).toBe(1);
  expect(Object.values(bracket().result)).toEqual([1, 1, 1, 1]);

  be(SATURDAY, 21, 25);
  const { result, state, round } = bracket();
  expect(state).toBe(0);
  expect(round).toBe(5);
  expect(Object.values<number>(result).sort()).toEqual([1, 1, 1, 1, 2, 2, 3, 4]);
  const prizes = () => [client, fan].map((one) => letters(142, one).map(({ attach }: any) => attach));
  const paid = (winner === atkPid ? [40, 6] : [8, 30]).map((medals) => [`[ms_medal:-1:${medals}]`]);
  expect(letters(141)).toHaveLength(1);
  expect(letters(141, fan)).toHaveLength(0);
  expect(prizes()).toEqual(paid);
  // The bracket stays until the next final.
  be(SATURDAY + 3);
  expect(bracket().result).toEqual(result);
  expect(prizes()).toEqual(paid);
  expect(info()).toMatchObject({ score: 0, isPrimary: 1 });
});

test('all game servers share one ranking, one final and one mountain', () => {
  const far = new BareClient(server);
  far.signIn('veteran3', 5);
  const points = challenge().score;
  const everywhere = (request: number) => {
    const seen = client.request(request);
    expect(far.request(request)).toEqual(seen);
    return seen;
  };
  expect(everywhere(4905)).toContainEqual(expect.objectContaining({ pid: player.pid, sid: 1, score: points }));
  be(SATURDAY, 21, 26);
  expect(Object.values(everywhere(4906).result)).toContain(4);
  be(SUNDAY, 19);
  const [own, others] = [client, far].map((one) => one.request('CROSS_ALL_CHAXUN').use);
  expect(others).toEqual(own);
});

test('if two fight for one seat, the later one hears who has it, and needs no rest', () => {
  be(SUNDAY, 19);
  const other = new BareClient(server);
  const { pid } = other.signIn('veteran2', 2);
  const { lo, rank } = client.request('CROSS_ALL_CHAXUN').use.find((one: any) => one.pid);
  other.request('CROSS_ALL_CHAXUN');
  // Both are made so strong that either would win.
  for (const one of [player, server.world.accounts.get(pid)!]) {
    for (const hero of lineUp(one)) Object.assign(hero, { atkLtCnt: 1e6, hpLtCnt: 1e6 });
  }
  for (const one of [client, other]) one.request('CROSS_ALL_ZHANDONG', { lo });
  other.take();
  expect(end()).toMatchObject({ result: Ends.won });
  expect(other.take('WarEndEvent')).toMatchObject([{ type: Records.end, result: Ends.lost, late: player.name }]);
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ loc: rank });
  expect(other.request('CROSS_ALL_CHAXUN')).toMatchObject({ loc: 0, cd: 0 });
  expect(other.request('CROSS_ALL_RIZHI')[0]).toEqual([1466, `${player.name}#${rank}`, now]);
});

test.each([
  [SATURDAY, 20, 59, { round: 0, state: Stages.rest }, 1],
  [SATURDAY, 21, 1, { round: 1, state: Stages.bets }, 1],
  [SATURDAY, 21, 14, { round: 3, state: Stages.fight }, 1],
  [SATURDAY, 21, 26, { round: 5, state: Stages.rest }, 1],
  [SUNDAY, 18, 45, { round: 5, state: Stages.rest }, 2],
  [SUNDAY, 19, 10, { round: 5, state: Stages.rest }, 3],
])('a server that starts on the %ith at %i:%i knows what is on', (day, hour, minute, final, seats) => {
  start(day, hour, minute);
  const pushed = (id: number) => client.pushes.findLast((push) => push.id === id)?.data;
  expect(pushed(4910)).toEqual(final.state ? 1 : undefined);
  expect(pushed(5052).type).toEqual(seats);
  expect(client.request('CROSS_FINAL_INFO')).toEqual(expect.objectContaining(final));
  expect(client.request('CROSS_ALL_CHAXUN').type).toEqual(seats);
});

test('every evening there are seats: free ones to take, others to fight for, and worse ones only to see', () => {
  const look = () => client.request('CROSS_ALL_CHAXUN');
  const go = (lo: number) => client.request('CROSS_ALL_ZHANDONG', { lo });
  expect(look()).toMatchObject({ type: 1, loc: 0 });
  client.take();
  be(SUNDAY, 18, 30);
  expect(client.take('CrossAllEvent')).toEqual([{ type: 2, status: 1, startTime: 30 * WAITS }]);
  expect(() => go(1)).toThrow(new Refusal(100234 /* 天下论剑还没有开… */));
  be(SUNDAY, 19);
  expect(client.take('CrossAllEvent')).toMatchObject([{ type: 3 }]);
  const { use } = look();
  const free = use.filter(({ pid }: any) => !pid).sort((a: any, b: any) => b.rank - a.rank);
  expect(use).toHaveLength(24);
  expect(free).toHaveLength(6);

  expect(go(free[0].lo)).toMatchObject({ type: 3, loc: free[0].rank, i: true, irank: 0, llo: [free[0].lo] });
  expect(look().i).toBeUndefined();
  expect(() => go(free[0].lo)).toThrow(new Refusal(100235 /* 这是你自己的席位 */));
  // A better one, also a free one, is taken; a worse one isn't.
  expect(go(free[1].lo)).toMatchObject({ loc: free[1].rank, irank: free[0].rank });
  expect(go(free[0].lo)).toMatchObject({ loc: free[1].rank });

  const taken = look().use.filter(({ pid, rank, battle }: any) => pid && rank < free[1].rank && !battle);
  const easiest = taken.sort((a: any, b: any) => b.rank - a.rank)[0];
  expect(go(easiest.lo)).toBeUndefined();
  const won = end().result === Ends.won;
  expect(look()).toMatchObject(won ? { loc: easiest.rank, irank: free[1].rank } : { loc: free[1].rank });
  expect(() => go(taken.at(-1).lo)).toThrow(new Refusal(1757 /* 刚刚一战，先休整… */));

  // Others fight for seats, too, and some for the player's.
  pass(10 * WAITS);
  const news = client.request('CROSS_ALL_RIZHI').map(([line]: number[]) => line);
  expect(news).toContain(1461);
  expect(news.some((line: number) => line === 1464 || line === 1465)).toBe(true);
  const { loc } = look();
  be(SUNDAY, 19, 20);
  expect(look().type).toBe(1);
  expect(letters(143).length).toEqual(Number(loc > 0));
});

test('the last holders of the seats can be liked, three a day, which brings thanks', () => {
  const { rank } = client.request('CROSS_ALL_CHAXUN');
  const like = (one: any, who = client) => who.request('CROSS_ALL_DIANZAN', { rank: one.rank });
  const newcomer = new BareClient(server);
  newcomer.signIn('newcomer');
  expect(() => like(rank[0], newcomer)).toThrow(new Refusal(Codes.unknown));
  expect(() => client.request('CROSS_ALL_DIANZANREWARD')).toThrow(new Refusal(Codes.missing));
  for (const one of rank.slice(0, 3)) like(one);
  expect(() => like(rank[4])).toThrow(new Refusal(100247 /* 今天的赞已经送完… */));
  const gold = held(player, 'gold');
  client.request('CROSS_ALL_DIANZANREWARD');
  expect(held(player, 'gold') - gold).toBe(50);
  expect(() => client.request('CROSS_ALL_DIANZANREWARD')).toThrow(new Refusal(Codes.missing));
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ award: 1, likeNum: 3 });
  be(SUNDAY + 1);
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ award: 0, likeNum: 0 });
});
