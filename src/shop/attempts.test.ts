/*
 * Plays the game from the client's side and checks attempts: buying them, claiming quick idle
 * rewards, and the red dots that depend on what is left. Most steps go through events and the data
 * they change. Where a test needs a particular answer, it raises the lag and feeds in one of its
 * own.
 */
import { expect, test } from 'vitest';
import { grant } from '../../server/core/goods';
import { encodeReply, State } from '../../server/core/protocol';
import { play } from '../../test/game';
import { Attempts } from '../config/attempts';
import { COMMON, CORE, UI_ID_VIP } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { FrameReader } from '../core/net/frames';
import { RmList } from '../core/net/RmList';
import { SocketDataProcessEvent } from '../core/net/SocketService';
import { CrossServiceData } from '../crossserver/contest/CrossServiceData';
import { GuaJiRwLqEvent } from '../mainscene/idle/GuaJiEvents';
import { ArenaData } from '../modes/arena/ArenaData';
import { CopyData } from '../modes/expedition/CopyData';
import { YewaiData } from '../modes/wilds/YewaiData';
import { RoleData } from '../player/RoleData';
import { VipPowerDefinition } from './vip/tables';
import { VipData } from './vip/VipData';
import { VipBuyNumInfoEvent } from './vip/VipEvents';

/** Answers a request in place of the server. */
function answer(request: { command: number; token: number }, data: unknown): void {
  // The answer takes the whole way of a real one: it is encoded, read back as a frame and
  // dispatched as a socket event, so decoding is covered too.
  const reader = new FrameReader((frame) => MvcEventDispatcher.dispatch(COMMON, new SocketDataProcessEvent({ frame })));
  reader.read(encodeReply({ token: request.token, id: request.command, state: State.success, data }));
}

test('attempts can be bought, and are counted in each feature that sells them', async () => {
  const game = await play();
  // Answers write into this same object, so the reference shows entries that arrive later.
  const { timesList } = VipData.instance;
  grant(game.player, '[gold:-1:5000]');
  game.player.vip = 10;
  VipData.instance.reqNum([Attempts.boats]);
  VipData.instance.reqNum([Attempts.contest]);
  VipData.instance.reqNum([Attempts.quickClaims]);
  // Remembered before time passes, as the requests above are expected to raise it by exactly 1.
  const { quickChange } = RoleData.instance;
  await game.pass(1200);
  expect(RoleData.instance.quickChange).toBe(quickChange + 1);
  expect(timesList[Attempts.boats]).toEqual([0, 0]);
  expect(timesList[Attempts.contest]).toEqual([0, 0]);
  // Clears the messages so far, so that the check below sees only the one from the purchase.
  game.toasts();
  MvcEventDispatcher.dispatch(UI_ID_VIP, new VipBuyNumInfoEvent({ id: Attempts.boats, num: 1 }));
  await game.pass(100);
  expect(timesList[Attempts.boats]).toEqual([0, 1]);
  expect(game.toasts()).toEqual(['购买成功！']);

  // The lag holds back the server's own answer, so the one made up here is handled first.
  game.device.lag = 1000;
  MvcEventDispatcher.dispatch(UI_ID_VIP, new VipBuyNumInfoEvent({ id: Attempts.contest, num: 2 }));
  answer(RmList.CROSS_SELECT_BUY, 7);
  // The 2 comes from the request and the 7 from the answer: the contest's reply gives only the new
  // `challengeNum`.
  expect(timesList[Attempts.contest]).toEqual([0, 2]);
  expect(CrossServiceData.instance.challengeNum).toBe(7);
});

test('quick idle rewards are shown when they were claimed', async () => {
  const game = await play();
  game.device.lag = 1000;
  MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent());
  answer(RmList.GUAJI_RWKSLQ, { award: '[copper:-1:5000]' });
  // This wait is far shorter than the lag, so the popup comes from the made-up answer.
  await game.pass(50);
  expect(game.texts()).toEqual(expect.arrayContaining(['获得奖励', 'x5000']));
});

test('daily attempts have a red dot until the last one is used', async () => {
  await play({ account: 'veteran' });
  // The getters are wrapped in functions because each has to be read again after the attempts
  // change.
  const calls: [attempt: number, calls: () => boolean][] = [
    [Attempts.arena, () => ArenaData.instance.canNote1],
    [Attempts.ladder, () => ArenaData.instance.canNote2],
    [Attempts.expedition, () => CopyData.instance.canNoteGlory],
    [Attempts.mines, () => YewaiData.instance.notes[0]],
    [Attempts.hunting, () => YewaiData.instance.notes[1]],
  ];
  // Each kind is tried with 1 attempt left and then with 0, and none bought. For a `base_num` of
  // 5, that means 4 and then 5 used.
  const seen = calls.map(([attempt, call]) =>
    [1, 0].map((left) => {
      VipData.instance.timesList[attempt] = [VipPowerDefinition.instance.list[attempt].base_num - left, 0];
      return call();
    }),
  );
  expect(seen).toEqual(calls.map(() => [true, false]));
});
