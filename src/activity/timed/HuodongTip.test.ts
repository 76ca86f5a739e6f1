/*
 * Plays three logins on one day and notes the banners of the adverts that open. An advert waits
 * while `huodongArr` has entries or the tutorial runs, so the test empties the array for each
 * login and mocks the tutorial's end.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../../test/game';
import { HallKinds, Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { platform } from '../../engine/platform';
import { resources } from '../../engine/resources';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { HuoDongData } from '../chance/HuoDongData';
import { HuodongTip } from './HuodongTip';

test('one advert opens after each login, closing it brings the next one, and none comes twice on a day', async () => {
  const game = await play({ account: 'veteran' });
  resources.get('config_json').guide = 0;
  sendLine(`event|${Halls.giftPoints}+k${HallKinds.supplies}+k${HallKinds.moreCards}`);
  // The adverts of the events that run from the login on count as shown.
  for (const key of ['HuoDong6Time', 'TimeHd3Time', 'TimeHd5Time', 'GoodLuckTime', 'SummerHdTime', 'HuoDong8Time']) {
    // Marks six of the nine adverts as shown today, which leaves three for the test.
    platform.storage.set(key, String(Date.now()));
  }
  HuoDongData.instance.huodongArr = [];
  // While the tutorial runs, adverts are skipped before they are marked, so they are still due
  // afterwards.
  const tutorial = vi.spyOn(GuideData.instance, 'isEnd').mockReturnValue(false);
  await game.pass(31_000);
  expect(game.findAll(HuodongTip)).toHaveLength(0);
  tutorial.mockRestore();
  const told: string[][] = [];
  for (let logins = 0; logins < 3; logins++) {
    // Stands for a new login, since showing an advert adds an entry that holds back the next ones.
    HuoDongData.instance.huodongArr = [];
    await game.pass(31_000);
    const chain: string[] = [];
    while (game.findAll(HuodongTip).length) {
      const { bg, time, closeBtn } = game.find(HuodongTip);
      expect(time.text).toMatch(/天|:/);
      chain.push(bg.source as string);
      await game.tap(closeBtn);
      await game.pass(1000);
    }
    told.push(chain);
  }
  // Closing the first brings its neighbour in `places`; the one after that is already marked, so
  // the chain ends. The last advert comes with the second login, and the third has none left.
  expect(told).toEqual([['banner_hall47_png', 'banner_cards_png'], ['banner_hall17_png'], []]);
});
