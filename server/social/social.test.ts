/*
 * Tests letters, news, weekday bonuses and the price of draws through the requests of a player and
 * the events that come back. A fresh `ledger` before each test brings its own player and a clock
 * that tests move by hand; its `ask` returns the answer beside the changes in goods that the
 * request caused. Events pile up at a client until `take` fetches them, so some tests call it
 * early to drop those from signing in.
 */
import { beforeEach, expect, test } from 'vitest';
import { RedDots } from '../../src/config/redDots';
import { DAY, HOUR, SECOND } from '../../src/engine/units';
import { NewsPlaces } from '../../src/social/chat/rules';
import { READ, UNREAD } from '../../src/social/email/rules';
import { BareClient } from '../../test/bareClient';
import { timeAt } from '../../test/days';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { periodOf } from '../activity/periods';
import { attemptsLeft } from '../core/attempts';
import { bonusOf } from '../modes/siege/rights';
import { announce } from './announce';
import { sendLetter } from './email';

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
});

const letters = () => ledger.ask('WAR_EMAIL', {}).answer;
/**
 * Ids of the letters in one state, the newest first, as the answer lists them. A new player begins
 * with one unread letter, the welcome.
 */
const idsOf = (state: number): number[] =>
  letters().flatMap((letter: { id: number; state: number }) => (letter.state === state ? [letter.id] : []));

test('the goods of a letter can be claimed once', () => {
  const { player, client } = ledger;
  const [welcome] = idsOf(UNREAD);
  client.take();
  sendLetter(player, 4, some({ gold: 50, liqueur: 2 }), 12);
  sendLetter(player, 10, '[gold:-1:5]', 'a#b');
  expect(client.take('HongDianEvent')).toEqual([[RedDots.email], [RedDots.email]]);
  const sent = { state: UNREAD, sendTime: ledger.now };
  const [late, early] = letters();
  // The `#` in `a#b` comes back as a full-width sign, because a plain one separates parameters, as
  // in `ann#1097` below.
  expect(late).toEqual({ id: expect.any(Number), emailTempletId: 10, attach: '[gold:-1:5]', params: 'a＃b', ...sent });
  expect(early).toEqual({
    id: expect.any(Number),
    emailTempletId: 4,
    attach: some({ gold: 50, liqueur: 2 }),
    params: '12',
    ...sent,
  });
  expect(new Set([welcome, late.id, early.id]).size).toBe(3);

  // Ids of letters that don't exist are ignored.
  const taken = ledger.ask('WAR_EMAILREAD', { emailIdList: [late.id, early.id, 5] });
  // Both letters pay at once: 50 gold from the early one and 5 from the late one make 55.
  expect(taken).toMatchObject({ gold: 55, liqueur: 2, answer: { emailList: [late.id, early.id] } });
  expect(new Set(client.take('BagChangeEvent')[0].map(({ show }: { show: number }) => show))).toEqual(new Set([1]));
  // A second claim gives an empty list, and no goods change.
  expect(ledger.ask('WAR_EMAILREAD', { emailIdList: [late.id] })).toEqual({ answer: { emailList: [], reward: '' } });

  // The welcome letter is still unread, so the request leaves it alone and deletes only the late
  // one.
  expect(ledger.ask('WAR_EMAILDEL', { emailIdList: [welcome, late.id] }).answer).toEqual({ emailList: [late.id] });
  expect(idsOf(UNREAD)).toEqual([welcome]);
  expect(idsOf(READ)).toEqual([early.id]);
});

test('a full mailbox deletes letters that were read, and then the oldest one without goods', () => {
  const [welcome] = idsOf(UNREAD);
  // Together with the welcome letter these make 100, which fills the mailbox.
  for (let k = 0; k < 99; k++) sendLetter(ledger.player, 2);
  const read = idsOf(UNREAD)[30];
  ledger.ask('WAR_EMAILREAD', { emailIdList: [read] });
  // The letter that was read makes room, although many unread ones are older.
  sendLetter(ledger.player, 2);
  expect(letters()).toHaveLength(100);
  expect(idsOf(READ)).toEqual([]);
  expect(idsOf(UNREAD).at(-1)).toEqual(welcome);
  // The welcome letter is the oldest of all but stays, so the one before it in the list is next to
  // go.
  const oldest = idsOf(UNREAD).at(-2)!;
  sendLetter(ledger.player, 2);
  expect(letters()).toHaveLength(100);
  expect(idsOf(UNREAD).at(-1)).toEqual(welcome);
  expect(idsOf(UNREAD).includes(oldest)).toBe(false);
});

test('news reach everybody on the game server at once, and players who come later', () => {
  const { client, player } = ledger;
  const [bob, far] = ['bob', 'far'].map(() => new BareClient(client.server));
  bob.signIn('bob');
  far.signIn('far', 2);
  for (const one of [client, bob, far]) one.take();
  announce(player.zone, 301, NewsPlaces.both, 'ann', 1097);
  announce(player.zone, 301, NewsPlaces.screen, 'bob', 1098);
  const [both, across] = [
    { id: 301, type: NewsPlaces.both, params: 'ann#1097' },
    { id: 301, type: NewsPlaces.screen, params: 'bob#1098' },
  ];
  expect([client, bob, far].map((one) => one.take('LiaoTianXTEvent'))).toEqual([[both, across], [both, across], []]);
  // While players are online, each piece of news is an event of its own. At sign-in they come as
  // one list, and it ends with the news for both places: the later one, for the screen alone,
  // isn't repeated.
  const late = new BareClient(client.server);
  late.signIn('late');
  expect(late.take('LiaoTianXTEvent')[0].at(-1)).toEqual(both);
});

test('each weekday has its own bonus, and the rights of the capitals open one after the other', () => {
  const { client, player } = ledger;
  const begins = () => ['12:00', '18:00', '20:00'].map((hour) => timeAt(hour, ledger.now));
  // On Wednesday, the garden has its bonus period.
  expect(periodOf(player.zone, 3)).toMatchObject({ type: 3 });
  expect(periodOf(player.zone, 4)).toBeUndefined();
  const garden = attemptsLeft(player, 9);
  client.take();
  ledger.now += DAY;
  ledger.ask('WAR_EMAIL', {});
  expect(client.take('HdAddEvent')).toEqual([{ 4: timeAt('24:00', ledger.now) / SECOND }]);
  expect(attemptsLeft(player, 9)).toBeLessThan(garden);
  // The three hours are worked out before the clock moves, so all belong to the same day. Each row
  // below is an hour and each column a right.
  const bonuses = begins().map((at) => {
    ledger.now = at;
    return ([1, 2, 3] as const).map((right) => bonusOf(player.zone, right));
  });
  expect(bonuses).toEqual([
    [30, 0, 0],
    [0, 30, 0],
    [0, 0, 20],
  ]);
});

test('high draws are cheaper on Fridays', () => {
  // High draws are cheaper on Fridays.
  ledger.now += 48 * HOUR;
  ledger.player.dungeonId = 10;
  // This draw comes before the gold is given, so that the price is measured on the second one.
  ledger.ask('RECRUIT_RECRUIT', { type: 3, ten: false });
  ledger.give('[gold:-1:9000]');
  expect(ledger.ask('RECRUIT_RECRUIT', { type: 3, ten: false })).toMatchObject({ gold: -240 });
});
