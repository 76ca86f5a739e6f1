/*
 * Plays the weapons' window against a real server in memory and compares what the client shows
 * with what the server holds. Most tests go through `start`, which prepares a player and opens the
 * window. The helpers look parts up anew at each call, since a tap may replace them.
 */
import { expect, test, vi } from 'vitest';
import { grant } from '../../../server/core/goods';
import { weaponsOf } from '../../../server/growth/weapons';
import { bag } from '../../../server/player/bag';
import { battleValues, lineUp } from '../../../server/player/heroes';
import { fightingOf } from '../../../server/player/strength';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { UI_ID_SHENBING } from '../../core/constants';
import { ItemRender1 } from '../../widgets/bags/bagCells';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { TabRender } from '../../widgets/TabRender';
import { ShenBingData } from './ShenBingData';
import { ShenBingLvPanel } from './ShenBingLvPanel';
import { ShenBingModule } from './ShenBingModule';
import { ShenBingPanel } from './ShenBingPanel';
import { ShenBingRender } from './ShenBingRender';
import { ShenBingXQPanel } from './ShenBingXQPanel';

/**
 * The spy still calls the real `show`, so the popup does open and tests have to hide it before
 * they tap on. `lastCall` holds its latest arguments.
 */
const sources = vi.spyOn(GetFromPanel.prototype, 'show');

/** Opens the weapons' window at a stage. By default weapons have just opened there. */
async function start(goods = '', stage = 83): Promise<Game> {
  // Stage and goods are set in `prepare`, so they are there before the window opens and asks for
  // its state.
  const game = await play({
    prepare(player) {
      player.dungeonId = stage;
      if (goods) grant(player, goods);
    },
  });
  await game.open(UI_ID_SHENBING);
  return game;
}
const panel = (game: Game) => game.find(ShenBingPanel);
const dots = (game: Game) => game.findAll(TabRender).map(({ dot }) => dot.visible);
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);

test('the first weapon can be woken, enhanced and refined, and its window shows what the next step brings', async () => {
  const game = await start(some({ weaponIron: 4, weaponFluid: 2 }));
  const [one, two] = game.findAll(ShenBingRender);
  expect(one.dot.visible).toBe(true);
  expect(two.dot.visible).toBe(false);
  expect(dots(game)).toEqual([true, false, false]);
  // `1/1` is the price of waking: one seal is needed and one is held.
  expect(game.texts()).toEqual(expect.arrayContaining(['照影剑', '唤醒', '基础属性', '远征1-3章', '1/1']));
  await game.tap(panel(game).btn);
  expect(game.texts()).toEqual(expect.arrayContaining(['强化', '当前', '下一级', '+1', '4/4']));
  // The text is copied because the label itself changes with the tap. What was promised as the
  // next value must then be the current one.
  const { value0 } = panel(game);
  const promised = value0.next.text;
  await game.tap(panel(game).btn);
  expect(value0.now.text).toEqual(promised);
  // Waking sets the level to 1, and this one tap raises it to 2.
  expect(weaponsOf(game.player).get(1)?.enhance).toBe(2);
  // If iron is missing, a popup shows where to get some.
  await game.tap(panel(game).btn);
  expect(sources.mock.lastCall).toEqual(['117,2', '神兵铁']);
  GetFromPanel.instance.hide();
  await tab(game, 1);
  await game.tap(panel(game).btn);
  expect(weaponsOf(game.player).get(1)).toEqual({ enhance: 2, refine: 2, star: 1 });
  // At stage 83 the third tab is still closed. The tap brings a message, and the button still
  // reads 精炼, so the second tab stays open.
  await tab(game, 2);
  expect(game.toasts().at(-1)).toEqual('雨巷城第20关后开放');
  expect(panel(game).btn.text).toBe('精炼');
});

test('a sleeping weapon shows what refining will bring, and no price', async () => {
  const game = await start();
  await tab(game, 1);
  const { value0, price, finished } = panel(game);
  expect([value0.now.text, price.visible, finished.text]).toEqual(['+0%', false, '唤醒后可以精炼']);
  expect(value0.next.text).toMatch(/^[\d.]+%$/);
});

test('swipes and taps choose a weapon, and a sleeping one tells where it comes from', async () => {
  const game = await start();
  const name = () => game.find(ShenBingModule).nameLb.text;
  const swipe = (by: number) => game.drag({ x: 420, y: 400 }, { x: 420 + by, y: 400 });
  // A swipe of 199 is too short to change the weapon, while one of 210 does. Two to the left lead
  // from the first to the third, and one back to the second, which has index 1 in the strip.
  await swipe(-199);
  expect(name()).toBe('照影剑');
  await swipe(-210);
  await swipe(-210);
  expect(name()).toBe('惊鸿扇');
  await swipe(210);
  expect(name()).toBe('断浪刀');
  expect(
    game
      .findAll(ShenBingRender)
      .map(({ chosen }) => chosen.visible)
      .indexOf(true),
  ).toBe(1);
  await game.tap(panel(game).btn);
  expect(sources.mock.lastCall).toEqual(['117,2', '断浪刀']);
  GetFromPanel.instance.hide();
  await game.tap(game.findAll(ShenBingRender)[3]);
  expect(name()).toBe('镇岳锤');
});

test('stars of weapons are announced only after their tab has opened', async () => {
  const game = await start(some({ firstSeal: 9 }));
  weaponsOf(game.player).set(1, { enhance: 1, refine: 1, star: 1 });
  const announced = [];
  for (const stage of [83, 500]) {
    // The client starts again after each change of the stage, so the announcement is judged from
    // freshly loaded state. Seals and levels are the same both times, and the stage alone makes
    // the difference.
    game.player.dungeonId = stage;
    await game.restart();
    announced.push(ShenBingData.instance.isstarInfo);
  }
  expect(announced).toEqual([false, true]);
});

test('the popup for a new star shows it after the burst of light', async () => {
  const game = await start(some({ firstSeal: 9 }), 500);
  // The levels are written on the server after the window has opened, so it is opened again to
  // load them.
  weaponsOf(game.player).set(1, { enhance: 9, refine: 3, star: 4 });
  await game.open(UI_ID_SHENBING);
  await tab(game, 2);
  await game.tap(panel(game).btn);
  const pop = game.find(ShenBingLvPanel);
  // The new star is hidden at first and is looked at after 700 ms.
  expect(pop.reached.visible).toBe(false);
  // Nine seals were granted and seven are left, so the step from star 4 to star 5 took two. The
  // server has charged them before the animation ends.
  expect(bag(game.player).item.get(901)?.num).toBe(7);
  await game.pass(700);
  expect(pop.nameLb.text).toBe('4星');
  expect(pop.starsReached.text).toBe('5星');
  await game.tap('确定');
  expect(game.find(ShenBingModule).star4.source).toBe('219_json.219_11');
});

test('a seal shows its weapon, and one tap combines all fragments of seals', async () => {
  const game = await start('[chip:600902:45];[chip:600903:19]');
  await game.tap('神兵背包');
  await game.tap('碎片');
  await game.tap('一键合成');
  await game.tap('神兵');
  await game.tap(game.find(ItemRender1));
  expect(game.find(ShenBingXQPanel).nameLb.text).toBe('断浪刀');
  await game.tap('确定');
  await game.tap('碎片');
  // The first tap has used up what could be combined, so the second one must find nothing.
  await game.tap('一键合成');
  expect(game.toasts()).toEqual(expect.arrayContaining(['合成成功', '没有可以合成的碎片']));
});

test.each([
  ['first', { enhance: 1, refine: 1, star: 1 }],
  ['middle', { enhance: 15, refine: 10, star: 5 }],
  ['last', { enhance: 30, refine: 20, star: 10 }],
])('at the %s levels, weapons give ten heroes the power that the window shows', async (_, growth) => {
  const game = await play({ account: 'veteran' });
  const power = () => lineUp(game.player).reduce((sum, hero) => sum + fightingOf(battleValues(game.player, hero)), 0);
  const own = weaponsOf(game.player);
  // The account may own weapons already. Clearing them makes `before` the power without any, so
  // the difference is due to the levels set below.
  own.clear();
  const before = power();
  // Each weapon gets its own copy of `growth`. With one shared object, raising one weapon would
  // raise all 24.
  for (let id = 1; id <= 24; id++) own.set(id, { ...growth });
  await game.open(UI_ID_SHENBING);
  await game.tap('神兵属性');
  const told = ShenBingData.instance.shenbingList.reduce((sum, weapon) => sum + weapon.getZdl(), 0);
  expect(lineUp(game.player)).toHaveLength(10);
  // The window shows the power in units of 10,000, rounded down: 1,239,999 becomes `123w`.
  expect(game.find(TotalsPop).zdl.text).toBe(`${Math.floor(told / 10000)}w`);
  // The gain on the server may differ from the client's sum by less than 0.2 percent. For
  // 1,000,000 that is less than 2,000.
  expect(Math.abs((power() - before) / told - 1)).toBeLessThan(0.002);
});
