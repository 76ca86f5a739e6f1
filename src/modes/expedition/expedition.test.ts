/*
 * Plays the expedition and the daily dungeons through the real screens and compares what the
 * player sees with the goods and attempts the server holds. Each test starts its own game with the
 * veteran account and goes on from the home scene. The steps build on each other: a later count
 * depends on the purchases and fights before it.
 */
import { expect, test } from 'vitest';
import { attemptsLeft } from '../../../server/core/attempts';
import { grant, held } from '../../../server/core/goods';
import { leaveFight } from '../../../test/fights';
import { play } from '../../../test/game';
import { Items } from '../../config/items';
import { SCENE_ID_HOME } from '../../core/constants';
import { TopIconRender } from '../../mainscene/TopIconRender';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ChapterRender } from './ChapterRender';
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
  // Reads the names and times afresh on each call, so the podium can be compared before and after
  // a change of chapter.
  const podium = () => [panel.rank0, panel.rank1, panel.rank2].map(({ nameLb, time }) => [nameLb.text, time.text]);
  const own = podium();
  const chapterAt = (name: string) => game.findAll(ChapterRender).find(({ txt }) => txt.text === name)!;
  // Empties the collected toasts, so that the next check sees only the one from the locked
  // chapter.
  game.toasts();
  await game.tap(chapterAt('万刃山'));
  expect(game.toasts()).toEqual(['先打通前面的关卡']);
  // The refused tap must leave the selection as it was.
  expect(panel.title.text).toBe('无名祠');
  // In a finished chapter, the player's record shows at the last flag.
  await game.tap(chapterAt('藏锋谷'));
  expect(panel.title.text).toBe('藏锋谷');
  expect(panel.record.visible).toBe(true);
  // A different podium proves that the best players were loaded for the new chapter and not left
  // over from the old one.
  expect(podium()).not.toEqual(own);
  // After the purchase of an attempt, the panel shows the chapter of the next stage again, with its best players.
  await game.tap('addBtn');
  await game.tap('购买');
  expect(panel.title.text).toBe('无名祠');
  expect(panel.count.text).toBe('剩余次数：3');
  expect(podium()).toEqual(own);
  await game.tap(chapterAt('藏锋谷'));
  await game.tap('rewardBtn');
  expect(game.find(CopyRewardPanel).chapterTitle.text).toBe('藏锋谷');
  expect(game.find(CopyRewardRender).rankLb.text).toEqual(expect.stringContaining('关'));
  await game.tap('确定');

  await game.tap(chapterAt('铁衣冢'));
  const iron = held(game.player, 'item', Items.weaponIron);
  await game.tap('挑战');
  await leaveFight(game);
  // The difference is checked, not the total, because the account may own some of these items
  // already.
  expect(held(game.player, 'item', Items.weaponIron) - iron).toBe(225);
  // Three attempts after the purchase, less one for the fight. The next check confirms that the
  // server counts the same.
  expect(game.find(CopyGlory).count.text).toBe('剩余次数：2');
  expect(attemptsLeft(game.player, 26)).toBe(2);
});

test('a daily dungeon is fought and then swept, and a victory tells which stage it has opened', async () => {
  const game = await play({
    account: 'veteran',
    prepare(player) {
      // Far enough in the campaign for stage 17 of the first dungeon to be open once stage 16 is
      // won.
      player.dungeonId = 900;
      const FIRST = 2;
      // Gives one extra attempt for dungeon 2, which makes 2/1 below and leaves one attempt to
      // sweep with after the fight.
      grant(player, `[permission:${FIRST}:1]`);
    },
  });
  await game.open(SCENE_ID_HOME);
  await game.pass(500);
  const sign = game.findAll(TopIconRender).find(({ data }) => data.id === 12)!;
  expect(sign.btn.note.visible).toBe(true);
  await game.tap(sign.btn);
  await game.pass(1500);
  // Looks the row up again on each use, because fights and updates may replace it.
  const first = () => game.findAll(CopyRender)[0];
  expect(game.findAll(CopyRender).map(({ data }) => data.type)).toEqual([2, 3, 4, 1]);
  expect(first().nameLb.text).toBe('第16层');
  expect(first().count.text).toBe('今日剩余：2/1');
  expect(first().dot.visible).toBe(true);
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
  // Still measured from before the fight: 20 from the victory and 20 from the sweep.
  expect(held(game.player, 'item', Items.starStone) - stones).toBe(40);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  await game.tap('确定');
  expect(first().count.text).toBe('今日剩余：0/1');
  expect(first().dot.visible).toBe(false);
  game.toasts();
  await game.tap(first().fightBtn);
  expect(game.toasts()).toEqual(['今日次数已用完']);
});
