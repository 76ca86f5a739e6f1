/*
 * Tests the country war through clients of a server whose clock the tests move themselves. The
 * calendar is checked alone first. Then two clients from different countries go through a whole
 * season of three rounds, comparing fighters, duels, letters and scores at each stage. The
 * remaining tests start servers in the middle of a season, compare the strength of countries, and
 * check what a change of place costs and what likes pay.
 */
import { expect, test } from 'vitest';
import { HOUR, SECOND } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import { held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { homeOf } from '../people/veteran';
import { lineUpPower } from '../player/heroes';
import { phaseAt } from './warCalendar';

const STAGE = 5611;
/**
 * Template ids of the war's letters. `lettersOf` picks them by range, so `won` has to stay the
 * lowest and `seasonChampion` the highest.
 */
const LETTERS = { won: 132, lost: 133, champion: 134, season: 135, seasonChampion: 136 };

// Several rows lie right at a border: 18:59 is still stage 1, and 19:00 is stage 2. A round ends
// at the midnight after its matches, so the 8th at 00:00 is already round 2.
test.each([
  ['2030-05-05 00:00', 1, 1],
  ['2030-05-07 18:59', 1, 1],
  ['2030-05-07 19:00', 1, 2],
  ['2030-05-07 20:00', 1, 3],
  ['2030-05-07 20:30', 1, 4],
  ['2030-05-08 00:00', 2, 1],
  ['2030-05-11 23:59', 3, 4],
])('at %s the country war is in round %i, stage %i', (time, round, stage) => {
  expect(phaseAt(timeAt(time))).toMatchObject({
    season: timeAt('2030-05-05 00:00'),
    round,
    stage,
  });
});

interface Duel {
  atk: { pid: number; dmg: number; killNum: number };
  def: { pid: number; dmg: number; killNum: number };
  winPid: number;
  runTime: number;
  reportId: number;
}

/** Time for the fights, as the server fights them in steps. */
const FIGHTS = 3 * SECOND;

/** A time in May 2030. The 5th is a Sunday, when a season begins. */
const at = (day: number, hour = 0): number => new Date(2030, 4, day).getTime() + hour * HOUR;
/**
 * Match days: Tuesday, Thursday and Saturday. They must stay in rising order, as the test moves
 * the clock on from one to the next.
 */
const rounds = [
  { round: 1, day: 7 },
  { round: 2, day: 9 },
  { round: 3, day: 11 },
];

test('players of two countries see the same war all season, and get its results by letter', () => {
  const server = new BareServer([], 1, at(5, 12));
  const { client: ann, player } = server.signIn('veteran1');
  // Bob has to enter the second country, so he gets a client of his own. It is replaced when he
  // signs in again.
  let bob = new BareClient(server);
  bob.signIn('veteran2', 2);
  const lettersOf = (client: BareClient): number[] =>
    client
      .request('WAR_EMAIL')
      .map(({ emailTempletId }) => emailTempletId)
      .filter((letter: number) => letter >= LETTERS.won && letter <= LETTERS.seasonChampion);
  /** The state of the war. Players of both countries have to see the same. */
  const look = (): any => {
    const [own, others] = [ann, bob].map((client) => client.request('COUNTRY_WAR_INFO'));
    expect(own.curCountryId).toBe(1);
    expect(others.curCountryId).toBe(2);
    // The two answers may differ in the viewer's own country alone. With that field made equal,
    // everything else has to match.
    expect({ ...others, curCountryId: 1 }).toEqual(own);
    return own;
  };
  // Finds the match of country 1 in the given round, whether it attacks or defends.
  const matchOf = (number: number): any =>
    look().teams[number].find((one: any) => [one.atkCountryId, one.defCountryId].includes(1));
  const { season } = look();
  // Stops three seconds after the given time, so that fights which begin then have their results
  // when the test asks for them.
  const goTo = (time: number): void => {
    server.skipTo(time);
    server.pass(FIGHTS);
  };

  for (const { round, day } of rounds) {
    goTo(at(day));
    expect(look()).toMatchObject({ season, round });
    // The country's id goes as text here and as a number further down. Both have to be accepted.
    const early = bob.request('COUNTRY_WAR_COUNTRY_INFO', { countryId: '1' }).length;
    // Signing up holds for one round: it succeeds in each pass of this loop, and is refused only
    // the second time within a round.
    const { seqNum } = ann.request('COUNTRY_WAR_SIGN');
    expect(() => ann.request('COUNTRY_WAR_SIGN')).toThrow(new Refusal(Codes.missing));
    // Bob never signs up, so he has no place in the order to change.
    expect(() => bob.request('COUNTRY_WAR_SEQ_CHANGE')).toThrow(new Refusal(Codes.missing));

    // Drops what Ann has received so far, so that the next `take` finds just the push for stage 2.
    ann.take();
    goTo(at(day, 19));
    expect(ann.take(STAGE)).toEqual([{ stage: 2 }]);
    expect(() => bob.request('COUNTRY_WAR_SIGN')).toThrow(new Refusal(100202 /* 本轮报名已经截止 */));
    const members = bob.request('COUNTRY_WAR_COUNTRY_INFO', { countryId: 1 });
    expect(members).toContainEqual(expect.objectContaining({ pid: player.pid, seqNum }));
    // By the end of the sign-up the country has exactly 16 fighters, though there were fewer in
    // the morning. No two share a number, and the list comes in the order of the numbers.
    const numbers = members.map((member: { seqNum: number }) => member.seqNum);
    expect(members).toHaveLength(16);
    expect(new Set(numbers).size).toBe(16);
    expect(early).toBeLessThan(16);
    expect(numbers).toEqual(numbers.toSorted((a: number, b: number) => a - b));

    goTo(at(day, 20));
    const { teamId, winCountryId } = matchOf(round);
    // In stage 3 the duels can be read already, but the match names its winner only from 20:30 on.
    expect(winCountryId).toBeUndefined();
    const match = ann.request('COUNTRY_WAR_GAME_INFO', { teamId: String(teamId) });
    // A player who signs in again sees the same war as before.
    bob = bob.relink();
    expect(bob.take(STAGE)).toEqual([{ stage: 3 }]);
    expect(bob.request('COUNTRY_WAR_GAME_INFO', { teamId })).toEqual(match);
    checkDuels(match.teamGroups);
    const [{ atk, winPid, reportId }] = match.teamGroups;
    // The report's last entry tells the outcome: 0 if the attacker won, 1 if the defender did.
    expect(bob.request('COUNTRY_WAR_REPORT', { reportId }).at(-1)).toEqual({
      type: 3,
      result: Number(winPid !== atk.pid),
    });
    expect(() => bob.request('COUNTRY_WAR_REPORT', { reportId: reportId + 99 })).toThrow(new Refusal(Codes.missing));

    const before = [ann, bob].map((client) => lettersOf(client).length);
    goTo(at(day, 20.5));
    const result = matchOf(round).winCountryId === 1 ? LETTERS.won : LETTERS.lost;
    // New letters stand first, so the old ones are cut from the end: with 5 letters now and 2
    // before, the first 3 remain. Without any before, `slice(0, -0)` would return nothing, so
    // `undefined` takes its place and keeps them all.
    const news = [ann, bob].map((client, k) => lettersOf(client).slice(0, -before[k] || undefined));
    const isLast = round === rounds.length;
    const ofSeason = isLast ? [LETTERS.seasonChampion, LETTERS.season] : [];
    // Read from the end, this is the order of sending: the result of the match first, and the
    // letters of the season last.
    expect(news[0]).toEqual([...ofSeason, LETTERS.champion, result]);
    expect(news[1]).toEqual([...(isLast ? [LETTERS.season] : []), expect.any(Number)]);
  }

  // A victory is worth more points than all duels together.
  const { countryInfos, teams } = look();
  const matches = Object.values<any>(teams).flat();
  for (const { id, score } of countryInfos) {
    // A score of 237 would mean two victories and 37 points from duels. The whole hundreds
    // therefore have to equal the matches won.
    expect(Math.floor(score / 100)).toBe(matches.filter(({ winCountryId }) => winCountryId === id).length);
  }

  const feats = bob.request('COUNTRY_WAR_RANK');
  const damage = feats.map(({ dmg }) => dmg);
  expect(damage).toHaveLength(50);
  expect(damage).toEqual(damage.toSorted((a: number, b: number) => b - a));
  goTo(at(12));
  // Here the season is a running number, unlike in `phaseAt`, which gives the time when it began.
  // The ranking of players starts empty again.
  expect(look()).toMatchObject({ season: season + 1, round: 1 });
  expect(ann.request('COUNTRY_WAR_RANK')).toEqual([]);
});

/** Checks that the winner of each duel stays and the loser never comes again. */
function checkDuels(duels: Duel[]): void {
  for (const [k, { atk, def, winPid }] of duels.entries()) {
    const [winner, loser] = winPid === atk.pid ? [atk, def] : [def, atk];
    const next = duels[k + 1];
    // The winner may stand on either side of the next duel. After the last duel there is none to
    // check.
    if (next) expect([next.atk.pid, next.def.pid]).toContain(winner.pid);
    const later = duels.slice(k + 1).flatMap((duel) => [duel.atk, duel.def]);
    expect(later.map(({ pid }) => pid)).not.toContain(loser.pid);
    // `killNum` includes the present duel: a fighter who wins the first three shows 1, 2 and 3.
    expect(winner.killNum).toBe(duels.slice(0, k + 1).filter((duel) => duel.winPid === winner.pid).length);
  }
}

// Hours can have fractions: 19.5 is 19:30, and 20.2 is 20:12. The rows cover each of the four
// stages once.
test.each([
  [7, 12, 1, 1],
  [9, 19.5, 2, 2],
  [9, 20.2, 2, 3],
  [11, 23, 3, 4],
])('on a server that starts on day %i at %d, the country war is in round %i, stage %i', (day, hour, round, stage) => {
  const server = new BareServer([], 1, at(day, hour));
  const client = new BareClient(server);
  client.signIn('veteran1');
  expect(client.take(STAGE)).toEqual([{ stage }]);
  // Looks at the first match of each round only, so `decided` counts rounds and not matches.
  const look = () => {
    const { teams, ...war } = client.request('COUNTRY_WAR_INFO');
    return { ...war, decided: Object.values(teams!).filter(([{ winCountryId }]) => winCountryId).length };
  };
  // Matches that were over before a player came are only fought now. The ranking of countries has to count them, too,
  // but only once.
  const fought = () => client.request('COUNTRY_WAR_PEAK').at(-1)!.totalCnt;
  // Must be read before the first `look`, since that request has the missed matches fought. The
  // second `look` would reveal matches that are counted twice.
  const before = fought();
  // The present round counts only in stage 4: round 3 in stage 4 gives 3, but round 2 in stage 3
  // gives 1.
  const decided = stage === 4 ? round : round - 1;
  expect(look()).toMatchObject({ round, decided });
  look();
  expect(fought() - before).toBe(decided);
});

test('countries of similar strength meet in war, and have fighters whom the player can match', () => {
  const server = new BareServer();
  const players = ['day7', 'day14', 'day30'].map((openid) => {
    const client = new BareClient(server);
    const [home] = homeOf(server.world, openid);
    client.signIn(openid, home.id);
    return { client, power: lineUpPower(home.players.get(openid)!) };
  });
  for (const { client, power } of players) {
    const { countryInfos } = client.request('COUNTRY_WAR_INFO');
    const averages = countryInfos!.map(({ avgFighting }) => avgFighting);
    // Averages of 100 and 109 would pass, 100 and 111 would not.
    expect(Math.max(...averages) / Math.min(...averages)).toBeLessThan(1.1);
    // The second stage begins when everybody has signed up.
    client.request('CONSOLE_REQUEST', { txt: 'war|2' });
    for (const { id } of countryInfos!) {
      const champions = client.request('COUNTRY_WAR_COUNTRY_INFO', { countryId: id });
      const best = Math.max(...champions.map(({ fighting }) => fighting));
      // The bounds hold for the best fighter of each country in the group, the player's own
      // included. For a power of 1000, that fighter has to lie between 750 and 1300.
      expect(best / power).toBeGreaterThan(0.75);
      expect(best / power).toBeLessThan(1.3);
    }
  }
});

test('a player can pay gold for another place in the order of fighters', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  client.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:100]' });
  // Read after the gift of gold and before the sign-up, so the difference of 100 covers both
  // requests that follow.
  const gold = held(player, 'gold');
  const { seqNum } = client.request('COUNTRY_WAR_SIGN');
  expect(client.request('COUNTRY_WAR_SEQ_CHANGE').seqNum).not.toBe(seqNum);
  expect(gold - held(player, 'gold')).toBe(100);
});

test('the hall of fame shows earlier seasons, and pays for three likes a day', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const { halls } = client.request('COUNTRY_WAR_HALL');
  const mvps = halls.map(({ mvp }) => mvp);
  expect(mvps).toHaveLength(5);
  expect(mvps).toEqual(mvps.toSorted((a: number, b: number) => b - a));
  const peak = client.request('COUNTRY_WAR_PEAK');
  expect(peak).toHaveLength(5);
  // The player's own country comes last, which is why an earlier test reads its count with
  // `at(-1)`.
  expect(peak.at(-1)!.id).toBe(1);

  const copper = held(player, 'copper');
  const [{ pid, like }] = halls;
  // All three likes may go to the same player. Together they bring 60000 copper, and a fourth is
  // refused.
  for (let k = 0; k < 3; k++) client.request('COUNTRY_WAR_LIKE', { pid });
  expect(held(player, 'copper') - copper).toBe(60000);
  expect(client.request('COUNTRY_WAR_HALL').halls[0].like).toBe(like + 3);
  expect(() => client.request('COUNTRY_WAR_LIKE', { pid })).toThrow(new Refusal(Codes.noAttempts));
  // No likes are left by now, yet the refusal is `missing`: whether the player can be liked is
  // checked before the attempts.
  expect(() => client.request('COUNTRY_WAR_LIKE', { pid: player.pid })).toThrow(new Refusal(Codes.missing));
});
