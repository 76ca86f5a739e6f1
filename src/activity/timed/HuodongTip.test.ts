import { expect, test, vi } from 'vitest';
import { play } from '../../../test/game';
import { HallKinds, Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import { SCENE_ID_HOME, SCENE_ID_MAIN, UI_ID_SUMMERHDONG } from '../../core/constants';
import { clock } from '../../engine/clock';
import { platform } from '../../engine/platform';
import { resources } from '../../engine/resources';
import { Stage } from '../../engine/stage';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { HuoDongData } from '../hub/HuoDongData';
import { adverts, HuodongTip } from './HuodongTip';

test('each login shows the advert of one event, which is not repeated on the same day', async () => {
  const game = await play({ account: 'veteran' });
  resources.get('config_json').guide = 0;
  sendLine(`event|${Halls.giftPoints}+k${HallKinds.supplies}+k${HallKinds.moreCards}`);
  // The adverts of the events that run from the login on count as shown.
  for (const key of ['HuoDong6Time', 'TimeHd3Time', 'TimeHd5Time', 'GoodLuckTime', 'SummerHdTime', 'HuoDong8Time']) {
    platform.storage.set(key, String(Date.now()));
  }
  await game.pass(31_000);
  expect(game.findAll(HuodongTip)).toEqual([]);
  for (const scene of [SCENE_ID_HOME, SCENE_ID_MAIN]) await game.open(scene);
  const told: string[][] = [];
  for (let logins = 0; logins < 3; logins++) {
    HuoDongData.instance.huodongArr = [];
    await game.pass(31_000);
    const chain: string[] = [];
    while (game.findAll(HuodongTip).length) {
      const { bg, time, closeBtn } = game.find(HuodongTip);
      expect(time.text).toMatch(/天|:/);
      chain.push(bg.source as string);
      await game.tap(closeBtn);
    }
    told.push(chain);
  }
  expect(told).toEqual([['banner_hall47_png'], ['banner_cards_png'], ['banner_hall17_png']]);
});

test('an advert whose picture loads late waits until automatic fights have ended', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.giftPoints}`);
  await game.pass(1000);
  vi.spyOn(resources, 'isLoaded').mockReturnValueOnce(false);
  HuodongTip.instance.show('HuoDong17Time');
  RoleData.instance.autoFight = true;
  await game.pass(1500);
  expect(game.findAll(HuodongTip)).toEqual([]);
  RoleData.instance.autoFight = false;
  await game.pass(2000);
  expect(game.findAll(HuodongTip)).toHaveLength(1);
});

test.each([
  [1, 0],
  [14, 1],
])('on day %i, a player who has bought nothing sees %i adverts for a sale for money', async (day, count) => {
  const game = await play({ account: 'day14' });
  resources.get('config_json').guide = 0;
  if (day === 1) RoleData.instance.createRoleTime = Date.now() / SECOND;
  for (const scene of [SCENE_ID_HOME, SCENE_ID_MAIN]) await game.open(scene);
  HuoDongData.instance.huodongArr = [];
  await game.pass(31_000);
  expect(game.findAll(HuodongTip).filter(({ say }) => say.text.includes('买'))).toHaveLength(count);
});

test('an event that the player has opened today has no advert, not even after a restart', async () => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${Halls.beach}`);
  await game.pass(1000);
  const { SummerHdTime: advert } = adverts;
  expect(advert.endTime()).toBeGreaterThan(0);
  await game.open(UI_ID_SUMMERHDONG, 0);
  expect(advert.endTime()).toBeUndefined();
  await game.restart();
  await game.pass(1000);
  expect(advert.endTime()).toBeUndefined();
});

test('no advert opens between the taps of a player', async () => {
  const game = await play({ account: 'veteran' });
  resources.get('config_json').guide = 0;
  sendLine(`event|${Halls.giftPoints}`);
  for (const scene of [SCENE_ID_HOME, SCENE_ID_MAIN]) await game.open(scene);
  HuoDongData.instance.huodongArr = [];
  for (let seconds = 0; seconds < 35; seconds++) {
    Stage.instance.touchedAt = clock.now;
    await game.pass(1000);
    expect(game.findAll(HuodongTip)).toEqual([]);
  }
  await game.pass(35_000);
  expect(game.findAll(HuodongTip)).toHaveLength(1);
});
