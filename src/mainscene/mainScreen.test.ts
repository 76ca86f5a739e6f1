/*
 * Plays the main screen in a simulated game and checks its icons, rows of buttons, countdowns,
 * idle fight and the order of its news. A test starts with play(), puts its own features in place
 * with setFeatures or join, and writes straight into the shared data objects. After a plain
 * assignment it often raises an update counter or changes scenes, and lets simulated time pass,
 * before it reads the panel. Elements of the panel must therefore be read after the wait, not
 * before it.
 */
import { expect, test, vi } from 'vitest';
import { useAttempts } from '../../server/core/attempts';
import { timeAt } from '../../test/days';
import { type Game, play, takeErrors } from '../../test/game';
import { type BonusPeriod, HdAddData } from '../activity/periods/HdAddData';
import { HdAddDefinition } from '../activity/periods/tables';
import { TargetData } from '../activity/targets/TargetData';
import { WarData } from '../battle/WarData';
import { WarScene } from '../battle/WarScene';
import { Attempts } from '../config/attempts';
import { Periods } from '../config/periods';
import { SCENE_ID_HOME, SCENE_ID_MAIN, UI_ID_FORMATION } from '../core/constants';
import { type Feature, feature, features, setFeatures } from '../core/feature';
import { HongDianData } from '../core/redDots/HongDianData';
import { TimeUtil } from '../core/time/TimeUtil';
import { LoadManager } from '../core/ui/LoadManager';
import type { ButtonId, MainButton, Sign } from '../core/ui/places';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { hidePopPanel } from '../core/ui/UIPop';
import { HOUR } from '../engine/units';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';
import { ShownTab } from '../widgets/TabRender';
import { ShijieDTPanel1 } from './campaign/ShijieDTPanel1';
import { GuaJiPopTips } from './idle/GuaJiPopTips';
import { MainScenePanel } from './MainScenePanel';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';
import { FunOpenPanel } from './tutorial/FunOpenPanel';
import { GuideData } from './tutorial/GuideData';

/** Adds a feature, and updates the screen. If the feature brings icons, there are no others. */
async function join(game: Game, its: Feature): Promise<MainScenePanel> {
  // Icons of the other features are dropped so that a test can compare the whole list of icons.
  // Buttons and hooks of the others stay, and so do features from earlier calls of join.
  const others = features().map((feature) => (its.topIcons ? { ...feature, topIcons: undefined } : feature));
  // Setting the length empties the arrays in place, so whoever holds them sees the change, and
  // icons from the start of the game don't turn up in the comparison.
  for (const list of [TopIconData.instance.list, TopIconData.instance.list1]) if (its.topIcons) list.length = 0;
  setFeatures([feature(its), ...others]);
  HongDianData.instance.update++;
  await game.pass(200);
  return game.find(MainScenePanel);
}

/**
 * One text for each icon: its name, a "!" if its status isn't 0, and its time. The filter drops
 * what is empty, so an icon without sign and time is just "活动".
 */
const icons = (game: Game): string[] =>
  game
    .findAll(TopIconRender)
    .map(({ btn, data, time }) => [btn.text, data.status && '!', time.text].filter(Boolean).join(' '));

test('icons follow the signs and times of their features, and one that fails does not affect the others', async () => {
  const game = await play();
  // The time is in seconds: 93,000 are 1 day, 1 hour and 50 minutes, written as "1天1小时". Each
  // reading of left() takes one off, so the variable also shows whether anyone has asked.
  let [sign, left]: [Sign, number] = [1, 93_000];
  let looks = 0;
  const way = vi.fn();
  await join(game, {
    topIcons: {
      '1.3': { sign: () => sign, way, left: () => left-- },
      '0.1': {
        // askIcons calls each sign within guard. The failure leaves the status undefined, which
        // drops this icon alone and goes into the errors under the name "icon 0.1".
        sign() {
          throw new Error('broken');
        },
        way,
      },
      '0.4': { sign: () => (++looks ? 0 : 0), way: `1,${UI_ID_FORMATION},0` },
      // A function that isn't open has no icon.
      '0.7': { sign: () => 1, way, gate: 18 },
    },
  });
  // Icon 0.1 is missing because it failed, and 0.7 because its closed gate turns the sign into -1.
  // Icon 0.4 has the sign 0, which shows the icon without a mark.
  expect(icons(game)).toEqual(['活动', '冲榜 ! 1天1小时']);
  expect(takeErrors().join()).toContain('icon 0.1');
  left = 61;
  await game.pass(1000);
  // The last digit is left open, since it depends on how often left() has been read since it was
  // set to 61.
  expect(icons(game)[1]).toMatch(/^冲榜 ! 00:01:0\d$/);
  await game.tap('冲榜');
  expect(way).toHaveBeenCalledOnce();
  await game.tap('活动');
  expect(UIManager.instance.hasModule(UI_ID_FORMATION)).toBe(true);
  // Behind a window the times stand still, but they are right as soon as it has closed.
  left = 50;
  await game.pass(3000);
  // The value falls with each reading, so an unchanged 50 proves that nothing asked for the time
  // during these three seconds.
  expect(left).toBe(50);
  await game.open(SCENE_ID_MAIN);
  expect(icons(game)[1]).toMatch(/^冲榜 ! 00:00:(50|4\d)$/);

  // Ten changes need only one update.
  looks = 0;
  // -1 takes the icon away, unlike 0, which only takes away its mark.
  sign = -1;
  for (let k = 0; k < 10; k++) HongDianData.instance.refreshSoon();
  await game.pass(200);
  // The sign of icon 0.4 adds one to looks each time it is asked, so this counts the updates.
  expect(looks).toBe(1);
  expect(icons(game)).toEqual(['活动']);
  // The broken sign has failed again in the later updates, so there are new errors to take.
  takeErrors();
});

/**
 * Hidden buttons are left out of places(), so comparing with toEqual also proves that none of the
 * others in this list is visible.
 */
const ids = ['btn3', 'btn5', 'btn6', 'btn7', 'btn8', 'btn30', 'btn31', 'btn32', 'btn33', 'btn40'] as const;
/** Places of the buttons that stand in both rows. */
const places = (panel: MainScenePanel): Partial<Record<ButtonId, number>> =>
  Object.fromEntries(ids.filter((id) => panel[id].visible).map((id) => [id, panel[id].x]));

// Neighbours are 79 apart: 477, 398, 319 and so on to the left. In the last case btn33 takes 531
// and moves btn32 from there to 452 and btn30 to 373, and the background grows by the same 79,
// from 187 to 266.
test.each([
  [[19, 17], { btn3: 477, btn5: 398 }, 108],
  [[19, 31, 40, 43, 17, 18, 32], { btn3: 477, btn7: 398, btn40: 319, btn6: 240, btn5: 161, btn8: 82, btn31: 3 }, 108],
  [[79, 30], { btn32: 531, btn30: 452 }, 187],
  [[88, 79, 30], { btn33: 531, btn32: 452, btn30: 373 }, 266],
])('with the functions %j open, buttons close up to the right', async (open, expected, width) => {
  const game = await play();
  const buttons = Object.fromEntries(ids.map((id): [ButtonId, MainButton] => [id, { way: '' }]));
  // The usual answers about open functions are removed, so that only the list of the test case
  // decides.
  setFeatures(features().map((feature) => ({ ...feature, isOpen: undefined })));
  const panel = await join(game, { buttons, isOpen: (fun) => open.includes(fun) });
  expect(places(panel)).toEqual(expected);
  expect(panel.img.width).toEqual(width);
});

test('a button without a feature is hidden, and the last button has a red dot for those behind it', async () => {
  const game = await play();
  Object.assign(RoleData.instance, { dungeonId: 1100, level: 99 });
  // Leaves only the button of the line-up, and no icon with a sign.
  const only = { topIcons: undefined, buttons: undefined };
  // Spreading undefined adds nothing, so a feature without btn8 loses its buttons, while the one
  // that has btn8 gets all of its own back.
  setFeatures(
    features().map((feature) => ({ ...feature, ...only, ...(feature.buttons?.btn8 && { buttons: feature.buttons }) })),
  );
  // An empty feature adds nothing. The call is made for the update and the wait in join.
  const panel = await join(game, {});
  expect(places(panel)).toEqual({ btn5: 477, btn8: 398 });
  await game.tap('btn8');
  expect(UIManager.instance.hasModule(UI_ID_FORMATION)).toBe(true);
  expect(ShownTab.instance.curIdx).toBe(1);
  UIManager.instance.hideAll();

  let unread = 120;
  await join(game, {
    buttons: { btn32: { way: '', note: () => true }, btn9: { way: '', unread: () => unread, note: () => true } },
  });
  // btn0 opens the group with btn32, whose note is true, so it has to pass on the dot while the
  // group is closed.
  expect(panel.btn0.note.visible).toBe(true);
  // The note of btn9 is true as well, but the number of unread items takes precedence over the
  // dot. 120 is written as "99+".
  expect(panel.btn9.note.visible).toBe(false);
  expect(game.texts()).toContain('99+');
  unread = 0;
  // The feature from above is still in the list and reads the variable anew, so another update is
  // enough to replace the number with the dot.
  await join(game, {});
  expect(panel.btn9.note.visible).toBe(true);
  expect(game.texts()).not.toContain('99+');
  // A button that isn't open yet lights no dot.
  RoleData.instance.dungeonId = 150;
  // btn32 still answers true here, so btn0 can only go dark because closed buttons are skipped.
  await join(game, { buttons: { btn33: { way: '' } } });
  expect(panel.btn0.note.visible).toBe(false);
  await game.tap('btn0');
  expect(panel.group.visible).toBe(true);
  await game.tap({ x: 320, y: 600 });
  expect(panel.group.visible).toBe(false);
});

test('an arrow marks the button for life stars, or the way to it, while these cost less', async () => {
  const game = await play({ account: 'veteran' });
  const { grpBot, group } = game.find(MainScenePanel);
  // Tells whether the arrow is in the bottom bar and whether it is in the group that btn0 opens,
  // in this order.
  const arrows = async (addList: BonusPeriod[]) => {
    HdAddData.instance.addList = addList;
    HongDianData.instance.update++;
    await game.pass(200);
    return [grpBot, group].map((part) => !!part.getChildByLabel('bargain'));
  };
  const period = Object.assign(HdAddDefinition.instance.getVo(Periods.lifeStars), { endTime: Date.now() + HOUR });
  expect(await arrows([])).toEqual([false, false]);
  expect(await arrows([period])).toEqual([true, false]);
  await game.tap('btn0');
  // With the group open, the arrow moves from the bar to the button itself. There must not be two
  // at once.
  expect(await arrows([period])).toEqual([false, true]);
});

// Units are rounded down: 90,000 milliseconds are one and a half minutes and are written as one.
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
  // Time passes on all screens, and while the app sleeps. After that the server's time comes within half a minute.
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(2100);
  // Time is taken off in whole seconds, so 2,100 milliseconds lower the value by 2,000.
  expect(role.isGuajTime).toBe(wait - 2000);
  await game.away(wait);
  // Longer than the half minute within which the server's time arrives, so the button for the
  // fight must be back by then.
  await game.pass(32_000);
  expect(fireBtn.visible).toBe(true);
  expect(fireBtn0.visible).toBe(false);
});

test('a player whose level is too low for the next boss is told so, and no fight begins by itself', async () => {
  const game = await play();
  // The replaced method shows nothing that could cover the buttons, and records the level it was
  // given.
  const show = vi.spyOn(GuaJiPopTips.instance, 'show').mockReturnValue();
  const role = RoleData.instance;
  Object.assign(role, { dungeonId: 300, level: 3 });
  await game.tap(game.find(MainScenePanel).fireBtn);
  // The words above the button say what helps.
  hidePopPanel();
  await game.pass(500);
  await game.tap('autoBtn');
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_MAIN);
  expect(role.autoFight).toBe(false);
  expect(game.find(MainScenePanel).autoBtn.selected).toBe(false);
  expect(game.toasts()).toEqual(['主公等级不足', '主公等级不足']);
  // Both ways into the fight, the button and the automatic one, must name the level that the next
  // stage asks for.
  expect(show.mock.calls).toEqual([[role.nowBattleVo!.player_level], [role.nowBattleVo!.player_level]]);
});

test('the news of a new city come before everything else on the main screen', async () => {
  const game = await play();
  const mainShown = vi.fn();
  const targets = TargetData.instance;
  await join(game, { mainShown });
  // The news doesn't really appear, so nothing but the test resets areaChange.
  vi.spyOn(ShijieDTPanel1.instance, 'show').mockReturnValue();
  Object.assign(targets, { areaChange: true, dungeonChange: true });
  SceneManager.instance.showScene(SCENE_ID_HOME);
  // Leaving and coming back makes the screen go through its news again.
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  await game.pass(100);
  // While the news of the city is due, the hook is called with false, and dungeonChange must stay
  // set, or the change would be lost.
  expect(mainShown.mock.calls).toEqual([[false]]);
  expect(targets.dungeonChange).toBe(true);
  targets.areaChange = false;
  await game.pass(100);
  // The hook gets its second call, now with true, without another change of scene.
  expect(mainShown.mock.calls).toEqual([[false], [true]]);
  expect(targets.dungeonChange).toBe(false);
});

test('new functions are announced after the news of the city that was taken', async () => {
  const game = await play();
  const role = RoleData.instance;
  // Level and stage rise above what the tutorial has noted, which noteProgress takes as a reason
  // to announce functions.
  role.level = 60;
  SceneManager.instance.showScene(SCENE_ID_HOME);
  role.dungeonId = 121;
  TargetData.instance.areaChange = true;
  await game.open(SCENE_ID_MAIN);
  await game.pass(500);
  expect(game.findAll(ShijieDTPanel1)).toHaveLength(1);
  expect(game.findAll(FunOpenPanel)).toEqual([]);
  await game.tap('btn');
  // A quick tap doesn't close the news.
  await expect(game.tap('fireBtn')).rejects.toThrow("can't be reached");
  // Only after this wait has the tap on the news taken effect, and the new function can follow.
  await game.pass(4500);
  expect(game.findAll(ShijieDTPanel1)).toEqual([]);
  expect(game.find(FunOpenPanel).nameLb.text).toBe('风虎');
});

test('another scene ends the idle fight, and coming back begins it anew', async () => {
  const game = await play();
  const { grpMid, ground } = game.find(MainScenePanel);
  expect(WarScene.instance.parent).toEqual(grpMid);
  // Exactly one child means that the ground isn't added a second time.
  expect(ground.children).toHaveLength(1);
  expect(WarData.instance.warType).toBe(0);
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(500);
  expect(WarScene.instance.parent).toBeNull();
  // noteProgress returns at once while this is true. Resetting it lets the test see, by the value
  // below, that coming back has noted the progress again.
  GuideData.instance.updateBol = false;
  await game.open(SCENE_ID_MAIN);
  expect(WarScene.instance.parent).toEqual(grpMid);
  expect(GuideData.instance.updateBol).toBe(true);
});

test('two seconds after midnight, counts, red dots and countdowns are those of the new day', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 300, level: 60 });
  // All three attempts are used up on the server, so the count is 0 before midnight and 3 after
  // it.
  useAttempts(game.player, Attempts.boats, 3);
  vi.setSystemTime(timeAt('2026-01-15 23:59:50'));
  // The client has to start after the clock and the attempts were set, to receive both.
  await game.restart();
  const left = () => VipData.instance.getLastTime(Attempts.boats);
  await join(game, {
    topIcons: { '1.3': { sign: () => (left() ? 1 : 0), way: '', left: TimeUtil.getZeroTime, count: left } },
  });
  await game.pass(1000);
  expect(left()).toBe(0);
  expect(icons(game)[0]).toEqual(expect.stringMatching(/^冲榜 00:00:0\d$/));
  // An event that has just opened asks for its own state first.
  await game.pass(timeAt('2026-01-16 00:00') - Date.now() + 2000);
  expect(left()).toBe(3);
  expect(icons(game)[0]).toEqual(expect.stringMatching(/^冲榜 ! 23:59:5\d$/));
  expect(RoleData.instance.updateInfo).toBe(1);
});

test('the main screen shows no news before a window that is loading has opened', async () => {
  const game = await play();
  const mainShown = vi.fn();
  setFeatures([...features(), feature({ mainShown })]);
  SceneManager.instance.showScene(SCENE_ID_HOME);
  await game.pass(500);
  // Replacing the getter stands for a window that is still loading, without any real files.
  const isLoading = vi.spyOn(LoadManager.instance, 'isLoading', 'get').mockReturnValue(true);
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  await game.pass(1000);
  expect(mainShown).not.toHaveBeenCalled();
  isLoading.mockReturnValue(false);
  // Nothing signals that loading has ended, so the screen has to look again by itself within this
  // time.
  await game.pass(100);
  expect(mainShown).toHaveBeenCalledOnce();
});

// The cases lie on both sides of each limit: the finger is there from stage 3 up to and including
// stage 35.
test.each([
  [2, false],
  [3, true],
  [35, true],
  [36, false],
])('at stage %i, a finger points at the next fight: %s', async (stage, isPointed) => {
  // The stage is set before the game starts, so the first drawing of the screen already depends on
  // it.
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: stage }) });
  // Looked up anew on each call, since the finger can be removed in between.
  const finger = () => game.find(MainScenePanel).fireBtn.parent!.getChildByLabel('fightGuide');
  expect(!!finger()).toBe(isPointed);
  // A lesson has a finger of its own.
  GuideData.instance.isTrue = true;
  GuideData.instance.isTrueupdate++;
  await game.pass(100);
  expect(finger()).toBeFalsy();
});
