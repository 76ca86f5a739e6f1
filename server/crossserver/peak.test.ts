/*
 * Plays whole matches of ten heroes a side and checks what the clients are told and what the
 * players' records keep. Most tests sign players in to a `BareServer`, send requests through its
 * clients, and move time on with `server.pass`, because steps, searches and openings run on the
 * world's timers. Two tests build `PeakMatch` directly with a callback of their own, so that many
 * matches can run side by side without touching scores. The season tests set the date instead.
 * Expected results rest on seeds, step lengths and points, so a change to those rules can shift
 * the times and numbers here.
 */
import { expect, test } from 'vitest';
import { seasonPay, trackRest } from '../../content/tables/email_peak';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { type EndRecord, Ends } from '../../src/battle/records';
import { RmList } from '../../src/core/net/RmList';
import { steps } from '../../src/crossserver/peak/rules';
import { DAY, HOUR, SECOND } from '../../src/engine/units';
import type { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import { type Row, rows } from '../core/tables';
import { World } from '../core/world';
import * as features from '../features';
import { createAccount } from '../people/veteran';
import { type Hero, heroOf } from '../player/heroes';
import { againstComputer, betweenPlayers } from './peakCamp';
import { PeakMatch } from './peakMatch';
import { career, seasonStandings } from './peakSeason';

/**
 * The player's own three lists hold hero ids, while those in `matchPeakInfo` hold kinds
 * (`heroId`). This is why a ban sends kinds and a pick sends ids. `stage` is the player's own
 * progress and can be one ahead of the match.
 */
interface Own {
  matchPeakInfo: Record<'heros' | 'battleHeros' | 'foriHeros', number[]>;
  heros: number[];
  battleHeros: number[];
  foriHeros: number[];
  stage: number;
}
/** What the client was last told of the match. */
function last(client: BareClient): Own & { whole: number } {
  return { ...client.last('FristZhdppEvent1'), whole: client.last('FristZhdppEvent2').ensembleStage };
}

/** A veteran whose search has found an opponent. */
function matched(seed?: number) {
  // With nobody else online, the search makes one attempt after 2 to 6 seconds and then takes the
  // computer. Passing 6 seconds therefore reaches the match whatever the seed, although the answer
  // names the 20-second limit.
  const server = new BareServer([], seed);
  const { client, player } = server.signIn('veteran');
  server.pass(0);
  const end = client.request('WAR_FRISTZHDPIPEI');
  expect(end - server.world.now()).toBe(20 * SECOND);
  server.pass(6 * SECOND);
  return { server, client, player };
}

test('each side of a match bans four and picks five of ten heroes, and a refused choice changes nothing', () => {
  const { server, client } = matched();
  expect(last(client)).toMatchObject({ stage: 1, whole: 1 });
  // The numbers are how many heroes each step asks for. Even `k` bans and odd `k` picks, which
  // gives 1 + 1 + 2 = 4 bans and 2 + 2 + 1 = 5 picks.
  for (const [k, count] of [1, 2, 1, 2, 2, 1].entries()) {
    const { matchPeakInfo: rival, ...own } = last(client);
    const isBan = k % 2 === 0;
    const from = isBan ? rival : own;
    // Only heroes neither picked nor banned can be chosen. Before the last pick, a side has 10 - 4
    // - 4 = 2 left, just enough for the list below that is one too long.
    const free = from.heros.filter((id) => !from.battleHeros.includes(id) && !from.foriHeros.includes(id));
    const gone = from.heros.find((id) => !free.includes(id));
    const wrong: [heroIds: number[], code: number][] = [
      [free.slice(0, count - 1), Codes.fewChosen],
      [free.slice(0, count + 1), Codes.fewChosen],
      [Array(count).fill(free[0] + 0.5), Codes.malformed],
    ];
    // In the first step nobody is gone yet, so this case begins with the second. The match
    // compares the heroes it found with the ids sent before it looks at the step's count, hence
    // `missing` and not `fewChosen`.
    if (gone) wrong.push([[gone, ...free].slice(0, count), Codes.missing]);
    // The same hero sent twice is found only once, so one hero stands against two wanted ids.
    if (count > 1) wrong.push([Array(count).fill(free[0]), Codes.missing]);
    for (const [heroIds, code] of wrong)
      expect(() => client.request('WAR_FRISTZHDROLEXUANZ', { heroIds })).toThrow(new Refusal(code));
    client.request('WAR_FRISTZHDROLEXUANZ', { heroIds: free.slice(0, count) });
    // The player's stage moves on at once, but the choice is held back until the step ends, so
    // `battleHeros` is still the old list.
    expect(last(client)).toMatchObject({ stage: k + 2, whole: k + 1, battleHeros: own.battleHeros });
    expect(() => client.request('WAR_FRISTZHDROLEXUANZ', { heroIds: free.slice(0, count) })).toThrow(
      new Refusal(Codes.missing),
    );
    // The computer answers 1 to 3 seconds after the player, and only then does the whole match
    // reach the next step.
    server.pass(3 * SECOND);
    expect(last(client)).toMatchObject({ stage: k + 2, whole: k + 2 });
  }
  const { matchPeakInfo: rival, ...own } = last(client);
  for (const side of [own, rival]) {
    expect([side.heros, side.battleHeros, side.foriHeros].map((all) => new Set(all).size)).toEqual([10, 5, 4]);
  }
  // A hero who is moved to a taken place changes places with the one there.
  const places: Record<string, number> = client.request('WAR_FRISTZHDROLECHAXPOS');
  const [[one, from], [other, to]] = Object.entries(places);
  client.request('WAR_FRISTZHDROLEHUAN', { heroPid: one, pos: to });
  expect(client.request('WAR_FRISTZHDROLECHAXPOS')).toEqual({ ...places, [one]: to, [other]: from });
  // A banned hero isn't among the picked ones, so no place can be given to it.
  expect(() => client.request('WAR_FRISTZHDROLEHUAN', { heroPid: own.foriHeros[0], pos: 7 })).toThrow(
    new Refusal(Codes.missing),
  );
  expect(() => client.request('WAR_FRISTZHDROLEHUAN', { heroPid: one, pos: 8 })).toThrow(new Refusal(Codes.missing));
  // The records exist only once the fight is over.
  expect(() => client.request('WAR_FRISTZHDZHANBAO')).toThrow(new Refusal(Codes.missing));
  client.request('WAR_FRISTZHDSTART');
  server.pass(3 * SECOND);
  expect(last(client)).toMatchObject({ stage: 8, whole: 8 });
  expect(client.request('WAR_FRISTZHDZHANBAO').at(-1)).toMatchObject({ type: 3 });
});

test('a match goes on and counts even if the player chooses nothing, and leads back a player who signs in again', () => {
  const { server, client: left, player } = matched(5);
  const before = career(player).score;
  expect(() => left.request('WAR_FRISTZHDPIPEI')).toThrow(new Refusal(Codes.fighting));
  // It is too late to stop the search.
  left.request('WAR_FRISTZHDEND');
  // The first step lasts 35.4 seconds and the second 36.2. The match is 40 to 44 seconds old here,
  // which is within the second step.
  server.pass(40 * SECOND);
  const { client } = server.signIn('veteran');
  client.request('WAR_FRISTZHDCHAX');
  expect(last(client)).toMatchObject({ stage: 2, whole: 2 });
  // A match in which nobody chooses lasts 35.4 + 5 * 36.2 + 49.2 = 265.6 seconds. With the 40
  // above, 275 have passed.
  server.pass(5 * 37 * SECOND + 50 * SECOND);
  expect(last(client)).toMatchObject({ stage: 8, whole: 8 });
  const [result] = client.heard('FristZhdChangeEvent');
  // The seed doesn't fix the winner for the reader, so the change of the score tells it. A loss
  // takes the full 15 only from a score of at least 15, as scores stop at 0.
  const won = result.code > before;
  expect(result).toEqual(won ? { winNum: 1, code: before + 20 } : { winNum: 0, code: before - 15 });
  const { code, num, winNum } = client.request('WAR_FRISTZHDCHAX');
  expect({ code, winNum, num }).toEqual({ ...result, num: 1 });
  expect(client.request('WAR_FRISTZHDRZCHAX')).toHaveLength(1);
});

test('two players who search at about the same time are matched with each other, and one of them wins', () => {
  const server = new BareServer();
  const [ann, bob] = ['veteran1', 'veteran2'].map((openid) => server.signIn(openid));
  // Bob's heroes have grown much less, which must not matter.
  for (const id of career(bob.player).pool) Object.assign(heroOf(bob.player, id), { level: 20, stages: 1, star: 0 });
  // Both have won twice in a row, so another victory is worth four points more.
  const before = [ann, bob].map(({ player }) => Object.assign(career(player), { streak: 2 }).score);
  ann.client.request('WAR_FRISTZHDPIPEI');
  // Ann looks after 2 and after 8 seconds, because Bob is online and could come. Bob begins at 5
  // and looks at 7, finds Ann, and so becomes the first side of the match.
  server.pass(5 * SECOND);
  bob.client.request('WAR_FRISTZHDPIPEI');
  server.pass(3 * SECOND);
  const met = [ann, bob].map(({ client }) => last(client));
  expect(met.map(({ matchPeakInfo }) => matchPeakInfo)).toMatchObject([
    { name: bob.player.name },
    { name: ann.player.name },
  ]);

  // The match waits for both sides. Then each sees what the other has chosen.
  const [banned] = met[0].matchPeakInfo.heros;
  ann.client.request('WAR_FRISTZHDROLEXUANZ', { heroIds: [banned] });
  server.pass(5 * SECOND);
  expect([ann, bob].map(({ client }) => last(client))).toMatchObject([
    { stage: 2, whole: 1 },
    { stage: 1, whole: 1 },
  ]);
  // Bob is the second to act, so the step ends without waiting for the clock.
  bob.client.request('WAR_FRISTZHDROLEXUANZ', { heroIds: [last(bob.client).matchPeakInfo.heros[3]] });
  server.pass(SECOND);
  expect(last(ann.client)).toMatchObject({ stage: 2, whole: 2, matchPeakInfo: { foriHeros: [banned] } });
  const [own] = last(bob.client).foriHeros;
  expect(heroOf(bob.player, own).heroId).toBe(banned);

  // If a player has left, the match waits only until the step is over.
  bob.client.connection.closed();
  // Ann doesn't choose any more either, so the clock ends the remaining steps: 5 * 36.2 + 49.2 =
  // 230.2 seconds.
  server.pass(260 * SECOND);
  // The records are kept from the first side's view, which is Bob's. Ann gets the result turned
  // round, so `Ends.won` here means that she has won.
  const { result } = ann.client.request('WAR_FRISTZHDZHANBAO').at(-1) as EndRecord;
  const [won, lost] = [ann, bob].map(({ player }) => career(player)).sort((a, b) => b.streak - a.streak);
  expect(won.streak).toBe(3);
  expect(lost.streak).toBe(0);
  expect(won.matches - lost.matches).toBe(0);
  // The streak counts as it was before the match: 20 + 2 * 2 = 24 points for the winner.
  expect([ann, bob].map(({ player }, k) => career(player).score - before[k])).toEqual(
    result === Ends.won ? [24, -15] : [-15, 24], //
  );
  expect(ann.client.request('WAR_FRISTZHDRZCHAX')).toMatchObject([{ name: bob.player.name }]);
});

test('a chest opens once, and only after the matches or the points that it asks for', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const own = career(player);
  const first = (type: number) => rows<Row<typeof TaskBoxVo>>('task_box').all.find((chest) => chest.type === type)!;
  const [matches, points] = [15, 16].map(first);
  const open = [
    (short: number) => {
      Object.assign(own, { today: matches.value - short });
      client.request('WAR_FRISTZHDLJRW', { rewardId: matches.level });
    },
    (short: number) => {
      Object.assign(own, { best: points.value - short });
      client.request('WAR_FRISTZHDJFRW', { id: points.level });
    },
  ];
  Object.assign(own, { boxes: [], taken: [] });
  for (const take of open) {
    // One short is refused, the exact number is enough, and a second try finds the chest taken.
    // The order matters, since `take(0)` marks it as opened.
    expect(() => take(1)).toThrow(new Refusal(Codes.missing));
    take(0);
    expect(() => take(0)).toThrow(new Refusal(Codes.missing));
  }
  // A chest that wasn't opened by midnight comes by letter.
  own.boxes = [];
  // `today` still has the number that the chest asks for, so the change of day finds it due and
  // unopened.
  server.pass(DAY);
  expect(
    client
      .request('WAR_EMAIL')
      .map(({ attach }) => attach)
      .join(),
  ).toContain(matches.reward);
  expect(own).toMatchObject({ today: 0, boxes: [] });
});

test('in matches between players, heroes who have grown less are as strong as others', () => {
  const server = new BareServer();
  const { random } = server.world;
  const players = ['veteran1', 'veteran2'].map((openid) => server.signIn(openid).player);
  for (const id of career(players[1]).pool) Object.assign(heroOf(players[1], id), { level: 20, stages: 1, star: 0 });
  const teams = players.map((player): [Player, Hero[]] => [
    player,
    career(player).pool.map((id) => heroOf(player, id)),
  ]);
  let wins = 0;
  const matches = Array.from({ length: 60 }, () => {
    // The callback runs once for each side, so only the first player's victories are counted, at
    // most one a match.
    return new PeakMatch(betweenPlayers(teams), (one, _, won) => (wins += Number(won && one === players[0])));
  });
  for (const { bans, count } of steps) {
    for (const match of matches) {
      for (const [k, { who }] of match.camps.entries()) {
        // A ban draws on the other side's heroes. What the first side chose isn't applied until
        // the step ends, so both sides see the same state.
        const { free } = match.camps[bans ? 1 - k : k];
        const chosen = free.toSorted(() => random() - 0.5).slice(0, count);
        match.choose(
          who,
          chosen.map(({ id, heroId }) => (bans ? heroId : id)),
        );
      }
    }
    // The second choice ends a step through a timer of 0 milliseconds. Unless time passes, the
    // next choice would be refused as a second one in the same step.
    server.pass(100);
  }
  for (const match of matches) for (const { who } of match.camps) match.ready(who);
  server.pass(100);
  expect(matches.filter(({ isOver }) => !isOver).length).toBe(0);
  // Passes with 16 to 44 victories out of 60.
  expect(Math.abs(wins - 30)).toBeLessThan(15);
});

test('a player can search for a match only with ten enlisted heroes, and while the battleground is open', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran');
  const pool: number[] = client.request('WAR_FRISTZHDROLECHAX');
  expect(pool).toHaveLength(10);
  // Eleven ids also contain a hero twice, but the length is checked first.
  expect(() => client.request('WAR_FRISTZHDROLEDENGJ', { heroIds: [...pool, pool[0]] })).toThrow(
    new Refusal(Codes.malformed),
  );
  expect(() => client.request('WAR_FRISTZHDROLEDENGJ', { heroIds: [pool[0], pool[0]] })).toThrow(
    new Refusal(Codes.enlistedTwice),
  );
  expect(() => client.request('WAR_FRISTZHDROLEDENGJ', { heroIds: [1] })).toThrow(new Refusal(Codes.missing));
  // Nine heroes may be enlisted. Only the search insists on ten.
  client.request('WAR_FRISTZHDROLEDENGJ', { heroIds: pool.slice(1) });
  expect(() => client.request('WAR_FRISTZHDPIPEI')).toThrow(new Refusal(Codes.fewEnlisted));
  client.request('WAR_FRISTZHDROLEDENGJ', { heroIds: pool });
  server.pass(2 * HOUR);
  expect(() => client.request('WAR_FRISTZHDPIPEI')).toThrow(new Refusal(Codes.peakClosed));
  expect(client.request('WAR_FRISTZHDCHAX').open).toBe(false);
  // Ten minutes before the next opening, everybody is told of it.
  const told = () => client.heard('FristZhdChangeEvent1');
  // Stops one second before the notice is due, and the next two seconds cross that moment.
  server.pass(4 * HOUR - 601 * SECOND);
  expect(told()).toHaveLength(0);
  server.pass(2 * SECOND);
  expect(told().map(([start, now]) => Math.round((start - now) / SECOND))).toEqual([600]);
  server.pass(600 * SECOND);
  client.request('WAR_FRISTZHDPIPEI');
  client.request('WAR_FRISTZHDEND');
  // Longer than the 6 seconds within which the computer would have been found, so the silence
  // shows that the search has stopped.
  server.pass(10 * SECOND);
  expect(client.last('FristZhdppEvent1')).toBeUndefined();
  // The player is still online, so the missing push isn't due to a lost connection.
  expect(player.link).toBeDefined();
});

test('at the end of a month players are paid by place, and begin again without points', () => {
  const now = { at: timeAt('2030-05-31 23:50') };
  const world = new World(
    { now: () => now.at, random: seeded(1), log: (line) => expect(line).toBe('') },
    Object.values(features),
  );
  const player = createAccount(world.zones[0], 'veteran');
  const [idler, own] = [createAccount(world.zones[0], 'ann'), career(player)];
  own.score = own.best = 1500;
  expect(seasonStandings(world)[0].who).toBe(player);
  expect(seasonStandings(world).map(({ who }) => who.pid)).not.toContain(idler.pid);
  const letters = (who = player) =>
    world.handler(RmList.WAR_EMAIL.command)(who, {}) as { emailTempletId: number; rewards?: string }[];
  // Moves the clock to 00:50 on the first of June, and the tick then handles the midnight in
  // between.
  now.at += HOUR;
  world.tick();
  expect(letters().filter(({ emailTempletId }) => [seasonPay, trackRest].includes(emailTempletId))).toHaveLength(2);
  expect(letters(idler).filter(({ emailTempletId }) => emailTempletId === seasonPay)).toEqual([]);
  expect(career(player)).toMatchObject({ score: 0, best: 0, taken: [] });
});

test('the later the day on which an account begins, the more points it has in the season', () => {
  const { world } = new BareServer([], 1, timeAt('2030-05-28 12:00'));
  const scores = ['day7', 'day14', 'day20', 'day30'].map(
    (openid) => career(createAccount(world.zones[0], openid)).score,
  );
  expect(scores[0]).toBe(0);
  // Sorting alone would let equal scores pass. Together with this line, each score must be higher
  // than the one before.
  expect(new Set(scores).size).toBe(scores.length);
  expect(scores).toEqual(scores.toSorted((a, b) => a - b));
});

test('the higher the rank, the less often a player wins against the computer', () => {
  const server = new BareServer();
  const { player } = server.signIn('veteran');
  const rival = createAccount(server.world.zones[0], 'veteran2');
  const team = career(player).pool.map((id) => heroOf(player, id));
  // Nobody chooses here, so each side gets its strongest heroes.
  const wins = [0, 0.5, 1].map((height) => {
    const won: boolean[] = [];
    for (let k = 0; k < 30; k++)
      new PeakMatch(againstComputer(player, team, rival, height), (_player, _rival, wins) => won.push(wins));
    // Longer than the 265.6 seconds of a match left to its clock. The computer's side isn't
    // settled, so 30 matches give 30 results.
    server.pass(300 * SECOND);
    expect(won).toHaveLength(30);
    return won.filter(Boolean).length;
  });
  expect(wins[0]).toBeGreaterThan(20);
  expect(wins[2]).toBeLessThan(18);
});
