import { expect, test, vi } from 'vitest';
import { useAttempts } from '../../server/core/attempts';
import { did } from '../../server/core/deeds';
import { addHero, heroes, lineUp } from '../../server/player/heroes';
import { timeAt } from '../../test/days';
import { type Game, play, takeErrors } from '../../test/game';
import { CLAIMED, DAILY, UNDER_WAY } from '../activity/targets/rules';
import { TargetData } from '../activity/targets/TargetData';
import { WelfareData } from '../activity/welfare/WelfareData';
import { headOf, MonsterGroupDefinition, unitsOf } from '../battle/tables';
import { WarData } from '../battle/WarData';
import { WarScene } from '../battle/WarScene';
import { Attempts } from '../config/attempts';
import { Guides } from '../config/guides';
import { Halls } from '../config/halls';
import {
  CORE,
  SCENE_ID_HOME,
  SCENE_ID_MAIN,
  SCENE_ID_WAR,
  UI_ID_BACKPACK,
  UI_ID_EQUIP,
  UI_ID_FORMATION,
  UI_ID_RECRUIT,
  UI_ID_ROLE,
  UI_ID_TARGET,
  UI_ID_WELFARE,
} from '../core/constants';
import { askFeatures, type Feature, feature, features, setFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { HongDianData } from '../core/redDots/HongDianData';
import { TimeUtil } from '../core/time/TimeUtil';
import { LoadManager } from '../core/ui/LoadManager';
import type { ButtonId, MainButton, Sign } from '../core/ui/places';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { hidePopPanel } from '../core/ui/UIPop';
import type { Component } from '../engine/component';
import { walk } from '../engine/sight';
import { Stage } from '../engine/stage';
import { HOUR } from '../engine/units';
import { TowerData } from '../modes/tower/TowerData';
import { UnitDefinition } from '../player/hero/tables';
import { FormationOnEvent } from '../player/lineUp/FormationEvents';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';
import { Answered } from '../widgets/Answered';
import { Advice } from '../widgets/bestStep';
import { ShowRewardPanel } from '../widgets/dialogs/ShowRewardPanel';
import { RoleTip } from '../widgets/heroes/RoleTip';
import { ShownTab } from '../widgets/TabRender';
import { GuajiXQPanel } from './campaign/GuajiXQPanel';
import { ShijieDTPanel1 } from './campaign/ShijieDTPanel1';
import { ShijieDTTip } from './campaign/ShijieDTTip';
import { MainScenePanel } from './MainScenePanel';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';
import { FunOpenPanel } from './tutorial/FunOpenPanel';
import { GuideData } from './tutorial/GuideData';
import { GuideDefinition } from './tutorial/tables';

/** Adds a feature, and lets the screen look again. If the feature brings icons, there are no others. */
async function join(game: Game, its: Feature): Promise<MainScenePanel> {
  const others = features().map((feature) => (its.topIcons ? { ...feature, topIcons: undefined } : feature));
  for (const list of [TopIconData.instance.list, TopIconData.instance.list1]) if (its.topIcons) list.length = 0;
  setFeatures([feature(its), ...others]);
  HongDianData.instance.update++;
  await game.pass(200);
  return game.find(MainScenePanel);
}

const icons = (game: Game): string[] =>
  game
    .findAll(TopIconRender)
    .map(({ btn, data, time }) => [btn.text, data.status && '!', time.text].filter(Boolean).join(' '));

test('icons come, count and go as their features say; one that fails keeps no other away', async () => {
  const game = await play();
  let [sign, left]: [Sign, number] = [1, 90_000];
  let looks = 0;
  const way = vi.fn();
  await join(game, {
    topIcons: {
      '1.3': { sign: () => sign, way, left: () => left-- },
      '0.1': {
        sign() {
          throw new Error('broken');
        },
        way,
      },
      '0.4': { sign: () => (++looks ? 0 : 0), way: `1,${UI_ID_FORMATION},0` },
      // What isn't open has none.
      '0.7': { sign: () => 1, way, gate: 18 },
    },
  });
  expect(icons(game)).toEqual(['活动', '冲榜 ! 1天']);
  expect(takeErrors().join()).toContain('icon 0.1');
  left = 61;
  await game.pass(1000);
  expect(icons(game)[1]).toMatch(/^冲榜 ! 00:01:0\d$/);
  await game.tap('冲榜');
  expect(way).toHaveBeenCalledOnce();
  await game.tap('活动');
  expect(UIManager.instance.hasModule(UI_ID_FORMATION)).toBe(true);
  await game.open(SCENE_ID_MAIN);

  // Ten changes, one look.
  looks = 0;
  sign = -1;
  for (let k = 0; k < 10; k++) {
    HongDianData.instance.update++;
    await game.pass(100);
  }
  expect(looks).toBe(0);
  await game.pass(100);
  expect(looks).toBe(1);
  expect(icons(game)).toEqual(['活动']);
  takeErrors();
});

const ids = ['btn3', 'btn5', 'btn6', 'btn7', 'btn8', 'btn30', 'btn31', 'btn32', 'btn33', 'btn40'] as const;
/** Places of the buttons that stand in both rows. */
const places = (panel: MainScenePanel): Partial<Record<ButtonId, number>> =>
  Object.fromEntries(ids.filter((id) => panel[id].visible).map((id) => [id, panel[id].x]));

test('the functions that a won stage opens come one icon after the other, while the player looks', async () => {
  const game = await play();
  let hasWon = false;
  const late = { sign: (): Sign => (hasWon ? 0 : -1), way: '' };
  await join(game, { topIcons: { '0.1': { sign: () => 0, way: '' }, '0.2': late, '0.4': late } });
  const seen = () => game.findAll(TopIconRender).filter(({ alpha }) => alpha === 1).length;
  expect(seen()).toBe(1);
  const popup = new FunOpenPanel();
  Stage.instance.addChild(popup);
  hasWon = true;
  RoleData.instance.dungeonId++;
  await game.pass(2000);
  HongDianData.instance.update++;
  await game.pass(2000);
  expect(icons(game)).toHaveLength(3);
  expect(seen()).toBe(1);
  popup.removeFromParent();
  await game.pass(500);
  expect(seen()).toBe(2);
  await game.pass(500);
  expect(seen()).toBe(3);
});

test.each([
  [[19, 17], { btn3: 477, btn5: 398 }, 0],
  [[19, 31, 40, 43, 17, 18, 32], { btn3: 477, btn7: 398, btn40: 319, btn6: 240, btn5: 161, btn8: 82, btn31: 3 }, 0],
  [[79, 30], { btn32: 531, btn30: 452 }, 187],
  [[88, 79, 30], { btn33: 531, btn32: 452, btn30: 373 }, 266],
])('with functions %j open, buttons close up to the right', async (open, expected, width) => {
  const game = await play();
  const buttons = Object.fromEntries(ids.map((id): [ButtonId, MainButton] => [id, { way: '' }]));
  setFeatures(features().map((feature) => ({ ...feature, isOpen: undefined })));
  const panel = await join(game, { buttons, isOpen: (fun) => open.includes(fun) });
  expect(places(panel)).toEqual(expected);
  expect(panel.btn0.visible).toEqual(width > 0);
  expect(width && panel.img.width).toEqual(width);
});

test('a place that no feature fills is not there; what waits behind the last button lights it', async () => {
  const game = await play();
  Object.assign(RoleData.instance, { dungeonId: 1100, level: 99 });
  // Leaves only the button of the line-up, and no icon that calls.
  const only = { topIcons: undefined, buttons: undefined };
  setFeatures(
    features().map((feature) => ({ ...feature, ...only, ...(feature.buttons?.btn8 && { buttons: feature.buttons }) })),
  );
  const panel = await join(game, {});
  expect(places(panel)).toEqual({ btn5: 477, btn8: 398 });
  expect(panel.btn0.visible).toBe(false);
  await game.tap('btn8');
  expect(UIManager.instance.hasModule(UI_ID_FORMATION)).toBe(true);
  expect(ShownTab.instance.curIdx).toBe(1);
  UIManager.instance.hideAll();

  // Others, who go first, were answered today.
  const others = ['market', 'btn1', 'btn4', SCENE_ID_HOME, UI_ID_BACKPACK, UI_ID_EQUIP, UI_ID_RECRUIT, UI_ID_TARGET];
  for (const place of others) Answered.instance.add(place);
  let unread = 120;
  await join(game, {
    buttons: { btn32: { way: '', note: () => true }, btn9: { way: '', unread: () => unread, note: () => true } },
  });
  expect(panel.btn0.note.visible).toBe(true);
  expect(panel.btn9.note.visible).toBe(false);
  expect(game.texts()).toContain('99+');
  unread = 0;
  await join(game, {});
  expect(panel.btn9.note.visible).toBe(true);
  expect(game.texts()).not.toContain('99+');
  // What is still closed lights nothing.
  RoleData.instance.dungeonId = 150;
  await join(game, { buttons: { btn33: { way: '' } } });
  expect(panel.btn0.visible).toBe(true);
  expect(panel.btn0.note.visible).toBe(false);
  await game.tap('btn0');
  expect(panel.group.visible).toBe(true);
  await game.tap({ x: 320, y: 600 });
  expect(panel.group.visible).toBe(false);
});

test.each([
  [90_000, '1分钟'],
  [3_660_000, '1小时1分钟'],
  [25 * HOUR, '1天1小时'],
])('%d milliseconds before the next boss are written as %s', async (wait, words) => {
  const game = await play();
  const role = RoleData.instance;
  role.isGuajTime = wait;
  role.guajtimeUpdate++;
  const { fireBtn, fireBtn0, fireNum } = game.find(MainScenePanel);
  expect(fireBtn.visible).toBe(false);
  expect(fireBtn0.visible).toBe(true);
  expect(fireNum.text).toBe(`养精蓄锐\n${words}`);
  // Time passes wherever the player is, and while the app sleeps: the server tells it within half a minute.
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(2100);
  expect(role.isGuajTime).toBe(wait - 2000);
  await game.away(wait);
  await game.pass(32_000);
  expect(fireBtn.visible).toBe(true);
  expect(fireBtn0.visible).toBe(false);
});

test('a player whose level is too low for the next boss is told so, and no fight begins by itself', async () => {
  const game = await play();
  const showLowLevel = vi.fn();
  await join(game, { showLowLevel });
  const role = RoleData.instance;
  Object.assign(role, { dungeonId: 300, level: 3 });
  await game.tap(game.find(MainScenePanel).fireBtn);
  // What helps is told above it.
  hidePopPanel();
  await game.pass(500);
  await game.tap('autoBtn');
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_MAIN);
  expect(role.autoFight).toBe(false);
  expect(game.find(MainScenePanel).autoBtn.selected).toBe(false);
  expect(game.toasts()).toEqual(['主公等级不足', '主公等级不足']);
  expect(showLowLevel.mock.calls).toEqual([[role.nowBattleVo!.player_level], [role.nowBattleVo!.player_level]]);
});

test('fights go on by themselves until one is lost', async () => {
  const game = await play();
  const first = 71;
  Object.assign(game.player, { dungeonId: first, level: 60 });
  for (const hero of heroes(game.player).values()) hero.level = 120;
  await game.restart();
  const role = RoleData.instance;
  // An announcement has come before.
  role.guidePanelBol = true;
  await game.tap('autoBtn');
  expect(role.autoFight).toBe(true);
  // Nothing disturbs a player who opens a window, not even the fight that was just asked for.
  await game.open(UI_ID_ROLE);
  await game.pass(5000);
  const stage = role.dungeonId;
  await game.pass(10_000);
  expect(UIManager.instance.hasModule(UI_ID_ROLE)).toBe(true);
  expect(role.dungeonId).toEqual(stage);
  expect(role.autoFight).toBe(true);
  UIManager.instance.hideUI(UI_ID_ROLE);
  for (let waited = 0; !game.texts().some((text) => text.startsWith('约差')); waited++) {
    expect(waited).toBeLessThan(200);
    await game.pass(1000);
  }
  await game.tap('确定');
  await game.pass(500);
  expect(role.autoFight).toBe(false);
  expect(role.dungeonId).toBeGreaterThan(first + 1);
  expect(role.dungeonId).toEqual(game.player.dungeonId);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
});

test('others go by, but the boss of a city waits for the player a while; its fall is told of, and they go on', async () => {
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
  await game.pass(1000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  await game.pass(4000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
  expect(role.autoFight).toBe(true);
  await passUntil(() => !!game.findAll(ShijieDTPanel1).length);
  expect(role.dungeonId).toBe(81);
  expect(role.autoFight).toBe(true);
  await game.tap(game.find(ShijieDTPanel1).btn);
  await passUntil(() => role.dungeonId > 81);
});

test('a busy player is left in peace; fights that rest elsewhere go on where they were begun', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  const sent = vi.spyOn(SocketService.instance, 'send');
  const fights = () => sent.mock.calls.filter(([request]) => request === RmList.WAR_BOSS).length;
  await game.tap('autoBtn');
  // The finger comes down again and again, on nothing.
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

test('who taps a pause lets fights go on', async () => {
  const game = await play({ account: 'veteran' });
  const role = RoleData.instance;
  await game.tap({ x: 320, y: 420 });
  role.autoFight = true;
  role.holdFights();
  await game.tap('autoBtn');
  expect(role.autoFight).toBe(true);
});

test('fights that were held say how long they leave the player alone, or what they wait for', async () => {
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

test('a page that is loaded again goes on with fights that went by, unless the player has ended them', async () => {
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

test('fights that go by wait for a newcomer as soon as something opens, and go on behind the news', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 37, level: 30 });
  for (const hero of heroes(game.player).values()) hero.level = 80;
  await game.restart();
  // The heroes of the road have joined already: news would wait for that.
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

test('the task below the fight leads on, is claimed, and makes room for the next', async () => {
  const game = await play();
  const targets = TargetData.instance;
  const { taskName, list1 } = game.find(MainScenePanel);
  expect(taskName.text).toBe('青石镇第1关\n(还差1关)');
  game.player.dungeonId = 2;
  await game.restart();
  expect(game.find(MainScenePanel).taskName.text).toBe('青石镇第1关\n(领取)');
  const { gold } = RoleData.instance;
  const place = game.find(MainScenePanel).taskGroup.toGlobal({ x: 100, y: 30 });
  await game.tap('taskGroup');
  // A hasty one more doesn't lead away to the next task.
  await game.tap(place);
  const isAway = () => SceneManager.instance.nowSceneId === SCENE_ID_WAR;
  expect(isAway()).toBe(false);
  await game.pass(800);
  await game.tap(place);
  expect(isAway()).toBe(true);
  expect(TargetData.instance.guideTask?.taskId).toBe(2);
  expect(RoleData.instance.gold - gold).toBe(10);
  expect(TargetData.instance).not.toBe(targets);
  expect(list1.destroyed).toBe(false);
});

test('one tap takes the rewards of tasks that are done already, and a hasty one more takes none ahead', async () => {
  const game = await play();
  game.player.dungeonId = 4;
  await game.restart();
  const { taskGroup, taskName } = game.find(MainScenePanel);
  await game.tap(taskGroup);
  expect(taskName.text).toBe('青石镇第3关\n(领取)');
  await game.tap(taskGroup);
  expect(taskName.text).toBe('招募英雄1次\n(0/1)');
  await game.pass(1000);
  did(game.player, 'recruit');
  game.player.sendTold();
  await game.pass(1000);
  expect(taskName.text).toBe('招募英雄1次\n(领取)');
});

test('a player who has done all tasks reads what tomorrow brings, and is led there', async () => {
  const game = await play({ account: 'day14' });
  const { taskName } = game.find(MainScenePanel);
  const [targets, gifts] = [TargetData.instance, WelfareData.instance];
  gifts.signSet = [...gifts.signSet, gifts.giftIn(0)!.id];
  for (const task of targets.taskList) task.taskState = task.type === DAILY ? CLAIMED : UNDER_WAY;
  targets.taskUpdate++;
  const ofWeek = targets.taskList.find(({ taskState }) => taskState === UNDER_WAY)!;
  expect(taskName.text).toContain(ofWeek.name);
  for (const task of targets.taskList) task.taskState = CLAIMED;
  targets.taskUpdate++;
  expect(taskName.text).toBe('今天做完了\n明天签到有');
  await game.tap('taskGroup');
  expect(UIManager.instance.hasModule(UI_ID_WELFARE)).toBe(true);
  expect(game.texts()).toContain('明天');
});

test('below the map waits the next hero on the road whom the player lacks, nearer with every stage', async () => {
  const game = await play({ account: 'day7' });
  const { aimGroup, aimName, aimWay } = game.find(MainScenePanel);
  const away = () => Number.parseInt(aimWay.text, 10);
  const [name, before] = [aimName.text, away()];
  RoleData.instance.dungeonId++;
  expect(aimName.text).toBe(name);
  expect(away()).toBe(before - 1);
  await game.tap(aimGroup);
  expect(game.find(RoleTip).parent).toBeTruthy();

  const { heroId } = UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!;
  addHero(game.player, heroId);
  game.player.world.sendTold();
  await game.pass(1000);
  // The one behind is more than a city away: until then the next chest waits there.
  expect(aimName.text).not.toBe(name);
  expect(aimWay.text).toMatch(/^[1-5]关后到手$/);
});

test('who has signed today reads there, in turn with the road, what comes next', async () => {
  const game = await play({ account: 'day30' });
  const { aimName, aimWay } = game.find(MainScenePanel);
  const pages = async () => {
    const seen = new Set<string>();
    for (let k = 0; k < 14; k++) {
      await game.pass(1000);
      seen.add(`${aimName.text} ${aimWay.text}`);
    }
    return [...seen];
  };
  expect(await pages()).toHaveLength(1);
  const welfare = WelfareData.instance;
  welfare.signSet.push(welfare.giftIn(0)!.id);
  welfare.coming = { hall: Halls.yearBeast, days: 1 };
  expect(await pages()).toContainEqual('驱赶年兽 明天开始');
});

test('a boss who is too strong stands there with the evening on which he falls, once nothing is left to do today', async () => {
  const game = await play({ account: 'day14' });
  const { aimName, aimWay } = game.find(MainScenePanel);
  const role = RoleData.instance;
  const lackAfter = async (share: number) => {
    role.enough = Math.ceil(role.power * (1 + share));
    await game.pass(1000);
    return [aimName.text, aimWay.text];
  };
  const { myTower } = TowerData.instance;
  const proposed = () => askFeatures('tries')?.says;
  myTower!.level = 5;
  expect((await lackAfter(0.03))[1]).toMatch(/关后/);
  expect(proposed()).toBe('高塔第6层，打得过');
  // Floors that are far too high aren't proposed.
  // Growth that hardly counts against him makes way for it.
  await lackAfter(0.31);
  expect(game.find(MainScenePanel).stepName.text).toBe(proposed());
  myTower!.level = 190;
  expect(proposed()).toBe(undefined);

  const { list, list1 } = TopIconData.instance;
  const restAfter = async (share: number) => {
    await lackAfter(share);
    for (const icon of [...list, ...list1]) icon.status = 0;
    Advice.instance.tell(undefined);
    return [aimName.text, aimWay.text];
  };
  const foes = unitsOf(MonsterGroupDefinition.instance.find(role.nowBattleVo!.monster_id)!.group_config);
  expect(await restAfter(0.03)).toEqual([headOf(foes)!.name, '明晚就能赢']);
  expect((await restAfter(0.07))[1]).toBe('最多再等2晚');
  expect((await restAfter(0.3))[1]).toMatch(/关后/);
  await restAfter(0.03);
  Advice.instance.tell({ says: '', pic: '', gain: 1, way: '' });
  expect(aimWay.text).toMatch(/关后/);
  Advice.instance.tell(undefined);
  expect(aimWay.text).toBe('明晚就能赢');
  list.find(({ sells }) => !sells)!.status = 1;
  Advice.instance.tell(undefined);
  expect(aimWay.text).toMatch(/关后/);
});

test('where the map names that hero already, the next chest waits below it', async () => {
  const game = await play({ account: 'day28' });
  const { aimGroup, aimName, aimWay } = game.find(MainScenePanel);
  expect(aimWay.text).toMatch(/^[1-5]关后到手$/);
  const goods = aimName.text.split('x')[0];
  await game.tap(aimGroup);
  expect(game.find(ShowRewardPanel).parent).toBeTruthy();
  expect(game.texts()).toContain(goods);
});

test('one hand shows newcomers what to do next: a new hero, a reward, which lessons leave free, automatic fights, the fight', async () => {
  const game = await play();
  game.player.dungeonId = 11;
  await game.restart();
  const panel = game.find(MainScenePanel);
  const pointed = () => {
    const hand = [...walk(panel)].find(({ label }) => label === 'pointer');
    const parts = {
      map: game.find(GuajiXQPanel),
      task: panel.taskGroup,
      auto: panel.autoBtn,
      fight: panel.fireBtn,
    };
    const isOn = (part: Component) => !!hand && part.containsPoint(part.toLocal(hand.getGlobalPosition()));
    return Object.entries(parts).flatMap(([name, part]) => (isOn(part) ? name : []));
  };
  expect(pointed()).toEqual(['map']);
  const targets = TargetData.instance;
  targets.hasRewardId = 10;
  targets.update++;
  await game.pass(100);
  expect(pointed()).toEqual(['task']);
  const { gold } = RoleData.instance;
  GuideDefinition.instance.delGuide(Guides.firstDraw);
  GuideData.instance.begin(Guides.firstDraw);
  await game.tap('taskGroup');
  expect(RoleData.instance.gold).toBeGreaterThan(gold);
  expect(GuideData.instance.step?.step).toBe(1);
  expect(pointed()).toEqual([]);
  GuideData.instance.step = undefined;
  // One tap takes what several tasks have brought.
  await game.pass(2000);
  expect(pointed()).toEqual(['auto']);
  RoleData.instance.autoFight = true;
  RoleData.instance.endFights();
  expect(pointed()).toEqual(['fight']);
});

test('an empty place of the line-up calls before all else, and automatic fights wait until it is filled', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 16, level: 30 });
  for (const [place, heroId] of [1052, 1026].entries()) addHero(game.player, heroId, place ? 0 : 4);
  for (const hero of lineUp(game.player)) hero.level = 30;
  await game.restart();
  const role = RoleData.instance;
  TargetData.instance.hasRewardId = 10;
  const { stepName } = game.find(MainScenePanel);
  await game.pass(1000);
  expect(stepName.text).toBe('让小弦上阵');
  role.heldFights = true;
  await game.pass(5000);
  expect(role.autoFight).toBe(false);
  await game.tap('stepGroup');
  await game.pass(5000);
  expect(lineUp(game.player)).toHaveLength(5);
  expect(role.autoFight).toBe(true);
});

test('advice that was followed under a window is gone when the player is back', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 16, level: 30 });
  const { id: heroPid } = addHero(game.player, 1026);
  await game.restart();
  await game.pass(1000);
  const { stepGroup, stepName } = game.find(MainScenePanel);
  expect(stepName.text).toBe('让小弦上阵');
  await game.open(UI_ID_ROLE);
  MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid, toId: 4 }));
  await game.pass(1000);
  await game.tap('mainBtn');
  await game.pass(500);
  expect(stepGroup.visible && stepName.text).not.toBe('让小弦上阵');
});

test('automatic fights wait before a talk until a team has grown that could grow much', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 15, level: 30 });
  TargetData.instance.hasRewardId = 10;
  await game.restart();
  TargetData.instance.hasRewardId = 10;
  const role = RoleData.instance;
  const { autoBtn } = game.find(MainScenePanel);
  role.heldFights = true;
  await game.pass(5000);
  expect(autoBtn.text).toBe('先提升全队');
  await game.tap('stepGroup');
  await game.pass(1000);
  await game.tap({ x: 320, y: 40 });
  await game.pass(8000);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
});

test('news of a new city come before everything else', async () => {
  const game = await play();
  const mainShown = vi.fn();
  const targets = TargetData.instance;
  await join(game, { mainShown, showNewCity: () => true });
  Object.assign(targets, { areaChange: true, dungeonChange: true });
  SceneManager.instance.showScene(SCENE_ID_HOME);
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  await game.pass(100);
  expect(mainShown.mock.calls).toEqual([[false]]);
  expect(targets.dungeonChange).toBe(true);
  targets.areaChange = false;
  await game.pass(100);
  expect(mainShown.mock.calls).toEqual([[false], [true]]);
  expect(targets.dungeonChange).toBe(false);
});

test('functions that a stage opens are announced behind the news of the city that it took', async () => {
  const game = await play();
  const role = RoleData.instance;
  role.level = 60;
  SceneManager.instance.showScene(SCENE_ID_HOME);
  role.dungeonId = 121;
  TargetData.instance.areaChange = true;
  await game.open(SCENE_ID_MAIN);
  await game.pass(500);
  expect(game.findAll(ShijieDTPanel1)).toHaveLength(1);
  expect(game.findAll(FunOpenPanel)).toEqual([]);
  await game.tap('btn');
  // A quick tap doesn't skip it.
  await expect(game.tap('fireBtn')).rejects.toThrow("can't be reached");
  await game.pass(4500);
  expect(game.findAll(ShijieDTPanel1)).toEqual([]);
  expect(game.find(FunOpenPanel).nameLb.text).toBe('风虎');
});

test('another scene ends the idle fight, and coming back begins it anew', async () => {
  const game = await play();
  const { grpMid, ground } = game.find(MainScenePanel);
  expect(WarScene.instance.parent).toEqual(grpMid);
  expect(ground.children).toHaveLength(1);
  expect(WarData.instance.warType).toBe(0);
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(500);
  expect(WarScene.instance.parent).toBeNull();
  GuideData.instance.updateBol = false;
  await game.open(SCENE_ID_MAIN);
  expect(WarScene.instance.parent).toEqual(grpMid);
  expect(GuideData.instance.updateBol).toBe(true);
});

test('a second behind midnight, every count, dot and countdown is that of the new day', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 300, level: 60 });
  useAttempts(game.player, Attempts.boats, 3);
  vi.setSystemTime(timeAt('2026-01-15 23:59:50'));
  await game.restart();
  const left = () => VipData.instance.getLastTime(Attempts.boats);
  await join(game, {
    topIcons: { '1.3': { sign: () => (left() ? 1 : 0), way: '', left: TimeUtil.getZeroTime, count: left } },
  });
  await game.pass(1000);
  expect(left()).toBe(0);
  expect(icons(game)[0]).toEqual(expect.stringMatching(/^冲榜 00:00:0\d$/));
  await game.pass(timeAt('2026-01-16 00:00') - Date.now() + 1000);
  expect(left()).toBe(3);
  expect(icons(game)[0]).toEqual(expect.stringMatching(/^冲榜 ! 23:59:5\d$/));
  expect(RoleData.instance.updateInfo).toBe(1);
});

test('a window that is about to open comes before the rest of the main screen', async () => {
  const game = await play();
  const mainShown = vi.fn();
  setFeatures([...features(), feature({ mainShown })]);
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(500);
  const isLoading = vi.spyOn(LoadManager.instance, 'isLoading', 'get').mockReturnValue(true);
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  await game.pass(1000);
  expect(mainShown).not.toHaveBeenCalled();
  isLoading.mockReturnValue(false);
  await game.pass(100);
  expect(mainShown).toHaveBeenCalledOnce();
});
