/*
 * Checks when the requests for the main screen's signs go out. `listen` replaces all features with
 * ones whose requests only record their name and time. A test fills the sets of open functions and
 * running halls between two looks, and `after` runs one action and returns what it caused.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../test/game';
import { TargetData } from '../activity/targets/TargetData';
import { Functions } from '../config/functions';
import { feature, setFeatures } from '../core/feature';
import { clock } from '../engine/clock';
import { ShopData } from '../shop/ShopData';
import { VipData } from '../shop/vip/VipData';
import { askFirst, askForOpened } from './firstLook';

const HALL = 30;

/** A main screen whose signs have few requests, and functions and events that the test opens. */
async function listen() {
  const game = await play();
  const [open, running] = [new Set<number>(), new Set<number>()];
  const asked: [question: string, ms: number][] = [];
  const counted: number[][] = [];
  let start = 0;
  // Times count from `start`, which `after` sets right before it runs the action.
  const ask = (question: string) => () => void asked.push([question, Math.round(clock.now - start)]);
  setFeatures([
    feature({ isOpen: (fun) => open.has(fun), isRunning: (hall) => running.has(hall) }),
    feature({
      firstLook: [
        { ask: ask('stages') },
        { hall: HALL, gates: [Functions.welfare, Functions.shop], ask: ask('sale'), inTurn: true },
        { gates: [Functions.shop], ask: ask('shop'), inTurn: true },
      ],
      attempts: { 2: {}, 8: { gate: Functions.boats } },
    }),
    feature({
      firstLook: [{ gates: [Functions.boats], ask: ask('boats') }],
      attempts: { 9: { gate: Functions.shop } },
    }),
  ]);
  // Each call is recorded as one list, so the tests can tell a joint request from several single
  // ones.
  vi.spyOn(VipData.instance, 'reqNum').mockImplementation((ids) => void counted.push(ids ?? []));
  return {
    open,
    running,
    async after(run: () => void) {
      start = clock.now;
      run();
      // Long enough for both requests in turn, which wait 150 and 300 milliseconds.
      await game.pass(1000);
      // `splice(0)` also empties the records, so the next call reports only its own requests.
      return { asked: asked.splice(0), counted: counted.splice(0) };
    },
  };
}

test('the first look skips closed features, asks for shops one by one, and for all attempts together', async () => {
  const { open, running, after } = await listen();
  expect(await after(askFirst)).toEqual({ asked: [['stages', 0]], counted: [] });
  open.add(Functions.shop).add(Functions.boats);
  const { asked } = await after(askFirst);
  expect(asked.map(([question]) => question)).toEqual(['stages', 'boats', 'shop']);
  // The sale isn't due yet, so the shop is first in turn and waits a single pause of 150 ms.
  expect(Math.abs(asked[2][1] - 150)).toBeLessThan(40);
  open.add(Functions.welfare);
  running.add(HALL);
  const all = await after(askFirst);
  expect(all.asked.map(([question]) => question)).toEqual(['stages', 'boats', 'sale', 'shop']);
  expect(Math.abs(all.asked[3][1] - 300)).toBeLessThan(40);
  // Attempt 2 has no gate and is left out. 8 and 9 belong to different features but share one
  // call.
  expect(all.counted).toEqual([[8, 9]]);
});

test('after a won stage, the client asks once for the state of features that have opened', async () => {
  const { open, after } = await listen();
  const win = () => {
    TargetData.instance.dungeonChange = true;
    askForOpened();
  };
  // Without a first look there are no asked questions, and `askForOpened` would send nothing.
  await after(askFirst);
  open.add(Functions.boats);
  expect(await after(askForOpened), 'no stage was won').toEqual({ asked: [], counted: [] });
  expect(await after(win)).toEqual({ asked: [['boats', 0]], counted: [[8]] });
  // The boats and attempt 8 are already marked as asked, so a second win adds nothing.
  expect(await after(win)).toEqual({ asked: [], counted: [] });
});

test('the goods of sales are known before the player has opened them', async () => {
  const game = await play({ account: 'veteran' });
  await game.pass(1000);
  expect(Object.keys(ShopData.instance.shopLists).map(Number)).toEqual([2, 12, 14, 27]);
});
