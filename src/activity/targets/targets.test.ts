/*
 * Plays the targets window and its neighbours, the online rewards and the handbook, as a player
 * would, by tapping texts and cells. The tests set up the server's player first, send the changes,
 * and then compare the client's data, the screen or the goods held on the server. Time is moved by
 * the game's own clock, so waits such as five minutes are part of the steps.
 */
import { expect, test } from 'vitest';
import { countDeed } from '../../../server/core/deeds';
import { grant, held } from '../../../server/core/goods';
import { tables } from '../../../server/core/tables';
import { play } from '../../../test/game';
import { UI_ID_TARGET, UI_ID_TIMETASK, UI_ID_TUJIAN } from '../../core/constants';
import { GuaJiRwPanel1 } from '../../mainscene/idle/GuaJiRwPanel1';
import { UnitDefinition } from '../../player/hero/tables';
import { RoleData } from '../../player/RoleData';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { GuideManager } from '../../widgets/GuideManager';
import { GoodsCard } from '../../widgets/goods/GoodsCard';
import { visit } from '../../widgets/visit';
import { TuJianData } from '../handbook/TuJianData';
import { HDZaiXianData } from '../online/HDZaiXianData';
import { HDZaiXianPanel, type HDZaiXianRender } from '../online/HDZaiXianPanel';
import { TargetData } from './TargetData';

test('a player claims a task, opens a chest and rises in office', async () => {
  const game = await play({ account: 'veteran' });
  countDeed(game.player, 'recruit', 1);
  // 70 points, so that the task claimed below, worth 10, brings them to 80.
  grant(game.player, '[active:-1:70]');
  game.player.world.sendTold();
  await game.open(UI_ID_TARGET);
  expect(TargetData.instance.getNoteAll()).toBe(true);
  await game.tap('领取');
  expect(TargetData.instance.active).toBe(80);
  await game.tap('宝箱奖励');
  await game.pass(300);
  await game.tap('领取');
  expect(TargetData.instance.taskLvs).toEqual([1101]);
  await game.tap('通行商店');
  const [goods] = game.findAll(GoodsCard);
  await game.tap(goods.cell);
  // The tap on the cell opened the goods' details, which must be gone before the button under them
  // is tapped.
  game.find(ShowRewardPanel).hide();
  // Takes out earlier messages, so that the next check sees just the one about the purchase.
  game.toasts();
  await game.tap(goods.btn);
  // The goods aren't bought: the player is told to open the advanced pass first.
  expect(game.toasts()).toEqual([expect.stringContaining('开通进阶通行')]);
  await game.tap('官职');
  // Copied now, because rising changes the number in `RoleData`.
  const { officialId } = RoleData.instance;
  await game.tap('领取');
  await game.tap('确定');
  await game.tap('升官');
  expect(RoleData.instance.officialId).toBe(officialId + 1);
  await game.tap('称号');
  await game.tap('佩戴');
  expect(TargetData.instance.curTitleId).toBeGreaterThan(0);
  await game.tap('成就');
  expect(game.texts()).toContain(`LV.${TargetData.instance.achieveLv}`);
});

// A hundred deeds would be enough for many tasks at once, so the sum paid shows which of them were
// really open.
test('a newcomer is not paid for tasks of later weeks, however much was done', async () => {
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 15 }) });
  countDeed(game.player, 'levelHero', 100);
  game.player.world.sendTold();
  // The test compares the difference, so what the newcomer owned at the start doesn't matter.
  const before = held(game.player, 'hero_exp');
  await game.open(UI_ID_TARGET);
  await game.tap('日常');
  // Goes on until no button to claim is left on screen. The reward dialog is hidden after each
  // claim, so that it doesn't cover the next button.
  while (game.texts().includes('领取')) {
    await game.tap('领取');
    await game.pass(500);
    ShowRwPanel.instance.hide();
  }
  expect(held(game.player, 'hero_exp') - before).toBe(8000);
  // No claimable task may be left to call for the player either.
  expect(TargetData.instance.setNote1(1)).toBe(false);
});

test('client and server count the time online, and its reward can be claimed once', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_TARGET);
  await game.tap('在线');
  expect(HDZaiXianData.instance.setNote()).toBe(false);
  const [cell] = game.find(HDZaiXianPanel).list.cells as HDZaiXianRender[];
  // The picture shows what the reward holds and claims nothing, so the list of claimed rewards
  // stays empty.
  await game.tap(cell.HDpic);
  expect(game.findAll(ShowRewardPanel)).toHaveLength(1);
  expect(HDZaiXianData.instance.lingQuList).toEqual([]);
  ShowRewardPanel.instance.hide();
  // One second more than five minutes. The reward wasn't due before, so this time alone makes it
  // claimable.
  await game.pass(301_000);
  expect(HDZaiXianData.instance.setNote()).toBe(true);
  // Only the light beside the picture claims.
  await game.tap(cell.toGlobal({ x: 12, y: cell.height / 2 }));
  expect(HDZaiXianData.instance.lingQuList).toEqual([1]);
});

// The 400 seconds away are longer than the 301 that earn a reward in the test above. If they
// counted, the reward would be due after the reconnection.
test('time without a connection does not count as time online', async () => {
  const game = await play({ account: 'veteran' });
  game.cut();
  await game.away(400_000);
  game.restore();
  await game.pass(5000);
  expect(HDZaiXianData.instance.setNote()).toBe(false);
});

test('the handbook counts the heroes whom the player has had, and lists the sets of equipment', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_TIMETASK);
  await game.open(UI_ID_TUJIAN);
  expect(game.texts()).toContain('绝世无双');
  const handbook = TuJianData.instance;
  const heroes = UnitDefinition.instance.getHeroList().map(({ heroId }) => heroId);
  // Leaves out two heroes, so the count must be two below the total.
  handbook.heroList = heroes.slice(2);
  expect(handbook.getNum(1)).toEqual([heroes.length - 2, heroes.length]);
  await game.tap('装备');
  expect(game.texts()).toContainEqual(expect.stringContaining('套装'));
});

test('every task and title leads to a place that exists, and the task for idle time to its chest', async () => {
  const game = await play({ account: 'veteran' });
  // Gathers the links of six tables; rows without one give an empty link, which has to pass as
  // well.
  const links = ['task_daily', 'task_achieve', 'guide_task', 'hd_task', 'hd_challenge', 'title'].flatMap((table) =>
    (tables[table] as { guide?: string }[]).map(({ guide = '' }) => guide),
  );
  // Comparing the links that fail with an empty list makes a failure name them.
  expect(links.filter((link) => !GuideManager.leads(link))).toEqual([]);
  const idle = (tables.task_daily as { id: number; guide: string }[]).find(({ id }) => id === 2)!;
  visit(idle.guide);
  await game.pass(500);
  // Following the link must open the chest's panel itself, not just the scene around it.
  expect(game.findAll(GuaJiRwPanel1)).toHaveLength(1);
});
