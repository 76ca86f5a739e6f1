/*
 * Plays the corner notice and the entrance of a hero against each other, once in either order.
 * Both tests let game time pass in steps and look in between whether a `GetGameTishiPanel` can be
 * found. The tap on `btnConfirm` ends the entrance, after which the notice has to be there.
 */
import { Texture } from 'pixi.js';
import { expect, test } from 'vitest';
import { play } from '../../test/game';
import { NewsKinds } from '../config/news';
import { tellFeatures } from '../core/feature';
import { Stage } from '../engine/stage';
import { GetGameTishiPanel } from './log/GetGameTishiPanel';

test('a notice waits until the entrance of a hero is over', async () => {
  const game = await play({ account: 'day7' });
  await game.pass(1000);
  tellFeatures('showHeroes', [1046]);
  await game.pass(4000);
  GetGameTishiPanel.instance.show(0, NewsKinds.boat);
  await game.pass(1500);
  expect(game.findAll(GetGameTishiPanel)).toEqual([]);
  await game.tap('btnConfirm');
  await game.pass(1500);
  expect(game.findAll(GetGameTishiPanel)).toHaveLength(1);
});

test('a notice makes room for the entrance of a hero, and comes back after that', async () => {
  const game = await play({ account: 'day7' });
  let pictures = 0;
  Stage.instance.draws = () => {
    pictures++;
    return new Texture();
  };
  await game.pass(1000);
  GetGameTishiPanel.instance.show(0, NewsKinds.boat);
  await game.pass(1000);
  expect(game.findAll(GetGameTishiPanel)).toHaveLength(1);
  // Counts afresh, so that pictures drawn while the game started or the notice came in don't add
  // to the one expected for the entrance.
  pictures = 0;
  tellFeatures('showHeroes', [1046]);
  await game.pass(1000);
  expect(game.findAll(GetGameTishiPanel)).toEqual([]);
  expect(pictures).toBe(1);
  await game.pass(3000);
  await game.tap('btnConfirm');
  await game.pass(1500);
  expect(game.findAll(GetGameTishiPanel)).toHaveLength(1);
});
