/*
 * Checks what survives when a game server ends and another starts from its save. A restart is
 * played by calling `begin` again after `world.save()`: the new server reads the same `folder`,
 * while the old one stays in memory for comparison. The servers share the clock `now`, which tests
 * move by hand, and log into `said`. What was changed after the last save is missing from the next
 * server, so the order of saves, clock steps and `begin` decides what each test proves.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { letters } from '../../content/tables/email';
import { contestLetters } from '../../content/tables/email_contest';
import { fallen } from '../../content/tables/email_realm';
import { Attempts } from '../../src/config/attempts';
import { DAY, HOUR, MINUTE } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { timeAt } from '../../test/days';
import { some } from '../../test/goods';
import { holdings } from '../../test/ledger';
import { journeyOf, SUMMONING } from '../modes/realm/journey';
import { createServer, type GameServer } from '../server';
import { friendsOf } from '../social/circle';
import { attemptsLeft } from './attempts';
import { slice } from './feature';
import { held } from './goods';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { SaveFile } from './saveFile';

let folder = '';
let now = 0;
const said: string[] = [];
/**
 * The server gets a function for its clock, not a number, so a later change of `now` reaches
 * servers that are already running, too.
 */
const begin = (): GameServer => {
  const log = (line: string, error?: unknown) => void said.push(`${line} ${error ?? ''}`.trim());
  return createServer({ now: () => now, log, saveFile: new SaveFile(folder, log) });
};
/**
 * Signs in and also returns the server's own player object, so tests can look at state that no
 * reply shows. After a restart, call it again: the earlier `player` still belongs to the old
 * server.
 */
const enter = (server: GameServer, openid: string) => {
  const client = new BareClient(server);
  client.signIn(openid);
  return { client, player: server.world.zones[0].players.get(openid)! };
};

beforeEach(() => {
  folder = mkdtempSync(`${tmpdir()}/saves-`);
  now = timeAt('2030-05-01 12:00');
  // `said` is a constant that the log functions hold on to, so it is emptied in place.
  said.length = 0;
});
afterEach(() => rmSync(folder, { recursive: true }));

test('after the server restarts, players have everything that they had, and the days have gone on', () => {
  const first = begin();
  const { client, player } = enter(first, 'veteran');
  client.request('CONSOLE_REQUEST', { txt: `addItem|${some({ gold: 77, advancePill: 3 })}` });
  first.world.save();
  now += DAY;
  const next = begin();
  const again = enter(next, 'veteran');
  expect(again.player.pid).toEqual(player.pid);
  expect(again.player.name).toEqual(player.name);
  expect(holdings(again.player)).toEqual(holdings(player));
  // The old server is asked only now, after the clock has moved, so both servers count the sign-in
  // days for the same date.
  expect(again.client.request('WAR_SIGNREWARDCHAXUN').signDay).toBe(client.request('WAR_SIGNREWARDCHAXUN').signDay);
  expect(said).toEqual([]);
});

test('a saved record keeps its fields, whatever their names are, and its references to players', () => {
  // The field `reference` is named so on purpose: it holds plain text and must not be mistaken for
  // a saved reference to a player, as `buyer` is.
  const bookOf = slice('memory', () => ({ orders: [] as { reference: string; count: number; buyer: Player }[] }));
  const server = begin();
  const { player } = enter(server, 'ann');
  bookOf(player).orders.push({ reference: 'A-17', count: 3, buyer: player });
  server.world.save();
  const again = enter(begin(), 'ann').player;
  const [{ buyer, ...order }] = bookOf(again).orders;
  expect(order).toEqual({ reference: 'A-17', count: 3 });
  // `toBe` asks for the very object that the new server uses for this player. A copy with equal
  // fields would fail.
  expect(buyer).toBe(again);
});

test('two slices can’t have the same name', () => {
  // One call is enough to throw, because importing the server has already registered a slice with
  // this name.
  expect(() => slice('garden', () => ({}))).toThrow("'garden'");
});

test('of all accounts that give a real name, only those are saved that need one', () => {
  const server = begin();
  const accounts = ['unverified1', `unverified${'9'.repeat(500)}`, 'anybody'];
  // Only the first account has to be in the save. The second begins in the same way but is over
  // 500 characters long, and the third has an ordinary name.
  for (const openid of accounts)
    server.http('openapi/idcard_auth/1/20083', `openid=${openid}&name=王&idcode=11010119900228123X`);
  server.world.save();
  const saved = readdirSync(folder)
    .map((file) => readFileSync(`${folder}/${file}`, 'utf8'))
    .join();
  // The long name goes on with a 9, so it doesn't contain "unverified1" and can't make the first
  // check true by accident.
  expect(accounts.map((openid) => saved.includes(openid))).toEqual([true, false, false]);
});

test('a save that was cut off is ignored, and the one before it counts', () => {
  const server = begin();
  const { player } = enter(server, 'ann');
  server.world.save();
  const before = holdings(player);
  const [file] = readdirSync(folder).map((name) => `${folder}/${name}`);
  // Length in bytes after the first save. The check below uses it to show that the cut only hits
  // what the second save added.
  const whole = readFileSync(file).length;
  player.resources.gold = 999;
  // Gold was set directly on the player, not through a store, so the memory is told of the player
  // before the next save.
  player.memory!.concerns(player);
  server.world.save();
  // Two bytes less leave the second save without its end. The gold of 999 must then be gone.
  truncateSync(file, readFileSync(file).length - 2);
  expect(readFileSync(file).length).toBeGreaterThan(whole);
  expect(holdings(enter(begin(), 'ann').player)).toEqual(before);
});

test('if the last file is damaged, the one before it restores the players', () => {
  const server = begin();
  const before = holdings(enter(server, 'veteran').player);
  server.world.save();
  // A second server on the same folder saves to a file of its own, so 1.txt still holds the first
  // server's save.
  begin().world.save();
  const last = `${folder}/2.txt`;
  // Overwrites the bytes from 20,000 up to 29,999 with zeros. The length stays the same, so this
  // is damage inside the file, not a cut-off end.
  writeFileSync(last, readFileSync(last).fill(0, 20_000, 30_000));
  expect(holdings(enter(begin(), 'veteran').player)).toEqual(before);
  expect(said).toEqual([expect.stringContaining('is damaged')]);
});

// Only the first value of each row appears in the test's name. The second is how far the clock
// moves before the restart.
test.each([
  ['on the same day', 0],
  ['on the next day', DAY],
])('if the server restarts during a fight, its attempt comes back %s', (_, later) => {
  const server = begin();
  const { client, player } = enter(server, 'veteran');
  const left = attemptsLeft(player, Attempts.arena);
  const [{ pid }] = client.request('ARENA_INFO').gladiators;
  client.request('ARENA_CHALLEGE', { pid });
  // The attempt is taken when the fight begins, so the save below holds one attempt less and a
  // fight without a result.
  expect(attemptsLeft(player, Attempts.arena)).toBe(left - 1);
  server.world.save();
  now += later;
  // Exactly `left` on both days: an attempt given back on top of a new day's attempts would show
  // as one more.
  expect(attemptsLeft(enter(begin(), 'veteran').player, Attempts.arena)).toBe(left);
});

test('a fight that began before a save and is won after it stays won', () => {
  const server = begin();
  const { client } = enter(server, 'veteran');
  const { level } = client.request('WAR_GGZJBATTLE', { chapterId: 0 });
  client.request('WAR_GGZJBATTLELIAOZH', { level, skipBattle: 0 });
  // This save catches the fight while it is still going on. The save after the victory has to
  // replace that state, or the restart would bring back `level` instead of `level + 1`.
  server.world.save();
  client.request('WAR_PASS');
  server.world.save();
  expect(enter(begin(), 'veteran').client.request('WAR_GGZJBATTLE', { chapterId: 0 }).level).toBe(level + 1);
});

test('a ranking after a restart doesn’t work out the line-ups of players who are away', () => {
  const server = begin();
  const { player } = enter(server, 'veteran1');
  enter(server, 'veteran').client.request('COUNTRY_WAR_INFO');
  server.world.save();
  const next = begin();
  const { client } = enter(next, 'veteran');
  // The spy starts after the sign-in, so it only sees what the ranking itself reads. The other
  // player hasn't signed in on this server, so their values have to come from the file.
  const read = vi.spyOn(next.world.memory!.file, 'read');
  client.request('COUNTRY_WAR_INFO');
  expect(read).toHaveBeenCalledWith(`player/${player.pid} neighbours.power`);
  expect(read).not.toHaveBeenCalledWith(`player/${player.pid} heroes.rosters`);
});

test('an open page plays on by itself after the server restarts', () => {
  const server = begin();
  const { client, player } = enter(server, 'ann');
  server.world.save();
  const mail = client.request('WAR_EMAIL');
  // The same client goes on with the new server without signing in again.
  expect(client.relink(begin()).request('WAR_EMAIL')).toEqual(mail);
  expect(readFileSync(`${folder}/1.txt`, 'utf8')).toContain(player.session);
});

test('after the server restarts, an old screen can’t spend gold on guests who have changed since', () => {
  const server = begin();
  const { client, player } = enter(server, 'veteran');
  client.request('RECRUIT_HERO_INFO');
  const gold = held(player, 'gold');
  server.world.save();
  now += 8 * HOUR;
  const next = begin();
  const back = client.relink(next);
  // The client still shows the guests from before the restart, eight hours old. The refusal has to
  // come before payment, which the next check confirms by the gold.
  expect(() => back.request('RECRUIT_REFRESH')).toThrow(new Refusal(Codes.changed));
  // Looks the player up on the new server, as `player` is the old server's object and would show
  // the old gold in any case.
  expect(held(next.world.accounts.get(player.pid)!, 'gold')).toBe(gold);
  // Once the screen has been loaded again, the same refresh is accepted. The test fails if either
  // request throws.
  back.request('RECRUIT_HERO_INFO');
  back.request('RECRUIT_REFRESH');
});

test('if two servers use one folder, the later one writes, and the other ends', () => {
  let isReplaced = false;
  const log = (line: string) => void said.push(line);
  // The third argument is called when another `SaveFile` has taken over the folder.
  const first = new SaveFile(folder, log, () => (isReplaced = true));
  const second = new SaveFile(folder, log);
  first.write(new Map([['one', '1']]));
  second.write(new Map([['two', '2']]));
  expect(isReplaced).toBe(true);
  expect([...new SaveFile(folder, log).names]).toEqual(['two']);
});

test('if the folder is deleted while the game runs, the next save writes everything again', () => {
  const server = begin();
  const before = holdings(enter(server, 'ann').player);
  server.world.save();
  rmSync(folder, { recursive: true });
  // Nothing has changed since the last save, so writing only changes would leave the new folder
  // without the player.
  server.world.save();
  expect(holdings(enter(begin(), 'ann').player)).toEqual(before);
});

test('if nothing can be saved, the game goes on and logs it once', () => {
  writeFileSync(`${folder}/file`, '');
  // The path leads through a plain file, so the folder for the saves can't be made.
  folder = `${folder}/file/saves`;
  const server = begin();
  const { client } = enter(server, 'ann');
  for (let k = 0; k < 3; k++) server.world.save();
  expect(client.request('WAR_EMAIL')).toHaveLength(1);
  expect(said).toEqual([expect.stringContaining("can't be saved")]);
  // Takes the added part off again, so that `afterEach` deletes the real temporary folder.
  folder = folder.slice(0, -'/file/saves'.length);
});

test("friends who were called to the realm's boss still come after the server restarts", () => {
  const server = begin();
  const { client, player } = enter(server, 'veteran');
  client.request('WAR_MIJINGZHANGJ', { stage: 1 });
  const bossOf = (one: Player) => [...journeyOf(one).spots.values()].find(({ kind }) => kind === SUMMONING)!;
  // Wakes the boss directly, which spares the test the way there.
  bossOf(player).isAwake = true;
  client.request('WAR_MIJINGFRIENDLIST', { uids: friendsOf(player).map(({ pid }) => pid) });
  expect(journeyOf(player).coming.size).toBeGreaterThan(0);
  // Nobody has hurt the boss before the save, so its fall after the restart must be the work of
  // the friends who were on their way.
  expect(bossOf(player).wounds.size).toBe(0);
  server.world.save();
  now += 5 * MINUTE;
  const next = begin();
  const back = enter(next, 'veteran');
  next.world.tick();
  expect(journeyOf(back.player).coming.size).toBe(0);
  expect(back.client.letters(fallen)).toHaveLength(1);
});

test('bets and places of a final are paid once, even if the server is off until after the next final', () => {
  now = timeAt('2030-05-04 21:00:10');
  const server = begin();
  const { client } = enter(server, 'veteran');
  client.request('CONSOLE_REQUEST', { txt: 'final|1' });
  client.request('CONSOLE_REQUEST', { txt: `addItem|${some({ betTicket: 1 })}` });
  const { playerPosMap: seats } = client.request('CROSS_FINAL_INFO');
  const [atkPid, defPid] = [seats[1].pid, seats[2].pid];
  client.request('CROSS_FINAL_QUIZ', { atkPid, defPid, guessPid: atkPid, guessNum: 1 });
  server.world.save();
  // From Saturday evening to the Sunday of the following week, so another Saturday has passed
  // while no server ran.
  now += 8 * DAY;
  // The first round pays after the long break and saves. The second starts from that save and must
  // still find one letter of each kind, not two.
  for (let k = 0; k < 2; k++) {
    const next = begin();
    next.world.tick();
    const { client } = enter(next, 'veteran');
    expect(client.letters(contestLetters.final)).toHaveLength(1);
    expect(client.letters(contestLetters.bets)).toHaveLength(1);
    next.world.save();
  }
});

test('when the clock is set back, time goes on, and nothing is paid twice', () => {
  const server = begin();
  const { client } = enter(server, 'veteran');
  now += DAY;
  server.world.tick();
  const pays = () => client.letters(letters.arena).length;
  const before = pays();
  now -= 2 * DAY;
  // The clock now stands a day before the start of the test, though the server has already lived
  // through a day after it.
  const last = server.world.now();
  now += HOUR;
  // The hour that passed on the clock also passes on the server, counted from `last` and not from
  // the earlier date.
  expect(server.world.now()).toBe(last + HOUR);
  server.world.tick();
  server.world.save();
  now -= DAY;
  const next = begin();
  // The clock was set back once more before this start. The new server still goes on from the time
  // that was saved.
  expect(next.world.now()).toBe(last + HOUR);
  next.world.tick();
  // The days that the clock shows a second time bring no further arena letters, neither from the
  // old server nor from the new one.
  expect(client.relink(next).letters(letters.arena)).toHaveLength(before);
});
