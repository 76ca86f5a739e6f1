import { expect, test, vi } from 'vitest';
import { play } from '../../test/game';
import { TargetData } from '../activity/targets/TargetData';
import { type Feature, feature, features, setFeatures } from '../core/feature';
import { clock } from '../engine/clock';
import * as all from '../features';
import { RoleData } from '../player/RoleData';
import { ShopData } from '../shop/ShopData';
import { VipData } from '../shop/vip/VipData';
import { askFirst, askForOpened, questions } from './firstLook';

/** Notes which questions go out, and how many milliseconds after the first. */
async function listen(more: Partial<Feature> = {}) {
  const game = await play();
  const asked: [id: string, ms: number][] = [];
  const counted: number[][] = [];
  let start = clock.now;
  const firstLook = Object.fromEntries(
    questions.map((id) => [id, () => void asked.push([id, Math.round(clock.now - start)])]),
  );
  const others = features().map((feature) => ({
    ...feature,
    firstLook: undefined,
    ...(more.isOpen && { isOpen: undefined, isRunning: undefined }),
  }));
  setFeatures([feature({ firstLook, ...more }), ...others]);
  vi.spyOn(VipData.instance, 'reqNum').mockImplementation((ids) => void counted.push(ids ?? []));
  return {
    role: RoleData.instance,
    counted,
    async after(run: () => void) {
      asked.length = counted.length = 0;
      start = clock.now;
      run();
      await game.pass(1500);
      return asked;
    },
  };
}

test('whatever a feature wants to know at the first look has its place among the questions', () => {
  const asked = Object.values(all).flatMap(({ firstLook = {} }: Partial<Feature>) => Object.keys(firstLook));
  expect(asked.filter((id) => !questions.includes(id))).toEqual([]);
});

test('with all functions open the client asks for everything: in order, shops in turn, attempts in one batch', async () => {
  const { role, counted, after } = await listen({ isOpen: () => true, isRunning: () => true });
  role.guajBol = false;
  const asked = await after(askFirst);
  const late = { shop30: 150, shop14: 300, idle: 300, shop12: 450, shop17: 600, shop2: 750 };
  const at = (id: string) => (late as Record<string, number>)[id] ?? 0;
  expect(asked.filter(([id]) => !at(id))).toEqual(questions.filter((id) => !at(id)).map((id) => [id, 0]));
  for (const [id, ms] of Object.entries(late)) {
    const [, really = 0] = asked.find(([one]) => one === id) ?? [];
    expect(really >= ms && really < ms + 40, id).toBe(true);
  }
  expect(counted).toEqual([[23, 20, 17, 21, 7, 19, 1, 2, 3, 4, 26, 8, 10, 11, 13, 9, 12, 25]]);
  // The server has told of idle time meanwhile.
  role.guajBol = true;
  expect((await after(askFirst)).map(([id]) => id)).not.toContain('idle');
});

test('closed functions are not asked for, and don’t delay the others', async () => {
  const open = new Set<number>();
  const { counted, after } = await listen({ isOpen: (fun) => open.has(fun) });
  expect((await after(askFirst)).map(([id]) => id)).toEqual(['stages']);
  expect(counted).toEqual([[]]);
  open.add(89).add(19);
  const asked = await after(askFirst);
  expect(asked.map(([id]) => id)).toEqual(['stages', 'shop27', 'shop2']);
  expect(Math.abs(asked[2][1] - 150)).toBeLessThan(40);
});

test.each([
  ['boats open', { dungeonId: 91 }, ['shop17'], [8]],
  ['the arena opens', { dungeonId: 33 }, [], [10]],
  ['a level brings attempts', { dungeonId: 49, level: 26 }, [], [6]],
  ['the fourth stage is reached', { dungeonId: 4 }, ['recruit'], []],
  ['nothing opens', { dungeonId: 50 }, [], []],
])('behind a won stage, the first news is asked for: %s', async (_, progress, ids, attempts) => {
  const { role, counted, after } = await listen();
  Object.assign(role, { level: 30, ...progress });
  TargetData.instance.dungeonChange = true;
  expect((await after(askForOpened)).map(([id]) => id)).toEqual(ids);
  expect(counted).toEqual([attempts]);
  expect(await after(askForOpened)).toEqual([]);
  expect(counted).toEqual([]);
});

test('the dots of sales know their goods before anybody has opened them', async () => {
  const game = await play({ account: 'veteran' });
  await game.pass(1000);
  expect(Object.keys(ShopData.instance.shopLists).map(Number)).toEqual([2, 12, 14, 27]);
});
