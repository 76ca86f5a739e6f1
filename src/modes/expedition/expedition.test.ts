import { expect, test } from 'vitest';
import { attemptsLeft } from '../../../server/core/attempts';
import { grant, held } from '../../../server/core/goods';
import { leaveFight, untilResult } from '../../../test/fights';
import { play } from '../../../test/game';
import { Items } from '../../config/items';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { SCENE_ID_HOME, UI_ID_DUNGEONS } from '../../core/constants';
import { TopIconRender } from '../../mainscene/TopIconRender';
import { RoleData } from '../../player/RoleData';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ChapterRender } from './ChapterRender';
import { CopyData } from './CopyData';
import { CopyGlory } from './CopyGlory';
import { CopyPanel } from './CopyPanel';
import { CopyRender } from './CopyRender';
import { CopyRewardPanel, CopyRewardRender } from './CopyRewardPanel';

test('an expedition starts from the arena, pays for its chapter, and leads back there', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(SCENE_ID_HOME);
  await game.tap('arenaBtn');
  await game.pass(1000);
  await game.tap('荣耀远征');
  await game.pass(1000);
  const panel = game.find(CopyGlory);
  expect(panel.title.text).toBe('无名祠');
  expect(panel.count.text).toBe('剩余次数：2');
  expect(panel.record.visible).toBe(false);
  const chapterAt = (name: string) => game.findAll(ChapterRender).find(({ txt }) => txt.text === name)!;
  game.toasts();
  await game.tap(chapterAt('万刃山'));
  expect(game.toasts()).toEqual(['先打通前面的关卡']);
  expect(panel.title.text).toBe('无名祠');
  // In a finished chapter, the player's record shows at the last flag.
  await game.tap(chapterAt('藏锋谷'));
  expect(panel.title.text).toBe('藏锋谷');
  expect(panel.record.visible).toBe(true);
  expect(panel.rank0.nameLb.text).not.toBe('');
  // After the purchase of an attempt, the panel still shows the same chapter and its best players.
  const podium = [panel.rank0.nameLb.text, panel.rank0.stageLb.text];
  await game.tap('addBtn');
  await game.tap('购买');
  expect(panel.title.text).toBe('藏锋谷');
  expect(panel.count.text).toBe('剩余次数：3');
  expect([panel.rank0.nameLb.text, panel.rank0.stageLb.text]).toEqual(podium);
  await game.tap('rewardBtn');
  expect(game.find(CopyRewardPanel).chapterTitle.text).toBe('藏锋谷');
  expect(game.find(CopyRewardRender).rankLb.text).toEqual(expect.stringContaining('关'));
  await game.tap('确定');

  await game.tap(chapterAt('铁衣冢'));
  const iron = held(game.player, 'item', Items.weaponIron);
  await game.tap('挑战');
  await leaveFight(game);
  expect(held(game.player, 'item', Items.weaponIron) - iron).toBe(225);
  expect(game.find(CopyGlory).count.text).toBe('剩余次数：2');
  expect(attemptsLeft(game.player, 26)).toBe(2);
});

test('a daily dungeon is fought and then swept, and a victory tells which stage it has opened', async () => {
  const game = await play({ account: 'veteran' });
  game.player.dungeonId = 900;
  const FIRST = 2;
  grant(game.player, `[permission:${FIRST}:1]`);
  await game.restart();
  await game.open(SCENE_ID_HOME);
  await game.pass(500);
  const sign = game.findAll(TopIconRender).find(({ data }) => data.id === 12)!;
  await game.tap(sign.btn);
  await game.pass(1500);
  const first = () => game.findAll(CopyRender)[0];
  expect(game.findAll(CopyRender).map(({ data }) => data.type)).toEqual([2, 3, 4, 1]);
  expect(first().nameLb.text).toBe('第16层');
  expect(first().count.text).toBe('今日剩余：2/1');
  expect(first().fightDot.visible).toBe(true);
  const stones = held(game.player, 'item', Items.starStone);
  await game.tap(first().fightBtn);
  await leaveFight(game);
  expect(held(game.player, 'item', Items.starStone) - stones).toBe(20);
  expect(game.texts()).toContain('第17关副本开放了，去试试吧');
  await game.tap('确定');
  expect(game.findAll(CopyPanel)).toHaveLength(1);
  expect(first().nameLb.text).toBe('第17层');
  expect(first().count.text).toBe('今日剩余：1/1');
  await game.tap(first().sweepBtn);
  await game.pass(300);
  expect(held(game.player, 'item', Items.starStone) - stones).toBe(40);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  await game.tap('确定');
  expect(first().count.text).toBe('今日剩余：0/1');
  expect(first().fightDot.visible).toBe(false);
  game.toasts();
  await game.tap(first().fightBtn);
  expect(game.toasts()).toEqual(['今日次数已用完']);
});

test('after a victory, the next dungeon of the day begins by a tap or by itself', async () => {
  const game = await play({ account: 'veteran' });
  game.player.dungeonId = 900;
  await game.restart();
  await game.open(UI_ID_DUNGEONS);
  await game.pass(1000);
  const left = () => [2, 3, 4, 1].map((type) => attemptsLeft(game.player, type));
  expect(left()).toEqual([1, 1, 1, 1]);
  const { stage } = game.findAll(CopyRender)[0].data;
  await game.tap(game.findAll(CopyRender)[0].fightBtn);
  await untilResult(game);
  expect(left()).toEqual([0, 1, 1, 1]);
  await game.tap('下一场');
  await game.pass(1500);
  await untilResult(game);
  expect(left()).toEqual([0, 0, 1, 1]);
  await game.pass(6000);
  await leaveFight(game);
  expect(left()).toEqual([0, 0, 0, 1]);
  expect(CopyData.instance.list[0].stage).toBe(stage + 1);
});

test('a dungeon has its red dot at the fight if a new stage is open, and otherwise at the sweep', async () => {
  const game = await play({ account: 'day14' });
  await game.open(UI_ID_DUNGEONS);
  await game.pass(500);
  const dots = () => game.findAll(CopyRender).map(({ fightDot, sweepDot }) => [fightDot.visible, sweepDot.visible]);
  // The next stages are closed, so one tap can sweep all four dungeons.
  expect(dots()).toEqual(Array(4).fill([false, false]));
  expect(game.find(CopyPanel).dot.visible).toBe(true);
  for (let k = 1; k < 4; k++) {
    await game.tap(game.findAll(CopyRender)[k].sweepBtn);
    await game.pass(500);
    await game.tap('确定');
  }
  expect(dots()[0]).toEqual([false, true]);
  game.player.dungeonId = RoleData.instance.dungeonId = 900;
  CopyData.instance.update++;
  expect(dots()[0]).toEqual([true, false]);
});

test.each([0, 300])(
  'one tap sweeps all daily dungeons, and shows their goods: answers after 2 x %i ms',
  async (delay) => {
    const game = await play({ account: 'day14' });
    await game.open(UI_ID_DUNGEONS);
    await game.pass(500);
    const rows = game.findAll(CopyRender);
    const goods = rows.map(({ item }) => (item.data as ItemVo).itemId);
    const inBag = () => goods.map((id) => held(game.player, 'item', id) ?? 0);
    const swept = rows.map(({ perSweep }) => Number(/\d+/.exec(perSweep.text)));
    const before = inBag();
    game.device.delay = delay;
    const left = () => [1, 2, 3, 4].map((type) => attemptsLeft(game.player, type));
    expect(left()).toEqual([1, 1, 1, 1]);
    await game.tap('一键扫荡');
    await game.pass(1500 + 10 * delay);
    expect(left()).toEqual([0, 0, 0, 0]);
    expect(inBag().map((count, k) => count - before[k])).toEqual(swept);
    const shown = game.find(ShowRwPanel).list.dataProvider.source as ItemVo[];
    expect(goods.map((id) => shown.find(({ itemId }) => itemId === id)?.num)).toEqual(swept);
    await game.tap('确定');
    expect(game.texts()).not.toContain('一键扫荡');
  },
);
