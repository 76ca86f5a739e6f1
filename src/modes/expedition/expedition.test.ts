import { expect, test } from 'vitest';
import { attemptsLeft } from '../../../server/core/attempts';
import { held } from '../../../server/core/goods';
import { leaveFight } from '../../../test/fights';
import { play } from '../../../test/game';
import { SCENE_ID_HOME } from '../../core/constants';
import { TopIconRender } from '../../mainscene/TopIconRender';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ChapterRender } from './ChapterRender';
import { CopyGlory } from './CopyGlory';
import { CopyPanel } from './CopyPanel';
import { CopyRender } from './CopyRender';
import { CopyRewardPanel, CopyRewardRender } from './CopyRewardPanel';

test('the expedition goes through a chapter and pays for it, from the arena and back there', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(SCENE_ID_HOME);
  await game.tap('arenaBtn');
  await game.pass(1000);
  await game.tap('荣耀远征');
  await game.pass(1000);
  const panel = game.find(CopyGlory);
  expect([panel.title.text, panel.count.text, panel.record.visible]).toEqual(['无名祠', '剩余次数：2', false]);
  const chapterAt = (name: string) => game.findAll(ChapterRender).find(({ txt }) => txt.text === name)!;
  game.toasts();
  await game.tap(chapterAt('万刃山'));
  expect([game.toasts(), panel.title.text]).toEqual([['先打通前面的关卡'], '无名祠']);
  // Of a chapter that is done, the record stands at its last flag.
  await game.tap(chapterAt('藏锋谷'));
  expect([panel.title.text, panel.record.visible, panel.rank0.nameLb.text !== '']).toEqual(['藏锋谷', true, true]);
  // Whoever buys an attempt for it still sees that chapter, and who is ahead there.
  const podium = [panel.rank0.nameLb.text, panel.rank0.stageLb.text];
  await game.tap('addBtn');
  await game.tap('购买');
  expect([panel.title.text, panel.count.text, [panel.rank0.nameLb.text, panel.rank0.stageLb.text]]).toEqual([
    '藏锋谷',
    '剩余次数：3',
    podium,
  ]);
  await game.tap('rewardBtn');
  expect([game.find(CopyRewardPanel).title0.text, game.find(CopyRewardRender).rankLb.text]).toEqual([
    '藏锋谷',
    expect.stringContaining('关'),
  ]);
  await game.tap('确定');

  await game.tap(chapterAt('铁衣冢'));
  const iron = held(game.player, 'item', 925);
  await game.tap('挑战');
  await leaveFight(game);
  expect(held(game.player, 'item', 925) - iron).toBe(225);
  expect([game.find(CopyGlory).count.text, attemptsLeft(game.player, 26)]).toEqual(['剩余次数：2', 2]);
});

test('a daily dungeon is fought, then swept with what is left, and a victory tells what it has opened', async () => {
  const game = await play({ account: 'veteran' });
  game.player.dungeonId = 900;
  await game.restart();
  await game.open(SCENE_ID_HOME);
  await game.pass(500);
  const sign = game.findAll(TopIconRender).find(({ data }) => data.id === 12)!;
  await game.tap(sign.btn);
  await game.pass(1500);
  const first = () => game.findAll(CopyRender)[0];
  expect(game.findAll(CopyRender).map(({ data }) => data.type)).toEqual([2, 3, 4, 1]);
  expect([first().nameLb.text, first().count.text, first().dot.visible]).toEqual(['第16层', '今日剩余：2/2', true]);
  const stones = held(game.player, 'item', 102);
  await game.tap(first().btn);
  await leaveFight(game);
  expect([held(game.player, 'item', 102) - stones, game.texts().includes('第17关副本开放了，去试试吧')]).toEqual([
    10,
    true,
  ]);
  await game.tap('确定');
  expect([game.findAll(CopyPanel).length, first().nameLb.text, first().count.text]).toEqual([
    1,
    '第17层',
    '今日剩余：1/2',
  ]);
  await game.tap(first().btn1);
  await game.pass(300);
  expect([held(game.player, 'item', 102) - stones, game.findAll(ShowRwPanel).length]).toEqual([20, 1]);
  await game.tap('确定');
  expect([first().count.text, first().dot.visible]).toEqual(['今日剩余：0/2', false]);
  game.toasts();
  await game.tap(first().btn);
  expect(game.toasts()).toEqual(['今日次数已用完']);
});

test('one tap sweeps all daily dungeons, and shows together what they bring', async () => {
  const game = await play({ account: 'veteran' });
  await game.open('222');
  await game.pass(500);
  const left = () => [1, 2, 3, 4].map((type) => attemptsLeft(game.player, type));
  expect(left()).toEqual([2, 2, 2, 2]);
  await game.tap('一键扫荡');
  await game.pass(1500);
  expect([left(), ShowRwPanel.instance.list.dataProvider.length]).toEqual([[0, 0, 0, 0], 4]);
  await game.tap('确定');
  expect(game.texts()).not.toContain('一键扫荡');
});
