/*
 * Plays the social features as clients would: requests go through bare clients to a server in
 * memory, and the tests compare answers, collected pushes and refusals. Before each test a new
 * server gets two players, ann and bob, so no friends, letters or lines carry over. Time moves
 * when a test calls `pass` or changes its own clock, which is how delayed answers and notices come
 * due. `take` empties what a client has received, so its place among the requests matters. Some
 * tests write to player records directly to reach a state quickly.
 */
import { beforeEach, expect, test } from 'vitest';
import { RedDots } from '../../src/config/redDots';
import { assign } from '../../src/engine/assign';
import { DAY, HOUR, MINUTE } from '../../src/engine/units';
import { EMOJI_COUNT, Lines, PHRASE_COUNT, PrivateLines } from '../../src/social/chat/rules';
import { ACCEPT } from '../../src/social/friends/rules';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { timeAt } from '../../test/days';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { Neighbour, neighbours, seenAt } from '../people/neighbours';
import { createServer } from '../server';
import { circle, friendsOf } from './circle';
import { writeTo } from './privateTalk';

/**
 * Markup used both as a name and as a chat line. The tests expect it back unchanged, so the server
 * must not escape or strip it.
 */
const hostile = '<a href="event:1"><b>x</b></a>';

let server: BareServer;
/**
 * Destructuring an empty array only gives the two variables their type. They are undefined until
 * `beforeEach` fills them.
 */
let [ann, bob] = [] as ReturnType<BareServer['signIn']>[];
beforeEach(() => {
  server = new BareServer();
  [ann, bob] = [server.signIn('ann'), server.signIn('bob')];
  // Level 40 opens the adventure, which gifts of energy need, and stage 200 is past the
  // `FIRST_STAGE` of the notice. Both are set after signing in, so the first login still saw the
  // old values.
  for (const { player } of [ann, bob]) assign(player, { dungeonId: 200, level: 40 });
});
const friends = (player: Player) => friendsOf(player).map(({ pid }) => pid);
/**
 * Both steps are needed between players: the request only makes ann an applicant, and bob's
 * consent writes the friendship on both sides.
 */
const makeFriends = () => {
  ann.client.request('FRIEND_APPLY', { pidArr: [bob.player.pid] });
  bob.client.request('FRIEND_OPERATE', { type: ACCEPT, pidArr: [ann.player.pid] });
};
const pidsOf = (list: { pid: number }[]) => list.map(({ pid }) => pid);

test('players become friends by request and consent, and can send each other one gift a day', () => {
  const [annPid, bobPid] = [ann.player.pid, bob.player.pid];
  bob.player.name = hostile;
  expect(pidsOf(ann.client.request('FRIEND_FIND', { roleName: '<b>' }))).toEqual([bobPid]);
  // Her own pid and 77 are skipped without an error, as `apply` returns true for them. So bob gets
  // a single red dot, and ann gets no refusal.
  ann.client.request('FRIEND_APPLY', { pidArr: [bobPid, annPid, 77] });
  expect(bob.client.take('HongDianEvent')).toEqual([[RedDots.applicants]]);
  expect(bob.client.request('FRIEND_APPLY_LIST')).toMatchObject([{ pid: annPid, openid: '', isOnline: true }]);
  // Only somebody who has asked can become a friend.
  bob.client.request('FRIEND_OPERATE', { type: ACCEPT, pidArr: [annPid, 1005] });
  expect(friends(ann.player)).toEqual([bobPid]);
  expect(friends(bob.player)).toEqual([annPid]);

  // Drops the pushes about the new friendship, so that the next `take` of red dots finds those of
  // the gifts alone.
  bob.client.take();
  // Energy is of no use to a friend whose level doesn't open the adventure.
  bob.player.level = 29;
  // At level 29 the filter in `send` leaves nobody, and `orRefuse` turns the empty result into a
  // refusal. At level 30 bob passes.
  expect(() => ann.client.request('WAR_FRIENDSONGLI', { pidSet: [bobPid] })).toThrow(new Refusal(Codes.changed));
  bob.player.level = 30;
  ann.client.request('FRIEND_ONEZENGS');
  // One dot comes from the gift and one from the energy, as `send` runs once for each kind.
  expect(bob.client.take('HongDianEvent')).toEqual([[RedDots.friendGifts], [RedDots.friendGifts]]);
  expect(() => ann.client.request('FRIEND_ZENGSONG', { id: bobPid })).toThrow(new Refusal(Codes.changed));
  expect(bob.client.request('FRIEND_CHAXUN')).toEqual({ pp: 200, log: [annPid], sendPids: [], aw: [] });
  expect(bob.client.request('WAR_FRIENDCHAXUN')).toEqual({ recvPidSet: [annPid], sendPidSet: [], pidsLog: [] });
  bob.client.request('FRIEND_LINGQU', { id: annPid });
  // The daily limit isn't reached, but ann is no longer in `waiting`, so nothing is taken and the
  // code is `changed`, not `enoughGifts`.
  expect(() => bob.client.request('FRIEND_LINGQU', { id: annPid })).toThrow(new Refusal(Codes.changed));
  bob.client.request('FRIEND_ONELINGQ');
  // One gift brings 10: 200 + 10 = 210. Taking all adds just the energy, because the gift was
  // already claimed.
  expect(bob.player.resources).toMatchObject({ friendly: 210, energy: 102 });
  expect(ann.client.request('FRIEND_CHAXUN').sendPids).toEqual([bobPid]);

  server.pass(1000);
  ann.client.request('FRIEND_DEL', { pidArr: [bobPid] });
  expect(friends(ann.player)).toEqual([]);
  expect(friends(bob.player)).toEqual([]);
});

test('a gift for a friend who is away can be claimed when the friend comes back', () => {
  // This test moves its own clock by whole days. Its server, ann and bob hide the shared ones.
  let now = timeAt('2030-05-01 12:00');
  const server = createServer({ now: () => now, random: () => 0.5 });
  const signIn = (name: string) => {
    const client = new BareClient(server);
    return { client, pid: client.signIn(name).pid as number };
  };
  const [ann, bob] = ['ann', 'bob'].map(signIn);
  ann.client.request('FRIEND_APPLY', { pidArr: [bob.pid] });
  bob.client.request('FRIEND_OPERATE', { type: ACCEPT, pidArr: [ann.pid] });
  for (let day = 0; day < 2; day++) {
    bob.client.connection.closed();
    // On the second day this works only if ann's `sent` was emptied overnight. Otherwise `send`
    // would skip bob and the request would be refused.
    ann.client.request('FRIEND_ZENGSONG', { id: bob.pid });
    expect(signIn('bob').client.request('FRIEND_CHAXUN')).toMatchObject({ log: [ann.pid], aw: [] });
    now += DAY;
  }
});

test('neighbours ask for friendship, accept it at once, and send daily gifts, of which thirty can be claimed', () => {
  const newcomer = server.signIn('new');
  newcomer.client.request('CONSOLE_REQUEST', { txt: 'gk|17' });
  // Any counted deed makes `letNeighboursAsk` run. It acts once for each player and adds up to
  // three applicants with different portraits.
  newcomer.player.world.notify('countDeed', newcomer.player, 'stage', 1);
  expect(newcomer.client.request('FRIEND_APPLY_LIST')).toHaveLength(3);

  const { client, player } = ann;
  // Suggested neighbours accept at once, while players only become applicants and may be suggested
  // again. The limit on `k` ends the loop if there are too few neighbours.
  for (let k = 0; friends(player).length < 34 && k < 30; k++) {
    client.request('FRIEND_APPLY', { pidArr: pidsOf(client.request('FRIEND_INTRO')) });
  }
  expect(friendsOf(player).filter((one) => one instanceof Neighbour).length).toBeGreaterThan(32);
  client.request('FRIEND_ONELINGQ');
  // More than 32 friends have gifts waiting, but the limit counts 30 different givers. Their
  // energy can still be taken, as a giver counts once for both kinds.
  expect(client.request('FRIEND_CHAXUN').aw).toHaveLength(30);
  // 200 at the start and 30 gifts of 10 make 500.
  expect(player.resources.friendly).toBe(500);
  server.pass(50);
  const [someone] = client.request('FRIEND_CHAXUN').log;
  expect(() => client.request('FRIEND_LINGQU', { id: someone })).toThrow(new Refusal(Codes.enoughGifts));
});

test('a chat line reaches everybody on the game server as it was written, and too many lines are refused', () => {
  const { client, player } = ann;
  client.request('WAR_WORDCHAT', { type: Lines.text, id: 0, message: ` ${hostile}\n` });
  const line = { sendPid: player.pid, type: Lines.text, id: 0, message: hostile };
  expect([client.take('LiaoTianWordXXEvent'), bob.client.take('LiaoTianWordXXEvent')]).toMatchObject([[line], [line]]);
  // Each body breaks one rule: blank text, characters that show nothing, 31 characters, ids out of
  // range, and an unknown type.
  for (const body of [
    { type: Lines.text, id: 0, message: ' \n ' },
    { type: Lines.text, id: 0, message: '\u3164\u2800\u200b' },
    { type: Lines.text, id: 0, message: '长'.repeat(31) },
    { type: Lines.phrase, id: PHRASE_COUNT + 1, message: '' },
    { type: Lines.emoji, id: EMOJI_COUNT, message: '' },
    { type: 9, id: 0, message: 'x' },
  ]) {
    expect(() => client.request('WAR_WORDCHAT', body)).toThrow(new Refusal(Codes.malformed));
  }
  // Someone who signs in later gets earlier lines in one push, with the latest at the end.
  const late = new BareClient(server);
  late.signIn('late');
  expect(late.take('LiaoTianWordXXEvent')[0].at(-1)).toMatchObject(line);
  // Of 20 stacked accents two remain, while the heart keeps the selector that makes it an emoji.
  client.request('WAR_WORDCHAT', { type: Lines.text, id: 0, message: `好${'\u0301'.repeat(20)}❤️` });
  expect(client.take('LiaoTianWordXXEvent')).toMatchObject([{ message: '好\u0301\u0301❤️' }]);
  // The clock stands still during these ten lines. The first refusal leaves the loop, so it
  // doesn't matter which line is one too many.
  const goOn = () =>
    Array.from({ length: 10 }, () => client.request('WAR_WORDCHAT', { type: Lines.emoji, id: 3, message: '' }));
  expect(goOn).toThrow(new Refusal(100290 /* 说得太快了，歇一… */));
});

test('private lines wait for players who are away, and count as unread until the conversation is opened', () => {
  const [annPid, bobPid] = [ann.player.pid, bob.player.pid];
  makeFriends();
  bob.client.connection.closed();
  expect(ann.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: bobPid, message: '在吗' })).toEqual({
    msg: '在吗',
  });
  server.pass(3000);
  ann.client.request('WAR_CHAT', { type: PrivateLines.emoji, recvPid: bobPid, message: '4' });
  const back = new BareClient(server);
  back.signIn('bob');
  // Both missed lines come in one push, and each carries the total of unread lines, 2, not its own
  // position.
  expect(back.take('LiaoTianSingleEvent')).toMatchObject([
    [
      { sendPid: annPid, message: '在吗', wNum: 2 },
      { sendPid: annPid, type: PrivateLines.emoji, message: '4', wNum: 2 },
    ],
  ]);
  expect(back.request('WAR_CHATCHAXUN').message).toMatchObject([
    { sendPid: annPid, type: PrivateLines.emoji, message: '4' },
  ]);
  // Below the partner's portrait, the player's own line begins with "我：".
  expect(ann.client.request('WAR_CHATCHAXUN').message).toMatchObject([
    { sendPid: bobPid, type: PrivateLines.text, message: '我：[表情]' },
  ]);
  expect(back.request('WAR_CHATCHAXUNFIVE', { chatUid: annPid })).toHaveLength(2);
  // A line of this type looks different on each side: the sender's list shows it as text, the
  // receiver's as a call for help.
  writeTo(ann.player, bob.player, PrivateLines.help, '7');
  expect([ann, { client: back }].map(({ client }) => client.request('WAR_CHATCHAXUN').message[0].type)).toEqual([
    PrivateLines.text,
    PrivateLines.help,
  ]);
  // Opening the conversation clears the unread help line. Without this, the next line would arrive
  // with a `wNum` of 2.
  back.request('WAR_CHATCHAXUNFIVE', { chatUid: annPid });
  back.take();
  server.pass(3000);
  ann.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: bobPid, message: '走' });
  expect(back.take('LiaoTianSingleEvent')).toMatchObject([{ message: '走', wNum: 1 }]);
  expect(ann.client.request('WAR_CHATCHAXUN').message).toMatchObject([{ message: '我：走' }]);
});

test('lines of a former friend do not count as unread', () => {
  const bobPid = bob.player.pid;
  makeFriends();
  ann.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: bobPid, message: '在吗' });
  expect(bob.client.request('WAR_CHATCHAXUN').wNum).toBe(1);
  // The conversation itself stays saved. It stops counting because `unreadTalks` goes through the
  // current friends.
  ann.client.request('FRIEND_DEL', { pidArr: [bobPid] });
  const back = new BareClient(server);
  back.signIn('bob');
  expect(back.take('LiaoTianSingleEvent')).toEqual([]);
  expect(back.request('WAR_CHATCHAXUN').wNum).toBe(0);
});

test('an applicant for whom a list of friends is too full stays among the applicants', () => {
  const more = ['cat', 'dan'].map((name) => server.signIn(name));
  const [annPid, catPid, danPid] = [ann, ...more].map(({ player }) => player.pid);
  for (const { client } of [ann, ...more]) client.request('FRIEND_APPLY', { pidArr: [bob.player.pid] });
  // Fills a list with made-up negative pids until `free` of the 50 places are left. It must run
  // after the requests, as a player with a full list can't ask anybody.
  const fill = (player: Player, free: number) => {
    const { friends } = circle(player);
    for (let k = 1; friends.size < 50 - free; k++) friends.add(-k);
  };
  fill(ann.player, 0);
  fill(bob.player, 1);
  const accept = (pidArr: number[]) => bob.client.request('FRIEND_OPERATE', { type: ACCEPT, pidArr });
  expect(() => accept([annPid])).toThrow(new Refusal(100293 /* 对方的好友已经满… */));
  // The order decides: ann's own list is full, cat takes bob's last place, and then there is none
  // for dan.
  expect(accept([annPid, catPid, danPid])).toEqual([catPid]);
  expect(() => accept([danPid])).toThrow(new Refusal(100292 /* 你的好友已经满了 */));
  expect(pidsOf(bob.client.request('FRIEND_APPLY_LIST'))).toEqual([annPid, danPid]);
});

test('neighbours talk now and then, and answer players who write to them', () => {
  const { client } = ann;
  server.pass(6 * MINUTE);
  expect(client.heard('LiaoTianWordXXEvent', 'LiaoTianXTEvent')).toHaveLength(3);
  client.take();
  const [neighbour] = client.request('FRIEND_INTRO').filter(({ pid }) => pid < 1_000_000);
  client.request('FRIEND_APPLY', { pidArr: [neighbour.pid] });
  client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: neighbour.pid, message: '你好' });
  // An answer takes 5 seconds plus a random part of 15, so it has come after 20.
  server.pass(20_000);
  expect(client.take('LiaoTianSingleEvent')).toMatchObject([{ sendPid: neighbour.pid, wNum: 1 }]);
});

test('a friend who writes is online, however long he was away', () => {
  const { client, player } = ann;
  server.pass(DAY);
  const away = neighbours(player.zone).find((one) => seenAt(one) < server.world.now() - 8 * HOUR)!;
  // Added by hand on ann's side, because `FRIEND_INTRO` suggests only neighbours who are online.
  // Her list needs no more than this.
  circle(player).friends.add(away.pid);
  const isOnline = () => client.request('FRIEND_INFO').find(({ pid }) => pid === away.pid)?.isOnline;
  expect(isOnline()).toBe(false);
  client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: away.pid, message: '在吗' });
  server.pass(20_000);
  // The answer counts as a visit, and `FRIEND_INFO` shows neighbours as online for
  // `LINGERING_TIME` after they were seen, so the exact second doesn't matter.
  expect(isOnline()).toBe(true);
});

test('the weekly notice comes once after the login, even if the connection breaks, and pays once', () => {
  const { player } = ann;
  const first = new BareClient(server);
  first.signIn('ann');
  // The connection breaks after 1 of the 3 seconds. `shownAt` isn't set yet, so the reconnect
  // starts the wait again.
  server.pass(1000);
  const client = first.relink();
  server.pass(3000);
  const [notice] = client.take('GongGaoChangeEvent');
  expect(notice.rewardedId).toBe(0);
  expect(notice.endMsec).toBeGreaterThan(server.world.now() + HOUR);
  client.request('SHARE_GONGGAO', { id: notice.id });
  expect(() => client.request('SHARE_GONGGAO', { id: notice.id })).toThrow(new Refusal(Codes.missing));
  expect(player.resources.gold).toBe(50);
  const next = client.relink();
  server.pass(3000);
  // Now `shownAt` equals the time of the login, which a reconnect keeps, so no second notice is
  // planned.
  expect(next.take('GongGaoChangeEvent')).toEqual([]);
});
