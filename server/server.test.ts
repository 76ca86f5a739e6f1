/*
 * Runs a whole game server in memory, on a clock that stands still until a test moves it and with
 * chance fixed at one value. Each test builds its own world with start, talks to it through
 * BareClient or the login service's http method, and then looks at replies, pushes, the log and
 * closed connections. An invented feature, shop, is loaded beside the real ones so that payments,
 * message order and failures can be set off on purpose. Some shared game tables are swapped for
 * tiny ones while the file loads and put back after the last test, so amounts expected below can
 * be worked out from the rows written here.
 */
import { afterAll, describe, expect, test } from 'vitest';
import { Attempts } from '../src/config/attempts';
import { encodeRequest } from '../src/core/net/frames';
import { DAY } from '../src/engine/units';
import { BareClient } from '../test/bareClient';
import { timeAt } from '../test/days';
import { ReplyReader } from '../test/replies';
import { attemptsLeft, useAttempts } from './core/attempts';
import { count, id } from './core/body';
import { type Feature, request, slice } from './core/feature';
import { grant, pay } from './core/goods';
import { type Reply, State } from './core/protocol';
import { Codes, Refusal } from './core/refusal';
import { tables } from './core/tables';
import { World } from './core/world';
import * as features from './features';
import { GameServer } from './server';

/**
 * A shallow copy is enough, because the swap below replaces whole tables and never edits a row.
 */
const real = { ...tables };
// The object is changed in place, as other modules hold the same one. Tables that aren't named
// here keep their real rows.
Object.assign(tables, {
  item: tables.item.map((item) => ({ id: (item as { id: number }).id })),
  drop_list: [
    { id: 55, pro: 60, base_reward: '[gold:-1:1]', random_reward: '[item:106:1],1;[item:107:2],3' },
    { id: 56, pro: 50, base_reward: '[gold:-1:1]' },
  ],
  lord: [{ level: 1, exp: 10 }, { level: 2, exp: 20 }, { level: 3 }],
  vip: [{ id: 1, next_level: 100 }, { id: 2, next_level: 300 }, { id: 3 }],
  vip_permission: [
    { id: 8, base_num: 2, price: 10, price_add: 5, vip_0_num: 0, vip_1_num: 3 },
    { id: 19, vip_1_num: 5 },
  ],
});
afterAll(() => void Object.assign(tables, real));

/**
 * Kept for each player separately. Request 20004 counts it up, and newDay sets it back.
 */
const visits = slice('server', () => ({ today: 0 }));

/** Requests that try out everything that a feature may do. */
const shop: Feature = {
  requests: {
    20001: request({ num: count }, (player, { num }) => {
      // Registered first but delivered last: it waits until the reply has gone out, while the push
      // below goes out at once.
      player.world.afterReply(() => player.push(20003, 'after'));
      player.push(20002, 'before');
      // Prices and gains are multiplied by num. For num 3 this takes 30 gold and 3 of item 106,
      // and the next line gives back 3 gold and 6 of item 107.
      pay(player, '[gold:-1:10];[item:106:1]', num);
      grant(player, '[gold:-1:1];[item:107:2]', num);
      return 'sold';
    }),
    20004: request({}, (player) => ++visits(player).today),
    20005: request({ id }, () => {
      // A plain Error, not a Refusal, stands for a bug in a feature. The client gets the code for
      // broken, and the log gets a line.
      throw new Error('a fault of the server');
    }),
    20006: request({}, (player) => {
      useAttempts(player, Attempts.boats);
      return attemptsLeft(player, Attempts.boats);
    }),
    20007: request({ value: id }, (_, { value }) => value),
  },
  // Gives every new role something at birth, so that creating one has goods to tell about.
  newRole: (player) => grant(player, '[item:105:1]'),
  newDay: (player) => {
    visits(player).today = 0;
  },
};

/**
 * Nothing is shared between two calls except the tables. The returned clock is the object that the
 * world reads, so setting clock.now moves time for the server at once.
 */
function start() {
  const clock = { now: timeAt('2030-05-01 12:00') };
  const log: string[] = [];
  // With chance fixed at 0.5, drop 55 (pro 60) is given and drop 56 (pro 50) is not, and the
  // random part of 55 yields item 107. Another value would change the results expected for goods.
  const options = { now: () => clock.now, random: () => 0.5, log: (line: string) => log.push(line) };
  const server = new GameServer(new World(options, [...Object.values(features), shop]));
  const signIn = (openid: string) => {
    const client = new BareClient(server);
    client.signIn(openid);
    // Throws away what the login itself pushed, so that tests see only what comes later.
    client.take();
    return client;
  };
  return { clock, log, server, signIn };
}

/** Collects all frames that the client gets from now on. */
function listen({ connection: { peer } }: BareClient): Reply[] {
  const reader = new ReplyReader();
  const frames: Reply[] = [];
  const { send } = peer;
  // Wraps the peer's send and still passes the bytes on, so the client keeps working as before.
  // The returned array fills up as frames arrive, so it must be fetched before the action under
  // test.
  peer.send = (bytes) => {
    frames.push(...reader.read(bytes));
    send(bytes);
  };
  return frames;
}

const zones = (server: GameServer, openid: string) =>
  JSON.parse(server.http('api/zones/1/20083', `openid=${openid}`).text);

describe('signing in', () => {
  test('creates a role once for each account and game server', () => {
    const { server } = start();
    const client = new BareClient(server);
    const frames = listen(client);
    const first = client.signIn('ann');
    // The client has to know the new role before it hears what the role gets.
    const [reply, ...pushes] = frames.map((frame) => frame.id);
    expect(reply).toBe(1000);
    expect(pushes).toEqual(expect.arrayContaining([6000, 6001, 6002, 6003]));
    const again = new BareClient(server).signIn('ann');
    const elsewhere = new BareClient(server).signIn('ann', 2);
    expect(first.state).toBe('0');
    expect(again.state).toBe('1');
    expect(elsewhere.state).toBe('0');
    expect(again.pid).toBe(first.pid);
    expect(elsewhere.pid).not.toBe(first.pid);
  });

  test('is needed before any other request, and possible only on open game servers', () => {
    const { server } = start();
    const client = new BareClient(server);
    expect(() => client.request('WAR_TIME')).toThrow(new Refusal(Codes.signedOut));
    // Game server 17 is the last in the list and has state 0, which means closed. Number 99 isn't
    // in the list at all, and gets the same refusal.
    expect(() => client.signIn('ann', 17)).toThrow(new Refusal(Codes.closed));
    expect(() => client.signIn('ann', 99)).toThrow(new Refusal(Codes.closed));
    expect(() => client.request('CMD_LOGIN', { sid: 1 })).toThrow(new Refusal(Codes.malformed));
  });

  test('ends the first login of the same account with a notice', () => {
    const { signIn } = start();
    const [first, other] = [signIn('ann'), signIn('bob')];
    const second = signIn('ann');
    expect(first.pushes).toEqual([{ id: 1005, data: {} }]);
    expect(first.closed).toBe(true);
    expect(second.closed).toBe(false);
    expect(other.closed).toBe(false);
    // This is an ordinary error for a missing answer, not a refusal: the server says nothing more
    // on a connection it has ended.
    expect(() => first.request('WAR_TIME')).toThrow('no reply');
    // The server hears late of the first connection's end. That must not end the second one.
    first.connection.closed();
    second.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:5]' });
    expect(second.take('BagChangeEvent')).toEqual([[{ type: 'gold', number: 5 }]]);
  });

  test('again on the same connection changes the player and closes nothing', () => {
    const { signIn } = start();
    const client = signIn('ann');
    client.signIn('bob');
    // The account is already signed in on this very connection, so it must not be treated as a
    // second login that pushes the first one out.
    client.signIn('bob');
    expect(client.closed).toBe(false);
    expect(client.take(1005)).toEqual([]);
  });
});

test('timers that a player has started end when the client disconnects', () => {
  const { clock, server, signIn } = start();
  const first = signIn('ann');
  // The player object outlives the connection. All three timers below are set on this one object,
  // so only the moment of setting tells them apart.
  const player = server.world.zones[0].players.get('ann')!;
  const heard: string[] = [];
  player.after(1000, () => heard.push('first'));
  first.connection.closed();
  // Set while nobody is connected, so it must not fire for the client that signs in next.
  player.after(1000, () => heard.push('nobody'));
  signIn('ann');
  player.after(1000, () => heard.push('second'));
  // All three timers were set at the same clock time, so each would be due exactly now if it were
  // still there.
  clock.now += 1000;
  server.world.tick();
  expect(heard).toEqual(['second']);
});

describe('coming back after a lost connection', () => {
  test('needs the token of the last login, and brings back all that the player has', () => {
    const { server } = start();
    const lost = new BareClient(server);
    const { pid, reconntionToken } = lost.signIn('ann');
    lost.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:5];[item:106:2];[hero:1002:1]' });

    const back = new BareClient(server);
    expect(back.request('CHONGXING_LOGIN', { reconntionToken })).toMatchObject({ pid, level: 1 });
    expect(lost.closed).toBe(true);
    // Unlike a second login, coming back ends the old connection without the notice 1005.
    expect(lost.take(1005)).toEqual([]);
    expect(Object.fromEntries(back.pushes.map(({ id, data }) => [id, data]))).toMatchObject({
      6000: expect.arrayContaining([{ type: 'gold', number: 5, show: 1 }]),
      6001: expect.arrayContaining([expect.objectContaining({ itemId: 106, num: 2, bagType: 1 })]),
      6002: expect.arrayContaining([expect.objectContaining({ heroId: 1002, teamPos: 0 })]),
    });

    // A full login gives out a new token, which makes the earlier one worthless. A made-up token
    // is refused with the same code.
    new BareClient(server).signIn('ann');
    expect(() => new BareClient(server).request('CHONGXING_LOGIN', { reconntionToken })).toThrow(
      new Refusal(Codes.signedOut),
    );
    expect(() => new BareClient(server).request('CHONGXING_LOGIN', { reconntionToken: 'guess' })).toThrow(
      new Refusal(Codes.signedOut),
    );
  });
});

/** New totals, without the points that events give for the first deeds of a day. */
const totals = (client: BareClient) =>
  client
    .take('BagChangeEvent')
    .flat()
    .filter(({ type }) => type !== 'ploy_res');

describe('a request', () => {
  test('sends new totals before its reply, and later messages after it', () => {
    const { signIn, server } = start();
    const client = signIn('ann');
    client.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:100];[item:106:3]' });
    client.take();
    const frames = listen(client);
    expect(client.request(20001, { num: 3 })).toBe('sold');
    // Tasks and events that count spent gold are told as well. They don't matter here.
    const ids = frames.map(({ id }) => id).filter((id) => id === 6000 || id > 20000);
    expect(ids).toEqual([20002, 6000, 20001, 20003]);
    // Gold goes 100 - 30 + 3 = 73, told once as a final total and not as two steps. Item 106 goes
    // 3 - 3 = 0 and is still told, so that the client learns it is used up.
    expect(totals(client)).toEqual([
      { type: 'gold', number: 73 },
      { type: 'item', pid: expect.any(Number), itemId: 106, number: 0 },
      { type: 'item', pid: expect.any(Number), itemId: 107, number: 6 },
    ]);
    expect(server.world.told.size).toBe(0);
  });

  test('that lacks one of its goods takes none of the others', () => {
    const { signIn } = start();
    const client = signIn('ann');
    client.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:100]' });
    client.take();
    // The 10 gold are there but item 106 is missing. Gold is the first thing in the price, so this
    // would show if it were taken before the rest was checked.
    expect(() => client.request(20001, { num: 1 })).toThrow(new Refusal(Codes.short));
    // 11 times 10 gold is more than the 100 at hand. Item 106 is missing too, but the refusal
    // names the gold.
    expect(() => client.request(20001, { num: 11 })).toThrow(new Refusal(Codes.noGold));
    expect(client.take('BagChangeEvent')).toEqual([]);
  });

  test('changes no other player', () => {
    const { signIn } = start();
    const [ann, bob] = [signIn('ann'), signIn('bob')];
    ann.request('CONSOLE_REQUEST', { txt: 'addItem|[gold:-1:100];[hero:1002:2]' });
    ann.request(20004);
    expect(bob.pushes).toEqual([]);
    expect(bob.request(20004)).toBe(1);
    expect(ann.request(20004)).toBe(2);
  });

  test('on a new day finds all daily counts at zero', () => {
    const { clock, signIn } = start();
    const client = signIn('ann');
    expect(client.request(20004)).toBe(1);
    expect(client.request(20004)).toBe(2);
    // No tick runs here. The request itself has to notice that the day has changed before it
    // counts.
    clock.now = timeAt('2030-05-02 00:00:01');
    expect(client.request(20004)).toBe(1);
    expect(client.request(20004)).toBe(2);
    expect(client.request('WAR_TIME')).toBe(clock.now);
  });

  test('may carry a bare number', () => {
    expect(start().signIn('ann').request(20007, 5)).toBe(5);
  });

  test('that no feature answers, or that fails, is refused and logged', () => {
    const { log, signIn } = start();
    const client = signIn('ann');
    // Asked twice but logged once, as the log below shows, so a client that repeats an unknown
    // request doesn't fill the log.
    for (let k = 0; k < 2; k++) expect(() => client.request(4999)).toThrow(new Refusal(Codes.unknown));
    expect(() => client.request(20005, { id: 1 })).toThrow(new Refusal(Codes.broken));
    expect(log).toEqual(['no feature answers request 4999', 'request 20005']);
    expect(client.request(20004)).toBe(1);
  });
});

describe('goods', () => {
  const gains = (client: BareClient, goods: string) => {
    client.request('CONSOLE_REQUEST', { txt: `addItem|${goods}` });
    return totals(client);
  };

  // Lord experience is used up by each level: 1000 - 10 - 20 leaves 970 at level 3, which has no
  // further step. VIP experience is kept whole, so 1000 stays 1000 and passes the marks 100 and
  // 300 to reach level 2. Two drops of 55 give 2 gold and 4 of item 107, and the extra gold makes
  // 3.
  test.each([
    ['[gold:-1:5];[gold:0:7];', [{ type: 'gold', number: 12 }]],
    ['[iron,-1,5]', [{ type: 'iron', number: 5 }]],
    ['[lord_exp:-1:9]', [{ type: 'lord_exp', itemId: 1, number: 9 }]],
    ['[lord_exp:-1:15]', [{ type: 'lord_exp', itemId: 2, number: 5 }]],
    ['[lord_exp:-1:1000]', [{ type: 'lord_exp', itemId: 3, number: 970 }]],
    ['[vip_exp:-1:99]', [{ type: 'vip_exp', itemId: 0, number: 99 }]],
    ['[vip_exp:-1:1000]', [{ type: 'vip_exp', itemId: 2, number: 1000 }]],
    [
      '[drop:55:2];[gold:-1:1]',
      [
        { type: 'gold', number: 3 },
        { type: 'item', pid: expect.any(Number), itemId: 107, number: 4 },
      ],
    ],
    ['[drop:56:3]', []],
  ])('%s gives new totals', (goods, expected) => {
    expect(gains(start().signIn('ann'), goods)).toEqual(expected);
  });
});

test('attempts are free, then for sale, then over until tomorrow', () => {
  const { clock, signIn } = start();
  const client = signIn('ann');
  const counts = () => client.request('WAR_VIPNUM', { types: [8] });
  expect(client.request(20006)).toBe(1);
  expect(client.request(20006)).toBe(0);
  expect(() => client.request(20006)).toThrow(new Refusal(Codes.noAttempts));
  // The row for type 8 lets VIP level 0 buy none, so this fails before gold matters.
  expect(() => client.request('WAR_VIPBUYNUM', { type: 8, num: 1 })).toThrow(new Refusal(Codes.noAttempts));
  // 100 points reach VIP level 1, which may buy 3 attempts. They cost 10 + 15 + 20 = 45 gold, one
  // more than the 44 given here.
  client.request('CONSOLE_REQUEST', { txt: 'addItem|[vip_exp:-1:100];[gold:-1:44]' });
  // Type 19 allows 5 at this level, but its row has no price, so nothing is for sale.
  expect(() => client.request('WAR_VIPBUYNUM', { type: 19, num: 1 })).toThrow(new Refusal(Codes.noAttempts));
  expect(() => client.request('WAR_VIPBUYNUM', { type: 8, num: 3 })).toThrow(new Refusal(Codes.noGold));
  expect(client.request('WAR_VIPBUYNUM', { type: 8, num: 1 })).toEqual({ useNum: 2, vipBuyNum: 1 });
  client.take();
  // The second attempt costs 15 gold. The third costs 20, which is more than the player has left.
  client.request('WAR_VIPBUYNUM', { type: 8, num: 1 });
  expect(client.take('BagChangeEvent')).toEqual([[{ type: 'gold', number: 19 }]]);
  expect(() => client.request('WAR_VIPBUYNUM', { type: 8, num: 1 })).toThrow(new Refusal(Codes.noGold));
  expect(counts()).toEqual([{ type: 8, useNum: 2, vipBuyNum: 2 }]);
  clock.now += DAY;
  expect(counts()).toEqual([{ type: 8, useNum: 0, vipBuyNum: 0 }]);
});

describe('hostile input', () => {
  // Several rows begin with a valid [gold:-1:5]. The bad part after it must stop that gold from
  // being given as well.
  test.each([
    ['no JSON', '{', 1],
    ['a list', '[]', 1],
    ['null', 'null', 1],
    ['a number in place of a text', '{"txt":5}', 1],
    ['a text that is too long', JSON.stringify({ txt: 'a'.repeat(30000) }), 1],
    ['an unknown command', '{"txt":"constructor|1"}', 2],
    ['broken goods', '{"txt":"addItem|[gold:-1:5"}', 1],
    ['a negative amount', '{"txt":"addItem|[gold:-1:-5]"}', 1],
    ['a field of the role', '{"txt":"addItem|[gold:-1:5];[pid:-1:5]"}', 5],
    ['a hero who does not exist', '{"txt":"addItem|[gold:-1:5];[hero:2:1]"}', 5],
    ['a billion heroes', '{"txt":"addItem|[gold:-1:5];[hero:1002:1000000000]"}', 6],
    ['a billion random goods', '{"txt":"addItem|[drop:55:1000000000]"}', 6],
    ['a stage that does not exist', '{"txt":"gk|1e9"}', 1],
  ])('%s is refused and changes nothing', (_, text, errorCode) => {
    const { log, signIn } = start();
    const client = signIn('ann');
    // Takes a proper head for request 9000 and appends raw text, because an encoder would never
    // produce broken JSON.
    const frame = Buffer.concat([encodeRequest(1, 9000), Buffer.from(text)]);
    // The first four bytes hold the length of what follows, without themselves. They have to be
    // written again, as the text was added afterwards.
    frame.writeInt32BE(frame.length - 4);
    const replies = listen(client);
    client.connection.receive(frame);
    // Exactly one frame may come back. A push with new totals would show here as a second one.
    expect(replies).toEqual([{ token: 1, id: 9000, state: State.failure, data: { errorCode } }]);
    expect(client.closed).toBe(false);
    expect(log).toEqual([]);
  });

  // Every frame starts with a four-byte length. The text GET and its space, read as such a number,
  // come to more than a billion, so foreign protocols fail on the length alone.
  test.each([
    ['a length below the head', Buffer.from([0, 0, 0, 1, 9])],
    ['a length beyond the limit', Buffer.from([127, 0, 0, 0])],
    ['another protocol', Buffer.from('GET / HTTP/1.1\r\n\r\n')],
  ])('%s closes the connection', (_, bytes) => {
    const { signIn } = start();
    const [ann, bob] = [signIn('ann'), signIn('bob')];
    ann.connection.receive(bytes);
    // Bytes that arrive after the closing must be ignored without throwing.
    ann.connection.receive(encodeRequest(1, 2250));
    expect(ann.closed).toBe(true);
    expect(bob.closed).toBe(false);
  });
});

describe('the login service', () => {
  test('lists all game servers, and those on which the account plays, the latest first', () => {
    const { clock, server } = start();
    for (const sid of [3, 7]) {
      new BareClient(server).signIn('ann', sid);
      // Sets the two logins apart in time, so that the order 7;3 is certain.
      clock.now += 1000;
    }
    const { server_list, last_server_list, auth_status } = zones(server, 'ann');
    expect(last_server_list).toBe('7;3');
    expect(zones(server, 'bob').last_server_list).toBe('');
    expect(auth_status).toBe(1);
    expect(server_list.map(({ state }: { state: number }) => state)).toEqual([
      ...Array(11).fill(2),
      ...Array(5).fill(1),
      0,
    ]);
  });

  test('asks some accounts for a real name', () => {
    const { server } = start();
    expect(zones(server, 'unverified1')).toMatchObject({ auth_status: 3 });
    expect(zones(server, 'outoftime1')).toMatchObject({ auth_status: 3, remain_time: 0 });
    // Digits 7 to 14 of the code are the date of birth. The first code names month 13 and the
    // second 30 February, so both are refused; the third has a real date.
    const verify = (idcode: string) =>
      JSON.parse(server.http('openapi/idcard_auth/1/20083', `openid=outoftime1&name=王&idcode=${idcode}`).text);
    expect(verify('110101199013011234')).toMatchObject({ status: 3 });
    expect(verify('11010119900230123X')).toMatchObject({ status: 3 });
    expect(zones(server, 'outoftime1').auth_status).toBe(3);
    expect(verify('11010119900228123X')).toMatchObject({ auth_status: 1 });
    expect(zones(server, 'outoftime1')).not.toHaveProperty('remain_time');
  });

  test('decodes form values as the client encodes them', () => {
    const { server } = start();
    const openid = (form: string) => JSON.parse(server.http('/api/user_info/20083/', form).text).openid;
    // A plus sign stays a plus, a lone percent sign is no error, and only the first equals sign
    // divides name from value.
    expect(openid('token=a+b%')).toBe('a+b%');
    expect(openid('token=a%2Bb==')).toBe('a+b==');
    expect(openid('')).toBe('');
    expect(server.http('api/other').status).toBe(404);
  });
});
