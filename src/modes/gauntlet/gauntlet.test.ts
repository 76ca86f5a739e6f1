/*
 * Plays the gauntlet through the client together with the server's player data, from taps on the
 * window to the goods and heroes gained. Tests begin with the 'veteran' account, whose next fight
 * is 238 in the eighth chapter. Most go through start(), and then let game time pass with
 * game.pass() or until(). The last two skip the building, as they are about a slow answer and
 * faulty answers.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { heroes, lineUp } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { Items } from '../../config/items';
import { RedDots } from '../../config/redDots';
import { SCENE_ID_HOME, UI_ID_GGZJBATTLE } from '../../core/constants';
import { HongDianData } from '../../core/redDots/HongDianData';
import { RecruitDrawPanel } from '../../player/recruit/RecruitDrawPanel';
import { VipData } from '../../shop/vip/VipData';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { TowerTip } from '../../widgets/modes/FightChain';
import { GgzjRwPanel } from '../../widgets/modes/GgzjRwPanel';
import { follow } from '../../widgets/visit';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleModule } from './GgzjBattleModule';
import { GgzjBattleRender } from './GgzjBattleRender';
import { GgzjBattleRender1 } from './GgzjBattleRender1';
import { GgzjSaoDangPanle, GgzjSaoDangRender } from './GgzjSaoDangPanle';

/** Opens the window from its building. Three fights are left in the eighth chapter. */
async function start(): Promise<Game> {
  // The wait after the tap gives the window time to open and the answer time to arrive before a
  // test looks for cells.
  const game = await play({ account: 'veteran' });
  await game.open(SCENE_ID_HOME);
  await game.tap('expeditionBtn');
  await game.pass(1500);
  return game;
}
const gauntlet = () => GgzjBattleData.instance;
/**
 * The label must be among the cells of the chapter on show. Otherwise the result is undefined
 * despite the assertion, and the test fails at its first use.
 */
const fightAt = (game: Game, label: string) =>
  game.findAll(GgzjBattleRender1).find(({ nameLb }) => nameLb.text === label)!;

/** Starts the next fight. */
async function fight(game: Game): Promise<void> {
  // The next fight is the cell whose id equals the current level, so this needs a chapter with a
  // fight left; at level 0 no cell would be meant.
  await game.tap(game.findAll(GgzjBattleRender1).find(({ data }) => data.id === gauntlet().level)!);
  await game.tap('挑战');
}
async function until(game: Game, isTrue: () => boolean): Promise<void> {
  // Gives up after 200 steps of 100, which is 20000 ms, without throwing. The expectations after
  // the call have to notice that the state was not reached. The extra 300 ms let the views catch
  // up with the data.
  for (let k = 0; k < 200 && !isTrue(); k++) await game.pass(100);
  await game.pass(300);
}

test('automatic fights win a chapter of the gauntlet, and its hero joins the player', async () => {
  const game = await start();
  const window = game.find(GgzjBattleModule);
  expect(window.nameLb.text).toBe('第八章 闯关');
  expect(window.chestLb.text).toBe('通关后领取');
  expect(gauntlet().level).toBe(238);
  // Ticks the box for automatic fights. It must be done before the first fight, so that its
  // victory leads on to the next.
  await game.tap(window.istrue);
  await fight(game);
  expect(game.findAll(WarResult)).toHaveLength(1);
  await until(game, () => gauntlet().level === 239);
  // The countdown to the next automatic fight is running, with the tip that can stop it.
  expect(window.cdLb.text).toBe('2s');
  expect(game.findAll(TowerTip)).toHaveLength(1);
  // The following fights start by themselves, until the chapter is over.
  await until(game, () => gauntlet().level === 0);
  // Level 0 means that no fight of the chapter is left, so the chest can be claimed and the
  // countdown is gone.
  expect(window.chestLb.text).toBe('可领取');
  expect(window.cdLb.visible).toBe(false);
  expect(game.findAll(TowerTip)).toEqual([]);
  // Finishing the chapter ends the chain but leaves the player's choice of automatic fights on.
  expect(window.istrue.selected).toBe(true);
  expect(HongDianData.instance.getState(RedDots.gauntletChest)).toBe(true);

  // Taken before the chest is opened, so the difference below is exactly the hero gained from it.
  const { size } = heroes(game.player);
  await game.tap(window.chest);
  await game.pass(3000);
  expect(heroes(game.player).size - size).toBe(1);
  expect(game.findAll(RecruitDrawPanel)).toHaveLength(1);
  await game.tap('确定');
  expect(window.chestLb.text).toBe('已领取');
  // Claiming the chest doesn't move on to the next chapter; that takes the tap on onward.
  expect(gauntlet().chapterId).toBe(8);
  expect(HongDianData.instance.getState(RedDots.gauntletChest)).toBe(false);

  // The next chapter has opened.
  await game.tap(window.onward);
  await game.pass(500);
  expect(window.nameLb.text).toBe('第九章 破阵');
  // Fights are numbered through all chapters: the eighth ended with 240, so the ninth starts with
  // 241.
  expect(gauntlet().level).toBe(241);
});

test('automatic fights in the gauntlet end after a tap or a defeat', async () => {
  const game = await start();
  const window = game.find(GgzjBattleModule);
  await game.tap(window.istrue);
  await fight(game);
  await until(game, () => gauntlet().level === 239);
  await game.tap(game.find(TowerTip).btn);
  expect(window.istrue.selected).toBe(false);
  // Longer than the 2 s countdown, so a chain that was still alive would have started a fight by
  // now.
  await game.pass(4000);
  expect(game.findAll(WarResult)).toEqual([]);

  await game.tap(window.istrue);
  // Takes the heroes other than number 1 out of the team on the server's side, so that the fight
  // is lost.
  for (const hero of lineUp(game.player)) if (hero.heroId > 1) hero.teamPos = 0;
  await fight(game);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(500);
  // A defeat doesn't advance the level, and no countdown for another try may be showing.
  expect(gauntlet().level).toBe(239);
  expect(window.cdLb.visible).toBe(false);
});

test('a box of the gauntlet shows its contents, and opens after the fight is won', async () => {
  const game = await start();
  // Fight 48-3 isn't won yet, so the tap shows only what the box holds, in GgzjRwPanel. Once the
  // fight is won, the tap on its box gives the goods and shows ShowRwPanel.
  await game.tap(fightAt(game, '48-3').prizeBox);
  expect(game.find(GgzjRwPanel).title.text).toBe('关卡宝箱');
  await game.tap('确定');
  const window = game.find(GgzjBattleModule);
  await game.tap(window.istrue);
  await fight(game);
  await until(game, () => gauntlet().level === 240);
  // Switched off again, so that no further fight covers the window while the boxes are opened.
  await game.tap(window.istrue);
  const cells = [fightAt(game, '48-3'), fightAt(game, '48-4')];
  const jade = held(game.player, 'item', Items.magicGem);
  await game.tap(cells[0].box);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  expect(held(game.player, 'item', Items.magicGem)).toBeGreaterThan(jade);
  await game.tap('确定');
  // Both fights are won, but only the first box was opened. It disappears, while the second still
  // waits.
  expect(cells.map(({ box, wonMark }) => [box.visible, wonMark.visible])).toEqual([
    [false, true],
    [true, true],
  ]);
});

test('won fights of the gauntlet can be swept one by one or all at once, while attempts are left', async () => {
  const game = await start();
  const { back, triesLb } = game.find(GgzjBattleModule);
  await game.tap(back);
  await game.pass(500);
  expect(game.find(GgzjBattleModule).nameLb.text).toBe('第七章 穿沙');
  // The third stage of the seventh chapter, whose fights include 39-1 and 39-2.
  await game.tap(game.findAll(GgzjBattleRender)[2]);
  const exp = held(game.player, 'hero_exp');
  await game.tap(fightAt(game, '39-1'));
  await game.tap('扫荡一次');
  await game.pass(500);
  await game.tap('再扫一次');
  await game.pass(500);
  expect(game.findAll(GgzjSaoDangRender).map(({ nameOfFight }) => nameOfFight.text)).toEqual([
    '第1次扫荡',
    '第2次扫荡',
  ]);
  // One sweep gives 500 + 191 * 100 = 19600 experience, so two give 39200.
  expect(held(game.player, 'hero_exp') - exp).toBe(2 * (500 + 191 * 100));
  const { doneBtn, againBtn } = game.find(GgzjSaoDangPanle);
  // Two attempts are used up by now, so the popup no longer offers another sweep and shows the
  // single button.
  expect(doneBtn.visible).toBe(true);
  expect(againBtn.visible).toBe(false);
  await game.tap(doneBtn);
  expect(triesLb.text).toBe('扫荡次数 0/2');
  expect(VipData.instance.getLastTime(17)).toBe(0);
  // Drops the toasts so far, so that the comparison below sees just the one caused by the last
  // tap.
  game.toasts();
  await game.tap(fightAt(game, '39-2'));
  await game.tap('全部扫荡');
  expect(game.toasts()).toEqual(['今日次数已用完，明天见']);
});

test('the window of the gauntlet shows the known chapter before the server has answered', async () => {
  const game = await play({ account: 'veteran' });
  // The answer takes 3000 ms and the check comes after 1000, so the name can't come from the
  // server's reply to opening the window.
  game.device.lag = 3000;
  follow(`1,${UI_ID_GGZJBATTLE},0`);
  await game.pass(1000);
  expect(game.find(GgzjBattleModule).nameLb.text).toBe('第八章 闯关');
});

test('an answer with an impossible chapter does not keep the window closed', async () => {
  const game = await play({ account: 'veteran' });
  // Each round spoils one field of an otherwise valid answer, since the spread comes last and
  // overrides it. The window is opened after all three, and must still show the eighth chapter.
  for (const faulty of [{ chapterId: 99 }, { level: 1e9 }, { state: 7 }]) {
    gauntlet().setChapter({ chapterId: 8, level: 238, state: 0, ...faulty }, true);
  }
  await game.open(UI_ID_GGZJBATTLE);
  await game.pass(500);
  expect(game.find(GgzjBattleModule).nameLb.text).toBe('第八章 闯关');
});
