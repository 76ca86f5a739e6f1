/*
 * Plays the arena, the ladder, the rankings and the choice of names and faces through client
 * requests against a server in the same process. Each test builds its own BareServer, signs
 * clients in and checks answers, refusals, pushes, letters and the state of the player. The arena
 * tests lean on two helpers: look loads the list of opponents and fight plays a duel to its end.
 * That order matters, because the server accepts a challenge only to opponents whom it has listed
 * before.
 */
import { expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { Ends } from '../../src/battle/records';
import { Functions } from '../../src/config/functions';
import type { Values } from '../../src/config/growth';
import { Items } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import type { RequestName } from '../../src/core/net/RmList';
import { DAY } from '../../src/engine/units';
import { Opponents } from '../../src/modes/arena/rules';
import { Rankings } from '../../src/modes/rankings/rules';
import type { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { held } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { lineUpFor } from '../people/lineUps';
import { accountOf, powerOf } from '../people/neighbours';
import { addHero, lineUp } from '../player/heroes';

interface RankingRow {
  rank: number;
  value: number;
}
interface Rival {
  rank: number;
  pid: number;
  name: string;
  /**
   * The power of the opponent, as powerOf gives it.
   */
  fighting: number;
}
/**
 * More than a read: the server stores the four listed pids as the ones who may be challenged,
 * keeps the four before them and forgets older ones. An extra call can therefore make an earlier
 * opponent unavailable.
 */
const look = (client: BareClient): { curRank: number; firstName: string; gladiators: Rival[] } =>
  client.request('ARENA_INFO');

/** Fights to the end. Returns whether the player has won, and the new best place if there is one. */
function fight(server: BareServer, client: BareClient, request: RequestName, body: object) {
  client.take();
  client.request(request, body);
  // The result is read from the last update, so enough time must pass here for the whole battle.
  server.pass(120_000);
  const { result } = client.take('WarUpdateEvent').at(-1);
  // The push for a new best place goes through whenFree on the server, so the client leaves the
  // battle before that push is read.
  client.request('WAR_EXIT');
  return { won: result === Ends.won, best: client.last('ArenaUpChangeEvent') };
}

test('a player who wins in the arena changes places with the opponent, and both see it', () => {
  let stronger: Player | undefined;
  // The gains are worked out from the variable at the time of the call. The server can thus be
  // built before the player exists, and the player grows strong only once the variable is set.
  const server = new BareServer([
    { lineUpGains: (player): Values => (player === stronger ? { att: 1e6, hp: 1e8 } : {}) },
  ]);
  const [ann, bob] = ['veteran1', 'veteran2'].map((name) => server.signIn(name));
  const before = { ann: look(ann.client).curRank, bob: look(bob.client).curRank };
  // Which veteran gets the better place isn't fixed, so the test sorts them out itself. The larger
  // number is the place further back.
  const [behind, ahead] = before.ann > before.bob ? [ann, bob] : [bob, ann];
  const places = [look(behind.client).curRank, look(ahead.client).curRank];
  expect(places[0]).toBeGreaterThan(places[1]);
  // A player can only challenge opponents from the last two lists that they were shown.
  const [last, shown] = [look(behind.client).gladiators, look(behind.client).gladiators];
  expect(shown).toHaveLength(4);
  expect(shown.map(({ pid }) => pid)).toContain(ahead.player.pid);
  // Someone listed for the other player but in neither of the last two lists of this one. There
  // may be nobody like that, and then the check is skipped.
  const hidden = look(ahead.client).gladiators.find(({ pid }) => ![...last, ...shown].some((one) => one.pid === pid));
  if (hidden)
    expect(() => behind.client.request('ARENA_CHALLEGE', { pid: hidden.pid })).toThrow(new Refusal(Codes.missing));
  // The player's own place is left out of the list, so the own pid is refused like that of a
  // stranger.
  expect(() => behind.client.request('ARENA_CHALLEGE', { pid: behind.player.pid })).toThrow(new Refusal(Codes.missing));

  // Set only after the lists are loaded, because opponents are chosen by the player's power.
  stronger = behind.player;
  const beat = (pid: number) => {
    // The handler uses only the pid; the rank in the body has no influence on who is fought.
    const { won, best } = fight(server, behind.client, 'ARENA_CHALLEGE', { rank: 1, pid });
    expect(won).toBe(true);
    return best;
  };
  beat(ahead.player.pid);
  expect(look(behind.client).curRank).toEqual(places[1]);
  expect(look(ahead.client).curRank).toEqual(places[0]);
  const { selfLog } = ahead.client.request('RECORD_INFO', { logType: Functions.arena });
  // State 3 is the line for a lost place. Its params are the name of the winner and the loser's
  // new place, which is the one that the winner came from.
  expect(selfLog[0]).toMatchObject({ state: 3, params: `${behind.player.name}#${places[0]}` });
  // The player is praised for a new best place.
  const next = look(behind.client).gladiators.findLast(({ rank }) => rank < places[1])!;
  const praise = beat(next.pid);
  expect(praise.hrank).toBe(next.rank);
  // The gold is 250 times the logarithm of old place over new place, rounded. From place 100 to 95
  // that is 250 * 0.051, or 13.
  expect(praise.gold).toBeGreaterThan(0);
});

test('arena opponents are about as strong as the player, and not always the same', () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  client.request('CONSOLE_REQUEST', { txt: 'gk|48' });
  player.level = 17;
  lineUpFor(player, [...lineUp(player), ...[1052, 1026].map((heroId) => addHero(player, heroId))], 20_000);
  const met = new Set<number>();
  for (let looks = 0; looks < 5; looks++) {
    const { gladiators } = look(client);
    const shares = gladiators.map(({ fighting }) => fighting / powerOf(player));
    // The wanted factors reach from 0.9 * 0.95 to 1.2 * 1.05 = 1.26, and the fourth opponent has
    // at most 0.7 of the player's power. The limits leave room for places next to the wanted ones.
    expect(Math.max(...shares)).toBeLessThan(1.5);
    expect(Math.min(...shares)).toBeGreaterThan(0.6);
    expect(Math.min(...shares)).toBeLessThan(1);
    for (const { pid } of gladiators) met.add(pid);
  }
  // One list has four different opponents, so a fifth pid proves that the lists differ.
  expect(met.size).toBeGreaterThan(4);
});

test('a player without a place in the arena beats the fourth opponent, even with only one hero in front', () => {
  for (let game = 1; game <= 8; game++) {
    const server = new BareServer([], game);
    const { client, player } = server.signIn();
    client.request('CONSOLE_REQUEST', { txt: 'gk|33' });
    player.level = 13;
    lineUpFor(player, [...lineUp(player), ...[1019, 1026].map((heroId) => addHero(player, heroId))], 23_000);
    // The first hero gets position 2, and those after it get 4, 5 and so on.
    for (const [k, hero] of lineUp(player).entries()) hero.teamPos = k ? 3 + k : 2;
    // The list is sorted by place, so the last entry is the weak opponent picked for players
    // without a place.
    const fourth = look(client).gladiators[3];
    expect(fight(server, client, 'ARENA_CHALLEGE', { rank: 1, pid: fourth.pid }).won, `game ${game}`).toBe(true);
    // A winner without a place takes that of the loser, who moves to the very end of the order.
    expect(look(client).curRank).toEqual(fourth.rank);
  }
});

test('a player without a place in the arena meets the last opponents, and can sweep only the very last one', () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  // The arena is still closed to a new player; the console command below changes that.
  expect(() => look(client)).toThrow(new Refusal(Codes.unknown));
  client.request('CONSOLE_REQUEST', { txt: 'gk|40' });
  client.request('CONSOLE_REQUEST', { txt: 'addItem|[hero:1104:1]' });
  const { curRank, gladiators } = look(client);
  expect(curRank).toBe(0);
  expect(gladiators).toHaveLength(4);
  expect(gladiators[0].rank).toBeGreaterThan(150);
  // Only the last opponent can be beaten with all attempts at once.
  expect(() => client.request('ARENA_SWEEP', { rank: gladiators[0].rank })).toThrow(new Refusal(Codes.missing));
  const copper = held(player, 'copper');
  client.request('ARENA_SWEEP', { rank: gladiators[3].rank });
  // A sweep pays the reward for the opponent's place once for each attempt left: 10 * 2600 = 26000
  // copper.
  expect(held(player, 'copper') - copper).toBe(10 * (2000 + 2 * 300));
  // A sweep moves nobody, so the rank still passes the earlier checks and only the lack of
  // attempts is left to refuse it.
  expect(() => client.request('ARENA_SWEEP', { rank: gladiators[3].rank })).toThrow(new Refusal(Codes.noAttempts));
  expect(() => client.request('ARENA_CHALLEGE', { pid: gladiators[3].pid })).toThrow(new Refusal(Codes.noAttempts));

  // A player with a place is paid for it.
  const veteran = server.signIn('veteran1').client;
  server.pass(DAY);
  expect(veteran.letters(letters.arena)[0].attach).toContain('[gongxun:-1:');
  // Letters go to those in the order of places, and a sweep doesn't bring a player into it.
  expect(client.letters(letters.arena)).toEqual([]);
});

test('the ladder offers three opponents, adds up points, and pays once a week', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const state = () => client.request('ARENA_STEP_INFO');
  const first = state();
  expect(first).toMatchObject({ zone: 1, zoneRange: '1;4', starScore: 0 });
  expect(first.ranks.map(({ rank }: Rival) => rank)).toEqual([1, 2, 3]);
  expect(first.challenges).toHaveLength(3);
  const [one] = first.challenges;
  const { won } = fight(server, client, 'ARENA_STEP_CHALLEGE', { pid: one.pid });
  const after = state();
  // The duel may end either way; a defeat earns points, too.
  expect(after.starScore).toBe(won ? 20 : 5);
  expect(after.challenges[0]).toMatchObject({ pid: one.pid, status: won ? Opponents.beaten : Opponents.won });
  // An opponent can be fought once, whatever the result was.
  expect(() => client.request('ARENA_STEP_CHALLEGE', { pid: one.pid })).toThrow(new Refusal(Codes.missing));
  const gold = held(player, 'gold');
  const others = client.request('ARENA_STEP_REFRESH');
  expect(gold - held(player, 'gold')).toBe(20);
  expect(others).toHaveLength(3);
  expect(new Set(others.map(({ status }) => status))).toEqual(new Set([Opponents.open]));

  const { gradingid, ladderRanking } = client.request('WAR_SINGLEROLE', { pid: player.pid });
  expect(gradingid).toEqual(first.gradingId);
  expect(ladderRanking).toBeGreaterThan(0);
  const paid = () => client.letters(letters.ladder);
  // The weekday at the start doesn't matter: a weekly payment has to come within seven days.
  for (let day = 0; day < 7 && !paid().length; day++) {
    server.skipTo(server.world.now() + DAY);
  }
  // Matching against an array of one also checks that there is just one letter.
  expect(paid()).toMatchObject([{ params: String(state().gradingId) }]);
});

test('the ladder offers other players first, and tells them that they were challenged', () => {
  const server = new BareServer();
  const [ann, bob] = ['veteran1', 'veteran2'].map((name) => server.signIn(name));
  expect(ann.client.request('ARENA_STEP_INFO').challenges[0].pid).toBe(bob.player.pid);
  const { won } = fight(server, ann.client, 'ARENA_STEP_CHALLEGE', { pid: bob.player.pid });
  expect(bob.client.take('HongDianEvent')).toContainEqual([RedDots.arenaNews]);
  const [line] = bob.client.request('RECORD_INFO', { logType: Functions.arena }).selfLog;
  // The state is seen from the challenged player: 5 if the challenger won, 6 if not.
  expect(line).toMatchObject({ state: won ? 5 : 6, params: ann.player.name });
});

test('every ranking has at least fifty places, and can be worshipped once a day', () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  client.request('CONSOLE_REQUEST', { txt: 'gk|60' });
  for (const type of [1, 2, 3, 4, 5, 6, 7, 9, 10]) {
    const rows = client.request('WAR_RANK', { type }) as RankingRow[];
    expect(rows.length, `${type}`).toBeGreaterThanOrEqual(50);
    expect(rows[0].rank, `${type}`).toBe(1);
    const values = rows.map(({ value }) => value);
    // The rows of type 7 needn't be in descending order of value.
    if (type !== 7) expect(values).toEqual(values.toSorted((a, b) => b - a));
  }
  expect(client.request('WAR_RANK', { type: Rankings.power }).at(-1)).toMatchObject({
    pid: player.pid,
    name: player.name,
  });
  const [rows, range] = client.request('WAR_RANK', { type: Rankings.ladder }) as [RankingRow[], string];
  expect(rows[0].value).toBeGreaterThanOrEqual(rows[1].value);
  expect(range).toBe('1;4');

  const copper = held(player, 'copper');
  client.request('WAR_RANKLEVEL', { type: 3 });
  expect(held(player, 'copper')).toBeGreaterThan(copper + 5000);
  expect(() => client.request('WAR_RANKLEVEL', { type: 3 })).toThrow(new Refusal(Codes.missing));
  expect(() => client.request('WAR_RANKLEVEL', { type: 11 })).toThrow(new Refusal(Codes.missing));
  // Signs in afresh to read the stored worships. The refused requests have left nothing behind.
  expect(server.signIn().client.signIn('ann').worships).toEqual([3]);
});

test('names must be unique and visible, and faces must be those of heroes whom the player has met', () => {
  const server = new BareServer();
  const { client, player } = server.signIn();
  const neighbour = accountOf(server.world, 1001)!;
  // A new player has one name card.
  const rename = (name: string) => client.request('RE_GAINAME', { name });
  // None of these refusals may use up the name card, or the valid name after the loop would fail.
  for (const [name, code] of [
    [neighbour.name, 100390],
    ['六个汉字以上了', 1001],
    [' 小楼', 100188],
    ['小\n楼', 100188],
    // Names that players can't see, or can't read.
    ['\u3164', 100188],
    ['\u2800', 100188],
    [`${neighbour.name}\ufe0f`, 100188],
    ['a\u0301\u0301\u0301', 100188],
  ] as const)
    expect(() => rename(name)).toThrow(new Refusal(code));
  // Markup is kept as plain characters of the name, neither refused nor stripped.
  rename('<b>小楼');
  expect(player.name).toBe('<b>小楼');
  expect(held(player, 'item', Items.nameCard)).toBe(0);
  expect(() => rename('小楼')).toThrow(new Refusal(Codes.short));
  expect(player.name).toBe('<b>小楼');

  const [, met] = client.request('WAR_HEROTUJIAN');
  client.request('RE_TOUXIANG', { id: met });
  expect(player.pictureId).toBe(met);
  // The subtraction turns role 0 into 1 and 1 into 0, so it names the role that the player didn't
  // take.
  for (const id of [1 - player.roleid, 1067])
    expect(() => client.request('RE_TOUXIANG', { id })).toThrow(new Refusal(Codes.missing));
});

test('a player who has fallen behind all listed opponents has to load the list again before a sweep', () => {
  let weaker: Player | undefined;
  const server = new BareServer([{ lineUpGains: (player) => ({ att: player === weaker ? -1e5 : 0 }) }]);
  const { client, player } = server.signIn('veteran');
  const { gladiators } = look(client);
  weaker = player;
  // The wait has to cross midnight, when up to three stronger neighbours overtake the player. From
  // place 100, with the last opponent at 101, the player drops to 103 and is no longer ahead of
  // the listed rank.
  server.pass(DAY / 2 + 1000);
  expect(() => client.request('ARENA_SWEEP', { rank: gladiators[3].rank })).toThrow(new Refusal(Codes.changed));
  // Loading the list again stores opponents around the new place, so the sweep is accepted.
  client.request('ARENA_SWEEP', { rank: look(client).gladiators[3].rank });
});
