/*
 * Carries the idle rewards between server and client: three commands send a request and handle its
 * reply, two react to messages that the server sends by itself. State ends up in RoleData, where
 * raising `quickChange` makes the idle window draw itself again.
 */
import { Attempts } from '../../config/attempts';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { RmList } from '../../core/net/RmList';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { GuideData } from '../tutorial/GuideData';
import {
  GuaJiRwChxEvent,
  GuaJiRwEvent,
  GuaJiRwLqEvent,
  GuaJiRwLqEvent1,
  GuajiExpRoleUpEvent,
  type IdleState,
} from './GuaJiEvents';

/** Milliseconds until the window opens that the server asks for, and until the player's new level is there. */
const WINDOW_DELAY = 1000;
const LEVEL_DELAY = 600;

/**
 * Replaces the whole state: a missing award clears the chest and a missing time becomes 0. So a
 * claim's reply passes only the time. `guajBol` tells the feature that it needn't ask any more.
 */
function setIdle({ onHookTime = 0, award }: IdleState): void {
  assign(RoleData.instance, { guajBol: true, guajTime: onHookTime, guajiReward: award });
}

export const GuaJiRwChxCommand = command(GuaJiRwChxEvent, RmList.GUAJI_RWCHAX, {
  reply(state) {
    if (!state) return;
    setIdle(state);
    // `quickChange` isn't raised here, because the feature's `told` for these attempts does that.
    VipData.instance.reqNum([Attempts.quickClaims]);
  },
});

export const GuaJiRwLqCommand1 = command(GuaJiRwLqEvent1, RmList.GUAJI_RWLQ, {
  reply(claimed) {
    if (!claimed) return;
    if (claimed.award) tellFeatures('showRewards', claimed.award);
    setIdle({ onHookTime: claimed.onHookTime });
    RoleData.instance.quickChange++;
  },
});

export const GuaJiRwLqCommand = command(GuaJiRwLqEvent, RmList.GUAJI_RWKSLQ, {
  reply(claimed) {
    if (!claimed) return;
    if (claimed.award) tellFeatures('showRewards', claimed.award);
    VipData.instance.reqNum([Attempts.quickClaims]);
  },
});

/** Shows the idle rewards, unless the player has claimed them while other news were shown. */
const showIdleRewards = () => void (RoleData.instance.guajiReward && tellFeatures('showIdleRewards'));

export const GuaJiRwCommand = command(GuaJiRwEvent, ({ data }) => {
  // Until the guide has ended the message is dropped whole, without storing its state.
  if (!data || !GuideData.instance.isEnd()) return;
  setIdle(data);
  if (data.show) clock.after(WINDOW_DELAY, () => PopUpManager.instance.showInTurn(showIdleRewards));
  else RoleData.instance.quickChange++;
});

export const GuajiExpRoleUpCommand = command(GuajiExpRoleUpEvent, ({ data }) => {
  if (!data) return;
  const role = RoleData.instance;
  if (!data.time) role.isGuajTime = 0;
  console.log('玩家等级提升挂机时间：', data);
  clock.after(LEVEL_DELAY, () => {
    console.log('玩家等级提升挂机时间1：', data, ServerClock.instance.mvcTime);
    // The time left is worked out after the delay and from an absolute end, so the delay isn't
    // added to it and a repeated message doesn't prolong the wait.
    role.isGuajTime = timeLeft(data.time);
    role.guajtimeUpdate++;
  });
});
