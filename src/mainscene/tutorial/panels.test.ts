import { Text } from 'pixi.js';
import { expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { tunedText } from '../../../server/core/tables';
import { addHero, lineUp } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { TargetAchievePanel } from '../../activity/targets/TargetAchievePanel';
import { TargetData } from '../../activity/targets/TargetData';
import { WarData } from '../../battle/WarData';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { Tuning } from '../../config/tuning';
import { MovieClip } from '../../core/anim/MovieClip';
import {
  SCENE_ID_HOME,
  SCENE_ID_MAIN,
  SCENE_ID_WAR,
  UI_ID_ARENA,
  UI_ID_BACKPACK,
  UI_ID_BOSS,
  UI_ID_MAIN_SKILL,
  UI_ID_RECRUIT,
  UI_ID_ROLE,
} from '../../core/constants';
import { Lesson } from '../../core/lessons';
import { WayOut } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { boxOf, covered } from '../../engine/box';
import { framesOf, isShown, walk } from '../../engine/sight';
import { Stage } from '../../engine/stage';
import { BossData } from '../../modes/bosses/BossData';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { RecruitDrinkPanel } from '../../player/recruit/RecruitDrinkPanel';
import { TAVERN } from '../../player/recruit/rules';
import { PromptPanel } from '../../widgets/bags/PromptPanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ItemCell } from '../../widgets/goods/itemCells';
import { BottomUiModule } from '../bars/BottomUiModule';
import { BattleDefinition } from '../campaign/tables';
import { MainScenePanel } from '../MainScenePanel';
import { noteProgress } from '../progress';
import { areaOf } from './aims';
import { FunOpenPanel } from './FunOpenPanel';
import { GuideData } from './GuideData';
import { GuideHint } from './GuideHint';
import { GuidePanel1 } from './GuidePanel1';
import { GuidePanel2 } from './GuidePanel2';
import { Hand } from './Hand';
import { pointOut, showGuide } from './lessons';
import { NewGiftPanel } from './NewGiftPanel';
import { GuideDefinition } from './tables';

const isOpen = (id: string) => UIManager.instance.hasModule(id);
const handShown = () => [...walk(GuideHint.instance)].find((part) => part instanceof MovieClip && isShown(part));
const begin = (group: number) => {
  GuideDefinition.instance.delGuide(group);
  GuideData.instance.guideId = group;
  GuideData.instance.playGuide(group);
};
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
  await game.pass(8000);
  expect(words()).toBe('客人不齐，谁也不动筷子。有怪！先打！');
  await game.pass(1500);
  expect(words()).toBeUndefined();

  await expect(game.tap('bagBtn')).rejects.toThrow("can't be reached");
  await game.tap({ x: 270, y: 1080 });
  expect(isOpen(UI_ID_BACKPACK)).toBe(false);
  await game.tap('fireBtn');
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
  expect(GuideData.instance.step).toBeUndefined();
});

test('the hand covers no words of the main screen, whatever it points at', async () => {
  const game = await play({ account: 'day7' });
  await game.pass(1500);
  const hand = Stage.instance.addChild(new Hand(0.6));
  const words = framesOf((part) => part instanceof Text && !!part.text);
  const { btn5, btn8, btn31, fireBtn, taskGroup } = game.find(MainScenePanel);
  const { targetBtn, bagBtn, recruitBtn } = game.find(BottomUiModule);
  const hidden = [btn5, btn8, btn31, fireBtn, taskGroup, targetBtn, bagBtn, recruitBtn].map((part) => {
    hand.tap(areaOf(part));
    const clip = hand.children.find((child) => child instanceof MovieClip)!;
    return covered(boxOf(clip.getBounds().rectangle), words);
  });
  expect(hidden).toEqual(hidden.map(() => 0));
});

test('the hand in a window hides behind popups, and the lesson ends when the player goes home', async () => {
  const game = await play({ account: 'day2' });
  for (const hero of lineUp(game.player)) hero.stages = 0;
  grant(game.player, some({ advancePill: 1000 }));
  await game.restart();
  await game.open(UI_ID_ROLE);
  begin(Guides.breakthrough);
  GuideData.instance.completeGuide(undefined, Guides.breakthrough, 1);
  await game.pass(1100);
  const isPointing = () => !!handShown();
  expect(isPointing()).toBe(true);
  ShowRwPanel.instance.show('[gold:-1:100]');
  await game.pass(1100);
  expect(isPointing()).toBe(false);
  ShowRwPanel.instance.hide();
  await game.tap('bagBtn');
  expect(isOpen(UI_ID_BACKPACK)).toBe(true);
  expect(GuideData.instance.step?.step).toBe(2);
  await game.tap('backBtn');
  await game.pass(1100);
  expect(GuideData.instance.step?.step).toBeUndefined();
});

test('a player who closes the popup of a lesson is shown the way there again', async () => {
  const game = await play({ account: 'day2' });
  grant(game.player, some({ liqueur: 30 }));
  game.player.sendTold();
  await game.open(UI_ID_RECRUIT);
  await game.tap('酒馆');
  begin(Guides.tavern);
  GuideData.instance.completeGuide(undefined, Guides.tavern, 2);
  const pointed = async () => {
    await game.pass(1100);
    const at = handShown()?.getGlobalPosition();
    return at && [at.x, at.y];
  };
  const toDrink = await pointed();
  expect(toDrink).toBeTruthy();
  const { bubble } = GuideHint.instance;
  expect(bubble.visible).toBe(true);
  const said = bubble.getBounds().rectangle;
  const { closeness } = game.find(RecruitDrinkPanel);
  expect(said.intersects(closeness.getBounds().rectangle)).toBe(false);
  await game.tap('敬酒');
  const toUse = await pointed();
  expect(toUse).not.toEqual(toDrink);
  PromptPanel.instance.hide();
  expect(await pointed()).toEqual(toDrink);
  await game.tap('敬酒');
  expect(await pointed()).toEqual(toUse);
});

test('the hand disappears together with its target, and skips the steps that the player has found alone', async () => {
  const game = await play({ account: 'day2' });
  const guide = GuideData.instance;
  const isPointing = async () => {
    await game.pass(1100);
    return !!handShown();
  };
  // The player closes the chest before the hand has come.
  begin(Guides.idle);
  guide.completeGuide(undefined, Guides.idle, 1);
  expect(await isPointing()).toBe(false);
  await game.pass(5000);
  expect(guide.step?.group).not.toBe(Guides.idle);

  // The player has found the bosses in another way than the hand has shown.
  guide.waiting.add(Guides.soloBosses);
  begin(Guides.soloBosses);
  expect(await isPointing()).toBe(true);
  await game.open(UI_ID_BOSS);
  expect(guide.step).toMatchObject({ group: Guides.soloBosses, step: 3 });
  expect(await isPointing()).toBe(true);
  // The player has fought all bosses that are there.
  for (const boss of BossData.instance.bosslist) boss.num = 0;
  expect(await isPointing()).toBe(false);
  expect(guide.step?.group).not.toBe(Guides.soloBosses);
});

test('the lesson about achievements opens their tab', async () => {
  const game = await play({ account: 'day2' });
  begin(Guides.dailyTasks);
  expect(TargetData.instance.canNote3).toBe(true);
  await game.tap('targetBtn');
  expect(game.findAll(TargetAchievePanel)).toHaveLength(1);
});

test("the words of companions on the main screen do not cover the stage's name", async () => {
  const game = await play();
  game.player.dungeonId = 2;
  await game.restart();
  begin(Guides.firstTask);
  GuideData.instance.completeGuide(undefined, Guides.firstTask, 1);
  await game.pass(1500);
  const { bubble, words } = GuideHint.instance;
  expect(words.text).toContain('领奖');
  const { count0 } = game.find(MainScenePanel);
  expect(bubble.getBounds().rectangle.intersects(count0.getBounds().rectangle)).toBe(false);
});

test('only the popup on top tells how to close it', async () => {
  const game = await play({ account: 'day2' });
  const ways = () =>
    [...walk(Stage.instance)].filter((part) => part instanceof WayOut && part.renderable && isShown(part)).length;
  NewGiftPanel.instance.show();
  await game.pass(500);
  for (let times = 0; times < 2; times++) {
    await game.tap(game.find(ItemCell));
    await game.pass(1000);
    expect(ShowRewardPanel.instance.parent).toBe(Stage.instance);
    expect(ways()).toBe(1);
    await game.tap('确定');
    await game.pass(1000);
    expect(NewGiftPanel.instance.parent).toBe(Stage.instance);
    expect(ways()).toBe(1);
  }
});

test('a lesson that begins on the main screen waits while the player is in the city', async () => {
  const game = await play({ account: 'day2' });
  grant(game.player, some({ liqueur: 30 }));
  game.player.sendTold();
  await game.pass(200);
  begin(Guides.tavern);
  await game.open(SCENE_ID_HOME);
  await game.pass(1500);
  expect(GuideData.instance.step?.step).toBe(1);
  expect(!!handShown()).toBe(false);
});

test('a hand points at a new function, and the first visit there starts its lesson', async () => {
  const game = await play({ account: 'day2' });
  const guide = GuideData.instance;
  GuideDefinition.instance.delGuide(Guides.beasts);
  guide.begun.delete(Guides.beasts);
  guide.waiting.add(Guides.beasts);
  const hand = () => !!handShown();
  pointOut();
  await game.pass(1000);
  expect(hand()).toBe(true);
  expect(GuideHint.instance.words.text).toContain('圣兽');
  await game.tap('bagBtn');
  await game.pass(1000);
  expect(hand()).toBe(false);
  await game.tap('backBtn');
  // The player has seen the hand, so it can point at other things.
  await game.pass(20_000);
  expect(guide.step).toBeUndefined();
  const taught: (number | undefined)[] = [];
  for (let visit = 0; visit < 2; visit++) {
    await game.open(UI_ID_MAIN_SKILL);
    await game.pass(1000);
    taught.push(guide.step?.step);
    await game.tap('backBtn');
    await game.pass(1500);
  }
  expect(taught).toEqual([2, undefined]);
});

test('a lesson can be skipped after several taps beside its light', async () => {
  const game = await play();
  begin(Guides.firstFight);
  while (words()) await game.tap('content');
  const { btn } = GuidePanel1.instance;
  expect(btn.visible).toBe(false);
  for (let taps = 0; taps < 4; taps++) await game.tap({ x: 270, y: 1080 });
  await game.tap(btn);
  expect(GuideData.instance.step).toBeUndefined();
});

test.each([
  [0, 500],
  [1, 700],
  [2, 600],
])('on a longer screen, a target of kind %d at height 500 is lit at height %d', async (screen, y) => {
  await play({ height: 1336 });
  const step = GuideDefinition.instance.getGuide(Guides.firstFight)!;
  Object.assign(step, { xy: '320;500', xy_size: '100;80', screen, story_id: 0 });
  GuidePanel1.instance.play(step);
  const { bg1, bg2, bg4, bg5 } = GuidePanel1.instance;
  expect(bg1.height).toEqual(y - 40);
  expect(bg2.width).toBe(270);
  expect(bg2.height).toBe(80);
  expect(bg4.x).toBe(370);
  expect(bg5.y).toEqual(y + 40);
  expect(bg5.height).toEqual(1296 - y);
});

test('players can skip a later lesson after five seconds, and at once from its second step on', async () => {
  const game = await play();
  const { btn } = GuidePanel1.instance;
  begin(Guides.firstFight);
  await game.pass(6000);
  expect(btn.visible).toBe(false);
  RoleData.instance.dungeonId = 7;
  for (const step of GuideDefinition.instance.getAll(137)) step.xy_size = '100;80';
  begin(137);
  await game.pass(4800);
  expect(btn.visible).toBe(false);
  await game.pass(400);
  expect(btn.visible).toBe(true);
  GuideData.instance.isGuideStart(137, 1, Lesson.ends);
  expect(btn.visible).toBe(true);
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
  for (; war.pause; await game.tap('content')) said.push(GuidePanel2.instance.content.text);
  expect(said).toHaveLength(4);
  expect(said[0]).toBe('又请客？又没请我？掀了！');
  expect(GuidePanel2.instance.parent).toBeNull();
  expect(war.pauseChange).toBe(1);
});

test('a foe who is already one of the player’s heroes explains that in the talk', async () => {
  const game = await play();
  const begin = () => {
    Object.assign(WarData.instance, { pause: true, duihuaNum: 1 });
    GuidePanel2.instance.play(BattleDefinition.instance.getVo(20)!);
    return GuidePanel2.instance.content.text;
  };
  const usual = begin();
  addHero(game.player, 1009);
  await game.restart();
  expect(begin()).toContain('桌上');
  await game.tap('content');
  expect(GuidePanel2.instance.content.text).toBe(usual);
  await game.tap('content');
  expect(GuidePanel2.instance.content.text).toBe('前面七个是谁？');
});

/** Brings the player to the main screen after a new stage or level. Returns whether that opens anything. */
async function reach(game: Game, progress: { dungeonId?: number; level?: number }): Promise<boolean> {
  Object.assign(RoleData.instance, progress, { guidePanelBol: false });
  GuideData.instance.updateBol = false;
  noteProgress();
  await game.pass(100);
  return RoleData.instance.guidePanelBol;
}

test('new functions are announced one after the other, and those with a lesson come last', async () => {
  const game = await play();
  GuideDefinition.instance.clearGuide();
  GuideData.instance.begun.clear();
  expect(await reach(game, { dungeonId: 2 })).toBe(false);
  expect(FunOpenPanel.instance.parent).toBeNull();
  // This function's window doesn't exist.
  FunDefinition.instance.find(54)!.guide = '1,999';
  expect(await reach(game, { dungeonId: 8 })).toBe(false);

  const [told, taught] = [16, 32].map((id) => FunDefinition.instance.find(id)!);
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
  await game.pass(5200);
  expect(panel.parent).toBeNull();
  await game.pass(1000);
  expect(GuideData.instance.guideId).toBe(124);
  expect(GuideData.instance.step?.step).toBe(1);
  // Reaching another level in the window isn't announced again.
  expect(await reach(game, { level: 9 })).toBe(false);
});

test('a lesson counts as done if the player has found its window alone', async () => {
  const game = await play({ account: 'veteran' });
  const table = GuideDefinition.instance;
  table.clearGuide();
  ShowRwPanel.instance.show('[copper:-1:1]');
  await game.tap('btn1');
  await game.open(UI_ID_ARENA);
  expect(table.isGuideComplete(110)).toBe(false);
  expect(table.isGuideComplete(123)).toBe(true);
});

test('functions that open during automatic fights are announced when these have ended', async () => {
  const game = await play();
  const role = RoleData.instance;
  role.autoFight = true;
  for (const dungeonId of [43, 44, 53]) expect(await reach(game, { dungeonId })).toBe(false);
  expect(FunOpenPanel.instance.parent).toBeNull();
  role.autoFight = false;
  const told: string[] = [];
  for (await game.pass(1500); FunOpenPanel.instance.parent; await game.pass(600)) {
    told.push(FunOpenPanel.instance.nameLb.text);
    await game.tap({ x: 320, y: 900 });
    await game.open(SCENE_ID_MAIN);
  }
  expect(told).toEqual(['英雄升星', '神秘商店']);
});

test('a new player is shown the welcome gift once, and then the first lesson begins', async () => {
  const game = await play({ learns: true });
  const gift = NewGiftPanel.instance;
  expect(!!gift.parent).toBe(true);
  expect(GuideData.instance.step).toBeUndefined();
  expect(gift.list.cells.length).toBe(getRewards(tunedText(Tuning.welcomeGift)).length);
  await game.tap({ x: 320, y: 900 });
  expect(!!gift.parent).toBe(false);
  expect(GuideData.instance.guideId).toBe(101);
  GuideData.instance.step = undefined;
  showGuide();
  expect(!!gift.parent).toBe(false);
  expect(GuideData.instance.guideId).toBe(101);
  expect(RoleData.instance.copper).toBe(5000);
});

test('the lesson for the first draw accepts any free draw', async () => {
  const game = await play();
  begin(Guides.firstDraw);
  await game.tap('recruitBtn');
  await game.pass(1000);
  const freeDraws = () => RecruitData.instance.list.filter(({ type, time }) => type !== TAVERN && time <= 0).length;
  expect(freeDraws()).toBe(2);
  await game.tap('普通招募');
  expect(GuideData.instance.step?.step).toBe(2);
  await game.tap('免费招募');
  await game.pass(8000);
  expect(freeDraws()).toBe(1);
  expect(GuideData.instance.step).toBeUndefined();
});

test.each([
  ['automatic fights', Guides.autoFight],
  ['a button of the lower bar', Guides.dailyTasks],
])('the words about %s do not cover the stage and its buttons', async (_, group) => {
  const game = await play({ account: 'day2' });
  begin(group);
  await game.pass(1500);
  const { bubble } = GuideHint.instance;
  expect(bubble.visible).toBe(true);
  const { fireBtn, stageName, autoBtn } = game.find(MainScenePanel);
  for (const part of [fireBtn, stageName, autoBtn])
    expect(bubble.getBounds().bottom).toBeLessThan(part.getBounds().top);
});
