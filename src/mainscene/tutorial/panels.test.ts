/*
 * Plays the tutorial's talks, lessons and announcements in a running game and checks what the
 * player sees, what can be tapped and which state is left. Each test first starts a game, then
 * sets a group, a step or the player's progress directly on the shared data. After that it lets
 * time pass or taps, and reads the panels back. Waiting times are often checked from both sides:
 * once shortly before something must happen, and once shortly after.
 */
import { expect, test, vi } from 'vitest';
import { tunedText } from '../../../server/core/tables';
import { type Game, play } from '../../../test/game';
import { TargetData } from '../../activity/targets/TargetData';
import { WarData } from '../../battle/WarData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { Tuning } from '../../config/tuning';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_BACKPACK } from '../../core/constants';
import { Lesson } from '../../core/lessons';
import { Main } from '../../core/startup/Main';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { Stage } from '../../engine/stage';
import { RoleData } from '../../player/RoleData';
import { BattleDefinition } from '../campaign/tables';
import { noteProgress } from '../progress';
import { FunOpenPanel } from './FunOpenPanel';
import { GuideData } from './GuideData';
import { GuidePanel1 } from './GuidePanel1';
import { GuidePanel2 } from './GuidePanel2';
import { showGuide } from './lessons';
import { NewGiftPanel } from './NewGiftPanel';
import { GuideDefinition } from './tables';

const isOpen = (id: string) => UIManager.instance.hasModule(id);
/**
 * Starts a group as if the player had never seen it. The done marks are cleared first, so the
 * outcome doesn't depend on the progress that the player brings along.
 */
const begin = (group: number) => {
  GuideDefinition.instance.delGuide(group);
  GuideData.instance.guideId = group;
  GuideData.instance.playGuide(group);
};
/**
 * Words of the talk, or undefined once its background is hidden. The label may still hold the last
 * line then, so its text alone wouldn't tell that the talk is over.
 */
const words = () => {
  const { bg, content } = GuidePanel1.instance;
  return bg.visible ? content.text : undefined;
};

test('a lesson begins with a talk, and then only the light lets taps through', async () => {
  const game = await play();
  begin(Guides.firstFight);
  expect(words()).toBe('三十座城请客，有把椅子空了一百年。');
  await game.tap('content');
  expect(words()).toBe('客人不齐，谁也不动筷子。有怪！先打！');
  // Without another tap the last line is still there after 4 seconds and gone after 6, so the talk
  // ends by itself in between.
  await game.pass(4000);
  expect(words()).toBe('客人不齐，谁也不动筷子。有怪！先打！');
  await game.pass(2000);
  expect(words()).toBeUndefined();

  // A tap by name is refused because something covers the button. A tap by place is carried out,
  // so here only the closed backpack proves that it had no effect.
  await expect(game.tap('bagBtn')).rejects.toThrow("can't be reached");
  await game.tap({ x: 270, y: 1080 });
  expect(isOpen(UI_ID_BACKPACK)).toBe(false);
  await game.tap('fireBtn');
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
  expect(GuideData.instance.step).toBeUndefined();
});

// The rows stand for an extra height of 200. Kind 1 moves the target by all of it, to 700, kind 2
// by half of it, to 600, and kind 0 leaves it at 500.
test.each([
  [0, 500],
  [1, 700],
  [2, 600],
])('on a longer screen, a target of kind %d at height 500 is lit at height %d', async (screen, y) => {
  await play({ height: 1336 });
  const step = GuideDefinition.instance.getGuide(Guides.firstFight)!;
  // The step is changed in place in the table. Without a talk the light is laid out at once,
  // around the middle (320, 500) with a size of 100 by 80.
  Object.assign(step, { xy: '320;500', xy_size: '100;80', screen, story_id: 0 });
  GuidePanel1.instance.play(step);
  const { bg1, bg2, bg4, bg5 } = GuidePanel1.instance;
  // The dark parts must meet the edges of the light. It reaches from 320 - 50 = 270 to 320 + 50 =
  // 370 across, and 40 up and down from its middle. The lowest part takes the rest of the screen:
  // for y = 700 it begins at 740 and is 1336 - 740 = 596 high.
  expect(bg1.height).toEqual(y - 40);
  expect(bg2.width).toBe(270);
  expect(bg2.height).toBe(80);
  expect(bg4.x).toBe(370);
  expect(bg5.y).toEqual(y + 40);
  expect(bg5.height).toEqual(1296 - y);
});

test('the opening fight ends on the main screen, and the app is told', async () => {
  const game = await play();
  const told = vi.spyOn(Main, 'sendToApp');
  // The battle is paused beforehand, so that the check below shows that the end of the animation
  // lets it go on.
  Object.assign(WarData.instance, { pause: true });
  const step = GuideDefinition.instance.getGuide(Guides.firstFight)!;
  GuidePanel1.instance.play(Object.assign(step, { group: 1, step: 8, animation: 'guide_1' }));
  await game.pass(5000);
  expect(told).toHaveBeenCalledWith('passPoint_1');
  expect(WarData.instance.pause).toBe(false);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
});

test('players can skip a later lesson after five seconds, and at once from its second step on', async () => {
  const game = await play();
  const { btn } = GuidePanel1.instance;
  begin(Guides.firstFight);
  await game.pass(6000);
  expect(btn.visible).toBe(false);
  // From this stage on the lesson can be skipped. The button is still hidden after 4.8 seconds and
  // there after 5.2, which encloses the five seconds.
  RoleData.instance.dungeonId = 7;
  begin(137);
  await game.pass(4800);
  expect(btn.visible).toBe(false);
  await game.pass(400);
  expect(btn.visible).toBe(true);
  // Ends the first step. The button must stay without a new wait.
  GuideData.instance.isGuideStart(137, 1, Lesson.ends);
  expect(btn.visible).toBe(true);
  // Skipping marks the whole group as done, including steps that were not played yet.
  await game.tap('跳过');
  expect(GuidePanel1.instance.parent).toBeNull();
  expect(GuideData.instance.guideId).toBe(0);
  expect(GuideDefinition.instance.isGuideComplete(137)).toBe(true);
});

test('the fight waits until its heroes have talked', async () => {
  const game = await play();
  const war = WarData.instance;
  Object.assign(war, { pause: true, duihuaNum: 1, pauseChange: 0 });
  GuidePanel2.instance.play(BattleDefinition.instance.getVo(40)!);
  const said: string[] = [];
  // The tap is the last part of each round, so a line is noted before the tap replaces it. The tap
  // on the fourth line ends the pause and with it the loop.
  for (; war.pause; await game.tap('content')) said.push(GuidePanel2.instance.content.text);
  expect(said).toHaveLength(4);
  expect(said[0]).toBe('又请客？又没请我？掀了！');
  expect(GuidePanel2.instance.parent).toBeNull();
  expect(war.pauseChange).toBe(1);
});

/** Brings the player to the main screen after a new stage or level. Returns whether that opens anything. */
async function reach(game: Game, progress: { dungeonId?: number; level?: number }): Promise<boolean> {
  // Both flags are cleared first, so that the returned value speaks of this progress alone and not
  // of an earlier announcement.
  Object.assign(RoleData.instance, progress, { guidePanelBol: false });
  GuideData.instance.updateBol = false;
  noteProgress();
  await game.pass(100);
  return RoleData.instance.guidePanelBol;
}

test('new functions are announced one after the other, and those with a lesson come last', async () => {
  const game = await play();
  // With no lesson done, the group that belongs to the second function can still begin at the end.
  GuideDefinition.instance.clearGuide();
  expect(await reach(game, { dungeonId: 2 })).toBe(false);
  expect(FunOpenPanel.instance.parent).toBeNull();
  const [told, taught] = [16, 32].map((id) => FunDefinition.instance.find(id)!);
  // Both functions get the same condition, so one new stage opens them together and their order
  // can be seen.
  told.condition = taught.condition;
  TargetData.instance.hasRewardId = 80;
  expect(await reach(game, { dungeonId: 83 })).toBe(true);
  const panel = FunOpenPanel.instance;
  expect(panel.nameLb.text).toBe(told.name);
  await game.pass(8000);
  await game.tap({ x: 320, y: 900 });
  expect(panel.parent).toBeNull();
  await game.pass(600);
  expect(panel.nameLb.text).toEqual(taught.name);
  expect(panel.parent).toEqual(Stage.instance);
  // Nobody taps this time: the second announcement closes by itself within 5.2 seconds, and its
  // lesson begins within another second.
  await game.pass(5200);
  expect(panel.parent).toBeNull();
  await game.pass(1000);
  expect(GuideData.instance.guideId).toBe(124);
  expect(GuideData.instance.step?.step).toBe(1);
  // Reaching another level in the window isn't announced again.
  expect(await reach(game, { level: 9 })).toBe(false);
});

test('a new player is shown the welcome gift once, and then the first lesson begins', async () => {
  const game = await play({ learns: true });
  const gift = NewGiftPanel.instance;
  expect(!!gift.parent).toBe(true);
  // The lesson waits as long as the gift is open.
  expect(GuideData.instance.step).toBeUndefined();
  expect(gift.list.cells.length).toBe(getRewards(tunedText(Tuning.welcomeGift)).length);
  await game.pass(400);
  await game.tap({ x: 320, y: 900 });
  expect(!!gift.parent).toBe(false);
  expect(GuideData.instance.guideId).toBe(101);
  // With no step under way the guide is asked for again. It must neither bring the gift back nor
  // go on to another group.
  GuideData.instance.step = undefined;
  showGuide();
  expect(!!gift.parent).toBe(false);
  expect(GuideData.instance.guideId).toBe(101);
  expect(RoleData.instance.copper).toBe(5000);
});
