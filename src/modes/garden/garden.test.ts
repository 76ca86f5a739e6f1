/*
 * Plays the garden through the real window against a test server: harvest, level, thefts, the
 * change of day and the feast. Each test starts a game of its own with `start` and taps buttons as
 * a player would. Expected values are read from the window, and from the player's goods or the
 * server where the window alone proves too little. Bare clients play the other players, whose
 * actions the window isn't told about in full.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { BareClient } from '../../../test/bareClient';
import { type Game, play } from '../../../test/game';
import { Items } from '../../config/items';
import { SCENE_ID_MAIN, UI_ID_YAOYUAN } from '../../core/constants';
import { DAY, HOUR } from '../../engine/units';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { FeastGroup } from './FeastGroup';
import { YaoyuanBed } from './YaoyuanBed';
import { YaoyuanData } from './YaoyuanData';
import { YaoyuanFjPanle, YaoyuanFjRender } from './YaoyuanFjPanle';
import { YaoyuanModule } from './YaoyuanModule';

/** Milliseconds after which the client has asked for the server's time again. */
const CLOCK = 32_000;

/**
 * With `days`, time passes while the player is away, and the restart signs in on the later day.
 * The last wait gives the window time to get and draw the garden.
 */
async function start(days = 0): Promise<Game> {
  const game = await play({ account: 'veteran' });
  if (days) {
    await game.away(days * DAY);
    await game.restart();
  }
  await game.open(UI_ID_YAOYUAN);
  await game.pass(500);
  return game;
}
/**
 * Text of each bed in order, or an empty string where there is no button for a harvest, as on a
 * growing bed.
 */
const beds = (game: Game) => game.findAll(YaoyuanBed).map(({ cropLb, btn }) => (btn.visible ? cropLb.text : ''));

test('ripe beds are harvested one by one or all together, and a notice tells when they are ripe again', async () => {
  const game = await start();
  const window = game.find(YaoyuanModule);
  expect(beds(game)).toEqual(['收成：25/25', '收成：25/25', '收成：25/25', '收成：25/25']);
  const before = held(game.player, 'item', Items.herb + 1);
  await game.tap(game.findAll(YaoyuanBed)[1].btn);
  expect(held(game.player, 'item', Items.herb + 1) - before).toBe(25);
  expect(beds(game)[1]).toBe('');
  expect(window.harvests.text).toBe('今日采收 29/30');
  await game.tap('全部采收');
  expect(window.harvests.text).toBe('今日采收 26/30');
  expect(window.pickBtn.text).toBe('全部催熟');
  // Each harvested bed gives one point of experience, so one bed and then three make 4.
  expect(window.ebg.text).toBe('4/300');

  await game.open(SCENE_ID_MAIN);
  await game.away(HOUR);
  // The client learns of the skipped hour only when it asks for the time again. The loop moves on
  // in seconds, stops at the notice, and gives up after CLOCK, when the next line fails.
  for (let k = 0; k < CLOCK && !game.findAll(GetGameTishiPanel).length; k += 1000) await game.pass(1000);
  expect(game.find(GetGameTishiPanel).nameLb.text).toBe('药园可以收获了');
  await game.tap('前往');
  await game.pass(500);
  expect(beds(game)).not.toContain('');
});

test('a bought level of the garden counts from the next herbs on', async () => {
  const game = await start();
  await game.tap(game.find(YaoyuanModule).pic);
  await game.tap('确定');
  // The new level raises the most that a bed can hold to 30, but the herbs that are already ripe
  // stay at 25.
  expect(beds(game)[0]).toBe('收成：25/30');
  const before = held(game.player, 'item', Items.herb);
  await game.tap(game.findAll(YaoyuanBed)[0].btn);
  expect(held(game.player, 'item', Items.herb) - before).toBe(25);
  // The harvested bed grows again, and ripening fills it with the number of the new level.
  await game.tap(game.findAll(YaoyuanBed)[0].add);
  await game.tap('确定');
  expect(beds(game)[0]).toBe('收成：30/30');
});

test('players can take herbs from each other, and see at their next visit what is left', async () => {
  const game = await start();
  const thief = new BareClient(game.server);
  thief.signIn('veteran2', game.player.zone.id);
  // The theft goes straight to the server, so the owner's window has no part in it.
  thief.request('WAR_YAOYUANHPICK', { pid: game.player.pid, pickList: [0, 2] });
  await game.pass(800);
  const window = game.find(YaoyuanModule);
  expect(window.note.visible).toBe(true);
  // Opening the window again fetches the garden. Beds 0 and 2 have lost 5 herbs each.
  await game.open(UI_ID_YAOYUAN);
  await game.pass(500);
  expect(beds(game)).toEqual(['收成：20/25', '收成：25/25', '收成：20/25', '收成：25/25']);

  // The owner can visit the thief, who comes first in the list.
  await game.pass(4000);
  await game.tap('串门');
  await game.pass(500);
  const [first] = game.find(YaoyuanFjPanle).list.cellsOf(YaoyuanFjRender);
  // The server's account proves that the first row is the thief and not some other player.
  const other = game.server.world.accounts.get(first.data.pid)!;
  expect(other.openid).toBe('veteran2');
  await game.tap(first.btn);
  await game.pass(300);
  expect(window.ret.visible).toBe(true);
  expect(window.thefts.text).toBe('可偷采 10/10');
  const before = held(game.player, 'item', Items.herb + 3);
  await game.tap('全部采收');
  expect(beds(game)[3]).toBe('收成：20/25');
  // Each bed counts as one theft, so four beds take 10 down to 6. The first of them starts the
  // half hour until the number rises.
  expect(window.thefts.text).toBe('可偷采 6/10');
  expect(window.theftsReturn.text).toBe('(00:30:00)');
  expect(held(game.player, 'item', Items.herb + 3) - before).toBe(5);
  // The server must agree with the window: 25 less 5 in each bed.
  expect(thief.request('WAR_YAOYUAN', { pid: other.pid }).outputList).toEqual([20, 20, 20, 20]);

  // Other players take the rest meanwhile. A refused theft changes nothing that the player sees.
  for (const openid of ['veteran3', 'veteran4']) {
    const client = new BareClient(game.server);
    client.signIn(openid, other.zone.id);
    client.request('WAR_YAOYUANHPICK', { pid: other.pid, pickList: [3] });
  }
  // Reading the messages here clears those from before, so that the later check sees only the
  // refusal.
  game.toasts();
  // The window still knows 20 herbs in this bed, so its own check lets the tap through and the
  // server refuses.
  await game.tap(game.findAll(YaoyuanBed)[3].btn);
  await game.pass(300);
  expect(game.toasts()).toEqual(['只剩一点了，给人家留着吧']);
  expect(beds(game)[3]).toBe('收成：20/25');
  expect(window.thefts.text).toBe('可偷采 6/10');
  await game.tap(window.ret);
  await game.pass(300);
  expect(window.ret.visible).toBe(false);
  expect(beds(game)[0]).toBe('收成：20/25');
});

test('a player who visits another garden stays there when a new day begins', async () => {
  const game = await start();
  // The visit button rests after a garden has arrived, so some time must pass before the tap.
  await game.pass(4000);
  await game.tap('串门');
  await game.pass(500);
  await game.tap(game.findAll(YaoyuanFjRender)[0].btn);
  await game.pass(500);
  // The host is noted before midnight, since the window could otherwise show a different garden
  // unnoticed.
  const host = YaoyuanData.instance.yaoyuanGarden?.pid;
  await game.midnight();
  expect(game.find(YaoyuanModule).ret.visible).toBe(true);
  expect(YaoyuanData.instance.yaoyuanGarden?.pid).toBe(host);
});

test('on the day of the feast, harvests lead to a gift that can be claimed once', async () => {
  // The test begins on a Thursday, and the feast is on Wednesday.
  const game = await start(6);
  const feast = game.find(FeastGroup);
  expect(feast.level.text).toBe('Lv.1：');
  expect(feast.progress.text).toBe('0/15');
  // Each round harvests four beds and ripens them for the next one. Four rounds give 16 points: 15
  // lead to level 2, and 1 is left of the 20 for the next level.
  for (let round = 0; round < 4; round++) {
    await game.tap('全部采收');
    await game.tap('全部催熟');
    await game.tap('确定');
  }
  expect(feast.level.text).toBe('Lv.2：');
  expect(feast.progress.text).toBe('1/20');
  const pills = held(game.player, 'item', Items.advancePill);
  // The last gift taken counts as level 1 and the feast is at level 2, so exactly one gift is due.
  await game.tap(feast.gift);
  expect(held(game.player, 'item', Items.advancePill) - pills).toBe(4);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  ShowRwPanel.instance.hide();
  // After this, the next gift is shown.
  await game.tap(feast.gift);
  // The following gift needs a level that hasn't been reached, so the second tap brings no pills.
  expect(held(game.player, 'item', Items.advancePill) - pills).toBe(4);
  expect(feast.gift.data.num).toBe(30);
});
