import { expect, test, vi } from 'vitest';
import { heroes } from '../../server/player/heroes';
import { play } from '../../test/game';
import { TargetData } from '../activity/targets/TargetData';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_ROLE } from '../core/constants';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { RoleData } from '../player/RoleData';
import { ShijieDTPanel1 } from './campaign/ShijieDTPanel1';
import { ShijieDTTip } from './campaign/ShijieDTTip';
import { MainScenePanel } from './MainScenePanel';
import { FunOpenPanel } from './tutorial/FunOpenPanel';
import { GuideDefinition } from './tutorial/tables';

test('automatic fights stop after a defeat, and go on after that stage is won', async () => {
  const game = await play();
  const first = 71;
  Object.assign(game.player, { dungeonId: first, level: 60 });
  for (const hero of heroes(game.player).values()) hero.level = 120;
  await game.restart();
  const role = RoleData.instance;
  // As if an announcement had come before.
  role.guidePanelBol = true;
  await game.tap('autoBtn');
  expect(role.autoFight).toBe(true);
  // Nothing disturbs players who open a window, not even a fight that they have just asked for.
  await game.open(UI_ID_ROLE);
  await game.pass(5000);
  const stage = role.dungeonId;
  await game.pass(10_000);
  expect(UIManager.instance.hasModule(UI_ID_ROLE)).toBe(true);
  expect(role.dungeonId).toEqual(stage);
  expect(role.autoFight).toBe(true);
  UIManager.instance.hideUI(UI_ID_ROLE);
  for (let waited = 0; role.autoFight || role.heldFights; waited++) {
    expect(waited).toBeLessThan(200);
    await game.pass(1000);
  }
  await game.pass(3000);
  await game.tap('确定');
  await game.pass(2500);
  expect(role.autoFight).toBe(false);
  expect(game.toasts()).toContain('自动挑战先停下，赢了这一战就继续');
  expect(role.dungeonId).toBeGreaterThan(first + 1);
  expect(role.dungeonId).toEqual(game.player.dungeonId);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  const lost = role.dungeonId;
  for (const hero of heroes(game.player).values()) hero.level = 250;
  await game.tap('挑战首领');
  for (let waited = 0; role.dungeonId < lost + 2; waited++) {
    expect(waited).toBeLessThan(200);
    await game.pass(1000);
  }
});

test('automatic fights wait for a while before the boss of a city, and go on after he has fallen', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 79, level: 60 });
  for (const hero of heroes(game.player).values()) hero.level = 200;
  await game.restart();
  await game.tap('autoBtn');
  const passUntil = async (isSo: () => boolean) => {
    for (let waited = 0; !isSo(); waited++) {
      expect(waited).toBeLessThan(90);
      await game.pass(1000);
    }
  };
  const role = RoleData.instance;
  await passUntil(() => role.heldFights);
  expect(role.dungeonId).toBe(80);
  await game.pass(4000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  // The player touches something in the moment in which the fights go on.
  for (let waited = 0; !role.autoFight; waited++) {
    expect(waited).toBeLessThan(40);
    await game.pass(100);
  }
  await game.tap({ x: 320, y: 420 });
  await game.pass(5000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  await game.pass(3000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
  expect(role.autoFight).toBe(true);
  await passUntil(() => !!game.findAll(ShijieDTPanel1).length);
  expect(role.dungeonId).toBe(81);
  expect(role.autoFight).toBe(true);
  await game.tap(game.find(ShijieDTPanel1).btn);
  await passUntil(() => role.dungeonId > 81);
});

test('automatic fights do not disturb a busy player, and go on when the main screen is shown again', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  const sent = vi.spyOn(SocketService.instance, 'send');
  const fights = () => sent.mock.calls.filter(([request]) => request === RmList.WAR_BOSS).length;
  await game.tap('autoBtn');
  // The player taps the screen again and again, beside all buttons.
  for (let k = 0; k < 5; k++) {
    await game.tap({ x: 320, y: 420 });
    await game.pass(2500);
  }
  expect(fights()).toBe(0);
  expect(game.findAll(ShijieDTTip)).toHaveLength(1);
  await game.tap('主城');
  expect(role.autoFight).toBe(false);
  expect(role.heldFights).toBe(true);
  await game.pass(5000);
  expect(fights()).toBe(0);
  expect(game.findAll(ShijieDTTip)).toEqual([]);
  await game.open(SCENE_ID_MAIN);
  await game.pass(5000);
  expect(role.heldFights).toBe(false);
  expect(fights()).toBeGreaterThan(0);
});

test('a tap on the button during a pause lets automatic fights go on', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  await game.tap({ x: 320, y: 420 });
  role.autoFight = true;
  role.holdFights();
  await game.tap('autoBtn');
  expect(role.autoFight).toBe(true);
});

test('paused automatic fights show how long they wait, or what for', async () => {
  const game = await play({ account: 'day2' });
  const role = RoleData.instance;
  const { autoBtn } = game.find(MainScenePanel);
  await game.tap({ x: 320, y: 420 });
  role.autoFight = true;
  role.holdFights();
  await game.pass(700);
  expect(autoBtn.text).toBe('2秒后继续');
  await game.pass(4000);
  expect(role.autoFight).toBe(true);
  role.holdFights();
  Object.assign(role, { dungeonId: 21 });
  TargetData.instance.hasRewardId = 10;
  await game.pass(700);
  expect(autoBtn.text).toBe('先领奖励');
  await game.pass(9000);
  expect(role.autoFight).toBe(false);
});

test('automatic fights go on after the page was loaded again, unless the player has ended them', async () => {
  const game = await play({ account: 'veteran' });
  const isOn = () => RoleData.instance.autoFight;
  const after: boolean[] = [];
  for (let k = 0; k < 2; k++) {
    await game.tap('autoBtn');
    await game.restart();
    await game.pass(5000);
    after.push(isOn());
  }
  expect(after).toEqual([true, false]);
});

test('automatic fights wait while a newcomer is told what has opened, and then go on', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 37, level: 30 });
  for (const hero of heroes(game.player).values()) hero.level = 80;
  await game.restart();
  // The heroes of the campaign have joined already, as news would wait for them.
  TargetData.instance.hasRewardId = 30;
  const [role, told] = [RoleData.instance, FunOpenPanel.instance];
  GuideDefinition.instance.clearGuide();
  await game.tap('autoBtn');
  for (let waited = 0; !told.parent; waited++) {
    expect(waited).toBeLessThan(60);
    await game.pass(1000);
  }
  const stage = role.dungeonId;
  expect(role.autoFight).toBe(false);
  expect([38, 39]).toContain(stage);
  await game.pass(4000);
  expect(role.dungeonId).toBe(stage);
  while (told.parent) await game.tap(told);
  await game.pass(14_000);
  expect(role.dungeonId).toBeGreaterThan(stage);
});

test('automatic fights begin after the player has beaten a boss, until the player ends them', async () => {
  const game = await play({ account: 'day7' });
  for (const hero of heroes(game.player).values()) hero.level = 300;
  await game.restart();
  const role = RoleData.instance;
  const win = async () => {
    const stage = role.dungeonId;
    await game.tap('fireBtn');
    for (let waited = 0; role.dungeonId === stage || SceneManager.instance.nowSceneId !== SCENE_ID_MAIN; waited++) {
      expect(waited).toBeLessThan(120);
      await game.pass(1000);
    }
    return role.heldFights || role.autoFight;
  };
  expect(await win()).toBe(true);
  while (!role.autoFight) await game.pass(500);
  await game.tap('autoBtn');
  expect(await win()).toBe(false);
});
