/*
 * Plays the season of the contest through the requests of a bare client, from the daily fights of
 * the preliminary over the Saturday final to the evening fights for seats. The tests share one
 * clock, server, client and player, which `start` replaces before each test and which some tests
 * replace again to begin at another moment. Time stands still unless a test moves it: `be` jumps
 * to a moment, while `pass` walks there second by second. Chance comes from a fixed seed, but
 * where a fight can go either way, the checks follow its result.
 */
import { beforeEach, expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { contestLetters } from '../../content/tables/email_contest';
import { Ends, Records } from '../../src/battle/records';
import { Items } from '../../src/config/items';
import type { RequestName } from '../../src/core/net/RmList';
import { ContestStages } from '../../src/crossserver/contest/rules';
import { DAY, MINUTE } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { timeAt } from '../../test/days';
import { some } from '../../test/goods';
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

/** Days of a season. The first one is a Sunday. */
const days = { Sunday: 0, Monday: 1, Saturday: 6, 'next Tuesday': 9 };
/**
 * A number counts days from the first Sunday, so 5 is Friday, and a name is looked up in `days`.
 * The day is found from noon, so whole days added to it land in the middle of the wanted date.
 */
const momentOf = (day: keyof typeof days | number, time: string): number =>
  timeAt(time, timeAt('2030-04-28 12:00') + (typeof day === 'number' ? day : days[day]) * DAY);
/**
 * The world ticks just once, at the new moment, and all that fell due on the way has to be handled
 * in that tick. Use `pass` where one event has to lead to the next.
 */
function be(...when: Parameters<typeof momentOf>): void {
  now = momentOf(...when);
  server.world.tick();
}
/** Lets time pass in steps, as many things that are due start others. */
function pass(ms: number): void {
  for (let left = ms; left > 0; left -= 1000) {
    // The last step may be shorter, so the clock moves by exactly `ms`: 1500 gives steps of 1000
    // and 500.
    now += Math.min(1000, left);
    server.world.tick();
  }
}
/** Starts a server at that time, and signs a player in. */
function start(...when: Parameters<typeof momentOf>): void {
  now = momentOf(...when);
  server = createServer({
    // The server calls this function for the time, so a new value of `now` is enough to move its
    // clock.
    now: () => now,
    random: seeded(7),
    // An error that the server would only log makes the test fail instead, with the first error
    // kept as the cause.
    log: (line, error) => {
      throw new Error(line, { cause: error });
    },
  });
  client = new BareClient(server);
  client.signIn('veteran1');
  player = server.world.zones[0].players.get('veteran1')!;
}
beforeEach(() => start('Sunday', '12:00'));

const info = () => client.request('CROSS_INFO');
/** Ends the present fight, and returns its end record. */
function end(): any {
  // The fight is cut short first, as its end record only exists then. Leaving it comes last, so
  // that the next fight can begin.
  client.request('WAR_PASS');
  const [record] = client.take('WarEndEvent');
  client.request('WAR_EXIT');
  return record;
}
function challenge(): any {
  // A fight needs an opponent who was drawn before. Without this request `CROSS_FIGHT` is refused,
  // as the first test shows.
  client.request('CROSS_MATCH');
  client.request('CROSS_FIGHT');
  return end();
}

test('in the preliminary a player meets opponents of similar strength, scores, and opens boxes', () => {
  expect(info()).toMatchObject({ score: 0, rank: 0, challengeNum: 10, isPrimary: 1, zoneRange: '1;16' });
  expect(() => client.request('CROSS_FIGHT')).toThrow(new Refusal(Codes.missing));
  const { fighting, pid } = client.request('CROSS_MATCH');
  // The opponent's power lies between 0.80 and 1.10 of the player's. With a power of 10,000, that
  // is 8,000 to 11,000.
  expect(Math.abs(fighting / powerOf(player) - 0.95)).toBeLessThan(0.15);
  expect(client.request('CROSS_MATCH').pid).not.toBe(pid);

  const points = challenge().score + challenge().score;
  // Four opponents have been drawn by now, but only two were fought, and two attempts are gone. So
  // drawing again is free.
  expect(info()).toMatchObject({ score: points, challengeNum: 8, useChallengeNum: 2 });
  expect(client.request('CROSS_SELECT_RANK').find((one: any) => one.pid === player.pid)).toMatchObject({
    score: points,
  });
  const medals = held(player, 'ms_medal');
  client.request('CROSS_SELECT_DRAW', { rewardId: '1' });
  expect(held(player, 'ms_medal') - medals).toBe(12);
  // Box 1 is open already, and box 2 can't be opened after only two fights. Both get the same
  // refusal.
  for (const rewardId of [1, 2])
    expect(() => client.request('CROSS_SELECT_DRAW', { rewardId })).toThrow(new Refusal(Codes.missing));

  // Eight fights more use up the ten attempts of the day, after which even drawing an opponent is
  // refused.
  for (let k = 0; k < 8; k++) challenge();
  expect(() => client.request('CROSS_MATCH')).toThrow(new Refusal(Codes.noAttempts));
  expect(client.request('CROSS_SELECT_BUY', { num: 2 })).toBe(2);
  be('Monday', '12:00');
  // Ten attempts, not twelve: the two that were bought on Sunday and left unused don't add to
  // Monday's.
  expect(info()).toMatchObject({ challengeNum: 10, useChallengeNum: 0, reward: [] });
  // Boxes that the player has earned and not opened.
  expect(
    client
      .letters(letters.yesterday)
      .map(({ attach }: any) => attach)
      .join(),
  ).toContain('[ms_medal:-1:108]');

  // The way to the shop leads players here who can't take part yet.
  player.dungeonId = 100;
  expect(() => client.request('CROSS_SELECT_BUY', { num: 1 })).toThrow(new Refusal(Codes.unknown));
});

test('the preliminary prefers real players of similar strength, from any game server', () => {
  // The second argument is the number of the game server, so neither of the two shares one with
  // the first player.
  const [equal, weak] = [2, 3].map((sid) => {
    const other = new BareClient(server);
    return other.signIn(`veteran${sid}`, sid).pid as number;
  });
  // Both begin as similar accounts. Only this one's heroes are stripped, so that power alone keeps
  // it from being drawn.
  for (const hero of lineUp(server.world.accounts.get(weak)!)) Object.assign(hero, { level: 1, stages: 0, star: 0 });
  now += MINUTE;
  const drawn = Array.from({ length: 6 }, () => client.request('CROSS_MATCH').pid);
  // The same opponent never comes twice in a row.
  expect(drawn.map((pid) => pid === equal)).toEqual([true, false, true, false, true, false]);
  expect(drawn).not.toContain(weak);
  // This is the seventh draw, so by the same alternation it is the equal player's turn again. The
  // fight is against a real player and may go either way, so the score is checked by its result.
  client.request('CROSS_MATCH');
  client.request('CROSS_FIGHT');
  const { result, score } = end();
  expect(score).toBe(result === Ends.won ? 10 : 4);
});

test('a player who wins every fight of the season is among the sixteen of its final, and is paid by letter', () => {
  // The heroes are so strong that they never lose by bad luck.
  for (const hero of lineUp(player)) Object.assign(hero, { atkLtCnt: 1e6, hpLtCnt: 1e6 });
  // Days 0 to 5 are Sunday to Friday. With ten fights on each, the player uses all sixty free
  // attempts of the preliminary.
  for (let day = 0; day < 6; day++) {
    be(day, '12:00');
    for (let k = 0; k < 10; k++) challenge();
  }
  be('Saturday', '00:00:01');
  expect(info()).toMatchObject({ isPrimary: 0 });
  expect(() => client.request('CROSS_MATCH')).toThrow(new Refusal(Codes.missing));
  expect(client.letters(contestLetters.preliminary)).toHaveLength(1);
  const { playerPosMap, ...final } = client.request('CROSS_FINAL_INFO');
  const finalists = Object.values<any>(playerPosMap).map(({ pid }) => pid);
  // A set drops duplicates, so a size of 16 means that nobody has two places.
  expect(new Set(finalists).size).toBe(16);
  expect(finalists).toContain(player.pid);
  expect(final).toMatchObject({ state: ContestStages.rest, round: 0, msArenaState: 1, result: {} });
  // Takes what has arrived so far, so that the exact list below holds only what the beginning of
  // the final brings.
  client.take();
  be('Saturday', '21:00');
  expect(client.take('CrossStateChangeEvent')).toEqual([1]);
  expect(client.request('CROSS_FINAL_INFO')).toMatchObject({ state: ContestStages.bets, round: 1, msArenaState: 3 });
});

test('the final holds everybody whom the ranking has among its sixteen when it begins, and nobody after that', () => {
  start('Saturday', '12:00');
  const finalists = () => Object.values<any>(client.request('CROSS_FINAL_INFO').playerPosMap).map(({ pid }) => pid);
  const before = finalists();
  // An account that starts far into the game joins after the draw.
  const late = new BareClient(server);
  const { pid } = late.signIn('day30');
  const { rank } = late.request('CROSS_INFO');
  // The newcomer's rank is good enough for the final, but the bracket was drawn before and doesn't
  // show it yet. The places are only settled when the final begins.
  expect([before.includes(pid), rank > 0 && rank <= 16]).toEqual([false, true]);
  be('Saturday', '20:59:58');
  be('Saturday', '21:00');
  const sixteen = finalists();
  expect(sixteen).toContain(pid);
  const tooLate = new BareClient(server);
  tooLate.signIn('day29');
  expect(tooLate.request('CROSS_INFO')).toMatchObject({ rank: 0 });
  expect(finalists()).toEqual(sixteen);
});

/** Begins a final and signs a second player in. `both` asks for both players, who have to see the same. */
function openFinal() {
  be('Saturday', '21:00');
  const fan = new BareClient(server);
  fan.signIn('veteran2');
  client.request('CONSOLE_REQUEST', { txt: 'final|1' });
  const both = (request: RequestName, body = {}) => {
    const seen = client.request(request, body);
    // Each call of `both` is a check in itself: the second player has to get the same answer as
    // the first.
    expect(fan.request(request, body)).toEqual(seen);
    return seen;
  };
  const bracket = () => both('CROSS_FINAL_INFO');
  // Neighbouring seats meet in the first round, so the first two entries are the sides of one
  // duel.
  const [atkPid, defPid] = Object.values<any>(bracket().playerPosMap).map(({ pid }) => pid);
  const duel = { atkPid, defPid };
  // The default is read at each call, so bets come from the present `client`, even after a test
  // has replaced it.
  const bet = (guessPid: number, guessNum: number, who = client) =>
    who.request('CROSS_FINAL_QUIZ', { ...duel, guessPid, guessNum });
  // Twenty tickets are more than the ten allowed on a duel, so a refused bet can't be due to a
  // lack of tickets.
  for (const one of [player, server.world.zones[0].players.get('veteran2')!]) grant(one, some({ betTicket: 20 }));
  return { fan, both, bracket, duel, bet };
}

test('a player can bet ten tickets at most, on one side of a duel, until its fight begins', () => {
  const { duel, bet } = openFinal();
  const { atkPid, defPid } = duel;
  const look = () => client.request('CROSS_FIGHT_INFO', duel);
  const tickets = held(player, 'item', Items.betTicket);
  const before = look().result[atkPid];
  bet(atkPid, 4);
  expect(look()).toMatchObject({ guessNum: 4, guessPid: atkPid, winPid: 0 });
  // The total before isn't zero, as neighbours bet as well. So only the difference of 4 is
  // checked.
  expect(look().result[atkPid]).toBe(before + 4);
  expect(() => bet(defPid, 1)).toThrow(new Refusal(Codes.missing));
  // The limit counts all bets on the duel: 4 and 7 would make 11. The next check shows that
  // refused bets cost no tickets.
  expect(() => bet(atkPid, 7)).toThrow(new Refusal(Codes.missing));
  expect(tickets - held(player, 'item', Items.betTicket)).toBe(4);
  pass(3 * MINUTE);
  expect(() => bet(atkPid, 1)).toThrow(new Refusal(100233 /* 这一场不能再竞猜… */));
});

test('all players see the same fight of the final, and learn the winner when the round is over', () => {
  const { both, bracket, duel } = openFinal();
  expect(() => client.request('CROSS_FIGHT_REPORT', duel)).toThrow(new Refusal(Codes.missing));
  pass(3 * MINUTE);
  // A player who signs in again comes back to the same fight.
  client = client.relink();
  expect(client.take('CrossStateChangeEvent')).toEqual([1]);
  const reports = both('CROSS_FIGHT_REPORT', duel);
  // The reports already tell how the fight ends, but the winner isn't named until the two minutes
  // for fights are over.
  expect(client.request('CROSS_FIGHT_INFO', duel).winPid).toBe(0);
  expect(bracket().result).toEqual({});
  pass(2 * MINUTE);
  const winner = reports.at(-1).result === Ends.won ? duel.atkPid : duel.defPid;
  expect(client.request('CROSS_FIGHT_INFO', duel).winPid).toEqual(winner);
  expect(bracket().result[winner]).toBe(1);
  // Only eight of the sixteen play in the first round. That makes four duels, so four players have
  // one win each.
  expect(Object.values(bracket().result)).toEqual([1, 1, 1, 1]);
});

test('a final has one champion, pays places and bets once, and keeps its bracket until the next one', () => {
  const { fan, bracket, duel, bet } = openFinal();
  bet(duel.atkPid, 4);
  bet(duel.defPid, 3, fan);
  // Five rounds, each with three minutes for bets and two for fights.
  pass(25 * MINUTE);
  const { result, state, round } = bracket();
  expect({ state, round }).toEqual({ state: ContestStages.rest, round: 5 });
  // Fifteen duels leave one of sixteen players. The champion has 4 wins, the other finalist 3, the
  // losers of the round before 2 each, and those of the third round 1 each. The eight who lost
  // their first duel aren't listed.
  expect(Object.values<number>(result).sort()).toEqual([1, 1, 1, 1, 2, 2, 3, 4]);
  // The first player bet 4 tickets and the second 3 on the other side, which gives 40 and 6
  // medals, or 8 and 30. Whoever loses the first duel has no entry in `result`, so `in` tells
  // which side won it.
  const prizes = () => [client, fan].map((one) => one.letters(contestLetters.bets).map(({ attach }) => attach));
  // Ten medals for each ticket on the winner, two for the others.
  const paid = (duel.atkPid in result ? [40, 6] : [8, 30]).map((medals) => [`[ms_medal:-1:${medals}]`]);
  const places = () => [client, fan].map((one) => one.letters(contestLetters.final).length);
  expect([places(), prizes()]).toEqual([[1, 0], paid]);
  be('next Tuesday', '12:00');
  expect(bracket().result).toEqual(result);
  // The next season has begun by now. The same letters as before show that nothing was paid twice.
  expect([places(), prizes()]).toEqual([[1, 0], paid]);
});

test('all game servers share one ranking, one final and one mountain', () => {
  const far = new BareClient(server);
  far.signIn('veteran3', 5);
  const points = challenge().score;
  const everywhere = (request: RequestName) => {
    const seen = client.request(request);
    expect(far.request(request)).toEqual(seen);
    return seen;
  };
  expect(everywhere('CROSS_SELECT_RANK')).toContainEqual(
    expect.objectContaining({ pid: player.pid, sid: 1, score: points }),
  );
  be('Saturday', '21:26');
  expect(Object.values(everywhere('CROSS_FINAL_INFO').result)).toContain(4);
  be('Sunday', '19:00');
  const [own, others] = [client, far].map((one) => one.request('CROSS_ALL_CHAXUN').use);
  expect(others).toEqual(own);
});

test('if two players fight for one seat, the later one is told who has it, and needs no rest', () => {
  be('Sunday', '19:00');
  const other = new BareClient(server);
  const { pid } = other.signIn('veteran2', 2);
  const { lo, rank } = client.request('CROSS_ALL_CHAXUN').use!.find(({ pid }) => pid)!;
  other.request('CROSS_ALL_CHAXUN');
  // Both players are so strong that either would win.
  for (const one of [player, server.world.accounts.get(pid)!]) {
    for (const hero of lineUp(one)) Object.assign(hero, { atkLtCnt: 1e6, hpLtCnt: 1e6 });
  }
  // Both fights for the seat have to be under way before either ends. Otherwise the second player
  // would simply challenge the new holder.
  for (const one of [client, other]) one.request('CROSS_ALL_ZHANDONG', { lo });
  other.take();
  expect(end()).toMatchObject({ result: Ends.won });
  // This player never ended the fight. It was closed as lost when the other one won the seat, and
  // `late` names who was faster.
  expect(other.take('WarEndEvent')).toMatchObject([{ type: Records.end, result: Ends.lost, late: player.name }]);
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ loc: rank });
  expect(other.request('CROSS_ALL_CHAXUN')).toMatchObject({ loc: 0, cd: 0 });
  // The clock hasn't moved since the fight, so the time of the entry is exactly `now`.
  expect(other.request('CROSS_ALL_RIZHI')[0]).toEqual([1466, `${player.name}#${rank}`, now]);
});

test.each<[day: keyof typeof days, time: string, final: { round: number; state: number }, seats: number]>([
  ['Saturday', '20:59', { round: 0, state: ContestStages.rest }, 1],
  ['Saturday', '21:01', { round: 1, state: ContestStages.bets }, 1],
  ['Saturday', '21:14', { round: 3, state: ContestStages.fight }, 1],
  ['Saturday', '21:26', { round: 5, state: ContestStages.rest }, 1],
  ['Sunday', '18:45', { round: 5, state: ContestStages.rest }, 2],
  ['Sunday', '19:10', { round: 5, state: ContestStages.rest }, 3],
])('a server that starts on %s at %s is in the right phase of the contest', (day, time, final, seats) => {
  // This server replaces the one from `beforeEach` and has seen nothing of the season, so it has
  // to find the phase from the clock alone.
  start(day, time);
  expect(client.last('CrossStateChangeEvent')).toEqual(final.state ? 1 : undefined);
  expect(client.last('CrossAllEvent').type).toEqual(seats);
  expect(client.request('CROSS_FINAL_INFO')).toEqual(expect.objectContaining(final));
  expect(client.request('CROSS_ALL_CHAXUN').type).toEqual(seats);
});

test('every evening players can take free seats and fight for better ones, but never change to a worse one', () => {
  const look = () => client.request('CROSS_ALL_CHAXUN');
  const go = (lo: number) => client.request('CROSS_ALL_ZHANDONG', { lo });
  expect(look()).toMatchObject({ type: 1, loc: 0 });
  client.take();
  be('Sunday', '18:30');
  // `startTime` is the time left, not a moment: at 18:30 there are 30 minutes until the seats open
  // at 19:00.
  expect(client.take('CrossAllEvent')).toEqual([{ type: 2, status: 1, startTime: 30 * MINUTE }]);
  expect(() => go(1)).toThrow(new Refusal(Codes.seatsClosed));
  be('Sunday', '19:00');
  expect(client.take('CrossAllEvent')).toMatchObject([{ type: 3 }]);
  const { use } = look();
  // A lower rank is better. The worst free seat comes first, so the player can move up from
  // `free[0]` to `free[1]`.
  const free = use!.filter(({ pid }) => !pid).sort((a, b) => b.rank - a.rank);
  expect(use).toHaveLength(24);
  expect(free).toHaveLength(6);

  expect(go(free[0].lo)).toMatchObject({ type: 3, loc: free[0].rank, i: true, irank: 0, llo: [free[0].lo] });
  expect(look().i).toBeUndefined();
  expect(() => go(free[0].lo)).toThrow(new Refusal(Codes.ownSeat));
  // The player takes a better seat, also if it is free, but never a worse one.
  expect(go(free[1].lo)).toMatchObject({ loc: free[1].rank, irank: free[0].rank });
  // A request for the worse seat isn't refused, but the player stays where they are.
  expect(go(free[0].lo)).toMatchObject({ loc: free[1].rank });

  const taken = look().use!.filter(({ pid, rank, battle }) => pid && rank < free[1].rank && !battle);
  // Sorting changes `taken` itself. So the first one is the worst seat that is still better than
  // the player's, and `taken.at(-1)` below is the best.
  const easiest = taken.sort((a: any, b: any) => b.rank - a.rank)[0];
  // A seat with a holder begins a fight, so there is no reply with a new place as there is for a
  // free one.
  expect(go(easiest.lo)).toBeUndefined();
  const won = end().result === Ends.won;
  expect(look()).toMatchObject(won ? { loc: easiest.rank, irank: free[1].rank } : { loc: free[1].rank });
  // The rest is due after a fight whether it was won or lost, so this check needs no distinction.
  expect(() => go(taken.at(-1)!.lo)).toThrow(new Refusal(Codes.resting));

  // Neighbours fight for seats, too, some of them for the player's.
  pass(10 * MINUTE);
  const news = client.request('CROSS_ALL_RIZHI').map(([line]) => line);
  expect(news).toContain(1461);
  expect(news.some((line: number) => line === 1464 || line === 1465)).toBe(true);
  // Neighbours may have driven the player out in those ten minutes. The place is read only now,
  // because a letter is due only to somebody who still holds a seat.
  const { loc } = look();
  be('Sunday', '19:20');
  expect(look().type).toBe(1);
  expect(client.letters(contestLetters.seats).length).toEqual(Number(loc > 0));
});

test('players can like three holders of seats a day, and get gold for it', () => {
  const { rank } = client.request('CROSS_ALL_CHAXUN');
  const like = (one: any, who = client) => who.request('CROSS_ALL_DIANZAN', { rank: one.rank });
  const newcomer = new BareClient(server);
  newcomer.signIn('newcomer');
  expect(() => like(rank![0], newcomer)).toThrow(new Refusal(Codes.unknown));
  expect(() => client.request('CROSS_ALL_DIANZANREWARD')).toThrow(new Refusal(Codes.missing));
  for (const one of rank!.slice(0, 3)) like(one);
  // This holder hasn't been liked yet, so the refusal comes from the limit of three and not from a
  // repeated like.
  expect(() => like(rank![4])).toThrow(new Refusal(Codes.noLikes));
  const gold = held(player, 'gold');
  client.request('CROSS_ALL_DIANZANREWARD');
  // The 50 gold are paid once for the day's likes together, and a second request is refused until
  // likes and reward start again the next day.
  expect(held(player, 'gold') - gold).toBe(50);
  expect(() => client.request('CROSS_ALL_DIANZANREWARD')).toThrow(new Refusal(Codes.missing));
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ award: 1, likeNum: 3 });
  be('Monday', '12:00');
  expect(client.request('CROSS_ALL_CHAXUN')).toMatchObject({ award: 0, likeNum: 0 });
});
