/*
 * Plays the campaign in a test game and checks when automatic fights go on, wait or end. Each test
 * sets up a player, taps autoBtn, lets time pass and then reads RoleData, the requests or what is
 * on the screen. RoleData is shared with the running game, so a test can also change it directly
 * to bring about a state.
 */
import { expect, test, vi } from 'vitest';
import { heroes } from '../../server/player/heroes';
import { type Game, play } from '../../test/game';
import { TargetData } from '../activity/targets/TargetData';
import { WarData } from '../battle/WarData';
import { Guides } from '../config/guides';
import { SCENE_ID_MAIN, UI_ID_ROLE } from '../core/constants';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { UIManager } from '../core/ui/UIManager';
import { RoleData } from '../player/RoleData';
import { ShijieDTPanel1 } from './campaign/ShijieDTPanel1';
import { ShijieDTTip } from './campaign/ShijieDTTip';
import { FunOpenPanel } from './tutorial/FunOpenPanel';
import { GuideDefinition } from './tutorial/tables';

/** Lets time pass until something has happened, but not for ever. */
async function passUntil(game: Game, isSo: () => boolean): Promise<void> {
  // The bound is 60 turns of 500, so a condition that never comes true fails the test after 30000
  // instead of hanging it. One that holds at once lets no time pass.
  for (let waited = 0; !isSo(); waited++) {
    expect(waited).toBeLessThan(60);
    await game.pass(500);
  }
}

test('automatic fights follow each other until one is lost, and wait while a window is open', async () => {
  const game = await play({
    prepare(player) {
      Object.assign(player, { dungeonId: 71, level: 60 });
      for (const hero of heroes(player).values()) hero.level = 200;
    },
  });
  const role = RoleData.instance;
  // As if an announcement had come before.
  role.guidePanelBol = true;
  await game.tap('autoBtn');
  expect(game.findAll(ShijieDTTip)).toHaveLength(1);
  await game.open(UI_ID_ROLE);
  // The pause between fights is 500, so 5000 leaves room for several turns. An unchanged stage
  // shows that the open window holds the fight back.
  await game.pass(5000);
  expect(role.dungeonId).toEqual(71);
  UIManager.instance.hideUI(UI_ID_ROLE);
  // Getting from 71 past 72 takes more than one stage, so at least one fight has begun without
  // another tap.
  await passUntil(game, () => role.dungeonId > 72);
  // The next idle fight isn't held back, as the present one came before the victory.
  expect(WarData.instance.notUpdataHangUp).toBe(false);
  for (const hero of heroes(game.player).values()) hero.level = 1;
  await passUntil(game, () => game.texts().includes('变强了再来'));
  await game.tap('确定');
  const lost = role.dungeonId;
  await game.pass(5000);
  // The stage is compared in RoleData and in game.player, as both must stay where the defeat left
  // them.
  expect([role.autoFight, role.dungeonId, game.player.dungeonId]).toEqual([false, lost, lost]);
  expect(game.findAll(ShijieDTTip)).toEqual([]);
});

test('automatic fights end at a stage that needs a higher level, and tell where to get experience', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  await game.tap('autoBtn');
  const needed = role.nowBattleVo!.player_level;
  // The level asked for is read before the stage moves on. Raising dungeonId sets off the watch in
  // FightControls, which then finds the level too low.
  Object.assign(role, { level: needed - 1, dungeonId: role.dungeonId + 1 });
  await game.pass(1000);
  expect(role.autoFight).toBe(false);
  expect(game.texts().join()).toContain(`推荐等级： ${needed}`);
});

test('the way into the city ends automatic fights', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  const sent = vi.spyOn(SocketService.instance, 'send');
  await game.tap('autoBtn');
  await game.tap('主城');
  expect(role.autoFight).toBe(false);
  await game.open(SCENE_ID_MAIN);
  await game.pass(5000);
  // The spy was set before the first tap, so the list also covers a fight begun between the two
  // taps.
  expect(sent.mock.calls.filter(([request]) => request === RmList.WAR_BOSS)).toEqual([]);
});

test('automatic fights wait for the news of a city, so that what its first stage opens is announced', async () => {
  const game = await play({ account: 'veteran', prepare: (player) => Object.assign(player, { dungeonId: 40 }) });
  GuideDefinition.instance.delGuide(Guides.tavernAgain);
  await game.tap('autoBtn');
  await passUntil(game, () => game.findAll(ShijieDTPanel1).length > 0);
  // The panel stays untouched for far longer than the pause between fights, and the stage must
  // still be 41.
  await game.pass(5000);
  expect(RoleData.instance.dungeonId).toBe(41);
  await game.tap(game.find(ShijieDTPanel1).btn);
  await passUntil(game, () => game.findAll(FunOpenPanel).length > 0);
  expect(RoleData.instance.dungeonId).toBe(41);
});

test('the announcement of a new function ends automatic fights', async () => {
  const game = await play({
    prepare(player) {
      Object.assign(player, { dungeonId: 37, level: 30 });
      for (const hero of heroes(player).values()) hero.level = 80;
    },
  });
  // The heroes of the campaign have joined already, as news would wait for them.
  TargetData.instance.hasRewardId = 30;
  const [role, told] = [RoleData.instance, FunOpenPanel.instance];
  GuideDefinition.instance.clearGuide();
  await game.tap('autoBtn');
  await passUntil(game, () => !!told.parent);
  expect(role.autoFight).toBe(false);
  // Starting from 37, one or two victories may come before the announcement, so both stages are
  // accepted.
  expect([38, 39]).toContain(role.dungeonId);
});
