/*
 * Plays the console against the server's side of the game. Typed lines and tapped buttons are
 * checked in the console's output, in its toasts and in what the player owns afterwards.
 */
import { beforeEach, expect, test } from 'vitest';
import { held } from '../../server/core/goods';
import { heroes } from '../../server/player/heroes';
import { equipment } from '../../server/player/pieces';
import { type Game, play } from '../../test/game';
import { SceneManager } from '../core/ui/SceneManager';
import { UnitDefinition } from '../player/hero/tables';
import { RoleData } from '../player/RoleData';
import { ConsolePanel } from './ConsolePanel';
import { Consoles } from './Consoles';
import { GM } from './GM';

/** Number of heroes that stand for the player. Every player has one of them from the beginning. */
const LEADS = 2;

/**
 * Replaced before each test, so goods granted in one don't count in the next.
 */
let game: Game;
beforeEach(async () => {
  game = await play();
  GM.main();
});

/**
 * Returns just what this line has added to the output, by cutting off the text that was there
 * before. Trimming removes the line break that joined the two.
 */
async function send(line: string): Promise<string[]> {
  const { input, output } = Consoles.instance;
  input.type(line);
  const before = output.text.length;
  await game.tap('sendBtn');
  return output.text.slice(before).trim().split('\n');
}

test('the buttons of the console grant all heroes, equipment and gold', async () => {
  const { player } = game;
  const had = heroes(player).size;
  const { onekey, equipBtn, resourcesBtn } = Consoles.instance;
  for (const button of [onekey, equipBtn, resourcesBtn]) await game.tap(button);
  // Of all rows, just the two leads bring the player no new hero.
  expect(heroes(player).size - had).toBe(UnitDefinition.instance.rows.length - LEADS);
  expect(equipment(player).size).toBe(41);
  expect(RoleData.instance.gold).toBe(9999999);
  // Buttons don't echo their lines, so three taps leave three outcomes.
  expect(Consoles.instance.output.text).toBe('发送成功！\n发送成功！\n发送成功！');
});

test('the console finds an item by its number or name, and grants one or many of it', async () => {
  await game.tap('goodsBtn');
  const panel = game.find(ConsolePanel);
  panel.txtInput.type('106');
  // The first match may merely contain 106, so its real number and name are read from the list.
  const { name, itemId } = panel.list.dataProvider.getItemAt(0) as { name: string; itemId: number };
  await game.tap(panel.list.cells[0]);
  await game.tap('cancelBtn');
  expect(held(game.player, 'item', itemId)).toBe(1);
  panel.txtInput.text = '';
  panel.txtInput.type(name);
  await game.tap(panel.list.cells[0]);
  await game.tap('sureBtn');
  // One from the cancelled question and 99999 from the confirmed one.
  expect(held(game.player, 'item', itemId)).toBe(100000);
});

test('the console sends lines to the server, and runs those for the tutorial itself', async () => {
  expect(await send('gk|12')).toEqual(['gk|12', '发送成功！']);
  expect(game.player.dungeonId).toBe(12);
  expect(await send('nonsense')).toEqual(['nonsense', '发送失败！']);
  // Takes away earlier toasts, so that the check below sees only those of the two faulty lines.
  game.toasts();
  // The echo stands alone, as the line never reaches the server.
  expect(await send('guide')).toEqual(['guide']);
  expect(await send('guideFun|1')).toEqual(['guideFun|1']);
  expect(game.toasts()).toEqual(['输入的跳转有误', '输入的有误']);
  // A valid link hides the console before it opens scene 2.
  await send('guide|0,2');
  expect(Consoles.instance.parent).toBeNull();
  expect(SceneManager.instance.nowSceneId).toBe('2');
});
