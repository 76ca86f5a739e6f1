import { type Graphics, Point } from 'pixi.js';
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { HDZaiXianData } from '../../activity/online/HDZaiXianData';
import { TargetData } from '../../activity/targets/TargetData';
import {
  SCENE_ID_HOME,
  SCENE_ID_MAIN,
  SCENE_ID_WAR,
  UI_ID_BACKPACK,
  UI_ID_EQUIP,
  UI_ID_SHENMISHOP,
  UI_ID_TARGET,
  UI_ID_VIP,
} from '../../core/constants';
import { feature, features, setFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SoundManager } from '../../core/sound/SoundManager';
import { Scene } from '../../core/ui/Scene';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { RoleData } from '../../player/RoleData';
import { LordDefinition } from '../../player/tables';
import { Module } from '../../widgets/Module';
import { TopUi1Module } from '../../widgets/TopUi1Module';
import { BottomUiModule } from './BottomUiModule';
import { TopUiModule } from './TopUiModule';

/**
 * A window with a title and nothing else, enough for opening, closing and the glow.
 */
class Plain extends Module {
  override title = 'wz_json.03';
}
class Empty extends Scene {}

let game: Game;
const hasWindow = (id: string) => UIManager.instance.hasModule(id);

beforeEach(async () => {
  game = await play();
  const view = () => new Plain();
  const scene = { view: () => new Empty(), topBar: true, bottomBar: true };
  const mine = feature({
    windows: { [UI_ID_BACKPACK]: { view }, [UI_ID_EQUIP]: { view }, [UI_ID_VIP]: { view } },
    scenes: { [SCENE_ID_HOME]: { ...scene, topBar: false }, [SCENE_ID_WAR]: { ...scene, bottomBar: false } },
  });
  setFeatures([mine, ...features()]);
  // High enough for the gates of the windows used here. A later test lowers it to 1 to find a
  // closed one.
  RoleData.instance.dungeonId = 300;
});

test('a button opens its window in place of another one, glows meanwhile, and closes the window again', async () => {
  const shown = () => {
    const { bagBtn, equipBtn } = game.find(BottomUiModule);
    return [hasWindow(UI_ID_BACKPACK), hasWindow(UI_ID_EQUIP), bagBtn.selected, equipBtn.selected];
  };
  // Any tab but the first would do. The 0 expected below then proves that the button itself chose
  // the first tab.
  Module.curIdx = 3;
  await game.tap('bagBtn');
  expect([Module.curIdx, ...shown()]).toEqual([0, true, false, true, false]);
  await game.tap('equipBtn');
  expect(shown()).toEqual([false, true, false, true]);
  // The back button closes the window, the next tap opens it and the last one closes it. If the
  // back button had failed, the two taps would leave the window open.
  await game.tap('backBtn');
  await game.tap('equipBtn');
  await game.tap('equipBtn');
  expect(shown()).toEqual([false, false, false, false]);
});

test('the first button leads to the city and back, and says so if the city is not open', async () => {
  // Fighting on its own is switched on first, so that the way to the city can be seen to end it.
  Object.assign(RoleData.instance, { level: 99, autoFight: true });
  await game.tap(game.find(BottomUiModule).fireBtn);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_HOME);
  expect(RoleData.instance.autoFight).toBe(false);
  await game.tap('mainBtn');
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  // Takes away each feature that offers the city. The gate still lets the player through, but
  // there is no scene to show, so the player stays and reads a message.
  setFeatures(features().filter(({ scenes }) => !scenes?.[SCENE_ID_HOME]));
  await game.tap(game.find(BottomUiModule).fireBtn);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_MAIN);
  expect(game.toasts()).toEqual(['这项功能还没有开放。']);
});

test('a button whose window is not open yet says what opens it', async () => {
  RoleData.instance.dungeonId = 1;
  await game.tap('targetBtn');
  expect(hasWindow(UI_ID_TARGET)).toBe(false);
  expect(game.toasts()).toHaveLength(1);
});

// Each row names one reason for a dot and a function that brings it about. The functions run
// inside the test, after all reasons have been cleared.
test.each<[name: string, waits: () => void]>([
  ['an achievement or the office', () => Object.assign(TargetData.instance, { canNote: true })],
  ['a reward for time', () => Object.assign(HDZaiXianData.instance, { time: 300 })],
  ['a chest', () => Object.assign(TargetData.instance, { type: 3, active: 1000 })],
  ['a task of the day', () => finishTask(1)],
  ['a task of the week', () => finishTask(2)],
])('the button for targets has a red dot for %s', (_, waits) => {
  const { note } = game.find(BottomUiModule).targetBtn;
  setFeatures([...features(), feature({ windows: { [UI_ID_TARGET]: { view: () => new Plain() } } })]);
  const targets = TargetData.instance;
  // Setting the length empties the two lists in place, so whoever holds them sees them empty too.
  targets.taskList.length = targets.achieveList.length = 0;
  Object.assign(targets, {
    isPrepared: false,
    ordered: undefined,
    canNote: false,
    canNote3: false,
    canNote4: false,
    type: 0,
    active: 0,
  });
  // Raising the counter makes the bar ask the window again. The dot has to be off here, or the
  // check after waits would prove nothing.
  HongDianData.instance.update++;
  expect(note.visible).toBe(false);
  waits();
  HongDianData.instance.update++;
  expect(note.visible).toBe(true);
  // Without its window, a button has no dot.
  setFeatures(features().filter(({ windows }) => !windows?.[UI_ID_TARGET]));
  HongDianData.instance.update++;
  expect(note.visible).toBe(false);
});

/**
 * The table above may use this constant before its line, because its functions are called when the
 * tests run, and by then the whole module has been loaded.
 */
const finishTask = (kind: number) => {
  TargetData.instance.initTask();
  // A dot for a task needs one with state 2. The kind tells tasks of the day (1) from those of the
  // week (2).
  TargetData.instance.taskList.find(({ type }) => type === kind)!.taskState = 2;
};

test('the shown gold rolls to its new amount, on the bar and in a window', async () => {
  RoleData.instance.gold = 1000;
  await game.pass(600);
  const { gold } = game.find(TopUiModule);
  expect(gold.text).toBe('1000');
  RoleData.instance.gold = 3000;
  // Short enough to catch the number on its way, so it has to lie strictly between the old and the
  // new amount.
  await game.pass(200);
  expect(Number(gold.text)).toBeGreaterThan(1000);
  expect(Number(gold.text)).toBeLessThan(3000);
  await game.tap('bagBtn');
  await game.pass(500);
  expect(gold.text).toBe('3000');
  expect(game.find(TopUi1Module).gold.text).toBe('3000');
});

test.each([
  [0, 100],
  [0.001, 100],
  [0.01, 75.6],
  [0.5, 56],
  [0.9999, 36.1],
])('with %d of a level gained, the empty ring covers %d percent of the circle', async (share, percent) => {
  const role = RoleData.instance;
  role.level = 50;
  // Rounded up to a whole number of points.
  role.exp = Math.ceil(LordDefinition.instance.find(50)!.exp * share);
  const cover = game.find(TopUiModule).hp.mask as Graphics | null;
  // Tests one of 1000 directions, at its middle and 45 from the centre, which is inside the
  // sector's radius of 50. Sine for x and minus cosine for y make direction 0 point to the top and
  // the next ones run clockwise. Without a mask each direction counts as covered.
  const covers = (k: number) => {
    const angle = ((k + 0.5) * 2 * Math.PI) / 1000;
    return !cover || cover.containsPoint(new Point(50 + 45 * Math.sin(angle), 50 - 45 * Math.cos(angle)));
  };
  // The sector begins at the top, so the last covered direction gives its size. If that is number
  // 559, 560 are covered, which is 56 percent.
  const covered = Array.from({ length: 1000 }, (_, k) => covers(k)).lastIndexOf(true) + 1;
  // With 0 digits the result may differ by less than 0.5, which leaves room for rounding.
  expect(covered / 10).toBeCloseTo(percent, 0);
});

// Level 9 is the last with the dot at 171. Levels 15 and 16 show that the number in the badge's
// name isn't always the level.
test.each([
  [9, '213_json.213_9', 171],
  [15, '213_json.213_15', 181],
  [16, '213_json.213_30', 181],
])('VIP level %d has its own badge', async (vip, badge, x) => {
  RoleData.instance.vip = vip;
  const bar = game.find(TopUiModule);
  expect(bar.vip.up).toEqual(badge);
  expect(bar.vipDot.x).toEqual(x);
});

test('a second quick tap on the way home does not switch the sound off', async () => {
  const { soundBtn } = game.find(TopUiModule);
  await game.pass(3000);
  await game.tap('bagBtn');
  await game.tap('mainBtn');
  // This tap goes to the place and not to the button, as a finger would that taps twice. After the
  // pause below, the same button works again.
  await game.tap(game.placeOf(soundBtn)!);
  expect(SoundManager.instance.bgState).toBe(true);
  await game.pass(1500);
  await game.tap(soundBtn);
  expect(SoundManager.instance.bgState).toBe(false);
});

test('buttons of the top bar do nothing during a fight', async () => {
  await game.pass(3000);
  await game.tap('soundBtn');
  expect(SoundManager.instance.bgState).toBe(false);
  // The sound button worked before the fight and is hidden in it. The button for gold stays but
  // opens nothing until the main screen is back.
  await game.open(SCENE_ID_WAR);
  expect(game.find(TopUiModule).soundBtn.visible).toBe(false);
  await game.tap('addBtn');
  expect(hasWindow(UI_ID_VIP)).toBe(false);
  await game.open(SCENE_ID_MAIN);
  await game.tap('addBtn');
  expect(hasWindow(UI_ID_VIP)).toBe(true);
});

test('the top bar shows star coins again after the player has left the mystery shop', async () => {
  // Two different amounts, so that the text tells which of the two coins the label shows.
  Object.assign(RoleData.instance, { dragon_coin: 7, xingbi: 8 });
  const coins = () => game.find(TopUi1Module).copper.text;
  // Each way out of the shop is tried in turn, and a failed check names the way. The backpack is
  // opened afterwards because its bar is the one that has to show xingbi again.
  for (const way of ['backBtn', 'mainBtn', 'bagBtn']) {
    await game.open(UI_ID_SHENMISHOP);
    expect(coins(), way).toBe('7');
    await game.tap(way);
    await game.open(UI_ID_BACKPACK);
    expect(coins(), way).toBe('8');
  }
});
