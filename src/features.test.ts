/*
 * Checks the tables of all features for shared ids, then plays games on a test server whose
 * handlers the tests can wrap. One test sends the client through the windows while parsed JSON is
 * thinned out and readings are asked twice. The last one compares the countdowns on screen before
 * and after an absence.
 */
import { expect, test, vi } from 'vitest';
import { type Game, play } from '../test/game';
import { holdings } from '../test/ledger';
import { Functions } from './config/functions';
import { FunDefinition } from './config/tables/FunDefinition';
import { sendLine } from './console/ConsoleEvents';
import { UI_ID_FORMATION } from './core/constants';
import { RmList } from './core/net/RmList';
import { UIManager } from './core/ui/UIManager';
import { DAY, HOUR, MINUTE, SECOND } from './engine/units';
import { features } from './features';

// Rules that all features must follow.

const entriesOf = <T>(table: (feature: (typeof features)[number]) => Record<string, T> | undefined): [string, T][] =>
  features.flatMap((feature) => Object.entries(table(feature) ?? {}));
/** All ids of windows, including those that run an action instead. */
const windows = () => [...entriesOf<unknown>((feature) => feature.windows), ...entriesOf((feature) => feature.actions)];

test('no two features use the same id for a window, icon, button or tab', () => {
  const shared = ['scenes', 'popups', 'tabs', 'topIcons', 'buttons', 'buildings'] as const;
  // Windows and actions are joined into one table, so an id that is used once in each also counts
  // as taken twice.
  const tables = [...shared.map((name) => entriesOf<unknown>((feature) => feature[name])), windows()];
  for (const entries of tables) {
    const taken = entries.map(([id]) => id);
    // Keeps an id wherever it isn't the first of its kind: 5, 7, 5 leaves the second 5, which then
    // shows up in the failure.
    expect(taken.filter((id, k) => taken.indexOf(id) !== k)).toEqual([]);
  }
});

test('a player who opens a closed window is told what opens it', async () => {
  const game = await play();
  Object.assign(FunDefinition.instance.list[Functions.lineUp], { condition: '3_50', note: '通过第50关后开启' });
  game.toasts();
  UIManager.instance.showUI(UI_ID_FORMATION);
  await game.pass(50);
  expect(UIManager.instance.hasModule(UI_ID_FORMATION)).toBe(false);
  expect(game.toasts()).toEqual(['通过第50关后开启']);
});

/**
 * True for {} and []. Zero, null and empty strings don't count as empty, so they stay in the
 * message.
 */
const isEmpty = (value: unknown): boolean => typeof value === 'object' && !!value && !Object.keys(value).length;
/** Removes everything empty from a message, as the server may do. */
function lean(told: unknown): unknown {
  if (Array.isArray(told)) return told.map(lean);
  if (typeof told !== 'object' || !told) return told;
  // Parts are judged before they are thinned themselves: { a: { b: [] } } becomes { a: {} }, as
  // `a` still had a key.
  const full = Object.entries(told).filter(([, part]) => !isEmpty(part));
  return Object.fromEntries(full.map(([key, part]) => [key, lean(part)]));
}

/**
 * Finds requests of the kind 'reading' that change what the player has. It repeats each of them and compares the
 * player's goods before and after the second one.
 */
function watchReadings({ server: { world } }: Game): Set<number> {
  const guilty = new Set<number>();
  const readings = Object.values(RmList).filter(({ kind }) => kind === 'reading');
  // The real handler must be taken before the spy replaces it, or the call below would end up in
  // the spy again.
  const handler = world.handler.bind(world);
  vi.spyOn(world, 'handler').mockImplementation((id) => {
    const answer = handler(id);
    if (!readings.some(({ command }) => command === id)) return answer;
    return (player, body) => {
      const first = answer(player, body);
      // The goods are noted after the first answer, so a change made by the first request alone
      // isn't held against it.
      const before = JSON.stringify(holdings(player));
      answer(player, body);
      if (JSON.stringify(holdings(player)) !== before) guilty.add(id);
      return first;
    };
  });
  // The set fills up while the game goes on, so read it at the end of the test.
  return guilty;
}

test.each(['ann', 'day6'])(
  'for %s, all windows open even if answers lack their empty fields, and asking twice changes no goods',
  async (account) => {
    const game = await play({ account });
    const guilty = watchReadings(game);
    // Taken before the spy is set, as the replacement itself needs the real function.
    const { parse } = JSON;
    const answers = vi.spyOn(JSON, 'parse').mockImplementation((text) => lean(parse(text)));
    sendLine('event|all');
    await game.pass(500);
    // Any logged error fails this test.
    for (const [id] of windows()) {
      for (let tab = 0; tab < 6; tab++) {
        await game.open(id, tab);
        await game.pass(150);
      }
    }
    answers.mockRestore();
    expect([...guilty]).toEqual([]);
  },
);

/** Reads a time in a text, in seconds. */
function secondsIn(text = ''): number {
  // "1天02:00:05" gives 1, 02, 00, 05 and so 86400 + 7200 + 5 = 93605 seconds. In "05:30" days and
  // hours are undefined and count as 0, which makes 330. A text without a time gives 0.
  const parts = /(?:(\d+)天)?(?:(\d\d):)?(\d\d):(\d\d)/.exec(text)?.slice(1) ?? [];
  return parts.reduce((sum, part, k) => sum + Number(part ?? 0) * [DAY, HOUR, MINUTE, SECOND][k], 0) / SECOND;
}

test('countdowns are right as soon as a player comes back from another app', async () => {
  const game = await play({ account: 'veteran' });
  sendLine('event|all');
  await game.pass(500);
  const away = 300;
  // Texts without a time, or with one that has run out, give 0 and drop out here.
  const times = () => game.texts().filter(secondsIn);
  const right: string[] = [];
  const wrong: string[] = [];
  for (const id of ['6', '206.1', '216.1', '217.1', '218', '230', '248', '264']) {
    await game.open(id);
    const first = times();
    await game.pass(2100);
    const before = times();
    // The server's answers arrive late.
    game.device.lag = 16;
    // The texts are compared right after the return, before the pause that lets late answers in.
    // The client has to get them right from its own clock.
    await game.away(away * SECOND);
    for (const [k, text] of times().entries()) {
      const [then, now] = [before[k], text].map(secondsIn);
      // Skips times that stood still during the 2.1 seconds, as they aren't countdowns, and those
      // that would have run out during the absence.
      if (secondsIn(first[k]) === then || then < away) continue;
      // The inner difference also accepts times that count up. From "10:00" to "05:01" are 299
      // seconds, which is within 2 of the 300 away.
      const isRight = Math.abs(Math.abs(then - now) - away) <= 2;
      (isRight ? right : wrong).push(`${id}: ${before[k]} > ${text}`);
    }
    await game.pass(600);
  }
  expect(wrong).toEqual([]);
  // Without this, the test would also pass if no countdown had been found at all.
  expect(right.length).toBeGreaterThan(11);
});
