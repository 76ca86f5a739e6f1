/*
 * Plays through the boss windows in a simulated game and checks the texts, the cards and the state
 * in BossData. Each test starts its own game with play, opens the boss window and taps as a player
 * would. Time moves on by game.pass in milliseconds, while game.device.delay holds back the
 * answers, which lets a tap fall before an answer arrives.
 */
import { expect, test, vi } from 'vitest';
import { held } from '../../../server/core/goods';
import { timeAt } from '../../../test/days';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { SCENE_ID_MAIN, UI_ID_BOSS } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { resources } from '../../engine/resources';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { TabRender } from '../../widgets/TabRender';
import { BossData } from './BossData';
import { BossharmrankPanle } from './BossharmrankPanle';
import { BossRewardPanle } from './BossRewardPanle';
import { BossSaoDangPanle, BossSaoDangRender } from './BossSaoDangPanle';
import { BossdmgRender, BossWordPanle, getBossTime } from './BossWordPanle';
import { PeopleBossPanel, PeopleBossRender } from './PeopleBossPanel';
import { SingleBossPanel, SingleBossRender } from './SingleBossPanel';

/**
 * Taps the tab at a place counted from 0: 1 is the bosses in the open, 2 the world boss.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);
const ofTheDay = 42001;

/** Scrolls to the first boss in the open that fits the player's level. */
async function findDue(game: Game): Promise<PeopleBossRender> {
  // An enabled button alone is not enough, because outgrown bosses keep theirs enabled. Their help
  // button is hidden, which tells them apart.
  const due = game.findAll(PeopleBossRender).find(({ fightBtn, helpBtn }) => fightBtn.enabled && helpBtn.visible)!;
  game.find(PeopleBossPanel).bar.scrollV = due.y;
  await game.pass(100);
  return due;
}

test('beaten bosses are swept one by one or all in a row, and closing the window ends the row', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOSS);
  const [first] = game.findAll(SingleBossRender);
  expect(first.fightBtn.text).toBe('扫荡');
  expect(first.fightBtn.kind).toBe('second');
  // Counted before and after the sweep, so that what the account already holds does not matter.
  const boxes = held(game.player, 'item', ofTheDay);
  await game.tap(first.fightBtn);
  expect(held(game.player, 'item', ofTheDay) - boxes).toBe(1);
  expect(game.texts()).toEqual(expect.arrayContaining(['获得奖励']));
  await game.tap('确定');
  // A boss without tries comes last.
  expect(game.findAll(SingleBossRender).at(-1)!.data.id).not.toBe(2);
  expect(BossData.instance.updateBoss().at(-1)!.id).toBe(1);

  await game.tap('一键扫荡');
  await game.pass(1500);
  // Boss 1 is missing because its try went in the single sweep above. Bosses 2 and 3 are done once
  // 1.5 seconds have passed.
  expect(game.findAll(BossSaoDangRender).map(({ data }) => [data.boss.id, data.times])).toEqual([
    [2, 1],
    [3, 1],
  ]);
  // The player closes the window before the answer arrives.
  game.device.delay = 500;
  await game.pass(600);
  await game.tap(game.find(BossSaoDangPanle).btn);
  game.device.delay = 0;
  await game.pass(3000);
  const active = game.findAll(SingleBossRender).filter(({ fightBtn }) => fightBtn.enabled && fightBtn.text === '扫荡');
  expect(active.map(({ data }) => data.num)).not.toContain(0);
  // Four tries are gone: the single sweep, the two sweeps checked above and one more that was
  // under way when the window closed. The fifth boss keeps its try, which shows that the row
  // stopped.
  expect(BossData.instance.bosslist.slice(0, 5).map(({ num }) => num)).toEqual([0, 0, 0, 0, 1]);
  expect(game.findAll(SingleBossPanel)).toHaveLength(1);
});

test('a second tap before the answer does not sweep a boss again, and is not refused', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOSS);
  await game.pass(500);
  // The place on the screen is kept, not the button, since a swept boss moves to the end of the
  // list and the second tap must hit the same spot.
  const place = game.placeOf(game.findAll(SingleBossRender)[0].fightBtn)!;
  // Takes away the messages shown so far, so that the check at the end sees only those caused by
  // the taps.
  game.toasts();
  game.device.delay = 300;
  await game.tap(place);
  // 200 of the 300 milliseconds of delay have passed, so the second tap falls before the answer.
  await game.pass(200);
  await game.tap(place);
  await game.pass(2000);
  expect(game.toasts()).toEqual([]);
  expect(game.texts()).toEqual(expect.arrayContaining(['获得奖励']));
});

test('a boss in the open is fought beside other players, whose damage is shown', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOSS);
  await tab(game, 1);
  const panel = game.find(PeopleBossPanel);
  expect(panel.triesLb.text).toBe('挑战次数 5/5');
  expect(panel.istrue.selected).toBe(true);
  const due = await findDue(game);
  const { curHp } = due.data;
  await game.tap(due.helpBtn);
  expect(game.find(BossRewardPanle).list.cells.length).toBe(5);
  game.find(BossRewardPanle).hide();
  await game.tap(due.fightBtn);
  await game.pass(6000);
  const ranking = game.find(BossharmrankPanle);
  expect(ranking.bar.visible).toBe(true);
  expect(ranking.groupmy.cells).toHaveLength(1);
  expect(BossData.instance.bossList.length).toBeGreaterThan(1);
  // Together with the 6 seconds above this makes 10.5, more than the 9 seconds after which the
  // ranking folds by itself.
  await game.pass(4500);
  expect(ranking.bar.visible).toBe(false);
  await leaveFight(game);
  expect(panel.triesLb.text).toBe('挑战次数 4/5');
  expect(panel.note.visible).toBe(true);
  const after = BossData.instance.bossList1.find(({ id }) => id === due.data.id)!;
  expect(after.curHp).toBeLessThan(curHp);
});

test('a boss whose levels the player has outgrown refuses the fight', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOSS);
  await tab(game, 1);
  const [low] = game.findAll(PeopleBossRender);
  expect([low.fightBtn.enabled, low.helpBtn.visible, low.hp.visible]).toEqual([true, false, false]);
  game.toasts();
  await game.tap(low.fightBtn);
  await game.pass(1500);
  expect(game.toasts()).toEqual(['它远远望见你，已经躲了起来']);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_MAIN);
  // The refused fight has cost no try.
  expect(BossData.instance.count).toBe(5);
});

test('on a bonus day, the tab of the bosses in the open has a sign', async () => {
  const game = await play({ account: 'veteran' });
  vi.setSystemTime(timeAt('2026-01-17 10:00'));
  // Started again after the clock has been set, so that the game begins on the bonus day.
  await game.restart();
  await game.open(UI_ID_BOSS);
  const signed = () => game.findAll(TabRender).flatMap((one) => (one.getChildByLabel('bonus') ? one.data.idx : []));
  expect(signed()).toEqual([1]);
  // News covers the tabs for a while.
  while (game.findAll(GetGameTishiPanel).length) await game.pass(500);
  await tab(game, 1);
  // Bosses for lower levels offer no news.
  const offers = game
    .find(PeopleBossPanel)
    .list.cellsOf(PeopleBossRender)
    .map(({ helpBtn }) => helpBtn.visible);
  // An index of 0 would mean that no outgrown boss stands first, and -1 that no card has a help
  // button; both fail here.
  expect(offers.indexOf(true)).toBeGreaterThan(0);
  expect(signed()).toEqual([1]);
  for (const kind of [1, 2, 4, 6]) expect(resources.knows(`253_json.253_${kind}`)).toBe(true);
});

test('the world boss is announced when it comes, and players can cheer and fight', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_BOSS);
  await tab(game, 2);
  const panel = game.find(BossWordPanle);
  expect(panel.schedule.text).toBe('12:00-12:30   20:00-20:30');
  expect(getBossTime()[0]).toEqual(['12:00', '12:30']);
  expect([panel.notice.visible, panel.chances.visible]).toEqual([true, false]);
  await game.tap(panel.fightBtn);
  expect(game.toasts()).toEqual(['世界首领还没有来']);
  await game.pass(3000);
  expect(panel.notice.visible).toBe(false);
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  // Five seconds past noon, inside the first span of the schedule.
  vi.setSystemTime(timeAt('2026-01-15 12:00:05'));
  await game.pass(1500);
  expect(game.find(GetGameTishiPanel).nameLb.text).toBe('世界首领现身了');
  // The ranking covers the tabs for a while.
  await game.pass(6000);

  await game.open(UI_ID_BOSS);
  await tab(game, 2);
  await game.pass(7000);
  expect(panel.hp.visible).toBe(true);
  expect(panel.goldnum.text).toBe('20');
  expect(panel.triesLb.text).toBe('挑战次数 3/3');
  expect(game.findAll(BossdmgRender).length).toBeGreaterThan(0);
  const bosses = BossData.instance;
  // Puts in a health of 1234 out of 5000, raises one counter and reads the text at once, so the
  // window must redraw as soon as the counter changes. The exact share is 24.68%: worldupdate
  // shows whole percents and worldChangeupdate one decimal. Both cut off the rest, as rounding
  // would give 25% and 24.7%.
  const healthAfter = (counter: 'worldupdate' | 'worldChangeupdate') => {
    Object.assign(bosses.worldBoss!, { curHp: 1234, maxHp: 5000 });
    bosses[counter]++;
    return panel.hp.text;
  };
  expect(healthAfter('worldupdate')).toBe('24%');
  expect(healthAfter('worldChangeupdate')).toBe('24.6%');
  await game.tap(panel.cheerBtn);
  expect(panel.addatt.text).toBe('攻击+10%');
  expect(panel.goldnum.text).toBe('40');
  await game.tap(panel.fightBtn);
  await leaveFight(game);
  expect(panel.triesLb.text).toBe('挑战次数 2/3');
  expect(panel.ownRow.visible).toBe(true);
});
