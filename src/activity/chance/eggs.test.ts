/*
 * Plays the golden egg game from login to prizes against a simulated server. Each test starts a
 * prepared account, switches events on with a console line and opens the tab with the eggs. It
 * then checks the shared data, the visible texts or the bag. The pauses between steps give replies
 * and animations time to finish, so an expectation belongs after its pause.
 */
import { expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { UI_ID_HUODONG, UI_ID_TIMEHUODONG } from '../../core/constants';
import { DAY } from '../../engine/units';
import { BagData } from '../../player/bag/BagData';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { EggCell, HuoDong5 } from './HuoDong5';
import { HuoDongData } from './HuoDongData';

const HAMMER = 108;

test('the first egg is free, the others cost hammers, and their contents fly to the player', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.eggDays}`);
  await game.pass(300);
  await game.open(UI_ID_TIMEHUODONG, 8);
  await game.pass(300);
  // Prizes can fly in two ways, so calls of both are added up. The spies still run the real
  // methods.
  const flights = (['show', 'show1'] as const).map((way) => vi.spyOn(ShopBuyShowPanel, way));
  const flown = () => flights.flatMap(({ mock }) => mock.calls).length;
  const hammers = () => BagData.instance.getCount(HAMMER);
  const before = hammers();
  await game.tap('免费砸蛋');
  await game.pass(1500);
  expect(HuoDongData.instance.getNum()).toBe(1);
  expect(before - hammers()).toBe(0);
  expect(flown()).toBe(1);
  await game.tap('全部砸开');
  await game.pass(300);
  // Ten eggs less the one broken for free leave nine, at one hammer each.
  expect(game.texts().join()).toContain('金锤 x9');
  await game.tap('确定');
  await game.pass(1500);
  // The count runs on from the first blow: 1 + 9.
  expect(flown()).toBe(10);
  // Some eggs may contain hammers.
  expect(hammers()).toBeLessThan(before);
  await game.tap('换一批蛋');
  expect(HuoDongData.instance.getNum()).toBe(0);
  expect(game.texts()).toContain('砸一个');
  // The server hears of the new eggs with the next blow. A board that is still entirely broken
  // must therefore not replace the fresh one when the window opens again.
  await game.open(UI_ID_TIMEHUODONG, 8);
  await game.pass(300);
  expect(HuoDongData.instance.getNum()).toBe(0);

  // An egg that is already broken takes no second blow.
  const [egg] = game.findAll(EggCell);
  await game.tap(egg);
  // No time passes between the taps, so the second one comes while the first blow is still being
  // shown.
  await game.tap(egg);
  expect(HuoDongData.instance.getNum()).toBe(1);
  expect(game.findAll(ShowRewardPanel)).toHaveLength(1);
  await game.pass(1500);
  expect(HuoDongData.instance.getNum()).toBe(1);
});

test('the list of finds names only prizes that are in the eggs of this event', async () => {
  const game = await play({ account: 'day14' });
  for (const [events, window, tab] of [
    ['event|', UI_ID_HUODONG, 4],
    [`event|${Halls.eggDays}`, UI_ID_TIMEHUODONG, 8],
  ] as const) {
    sendLine(events);
    await game.pass(300);
    await game.open(window, tab);
    await game.pass(500);
    const prizes = HuoDongData.instance.getList().map(({ name, num }) => `${name}X${num}`);
    const lines: string[] = game.find(HuoDong5).log.dataProvider.source;
    // Without this, an empty list would pass the next check.
    expect(lines.length).toBeGreaterThan(3);
    // The markup around a prize is part of the search, so the whole text has to match: a prize
    // ending in X1 is not found in a line that says X10.
    expect(lines.filter((line) => !prizes.some((prize) => line.includes(`>${prize}<`)))).toEqual([]);
  }
});

async function openEggs(game: Game): Promise<void> {
  sendLine('event|');
  await game.pass(300);
  await game.open(UI_ID_HUODONG, 4);
  await game.pass(300);
}

test('the price of all eggs leaves out the free one, and takes the player’s hammers first', async () => {
  const game = await play({ account: 'day7' });
  await openEggs(game);
  expect(BagData.instance.getCount(HAMMER)).toBe(3);
  await game.tap('全部砸开');
  // Nine eggs cost something. Three hammers pay for three, and the other six come to 360 gold, 60
  // each.
  expect(game.texts().join()).toContain('360元宝 金锤 x3');
});

test('a phone whose clock is days ahead does not offer a free egg that would cost gold', async () => {
  const game = await play({ account: 'day30' });
  await openEggs(game);
  await game.tap('免费砸蛋');
  await game.pass(1500);
  const { world } = game.server;
  // Kept before the spy replaces it; otherwise the mock would call itself without end.
  const { now } = world;
  vi.spyOn(world, 'now').mockImplementation(() => now() - 2 * DAY);
  // The phone's clock jumps two days ahead while the server's clock is held two days behind it, so
  // to the server the free egg is still used up.
  vi.setSystemTime(Date.now() + 2 * DAY);
  await game.restart();
  await openEggs(game);
  expect(game.texts()).toContain('砸一个');
});
