/*
 * Plays the boat mode from the player's side, with a client and a server in one process. Each test
 * starts its own game, taps buttons by their text and moves the time on with `pass` or `away`.
 * Results are checked both in the shown panels and in the goods that the server holds. The steps
 * within a test build on each other, so their order and the waits between them matter.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { BareClient } from '../../../test/bareClient';
import { type Game, play } from '../../../test/game';
import { SCENE_ID_MAIN, UI_ID_BOAT } from '../../core/constants';
import { MINUTE } from '../../engine/units';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { BoatData } from './BoatData';
import { BoatDrawPanel } from './BoatDrawPanel';
import { BoatFireRewardPanel } from './BoatFireRewardPanel';
import { BoatModule } from './BoatModule';
import { BoatPanel } from './BoatPanel';
import { BoatRender } from './BoatRender';
import { BoatSelectRender } from './BoatSelectPanel';

/** Milliseconds after which the client has asked for the server's time again. */
const CLOCK = 32_000;

async function start(): Promise<Game> {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOAT);
  await game.pass(500);
  return game;
}
/**
 * Searches anew at each call. The player must have a boat on the river, or the result is undefined
 * in spite of the `!`.
 */
const own = (game: Game) => game.findAll(BoatRender).find(({ vo }) => BoatData.instance.isOwn(vo))!;

/**
 * `boat` is the index of a card in the dialog, not the id of a boat. The first card starts at
 * once; the others ask about their price and need one more tap.
 */
async function send(game: Game, boat: number): Promise<void> {
  await game.tap('出发');
  expect(game.texts()).toContain('x800');
  await game.tap(game.findAll(BoatSelectRender)[boat].btn);
  if (boat) await game.tap('确定');
  await game.pass(300);
}

test('a boat is sent out, a notice tells of its return, and its arrows buy goods', async () => {
  const game = await start();
  const panel = game.find(BoatPanel);
  expect(panel.lb.text).toBe('S级航线');
  expect(panel.buyCount.text).toBe('今日护送 3/3');
  expect(panel.fireCount.text).toBe('可打劫 5/5');
  expect(game.findAll(BoatRender)).toHaveLength(4);
  await send(game, 0);
  const at = own(game).x;
  expect(panel.buyCount.text).toBe('今日护送 2/3');
  expect(panel.buyBtn.text).toBe('加速 50');
  expect(panel.lastTime.text).toEqual(expect.stringMatching(/^00:0[45]:\d\d后抵达$/));
  await game.pass(30_000);
  // The way of 470 pixels takes about five minutes, so 30 seconds are a tenth of it: 47 pixels.
  // The precision of -1 accepts a difference below 5.
  expect(own(game).x - at).toBeCloseTo(47, -1);

  await game.open(SCENE_ID_MAIN);
  await game.away(5 * MINUTE);
  // Goes on second by second and stops once the notice shows, after 32 steps at the latest. The
  // client needs this time to learn how late it is on the server.
  for (let k = 0; k < CLOCK && !game.findAll(GetGameTishiPanel).length; k += 1000) await game.pass(1000);
  expect(game.find(GetGameTishiPanel).nameLb.text).toBe('商船已靠岸');
  await game.tap('前往');
  await game.pass(500);
  const { list, note } = game.find(BoatDrawPanel);
  expect(note.text).toBe('一路顺风，什么都没少');
  expect(list.cells).toHaveLength(2);
  await game.tap('领取');
  await game.pass(300);
  // Remembered before the purchase, so that the check at the end measures the price alone, however
  // much the boat brought.
  const arrows = held(game.player, 'arrow');
  expect(arrows).toBeGreaterThanOrEqual(800);
  expect(panel.buyBtn.text).toBe('出发');
  expect(game.findAll(BoatDrawPanel)).toEqual([]);

  await game.tap('航运商店');
  await game.tap('购买');
  await game.tap(game.find(ShopUsePanel).btn);
  await game.pass(300);
  expect(arrows - held(game.player, 'arrow')).toBe(100);
  expect(game.findAll(ShopUsePanel)).toEqual([]);
});

test('a boat that comes home while its owner is in the shop waits at the river', async () => {
  const game = await start();
  await send(game, 0);
  await game.tap('航运商店');
  // Longer than the way of about five minutes, so the boat is surely home while the shop is still
  // open.
  await game.pass(6 * MINUTE);
  expect(game.findAll(BoatDrawPanel)).toEqual([]);
  await game.tap(game.find(BoatModule).riverBtn);
  await game.pass(500);
  await game.tap('领取');
  expect(held(game.player, 'arrow')).toBeGreaterThanOrEqual(800);
});

test('both players see when one robs the other, and an owner who is quick enough loses nothing', async () => {
  const game = await start();
  await send(game, 0);
  // After this time, both boats can be seen and tapped.
  await game.pass(100_000);
  const other = new BareClient(game.server);
  other.signIn('veteran2', game.player.zone.id);
  other.request('BOAT_INFO');
  other.request('BOAT_START', { boatId: 14 });
  // Drops what the second client has received so far.
  other.take();
  other.request('BOAT_FIRE', { targetId: game.player.pid });
  await game.pass(300);
  const panel = game.find(BoatPanel);
  // An owner sees the picture for putting out the fire, not the one for robbing, and about a
  // minute to do it.
  expect([own(game).state.source, own(game).timeLb.text]).toEqual([
    '209_json.209_4',
    // The client's clock may be a moment behind the server's.
    expect.stringMatching(/^(01:0[01]|00:5\d)$/),
  ]);
  // Empties the list of toasts, so that the check below sees only the one about the fire.
  game.toasts();
  await game.tap(own(game));
  await game.pass(300);
  expect(game.toasts()).toEqual(['火扑灭了，货物一件没少']);
  expect(own(game).timeLb.visible).toBe(false);

  // Boats of real players show before those of the computer.
  other.take();
  await game.tap('刷新');
  await game.pass(2500);
  // Ids from 1,000,000 belong to real players here. The player's own boat is one of these too and
  // has to be left out.
  const prey = game.findAll(BoatRender).find(({ vo }) => Number(vo.pid) >= 1_000_000 && !BoatData.instance.isOwn(vo))!;
  await game.tap(prey);
  expect(game.find(BoatFireRewardPanel).jt.text).toBe('来自明月城');
  await game.tap('打劫');
  await game.pass(500);
  expect(prey.timeLb.visible).toBe(true);
  expect(panel.fireCount.text).toBe('可打劫 4/5');
  // The loot comes at once: the player's own boat is still under way and has paid nothing yet.
  expect(held(game.player, 'arrow')).toBe(150);
  expect(panel.timeLb.text).toEqual(expect.stringMatching(/^\((01:00:00|00:59:5\d)\)$/));
  // State 2 is `Boats.burns`. The victim hears of the robbery exactly once.
  expect(other.take('BoatChangeEvent')).toEqual([[expect.objectContaining({ state: 2 })]]);
  // A second tap on the burning boat gives a toast and no further robbery.
  await game.tap(prey);
  expect(game.toasts()).toContain('这条船正在着火，等火灭了再来');
});
