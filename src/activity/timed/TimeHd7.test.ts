/*
 * Drives the wishing tree window as a player would, with taps and passing time, while reading and
 * changing the same player's goods on the server side. The first test follows five wishes from the
 * tap to the gifts. The second looks for a toast before and after the player has done some deeds.
 */
import { expect, test, vi } from 'vitest';
import { did } from '../../../server/core/deeds';
import { held, pay } from '../../../server/core/goods';
import { play } from '../../../test/game';
import { Halls } from '../../config/halls';
import { Items } from '../../config/items';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { Gain, ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { TimeHd7 } from './TimeHd7';

test('five wishes light up on the tree and bring five gifts, and a note tells why alike ones share a cell', async () => {
  const game = await play({ account: 'day14' });
  for (const line of [`event|${Halls.wishingTree}`, 'addItem|[hd_xuyuan:-1:5]']) {
    sendLine(line);
    await game.pass(300);
  }
  // Starts from a closed reward window, so that the cells counted below come from the wishes.
  ShowRwPanel.instance.hide();
  await game.open(UI_ID_TIMEHUODONG, 14);
  const tokens = () => held(game.player, 'item', Items.highToken);
  // The account may hold such tokens already, so the test compares the difference and not the
  // total.
  const before = tokens();
  // All wishes are on the first branch.
  vi.spyOn(game.player.world, 'random').mockReturnValue(0);
  await game.tap('许愿5次');
  await game.pass(1000);
  const isLit = () => game.find(TimeHd7).fruits.map((fruit) => !!fruit.getChildByLabel('light'));
  expect(isLit()).toEqual([true, ...Array(9).fill(false)]);
  expect(game.findAll(Gain)).toEqual([]);
  await game.pass(1500);
  // Five equal gifts raise the count by 5, yet the next check wants one cell, which shows that
  // they were merged.
  expect(tokens() - before).toBe(5);
  expect(game.findAll(Gain)).toHaveLength(1);
  expect(game.texts()).toContain('5个愿望都成真了，相同的放在一起');
});

test('who has got all of a day’s tokens hears that more come tomorrow', async () => {
  const game = await play({ account: 'day14' });
  sendLine(`event|${Halls.wishingTree}`);
  await game.open(UI_ID_TIMEHUODONG, 14);
  const look = async () => {
    // Takes exactly what the player holds, whatever the amount, so that nothing is left when the
    // button is tapped.
    pay(game.player, `[hd_xuyuan:-1:${held(game.player, 'hd_xuyuan')}]`);
    game.player.world.sendTold();
    await game.pass(1000);
    await game.tap('去拿许愿符');
    await game.pass(300);
    return game.toasts().includes('今天的许愿符都拿到了，明天再来');
  };
  expect(await look()).toBe(false);
  for (const deed of ['boat', 'arena', 'contest', 'chat', 'boss'] as const) did(game.player, deed);
  game.player.world.sendTold();
  await game.open(UI_ID_TIMEHUODONG, 14);
  expect(await look()).toBe(true);
});
