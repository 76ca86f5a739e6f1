/*
 * Plays the campaign's screens in a simulated game: the map of a city, the map of the world, the
 * small map on the main screen, the news of a taken city and the sign of automatic fights. Each
 * test gets a new game, brings the player to a stage, taps or drags as a player would, and reads
 * the result from the open panels and the shared data. Client and server hold the player
 * separately, so the helpers change both. The last test needs no screen and checks the computed
 * places of the stages.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { TargetData } from '../../activity/targets/TargetData';
import { WarData } from '../../battle/WarData';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_COUNTRYALL, UI_ID_GUAJIXIANGQ } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { GgzjRwPanel } from '../../widgets/modes/GgzjRwPanel';
import { isLarge, placesOf, smallPlacesOf } from './cityPaths';
import { GuaJiRwPanel } from './GuaJiRwPanel';
import { GuaJiXQData } from './GuaJiXQData';
import { GuaJiXQModule } from './GuaJiXQModule';
import { GuaJiXQRender } from './GuaJiXQRender';
import { GuajiXQPanel } from './GuajiXQPanel';
import { STAGES } from './rules';
import { ShijieDTModule, ShijieDTRender } from './ShijieDTModule';
import { ShijieDTPanel1 } from './ShijieDTPanel1';
import { ShijieDTTip } from './ShijieDTTip';

let game: Game;
beforeEach(async () => {
  game = await play();
  for (const one of [game.player, RoleData.instance]) Object.assign(one, { dungeonId: 60, level: 60 });
});

/** Brings the player to a stage, on the client and on the server. */
async function reach(stage: number, level = 60): Promise<void> {
  Object.assign(game.player, { dungeonId: stage, level });
  Object.assign(RoleData.instance, { dungeonId: stage, level });
  await game.open(UI_ID_GUAJIXIANGQ);
}
const isOpen = (id: string) => UIManager.instance.hasModule(id);
const map = () => game.find(GuaJiXQModule);
/**
 * The result is undefined once a chest has been claimed, in spite of the `!`. The first test
 * relies on this.
 */
const bubbleOf = (stage: number) => game.findAll(GuaJiXQRender).find(({ data }) => data.id === stage)!;
/**
 * Eight flags, one for each fifth of the forty stages.
 */
const flags = () => Array.from({ length: 8 }, (_, k) => map()[`zhan${k}`]).filter(({ visible }) => visible).length;

test('the map of a city shows which stages are won, and which chests can be claimed', async () => {
  // Standing at stage 13 means that stages 1 to 12 are won, so the chests of 5 and 10 are due.
  await reach(13);
  const { nameLb, idxLb, bar, img9, img12, img13, img14 } = map();
  expect(nameLb.text).toBe('青石镇');
  expect(idxLb.text).toBe('青石镇 第13关');
  expect(bar.text).toBe('13/40');
  expect(bar.value).toBe(13);
  // Image k shows stage k + 1. Stage 10 is large and won (5), stages 13 and 14 are small and open
  // (8), and stage 15 is large and open (6).
  expect([img9, img12, img13, img14].map(({ source }) => source)).toEqual(
    [5, 8, 8, 6].map((picture) => `257_json.257_${picture}`),
  );
  expect(game.findAll(GuaJiXQRender).map(({ data }) => data.id)).toEqual([5, 10, 15, 20, 25, 30, 35, 40]);
  // A flag takes the place of each chest that was claimed.
  for (const [k, stage] of [5, 10].entries()) {
    expect(map().chest.visible).toBe(true);
    await game.tap(bubbleOf(stage));
    expect(game.findAll(ShowRwPanel)).toHaveLength(1);
    await game.tap('btn1');
    expect(bubbleOf(stage)).toBeUndefined();
    expect(flags()).toBe(k + 1);
  }
  expect(GuaJiXQData.instance.lingrewards).toEqual([5, 10]);
  expect(map().chest.visible).toBe(false);
  // A later reward is only shown.
  await game.tap(bubbleOf(20));
  // Stage 20 isn't won yet, so a tap previews the contents and claims nothing.
  expect(game.find(GgzjRwPanel).title.text).toBe('宝箱奖励');
  await game.tap('sureBtn');
  expect(game.findAll(ShowRwPanel)).toEqual([]);
  await game.tap('group1');
  expect(game.find(GuaJiRwPanel).goodsName.text).toBe(map().gnen.text);
});

test('a city reward can be claimed after its stage is won, and then the next one is shown', async () => {
  // The reward of stage 10 needs that stage won, so the player has to stand at 11 at least.
  await reach(11);
  expect(map().note0.text).toContain('青石镇第10关');
  await game.tap('drawBtn');
  expect(TargetData.instance.hasRewardId).toBe(10);
  expect(game.texts()).toContain('小弦');
  await game.tap('btn1');
  expect(map().note0.text).toContain('第15关');
  // The next reward belongs to stage 15, which isn't won, so there is nothing to draw.
  expect(map().drawBtn.visible).toBe(false);
});

test('a reward at the last stage of a city names the boss of that stage', async () => {
  // Set before the map opens, so that the map starts from the reward after stage 20.
  TargetData.instance.hasRewardId = 20;
  await reach(21);
  expect(map().note0.text).toBe('青石镇掀桌野猪\n得 翠羽');
});

test('the map can be turned back to the first city, and no further than the player has come', async () => {
  // Stage 81 is the first of the third city, as each city has forty. That gives two cities to turn
  // back to.
  await reach(81);
  // An arrow is only there if it leads somewhere.
  const page = () => [map().nameLb.text, map().leftBtn.visible, map().rightBtn.visible];
  const pages = [page()];
  for (const button of ['leftBtn', 'leftBtn', 'rightBtn']) {
    await game.tap(button);
    pages.push(page());
  }
  expect(pages).toEqual([
    ['鹿鸣林', true, false],
    ['竹溪村', true, true],
    ['青石镇', false, true],
    ['竹溪村', true, true],
  ]);
  // A drag to the left leads back, one to the right leads on.
  await game.drag({ x: 500, y: 460 }, { x: 200, y: 460 });
  expect(map().nameLb.text).toBe('青石镇');
  await game.drag({ x: 200, y: 460 }, { x: 500, y: 460 });
  expect(map().nameLb.text).toBe('竹溪村');
  // The player stands in the third city, so the second one shows no figure to tap.
  expect(map().call.visible).toBe(false);
});

test('a tap on the figure starts the fight, or says that the player’s level is too low', async () => {
  // Level 5 is too low for stage 120. The tap must open the hint and leave the scene as it is.
  await reach(120, 5);
  await game.tap('call');
  expect(game.find(GetFromPanel).title.text).toBe('等级不足');
  expect(SceneManager.instance.nowSceneId).toBe('2');
  game.find(GetFromPanel).hide();
  // The level is raised on both sides, and the same tap now leads into the fight.
  RoleData.instance.level = game.player.level = 60;
  await game.tap('call');
  expect(WarData.instance.warType).toBe(1);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
});

test('after the last stage the map shows everything as won, and no foe', async () => {
  // Stage 1200 is the last of the thirtieth city, 30 times 40. Here the bar must show 40 rather
  // than 39, although the player still stands at this stage.
  await reach(1200);
  const { bar, here, group, group1 } = map();
  expect(bar.text).toBe('40/40');
  expect(bar.value).toBe(40);
  expect(here.visible).toBe(false);
  expect(group1.visible).toBe(false);
  TargetData.instance.hasRewardId = 1199;
  // Raising the counter tells the open map that the data has changed.
  TargetData.instance.update++;
  expect(group.visible).toBe(true);
});

test('the map of the world leads to every city that was reached', async () => {
  await reach(81);
  await game.tap('btn');
  const world = game.find(ShijieDTModule);
  expect(world.nameLb.text).toBe('鹿鸣林');
  expect(world.city2.visible).toBe(true);
  expect(world.city3.visible).toBe(false);
  const [first, , third, fourth] = game.findAll(ShijieDTRender);
  // The third city is reached but not taken: its last stage is 120, and the player is at 81.
  expect([first, third, fourth].map(({ flag }) => flag.visible)).toEqual([true, false, false]);
  // A tap on a city opens that city, whereas the back button further down returns to the player's
  // own.
  await game.tap(world.city0);
  expect(isOpen(UI_ID_COUNTRYALL)).toBe(false);
  expect(map().nameLb.text).toBe('青石镇');
  await game.tap('btn');
  await game.tap('backBtn');
  expect(map().nameLb.text).toBe('鹿鸣林');
});

test('the news of a taken city come once, and the figure on the map of the world walks on', async () => {
  const targets = TargetData.instance;
  // Automatic fights have gone further meanwhile.
  await reach(43);
  // The markup in the name must come out as plain text, which shows that the panel escapes it.
  RoleData.instance.nickName = '<b>阿笋</b>';
  // Three cases: the map is closed, it is open until the figure arrives, or it is closed during
  // the walk.
  for (const [isOnMap, closesMap] of [
    [false, false],
    [true, false],
    [true, true],
  ]) {
    await game.open(isOnMap ? UI_ID_COUNTRYALL : '2');
    targets.areaChange = true;
    // Opened once more after the flag is set, so that the figure waits in the city before.
    if (isOnMap) await game.open(UI_ID_COUNTRYALL);
    ShijieDTPanel1.instance.show();
    expect(game.find(ShijieDTPanel1).lb.text).toBe('恭喜<b>阿笋</b>攻占青石镇');
    await game.tap('btn');
    await game.pass(1000);
    expect(game.texts()).toContain('竹溪村');
    await game.pass(2000);
    // The announcement runs for 2802 ms, so it is over after these 3000. Without the map the flag
    // is cleared at that point. With it, the walk of 1000 ms has just begun and still holds the
    // flag.
    expect(targets.areaChange).toBe(isOnMap);
    if (closesMap) UIManager.instance.hideUI(UI_ID_COUNTRYALL);
    else await game.pass(1000);
    expect(targets.areaChange).toBe(false);
  }
});

test('the small map follows the player, and shows a chest that can be claimed', async () => {
  const { player } = game;
  await reach(6);
  await game.open(SCENE_ID_MAIN);
  const small = game.find(GuajiXQPanel);
  const chest = () => !!small.getChildByLabel('smallBox');
  const marker = () => small.road.getChildByLabel('GuajiDian')!.position;
  // Index 5 is stage 6, a small place, which gives the marker the shift of 3 and -12.
  const [x, y] = smallPlacesOf(1)[5];
  expect(chest()).toBe(true);
  expect(marker().x - x).toBe(3);
  expect(marker().y - y).toBe(-12);
  expect(small.img4.source).toBe('257_json.257_9');
  await game.tap(small);
  await game.tap(bubbleOf(5));
  await game.open(SCENE_ID_MAIN);
  expect(chest()).toBe(false);
  // The stage changes with no panel opened again, so the marker has to follow the data by itself.
  player.dungeonId = RoleData.instance.dungeonId = 7;
  expect(marker().x).toBe(smallPlacesOf(1)[6][0] + 3);
  // The only chest to claim is that of the last stage. The server tells of it when the map opens.
  TargetData.instance.hasRewardId = 10;
  player.dungeonId = RoleData.instance.dungeonId = 11;
  await game.pass(100);
  expect(chest()).toBe(false);
  await game.tap(small);
  expect(chest()).toBe(true);
});

test('a tap on the sign of automatic fights ends them', async () => {
  RoleData.instance.dungeonId = game.player.dungeonId = 42;
  ShijieDTTip.instance.show();
  await game.pass(800);
  RoleData.instance.autoFight = true;
  await game.tap(game.find(ShijieDTTip).btn);
  expect(RoleData.instance.autoFight).toBe(false);
  expect(game.findAll(ShijieDTTip)).toEqual([]);
});

test('the stages of every page lie apart, within its map', () => {
  for (let page = 1; page <= 8; page++) {
    const places = placesOf(page);
    expect(places).toHaveLength(STAGES);
    for (const [k, [x, y]] of places.entries()) {
      expect([x >= 28, x <= 600, y >= 239, y <= 673]).not.toContain(false);
      // The distance of a place to itself would be 0, so 99 stands in for it and doesn't become
      // the smallest.
      const nearest = Math.min(...places.map(([px, py], i) => (i === k ? 99 : Math.hypot(px - x, py - y))));
      expect(nearest).toBeGreaterThan(isLarge(k) ? 38 : 36);
    }
  }
  // The first map begins with fixed places, which the curve must not replace.
  expect(placesOf(1).slice(0, 5)).toEqual([
    [231, 646],
    [191, 641],
    [174, 603],
    [163, 562],
    [142, 506],
  ]);
});
